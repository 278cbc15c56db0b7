#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Examines a treasure of the sleeper's garden in four steps, each of which may fail. Then the treasure is the player's.
class DreamLandIdentifyFrame : public FormBase2 {
  public:
    static inline Single<DreamLandIdentifyFrame> m_pThis;
    DreamLandIdentifyFrame() : FormBase2("DreamLandIdentifyFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int treasure);  // as the board numbers it
    void Close(bool animated) override;

  private:
    static constexpr int Steps = 4;
    void _initUI() override;
    void _initData() override;
    void _click();
    void _hear(int change);
    void _onEffectCallback();

    int m_step = 0;
};
