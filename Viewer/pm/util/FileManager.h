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
    /// Any record of the open book, or null.
    kiv::util::Ptr<DTO> getById(const std::string& id) const;

private:
    std::string folderPath, fileName;
};

} // namespace pagemoor
