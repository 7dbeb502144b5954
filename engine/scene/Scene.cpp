#include "engine/scene/Scene.h"

#include "engine/scene/Director.h"

namespace engine {

Scene::Scene() {
    setContentSize(Director::shared().getDesignSize());
    setAnchorPoint({0.5f, 0.5f});
    setIgnoresAnchorForPosition(true);
}

} // namespace engine
