#include "engine/picture/PicturesAhead.h"
#include "engine/picture/TextureCache.h"
#include "engine/scene/Sprite.h"
#include "tests/engine/PictureStage.h"

#include <filesystem>

using namespace engine;

namespace {

class PicturesAheadTest : public PictureStage {
protected:
    PicturesAheadTest() { std::filesystem::create_directories(folder); }
    ~PicturesAheadTest() override {
        ahead.clear();
        TextureCache::shared().removeAll();
        std::filesystem::remove_all(folder);
    }
    std::string picture(const std::string& name, int side) {
        std::string path = folder / name;
        std::vector<std::uint8_t> pixels;
        for (int i = 0; i < side * side; ++i) pixels.insert(pixels.end(), {200, 150, 100, 255});
        Image::fromPixels(side, side, std::move(pixels))->save(path);
        return path;
    }
    void uploadAll() {
        while (ahead.upload()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / "pagemoor-ahead";
    PicturesAhead& ahead = PicturesAhead::shared();
};

TEST_F(PicturesAheadTest, WaitUntilTheyAreAskedForOrNoLongerWanted) {
    std::string first = picture("first.png", 10), second = picture("second.png", 20);
    ahead.want({first, (folder / "missing.png").string(), second});
    uploadAll();
    EXPECT_EQ(ahead.getBytes(), 4u * (100 + 400));
    auto texture = TextureCache::shared().load(first);
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->getPixelWidth(), 10);
    EXPECT_EQ(ahead.getBytes(), 4u * 400);
    ahead.want({first});
    uploadAll();
    EXPECT_EQ(ahead.getBytes(), 4u * 100);
    ahead.clear();
    EXPECT_EQ(ahead.getBytes(), 0u);
}

TEST_F(PicturesAheadTest, TheLikeliestHaveTheRoom) {
    constexpr int side = 1700;
    const std::string shelf = picture("shelf.jpg", side);
    std::vector<std::string> pages;
    for (const char* name : {"next.jpg", "back.jpg", "link.jpg"}) {
        pages.push_back(folder / name);
        std::filesystem::copy_file(shelf, pages.back());
    }
    ahead.want({pages[1], pages[2], shelf});
    uploadAll();
    ahead.want({pages[0], pages[1], pages[2], shelf});
    uploadAll();
    EXPECT_EQ(ahead.getBytes(), 3u * 4 * side * side);
    ASSERT_TRUE(TextureCache::shared().load(shelf));
    EXPECT_EQ(ahead.getBytes(), 3u * 4 * side * side);
}

TEST_F(PicturesAheadTest, AreReadAgainWhenTheirFilesChanged) {
    std::string path = picture("photo.png", 10);
    ahead.want({path});
    uploadAll();
    picture("photo.png", 30);
    std::filesystem::last_write_time(path,
                                     std::filesystem::file_time_type::clock::now() + std::chrono::hours(1));
    auto texture = TextureCache::shared().load(path);
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->getPixelWidth(), 30);
}

/// The images that were uploaded before belong to the lost graphics context, so they must be uploaded again.
TEST_F(PicturesAheadTest, ComeAgainAfterALostContext) {
    const std::string path = picture("large.png", 64);
    for (bool lost : {false, true}) {
        ahead.want({path});
        uploadAll();
        if (lost) {
            ASSERT_TRUE(testWindow().loseContext());
            uploadAll();
        }
        EXPECT_EQ(ahead.getBytes(), 4u * 64 * 64) << lost;
        auto sprite = Sprite::fromFile(path);
        EXPECT_EQ(ahead.getBytes(), 0u) << lost;
        // At the smaller scale, the sprite is drawn from a mipmap.
        for (float scale : {1.0f, 0.25f}) {
            sprite->setScale(scale);
            sprite->setPosition({100, 100});
            scene->addChild(sprite);
            const Color4 shown = draw()->getPixel(100, 500 - 100);
            EXPECT_EQ(std::pair(int(shown.r), int(shown.b)), std::pair(200, 100)) << lost << scale;
            sprite->removeFromParent();
        }
        TextureCache::shared().removeAll();
    }
}

/// If an image is needed before the background thread has read it, the image must still be available
/// immediately.
TEST_F(PicturesAheadTest, AskedForAtOnceAreThere) {
    std::vector<std::string> paths;
    for (int i = 0; i < 20; ++i) paths.push_back(picture(std::to_string(i) + ".png", 60 + i));
    ahead.want(paths);
    for (int i = 19; i >= 0; --i) {
        auto texture = TextureCache::shared().load(paths[std::size_t(i)]);
        ASSERT_TRUE(texture);
        EXPECT_EQ(texture->getPixelWidth(), 60 + i);
    }
}

/// Large images are uploaded in several parts. If the image is needed earlier, the remaining parts must be
/// uploaded immediately.
TEST_F(PicturesAheadTest, HalfThereAreFinishedByWhoeverTakesThem) {
    const std::string path = picture("large.png", 900);
    ahead.want({path});
    while (ahead.isReading()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_TRUE(ahead.upload());
    auto sprite = Sprite::fromFile(path);
    sprite->setAnchorPoint({0, 0});
    scene->addChild(sprite);
    for (float scale : {1.0f, 0.5f}) {
        sprite->setScale(scale);
        EXPECT_EQ(draw()->getPixel(10, 499), Color4(200, 150, 100)) << scale;
    }
}

} // namespace
