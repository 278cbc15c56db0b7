#include "Classes/UI/Alliance/ConsortiaNewTaskAutoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ListBox.h"

void ConsortiaNewTaskAutoFrame::_initUI() {
    constexpr int AboveOthers = -3;
    BaseFrame::_initUI();
    if (!GetRoot()) return;
    GetRoot()->SetEvtPriority(AboveOthers);
    Click(
        "ImgBkg", [this] { Close(false); }, Audio_None);
    Click("#ButtonClose", [this] { Close(false); });
}

void ConsortiaNewTaskAutoFrame::Show(const std::string& title, int wonText, const std::vector<TypeResInfoBig>& won,
                                     int spentText, const std::vector<TypeResInfoBig>& spent) {
    BaseFrame::Show();
    _refreshNewList("CanvasList.ListTopBoxItem", won);
    _refreshNewList("CanvasList.ListBoxItem", spent);
    Text("#TitleLabel", title);
    TextId("CanvasList.TipLabel1", wonText);
    TextId("CanvasList.TipLabel2", spentText);
}

void ConsortiaNewTaskAutoFrame::Show(int title, int wonText, const std::vector<TypeResInfoBig>& won, int spentText,
                                     const std::vector<TypeResInfoBig>& spent) {
    Show(GetTextInfo(title), wonText, won, spentText, spent);
}

void ConsortiaNewTaskAutoFrame::_refreshNewList(const char* path, const std::vector<TypeResInfoBig>& entries) {
    constexpr size_t PerRow = 5;
    auto* list = Get<D_ListBox>(path);
    list->Build(int((entries.size() + PerRow - 1) / PerRow));
    for (size_t i = 0; i < list->Count() * PerRow; ++i) {
        auto* row = list->Data(int(i / PerRow))->Get<D_Canvas>("ListRow");
        auto* cell = row->Get<D_ItemNewCanvas>(FormatText("CanvasItem_%d", {i % PerRow + 1}));
        cell->setVisible(i < entries.size());
        if (i < entries.size()) cell->SetTypeResInfoBig(entries[i]);
    }
}
