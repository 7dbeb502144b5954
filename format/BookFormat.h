#pragma once

namespace pagemoor {

/// What sets the versions of the book file apart. Classes, keys and texts are the same in all of them, so one
/// reader and one writer serve them all.
struct BookFormat {
    int version;
    /// Turns what older programs wrote into its present form, and writes only what differs.
    bool current = false;
    /// Pages may lie in files of their own.
    bool pageFiles = false;
    /// Knows the keys that came with version 3.
    bool laterKeys = false;
    /// Containers stand on their lower left corner.
    bool originContainers = false;
    /// A page says whether its texts are narrated; later they have actions for that.
    bool narrationSetting = false;
    /// Reads variables from a plain list of names.
    bool variableNames = false;
    /// Keeps the anchor marker of an item.
    bool storedMarker = false;
    /// Makes a marker for an item that has none.
    bool defaultMarker = false;
    /// Games name their texts by id.
    bool textsByName = false;
    /// Buttons and texts stand on their lower left corner.
    bool originTexts = false;
    /// Pages, fonts and variables stand in the book file as plain lists.
    bool plainLists = false;
};

inline constexpr BookFormat version1{.version = 1,
                                     .originContainers = true,
                                     .narrationSetting = true,
                                     .defaultMarker = true,
                                     .textsByName = true,
                                     .originTexts = true};
inline constexpr BookFormat version2{.version = 2,
                                     .originContainers = true,
                                     .narrationSetting = true,
                                     .variableNames = true,
                                     .storedMarker = true};
inline constexpr BookFormat version3{.version = 3,
                                     .pageFiles = true,
                                     .laterKeys = true,
                                     .variableNames = true,
                                     .storedMarker = true,
                                     .defaultMarker = true,
                                     .plainLists = true};
inline constexpr BookFormat version4{
    .version = 4, .current = true, .pageFiles = true, .laterKeys = true, .variableNames = true};

} // namespace pagemoor
