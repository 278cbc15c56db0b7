#include "engine/PictureHeader.h"

namespace engine {

static int bigEndian(std::string_view bytes) {
    int value = 0;
    for (const char byte : bytes) value = value << 8 | u8(byte);
    return value;
}

static int littleEndian(std::string_view bytes) {
    u32 value = 0;
    for (size_t i = bytes.size(); i-- > 0;) value = value << 8 | u8(bytes[i]);
    return int(value);
}

// Most pictures have their size in their first bytes, a JPEG in its first block that begins a frame.
Image readPictureHeader(std::string_view data) {
    constexpr std::string_view Png("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16), Jpeg("\xff\xd8", 2);
    const auto number = [&](size_t at, size_t bytes) { return bigEndian(data.substr(at, bytes)); };
    if (data.size() < 24) return {};
    if (data.starts_with(Png)) return {number(16, 4), number(20, 4), {}};
    if (data.starts_with("GIF8")) return {littleEndian(data.substr(6, 2)), littleEndian(data.substr(8, 2)), {}};
    if (data.starts_with("BM") && data.size() >= 26)  // a negative height: the rows begin at the top
        return {littleEndian(data.substr(18, 4)), int(std::abs(i64{littleEndian(data.substr(22, 4))})), {}};
    if (!data.starts_with(Jpeg)) return {};
    constexpr std::string_view NoFrames("\xc4\xc8\xcc");
    for (size_t block = 2; block + 9 <= data.size() && data[block] == '\xff';) {
        const u8 kind = u8(data[block + 1]);
        if (kind >= 0xc0 && kind < 0xd0 && NoFrames.find(char(kind)) == NoFrames.npos)
            return {number(block + 7, 2), number(block + 5, 2), {}};
        block += 2 + size_t(number(block + 2, 2));
    }
    return {};
}

}  // namespace engine
