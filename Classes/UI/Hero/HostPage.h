// The pages of screens that host others, such as the hall of heroes and the hero's screen. A page registers itself in
// its own file:
//   static const HostPage s_page(Refresh_Artifact, HeroArtifactSubFrame::m_pThis, {.hasNews = canForge});
// The type of the place tells the host. A host hides the buttons of places without a page.
#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

class Hero;

struct PageTraits {
    std::function<bool()> hasNews{};               // true: the page's button has a red dot
    std::function<bool(bool tell)> isOpen{};       // none: always open; tell: a toast says what is missing
    std::function<bool(const Hero&)> suits{};      // none: all heroes; the arrows of the hero's screen skip the others
    std::function<void(D_Canvas& button)> draw{};  // what the page's button shows
    std::function<bool()> tellStory{};             // replaces the hero's story; false: there is no story
};

template <class Place>
class HostPage : public PageTraits {
  public:
    template <class Page>
    HostPage(Place place, Single<Page>&, PageTraits traits = {})
        : PageTraits(std::move(traits)), m_page([]() -> BaseSubFrame* { return Page::m_pThis; }) {
        _pages().emplace(place, this);
    }
    HostPage(const HostPage&) = delete;

    static const HostPage* Find(Place place) {
        const auto found = _pages().find(place);
        return found == _pages().end() ? nullptr : found->second;
    }
    BaseSubFrame* Get() const { return m_page(); }

  private:
    static std::map<Place, const HostPage*>& _pages() {
        static std::map<Place, const HostPage*> pages;
        return pages;
    }
    BaseSubFrame* (*m_page)();
};
