#pragma once
#include <fstream>
#include <iterator>

#include "engine/Std.h"

inline std::string readFile(const std::string& path) {  // "" if there is no such file
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator(file), {}};
}

// Writes the whole file or nothing.
inline bool writeFile(const std::string& path, const std::string& text) {
    const std::string beside = path + ".new";
    std::ofstream file(beside, std::ios::binary);
    file << text;
    file.close();
    return file && rename(beside.c_str(), path.c_str()) == 0;
}
