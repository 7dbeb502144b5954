#pragma once

#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOProduct.h"

#include <string>

namespace pagemoor {

/// Reads and saves book files. All versions of the book format can be read. Books are always saved in the
/// newest version. When a book is read, a relative path is the name of a file in the app's resources. If a
/// file cannot be read, `Load` and `LoadPage` log an error and return null.
///
/// These are the steps in which a book file is read:
///
/// 1. `Load` parses the file with `XMLBroker::readPlist`. The key "Viewer Version" contains the version of
///    the format.
/// 2. `Load` selects the `BookFormat` of this version, and calls `XMLBroker::load`.
/// 3. `RecordReader::create` creates a record for the root dictionary of the file. `RecordReader::read` then
///    reads the fields of the record. If a field contains other records, `read` calls `create` for each of
///    them.
/// 4. Before and after the fields of a record are read, the functions in `format/repairs/` convert the keys
///    and values of older programs.
/// 5. In the newest version, `XMLBroker::load` also reads the lists that are stored in separate files: pages,
///    fonts, variables and template pages.
/// 6. `Load` checks all pages, and reports mistakes of the book author.
/// 7. If a page is stored in a separate file, it is read when it is needed. `DTOProduct::loadPageFromFile`
///    then calls `LoadPage`, which repeats steps 2 to 4 for the page. The page is also checked.
class BrokerResolver {
public:
    static Ptr<DTOProduct> Load(const std::string& path);
    /// Reads a page that is stored in a separate file. Such a file does not contain its version, so the
    /// version of the book must be passed.
    static Ptr<DTOPage> LoadPage(const std::string& path, int version);
    /// Returns the version of the format in which a book file is saved. Returns 0 if the file contains no
    /// version, and -1 if the file cannot be read.
    static int getProductVersion(const std::string& path);

    // --- The next two functions return whether the file was saved. They write the newest version of the
    // format.
    static bool Save(DTOProduct* book, const std::string& path);
    static bool SavePage(DTOPage* page, const std::string& path);
};

} // namespace pagemoor
