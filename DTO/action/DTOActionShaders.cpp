#include "DTO/action/DTOActionShaders.h"

#include "DTO/util/BookFolder.h"
#include "utility/Files.h"

namespace pagemoor {

namespace {

/// Copies a shader file and returns the path of the copy. Also returns this path if the file does not exist.
std::string copyFile(const std::string& source, const std::string& name) {
    std::string path = "Shaders/" + kiv::util::toSafeFileName(name);
    if (auto bytes = kiv::util::readFile(resolveBookPath(source)))
        kiv::util::writeFile(resolveBookPath(path), *bytes);
    return path;
}

} // namespace

void DTOActionShaders::copyShaderFiles() {
    setVertexShader(copyFile(getVertexShader(), getId() + ".vsh"));
    setFragmentShader(copyFile(getFragmentShader(), getId() + ".fsh"));
}

void DTOActionShaders::afterCopy(bool backup) {
    DTOAction::afterCopy(backup);
    if (!backup) copyShaderFiles();
}

void DTOActionShaders::afterImport() { copyShaderFiles(); }

} // namespace pagemoor
