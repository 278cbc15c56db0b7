#pragma once
#include "Classes/Logic/Battle/Player_BattleNotice.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Lists who has fought the player while he was away; OK leads to the reports among his letters.
class BattleNoticeFrame : public FormBase {
  public:
    static inline Single<BattleNoticeFrame> m_pThis;
    BattleNoticeFrame() : FormBase("BattleNoticeFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override;  // opens only in the home city, and only if there are notices
    void Close(bool animated) override;
    void DoHide();  // keeps the notices for the next time

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillNotice(D_Canvas& cell, const BattleNotice& notice);
    void _clickEvt();
    D_ListBox_Binder<BattleNotice> m_notices;
};
