/*
 * Tests unpacking zip archives, both whole ones and ones whose names, sizes or bytes were altered.
 * Each archive is written to a file and unpacked into one inner folder, so anything that escapes
 * would appear beside that folder.
 */
#include "localdata/ZipArchive.h"

#include <sys/stat.h>

#include <filesystem>

#include "tests/support/Package.h"
#include "tests/support/Zip.h"

namespace fs = std::filesystem;

namespace {

struct Zips : testing::Test {
    Zips() { fs::create_directory(folder.path() + "in"); }
    Unpacked unpack(const std::string& archive) {
        folder.write("a.zip", archive);
        return unpackZip(folder.path() + "a.zip", folder.path() + "in");
    }
    TestFolder folder;
};

}  // namespace

TEST_F(Zips, KeepTheirEntriesInTheFolder) {
    EXPECT_EQ(unpack(zipOf({{"a.txt", "1"}, {"b/c/d.txt", "2"}, {"e/", ""}})), Unpacked::Whole);
    EXPECT_EQ(folder.read("in/b/c/d.txt"), "2");
    const std::string outside = folder.path() + "absolute.txt";
    // The second name goes down into b and then up twice, so looking only at how a name begins
    // isn't enough.
    for (const std::string& name : {std::string("../up.txt"), std::string("b/../../up.txt"), outside}) {
        EXPECT_EQ(unpack(zipOf({{name, "x"}})), Unpacked::Damaged) << name;
    }
    EXPECT_EQ(unpack(zipOf({{"link", "/etc"}}, S_IFLNK | 0777)), Unpacked::Damaged);
    EXPECT_FALSE(fs::exists(outside) || fs::exists(folder.path() + "up.txt") || fs::exists(folder.path() + "in/link"));
}

TEST_F(Zips, DamageIsNoticed) {
    std::string archive = zipOf({{"a.txt", std::string(1000, 'a') + "end"}});
    EXPECT_EQ(unpack(archive.substr(0, archive.size() / 2)), Unpacked::Damaged);
    EXPECT_EQ(unpack("no archive"), Unpacked::Damaged);
    // The archive's directory claims an impossible size: 4 bytes at offset 24 of the file's entry.
    const size_t entry = archive.find("PK\x01\x02");
    std::string swollen = archive;
    // Little-endian, this is 4,294,967,294, one below the value that moves the size to an extra
    // field.
    swollen.replace(entry + 24, 4, "\xfe\xff\xff\xff");
    EXPECT_EQ(unpack(swollen), Unpacked::Damaged);
    archive[archive.find("a.txt") + 8] ^= 0x55;
    EXPECT_EQ(unpack(archive), Unpacked::Damaged);
}

// The second file's size brings the sum of all sizes back to a small number.
TEST_F(Zips, SizesNeverOverflow) {
    std::string archive = zipOf({{"a.txt", "one"}, {"b.txt", "two"}});
    const size_t entry = archive.rfind("PK\x01\x02"), end = archive.rfind("PK\x05\x06");
    // The fields are changed from the back to the front and the insertion comes last, so the
    // offsets found above stay right. The 12 bytes are a 4-byte header and an 8-byte size.
    archive[end + 12] = char(archive[end + 12] + 12);  // the directory becomes longer
    archive.replace(entry + 24, 4, 4, '\xff');         // the size stands in a field of its own
    archive[entry + 30] = 12;
    // The size becomes 2^64 - 1. Added to the 3 bytes of the first file, it wraps round to 2,
    // which would pass a check of the sum alone.
    archive.insert(entry + 46 + strlen("b.txt"), std::string("\x01\0\x08\0", 4) + std::string(8, '\xff'));
    EXPECT_EQ(unpack(archive), Unpacked::Damaged);
    EXPECT_EQ(folder.read("in/b.txt"), "");
}
