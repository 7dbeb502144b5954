#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The file to use in one language.
/// Kept for books that have it: what it adds to its base is without effect.
class DTOPathByLanguage : public DTOPageItem {
    RECORD(DTOPathByLanguage, DTOPageItem, "Path By Language")
    FIELD(std::string, PathLanguage, "Path Language")
    FIELD(std::string, Path, "Path")
    FIELD(bool, IsS3, "Is S3")
};

} // namespace pagemoor
