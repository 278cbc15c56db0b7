#pragma once
#include "Classes/UI/HeroRecruit/HeroRecruitHall.h"

// Draws that were confirmed in a dialog, or earned by a video. They bring cards instead of heroes if the player chose
// so.
enum E_ConfirmedDraw : int {
    Confirmed_One,
    Confirmed_Ten,
    Confirmed_OneCard,
    Confirmed_TenCards,
    Confirmed_Honour,
    Confirmed_HonourCard,
    Confirmed_Coins,
    Confirmed_CoinsCard,
    Confirmed_Lottery,
    Confirmed_LotteryCards,
    Confirmed_Video,
};

// The Hall of Names, where heroes are called: a tab for each pool, with its prices. HeroRecruitExhibitFrame shows who
// came.
class HeroRecruitNewFrame : public HeroRecruitHall {
  public:
    static inline Single<HeroRecruitNewFrame> m_pThis;
    HeroRecruitNewFrame() : HeroRecruitHall("HeroRecruitNewFrame.xml", Frame_Centred) {}

    using BaseFrame::Show;
    void Show(E_HeroFrameRecruitNewTab tab);                                // opens only if the city has an altar
    void CreateHeroByCredit(int confirmed);                                 // confirmed: an E_ConfirmedDraw
    void SetConfirmed(E_PayAlertType alert) { m_confirmed.insert(alert); }  // this question isn't asked again
    void Update(float seconds);

  private:
    void _changeTab(E_HeroFrameRecruitNewTab tab) override;
    void _updateTabSub() override;
    void _initUI() override;
    void _beginData() override;
    void _preview() override;
    void _changeBg();
    void _updateInfiniteList();

    HeroDraws::Confirmed m_confirmed;
};
