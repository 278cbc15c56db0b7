/*
 * Stages the tower defence screens for a player with heroes, talents and a saved lineup. enter
 * switches the game into the tower state, replaces the server's data with the invented data from
 * tell and places the heroes. fight builds on enter and starts a battle, and report builds on
 * fight and ends it with a made-up result. Nearly all table entries begin with one of these three,
 * because their frames read the data that enter has set. enter and fight are also declared in the
 * header for other pictures.
 */
#include "desktop/shots/Towers.h"

#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Towers/TowerDefenseAFKFrame.h"
#include "Classes/UI/Towers/TowerDefenseBagFrame.h"
#include "Classes/UI/Towers/TowerDefenseBoxRewardFrame.h"
#include "Classes/UI/Towers/TowerDefenseCardFrame.h"
#include "Classes/UI/Towers/TowerDefenseChallengeFrame.h"
#include "Classes/UI/Towers/TowerDefenseChallengeRankFrame.h"
#include "Classes/UI/Towers/TowerDefenseChallengeReportFrame.h"
#include "Classes/UI/Towers/TowerDefenseDailyRewardFrame.h"
#include "Classes/UI/Towers/TowerDefenseDetailsAdditionFrame.h"
#include "Classes/UI/Towers/TowerDefenseHeroInfoFrame.h"
#include "Classes/UI/Towers/TowerDefenseHeroUpgradeFrame.h"
#include "Classes/UI/Towers/TowerDefenseManualMainFrame.h"
#include "Classes/UI/Towers/TowerDefenseReportFrame.h"
#include "Classes/UI/Towers/TowerDefenseRewardFrame.h"
#include "Classes/UI/Towers/TowerDefenseSignInFrame.h"
#include "Classes/UI/Towers/TowerDefenseTalentTreeFrame.h"
#include "Classes/UI/Towers/TowerDefenseTipFrame.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "desktop/studio/Shots.h"

using shots::towers::enter;
using shots::towers::fight;
using shots::towers::Heroes;

// Passed as an instance just like the small level numbers. tell lists it as the current branch and
// the number before it as the last one.
constexpr int Challenge = 10003;
constexpr u16 Primer = 30001, Chalk = 30002;

// Copies entries as raw bytes, so Entry must be a plain struct laid out exactly as in the message.
// Nothing checks the space behind at, and the matching count is set by the caller.
template <class Entry>
static void list(u8* at, const std::vector<Entry>& entries) {
    std::memcpy(at, entries.data(), entries.size() * sizeof(Entry));
}

// Hands over the heroes first and then the player's general state. Both go through the handlers
// for server messages.
static void tell() {
    alignas(4) MSG_RESP_GCS_HERO_DATA heroes{};
    heroes.count = u16(std::size(Heroes));
    std::vector<MSG_GCS_HERO_DATA> own;
    // own.size() is read before the new entry is added, so the last value falls from 9000 by 1100
    // for each hero, down to 2400 for the seventh. With more than nine heroes it would drop below
    // zero.
    for (u16 hero : Heroes) own.push_back({hero, 2, {13, 21, 31}, i32(9000 - 1100 * own.size())});
    list(heroes.bytes + 16, own);
    my<Player_TowerDefence>()->Server_RespTDHeroInfo(&heroes);
    alignas(4) MSG_RESP_GCS_DATA info{};
    info.strengthSeconds = 312;
    info.heroExp = 900;
    info.level = 6;
    info.idleSeconds = 9000;
    info.strength = 14;
    info.purchasesLeft = info.fastRewardsLeft = 3;
    info.freeBoxes = info.gifts = 1;
    info.branches = {Challenge};
    info.lastBranches = {Challenge - 1};
    info.privilegePrice = 300;
    info.runeMaterial = 214;
    info.talentMaterial = 36;
    info.talents = {5, 4, 3, 3, 2, 1, 0, 5, 3, 2, 1, 0, 0, 0, 2, 1};
    my<Player_TowerDefence>()->Server_RespTDNewInfo(&info);
}

// Can be called again while the tower state is already active, and then skips the change of state.
// The returned screen lets a caller go on at once, as in enter()->OpenFormation(6).
TowerDefenseMainFrame* shots::towers::enter() {
    TowerDefenseMainFrame* screen = TowerDefenseMainFrame::m_pThis;
    if (GameLogic::m_pThis->GetState() != State_NewTowerDefence)
        GameLogic::m_pThis->SetGameState(State_NewTowerDefence);
    // Has to come before tell, otherwise late answers could overwrite the invented data.
    shots::hearAnswers();  // the server has data of its own
    shots::play(1);
    tell();
    // The scene exists only after the change of state, hence the check here and not at the top.
    const NewTDBaseScene* field = need(SceneManager::GetInstance()->GetTDBaseScene());
    for (int site = 0; site < TowerLineup::Full; ++site) {
        // Sites count from 0 here and from 1 in the static data. The position is then turned into
        // a cell of the map. Heroes must hold at least TowerLineup::Full entries, as the loop does
        // not check its length.
        const engine::Point at = StaticDB::GetTDSitexy(1, site + 1);
        screen->lineup.Place(Heroes[site], field->GetMapCellID(int(at.x), int(at.y)));
    }
    // The same lineup is saved for levels and for challenges, so both kinds of fight find one.
    screen->lineup.Save(T_TDInstace::Level, 1);
    screen->lineup.Save(T_TDInstace::Challenge, 1);
    return screen;
}

// Starts a battle on the given instance and lets it run for some seconds. The formation is opened
// and the seed set before the start.
void shots::towers::fight(int instance, float seconds) {
    TowerDefenseMainFrame* screen = enter();
    screen->OpenFormation(instance);
    alignas(4) MSG_RESP_BATTLE_OPERATION key{};
    // A fixed number, so that repeated pictures begin from the same seed.
    key.seed = 7;
    EndlessTowerInterface::Instance()->SetBattleMode(&key);
    alignas(4) MSG_RESP_GCS_BATTLE_DATA data{};
    std::vector<MSG_RESP_GCS_BATTLE_DATA::Fighter> fighters;
    // Each fighter carries its hero's number twice, followed by values that begin with its place
    // counted from 1.
    for (u16 i = 0; i < TowerLineup::Full; ++i)
        fighters.push_back({Heroes[i], Heroes[i], {u16(i + 1), 12, 3, 1, 1}, 0});
    list(data.bytes + 80, fighters);
    screen->StarBattle(data);
    shots::play(seconds);
}

// Lets a battle run for four seconds and then reports its end. Instance and result pass through
// unchanged, and they are all that separates the won, lost and challenge pictures.
static void report(int instance, u8 result) {
    fight(instance, 4);
    alignas(4) MSG_RESP_GCS_BATTLE_REPORT message{};
    message.instance = u32(instance);
    message.heroExp = 120;
    message.exp = 90;
    message.result = result;
    // Must equal the number of entries in the list below.
    message.count1 = 2;
    // The type is spelled out because it cannot be deduced from a list in braces.
    list<TypeResInfoBig>(message.bytes + 40, {{5, Primer, 3}, {5, Chalk, 2}});
    message.monsters = 9;
    my<Player_TowerDefence>()->Server_RespTDBattleReport(&message);
}

// Shared by the card and the box picture. It covers three kinds of card: effect, star and
// overflow.
static const EffectCards s_cards{
    {2, Card_Effect, 1, 0, 0, 0}, {21, Card_Star, 3, 21, 0, 0}, {90, Card_Overflow, 1, 0, 0, 0}};

static const Shot s_shots[] = {
    {"TowerDefenseMainFrame",
     [] {
         // The twelve seconds come on top of the one that enter has already played.
         enter();
         shots::play(12);
     }},
    {"TowerDefenseMainFrame.formation", [] { enter()->OpenFormation(6); }},
    {"TowerDefenseMainFrame.battle", [] { fight(6, 25); }},
    {"TowerDefenseMainFrame.crowded", [] { fight(12, 70); }},
    {"TowerDefenseReportFrame", [] { report(6, 1); }},
    {"TowerDefenseReportFrame.lost", [] { report(5, 13); }},
    {"TowerDefenseChallengeReportFrame", [] { report(Challenge, 2); }},
    {"TowerDefenseHeroInfoFrame",
     [] {
         fight(6, 25);
         TowerDefenseHeroInfoFrame::m_pThis->Show(false);
     }},
    {"TowerDefenseCardFrame",
     [] {
         fight(6, 4);
         // Shown over a battle that has run for four seconds, as is the box reward below.
         TowerDefenseCardFrame::m_pThis->Show(s_cards);
         shots::play(3);
     }},
    {"TowerDefenseBoxRewardFrame",
     [] {
         fight(6, 4);
         TowerDefenseBoxRewardFrame::m_pThis->Show(s_cards);
         shots::play(1);
     }},
    {"TowerDefenseSignInFrame",
     [] {
         enter();
         TowerDefenseSignInFrame::m_pThis->Show(false);
     }},
    {"TowerDefenseDailyRewardFrame",
     [] {
         enter();
         TowerDefenseDailyRewardFrame::m_pThis->Show(false);
     }},
    {"TowerDefenseChallengeFrame",
     [] {
         enter();
         TowerDefenseChallengeFrame::m_pThis->Show(true);
         shots::play(0.5f);
     }},
    {"TowerDefenseChallengeRankFrame",
     [] {
         enter();
         TowerDefenseChallengeRankFrame::m_pThis->Show(2);
         shots::play(0.5f);
     }},
    {"TowerDefenseAFKFrame",
     [] {
         enter();
         TowerDefenseAFKFrame::m_pThis->Show({{GoodsKind::TowerExp, 0, 240}, {5, Primer, 2}, {5, Chalk, 3}}, 9000);
     }},
    {"TowerDefenseManualMainFrame",
     [] {
         enter();
         TowerDefenseManualMainFrame::m_pThis->Show();
     }},
    {"TowerDefenseSkillistSubFrame",
     [] {
         enter();
         TowerDefenseManualMainFrame::m_pThis->Show();
         // The tabs get a moment to appear before the second one is tapped, and its content gets
         // another one afterwards.
         shots::play(0.3f);
         shots::tap(TowerDefenseManualMainFrame::m_pThis->GetControl("#BtnList.#Tab2"));
         shots::play(0.3f);
     }},
    {"TowerDefenseHeroListSubFrame",
     [] {
         // Takes the same steps as the picture of the manual itself, which is left on the tab it
         // opens with.
         enter();
         TowerDefenseManualMainFrame::m_pThis->Show();
     }},
    {"TowerDefenseHeroUpgradeFrame",
     [] {
         enter();
         TowerDefenseHeroUpgradeFrame::m_pThis->Show(Heroes[0]);
     }},
    {"TowerDefenseTalentTreeFrame",
     [] {
         enter();
         TowerDefenseTalentTreeFrame::m_pThis->Show(Heroes[0], SortedTowerHeroes());
     }},
    {"TowerDefenseDetailsAdditionFrame",
     [] {
         enter();
         TowerDefenseDetailsAdditionFrame::m_pThis->Show(Heroes[0]);
     }},
    {"TowerDefenseBagFrame",
     [] {
         enter();
         TowerDefenseBagFrame::m_pThis->Show(false);
     }},
    {"TowerDefenseTipFrame", [] { TowerDefenseTipFrame::m_pThis->Show(182001, 182002); }},
    {"TowerDefenseRewardFrame", [] { TowerDefenseRewardFrame::m_pThis->Show(false); }},
};
