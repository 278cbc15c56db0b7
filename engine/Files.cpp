/*
 * Turns the game's file names into paths, reads whole files and replaces them in one step. Reading
 * goes through fullPath(), which asks the disk anew at each call, whereas write() puts relative
 * names straight into the writable folder. Folders are stored with a final slash, because paths
 * are made by plain joining. Each method that changes a folder also raises m_changes, by which
 * callers can notice that a path they remember may be outdated.
 */
#include "engine/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "engine/Log.h"

namespace fs = std::filesystem;

namespace engine {

static constexpr std::string_view Unfinished = ".unsaved";

static std::string asFolder(std::string path) {
    if (!path.empty() && path.back() != '/') path += '/';
    return path;
}

Files* Files::instance() {
    static auto* files = new Files;
    return files;
}

void Files::setPackage(const std::string& folder) {
    m_package = asFolder(folder);
    ++m_changes;
}

// Removes files that an interrupted write has left.
static void removeUnfinished(const std::string& folder) {
    std::error_code ignored;
    // Collected first and removed afterwards, so that the folders don't change while they are
    // walked.
    std::vector<fs::path> unfinished;
    for (fs::recursive_directory_iterator file(folder, ignored), end; file != end; file.increment(ignored))
        if (file->path().extension() == Unfinished) unfinished.push_back(file->path());
    for (const fs::path& file : unfinished) fs::remove(file, ignored);
}

void Files::setWritable(const std::string& folder) {
    m_writable = asFolder(folder);
    ++m_changes;
    // Must not run during a write(), whose unfinished file would be removed too.
    removeUnfinished(m_writable);
}

bool Files::isExpansionFileValid() const {
    std::error_code ignored;
    return fs::is_directory(m_package, ignored);
}

std::string Files::fullPath(const std::string& name) const {
    if (name.starts_with('/')) return name;
    std::error_code ignored;
    for (const std::string& folder : m_inFront)
        if (fs::exists(folder + name, ignored)) return folder + name;
    if (!fs::exists(m_package + name, ignored) && fs::exists(m_writable + name, ignored)) return m_writable + name;
    return m_package + name;
}

std::string Files::packagePath(const std::string& name) const {
    return name.starts_with('/') ? name : m_package + name;
}

void Files::addSearchPath(const std::string& folder) {
    m_inFront.insert(m_inFront.begin(), asFolder(folder));
    ++m_changes;
}

void Files::removeSearchPath(const std::string& folder) {
    // Removes the folder wherever it stands in the list, even if it was added twice.
    std::erase(m_inFront, asFolder(folder));
    ++m_changes;
}

bool Files::exists(const std::string& name) const {
    std::error_code ignored;
    return fs::is_regular_file(fullPath(name), ignored);
}

std::optional<std::string> Files::read(const std::string& name) const {
    const std::string path = fullPath(name);
    std::unique_ptr<FILE, int (*)(FILE*)> file(fopen(path.c_str(), "rb"), fclose);
    struct stat about {};
    // Opening a folder for reading can succeed, so the kind of file is checked as well.
    if (!file || fstat(fileno(file.get()), &about) != 0 || !S_ISREG(about.st_mode)) {
        const bool isOwn = !m_writable.empty() && path.starts_with(m_writable);  // the file may not exist yet
        if (m_notify && !isOwn) log("missing file: %s", name.c_str());
        return {};
    }
    std::string data(size_t(about.st_size), '\0');
    // The file may have shrunk since its size was asked; the count of bytes read decides.
    data.resize(fread(data.data(), 1, data.size(), file.get()));
    if (ferror(file.get())) return {};
    return data;
}

static bool writeAll(int file, std::string_view data) {
    while (!data.empty()) {
        ssize_t written = ::write(file, data.data(), data.size());
        if (written < 0) return false;
        // The system may take only part of the data; the rest goes in the next turn.
        data.remove_prefix(written);
    }
    return fsync(file) == 0;
}

bool Files::write(const std::string& path, std::string_view data) const {
    std::string target = path.starts_with('/') ? path : m_writable + path;
    // The new file lies in the target's folder, since rename() can't cross file systems.
    std::string beside = (target + ".XXXXXX").append(Unfinished);
    int file = mkostemps(beside.data(), int(Unfinished.size()), O_CLOEXEC);
    if (file < 0) return false;
    bool written = writeAll(file, data);
    // The file is closed even after a failed write, but renamed only if all went well; until then
    // the target keeps its old content.
    written = ::close(file) == 0 && written && rename(beside.c_str(), target.c_str()) == 0;
    if (!written) unlink(beside.c_str());
    return written;
}

}  // namespace engine
