#include "Viewer/page/BookPage.h"
#include "Viewer/page/PhotoPage.h"
#include "Viewer/page/RecordingPage.h"

namespace pagemoor {

Ptr<Page> Book::createPage(const Ptr<DTOPage>& description) {
    if (auto recording = cast<DTORecordingPage>(description)) return make<RecordingPage>(*this, recording);
    if (auto photo = cast<DTOPhotoPage>(description)) return make<PhotoPage>(*this, photo);
    if (auto video = cast<DTOVideoPage>(description)) return make<VideoPage>(*this, video);
    if (auto page = cast<DTOBookPage>(description)) return make<BookPage>(*this, page);
    return make<BasePage>(*this, description); // a cover
}

} // namespace pagemoor
