#pragma once
#include "Classes/UI/Common/FormBase.h"

struct TypeResInfoBig;

enum E_BPAlertShowType : int { BPAlert_LoopExp = 0, BPAlert_LevelUp = 1, BPAlert_Loop = 2, BPAlert_LoopBox = 3 };

// Explains the season pass: the rewards after its last level, the contents of a loop box, and how the player gains a
// level.
class BPAlertFrame : public FormBase {
  public:
    static inline Single<BPAlertFrame> m_pThis;
    BPAlertFrame() : FormBase("BPAlertFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(E_BPAlertShowType kind, const TypeResInfoBig* reward);

  private:
    void _initUI() override;
    void _closeClickEvt(D_Control* control) override;
    void _closeClickShade(D_Control*) override { Close(false); }
    void _useItem();
};
