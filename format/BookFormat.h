#pragma once

namespace pagemoor {

/// The differences between the versions of the book format. Most classes and keys are the same, so one
/// `RecordReader` and one `RecordWriter` handle all versions.
struct BookFormat {
    int version;
    /// Whether this is the newest version. Some conversions and checks are only applied to the newest
    /// version, because books of older versions must look as they did in the older programs.
    bool current = false;
    /// Whether pages can be stored in separate files.
    bool hasPageFiles = false;
    /// Whether the keys that version 3 introduced are read.
    bool hasVersion3Keys = false;
    /// Whether containers are always positioned by their lower left corner. Their anchor keys are then
    /// ignored.
    bool ignoresContainerAnchors = false;
    /// Whether a page has the setting "Enable Single Narration", which starts the narrated texts. In
    /// later versions, texts have actions for this purpose.
    bool hasNarrationSetting = false;
    /// Whether variables can be stored as a list that contains only their names.
    bool hasVariableNameList = false;
    /// Whether anchor point markers are read from the file. Such a marker shows the anchor point of an item
    /// in design mode.
    bool hasAnchorPointMarkers = false;
    /// Whether an item without an anchor point marker gets a default marker.
    bool addsAnchorPointMarkers = false;
    /// Whether games contain only the ids of their texts. In later versions, games contain the texts
    /// themselves.
    bool gamesContainTextIds = false;
    /// Whether buttons and texts are always positioned by their lower left corner. Their anchor keys are then
    /// ignored.
    bool ignoresTextAnchors = false;
    /// Whether the book file can contain its page files, fonts and variables as arrays, for example as the
    /// array "Font Definitions". If this is false, such arrays in the book file are ignored.
    bool hasListsAsArrays = false;
};

inline constexpr BookFormat version1{.version = 1,
                                     .ignoresContainerAnchors = true,
                                     .hasNarrationSetting = true,
                                     .addsAnchorPointMarkers = true,
                                     .gamesContainTextIds = true,
                                     .ignoresTextAnchors = true};
inline constexpr BookFormat version2{.version = 2,
                                     .ignoresContainerAnchors = true,
                                     .hasNarrationSetting = true,
                                     .hasVariableNameList = true,
                                     .hasAnchorPointMarkers = true};
inline constexpr BookFormat version3{.version = 3,
                                     .hasPageFiles = true,
                                     .hasVersion3Keys = true,
                                     .hasVariableNameList = true,
                                     .hasAnchorPointMarkers = true,
                                     .addsAnchorPointMarkers = true,
                                     .hasListsAsArrays = true};
inline constexpr BookFormat version4{.version = 4,
                                     .current = true,
                                     .hasPageFiles = true,
                                     .hasVersion3Keys = true,
                                     .hasVariableNameList = true};

} // namespace pagemoor
