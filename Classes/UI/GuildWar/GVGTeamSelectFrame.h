#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Chooses which of the three line-ups goes to the touched plot.
class GVGTeamSelectFrame : public BaseFrame {
  public:
    static inline Single<GVGTeamSelectFrame> m_pThis;
    GVGTeamSelectFrame() : BaseFrame("gvg_selectbattleteam.xml", Frame_Centred) {}
    void RefreshTeamState();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _placeButtons();
    void _choose(u8 team);
    void _confirm();
    void _cancel();
    bool _isFilled(u8 team) const;

    u8 m_team = 1;
    std::map<int, float> m_places;  // of the buttons, as the layout has them
};
