#include "utility/Ptr.h"

#include <gtest/gtest.h>

using namespace kiv::util;

namespace {

struct Shown : IPtr {
    explicit Shown(bool& gone) : gone(gone) {
        Ptr<Shown> handedOut = this;
        self = this;
    }
    ~Shown() override { gone = true; }
    bool& gone;
    WeakPtr<Shown> self;
};

} // namespace

TEST(CountedPointers, LetAConstructorHandOutItsObject) {
    bool gone = false;
    auto object = make<Shown>(gone);
    EXPECT_FALSE(gone);
    EXPECT_TRUE(object->self.lock());
    object = nullptr;
    EXPECT_TRUE(gone);

    gone = false;
    {
        Shown local(gone);
        Ptr<Shown> visitor = &local;
        visitor = nullptr;
        EXPECT_FALSE(gone);
    }
    EXPECT_TRUE(gone);
}
