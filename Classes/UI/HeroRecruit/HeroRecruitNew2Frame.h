#pragma once
#include "Classes/UI/HeroRecruit/HeroRecruitHall.h"

// The extraction: draws for an event's own items, and boxes that open as the points of all draws grow.
class HeroRecruitNew2Frame : public HeroRecruitHall {
  public:
    static inline Single<HeroRecruitNew2Frame> m_pThis;
    HeroRecruitNew2Frame()
        : HeroRecruitHall("HeroRecruitNewFrame.xml", Frame_Centred | Frame_Mutex | Frame_HoldsNotices) {}

    using BaseFrame::Show;
    void Show(E_HeroFrameRecruitNewTab tab);
    void Update(float seconds);

  private:
    void _initUI() override;
    void _initData() override;
    void _preview() override;
    void _fillTab(D_Canvas& cell, E_HeroFrameRecruitNewTab pool) override;
    void _changeTab(E_HeroFrameRecruitNewTab tab) override;
    void _refreshView();
    void _refreshServerConfig();
    void _refreshServerData();
    void _onClickBox(int box);
};
