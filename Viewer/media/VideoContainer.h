#pragma once

#include "DTO/media/DTOVideoContainer.h"
#include "Viewer/media/Video.h"
#include "Viewer/plain/PageItemContainer.h"

namespace pagemoor {

/// The window that a video plays in. It moves to its open place when the video starts, and back to end it.
class VideoContainer : public PageItemContainer {
public:
    VideoContainer(Page& page, Ptr<DTOVideoContainer> dto);

    /// Null when the description has none.
    Video* getVideo() const { return video.get(); }
    void open(bool inFront, float seconds);
    void close();
    bool isClosed() const { return state == State::Closed; }
    void MaximizeOrMinimize();
    void MoveVideoWindow(float duration, Point place);

    void update(float dt) override;

private:
    enum class State { Open, Opening, Closing, Closed };
    Point getOpenPosition() const;
    void trackVideoTime();
    void countingTimeToCloseLogic(float dt);

    Ptr<Video> video;
    Ptr<engine::Action> motion;
    State state = State::Closed;
    bool tracksTime = false;
    float timeToClose = -1; ///< seconds; below 0 for never
};

} // namespace pagemoor
