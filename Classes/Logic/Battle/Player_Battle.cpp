/*
 * Holds the user's army during a battle and books its losses until the battle ends.
 * _initBattleSoldiers gathers soldiers, heroes and spells into s_battle, or takes the guide's
 * borrowed troops. Player::BattleLosing then reports a loss, takes it out of the army and asks
 * CheckFinishAttack whether anything is left to fight with. The rules of the current game state
 * decide which losses are lasting. Replays are separate: InitBattleFPSInfo reads a recording into
 * s_replay, and BattleByFPS plays it frame by frame.
 */
#include "Classes/Logic/Battle/Player_Battle.h"

#include <fstream>

#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Guide/GuideFrameFirstBattle.h"
#include "battle/BattleMode.h"
#include "engine/Files.h"
#include "localdata/UserLocalData.h"

template Player_Battle* my();

static struct {
    std::map<u16, T_BattleSoldierInfo> soldiers;
    std::map<u16, T_BattleMagicInfo> magics;
    // Plain pointers to heroes that belong to someone else. Clearing the list frees nothing, and a
    // hero that is deleted elsewhere must not stay in it.
    std::vector<Hero*> heroes;
    std::vector<int> laid;
    int casting = 0;
} s_battle;

static struct {
    std::map<int, Player_Battle::T_FPSInfo> frames;
    int first = -1;  // the number of the file's first frame
    u16 count = 0;
} s_replay;

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }

std::map<u16, T_BattleSoldierInfo>& Player_Battle::GetBattleSoldiers() { return s_battle.soldiers; }
std::map<u16, T_BattleMagicInfo>& Player_Battle::GetBattleMagics() { return s_battle.magics; }
std::vector<Hero*>& Player_Battle::GetBattleHeroes() { return s_battle.heroes; }
std::vector<int>& Player_Battle::GetLaidHeroes() { return s_battle.laid; }
void Player_Battle::SetCastingMagic(int magic) { s_battle.casting = magic; }
// Removing the spell means that it can be used once in a battle.
void Player_Battle::UsingMagic(int magic) { s_battle.magics.erase(static_cast<u16>(magic)); }

u8 Player_Battle::GetBattleSoldierLevel(int soldier) {
    const auto found = s_battle.soldiers.find(static_cast<u16>(soldier));
    // A kind that isn't in the army counts as level 1.
    return found == s_battle.soldiers.end() ? 1 : found->second.level;
}

// ---- the army

void Player_Battle::ClearBattleObj() { s_battle = {}; }

static void enlistSoldiers() {
    for (const auto& [barracks, soldiers] : GetMainPlayer()->GetCompleteSoldiers())
        for (auto [soldier, count] : soldiers) {
            if (count < 1) continue;
            const u16 id = static_cast<u16>(soldier);
            // Starts at 0 so that the line below can add in both cases. With 20 soldiers of a kind
            // in one barracks and 15 in another, the entry ends at 35.
            const T_BattleSoldierInfo fresh{id, GetMainPlayer()->GetSoldierLevel(soldier), 0};
            s_battle.soldiers.try_emplace(id, fresh).first->second.count += count;
        }
}

// Heroes of the saved line-up come first, in its order.
static void enlistHeroes() {
    constexpr float AsGoodAsAlive = 0.5f;
    const std::vector<i32>& lineUp = UserLocalData::s_pInstance->GetHeroIds(ULD_HERO);
    // A hero outside the line-up gets the place after its end. With the line-up 7, 3, hero 3 has
    // place 1 and hero 9 has place 2. Heroes that share a place are ordered by SortHero.
    const auto place = [&](const Hero* hero) { return std::ranges::find(lineUp, hero->id) - lineUp.begin(); };
    // Takes heroes that have a post and less than half a unit of revival time left, so a small
    // remainder doesn't keep one out.
    for (auto [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->GetHeroSiteID() && hero->reviveTime < AsGoodAsAlive) s_battle.heroes.push_back(hero);
    std::ranges::stable_sort(s_battle.heroes, [&](const Hero* a, const Hero* b) {
        return place(a) != place(b) ? place(a) < place(b) : SortHero(a, b);
    });
}

static void enlistMagics() {
    for (i32 magic : my<Player_Magic>()->GetMagicProps())
        s_battle.magics[u16(magic)] = {u16(magic), u8(my<Player_Magic>()->GetMagicLevel(magic))};
}

// In the first battle of the guide the player leads borrowed troops.
static void enlistGuides() {
    s_battle.heroes = GuideFrameFirstBattle::m_pThis->GetHeroes();
    for (const T_BattleSoldierInfo& lent : GuideFrameFirstBattle::m_pThis->GetSoldiers()) {
        const T_BattleSoldierInfo fresh{lent.soldier, lent.level, 0};
        s_battle.soldiers.try_emplace(lent.soldier, fresh).first->second.count += lent.count;
    }
}

void Player_Battle::_initBattleSoldiers(E_Army army) {
    // The enlist functions add to what is there, so without this a second call would double the
    // counts and the heroes.
    ClearBattleObj();
    if (StepManager::m_pThis->GetCurGuideSub() == BigNumber::Bit(GuideFrameFirstBattle::Step)) return enlistGuides();
    // Any other army consists of heroes alone.
    if (army == Army_All) {
        enlistSoldiers();
        enlistMagics();
    }
    enlistHeroes();
}

static bool hasArmy() {
    return !s_battle.heroes.empty() ||
           std::ranges::any_of(s_battle.soldiers, [](const auto& entry) { return entry.second.count > 0; });
}

bool Player_Battle::CheckBattle() {
    // Builds the army anew, so a call during a battle would drop the losses booked so far.
    _initBattleSoldiers(Army_All);
    return hasArmy();
}

void Player_Battle::BattleLayHero(int hero) {
    if (StepManager::m_pThis->IsGuide() || IsLesson()) return;
    RequesBattleLayHero(hero);
    s_battle.laid.push_back(hero);
}

// ---- losses

// Losses only count while the mode's battle screen shows that the battle is running.
static bool isFighting() {
    constexpr int Fighting = 2;
    const BattleRules& mode = BattleMode::Of(state());
    // A defence mode's own test comes before the battle screen. In other modes an open BattleFrame
    // decides, and the mode's test is asked only without one. With neither, no battle is running.
    if (mode.isDefence && mode.isFighting) return mode.isFighting();
    if (BattleFrame* frame = BattleFrame::m_pThis.Shown()) return frame->GetStatus() == Fighting;
    return mode.isFighting && mode.isFighting();
}

// In a mode with a lesson, stage id 0 marks the lesson itself.
bool Player_Battle::IsLesson() { return BattleMode::Of(state()).hasLesson && !GetDungePlayer()->GetUserId(); }

// By a privilege, or by an item that the player has used.
bool Player_Battle::AreTroopsSpared() {
    if (IsLesson()) return true;
    // In the Campaign the privilege alone decides; a used item isn't looked at.
    if (BattleMode::Of(state()).isCampaign) return my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_DungenLosses);
    return AreSpellsSpared();
}

bool Player_Battle::AreSpellsSpared() {
    const auto sparesArmy = BattleMode::Of(state()).sparesArmy;
    return sparesArmy && sparesArmy();
}

bool Player_Battle::AreSpellsLent() {
    return BattleParts::Of(state()).isAgainstBoss || BattleMode::Of(state()).isShared;
}

void Player::BattleLosing(int kind, int id, int building, int extra) {
    // Such a mode passes the loss on without checking the battle's status and without touching the
    // army here.
    if (BattleMode::Of(state()).onlyTellsLosses) return PlayerBase::BattleLosing(kind, id, building, extra);
    if (!isFighting()) return;
    PlayerBase::BattleLosing(kind, id, building, extra);
    if (kind == Loss_Hero) _loseHero(id);
    if (kind == Loss_Soldier) _loseSoldier(id, building);
    // Comes after the loss is booked, since CheckFinishAttack counts what is left.
    if (!BattleMode::Of(state()).asksForEnd) CheckFinishAttack();
}

void Player_Battle::_loseHero(int id) {
    // The hero leaves the army even when he is spared afterwards, because the end of the battle
    // depends on this list.
    std::erase_if(s_battle.heroes, [id](const Hero* hero) { return hero->id == id; });
    Player* player = my<Player>();
    const BattleRules& mode = BattleMode::Of(state());
    if (StepManager::m_pThis->IsGuide() || !player->IsBattleBegun() || AreTroopsSpared() || mode.sparesHeroes ||
        (mode.sparesNow && mode.sparesNow()))
        return;
    // Here the loss is noted for the alliance battle, and the hero isn't marked as dead in the
    // city.
    if (mode.isForAlliance) {
        ConsortiaBattleWatchFrame::m_pThis->HeroDead(id);
        return player->_recordBattleLostHero(static_cast<u16>(id));
    }
    player->_doDeadHero(id);
}

void Player_Battle::_loseSoldier(int soldier, int barracks) {
    if (const auto found = s_battle.soldiers.find(static_cast<u16>(soldier)); found != s_battle.soldiers.end())
        --found->second.count;
    // Spared soldiers are gone for this battle, but they are neither recorded as lost nor taken
    // from the barracks.
    if (AreTroopsSpared()) return;
    Player* player = my<Player>();
    player->_recordBattleLostSoldier(soldier, barracks);
    if (BattleMode::Of(state()).isForAlliance) return;
    player->_removeSoldierNode(barracks, soldier, 1);
    if (auto* frame = BuildUpgradeFrame::m_pThis.existing()) frame->Reflash(barracks);
}

// ---- the end

bool Player_Battle::_checkBattleEnd(bool withMagic) { return !hasArmy() && !(withMagic && s_battle.casting); }

void Player_Battle::CheckFinishAttack() {
    const BattleRules& mode = BattleMode::Of(state());
    // A mode with its own check replaces all the steps below.
    if (mode.checkArmy) return mode.checkArmy();
    if (hasArmy()) return;
    // A spell still on its way may change the outcome, so the end waits for it in these modes.
    if (mode.waitsForSpells && (s_battle.casting || MagicPlayer::GetInstance()->IsPlaying())) return;
    // An empty reserve isn't the end while attackers are still on the field.
    if (!SceneBattleProcessor::Instance()->GameObjectNum(Camp_Attacker))
        SceneBattleInterface::Instance()->InitFinishFlag(1);
}

// ---- replays of battles

void Player_Battle::Server_RespBattleNoMatchHead(const char* message) {
    // This is a position in bytes, not a number of frames. The two bytes there hold the count, so
    // the message needs at least 242 bytes.
    constexpr size_t FrameCount = 240;
    std::memcpy(&s_replay.count, message + FrameCount, sizeof s_replay.count);
}

const Player_Battle::T_FPSInfo* Player_Battle::GetBattleFPSInfo(int frame) { return Find(s_replay.frames, frame); }

bool Player_Battle::BattleByFPS(int frame) {
    // False means that the replay is over. A frame without entries returns true, so that playing
    // goes on to the next one.
    if (frame >= s_replay.count) return false;
    const T_FPSInfo* info = GetBattleFPSInfo(frame);
    BattleFrame* screen = BattleFrame::m_pThis.Shown();
    if (!info || !screen) return true;
    // The lower four bits of the type are passed on: 35 is 32 + 3 and gives 3.
    for (const T_FPSItem& item : info->items) screen->SendSoldierByFps(item.type & 15, item.unit, item.x, item.y);
    // Removed once it is sent, so that asking for the same frame again doesn't send its troops
    // twice.
    s_replay.frames.erase(frame);
    return true;
}

void Player_Battle::InitBattleFPSInfo(const char* name) {
    std::ifstream file(engine::Files::instance()->getWritablePath() + name);
    // If the file can't be opened, the recording loaded before stays in place.
    if (!file) return;
    s_replay.frames.clear();
    s_replay.first = -1;
    std::string line;
    if (std::getline(file, line)) s_replay.first = atoi(line.c_str());
    while (std::getline(file, line)) {
        int frame;
        T_FPSItem item;
        if (sscanf(line.c_str(), "%d;%d;%d;%d;%d", &frame, &item.unit, &item.x, &item.y, &item.type) != 5) continue;
        // Lines with the same frame number are gathered in one entry, in the order of the file.
        s_replay.frames.try_emplace(frame, T_FPSInfo{frame, {}}).first->second.items.push_back(item);
    }
}
