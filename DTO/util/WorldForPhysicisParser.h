#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// Reads the names of the bodies in a physics shape file, in the order of the file.
class WorldForPhysicisParser {
public:
    explicit WorldForPhysicisParser(std::string_view path);
    const std::vector<std::string>& getNames() const { return bodyNames; }

private:
    std::vector<std::string> bodyNames;
};

} // namespace pagemoor
