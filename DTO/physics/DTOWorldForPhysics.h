#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The physics world of a page: its gravity, its walls and the shapes of its bodies.
class DTOWorldForPhysics : public DTO {
    RECORD(DTOWorldForPhysics, DTO, "World For Physics")
    FIELD(float, GravityX, "Gravity X")
    FIELD(float, GravityY, "Gravity Y") ///< -10 corresponds to the gravity of the Earth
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
