#pragma once

#include "platform/android/JavaClass.h"

/// The badges that readers earned, per title.
namespace pagemoor {

inline constexpr JavaClass badgesJava{"org/pagemoor/lib/jni/PMBadgesPersistenceJni",
                                      "libPMBadgesPersistence"};

inline void earnBadgeJNI(const std::string& productId, const std::string& badgeId) {
    badgesJava.call("earnBadge", productId, badgeId);
}
inline bool userOwnsBadgeJNI(const std::string& productId, const std::string& badgeId) {
    return badgesJava.call<bool>("userOwnsBadge", productId, badgeId);
}
inline void resetOwnedBadgesJNI(const std::string& productId) {
    badgesJava.call("resetOwnedBadges", productId);
}

} // namespace pagemoor
