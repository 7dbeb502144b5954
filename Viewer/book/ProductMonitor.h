#pragma once

#include "DTO/item/DTOPageItem.h"
#include "DTO/util/PMEventController.h"

#include <string>

namespace pagemoor {

/// Stores the run mode of the app, and the item that a book author has selected. Both are received from the
/// event bus.
class ProductMonitor : public PMEventListener {
public:
    static ProductMonitor& Get();

    EMode getMode() const { return mode; }
    bool getIsDesign() const { return mode == EMode::Design; }
    bool getIsConversion() const { return mode == EMode::Conversion; }
    bool getIsExecution() const { return mode == EMode::Execution; }
    bool getIsAutomatedTest() const { return mode == EMode::AutomatedTest; }

    const std::string& getSelectedPageItemId() const { return selectedPageItemId; }
    /// Returns the record of the selected item. The current page is searched first, then the whole book.
    /// Returns null if no item is selected.
    kiv::util::Ptr<DTOPageItem> getSelectedPageItem() const;
    /// Returns whether all clipping areas and popup buttons have outlines while a book author edits the page.
    bool getShowBorders() const { return showBorders; }
    void toggleShowBorders() { showBorders = !showBorders; }
    /// Returns whether the touch areas of the items are drawn on a running page.
    bool isShowShapes() const { return showShapes; }
    void setShowShapes(bool show) { showShapes = show; }

    void onBookLanguageChanged(const std::string&) override { selectedPageItemId.clear(); }
    void onPageChanged(DTOPage*) override { selectedPageItemId.clear(); }
    /// Also stores the id of the selected item in the record of the book.
    void onPageItemSelected(DTOPageItem* item) override;
    void onModeChanged(EMode m) override { mode = m; }

private:
    EMode mode = EMode::Design;
    std::string selectedPageItemId;
    bool showBorders = true, showShapes = false;
};

} // namespace pagemoor
