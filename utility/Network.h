#pragma once

#include "utility/Thread.h"

#include <atomic>
#include <cstdint>
#include <string>
#include <string_view>

namespace kiv::network {

using util::Ptr;

/// An IPv4 address.
class Ip {
public:
    /// Parses an address such as "192.168.1.20". If the text does not have four parts, the address is 0.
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
    /// Returns the first host address in the network of this address. `mask` is the subnet mask.
    Ip getFirst(Ip mask) const { return Ip((address & mask.address) + 1); }
    /// Returns the last host address in the network of this address. `mask` is the subnet mask.
    Ip getLast(Ip mask) const { return Ip((address | ~mask.address) - 1); }
    bool operator==(const Ip&) const = default;

private:
    std::uint32_t address;
};

/// A connection that transfers texts. A number is sent as decimal digits, followed by zero bytes up to a
/// length of 20 bytes.
class ISocket : public util::IPtr {
public:
    static constexpr std::int64_t maxReadLength = 64 << 20;

    virtual void send(const char* bytes, std::int64_t count) = 0;
    virtual void close() = 0;
    virtual void connect(const std::string& address, int port, int timeOut) = 0;
    /// Returns the number of received bytes. Returns 0 if no data has arrived yet, and a negative number if
    /// the connection is closed.
    virtual std::int64_t receive(char* buffer, std::int64_t count) = 0;
    /// Called by `read` if no data has arrived yet. Waits before `read` tries again.
    virtual void wait(int milliseconds) = 0;

    /// Reads exactly `length` bytes. Returns an empty text if no data arrives. Throws `KIVException` if the
    /// connection fails after the first bytes, or if `length` is greater than `maxReadLength`.
    std::string read(std::int64_t length);
    /// Reads a number. Throws `KIVException` if no data arrives.
    int readInt();
    std::int64_t readLongLong();
    void writeInt(int number) { writeLongLong(number); }
    void writeLongLong(std::int64_t number);
    void writeStr(std::string_view text) { send(text.data(), std::int64_t(text.size())); }

protected:
    void beforeReleased() override { close(); }

private:
    std::string readDigits();
};

class ISocketFactory : public util::IPtr {
public:
    virtual Ptr<ISocket> create() = 0;
};

class SocketFactory {
public:
    static void Registry(Ptr<ISocketFactory> factory) { getFactory() = std::move(factory); }
    /// Returns null if no factory is registered.
    static Ptr<ISocket> Create() { return getFactory() ? getFactory()->create() : nullptr; }

private:
    static Ptr<ISocketFactory>& getFactory();
};

class ISocketListener : public util::IPtr {
public:
    virtual void onNewConnection(Ptr<ISocket> socket) = 0;
};

/// Accepts connections on its own thread. A derived class implements `run`, which must accept connections as
/// long as `isRunning` returns true. The server is not deleted before `stop` is called, because its thread
/// holds a reference to it.
class SocketServer : public thread::IRunnable {
public:
    SocketServer(int port, Ptr<ISocketListener> listener) : port(port), listener(std::move(listener)) {}

    void start();
    /// Stops the server. This function connects to the server's own port once, because `run` may be waiting
    /// for a connection.
    void stop();

protected:
    void beforeReleased() override { stop(); }
    bool isRunning() const { return running; }
    void onNewConnection(Ptr<ISocket> socket) { listener->onNewConnection(std::move(socket)); }

private:
    int port;
    std::atomic<bool> running = false;
    Ptr<ISocketListener> listener;
    Ptr<thread::IThread> thread;
};

class ISocketServerFactory : public util::IPtr {
public:
    virtual Ptr<SocketServer> create(int port, Ptr<ISocketListener> listener) = 0;
};

class SocketServerFactory {
public:
    static void Registry(Ptr<ISocketServerFactory> factory) { getFactory() = std::move(factory); }
    static Ptr<SocketServer> Create(int port, Ptr<ISocketListener> listener) {
        return getFactory() ? getFactory()->create(port, std::move(listener)) : nullptr;
    }

private:
    static Ptr<ISocketServerFactory>& getFactory();
};

} // namespace kiv::network
