#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

inline constexpr float defaultMusicVolume = 0.5f;

/// The settings of a page, such as its size, music, colours, sprite sheets and physics.
class DTOPageAttributes : public DTO {
    RECORD(DTOPageAttributes, DTO, "Page Attributes")
    FIELD(bool, EnableChartBoost, "Enable Chart Boost") ///< shows an advertisement when the page opens
    FIELD(std::string, MusicFilePath, "Music File Path")
    /// If the music of the page before continues, the value 0.5 keeps the volume at which the music began.
    FIELD(float, MusicVolume, "Music Volume", defaultMusicVolume)
    FIELD(Color3, BackgroundColor, "Background Color", 0, 0, 0)
    LIST(DTOSpriteSheet, SpriteSheets, "Sprite Sheets")
    OWNED(DTOWorldForPhysics, WorldForPhysics, "World For Physics")
    FIELD(bool, LockOrientation, "Lock Orientation")
    /// The button to the next page blinks when the reader has touched all required items.
    FIELD(bool, BlinkIfAllItemsTouched, "Blink If All Items Touched")
    FIELD(bool, EnableCustomNarration, "Enable Custom Narration", true)
    FIELD(bool, NavigationControlsCustomPosition, "Navigation Buttons Custom Position") ///< without effect
    FIELD(bool, SkipWhenLogged, "Skip When Logged") ///< leaves the page out if the reader is logged in
    FIELD(bool, TransparentPage, "Transparent Page")
    FIELD(std::string, PageType, "Page Type", "Book Page") ///< the class of a page that has no "Class"
    FIELD(int, NextPositionX, "Next Position X")           ///< without effect
    FIELD(int, NextPositionY, "Next Position Y")           ///< without effect
    FIELD(std::string, PageNavigationMovement, "Page Navigation Movement", "NONE") ///< without effect
    /// "Page Width" and "Page Height" only have an effect if "Allow Pan And Zoom" is 1.
    FIELD(int, PageWidth, "Page Width", 1024)
    FIELD(int, PageHeight, "Page Height", 768)
    FIELD(bool, AllowPanAndZoom, "Allow Pan And Zoom") ///< only on phones
    FIELD(int, ZoomType, "Zoom Type")                 ///< 0: zoom with two fingers, 1: zoom with a double tap
    FIELD(bool, UseRGBA4444, "Use RGBA4444 Textures") ///< without effect
    FIELD(bool, LoadTemplateItems, "Load Template Items", true) ///< without effect
    FIELD(float, MaxZoomFactorDoubleTap, "Max Zoom Factor Double Tap", 1.5f)
    /// Whether the page has buttons for turning the page.
    FIELD(bool, EnableControls, "Enable Controls", true)

public:
    /// Creates the attributes of a new page, which has a white background. This constructor is not used for
    /// pages from a book file. Their background is black if the file contains no "Background Color".
    DTOPageAttributes() { fieldBackgroundColor = {255, 255, 255}; }

    void addSpriteSheet(const std::string& path);
    void clearSpriteSheets() { fieldSpriteSheets.clear(); }
};

} // namespace pagemoor
