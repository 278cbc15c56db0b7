#pragma once
#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/UI/Common/BaseFrame.h"

// A card has risen: what it was worth, and what that has added. The user can leave it once all is shown.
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
    void _playAction();
    bool _isRevealed();
};
