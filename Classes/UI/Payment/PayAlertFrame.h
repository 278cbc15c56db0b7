#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Payment/PayType.h"
#include "engine/Log.h"

// Asks before starlight or diamonds are spent, and carries out the paid action. A price of 0 isn't asked about.
class PayAlertFrame : public FormBase {
  public:
    static inline Single<PayAlertFrame> m_pThis;
    PayAlertFrame() : FormBase("PayAlertNew.xml", Frame_Centred | Frame_ShadeCloses) {}

    void DoPay(E_PayInfoType payType, int amount, E_PayAlertType type, const std::vector<int>& parameters,
               BaseFrame* caller = nullptr, bool mutex = true);
    void DoPayBySupply(E_PayInfoType payType, int amount, E_PayAlertType type, const std::vector<int>& parameters,
                       BaseFrame* caller, bool mutex, BaseFrame* supply);  // supply: opens again if the player refuses
    void setCallBack(
        std::function<void()> closed);  // call after DoPay: runs when the dialog closes, or at once if it didn't open
    void CallbackClose();               // closes the dialog as if the player had done so
    bool IsShown(E_PayAlertType type) const { return m_type == type && IsShow(); }
    bool IsIgnorCheck(E_PayAlertType type);  // true: the player has ticked "don't ask again"
    void FollowBox(E_PayAlertType type);     // clears the stored tick if the player left the box empty this time
    void UseIgnorCheckBox(bool offer);
    void SetTip(const std::string& text) { Text("CanvasMain.TipLabel", text); }
    void RefreshAdsActionEnergyState(bool close);  // shows or hides the button that replaces the payment by a video
    bool IsMutex() const override { return m_mutex; }
    bool IsBackKeyIgnored() const;
    static void StatisticPayCredit(int contentType, int credit);  // tells the analytics

  private:
    struct Price {
        E_PayInfoType type = Pay_Money;
        int amount = 0;
        int remain = 0;  // left after the payment; below 0: missing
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
    std::pair<int, std::string> _getTexts() const;  // the dialog's texts for the present currency
    T_ShownPrice _getPrice() const;
    void _doLayoutAuto();

    Price m_price;
    E_PayAlertType m_type = {};
    T_PayOrder m_order;
    BaseFrame* m_supply = nullptr;
    float m_wait = 0;  // seconds until the player can confirm
    bool m_mutex = true, m_hasBuilder = false, m_isPaid = false, m_offersTick = false, m_isTicked = false;
    std::function<void()> m_closed;
    i64 m_user = 0;                         // the player whose ticks these are
    std::map<int, bool> m_ticks;            // by E_PayTick
    std::map<E_PayAlertType, int> m_spent;  // starlight that the analytics haven't heard of yet
};
