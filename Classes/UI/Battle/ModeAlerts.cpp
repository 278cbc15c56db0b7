// Alerts of battles and of the game's modes.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/Player_EditMap.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/Net/NetCenter/LeagueHandler.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossTrickFrame.h"

// A first argument other than 0 ends with the report, and nothing below it runs. With 0 the battle
// is cleared away here: the chosen units are reset before the way home, GameBattlePlayer only
// after it.
static void leaveBattle(const T_AlertArguments& a) {
    if (a[0])  // the player gets the battle's report
        return BattleReportFrame::m_pThis->Show(my<Player_Attack>()->GetFinishedBattle(), false);
    BattleFrame::m_pThis->SetStatus(4);
    GetChoosePlayer()->ResetAll();
    GameStateMgr::GoHome();
    GameBattlePlayer::Instance()->Reset();
}

// Serves both alerts for a battle for two, which differ only in the value of ready. The tab is
// chosen after Show, on a screen that is already set up.
static void showRooms(bool ready) {
    MultiBattleFrame::m_pThis->Show(ready);
    MultiBattleFrame::m_pThis->SetFrameTab(2);
}

// Gives no message if the player holds none of the item or the item has no database entry. The
// number put into the text is the amount held, not the amount of the reward.
static std::optional<std::string> campRewardMessage(const T_AlertArguments& a) {
    const u16 id = u16(a[0]);
    const ItemInfo* held = CItemMgr::m_pThis->GetItemByID(id);
    if (!held || !CItemMgr::GetItemDBInfo(id)) return {};
    return FormatText(GetTextInfo(125518), {held->count});
}

static void takeCampReward(const T_AlertArguments& a) {
    Player_Camp* camp = Player_Camp::m_pThis;
    // Checked when the player confirms and not when the alert opens, so a reward that has lapsed
    // in the meantime isn't asked for.
    if (camp->CheckGainDailyRewardValid(a[0])) camp->GainDailyReward(a[0]);
}

// The state changes first, so the map is created when the game is already in
// State_HolyFireEditing. The open editor, if there is one, is closed last and without animation.
static void editHolyFire() {
    GameLogic::m_pThis->SetGameState(State_HolyFireEditing);
    my<Player_EditMap>()->CreateHolyFireEidtMap(GetUserId());
    if (BaseFrame* editor = FrameManager::m_pThis->GetShown("EditFrame")) editor->Close(false);
}

// Built during static initialisation, so the lambdas look up their singletons when they run; a
// pointer fetched here could be taken before its object exists. Handlers that need the alert's
// arguments receive them as a parameter, as Alert_HolyFire does with a[0]. leaveBattle hangs on
// closed and not on ok. The named fields of a row must keep the order in which the struct declares
// them, or the table won't compile.
static const AlertTypes s_alerts({
    {Alert_BattleFinished, {.text = 76, .closed = leaveBattle}},
    {Alert_SandTableEvent, {.text = 34722, .ok = [] { GetPuzzlePlayer()->ReplaceOldShop(); }}},
    {Alert_LeaveWorldBossTrick, {.text = 110065, .ok = [] { WorldBossTrickFrame::m_pThis->ExitTrick(); }}},
    {Alert_AttackWorldBoss, {.text = 110063, .ok = [] { WorldBossMgr::m_pThis->AttackWorldBossMonster(); }}},
    {Alert_ResetWorldBossBuildings,
     {.text = 110123, .ok = [] { WorldBossOneBattleFrame::m_pThis->ResetBuildingSure(); }}},
    {Alert_RacingTip, {.text = 34856, .title = 10011}},
    {Alert_MultiBattle, {.text = 124002, .ok = [] { showRooms(false); }}},
    {Alert_MultiBattleReady, {.text = 124002, .ok = [] { showRooms(true); }}},
    {Alert_ResetLeague, {.text = 44218, .ok = RequestLeagueReset, .end = End_ShowCaller}},
    {Alert_CampDailyReward, {.message = campRewardMessage, .ok = takeCampReward}},
    {Alert_RefreshChallenge, {.text = 140007, .ok = [] { RequestRedChallengeRefresh(2); }, .end = End_ShowCaller}},
    {Alert_HolyFire, {.text = 36262, .ok = [](auto& a) { RequsetFlameInfoNew(1, a[0], 0); }, .end = End_ShowCaller}},
    {Alert_LeaveHolyFireEditor, {.title = 34243, .message = FormattedText(61002), .ok = editHolyFire}},
    {Alert_CopyHolyFireBase,
     {.message = FormattedText(36289), .ok = [] { HolyFireSecondVistFrame::m_pThis->CopyUpdate(); }}},
    {Alert_TerritorySeason, {.text = 194704, .look = Alert_Locked, .ok = [] { my<Player_PT>()->ExitPT(); }}},
});
