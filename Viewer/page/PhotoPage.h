#pragma once

#include "DTO/book/DTOPhotoPage.h"
#include "DTO/widget/DTOPhotoPageNavigationItem.h"
#include "Viewer/control/PageNavigation.h"
#include "Viewer/media/Photographer.h"
#include "Viewer/page/BookPage.h"

namespace pagemoor {

/// A page on which the reader takes photos. The items of the page are part of each photo, for example as a
/// frame or a costume.
class PhotoPage : public BookPage, public Photographer {
public:
    PhotoPage(Book& book, const Ptr<DTOPhotoPage>& record);

    void onEnter() override;
    void adaptToScreenSize() override;
    void callbackSwap() override; ///< switches between the front and the back camera

protected:
    void setControlsVisible(bool shown) override { controlMenu->setVisible(shown); }
    void setControlsState(EControlsState state) override;
    void logGalleryEvent(const std::string& name) override;

private:
    void initControlMenu(const DTOPhotoPage& record);
    void placeControlMenu();

    Ptr<engine::Menu> controlMenu = make<engine::Menu>();
    /// The buttons, and the states in which they are visible.
    std::vector<std::pair<Ptr<engine::MenuItem>, EControlsState>> buttons;
};

/// A button that leads to a photo page. It is inactive if the device has no camera. Pages create a
/// `PageNavigation` instead. Only other programs use this class.
class PhotoPageNavigation : public PageNavigation {
public:
    PhotoPageNavigation(BasePage& page, Ptr<DTOPhotoPageNavigationItem> record);
};

} // namespace pagemoor
