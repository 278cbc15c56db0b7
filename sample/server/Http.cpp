// Answers to browsers and stores over HTTP.
#include <filesystem>
#include <fstream>

#include "sample/server/Server.h"

namespace sample {

// The map is built on the first call, so even static initialisers of other source files can add
// pages, whatever order they run in.
std::map<std::string, Page>& sitePages() {
    static std::map<std::string, Page> all;
    return all;
}

// Returns the raw value, without decoding escapes. A missing name and an empty value both give "".
std::string parameter(const std::string& target, const std::string& name) {
    const std::string mark = name + "=";
    // Each pass starts at the '?' or an '&', so the name must match from its first letter:
    // "video=" isn't found within "?myvideo=1".
    for (size_t end = target.find('?'); end != std::string::npos; end = target.find('&', end + 1))
        if (target.compare(end + 1, mark.size(), mark) == 0) {
            const size_t value = end + 1 + mark.size();
            return target.substr(value, target.find('&', value) - value);
        }
    return "";
}

std::string Server::_videoFile(const std::string& name) const {
    // Without '/' and a leading '.', a name can't lead out of the folder. The unsigned char
    // matters, as isalnum is undefined for negative values.
    const bool isName = !name.empty() && name.size() < 64 && name[0] != '.' &&
                        std::ranges::all_of(name, [](unsigned char c) { return isalnum(c) || c == '.'; });
    return isName ? m_file.substr(0, m_file.rfind('/')) + "/videos/" + name : "";
}

// The layouts that players keep there, too, have longer names.
static bool isOfBattle(const std::filesystem::directory_entry& file) {
    constexpr size_t LongestName = 24;
    return file.path().filename().string().size() <= LongestName;
}

// Reports only link to the latest videos, so older ones are removed here.
static void removeOldVideos(const std::filesystem::path& folder) {
    constexpr size_t Most = 300;
    std::vector<std::filesystem::directory_entry> all;
    std::ranges::copy_if(std::filesystem::directory_iterator(folder), std::back_inserter(all), isOfBattle);
    if (all.size() <= Most) return;
    // Newest first, so everything from index Most on is the oldest.
    std::ranges::sort(all, std::greater(), [](const auto& video) { return video.last_write_time(); });
    for (size_t i = Most; i < all.size(); ++i) std::filesystem::remove(all[i]);
}

bool Server::keepVideo(const std::string& name, const std::string& bytes) const {
    const std::string path = _videoFile(name);
    if (path.empty()) return false;
    const std::string folder = path.substr(0, path.rfind('/'));
    std::filesystem::create_directories(folder);
    // Flushing before the test lets a failed write show in the result.
    const bool isKept = bool(std::ofstream(path, std::ios::binary) << bytes << std::flush);
    removeOldVideos(folder);
    return isKept;
}

// Takes the first file of a multipart form, whose first line is the border between its parts.
bool Server::_keepVideo(const std::string& form) const {
    const std::string mark = "filename=\"", border = form.substr(0, form.find("\r\n"));
    const size_t name = form.find(mark);
    if (name == std::string::npos || border.empty()) return false;
    // The line break before the closing border isn't part of the video. If the blank line is
    // missing, first is npos and so is last.
    const size_t first = form.find("\r\n\r\n", name), last = form.find("\r\n" + border, first);
    const size_t start = name + mark.size();
    if (last == std::string::npos) return false;
    return keepVideo(form.substr(start, form.find('"', start) - start), form.substr(first + 4, last - first - 4));
}

std::string Server::_httpBody(const std::string& target) {
    const std::string path = target.substr(0, target.find('?'));
    if (const auto scripted = pages.find(path); scripted != pages.end()) return scripted->second;
    // Drops one path segment per pass: "/offers/12" tries itself, "/offers/", then "/". The
    // longest match wins, and a page at "/" would hide the answers below.
    for (std::string name = path; !name.empty();
         name.resize(name.size() > 1 ? name.rfind('/', name.size() - 2) + 1 : 0))
        if (const auto page = sitePages().find(name); page != sitePages().end())  // "/offers/" stands for all in it
            return page->second(*this, target);
    if (target.starts_with("/videos")) {
        // A refused name gives an empty path, which fails to open and so yields an empty body.
        std::ifstream file(_videoFile(parameter(target, "video")), std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    if (target.starts_with("/events")) return "<Report><isOpen>0</isOpen></Report>";
    return "";
}

}  // namespace sample
