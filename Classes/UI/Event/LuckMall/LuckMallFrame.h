#pragma once
#include "Classes/Net/NetCenter/LuckMallHandler.h"
#include "Classes/UI/Common/BaseFrameTip.h"

// The lucky stall: goods at a drawn discount. The player can draw both the discount and the goods again.
class LuckMallFrame : public BaseFrameTip {
  public:
    static inline Single<LuckMallFrame> m_pThis;
    LuckMallFrame() : BaseFrameTip("LuckMall.xml", Frame_Centred) {}
    using BaseFrameTip::Show;
    void Show(const MSG_RESP_AC_TAG_LUCKMALL_INFO* info);  // info: belongs to the event's page
    void Reflash();
    void Update(float seconds);
    int GetCoins() const;
    void BuyGoods(int activity, int goods) { RequestAcLuckMallBuy(activity, goods); }
    void DoRequestAcLuckMallReflash();  // orders other goods, even if some of these were bought

    void Server_RespAcLuckMallReflash(const MSG_RESP_AC_LUCKMALLL_REFRESH* message);
    void SendToMail(const MSG_RESP_AC_LUCKMALLL_BUY& bought);
    void Server_RespAcLuckMallBuy(const MSG_RESP_AC_LUCKMALLL_BUY* message);
    void Server_RespAcLuckMallReward(const EventPrizes* message) { m_prizes = *message; }

  private:
    void _initUI() override;
    void _initData() override;
    void _showGoods();
    void _openGoods(size_t place);
    void _offer(const AC_LuckMallGoods& goods);
    void _showPrices();
    D_Canvas& _digits();
    void _showDiscount(bool rolls);
    void _setRolling(bool rolls);
    void _rolled(int) { _setRolling(false); }
    void _refresh(E_LuckMallRefresh kind, int price);

    const MSG_RESP_AC_TAG_LUCKMALL_INFO* m_info = nullptr;
    EventPrizes m_prizes{};
    int m_openGoods = -1, m_shownDiscount = -1;
    std::vector<int> m_flights;  // effects that carry bought goods to the letters
};
