#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/UI/BattlePass/PassOffers.h"
#include "Classes/UI/Common/BaseSubFrame.h"

// The two paid tracks of the season pass, as a page of another screen.
class BPInfoFrame : public BaseSubFrame {
  public:
    static inline Single<BPInfoFrame> m_pThis;
    BPInfoFrame() : BaseSubFrame("BPInfoFrame.xml") {}
    void Refresh() override {
        if (IsShow()) _initData();
    }

  private:
    void _initUI() override { BindPassOffers(*this); }
    void _initData() override {
        for (const auto& [label, text] : PassOfferTexts) ScrollText(label, GetTextInfo(text));
        ShowPassOffers(*this);
    }
};
