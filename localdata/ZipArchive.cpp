#include "localdata/ZipArchive.h"

#include <minizip/unzip.h>
#include <sys/stat.h>

#include <filesystem>

namespace fs = std::filesystem;

static constexpr u64 largestPackage = u64(1) << 30;  // unpacked, all entries together

static bool staysInside(const fs::path& name) {
    return !name.empty() && name.is_relative() && std::ranges::find(name, fs::path("..")) == name.end();
}

static bool isLink(const unz_file_info64& entry) { return S_ISLNK(entry.external_fa >> 16); }

static Unpacked copyEntry(unzFile zip, const fs::path& target) {
    std::error_code failed;
    fs::create_directories(target.parent_path(), failed);
    if (!target.has_filename()) return failed ? Unpacked::NotWritten : Unpacked::Whole;
    std::unique_ptr<FILE, int (*)(FILE*)> file(fopen(target.c_str(), "wb"), fclose);
    if (!file) return Unpacked::NotWritten;
    if (unzOpenCurrentFile(zip) != UNZ_OK) return Unpacked::Damaged;
    char block[10000];
    int length;
    while ((length = unzReadCurrentFile(zip, block, sizeof block)) > 0)
        if (fwrite(block, 1, length, file.get()) != size_t(length)) return Unpacked::NotWritten;
    if (length < 0 || unzCloseCurrentFile(zip) != UNZ_OK) return Unpacked::Damaged;  // the checksum, too
    return fclose(file.release()) == 0 ? Unpacked::Whole : Unpacked::NotWritten;
}

Unpacked unpackZip(const std::string& archive, const std::string& folder) {
    const std::unique_ptr<void, int (*)(unzFile)> zip(unzOpen64(archive.c_str()), unzClose);
    if (!zip) return Unpacked::Damaged;
    u64 total = 0;
    int found = unzGoToFirstFile(zip.get());
    for (; found == UNZ_OK; found = unzGoToNextFile(zip.get())) {
        unz_file_info64 entry;
        char name[320];
        if (unzGetCurrentFileInfo64(zip.get(), &entry, name, sizeof name, nullptr, 0, nullptr, 0) != UNZ_OK)
            return Unpacked::Damaged;
        total += entry.uncompressed_size;
        if (entry.size_filename >= sizeof name || !staysInside(name) || isLink(entry) || total > largestPackage)
            return Unpacked::Damaged;
        const Unpacked result = copyEntry(zip.get(), fs::path(folder) / name);
        if (result != Unpacked::Whole) return result;
    }
    return found == UNZ_END_OF_LIST_OF_FILE ? Unpacked::Whole : Unpacked::Damaged;
}
