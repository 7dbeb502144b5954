#pragma once

#include "utility/Log.h"

#include <string>

namespace pagemoor {

/// Returns whether a list of positions is long enough for all sprites of a game. If it is too short, the
/// function logs an error with the key of the list.
inline bool hasEnoughPositions(std::size_t spriteCount, std::size_t positionCount,
                               const std::string& positionsKey) {
    if (spriteCount <= positionCount) return true;
    kiv::util::log::Log::WriteError("The number of positions in \"" + positionsKey + "\" is " +
                                    std::to_string(positionCount) + ", but the images of this game need " +
                                    std::to_string(spriteCount));
    return false;
}

} // namespace pagemoor
