#pragma once

#include <string>

namespace pagemoor {

/// Requests products from the store. `PMRequestListener` receives the responses.
class WSProductInterface {
public:
    /// Reports the last known list immediately, and later the list from the server.
    static void getSingleProductList();
    static void onProductListReceived(const std::string& reply, bool fromServer);
    static void getProductDetails(const std::string& productId);
    static void getPriceFromItunes(const std::string& sku);

    static std::string getAppVersion();
    static std::string getAppIdentifier();
};

} // namespace pagemoor
