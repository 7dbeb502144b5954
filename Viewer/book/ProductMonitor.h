#pragma once

#include "DTO/item/DTOPageItem.h"
#include "DTO/util/PMEventController.h"

#include <string>

namespace pagemoor {

/// Knows in which mode the program runs, and what the makers of a book have selected. Learns it from the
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
    /// On the current page if it is there, else anywhere in the book.
    kiv::util::Ptr<DTOPageItem> getSelectedPageItem() const;
    bool getShowBorders() const { return showBorders; }
    void toggleShowBorders() { showBorders = !showBorders; }
    /// Whether a running page shows what fingers hit.
    bool isShowShapes() const { return showShapes; }
    void setShowShapes(bool show) { showShapes = show; }

    void onBookLanguageChanged(const std::string&) override { selectedPageItemId.clear(); }
    void onPageChanged(DTOPage*) override { selectedPageItemId.clear(); }
    /// The book remembers what is selected.
    void onPageItemSelected(DTOPageItem* item) override;
    void onModeChanged(EMode m) override { mode = m; }

private:
    EMode mode = EMode::Design;
    std::string selectedPageItemId;
    bool showBorders = true, showShapes = false;
};

} // namespace pagemoor
