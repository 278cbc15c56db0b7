#pragma once
#include <set>

#include "Classes/Net/NetCenter/FishingHandler.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Event/MiniGame/MiniGameMainBaseFrame.h"

class D_Canvas;

// The long line, a fishing game. Here a dive is prepared: the gear, the items for it, and how many plays it takes at
// once.
class MiniGameFishingMainFrame : public MiniGameMainBaseFrame {
  public:
    static inline Single<MiniGameFishingMainFrame> m_pThis;
    MiniGameFishingMainFrame() : MiniGameMainBaseFrame("MiniGameFishingMainFrame.xml", Activity_Fishing) {}
    void ShowFrame() override;
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void ResetRequest() { m_isWaiting = false; }  // the server has answered

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshTop() override;
    void _updateCD() override;
    void _onMsgItemUpdate(u16) override { _refreshTop(); }
    void _updateInitDailyData() override { _requestGameInfo(false); }
    void _onClickButtonTask() override;
    void _onClickButtonRank() override;
    void _onClickButtonModule() override;

    void _showSeason();
    void _requestGameInfo(bool isFirst);
    void _start(u8 way);
    void _send(MSG_REQUEST_AC_DIVE_FISH_OPERATE& request);
    void _choose(int item);  // an item for the dive, from 0
    void _multiply();
    void _refreshItemLvl();
    void _refreshItems();
    void _refreshRewardRed();
    void _playActions();
    void _playFishingGearAction(size_t gear);
    bool _isTurntableOpen() const;

    std::set<int> m_selected;          // rewards 70, 71, 72, 74
    std::vector<float> m_gearHeights;  // the gear's heights on the screen
    int m_multiplier = 1, m_horn = 0;  // m_horn: the fish that the horn calls
    i64 m_playAsked = 0;               // when the server was last asked for the next play, each second until it answers
    PendingAnswer m_isWaiting;
};
