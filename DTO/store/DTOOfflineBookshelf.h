#pragma once

#include "DTO/store/DTOBookshelf.h"

namespace pagemoor {

/// A grid of titles (books) that are stored in folders of the open book, and not in a store.
class DTOOfflineBookshelf : public DTOBookshelf {
    RECORD(DTOOfflineBookshelf, DTOBookshelf, "Offline Vuruzuzor")
    FIELD(std::string, ProductFile, "Product File") ///< a JSON file with the list of titles
    /// The folder with the books and icons of all titles. The book of the title NAME is at
    /// "NAME/Resources/obb/book.plist".
    FIELD(std::string, Bucket, "Bucket Folder")
    FIELD(std::string, JsonFolder, "JSON Folder") ///< contains a file with details for each title
};

} // namespace pagemoor
