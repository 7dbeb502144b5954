#include "DTO/util/BookFolder.h"
#include "engine/system/Files.h"
#include "utility/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace pagemoor;

TEST(BookFolder, LetsNoNameLeadOutside) {
    std::string pattern = testing::TempDir() + "books.XXXXXX",
                root = std::string(mkdtemp(pattern.data())) + "/";
    for (const char* file : {"package/a.png", "external/a.png", "external/large.png", "private.png"})
        kiv::util::writeFile(root + file, "");
    engine::files::setResourceFolder(root + "package");
    engine::files::setExternalFolder(root + "external");
    engine::files::setWritablePath(root + "files");

    // This reader may access all files of the app.
    setReadersFolder(engine::files::getWritablePath());
    EXPECT_EQ(bookPath("a.png"), root + "package/a.png");
    EXPECT_EQ(bookPath("large.png"), root + "external/large.png");
    for (const std::string& none : {std::string("none.png"), std::string(300, 'a')})
        EXPECT_EQ(bookPath(none), root + "package/" + none);
    for (std::string title : {"", "files/fox/"}) {
        setProductFolder(title.empty() ? "" : root + title);
        for (const char* own : {"package/a.png", "external/a.png", "files/photo.jpg", "files/fox/b.png"})
            EXPECT_EQ(bookPath(root + own), root + own);
        for (const std::string& other : {root + "private.png", root + "package/../private.png",
                                         std::string("../private.png"), std::string("/etc/passwd")})
            EXPECT_EQ(bookPath(other), "") << title << " " << other;
    }
    EXPECT_EQ(bookPath("b.png"), root + "files/fox/b.png");

    setReadersFolder(root + "files/fox-at-home/");
    EXPECT_EQ(bookPath(root + "files/fox-at-home/photo.jpg"), root + "files/fox-at-home/photo.jpg");
    EXPECT_EQ(bookPath(root + "files/fox/b.png"), root + "files/fox/b.png");
    for (const char* other : {"files/photo.jpg", "files/owl/photo.jpg", "files/fox-at-home/../owl/photo.jpg"})
        EXPECT_EQ(bookPath(root + other), "") << other;
    const std::string cover = root + "files/owl/cover.png";
    EXPECT_EQ((StorePictures(), bookPath(cover)), cover);
    EXPECT_EQ(bookPath(cover), "");
    // A file outside the allowed folders is reduced to its name, because a font of this name may be
    // installed.
    EXPECT_EQ(fontName(root + "files/fox/b.png"), root + "files/fox/b.png");
    EXPECT_EQ(fontName(root + "files/owl/photo.jpg"), "photo.jpg");
    setReadersFolder("");
    EXPECT_EQ(bookPath(root + "files/photo.jpg"), "");

    setProductFolder("");
    engine::files::setExternalFolder("");
    std::filesystem::remove_all(root);
}
