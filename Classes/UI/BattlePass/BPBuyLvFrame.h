#pragma once
#include "Classes/UI/Common/FormBase.h"

// Sells levels of the season pass, and shows their rewards on each track.
class BPBuyLvFrame : public FormBase {
  public:
    static inline Single<BPBuyLvFrame> m_pThis;
    BPBuyLvFrame() : FormBase("BPBuyLvFrame.xml", Frame_Centred | Frame_Still) {}
    using FormBase::Show;
    void Show() override;
    void Refresh();
    void SetPicker();                    // the number can't exceed the levels that are left
    static int GetBuyCredit(int level);  // starlight for all levels up to this one

  private:
    void _initUI() override;
    void _setAddLv(int levels);
    void _most();
    void _showWay(int target);

    int m_levels = 1, m_mostLevels = 1;
};
