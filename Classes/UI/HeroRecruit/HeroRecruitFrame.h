#pragma once
#include "Classes/Logic/Hero/Recruits.h"
#include "Classes/UI/HeroRecruit/HeroRecruitHall.h"

struct T_HeroInfo;

// The older Hall of Names (its layout is called like another screen), to which the guide may lead new players. Each
// pool shows its draws as large cards, and those who came appear in the hall itself.
class HeroRecruitFrame : public HeroRecruitHall {
  public:
    static inline Single<HeroRecruitFrame> m_pThis;
    HeroRecruitFrame()
        : HeroRecruitHall("HeroRecruitNew2.xml", Frame_Centred | Frame_Mutex | Frame_HoldsNotices,
                          {.close = "CloseBtn",
                           .option = "OptImg%d",
                           .preview = "CanvasTips.TipsImage",
                           .video = "CenterNodes.AdsBtn",
                           .skipCheck = "RightBottomNodes.CheckBtn",
                           .isPlain = true}) {}

    using BaseFrame::Show;
    bool Show(E_HeroFrameRecruitNewTab pool);      // false: the city has no altar
    void Close(bool animated) override;            // does nothing while heroes appear
    void SetEffectPlaying(bool playing) override;  // true: heroes appear, and can only be skipped
    void RespRecruitHero(const Recruits& recruits);
    bool ShowsHeroes() const { return m_showsHeroes; }
    D_Control* GetFirstCard();

    // ---- called by the guide
    void GuideRecruitHero();  // shows the first hero, who has joined already
    void GuideClose();        // presses the button that leads back

  private:
    struct Newcomer {
        D_Canvas* cell;
        Recruit recruit;
        const T_HeroInfo* info;
    };

    void _initUI() override;
    void _setText() override;
    void _beginData() override;
    void _initData() override;
    void _goBack() override;

    // ---- the pools
    bool _offers(E_HeroFrameRecruitNewTab pool) const override;
    void _fillTab(D_Canvas& cell, E_HeroFrameRecruitNewTab pool) override;
    void _changeTab(E_HeroFrameRecruitNewTab pool) override;
    void _updateTabSub() override;
    void _preview() override;
    void _fillCard(D_Canvas& card, int place);
    void _updateInfiniteList();
    void _updateAllResources();
    void _updateResources(int box, E_DrawCurrency currency);
    void _explain(int box);
    void _recruitEvt(int heroes);
    void Update(float seconds);

    // ---- the heroes who came
    void _bindDisplay();
    void _take(const Recruits& recruits);
    void _clear();
    void _showHeroes(bool shows);
    void _playRecruitHero();
    void _showHeroGetItem(const Newcomer& newcomer);
    void _showHeroItemEffect(const Newcomer& newcomer);
    void _chkRecruitHero();
    void _showRecruitHero(const T_HeroInfo& hero);
    void _leaveHero();
    void _hideHero();
    void _skip();
    void _endReveal();
    void _hidePanels();
    void _showPanel();
    void _fillOffer(const std::string& panel, const std::string& button, const std::string& place, int heroes);

    std::vector<Newcomer> m_newcomers;
    size_t m_revealed = 0;
    bool m_showsHeroes = false, m_isTen = false;
    bool m_isHeroEntering = false;  // a hero of rank fills the screen, and can't be sent away yet
    float m_middleHeight = 0;       // of the place for a single hero
    float m_heroX = 0;              // where he stands then
};
