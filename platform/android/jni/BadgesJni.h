#pragma once

#include "DTO/store/DTOBadge.h"
#include "platform/android/JavaClass.h"

#include <map>

/// The badges that titles have, and those that readers earned, per title.
namespace pagemoor {

inline constexpr JavaClass badgesJava{"org/pagemoor/lib/jni/PMBadgesPersistenceJni", "libPMBadgesPersistence",
                                      "Failed to find class %s", "%s failed: method not found."};

inline void earnBadgeJNI(const std::string& productId, const std::string& badgeId) {
    badgesJava.call("earnBadge", productId, badgeId);
}
inline bool userOwnsBadgeJNI(const std::string& productId, const std::string& badgeId) {
    return badgesJava.call<bool>("userOwnsBadge", productId, badgeId);
}
inline void resetOwnedBadgesJNI(const std::string& productId) {
    badgesJava.call("resetOwnedBadges", productId);
}

/// By product id.
using Badges = std::map<std::string, std::vector<Ptr<DTOBadge>>>;

void persistBadgesListJNI(const std::string& productId, const std::vector<DTOBadge*>& badges);
Badges getPersistedBadgesJNI();

} // namespace pagemoor
