#pragma once

namespace pagemoor {

/// While an instance of this class exists, calls to Java are not reported to observers. It is used for calls
/// that do not depend on the open book.
class QuietJavaCalls {
public:
    QuietJavaCalls() { ++alive; }
    ~QuietJavaCalls() { --alive; }
    QuietJavaCalls(const QuietJavaCalls&) = delete;
    static bool any() { return alive > 0; }

private:
    inline static thread_local int alive = 0;
};

} // namespace pagemoor
