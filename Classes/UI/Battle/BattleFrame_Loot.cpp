// The possible loot of a battle, the loot so far, and the bosses.
#include <cmath>

#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/OpenPrivilege.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Rating.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "battle/BattleMode.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

// Shows what can be won in a battle, moves robbed money and crystal from the other side's stores
// to the player's, and keeps the list of bosses. _initRightTop picks the panel for the mode and
// writes the first numbers without animation; later calls of UpdatePlayerStorage let the labels
// run from there. UpdateRob collects what the battle has robbed, reports it, and then books it
// within the room that the player's stores have. m_side, the other side, has to be set before the
// panel is filled.
constexpr const char* Money = "CanvasRightTop.MoneyCanvas.LabelNum";
constexpr const char* Crystal = "CanvasRightTop.CrystalCanvas.LabelNum";

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
static const BattlePart& parts() { return BattleParts::Of(state()); }

// ---- possible loot

// Loot without room in the stores is lost: the player is told before the battle, and when it happens.
static int moneyRoom() { return std::max(GetMainPlayer()->GetMaxMoney() - GetMainPlayer()->GetMoney(), 0); }
// Stores that hold more than their maximum count as full, with room 0; a negative room would turn
// a gain into a loss.
static int crystalRoom() { return std::max(GetMainPlayer()->GetMaxCrystal() - GetMainPlayer()->GetCrystal(), 0); }
constexpr int NoRoomForAll = 1627;

void BattleFrame::_initRightTop() {
    constexpr int Loot = 1503, PointsToWin = 44206;
    const bool isRated = parts().contest == Contest_Rating, isLeague = parts().contest == Contest_League;
    const bool hasLoot = parts().hasLoot, hasBossSpells = parts().isAgainstBoss && parts().hasSpells;
    // Battles against a boss with spells, shared battles and challenge dungeons show no loot. A
    // rated battle has its own panel instead.
    const bool isHidden = hasBossSpells || BattleMode::Of(state()).isShared || GetDungePlayer()->IsChallengeDungen();
    Visible({{"CanvasRightTop", !isHidden && !isRated}, {"CanvasRightTop_Pass", isRated}});
    if (isRated) return _initRating();
    if (isHidden) return;
    Text("CanvasRightTop.LabelName", m_side->GetName());
    // The league has no loot but borrows the money canvas for its points, so that canvas shows in
    // both cases, with another icon and caption set below.
    Visible({{"CanvasRightTop.DefeatHonorCanvas", false},
             {"CanvasRightTop.LabelDefeat", false},
             {"CanvasRightTop.LabelLoot", hasLoot || isLeague},
             {"CanvasRightTop.MoneyCanvas", hasLoot || isLeague},
             {"CanvasRightTop.CrystalCanvas", hasLoot},
             {"CanvasRightTop.CrystalCanvas.ImagePro", !isLeague},
             {"CanvasRightTop.HonorCanvas", hasLoot}});
    // This control is optional. It is the ground for a name without loot, and the larger one takes
    // its place as soon as there is something beneath the name.
    if (D_Control* small = GetControl("CanvasRightTop.GroundOfName")) {  // for the name alone
        small->setVisible(!hasLoot && !isLeague);
        Visible("CanvasRightTop.Ground", !small->isVisible());
    }
    TextId("CanvasRightTop.LabelLoot", isLeague ? PointsToWin : Loot);
    Image("CanvasRightTop.MoneyCanvas.ImagePro", isLeague ? "ui/res/giftbag/type_17.png" : "ui/res/money.png.pvr.ccz");
    Image("CanvasRightTop.CrystalCanvas.ImagePro", "ui/res/crystal.png.pvr.ccz");
    if (isLeague) {
        Player_League* league = Player_League::m_pThis;
        // The reward is looked up for one more than the present league number.
        Text(Money, "%d", league->GetLeagueRewardIntegral(league->GetLeagueNum() + 1));
    }
    if (!hasLoot) return;
    // Written without animation, so that the labels hold true numbers, which later animated runs
    // read as their start.
    for (E_UpdatePlayerType kind : {Update_StorageMoney, Update_StorageCrystal, Update_HonorPoint})
        UpdatePlayerStorage(kind, false);
    // Too little room for one of the two is enough for the warning. The stores are compared as
    // they are, without buffs or privilege.
    if (m_side->GetStorageMoney() > moneyRoom() || m_side->GetStorageCrystal() > crystalRoom()) ShowMsg(NoRoomForAll);
}

void BattleFrame::_initRating() {
    const auto rating = StaticDB::GetBattlePassRating();
    const RatedStakes stakes =
        StakesOf(Player_TopRace::m_pThis->GetBattlePassRating(), Player_TopRace::m_pThis->GetBattlePassOpponentRating(),
                 {rating.Parameter1, rating.Parameter2, rating.Parameter3, rating.Parameter4, rating.Parameter5});
    Text("CanvasRightTop_Pass.LabelName", m_side->GetName());
    Text("CanvasRightTop_Pass.WinCanvas.LabelNum", "%d", stakes.win);
    // The sign is turned for display: a loss of 12 is shown as -12.
    Text("CanvasRightTop_Pass.LoseCanvas.LabelNum", "%d", -stakes.loss);
}

// In the campaign a privilege adds to the loot.
static int withPrivilege(int amount) {
    // Applies just in the campaign, and there just to a dungeon that the tables know; other
    // amounts come back unchanged. It serves the labels: UpdateRob books its amounts without it.
    const bool isStage = state() == State_Campaign && StaticDB::GetDungenInfo(u16(GetDungePlayer()->GetUserId()));
    return isStage ? int(StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_DungenLoot, u32(amount))) : amount;
}

void BattleFrame::_showLoot(const char* path, int amount, RunningNumber& running, bool animate) {
    if (!animate) return Text(path, "%d", withPrivilege(amount));
    // The run begins at the number on the label, so a new run goes on from wherever the last one
    // had got to.
    const int shown = std::atoi(Get<D_Label>(path)->GetText().c_str());
    const bool isMoney = path == Money;
    running.Run(shown, {.target =
                            [this, isMoney] {
                                // The target is read from the store when it is asked for, not
                                // fixed at the start, and m_side may be gone by then.
                                if (!m_side) return 0;
                                return withPrivilege(isMoney ? m_side->GetStorageMoney() : m_side->GetStorageCrystal());
                            },
                        .show = [this, path](int amount) { Text(path, "%d", amount); }});
}

void BattleFrame::UpdatePlayerStorage(E_UpdatePlayerType kind, bool animate) {
    const E_Contest contest = parts().contest;
    // League and rating are left out because they use the panel differently: the league's points
    // stand in the money label and would be overwritten.
    if (!IsShow() || !m_side || contest == Contest_League || contest == Contest_Rating) return;
    if (kind == Update_StorageMoney) _showLoot(Money, m_side->GetStorageMoney(), m_lootMoney, animate);
    if (kind == Update_StorageCrystal) _showLoot(Crystal, m_side->GetStorageCrystal(), m_lootCrystal, animate);
    // Against Battle_Player the label shows 0, whatever the side holds.
    if (kind == Update_HonorPoint)
        Text("CanvasRightTop.HonorCanvas.LabelNum", "%d",
             g_BattleType == Battle_Player ? 0 : withPrivilege(m_side->GetHonorPoint()));
}

// ---- loot so far

void BattleFrame::UpdateRob() {
    // Before the battle there is nothing to book, and battles against a boss are left out
    // altogether.
    if (m_status == BattleStatus_Prepare || !m_side || parts().isAgainstBoss) return;
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    MSG_REQUEST_GETBATTLERESOURCE report{};
    // Does two things at once: it sums the amounts and enters each building in the report, so it
    // must run once for money and once for crystal before the report is sent.
    const auto add = [&](const std::map<int, int>& robbed) {
        int sum = 0;
        for (const auto& [building, amount] : robbed) {
            sum += amount;
            report.robbed({u32(building), amount});
        }
        return sum;
    };
    const int money = add(battle->GetRobMoney()), crystal = add(battle->GetRobCrystal());
    if (money <= 0 && crystal <= 0) return;
    if (!SceneBattleInterface::Instance()->GetSceneBattleMode()) RequesGetbattleResource(report);
    // The amounts have been summed and reported by now. Without this, the next call would book
    // them a second time.
    battle->ClearRobResource();
    PlayerBase* player = GetMainPlayer();
    // Adds the buffs' bonus and cuts the result to the room: 100 robbed with a bonus of 0.25 makes
    // 125, and with room for 110 the player gets 110.
    const auto gain = [this](int robbed, int room) {
        const int whole = int(robbed + robbed * m_battle.lootBonus);
        // The flag is set along with the first message, so it appears once until the flag is
        // reset. The order of the test matters: with enough room the flag isn't touched.
        if (whole > room && !std::exchange(m_battle.isLootLost, true)) ShowMsg(NoRoomForAll);
        return std::min(whole, room);
    };
    if (money > 0) {
        // The other side loses exactly what was robbed, without the bonus and regardless of the
        // player's room.
        m_side->ModifyStorageMoney(-money);
        // The room is read anew for each booking, so it takes account of what earlier calls have
        // added.
        player->ModifyMoney(gain(money, moneyRoom()));
    }
    if (crystal > 0) {
        m_side->ModifyStorageCrystal(-crystal);
        player->ModifyCrystal(gain(crystal, crystalRoom()));
    }
}

// ---- bosses

void BattleFrame::AddBossId(int boss, int hero) {
    constexpr size_t Most = 5;
    // From the sixth boss on, entries are dropped silently; _initBossCanvas has five places.
    if (m_bosses.size() < Most) m_bosses.push_back({boss, hero});
}

void BattleFrame::_initBossCanvas() {
    constexpr int Places = 5;
    Visible("CanvasBosses", parts().showsBosses);
    if (parts().showsBosses) BattleScreen::ShowBosses(*this, m_bosses, Places);
}

void BattleFrame::_updateBossCanvas() {
    BattleScreen::UpdateBosses(*this, m_bosses, m_status >= BattleStatus_Finishing);
}
