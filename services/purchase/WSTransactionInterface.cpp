#include "services/purchase/WSTransactionInterface.h"

#include "platform/android/jni/StoreJni.h"
#include "services/shared/LoginHandler.h"

namespace pagemoor {

void WSTransactionInterface::registerPack(const std::string& packId, const std::string& transaction,
                                          const std::vector<std::string>& productIds) {
    const auto& account = LoginHandler::sharedInstance();
    if (account.isLogged())
        registerPackJNI(account.retrieveEmail(), packId, transaction,
                        UserPreferencesController::serializeList(productIds));
}

} // namespace pagemoor
