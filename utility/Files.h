#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Files and paths, for whoever reads or writes them. Texts are bytes, as the file system has them.
namespace kiv::util {

/// When it was last written: another number after each time. Missing files share one.
std::int64_t lastChange(const std::string& path);

/// The whole file, or nothing when it cannot be read.
std::optional<std::string> readFile(const std::string& path);

/// Writes beside the target and renames, so that a full disk or a crash leaves the old file whole. Makes the
/// folders on the way. Answers whether the file is there.
bool writeFile(const std::string& path, std::string_view bytes);

/// `folder` and `name` as one path, or nothing when it would not lie below the folder: an absolute or empty
/// name, one with "..", or one that a link leads away. Every path made from a text that came from outside
/// goes through here before anything is read, written or deleted. A file whose name has its accents apart, as
/// some systems store them, is found all the same.
std::optional<std::string> pathBelow(const std::string& folder, std::string_view name);

/// ". There is frog.png" for a missing Frog.png or frog: on the systems of many makers of books they are one
/// file, or are shown without their endings. So it is for frog.jpg, and for C:\Ann\frog.png. For a missing
/// folder it names that. Searched only where makers read it.
std::string hintAtSimilar(const std::string& path);

/// ": it is a link to /pictures/frog.png" where a link leads out of the folder, else nothing.
std::string hintAtLink(const std::string& folder, std::string_view name);

/// A text as the name of one file: separators and control characters become "_", and so do names made of dots
/// alone. Ordinary names stay as they are.
std::string safeFileName(std::string_view text);

} // namespace kiv::util
