#pragma once
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/IgnoredAlerts.h"

// The dialog for alerts that the game knows by number: AlertType.h lists what each says and does.
class AlertFrame : public FormBase {
  public:
    static inline Single<AlertFrame> m_pThis;
    AlertFrame() : FormBase("alertNew.xml", Frame_Centred | Frame_Mutex | Frame_ShadeCloses) {}

    using FormBase::Show;
    using Callback = std::function<void()>;
    void Show(E_AlertType type, std::same_as<bool> auto mutex) { _show(type, mutex); }
    // `confirmed` belongs to the caller: it is called after OK, and only if there is a caller.
    void Show(E_AlertType type, const std::vector<int>& parameters, BaseFrame* caller = nullptr,
              const std::string& text = "", Callback confirmed = {});
    // With a box "don't ask again": the opener asks IsIgnorCheck first, and acts without the alert if that says so.
    void ShowWithConfirmCheck(E_AlertType type, const std::vector<int>& parameters, BaseFrame* caller = nullptr,
                              const std::string& text = "", Callback confirmed = {});
    bool IsIgnorCheck(E_AlertType type) const { return m_ignored.Has(type); }
    // For an alert with texts of the opener's own; called after setAlertType(Alert_Own) and the callbacks.
    void SetTipsInfo(int title, int message, int button, bool closable);

    void Close(bool animated) override;
    E_AlertType GetType() const { return m_type; }
    void setAlertType(E_AlertType type) { m_type = type; }
    bool IsShown(E_AlertType type) const { return m_type == type && IsShow(); }
    bool CheckCloseByType() const;  // true if the back key leaves the alert open

    void setAlertBoolCallBack(std::function<void(bool)> confirmed) { m_confirmed = std::move(confirmed); }
    void setCloseCallBack(std::function<void(bool)> closed) { m_closed = std::move(closed); }
    void resetAllCallBack();

    void SetTip(const std::string& text) { Text("CanvasMain.TipLabel", text); }
    void SetBtnLabel(const std::string& text) { Text("CanvasMain.SubMitCanvas.Label", text); }
    void SetName(const std::string& text) { Text("CanvasMain.NameTipLabel", text); }
    void SetLimit(const std::string& text) { Text("CanvasMain.LimitLabel", text); }
    void SetGrayBtn(bool gray);

    // ---- the video that may be watched instead of paying
    void OfferEnergyAds() { m_offersEnergyAds = true; }
    void RefreshAdsCreditState();
    void RefreshAdsActionEnergyState();

  private:
    void _initUI() override;
    void _setText() override;
    void _closeClickEvt(D_Control* control) override;
    void _doClose() override;
    void _show(E_AlertType type, bool mutex);
    void _present(E_AlertType type, bool mutex);
    void _resetLook();
    void _fill(const T_AlertType& type);
    void _clickEvt();
    void _centerLabelContent();
    bool _isVisible(const char* path);
    void _CheckBtnFunc();
    void _AdsBtnFunc();
    void _showAds(bool offered, int views, int caption);
    void _startTimer(float seconds);
    void _stopTimer();
    void _updateTimer(float seconds);

    E_AlertType m_type = Alert_Own;
    T_AlertArguments m_arguments;
    Callback m_callback;
    std::function<void(bool)> m_confirmed, m_closed;
    IgnoredAlerts<E_AlertType> m_ignored;
    float m_countdown = 0;
    float m_buttonX = 0;  // place of the OK button in the layout
    bool m_offersEnergyAds = false;
};
