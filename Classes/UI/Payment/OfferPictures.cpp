/*
 * Shows a picture from the disk if it is there; otherwise empties the place, notes it in m_waiting
 * and queues the address. _fetchNext loads one address at a time, and _arrived stores the answer,
 * fills the places that wait for it and starts the next.
 */
#include "Classes/UI/Payment/OfferPictures.h"

#include <filesystem>

#include "engine/Files.h"
#include "uitoolkit/D_Image.h"

using engine::Files;

std::string OfferPictures::PathOf(const std::string& url) const {
    const size_t slash = url.rfind('/');
    const std::string name = slash == std::string::npos ? "" : url.substr(slash + 1);
    if (name.empty() || name == "." || name == "..") return "";
    return Files::instance()->getWritablePath() + m_folder + "/" + name;
}

void OfferPictures::Show(D_Image* image, const std::string& url) {
    if (!image) return;
    // Forgets what this place waited for, or an earlier picture arriving late would replace the
    // new one.
    m_waiting.erase(image);
    const std::string path = PathOf(url);
    if (!path.empty() && std::filesystem::exists(path)) return image->SetImage(path);
    image->ClearImage();
    if (path.empty()) return;
    m_waiting[image] = url;
    if (!std::ranges::count(m_queue, url)) m_queue.push_back(url);
    _fetchNext();
}

void OfferPictures::_fetchNext() {
    constexpr int Seconds = 3;
    if (m_isFetching || m_queue.empty()) return;
    m_isFetching = true;
    engine::HttpClient::instance()->setTimeoutForConnect(Seconds);
    engine::HttpClient::instance()->get(m_queue.front(), this, &OfferPictures::_arrived);
}

void OfferPictures::_arrived(engine::HttpResponse& response) {
    const std::string url = response.request->url, path = PathOf(url);
    m_isFetching = false;
    // Leaves the queue after a failure too, so one bad address can't hold up the others.
    std::erase(m_queue, url);
    std::error_code failure;
    // With an error code this doesn't throw.
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), failure);
    const bool isKept = response.succeeded && !response.body.empty() && Files::instance()->write(path, response.body);
    std::erase_if(m_waiting, [&](const auto& entry) {
        const auto& [image, awaited] = entry;
        if (awaited != url) return false;
        if (isKept) image->SetImage(path);
        return true;
    });
    _fetchNext();
}
