/*
 * Draws the state of the dispute over its map and asks the server for news when that state may be
 * out of date. Refresh reads the info held by Player_PT, drops the collected players, deadlines
 * and protected cells, and has _showRunning rebuild them while a match runs. There the players are
 * sorted by id, and a player's index in that order is his colour on the map, in the countdown rows
 * and in GetPlayerColor. _update runs on FramePassed, redraws the clocks and sends the requests.
 * Nothing here listens for the answers, so Refresh must be called when one is in.
 */
#include "Classes/UI/Dispute/PTMainFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PTerritory.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Geometry.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Dispute/PTDayCalFrame.h"
#include "Classes/UI/Dispute/PTLogsFrame.h"
#include "Classes/UI/Dispute/PTRankData.h"
#include "Classes/UI/Dispute/PTRankFrame.h"
#include "Classes/UI/Dispute/PTRewardFrame.h"
#include "Classes/UI/Dispute/PTSettingFrame.h"
#include "Classes/UI/Dispute/PTTaskFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_ProgressEx.h"

static const MSG_RESP_PTERRITORY_SEASON_INFO& info() { return my<Player_PT>()->GetInfo(); }
static TerritorialDisputeMainScene* scene() { return SceneManager::GetInstance()->GetTerritorialDisputeMainScene(); }

void PTMainFrame::_initUI() {
    Click("Close", [] { my<Player_PT>()->ExitPT(); });
    Click("Tip", [] { EventHelpFrame::m_pThis->ShowCustom(194702, 194703, 0, 0, Phrase::GoodToKnow, true); });
    for (const char* button : {"#HeroSet_1", "#HeroSet_2"}) Click(button, [] { PTSettingFrame::m_pThis->Show(true); });
    for (const char* button : {"#Rank", "C.c"}) Click(button, [] { PTRankFrame::m_pThis->Show(true); });
    Click("#Log", [] { PTLogsFrame::m_pThis->Show(true); });
    Click("#Task", [] { PTTaskFrame::m_pThis->Show(true); });
    Click("#A", [] { PTRewardFrame::m_pThis->Show(true); });
    Click("#B", &PTMainFrame::_foundCountry);
}

void PTMainFrame::_initData() {
    // RefreshRed compares the newest report with this stored time, so it is loaded before the
    // first Refresh.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_PTERR_TIME);
    Refresh();
    Listen(FramePassed, &PTMainFrame::_update);
}

void PTMainFrame::Show() {
    constexpr int Notice = 174040;
    BaseFrame2::Show();
    PTDayCalFrame::m_pThis->CheckShow();
    Refuse(info().result == info().WithNotice, Notice);
}

void PTMainFrame::ShowFrame() {
    BaseFrame2::ShowFrame();
    Refresh();
}

void PTMainFrame::Close(bool animated) {
    // Closing a hidden screen ends here, so the notification below goes out only if the screen was
    // shown.
    if (!IsShow()) return;
    BaseFrame2::Close(animated);
    NC::Notify(BuildingButtonsChanged, false);
}

bool PTMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    // The info may have aged while another frame lay above, so it is requested again on the way
    // back to the top.
    if (IsShow()) RequestPTerritoryInfo();
    return rises;
}

bool PTMainFrame::KeyBackClick() {
    if (!IsShow()) return false;
    my<Player_PT>()->ExitPT();
    return true;
}

// ---- messages of the server

void PTMainFrame::Refresh() {
    if (!IsShow()) return;
    // _update leaves the dispute then; here it is too early, because the game's state can't change while its screens
    // open
    if (info().state == PT_Closed) return;
    m_untilRefresh = info().period;
    // _showRunning only appends to these collections. Leftovers would shift the colours and the
    // countdown rows and keep old cells protected.
    m_players.clear();
    m_deadlines.clear();
    m_protected.clear();
    if (scene()) scene()->ClearAllCellColor();

    const auto& tasks = StaticDB::GetPTerritoryTasks();
    const bool hasReward = std::ranges::any_of(tasks, [](const T_PTerritoryTask& task) {
        return !Player_PT::IsClaimed(task.Order) && Player_PT::GetProgress(task.group) >= task.Parameter;
    });
    // isClosed means the result WithNotice, not the state PT_Closed, which has already returned
    // above. It hides the menu and the teams whatever the state is.
    const bool isRunning = info().state == PT_Running, isClosed = info().result == info().WithNotice;
    Visible({{"#Task.c", hasReward},
             {"#HeroSet_1", isRunning && !isClosed},
             {"#HeroSet_2", !isRunning && !isClosed},
             {"Teams", isRunning && !isClosed},
             {"C", isRunning && !isClosed},
             {"Menu", !isClosed},
             {"#A", isRunning},
             {"#Log", isRunning},
             {"#Task", isRunning || hasReward},
             {"#B", false}});
    if (D_Control* own = GetControl("#Own")) own->setVisible(isRunning);
    const float log = Get("#Log")->getPositionY(), rank = Get("#Rank")->getPositionY();
    // While the match runs, the button goes as far beyond #Log as #Rank is before it: with #Rank
    // at 300 and #Log at 200 it lands at 100. Otherwise #Log is hidden and the button takes its
    // place.
    Get("#Task")->setPositionY(isRunning ? 2 * log - rank : log);
    if (isRunning) _showRunning();
    // This has to follow _showRunning, because _showOwn may have just shown the button.
    if (isClosed) Visible("#B", false);
    // Fills in the clocks at once instead of in the next frame. Zero seconds leave the refresh
    // timer as it is.
    _update(0);
}

void PTMainFrame::_showRunning() {
    RefreshRed();
    if (const T_PTerritoryDanScore* dan = StaticDB::GetPTerritoryDanScore(info().score)) {
        TextId("#A.L", dan->Text);
        Image("#A.B", "ui/res/PTerritory/%d.png", dan->id);
    }
    Text("#HeroSet_1.N", "%d/%d", my<Player_PT>()->CountStanding(), info().heroes().size());

    std::vector<PTErritoryPlayer> players;
    for (const PTErritoryPlayer player : info().players()) {
        players.push_back(player);
        // The place is the position in the server's list, so it is taken here, before the sort
        // below changes the order.
        if (player.user == GetUserId()) _showOwn(player, int(players.size()));
    }
    // Sorting by id makes the colours independent of the order in the message: the same set of
    // players gets the same colours after each refresh.
    std::ranges::sort(players, {}, [](const PTErritoryPlayer& player) { return i64(player.user); });
    for (const PTErritoryPlayer& player : players) m_players.push_back(player.user);
    // GetPlayerColor searches m_players, so this call and the countdowns must come after the loop
    // that fills it.
    if (auto* own = dynamic_cast<D_Canvas*>(GetControl("#Own"))) ShowPTLand(*own, "a", GetPlayerColor(GetUserId()));
    _paint(players);
    _showCountdowns(std::move(players));
}

void PTMainFrame::_showOwn(const PTErritoryPlayer& own, int place) {
    Text("#N", "%d", place);
    Text("#N_1", "%d", own.score);
    Text("#N_2", "%d", int(own.cellCount));
    // The button to found a country appears only for a player who has none; _foundCountry then
    // checks the number of his cells.
    Visible("#B", own.end == PTErritoryPlayer::HasNoCountry);
}

// ---- the map

void PTMainFrame::_paint(const std::vector<PTErritoryPlayer>& players) {
    Grid grid;
    // Cells that no player holds keep this value, by which _protect skips them.
    for (auto& column : grid) column.fill(TDM_NoColor);
    for (size_t color = 0; color < players.size(); ++color)
        for (size_t i = 0; i < players[color].cellCount; ++i) {
            const u8 code = players[color].cells[i].code;
            // The low four bits hold the column and the high four the row, both counted from 1.
            // Code 0x32 gives x = 1 and y = 2. A zero half wraps around to a huge unsigned number,
            // so the check below drops it along with cells beyond the map.
            const size_t x = (code & 15u) - 1u, y = (code >> 4u) - 1u;
            if (x >= grid.size() || y >= grid.size()) continue;
            grid[x][y] = u8(color);
            if (scene()) scene()->AddCellColor(Tool_GetMapCellID(int(x) + 1, int(y) + 1, Size), E_TDM_COLOR(color));
        }
    _protect(grid);
}

// A cell is protected if all cells around it belong to the same player.
void PTMainFrame::_protect(const Grid& grid) {
    std::array<std::vector<int>, TDM_Colors> zones;
    const auto holds = [&](int x, int y, u8 color) {
        // Neighbours beyond the edge count as held. A corner cell is therefore protected by just
        // two cells of its own colour. Only the four direct neighbours are tested, not the
        // diagonal ones.
        return x < 0 || y < 0 || x >= Size || y >= Size || grid[size_t(x)][size_t(y)] == color;
    };
    for (int x = 0; x < Size; ++x)
        for (int y = 0; y < Size; ++y) {
            const u8 color = grid[size_t(x)][size_t(y)];
            if (color >= TDM_Colors || !holds(x - 1, y, color) || !holds(x + 1, y, color) || !holds(x, y - 1, color) ||
                !holds(x, y + 1, color))
                continue;
            zones[color].push_back(Tool_GetMapCellID(x + 1, y + 1, Size));
            // The ids are built from coordinates counted from 1, as in CanAttack, which looks them
            // up here.
            m_protected.insert(zones[color].back());
        }
    for (u8 color = 0; color < TDM_Colors; ++color)
        if (scene() && !zones[color].empty()) scene()->CreateProtectedZone(E_TDM_COLOR(color), zones[color]);
}

bool PTMainFrame::CanAttack(u8 cell) const {
    // The cell is packed like the codes in _paint, column in the low half and row in the high
    // half, but its halves go in unchanged because the id counts from 1 too.
    return !m_protected.contains(Tool_GetMapCellID(cell & 15, cell >> 4, Size));
}

E_TDM_COLOR PTMainFrame::GetPlayerColor(i64 user) const {
    const auto found = std::ranges::find(m_players, user);
    return found == m_players.end() ? TDM_NoColor : E_TDM_COLOR(found - m_players.begin());
}

// ---- clocks

void PTMainFrame::_showCountdowns(std::vector<PTErritoryPlayer> players) {
    // Players without a positive end have no countdown. The rest are sorted with the earliest end
    // first, so if there are more than five, the latest ones get no row.
    std::erase_if(players, [](const PTErritoryPlayer& player) { return player.end < 1; });
    std::ranges::stable_sort(players, {}, [](const PTErritoryPlayer& player) { return i32(player.end); });
    Get<D_Canvas>("Teams")->ForEach("T_%d", 1, 5, [&](D_Canvas& row, int n) {
        row.setVisible(size_t(n) <= players.size());
        if (!row.isVisible()) return;
        const PTErritoryPlayer& player = players[size_t(n) - 1];
        const E_TDM_COLOR color = GetPlayerColor(player.user);
        ShowPTLand(row, "a", color);
        auto* bar = row.Get<D_ProgressEx>("Pro");
        bar->SetContentImage(Img_File,
                             FormatText("ui/res/PTerritory/Territory_progress_%s.png", {PTColorNames[color]}));
        bar->SetMaximum(StaticDB::GetPTerritoryTime());
        // Rows are visited in order and visible ones come first, so entry i belongs to row T_(i +
        // 1). _update relies on that.
        m_deadlines.push_back(player.end);
    });
}

// Asks the server again when a countdown has ended, but leaves it time to settle the result.
void PTMainFrame::_update(float seconds) {
    if (!IsShow()) return;
    if (info().state == PT_Closed) return my<Player_PT>()->ExitPT();
    const i64 now = ServerNow();
    // Three things make a request due: the end of the current phase, the end of a countdown, and,
    // during a match, the refresh period running out.
    bool isDue = info().end < now;
    if (info().state == PT_Running && (m_untilRefresh -= seconds) < 0) {
        m_untilRefresh = info().period;
        isDue = true;
    }
    Text("#T", FormatTimeLeft(u32(TimeLeft(info().end))));
    for (size_t i = 0; i < m_deadlines.size(); ++i) {
        auto* row = Get<D_Canvas>(FormatText("Teams.T_%d", {i + 1}));
        const int remaining = int(TimeLeft(m_deadlines[i]));
        isDue = isDue || m_deadlines[i] < now;
        row->Text("Time", FormateDateTime(remaining, false));
        row->Get<D_ProgressEx>("Pro")->SetContentValue(remaining);
    }
    // Requests wait during the settlement and while an alert is open. A countdown that has ended
    // stays due, so its request goes out in a later frame.
    const bool rests = now < m_nextAsk || now < my<Player_PT>()->GetSettlementEnd() || AlertFrame::m_pThis.Shown();
    if (!isDue || rests) return;
    // After a request at time 500 the next one from here can't go out before 501. Without this, an
    // ended countdown would send one in each frame until the answer came.
    m_nextAsk = now + 1;
    RequestPTerritoryInfo();
}

void PTMainFrame::RefreshRed() {
    // Marks the button when the newest report is later than the time kept in the local data.
    if (IsShow() && info().state == PT_Running)
        Visible("#Log.c", u32(UserLocalData::s_pInstance->GetPTerrTime()) < info().newestReport);
}

void PTMainFrame::_foundCountry() {
    constexpr int Needed = 15, TooFew = 194727;
    const PTErritoryPlayer* own = my<Player_PT>()->GetPTErritoryPlayer(GetUserId());
    // A player who isn't on the map is refused like one with 14 cells; the request goes out from
    // 15 on. The null test must stay first, as the count is read through the pointer.
    if (!Refuse(!own || own->cellCount < Needed, TooFew)) RequestPTerritoryCreateCountry();
}
