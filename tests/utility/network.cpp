#include "utility/Network.h"
#include "utility/KIVException.h"

#include <gmock/gmock.h>

using namespace kiv::network;

namespace {

/// A socket that returns the bytes that were sent to it. It returns at most 3 bytes at a time, and none
/// during the first `pauses` calls.
struct EchoSocket : ISocket {
    std::string bytes;
    int pauses = 0, waitCount = 0;
    bool isOpen = true;
    void send(const char* from, std::int64_t count) override { bytes.append(from, std::size_t(count)); }
    void close() override { isOpen = false; }
    void connect(const std::string&, int, int) override {}
    std::int64_t receive(char* buffer, std::int64_t count) override {
        if (pauses-- > 0) return 0;
        if (bytes.empty()) return -1;
        count = std::min<std::int64_t>({count, 3, std::int64_t(bytes.size())});
        bytes.copy(buffer, std::size_t(count));
        bytes.erase(0, std::size_t(count));
        return count;
    }
    void wait(int) override { ++waitCount; }
};

} // namespace

TEST(IpAddresses, ConvertToAndFromTexts) {
    Ip ip("192.168.1.20"), mask(255, 255, 255, 0);
    EXPECT_EQ(ip, Ip(192, 168, 1, 20));
    EXPECT_EQ(ip.getFirst(mask).toString(), "192.168.1.1");
    EXPECT_EQ(ip.getLast(mask).toString(), "192.168.1.254");
    EXPECT_EQ(Ip("1.2.3.300"), Ip(1, 2, 4, 44));
    for (const char* none : {"", "1.2.3", "1.2.3.4.5"}) EXPECT_EQ(Ip(none), Ip(0)) << none;
}

TEST(Sockets, SendNumbersAsText) {
    auto socket = kiv::util::make<EchoSocket>();
    socket->writeInt(-5);
    EXPECT_EQ(socket->bytes, std::string("-5") + std::string(18, '\0'));
    socket->writeLongLong(9000000000);
    socket->pauses = 20;
    EXPECT_EQ(socket->readInt(), -5);
    EXPECT_EQ(socket->readLongLong(), 9000000000);
}

TEST(Sockets, FailAfterTooManyAttempts) {
    auto socket = kiv::util::make<EchoSocket>();
    EXPECT_EQ(socket->read(5), "");
    EXPECT_THROW(socket->readInt(), kiv::util::KIVException);
    EXPECT_THROW(socket->read(std::int64_t(1) << 60), kiv::util::KIVException);
    socket->writeStr("abc");
    EXPECT_THROW(socket->read(5), kiv::util::KIVException);
    socket->writeStr("abc");
    socket->pauses = 21;
    EXPECT_EQ(socket->read(3), "");
    EXPECT_EQ(socket->waitCount, 20);
}
