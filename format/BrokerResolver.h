#pragma once

#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOProduct.h"

#include <string>

namespace pagemoor {

/// Opens every book that was ever made, each in the version of the format that it names. Relative paths lead
/// into the app's own package. Whatever is wrong with a file ends here: the log says it, and there is no
/// book.
class BrokerResolver {
public:
    static Ptr<DTOProduct> Load(const std::string& path);
    /// A page in a file of its own, which does not name its version: that of its book counts.
    static Ptr<DTOPage> LoadPage(const std::string& path, int version);
    /// -1 when the file is no book.
    static int getProductVersion(const std::string& path);

    // --- Always in the newest version. Answer whether it is written; null is not.
    static bool Save(DTOProduct* book, const std::string& path);
    static bool SavePage(DTOPage* page, const std::string& path);
};

} // namespace pagemoor
