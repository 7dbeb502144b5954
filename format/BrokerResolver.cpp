#include "format/BrokerResolver.h"

#include "DTO/book/ErrorContext.h"
#include "engine/system/Files.h"
#include "format/BookChecks.h"
#include "format/XMLBroker.h"
#include "utility/Log.h"
#include "utility/Plist.h"

namespace pagemoor {

namespace {

const BookFormat* findFormat(int version) {
    if (version == 0) return &version1; // the first books had no version number
    for (const BookFormat* format : {&version1, &version2, &version3, &version4})
        if (format->version == version) return format;
    return nullptr;
}

void logError(const std::string& path, const std::string& reason) {
    kiv::util::log::Log::WriteError("The file " + path + " cannot be read: " + reason);
}

/// Calls `load` with the `XMLBroker` for this version of the format. If the version is unknown or the file is
/// invalid, logs an error and returns null.
template <class Load>
auto read(const std::string& path, int version, Load load) -> decltype(load(XMLBroker(version1))) {
    const BookFormat* format = findFormat(version);
    if (!format) {
        ErrorContext place(path);
        logError(path, "the program does not know the \"Viewer Version\" " + std::to_string(version));
        return nullptr;
    }
    try {
        return load(XMLBroker(*format));
    } catch (const std::exception& error) {
        logError(path, error.what());
        return nullptr;
    }
}

/// Opens a book file. Returns the version of its format, or -1 if the file cannot be read.
int openAndGetVersion(Plist& plist, const std::string& path) {
    ErrorContext place(path);
    if (!XMLBroker::readPlist(plist, engine::files::getFullPath(path))) return -1;
    const DictionaryNode book = plist.getRootNode();
    if (!book.getNode("Viewer Version"))
        kiv::util::log::Log::WriteError(
            "This book has no \"Viewer Version\", so the program reads it in an old format, in which texts "
            "have other positions. If this is a new book, set \"Viewer Version\" to 4");
    return book.getIntValue("Viewer Version");
}

} // namespace

int BrokerResolver::getProductVersion(const std::string& path) {
    Plist plist;
    return openAndGetVersion(plist, path);
}

Ptr<DTOProduct> BrokerResolver::Load(const std::string& path) {
    Plist plist;
    int version = openAndGetVersion(plist, path);
    if (version == -1) return nullptr;
    auto book = read(path, version, [&](const XMLBroker& broker) {
        return broker.load(plist, engine::files::getFullPath(path));
    });
    if (!book) return nullptr;
    if (ErrorContext place(path); book->getPages().empty())
        for (int index : book->getTemplatePageIndexList())
            if (index < 0 || index >= book->getPagesSize())
                reportInvalidIndex("page", index, std::size_t(book->getPagesSize()));
    auto check = [checksItemLanguages = book->getDefaultLanguage().empty() || !book->getLanguages().empty(),
                  knownLanguages = book->getLanguages(), languages = book->getLanguages(),
                  count = book->getPagesSize()](DTOPage* page) mutable {
        if (!page) return;
        bookChecks::checkPage(*page, languages, count);
        // If a book has a "Default Language" but no "Language List", its items may use any language. They are
        // therefore not checked.
        if (checksItemLanguages) bookChecks::checkItemLanguages(*page, knownLanguages);
    };
    for (const auto& page : book->getPages()) check(page.get());
    book->setPageLoader([version, check](const std::string& path) mutable {
        auto page = LoadPage(path, version);
        check(page.get());
        return page;
    });
    return book;
}

Ptr<DTOPage> BrokerResolver::LoadPage(const std::string& path, int version) {
    return read(path, version,
                [&](const XMLBroker& broker) { return broker.loadPage(engine::files::getFullPath(path)); });
}

bool BrokerResolver::Save(DTOProduct* book, const std::string& path) {
    if (!book) return false;
    book->beforeSave();
    return XMLBrokerV4().save(*book, path);
}

bool BrokerResolver::SavePage(DTOPage* page, const std::string& path) {
    bool saved = page && XMLBrokerV4().savePage(*page, path);
    if (saved) page->setNeedToBeSaved(false);
    return saved;
}

} // namespace pagemoor
