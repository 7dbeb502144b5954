#pragma once

#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOProduct.h"
#include "format/BookFormat.h"

#include <string>

namespace pagemoor {

class Plist;

/// Opens and saves the files of a book in one version of the format. Paths are those of the file system. What
/// cannot be read gives null, or throws `KIVException` when the file itself is at odds with the format.
class XMLBroker {
public:
    explicit XMLBroker(const BookFormat& format) : format(format) {}

    /// A book, with the lists that lie in files beside it.
    Ptr<DTOProduct> load(const std::string& path) const;
    /// The same in two steps, for those who look into the file before they know its version.
    static bool open(Plist& plist, const std::string& path);
    Ptr<DTOProduct> load(const Plist& plist, const std::string& path) const;
    /// A page that lies in a file of its own. Throws `KIVException` in versions that have none.
    Ptr<DTOPage> loadPage(const std::string& path) const;

    /// Answer whether everything was written. When not, no file has changed, unless the disk gave out between
    /// two of them.
    bool save(DTOProduct& book, const std::string& path) const;
    bool savePage(const DTOPage& page, const std::string& path) const;

private:
    const BookFormat& format;
};

struct XMLBrokerV1 : XMLBroker {
    XMLBrokerV1() : XMLBroker(version1) {}
};
struct XMLBrokerV2 : XMLBroker {
    XMLBrokerV2() : XMLBroker(version2) {}
};
struct XMLBrokerV3 : XMLBroker {
    XMLBrokerV3() : XMLBroker(version3) {}
};
struct XMLBrokerV4 : XMLBroker {
    XMLBrokerV4() : XMLBroker(version4) {}
};

} // namespace pagemoor
