#pragma once

#include "utility/Log.h"

#include <string>

namespace pagemoor {

/// Whether each picture of a game has a place in the list with that key. Whoever made it hears when some have
/// none.
inline bool allHavePlaces(std::size_t pictures, std::size_t places, const std::string& key) {
    if (pictures <= places) return true;
    kiv::util::log::Log::WriteError("there are more pictures than \"" + key +
                                    "\": " + std::to_string(pictures) + " and " + std::to_string(places));
    return false;
}

} // namespace pagemoor
