#pragma once
#include "Classes/UI/Common/AnyText.h"
#include "Classes/UI/Common/FormBase2.h"

// A small empty window with a title and an X: the base of small dialogs.
class AlertSimpleEmptyFrame : public FormBase2 {
  public:
    explicit AlertSimpleEmptyFrame(std::string layout = "AlertSimpleEmptyFrame.xml")
        : FormBase2(std::move(layout), Frame_Centred) {}
    using FormBase2::Show;
    void SetTitle(const AnyText& title);  // an empty title changes nothing
    void SetTitleId(int id) { SetTitle(id); }
    virtual void SetContent(const AnyText& content);  // for layouts with a "#LabelContent"
    void SetContentId(int id) { SetContent(id); }
    void SetButtonCloseVisible(bool visible) { Visible("CanvasBaseMain.ButtonClose", visible); }
    void IgnorShadeBgClick(bool ignore) { m_ignoresShade = ignore; }  // until the next show

  protected:
    void _beginUI() override;
    void _beginData() override;
    virtual void _onClickButtonClose();

  private:
    void _onClickCanvasShadeBg();
    bool m_ignoresShade = false;
};
