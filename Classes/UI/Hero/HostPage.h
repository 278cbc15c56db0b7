// The pages of screens that host others: the hero hub and the hero's screen. A page registers itself in its own file:
//   static const HostPage s_page(Refresh_Artifact, HeroArtifactSubFrame::m_pThis, {.hasNews = canForge});
// The kind of the place says which host it belongs to. A host hides the button of a place without a page.
#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

class Hero;

struct PageTraits {
    std::function<bool()> hasNews{};               // shows a red dot on its button
    std::function<bool(bool tell)> isOpen{};       // none: always; tell: a toast says what is missing
    std::function<bool(const Hero&)> suits{};      // none: all; the hero's screen pages through these alone
    std::function<void(D_Canvas& button)> draw{};  // what its button shows of it
    std::function<bool()> tellStory{};             // in place of the hero's own; false: it has none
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
