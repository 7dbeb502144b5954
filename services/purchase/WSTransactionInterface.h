#pragma once

#include <string>
#include <vector>

namespace pagemoor {

/// Tells the server what a reader with an account bought. It does not answer.
class WSTransactionInterface {
public:
    static void registerPack(const std::string& packId, const std::string& transaction,
                             const std::vector<std::string>& productIds);
};

} // namespace pagemoor
