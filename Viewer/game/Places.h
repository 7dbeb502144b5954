#pragma once

#include "utility/Log.h"

#include <string>

namespace pagemoor {

/// Returns whether a list of positions is long enough for all sprites of a game. If it is too short, the
/// function logs an error with the key of the list.
inline bool allHavePlaces(std::size_t pictures, std::size_t places, const std::string& key) {
    if (pictures <= places) return true;
    kiv::util::log::Log::WriteError("there are more pictures than \"" + key +
                                    "\": " + std::to_string(pictures) + " and " + std::to_string(places));
    return false;
}

} // namespace pagemoor
