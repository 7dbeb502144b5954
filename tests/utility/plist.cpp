#include "utility/Plist.h"

#include "tests/utility/CapturedLog.h"
#include "utility/Files.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

using namespace pagemoor;

namespace {

std::string getTemporaryPath(const char* name) {
    return testing::TempDir() + std::to_string(getpid()) + name;
}

} // namespace

TEST(Plist, ReadsAllTypesOfValues) {
    Plist plist;
    ASSERT_TRUE(plist.parse(R"(<?xml version="1.0"?>
        <!DOCTYPE plist SYSTEM "file:///dev/null" [<!ENTITY a "aaaa"><!ENTITY b "&a;&a;">]>
        <plist><array><dict>
            <key>text</key><string>Tom &amp; <!-- and --><![CDATA[<Jerry>]]><br/>Spike</string>
            <key>blank</key><string> </string>
            <key>entity</key><string>&b;</string>
            <key>number</key><integer>12abc</integer>
            <key>real</key><real> -1.5</real>
            <key>huge</key><string>99999999999</string>
            <key>on</key><true/> <key>off</key><false/>
            <key>date</key><date>2012</date>
            <key>twice</key><string>1</string> <key>twice</key><string>2</string>
            <key>list</key><array><string>a</string><date/><dict/><array/></array>
            <key>dict</key><dict><key>x</key><string>y</string></dict>
        </dict></array></plist>)"));
    DictionaryNode root = plist.getRootNode();
    EXPECT_EQ(root.getStringValue("text"), "Tom & <Jerry><br>Spike");
    EXPECT_EQ(root.getStringValue("blank"), " ");
    EXPECT_EQ(root.getStringValue("entity"), "&b;");
    EXPECT_EQ(root.getIntValue("number"), 12);
    EXPECT_EQ(root.getFloatValue("real"), -1.5f);
    EXPECT_EQ(root.getIntValue("huge"), 2147483647);
    EXPECT_EQ(root.getStringValue("on") + root.getStringValue("off"), "10");
    EXPECT_EQ(root.getStringValue("date", "none"), "none");
    EXPECT_EQ(root.getStringValue("twice"), "2");
    EXPECT_EQ(root.getArray("list").count(), 3);
    EXPECT_EQ(root.getDictionary("dict").getStringValue("x"), "y");
    EXPECT_EQ(root.getStringValue("dict", "another kind"), "another kind");
    EXPECT_FALSE(root.getDictionary("text"));
    EXPECT_FALSE(root.getArray("missing"));
}

TEST(Plist, KeepsTheNextValueIfAKeyHasNone) {
    Plist plist;
    ASSERT_TRUE(plist.parse("<plist><dict><key>a</key><int>4</int><key>b</key><string>1</string>"
                            "<key>c</key></dict></plist>"));
    DictionaryNode root = plist.getRootNode();
    for (const char* key : {"a", "c"}) EXPECT_EQ(root.getIntValue(key, 7), 7) << key;
    EXPECT_EQ(root.getIntValue("b"), 1);
    root.addString("a", "5");
    EXPECT_EQ(root.getStringValue("a") + root.getStringValue("b") + root.getStringValue("c"), "517");
}

TEST(Plist, AcceptsADictionaryAsRoot) {
    Plist plist;
    ASSERT_TRUE(plist.parse("<plist><dict><key>a</key><string>b</string></dict></plist>"));
    EXPECT_EQ(plist.getRootNode().getStringValue("a"), "b");
    for (const char* text :
         {"<plist><array/></plist>", "<plist><array><string/></array></plist>", "<plist/>"}) {
        ASSERT_TRUE(plist.parse(text)) << text;
        EXPECT_FALSE(plist.getRootNode()) << text;
    }
    EXPECT_FALSE(plist.parse("<plist><dict>"));
    EXPECT_FALSE(plist.open(getTemporaryPath("missing.plist")));
    EXPECT_FALSE(plist.getRootNode());
}

TEST(Plist, ReportsTheUnclosedTag) {
    std::string longLine = "<plist><array>";
    for (int i = 0; i < 50'000; ++i) longLine += "<string>a</string>";
    const std::pair<std::string, std::string> cases[] = {
        {"<plist>\n<dict>\n <key>a<key>\n <string>b</string>\n</dict>\n</plist>", "line 3: <key>"},
        {"<plist>\n<!-- <array> -->\n<dict>\n <key>a</key>", "line 3: <dict>"},
        // The inner dictionary is not closed, so the parser uses the end tag of the outer dictionary for it.
        {"<plist>\n<dict>\n <key>a</key>\n <dict>\n  <key>b</key><string/>\n</dict>\n</plist>",
         "line 4: <dict>"},
        {"<plist>\n<dict>\n <key>a</key>\n <dict>\n  <key>b</key>\n  <dict>\n </dict>\n</dict>\n</plist>",
         "line 6: <dict>"},
        {longLine + "</plist>", "line 1: <array>"},
        {"<plist>\n<array>\n <dict>\n </dict>\n </dict>\n</array>\n</plist>",
         "line 2: <array> is not closed before </dict> in line 5"},
        // The dictionary before the error is complete, although its end tag is on the same line as its last
        // value. The message must not name it.
        {"<plist>\n<dict>\n <key>a</key><dict>\n  <key>b</key><string/></dict>\n <key>c</key><array>\n"
         "  <dict>\n   <key>d</key><string>e</string>\n </array>\n</dict>\n</plist>",
         "line 6: <dict> is not closed before </array> in line 8"},
        {"<plist>\n<dict>\n <key>a</key><dict>\n  </dict>\n <key>b</key><string>c\n</dict>\n</plist>",
         "line 5: <string>"},
        {"<plist>\n<dict>\n <key>a</key><string>I <3 you</string>\n</dict>\n</plist>",
         "line 3: a text contains the character <"},
        {"<plist>\n<dict>\n <key>a</key><string>1 < 2</string>\n</dict>\n</plist>",
         "line 3: a text contains the character <"},
        {"<plist>\n<dict>\n <!-- a > <key>b</key><string/>\n</dict>\n</plist>", "line 3: this comment"}};
    for (const auto& [text, place] : cases) {
        CapturedLog log;
        ASSERT_TRUE(kiv::util::writeFile(getTemporaryPath("unclosed.plist"), text));
        EXPECT_FALSE(Plist().open(getTemporaryPath("unclosed.plist")));
        ASSERT_FALSE(log.lines.empty());
        EXPECT_NE(log.lines[0].find(place), std::string::npos) << log.lines[0];
    }
}

TEST(Plist, ReadsTheEncodingThatTheFileDeclares) {
    struct {
        const char *encoding, *letters, *read, *complaint;
    } cases[] = {
        {"UTF-8", "\xF5z", "\xF5z", "line 2: some letters may be wrong"},
        {"ISO-8859-1", "\x93\xE9t\xE9\x94\x85", "“été”…", ""},
        {"windows-1252", "CAF\xC9\x94 d\xE9j\xE0", "CAFÉ” déjà", ""},
        {"windows-1252", "caf\v\u00E9", "caf\v\u00E9", ""},
        {"iso-8859-1", "café", "cafÃ©", "is saved as UTF-8"},
        {"ISO-8859-15", "café", "café", ""},
    };
    const std::string path = getTemporaryPath("letters.plist");
    for (const auto& c : cases) {
        CapturedLog log;
        ASSERT_TRUE(kiv::util::writeFile(path, "<?xml version=\"1.0\" encoding=\"" + std::string(c.encoding) +
                                                   "\"?>\n<plist><dict><key>a</key><string>" + c.letters +
                                                   "</string>\n<key>b</key><dict/></dict></plist>"));
        Plist plist;
        EXPECT_TRUE(plist.open(path));
        EXPECT_EQ(plist.getRootNode().getStringValue("a"), c.read);
        EXPECT_EQ(plist.getLine(plist.getRootNode().getDictionary("b")), 3);
        // The last line only reports how long the reading took.
        const std::string told = log.lines.size() > 1 ? log.lines[0] : "";
        EXPECT_TRUE(*c.complaint ? told.find(c.complaint) != told.npos : told.empty()) << c.encoding << told;
    }
}

TEST(Plist, WritesSortedKeysAndEscapedTexts) {
    Plist plist;
    plist.newPlist();
    DictionaryNode root = plist.getRootNode();
    root.addString("b", "old");
    root.addString("b", "é & <'\">");
    root.addDictionary("A").addString("gone", "1");
    root.getDictionary("A").deleteNode("gone");
    root.addArray("a").addString("x");
    EXPECT_EQ(root.getIntValue("n", 7), 7);
    EXPECT_EQ(root.getFloatValue("f", 0.5f), 0.5f);
    std::string path = getTemporaryPath("sorted.plist");
    ASSERT_TRUE(plist.saveTo(path));
    std::string text = *kiv::util::readFile(path);
    EXPECT_EQ(text.substr(text.find("<plist")), R"(<plist version="1.0">
<array>
<dict>
	<key>A</key>
	<dict>
	</dict>
	<key>a</key>
	<array>
		<string>x</string>
	</array>
	<key>b</key>
	<string>é &amp; &lt;&apos;&quot;&gt;</string>
	<key>f</key>
	<string>0.500000</string>
	<key>n</key>
	<string>7</string>
</dict>
</array>
</plist>
)");
    EXPECT_FALSE(std::filesystem::exists(path + ".new"));
    EXPECT_FALSE(plist.saveTo(path + "/below a file.plist"));
}

TEST(Plist, ReadsVeryDeeplyNestedFiles) {
    std::string text = "<plist>";
    constexpr int depth = 200'000;
    for (int i = 0; i < depth; ++i) text += "<dict><key>a</key>";
    for (int i = 0; i < depth; ++i) text += "</dict>";
    Plist plist;
    ASSERT_TRUE(plist.parse(text + "</plist>"));
    plist.getRootNode().deleteNode("a");
    EXPECT_FALSE(plist.getRootNode().getDictionary("a"));
}
