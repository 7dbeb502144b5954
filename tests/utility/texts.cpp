#include "utility/CharEncode.h"
#include "utility/KIVException.h"
#include "utility/PMStringUtil.h"

#include <clocale>
#include <gmock/gmock.h>

using kiv::util::CharEncode;
using kiv::util::StringUtil;
using pagemoor::PMStringUtil;
using testing::ElementsAre;

TEST(Texts, AreTrimmedReplacedAndSearched) {
    EXPECT_EQ(StringUtil::Trim("  \tab\r\n"), "ab");
    EXPECT_EQ(StringUtil::Trim("\r\n"), "");
    EXPECT_EQ(StringUtil::RemoveSpacesAndHifen(" Open-Sans Bold "), "OpenSansBold");
    EXPECT_EQ(StringUtil::Replace("a.a", "a", "aa"), "aa.aa");
    EXPECT_EQ(StringUtil::Replace("abc", "", "x"), "abc");
    EXPECT_EQ(StringUtil::IndexOf("abc", 'c'), 2);
    EXPECT_EQ(StringUtil::IndexOf("abc", "d"), -1);
    EXPECT_EQ(StringUtil::HashCode("abc"), 807782471u);
    EXPECT_EQ(StringUtil::HashCode("\xE9"), 0xE9u);
}

TEST(Texts, AreSplitAtSeparators) {
    EXPECT_THAT(StringUtil::Split("a;;b", ';'), ElementsAre("a", "", "b"));
    EXPECT_THAT(StringUtil::Split(";a;", ';'), ElementsAre("", "a"));
    EXPECT_THAT(StringUtil::Split("", ';'), ElementsAre());
}

TEST(Texts, ReplaceNumberedPlaceholders) {
    EXPECT_EQ(StringUtil("{0} -> [{1}ms] {0} {2}").add("{0}").add(12).stdString(), "{0} -> [12ms] {0} {2}");
    EXPECT_EQ(StringUtil("{0} {1}").add(true).add(1e20f).stdString(), "true 100000002004087734272.000000");
}

TEST(Texts, ConvertNumbersWithAPointInEveryLocale) {
    setenv("LOCPATH", LOCALES, true);
    for (const char* country : {"C", "de_DE.UTF-8"}) {
        ASSERT_TRUE(std::setlocale(LC_ALL, country)) << country;
        EXPECT_EQ(kiv::util::toDouble(" 1.5x"), 1.5);
        EXPECT_EQ(StringUtil::ftoa(1.5), "1.500000");
    }
    std::setlocale(LC_ALL, "C");
    EXPECT_EQ(kiv::util::toInt("99999999999"), 2147483647);
    EXPECT_EQ(kiv::util::toInt(" -7;8"), -7);
    EXPECT_EQ(kiv::util::toFloat("1e99"), std::numeric_limits<float>::max());
    EXPECT_EQ(kiv::util::toFloat("-1e99"), std::numeric_limits<float>::lowest());
    for (const char* tiny : {"1e-400", "-2.5E-999x", "1e-99"}) EXPECT_EQ(kiv::util::toFloat(tiny), 0) << tiny;
    EXPECT_EQ(kiv::util::toDouble("0." + std::string(999, '0') + "1"), 0);
    EXPECT_EQ(kiv::util::toFloat("nan"), 0);
    EXPECT_THAT(PMStringUtil::ParseVectorOfInts("1; 2;x", ';'), ElementsAre(1, 2, 0));
}

TEST(Texts, ConvertToColoursAndFlags) {
    using kiv::math::Color3, kiv::math::Color4;
    EXPECT_EQ(PMStringUtil::ParseColor3B("1.9;-5;300;7", ';'), (Color3{1, 0, 255}));
    EXPECT_EQ(PMStringUtil::ParseColor4B("10;20;30", ';'), (Color4{10, 20, 30, 255}));
    EXPECT_EQ(PMStringUtil::ParseColor4B("10;20;30;40;50", ';'), (Color4{10, 20, 30, 40}));
    EXPECT_THROW(PMStringUtil::ParseColor3B("255;128", ';'), kiv::util::KIVException);
    for (const char* yes : {"TRUE", "True", "1"}) EXPECT_TRUE(PMStringUtil::ParseBool(yes)) << yes;
    for (const char* no : {" true", "yes", "01", ""}) EXPECT_FALSE(PMStringUtil::ParseBool(no)) << no;
}

TEST(Texts, AreSplitIntoWords) {
    EXPECT_THAT(PMStringUtil::SplitByDefaultDelimiters("a-b c—d"), ElementsAre("a", "b", "c", "d"));
    EXPECT_THAT(PMStringUtil::SplitByDefaultDelimiters("a-b c—d", true), ElementsAre("a-b", "c—d"));
    EXPECT_THAT(PMStringUtil::SplitByDefaultDelimiters("a  b"), ElementsAre("a"));
    EXPECT_THAT(PMStringUtil::getDelimiterArray("a-b c—d"), ElementsAre("-", " ", "—"));
    std::string text = "Hello world";
    EXPECT_EQ(PMStringUtil::getNextWord(text), "Hello");
    EXPECT_EQ(PMStringUtil::getNextWord(text), "world");
    EXPECT_EQ(text, "");
}

TEST(Texts, SupportAllAlphabets) {
    EXPECT_EQ(CharEncode::toLower("A×Éß ŻÓŁW ŐZ Škoda İzmir ΆΛΦΑ ЁЖ Ґ ՀԱՅ 狐"),
              "a×éß żółw őz škoda izmir άλφα ёж ґ հայ 狐");
    EXPECT_EQ(CharEncode::toLower("ΣΟΦΌΣ, ΣΟΦΟ\u0301Σ.mp3 Σ"), "σοφός, σοφο\u0301ς.mp3 σ");
    EXPECT_EQ(
        CharEncode::composeAccents("\u0301ac\u0327a\u0303o Z\u030Co\u030B ι\u0308\u0301 и\u0306 x\u0301 狐"),
        "\u0301ação Žő ΐ й x\u0301 狐");
    // Vietnamese keyboards write the lower accent of this letter last. Japanese and Korean letters consist of
    // several characters if a Mac has stored them.
    EXPECT_EQ(CharEncode::composeAccents("ê\u0323 \u304B\u3099 \u1112\u1161\u11AB"), "ệ が 한");
    EXPECT_EQ(CharEncode::composeAccents("\xE9 e\u0301"), "é é");
}

TEST(Texts, ConvertToAndFromBookFiles) {
    struct {
        const char *text, *file;
    } cases[] = {
        {"plain & simple", "plain & simple"},
        {"Página « Única »", "Página « Única »"},
        {"Olá — “ő” 5€ 😀", "Olá &#8212; &#8220;&#337;&#8221; 5&#8364; &#128512;"},
    };
    for (auto& c : cases) {
        EXPECT_EQ(CharEncode::encodeBookText(c.text), c.file);
        EXPECT_EQ(CharEncode::decodeBookText(c.file), c.text);
        EXPECT_EQ(CharEncode::decodeBookText(c.text), c.text);
    }
    EXPECT_EQ(CharEncode::decodeBookText("ni\xF1o — ma\xF1"
                                         "ana"),
              "niño — mañana");
    EXPECT_EQ(CharEncode::decodeBookText("fu\u0308r — fu&#776;r"), "für — für");
    EXPECT_EQ(CharEncode::decodeNamedHtmlEntities(
                  "&Uuml;&szlig;&nbsp;&ccedil;&Scaron;&hellip; &amp; &lt; R&D; &quml; a&b"),
              "Üß\u00A0çŠ… &amp; &lt; R&D; &quml; a&b");
    // HTML names, invalid references, and references to Latin-1 characters must stay unchanged.
    for (const char* text :
         {"?id=7&copy;=2", "&#", "&#;", "&#39;", "&#55296;", "&#99999999999;", "&#8212", "&#08212;"})
        EXPECT_EQ(CharEncode::decodeBookText(text), text);
}

TEST(Texts, AreCheckedForValidUTF8) {
    for (const char* good : {"", "—", "😀", "a\tb\r\n", "\xC2\xA0"})
        EXPECT_TRUE(CharEncode::isUTF8(good)) << good;
    for (const char* bad :
         {"\xE9", "\xED\xA0\x80", "\xC0\x80", "\x01", "\x7F", "\xE2\x80", "\xF4\x90\x80\x80", "\xFF"})
        EXPECT_FALSE(CharEncode::isUTF8(bad)) << testing::PrintToString(bad);
    EXPECT_EQ(CharEncode::unicodeToUTF8(65536), "\xF0\x90\x80\x80");
}

TEST(Texts, ConvertBetweenSpecialCharactersAndReferences) {
    EXPECT_EQ(CharEncode::encodeSpecialCharacters("5&#8722;3 &#8364;"), "5−3 &#8364;");
    EXPECT_EQ(CharEncode::decodeSpecialCharacters("–é€"), "&#8211;é€");
    EXPECT_EQ(CharEncode::specialToPlainCharacters("“a”—‘b’"), "\"a\"-'b'");
    int special = 0;
    for (unsigned c = 128; c < 0x10000; ++c) {
        std::string text = CharEncode::unicodeToUTF8(c),
                    reference = CharEncode::decodeSpecialCharacters(text);
        if (reference == text) continue;
        ++special;
        EXPECT_EQ(CharEncode::encodeSpecialCharacters(reference), text);
    }
    EXPECT_EQ(special, 291);
}

TEST(Texts, AreEscapedForXml) {
    EXPECT_EQ(CharEncode::latin1_to_xml("a<b & 'c'"), "a&lt;b &amp; &apos;c&apos;");
    EXPECT_EQ(CharEncode::xml_to_latin1("&amp;lt;"), "&lt;");
}
