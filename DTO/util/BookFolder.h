#pragma once

#include "utility/ScopedValue.h"

#include <string>
#include <string_view>

namespace pagemoor {

/// Returns the folder of the open book with a "/" at the end, or an empty text if the book is in the app's
/// own package. Can be called from any thread.
std::string getBookFolder();
void setBookFolder(std::string folder);
/// Sets the folder for files that the reader creates in the open book, such as recordings. The book cannot
/// read any other files that the app has written. Returns the previous folder.
std::string setReaderFilesFolder(std::string folder);

/// Lets the open book read all files in the writable folder of the app while an instance exists. This is
/// needed when a page shows images that the store has downloaded.
class WritableFolderAccess {
public:
    WritableFolderAccess();

private:
    kiv::util::ScopedValue<std::string> folderOverride;
};

/// Returns the path of a file that the open book refers to. `name` is an absolute path, or relative to the
/// folder of the book.
///
/// Returns an empty text if the file is neither in the folder of the book, nor in the folder of the reader's
/// files, nor in the app's package. Otherwise a book could read files that belong to other books.
std::string resolveBookPath(std::string_view name);

/// Returns the name under which the Java side finds a sound of the open book. Sounds in packages have names
/// without accents, and sounds in the folder of a book author have their original names.
std::string getSoundNameForJava(const std::string& name);

/// Returns the path of a font file of the open book, or the name of a font that belongs to the app or the
/// device.
std::string resolveFont(const std::string& name);

} // namespace pagemoor
