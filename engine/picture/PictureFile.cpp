#include "engine/picture/PictureFile.h"

#include "engine/picture/CompressedImage.h"
#include "engine/picture/FileFormats.h"
#include "engine/picture/Image.h"
#include "utility/KIVException.h"

#include <algorithm>

namespace engine {

namespace {

using Pixels = std::vector<std::uint8_t>;

/// Reduces an image to half its width and height. Each new pixel is the average of up to four pixels.
/// Transparent pixels do not influence the colour.
Pixels reduceToHalf(const Pixels& from, std::size_t width, std::size_t height) {
    Pixels half;
    half.reserve((width + 1) / 2 * ((height + 1) / 2) * 4);
    for (std::size_t y = 0; y < height; y += 2)
        for (std::size_t x = 0; x < width; x += 2) {
            unsigned sum[4] = {}, count = 0;
            for (std::size_t v = y; v < std::min(y + 2, height); ++v)
                for (std::size_t u = x; u < std::min(x + 2, width); ++u, ++count) {
                    const std::uint8_t* p = from.data() + (v * width + u) * 4;
                    for (int channel = 0; channel < 3; ++channel) sum[channel] += p[channel] * p[3];
                    sum[3] += p[3];
                }
            for (int channel = 0; channel < 3; ++channel)
                half.push_back(std::uint8_t(sum[3] ? sum[channel] / sum[3] : 0));
            half.push_back(std::uint8_t(sum[3] / count));
        }
    return half;
}

} // namespace

std::uint32_t readBigEndianNumber(std::string_view bytes, std::size_t offset) {
    std::uint32_t value = 0;
    for (std::size_t i = offset; i < std::min(offset + 4, bytes.size()); ++i)
        value = value << 8 | std::uint8_t(bytes[i]);
    return value;
}

unsigned PictureFile::readOrientation(std::string_view head) {
    constexpr unsigned upright = 1, orientation = 274;
    constexpr std::string_view mark("Exif\0\0", 6);
    const std::size_t at = head.starts_with("\xFF\xD8") ? head.find(mark) : head.npos;
    if (at == head.npos) return upright;
    // The block with this mark (Exif) has the format of a TIFF file. The orientation is one of its tags.
    const std::string_view tiff = head.substr(at + mark.size());
    auto readNumber = [&](std::size_t offset, std::size_t size) {
        std::uint32_t value = 0;
        for (std::size_t i = 0; i < size && offset + i < tiff.size(); ++i)
            value |= std::uint32_t(std::uint8_t(tiff[offset + i]))
                     << 8 * (tiff.starts_with('I') ? i : size - 1 - i);
        return value;
    };
    const std::size_t directory = readNumber(4, 4), tags = directory + 2;
    for (std::size_t tag = tags, end = tags + 12 * readNumber(directory, 2); tag < end; tag += 12)
        if (readNumber(tag, 2) == orientation) return readNumber(tag + 8, 2);
    return upright;
}

bool PictureFile::needsColorConversion(std::string_view head) {
    bool isCmyk = false;
    const bool isJpeg = head.starts_with("\xFF\xD8");
    const std::string profile = isJpeg ? readJpegColorProfile(head, isCmyk) : readPngColorProfile(head);
    // The profile begins with a table of tags, each with a name, a position and a size of 4 bytes. The tag
    // "rXYZ" describes pure red. Its bytes 8 to 11 contain the X coordinate of this colour in units of
    // 1/65536. The X coordinate is 0.436 for sRGB, 0.515 for Display P3, and 0.610 for Adobe RGB.
    const std::size_t tag = profile.find("rXYZ");
    if (isCmyk || tag == profile.npos) return isCmyk;
    return readBigEndianNumber(profile, readBigEndianNumber(profile, tag + 4) + 8) > 0.475 * 65536;
}

PictureFile PictureFile::decode(std::string_view bytes) try {
    const auto unpacked = decompress(bytes);
    if (unpacked) bytes = *unpacked;
    PictureFile file;
    if (!decodePng(bytes, file) && !decodeJpeg(bytes, file) && !decodeTiff(bytes, file) &&
        !decodePvr(bytes, file))
        return {"the file contains no PNG, JPEG, TIFF or PVR image. Save the image as .png or .jpg"};
    // The number of pixels shows whether the image must still be reduced. The width does not, because an
    // image can be 1 pixel wide.
    if (file.pixels.size() / 4 > std::size_t(file.width) * std::size_t(file.height))
        file.pixels =
            reduceToHalf(file.pixels, std::size_t(file.widthInFile), std::size_t(file.heightInFile));
    return file;
} catch (const std::bad_alloc&) {
    return {"there is not enough memory"};
} catch (const kiv::util::KIVException& problem) {
    return {problem.what()};
}

unsigned PictureFile::setSizeInFile(std::uint64_t newWidth, std::uint64_t newHeight, unsigned maxDivisor) {
    if (newWidth == 0 || newHeight == 0) throw kiv::util::KIVException("the file is damaged");
    std::uint64_t divisor = 1;
    auto isTooLarge = [&] {
        return std::max(newWidth, newHeight) > Image::maxSide * divisor ||
               newWidth * newHeight > Image::maxPixelCount * divisor * divisor;
    };
    while (isTooLarge() && divisor < maxDivisor) divisor *= 2;
    if (isTooLarge()) throw kiv::util::KIVException("the image is too large");
    widthInFile = int(newWidth);
    heightInFile = int(newHeight);
    width = int((newWidth + divisor - 1) / divisor);
    height = int((newHeight + divisor - 1) / divisor);
    return unsigned(divisor);
}

} // namespace engine
