#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Relics/HolyRewardInfoFrame.h"

union MSG_RESP_DRAW_LOTTERY;

// The relics' lottery: draws relics and their chips for starlight or scrolls, and now and then free of charge.
class HolyLotteryFrame : public BaseFrame {
  public:
    static inline Single<HolyLotteryFrame> m_pThis;
    HolyLotteryFrame() : BaseFrame("HolyLottery.xml", Frame_Centred | Frame_Mutex | Frame_HoldsNotices) {}
    void Close(bool animated) override;
    bool KeyBackClick() override { return _isBusy(); }
    void Update(float seconds);
    void RefreshButtonInfo();
    void RefreshAdsState(bool canWatch);
    void GuideLotteryFree();

    void Server_RespRefreshHolyLotteryInfo(MSG_RESP_DRAW_LOTTERY* message);
    void Server_RespRefreshHolyLotteryInfo2(MSG_RESP_DRAW_LOTTERY* message);  // the draw brought nothing to show

  private:
    void _initUI() override;
    void _initData() override;
    void _openPage(E_HolyLotteryFrameType page);
    bool _isBusy() const { return m_isAsked || IsEffectPlaying(); }
    bool _mayTick(D_Control*) { return !_isBusy(); }

    // ---- what draws cost
    bool _isFree(int draws) const;
    int _price(int draws) const;
    int _held() const;
    void _offer(int place, int draws);  // draws: 0 for the button that closes the result
    bool _hasRoom();
    void _draw(int draws);
    void _watch();

    // ---- the gifts for draws with scrolls
    void _refreshGift();
    void _claim();

    // ---- the result
    void _hideCosts(bool hide);
    void _endResult();

    E_HolyLotteryFrameType m_page = HolyLottery_Credit;
    std::vector<TypeResInfoBig> m_result;
    PendingAnswer m_isAsked;  // blocks the screen
    bool m_isDue = false;     // an answer is expected; a repeated one isn't shown again
};
