#pragma once
#include "Classes/Net/NetCenter/MiniGameRecords.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The market on which players swap chips of the arms race: the offers of others, and up to three offers of the player's
// own.
class MiniGameArmsRaceTradingForm : public FormBase2 {
  public:
    static inline Single<MiniGameArmsRaceTradingForm> m_pThis;
    MiniGameArmsRaceTradingForm() : FormBase2("MiniGameArmsRaceTradingForm.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(bool animated) override;
    void Server_RespMiniGameArmsRaceOrder(const MSG_RESP_ARMSRACE_ORDER& answer);
    void Server_RespMiniGameArmsRaceTradeInfo(const std::vector<ArmsRaceTradeInfo>& offers);
    void Server_RespMiniGameArmsRaceTradeInfo(const ArmsRaceTradeInfo& offer);  // the rest of an offer

  private:
    enum E_Tab { Tab_Market = 1, Tab_Own };
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _open(D_Control* tab);
    void _reload();
    void _refreshButtonRefresh();
    void _fillOffer(D_Canvas& cell, const ArmsRaceTradeInfo* offer);
    void _fillOwn(D_Canvas& cell, const ArmsRaceOrderInfo* order);
    void _take(const ArmsRaceTradeInfo& offer);
    void _publish();
    void _withdraw(D_Control* button, i64 order);

    std::vector<ArmsRaceTradeInfo> m_offers;
    std::vector<ArmsRaceOrderInfo> m_orders;
    D_ListBox_Binder<const ArmsRaceTradeInfo*> m_market;
    D_ListBox_Binder<const ArmsRaceOrderInfo*> m_own;  // null: a free place for an offer
    i64 m_nextReload = 0;
};
