#include "Viewer/page/BookPage.h"
#include "Viewer/page/PhotoPage.h"
#include "Viewer/page/RecordingPage.h"

namespace pagemoor {

Ptr<Page> Book::createPage(const Ptr<DTOPage>& record) {
    if (auto recording = cast<DTORecordingPage>(record)) return make<RecordingPage>(*this, recording);
    if (auto photo = cast<DTOPhotoPage>(record)) return make<PhotoPage>(*this, photo);
    if (auto video = cast<DTOVideoPage>(record)) return make<VideoPage>(*this, video);
    if (auto page = cast<DTOBookPage>(record)) return make<BookPage>(*this, page);
    return make<BasePage>(*this, record); // a cover
}

} // namespace pagemoor
