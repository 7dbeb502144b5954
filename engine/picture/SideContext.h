#pragma once

namespace engine {

/// A GL context for a thread that does not draw. What it brings to the card is there for the window's context
/// too.
class SideContext {
public:
    /// A context that others can share with.
    struct Home {
        void *display = nullptr, *context = nullptr;
    };
    /// The one in which the calling thread draws; none where the system keeps it to itself, or has no card.
    static Home here();

    /// From now on, the calling thread works in it. One without a home does nothing.
    explicit SideContext(Home home);
    /// On the same thread.
    ~SideContext();
    SideContext(const SideContext&) = delete;
    SideContext& operator=(const SideContext&) = delete;

    /// Whether it could be made.
    bool isThere() const { return context; }
    /// Waits until the card has everything, and lets go of the texture that was brought last.
    void finish() const;

private:
    void *display, *context = nullptr;
};

} // namespace engine
