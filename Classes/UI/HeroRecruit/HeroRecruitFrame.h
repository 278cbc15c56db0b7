#pragma once
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"

enum E_HeroFrameRecruitTab : int {
    RecruitTab_None,
    RecruitTab_Infinite,
    RecruitTab_Lottery,  // a tab that is never offered
    RecruitTab_Limited,
    RecruitTab_Credit,
    RecruitTab_Clips,
    RecruitTab_Honour,
};

// The simple Hall of Names for new players: it shows its draws as large cards, and exchanges Name Fragments, too.
class HeroRecruitFrame : public HeroRecruitNewFrame {
  public:
    static inline Single<HeroRecruitFrame> m_pThis;
    HeroRecruitFrame() : HeroRecruitNewFrame(_layoutFile(), Frame_Centred | Frame_Mutex | Frame_HoldsNotices) {}

    using BaseFrame::Show;
    bool Show(E_HeroFrameRecruitTab tab, bool direct);  // direct: the draws alone, without the hall
    void GuideRecruitHero();                            // shows the first hero, who has joined already
    void GuideClose();                                  // closes the hall as if the player had left

  private:
    static std::string _layoutFile();
    std::vector<E_HeroFrameRecruitNewTab> _pools() const override;
    void _updateTabSub() override;
    void _recruitEvt(int heroes) override;
};
