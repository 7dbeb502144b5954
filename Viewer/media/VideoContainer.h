#pragma once

#include "DTO/media/DTOVideoContainer.h"
#include "Viewer/media/Video.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

/// A window that shows a video. When the video starts, the window moves to its open position. When the window
/// is closed, it moves back and then stops the video.
class VideoContainer : public PageItemContainer {
public:
    VideoContainer(Page& page, Ptr<DTOVideoContainer> record);

    /// Returns null if the book defines no video for the window.
    Video* getVideo() const { return video.get(); }
    /// Starts the video at a time in seconds, and moves the window to its open position.
    void open(bool inFront, float seconds);
    void close();
    bool isClosed() const { return state == State::Closed; }
    void MaximizeOrMinimize();
    void MoveVideoWindow(float duration, Point position);

    void update(float dt) override;

private:
    enum class State { Open, Opening, Closing, Closed };
    Point getOpenPosition() const;
    /// Closes the window at the end of the video.
    void trackVideo();
    void closeNearVideoEnd();
    /// Counts down `secondsUntilClosing`, and closes the window at 0.
    void countingTimeToCloseLogic(float dt);

    Ptr<Video> video;
    Ptr<engine::Action> moveAction;
    State state = State::Closed;
    float secondsUntilClosing = -1; ///< negative if no countdown is running
};

} // namespace pagemoor
