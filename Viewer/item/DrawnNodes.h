#pragma once

#include "engine/scene/Node.h"

namespace pagemoor {

class PageItem;

/// The nodes that draw an item, such as its images or letters. If the item contains other items, their nodes
/// are included. Null pointers are left out.
class DrawnNodes : public std::vector<engine::Node*> {
public:
    DrawnNodes() = default;
    DrawnNodes(std::initializer_list<engine::Node*> nodes) : vector(nodes) { std::erase(*this, nullptr); }
    /// Adds the nodes that draw another item. The pointer may be null.
    DrawnNodes& add(PageItem* item);
    DrawnNodes& add(const std::vector<PageItem*>& items);
};

} // namespace pagemoor
