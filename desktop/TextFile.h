#pragma once
#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iterator>

#include "engine/Std.h"

inline std::string readFile(const std::string& path) {  // "" if there is no such file
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator(file), {}};
}

// The name under which a file that can't be read is kept: the next one takes its place, and somebody may still mend it.
inline std::string asideOf(const std::string& path) {
    std::string aside = path + ".damaged";
    for (int i = 2; std::filesystem::exists(aside); ++i) aside = path + ".damaged" + std::to_string(i);
    return aside;
}

// Writes the whole file or nothing. Only its owner can read it, as it may hold receipts.
inline bool writeFile(const std::string& path, const std::string& text) {
    const std::string beside = path + ".new";
    unlink(beside.c_str());
    close(open(beside.c_str(), O_CREAT | O_EXCL | O_CLOEXEC, 0600));
    std::ofstream file(beside, std::ios::binary);
    file << text;
    file.close();
    return file && rename(beside.c_str(), path.c_str()) == 0;
}
