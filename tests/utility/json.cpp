#include "tests/utility/CapturedLog.h"
#include "utility/JSONUtil.h"

#include <gmock/gmock.h>

using pagemoor::JSONUtil;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(Json, ConvertsMembersToTheRequestedType) {
    JSONUtil json(R"({"text":"a\"b", "yes":true, "big":3000000000, "small":-2, "part":1.5, "none":null,
                      "array":[1, "x", {"a":1}, null], "object":{"b" : [ ]}, "one":1})");
    struct {
        const char *key, *text;
    } cases[] = {{"text", "a\"b"},     {"yes", "true"}, {"big", "3000000000"}, {"small", "-2"},
                 {"part", "1.500000"}, {"none", ""},    {"missing", ""},       {"object", R"({"b":[]})"}};
    for (auto& c : cases) EXPECT_EQ(json.getString(c.key), c.text);
    EXPECT_EQ(json.getInt("part"), 1);
    EXPECT_EQ(json.getDouble("part"), 1.5);
    EXPECT_TRUE(json.getBool("yes"));
    EXPECT_FALSE(json.optBool("one", true));
    EXPECT_TRUE(json.optBool("missing", true));
    EXPECT_EQ(json.optInt64("big", 7), 3000000000);
    EXPECT_EQ(json.optString("none", "x"), "");
    EXPECT_THAT(json.optArray("array"), ElementsAre("1", "\"x\"", R"({"a":1})", "null"));
    EXPECT_THAT(json.optArray("text"), ElementsAre("a\"b"));
    EXPECT_THAT(json.optArray("none"), IsEmpty());
    EXPECT_THAT(JSONUtil(R"(["x", {"a" : 1}, null])").getItemsFromArray(), ElementsAre("x", R"({"a":1})"));
}

TEST(Json, ReplacesMembersAndArrayElements) {
    JSONUtil json;
    json.putInt("a", 5);
    json.putBool("b", true);
    json.putDouble("c", 0.5);
    json.putString("a", "new");
    EXPECT_EQ(json.toString(), R"({"c":"0.500000","b":"true","a":"new"})");
    json.putObject("d", "[1]");
    json.putObject("d", "2");
    json.putObject("d", "[2]");
    EXPECT_EQ(json.getString("d"), "[2]");
    JSONUtil doubled(R"({"a":1,"a":2})");
    doubled.putInt("a", 3);
    EXPECT_EQ(doubled.toString(), R"({"a":"3"})");

    JSONUtil list;
    list.addValueToArray(R"({"x": 1})");
    list.addValueToArray("[]");
    list.removeItemAtIndex(5);
    list.removeItemAtIndex(0);
    EXPECT_EQ(list.toString(), "[[]]");
    list.putString("a", "b");   // has no effect, because `list` is an array
    json.addValueToArray("[]"); // has no effect, because `json` is an object
    EXPECT_EQ(list.toString(), "[[]]");
    EXPECT_TRUE(json.isObject());
}

TEST(Json, RestoresEscapedBackslashes) {
    EXPECT_EQ(JSONUtil(R"({"a":"1BARRA_n2BARRA_u00e9"})").getString("a"), "1\n2é");
    JSONUtil json;
    json.putString("a", "BARRA_user");
    EXPECT_EQ(json.getString("a"), "BARRA_user");
}

TEST(Json, RejectsInvalidTextsWithoutLoggingTheirContent) {
    const std::string whole = R"({"email":"tom@example.org","list":[1,2.5,"\u00e9",true,null]})";
    for (std::size_t length = 0; length < whole.size(); ++length) {
        CapturedLog log;
        JSONUtil json(whole.substr(0, length));
        EXPECT_EQ(json.getString("email"), "");
        EXPECT_EQ(log.lines.size(), length ? 1u : 0u);
        if (length) json.putString("email", "x");
        EXPECT_FALSE(json.isValidJson());
        for (const std::string& line : log.lines) EXPECT_EQ(line.find("tom"), line.npos);
    }
    CapturedLog log;
    EXPECT_FALSE(JSONUtil(std::string(1000000, '[')).isArray());
    EXPECT_FALSE(JSONUtil("5").isValidJson());
}

TEST(Json, DescribesTheFirstMistakeOfAnObject) {
    const std::pair<std::string, std::string> cases[] = {
        {"\uFEFF{\"a\": 1}", ""},
        {"{\"a\": 1,\n\"b\": tru}", "invalid JSON in line 2: Invalid value."},
        {"{\n\"a\": \"x,\r\n\"b\": 1}",
         "invalid JSON in line 2: Missing a closing quotation mark in string."},
        {"\n" + std::string(1000000, '['), "invalid JSON in line 2: Nested too deeply."},
        {"[]", "the text is not a JSON object"},
    };
    for (const auto& [json, mistake] : cases) EXPECT_EQ(JSONUtil::describeMistake(json), mistake);
}
