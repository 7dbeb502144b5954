#include "Viewer/item/ShaderProgramManager.h"

#include "Viewer/book/Page.h"
#include "engine/draw/Program.h"

namespace pagemoor {

void ShaderProgramManager::setShaderProgram(Ptr<engine::Program> newProgram) {
    program = std::move(newProgram);
}

void ShaderProgramManager::setReferencePositionId(const std::string& itemId) {
    positionReferenceItem = owner.findItem(itemId);
}

void ShaderProgramManager::update(float dt) {
    if (!program) return;
    elapsedSeconds += dt;
    program->setUniform(program->getUniformLocation("u_time"), float(elapsedSeconds));

    auto* reference = positionReferenceItem.get();
    Size size = owner.getContentSize();
    if (!reference || !reference->getParent() || size.isEmpty()) return;
    Point world = reference->getParent()->convertToWorldSpace(reference->getPosition());
    Point p = owner.getPage().getItemContainer(owner).convertToNodeSpace(world);
    program->setUniform(program->getUniformLocation("u_positionX"), p.x / size.width);
    program->setUniform(program->getUniformLocation("u_positionY"), 1 - p.y / size.height);
}

} // namespace pagemoor
