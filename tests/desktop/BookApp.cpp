#include "desktop/BookApp.h"

#include "DTO/item/DTOPageItemContainer.h"
#include "engine/picture/TextureCache.h"
#include "tests/engine/TestWindow.h"
#include "tests/viewer/PageTest.h"

using namespace pagemoor;

namespace {

using BookApp = PageTest;

TEST_F(BookApp, SelectsOneItemAfterAnother) {
    for (const char* id : {"left", "right"}) {
        items.push_back(kiv::util::make<DTOPageItemContainer>());
        items.back()->setId(id);
    }
    showPage();
    desktop::BookApp app(EMode::Design);
    for (const char* id : {"left", "right", "", "left"}) {
        app.selectNextItem();
        EXPECT_EQ(ProductMonitor::Get().getSelectedPageItemId(), id);
    }
    app.selectItem("");
}

TEST_F(BookApp, RemovesUnusedImagesIfMemoryIsLow) {
    engine::getTestWindow();
    auto& textures = engine::TextureCache::shared();
    const std::string image = TEST_DATA "/../../engine/data/palette.png";
    for (bool isUsed : {true, false}) {
        auto texture = textures.load(image);
        ASSERT_TRUE(texture);
        if (!isUsed) texture = nullptr;
        java.reportLowMemory();
        runFrames(1);
        EXPECT_EQ(textures.find(image) != nullptr, isUsed);
    }
}

} // namespace
