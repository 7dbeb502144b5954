#pragma once

#include "DTO/book/DTOPageTransition.h"
#include "engine/Scene.h"

namespace pagemoor {

using kiv::util::Ptr;

/// Stands between two pages or two books: a still picture on white while the new one is built, so that two
/// pages never exist at once.
class BaseTransitionScene : public engine::Scene {
protected:
    explicit BaseTransitionScene(const Ptr<DTOPageTransition>& transition);

private:
    void showScreenshot(engine::Node& layer);
};

/// Asks for the new page in the frame after it was shown.
class PageTransitionScene : public BaseTransitionScene {
public:
    explicit PageTransitionScene(const Ptr<DTOPageTransition>& transition);
};

/// Has the new book read in one frame and its first page built in the next.
class BookTransitionScene : public BaseTransitionScene {
public:
    explicit BookTransitionScene(const Ptr<DTOPageTransition>& transition);
    void onEnterTransitionDidFinish() override;

private:
    void initializeBook();
    void startBook();
};

} // namespace pagemoor
