#pragma once

namespace pagemoor {

/// While an instance of this class exists, calls to Java are not reported to observers. It is used for calls
/// that do not depend on the open book.
class UnobservedJavaCalls {
public:
    UnobservedJavaCalls() { ++instanceCount; }
    ~UnobservedJavaCalls() { --instanceCount; }
    UnobservedJavaCalls(const UnobservedJavaCalls&) = delete;
    static bool hasInstance() { return instanceCount > 0; }

private:
    inline static thread_local int instanceCount = 0;
};

} // namespace pagemoor
