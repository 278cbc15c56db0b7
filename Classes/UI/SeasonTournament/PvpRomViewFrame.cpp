/*
 * Lets the player pick a group and hands its number to a callback. Show stores the callback and
 * registers the frame with PvpMainFrame before opening it; a click on a cell ends in _choose.
 */
#include "Classes/UI/SeasonTournament/PvpRomViewFrame.h"

#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/UI/SeasonTournament/PvpMainFrame.h"
#include "Classes/UI/SeasonTournament/SeasonScreen.h"
#include "uitoolkit/D_UI.h"

static const MSG_RESP_PVP_SEASON_INFO& info() { return Player_Season::m_pThis->GetInfo(); }

void PvpRomViewFrame::_initUI() {
    D_UI::FixedScreenFull(GetControl("Bkg"));
    Click("Back", [this] { Close(false); });
    m_groups.OnClick(this, &PvpRomViewFrame::_choose);
    m_groups.Bind(this, "Main.List", &PvpRomViewFrame::_fill);
}

void PvpRomViewFrame::_setText() { TextId("Name.Label", 174005); }

void PvpRomViewFrame::Show(std::function<void(int)> choose) {
    // While the frame is open a second call is dropped along with its callback, so the first
    // caller's stays in force.
    if (IsShow()) return;
    m_choose = std::move(choose);
    PvpMainFrame::m_pThis->SetPopFrame(this);
    Show();
}

void PvpRomViewFrame::_initData() {
    constexpr int Groups = 16, InNone = 174010, InGroup = 174009;
    SeasonScreen::ShowTime(*this);
    m_groups.BindItemDatas(SeasonScreen::CountTo(Groups));
    info().group ? TextId("Tip", InGroup, int(info().group)) : TextId("Tip", InNone);
}

void PvpRomViewFrame::_fill(D_Canvas& cell, int group) {
    // The number alone isn't enough: group 3 of another division or session is a different group,
    // so all three must match.
    const bool isOwn = info().session == PvpMainFrame::m_pThis->GetShownSession() &&
                       info().division == PvpMainFrame::m_pThis->GetDivision() && info().group == group;
    cell.Text("L", "NO.%d", group);
    cell.Visible("AImg", isOwn);
    cell.Image("Bkg", isOwn ? "ui/res/pvp/g_a2.png" : "ui/res/pvp/g_a1.png");
}

void PvpRomViewFrame::_choose(int group) {
    // Closes first, so that a screen opened by the callback comes up after this one has gone.
    Close(false);
    if (m_choose) m_choose(group);
}
