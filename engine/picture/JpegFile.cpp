#include "engine/picture/FileFormats.h"

#include "utility/KIVException.h"

#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <memory>

#include <jpeglib.h>

namespace engine {

namespace {

struct Errors : jpeg_error_mgr {
    std::jmp_buf giveUp;
    char reason[JMSG_LENGTH_MAX];
};

/// Sets up error handling for the JPEG library. On errors, the library jumps to `giveUp` with `longjmp`.
/// Therefore no objects with destructors may be created after `setjmp`.
jpeg_error_mgr* setUpErrorHandling(Errors& errors) {
    jpeg_std_error(&errors);
    errors.error_exit = [](j_common_ptr jpeg) {
        auto& errors = static_cast<Errors&>(*jpeg->err);
        errors.format_message(jpeg, errors.reason);
        std::longjmp(errors.giveUp, 1);
    };
    errors.output_message = [](j_common_ptr) {};
    return &errors;
}

/// Converts CMYK pixels to RGBA. The CMYK values are inverted: 255 means no ink.
void convertFromCmyk(std::vector<std::uint8_t>& pixels) {
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        std::uint8_t* p = pixels.data() + i;
        for (int channel = 0; channel < 3; ++channel) p[channel] = std::uint8_t(p[channel] * p[3] / 255);
        p[3] = 255;
    }
}

struct Decompressor : jpeg_decompress_struct {
    Decompressor() : jpeg_decompress_struct() {}
    ~Decompressor() { jpeg_destroy_decompress(this); }
};

bool encode(const std::uint8_t* pixels, int width, int height, unsigned char*& file, unsigned long& size) {
    Errors errors;
    jpeg_compress_struct jpeg;
    jpeg.err = setUpErrorHandling(errors);
    if (setjmp(errors.giveUp)) {
        // `term_destination` updates the pointer `file`, because the buffer may have moved while it grew. The
        // caller deletes the buffer.
        if (file) jpeg.dest->term_destination(&jpeg);
        jpeg_destroy_compress(&jpeg);
        return false;
    }
    jpeg_create_compress(&jpeg);
    jpeg_mem_dest(&jpeg, &file, &size);
    jpeg.image_width = JDIMENSION(width);
    jpeg.image_height = JDIMENSION(height);
    jpeg.input_components = 4;
    jpeg.in_color_space = JCS_EXT_RGBX;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 90, TRUE);
    // Store colours at full resolution. Otherwise a painting would lose its colours when it is opened and
    // saved many times.
    jpeg.comp_info[0].h_samp_factor = jpeg.comp_info[0].v_samp_factor = 1;
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
        auto* row = const_cast<JSAMPROW>(pixels + std::size_t(jpeg.next_scanline) * width * 4);
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    return true;
}

} // namespace

std::string encodeJpeg(const std::vector<std::uint8_t>& pixels, int width, int height) try {
    unsigned char* file = nullptr;
    unsigned long size = 0;
    const bool done = encode(pixels.data(), width, height, file, size);
    const std::unique_ptr<unsigned char, decltype(&std::free)> held(file, std::free);
    return {reinterpret_cast<const char*>(file), done ? size : 0};
} catch (const std::bad_alloc&) {
    return {};
}

std::string readJpegColorProfile(std::string_view head, bool& isCmyk) {
    Errors errors;
    Decompressor jpeg;
    JOCTET* profile = nullptr;
    unsigned size = 0;
    jpeg.err = setUpErrorHandling(errors);
    if (setjmp(errors.giveUp)) return {};
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(head.data()), head.size());
    jpeg_save_markers(&jpeg, JPEG_APP0 + 2, 0xFFFF);
    jpeg_read_header(&jpeg, TRUE);
    isCmyk = jpeg.num_components == 4;
    jpeg_read_icc_profile(&jpeg, &profile, &size);
    const std::unique_ptr<JOCTET, decltype(&std::free)> held(profile, std::free);
    return {reinterpret_cast<const char*>(profile), size};
}

bool decodeJpeg(std::string_view bytes, PictureFile& picture) {
    if (!bytes.starts_with("\xFF\xD8\xFF")) return false;
    Errors errors;
    Decompressor jpeg;
    jpeg.err = setUpErrorHandling(errors);
    if (setjmp(errors.giveUp)) throw kiv::util::KIVException(errors.reason);
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    jpeg_read_header(&jpeg, TRUE);
    // An incomplete file has no end marker. The library would fill the missing part with grey.
    if (bytes.substr(bytes.size() - jpeg.src->bytes_in_buffer).find("\xFF\xD9") == bytes.npos)
        throw kiv::util::KIVException("the file is damaged");
    // If the image is reduced, the full-size image is never in memory.
    constexpr unsigned maxDivisor = 8;
    jpeg.scale_num = 1;
    jpeg.scale_denom = picture.setSizeInFile(jpeg.image_width, jpeg.image_height, maxDivisor);
    jpeg.out_color_space = jpeg.num_components == 4 ? JCS_CMYK : JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    std::size_t row = std::size_t(jpeg.output_width) * 4;
    picture.pixels.resize(row * jpeg.output_height);
    while (jpeg.output_scanline < jpeg.output_height) {
        JSAMPROW to = picture.pixels.data() + row * jpeg.output_scanline;
        jpeg_read_scanlines(&jpeg, &to, 1);
    }
    if (jpeg.num_components == 4) convertFromCmyk(picture.pixels);
    return true;
}

} // namespace engine
