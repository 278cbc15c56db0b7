#pragma once
#include "Classes/Logic/Player_Email.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The mail. Its first tab holds the battles that others have fought against the user: he can watch them, read their
// reports, visit the opponents and strike back.
class EmailFrame : public FormBase2 {
  public:
    static inline Single<EmailFrame> m_pThis;
    EmailFrame() : FormBase2("MailNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    void RefreshCanvas();          // other mails have come
    void ReplayBack(int problem);  // after a video; 0: it was seen

  private:
    void _initUI() override;
    void _initData() override;
    void _fillBattle(D_Canvas& cell, const BattleMail& mail);
    void _showLoot(D_Canvas& cell, const BattleMail& mail);
    void _openMenu(bool open);
    void _choose(int filter);
    void _fillFilter(D_Canvas& cell, int filter);
    bool _clickFilter(D_Canvas& cell, int filter, int position);
    void _replay(const BattleMail& mail);

    D_ListBox_Binder<BattleMail> m_battles;
    D_ListBox_Binder<int> m_filters;
    int m_filter = 0, m_watched = 0;
};
