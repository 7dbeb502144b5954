#include "DTO/physics/DTOWorldForPhysics.h"

#include "DTO/util/BookFolder.h"
#include "DTO/util/WorldForPhysicisParser.h"

#include <algorithm>

namespace pagemoor {

void DTOWorldForPhysics::fillShapeNames() {
    Strings names;
    for (const auto& path : getShapeFilePaths()) {
        if (path.empty()) continue;
        auto found = WorldForPhysicisParser(resolveBookPath(path)).getNames();
        names.insert(names.end(), found.begin(), found.end());
    }
    setShapeNames(names);
}

void DTOWorldForPhysics::appendShapeFiles(const Strings& paths) {
    const Strings& known = getShapeFilePaths();
    Strings all = known;
    std::copy_if(paths.begin(), paths.end(), std::back_inserter(all), [&](const std::string& path) {
        return std::find(known.begin(), known.end(), path) == known.end();
    });
    if (all.size() == known.size()) return;
    setShapeFilePaths(all);
    fillShapeNames();
}

} // namespace pagemoor
