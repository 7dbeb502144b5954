/*
 * Builds two small scenes in code and switches between them when the boat is tapped or the back
 * key is pressed. Both ways lead to `turnTo`, which makes a complete new scene and fills it
 * through `show`. That function also records the nodes it adds in `items`, so the list describes
 * the scene that was built last. The page index starts at -1, which lets `launch` build page 0
 * without a page turn.
 */
#include "desktop/Demo.h"

#include "engine/Action.h"
#include "engine/ClippingNode.h"
#include "engine/ColorLayer.h"
#include "engine/Director.h"
#include "engine/Label.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"

namespace desktop {

using namespace engine;

namespace {

/// Follows the finger; a short touch calls back.
class Toy : public Sprite, public TargetedTouchDelegate {
public:
    Toy(std::string_view picture, std::function<void()> tapped)
        : Sprite(SpriteFrame::fromFile(picture)), tapped(std::move(tapped)) {
        TouchDispatcher::shared().addTargetedDelegate(*this, 0);
    }
    kiv::util::IPtr* getTouchOwner() override { return this; }
    bool touchBegan(const Touch& touch) override {
        moved = false;
        // The bounding box is in the coordinates of the parent, so the touch is converted to the
        // parent's space and not to that of the sprite.
        return isRunning() && boundingBox().contains(getParent()->convertToNodeSpace(touch.getLocation()));
    }
    void touchMoved(const Touch& touch) override {
        moved = true;
        setPosition(getPosition() + touch.getLocation() - touch.getPreviousLocation());
    }
    void touchEnded(const Touch&) override {
        if (!moved) tapped();
    }

private:
    std::function<void()> tapped;
    bool moved = false;
};

} // namespace

void Demo::launch() {
    Director::shared().setBackKeyHandler([this] { turnTo(0); });
    turnTo(0);
}

void Demo::enterBackground() { Director::shared().stopAnimation(); }
void Demo::enterForeground() { Director::shared().startAnimation(); }

void Demo::show(std::string className, std::string id, Ptr<Node> node, Node& parent, Point position) {
    // A picture or particle file that gave no node is left out of both the scene and the list.
    if (!node) return;
    node->setPosition(position);
    auto* label = dynamic_cast<Label*>(node.get());
    items.push_back({std::move(className), std::move(id), "", label ? label->getString() : "", node});
    parent.addChild(node);
}

void Demo::turnTo(int index) {
    if (index == page) return;
    const bool forward = index > page;
    // `page` gets its new value here, so `forward` has to be computed before. The old value is
    // negative only on the first call.
    const bool first = std::exchange(page, index) < 0;
    items.clear();
    auto scene = make<Scene>();
    const Color4 sky = index ? Color4{34, 44, 84, 255} : Color4{190, 228, 240, 255};
    show("ColorLayer", "sky", make<ColorLayer>(sky, Size{1363, 768}), *scene, {0, 0});
    show("ColorLayer", "sea", make<ColorLayer>(Color4{52, 140, 168, 255}, Size{1363, 220}), *scene, {0, 0});

    // With the pages 0 and 1, `1 - page` is the other page. It is evaluated at the time of the
    // tap.
    auto boat = make<Toy>("boat.png", [this] { turnTo(1 - page); });
    boat->runAction(repeatForever(
        sequence({ease(rotateTo(1, 6), Ease::SineInOut), ease(rotateTo(1, -6), Ease::SineInOut)})));
    show("Sprite", "boat", boat, *scene, {400, 300});

    // A porthole: the star inside is larger than the hole.
    auto hole = make<ClippingNode>();
    hole->setContentSize({200, 200});
    show("ClippingNode", "hole", hole, *scene, {1060, 480});
    show("ColorLayer", "glass", make<ColorLayer>(Color4{255, 255, 255, 90}, Size{400, 400}), *hole, {0, 0});
    auto star = Sprite::fromFile("star.png");
    // `show` accepts null, but this call comes before it and needs its own check.
    if (star) star->setScale(3);
    show("Sprite", "star", star, *hole, {150, 60});

    show("Particles", "sparks", Particles::fromFile("sparks.plist"), *scene, {860, 220});

    show("Label", "title",
         Label::create(index ? "Good night, little boat" : "Pull the boat, or tap it",
                       Font::trueType("DejaVu Sans", 48)),
         *scene, {681.5, 700});

    Transition turn;
    if (!first) turn.kind = forward ? Transition::PageTurnForward : Transition::PageTurnBackward;
    Director::shared().replaceScene(scene, turn);
}

} // namespace desktop
