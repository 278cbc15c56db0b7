/*
 * Holds the player's season in the infinity realm and carries the server's answers to the realm's
 * screens. A season message replaces the whole state, a sync renews most of it, and Update counts
 * the clocks down in between. Answers to operations go through Server_RespInfinityRealmOperate,
 * which collects the rewards, lets _take handle the operation and then shows the rewards unless
 * another screen comes first. A fight that ends while its battle is on the screen waits in m_fight
 * until ShowBattleAction plays its outcome.
 */
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/Features.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/InfinityRealm/InfinityRealmAllTeamFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmApplicationListFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmBattleReportFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMainFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMiniGameFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmRankFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmRewardFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmShopFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmShopItemInfoFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmTeamInfoFrame.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "localdata/UserSettings.h"

static const EachSecond s_update([](float) { Player_InfinityRealm::m_pThis->Update(); });

bool Player_InfinityRealm::CheckPower() {
    constexpr int Seasons = 4;
    const T_EntraceInfo* card = StaticDB::GetBattleEntraceInfoByFunID(Seasons, Function_InfinityRealm);
    // Without an entrance card there is no demand, so any power will do.
    return !card || my<Player_Wealth>()->CheckBattlePower(card->Ability[0]);
}

bool Player_InfinityRealm::IsLockdown() {
    constexpr int TooLate = 125666, Quarter = 900;
    // True in the last 15 minutes of the server's day: with 899 seconds left it refuses, with 900
    // it doesn't yet.
    return Refuse(ServerDayLeft() < Quarter, TooLate);
}

void Player_InfinityRealm::Clear() {
    // With an empty season all clocks stand at 0, so Update finds none that runs out and asks the
    // server for nothing.
    m_season = {};
    m_rewards.clear();
    m_fight.reset();
    m_showsTeam = false;
}

// ---- the player's state in the realm

const T_InfinityRealmInfo* Player_InfinityRealm::GetLayer(int ahead) const {
    return StaticDB::GetInfinityRealmInfo(int(GetMainPlayer()->GetBattlePower()), m_season.layer + ahead);
}

int Player_InfinityRealm::GetMostStamina() const {
    const T_InfinityRealmConfig& rules = StaticDB::GetInfinityRealmConfig();
    return m_season.pass.isVip ? rules.PowerBP : rules.PowerMax;
}

bool Player_InfinityRealm::IsInTeam(int hero) const {
    // Empty cells have the id 0, so without the first check a hero of 0 would count as a member.
    return std::ranges::any_of(m_season.lineUp, [&](const CellHero& member) { return member.id && member.id == hero; });
}

bool Player_InfinityRealm::HasLineUp() const {
    return std::ranges::any_of(m_season.lineUp, [](const CellHero& member) { return member.id != 0; });
}

int Player_InfinityRealm::GetMembers() const {
    return int(std::ranges::count_if(m_season.team.members, [](const auto& member) { return member.user > 0; }));
}

float Player_InfinityRealm::StrengthOf(const MSG_IR_EVENT_STATE& encounter, float unfought) {
    i64 left = 0, most = 0;
    for (const MSG_IR_EVENT_UNIT& unit : encounter.Units()) {
        left += unit.hp;
        most += unit.maxHP;
    }
    // Units with 30 of 100 and 50 of 100 points give 80 of 200, so 40 percent. Where no unit has a
    // maximum, the caller's value is returned as it is, without the limits of 0 and 100.
    return most > 0 ? std::clamp(float(left) / float(most) * 100, 0.f, 100.f) : unfought;
}

// ---- time

void Player_InfinityRealm::Update() {
    // Measured by the server's clock instead of counting calls, so a late call takes off all the
    // time that has passed. From 100 to 103 that is 3 seconds, and a clock at 2 stops at 0. If the
    // time jumps back, nothing is taken off.
    const i64 now = ServerNow(), passed = std::max<i64>(now - std::exchange(m_counted, now), 0);
    const auto rest = [=](u32 clock) { return clock > passed ? u32(clock - passed) : 0; };
    // The values from before are kept to see a clock reach 0 in this very call. A clock that
    // already stood at 0 doesn't trigger another request each second.
    const u32 phase = m_season.phaseSeconds, stamina = m_season.staminaSeconds;
    m_season.phaseSeconds = rest(phase);
    m_season.staminaSeconds = u16(rest(stamina));
    m_season.attackPause = u16(rest(m_season.attackPause));
    m_season.shopSeconds = u16(rest(m_season.shopSeconds));
    bool mayHelp = false;
    for (MSG_IR_TEAM_MEMBER& member : m_season.team.members) {
        const u16 before = member.helpSeconds;
        member.helpSeconds = u16(rest(before));
        // True only in the call in which a real member's waiting time ends; empty places have no
        // user.
        mayHelp |= member.user > 0 && before && !member.helpSeconds;
    }
    const bool isOver = phase && !m_season.phaseSeconds, isBack = stamina && !m_season.staminaSeconds;
    // One request serves for both clocks, even if they end together.
    if (isOver || isBack) RequestPvpSeasonInfo(1);
    if (mayHelp) NC::Notify(RealmChanged);
}

// ---- fights

void Player_InfinityRealm::ShowBattleAction() {
    // The battle may already have been left, or not have been watched at all; then there is no
    // state to pop.
    if (GameLogic::m_pThis->GetState() == State_InfinityRealmBattle) {
        GameStateMgr::m_pThis->PopGameState(State_InfinityRealmBattle);
        GameAIManager::Instance()->setCurrHome(GetMainPlayer());
    }
    // Taking the fight out empties m_fight, so a second call doesn't play it again, and _beginAnew
    // may restart the screen from then on.
    if (const std::optional<Fight> fight = std::exchange(m_fight, {}))
        InfinityRealmExploreFrame::m_pThis->MonsterFightAnimation(fight->event, fight->strength, fight->isKilled);
}

void Player_InfinityRealm::ShowRewardInfo() {
    // The list is emptied as it is handed over, so the same rewards aren't shown twice.
    if (!m_rewards.empty()) InfinityRealmRewardFrame::m_pThis->Show(std::exchange(m_rewards, {}));
}

// ---- messages of the server

static void hold(int reward, u32 amount) {
    my<Player_Wealth>()->SetOtherResNum(RewardTypeChangeResType(reward), int(amount));
}

void Player_InfinityRealm::Server_RespInfinityRealmSrasonInfo(MSG_RESP_IR_SEASON_INFO* message) {
    m_season = *message;
    // Starts the count at this message. Otherwise the next Update would also take off time that
    // had passed before the new clocks arrived.
    m_counted = ServerNow();
    Player_MiniGame::m_pThis->Server_RespMiniGameInfinityRealmInfo(m_season);
    hold(RealmReward_Stamina, m_season.resources[0]);
    hold(RealmReward_Kill, m_season.resources[1]);
    hold(RealmReward_Unlock, m_season.unlockItems);
    _beginAnew();
    if (auto* cards = InfinityRealmMiniGameFrame::m_pThis.Shown()) cards->BeginAnew();
    NC::Notify(RealmChanged);
}

// The player's last request is lost, so the screen starts again. A fight on the screen still ends as usual.
void Player_InfinityRealm::_beginAnew() {
    // While a fight waits, the screen isn't restarted. Only the event that follows the fight is
    // brought up to date, so that its animation leads to what the server now holds.
    if (m_fight)
        m_fight->event = m_season.event;
    else if (auto* screen = InfinityRealmExploreFrame::m_pThis.existing())
        screen->BeginAnew();
}

void Player_InfinityRealm::Server_RespInfinityRealmLineUp(MSG_RESP_IR_UPDATE_LINE_UP* message) {
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    ShowMsg(Phrase::Saved);
    m_season.lineUp = message->team;
}

void Player_InfinityRealm::Server_RespInfinityRealmSync(MSG_RESP_IR_SYNC* message) {
    // Must come before the team is overwritten below, as it compares the old one with the new:
    // true if the player had none and now has one. The next successful answer other than a
    // purchase uses the mark up and opens the team's screen.
    m_showsTeam = !m_showsTeam && !m_season.team.id && message->team.id;
    m_season.rank = message->rank;
    m_season.points = message->points;
    m_season.unlockItems = message->unlockItems;
    m_season.bosses = message->bosses;
    // The sync brings no event, lineup or phase clock, so those keep their values from the season
    // message and later answers.
    m_season.layer = message->layer;
    m_season.goodsCount = message->goodsCount;
    m_season.notice = message->notice;
    m_season.helpRewards = message->helpRewards;
    m_season.attackPause = message->attackPause;
    m_season.staminaSeconds = message->staminaSeconds;
    m_season.stamina = message->stamina;
    m_season.shopSeconds = message->shopSeconds;
    m_season.cards = message->cards;
    m_season.buff = message->buff;
    m_season.crystals = message->crystals;
    m_season.offers = message->goods;
    m_season.team = message->team;
    m_season.encounter = message->encounter;
    hold(RealmReward_Unlock, m_season.unlockItems);
    auto* cards = InfinityRealmMiniGameFrame::m_pThis.Shown();
    if (cards && !cards->IsTurning()) cards->BeginAnew();  // otherwise the answer still turns the card
    NC::Notify(RealmChanged);
}

void Player_InfinityRealm::Server_RespInfinityRealmBattleResult(MSG_RESP_IR_BATTLE_RESULT* message) {
    // Decided once for both messages, because the player may enter another battle in between.
    static bool isWatched = false;
    // The static keeps the decision from the first message for the one that follows. A fight
    // counts as watched only if the player doesn't skip fights and the explore screen is open.
    if (message->isFirst) isWatched = !m_bInfinitySkipCheck && InfinityRealmExploreFrame::m_pThis.Shown();
    if (isWatched) GetDungePlayer()->Server_RespIRBattle(message);
}

void Player_InfinityRealm::Server_RespInfinityRealmTeam(MSG_RESP_IR_TEAM_LIST* message) {
    InfinityRealmAllTeamFrame::m_pThis->RespTeamInfo(*message);
}
void Player_InfinityRealm::Server_ResptInfinityRealmTeamCheckList(MSG_RESP_IR_TEAM_CHECK_LIST* message) {
    InfinityRealmApplicationListFrame::m_pThis->RespApplicationInfo(*message);
}
void Player_InfinityRealm::Server_ResptInfinityRealmRank(MSG_RESP_IR_RANK_INFO* message) {
    InfinityRealmRankFrame::m_pThis->Server_RespTeamRank(*message);
}
void Player_InfinityRealm::Server_RespInfinityRealmReport(MSG_RESP_IR_BATTLE_REPORT* message) {
    InfinityRealmBattleReportFrame::m_pThis->RespInfinityRealmReportInfo(*message);
}
void Player_InfinityRealm::Server_RespInfinityRealmEnemy(MSG_RESP_IR_ENEMY_LIST* message) {
    InfinityRealmBattleReportFrame::m_pThis->RespInfinityRealmEnemy(*message);
}

// ---- answers to the player's operations

void Player_InfinityRealm::Server_RespInfinityRealmOperate(MSG_RESP_IR_OPERATE* message) {
    // The list that was asked for with a judgement may be older than the next one.
    if (message->operation == Realm_Judge && InfinityRealmApplicationListFrame::m_pThis.Shown())
        RequestInfinityRealmTeamCheckList();
    if (message->result) {
        ToastFor(message->result, {{7, 195094}, {8, 2436}, {11, 195098}, {12, 195099}, {14, 195102}, {22, 71}});
        // The player's cards differ from the server's.
        if (message->operation == Realm_TurnCard) RequestPvpSeasonInfo(1);
        // A failed operation changes neither the event nor the rewards that wait to be shown.
        return _beginAnew();
    }
    if (message->hasEncounter) m_season.encounter = message->encounter;
    // A purchase ends here, so it leaves the event, the waiting rewards and the mark for the
    // team's screen alone.
    if (message->operation == Realm_Buy) return _takeGoods();
    _collectRewards(*message);  // for a fight that isn't watched they are shown at once
    // The rewards were collected before this call, so they are ready for whichever screen shows
    // them later. After an attack, or when the shop opens, that is left to ShowRewardInfo.
    const bool isShownLater = _take(*message);
    if (!isShownLater && GameLogic::m_pThis->GetState() != State_InfinityRealmBattle) ShowRewardInfo();
    // Stored only now, because during _take the season must still hold the event that the
    // operation was about.
    m_season.event = message->event;
    if (!std::exchange(m_showsTeam, false)) return;
    // The answer's team is newer than the sync's, but it may be missing; then the screen shows the
    // one from the sync.
    if (message->team.id > 0) m_season.team = message->team;
    InfinityRealmTeamInfoFrame::m_pThis->Show();
}

// True: another screen comes first, and shows the rewards later.
bool Player_InfinityRealm::_take(const MSG_RESP_IR_OPERATE& answer) {
    constexpr int Founded = 195136;
    switch (answer.operation) {
        case Realm_Survey:
            return _takeFind(answer);
        case Realm_Explore:
        case Realm_Run:
            InfinityRealmExploreFrame::m_pThis->OperationResult(answer.event);
            return false;
        case Realm_Attack:
            _takeFight(answer);
            return true;
        case Realm_Found:
            ShowMsg(Founded);
            return false;
        case Realm_Join:
            // An answer without a team changes nothing here, and the main screen isn't opened.
            if (!answer.hasTeam) return false;
            m_season.team = answer.team;
            InfinityRealmMainFrame::m_pThis->Show();
            return false;
        case Realm_TurnCard:
            // Cards are counted from 1, so card 1 is cards[0]. A 0 or a number beyond the last
            // card is ignored, as it would reach outside the array.
            if (answer.card < 1 || answer.card > m_season.cards.size()) return false;
            m_season.cards[answer.card - 1u] = answer.box;  // the third equal card ends the game
            InfinityRealmMiniGameFrame::m_pThis->FlopEffects(answer.card - 1, answer.box);
            return false;
        default:
            return false;
    }
}

bool Player_InfinityRealm::_takeFind(const MSG_RESP_IR_OPERATE& answer) {
    const T_InfinityEvent* found = GetEvent();
    // The shop opens only if the find was a shop, its goods came along and no event follows. The
    // event is looked up here, before the caller stores the new one.
    const bool opensShop = answer.hasGoods && found && !answer.event && found->LittleType == RealmEvent_Shop;
    // Goods come first: if an answer has both, the buff isn't taken over.
    if (answer.hasGoods)
        m_season.offers = answer.goods;
    else if (answer.hasBuff)
        m_season.buff = answer.buff;
    if (opensShop) InfinityRealmShopFrame::m_pThis->Show(true);
    InfinityRealmExploreFrame::m_pThis->OperationResult(answer.event);
    return opensShop;
}

// Without totals, what is left counts as percent.
static float strengthAfter(const MSG_IR_EVENT_STATE& encounter) {
    i64 left = 0;
    for (const MSG_IR_EVENT_UNIT& unit : encounter.Units()) left += unit.hp;
    // Units with 35 points left and no maximum give 35. With maxima the sum is only a fallback
    // that StrengthOf doesn't use.
    return Player_InfinityRealm::StrengthOf(encounter, float(left));
}

void Player_InfinityRealm::_takeFight(const MSG_RESP_IR_OPERATE& answer) {
    const T_InfinityEvent* next = StaticDB::GetInfinityRealmEventInfo(answer.event);
    const bool isPlayer = next && next->LittleType == RealmEvent_Player;
    // If the next event is another player, the strength shown is his, and he starts at 100.
    // Otherwise it is what the fight has left of the encounter.
    const Fight fight{answer.event, isPlayer ? 100 : strengthAfter(answer.encounter), answer.isKilled > 0};
    // The battle still covers the explore screen, so the outcome is put aside for
    // ShowBattleAction.
    if (GameLogic::m_pThis->GetState() == State_InfinityRealmBattle) return void(m_fight = fight);
    InfinityRealmExploreFrame::m_pThis->MonsterFightAnimation(fight.event, fight.strength, fight.isKilled);
}

void Player_InfinityRealm::_takeGoods() {
    constexpr int Bought = 115125;
    if (auto* details = InfinityRealmShopItemInfoFrame::m_pThis.Shown()) details->Close(false);
    ShowMsg(Bought);
}

void Player_InfinityRealm::_collectRewards(const MSG_RESP_IR_OPERATE& answer) {
    const auto add = [this](int kind, i32 amount) {
        // Amounts of 0 or less are left out, so the reward screen lists only what was won.
        if (amount > 0) m_rewards.push_back({u16(kind), 0, amount});
    };
    // Only the latest answer counts: rewards that nobody has shown by now are dropped, not added
    // up.
    m_rewards.clear();
    add(RealmReward_Points, answer.points);
    add(RealmReward_TeamPoints, answer.teamPoints);
    add(RealmReward_Unlock, answer.unlockItems);
    // The place in the array gives the kind: 4 crystals at index 2 become an entry of kind
    // RealmReward_Crystals + 2.
    for (size_t i = 0; i < answer.crystals.size(); ++i) add(RealmReward_Crystals + int(i), answer.crystals[i]);
    // Both lists are appended as the server sent them, so one kind may appear more than once.
    for (const TypeResInfoBig reward : answer.rewards()) m_rewards.push_back(reward);
    for (const TypeResInfoBig reward : answer.moreRewards()) m_rewards.push_back(reward);
}
