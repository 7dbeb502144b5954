#pragma once

#include "DTO/store/DTOBookshelf.h"

namespace pagemoor {

class DTOOfflineBookshelf : public DTOBookshelf {
    RECORD(DTOOfflineBookshelf, DTOBookshelf, "Offline Vuruzuzor")
    FIELD(std::string, ProductFile, "Product File")
    FIELD(std::string, Bucket, "Bucket Folder")
    FIELD(std::string, JsonFolder, "JSON Folder")
};

} // namespace pagemoor
