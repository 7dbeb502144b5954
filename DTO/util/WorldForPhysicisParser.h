#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// Finds the names of the bodies that a physics shape file holds, in its order.
class WorldForPhysicisParser {
public:
    explicit WorldForPhysicisParser(std::string_view path);
    const std::vector<std::string>& getNames() const { return names; }

private:
    std::vector<std::string> names;
};

} // namespace pagemoor
