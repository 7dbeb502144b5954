#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The physics world of a page: its gravity, its walls and the shapes of its bodies.
class DTOWorldForPhysics : public DTO {
    RECORD(DTOWorldForPhysics, DTO, "World For Physics")
    /// On devices that report their tilt, the direction of the gravity follows the tilt, and "Gravity Y" is
    /// its strength. Nothing falls while the device lies flat. To use "Gravity X" and "Gravity Y" on all
    /// devices, set "Use Accelerometer" to 0.
    FIELD(float, GravityX, "Gravity X")
    FIELD(float, GravityY, "Gravity Y") ///< -10 corresponds to the gravity of the Earth
    /// The next four keys add a wall at an edge of the page. If the page is 1024 points wide, a 16:9 phone
    /// also shows 170 points beyond each side wall. If a tablet cuts off the right edge of a wider page,
    /// thrown items stop at the edge of the screen.
    FIELD(bool, HasWallTop, "Wall Top")
    FIELD(bool, HasWallBottom, "Wall Bottom")
    FIELD(bool, HasWallLeft, "Wall Left")
    FIELD(bool, HasWallRight, "Wall Right")
    FIELD(Strings, ShapeFilePaths, "Shape File Paths")
    LIST(DTOWall, Walls, "Walls")
    LIST(DTOAmbient, Ambients, "World Ambients")
    FIELD(bool, UseAccelerometer, "Use Accelerometer", true)
    FIELD(Strings, ShapeNames, "Shape Names")

public:
    /// Updates "Shape Names" from the shape files.
    void fillShapeNames();
    void appendShapeFiles(const Strings& paths);
};

} // namespace pagemoor
