#pragma once

#include "utility/Ptr.h"

#include <string>

namespace pagemoor {

class DTO;
class DTOPage;
class DTOPageItem;
class DTOPageItemBlock;
class DTOProduct;
class PageItem;

/// The mode in which a book runs. `Conversion` converts the book to the newest version of the file format.
enum class EMode { Design = 0, Conversion = 1, Execution = 2, AutomatedTest = 3 };

/// Receives events about the open book and the app. The constructor registers the listener, and the
/// destructor unregisters it.
///
/// Many events are only sent by programs that edit books, for example `onPageRemoved`,
/// `onPageItemAddedOnIndex` and `onWorkspaceModified`. These programs decide when they send such an event,
/// and what its unnamed parameters contain.
class PMEventListener {
public:
    PMEventListener();
    PMEventListener(const PMEventListener&) : PMEventListener() {}
    PMEventListener& operator=(const PMEventListener&) { return *this; }
    virtual ~PMEventListener();

    /// `onBookChanged` is called when a book was opened. `onPageChanged` is called when an author or the
    /// conversion switches to another page, but not when the reader turns the page.
    /// `onBookModified` and `onPageModified` are called when the book or page was edited.
    virtual void onBookChanged(DTOProduct* /*book*/) {}
    virtual void onBookLanguageChanged(const std::string& /*code*/) {}
    virtual void onBookModified(DTOProduct* /*book*/) {}
    virtual void onPageChanged(DTOPage* /*page*/) {}
    virtual void onBlockChanged(DTOPageItemBlock* /*block*/, int /*index*/) {}
    virtual void onPageModified(DTOPage* /*page*/) {}
    virtual void onPageAdded(DTOPage* /*page*/) {}
    virtual void onPageRemoved(const std::string&) {}
    virtual void onPageReordened(DTOPage*, DTOPage*) {}
    virtual void onPageItemReordened(DTOPageItem*, DTOPageItem*) {}
    /// The item is null if nothing is selected any more.
    virtual void onPageItemSelected(DTOPageItem* /*item*/) {}
    virtual void onPageItemModified(DTOPageItem* /*item*/) {}
    virtual void onPageItemAdded(DTOPageItem* /*item*/) {}
    virtual void onPageItemAddedOnIndex(DTOPageItem* /*item*/, int /*index*/) {}
    virtual void onPageItemRemoved(const std::string& /*pageId*/, const std::string& /*itemId*/) {}
    virtual void onDragItem(float /*x*/, float /*y*/) {}
    virtual void onBookConversionStarted(int /*pages*/) {}
    virtual void onPageConversionDidFinish(int /*index*/, std::string /*language*/) {}
    virtual void onBookConversionDidFinish() {}
    virtual void onPMDtoUpdated(DTO*) {}
    virtual void onPMDtoDeleted(const std::string&) {}
    virtual void onWorkspaceModified() {}
    virtual void onToggleFullScreen(bool) {}
    virtual void onResolutionChanged() {}
    virtual void onModeChanged(EMode) {}
    virtual void onLocaleChanged(const std::string&) {}
    virtual void onApplicationWillEnterBackground() {}
    virtual void onApplicationDidEnterBackground() {}
    virtual void onApplicationDidEnterForeground() {}
    virtual void onDeviceIsMuteResponse(bool /*muted*/) {}
    virtual void onPMDesignSizeChanged(float /*width*/, float /*height*/) {}
    virtual void onZoomingBegan() {}
    virtual void onPreviewItem(DTOPageItem* /*item*/) {}
};

/// Sends events about the open book and the app to all listeners. Each function returns when all listeners
/// have been called.
///
/// If no other `Ptr` holds the record that is passed to a function, the record is deleted at the end of the
/// call.
class PMEventController {
public:
    template <class T>
    using Ptr = kiv::util::Ptr<T>;

    static void Registry(PMEventListener* listener);
    static void Unregistry(PMEventListener* listener);

    static void EmitBookChanged(Ptr<DTOProduct> book);
    static void EmitBookLanguageChanged(const std::string& code);
    static void EmitBookModified(Ptr<DTOProduct> book);
    static void EmitPageChanged(Ptr<DTOPage> page);
    static void EmitBlockChanged(DTOPageItemBlock* block, int index);
    static void EmitPageModified(Ptr<DTOPage> page);
    static void EmitPageAdded(Ptr<DTOPage> page);
    static void EmitPageRemoved(const std::string& text);
    static void EmitPageReordened(DTOPage* a, DTOPage* b);
    static void EmitPageItemReordened(DTOPageItem* a, DTOPageItem* b);
    static void EmitPageItemSelected(Ptr<DTOPageItem> item);
    static void EmitPageItemModified(Ptr<DTOPageItem> item);
    static void EmitPageItemAdded(Ptr<DTOPageItem> item);
    static void EmitPageItemAddedOnIndex(Ptr<DTOPageItem> item, int index);
    static void EmitPageItemRemoved(const std::string& pageId, const std::string& text);
    static void EmitDraged(float x, float y);
    static void EmitBookConversionStarted(int pages);
    static void EmitPageConversionDidFinish(int index, const std::string& language);
    static void EmitBookConversionDidFinish();
    static void EmitPMDtoUpdated(DTO* record);
    static void EmitPMDtoDeleted(const std::string& text);
    static void EmitWorkspaceModified();
    static void EmitToggleFullScreen(bool full);
    static void EmitResolutionChanged();
    static void EmitModeChanged(EMode mode);
    static void EmitLocaleChanged(const std::string& text);
    static void EmitApplicationWillEnterBackground();
    static void EmitApplicationDidEnterBackground();
    static void EmitApplicationDidEnterForeground();
    static void EmitDeviceIsMuteResponse(bool muted);
    static void EmitPMDesignSizeChanged(float width, float height);
    static void EmitZoomingBegan();
    static void EmitPreviewItem(DTOPageItem* item);
};

/// Receives events from the prompt that asks the reader to rate the app.
class PMRateEventListener {
public:
    PMRateEventListener();
    PMRateEventListener(const PMRateEventListener&) : PMRateEventListener() {}
    PMRateEventListener& operator=(const PMRateEventListener&) { return *this; }
    virtual ~PMRateEventListener();

    virtual void onClickedRateApp() {} ///< called when the reader touches the button for rating
    virtual void onOkRateApp() {}      ///< only sent by other programs
};

class PMRateEventController {
public:
    static void Registry(PMRateEventListener* listener);
    static void Unregistry(PMRateEventListener* listener);

    static void EmitClickedRateApp();
    static void EmitOkRateApp();
};

/// Receives events from an automated test run.
class PMEventListenerUnitTest {
public:
    PMEventListenerUnitTest();
    PMEventListenerUnitTest(const PMEventListenerUnitTest&) : PMEventListenerUnitTest() {}
    PMEventListenerUnitTest& operator=(const PMEventListenerUnitTest&) { return *this; }
    virtual ~PMEventListenerUnitTest();

    virtual void onPageItemClicked(PageItem* /*item*/) {}
    /// Called when the book begins to change the page. The test must wait until `onUnlockMutex` is called.
    /// For this purpose, the listener can lock a mutex of its own.
    virtual void onLockMutex() {}
    virtual void onUnlockMutex() {}
};

class PMEventControllerUnitTest {
public:
    static void Registry(PMEventListenerUnitTest* listener);
    static void Unregistry(PMEventListenerUnitTest* listener);

    static void EmitPageItemClicked(PageItem* item);
    static void EmitLockMutex();
    static void EmitUnlockMutex();
};

} // namespace pagemoor
