#pragma once

#include "DTO/media/DTOSerialetNavigation.h"
#include "DTO/media/DTOSerialetNavigationItem.h"
#include "Viewer/media/SerialetItem.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/ItemGroup.h"
#include "Viewer/scroll/PMScrollContainer.h"

namespace pagemoor {

class SerialetNavigation;

/// A button that shows one block of an episode.
class SerialetNavigationItem : public BaseButton {
public:
    SerialetNavigationItem(Page& page, Ptr<DTOSerialetNavigationItem> dto, SerialetNavigation& navigation,
                           int index);
    void onButtonPressed() override;

private:
    WeakPtr<SerialetNavigation> navigation;
    int index;
};

/// A row of buttons, one for each block of an episode.
class SerialetNavigation : public ItemGroup {
public:
    SerialetNavigation(Page& page, Ptr<DTOSerialetNavigation> dto);

    /// Moves the video to `timeBeforeBlock` seconds before the pause point of a block, and continues it
    /// there. If `timeBeforeBlock` is 0, the block is shown immediately.
    void onSerialetNavigationItemPressed(float timeBeforeBlock, int index);

private:
    void initializeNavigationItems();
    SerialetItem* findEpisode() const;
    void setItemsActive(bool active);

    Ptr<PMScrollContainer> scroll;
};

} // namespace pagemoor
