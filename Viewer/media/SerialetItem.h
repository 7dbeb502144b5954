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
    /// The video rests at this time, or at none: it will not pause there again.
    void setLastPauseTime(float seconds) { lastPauseTime = seconds; }
    static constexpr float noPause = -1;
    /// What happens at the stops, in place of what the description says: ids of actions by time.
    void setMap(std::map<float, std::string> actionsByTime) { actions = std::move(actionsByTime); }

    /// The block that comes next at that time of the video, or -1.
    int getBlockIndexBasedOnVideoStartTime(float seconds) const;
    void setCurrentBlockBasedOnVideoStartTime(float seconds, bool force);

    /// The video has come to a stop at `time`, or goes on. On request it goes on at once from a stop at which
    /// nothing happens.
    void onPauseOrResumeVideo(bool paused, float time, bool resumeIfNoAction);
    /// Brings the video back to where it was when another one took its place: the device plays one at a time.
    void takeBackVideo();
    /// To the hidden block that waits.
    void goToNextBlock() override;
    /// To any block: at once when it is the one that waits, else half a second from now.
    void jumpToBlock(int index, bool hide);
    bool followsPageButtons() const override { return false; }

    std::vector<PageItem*> getOrderedItems() override;
    void onEnterTransitionDidFinish() override;
    void update(float dt) override;

private:
    bool waitsForOtherVideo();
    void executePauseWithInterval();
    void runActionBeforeStartPageEvent(float distance);
    void runActionAfterStartPageEvent(float distance);

    Ptr<VideoContainer> window;
    std::vector<float> pausePoints;       ///< ascending, one for each block
    std::map<float, std::string> actions; ///< at the pause points
    float timeBefore, timeAfter;          ///< seconds around a pause point
    float lastPauseTime = noPause;
    bool eventIsDue = false; ///< shared by the actions before and after a pause point
    bool rests = false;      ///< at a stop
    bool displaced = false;  ///< another video has been loaded since
    float lastTime = 0;      ///< of the video, while it was loaded
};

} // namespace pagemoor
