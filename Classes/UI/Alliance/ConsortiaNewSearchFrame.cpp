/*
 * Searches alliances by the typed text and lists the matches. _search empties the list, shows the
 * waiting state and sends the request; the answer then fills the list or leaves the text that
 * nothing was found. A second answer brings the last battles, which _view needs to open an
 * alliance. The window goes away when a player without an alliance gets one.
 */
#include "Classes/UI/Alliance/ConsortiaNewSearchFrame.h"

#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewViewFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_EditBox.h"

enum : int { HowToSearch = 922182, NoneFound };  // texts

void ConsortiaNewSearchFrame::_initUI() {
    Click("#ButtonSearch", &ConsortiaNewSearchFrame::_search);
    m_found.Bind(this, "#ListBox", &ConsortiaNewSearchFrame::_fill);
}

void ConsortiaNewSearchFrame::_setText() { ShowRoom(*this, "#EditBox"); }

void ConsortiaNewSearchFrame::_initData() {
    m_found.BindItemDatas({});
    WriteTexts(*this, {{"#CanvasEmpty.Text", HowToSearch}});
    Visible("#CanvasEmpty");
    // Recorded at the opening so that later changes can be told apart: a player who was a member
    // already keeps the window open.
    m_wasMember = my<Player_Consortia>()->IsInAlliance();
    Listen(AllianceChanged, [this] {
        if (my<Player_Consortia>()->IsInAlliance() && !m_wasMember) FrameManager::m_pThis->PopFrame(this, false, true);
    });
}

void ConsortiaNewSearchFrame::_search() {
    m_found.BindItemDatas({});
    Visible("#CanvasEmpty");
    auto* box = Get<D_EditBox>("#EditBox");
    if (box->GetText().empty()) return;
    TellAwaited(*this, "#CanvasEmpty.Text", true, NoneFound);
    // Sent before the box is emptied, as the request takes its text from there.
    RequestRankConsortia(0, List_Search, box->GetText());
    box->SetText("");
}

void ConsortiaNewSearchFrame::Server_RespRankConsortia(MSG_RESP_RANKCONSORTIA* page) {
    const auto entries = page->entries();
    if (!IsShow()) return;
    TellAwaited(*this, "#CanvasEmpty.Text", false, NoneFound);
    Visible("#CanvasEmpty", entries.empty());
    if (!entries.empty()) m_found.BindItemDatas(AllOf(entries));
}

void ConsortiaNewSearchFrame::Server_RespRankConsortiaEx(MSG_RESP_RANKCONSORTIA_EX* battles) {
    if (!IsShow()) return;
    // The battles are replaced as a whole, so none of an earlier search remain.
    m_lastBattles.clear();
    for (const auto& [alliance, lastBattle] : battles->entries()) m_lastBattles[alliance] = lastBattle;
}

void ConsortiaNewSearchFrame::_fill(D_Canvas& cell, const Alliance& alliance) {
    ShowAlliance(cell, alliance);
    ShowJoinPower(cell, alliance.joinPower);
    // Both handlers hold a copy of the alliance, so they don't depend on the row data, which the
    // next search replaces.
    cell.Click("ButtonView", [this, alliance] { _view(alliance); });
    cell.Click("ButtonJoin", [this, alliance] { _join(alliance); });
    cell.Enable("ButtonJoin", !my<Player_Consortia>()->IsInAlliance());
}

void ConsortiaNewSearchFrame::_view(const Alliance& alliance) {
    if (alliance.consortiaId == GetMainPlayer()->GetConsortiaMySelf()->consortiaId) return Close(true);
    const auto lastBattle = m_lastBattles.find(alliance.consortiaId);
    // An alliance without an entry here can't be viewed, so the click does nothing.
    if (lastBattle != m_lastBattles.end()) ConsortiaNewViewFrame::m_pThis->Show(alliance, lastBattle->second);
}

void ConsortiaNewSearchFrame::_join(const Alliance& alliance) {
    if (IsBarredFromAlliances() || !my<Player_Wealth>()->CheckName()) return;
    // The server is asked only if the member count and the required power don't already rule the
    // player out.
    if (!IsRefusedBy(alliance.memberCount, alliance.memberMax, alliance.joinPower))
        RequestJoinConsortia(alliance.consortiaId, 0);
}
