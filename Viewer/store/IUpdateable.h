#pragma once

namespace pagemoor {

/// An item that can update its content.
class IUpdateable {
public:
    virtual ~IUpdateable() = default;
    virtual void updateItem() = 0;
};

} // namespace pagemoor
