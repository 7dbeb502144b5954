#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The path of a file for one language.
///
/// Compatibility: existing books contain records of this class. They have no effect.
class DTOPathByLanguage : public DTOPageItem {
    RECORD(DTOPathByLanguage, DTOPageItem, "Path By Language")
    FIELD(std::string, PathLanguage, "Path Language")
    FIELD(std::string, Path, "Path")
    FIELD(bool, IsS3, "Is S3")
};

} // namespace pagemoor
