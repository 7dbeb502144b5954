#pragma once

#include "DTO/item/DTOItemGroup.h"
#include "DTO/store/DTOBadgeName.h"
#include "DTO/util/PMLanguage.h"

namespace pagemoor {

/// A badge that the reader can earn.
class DTOBadge : public DTOItemGroup {
    RECORD(DTOBadge, DTOItemGroup, "Badge")
    LIST(DTOBadgeName, BadgeNames, "Badge Names")
    OWNED(DTOSprite, Image, "Image")
    OWNED(DTOSprite, NotEarnedImage, "Not Earned Image")
    OWNED(DTORuntimeText, TextStyle, "Text Style")

public:
    DTOBadge() = default;
    /// Creates a badge from a copy of the sprite. The badge shows this copy when the reader has earned it.
    explicit DTOBadge(const DTOSprite& sprite);

    /// Returns an empty text if the badge has no name in this language.
    std::string getBadgeName(const std::string& language) const {
        for (const auto& name : getBadgeNames())
            if (PMLanguage::containsLanguage(name->getLanguage(), language)) return name->getBadgeName();
        return {};
    }
};

} // namespace pagemoor
