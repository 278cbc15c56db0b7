#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

// The League: a ladder of ten towers, one above the other, and its three boxes.
class LeagueNewFrame : public BaseFrame2 {
  public:
    static inline Single<LeagueNewFrame> m_pThis;
    LeagueNewFrame() : BaseFrame2("LeagueNewFrame.xml", Frame_Centred) {}
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Refresh();  // opens the screen if it isn't shown

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    void _refresh();
    void _forEachTower(const std::function<void(D_Canvas& cell)>& act);
    void _fillTowerInfo(D_Canvas& cell);
    void _playTowerEffect(D_Canvas& cell);
    void _stopTowerEffect(D_Canvas& cell);
    void _refreshRewards();
    void _refreshButtons();
    void _onClickReward(int box);
    void _sweep();
    void _fight();

    std::array<float, 3> m_mist{};  // heights of the clouds over locked towers
};
