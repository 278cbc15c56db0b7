#pragma once
#include "Classes/UI/Common/FormBase.h"

struct T_SceneSkinData;

enum E_BuySkinFrameType : int { BuySkin_ForGood = 1, BuySkin_ForATime = 2 };

// What a look of the home city costs, before it is paid.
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
