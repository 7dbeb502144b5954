#pragma once

#include "DTO/media/DTOSerialetItem.h"
#include "Viewer/media/VideoContainer.h"
#include "Viewer/plain/PageItemBlock.h"

#include <map>
#include <optional>

namespace pagemoor {

/// An episode: a long video with a block of items for each of its stops. The video pauses there and the block
/// shows, until something in it lets the video go on; then the next block waits, hidden, for its turn. A
/// first stop at 0 makes the first block a cover.
class SerialetItem : public PageItemBlock {
public:
    SerialetItem(Page& page, Ptr<DTOSerialetItem> dto);

    /// Null when the description has none.
    Video* getVideo() const { return window ? window->getVideo() : nullptr; }
    int getNumberOfBlocks() const;
    bool isCoverBlock(int index) const;
    /// Seconds; nothing for a block without a stop.
    std::optional<float> getPausePoint(int index) const;
    /// What happens at the stops, in place of what the description says: ids of actions by time.
    void setMap(std::map<float, std::string> actionsByTime) { actions = std::move(actionsByTime); }
    /// The block that comes next at that time of the video, or -1.
    int getBlockIndexBasedOnVideoStartTime(float seconds) const;

    // --- Wherever the video is sent or set going, it runs on to the next stop that lies ahead
    /// Whoever sends it to a time says so here.
    void runFrom(float seconds);
    /// To a stop, or to so many seconds before it.
    void goToStop(int index, float secondsBefore);
    /// The video has come to the stop at `time`, or somebody lets it go on. On request it goes on at once
    /// from a stop at which nothing happens.
    void onPauseOrResumeVideo(bool paused, float time, bool resumeIfNoAction);
    /// To the hidden block that waits.
    void goToNextBlock() override;
    bool followsPageButtons() const override { return false; }

    std::vector<PageItem*> getOrderedItems() override;
    void onEnter() override;
    void update(float dt) override;

private:
    /// The device plays one video at a time.
    enum class Place {
        None,
        Here,
        Covered, ///< another one was opened over it; it comes back once that is closed
        Away     ///< another episode has taken it, or its popup was closed; it waits at a stop
    };
    struct Event {
        std::string actionId;
        bool resumeIfNoAction;
    };
    void followStage();
    void openCover();
    bool hasVideo();
    void takeBackVideo();
    void putAside();
    void goOn();
    void leaveStop(float goesTo);
    void rest(float stop);
    void runEvent();
    void runOnce(bool& done, const std::string& actionId);
    void watchStops(float timeBeforeFrame);
    void waitForStop(int index);

    Ptr<VideoContainer> window;
    std::vector<float> pausePoints;       ///< ascending, one for each block
    std::map<float, std::string> actions; ///< at the pause points
    float timeBefore, timeAfter;          ///< seconds around a pause point
    Place place = Place::None;
    bool hasAudience = false;
    float lastTime = 0;         ///< of the video, while it was here
    float passed = 0;           ///< the stops up to here lie behind it
    bool rests = false;         ///< at a stop
    bool wasShown = false;      ///< the current block
    std::optional<Event> event; ///< of the stop, until its block is there
    bool announced = false;     ///< the stop that comes next
    bool leftStop = false;      ///< and what happens after it is still to come
    bool endIsTold = false;
};

} // namespace pagemoor
