#pragma once

#include <string>
#include <string_view>

namespace pagemoor {

/// Where the open book's files lie: empty for the app's own package, else a folder ending in "/".
std::string getProductFolder(); ///< on any thread
void setProductFolder(std::string folder);

/// The path of a file that the open book names. Absolute names stay as they are: the app itself puts some
/// into records. Empty for a name that would leave the book's folder, or the app's.
std::string bookPath(std::string_view name);

/// The name under which the Java side finds a sound of the open book. A package holds sounds without their
/// accents, while a maker's folder has them as they were named.
std::string soundName(const std::string& name);

} // namespace pagemoor
