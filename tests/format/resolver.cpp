#include "DTO/book.h"
#include "DTO/item/DTOPageItem.h"
#include "engine/system/Files.h"
#include "format/BrokerResolver.h"
#include "tests/utility/CapturedLog.h"
#include "utility/Files.h"
#include "utility/Numbers.h"

#include <filesystem>
#include <gmock/gmock.h>

using namespace pagemoor;
using testing::HasSubstr;

namespace {

class Resolver : public testing::Test {
protected:
    Resolver() {
        std::string pattern = testing::TempDir() + "books.XXXXXX";
        folder = std::string(mkdtemp(pattern.data())) + "/";
        engine::files::setResourceFolder(folder);
    }
    ~Resolver() override { std::filesystem::remove_all(folder); }

    void write(const std::string& name, const std::string& entries) {
        kiv::util::writeFile(folder + name, "<plist><array><dict>" + entries + "</dict></array></plist>");
    }
    /// Returns the log messages, without those that only report a duration.
    std::vector<std::string> takeErrors() {
        std::vector<std::string> lines = std::move(log.lines);
        std::erase_if(lines, [](auto& line) { return line.ends_with(" s]"); });
        return lines;
    }

    CapturedLog log;
    std::string folder;
};

std::string createVersionEntry(const std::string& number) {
    return "<key>Viewer Version</key><string>" + number + "</string>";
}

} // namespace

TEST_F(Resolver, ReadsAllVersionsOfBooks) {
    write("book.plist", "");
    EXPECT_TRUE(BrokerResolver::Load("book.plist"));
    EXPECT_EQ(takeErrors().size(), 1u) << "a missing version must be reported";
    for (const char* number : {"", "0", "1", "2", "3", "4"}) {
        write("book.plist", createVersionEntry(number));
        auto book = BrokerResolver::Load("book.plist");
        ASSERT_TRUE(book) << number;
        EXPECT_EQ(book->getViewerVersion(), kiv::util::toInt(number));
        EXPECT_TRUE(BrokerResolver::Load(folder + "book.plist"));
    }
    EXPECT_THAT(takeErrors(), testing::IsEmpty());

    write("book.plist", "<key>Viewer Version</key><int>4</int><key>Pages</key><array><dict/></array>");
    auto book = BrokerResolver::Load("book.plist");
    ASSERT_TRUE(book);
    EXPECT_EQ(book->getPagesSize(), 1) << "the pages after an invalid value must remain";
    EXPECT_THAT(takeErrors(),
                testing::Contains(HasSubstr("<int> is not a valid value for the key \"Viewer")));

    write("page.plist", "<key>Class</key><string>Book Page</string><key>Id</key><string>p</string>");
    for (int number = 0; number < 6; ++number)
        EXPECT_EQ(bool(BrokerResolver::LoadPage("page.plist", number)), number == 3 || number == 4) << number;
    EXPECT_EQ(takeErrors().size(), 4u) << "each version without page files must be reported";
}

TEST_F(Resolver, ReportsEachInvalidBookOnce) {
    write("newer.plist", createVersionEntry("5"));

    kiv::util::writeFile(folder + "empty.plist", "<plist><array/></plist>");
    for (const char* name : {"newer.plist", "empty.plist", "missing.plist", "../book.plist"}) {
        EXPECT_FALSE(BrokerResolver::Load(name)) << name;
        EXPECT_EQ(takeErrors().size(), 1u) << name;
    }
    write("book.plist", createVersionEntry("4"));
    std::string whole = *kiv::util::readFile(folder + "book.plist");
    for (std::size_t size = 0; size < whole.size(); ++size) {
        kiv::util::writeFile(folder + "cut.plist", whole.substr(0, size));
        EXPECT_FALSE(BrokerResolver::Load("cut.plist")) << size;
        EXPECT_EQ(takeErrors().size(), 1u) << size;
    }
}

TEST_F(Resolver, SavesBooksInTheNewestVersion) {
    EXPECT_FALSE(BrokerResolver::Save(nullptr, folder + "book.plist"));
    auto book = kiv::util::make<DTOProduct>();
    book->setViewerVersion(2); // as in a book that was read from an old file
    book->setServerUrl("here");
    auto variables = kiv::util::make<DTOVariableList>();
    variables->addToVariables(kiv::util::make<DTOVariable>());
    book->setVariables(variables);
    book->addToLanguages("DE-DE"); // must not be added again for the "de-de" of the item below
    auto page = kiv::util::make<DTOBookPage>();
    auto item = kiv::util::make<DTOPageItem>();
    item->setLanguage("ES-MX;de-de");
    page->addToItems(item);
    book->addToPages(page);
    ASSERT_TRUE(BrokerResolver::Save(book.get(), folder + "book.plist"));
    auto again = BrokerResolver::Load("book.plist");
    ASSERT_TRUE(again);
    EXPECT_EQ(again->getServerUrl(), "here");
    EXPECT_EQ(again->getVariableList().size(), 1u);
    EXPECT_THAT(again->getLanguages(), testing::ElementsAre("DE-DE", "ES-MX"));
}
