#pragma once

#include <string>

namespace pagemoor {

/// Asks the store for products. Answers come on the store-request bus.
class WSProductInterface {
public:
    /// The last known catalogue at once, then the one from the server.
    static void getSingleProductList();
    static void onSingleProductList(const std::string& reply, bool fromServer);
    static void getProductDetails(const std::string& productId);
    static void getPriceFromItunes(const std::string& sku);

    static std::string getAppVersion();
    static std::string getAppIdentifier();
};

} // namespace pagemoor
