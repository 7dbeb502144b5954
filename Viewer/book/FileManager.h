#pragma once

#include "DTO/book/DTOProduct.h"

#include <string>

namespace pagemoor {

/// Opens books, and knows which file the open one came from.
class FileManager {
public:
    static FileManager& SharedInstance();

    /// Reads a book and tells everybody about it. False when there is none in the file; the open book then
    /// stays, and nobody hears of it.
    bool openFile(const std::string& path);
    /// With a "/" at its end; empty for the app's own package.
    const std::string& getFolderPath() const { return folderPath; }
    const std::string& getFileName() const { return fileName; }
    std::string getFileAbsoluteName() const { return folderPath + fileName; }
    /// Tells everybody of the open book, and of its first page when that is in memory.
    void emitBookChanged();
    /// Where a list of the open book lies.
    std::string getAbsoluteFilePathForAuxFiles(const std::string& list) const;
    /// Where in its folder a page of the open book belongs when it has a file of its own.
    std::string getFilePathForPage(const DTOPage& page) const;
    /// Any record of the open book, or null.
    kiv::util::Ptr<DTO> getById(const std::string& id) const;

private:
    std::string folderPath, fileName;
};

} // namespace pagemoor
