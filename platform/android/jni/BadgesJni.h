#pragma once

#include "DTO/store/DTOBadge.h"
#include "platform/android/JavaClass.h"

#include <map>

/// The badges that titles have, and those that readers earned, per title.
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

/// By product id.
using Badges = std::map<std::string, std::vector<Ptr<DTOBadge>>>;

void persistBadgesListJni(const std::string& productId, const std::vector<DTOBadge*>& badges);
Badges getPersistedBadgesJni();

} // namespace pagemoor
