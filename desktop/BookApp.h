/*
 * Connects the desktop interface to the book viewer. Starting, ending and switching to or from the
 * background go to the delegate that this object owns, whereas the state of the open book is read
 * from the shared ProductManager. Two objects of this class would therefore report the same book.
 */
#pragma once

#include "Viewer/app/AppDelegate.h"
#include "desktop/App.h"

namespace desktop {

/// The app that shows books, with the interface that the desktop program needs.
class BookApp : public App {
public:
    // Only stores the mode; it reaches the delegate in launch().
    explicit BookApp(pagemoor::EMode mode = pagemoor::EMode::Execution) : appMode(mode) {}

    void launch() override { app.applicationDidFinishLaunching(appMode); }
    void end() override { app.applicationWillTerminate(); }
    void enterBackground() override { app.applicationDidEnterBackground(); }
    void enterForeground() override { app.applicationWillEnterForeground(); }

    std::string getBookFile() const override;
    int getPageIndex() const override;
    std::vector<Item> getItems() const override;
    engine::Ptr<engine::Node> findPageButton(const std::string& id) const override;

    bool isInDesignMode() const override { return appMode == pagemoor::EMode::Design; }
    bool showPage(int index) override;
    bool selectItem(const std::string& itemId) override;
    void zoomPage(float factor) override;
    void selectNextItem() override;

private:
    pagemoor::EMode appMode;
    pagemoor::AppDelegate app;
};

} // namespace desktop
