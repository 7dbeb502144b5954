#pragma once

#include "desktop/Player.h"

namespace desktop {

/// Converts the open book to the newest format and writes its files into a folder. The player opens every
/// page for this. Returns the path of the new book file. If the book already has the newest format, returns
/// an empty string. Throws an exception if a file cannot be written.
std::string convertBook(Player& player, const std::filesystem::path& folder);

/// Converts the open book before an author edits it, if it has the first format. In that format, the
/// positions of texts have another meaning. Returns whether the book was converted. If so, all positions are
/// now those of the newest format.
bool convertForDesignMode(Player& player);

/// Writes the open book into a folder if the author has changed it in design mode. Returns the path of the
/// new book file, or an empty string if there are no changes.
std::string writeChangedBook(const std::filesystem::path& folder);

} // namespace desktop
