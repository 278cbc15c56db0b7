/*
 * Declares the window for the levels of a building look, which callers open with a look, since the
 * base class's Show is made private.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

struct T_BuildSkinInfo;

// The bonuses of each level of a building's look.
class ManualBuildUpInfoFrame : public FormBase {
  public:
    static inline Single<ManualBuildUpInfoFrame> m_pThis;
    ManualBuildUpInfoFrame() : FormBase("ManualBuildUpInfoFrame.xml", Frame_Centred | Frame_ShadeCloses) {
        m_closesAnimated = false;
    }
    void Show(const T_BuildSkinInfo& skin);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    // Not owned; null until the first Show, in which case _initData builds no rows.
    const T_BuildSkinInfo* m_skin = nullptr;
};
