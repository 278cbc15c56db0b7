/*
 * Unpacks zip archives with minizip, either in one go, in small steps, or a single entry into
 * memory. Each call of ZipUnpacker::Next handles one entry or, once the entries are done, flushes
 * one written file; unpackZip just repeats it until it reports an end. A byte allowance shared by
 * all entries limits what an archive may put on the device.
 */
#include "localdata/ZipArchive.h"

#include <fcntl.h>
#include <minizip/unzip.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

namespace fs = std::filesystem;

// Compares whole path components: "a..b" passes, while "a/../b" is refused although it would end
// up inside.
bool staysInside(const std::string& name) {
    const fs::path path = name;
    return !path.empty() && path.is_relative() && std::ranges::find(path, fs::path("..")) == path.end();
}

// The upper 16 bits of the external attributes hold the Unix file mode.
static bool isLink(const unz_file_info64& entry) { return S_ISLNK(entry.external_fa >> 16); }

// Counts what is written: an entry may have more bytes than it claims. `left`: how many more may come.
static Unpacked copyEntry(unzFile zip, const fs::path& target, u64& left) {
    std::error_code failed;
    // For a name that ends in a slash the parent path is the folder itself, so folder entries are
    // finished after this. An existing folder isn't an error.
    fs::create_directories(target.parent_path(), failed);
    if (!target.has_filename()) return failed ? Unpacked::NotWritten : Unpacked::Whole;
    std::unique_ptr<FILE, int (*)(FILE*)> file(fopen(target.c_str(), "wb"), fclose);
    if (!file) return Unpacked::NotWritten;
    if (unzOpenCurrentFile(zip) != UNZ_OK) return Unpacked::Damaged;
    char block[10000];
    int length;
    while ((length = unzReadCurrentFile(zip, block, sizeof block)) > 0) {
        // Tested before the write, so no byte beyond the allowance reaches the file.
        if (u64(length) > left) return Unpacked::Damaged;
        left -= u64(length);
        if (fwrite(block, 1, length, file.get()) != size_t(length)) return Unpacked::NotWritten;
    }
    if (length < 0 || unzCloseCurrentFile(zip) != UNZ_OK) return Unpacked::Damaged;  // also checks the checksum
    if (fflush(file.get()) == 0) sync_file_range(fileno(file.get()), 0, 0, SYNC_FILE_RANGE_WRITE);  // doesn't wait
    // The pointer gives up the file first, so that the result of fclose can be checked without
    // closing it twice.
    return fclose(file.release()) == 0 ? Unpacked::Whole : Unpacked::NotWritten;
}

// An archive that can't be opened isn't reported here but by the first call of Next.
ZipUnpacker::ZipUnpacker(const std::string& archive, std::string folder)
    : m_zip(unzOpen64(archive.c_str())), m_folder(std::move(folder)) {
    unz_global_info64 directory;
    if (m_zip && unzGetGlobalInfo64(m_zip, &directory) == UNZ_OK) m_entries = directory.number_entry;
}

ZipUnpacker::~ZipUnpacker() {
    if (m_zip) unzClose(m_zip);
}

// Counts entries, not bytes: one of three gives 33. The lower bound of 1 avoids a division by zero
// for an empty archive.
int ZipUnpacker::GetPercent() const { return int(m_done * 100 / std::max<u64>(m_entries, 1)); }

std::optional<Unpacked> ZipUnpacker::Next() {
    if (!m_zip) return Unpacked::Damaged;
    const int found = m_done ? unzGoToNextFile(m_zip) : unzGoToFirstFile(m_zip);
    if (found == UNZ_END_OF_LIST_OF_FILE) return _flushNext();
    unz_file_info64 entry;
    char name[320];
    if (found != UNZ_OK || unzGetCurrentFileInfo64(m_zip, &entry, name, sizeof name, nullptr, 0, nullptr, 0) != UNZ_OK)
        return Unpacked::Damaged;
    // The length is tested first, because a name of 320 bytes or more doesn't fit with its
    // terminator and couldn't be read as a string. The claimed size is refused before anything is
    // written; copyEntry still counts the real bytes.
    if (entry.size_filename >= sizeof name || !staysInside(name) || isLink(entry) || entry.uncompressed_size > m_left)
        return Unpacked::Damaged;
    const fs::path target = fs::path(m_folder) / name;
    const Unpacked result = copyEntry(m_zip, target, m_left);
    ++m_done;
    if (target.has_filename()) m_written.push_back(target);
    return result == Unpacked::Whole ? std::nullopt : std::optional(result);
}

// Otherwise a phone that dies soon after keeps empty files, and a record that they are there.
std::optional<Unpacked> ZipUnpacker::_flushNext() {
    // One file per call, from the last to the first. An archive with two files and a folder takes
    // three calls to unpack and two to flush, and the sixth returns Whole.
    if (m_written.empty()) return Unpacked::Whole;
    const int file = open(m_written.back().c_str(), O_RDONLY | O_CLOEXEC);
    m_written.pop_back();
    const bool isFlushed = file >= 0 && fsync(file) == 0;
    if (file >= 0) close(file);
    return isFlushed ? std::nullopt : std::optional(Unpacked::NotWritten);
}

Unpacked unpackZip(const std::string& archive, const std::string& folder,
                   const std::function<void(int percent)>& progress) {
    ZipUnpacker unpacker(archive, folder);
    while (true) {
        if (const auto end = unpacker.Next()) return *end;
        if (progress) progress(unpacker.GetPercent());
    }
}

std::optional<std::string> readZipEntry(const std::string& archive, const std::string& name) {
    const std::unique_ptr<void, int (*)(unzFile)> zip(unzOpen64(archive.c_str()), unzClose);
    constexpr int MatchCase = 1;
    if (!zip || unzLocateFile(zip.get(), name.c_str(), MatchCase) != UNZ_OK) return {};
    if (unzOpenCurrentFile(zip.get()) != UNZ_OK) return {};
    std::string content;
    char block[10000];
    int length;
    while ((length = unzReadCurrentFile(zip.get(), block, sizeof block)) > 0) {
        content.append(block, length);
        // Checked after each block, so the content exceeds the limit by at most one block before
        // it is given up.
        if (content.size() > LargestPackage) return {};
    }
    // Closing compares the checksum, so damaged content isn't handed out. An empty entry gives an
    // empty string, not nullopt.
    if (length < 0 || unzCloseCurrentFile(zip.get()) != UNZ_OK) return {};
    return content;
}
