#include "DTO/util/WorldForPhysicisParser.h"

#include "engine/system/Files.h"
#include "utility/CharEncode.h"
#include "utility/Log.h"
#include "utility/Plist.h"

namespace pagemoor {

WorldForPhysicisParser::WorldForPhysicisParser(std::string_view path) {
    Plist shapes;
    if (!shapes.parse(engine::files::read(path).value_or(""))) {
        kiv::util::log::Log::WriteError("The file with physics shapes cannot be read: " + std::string(path));
        return;
    }
    for (const auto& [name, body] : shapes.getRootNode().getDictionary("bodies"))
        bodyNames.push_back(kiv::util::CharEncode::composeAccents(name));
}

} // namespace pagemoor
