#pragma once

#include "utility/Thread.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace kiv::network {

using util::Ptr;

/// An IPv4 address.
class Ip {
public:
    /// "192.168.1.20"; 0 when there are not four parts.
    explicit Ip(std::string_view dotted);
    explicit Ip(std::uint32_t address) : address(address) {}
    Ip(std::uint8_t a, std::uint8_t b, std::uint8_t c, std::uint8_t d)
        : address(std::uint32_t(a) << 24 | b << 16 | c << 8 | d) {}

    std::uint32_t getAddress() const { return address; }
    std::uint8_t get1() const { return std::uint8_t(address >> 24); }
    std::uint8_t get2() const { return std::uint8_t(address >> 16); }
    std::uint8_t get3() const { return std::uint8_t(address >> 8); }
    std::uint8_t get4() const { return std::uint8_t(address); }
    std::string toString() const;
    /// The first and the last host of the network that the mask names.
    Ip getFirst(Ip mask) const { return Ip((address & mask.address) + 1); }
    Ip getLast(Ip mask) const { return Ip((address | ~mask.address) - 1); }
    bool operator==(const Ip&) const = default;

private:
    std::uint32_t address;
};

/// A connection that speaks in texts. Numbers travel as their digits, filled up with zero bytes to 20.
class ISocket : public util::IPtr {
public:
    static constexpr std::int64_t mostBytes = 64 << 20;

    virtual void send(const char* bytes, std::int64_t count) = 0;
    virtual void close() = 0;
    virtual void connect(const std::string& address, int port, int timeOut) = 0;
    /// How many bytes came: 0 when there are none yet, negative when there will be none.
    virtual std::int64_t receive(char* buffer, std::int64_t count) = 0;
    virtual void wait(int milliseconds) = 0;

    /// Exactly `length` bytes; empty when none came, and `KIVException` when the connection broke off after
    /// some, or when there would be more than anybody honest sends.
    std::string read(std::int64_t length);
    /// These throw when nothing comes.
    int readInt();
    std::int64_t readLongLong();
    void writeInt(int number) { writeLongLong(number); }
    void writeLongLong(std::int64_t number);
    void writeStr(std::string_view text) { send(text.data(), std::int64_t(text.size())); }

protected:
    void beforeReleased() override { close(); }

private:
    std::string readNumber();
};

class ISocketFactory : public util::IPtr {
public:
    virtual Ptr<ISocket> create() = 0;
};

class SocketFactory {
public:
    static void Registry(Ptr<ISocketFactory> factory) { registered() = std::move(factory); }
    /// Null as long as there is no factory.
    static Ptr<ISocket> Create() { return registered() ? registered()->create() : nullptr; }

private:
    static Ptr<ISocketFactory>& registered();
};

class ISocketListener : public util::IPtr {
public:
    virtual void onNewConnection(Ptr<ISocket> socket) = 0;
};

/// Waits for connections on a thread of its own, which keeps it until `stop`; `run` does the waiting while
/// `isRunning`.
class SocketServer : public thread::IRunnable {
public:
    SocketServer(int port, Ptr<ISocketListener> listener) : port(port), listener(std::move(listener)) {}

    void start();
    /// Connects once to itself, so that the waiting ends.
    void stop();

protected:
    void beforeReleased() override { stop(); }
    bool isRunning() const { return running; }
    void onNewConnection(Ptr<ISocket> socket) { listener->onNewConnection(std::move(socket)); }

private:
    int port;
    bool running = false;
    Ptr<ISocketListener> listener;
    Ptr<thread::IThread> thread;
};

class ISocketServerFactory : public util::IPtr {
public:
    virtual Ptr<SocketServer> create(int port, Ptr<ISocketListener> listener) = 0;
};

class SocketServerFactory {
public:
    static void Registry(Ptr<ISocketServerFactory> factory) { registered() = std::move(factory); }
    static Ptr<SocketServer> Create(int port, Ptr<ISocketListener> listener) {
        return registered() ? registered()->create(port, std::move(listener)) : nullptr;
    }

private:
    static Ptr<ISocketServerFactory>& registered();
};

} // namespace kiv::network
