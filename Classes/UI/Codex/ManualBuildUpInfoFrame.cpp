/*
 * Lists the levels of one building look with the percentage that each adds. Show stores the look
 * before the window opens, because _initData builds one row for each of its levels.
 */
#include "Classes/UI/Codex/ManualBuildUpInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/RowCells.h"

void ManualBuildUpInfoFrame::Show(const T_BuildSkinInfo& skin) {
    m_skin = &skin;
    FormBase::Show(true);
}

// Layouts may have all that a question to the player needs.
void ManualBuildUpInfoFrame::_initUI() {
    HideLeftovers({"#CanvasButtons", "#LabelTip", "#CanvasCheckBox", "#LabelContent"});
    if (GetControl("CanvasShadeBg")) Click("CanvasShadeBg", &ManualBuildUpInfoFrame::_closeClickEvt, Audio_None);
}

void ManualBuildUpInfoFrame::_initData() {
    constexpr int Title = 9614;
    SetTitle(GetTextInfo(Title));
    if (!m_skin) return;
    auto* list = Get<D_ListBox>("#ListBox");
    list->Build(int(m_skin->levels.size()));
    for (int i = 0; i < list->Count(); ++i) {
        // Levels count from 1 and rows from 0, so row 0 asks for level 1.
        const T_BuildSkinLvlInfo* level = m_skin->GetLvlInfo(u8(i + 1));
        const std::vector<D_Canvas*> cells = CellsOf(list->Data(i));  // some rows hold the level's labels themselves
        if (cells.empty()) return;
        D_Canvas* cell = cells.front();
        // A level without data keeps its row but hides the cell; the cell is shown again
        // explicitly, as a row may be reused.
        cell->setVisible(level);
        if (!level) continue;
        // Only odd rows get the background, which stripes the list.
        cell->Visible("ImgBg", i % 2);
        cell->Text("LabelLv", "Lv%d", int(level->Lv));
        cell->Text("LabelAdd", "+%d%%", level->Hp);
        cell->Get<D_PropertyCanvas>("PropertyIcon")->SetPropertyTip(Hero::ConvertToHeroAttr(0));
    }
}
