#include "utility/Ptr.h"

#include <gtest/gtest.h>

using namespace kiv::util;

namespace {

struct SelfReferencingObject : IPtr {
    explicit SelfReferencingObject(bool& gone) : deleted(gone) {
        Ptr<SelfReferencingObject> handedOut = this;
        self = this;
    }
    ~SelfReferencingObject() override { deleted = true; }
    bool& deleted;
    WeakPtr<SelfReferencingObject> self;
};

} // namespace

TEST(ReferenceCountedPointers, CanBeCreatedInTheConstructorOfTheirObject) {
    bool gone = false;
    auto object = make<SelfReferencingObject>(gone);
    EXPECT_FALSE(gone);
    EXPECT_TRUE(object->self.lock());
    object = nullptr;
    EXPECT_TRUE(gone);

    gone = false;
    {
        SelfReferencingObject local(gone);
        Ptr<SelfReferencingObject> visitor = &local;
        visitor = nullptr;
        EXPECT_FALSE(gone);
    }
    EXPECT_TRUE(gone);
}
