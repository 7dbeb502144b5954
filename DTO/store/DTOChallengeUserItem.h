#pragma once

#include "DTO/item/DTOItemGroup.h"

namespace pagemoor {

/// A template for a player whom the reader could challenge. The program does not support challenges.
///
/// Compatibility: existing books contain items of this class. They behave like an "Item Group", and their own
/// keys have no effect.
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
