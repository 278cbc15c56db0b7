#include "Classes/UI/Common/WebPictures.h"

#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/PictureHeader.h"
#include "uitoolkit/D_Image.h"

using engine::Files;

static constexpr size_t MostBytes = 2 << 20;

// A file of some hundred bytes can claim a size that takes all memory to decode, and a JPEG can bring its pixels in so
// many passes that it takes minutes.
static bool isHarmless(const std::string& data) {
    constexpr int Longest = 4096, MostPasses = 100;  // Longest: points of a side
    constexpr std::string_view Jpeg = "\xff\xd8", Pass = "\xff\xda";
    const engine::Image header = engine::readPictureHeader(data);
    if (std::min(header.width, header.height) <= 0 || std::max(header.width, header.height) > Longest) return false;
    int passes = 0;
    for (size_t at = 0; data.starts_with(Jpeg) && (at = data.find(Pass, at)) != data.npos; at += Pass.size()) ++passes;
    return passes <= MostPasses && data.size() <= MostBytes;
}

// The address's last part names the file, so that a picture is found again under another host.
std::string WebPictures::PathOf(const std::string& url) const {
    constexpr size_t Longest = 200;  // of a file's name; while it is written, some letters are added
    const size_t slash = url.rfind('/');
    const std::string name = slash == std::string::npos ? "" : url.substr(slash + 1);
    if (name.empty() || name == "." || name == ".." || m_gifs.contains(url)) return "";
    return GetWritablePath() + m_folder + "/" + (name.size() > Longest ? CMD5::MDString(url) : name);
}

bool WebPictures::IsHere(const std::string& url) const {
    const std::string path = PathOf(url);
    if (path.empty() || !Files::instance()->exists(path)) return false;
    return engine::TextureCache::instance()->held(path) || isHarmless(Files::instance()->read(path).value_or(""));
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
    if (m_isFetching || m_queue.empty()) return;
    m_isFetching = true;
    const auto request = engine::Ptr<engine::HttpRequest>::take(new engine::HttpRequest);
    request->url = m_queue.front();
    request->mostBytes = MostBytes;
    request->timeouts = {.connect = 3, .read = 20};  // the other pictures wait for it
    request->target = this;
    request->done = [this](engine::HttpResponse& response) { _arrived(response); };
    engine::HttpClient::instance()->send(request);
}

// Some networks answer with a page of their own, which must not be kept in the picture's place.
void WebPictures::_arrived(engine::HttpResponse& response) {
    const std::string url = response.request->url, path = PathOf(url), &body = response.body;
    m_isFetching = false;
    std::erase(m_queue, url);
    CreateFolder(m_folder);
    const bool isPicture = response.succeeded && isHarmless(body) && engine::Image().read(body.data(), body.size());
    const bool isKept = isPicture && Files::instance()->write(path, body);
    if (body.starts_with("GIF8")) {
        engine::log("GIFs from the web aren't shown: %s", engine::WithoutQuery(url).c_str());
        m_gifs.insert(url);
    }
    std::erase_if(m_waiting, [&](const auto& entry) {
        const auto& [image, awaited] = entry;
        if (awaited != url) return false;
        if (isKept) image->SetImage(path);
        return true;
    });
    _fetchNext();
}
