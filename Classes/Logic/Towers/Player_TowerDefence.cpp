/*
 * Keeps the player's progress, heroes and challenge stars in the Towers as the server last told
 * them, and answers questions from that copy. The handlers of server messages write into one
 * static state first and then send an event or refresh those windows that are shown, so listeners
 * find the new values. Times that arrive as seconds left of the privilege are turned into an end
 * in server time. A battle starts through the main screen, and its report is accepted only while
 * that screen still has the battle running.
 */
#include "Classes/Logic/Towers/Player_TowerDefence.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Common/AlertSimpleBuyTipFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Journey/EndlessJourneyReportFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Towers/TowerDefenseAFKFrame.h"
#include "Classes/UI/Towers/TowerDefenseChallengeFrame.h"
#include "Classes/UI/Towers/TowerDefenseChallengeReportFrame.h"
#include "Classes/UI/Towers/TowerDefenseDailyRewardFrame.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "Classes/UI/Towers/TowerDefenseReportFrame.h"
#include "Classes/UI/Towers/TowerDefenseSignInFrame.h"
#include "platform/Track.h"

// Shared by all Player_TowerDefence objects, which have no fields of their own. Handlers add or
// overwrite entries of the three maps but don't remove any; entries go only when the whole state
// is reset. The list of fast rewards, in contrast, is replaced as a whole.
static struct {
    T_TDInfo info;
    int runeMaterial = 0, talentMaterial = 0;
    std::map<int, MSG_GCS_HERO_DATA> heroes;
    std::map<int, int> stars;    // stars of challenges
    std::map<int, int> talents;  // levels of the journey's talents
    std::vector<TypeResInfoBig> fastRewards;
} s_state;

// Assigns a fresh struct, so a field added to the state with a default value is reset without a
// change here.
static const AtLogin s_clear([] { s_state = {}; });

// The amounts are read by functions at the time of the question, not copied, so they follow server
// messages and the reset without being registered again.
static const PlayerResources s_resources({{.type = 99,
                                           .held = [] { return i64(s_state.info.heroExp); },
                                           .full = PlayerResource::Other,
                                           .room = PlayerResource::Other,
                                           .pay = PlayerResource::Other},
                                          {.type = 185, .reward = 43, .held = [] { return i64(s_state.runeMaterial); }},
                                          {.type = 186, .reward = 44, .held = [] {
                                               return i64(s_state.talentMaterial);
                                           }}});

// ---- questions

u32 T_TDInfo::_first(const std::array<u32, 4>& instances, int type) {
    // The position in the array says nothing about the type, so each id is looked up in the table.
    // Ids of 0 and ids without a table entry are skipped, and the first match wins.
    for (u32 id : instances)
        if (const T_TDInstace* instance = id ? StaticDB::GetTDInstaceInfo(int(id)) : nullptr)
            if (instance->Type == type) return id;
    return 0;
}

// The privilege adds to the basic maximum. The caller says whether it counts, so the result can
// also be asked for a player who doesn't have it.
int T_TDInfo::GetMaxStrength(bool hasPrivilege) {
    constexpr u8 MoreStrength = 3;
    return StaticDB::GetTDSettings().Strength + (hasPrivilege ? StaticDB::GetTDPrivilege(MoreStrength) : 0);
}

// Gives out the state itself, not a copy: a caller can change it in place, and no event is sent
// then.
T_TDInfo& Player_TowerDefence::GetTDInfo() { return s_state.info; }
// Compares a stored end with the time, so the privilege runs out by itself, without a message from
// the server.
bool Player_TowerDefence::IsTDPrivilegeBuyed() { return TimeLeft(s_state.info.privilegeEnd) > 0; }
const std::vector<TypeResInfoBig>& Player_TowerDefence::GetFastRewards() { return s_state.fastRewards; }

int Player_TowerDefence::GetTDChallengeStar(int instance) { return ValueOf(s_state.stars, instance); }
int Player_TowerDefence::GetEndlessTalentLv(int talent) { return ValueOf(s_state.talents, talent); }
// Sends no event, unlike the setters of the two materials below; a caller who needs listeners to
// know must notify them.
void Player_TowerDefence::SetEndlessTalentLv(int talent, int level) { s_state.talents[talent] = level; }

const MSG_GCS_HERO_DATA* Player_TowerDefence::GetTDHeroInfo(int hero) { return Find(s_state.heroes, hero); }

// The heroes are copied, so the list stays as it is when later messages overwrite the state.
std::vector<MSG_GCS_HERO_DATA> Player_TowerDefence::PrepareTDHeroList() {
    std::vector<MSG_GCS_HERO_DATA> all;
    for (const auto& [id, hero] : s_state.heroes) all.push_back(hero);
    return all;
}

void Player_TowerDefence::SetTDValueA(int amount) {
    s_state.runeMaterial = amount;
    NC::Notify(JourneyChanged);
}
int Player_TowerDefence::GetTDValueA() { return s_state.runeMaterial; }
void Player_TowerDefence::SetTDValueB(int amount) {
    s_state.talentMaterial = amount;
    NC::Notify(JourneyChanged);
}
int Player_TowerDefence::GetTDValueB() { return s_state.talentMaterial; }

// ---- answers

static std::vector<TypeResInfoBig> rewardsWith(int exp, const auto& others) {
    // Experience isn't part of the reward list in the messages, so it is put in front as an entry
    // of its own, with id 0. Without experience there is no such entry: 50 and two rewards give
    // three entries, 0 and two rewards give two.
    std::vector<TypeResInfoBig> all;
    if (exp) all.push_back({GoodsKind::TowerExp, 0, exp});
    for (const TypeResInfoBig reward : others) all.push_back(reward);
    return all;
}

template <class Message>
static void takeDaily(const Message& m) {
    // The message tells the seconds left, and the state keeps the end: 600 seconds received at
    // server time 1000 are stored as 1600. Being a template, this serves the three message types
    // that carry these four values.
    s_state.info.privilegeEnd = ServerNow() + m.privilegeSeconds;
    s_state.info.freeBoxes = m.freeBoxes;
    s_state.info.gifts = m.gifts;
    s_state.info.daily = m.daily;
}

static void refreshMain() {
    if (auto* screen = TowerDefenseMainFrame::m_pThis.Shown()) screen->RefreshDataInfo();
}

// Takes over the complete progress. The event and the refreshes come last, because windows read
// the state while they redraw.
void Player_TowerDefence::Server_RespTDNewInfo(const MSG_RESP_GCS_DATA* m) {
    T_TDInfo& info = s_state.info;
    takeDaily(*m);
    info.strengthSeconds = m->strengthSeconds;
    info.heroExp = m->heroExp;
    info.level = m->level;
    info.idleSeconds = m->idleSeconds;
    info.strength = m->strength;
    info.purchasesLeft = m->purchasesLeft;
    info.fastRewardsLeft = m->fastRewardsLeft;
    info.branches = m->branches;
    info.lastBranches = m->lastBranches;
    info.privilegePrice = m->privilegePrice;
    s_state.runeMaterial = m->runeMaterial;
    s_state.talentMaterial = m->talentMaterial;
    // The message counts talents from 0, the map from 1: the first entry becomes talent 1.
    for (size_t i = 0; i < m->talents.size(); ++i) s_state.talents[int(i) + 1] = m->talents[i];
    s_state.fastRewards = rewardsWith(m->fastRewardExp, m->fastRewards());
    // The list ends at the first entry without an id. Experience has id 0 as well and stands in
    // front, so it must be exempt, or it would end the list at once. Experience, a reward with id
    // 7 and two empty entries leave two entries.
    const auto end = std::ranges::find_if(s_state.fastRewards, [](const TypeResInfoBig& reward) {
        return reward.kind != GoodsKind::TowerExp && !reward.id;
    });
    // If no entry is empty, the range is empty too and nothing is erased.
    s_state.fastRewards.erase(end, s_state.fastRewards.end());
    NC::Notify(JourneyChanged);
    refreshMain();
    if (auto* screen = TowerDefenseSignInFrame::m_pThis.Shown()) screen->Refresh();
    if (auto* screen = TowerDefenseChallengeFrame::m_pThis.Shown()) screen->Refresh();
}

void Player_TowerDefence::Server_RespTDHeroInfo(const MSG_RESP_GCS_HERO_DATA* m) {
    // Heroes whom the message doesn't mention stay as they are, so the server may send them in
    // parts.
    for (const MSG_GCS_HERO_DATA hero : m->heroes()) s_state.heroes[hero.id] = hero;
}

void Player_TowerDefence::Server_RespBuyStrength(const MSG_RESP_GCS_BUY_STRENGTH* m) {
    constexpr u8 Journey = 1;
    constexpr int Failed = 972200;
    // A failure is shown, but the method goes on: the journey or the open question is refreshed in
    // both cases.
    if (m->result) ShowMsg(Failed);
    if (m->kind == Journey) return NC::Notify(JourneyChanged);
    if (auto* question = AlertSimpleBuyTipFrame::m_pThis.Shown()) question->RefreshAds();
}

void Player_TowerDefence::Server_RespTDHeroUpgrade(const MSG_RESP_GCS_HERO_UPGRADE* m) {
    // Only announces the success; the hero's new data isn't stored here.
    if (!m->result) NC::Notify(TowerHeroRaised);
}

void Player_TowerDefence::Server_RespTDHeroRefresh(const MSG_RESP_SYS_GCS_DATA* m) {
    for (const MSG_GCS_HERO_DATA hero : m->heroes()) s_state.heroes[hero.id] = hero;
    takeDaily(*m);
    // Without a challenge in the message, the stars and the newest instances keep their values.
    if (m->challenge) {
        s_state.stars[m->challenge] = m->stars;
        s_state.info.branches = m->branches;
    }
    // The journey reads the same message after the heroes are stored, and its answer decides
    // whether the event is sent.
    if (my<Player_Journey>()->Update(*m)) NC::Notify(TowerHeroesChanged);
}

void Player_TowerDefence::Server_RespTDHeroFormationAndBattle(const MSG_RESP_GCS_BATTLE_DATA* m) {
    TowerDefenseMainFrame::m_pThis->StarBattle(*m);
}

void Player_TowerDefence::Server_RespTDAFKReward(const MSG_RESP_GCS_AFK_REWARD* m) {
    if (m->result) return;
    // Kinds from FirstGranted upwards are rewards that the player has received. The idle kind
    // below opens the patrol window with its time instead.
    if (m->kind >= MSG_RESP_GCS_AFK_REWARD::FirstGranted)
        GainRewardPopFrame::m_pThis->Show(rewardsWith(m->exp, m->rewards()));
    if (m->kind == MSG_RESP_GCS_AFK_REWARD::Idle) {
        s_state.info.idleSeconds = m->seconds;
        TowerDefenseMainFrame* screen = TowerDefenseMainFrame::m_pThis.Shown();
        if (screen && !screen->battle.IsFighting())  // not while the player is in a battle
            TowerDefenseAFKFrame::m_pThis->Show(rewardsWith(m->exp, m->rewards()), m->seconds);
    }
    refreshMain();
}

void Player_TowerDefence::Server_RespTDDailyReward(const MSG_RESP_GCS_SIGN* m) {
    constexpr u8 Full = 3, ByVideo = 3;
    constexpr int Placement = 13;
    // Taken over before the result is looked at, so the daily values and the open windows are
    // updated even when the claim failed.
    takeDaily(*m);
    if (auto* screen = TowerDefenseSignInFrame::m_pThis.Shown()) screen->Refresh();
    if (auto* screen = TowerDefenseDailyRewardFrame::m_pThis.Shown()) screen->Refresh();
    if (auto* screen = TowerDefenseChallengeFrame::m_pThis.Shown()) screen->RefreshButtonDaily();
    if (m->result == Full) ShowMsg(Phrase::LargestBag);
    // A full bag has been reported above; other failures end here without a message. Only a
    // successful claim is tracked and shown.
    if (m->result) return;
    if (m->type == ByVideo) NC::Notify(Track::VideoStep, Placement, std::string("reward"));
    GainRewardPopFrame::m_pThis->Show(rewardsWith(m->exp, m->rewards()));
}

// Covers the report windows of all three outcomes in Server_RespTDBattleReport, so a repeated
// report finds the first one open.
static bool isReportShown() {
    return TowerDefenseReportFrame::m_pThis.Shown() || TowerDefenseChallengeReportFrame::m_pThis.Shown() ||
           EndlessJourneyReportFrame::m_pThis.Shown();
}

// After a silent connection the report may be repeated while it is open, or after the player has left the battle.
void Player_TowerDefence::Server_RespTDBattleReport(const MSG_RESP_GCS_BATTLE_REPORT* m) {
    TowerDefenseMainFrame* screen = TowerDefenseMainFrame::m_pThis.existing();
    const T_TDInstace* instance = StaticDB::GetTDInstaceInfo(int(m->instance));
    // All tests come before the first change, so a report that is refused leaves the battle, the
    // windows and the speed untouched.
    if (!screen || !screen->battle.IsFighting() || !instance || isReportShown()) return;
    // The cards are kept before EndBattle ends the battle to which they belong.
    screen->battle.KeepCards();
    EndlessTowerInterface::Instance()->EndBattle();
    FrameManager::m_pThis->PopFrame(screen, true, false);  // closes the windows over the screen
    // Speed 1 is restored here, so that a faster battle doesn't carry its pace into what follows.
    Stage::m_pThis->SetSpeedUp(1, false);
    if (instance->Type == T_TDInstace::Challenge) return TowerDefenseChallengeReportFrame::m_pThis->Show(*m);
    if (instance->Type == T_TDInstace::Journey) return EndlessJourneyReportFrame::m_pThis->Show(*m);
    TowerDefenseReportFrame::m_pThis->Show(*m);
}

void Player_TowerDefence::Server_RespPassTowerDefense(MSG_RESP_PASSECTYPE* m) {
    constexpr u16 Challenges = 1;
    if (m->kind != Challenges) return;
    // Stars are overwritten by instance, so receiving the same list twice changes nothing.
    for (const auto passed : m->dungens()) s_state.stars[passed.dungen] = passed.stars;
}
