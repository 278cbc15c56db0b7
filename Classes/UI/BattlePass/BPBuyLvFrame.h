#pragma once
#include "Classes/UI/Common/FormBase.h"

// Sells levels of the pass, and shows what they bring on each track.
class BPBuyLvFrame : public FormBase {
  public:
    static inline Single<BPBuyLvFrame> m_pThis;
    BPBuyLvFrame() : FormBase("BPBuyLvFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override;
    void Refresh();
    void SetPicker();  // as many levels as are left
    void Close(bool animated) override;
    static int GetBuyCredit(int level);  // what the way to that level costs

  private:
    void _initUI() override;
    void _setAddLv(int levels);
    void _most();
    void _showWay(int target);

    int m_levels = 1, m_mostLevels = 1;
};
