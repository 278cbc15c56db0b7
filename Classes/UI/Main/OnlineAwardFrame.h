/*
 * A plain notice: Show opens the frame first and then writes the caller's text into its label, and
 * the button closes it again.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

// A window with one text and one button.
class OnlineAwardFrame : public FormBase {
  public:
    static inline Single<OnlineAwardFrame> m_pThis;
    OnlineAwardFrame() : FormBase("OnlineAward.xml", Frame_Centred) {}
    void Show(const std::string& text) {
        FormBase::Show();
        Text("CanvasMain.ContentCanvs.TxtLabel", text);
    }

  private:
    void _initUI() override {
        Click("CanvasMain.StepBtn", [this] { Close(false); });
        TextId("CanvasMain.StepBtn.Label", 1707);
    }
};
