/*
 * Compresses a file with zlib in blocks of up to 81,920 bytes and unpacks it again. Each packed
 * block follows its own length, a u32 in the device's byte order, which tells the unpacker how
 * much to read next.
 */
#include "localdata/PackedBlocks.h"

#include <zlib.h>

// zlib's bound for 81,920 bytes is 81,958, so even a block that can't shrink fits.
static constexpr size_t BlockSize = 81'920, MostOfBlock = 102'400;
// Limit for the unpacked file, because a few bytes can stand for a whole block.
static constexpr size_t Largest = 16 << 20;

bool PackBlocks(FILE* plain, FILE* packed) {
    std::vector<Bytef> block(BlockSize), result(MostOfBlock);
    while (const size_t size = fread(block.data(), 1, BlockSize, plain)) {
        uLongf length = MostOfBlock;
        if (compress2(result.data(), &length, block.data(), size, Z_BEST_COMPRESSION) != Z_OK) return false;
        const u32 written = static_cast<u32>(length);
        if (fwrite(&written, sizeof written, 1, packed) != 1) return false;
        if (fwrite(result.data(), 1, written, packed) != written) return false;
    }
    return !ferror(plain) && fflush(packed) == 0;
}

bool UnpackBlocks(FILE* packed, FILE* plain) {
    std::vector<Bytef> block(MostOfBlock), result(MostOfBlock);
    u32 length;
    size_t all = 0;
    // Counted in bytes: the end of the file gives 0, but a length cut off after 1 to 3 bytes
    // fails.
    while (const size_t read = fread(&length, 1, sizeof length, packed)) {
        uLongf size = MostOfBlock;
        if (read != sizeof length || length > MostOfBlock) return false;
        if (fread(block.data(), 1, length, packed) != length) return false;
        if (uncompress(result.data(), &size, block.data(), length) != Z_OK) return false;
        if ((all += size) > Largest || fwrite(result.data(), 1, size, plain) != size) return false;
    }
    return fflush(plain) == 0;
}
