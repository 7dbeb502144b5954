#include "DTO/util/PMSpriteSheet/PMSpriteSheetConverter.h"

#include "engine/picture/SpriteSheetFile.h"
#include "engine/system/Files.h"
#include "utility/Files.h"
#include "utility/Log.h"

namespace pagemoor {

using kiv::util::log::Log;

bool PMSpriteSheetConverter::convertPlistAtPath(std::string_view path) {
    std::string plist = kiv::util::resolvePathBelow(baseFolder, path).value_or("");
    if (!plist.ends_with(".plist")) return false;
    Log::WriteInfo("Converting: " + plist);
    auto sheet = engine::SpriteSheetFile::read(plist);
    if (!sheet) return false;
    auto bytes = sheet->toBinary();
    if (!bytes || !kiv::util::writeFile(plist.substr(0, plist.rfind('.')) + ".lss", *bytes)) {
        Log::WriteError("The sprite sheet " + plist + " cannot be converted to the format .lss, because " +
                        (bytes ? "the new file cannot be written"
                               : "a file name in it is too long. Use names with less than 128 characters"));
        return false;
    }
    Log::WriteInfo(engine::files::remove(plist) ? plist + " deleted." : "Error deleting old plist.");
    return true;
}

} // namespace pagemoor
