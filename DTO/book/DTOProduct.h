#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOProduct : public DTO {
    RECORD(DTOProduct, DTO, "Product")
    OWNED(DTOFontDefinitionList, FontDefinitionsArray, "Font Definition List")
    LIST(DTOPage, Pages, "Pages")
    OWNED(DTOFilePathPageList, FilePathsPages, "Pages File Paths")
    OWNED(DTOSlidingMenu, SlideMenu, "Slide Menu")
    OWNED(DTOTextDictionary, TextDictionary, "Text Dictionary")
    FIELD(bool, UseBleeding, "Bleeding")
    FIELD(bool, InitializeActions, "Initialize Actions", true)
    FIELD(bool, ScreenWithBorders, "Screen With Borders")
    FIELD(bool, CalculateShapeWithHDImage, "Calculate Shape With HD Image")
    FIELD(std::string, SoundFormat, "Sound Format")
    FIELD(int, LastPageIndex, "Last Page Index")
    FIELD(Ints, SpecialPageIndex, "Special Pages")
    OWNED(DTOTemplatePagesList, TemplatePageIndex, "Template Pages")
    FIELD(int, InitialStoryPageIndex, "Initial Story Index")
    FIELD(int, LastStoryIndex, "Last Story Index")
    FIELD(std::string, BookTransitionPageFile, "Book Transition Page File", "PGBookShelf/bs_loading.png")
    FIELD(bool, GoToBookshelfAfterLastPage, "Go To Vuruzuzor After Last Page")
    OWNED(DTOSimpleButton, NextPageButton, "Next Page Button")
    OWNED(DTOSimpleButton, BackPageButton, "Back Page Button")
    LIST(DTOResolutionPolicy, ResolutionPolicies, "Resolution Policies")
    FIELD(bool, IsPortraitOrientation, "Is Portrait Orientation")
    FIELD(std::string, PageItemSelectedId, "Page Item Selected Id")
    FIELD(int, ViewerVersion, "Viewer Version")
    OWNED(DTOVariableList, Variables, "Variable List")
    FIELD(Point, DefaultDesignSize, "Default Design Size", 1024, 768)
    FIELD(int, DefaultResizePolicy, "Default Resize Policy")
    FIELD(Strings, Languages, "Language List")
    FIELD(bool, RetinaDisplayReady, "Retina Display Ready")
    FIELD(int, GameCenterType, "Game Center Type")
    FIELD(std::string, ServerUrl, "Server URL")
    FIELD(int, DownloadWaitPageIndex, "Download Wait Page Index", -1)
    FIELD(std::string, DefaultLanguage, "Default Language")
};

} // namespace pagemoor
