#pragma once

#include "desktop/Player.h"

namespace desktop {

/// Plays the open book page by page, so that it comes out in the newest format, and writes its files into a
/// folder. Answers the book file, or nothing for a book that is new already. Throws when it cannot be
/// written.
std::string convertBook(Player& player, const std::filesystem::path& folder);

/// Texts of the first format hang from their top. Only a conversion can write down where they are seen.
/// Answers whether there was one: places are those of the newest format from then on.
bool prepareForDesign(Player& player);

/// The same as `convertBook` for what makers changed in the open book while they designed it; nothing when
/// they did not.
std::string writeChangedBook(const std::filesystem::path& folder);

} // namespace desktop
