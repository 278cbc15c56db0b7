#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/FormBase.h"

// The paid track of a mini-game's pass: what it brings at once, and its price.
class MiniGameCommonBPBuyFrame : public FormBase {
  public:
    static inline Single<MiniGameCommonBPBuyFrame> m_pThis;
    MiniGameCommonBPBuyFrame() : FormBase("MiniGameCommonBPBuyFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(E_ACTIVITY_TYPEID activity);

  private:
    void _initUI() override;
    void _refresh();
    void _buy();

    E_ACTIVITY_TYPEID m_activity{};
};
