#pragma once

#include <concepts>
#include <cstddef>
#include <functional>
#include <iterator>
#include <utility>

namespace kiv::util {

template <class T>
class Ptr;
template <class T>
class WeakPtr;

/// Base of every counted object. The last `Ptr` that lets go deletes it. One thread only.
///
/// The count starts at 1, held by whoever makes the object until `make` hands it on. So a constructor may
/// give `this` to others, and objects that are members or locals are never deleted by a `Ptr` to them.
class IPtr {
public:
    IPtr() = default;
    IPtr(const IPtr&) noexcept {}
    IPtr& operator=(const IPtr&) noexcept { return *this; }
    virtual ~IPtr() {
        if (!anchor) return;
        anchor->object = nullptr;
        anchor->drop();
    }

    static void operator delete(void* place) { ::operator delete(place); }

    void addRef() noexcept { ++refcount; }

    void release() {
        if (refcount-- != 1) return;
        // References taken and dropped while the object dies must not kill it a second time.
        refcount = dying;
        if (anchor) anchor->object = nullptr;
        beforeReleased();
        delete this;
    }

protected:
    /// Runs while the object is still whole, just before it is deleted.
    virtual void beforeReleased() {}
    /// Only for `make`, and for classes that make their own objects and `adopt` them.
    static void* operator new(std::size_t size) { return ::operator new(size); }

private:
    template <class T>
    friend class WeakPtr;
    template <class T, class... Args>
    friend Ptr<T> make(Args&&...);

    /// Outlives the object for as long as a weak pointer asks for it.
    struct Anchor {
        IPtr* object;
        int holders = 1;
        void drop() {
            if (--holders == 0) delete this;
        }
    };

    static constexpr int dying = 1 << 30;
    int refcount = 1;
    Anchor* anchor = nullptr;
};

/// Holds one reference to a counted object, or nothing.
template <class T>
class Ptr {
public:
    Ptr() noexcept = default;
    Ptr(std::nullptr_t) noexcept {}
    Ptr(T* object) noexcept : held(object) {
        if (held) held->addRef();
    }
    Ptr(const Ptr& other) noexcept : Ptr(other.held) {}
    Ptr(Ptr&& other) noexcept : held(std::exchange(other.held, nullptr)) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ptr(const Ptr<U>& other)
    noexcept : Ptr(other.get()) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ptr(Ptr<U>&& other)
    noexcept : held(other.detach()) {}
    ~Ptr() {
        if (held) held->release();
    }
    /// Takes over the first reference of an object fresh from `new`.
    static Ptr adopt(T* made) noexcept {
        Ptr owner;
        owner.held = made;
        return owner;
    }

    /// The new object is taken before the old one goes, so `p = p->child` is safe.
    Ptr& operator=(Ptr other) noexcept {
        std::swap(held, other.held);
        return *this;
    }

    T* get() const noexcept { return held; }
    T* operator->() const noexcept { return held; }
    T& operator*() const noexcept { return *held; }
    explicit operator bool() const noexcept { return held != nullptr; }

    /// Hands the reference over to the caller.
    T* detach() noexcept { return std::exchange(held, nullptr); }

    template <class U>
    bool operator==(const Ptr<U>& other) const noexcept {
        return held == other.get();
    }
    bool operator==(const T* other) const noexcept { return held == other; }

private:
    T* held = nullptr;
};

/// Knows an object without keeping it: `lock` answers null once it is gone. `T` may be an interface that
/// counted objects implement; it is then held by `hold`.
template <class T>
class WeakPtr {
public:
    WeakPtr() noexcept = default;
    WeakPtr(std::nullptr_t) noexcept {}
    WeakPtr(T* object) {
        IPtr* base;
        if constexpr (std::convertible_to<T*, IPtr*>)
            base = object;
        else
            base = dynamic_cast<IPtr*>(object);
        if (!base) return;
        if (!base->anchor) base->anchor = new IPtr::Anchor{base->refcount < IPtr::dying / 2 ? base : nullptr};
        anchor = base->anchor;
        ++anchor->holders;
        target = object;
    }
    WeakPtr(const Ptr<T>& object) : WeakPtr(object.get()) {}
    WeakPtr(const WeakPtr& other) noexcept : anchor(other.anchor), target(other.target) {
        if (anchor) ++anchor->holders;
    }
    WeakPtr(WeakPtr&& other) noexcept
        : anchor(std::exchange(other.anchor, nullptr)), target(std::exchange(other.target, nullptr)) {}
    ~WeakPtr() {
        if (anchor) anchor->drop();
    }
    WeakPtr& operator=(WeakPtr other) noexcept {
        std::swap(anchor, other.anchor);
        std::swap(target, other.target);
        return *this;
    }

    /// The object, or null when it is gone. Good for a look; `lock` it before calling what may remove it.
    T* get() const noexcept { return anchor && anchor->object ? target : nullptr; }
    Ptr<T> lock() const noexcept { return get(); }
    /// Keeps the object alive while something is called on its interface.
    Ptr<IPtr> hold() const noexcept { return anchor ? anchor->object : nullptr; }
    explicit operator bool() const noexcept { return get() != nullptr; }
    bool operator==(const T* other) const noexcept { return get() == other; }

private:
    IPtr::Anchor* anchor = nullptr;
    T* target = nullptr;
};

template <class T, class... Args>
Ptr<T> make(Args&&... args) {
    return Ptr<T>::adopt(new T(std::forward<Args>(args)...));
}

/// Lets go of an object that nobody else holds. Answers whether it did.
template <class T>
bool dropIfUnused(Ptr<T>& object) {
    WeakPtr<T> others = object;
    object = nullptr;
    object = others.lock();
    return !object;
}

/// The same for every object of a map, with its entry.
template <class Map>
void eraseUnused(Map& objects) {
    for (auto entry = objects.begin(); entry != objects.end();)
        entry = dropIfUnused(entry->second) ? objects.erase(entry) : std::next(entry);
}

/// The same object as another class, or null when it is none.
template <class To, class From>
Ptr<To> cast(const Ptr<From>& object) {
    return dynamic_cast<To*>(object.get());
}

} // namespace kiv::util

template <class T>
struct std::hash<kiv::util::Ptr<T>> {
    std::size_t operator()(const kiv::util::Ptr<T>& p) const noexcept { return std::hash<T*>()(p.get()); }
};
