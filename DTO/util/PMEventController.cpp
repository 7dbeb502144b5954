/*
 * Passes events from the code that emits them to registered listener objects. There is one bus per
 * listener type, and the type of the handler decides which bus an event takes. Listeners register
 * in their base constructor and unregister in their base destructor, so a derived class does
 * neither itself. The Emit functions keep no state: they hand a pointer to a handler and its
 * arguments to the bus.
 */
#include "DTO/util/PMEventController.h"

#include "utility/EventBus.h"
#include "utility/Log.h"

namespace pagemoor {

namespace {

/// Returns the event bus for a type of listener. The constructor of the first listener creates the bus.
/// Static objects are destroyed in reverse order, so the bus still exists when a static listener is
/// destroyed.
template <class Listener>
kiv::util::EventBus<Listener>& getBus() {
    // Each listener type gets its own instance of this template and so its own bus. C++ ensures
    // that the bus is created once, even if several threads come here first at the same time.
    static kiv::util::EventBus<Listener> bus;
    return bus;
}

// `Listener` is deduced from the class that declares the handler. The two parameter packs are
// deduced separately, because a handler may take `const std::string&` where the argument is
// deduced as `std::string`; one shared pack would not compile then. Handlers must return void and
// must not be const.
template <class Listener, class... Parameters, class... Arguments>
void emit(void (Listener::*handler)(Parameters...), const Arguments&... arguments) {
    getBus<Listener>().emit(handler, arguments...);
}

using L = PMEventListener;

} // namespace

// This runs before the constructors of derived classes, so a listener is already registered while
// its derived part is being built.
PMEventListener::PMEventListener() { PMEventController::Registry(this); }
// This runs after the destructors of derived classes. The bus was given a plain pointer, so the
// listener must be removed before its memory is released.
PMEventListener::~PMEventListener() { PMEventController::Unregistry(this); }

void PMEventController::Registry(L* listener) { getBus<L>().add(listener); }
void PMEventController::Unregistry(L* listener) { getBus<L>().remove(listener); }

// The `Ptr` is a parameter by value and lives until emit returns, but listeners receive the plain
// pointer. A listener that needs the book for longer must not rely on this `Ptr`. The other
// functions with a `Ptr` parameter work in the same way.
void PMEventController::EmitBookChanged(Ptr<DTOProduct> book) { emit(&L::onBookChanged, book.get()); }
void PMEventController::EmitBookLanguageChanged(const std::string& code) {
    // The text is copied, because a listener may change the string that `code` refers to.
    emit(&L::onBookLanguageChanged, std::string(code));
}
void PMEventController::EmitBookModified(Ptr<DTOProduct> book) { emit(&L::onBookModified, book.get()); }
void PMEventController::EmitPageChanged(Ptr<DTOPage> page) { emit(&L::onPageChanged, page.get()); }
// No `Ptr` holds the block here, so the caller must keep it alive until emit returns. The same
// goes for the other functions that take plain pointers.
void PMEventController::EmitBlockChanged(DTOPageItemBlock* block, int index) {
    emit(&L::onBlockChanged, block, index);
}
void PMEventController::EmitPageModified(Ptr<DTOPage> page) { emit(&L::onPageModified, page.get()); }
void PMEventController::EmitPageAdded(Ptr<DTOPage> page) { emit(&L::onPageAdded, page.get()); }
// Listeners get a text instead of a pointer, so the page need not exist any more. The text is not
// copied, so it must stay valid until emit returns.
void PMEventController::EmitPageRemoved(const std::string& text) { emit(&L::onPageRemoved, text); }
// Neither pointer is checked, so a null would be passed on to the listeners.
void PMEventController::EmitPageReordened(DTOPage* a, DTOPage* b) { emit(&L::onPageReordened, a, b); }
void PMEventController::EmitPageItemReordened(DTOPageItem* a, DTOPageItem* b) {
    emit(&L::onPageItemReordened, a, b);
}
void PMEventController::EmitPageItemSelected(Ptr<DTOPageItem> item) {
    emit(&L::onPageItemSelected, item.get());
}
void PMEventController::EmitPageItemModified(Ptr<DTOPageItem> item) {
    emit(&L::onPageItemModified, item.get());
}
void PMEventController::EmitPageItemAdded(Ptr<DTOPageItem> item) { emit(&L::onPageItemAdded, item.get()); }
// This does not call `onPageItemAdded` as well. A listener that wants to know of both kinds of
// addition needs both handlers.
void PMEventController::EmitPageItemAddedOnIndex(Ptr<DTOPageItem> item, int index) {
    emit(&L::onPageItemAddedOnIndex, item.get(), index);
}
void PMEventController::EmitPageItemRemoved(const std::string& pageId, const std::string& text) {
    // Both texts are copied for the same reason as in `EmitBookLanguageChanged`. The copies are
    // temporaries that last until emit has returned.
    emit(&L::onPageItemRemoved, std::string(pageId), std::string(text));
}
void PMEventController::EmitDraged(float x, float y) { emit(&L::onDragItem, x, y); }
// Nothing here counts pages or checks the order of the conversion events. Code that emits them
// must send the start, the pages and the end in the right order itself.
void PMEventController::EmitBookConversionStarted(int pages) { emit(&L::onBookConversionStarted, pages); }
void PMEventController::EmitPageConversionDidFinish(int index, const std::string& language) {
    emit(&L::onPageConversionDidFinish, index, language);
}
void PMEventController::EmitBookConversionDidFinish() { emit(&L::onBookConversionDidFinish); }
void PMEventController::EmitPMDtoUpdated(DTO* record) { emit(&L::onPMDtoUpdated, record); }
void PMEventController::EmitPMDtoDeleted(const std::string& text) { emit(&L::onPMDtoDeleted, text); }
void PMEventController::EmitWorkspaceModified() { emit(&L::onWorkspaceModified); }
void PMEventController::EmitToggleFullScreen(bool full) { emit(&L::onToggleFullScreen, full); }
void PMEventController::EmitResolutionChanged() { emit(&L::onResolutionChanged); }
void PMEventController::EmitModeChanged(EMode mode) { emit(&L::onModeChanged, mode); }
void PMEventController::EmitLocaleChanged(const std::string& text) { emit(&L::onLocaleChanged, text); }
void PMEventController::EmitApplicationWillEnterBackground() { emit(&L::onApplicationWillEnterBackground); }
void PMEventController::EmitApplicationDidEnterBackground() { emit(&L::onApplicationDidEnterBackground); }
void PMEventController::EmitApplicationDidEnterForeground() { emit(&L::onApplicationDidEnterForeground); }
// The answer goes to the shared bus and is not directed at the object that asked.
void PMEventController::EmitDeviceIsMuteResponse(bool muted) { emit(&L::onDeviceIsMuteResponse, muted); }
void PMEventController::EmitPMDesignSizeChanged(float width, float height) {
    emit(&L::onPMDesignSizeChanged, width, height);
}
void PMEventController::EmitZoomingBegan() { emit(&L::onZoomingBegan); }
void PMEventController::EmitPreviewItem(DTOPageItem* item) { emit(&L::onPreviewItem, item); }

// These listeners are on a bus of their own, so events of `PMEventController` do not reach them
// unless they are a `PMEventListener` too.
PMRateEventListener::PMRateEventListener() { PMRateEventController::Registry(this); }
PMRateEventListener::~PMRateEventListener() { PMRateEventController::Unregistry(this); }

void PMRateEventController::Registry(PMRateEventListener* listener) {
    getBus<PMRateEventListener>().add(listener);
}
void PMRateEventController::Unregistry(PMRateEventListener* listener) {
    getBus<PMRateEventListener>().remove(listener);
}
void PMRateEventController::EmitClickedRateApp() { emit(&PMRateEventListener::onClickedRateApp); }
void PMRateEventController::EmitOkRateApp() { emit(&PMRateEventListener::onOkRateApp); }

PMEventListenerUnitTest::PMEventListenerUnitTest() { PMEventControllerUnitTest::Registry(this); }
PMEventListenerUnitTest::~PMEventListenerUnitTest() { PMEventControllerUnitTest::Unregistry(this); }

void PMEventControllerUnitTest::Registry(PMEventListenerUnitTest* listener) {
    getBus<PMEventListenerUnitTest>().add(listener);
}
void PMEventControllerUnitTest::Unregistry(PMEventListenerUnitTest* listener) {
    getBus<PMEventListenerUnitTest>().remove(listener);
}
void PMEventControllerUnitTest::EmitPageItemClicked(PageItem* item) {
    emit(&PMEventListenerUnitTest::onPageItemClicked, item);
}
// No mutex is locked here; that is left to the handlers. The log entry is written once emit has
// returned.
void PMEventControllerUnitTest::EmitLockMutex() {
    emit(&PMEventListenerUnitTest::onLockMutex);
    kiv::util::log::Log::WriteInfo("EmitLockMutex - Type QThread ");
}
void PMEventControllerUnitTest::EmitUnlockMutex() { emit(&PMEventListenerUnitTest::onUnlockMutex); }

} // namespace pagemoor
