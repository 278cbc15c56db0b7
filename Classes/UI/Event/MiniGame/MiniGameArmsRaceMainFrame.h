#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameMainBaseFrame.h"

// The arms race, a mini-game. Its main screen has the chips and their levels, and the ways to a run, to the market and
// to what all mini-games have.
class MiniGameArmsRaceMainFrame : public MiniGameMainBaseFrame {
  public:
    static inline Single<MiniGameArmsRaceMainFrame> m_pThis;
    MiniGameArmsRaceMainFrame()
        : MiniGameMainBaseFrame("MiniGameArmsRaceMainFrame.xml", Activity_ArmsRace, "CanvasButtons.") {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshTop() override;
    void _refreshOther() override;
    void _refreshReds() override;
    void _refreshBottom();
    bool _refreshItem(int chip);  // true if the chip's level has changed
    void _leave() override;
    void _onMsgItemUpdate(u16) override { _refreshBottom(); }
    void _updateInitDailyData() override;
    void _onClickButtonRank() override;
    void _run();
    void _trade();
    void _useItem();
    void _flyToCore(int chip);

    std::array<int, 3> m_levels{};  // as they are shown; -1: not yet
    int m_coreLevel = -1;
};
