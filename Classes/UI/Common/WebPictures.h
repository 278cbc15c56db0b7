#pragma once
#include "engine/Http.h"
#include "uitoolkit/D_Image.h"

// Pictures from addresses that a server names. Each is downloaded once, checked, and kept in a folder. If that fails,
// the picture stays empty, and is tried again when its screen draws it the next time.
class WebPictures : public engine::Ref {
  public:
    explicit WebPictures(std::string folder) : m_folder(std::move(folder)) {}
    void Show(D_Image* image, const std::string& url);
    void Fetch(const std::string& url);  // for later
    bool IsHere(const std::string& url) const;
    std::string PathOf(const std::string& url) const;  // "": the picture can't be stored

  private:
    void _fetchNext();
    void _arrived(engine::HttpResponse& response);

    std::string m_folder;
    std::vector<std::string> m_queue;  // addresses; the first is being downloaded
    std::set<std::string> m_gifs;      // addresses of pictures that aren't shown, and not fetched again
    // addresses by control; a reused control only waits for its newest picture
    std::map<engine::Ptr<D_Image>, std::string> m_waiting;
    bool m_isFetching = false;
};
