#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
union MSG_REQUEST_HERO_AWAKE;

// What an upgrade needs, counted in heroes, and what the player gives for it. 0: that kind isn't accepted.
struct HeroChooseInfo {
    i32 soul = 0;  // the hero whose souls are accepted
    i32 needed = 0;
    i32 soulsPerHero = 0;
    i32 card = 0;    // 1: cards are accepted; afterwards the id of the chosen card's item
    i32 heroes = 0;  // 1: heroes with the same mark, 2: only those that aren't awakened
    i32 clipsPerHero = 0;
    i32 itemsPerHero = 0;
    i32 chosenSouls = 0, chosenCards = 0, chosenHeroes = 0, chosenClips = 0, chosenItems = 0;
    std::array<i32, 10> heroIds{};
    i32 ownedSouls = 0;
};

// Chooses what a hero's upgrade consumes: other forms of the hero, their cards, souls or chips. The window sends
// nothing: the caller finds the choice in its record, and gets the dialog's callback.
class HeroChooseFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroChooseFrame> m_pThis;
    HeroChooseFrame() : AlertSimpleFrame("HeroChooseFrame.xml") {}
    virtual void Show(MSG_REQUEST_HERO_AWAKE* request, Hero* hero, bool animated);
    virtual void Show(MSG_REQUEST_HERO_AWAKE* request, Hero* hero, u8 needed, bool animated);
    virtual void Show(HeroChooseInfo* info, Hero* hero, bool animated);
    virtual void Show(HeroChooseInfo* info, int mark, bool animated);
    void Close(bool animated) override;
    bool KeyBackClick() override {
        _onClickButtonOK();  // closes like every other way out
        return true;
    }

  private:
    enum Kind : u32 { Kind_Clips, Kind_Card, Kind_Hero, Kind_Soul, Kind_Item };
    struct Offer {
        Kind kind;
        u32 id;
        bool operator==(const Offer&) const = default;
    };
    using AlertSimpleFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _onClickButtonClose() override { _onClickButtonOK(); }  // the choice is kept in any case
    void _openAwakening(MSG_REQUEST_HERO_AWAKE* request, Hero* hero, int needed, int clipsPerHero, bool animated);
    void _open(Hero* hero, int mark, int needed, bool animated);
    std::vector<Offer> _offers();
    void _fillOffer(D_Canvas& cell, const Offer& offer);
    void _updateOffer(D_Canvas& cell, const Offer& offer);
    // Chips only stand for heroes in an awakening.
    bool _isOnlyListed(const Offer& offer) const { return offer.kind == Kind_Clips && !m_request; }
    bool _clickOffer(const Offer& offer);
    void _refresh(u16 item);
    void _centre();

    // ---- the choice: in amounts of a kind, and all together in heroes
    i32& _chosen(Kind kind);
    int _perHero(Kind kind) const;
    int _owned(const Offer& offer) const;
    int _count();
    void _keep();

    Hero* m_hero = nullptr;
    int m_mark = -1, m_needed = 0;
    HeroChooseInfo* m_info = nullptr;             // the caller's record, or m_awakening
    MSG_REQUEST_HERO_AWAKE* m_request = nullptr;  // for an awakening
    HeroChooseInfo m_awakening;
    std::set<i32> m_heroes;  // the chosen heroes
    D_ListBox_Binder<Offer> m_offers;
};
