#pragma once
#include "Classes/UI/Arena/TeamWheelFrame.h"

// The player's three teams for the season tournament. He enrols them, or sends them against his rival of the
// preliminaries.
class PvpHeroTeamFrame : public TeamWheelFrame {
  public:
    static inline Single<PvpHeroTeamFrame> m_pThis;
    PvpHeroTeamFrame() : TeamWheelFrame("PvpHeroTeamNew.xml", Frame_Centred | Frame_Mutex) {
        _setTrait(Frame_Form | Frame_HoldsNotices, false);
    }
    using FormBase::Show;
    void ResetHeroTeam() override;
    void Show(int session);  // session: the one for which the teams are enrolled

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    int _mostHeroes() const override { return 6; }
    float _wheelHeight() const override { return 0.5f; }
    float _loweredInRow() const override { return 35; }
    int _teamOf(int item) const override { return Teams - 1 - item; }
    D_Canvas* _orderOf(int team) override;
    void _tellTeam(int team, size_t heroes, int power, bool isFront) override;
    void _hasChanged() override;
    void _refresh();
    void _changeTab(bool orders);
    void _keepOrder();
    void _commit();

    int m_session = 0;
    bool m_orders = false;
};
