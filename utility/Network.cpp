#include "utility/Network.h"

#include "utility/KIVException.h"
#include "utility/Numbers.h"
#include "utility/StringUtil.h"

namespace kiv::network {

namespace {

constexpr std::int64_t numberLength = 20;
constexpr int maxWaits = 20;

[[noreturn]] void throwReadError() { throw util::KIVException("Cant read socket!"); }

} // namespace

Ip::Ip(std::string_view dotted) : address(0) {
    auto parts = util::StringUtil::Split(dotted, '.');
    if (parts.size() != 4) return;
    for (const std::string& part : parts) address = address * 256 + std::uint32_t(util::toInt(part));
}

std::string Ip::toString() const {
    return util::StringUtil("{0}.{1}.{2}.{3}").add(get1()).add(get2()).add(get3()).add(get4()).stdString();
}

std::string ISocket::read(std::int64_t length) {
    if (length <= 0) return {};
    if (length > maxReadLength) throwReadError();
    std::string bytes(std::size_t(length), '\0');
    std::int64_t received = 0;
    for (int waits = 0; received < length;) {
        std::int64_t count = receive(bytes.data() + received, length - received);
        if (count < 0 || (count == 0 && waits == maxWaits)) {
            if (received > 0) throwReadError();
            return {};
        }
        if (count == 0) {
            wait(2000);
            ++waits;
        }
        received += count;
    }
    return bytes;
}

std::string ISocket::readDigits() {
    std::string digits = read(numberLength);
    if (digits.empty()) throwReadError();
    return digits;
}

int ISocket::readInt() { return util::toInt(readDigits()); }
std::int64_t ISocket::readLongLong() { return util::toInt64(readDigits()); }

void ISocket::writeLongLong(std::int64_t number) {
    std::string digits = std::to_string(number);
    digits.resize(numberLength);
    writeStr(digits);
}

Ptr<ISocketFactory>& SocketFactory::getFactory() {
    static Ptr<ISocketFactory> factory;
    return factory;
}

Ptr<ISocketServerFactory>& SocketServerFactory::getFactory() {
    static Ptr<ISocketServerFactory> factory;
    return factory;
}

void SocketServer::start() {
    running = true;
    thread = thread::ThreadFactory::Create(this);
    if (thread) thread->start();
}

void SocketServer::stop() {
    if (running.exchange(false)) {
        if (auto socket = SocketFactory::Create()) {
            socket->connect("127.0.0.1", port, 1000);
            socket->close();
        }
    }
    if (!thread) return;
    thread->wait(10000);
    thread = nullptr;
}

} // namespace kiv::network
