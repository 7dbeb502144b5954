#pragma once

#include "DTO/book/DTORecordingPage.h"
#include "Viewer/media/StoryRecorder.h"
#include "Viewer/page/BookPage.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// A page on which the reader records a narration for the pages of the story. If the selected story page
/// already has a recording, a hint image is visible.
class RecordingPage : public BookPage, public StoryRecorder {
public:
    RecordingPage(Book& book, const Ptr<DTORecordingPage>& record);
    void onEnterTransitionDidFinish() override;

protected:
    void goToPage(int pageIndex) override;
    bool isLastPage(int pageIndex) const override;

private:
    void addNextButton(const DTORecordingPage& record);
    void addHint(const DTORecordingPage& record);

    Ptr<engine::Sprite> hintImage;
};

} // namespace pagemoor
