#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A banner in the database of the store. Books do not contain records of this class.
class DTOBannerFromDB : public DTO {
    RECORD(DTOBannerFromDB, DTO, "")
    FIELD(std::string, S3Path, "s3Path")
    FIELD(std::string, Url, "url")

public:
    DTOBannerFromDB() = default;
    DTOBannerFromDB(const std::string& path, const std::string& url) {
        setS3Path(path);
        setUrl(url);
    }
};

} // namespace pagemoor
