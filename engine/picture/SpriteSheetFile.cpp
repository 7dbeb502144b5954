/*
 * Converts sprite sheets between property lists, binary ".lss" bytes and one common structure.
 * `read` goes by the extension: ".lss" bytes pass through `fromBinary`, and any other file is
 * opened as a property list for `fromPlist`, where `readFrame` brings the differing keys of a
 * sprite to the same texts. `toBinary` writes the layout that `fromBinary` reads, so field order,
 * offsets and record sizes must change together.
 */
#include "engine/picture/SpriteSheetFile.h"

#include "engine/system/Files.h"
#include "utility/FixedRecord.h"
#include "utility/Log.h"

#include <algorithm>

namespace engine {

using kiv::util::FixedRecord;
using kiv::util::log::Log;
using pagemoor::DictionaryNode;
using pagemoor::Plist;

namespace {

// The offsets in `fromBinary` assume texts of 128 bytes. The header then has 4 + 4 * 128 = 516
// bytes, and a frame has 1 + 5 * 128 = 641, where the single byte is `rotated`.
constexpr std::size_t headSize = 4 + 4 * FixedRecord::textSize;
constexpr std::size_t frameSize = 1 + 5 * FixedRecord::textSize;

// Writes the lowest byte first, whatever the byte order of the processor: 2 becomes the bytes 2,
// 0, 0, 0.
std::string integer(int value) {
    std::string bytes;
    for (int shift = 0; shift < 32; shift += 8) bytes += char(value >> shift);
    return bytes;
}

/// Reads the entry of one sprite in a property list. The keys of such entries differ between the formats. The
/// format number in the file is often wrong, so the function checks which keys exist.
SpriteSheetFile::Frame readFrame(std::string_view name, DictionaryNode frame) {
    auto text = [&](const char* key) { return std::string(frame.getNode(key).getValue()); };
    auto pair = [&](const char* a, const char* b) { return "{" + text(a) + "," + text(b) + "}"; };
    // These keys are the fallback. The branches below replace only what their own keys describe,
    // so an entry with "width" keeps the values read here for `rotated` and `sourceColorRect`.
    SpriteSheetFile::Frame read{std::string(name),      text("frame"),           text("offset"),
                                text("rotated") == "1", text("sourceColorRect"), text("sourceSize")};
    if (frame.getNode("textureRect")) {
        // With "{{1,2},{30,40}}" here and "{40,30}" as "spriteSize", the text is cut before its
        // last opening brace, and the result is "{{1,2},{40,30}}".
        read.frame = text("textureRect");
        // Some programs swap width and height of rotated sprites in "textureRect". The value of "spriteSize"
        // is always correct.
        if (std::string size = text("spriteSize"); !size.empty())
            read.frame = read.frame.substr(0, read.frame.rfind('{')) + size + "}";
        read.offset = text("spriteOffset");
        read.rotated = text("textureRotated") == "1";
        read.sourceColorRect = text("spriteColorRect");
        read.sourceSize = text("spriteSourceSize");
    } else if (frame.getNode("width")) {
        read.frame = "{" + pair("x", "y") + "," + pair("width", "height") + "}";
        read.offset = pair("offsetX", "offsetY");
        read.sourceSize = pair("originalWidth", "originalHeight");
    }
    return read;
}

} // namespace

std::optional<SpriteSheetFile> SpriteSheetFile::read(std::string_view path) {
    auto refuse = [&](const char* reason) {
        Log::WriteError("The sprite sheet " + std::string(path) + " cannot be read: " + reason);
        return std::nullopt;
    };
    if (path.ends_with(".lss")) {
        auto bytes = files::read(path);
        if (!bytes) return refuse("the file does not exist");
        auto sheet = fromBinary(*bytes);
        if (!sheet) return refuse("the file is incomplete");
        // `fromBinary` has already refused anything shorter than the header, so the subtraction
        // cannot wrap around. A remainder means that the last record was cut off. This is only
        // logged, and the sheet is still returned.
        if ((bytes->size() - headSize) % frameSize)
            Log::WriteError("The last image of the sprite sheet " + std::string(path) +
                            " is missing, because the file is incomplete. Copy or export the file again");
        return sheet;
    }
    Plist plist;
    if (!plist.open(files::getFullPath(path))) return {};
    if (!plist.getRootNode().getDictionary("frames")) return refuse("the file contains no \"frames\"");
    return fromPlist(plist.getRootNode());
}

SpriteSheetFile SpriteSheetFile::fromPlist(DictionaryNode root) {
    DictionaryNode head = root.getDictionary("metadata");
    auto text = [&](const char* key) { return std::string(head.getNode(key).getValue()); };
    SpriteSheetFile sheet{supportedFormatNumber, text("realTextureFileName"), text("size"),
                          text("smartupdate"),   text("textureFileName"),     {}};
    for (const auto& [name, node] : root.getDictionary("frames")) {
        Frame frame = readFrame(name, node.dictionary());
        // Each alias becomes a full frame that differs only in its name. The original is moved
        // into the list after this loop, because the copies need its texts.
        for (auto alias : node.dictionary().getArray("aliases")) {
            sheet.frames.push_back(frame);
            sheet.frames.back().name = alias.getValue();
        }
        sheet.frames.push_back(std::move(frame));
    }
    return sheet;
}

std::optional<SpriteSheetFile> SpriteSheetFile::fromBinary(std::string_view bytes) {
    if (bytes.size() < headSize) return {};
    FixedRecord head(bytes);
    SpriteSheetFile sheet{head.readInteger(0), head.readText(4),   head.readText(132),
                          head.readText(260),  head.readText(388), {}};
    for (const FixedRecord& r : FixedRecord::split(bytes.substr(headSize), frameSize))
        sheet.frames.push_back({r.readText(0), r.readText(128), r.readText(256), r.readBool(384),
                                r.readText(385), r.readText(513)});
    return sheet;
}

std::optional<std::string> SpriteSheetFile::toBinary() const {
    bool fits = true;
    std::string bytes = integer(format);
    auto add = [&](const std::string& text) {
        // A text must leave at least one zero byte in its field, so 127 characters fit and 128 do
        // not. A text of 5 characters is followed by 123 zeros. A longer text than the field
        // shifts everything after it, but then `fits` is false and the whole result is discarded.
        fits = fits && text.size() < FixedRecord::textSize;
        bytes += text;
        bytes.resize(bytes.size() + FixedRecord::textSize - std::min(text.size(), FixedRecord::textSize));
    };
    for (auto* text : {&realTextureFileName, &size, &smartupdate, &textureFileName}) add(*text);

    std::vector<Frame> sorted = frames;
    std::sort(sorted.begin(), sorted.end(), [](auto& a, auto& b) { return a.name < b.name; });
    for (const Frame& frame : sorted) {
        for (auto* text : {&frame.name, &frame.frame, &frame.offset}) add(*text);
        bytes += char(frame.rotated);
        for (auto* text : {&frame.sourceColorRect, &frame.sourceSize}) add(*text);
    }
    if (!fits) return {};
    return bytes;
}

} // namespace engine
