#pragma once
#include "engine/Std.h"

enum class Unpacked { Whole, Damaged, NotWritten };
constexpr u64 LargestPackage = u64(1) << 30;  // bytes of all entries together, unpacked

// Unpacks an archive into a folder that exists. Entries can't leave the folder, and links are refused.
Unpacked unpackZip(const std::string& archive, const std::string& folder,
                   const std::function<void(int percent)>& progress = {});

// Unpacks an archive step by step, for work beside the game: entry by entry, then the files are flushed to the device.
class ZipUnpacker {
  public:
    ZipUnpacker(const std::string& archive, std::string folder);
    ~ZipUnpacker();
    std::optional<Unpacked> Next();  // nullopt: more steps follow
    int GetPercent() const;

  private:
    std::optional<Unpacked> _flushNext();

    void* m_zip;
    std::string m_folder;
    u64 m_entries = 0, m_done = 0;
    u64 m_left = LargestPackage;         // bytes that the next entries may have
    std::vector<std::string> m_written;  // files that aren't flushed yet
};

// nullopt: the archive is damaged, or lacks the entry.
std::optional<std::string> readZipEntry(const std::string& archive, const std::string& name);
bool staysInside(const std::string& name);  // true if the entry can't leave the folder into which it is unpacked
