#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Functions for files and paths. The content of files is read and written without any conversion.
namespace kiv::util {

/// Returns the time of the last change as a number. If the number differs from an earlier result, the file
/// was changed. All missing files have the same number.
std::int64_t getLastChangeTime(const std::string& path);

/// Reads the whole file. Returns no value if the file cannot be read.
std::optional<std::string> readFile(const std::string& path);

/// Writes a file, and creates its folders if necessary. The data is first written to a temporary file, which
/// then replaces the old file. The old file is therefore preserved if the disk is full or the program
/// crashes. Returns whether the file was written.
bool writeFile(const std::string& path, std::string_view bytes);

/// Joins `folder` and `name`. Returns no value if `name` is invalid or could lead outside the folder, for
/// example if `name` is empty or absolute, contains "..", or leads outside through a symbolic link. Every
/// path from a book, an archive or a server must be checked by this function before the file is accessed.
///
/// Some operating systems store an accent in a file name as a separate character. The function finds such
/// files too.
std::optional<std::string> resolvePathBelow(const std::string& folder, std::string_view name);

/// Returns a hint for the message that the file `path` is missing, for example ". Did you mean frog.png?".
/// The hint names a file or folder with a similar name, for example with another extension. If a folder of
/// the path is missing, the hint may also name a file in the nearest existing parent folder. If the path
/// exists, the hint contains possible reasons why the file cannot be read. The hint is empty if no book
/// author reads the log (`Log::isReadByBookAuthors`).
std::string getSimilarFileHint(const std::string& path);

/// Returns a hint such as ", because its path contains a link to /pictures/frog.png" if a symbolic link in
/// the path leads outside the folder, otherwise an empty text.
std::string getOutsideLinkHint(const std::string& folder, std::string_view name);

/// Converts any text to a valid name for one file. Path separators and control characters are replaced by
/// "_". If the name consists only of dots, each dot is replaced too.
std::string toSafeFileName(std::string_view text);

} // namespace kiv::util
