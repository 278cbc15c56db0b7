#pragma once
#include "engine/Std.h"

enum class Unpacked { Whole, Damaged, NotWritten };

// Unpacks an archive into a folder that exists. Entries can't leave the folder, and links are refused.
Unpacked unpackZip(const std::string& archive, const std::string& folder,
                   const std::function<void(int percent)>& progress = {});

// Unpacks an archive some entries at a time, for work beside the game.
class ZipUnpacker {
  public:
    ZipUnpacker(const std::string& archive, std::string folder);
    ~ZipUnpacker();
    std::optional<Unpacked> Next();  // unpacks one more entry; nullopt: more entries follow
    int GetPercent() const;

  private:
    void* m_zip;
    std::string m_folder;
    u64 m_entries = 0, m_done = 0, m_bytes = 0;
};

// nullopt: the archive is damaged, or lacks the entry.
std::optional<std::string> readZipEntry(const std::string& archive, const std::string& name);
bool staysInside(const std::string& name);  // true if the entry can't leave the folder into which it is unpacked
