#pragma once
#include "Classes/UI/Common/BaseFrameTip.h"
#include "Classes/UI/Common/ReadingSide.h"

enum E_FrdLoveDialFrameStatus : int {
    Dial_None,
    Dial_StandBy,
    Dial_Start,  // the dial spins until the server has answered
    Dial_Turning,
    Dial_Stop,  // the pointer comes to rest on the prize
    Dial_FastStop,
    Dial_ShowReward,
    Dial_StartRefresh,  // other prizes are awaited
    Dial_Refresh,
    Dial_StopRefresh,
    Dial_ShowRefresh,
};

// The Friendship Dial: hearts from friends turn it, and it stops at one of eight prizes.
class FrdLoveDialFrame : public BaseFrameTip {
  public:
    static inline Single<FrdLoveDialFrame> m_pThis;
    FrdLoveDialFrame() : BaseFrameTip("FrdLoveDial.xml", Frame_Mutex) {}
    void Show() override;
    void Close(bool animated) override;
    void OnMapDialClick() { Show(); }
    void DoRefreshFrdLoveDial();
    void OnEnterShowAdsRewardStatus();  // the player has watched a video
    void OnRefreshAdsBtnState();
    void RespInitdailyData();
    void Server_RespFrdLoveDialInfo();
    void Server_RespFriendLoveOperate();
    void Server_RespFriendLoveTurnDial(bool succeeded);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _placeRewards();
    void _changeStatus(E_FrdLoveDialFrameStatus status);
    void _checkNeedReqInfo();
    void _askAgain();
    void _updateInfo();
    void _enableButtons(bool enable);
    void _start();
    void _refresh();
    void _watch();
    void _skip();
    void _update(float seconds);
    void _rock();
    void _spin();
    void _playStop(float seconds, bool isFast);
    void _showReward();
    void _spinForRefresh();
    void _stopEffects();
    void _stopMoving();
    void _countAdsTime();
    std::string _prize() const;  // path of the prize that was won

    E_FrdLoveDialFrameStatus m_status = Dial_None;
    float m_left = 0;  // seconds until the dial may slow down
    bool m_needsInfo = false;
    u32 m_sound = 0;
    float m_startX = 0;
    ReadingSide m_readingSide;
};
