/*
 * Lists the alliances that may receive one of the player's cities and sends the transfer once the
 * player has agreed. Show keeps the plot's id, _initData picks the nation whose alliances are
 * listed, and _fill gives each row a button that leads through _ask to _transfer. The waiting time
 * is checked at both of those steps. Meanwhile _update runs every second and keeps the countdown
 * and the grey buttons in step with it.
 */
#include "Classes/UI/GuildWar/GVGCityTransferFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/Tabs.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Tabs = "#CanvasTabs", *Kingdom = "#CanvasTabsKingdom", *NoAlliance = "#CanvasEmpty";
constexpr int MustWait = 133289;

static bool mustWait() { return !Player_GVG::m_pThis->CanTransferLot(); }

void GVGCityTransferFrame::Show(i32 lot) {
    // Stored before the frame opens, since _initData looks the plot up by it.
    m_lot = lot;
    Show(true);
}

void GVGCityTransferFrame::_initUI() {
    _bindTabClick(Tabs, [this](D_Control* tab) { _open(tab->getTag() + 1); });
    m_alliances.Bind(this,
                     {.list = "#ListBox",
                      .pages = "CanvasMain.CanvasRight.PagePickerCanvas",
                      .empty = NoAlliance,
                      .opensFirst = true,
                      .needsThird = true},  // without it the alliance can't get the city
                     &GVGCityTransferFrame::_fill);
}

// Alliances of the kingdom give cities only to each other; the duchies may help one another.
void GVGCityTransferFrame::_initData() {
    constexpr int TheKingdom = 1, LastTab = 4;
    const GVGLot* lot = GetGVGPlayer()->GetLot(m_lot);
    const bool isKingdoms = lot && lot->GetLotInfo().nation == TheKingdom;
    Visible({{Tabs, !isKingdoms}, {Kingdom, isKingdoms}});
    Listen(SecondPassed, [this](float) { _update(); });
    _update();
    // The kingdom has no choice of tabs, so its list is opened directly.
    if (isKingdoms) return _open(TheKingdom);
    const int own = StaticDB_Thorns::m_pThis->GetMapEdit_NationValue(GetGVGPlayer()->GetSelfGuildLotID());
    // Nations 2 to 5 belong to tabs 1 to 4. Nation 3 opens tab 2, and an own nation of 0 gives -1,
    // which is raised to tab 1.
    _triggerTabClick(TabFor(Get<D_Canvas>(Tabs), std::clamp(own - 1, 1, LastTab)));
}

void GVGCityTransferFrame::_open(int nation) {
    constexpr int Receivers = 33;
    m_alliances.Open(Receivers, u32(nation));
    Visible(NoAlliance, true);
}

void GVGCityTransferFrame::_fill(D_Canvas& cell, const Ranked& alliance) {
    cell.Get<D_AllianceFlagCanvas>("AllianceFlagCanvas")->SetFlag(alliance.banner);
    cell.Text("LabelName", std::string_view(alliance.secondName));
    cell.Text("LabelCount", "%d", alliance.flag);
    cell.Text("LabelLot", "%d/%d", i32(alliance.secondValue), alliance.value);
    cell.Grey("ButtonTransfer", mustWait());
    // The click keeps its own copy of the row, because the list may be filled again before the
    // player answers.
    cell.Click("ButtonTransfer", [this, alliance] { _ask(alliance); });
}

void GVGCityTransferFrame::_update() {
    if (!IsShow()) return;
    const bool waits = mustWait();
    // The rows are filled again just when the wait begins or ends, not every second.
    if (std::exchange(m_waits, waits) != waits) m_alliances.Refill();  // the buttons are grey during the wait
    if (D_Canvas* place = Get("#LabelCD")->GetCanvas()) place->setVisible(waits);
    if (waits) Text("#LabelCD", FormatTimeWith2Unit(u32(Player_GVG::m_pThis->GetThornsTransferTime()), false));
}

void GVGCityTransferFrame::_ask(const Ranked& alliance) {
    constexpr int Sure = 133283;
    if (Refuse(mustWait(), MustWait)) return;
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Sure, [this, alliance] { _transfer(alliance); });
}

void GVGCityTransferFrame::_transfer(const Ranked& alliance) {
    constexpr int NoRight = 133311, HasTroops = 133284, IsFull = 133286;
    const GVGLot* lot = GetGVGPlayer()->GetLot(m_lot);
    // Time has passed since the question, so the wait is checked again. The checks stop at the
    // first that refuses, and a plot that can't be found is refused like one with troops. An
    // alliance at 5/5 is full, one at 4/5 is not.
    if (Refuse(mustWait(), MustWait) || Refuse(!GetGVGPlayer()->HaveOptAuthority(GVGOpt_Transfer), NoRight) ||
        Refuse(!lot || lot->GetLotInfo().troops, HasTroops) || Refuse(alliance.secondValue >= alliance.value, IsFull))
        return;
    RequestThornsTransferLot(m_lot, alliance.thirdValue);
}
