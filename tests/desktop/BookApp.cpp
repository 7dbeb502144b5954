#include "desktop/BookApp.h"

#include "DTO/item/DTOPageItemContainer.h"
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

} // namespace
