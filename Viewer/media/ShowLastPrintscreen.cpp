#include "Viewer/media/ShowLastPrintscreen.h"

#include "Viewer/book/Book.h"
#include "engine/picture/TextureCache.h"
#include "engine/system/Files.h"
#include "platform/android/Facades.h"

namespace pagemoor {

ShowLastPrintscreen::ShowLastPrintscreen(Page& page, Ptr<DTOShowLastPrintscreen> description)
    : PageItem(page, description) {
    auto looks = description->getSpriteTemplate();
    spriteTemplate = looks ? looks->backup() : make<DTOSprite>();
    setContentSize({description->getWidth(), description->getHeight()});
}

void ShowLastPrintscreen::reloadPrintscreen(const std::string& fileName) {
    auto path = getBook().getFilePathForRecording(fileName);
    // Older versions of the app stored only one image for all books, in another folder.
    if (!engine::files::exists(path)) path = GalleryInterface().getFilePath(fileName);
    if (print) removeChild(print.get());
    engine::TextureCache::shared().remove(path);
    print = make<Sprite>(getPage(), spriteTemplate, engine::Sprite::fromFile(path));
    if (Size size = print->getContentSize(); !size.isEmpty()) {
        print->setScaleX(getContentSize().width / size.width);
        print->setScaleY(getContentSize().height / size.height);
    }
    addChild(print, print->getDepth());
}

} // namespace pagemoor
