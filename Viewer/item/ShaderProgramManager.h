#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// Passes values to the shader of an item: the elapsed time, and the position of another item.
class ShaderProgramManager {
public:
    explicit ShaderProgramManager(PageItem& owner) : owner(owner) {}
    void setShaderProgram(Ptr<engine::Program> newProgram);
    void setReferencePositionId(const std::string& itemId);
    void update(float dt);

private:
    PageItem& owner;
    Ptr<engine::Program> program;
    WeakPtr<PageItem> positionReferenceItem; ///< the item whose position is passed to the shader
    double elapsedSeconds = 0;
};

} // namespace pagemoor
