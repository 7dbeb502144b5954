#pragma once

#include "DTO/util/BookPlace.h"
#include "Viewer/pm/book/page/IdManager.h"
#include "Viewer/pm/book/page/item/PageItem.h"
#include "utility/Log.h"

namespace pagemoor {

/// An item of the page that another one names under a key, or null. Whoever mistyped the id is told.
inline PageItem* findNamedItem(const PageItem& owner, const std::string& key, const std::string& id) {
    auto* named = findPageItem(id);
    if (named || id.empty()) return named;
    BookPlace place(*owner.getDTO());
    kiv::util::log::Log::WriteError("\"" + key + "\" names no item of the page: " + id);
    return nullptr;
}

} // namespace pagemoor
