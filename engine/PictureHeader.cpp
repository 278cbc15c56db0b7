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

// Most pictures have their size in their first bytes, a JPEG in its first block that begins a frame. A GIF has none
// that holds: its frames may be far larger than its screen.
Image readPictureHeader(std::string_view data) {
    constexpr std::string_view Png("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16), Jpeg("\xff\xd8", 2);
    const auto number = [&](size_t at, size_t bytes) { return bigEndian(data.substr(at, bytes)); };
    if (data.size() < 24) return {};
    if (data.starts_with(Png)) return {number(16, 4), number(20, 4), {}};
    if (data.starts_with("BM") && data.size() >= 26)  // a negative height: the rows begin at the top
        return {littleEndian(data.substr(18, 4)), int(std::abs(i64{littleEndian(data.substr(22, 4))})), {}};
    if (!data.starts_with(Jpeg)) return {};
    constexpr std::string_view NoFrames("\xc4\xc8\xcc");
    constexpr u8 Filler = 0xff, Bare = 0x01, FirstRestart = 0xd0, LastRestart = 0xd7;  // without a length
    for (size_t block = 2; block + 9 <= data.size() && data[block] == '\xff';) {
        const u8 kind = u8(data[block + 1]);
        if (!kind) return {};  // the decoder looks for the next block in whatever follows
        if (kind >= 0xc0 && kind < 0xd0 && NoFrames.find(char(kind)) == NoFrames.npos)
            return {number(block + 7, 2), number(block + 5, 2), {}};
        const bool isBare = kind == Bare || (kind >= FirstRestart && kind <= LastRestart);
        block += kind == Filler ? 1 : isBare ? 2 : 2 + size_t(number(block + 2, 2));
    }
    return {};
}

bool isCutOff(std::string_view data) {
    constexpr size_t Head = 8, Frame = 12;  // a chunk's length, kind and checksum
    if (!data.starts_with("\x89PNG")) return false;
    for (size_t chunk = Head; chunk + Frame <= data.size(); chunk += Frame + u32(bigEndian(data.substr(chunk, 4))))
        if (data.substr(chunk + 4, 4) == "IEND") return false;
    return true;
}

}  // namespace engine
