#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The gravity, walls and shapes of a page.
class DTOWorldForPhysics : public DTO {
    RECORD(DTOWorldForPhysics, DTO, "World For Physics")
    FIELD(float, GravityX, "Gravity X")
    FIELD(float, GravityY, "Gravity Y") ///< -10 is as on Earth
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
    /// Reads the names of the shapes from the shape files.
    void fillShapeNames();
    void appendShapeFiles(const Strings& paths);
};

} // namespace pagemoor
