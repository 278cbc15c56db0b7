#pragma once
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/UI/Common/FormBase.h"

// Packs that are on offer for a short time: a tab for each, with the parts that are sold by themselves.
class LimPackFrame : public FormBase {
  public:
    static inline Single<LimPackFrame> m_pThis;
    LimPackFrame() : FormBase("LimPack.xml", Frame_Centred) {}

    using FormBase::Show;
    void Show() override;  // the first one
    void ShowPack(int pack);
    bool CheckToShow();  // a new one, when the user stands in his city
    void Refresh();      // others are on offer, or a part was bought
    void Update();       // a second has passed

  private:
    void _initUI() override;
    void _initData() override;
    void _fillRow(D_Canvas& row, const TriggerGiftSubInfo& part);
    void _buy(const TriggerGiftSubInfo& part);

    int m_pack = 0;
};
