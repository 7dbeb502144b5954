#pragma once

#include <vector>

namespace pagemoor {

/// The effect that a return along the history replays.
enum class ETransitionForStack {
    Missing,
    None,
    SlideFromRight,
    SlideFromLeft,
    PageTurnForward,
    PageTurnBackward
};

/// The pages that the reader jumped away from, and the back key that leads along them: first back through the
/// title, then to the store front, then out of the app.
class PageStack {
public:
    static PageStack& sharedInstance();

    void pushPageIndex(int index);
    void popIndexAndGoToPage();
    void clearIndexStack();

    void pushTransition(ETransitionForStack effect) { transitions.push_back(effect); }
    ETransitionForStack popTransition();
    /// The last change was a return: the next page replays an effect instead of recording one.
    bool lastTransitionUsedStack() const { return usedStack; }

    /// The back key sleeps while one page gives way to the next.
    void setIsInsideTransition(bool inside) { insideTransition = inside; }
    void keyBackClicked();

private:
    std::vector<int> indexes;
    std::vector<ETransitionForStack> transitions;
    bool usedStack = false, insideTransition = false;
};

} // namespace pagemoor
