/*
 * Shows the texts of up to two runes, a tab for each. Show stores the rune's id as the tag of its
 * tab, and the click handler finds the text by that tag, so the tags must be set before a tab is
 * triggered.
 */
#include "Classes/UI/HeroRune/HeroRuneInfoAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"

void HeroRuneInfoAlertFrame::_initUI() {
    _bindTabClick(
        "CanvasMain.CanvasTab",
        [this](D_Control* tab) {
            if (const T_EquipmentLvlInfo* rune = StaticDB::GetRunesLvlInfoById(u16(tab->getTag())))
                ScrollText("#LabelContent", GetTextInfo(rune->TxtID));
        },
        true);
}

void HeroRuneInfoAlertFrame::_setText() { SetTitleId(Phrase::GoodToKnow); }

void HeroRuneInfoAlertFrame::Show(int first, int second, bool) {
    AlertSimpleEmptyFrame::Show(true);
    D_Control* shown = nullptr;
    // The second rune comes first so that the first one wins the selection: (12, 15) selects 12,
    // and (-1, 15) selects 15.
    for (const auto& [name, id] :
         {std::pair{"CanvasMain.CanvasTab.CanvasRune1", second}, {"CanvasMain.CanvasTab.CanvasRune0", first}}) {
        // The sign is tested before the cast, which would turn -1 into 65535.
        const T_EquipmentLvlInfo* rune = id < 0 ? nullptr : StaticDB::GetRunesLvlInfoById(u16(id));
        auto* tab = Get<D_Canvas>(name);
        tab->setVisible(rune);
        if (!rune) continue;
        tab->setTag(id);
        tab->Get<D_RuneCanvas>("RuneCanvas")->SetRune(u16(id));
        tab->TextId("Label", rune->owner->NameID);
        shown = tab;
    }
    if (shown) _triggerTabClick(shown);
    CentreRow(Get<D_Canvas>("CanvasMain.CanvasTab"), 20);
}
