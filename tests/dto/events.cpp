#include "DTO/book/DTOProduct.h"
#include "DTO/util/PMEventController.h"
#include "tests/utility/CapturedLog.h"
#include "utility/EventBus.h"

#include <functional>
#include <gmock/gmock.h>
#include <memory>

using namespace pagemoor;
using testing::ElementsAre;

namespace {

std::string receivedEvents;

struct Listener : PMEventListener {
    explicit Listener(
        char name, std::function<void()> then = [] {})
        : name(name), then(std::move(then)) {}
    void onZoomingBegan() override {
        receivedEvents += name;
        then();
    }
    char name;
    std::function<void()> then;
};

std::string emitEvent() {
    receivedEvents.clear();
    PMEventController::EmitZoomingBegan();
    return receivedEvents;
}

} // namespace

TEST(Events, ReachTheNewestListenerFirst) {
    Listener a('a'), b('b'), c('c');
    EXPECT_EQ(emitEvent(), "cba");
    PMEventController::Registry(&b);
    EXPECT_EQ(emitEvent(), "bcba");
    PMEventController::Unregistry(&b);
    EXPECT_EQ(emitEvent(), "bca");
}

TEST(Events, AllowChangesToTheListeners) {
    std::vector<std::unique_ptr<Listener>> page;
    std::unique_ptr<Listener> latecomer;
    Listener first('f');
    for (char name : {'a', 'b', 'c'}) page.push_back(std::make_unique<Listener>(name));
    Listener last('l', [&] {
        if (page.empty()) return;
        page.clear();
        latecomer = std::make_unique<Listener>('n');
        // A nested event must not erase the entries of deleted listeners, because the outer event still uses
        // the list.
        PMEventController::EmitZoomingBegan();
    });
    EXPECT_EQ(emitEvent(), "lnlff");
    EXPECT_EQ(emitEvent(), "nlf");
}

TEST(Events, KeepTheirRecordAlive) {
    struct Book : DTOProduct {
        ~Book() override { receivedEvents += "freed"; }
    };
    kiv::util::Ptr<DTOProduct> open = kiv::util::make<Book>();
    struct Closer : PMEventListener {
        explicit Closer(kiv::util::Ptr<DTOProduct>& open) : open(open) {}
        void onBookChanged(DTOProduct* book) override {
            open = nullptr;
            receivedEvents += book ? "whole " : "none ";
        }
        kiv::util::Ptr<DTOProduct>& open;
    } one(open), two(open);
    receivedEvents.clear();
    PMEventController::EmitBookChanged(open.get());
    EXPECT_EQ(receivedEvents, "whole whole freed");
}

TEST(Events, AreLostWhileTheBusIsPaused) {
    struct Counter {
        int count = 0;
        void tick(int by) { count += by; }
    } counter;
    kiv::util::EventBus<Counter> bus;
    bus.add(&counter);
    bus.pause();
    bus.emit(&Counter::tick, 1);
    bus.resume();
    bus.emit(&Counter::tick, 2);
    EXPECT_EQ(counter.count, 2);
}

TEST(Events, OfTheTestLockAreLogged) {
    CapturedLog log;
    PMEventControllerUnitTest::EmitLockMutex();
    EXPECT_THAT(log.lines, ElementsAre("EmitLockMutex - Type QThread "));
}
