#pragma once

namespace pagemoor {

/// An item that can look again at what it shows.
class IUpdateable {
public:
    virtual ~IUpdateable() = default;
    virtual void updateItem() = 0;
};

} // namespace pagemoor
