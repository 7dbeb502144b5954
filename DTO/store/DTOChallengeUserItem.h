#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// How a player looks in the list of challenges.
/// Kept for books that have it: what it adds to its base is without effect.
class DTOChallengeUserItem : public DTOItemGroup {
    RECORD(DTOChallengeUserItem, DTOItemGroup, "Challenge Item Template")
    FIELD(std::string, DefaultImage, "Default Image")
    FIELD(std::string, AlternateImage, "Alternate Image")
    FIELD(std::string, SelectedImage, "Selected Image")
    OWNED(DTOSprite, LoseBadge, "Lose Badge")
    OWNED(DTOSprite, VictoryBadge, "Victory Badge")
    OWNED(DTOSprite, PendingBadge, "Pending Badge")
    OWNED(DTOSprite, DrawBadge, "Draw Badge")
    OWNED(DTOText, UsernameText, "Username text")
};

} // namespace pagemoor
