#include "services/PMResourceManager.h"

namespace pagemoor {

kiv::util::Ptr<engine::Sprite> PMResourceManager::spriteFromFileOrSpriteSheet(const std::string& name) {
    if (name.empty()) return nullptr;
    if (auto sprite = engine::Sprite::fromFrameName(name)) return sprite;
    return engine::Sprite::fromFile(fullPathFromRelativePath(name));
}

} // namespace pagemoor
