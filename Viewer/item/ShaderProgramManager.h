#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// Feeds a shader that a book put on an item: the running time, and where another item is.
class ShaderProgramManager {
public:
    explicit ShaderProgramManager(PageItem& owner) : owner(owner) {}
    void setShaderProgram(Ptr<engine::Program> program);
    void setReferencePositionId(const std::string& itemId);
    void update(float dt);

private:
    PageItem& owner;
    Ptr<engine::Program> program;
    WeakPtr<PageItem> referenceItem;
    double elapsed = 0;
};

} // namespace pagemoor
