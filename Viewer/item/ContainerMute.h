#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// Ends a video, or mutes the reading of a text, when the popup or tool bar that contains it closes. Each
/// video and each text has its own instance of this class.
///
/// After the popup or tool bar has closed, an item outside it can start the video or the reading again. If an
/// item inside it does this, the video does not start, and the reading has no sound.
class ContainerMute {
public:
    /// Must be called when the reading or the video starts.
    void onPlaybackBegan() { containerWasOpenLastFrame = false; }
    /// Must be called in every frame. Returns true if the popup or tool bar around `item` has closed since
    /// the last call. Returns false if `item` was hidden because a `PageItemBlock` shows another block.
    bool hasContainerJustClosed(const PageItem& item) {
        const bool isOpen = !item.isHiddenByContainer();
        const bool hasClosed = containerWasOpenLastFrame && !isOpen;
        containerWasOpenLastFrame = isOpen;
        return hasClosed && item.areContainingBlocksVisible();
    }

    /// Must be called before an action starts `item`, which is a video or a text that is read aloud. Makes
    /// `item` audible, unless the action belongs to an item that is muted itself.
    static void unmute(const PageItem& item);
    /// Returns whether `item` is muted. A muted video must not start, and a muted text is read without sound.
    static bool isMuted(const PageItem& item);

private:
    bool containerWasOpenLastFrame = false; ///< whether no container hid the item in the last frame
};

} // namespace pagemoor
