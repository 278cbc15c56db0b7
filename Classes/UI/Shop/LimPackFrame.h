#pragma once
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/UI/Common/FormBase.h"

// Packs on offer for a short time: a tab for each, with the parts that are sold separately.
class LimPackFrame : public FormBase {
  public:
    static inline Single<LimPackFrame> m_pThis;
    LimPackFrame() : FormBase("LimPack.xml", Frame_Centred) {}

    using FormBase::Show;
    void Show() override;  // opens the first pack
    void ShowPack(int pack);
    bool CheckToShow();  // opens a new pack when the player is in his city
    void Refresh();      // after a change of the offers, or a purchase
    void ClearItem();    // the next Refresh chooses the first pack
    void Update();       // once a second

  private:
    void _initUI() override;
    void _initData() override;
    void _fillRow(D_Canvas& row, const TriggerGiftSubInfo& part);
    void _fillDeeds(D_Canvas& place, const TriggerGiftSubInfo& part);
    void _buy(const TriggerGiftSubInfo& part);

    int m_pack = 0;
};
