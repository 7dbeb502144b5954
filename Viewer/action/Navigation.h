#pragma once

#include "DTO/action/DTOActionGoToBlock.h"
#include "DTO/action/DTOActionGoToNextPage.h"
#include "DTO/action/DTOActionGoToPage.h"
#include "DTO/action/DTOActionGoToPreviousPage.h"
#include "DTO/action/DTOActionNextBlock.h"
#include "DTO/action/DTOActionNextPopUpBlock.h"
#include "DTO/action/DTOActionOpenLastApp.h"
#include "DTO/action/DTOActionPreviousBlock.h"
#include "DTO/action/DTOActionPreviousPopUpBlock.h"
#include "DTO/action/DTOActionRefreshPage.h"
#include "DTO/action/DTOActionSetLanguage.h"
#include "DTO/book/ErrorContext.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/book/Page.h"
#include "Viewer/book/PagePreloading.h"
#include "Viewer/plain/PageItemBlock.h"
#include "platform/android/PlatformSpecifics.h"

/// Actions that show other pages, blocks or books.
namespace pagemoor {

// --- Pages

/// Shows another page, and an activity indicator until this page appears. The page changes in the next frame,
/// so that other actions that start together with this action can still begin.
template <class Dto>
struct ActionChangePage : ActionCall<Dto> {
    using ActionCall<Dto>::ActionCall;
    bool changesPage() const override { return true; }
    void callback(PageItem&) override {
        PlatformSpecifics::showActivityIndicator();
        auto& book = this->page.getBook();
        this->page.runAction(
            engine::createCallAction([&book, index = getIndex(book),
                                      approvedByAdult = this->isApprovedByAdult(), record = this->record] {
                const ErrorContext place(*record);
                book.goToPage(index, Book::PageChangeKind::Link, approvedByAdult);
            }));
    }
    virtual int getIndex(const Book& book) const = 0;
};

struct ActionGoToPage : ActionChangePage<DTOActionGoToPage> {
    using ActionChangePage::ActionChangePage;
    int getIndex(const Book&) const override { return getRecord().getIndex(); }
    void onFingerDown() override {
        if (!std::exchange(imagesPreloaded, true)) preloadLinkedPage(page, getRecord().getIndex());
    }

private:
    bool imagesPreloaded = false;
};

struct ActionNextPage : ActionChangePage<DTOActionGoToNextPage> {
    using ActionChangePage::ActionChangePage;
    int getIndex(const Book& book) const override { return book.getCurrentPageIndex() + 1; }
};

struct ActionBackPage : ActionChangePage<DTOActionGoToPreviousPage> {
    using ActionChangePage::ActionChangePage;
    int getIndex(const Book& book) const override {
        return book.findShowablePageBefore(book.getCurrentPageIndex());
    }
    void callback(PageItem& item) override {
        if (getIndex(page.getBook()) != Book::invalidPageIndex) ActionChangePage::callback(item);
    }
};

/// Builds the current page again.
struct ActionRefreshPage : ActionChangePage<DTOActionRefreshPage> {
    using ActionChangePage::ActionChangePage;
    int getIndex(const Book& book) const override { return book.getCurrentPageIndex(); }
};

struct ActionSetLanguage : ActionCall<DTOActionSetLanguage> {
    using ActionCall::ActionCall;
    bool changesPage() const override { return !Book::parseNarrationOption(getRecord().getActionLanguage()); }
    void callback(PageItem&) override { page.getBook().onSelectOption(getRecord().getActionLanguage()); }
};

/// Shows a message that no book was sent to this device for a preview.
struct ActionOpenLastApp : ActionOnDrawnNodes<DTOActionOpenLastApp> {
    using ActionOnDrawnNodes::ActionOnDrawnNodes;
    Ptr<engine::Action> getBaseAction() override;
};

// --- Blocks. These actions show another block of a `PageItemBlock`. This container is the target itself, or
// the nearest `PageItemBlock` around the target.

template <class Dto>
struct ActionChangeBlock : ActionCall<Dto> {
    using ActionCall<Dto>::ActionCall;
    void callback(PageItem& target) override {
        auto* container = dynamic_cast<PageItemBlock*>(&target);
        if (!container) container = target.findParent<PageItemBlock>();
        if (container)
            callChangeBlock(*container);
        else
            this->reportUnsuitableTarget(target);
    }
    /// Returns true if the target is an item inside a block, because the item is removed together with its
    /// block.
    bool removesItem() const override { return !dynamic_cast<PageItemBlock*>(this->getTarget()); }
    /// Shows another block of `container`.
    virtual void callChangeBlock(PageItemBlock& container) = 0;
};

struct ActionGoToBlock : ActionChangeBlock<DTOActionGoToBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override {
        container.goToBlock(getRecord().getBlockIndex());
    }
    /// The block changes after half a second, so the next action has time to start.
    bool removesItem() const override { return false; }
};

struct ActionNextBlock : ActionChangeBlock<DTOActionNextBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override { container.goToNextBlock(); }
};

struct ActionPreviousBlock : ActionChangeBlock<DTOActionPreviousBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override { container.goToPreviousBlock(); }
};

/// Shows the next block in front of a darkened screenshot of the current block.
struct ActionNextPopUpBlock : ActionChangeBlock<DTOActionNextPopUpBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override;
};

/// Closes a block that `ActionNextPopUpBlock` has shown, and returns to the block behind it.
struct ActionPreviousPopUpBlock : ActionChangeBlock<DTOActionPreviousPopUpBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override;
};

} // namespace pagemoor
