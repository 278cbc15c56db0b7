#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

union MSG_RESP_FATE_DICE_PRAY;

// Prays again and again, until a certain die has come: before the user's eyes, or at once.
class PandoraAutoPrayFrame : public FormBase2 {
  public:
    static inline Single<PandoraAutoPrayFrame> m_pThis;
    PandoraAutoPrayFrame() : FormBase2("PandoraAutoPrayFrame.xml", Frame_Centred) {}
    void Show(int baseDice, bool animated);
    void ShowResult(const MSG_RESP_FATE_DICE_PRAY* answer);
    bool IsAnswerOurs() const { return IsShow() || m_isWaiting; }
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _fillDie(D_Canvas& cell, int die);
    bool _choose(int die);
    void _begin();

    D_ListBox_Binder<int> m_dice;
    int m_base = 0, m_target = 0;
    i64 m_begun = 0;           // when he last did, since it was opened
    bool m_isWaiting = false;  // for all that a row of prayers has brought
};
