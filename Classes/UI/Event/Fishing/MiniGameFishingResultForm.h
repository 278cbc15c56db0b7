#pragma once
#include "Classes/Net/NetCenter/FishingHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// What a dive of The long line has brought. Closing this window closes the dive's screen, too.
class MiniGameFishingResultForm : public FormBase2 {
  public:
    static inline Single<MiniGameFishingResultForm> m_pThis;
    MiniGameFishingResultForm() : FormBase2("MiniGameFishingResultForm.xml", Frame_Centred) {}
    void Refresh(const MSG_RESP_AC_DIVE_FISH_OPERATE_RESULT* result);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _fill(D_Canvas& row, const MsgGEThreeData& caught);

    D_ListBox_Binder<MsgGEThreeData> m_caught;
    u32 m_currency = 0, m_points = 0;  // without the bonus of pass and tickets
    int m_multiplier = 1;
    i64 m_ticketsShown = 0;
};

// What the pass and the tickets add to an amount: "(+12)"; empty: nothing.
std::string FishingBonus(u32 amount, int multiplier, int tickets, bool hasPass, int passPercent);
