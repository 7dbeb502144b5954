#pragma once

#include "DTO/item/DTOItemGroup.h"
#include "DTO/store/DTOBadgeName.h"
#include "DTO/util/PMLanguage.h"

namespace pagemoor {

/// A reward, and how it is shown.
class DTOBadge : public DTOItemGroup {
    RECORD(DTOBadge, DTOItemGroup, "Badge")
    LIST(DTOBadgeName, BadgeNames, "Badge Names")
    OWNED(DTOSprite, Image, "Image")
    OWNED(DTOSprite, NotEarnedImage, "Not Earned Image")
    OWNED(DTORuntimeText, TextStyle, "Text Style")

public:
    DTOBadge() = default;
    /// A badge that looks like a sprite once it is earned. The sprite stays.
    explicit DTOBadge(const DTOSprite& sprite);

    /// Empty in a language that it has no name in.
    std::string getBadgeName(const std::string& language) const {
        for (const auto& name : getBadgeNames())
            if (PMLanguage::names(name->getLanguage(), language)) return name->getBadgeName();
        return {};
    }
};

} // namespace pagemoor
