#pragma once

#include "desktop/SimulatedDevice.h"

namespace desktop {

/// Opens every page of the open book, converts the book to the newest format and writes the book file and the
/// page files into a folder. Returns the path of the new book file. If the book already has the newest
/// format, returns an empty string. Throws an exception if no page can be shown or a file cannot be written.
std::string convertBookToNewestFormat(SimulatedDevice& device, const std::filesystem::path& folder);

/// Must be called before an author edits the open book. If the book has the oldest format, converts it to the
/// newest format, because texts are positioned differently in the oldest format. Returns whether the book was
/// converted.
bool convertBookForDesignMode(SimulatedDevice& device);

/// Writes the open book into a folder if the author has changed it in design mode. Returns the path of the
/// new book file, or an empty string if there are no changes.
std::string saveBookIfChanged(const std::filesystem::path& folder);

} // namespace desktop
