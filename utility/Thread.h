#pragma once

#include "utility/Ptr.h"

#include <utility>

namespace kiv::thread {

using util::Ptr;

/// Work that a thread can do.
class IRunnable : public util::IPtr {
public:
    virtual void run() = 0;
};

class IThread : public util::IPtr {
public:
    explicit IThread(Ptr<IRunnable> task) : task(std::move(task)) {}
    virtual void start() = 0;
    /// At most this many milliseconds.
    virtual void wait(int time) = 0;
    void run() { task->run(); }

private:
    Ptr<IRunnable> task;
};

class IThreadFactory : public util::IPtr {
public:
    virtual Ptr<IThread> create(Ptr<IRunnable> task) = 0;
};

/// Where threads come from: whoever starts the program decides.
class ThreadFactory {
public:
    static void Registry(Ptr<IThreadFactory> factory) { registered() = std::move(factory); }
    /// Null as long as there is no factory.
    static Ptr<IThread> Create(Ptr<IRunnable> task) {
        return registered() ? registered()->create(std::move(task)) : nullptr;
    }

private:
    static Ptr<IThreadFactory>& registered() {
        static Ptr<IThreadFactory> factory;
        return factory;
    }
};

} // namespace kiv::thread

/// Never runs its task: the records and the screen belong to one thread.
class CPPThread : public kiv::thread::IThread {
public:
    using IThread::IThread;
    void start() override {}
    void wait(int) override {}
};

class CPPThreadFactory : public kiv::thread::IThreadFactory {
public:
    kiv::util::Ptr<kiv::thread::IThread> create(kiv::util::Ptr<kiv::thread::IRunnable> task) override {
        return kiv::util::make<CPPThread>(std::move(task));
    }
};
