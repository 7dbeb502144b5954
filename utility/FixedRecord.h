#pragma once

#include <bit>
#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace kiv::util {

/// A record of a binary file in which everything has its fixed place. Numbers are little-endian; texts stand
/// in slots of 128 bytes and end at a zero byte, or where the slot does. The record must be as long as what
/// is read.
class FixedRecord {
public:
    static constexpr std::size_t slot = 128;

    explicit FixedRecord(std::string_view bytes) : bytes(bytes) {}

    std::string text(std::size_t at) const {
        std::string_view whole = bytes.substr(at, slot);
        return std::string(whole.substr(0, whole.find('\0')));
    }
    std::int32_t integer(std::size_t at) const {
        std::uint32_t value = 0;
        for (std::size_t i = 4; i-- > 0;) value = value << 8 | std::uint8_t(bytes[at + i]);
        return std::int32_t(value);
    }
    /// 0 for what is no number.
    float real(std::size_t at) const {
        float value = std::bit_cast<float>(integer(at));
        return std::isfinite(value) ? value : 0;
    }
    bool flag(std::size_t at) const { return bytes[at] != 0; }

    /// The records that follow one another; what is left of a cut one is ignored.
    static std::vector<FixedRecord> split(std::string_view bytes, std::size_t size) {
        std::vector<FixedRecord> records;
        for (; bytes.size() >= size; bytes.remove_prefix(size)) records.emplace_back(bytes.substr(0, size));
        return records;
    }

private:
    std::string_view bytes;
};

} // namespace kiv::util
