#include "utility/Plist.h"

#include "utility/CharEncode.h"
#include "utility/Files.h"
#include "utility/Log.h"
#include "utility/Numbers.h"
#include "utility/TimeMeasure.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <pugixml.hpp>

namespace pagemoor {

namespace {

using pugi::xml_node;

// Document types and external entities are ignored. The functions in this file are not recursive, because a
// downloaded file may be nested so deeply that recursion would cause a stack overflow.
constexpr unsigned parseOptions = pugi::parse_escapes | pugi::parse_eol | pugi::parse_cdata |
                                  pugi::parse_ws_pcdata_single | pugi::parse_embed_pcdata;

/// Compares two tag names. This is faster than `strcmp`, because the function is inlined and the names are
/// short.
constexpr bool isSameName(const char* name, const char* other) {
    while (*name && *name == *other) ++name, ++other;
    return *name == *other;
}

PlistNode::Kind kindOf(const char* name) {
    using enum PlistNode::Kind;
    switch (*name) {
    case 's': return isSameName(name, "string") ? String : None;
    case 'd': return isSameName(name, "dict") ? Dictionary : None;
    case 'a': return isSameName(name, "array") ? Array : None;
    case 'i': return isSameName(name, "integer") ? String : None;
    case 'r': return isSameName(name, "real") ? String : None;
    case 't': return isSameName(name, "true") ? String : None;
    case 'f': return isSameName(name, "false") ? String : None;
    default: return None;
    }
}

bool isKey(const char* name) { return isSameName(name, "key"); }

/// Returns the first value at or after `node`. Comments and unknown elements are skipped.
xml_node findValueFrom(xml_node node) {
    while (node && kindOf(node.name()) == PlistNode::Kind::None) node = node.next_sibling();
    return node;
}

/// Returns the text of an element. If comments, CDATA sections or "<br>" tags split the text into several
/// parts, the parts are joined first.
std::string_view getElementText(xml_node node) {
    xml_node child = node.first_child();
    if (!child) return node.value();
    if (!*node.value() && !child.next_sibling()) return child.value();

    std::string joined = node.value();
    // The HTML tag "<br>" stays in the text, so that it can be reported later when the text is shown.
    for (; child; child = child.next_sibling())
        joined += isSameName(child.name(), "br") ? "<br>" : child.value();
    while (node.first_child()) node.remove_child(node.first_child());
    node.text().set(joined.c_str());
    return node.text().get();
}

void appendLine(std::string& out, std::size_t depth, std::string_view tag, std::string_view text) {
    out.append(depth, '\t').append("<").append(tag).append(">");
    out.append(kiv::util::CharEncode::latin1_to_xml(text)).append("</").append(tag).append(">\n");
}

/// An array or dictionary that is being written.
struct OpenContainer {
    explicit OpenContainer(PlistNode node) : dictionary(node.isDictionary()) {
        if (!dictionary) {
            for (PlistNode value : node.array()) entries.push_back({{}, value});
            return;
        }
        for (const auto& entry : node.dictionary()) entries.push_back(entry);
        auto sameKey = [](const auto& a, const auto& b) { return a.key == b.key; };
        std::stable_sort(entries.begin(), entries.end(),
                         [](const auto& a, const auto& b) { return a.key < b.key; });
        // If a key occurs several times, its last value is used. The other entries of the key are removed
        // here.
        entries.erase(entries.begin(), std::unique(entries.rbegin(), entries.rend(), sameKey).base());
    }
    const char* tag() const { return dictionary ? "dict" : "array"; }

    bool dictionary;
    std::vector<DictionaryNode::Entry> entries;
    std::size_t next = 0;
};

void write(std::string& out, PlistNode root) {
    std::vector<OpenContainer> levels;
    auto open = [&](PlistNode node) {
        OpenContainer level(node);
        out.append(levels.size(), '\t').append("<").append(level.tag()).append(">\n");
        levels.push_back(std::move(level));
    };
    open(root);
    while (!levels.empty()) {
        OpenContainer& level = levels.back();
        if (level.next == level.entries.size()) {
            std::string tag = level.tag();
            levels.pop_back();
            out.append(levels.size(), '\t').append("</").append(tag).append(">\n");
            continue;
        }
        auto [key, value] = level.entries[level.next++];
        if (level.dictionary) appendLine(out, levels.size(), "key", key);
        if (value.isString())
            appendLine(out, levels.size(), "string", value.getValue());
        else
            open(value);
    }
}

std::string getLineName(std::string_view text, std::size_t offset) {
    const auto before = text.substr(0, offset);
    return "line " + std::to_string(1 + std::count(before.begin(), before.end(), '\n'));
}

std::string getLinePrefix(std::string_view text, std::size_t offset) {
    return getLineName(text, offset) + ": ";
}

/// Returns a message about a comment that is not closed by "-->", or an empty text. Such a comment hides
/// everything up to the end of the next comment, but the parser may still accept the file.
std::string findCommentMistake(std::string_view text) {
    for (std::size_t at = 0; (at = text.find("<!--", at)) != text.npos;) {
        const std::size_t end = text.find("-->", at + 4);
        if (end == text.npos)
            return getLinePrefix(text, at) +
                   "this comment is never closed. Write --> at the end of the comment";
        if (text.substr(at + 4, end - at - 4).find("<!--") != text.npos)
            return getLinePrefix(text, at) + "this comment contains the beginning of another comment. Write "
                                             "--> at the end of each comment";
        at = end;
    }
    return "";
}

/// Returns whether the text is valid UTF-8. Unlike `CharEncode::isUTF8`, this function allows control
/// characters, because they occur in texts that were copied from presentations.
bool isUTF8(std::string_view text) { return kiv::util::CharEncode::getUTF8String(text) == text; }

/// Returns whether the file must be decoded as Windows-1252. Files that declare Latin-1 usually contain
/// Windows-1252. Some files that declare Windows-1252 are in fact UTF-8, so their content is checked.
bool isWindows1252(std::string_view text) {
    if (!text.starts_with("<?xml")) return false;
    const std::string head = kiv::util::CharEncode::toLower(text.substr(0, text.find("?>")));
    auto isSaid = [&](const std::string& name) {
        return head.find('"' + name + '"') != head.npos || head.find('\'' + name + '\'') != head.npos;
    };
    return isSaid("iso-8859-1") || isSaid("latin1") ||
           ((isSaid("windows-1252") || isSaid("cp1252")) && !isUTF8(text));
}

/// Returns a message about the first line that is not valid UTF-8, or an empty text. Invalid bytes are read
/// as Latin-1, which is wrong for most other encodings.
std::string findInvalidCharacter(std::string_view text) {
    using kiv::util::CharEncode;
    for (std::size_t at = 0; (at = CharEncode::findNonASCII(text, at)) < text.size();) {
        const std::size_t end = std::min(text.find('\n', at), text.size());
        if (!isUTF8(text.substr(at, end - at)))
            return getLinePrefix(text, at) + "some letters may be wrong. Save the file as UTF-8";
        at = end;
    }
    return "";
}

/// Returns a message about an element after the end of the book, or an empty text. Such an element is
/// ignored. It is usually a page that was inserted in the wrong position.
std::string findContentAfterEnd(std::string_view text, const pugi::xml_document& document) {
    const xml_node whole = document.child("plist"), first = findValueFrom(whole.first_child());
    const bool isListed = kindOf(first.name()) == PlistNode::Kind::Array;
    xml_node after = isListed ? findValueFrom(findValueFrom(first.first_child()).next_sibling()) : xml_node();
    if (!after) after = findValueFrom(first.next_sibling());
    if (!after) after = whole.next_sibling();
    return after ? getLinePrefix(text, std::size_t(after.offset_debug())) + "the program ignores this <" +
                       after.name() + ">, because the book already ends before this line"
                 : "";
}

/// Returns a message about a tag that is never closed, or an empty text. The parser reports only the position
/// where it noticed the error.
///
/// If a dictionary has no end tag, the end tag of its parent closes it instead. The dictionary can still be
/// found, because its start tag and this end tag have different indentations.
std::string findUnclosedTag(std::string_view text) {
    struct Tag {
        std::string_view name;
        std::size_t lineStart, indentation;
        /// The position of the first line with an inner dictionary that has no end tag of its own, or `npos`.
        std::size_t unclosedInside = std::string_view::npos;
    };
    std::vector<Tag> open;
    std::string fault = "is never closed";
    std::size_t lineStart = 0, indentation = text.find_first_not_of(" \t");
    for (std::size_t at = 0, last = 0; (at = text.find('<', at)) != text.npos;) {
        std::string_view rest = text.substr(at);
        std::string_view end = rest.starts_with("<!--") ? "-->" : rest.starts_with("<![CDATA[") ? "]]>" : ">";
        std::size_t length = rest.find(end);
        if (length == rest.npos) break;
        std::string_view tag = rest.substr(1, length - 1);
        // Searches for line breaks only after the previous tag. A whole book may be in one line, and
        // searching this line again for each tag would be slow.
        if (auto newline = text.substr(last, at - last).rfind('\n'); newline != text.npos) {
            lineStart = last + newline + 1;
            indentation = text.find_first_not_of(" \t", lineStart) - lineStart;
        }
        const bool beginsLine = at == lineStart + indentation;
        last = at;
        at += length + end.size();
        if (tag.starts_with('!') || tag.starts_with('?') || tag.ends_with('/')) continue;
        if (!tag.starts_with('/')) {
            if (tag.empty() || !std::isalpha(std::uint8_t(tag[0])))
                return getLinePrefix(text, last) + "a text contains the character <. Write &lt; instead";
            open.push_back({tag.substr(0, tag.find_first_of(" \t\r\n")), lineStart, indentation});
            continue;
        }
        if (open.empty() || !tag.substr(1).starts_with(open.back().name)) {
            fault = "is not closed before <" + std::string(tag) + "> in " + getLineName(text, last);
            break;
        }
        const Tag closed = open.back();
        open.pop_back();
        if (closed.name != "dict" || open.empty() || open.back().name != "dict") continue;
        // If an inner dictionary is not closed, the dictionaries around it get wrong end tags too. The
        // message must name the inner one.
        std::size_t unclosed = closed.unclosedInside;
        if (unclosed == text.npos && beginsLine && indentation != closed.indentation)
            unclosed = closed.lineStart;
        open.back().unclosedInside = std::min(open.back().unclosedInside, unclosed);
    }
    if (open.empty()) return "";
    const Tag& tag = open.back();
    return getLinePrefix(text, tag.unclosedInside == text.npos ? tag.lineStart : tag.unclosedInside) + "<" +
           std::string(tag.name) + "> " + fault;
}

std::string describeFault(std::string_view text, const pugi::xml_parse_result& result) {
    if (text.starts_with("bplist"))
        return "the file is a binary property list. Save the file as XML. On a Mac, use the command: plutil "
               "-convert xml1 FILE";
    if (text.starts_with("{\\rtf") || text.starts_with("PK"))
        return "the file is a document of a word processor. Save the file as plain text";
    if (text.starts_with('{')) return "the file contains JSON. Export the file as a property list (.plist)";
    if (result) return "the file is not a property list";
    std::string unclosed = findUnclosedTag(text);
    return unclosed.empty() ? getLinePrefix(text, std::size_t(result.offset)) + result.description()
                            : unclosed;
}

} // namespace

std::string_view PlistNode::getValue() const {
    if (!isString()) return "";
    xml_node node(element);
    switch (*node.name()) {
    case 't': return "1";
    case 'f': return "0";
    default: return getElementText(node);
    }
}

ArrayNode PlistNode::array() const { return ArrayNode(isArray() ? element : nullptr); }
DictionaryNode PlistNode::dictionary() const { return DictionaryNode(isDictionary() ? element : nullptr); }

DictionaryNode::Iterator::Iterator(pugi::xml_node_struct* first, IgnoredParts* ignoredParts)
    : ignoredParts(ignoredParts) {
    advanceToEntry(first);
}

DictionaryNode::Iterator& DictionaryNode::Iterator::operator++() {
    advanceToEntry(xml_node(next).next_sibling().internal_object());
    return *this;
}

void DictionaryNode::Iterator::advanceToEntry(pugi::xml_node_struct* searchStart) {
    xml_node key;
    std::string_view tag;
    auto leaveKey = [&] {
        if (ignoredParts && (key || !tag.empty()))
            ignoredParts->push_back({key ? getElementText(key) : "", tag});
        tag = {};
    };
    next = nullptr;
    for (xml_node node(searchStart); node; node = node.next_sibling()) {
        const char* name = node.name();
        const Kind kind = kindOf(name);
        if (key && kind != Kind::None) {
            next = node.internal_object();
            entry = {getElementText(key), PlistNode(next, kind)};
            return;
        }
        if (isKey(name)) {
            leaveKey();
            key = node;
        } else if (kind != Kind::None) {
            if (ignoredParts) ignoredParts->push_back({{}, {}, PlistNode(node.internal_object(), kind)});
        } else {
            tag = name;
        }
    }
    leaveKey();
}

pugi::xml_node_struct* DictionaryNode::getFirst() const {
    return xml_node(element).first_child().internal_object();
}

PlistNode DictionaryNode::getNode(std::string_view key) const {
    PlistNode found;
    for (const Entry& entry : *this)
        if (entry.key == key) found = entry.value;
    return found;
}

DictionaryNode DictionaryNode::getDictionary(std::string_view key) const { return getNode(key).dictionary(); }
ArrayNode DictionaryNode::getArray(std::string_view key) const { return getNode(key).array(); }

std::string DictionaryNode::getStringValue(std::string_view key, std::string_view defaultValue) const {
    PlistNode node = getNode(key);
    if (!node) addString(key, defaultValue);
    return std::string(node.isString() ? node.getValue() : defaultValue);
}

int DictionaryNode::getIntValue(std::string_view key, int defaultValue) const {
    return kiv::util::toInt(getStringValue(key, std::to_string(defaultValue)));
}

float DictionaryNode::getFloatValue(std::string_view key, float defaultValue) const {
    return kiv::util::toFloat(getStringValue(key, kiv::util::toText(defaultValue)));
}

pugi::xml_node_struct* DictionaryNode::add(std::string_view key, const char* kind) const {
    deleteNode(key);
    xml_node node(element);
    node.append_child("key").text().set(std::string(key).c_str());
    return node.append_child(kind).internal_object();
}

void DictionaryNode::addString(std::string_view key, std::string_view text) const {
    xml_node(add(key, "string")).text().set(std::string(text).c_str());
}

DictionaryNode DictionaryNode::addDictionary(std::string_view key) const {
    return DictionaryNode(add(key, "dict"));
}

ArrayNode DictionaryNode::addArray(std::string_view key) const { return ArrayNode(add(key, "array")); }

void DictionaryNode::deleteNode(std::string_view key) const {
    // A key without a value is not deleted, because the author is told about the key when the record is read.
    xml_node deletedKey;
    for (xml_node child = xml_node(element).first_child(), next; child; child = next) {
        next = child.next_sibling();
        if (isKey(child.name())) {
            deletedKey = getElementText(child) == key ? child : xml_node();
        } else if (deletedKey && kindOf(child.name()) != Kind::None) {
            // The value is not deleted but moved to the end of the document, where it is ignored. Deleting a
            // deeply nested value is recursive and could cause a stack overflow.
            child.root().append_move(child);
            xml_node(element).remove_child(deletedKey);
            deletedKey = {};
        }
    }
}

ArrayNode::Iterator& ArrayNode::Iterator::operator++() {
    element = findValueFrom(xml_node(element).next_sibling()).internal_object();
    return *this;
}

PlistNode ArrayNode::Iterator::operator*() const {
    return element ? PlistNode(element, kindOf(xml_node(element).name())) : PlistNode();
}

ArrayNode::Iterator ArrayNode::begin() const {
    return Iterator(findValueFrom(xml_node(element).first_child()).internal_object());
}

int ArrayNode::count() const {
    int count = 0;
    for ([[maybe_unused]] PlistNode value : *this) ++count;
    return count;
}

std::vector<std::string_view> ArrayNode::findIgnoredTags() const {
    std::vector<std::string_view> tags;
    for (xml_node node = xml_node(element).first_child(); node; node = node.next_sibling())
        if (*node.name() && kindOf(node.name()) == Kind::None) tags.emplace_back(node.name());
    return tags;
}

void ArrayNode::addString(std::string_view text) const {
    xml_node(element).append_child("string").text().set(std::string(text).c_str());
}

DictionaryNode ArrayNode::addDictionary() const {
    return DictionaryNode(xml_node(element).append_child("dict").internal_object());
}

Plist::Plist() = default;
Plist::~Plist() = default;
Plist::Plist(Plist&&) noexcept = default;
Plist& Plist::operator=(Plist&&) noexcept = default;

bool Plist::open(const std::string& path) {
    PMTimeMonitor monitor("Plist::open: " + path);
    auto tell = [&](const std::string& fault) {
        if (!fault.empty()) kiv::util::log::Log::WriteError("Error reading file: " + path + ": " + fault);
    };
    document.reset();
    lineEnds.clear();
    auto text = kiv::util::readFile(path);
    if (!text) {
        std::error_code error;
        tell((std::filesystem::exists(path, error) ? "the file cannot be read" : "the file does not exist") +
             kiv::util::getSimilarFileHint(path));
        return false;
    }
    auto encoding = pugi::encoding_auto;
    if (isWindows1252(*text)) {
        if (kiv::util::CharEncode::findNonASCII(*text) < text->size() && isUTF8(*text))
            tell("line 1: the file is saved as UTF-8, but this line names another encoding. Letters such as "
                 "é therefore become Ã©. Write encoding=\"UTF-8\" in this line");
        text = kiv::util::CharEncode::windows1252_to_utf8(*text);
        encoding = pugi::encoding_utf8;
    }
    document = std::make_unique<pugi::xml_document>();
    const auto result = document->load_buffer(text->data(), text->size(), parseOptions, encoding);
    const bool isRead = result && getRootNode();
    const bool isReadByAuthors = kiv::util::log::Log::isReadByBookAuthors;
    const std::string comment = isRead && !isReadByAuthors ? "" : findCommentMistake(*text);
    tell(comment.empty() && !isRead ? describeFault(*text, result) : comment);
    if (isRead && isReadByAuthors) {
        if (result.encoding == pugi::encoding_utf8) {
            tell(findInvalidCharacter(*text));
            for (std::size_t at = 0; (at = text->find('\n', at)) != text->npos; ++at)
                lineEnds.push_back(std::ptrdiff_t(at));
        }
        tell(findContentAfterEnd(*text, *document));
    }
    if (!isRead) document.reset();
    return isRead;
}

bool Plist::parse(std::string_view text) {
    document = std::make_unique<pugi::xml_document>();
    if (document->load_buffer(text.data(), text.size(), parseOptions)) return true;
    document.reset();
    return false;
}

void Plist::newPlist() {
    document = std::make_unique<pugi::xml_document>();
    document->append_child("plist").append_child("array").append_child("dict");
}

DictionaryNode Plist::getRootNode() const {
    if (!document) return {};
    ArrayNode file(document->child("plist").internal_object());
    PlistNode root = *file.begin();
    if (ArrayNode array = root.array()) root = *array.begin();
    return root.dictionary();
}

int Plist::getLine(PlistNode node) const {
    if (lineEnds.empty()) return 0;
    const auto end = std::ranges::lower_bound(lineEnds, xml_node(node.element).offset_debug());
    return 1 + int(end - lineEnds.begin());
}

bool Plist::saveTo(const std::string& path) const {
    DictionaryNode root = getRootNode();
    if (!root) return false;
    std::string text = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n"
                       "<!DOCTYPE plist PUBLIC \"-//Apple//DTD PLIST 1.0//EN\" "
                       "\"http://www.apple.com/DTDs/PropertyList-1.0.dtd\">\n"
                       "<plist version=\"1.0\">\n"
                       "<array>\n";
    write(text, root);
    text += "</array>\n</plist>\n";

    return kiv::util::writeFile(path, text);
}

} // namespace pagemoor
