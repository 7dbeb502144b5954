#include "Viewer/media/ShowLastPrintscreen.h"

#include "Viewer/book/Book.h"
#include "engine/picture/TextureCache.h"
#include "engine/system/Files.h"
#include "platform/android/Facades.h"

namespace pagemoor {

ShowLastPrintscreen::ShowLastPrintscreen(Page& page, Ptr<DTOShowLastPrintscreen> record)
    : PageItem(page, record) {
    auto looks = record->getSpriteTemplate();
    spriteTemplate = looks ? looks->backup() : make<DTOSprite>();
    setContentSize({record->getWidth(), record->getHeight()});
}

void ShowLastPrintscreen::reloadPrintscreen(const std::string& fileName) {
    auto path = getBook().getFilePathForRecording(fileName);
    // Older versions of the app stored only one image for all books, in another folder.
    if (!engine::files::exists(path)) path = GalleryInterface().getFilePath(fileName);
    if (screenshot) removeChild(screenshot.get());
    engine::TextureCache::shared().remove(path);
    screenshot = make<Sprite>(getPage(), spriteTemplate, engine::Sprite::fromFile(path));
    if (Size size = screenshot->getContentSize(); !size.isEmpty()) {
        screenshot->setScaleX(getContentSize().width / size.width);
        screenshot->setScaleY(getContentSize().height / size.height);
    }
    addChild(screenshot, screenshot->getDepth());
}

} // namespace pagemoor
