#pragma once
#include "Classes/UI/Common/FormBase.h"

struct T_SceneSkinData;

// A look of the home city: its picture, its music and its price.
class SceneSkinAlertFrame : public FormBase {
  public:
    static inline Single<SceneSkinAlertFrame> m_pThis;
    SceneSkinAlertFrame() : FormBase("SceneSkinAlertNew.xml", Frame_Centred | Frame_Mutex | Frame_ShadeCloses) {}
    using FormBase::Show;
    void Show(int skin);

  private:
    void _initUI() override;
    void _setText() override;
    void _closeClickEvt(D_Control* control) override;
    void _doClose() override;
    void _placeButtons();

    const T_SceneSkinData* m_skin = nullptr;
};
