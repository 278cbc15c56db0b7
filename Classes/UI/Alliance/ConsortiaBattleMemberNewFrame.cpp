/*
 * Shows an opponent's members in a sideways list, two cards to a column, and brings the player
 * back to the same spot after an attack. _attack notes the column and scroll offset before handing
 * over to the base class; when the list arrives again, _addMemberList rebuilds the columns and
 * restores that offset. _refresh fills the cards from m_members and can run at any time, with an
 * empty list too.
 */
#include "Classes/UI/Alliance/ConsortiaBattleMemberNewFrame.h"

#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *List = "#CanvasMain.ListMember", *Attack = "#CanvasMain.BtnBattle";

static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }

void ConsortiaBattleMemberNewFrame::Show(u32 alliance) {
    // A scroll position noted for one alliance means nothing in another's list, so it is kept just
    // for the same alliance.
    if (m_alliance != alliance) m_column = 0;
    ConsortiaBattleMemberBaseFrame::Show(alliance);
}

void ConsortiaBattleMemberNewFrame::_initUI() {
    constexpr int Beyond = 115;  // the last column is wider than its place
    Get<D_ListBox>(List)->GetTableView()->setMinScrollOffset({-GetFixedSize(Beyond), 0});
    Click("#CanvasMain.TopRight.CanvasAdd", [] { battle()->Recover(); });
    Click("#CanvasMain.BtnClose", [this] { Close(false); });
    Click("#CanvasMain.BtnHelp", [this] { EventHelpFrame::m_pThis->Show(this, EventHelp_AllianceBattle); });
    Click(Attack, &ConsortiaBattleMemberNewFrame::_attack);
}

void ConsortiaBattleMemberNewFrame::_initData() {
    // Removes columns from an earlier showing, whose cards carry indexes into a list that is no
    // longer there. The heading and counters can be drawn before the members arrive.
    Get<D_ListBox>(List)->RemoveAll();
    _refresh();
}

void ConsortiaBattleMemberNewFrame::_refresh() {
    if (!battle()->IsConsortiaBattleValid()) return Close(false);
    if (const ConsortiaBattleOpponentConsortia* foe = _opponent()) {
        Text("#CanvasMain.TopCenter.LabelName", PlainText(TextOf(foe->name)));
        Get<D_AllianceFlagCanvas>("#CanvasMain.TopCenter.CanvasFlag")->SetFlag(foe->banner);
    }
    const int left = battle()->GetChallengesLeft();
    Text("#CanvasMain.TopRight.LabelCount", "%d/%d", left, StaticDB::GetConsortiaBattleNumberMax());
    Visible("#CanvasMain.TopRight.CanvasAdd", battle()->CanRecover());
    if (battle()->IsBeaten(m_selected)) m_selected = 0;
    auto* list = Get<D_ListBox>(List);
    for (int column = 0; column < list->Count(); ++column) {
        // Even columns use CellIndex0 and odd ones CellIndex2. _addMemberList shows the same one
        // of the two, so both places must change together.
        auto* cell =
            list->Data(column)->Get<D_Canvas>(column % 2 ? "CanvasCell1.CellIndex2" : "CanvasCell1.CellIndex0");
        cell->ForEach("Canvas%d", 1, 2, [&](D_Canvas& card, int n) {
            // Column 3 holds members 6 and 7. With an odd number of members, _fillCard hides the
            // second card of the last column.
            card.SetGray(!_fillCard(card, size_t(2 * column + n - 1), "ImgSel"));
            card.SetClipToParents(false);  // cards reach beyond their column
            // Must follow _fillCard, which sets a click handler of its own. This one replaces it
            // and passes on the tap just when the list reports a click.
            card.OnClick([this, list](D_Control* card) {
                if (list->IsClicked()) _cardClick(card);
            });
        });
    }
    _enableAttack(left && m_selected);
}

void ConsortiaBattleMemberNewFrame::_attack() {
    const auto rival = std::ranges::find_if(m_members, [this](const auto& one) { return one.user == m_selected; });
    // Noted just when a selected member is in the list and a challenge is left, since the base
    // class refuses the attack otherwise. Member 13, for example, is in column 13 / 2 = 6.
    if (rival != m_members.end() && battle()->GetChallengesLeft()) {
        m_column = int(rival - m_members.begin()) / 2;
        m_offset = Get<D_ListBox>(List)->GetViewOffset();
    }
    ConsortiaBattleMemberBaseFrame::_attack();
}

void ConsortiaBattleMemberNewFrame::_addMemberList() {
    constexpr int InSight = 6;
    auto* list = Get<D_ListBox>(List);
    list->RemoveAll();
    // Rounds up, so five members get three columns.
    for (size_t column = 0; column < (m_members.size() + 1) / 2; ++column) {
        auto* cell = list->Append()->Get<D_Canvas>("CanvasCell1");
        cell->setTag(int(column));
        cell->Visible({{"CellIndex0", column % 2 == 0}, {"CellIndex2", column % 2 == 1}});
    }
    // The offset is restored just for attacks from column 6 onwards; nearer ones leave the list at
    // its start. It needs the columns to be in place already. The exchange clears the note, so a
    // later reload without an attack doesn't jump.
    if (std::exchange(m_column, 0) >= InSight) list->AdjustViewOffset(m_offset);
    _refresh();
}

void ConsortiaBattleMemberNewFrame::_enableAttack(bool enable) { Enable(Attack, enable); }
