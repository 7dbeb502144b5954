#pragma once

#include "DTO/book/DTOProduct.h"
#include "platform/android/jni/BadgesJni.h"

namespace pagemoor {

/// The badges that readers earn in titles. The Java side keeps them.
class BadgesPersistenceInterface {
public:
    /// Tells the items on the page too.
    static void earnBadge(const std::string& productId, const std::string& badgeId);
    static bool userOwnsBadge(const std::string& productId, const std::string& badgeId);
    /// Whether it was earned in any title of the store. No two badges share an id.
    static bool userOwnsBadge(const std::string& badgeId);
    /// Tells them too.
    static void resetOwnedBadges(const std::string& productId);

    // --- What there is to earn
    static Badges getPersistedBadges() { return getPersistedBadgesJni(); }
    /// Remembers the badges of the open book, with their pictures.
    static void persistBadgeList(DTOProduct& book);
    /// Where the pictures of a title's badges are kept, below the writable folder.
    static std::string getFolder(const std::string& productId);
};

} // namespace pagemoor
