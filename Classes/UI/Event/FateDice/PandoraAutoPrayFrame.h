#pragma once
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

union MSG_RESP_FATE_DICE_PRAY;

// Automatic prayers at the Well of Fates, until a chosen die has come: one after another on the screen, or all at once.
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
    i64 m_begun = 0;            // when the player last started a run, since the window was opened
    PendingAnswer m_isWaiting;  // which tells all that a run has brought
};
