#pragma once

#include "DTO/media/DTOSerialetItem.h"
#include "Viewer/media/VideoContainer.h"
#include "Viewer/plain/PageItemBlock.h"

#include <map>
#include <optional>

namespace pagemoor {

/// An episode: a video with pause points, and a block of items for each pause point. At a pause point the
/// video is paused and the block is visible until an item in it continues the video. The block of the next
/// pause point is already created, but hidden. If the first pause point is at 0, its block is the cover of
/// the episode.
class SerialetItem : public PageItemBlock {
public:
    SerialetItem(Page& page, Ptr<DTOSerialetItem> record);

    /// Returns null if the book defines no video for the episode.
    Video* getVideo() const { return videoContainer ? videoContainer->getVideo() : nullptr; }
    int getNumberOfBlocks() const;
    bool isCoverBlock(int index) const;
    /// Returns the time in seconds at which the video pauses to show the block `index`. Returns no value if
    /// the video does not pause for this block.
    std::optional<float> getPausePoint(int index) const;
    /// Replaces the actions that run at the pause points. The map contains the action ids by time in seconds.
    void setMap(std::map<float, std::string> actionsByTime) { actionIdsByTime = std::move(actionsByTime); }
    /// Returns the index of the block that is shown at the first pause point after `seconds`, or -1.
    int getBlockIndexBasedOnVideoStartTime(float seconds) const;

    // --- Playing
    /// Must be called when the video is moved to another time. Hides the current block of items, and prepares
    /// the block for the next pause point. If the next pause point belongs to the current block, this block
    /// loses its state, for example the reader's answers. With `keepsCurrentBlock`, it keeps its state.
    void onVideoTimeChanged(float seconds, bool keepsCurrentBlock = false);
    /// Hides the current block. After half a second, moves the video to the pause point of the block `index`.
    /// If `secondsBefore` is above 0, the video instead plays from this number of seconds before the pause
    /// point.
    void goToPausePoint(int index, float secondsBefore);
    /// Called when the video pauses at the pause point `time`, or when it continues (`paused` is false). If
    /// `resumeVideoIfActionMissing` is true and the pause point has no action, the video continues
    /// immediately.
    void onPauseOrResumeVideo(bool paused, float time, bool resumeVideoIfActionMissing);
    /// Makes the next block the current one. The block stays hidden until the video reaches its pause point.
    void goToNextBlock() override;
    bool respondsToPageButtons() const override { return false; }

    std::vector<PageItem*> getOrderedItems() override;
    void onEnter() override;
    void update(float dt) override;

private:
    /// What has happened to the video of this episode. The device can load only one video at a time.
    /// When this video is loaded again, a `Replaced` video continues, and a `Released` video waits at its
    /// last pause point.
    enum class VideoState {
        NotLoaded,
        Loaded,
        Replaced, ///< another video was opened that does not belong to an episode
        Released  ///< another episode was started, or the popup was closed
    };
    struct PausePointAction {
        std::string actionId;
        bool resumeVideoIfActionMissing;
    };
    /// Loads or closes the video when the popup that contains the episode opens or closes.
    void startOrStopVideoWithPopup();
    void showCoverBlock();
    bool updateVideoState(); ///< returns whether the video of this episode is loaded
    void reloadVideo();
    void returnToLastPausePoint();
    void continueVideo();
    void leavePausePoint(float newVideoTime);
    void jumpToPausePoint(int index, float secondsBefore);
    void showBlockAtPausePoint(float pausePoint);
    void runActionAtPausePoint();
    void runActionOnce(bool& done, const std::string& actionId);
    /// Pauses the video when it reaches a pause point. Also runs the actions shortly before and after the
    /// pause points.
    void checkPausePoints(float previousVideoTime);
    void prepareHiddenBlock(int index);

    Ptr<VideoContainer> videoContainer;
    std::vector<float> pausePoints; ///< in seconds, in ascending order, one for each block
    /// the ids of the actions that run at the pause points, by time in seconds
    std::map<float, std::string> actionIdsByTime;
    /// The book can run one action shortly before each pause point, and another one after it.
    float secondsFromActionToPause, secondsFromPauseToAction;
    VideoState videoState = VideoState::NotLoaded;
    bool containerIsOpen = false;
    float lastKnownVideoTime = 0;  ///< in seconds
    float lastPauseOrJumpTime = 0; ///< in seconds; the video pauses only at pause points after this time
    bool isAtPausePoint = false;
    bool currentBlockWasShown = false;
    /// the action of the current pause point, or no value if it has already run
    std::optional<PausePointAction> pendingPausePointAction;
    bool actionBeforePauseWasRun = false; ///< whether the action before the next pause point has run
    bool mustRunActionAfterPause = false; ///< whether the action after the last pause point must still run
    bool finishActionWasRun = false;
};

} // namespace pagemoor
