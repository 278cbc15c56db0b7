// Reads a whole file, for tests that read the game's sources.
#pragma once
#include <filesystem>
#include <fstream>

inline std::string contentOf(const std::filesystem::path& file) {
    std::ifstream in(file);
    return {std::istreambuf_iterator<char>(in), {}};
}
