#pragma once

#include "DTO/motion/DTOPMRotation.h"
#include "Viewer/item/OnTouchMove.h"
#include "engine/scene/InertialMotion.h"

namespace pagemoor {

/// Lets the reader rotate the item around its anchor point or another centre. With "Enable Inertia", the item
/// continues to rotate after the finger is lifted.
class PMRotation : public OnTouchMove {
public:
    PMRotation(PageItem& owner, const Ptr<DTOPMRotation>& record);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchPressed() override;
    void update(float dt) override;
    bool changesItemInPlace() const override { return true; }

private:
    Point convertToPage(Point world) const;
    void rotateItem(float radians);

    Ptr<DTOPMRotation> record;
    /// These points are in page coordinates, so that they remain correct when the reader moves or zooms the
    /// page.
    Point centre, lastFingerPosition, fingerPositionInLastFrame;
    engine::InertialMotion<float> inertialMotion; ///< rotates the item after the finger is lifted, in radians
};

} // namespace pagemoor
