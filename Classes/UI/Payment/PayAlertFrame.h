#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Payment/PayType.h"
#include "engine/Log.h"

// Asks before premium currency is spent, and then does what was paid for. What costs nothing is done at once.
class PayAlertFrame : public FormBase {
  public:
    static inline Single<PayAlertFrame> m_pThis;
    PayAlertFrame() : FormBase("PayAlertNew.xml", Frame_Centred) {}

    void DoPay(E_PayInfoType payType, int amount, E_PayAlertType type, const std::vector<int>& parameters,
               BaseFrame* caller = nullptr, bool mutex = true);
    void DoPayBySupply(E_PayInfoType payType, int amount, E_PayAlertType type, const std::vector<int>& parameters,
                       BaseFrame* caller, bool mutex, BaseFrame* supply);  // which comes back when he refuses
    void setCallBack(
        std::function<void()> closed);       // after DoPay: once it is closed, or at once when nothing was asked
    void CallbackClose();                    // as if the player had closed it
    bool IsIgnorCheck(E_PayAlertType type);  // the user doesn't want to be asked
    void FollowBox(E_PayAlertType type);     // he is asked again once he has left any question's box empty
    void UseIgnorCheckBox(bool offer);
    void SetTip(const std::string& text) { Text("CanvasMain.TipLabel", text); }
    void RefreshAdsActionEnergyState(bool close);  // whether a video can be had in place of the payment
    bool IsMutex() const override { return m_mutex; }
    bool IsBackKeyIgnored() const;
    static void StatisticPayCredit(int contentType, int credit);  // for the analytics

  private:
    struct Price {
        E_PayInfoType type = Pay_Money;
        int amount = 0;
        int remain = 0;  // what the user has left; below 0 he lacks it
        int credit = 0, diamond = 0;
    };
    void _begin(E_PayInfoType payType, int amount, E_PayAlertType type, T_PayOrder order, bool mutex,
                BaseFrame* supply);
    std::optional<Price> _price(E_PayInfoType payType, int amount, const std::vector<int>& parameters);
    void _ask(const Price& price);
    void _doPay();
    void _goBack(const T_PayOrder& order);
    void _callBack();
    void _followUser();
    void _countSpent(E_PayAlertType type, int credit);

    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _doClose() override;
    void _confirm();
    void _showPrice();
    void _showPrivilege();
    void _playVideo();
    void _startTimer(float seconds);
    void _updateTimer(float seconds);
    void _stopTimer();
    void _showTexts();
    std::pair<int, std::string> _getTexts() const;  // by what it is paid with
    T_ShownPrice _getPrice() const;
    void _doLayoutAuto();

    Price m_price;
    E_PayAlertType m_type = {};
    T_PayOrder m_order;
    BaseFrame* m_supply = nullptr;
    float m_wait = 0;  // until it can be confirmed
    bool m_mutex = true, m_hasBuilder = false, m_isPaid = false, m_offersTick = false, m_isTicked = false;
    std::function<void()> m_closed;
    i64 m_user = 0;                         // whose these are
    std::map<int, bool> m_ticks;            // by E_PayTick
    std::map<E_PayAlertType, int> m_spent;  // credit that hasn't been reported yet
};
