#include "DTO/widget/DTOSlideWindowContainer.h"

#include "DTO/widget/DTOSlideWindow.h"

namespace pagemoor {

std::vector<Ptr<DTOPageItem>> DTOSlideWindowContainer::getAppendItems() const {
    auto items = getItems();
    for (const auto& window : getSlideWindowsItens()) items.push_back(window);
    return items;
}

void DTOSlideWindowContainer::setAppendItems(const std::vector<Ptr<DTOPageItem>>& items) {
    Records windows, others;
    for (const auto& item : items) (item->is<DTOSlideWindow>() ? windows : others).push_back(item);
    if (!others.empty()) setItems(others);
    if (!windows.empty()) setSlideWindowsItens(windows);
}

} // namespace pagemoor
