#pragma once

#include "DTO/book/DTORecordingPage.h"
#include "Viewer/media/StoryRecorder.h"
#include "Viewer/page/BookPage.h"
#include "engine/scene/Sprite.h"

namespace pagemoor {

/// A page on which the reader tells the story himself. A small picture says which pages can be heard already.
class RecordingPage : public BookPage, public StoryRecorder {
public:
    RecordingPage(Book& book, const Ptr<DTORecordingPage>& dto);
    void onEnterTransitionDidFinish() override;

protected:
    void goToPage(int pageIndex) override;
    bool isLastPage(int pageIndex) const override;

private:
    void addNextButton(const DTORecordingPage& description);
    void addHint(const DTORecordingPage& description);

    Ptr<engine::Sprite> hint;
};

} // namespace pagemoor
