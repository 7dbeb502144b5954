#include "engine/system/XmlReader.h"

#include <gtest/gtest.h>

namespace {

struct EventRecorder : engine::XmlDelegate {
    std::string events;
    void startElement(const std::string& name, const Attributes& attributes) override {
        events += "<" + name;
        for (auto& [key, value] : attributes) events += " " + key + "=" + value;
        events += ">";
    }
    void endElement(const std::string& name) override { events += "</" + name + ">"; }
    void textHandler(std::string_view text) override { events += "[" + std::string(text) + "]"; }
};

TEST(XmlReader, ReportsElementsAndCompleteTextsInOrder) {
    const char* cases[][2] = {
        {"<a x='1 &lt; 2'>\n  <b>Tom &amp;amp; Jerry</b>\n  <c/>\n</a>",
         "<a x=1 < 2><b>[Tom &amp; Jerry]</b><c></c></a>"},
        {"<a>one<!-- no --> two<![CDATA[ <3>]]> &#233;</a>", "<a>[one two <3> é]</a>"},
        {"<a> </a>", "<a>[ ]</a>"},
        {"<a>x<b/>y</a>", "<a>[x]<b></b>[y]</a>"},
        {"<!DOCTYPE a SYSTEM 'http://x.test/a.dtd' [<!ENTITY e 'boom'>]><a>&e;</a>", "<a>[&e;]</a>"},
    };
    for (auto [document, expected] : cases) {
        EventRecorder listener;
        EXPECT_TRUE(engine::readXml(document, listener));
        EXPECT_EQ(listener.events, expected);
    }
}

TEST(XmlReader, ReportsNothingForInvalidDocuments) {
    std::string deep;
    for (int i = 0; i < 200000; ++i) deep += "<a>";
    std::string closed = deep;
    for (int i = 0; i < 200000; ++i) closed += "</a>";
    for (const std::string& document :
         {std::string(), std::string("<a><b></a>"), std::string("<a>x"), deep, closed}) {
        EventRecorder listener;
        EXPECT_FALSE(engine::readXml(document, listener)) << document.substr(0, 20);
        EXPECT_EQ(listener.events, "");
    }
}

} // namespace
