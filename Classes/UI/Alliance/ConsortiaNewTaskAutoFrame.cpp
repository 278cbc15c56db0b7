/*
 * Fills a popup with a title and two captioned rows of items, what was won and what was spent. A
 * click on the background or on the close button closes it.
 */
#include "Classes/UI/Alliance/ConsortiaNewTaskAutoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "uitoolkit/D_Frame.h"

void ConsortiaNewTaskAutoFrame::_initUI() {
    constexpr int AboveOthers = -3;
    GetRoot()->SetEvtPriority(AboveOthers);
    Click(
        "ImgBkg", [this] { Close(false); }, Audio_None);
    Click("#ButtonClose", [this] { Close(false); });
}

void ConsortiaNewTaskAutoFrame::Show(const std::string& title, int wonText, const std::vector<TypeResInfoBig>& won,
                                     int spentText, const std::vector<TypeResInfoBig>& spent) {
    BaseFrame::Show();
    Visible({{"ImgBkg", true}, {"CanvasList.CanvasItem", false}, {"CanvasList.ListTopBoxItem", true}});
    ShowItemRows(*this, "CanvasList.ListTopBoxItem", won);
    ShowItemRows(*this, "CanvasList.ListBoxItem", spent);
    Text("#TitleLabel", title);
    TextId("CanvasList.TipLabel1", wonText);
    TextId("CanvasList.TipLabel2", spentText);
}

// The type of the first argument picks the overload: a number is a text id, looked up here, while
// a finished string, such as one with a count filled in, goes directly to the other.
void ConsortiaNewTaskAutoFrame::Show(int title, int wonText, const std::vector<TypeResInfoBig>& won, int spentText,
                                     const std::vector<TypeResInfoBig>& spent) {
    Show(GetTextInfo(title), wonText, won, spentText, spent);
}
