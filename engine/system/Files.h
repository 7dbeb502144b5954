#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Access to the app's resources, which are read-only, and to the folder in which the app can write files.
namespace engine::files {

/// Sets the folder of the app's resources. This function and the next two add a "/" to the end of the folder
/// if necessary. They can be called on any thread.
void setResourceFolder(std::string folder);
/// Sets a fallback folder for resources that are too large for the resource folder. If a file exists in both,
/// the file in the resource folder is used. An empty text means that there is no fallback folder.
void setFallbackResourceFolder(std::string folder);
void setWritablePath(std::string folder);
std::string getWritablePath();

/// Returns the full path of a resource. An absolute path stays unchanged. The result is empty if `name` leads
/// outside the resource folder.
std::string getFullPath(std::string_view name);
/// Returns whether an absolute path is inside `folder` or inside one of the resource folders.
bool isInResourcesOrFolder(std::string_view path, const std::string& folder);
/// Returns the full path of a file whose name is relative to the folder of another file, for example the
/// image of a sprite sheet. The result is empty if `name` leads outside that folder.
std::string getSiblingPath(std::string_view file, std::string_view name);

// --- In these functions, a name is an absolute path or the name of a resource
bool exists(std::string_view name);
/// Reads the whole file. Returns no value if the file cannot be read.
std::optional<std::string> read(std::string_view name);
/// Deletes a file, but never a folder. Returns whether the file was deleted.
bool remove(std::string_view name);

} // namespace engine::files
