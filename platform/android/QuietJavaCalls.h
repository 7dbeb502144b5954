#pragma once

namespace pagemoor {

/// Nobody who watches the calls to Java hears of those that are made while one of these lives. For what the
/// app does by itself, however a book goes.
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
