#include "Classes/UI/Relics/HolyInfoPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Caption.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Relics/HolyLook.h"

// The second parameter is the cell's look, which makes no difference here.
void HolyInfoPopFrame::Show(const TypeResInfoBig& relic, bool) {
    if (!StaticDB::GetHeroHolyInfo(relic.id)) return;
    m_shown = relic;
    IsShow() ? _fillAnew() : BaseFrame::Show();
}

void HolyInfoPopFrame::_initUI() {
    Captions(*this, {{"#Title", 42063}, {"#A2.Sum", 36109}});
    for (const char* closes : {"Bkg", "#Close"}) Click(closes, [this] { Close(false); });
}

void HolyInfoPopFrame::_initData() {
    constexpr int ItsChips = 175116;
    const T_HeroHolyInfo* found = StaticDB::GetHeroHolyInfo(m_shown.id);
    if (!found) return;
    const T_HeroHolyInfo& relic = *found;
    const bool isChips = m_shown.kind != GoodsKind::Relic;
    auto* cell = Get<D_ItemNewCanvas>("#Item");
    cell->SetClickEnabled(false);
    isChips ? cell->SetHolyChip(relic.MarkId) : cell->SetHoly(relic.MarkId);
    const char* name = GetTextInfo(relic.NameID);
    isChips ? TextId("#Name", ItsChips, name) : Text("#Name", name);
    Visible({{"#A1", !isChips}, {"#A2", isChips}});
    ShowHolyAttributes(*this, "#A_%d", "Num", relic, 0, relic.MaxLv);
    Text("#Num", "%d", Player_Holy::m_pThis->GetHeroHolyData(relic.MarkId)->amount);
    PlaceRow(Get<D_Canvas>("#A2"), 10);
    if (relic.stars.empty()) return Text("#Content", "");
    const T_HeroHolyStarInfo& star = relic.stars.front();
    TextId("#Content", star.Text0, star.GetPassive(), 1, std::max<int>(star.MaxNum1, 1));
}
