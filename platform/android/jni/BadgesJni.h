#pragma once

#include "DTO/store/DTOBadge.h"
#include "platform/android/JavaClass.h"

#include <map>

/// Calls to the Java side for badges. The Java side stores the badges of each title, and the badges that the
/// reader has earned.
namespace pagemoor {

inline constexpr JavaClass badgesJava{"org/pagemoor/lib/jni/PMBadgesPersistenceJni", "libPMBadgesPersistence",
                                      "Failed to find class %s", "%s failed: method not found."};

inline void earnBadgeJni(const std::string& productId, const std::string& badgeId) {
    badgesJava.call("earnBadge", productId, badgeId);
}
inline bool userOwnsBadgeJni(const std::string& productId, const std::string& badgeId) {
    return badgesJava.call<bool>("userOwnsBadge", productId, badgeId);
}
inline void resetOwnedBadgesJni(const std::string& productId) {
    badgesJava.call("resetOwnedBadges", productId);
}

/// The badges of all titles, by product id.
using Badges = std::map<std::string, std::vector<Ptr<DTOBadge>>>;

void persistBadgesListJni(const std::string& productId, const std::vector<DTOBadge*>& badges);
Badges getPersistedBadgesJni();

} // namespace pagemoor
