#pragma once

#include "engine/scene/Node.h"

namespace pagemoor {

class PageItem;

/// The nodes that show an item: its pictures or letters, and those of the items that it is made of. What is
/// missing is passed over.
class Looks : public std::vector<engine::Node*> {
public:
    Looks() = default;
    Looks(std::initializer_list<engine::Node*> nodes) : vector(nodes) { std::erase(*this, nullptr); }
    // --- Also what shows other items
    Looks& add(PageItem* item);
    Looks& add(const std::vector<PageItem*>& items);
};

} // namespace pagemoor
