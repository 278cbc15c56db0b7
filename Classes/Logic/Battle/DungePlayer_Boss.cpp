// Bosses: heroes who stand on the battlefield alone, each at a hidden post.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/HiddenPost.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/WorldBoss/UndeadBoss.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "battle/Kq_Scene_Addtional.h"
#include "map/NormalMap.h"

// The handlers below turn a server reply, or a row of the static tables, into a fight against a
// boss. Each lets enterField leave the last opponent and load the map, then passes a new hero to
// _placeBoss, which gives him a building and enters him as a defender. A hero who can't be created
// travels on as null, so one check after _placeBoss catches both failures. After that the handler
// sets health where needed, names the opponent, changes the game state and makes this player the
// current home.
static Hero* createBoss(const GuildBossHero& entry) {
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(entry.baseId);
    if (!hero) return nullptr;
    hero->id = entry.id;
    hero->level = entry.level;
    hero->SetTalentID(entry.talent);
    hero->SetSkillLvl(entry.skillLevel);
    const std::array<u16, 2> carved = entry.runes;
    // A boss has two runes, but the array handed on has four entries, and the initializer fills
    // the rest with zero: runes 7 and 9 become 7, 9, 0, 0.
    const std::array<u16, 4> runes{carved[0], carved[1]};
    hero->SetPosyInfo(0, runes.data());
    const std::array<u32, 7> values = entry.soulArmsValues;
    hero->SetSoulArmsWithData(entry.soulArms, values.data());
    hero->SetProtectorLv(entry.protectorLevel);
    hero->SetCampStarLv(entry.campStarLevel);
    return hero;
}

// Null means that there was no hero or that his building couldn't be placed; in the second case he
// is already in the hero list. The list's key is the lower 16 bits of his id, so 65537 would take
// the entry of hero 1.
CBaseSoldier* DungePlayer::_placeBoss(Hero* hero, u16 x, u16 y, u16 post) {
    constexpr u8 Post = 15, Level = 5;
    if (!hero) return nullptr;
    GetHeroList()[u16(hero->id)] = hero;
    Building* building = PlaceBuilding(this, Post, post, Level, x, y, float(hero->id));
    if (!building) return nullptr;
    // The record holds the level one lower than PlaceBuilding gets it, 4 against 5, just as the
    // Stairs' buildings are placed with the level of their record plus one.
    PushHiddenPost(*this, {0, post, x, y, Level - 1, Post}, building);
    return SceneBattleInterface::Instance()->PushDefenderHero(hero, post);
}

// Replaces the soldier's health with the given numbers, so a boss with 300 of 1000 enters the
// fight already wounded. The soldier must not be null; the handlers here return before this call
// if placing has failed.
void MakeBoss(CBaseSoldier* boss, int hp, int maxHP) {
    constexpr u8 Boss = 1;
    boss->SetMaxHP_A(maxHP);
    boss->SetCurrHP(hp);
    boss->bossClass = Boss;
}

// Has to run before _placeBoss, so that the boss is put on the new map and not on the one being
// left. Scene and region must get the same map number. The team is 0 for the alliance's boss and
// Nobody for the others.
static void enterField(PlayerBase* opponent, int map, i64 team) {
    LeaveOpponent(opponent);
    SceneManager::GetInstance()->InitBattleScene(map);
    SceneBattleProcessor::Instance()->InitRegionInfo(map);
    SceneBattleInterface::Instance()->ReSetTeamId(team);
}

// ---- the alliance's boss

void DungePlayer::Server_RespEnterConsortiaBoss(MSG_RESP_GUILD_BOSS_BATTLE* message) {
    constexpr int Battleground = 5;
    // The lookup comes before enterField, so an unknown boss leaves the present scene as it is.
    const T_ConsortiaBoss* info = StaticDB::GetConsortiaBossInfoById(message->boss);
    if (!info) return;
    enterField(this, Battleground, 0);
    for (const GuildBossHero& entry : message->heroes()) {
        // The hero's id serves as the number of his post too, which keeps the posts of several
        // bosses apart. An id that is already in the list counts as a failure, like a hero who
        // can't be placed: the handler ends there, before the game state changes.
        CBaseSoldier* boss =
            GetHeroById(entry.id) ? nullptr : _placeBoss(createBoss(entry), u16(entry.x), u16(entry.y), entry.id);
        if (!boss) return;
        MakeBoss(boss, entry.hp, entry.maxHP);
        SetBossHP(entry.id, entry.hp);
    }
    SetName(GetTextInfo(info->Name));
    SetUserId(info->Id);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->PushProtector(Camp_Attacker, ::GetUserId(), my<Player_Battle>()->GetBattleHeroes());
    battles->SetDefenderBattlePower(0, 10000);
    GameStateMgr::m_pThis->PushGameState(State_AllianceBoss);
    GameAIManager::Instance()->setCurrHome(this);
}

// ---- bosses that the player fights alone

constexpr int Map_Bosses = 32;
constexpr i64 Nobody = -1;
constexpr u16 TheBoss = 1;  // number of the boss, of the post and of the opponent

void DungePlayer::Server_RespCampBossBattle(const MSG_RESP_CAMP_BOSS_BATTLE* message) {
    enterField(this, Map_Bosses, Nobody);
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(u16(message->hero));
    if (!hero) return;
    hero->id = TheBoss;
    hero->level = message->level;
    hero->SetSkillLvl(message->skillLevel);
    hero->SetTalentID(int(message->talent));
    CBaseSoldier* boss = _placeBoss(hero, u16(message->x), u16(message->y));
    if (!boss) return;
    MakeBoss(boss, message->hp, int(message->maxHP));
    SetBossMaxHP(message->hp);
    // The message's number is multiplied by 100 for Strengthen, so 25 is passed as 2500.
    Strengthen(boss, Set_Attack, true, int(message->attack) * 100);

    SetName("");
    SetUserId(TheBoss);
    CampBattleFrame* screen = CampBattleFrame::m_pThis;
    // Clearing first leaves this boss as the only one that the screen knows, whatever the last
    // fight had added.
    screen->ClearBossId();
    screen->AddBossId(TheBoss, message->hero);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->PushProtector(Camp_Attacker, ::GetUserId(), my<Player_Battle>()->GetBattleHeroes());
    battles->SetDefenderBattlePower(0, 10000);
    GameLogic::m_pThis->SetGameState(State_CampBoss);
    GameAIManager::Instance()->setCurrHome(this);
    screen->Update(0);
}

// The legion's leader, who rises again and again.
void DungePlayer::Server_RespWorldBossLegionStart(u8 leader) {
    constexpr int Battleground = 5;
    const T_WB_Leader* info = StaticDB::GetWorldBossLeaderRes(leader);
    // A missing table row gives a null hero, so the one check below covers both cases. It stands
    // before enterField, and an unknown leader therefore doesn't change the scene.
    auto* hero = info ? GameObjectManager::m_pThis->Create<Hero>(u16(info->MonsterId)) : nullptr;
    if (!hero) return;
    enterField(this, Battleground, Nobody);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->PushProtector(Camp_Attacker, ::GetUserId(), my<Player_Battle>()->GetBattleHeroes());
    hero->id = TheBoss;
    CBaseSoldier* boss = _placeBoss(hero, u16(info->PosX), u16(info->PosY));
    if (!boss) return;
    // He starts with full health: the table's HP is both the current and the highest value.
    MakeBoss(boss, info->HP, info->HP);
    SetBossHP(TheBoss, info->HP);
    SetBossMaxHP(info->HP);
    SetName("");
    SetUserId(TheBoss);
    battles->SetDefenderBattlePower(0, 10000);
    GameLogic::m_pThis->SetGameState(State_WorldBossLegion);
    GameAIManager::Instance()->setCurrHome(this);
}

// The boss whom the player has called.
void DungePlayer::Server_RespWorldBossUndeadStart() {
    constexpr int Battleground = 5;
    const GuildBossHero entry = UndeadBoss::Fighter();
    Hero* hero = createBoss(entry);
    if (!hero) return;
    // The level has to be set before _placeBoss, because that call hands the hero to the battle.
    hero->SetTopLevel(WorldBossMgr::m_pThis->GetSelf().boss.topLevel);
    enterField(this, Battleground, Nobody);
    // The soldier is only tested, not passed to MakeBoss, so he keeps the health that he got from
    // his hero and isn't marked as a boss.
    if (!_placeBoss(hero, u16(entry.x), u16(entry.y))) return;
    SetName("");
    SetUserId(TheBoss);
    SceneBattleInterface::Instance()->SetDefenderBattlePower(0, 0);
    GameLogic::m_pThis->SetGameState(State_WorldBossUndead);
    GameAIManager::Instance()->setCurrHome(this);
    SceneBattleProcessor::Instance()->SetBattleBegin();
    WorldBossUndeadBattleFrame::m_pThis->SetStatus(Sending_Fight);
}

// A boss without pet or companions; the fight begins at once.
void DungePlayer::_duelBoss(const GuildBossHero& entry, int map, E_Game_State state, i64 user) {
    // Common course of the red challenge and the emergency boss, which differ in map, game state
    // and opponent's id. The name is left to the callers.
    enterField(this, map, Nobody);
    CBaseSoldier* boss = _placeBoss(createBoss(entry), u16(entry.x), u16(entry.y));
    if (!boss) return;
    // Zero hp means that the message brings no health, and the soldier keeps his own. Otherwise
    // both values are handed on: with 500 of 2000 he gets 500 as current and 2000 as highest
    // health.
    if (entry.hp) {
        Strengthen(boss, Set_HP, false, entry.hp);
        Strengthen(boss, Set_MaxHP, false, entry.maxHP);
    }
    SetBossHP(0, entry.hp);
    SetBossMaxHP(entry.maxHP);
    SetUserId(user);
    CampBattleFrame* screen = CampBattleFrame::m_pThis;
    screen->ClearBossId();
    screen->AddBossId(entry.id, entry.baseId);
    SceneBattleInterface::Instance()->SetDefenderBattlePower(0, 0);
    GameLogic::m_pThis->SetGameState(state);
    GameAIManager::Instance()->setCurrHome(this);
    screen->SetStatus(Sending_Fight);  // nothing has to be prepared
}

// Here the boss's own id is also the id of the opponent, while the emergency boss gets that from a
// separate field of its message.
void DungePlayer::Server_RespRedChallengeBattle(const MSG_RESP_RED_CHALLENGE_BATTLE* message) {
    const GuildBossHero boss = message->boss;
    SetName("");
    _duelBoss(boss, Map_Bosses, State_RedChallenge, boss.id);
}

// The name comes from the table row of one fixed event. If that row is missing, the fight goes on
// and the name stays as it was.
void DungePlayer::Server_RespEmergencyBossBattle(const MSG_RESP_EMERGENCY_BOSS_BATTLE* message) {
    constexpr int Battleground = 5, TheEvent = 1;
    _duelBoss(message->boss, Battleground, State_EmergencyBoss, message->opponent);
    if (const T_Emergency* event = StaticDB::GetEmergency(TheEvent)) SetName(GetTextInfo(event->TextID));
}

// ---- the Sand Table's newer boss, with attendants

static Hero* createMonster(const SandTableMonster& entry) {
    // SetMonsterData needs an existing hero; null is returned as it is, and _placeBoss passes it
    // on.
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(entry.baseId);
    if (hero) SetMonsterData(*hero, entry);
    return hero;
}

void DungePlayer::Server_RespSandTableBossNew(const MSG_RESP_SAND_TABLE_BOSS_NEW* message) {
    constexpr int Battleground = 5;
    const SandTableMonster entry = message->boss;
    // Besides a refused request this stops a boss without a table row, so the name can be read
    // further down without another check.
    if (message->result || !StaticDB::GetHeroInfo(entry.baseId)) return;
    enterField(this, Battleground, Nobody);
    // Posts are counted up from 1: the boss takes 1, two attendants take 2 and 3. An attendant who
    // can't be placed is left out, but his number is used up, so the later ones keep theirs.
    // Attendants don't go through MakeBoss and get none of the boss's secondary skills.
    u16 post = 1;
    CBaseSoldier* boss = _placeBoss(createMonster(entry), entry.x, entry.y, post++);
    if (!boss) return;
    MakeBoss(boss, message->hp, int(message->maxHP));
    for (u16 skill : message->skills()) boss->SetSecondarySkillID(skill, 0);
    for (const SandTableMonster& other : message->attendants())
        _placeBoss(createMonster(other), other.x, other.y, post++);

    SetBossHP(0, message->hp);
    SetBossMaxHP(int(message->maxHP));
    SetUserId(entry.id);
    SetName(GetTextInfo(StaticDB::GetHeroInfo(entry.baseId)->NameID));
    BattleFrame* screen = BattleFrame::m_pThis;
    screen->ClearBossId();
    screen->AddBossId(entry.id, entry.baseId);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->PushProtector(Camp_Attacker, ::GetUserId(), my<Player_Battle>()->GetBattleHeroes());
    battles->SetDefenderBattlePower(0, 0);
    GameLogic::m_pThis->SetGameState(State_SandTableBossRaid);
    GameAIManager::Instance()->setCurrHome(this);
    screen->Update(0);
}
