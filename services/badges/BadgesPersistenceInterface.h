#pragma once

#include "DTO/book/DTOProduct.h"
#include "platform/android/jni/BadgesJni.h"

namespace pagemoor {

/// The badges that readers can earn in titles. The Java side stores them.
class BadgesPersistenceInterface {
public:
    /// Saves that the reader has earned a badge, and notifies the items on the page.
    static void earnBadge(const std::string& productId, const std::string& badgeId);
    static bool userOwnsBadge(const std::string& productId, const std::string& badgeId);
    /// Returns whether the reader has earned the badge in any title. Each badge has a unique id.
    static bool userOwnsBadge(const std::string& badgeId);
    /// Removes the earned badges of a title, and notifies the items on the page.
    static void resetOwnedBadges(const std::string& productId);

    // --- The badges that titles contain
    static Badges getPersistedBadges() { return getPersistedBadgesJni(); }
    /// Saves a list of the badges in `book`, and copies their images to the folder that `getFolder` returns.
    static void persistBadgeList(DTOProduct& book);
    /// Returns the folder for the badge images of a title. The path is relative to the writable folder.
    static std::string getFolder(const std::string& productId);
};

} // namespace pagemoor
