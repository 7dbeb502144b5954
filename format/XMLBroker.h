#pragma once

#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOProduct.h"
#include "format/BookFormat.h"

#include <string>

namespace pagemoor {

class Plist;

/// Reads and saves the files of a book in one version of the format. All paths are full paths. If a file
/// cannot be read, `load` and `loadPage` return null or throw an exception.
class XMLBroker {
public:
    explicit XMLBroker(const BookFormat& format) : format(format) {}

    /// Reads a book file, and the lists that are stored in separate files.
    Ptr<DTOProduct> load(const std::string& path) const;
    /// The next two functions together do the same as `load(path)`. Between them, the caller can check the
    /// version of the file. `readPlist` returns false if the file cannot be read.
    static bool readPlist(Plist& plist, const std::string& path);
    Ptr<DTOProduct> load(const Plist& plist, const std::string& path) const;
    /// Reads a page that is stored in a separate file. Throws a `KIVException` if this version of the format
    /// has no such files.
    Ptr<DTOPage> loadPage(const std::string& path) const;

    /// The next two functions return whether everything was saved. A file that cannot be written keeps its
    /// old content, and the remaining files are then not written.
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
