/*
 * Runs an attack from its launch through the server's answers to the rewards. A launch clears the
 * last battle, sets g_BattleType, sends its request and marks it as pending, which blocks further
 * launches. Server_RespBattlePlayer then sets up the opponent, Beginbattle marks the start,
 * FinishAttack sends the result, and Server_RespFinishBattle hands out experience and stars.
 * Sweeps skip the battle but share the pending mark and the experience steps. The state lives in
 * s_attack, which is common to the whole program.
 */
#include "Classes/Logic/Battle/Player_Attack.h"

#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Plunder.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Ramparts/TowerDefenceInterface.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/CardBattle/UnearthlyBattleResultFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"
#include "battle/TowerDefenceProcessor.h"

template Player_Attack* my();

int g_BattleType;

// finished keeps the last result so that a repeated answer can be recognised. It is cleared at the
// launch and at the end of a battle, because two battles may end with equal bytes.
static struct {
    E_PendingBattle pending = Pending_None;
    bool isBegun = false;
    MSG_RESP_FINISHBATTLE finished{};
} s_attack;

constexpr float FadeOut = 0.3f;

void Player_Attack::_resetAttack() { s_attack = {}; }
E_PendingBattle Player_Attack::GetAttackMode() const { return s_attack.pending; }
void Player_Attack::SetAttackMode(int kind) { s_attack.pending = E_PendingBattle(kind); }
bool Player_Attack::IsBattleBegun() const { return s_attack.isBegun; }
const MSG_RESP_FINISHBATTLE* Player_Attack::GetFinishedBattle() const { return &s_attack.finished; }

// ---- launches

void Player_Attack::_prepareAttack(PlayerBase* opponent) {
    // The steps below throw away the state of the last battle, so a launch has to check for a
    // pending request before it calls this.
    s_attack.isBegun = false;
    s_attack.finished = {};
    LeaveOpponent(opponent);
    SceneBattleInterface::Instance()->ClearOperationData();
    my<Player_Battle>()->GetLaidHeroes().clear();
}

static void wait(E_PendingBattle pending, E_ChoosePlayerEntrance entrance = Entrance_None) {
    // From here on the launches return at their first check, until an answer, FinishAttack or a
    // reset clears the mark.
    s_attack.pending = pending;
    my<Player>()->SetChoosePlayerEntrance(entrance);
}

void Player_Attack::AttackPlayer(i64 target, E_ChoosePlayerEntrance entrance, bool first) {
    constexpr i64 Anyone = -1;
    constexpr u32 SecondsToTurnBack = 6;
    if (s_attack.pending || target == GetUserId()) return;
    _prepareAttack(GetChoosePlayer());
    // Set before the answer comes, because Server_RespFinishBattle reads it to choose what a win
    // is credited to.
    g_BattleType = target == Anyone ? Battle_Search : Battle_Player;
    // Only a search plays the interlude here, as its opponent is still to be found.
    if (target == Anyone) InterludeFrame::m_pThis->PlayStart(SecondsToTurnBack, nullptr);
    RequestBattlePlayer(target, first, PlunderNewFrame::m_pThis->IsUseItem());
    wait(Pending_Player, entrance);
}

void Player_Attack::AttackDungen(int dungen, bool flag) {
    // Stages start from the home city alone, while AttackPlayer has no such condition.
    if (s_attack.pending || GameLogic::m_pThis->GetState() != State_HomeCity) return;
    _prepareAttack(GetDungePlayer());
    g_BattleType = Battle_Dungen;
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    RequestEctypeInfo(static_cast<u16>(dungen), flag);
    wait(Pending_Dungen);
}

void Player_Attack::VisitPlayer(i64 target, E_ChoosePlayerEntrance entrance) {
    // A visit respects a pending attack but doesn't become pending itself, and it leaves the last
    // battle's state alone.
    if (s_attack.pending || target == GetUserId()) return;
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    ChoosePlayer* other = GetChoosePlayer();
    other->SetAttacked(false);
    RequestChoosePlayer(target);
    my<Player>()->SetChoosePlayerEntrance(entrance);
    // For a friend the alliance is already known from the chat data, so it can be filled in before
    // the server answers.
    if (const FriendChatUserInfo* known = my<Player_Friends>()->GetFriendChatUserInfo(target)) {
        other->GetConsortiaMySelf()->consortiaId = known->allianceId;
        other->GetConsortiaMySelf()->bannerId = my<Player_Friends>()->GetFriendBanner(target);
        other->SetAllianceName(TextOf(known->alliance));
    }
}

u32 Player_Attack::GetFindBattleMoney() { return u32(Prices::OfSearch(GetMainPlayer()->GetBattlePower())); }

void Player_Attack::Beginbattle() {
    RequesBeginbattle();
    // Until this is set, Player_Battle::_loseHero takes a fallen hero out of the army but doesn't
    // mark him as dead.
    s_attack.isBegun = true;
}

void Player_Attack::MyRequestEctypeClean(u16 dungen, u32 count) {
    constexpr u32 PowerOfQuickSweeps = 50000;
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    // Below 50000 battle power a sweep has to wait for the answer to the one before. From 50000
    // on, it neither checks nor sets the pending mark, so several can be under way at once.
    if (GetMainPlayer()->GetBattlePower() < PowerOfQuickSweeps) {
        if (s_attack.pending) return;
        s_attack.pending = Pending_Clean;
    }
    RequestEctypeClean(dungen, static_cast<u16>(count));
}

// ---- the answer to an attack on a city

void Player_Attack::Server_RespBattlePlayer(MSG_RESP_BATTLEPLAYER* message) {
    // Has to be read before pending is cleared below. An open interlude counts as waiting too.
    const bool isAwaited = s_attack.pending || InterludeFrame::m_pThis.Shown();
    if (!isAwaited && GameLogic::m_pThis->GetState() > State_HomeCity) return;  // another battle is going on
    Player* player = my<Player>();
    // Cleared before the result is checked, so that a refused attack doesn't block the next
    // launch.
    s_attack.pending = Pending_None;
    if (message->result) {
        ToastFor(message->result, {{1, 1511}, {2, 1510}, {3, 1514}});
        // A player who looks for another opponent has already left the last opponent's city.
        if (GameLogic::m_pThis->GetState() == State_AttackCity) GameStateMgr::GoHome();
        return InterludeFrame::m_pThis->PlayEnd(FadeOut);
    }
    // Reached only when the server has accepted the attack; a refusal leaves the protection time
    // as it was.
    player->SetProtectEndTime(0);
    FrameManager::m_pThis->CloseAllFrame();
    ChoosePlayer* opponent = FaceOpponent();  // messages about an earlier city may have come meanwhile
    MSG_RESP_CONSORTIAMYSELF* alliance = opponent->GetConsortiaMySelf();
    alliance->bannerId = message->banner;
    opponent->SetAllianceName(message->allianceName());
    player->_setCurReportId(message->report);
    // The losses of the battle before must not be added to this one's.
    player->ClearLostSoldier();
    player->initCanBuildSoldierSize();
}

// ---- the end

Player_Attack::WinFlag Player_Attack::GetWinFlag(u8 result) {
    // The top bit tells a win and the lower seven the percent. 0xB2 has the top bit set and leaves
    // 0x32, so it is a win with 50 percent.
    const bool isWon = result & 0x80;
    const u8 percent = result & 0x7f;
    return {percent, u8(Rules::StarsOf(percent, isWon))};
}

void Player_Attack::FinishAttack(u8 result) {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    const bool isTowerDefence = state == State_TowerDefence;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    // The operations still waiting are sent before the finish request, so that the server has them
    // when it gets the result. In tower defence both interfaces send theirs.
    if (isTowerDefence) TowerDefenceInterface::Instance()->SendRequestOperation(true);
    battles->SendRequestOperation(true);
    // When ReportBoss returns true, the checks of the usual battle screen are skipped.
    if (!ReportBoss(state)) {
        BattleFrame::m_pThis->CheckBattle(true);
        BattleFrame::m_pThis->UpdateRob();
    }
    RequestFinishBattle(
        result, isTowerDefence ? TowerDefenceProcessor::Instance()->GetBattleTimeMS() : battles->GetBattleTimeMS());
    s_attack.pending = Pending_None;
    s_attack.isBegun = false;
    s_attack.finished = {};  // this battle's result may equal the last one's
    if (BattleFrame* frame = BattleFrame::m_pThis.Shown()) frame->AwaitResult();
}

// Returns the increase and stores the new value: with 1500 now and 1200 before it gives 300, and
// before becomes 1500. A value of 0 means that nothing was sent, so before stays.
static int gain(i32 now, i32& before) { return now ? now - std::exchange(before, now) : 0; }

// Beyond the highest level a hero gains top experience in place of the usual one.
static void teach(std::map<int, int>& gains, int id, i32 exp, i32 topExp) {
    Hero* hero = GetMainPlayer()->GetHeroById(id);
    if (!hero) return;
    if (exp) {
        // Taken before SetExp, which would make the difference 0. With 700 before and 900 in the
        // message the gain is 200.
        gains[id] = exp - hero->exp;
        hero->SetExp(exp);
    }
    if (topExp) gains[id] = gain(topExp, hero->topExp);
}

static void showGains(const std::map<int, int>& gains) {
    // Handed over even when it is empty, so that the report doesn't go on with the gains of an
    // earlier battle.
    BattleReportFrame::m_pThis->setHeroAddExpMap(gains);
    if (gains.empty()) return;
    my<Player_HeroGrowth>()->_reFlashCanPromotion();
    my<Player_HeroGrowth>()->_countLevels();
}

// Shows the report over the first open battle screen, which then closes.
static void report(MSG_RESP_FINISHBATTLE* message) {
    constexpr int Ended = 4;
    if (BattleFrame* frame = BattleFrame::m_pThis.Shown()) {
        frame->SetStatus(Ended);
        // Without a report the screen still gets the status Ended, but nothing is shown and the
        // guide doesn't move on.
        if (!frame->HasReport()) return;
        BattleReportFrame::m_pThis->Show(message, false);
        StepManager::m_pThis->checkStep(true);
    } else if (CampBattleFrame* camp = CampBattleFrame::m_pThis.Shown()) {
        camp->ShowResult(message);
    } else if (HolyFireBattleFrame* fire = HolyFireBattleFrame::m_pThis.Shown()) {
        fire->ShowResult(message);
    }
}

void Player_Attack::Server_RespFinishBattle(MSG_RESP_FINISHBATTLE* message) {
    // After a reconnection the last result comes again.
    if (!std::memcmp(message->bytes, s_attack.finished.bytes, sizeof message->bytes)) return;
    Player* player = my<Player>();
    player->ClearDefensiveHeroAddExpMap();
    Player_Plunder::m_pThis->SetTimes(message->plunders);
    // The count comes from the message, so it is limited to the size of the array before the loop
    // reads by index.
    const size_t heroes = std::min<size_t>(message->heroCount, message->heroes.size());
    std::map<int, int> gains;
    // If the battle gave no experience, no hero is touched and gains stays empty.
    for (size_t i = 0; message->exp > 0 && i < heroes; ++i)
        teach(gains, message->heroes[i], message->heroExp[i], message->heroTopExp[i]);
    showGains(gains);
    GameAIManager::Instance()->endBattle();
    // Stored for the comparison at the top, which stops a repeated answer from paying the rewards
    // twice.
    s_attack.finished = *message;
    s_attack.pending = Pending_None;

    const WinFlag win = GetWinFlag(message->result);
    if (g_BattleType == Battle_Cards) UnearthlyBattleResultFrame::m_pThis->Show();
    // A win without a star doesn't raise the league number.
    if (g_BattleType == Battle_League && win.stars)
        Player_League::m_pThis->SetLeagueNum(Player_League::m_pThis->GetLeagueNum() + 1);
    if (g_BattleType == Battle_Dungen)
        player->SetDungensStar(static_cast<u16>(GetDungePlayer()->GetUserId()), win.stars);

    // A void battle gets an alert instead of a report, though the steps above have already run.
    if (message->isVoid == 1)
        AlertFrame::m_pThis->Show(Alert_BattleFinished, {BattleFrame::m_pThis.Shown() != nullptr});
    else
        report(message);
    // Comes last, because report() looks for the battle screen while it is still shown.
    if (BattleFrame* frame = BattleFrame::m_pThis.existing()) frame->Close(true);
}

void Player_Attack::Server_RespEctypeClean(MSG_RESP_ECTYPE_CLEAN* message) {
    // Released before the result is checked, so that a failed sweep doesn't block the next
    // request.
    s_attack.pending = Pending_None;
    if (message->result) return;
    my<Player_HeroGrowth>()->ClearDefensiveHeroAddExpMap();
    std::map<int, int> gains;
    for (const auto& entry : message->heroes()) teach(gains, entry.hero, entry.exp, entry.topExp);
    showGains(gains);
    BattleReportFrame::m_pThis->ShowDungeonCleanInfo(message);
}
