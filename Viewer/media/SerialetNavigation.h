#pragma once

#include "DTO/media/DTOSerialetNavigation.h"
#include "DTO/media/DTOSerialetNavigationItem.h"
#include "Viewer/media/SerialetItem.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/plain/ItemGroup.h"
#include "Viewer/scroll/PMScrollContainer.h"

namespace pagemoor {

class SerialetNavigation;

/// A button that moves the video of an episode to one of its pause points.
class SerialetNavigationItem : public BaseButton {
public:
    SerialetNavigationItem(Page& page, Ptr<DTOSerialetNavigationItem> record, SerialetNavigation& navigation,
                           int index);
    void onButtonPressed() override;

private:
    WeakPtr<SerialetNavigation> navigation;
    int index;
};

/// A row of buttons, one for each pause point of an episode (see `SerialetItem`).
class SerialetNavigation : public ItemGroup {
public:
    SerialetNavigation(Page& page, Ptr<DTOSerialetNavigation> record);

    /// Moves the video to the pause point `index`. If `timeBeforeBlock` is above 0, the video starts this
    /// many seconds earlier and plays to the pause point.
    void onSerialetNavigationItemPressed(float timeBeforeBlock, int index);

private:
    void initializeNavigationItems();
    SerialetItem* findControlledEpisode() const;
    void setItemsActive(bool active);

    Ptr<PMScrollContainer> scroll;
};

} // namespace pagemoor
