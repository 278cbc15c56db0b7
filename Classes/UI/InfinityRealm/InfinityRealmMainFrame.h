#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

enum E_ACTIVITY_TYPEID : int;

// The main screen of the infinity realm: its three layers, the player's team, and the season's shops and rewards.
class InfinityRealmMainFrame : public BaseFrame2 {
  public:
    static inline Single<InfinityRealmMainFrame> m_pThis;
    InfinityRealmMainFrame() : BaseFrame2("InfinityRealmMainFrame.xml", Frame_Centred) {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    bool _checkFormation();  // false: the player has no line-up there, and was asked for one
    bool _checkJoinTeam();
    void _btnClickItem(int layer);
    void _openTeam();
    void _takeHelpRewards();

    void _initEntrace();
    void _fillEntrance(D_Canvas& entrance, int layer);
    void _float(D_Canvas& entrance, int layer, bool floats);
    void _unlock(D_Canvas& entrance, int layer);
    void _refreshReds(E_ACTIVITY_TYPEID);
    void _update(float);

    std::array<float, 3> m_heights{};  // heights of the layers' entrances in the layout
};
