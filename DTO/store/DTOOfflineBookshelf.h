#pragma once

#include "DTO/store/DTOBookshelf.h"

namespace pagemoor {

/// A grid of titles (books) that are stored in folders of the open book, and not in a store.
class DTOOfflineBookshelf : public DTOBookshelf {
    RECORD(DTOOfflineBookshelf, DTOBookshelf, "Offline Vuruzuzor")
    FIELD(std::string, ProductFile, "Product File")
    FIELD(std::string, Bucket, "Bucket Folder")
    FIELD(std::string, JsonFolder, "JSON Folder")
};

} // namespace pagemoor
