/*
 * Describes a relic or its chips in a popup that can be given another relic while it is open. Show
 * stores the request in m_shown and m_showsAmount, which _initData reads, and then either fills
 * the open popup anew or opens it. Which controls exist decides how the cell and the attributes
 * are shown, so different layouts work with the same code.
 */
#include "Classes/UI/Relics/HolyInfoPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Relics/HolyLook.h"

void HolyInfoPopFrame::Show(const TypeResInfoBig& relic, bool inItemCell) {
    // An unknown id is turned away before m_shown changes, so an open popup keeps what it shows.
    if (!StaticDB::GetHeroHolyInfo(relic.id)) return;
    m_shown = relic;
    m_showsAmount = inItemCell;
    IsShow() ? _fillAnew() : BaseFrame::Show();
}

void HolyInfoPopFrame::_initUI() {
    for (const char* closes : {"Bkg", "#Close"})
        if (GetControl(closes)) Click(closes, [this] { Close(false); });
    if (D_Control* ground = GetControl("Bkg")) {
        ground->SetTouchEnable(true);
        ground->SetZoomEnable(false);
    }
}

void HolyInfoPopFrame::_setText() { WriteTexts(*this, {{"#Title", Phrase::WhatItIs}, {"#A2.Sum", Phrase::YouHave}}); }

// For layouts without a line for each attribute.
void HolyInfoPopFrame::_showAttributes(const T_HeroHolyInfo& relic) {
    const std::vector<T_HeroHolyAttr> attributes = StaticDB::GetHeroHolyAttr(relic, 0, relic.MaxLv);
    for (size_t i = 0; i < 2; ++i) {
        const std::string value = FormatText("#A1.Label_%d", {i + 1}), icon = FormatText("#A1.Img_%d", {i + 1});
        // Both slots are set each time; otherwise a relic with one attribute would still show the
        // second one of the relic before.
        for (const std::string& part : {value, icon}) Visible(part, i < attributes.size());
        if (i >= attributes.size()) continue;
        Text(value, "+%d", attributes[i].value);
        Image(icon, GetHeroAttrIcon(E_HERO_ATTR_TYPE(attributes[i].type)));
    }
}

void HolyInfoPopFrame::_initData() {
    constexpr int ItsChips = 175116;
    const T_HeroHolyInfo* found = StaticDB::GetHeroHolyInfo(m_shown.id);
    if (!found) return;
    const T_HeroHolyInfo& relic = *found;
    const bool isChips = m_shown.kind != GoodsKind::Relic;
    const bool hasOwnCell = GetControl("Main.ItemNewCanvas");
    if (hasOwnCell) HideLeftovers({"Main.Item"});
    auto* cell = Get<D_ItemNewCanvas>(hasOwnCell ? "Main.ItemNewCanvas" : "#Item");
    cell->SetClickEnabled(false);
    isChips ? cell->SetHolyChip(relic.MarkId, {.count = m_showsAmount ? m_shown.amount : -1})
            : cell->SetHoly(relic.MarkId);
    if (!isChips) cell->SetBottomLabel("Lv1");
    const char* name = GetTextInfo(relic.NameID);
    isChips ? TextId("#Name", ItsChips, name) : Text("#Name", name);
    Visible({{"#A1", !isChips}, {"#A2", isChips}});
    // Either way the values are those of star index 0 at the highest level, not those of the
    // player's own relic.
    GetControl("#A1.Label_1") ? _showAttributes(relic)
                              : ShowHolyAttributes(*this, "#A_%d", "Num", relic, 0, relic.MaxLv);
    Text("#Num", "%d", Player_Holy::m_pThis->GetHeroHolyData(relic.MarkId)->amount);
    PlaceRow(Get<D_Canvas>("#A2"), 5);
    // The text is emptied because the popup may have shown another relic before, and front() below
    // needs at least one star.
    if (relic.stars.empty()) return Text("#Content", "");
    const T_HeroHolyStarInfo& star = relic.stars.front();
    TextId("#Content", star.Text0, star.GetPassive(), 1, std::max<int>(star.MaxNum1, 1));
}
