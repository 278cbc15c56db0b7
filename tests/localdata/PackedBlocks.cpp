/*
 * Tests packing a file into blocks and unpacking it again. Temporary files hold each input and
 * output, and every case goes through the same three helpers.
 */
#include "localdata/PackedBlocks.h"

#include <gtest/gtest.h>

namespace {

using File = std::unique_ptr<FILE, int (*)(FILE*)>;

File fileOf(const std::string& content) {
    File file(tmpfile(), fclose);
    fwrite(content.data(), 1, content.size(), file.get());
    rewind(file.get());
    return file;
}

std::string contentOf(FILE* file) {
    // The current position serves as the length, so the file must still stand at the end of what
    // was written. Right after a rewind it would count as empty.
    std::string content(size_t(ftell(file)), 0);
    rewind(file);
    content.resize(fread(content.data(), 1, content.size(), file));
    return content;
}

std::string packed(const std::string& plain) {
    const File result = fileOf("");
    EXPECT_TRUE(PackBlocks(fileOf(plain).get(), result.get()));
    return contentOf(result.get());
}

}  // namespace

// Videos of battles come from other players, so they may be damaged or made to fill the disk.
TEST(PackedBlocks, ComeBackAsTheyWereAndNeverFillTheDisk) {
    std::string plain(200'000, 0);
    for (size_t i = 0; i < plain.size(); ++i) plain[i] = char(i * i >> 7);
    const File back = fileOf("");
    EXPECT_TRUE(UnpackBlocks(fileOf(packed(plain)).get(), back.get()));
    EXPECT_TRUE(contentOf(back.get()) == plain);

    const std::string block = packed(std::string(80'000, 0));
    std::string bomb;
    // Each block unpacks to 80,000 bytes, so 2000 of them would give 160,000,000. Unpacking has to
    // fail with no more than 16 MiB (16,777,216 bytes) written.
    for (int i = 0; i < 2000; ++i) bomb += block;
    ASSERT_LT(bomb.size(), 1u << 20);
    const File filled = fileOf("");
    EXPECT_FALSE(UnpackBlocks(fileOf(bomb).get(), filled.get()));
    EXPECT_LE(ftell(filled.get()), 16 << 20);
    EXPECT_FALSE(UnpackBlocks(fileOf(packed(plain).substr(0, 1000)).get(), back.get())) << "cut short";
}
