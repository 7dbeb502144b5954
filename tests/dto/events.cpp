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

std::string heard;

struct Listener : PMEventListener {
    explicit Listener(
        char name, std::function<void()> then = [] {})
        : name(name), then(std::move(then)) {}
    void onZoomingBegan() override {
        heard += name;
        then();
    }
    char name;
    std::function<void()> then;
};

std::string emitted() {
    heard.clear();
    PMEventController::EmitZoomingBegan();
    return heard;
}

} // namespace

TEST(Events, ReachListenersFromTheLastToTheFirst) {
    Listener a('a'), b('b'), c('c');
    EXPECT_EQ(emitted(), "cba");
    PMEventController::Registry(&b);
    EXPECT_EQ(emitted(), "bcba");
    PMEventController::Unregistry(&b);
    EXPECT_EQ(emitted(), "bca");
}

TEST(Events, ListenersMayComeAndGoMeanwhile) {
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
    EXPECT_EQ(emitted(), "lnlff");
    EXPECT_EQ(emitted(), "nlf");
}

TEST(Events, KeepTheirRecordAlive) {
    struct Book : DTOProduct {
        ~Book() override { heard += "freed"; }
    };
    kiv::util::Ptr<DTOProduct> open = kiv::util::make<Book>();
    struct Closer : PMEventListener {
        explicit Closer(kiv::util::Ptr<DTOProduct>& open) : open(open) {}
        void onBookChanged(DTOProduct* book) override {
            open = nullptr;
            heard += book ? "whole " : "none ";
        }
        kiv::util::Ptr<DTOProduct>& open;
    } one(open), two(open);
    heard.clear();
    PMEventController::EmitBookChanged(open.get());
    EXPECT_EQ(heard, "whole whole freed");
}

TEST(Events, APausedBusDropsThem) {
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

TEST(Events, TheTestLockIsLogged) {
    CapturedLog log;
    PMEventControllerUnitTest::EmitLockMutex();
    EXPECT_THAT(log.lines, ElementsAre("EmitLockMutex - Type QThread "));
}
