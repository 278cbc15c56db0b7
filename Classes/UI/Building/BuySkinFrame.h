#pragma once
#include "Classes/UI/Common/FormBase.h"

struct T_SceneSkinData;

enum E_BuySkinFrameType : int { BuySkin_ForGood = 1, BuySkin_ForATime = 2 };

// Shows the price of a look for the home city, before the player pays.
class BuySkinFrame : public FormBase {
  public:
    static inline Single<BuySkinFrame> m_pThis;
    BuySkinFrame() : FormBase("BuySkinNew.xml", Frame_Centred | Frame_ShadeCloses) {}
    using FormBase::Show;
    void Show(const T_SceneSkinData* skin, E_BuySkinFrameType kind);

  private:
    void _initUI() override;
    void _closeClickEvt(D_Control* control) override;

    const T_SceneSkinData* m_skin = nullptr;
    E_BuySkinFrameType m_kind = BuySkin_ForGood;
};
