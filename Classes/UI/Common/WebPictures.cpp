#include "Classes/UI/Common/WebPictures.h"

#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "engine/Files.h"
#include "engine/PictureHeader.h"
#include "uitoolkit/D_Image.h"

using engine::Files;

// A file of some hundred bytes can claim a size that takes all memory to decode.
static bool isSmallEnough(const std::string& data) {
    constexpr int Longest = 4096;  // points of a side
    const engine::Image header = engine::readPictureHeader(data);
    return std::min(header.width, header.height) > 0 && std::max(header.width, header.height) <= Longest;
}

// The address's last part names the file, so that a picture is found again under another host.
std::string WebPictures::PathOf(const std::string& url) const {
    constexpr size_t Longest = 200;  // of a file's name; while it is written, some letters are added
    const size_t slash = url.rfind('/');
    const std::string name = slash == std::string::npos ? "" : url.substr(slash + 1);
    if (name.empty() || name == "." || name == "..") return "";
    return GetWritablePath() + m_folder + "/" + (name.size() > Longest ? CMD5::MDString(url) : name);
}

bool WebPictures::IsHere(const std::string& url) const {
    const std::string path = PathOf(url);
    if (path.empty() || !Files::instance()->exists(path)) return false;
    return engine::TextureCache::instance()->held(path) || isSmallEnough(Files::instance()->read(path).value_or(""));
}

void WebPictures::Show(D_Image* image, const std::string& url) {
    if (!image) return;
    m_waiting.erase(image);
    if (IsHere(url)) return image->SetImage(PathOf(url));
    image->ClearImage();
    if (PathOf(url).empty()) return;
    m_waiting[image] = url;
    Fetch(url);
}

void WebPictures::Fetch(const std::string& url) {
    if (PathOf(url).empty()) return;
    if (!std::ranges::count(m_queue, url)) m_queue.push_back(url);
    _fetchNext();
}

void WebPictures::_fetchNext() {
    constexpr int Seconds = 3;
    if (m_isFetching || m_queue.empty()) return;
    m_isFetching = true;
    engine::HttpClient::instance()->setTimeoutForConnect(Seconds);
    engine::HttpClient::instance()->get(m_queue.front(), this, &WebPictures::_arrived);
}

// Some networks answer with a page of their own, which must not be kept in the picture's place.
void WebPictures::_arrived(engine::HttpResponse& response) {
    const std::string url = response.request->url, path = PathOf(url), &body = response.body;
    m_isFetching = false;
    std::erase(m_queue, url);
    CreateFolder(m_folder);
    const bool isPicture = response.succeeded && isSmallEnough(body) && engine::Image().read(body.data(), body.size());
    const bool isKept = isPicture && Files::instance()->write(path, body);
    std::erase_if(m_waiting, [&](const auto& entry) {
        const auto& [image, awaited] = entry;
        if (awaited != url) return false;
        if (isKept) image->SetImage(path);
        return true;
    });
    _fetchNext();
}
