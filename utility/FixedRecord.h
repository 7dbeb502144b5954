#pragma once

#include <bit>
#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace kiv::util {

/// Reads a binary record in which every field has a fixed offset. Numbers are little-endian. Each text has
/// 128 bytes and ends at the first zero byte. The record must be long enough for all fields that are read.
class FixedRecord {
public:
    static constexpr std::size_t textSize = 128;

    explicit FixedRecord(std::string_view bytes) : bytes(bytes) {}

    std::string readText(std::size_t offset) const {
        std::string_view whole = bytes.substr(offset, textSize);
        return std::string(whole.substr(0, whole.find('\0')));
    }
    std::int32_t readInteger(std::size_t offset) const {
        std::uint32_t value = 0;
        for (std::size_t i = 4; i-- > 0;) value = value << 8 | std::uint8_t(bytes[offset + i]);
        return std::int32_t(value);
    }
    /// Returns a floating-point number, or 0 if the stored value is infinite or not a number.
    float readFloat(std::size_t offset) const {
        float value = std::bit_cast<float>(readInteger(offset));
        return std::isfinite(value) ? value : 0;
    }
    bool readBool(std::size_t offset) const { return bytes[offset] != 0; }

    /// Splits the bytes into records of the given size. An incomplete record at the end is ignored.
    static std::vector<FixedRecord> split(std::string_view bytes, std::size_t size) {
        std::vector<FixedRecord> records;
        for (; bytes.size() >= size; bytes.remove_prefix(size)) records.emplace_back(bytes.substr(0, size));
        return records;
    }

private:
    std::string_view bytes;
};

} // namespace kiv::util
