#pragma once

#include "DTO/book/DTOPhotoPage.h"
#include "DTO/widget/DTOPhotoPageNavigationItem.h"
#include "Viewer/control/PageNavigation.h"
#include "Viewer/media/Photographer.h"
#include "Viewer/page/BookPage.h"

namespace pagemoor {

/// A page for taking photos of the reader, with its items as frame or costume.
class PhotoPage : public BookPage, public Photographer {
public:
    PhotoPage(Book& book, const Ptr<DTOPhotoPage>& dto);

    void onEnter() override;
    void fitScreen() override;
    void callbackSwap() override;

protected:
    void showControls(bool shown) override { controlMenu->setVisible(shown); }
    void setControlsState(EControlsState state) override;
    void logGalleryEvent(const std::string& name) override;

private:
    void initControlMenu(const DTOPhotoPage& description);
    void placeControlMenu();

    Ptr<engine::Menu> controlMenu = make<engine::Menu>();
    std::vector<std::pair<Ptr<engine::MenuItem>, EControlsState>> buttons; ///< and when they show
};

/// Leads to a photo page, where there is a camera.
class PhotoPageNavigation : public PageNavigation {
public:
    PhotoPageNavigation(BasePage& page, Ptr<DTOPhotoPageNavigationItem> dto);
};

} // namespace pagemoor
