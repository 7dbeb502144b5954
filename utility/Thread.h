#pragma once

#include "utility/Ptr.h"

#include <utility>

namespace kiv::thread {

using util::Ptr;

/// A task that can run on a thread.
class IRunnable : public util::IPtr {
public:
    virtual void run() = 0;
};

class IThread : public util::IPtr {
public:
    explicit IThread(Ptr<IRunnable> task) : task(std::move(task)) {}
    virtual void start() = 0;
    /// Waits until the thread has ended, but not longer than `time` milliseconds.
    virtual void wait(int time) = 0;
    void run() { task->run(); }

private:
    Ptr<IRunnable> task;
};

class IThreadFactory : public util::IPtr {
public:
    virtual Ptr<IThread> create(Ptr<IRunnable> task) = 0;
};

/// Creates threads with the factory that was registered at the start of the program.
class ThreadFactory {
public:
    static void Registry(Ptr<IThreadFactory> factory) { getFactory() = std::move(factory); }
    /// Returns null if no factory is registered.
    static Ptr<IThread> Create(Ptr<IRunnable> task) {
        return getFactory() ? getFactory()->create(std::move(task)) : nullptr;
    }

private:
    static Ptr<IThreadFactory>& getFactory() {
        static Ptr<IThreadFactory> factory;
        return factory;
    }
};

} // namespace kiv::thread

/// A placeholder for a thread, which never runs its task. This is sufficient for the app, because only a
/// `SocketServer` uses `ThreadFactory`. A program that starts a `SocketServer` must register another factory.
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
