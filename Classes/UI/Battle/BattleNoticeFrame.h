#pragma once
#include "Classes/Logic/Battle/Player_BattleNotice.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Who has fought the user while he was away; OK leads to the reports in his mail.
class BattleNoticeFrame : public FormBase {
  public:
    static inline Single<BattleNoticeFrame> m_pThis;
    BattleNoticeFrame() : FormBase("BattleNoticeFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override;  // in the home city, when there is something to tell
    void Close(bool animated) override;
    void DoHide();  // the notices wait for the next time

  private:
    void _initUI() override;
    void _initData() override;
    void _fillNotice(D_Canvas& cell, const BattleNotice& notice);
    void _clickEvt();
    D_ListBox_Binder<BattleNotice> m_notices;
};
