#pragma once

#include <optional>
#include <string>
#include <string_view>

/// The app's own resources, which are only read, and the folder that it may write to.
namespace engine::files {

/// Folders are kept with a "/" at their end. Any thread may name them.
void setResourceFolder(std::string folder);
/// Holds what was too large for the resource folder, which counts first. Empty for none.
void setExternalFolder(std::string folder);
void setWritablePath(std::string folder);
std::string getWritablePath();

/// Where a resource lies: absolute paths unchanged, other names below the resource folder. Empty for a name
/// that would leave it.
std::string fullPath(std::string_view name);
/// Whether an absolute path leads to a resource, or into this folder.
bool isInside(std::string_view path, const std::string& folder);
/// Where a name lies that a file uses for a neighbour, as a sheet does for its picture. Empty for one that
/// would leave the folder of that file.
std::string fullPathBeside(std::string_view file, std::string_view name);

// --- These take relative names too
bool exists(std::string_view name);
/// The whole file, or nothing when it cannot be read.
std::optional<std::string> read(std::string_view name);
/// Deletes one file, never a folder. Answers whether it was there.
bool remove(std::string_view name);

} // namespace engine::files
