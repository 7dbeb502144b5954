#include "engine/system/XmlReader.h"

#include "utility/Log.h"

#include <pugixml.hpp>

namespace engine {

namespace {

using kiv::util::log::Log;
using pugi::xml_node;

/// The maximum nesting depth of a document. The limit prevents a stack overflow in recursive functions.
constexpr int maxDepth = 1000;

constexpr unsigned parseOptions = pugi::parse_escapes | pugi::parse_eol | pugi::parse_cdata |
                                  pugi::parse_wconv_attribute | pugi::parse_ws_pcdata_single;

class DepthChecker : public pugi::xml_tree_walker {
public:
    bool for_each(xml_node&) override { return depth() < maxDepth; }
};

XmlDelegate::Attributes attributesOf(xml_node element) {
    XmlDelegate::Attributes attributes;
    for (pugi::xml_attribute a : element.attributes()) attributes.emplace_back(a.name(), a.value());
    return attributes;
}

void reportChildren(xml_node parent, XmlDelegate& delegate) {
    // The parser splits a text at comments and CDATA sections. The parts are joined here.
    std::string text;
    auto flush = [&] {
        if (!text.empty()) delegate.textHandler(text);
        text.clear();
    };
    for (xml_node node : parent.children()) {
        if (node.type() != pugi::node_element) {
            text += node.value();
            continue;
        }
        flush();
        delegate.startElement(node.name(), attributesOf(node));
        reportChildren(node, delegate);
        delegate.endElement(node.name());
    }
    flush();
}

} // namespace

bool readXml(std::string_view xml, XmlDelegate& delegate) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size(), parseOptions);
    DepthChecker walker;
    if (!result)
        Log::WriteError("The XML text cannot be read: " + std::string(result.description()) + " at byte " +
                        std::to_string(result.offset));
    else if (!document.traverse(walker))
        Log::WriteError("The XML text cannot be read, because its elements are nested too deeply");
    else {
        reportChildren(document, delegate);
        return true;
    }
    return false;
}

} // namespace engine
