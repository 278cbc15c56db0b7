/*
 * Lists all fate levels of one mark and sets the reached ones apart. Show stores the mark, and
 * _initData combines the level table with the player's level.
 */
#include "Classes/UI/HeroFate/HeroFateOverviewFrame.h"

#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "uitoolkit/D_ListBox.h"

void HeroFateOverviewFrame::Show(int mark) {
    // Checked before the cast, which would turn -1 into 65535.
    if (mark < 0) return;
    m_mark = u16(mark);
    FormBase::Show(true);
}

void HeroFateOverviewFrame::_initData() {
    const auto* levels = StaticDB::GetHeroFateLvVec(m_mark);
    if (!levels) return;
    const int reached = Player_HeroFate::m_pThis->GetHeroFateLv(m_mark);
    auto* list = Get<D_ListBox>("#ListInfo");
    list->Build(int(levels->size()));
    for (int i = 0; i < list->Count(); ++i) {
        const T_HeroFateLvInfo& level = (*levels)[i];
        auto* cell = list->Data(i)->Get<D_Canvas>("CanvasCell");
        cell->Visible({{"ImgBg", i % 2}, {"CanvasN", i >= reached}, {"CanvasH", i < reached}});
        auto* look = cell->Get<D_Canvas>(i < reached ? "CanvasH" : "CanvasN");
        look->Text("LabelStar", "%d", level.Lv);
        // A level's demand stands in the entry before it, so the first row shows 0.
        look->Text("LabelDemand", "%d", i ? (*levels)[i - 1].Fate : 0);
        look->Text("LabelPro", "+%d", level.Data);
        auto* icon = look->Get<D_PropertyCanvas>("PropertyIcon");
        icon->SetPropertyTip(Hero::ConvertToHeroAttr(u8(level.Type - 1)));
        look->SetGray(i >= reached);
    }
    // With 3 of 10 reached, index 3 is the next level; with all 10, it stays at 9.
    list->AdjustViewAtIndex(std::min(reached, list->Count() - 1), false, Adjust_End);
}
