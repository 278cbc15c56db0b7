/*
 * Builds a folder of links to the content and replaces only the files that must differ. linkAll
 * makes the links, then change writes the port and the language into copies, so the content itself
 * stays untouched.
 */
#include "desktop/SamplePackage.h"

#include <algorithm>
#include <filesystem>

#include "desktop/TextFile.h"

namespace fs = std::filesystem;

static bool linkAll(const fs::path& folder, const fs::path& content) {
    std::error_code error;
    fs::create_directories(folder, error);
    // The first error stops further linking and is what gets returned. A name that already exists
    // in the folder is such an error.
    for (const fs::directory_entry& file : fs::directory_iterator(content, error))
        if (!error) fs::create_symlink(file.path(), folder / file.path().filename(), error);
    return !error;
}

// Puts a number in place of those that stand behind the mark. The new file takes the place of the link.
static bool change(const fs::path& file, std::string_view mark, int number) {
    std::string text = readFile(file);
    for (size_t at = 0; (at = text.find(mark, at)) != text.npos;) {
        at += mark.size();
        const auto begin = text.begin() + at;
        text.replace(begin, std::find_if_not(begin, text.end(), isdigit), std::to_string(number));
    }
    return writeFile(file, text);
}

bool hasLanguage(const std::string& content, int language) {
    // The space and the closing quote make the match exact: language 1 doesn't find Id="12".
    return readFile(content + "/font/lang.xml").find(" Id=\"" + std::to_string(language) + '"') != std::string::npos;
}

bool makePackage(const std::string& folder, const std::string& content, int port, int language) {
    const fs::path package = folder, fonts = package / "font";
    if (!linkAll(package, content)) return false;
    if (port)
        for (const char* name : {"config.xml", "service.json"})
            if (!change(package / name, "127.0.0.1:", port)) return false;
    if (!language) return true;
    // Removes just the link; otherwise linkAll would work inside the content's own folder.
    fs::remove(fonts);
    return linkAll(fonts, fs::path(content) / "font") && change(fonts / "lang.xml", "default=\"", language);
}
