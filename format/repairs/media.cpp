/*
 * Completes videos, recording panels, photo controls and page selectors after they have been read.
 * Old keys that describe buttons, graphs and thumbnails as loose values become records of their
 * own, but only where the reader has left the field empty. A video without a window gets one,
 * which takes its place on the page or in the container. The order of steps counts there, because
 * the coordinates of the video must be final before the window takes its position from them.
 */
#include "DTO/media.h"

#include "DTO/action.h"
#include "DTO/book.h"
#include "DTO/item.h"
#include "DTO/text/DTOText.h"
#include "DTO/widget.h"
#include "format/repairs/Repairs.h"

#include <algorithm>
#include <limits>

namespace pagemoor {

using kiv::util::cast;
using kiv::util::make;

namespace {

// Changes only the axes whose key is present: with "Dimension X" = 320 and no "Dimension Y",
// `point.x` becomes 320 and `point.y` stays as it was. A stored value of -9998 counts as absent.
void readCoordinate(const RepairContext& in, const std::string& key, Point& point) {
    constexpr int absent = -9998;
    int x = in.readValue(key + " X", absent), y = in.readValue(key + " Y", absent);
    if (x != absent) point.x = float(x);
    if (y != absent) point.y = float(y);
}

/// Creates a window for a video that is directly on a page or in a container, because a video can only be
/// shown inside a window. The window is added to the page or container instead of the video.
void createVideoWindow(DTOVideo& video, RepairContext& in) {
    // The window below is created from the same node as the video, so the shape and the actions
    // are taken off the video to keep them from existing twice.
    video.setDtoShape(nullptr);
    video.setDtoActionList(Records());
    auto window = in.reader.createFromSharedDictionary<DTOVideoContainer>(in.node, nullptr);
    // The window shares the node of the video, so it needs an id of its own.
    window->setRandomId();
    // The key "Center Point" contains the vertical coordinate first.
    window->setPositionX(int(video.getCenterPoint().y));
    // A center point with x 300 and y 200 puts the window at X 200 and Y 300. Fractions are cut
    // off.
    window->setPositionY(int(video.getCenterPoint().x));
    window->setMoveToX(window->getPositionX());
    window->setMoveToY(window->getPositionY());
    window->setTime(0);
    // The reset has to wait until the window has taken over the old center point. From here on,
    // the position of the video is relative to its window.
    video.setCenterPoint({});
    video.setAnchorX(0.5f);
    video.setAnchorY(0.5f);
    window->setVideo(&video);
    if (auto* container = dynamic_cast<DTOPageItemContainer*>(in.parent)) container->addToItems(window);
    if (auto* page = dynamic_cast<DTOPage*>(in.parent)) page->addToItems(window);
    in.isAddedToOtherRecord = true;
}

void completeVideo(DTOVideo& video, RepairContext& in) {
    // Starts from the values already read, so that a missing key leaves them unchanged.
    Point center = video.getCenterPoint(), start = video.getInitialPosition(), size = video.getDimension();
    readCoordinate(in, "Center Point", center);
    readCoordinate(in, "Initial Position", start);
    readCoordinate(in, "Dimension", size);
    video.setCenterPoint(center);
    video.setInitialPosition(start);
    video.setDimension(size);
    bool hasWindow = in.parent && (in.parent->isInstanceOf<DTOVideoContainer>() ||
                                   in.parent->isInstanceOf<DTOVideoRecorder>());
    // Must come last, because it moves the center point written above to the window. A video
    // without a parent also counts as having no window.
    if (!hasWindow) createVideoWindow(video, in);
}

void disableVideoScaling(DTOVideoRecorder& recorder, RepairContext& in) {
    auto recorded = recorder.getRecordedVideo();
    // The recorder may have no video container, and the container may have no video, so both are
    // checked before the flag is changed.
    if (in.format().current && recorded && recorded->getVideo()) recorded->getVideo()->setDefaltScale(false);
}

// Uses the same image for the pressed, inactive and released states, because the old keys name
// only one image per button.
Ptr<DTOSimpleButton> createButton(const std::string& image, int x, int y) {
    auto made = make<DTOSimpleButton>();
    made->setImagePressedFilePath(image);
    made->setImageInactiveFilePath(image);
    made->setImageReleasedFilePath(image);
    made->setPositionX(x);
    made->setPositionY(y);
    return made;
}

/// Adds a distance to a coordinate. The result is limited to the range of `int`, because an invalid file may
/// contain any coordinate.
int addLimited(int coordinate, std::int64_t distance) {
    using Limits = std::numeric_limits<int>;
    // The sum is formed in 64 bits and limited before the conversion: 2147483647 plus 10 stays
    // 2147483647 instead of overflowing.
    return int(std::clamp<std::int64_t>(coordinate + distance, Limits::min(), Limits::max()));
}

void readOldPanelKeys(DTOMicRecording& panel, RepairContext& in) {
    if (!panel.getPowerGraph()) {
        auto graph = make<DTOPowerGraph>();
        graph->setMinValue(in.readValue("Min Value", 0.0f));
        graph->setMaxValue(in.readValue("Max Value", 100.0f));
        graph->setBarsPadding(in.readValue("Bars Padding", 5));
        graph->setNumberOfBars(in.readValue("Number of Bars", 10));
        graph->setWidth(in.readValue("Width", 200));
        graph->setHeight(in.readValue("Height", 90));
        graph->setDefaultColor(in.readValue("Default Color", Color3()));
        graph->setActiveColor(in.readValue("Active Color", Color3{0, 255, 0}));
        // Compatibility: the graph is inside the recording panel, so the position of the panel is added
        // twice. Book authors have positioned their panels accordingly. A correction would move the graphs in
        // existing books.
        graph->setPositionX(panel.getPositionX());
        graph->setPositionY(panel.getPositionY());
        panel.setPowerGraph(graph);
    }
    // Fetched again, because the graph may come from the file or from the block above. The buttons
    // are placed around it in both cases.
    auto graph = panel.getPowerGraph();
    int x = graph->getPositionX(), y = addLimited(graph->getPositionY(), -3);
    // For a graph at X 100 and Y 50 with a width of 200, the recording and stop buttons share X 9,
    // the play button is at X 310, and all three are at Y 47. The width is converted to 64 bits
    // before 10 is added, so that this sum cannot overflow either.
    int left = addLimited(x, -91), right = addLimited(x, std::int64_t(graph->getWidth()) + 10);
    if (!panel.getRecordingButton())
        panel.setRecordingButton(createButton(in.readText("Recording Image", "btnRecord.png"), left, y));
    if (!panel.getStopButton())
        panel.setStopButton(createButton(in.readText("Stop Image", "btnStop.png"), left, y));
    if (!panel.getPlayButton())
        panel.setPlayButton(createButton(in.readText("Play Image", "btnPlay.png"), right, y));
}

void readOldButtonKeys(DTOPhotoItemControls& controls, RepairContext& in) {
    // Each button has two keys, for example "Button Swap" for the released image and "Button Swap
    // Selected" for the pressed one. A button is created even if both keys are missing, so the
    // field is set afterwards in any case.
    auto fromKeys = [&](const std::string& key) {
        auto made = make<DTOSimpleButton>();
        made->setImageReleasedFilePath(in.readText(key));
        made->setImagePressedFilePath(in.readText(key + " Selected"));
        return made;
    };
    if (!controls.getButtonSwap()) controls.setButtonSwap(fromKeys("Button Swap"));
    if (!controls.getButtonTakePicture()) controls.setButtonTakePicture(fromKeys("Button Take Picture"));
    if (!controls.getButtonTrash()) controls.setButtonTrash(fromKeys("Button Trash"));
    if (!controls.getButtonEmail()) controls.setButtonEmail(fromKeys("Button Email"));
    if (!controls.getButtonFacebook()) controls.setButtonFacebook(fromKeys("Button Facebook"));
    if (!controls.getButtonUpsideDown()) controls.setButtonUpsideDown(fromKeys("Button Upside Down"));
    if (!controls.getButtonSavePicture()) controls.setButtonSavePicture(fromKeys("Button Save Picture"));
}

void addNextButton(DTORecordingItemWithPageSelector& item, RepairContext& in) {
    if (item.getNextPageButton()) return;
    auto next = make<DTOSimpleButton>();
    next->setImageReleasedFilePath(in.readText("...")); // Compatibility: the name of this key is really "..."
    next->setPositionX(item.getPositionX());
    next->setPositionY(item.getPositionY());
    item.setNextPageButton(next);
}

/// Moves the recording panel, the text and the page selectors of a recording page to their own fields. In
/// older books they are ordinary items of the page.
void moveItemsToFields(DTORecordingPage& page, RepairContext&) {
    for (auto& item : page.getItems()) {
        auto panel = cast<DTOMicRecording>(item);
        auto text = cast<DTOText>(item);
        auto selector = cast<DTOPageSelector>(item);
        // A panel or text moves only while its field on the page is empty, so a second one stays
        // among the items. Page selectors have no such limit, because the page keeps a list of
        // them.
        if (panel && !page.getMicRecording()) {
            page.removeFromItems(item.get());
            page.setMicRecording(panel);
            page.setHintPlayPositionX(panel->getHintPlayX());
            page.setHintPlayPositionY(panel->getHintPlayY());
        } else if (text && !page.getTextStyle()) {
            page.removeFromItems(item.get());
            page.setTextStyle(text);
        } else if (selector) {
            page.removeFromItems(item.get());
            page.addToPageSelector(selector);
        }
    }
}

void readOldThumbnailKeys(DTOPageSelectorItem& item, RepairContext& in) {
    if (!item.getThumbnailImage()) {
        auto button = make<DTOBaseButton>();
        button->setImageReleasedFilePath(in.readText("Thumbnail Image"));
        // There is only one old key for the small thumbnail, so its image serves both states.
        button->setImagePressedFilePath(in.readText("Thumbnail Image"));
        button->setPositionX(in.readValue("Thumbnail X", 0));
        button->setPositionY(in.readValue("Thumbnail Y", 0));
        button->setAnchorX(0);
        button->setAnchorY(0);
        item.setThumbnailImage(button);
    }
    if (!item.getLargeThumbnailImage()) {
        auto sprite = make<DTOSprite>();
        sprite->setImagePath(in.readText("Large Thumbnail Image"));
        sprite->setPositionX(in.readValue("Large Thumbnail X", 0));
        sprite->setPositionY(in.readValue("Large Thumbnail Y", 0));
        // The large thumbnail stays hidden unless the file says otherwise.
        sprite->setVisible(in.readValue("Large Thumbnail Visible", false));
        sprite->setAnchorX(0);
        sprite->setAnchorY(0);
        item.setLargeThumbnailImage(sprite);
    }
}

} // namespace

void Repairs::addMediaRepairs() {
    addRepairAfterReading(completeVideo);
    addRepairAfterReading(disableVideoScaling);
    addRepairAfterReading(readOldPanelKeys);
    addRepairAfterReading(readOldButtonKeys);
    addRepairAfterReading(addNextButton);
    addRepairAfterReading(moveItemsToFields);
    addRepairAfterReading(readOldThumbnailKeys);
}

} // namespace pagemoor
