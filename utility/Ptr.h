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

/// The base class of all reference-counted objects. An object is deleted when its last `Ptr` is released. It
/// must be used on one thread only.
///
/// The reference count starts at 1, and `make` passes this first reference to a `Ptr`. A constructor can
/// therefore pass `this` to other objects. An object that is a member or a local variable keeps its first
/// reference, so it is never deleted by a `Ptr`.
class IPtr {
public:
    IPtr() = default;
    IPtr(const IPtr&) noexcept {}
    IPtr& operator=(const IPtr&) noexcept { return *this; }
    virtual ~IPtr() {
        if (!controlBlock) return;
        controlBlock->object = nullptr;
        controlBlock->removeReference();
    }

    static void operator delete(void* place) { ::operator delete(place); }

    void addRef() noexcept { ++refcount; }

    void release() {
        if (refcount-- != 1) return;
        // While the object is being deleted, references to it may be added and removed. The high count
        // prevents a second deletion.
        refcount = refcountDuringDestruction;
        if (controlBlock) controlBlock->object = nullptr;
        beforeReleased();
        delete this;
    }

protected:
    /// Called just before the object is deleted, while it is still complete.
    virtual void beforeReleased() {}
    /// Creates the memory for an object. Only used by `make`, and by classes that create their own objects
    /// and pass them to `adopt`.
    static void* operator new(std::size_t size) { return ::operator new(size); }

private:
    template <class T>
    friend class WeakPtr;
    template <class T, class... Args>
    friend Ptr<T> make(Args&&...);

    /// The data that an object shares with its weak pointers. It exists until the object and all these
    /// pointers are deleted.
    struct ControlBlock {
        IPtr* object;
        int referenceCount = 1;
        void removeReference() {
            if (--referenceCount == 0) delete this;
        }
    };

    static constexpr int refcountDuringDestruction = 1 << 30;
    int refcount = 1;
    ControlBlock* controlBlock = nullptr;
};

/// A smart pointer that holds a reference to an `IPtr` object, or null.
template <class T>
class Ptr {
public:
    Ptr() noexcept = default;
    Ptr(std::nullptr_t) noexcept {}
    Ptr(T* object) noexcept : pointer(object) {
        if (pointer) pointer->addRef();
    }
    Ptr(const Ptr& other) noexcept : Ptr(other.pointer) {}
    Ptr(Ptr&& other) noexcept : pointer(std::exchange(other.pointer, nullptr)) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ptr(const Ptr<U>& other)
    noexcept : Ptr(other.get()) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ptr(Ptr<U>&& other)
    noexcept : pointer(other.detach()) {}
    ~Ptr() {
        if (pointer) pointer->release();
    }
    /// Creates a `Ptr` for an object that was just created with `new`, and takes over its first reference.
    static Ptr adopt(T* newObject) noexcept {
        Ptr owner;
        owner.pointer = newObject;
        return owner;
    }

    /// Adds a reference to the new object before the old object is released, so `p = p->child` is safe.
    Ptr& operator=(Ptr other) noexcept {
        std::swap(pointer, other.pointer);
        return *this;
    }

    T* get() const noexcept { return pointer; }
    T* operator->() const noexcept { return pointer; }
    T& operator*() const noexcept { return *pointer; }
    explicit operator bool() const noexcept { return pointer != nullptr; }

    /// Returns the object and sets this pointer to null, without releasing the reference. The caller must
    /// release the reference.
    T* detach() noexcept { return std::exchange(pointer, nullptr); }

    template <class U>
    bool operator==(const Ptr<U>& other) const noexcept {
        return pointer == other.get();
    }
    bool operator==(const T* other) const noexcept { return pointer == other; }

private:
    T* pointer = nullptr;
};

/// A pointer that does not keep its object alive. `lock` returns null if the object was deleted. `T` may also
/// be an interface that `IPtr` objects implement. In this case, use `lockAsIPtr` to keep the object alive.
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
        if (!base->controlBlock)
            base->controlBlock =
                new IPtr::ControlBlock{base->refcount < IPtr::refcountDuringDestruction / 2 ? base : nullptr};
        controlBlock = base->controlBlock;
        ++controlBlock->referenceCount;
        target = object;
    }
    WeakPtr(const Ptr<T>& object) : WeakPtr(object.get()) {}
    WeakPtr(const WeakPtr& other) noexcept : controlBlock(other.controlBlock), target(other.target) {
        if (controlBlock) ++controlBlock->referenceCount;
    }
    WeakPtr(WeakPtr&& other) noexcept
        : controlBlock(std::exchange(other.controlBlock, nullptr)),
          target(std::exchange(other.target, nullptr)) {}
    ~WeakPtr() {
        if (controlBlock) controlBlock->removeReference();
    }
    WeakPtr& operator=(WeakPtr other) noexcept {
        std::swap(controlBlock, other.controlBlock);
        std::swap(target, other.target);
        return *this;
    }

    /// Returns the object, or null if it was deleted. Before a call that may delete the object, use `lock`
    /// instead.
    T* get() const noexcept { return controlBlock && controlBlock->object ? target : nullptr; }
    Ptr<T> lock() const noexcept { return get(); }
    /// Returns a reference that keeps the object alive while a function of its interface is called.
    Ptr<IPtr> lockAsIPtr() const noexcept { return controlBlock ? controlBlock->object : nullptr; }
    explicit operator bool() const noexcept { return get() != nullptr; }
    bool operator==(const T* other) const noexcept { return get() == other; }

private:
    IPtr::ControlBlock* controlBlock = nullptr;
    T* target = nullptr;
};

template <class T, class... Args>
Ptr<T> make(Args&&... args) {
    return Ptr<T>::adopt(new T(std::forward<Args>(args)...));
}

/// If no other `Ptr` refers to the object, deletes the object, sets the given `Ptr` to null and returns true.
/// Otherwise, returns false.
template <class T>
bool releaseIfUnused(Ptr<T>& object) {
    WeakPtr<T> others = object;
    object = nullptr;
    object = others.lock();
    return !object;
}

/// Removes each entry whose object is referenced only by this map.
template <class Map>
void eraseUnused(Map& objects) {
    for (auto entry = objects.begin(); entry != objects.end();)
        entry = releaseIfUnused(entry->second) ? objects.erase(entry) : std::next(entry);
}

/// Converts a pointer to another class. Returns null if the object is not an instance of that class.
template <class To, class From>
Ptr<To> cast(const Ptr<From>& object) {
    return dynamic_cast<To*>(object.get());
}

} // namespace kiv::util

template <class T>
struct std::hash<kiv::util::Ptr<T>> {
    std::size_t operator()(const kiv::util::Ptr<T>& p) const noexcept { return std::hash<T*>()(p.get()); }
};
