#include "desktop/SamplePackage.h"

#include <filesystem>
#include <regex>

#include "desktop/TextFile.h"

namespace fs = std::filesystem;

static bool linkAll(const fs::path& folder, const fs::path& content) {
    std::error_code error;
    fs::create_directories(folder, error);
    for (const fs::directory_entry& file : fs::directory_iterator(content, error))
        if (!error) fs::create_symlink(file.path(), folder / file.path().filename(), error);
    return !error;
}

// The new file takes the place of the link.
static bool change(const fs::path& file, const char* pattern, const std::string& text) {
    return writeFile(file, std::regex_replace(readFile(file), std::regex(pattern), text));
}

bool makePackage(const std::string& folder, const std::string& content, int port, int language) {
    const fs::path package = folder, fonts = package / "font";
    if (!linkAll(package, content)) return false;
    if (port)
        for (const char* name : {"config.xml", "service.json"})
            if (!change(package / name, ":17000", ":" + std::to_string(port))) return false;
    if (!language) return true;
    fs::remove(fonts);
    return linkAll(fonts, fs::path(content) / "font") &&
           change(fonts / "lang.xml", "default=\"\\d+\"", "default=\"" + std::to_string(language) + '"');
}
