/*
 * Binds the offers' controls in _initUI and fills in their texts and state in _initData; Refresh
 * repeats the filling, and does nothing while the form is closed.
 */
#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/UI/BattlePass/PassOffers.h"
#include "Classes/UI/Common/FormBase.h"

// Sells the two paid tracks of the season pass.
class BPInfoFrame2 : public FormBase {
  public:
    static inline Single<BPInfoFrame2> m_pThis;
    BPInfoFrame2() : FormBase("BPInfoFrame2.xml", Frame_Centred) { m_closesAnimated = false; }
    void Refresh() {
        if (IsShow()) _initData();
    }

  private:
    void _initUI() override { BindPassOffers(*this); }
    void _initData() override {
        for (const auto& [label, text] : PassOfferTexts) ScrollText(label, GetTextInfo(text));
        ShowPassOffers(*this);
    }
};
