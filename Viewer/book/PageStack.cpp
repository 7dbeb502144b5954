/*
 * Page indexes and transition effects lie on two separate stacks. The back key takes only an
 * index; an effect stays until popTransition or clearIndexStack removes it.
 */
#include "Viewer/book/PageStack.h"

#include "Viewer/book/ProductManager.h"
#include "platform/android/PlatformSpecifics.h"

#include <utility>

namespace pagemoor {

PageStack& PageStack::sharedInstance() {
    static PageStack stack;
    return stack;
}

void PageStack::pushPageIndex(int index) {
    usedStack = false;
    indexes.push_back(index);
}

// The stack must not be empty, which keyBackClicked checks first. The flag is set last, so that a
// push during goToPage cannot leave it false.
void PageStack::popIndexAndGoToPage() {
    int index = indexes.back();
    indexes.pop_back();
    ProductManager::sharedInstance().goToPage(index, false, false);
    usedStack = true;
}

void PageStack::clearIndexStack() {
    indexes.clear();
    transitions.clear();
}

ETransitionForStack PageStack::popTransition() {
    if (transitions.empty()) return ETransitionForStack::Missing;
    auto effect = transitions.back();
    transitions.pop_back();
    return effect;
}

void PageStack::keyBackClicked() {
    // A key press during a transition is dropped, not kept for later.
    if (insideTransition) return;
    if (!indexes.empty())
        popIndexAndGoToPage();
    else if (!ProductManager::sharedInstance().isStoreFront())
        ProductManager::sharedInstance().returnToBookshelf(1);
    else
        PlatformSpecifics::goToBackground();
}

} // namespace pagemoor
