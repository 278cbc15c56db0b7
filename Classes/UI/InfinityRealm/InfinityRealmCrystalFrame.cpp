/*
 * Shows how many crystals of each kind the player holds and the bonus they add up to. The sum is
 * built while the crystal cells are filled, so the attribute cells must come second.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmCrystalFrame.h"

#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"

void InfinityRealmCrystalFrame::_initUI() {
    Click("#BtnClose", [this] { Close(true); });
}

void InfinityRealmCrystalFrame::_initData() {
    Listen(RealmChanged, &InfinityRealmCrystalFrame::_refresh);
    _refresh();
}

void InfinityRealmCrystalFrame::_refresh() {
    constexpr int Attributes = 6;
    if (!IsShow()) return;
    int bonus = 0;
    // Cells and the crystals array count from 0, the table's ids from 1.
    ForEach("#ItemList.Item%d", 0, MSG_RESP_IR_SEASON_INFO::Crystals - 1, [&](D_Canvas& cell, int n) {
        const int held = Player_InfinityRealm::m_pThis->GetSeason().crystals[size_t(n)];
        const T_InfinityRealmCrystal* crystal = StaticDB::GetInfinityRealmCrystal(n + 1);
        // Three crystals with Add 2 and one with Add 5 make 3 * 2 + 5 = 11, and each of the six
        // attributes then shows 11%.
        if (crystal) bonus += held * crystal->Add;
        cell.Text("LabelCount", "%d", held);
    });
    ForEach("#CanvasCells.CanvasCell%d", 1, Attributes, [&](D_Canvas& cell, int n) {
        cell.setVisible(true);
        cell.Get<D_PropertyCanvas>("IconAttr")->SetPropertyTip(Hero::ConvertToHeroAttr(u8(n - 1)));
        cell.Text("Label", "%d%%", bonus);
    });
}
