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
#include "DTO/book/BookPlace.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/book/Page.h"
#include "Viewer/book/PagesAhead.h"
#include "Viewer/plain/PageItemBlock.h"
#include "platform/android/PlatformSpecifics.h"

/// Actions that lead the reader through the book.
namespace pagemoor {

// --- Pages

/// With a sign that the reader has to wait. The page goes in the next frame, so what starts with the action
/// or follows it still has its first step.
template <class Dto>
struct ActionTurnPage : ActionCall<Dto> {
    using ActionCall<Dto>::ActionCall;
    bool endsPage() const override { return true; }
    void callback(PageItem&) override {
        PlatformSpecifics::showActivityIndicator();
        auto& book = this->page.getBook();
        this->page.runAction(engine::call([&book, index = getIndex(book), behindGate = this->isBehindGate(),
                                           description = this->description] {
            const BookPlace place(*description);
            book.goToPage(index, Book::Way::Link, behindGate);
        }));
    }
    virtual int getIndex(const Book& book) const = 0;
};

struct ActionGoToPage : ActionTurnPage<DTOActionGoToPage> {
    using ActionTurnPage::ActionTurnPage;
    int getIndex(const Book&) const override { return dto().getIndex(); }
    void onFingerDown() override {
        if (!std::exchange(hasLookedAhead, true)) lookBeyond(page, dto().getIndex());
    }

private:
    bool hasLookedAhead = false;
};

struct ActionNextPage : ActionTurnPage<DTOActionGoToNextPage> {
    using ActionTurnPage::ActionTurnPage;
    int getIndex(const Book& book) const override { return book.getCurrentPageIndex() + 1; }
};

struct ActionBackPage : ActionTurnPage<DTOActionGoToPreviousPage> {
    using ActionTurnPage::ActionTurnPage;
    int getIndex(const Book& book) const override { return book.findPageBefore(book.getCurrentPageIndex()); }
};

/// Builds the page anew.
struct ActionRefreshPage : ActionTurnPage<DTOActionRefreshPage> {
    using ActionTurnPage::ActionTurnPage;
    int getIndex(const Book& book) const override { return book.getCurrentPageIndex(); }
};

struct ActionSetLanguage : ActionCall<DTOActionSetLanguage> {
    using ActionCall::ActionCall;
    bool endsPage() const override { return !Book::findNarration(dto().getActionLanguage()); }
    void callback(PageItem&) override { page.getBook().onSelectOption(dto().getActionLanguage()); }
};

/// Opens the book that was last sent to the device for a preview.
struct ActionOpenLastApp : ActionOnLook<DTOActionOpenLastApp> {
    using ActionOnLook::ActionOnLook;
    Ptr<engine::Action> getBaseAction() override;
};

// --- Blocks: of the nearest container around the item, or the item itself

template <class Dto>
struct ActionChangeBlock : ActionCall<Dto> {
    using ActionCall<Dto>::ActionCall;
    void callback(PageItem& target) override {
        auto* container = dynamic_cast<PageItemBlock*>(&target);
        if (!container) container = target.findParent<PageItemBlock>();
        container ? callChangeBlock(*container) : this->complainOfTarget(target);
    }
    virtual void callChangeBlock(PageItemBlock& container) = 0;
};

struct ActionGoToBlock : ActionChangeBlock<DTOActionGoToBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override { container.goToBlock(dto().getBlockIndex()); }
};

struct ActionNextBlock : ActionChangeBlock<DTOActionNextBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override { container.goToNextBlock(); }
};

struct ActionPreviousBlock : ActionChangeBlock<DTOActionPreviousBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override { container.goToPreviousBlock(); }
};

/// The next block shows behind its items, greyed, what the reader saw before.
struct ActionNextPopUpBlock : ActionChangeBlock<DTOActionNextPopUpBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override;
};

struct ActionPreviousPopUpBlock : ActionChangeBlock<DTOActionPreviousPopUpBlock> {
    using ActionChangeBlock::ActionChangeBlock;
    void callChangeBlock(PageItemBlock& container) override;
};

} // namespace pagemoor
