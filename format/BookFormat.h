#pragma once

namespace pagemoor {

/// The differences between the versions of the book format. All versions use the same classes and keys, so
/// one `RecordReader` and one `RecordWriter` handle all of them.
struct BookFormat {
    int version;
    /// Whether this is the newest version. Books of older versions must look as they did in the older
    /// programs. Some conversions and checks are therefore only applied to the newest version.
    bool current = false;
    /// Whether pages can be stored in separate files.
    bool hasPageFiles = false;
    /// Whether the keys that version 3 introduced are read.
    bool readsVersion3Keys = false;
    /// Whether containers are always positioned by their lower left corner. Their anchor keys are then
    /// ignored.
    bool ignoresContainerAnchors = false;
    /// Whether a page has a setting that starts all its narrated texts. In the newest version, texts have
    /// actions for this purpose.
    bool hasNarrationSetting = false;
    /// Whether variables can be stored as a list that contains only their names.
    bool readsVariableNames = false;
    /// Whether the marker that shows the anchor point of an item in design mode is read from the file.
    bool readsAnchorMarkers = false;
    /// Whether a default marker is created for an item without an anchor marker.
    bool createsAnchorMarkers = false;
    /// Whether games refer to their texts by id. In later versions, games contain these texts.
    bool gamesReferToTexts = false;
    /// Whether buttons and texts are always positioned by their lower left corner. Their anchor keys are then
    /// ignored.
    bool ignoresTextAnchors = false;
    /// Whether pages, fonts and variables are stored as plain lists in the book file, instead of as records
    /// in separate files.
    bool hasPlainLists = false;
};

inline constexpr BookFormat version1{.version = 1,
                                     .ignoresContainerAnchors = true,
                                     .hasNarrationSetting = true,
                                     .createsAnchorMarkers = true,
                                     .gamesReferToTexts = true,
                                     .ignoresTextAnchors = true};
inline constexpr BookFormat version2{.version = 2,
                                     .ignoresContainerAnchors = true,
                                     .hasNarrationSetting = true,
                                     .readsVariableNames = true,
                                     .readsAnchorMarkers = true};
inline constexpr BookFormat version3{.version = 3,
                                     .hasPageFiles = true,
                                     .readsVersion3Keys = true,
                                     .readsVariableNames = true,
                                     .readsAnchorMarkers = true,
                                     .createsAnchorMarkers = true,
                                     .hasPlainLists = true};
inline constexpr BookFormat version4{.version = 4,
                                     .current = true,
                                     .hasPageFiles = true,
                                     .readsVersion3Keys = true,
                                     .readsVariableNames = true};

} // namespace pagemoor
