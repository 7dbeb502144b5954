#include "DTO/item/DTOShapeBoundingBox.h"
#include "tests/viewer/PageStage.h"

namespace pagemoor {

namespace {

class Design : public PageStage {
protected:
    Design() {
        ProductMonitor::Get().onModeChanged(EMode::Design);
        place(*box, "box", {300, 300}, {200, 100});
        box->setDtoShape(kiv::util::make<DTOShapeBoundingBox>());
        items = {box};
    }
    ~Design() override { PMEventController::EmitPageItemSelected(nullptr); }
    void drag(Point from, Point to) {
        press(from);
        move(from, to);
        release(to);
        frames(10);
    }

    Ptr<DTOPageItem> box = kiv::util::make<DTOPageItem>();
};

TEST_F(Design, AnItemIsSelectedAndItsNewPlaceWrittenDown) {
    showPage();
    drag({350, 320}, {400, 300});
    EXPECT_EQ(ProductMonitor::Get().getSelectedPageItem(), box);
    EXPECT_EQ(box->getPositionX(), 350);
    EXPECT_EQ(box->getPositionY(), 280);
}

TEST_F(Design, TheAnchorMovesAndTheItemStaysWhereItIsSeen) {
    showPage();
    drag({350, 320}, {350, 320});
    const Point corner = findPageItem("box")->convertToWorldSpace({0, 0});
    const Point anchor = placeOf("box");
    drag(anchor, anchor + Point{40, 20});
    EXPECT_NEAR(findPageItem("box")->convertToWorldSpace({0, 0}).distance(corner), 0, 0.01);
    EXPECT_EQ(Point(box->getPositionX(), box->getPositionY()), anchor + Point(40, 20));
}

TEST_F(Design, ALockedItemLetsTheFingerThrough) {
    box->setLockedDesign(true);
    showPage();
    drag({350, 320}, {400, 300});
    EXPECT_FALSE(ProductMonitor::Get().getSelectedPageItem());
    EXPECT_EQ(box->getPositionX(), 300);
}

} // namespace

} // namespace pagemoor
