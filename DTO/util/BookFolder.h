#pragma once

#include "utility/Meanwhile.h"

#include <string>
#include <string_view>

namespace pagemoor {

/// Where the open book's files lie: empty for the app's own package, else a folder ending in "/".
std::string getProductFolder(); ///< on any thread
void setProductFolder(std::string folder);
/// Where the open book keeps what its reader makes. Of all that the app writes it reaches nothing else.
/// Answers the one before.
std::string setReadersFolder(std::string folder);

/// While it lives, all that the app writes is reached: for pictures that the store shows in a title.
class StorePictures {
public:
    StorePictures();

private:
    kiv::util::Meanwhile<std::string> reach;
};

/// The path of a file that the open book names. Absolute names stay as they are: the app itself puts some
/// into records. Empty for a name that would leave the book's folder, the reader's for this book, or the
/// app's package: what was made in other titles is none of its business.
std::string bookPath(std::string_view name);

/// The name under which the Java side finds a sound of the open book. A package holds sounds without their
/// accents, while a maker's folder has them as they were named.
std::string soundName(const std::string& name);

/// A font file of the open book, or else a name by which the app's own or an installed one is found.
std::string fontName(const std::string& name);

} // namespace pagemoor
