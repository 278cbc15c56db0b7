/*
 * Draws the talents in their three groups and opens the details of the one that is clicked.
 * _forEach alone maps cells to talent numbers, and both the click handlers and the painting go
 * through it, so they can't disagree. _refresh repaints everything on opening and whenever a
 * talent or the journey changes.
 */
#include "Classes/UI/Journey/EndlessJourneyTalentFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EndlessTalent.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Journey/EndlessJourneyTalentInfoFrame.h"
#include "Classes/UI/Journey/JourneyTalents.h"
#include "uitoolkit/D_Canvas.h"

void EndlessJourneyTalentFrame::_initUI() {
    constexpr int Rule = 182146;
    Click("#BtnTip", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Rule); });
    _forEach([](D_Canvas& cell, int talent) {
        cell.Click("ImgIcon", [talent] { EndlessJourneyTalentInfoFrame::m_pThis->Show(talent); });
    });
}

void EndlessJourneyTalentFrame::_initData() {
    Listen({JourneyTalentRaised, JourneyChanged}, &EndlessJourneyTalentFrame::_refresh);
    _refresh();
}

void EndlessJourneyTalentFrame::_forEach(const std::function<void(D_Canvas& cell, int talent)>& fill) {
    constexpr int Columns = 3, InColumn = 7;
    // Cells count from 0 and talents from 1. Talent0 of the second canvas is 7 * 1 + 0 + 1 = 8,
    // and Talent6 of the third is 21.
    for (int column = 1; column <= Columns; ++column)
        Get<D_Canvas>(FormatText("#CanvasTalent%d", {column}))
            ->ForEach("Talent%d", 0, InColumn - 1,
                      [&](D_Canvas& cell, int place) { fill(cell, InColumn * (column - 1) + place + 1); });
}

void EndlessJourneyTalentFrame::_refresh() {
    Text("#CanvasRes1.LabelNum", "%d", HeldForTalents({GoodsKind::Item, TalentStone, 0}));
    Text("#CanvasRes2.LabelNum", "%d", my<Player_TowerDefence>()->GetTDValueB());
    _forEach([](D_Canvas& cell, int talent) {
        const int level = my<Player_TowerDefence>()->GetEndlessTalentLv(talent);
        // A talent at level 0 borrows the row of level 1 for its icon and conditions.
        const T_EndlessTalent* row = StaticDB::GetEndlessTalent(talent, std::max(level, 1));
        if (!row) return;
        cell.Image("ImgIcon", "icon/EndlessTalent/" + row->Icon);
        cell.Visible({{"CanvasLine", level >= 1}, {"LabelLv", level >= 1}});
        cell.Text("LabelLv", "Lv%d", level);
        // A talent at level 0 keeps its colour once its conditions are met.
        cell.SetGray(level < 1 && !IsTalentOpen(*row));
    });
}
