#include "DTO/item/DTOPageItem.h"
#include "Viewer/app/AppDelegate.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/book/ProductMonitor.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Director.h"
#include "tests/engine/TestWindow.h"
#include "tests/platform/JavaTest.h"

using namespace pagemoor;
using testing::ElementsAre;

namespace {

using Startup = JavaTest;

struct EventRecorder : PMEventListener {
    std::vector<std::string> events;
    void onBookChanged(DTOProduct* book) override {
        const auto* open = ProductManager::sharedInstance().getBook();
        events.push_back(open && open->getDTO().get() == book ? "book" : "another book");
    }
    void onPageChanged(DTOPage* page) override { events.push_back(page ? "page" : "no page"); }
    void onModeChanged(EMode mode) override { events.push_back("mode " + std::to_string(int(mode))); }
    void onApplicationDidEnterBackground() override { events.push_back("background"); }
    void onApplicationDidEnterForeground() override { events.push_back("foreground"); }
};

} // namespace

TEST_F(Startup, EmitsEventsForTheBookThenForTheMode) {
    engine::getTestWindow();
    write("package/book.plist", R"(<plist><array><dict><key>Viewer Version</key><string>2</string>
        <key>Pages</key><array><dict><key>Class</key><string>Book Page</string>
            <key>Page Attributes</key><dict/></dict></array></dict></array></plist>)");
    AppDelegate app;
    EventRecorder listener;
    EXPECT_TRUE(ProductMonitor::Get().getIsDesign());
    app.applicationDidFinishLaunching();
    EXPECT_THAT(listener.events, ElementsAre("book", "page", "mode 2"));
    auto& manager = ProductManager::sharedInstance();
    auto book = manager.getBook()->getDTO();
    auto item = kiv::util::make<DTOPageItem>();
    PMEventController::EmitPageItemSelected(item);
    EXPECT_EQ(book->getPageItemSelectedId(), item->getId());
    PMEventController::EmitPageItemSelected(nullptr);
    EXPECT_EQ(book->getPageItemSelectedId(), "");

    // An invalid book must not replace the open book, and a lost graphics context must not start the app
    // again.
    write("package/other.plist", "<plist>");
    EXPECT_FALSE(manager.openTitle("other.plist", "other", "1"));
    EXPECT_EQ(manager.getBook()->getFile(), "book.plist");
    engine::getTestWindow().recreateContext();
    EXPECT_EQ(listener.events.size(), 3u);

    app.applicationDidEnterBackground();
    EXPECT_FALSE(engine::Director::shared().isFrameLoopRunning());
    app.applicationWillEnterForeground();
    EXPECT_TRUE(engine::Director::shared().isFrameLoopRunning());
    EXPECT_EQ(listener.events[3] + listener.events[4], "backgroundforeground");
    app.applicationWillTerminate();
    engine::Director::shared().end();
}
