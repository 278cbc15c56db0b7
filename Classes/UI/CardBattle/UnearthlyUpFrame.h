#pragma once
#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/UI/Common/BaseFrame.h"

// A card has reached its next level: its old values, and the gains. The player can close the window once all is shown.
class UnearthlyUpFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyUpFrame> m_pThis;
    UnearthlyUpFrame() : BaseFrame("UnearthlyUp.xml", Frame_Centred | Frame_Mutex) {}
    void Show(const T_Unearthly_CardData& before, const UCCardInfo& now);
    void Close(bool animated) override;
    bool KeyBackClick() override { return !_isRevealed(); }

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _playAction();
    bool _isRevealed();
};
