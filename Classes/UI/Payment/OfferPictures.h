#pragma once
#include "engine/Http.h"
#include "uitoolkit/D_Image.h"

// Pictures that the operators name by their addresses: each is fetched once, and kept in a folder of its own. One that
// can't be had leaves its place empty, and is tried again when the screen draws it the next time.
class OfferPictures : public engine::Ref {
  public:
    explicit OfferPictures(std::string folder) : m_folder(std::move(folder)) {}
    void Show(D_Image* image, const std::string& url);
    std::string PathOf(const std::string& url) const;  // "": it can't be kept

  private:
    void _fetchNext();
    void _arrived(engine::HttpResponse& response);

    std::string m_folder;
    std::vector<std::string> m_queue;                       // the first one is on its way
    std::map<engine::Ptr<D_Image>, std::string> m_waiting;  // a reused place waits for its newest picture alone
    bool m_isFetching = false;
};
