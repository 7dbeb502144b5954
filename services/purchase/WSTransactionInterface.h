#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// Reports purchases of packs to the server if the reader is logged in. The server sends no response.
class WSTransactionInterface {
public:
    static void registerPack(const std::string& packId, const std::string& transaction,
                             const std::vector<std::string>& productIds);
};

} // namespace pagemoor
