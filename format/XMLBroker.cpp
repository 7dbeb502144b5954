/*
 * Turns the plist files of a book into records and back, following the flags of one `BookFormat`.
 * Loading parses the book file, lets a `RecordReader` build the book from its root dictionary, and
 * in the current format then attaches the lists from their separate files. Saving first brings the
 * book up to date, then builds every document in memory, and only after that writes to the disk.
 * Both `save` and the list helpers change the book that they are given, not a copy.
 */
#include "format/XMLBroker.h"

#include "DTO/book.h"
#include "DTO/book/ErrorContext.h"
#include "DTO/util/FilePath.h"
#include "format/RecordReader.h"
#include "format/RecordWriter.h"
#include "utility/KIVException.h"
#include "utility/Log.h"
#include "utility/Plist.h"
#include "utility/TimeMeasure.h"

#include <algorithm>
#include <filesystem>
#include <vector>

namespace pagemoor {

using kiv::util::timeMeasure::TimeMeasure;

namespace {

// The callers append the name of a list file directly to this text, without adding a separator.
std::string getListFolder(const std::string& bookPath) {
    std::filesystem::path path(bookPath);
    return path.parent_path() / FilePath::getRelativeFilePathForAuxFiles(path.filename().string(), "");
}

/// Reads a list from a separate file. Returns null if the file is missing or invalid, because the book can be
/// opened without the list.
template <class List>
Ptr<List> loadList(const BookFormat& format, const std::string& path) {
    Plist plist;
    if (!std::filesystem::exists(path) || !plist.open(path)) return nullptr;
    ErrorContext place(path);
    // Only a `KIVException` is turned into a missing list. Other exceptions leave the function and
    // end the loading of the book.
    try {
        return RecordReader(format, &plist).create<List>(plist.getRootNode());
    } catch (const kiv::util::KIVException& error) {
        kiv::util::log::Log::WriteError("The file " + path + " cannot be read: " + error.what());
        return nullptr;
    }
}

// A list replaces the one in the book only if it has entries, so a missing, invalid or empty file
// leaves the book as it was read.
void loadLists(const BookFormat& format, DTOProduct& book, const std::string& folder) {
    if (auto pages = loadList<DTOFilePathPageList>(format, folder + FilePath::pageList);
        pages && !pages->getFilePathsPages().empty())
        book.setFilePathsPages(pages);
    if (auto fonts = loadList<DTOFontDefinitionList>(format, folder + FilePath::fontList);
        fonts && !fonts->getFontDefinitions().empty())
        book.setFontDefinitionsArray(fonts);
    if (auto variables = loadList<DTOVariableList>(format, folder + FilePath::variableList);
        variables && !variables->getVariables().empty())
        book.setVariables(variables);
    if (auto templates = loadList<DTOTemplatePagesList>(format, folder + FilePath::templateList);
        templates && !templates->getTemplatePageIndex().empty())
        book.setTemplatePageIndex(templates);
}

/// A file that will be written.
struct Document {
    std::string path;
    Plist plist;
};

Document newDocument(const std::string& path) {
    Document document{path, {}};
    document.plist.newPlist();
    return document;
}

/// Adds a list to the files that will be written. Lists are saved without an id and a name.
void addListDocument(const BookFormat& format, std::vector<Document>& documents, const std::string& path,
                     const Ptr<DTO>& list) {
    if (!list) return;
    // This clears the id and name of the list in the book itself, and they stay empty after
    // saving.
    list->setIdAndName("", "");
    // The document must be in the vector before its root node is taken, because a node of the
    // local document would not belong to the plist that is saved later.
    documents.push_back(newDocument(path));
    RecordWriter(format).write(*list, documents.back().plist.getRootNode());
}

/// Stores the indexes of the template pages in the book. If the pages are not in memory, the old indexes are
/// kept.
void setTemplateIndexes(DTOProduct& book) {
    auto pages = book.getPages();
    if (pages.empty()) return;
    Ints places;
    // The indexes are positions among all pages, counted from 0. With the pages normal, template,
    // normal, template the result is 1 and 3. Without any template page, the old indexes are
    // replaced by an empty list.
    for (std::size_t i = 0; i < pages.size(); ++i)
        if (pages[i]->isInstanceOf<DTOTemplatePage>()) places.push_back(int(i));
    if (!book.getTemplatePageIndex()) book.setTemplatePageIndex(kiv::util::make<DTOTemplatePagesList>());
    book.getTemplatePageIndex()->setTemplatePageIndex(places);
}

} // namespace

bool XMLBroker::readPlist(Plist& plist, const std::string& path) {
    TimeMeasure measure("Load Plist");
    return plist.open(path);
}

Ptr<DTOProduct> XMLBroker::load(const std::string& path) const {
    Plist plist;
    return readPlist(plist, path) ? load(plist, path) : nullptr;
}

Ptr<DTOProduct> XMLBroker::load(const Plist& plist, const std::string& path) const {
    TimeMeasure measure("Create book from plist");
    ErrorContext place(path);
    auto book = RecordReader(format, &plist).create<DTOProduct>(plist.getRootNode(), "Book");
    if (!book) return nullptr;
    book->reportUnreadablePages();
    // These pages came from the book file, so they get its path. `loadPage` sets the path of the
    // page file instead.
    for (const auto& page : book->getPages()) page->setFile(path);
    // The lists come last because they are set on the finished book and take precedence over what
    // was read from the book file.
    if (format.current) loadLists(format, *book, getListFolder(path));
    return book;
}

Ptr<DTOPage> XMLBroker::loadPage(const std::string& path) const {
    if (!format.hasPageFiles)
        throw kiv::util::KIVException("books with the \"Viewer Version\" " + std::to_string(format.version) +
                                      " must contain all pages in the book file");
    ErrorContext place(path);
    Plist plist;
    if (!plist.open(path)) return nullptr;
    auto page = RecordReader(format, &plist).create<DTOPage>(plist.getRootNode());
    if (page) page->setFile(path);
    return page;
}

bool XMLBroker::save(DTOProduct& book, const std::string& path) const {
    // This must happen before the template list is added below, or its file would get the old
    // indexes.
    if (format.hasPageFiles) setTemplateIndexes(book);
    std::vector<Document> documents;
    if (format.current) {
        // The version must be updated, because the program ignores the separate list files in books of older
        // versions.
        book.setViewerVersion(format.version);
        book.setPageItemSelectedId("");
        std::string folder = getListFolder(path);
        addListDocument(format, documents, folder + FilePath::pageList, book.getFilePathsPages());
        addListDocument(format, documents, folder + FilePath::fontList, book.getFontDefinitionsArray());
        addListDocument(format, documents, folder + FilePath::variableList, book.getVariables());
        addListDocument(format, documents, folder + FilePath::templateList, book.getTemplatePageIndex());
    }
    // The book comes last in the vector. `all_of` stops at the first file that cannot be saved, so
    // the book file is not touched if one of its lists has failed. An exception while the records
    // are being written comes before any file is changed.
    documents.push_back(newDocument(path));
    RecordWriter(format).writeFields(book, documents.back().plist.getRootNode());
    return std::all_of(documents.begin(), documents.end(),
                       [](const Document& document) { return document.plist.saveTo(document.path); });
}

bool XMLBroker::savePage(const DTOPage& page, const std::string& path) const {
    if (!format.hasPageFiles) return false;
    Document document = newDocument(path);
    RecordWriter(format).write(page, document.plist.getRootNode());
    return document.plist.saveTo(path);
}

} // namespace pagemoor
