/*
 * Keeps the player's progress in the League for the current day in m_today. Login, a new day, the
 * role data and the server's answers rewrite all or part of it, and the box logic reads it
 * together with the thresholds from the table. Fallen heroes are marked on the heroes themselves,
 * so a new day and a reset must wake them in a separate step.
 */
#include "Classes/Logic/Arena/Player_League.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/RoleHandler.h"
#include "Classes/UI/Arena/LeagueNewFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"

constexpr int MostRefreshes = 5;

static const AtLogin s_clear([] { Player_League::m_pThis->Clear(); });
static const EachDay s_newDay([] { Player_League::m_pThis->RefreshDailyData(); });

struct LeagueConfig {
    std::vector<i32> boxes;
    i32 AutoAtk = 0;
};
static LeagueConfig s_config;
static DataFile _loadConfig("kq_data/LeagueRank.xml", [](XmlRow root) {
    // Boxes are numbered from 1, so box n has its threshold at index n - 1.
    s_config = {{root("Reward1"), root("Reward2"), root("Reward3")}, root("AutoAtk")};
});

static void wakeHeroes() {
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) hero->deadInBattle = false;
}

// ---- today

void Player_League::Clear() { m_today = {}; }

void Player_League::RefreshDailyData() {
    // Everything not named here returns to its default, including the boxes taken and the best
    // number of towers.
    m_today = {.refreshes = MostRefreshes};
    wakeHeroes();
    FrameManager::m_pThis->EndScreen(LeagueNewFrame::m_pThis.Shown());
}

void Player_League::SetLeagueNum(int towers) {
    m_today.leagueNum = towers;
    // The best number outlives a reset: after 7 towers and a new climb to 3 it is still 7, and
    // boxes are judged by it.
    m_today.bestLeagueNum = std::max(m_today.bestLeagueNum, towers);
}

bool Player_League::HasFallen(int id) const {
    const Hero* hero = GetMainPlayer()->GetHeroById(id);
    // An id that the player doesn't own counts as not fallen.
    return hero && hero->deadInBattle;
}

void Player_League::TakeRole(const MSG_DBSERVER_ROLEINFO& role) {
    m_today = {.swept = role.leagueSwept != 0,
               .boxesTaken = role.leagueBoxes,
               .bestLeagueNum = role.leagueBest,
               .refreshes = role.leagueRefreshes};
    // Must follow the assignment above, since it may raise the best number: a stored best of 4
    // with 6 towers won gives 6.
    SetLeagueNum(role.leagueNumber);
}

// ---- boxes and rewards

const std::vector<i32>& Player_League::GetRewardBox() const { return _loadConfig(s_config).boxes; }
int Player_League::GetAutoAtk() const { return _loadConfig(s_config).AutoAtk; }

int Player_League::GetCanRewardBoxIndex() const {
    // Searches from the top and stops above the boxes already taken. With thresholds 3, 6 and 9, a
    // best of 7 and one box taken, box 3 fails and box 2 is returned; with two boxes taken the
    // result is -1.
    for (int box = GetMaxRewardBoxNum(); box > m_today.boxesTaken; --box)
        if (m_today.bestLeagueNum >= GetRewardBox()[box - 1]) return box;
    return -1;
}

int Player_League::GetLeagueRewardIntegral(int tower) const {
    return Prices::ForLeagueTower(tower, GetMainPlayer()->GetBattlePower());
}

int Player_League::GetRewardBoxIntegral(int towers) const {
    return Prices::ForLeagueBox(towers, GetMainPlayer()->GetBattlePower());
}

// ---- answers

// A late answer doesn't open the screen again.
static void refreshScreen() {
    if (LeagueNewFrame* frame = LeagueNewFrame::m_pThis.Shown()) frame->Refresh();
}

void Player_League::Server_RespLeagueReset(const MSG_RESP_LEAGUE_RESET* message) {
    constexpr int Nothing = 34548, BeginsAnew = 44219;
    MsgInfoFrame::m_pThis->ShowMsgWithTextID(message->result ? Nothing : BeginsAnew);
    if (message->result) return;
    wakeHeroes();
    // Set directly, so that the best number, the boxes taken and the sweep mark remain.
    m_today.leagueNum = 0;
    m_today.refreshes = MostRefreshes;
    refreshScreen();
    // The best number still counts after the reset, so a box that was earned but not claimed is
    // requested now.
    if (const int box = GetCanRewardBoxIndex(); box > 0) RequestLeagueReward(box);
}

// After a reconnection the same answer comes again, with the towers that were won in the meantime.
void Player_League::Server_RespLeagueSweep(const MSG_RESP_LEAGUE_SWEEP* message) {
    if (message->result) return;
    // Stands before the test for a repeated answer, so that a repeat still brings the number of
    // towers up to date.
    SetLeagueNum(message->leagueNum);
    // The old mark decides: if it was already set, the report isn't shown a second time.
    if (std::exchange(m_today.swept, true)) return;
    refreshScreen();
    BattleReportFrame::m_pThis->ShowLeagueCleanInfo(message);
}

void Player_League::Server_RespLeagueReward(const MSG_RESP_LEAGUE_REWARD* message) {
    if (message->result) return;
    m_today.boxesTaken = message->boxes;
    // Pictures are chosen for boxes 1 to 3; any other number gives an empty path instead of a
    // wrong file name.
    const bool isKnown = message->boxes >= 1 && message->boxes <= 3;
    GetRewardFrame::m_pThis->ShowRewards(
        {{GoodsKind::Reputation, 0, i32(message->points)}}, GetRewardFrame::Source_League,
        isKnown ? FormatText("ui/res/domain/box%d.png", {int(message->boxes)}) : "", refreshScreen);
}
