/*
 * Looks for a picture first as a file in the folders open to the book, and then, under its
 * unresolved name, among the loaded sprite frames.
 */
#include "DTO/util/BookPicture.h"

#include "DTO/util/BookFolder.h"
#include "engine/scene/SpriteFrameCache.h"
#include "engine/system/Files.h"

namespace pagemoor {

kiv::util::Ptr<engine::Image> readBookPicture(const std::string& name) {
    const std::string path = resolveBookPath(name);
    if (!engine::files::exists(path))
        if (auto frame = engine::SpriteFrameCache::shared().find(name)) return frame->readImage();
    return engine::Image::load(path);
}

} // namespace pagemoor
