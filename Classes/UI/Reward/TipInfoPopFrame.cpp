/*
 * Shows a text with its icon on Page3 of the layout and hands the other types over to
 * AlertSimpleDescFrame. ShowContent takes that other path, so it does not open this window. Show
 * opens the frame first and fills the page afterwards.
 */
#include "Classes/UI/Reward/TipInfoPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

void TipInfoPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    if (GetControl("TipLabel")) TextId("TipLabel", Phrase::TapBeside);
    for (const char* closes : {"ImgBkg", "#CloseImg"}) Click(closes, [this] { Close(false); });
}

void TipInfoPopFrame::Show(TipInfoType type, const char* title, const char* content, const char* icon) {
    if (type != TipInfo_Icon) return AlertSimpleDescFrame::m_pThis->Show(title, content);
    Show();
    showTitleAndContent(title, content, icon);
}

void TipInfoPopFrame::ShowContent(const char* content) { Show(TipInfo_Plain, GetTextInfo(Phrase::Notice), content); }

void TipInfoPopFrame::showTitleAndContent(const char* title, const char* content, const char* icon) {
    constexpr float Gap = 4;
    const std::string page = "CanvasInfo.PageContainer.Page3.";
    HideLeftovers({"CanvasInfo.PageContainer.Page1", "CanvasInfo.PageContainer.Page2"});
    Visible("CanvasInfo.PageContainer.Page3");
    // The page's origin is rounded down before the label's height is taken off: 120.6 and a height
    // of 30 give 90.
    if (D_Control* tip = GetControl("TipLabel"))  // right below the page
        tip->setPositionY(std::floor(Get("CanvasInfo.PageContainer.Page3")->toWorld({}).y) - float(tip->_height()));
    // A null title or content and a null or empty icon are skipped, and the page keeps what it
    // held.
    if (title) Text(page + "Canvas.TitleLabel", title);
    if (icon && *icon) Image(page + "Canvas.IconImg", icon);
    if (content) ScrollText(page + "ContentLabel", content);
    CentreRow(Get<D_Canvas>(page + "Canvas"), Gap);
}
