// Battles of the Sand Table, where heroes meet without a city.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/SceneBattleBridge.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"

// Sets up Sand Table battles against monsters, another player or a boss, with the heroes made
// straight from the messages. Each battle first clears the field and sets the region, since
// creating a hero converts its cell with that region's stage. A duel between players and a boss
// battle arrive in several messages, and the one with the soul arms switches the game state. The
// heroes then wait in this object's lists until they enter group by group, each group under its
// owner's id or a negative one that stands for no player.
constexpr i64 Nobody = -1, Attendants = -2;
enum E_Map : int { Map_Duel = 8, Map_Boss = 14 };

static void clearField(DungePlayer* opponent, E_Map map) {
    opponent->ResetAll();
    SceneBattleProcessor::Instance()->EndBattle();
    SceneBattleProcessor::Instance()->InitRegionInfo(map);
}

// Servers tell a cell, or a place on the map, whose numbers are greater than any cell's.
static Hero* create(u16 baseId, u16 x, u16 y) {
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(baseId);
    if (!hero) return nullptr;
    const SceneStage& stage = SceneBattleProcessor::Instance()->region.stage;
    const CBaseAreaInfo* area = stage.GetAreaInfo();
    // In an area of 40 by 30, (12, 7) is a cell and is converted, while (900, 20) is taken as it
    // stands, because one number beyond the area is enough. Without area information everything
    // counts as a cell.
    const bool isPlace = area && (x >= area->width || y >= area->height);
    const Kq_Point_ at = isPlace ? Kq_Point_{i16(x), i16(y)} : stage.GetMapPositionByCell(x, y, true);
    hero->SetPos(u16(at.x), u16(at.y));
    return hero;
}

static void givePet(Hero* hero, const SandTablePet& entry, bool keepsKind) {
    Hero* pet = MakePet(*hero, entry.baseId, entry.level);
    if (!pet) return;
    // On the duel map a pet's id is its baseId; on the boss map it keeps the one it has from
    // MakePet.
    if (keepsKind) pet->id = entry.baseId;
    pet->SetTalentID(entry.talent);
    pet->SetSkillLvl(entry.skillLevel);
    const SUPER_PET_ATTR_INFO attributes = entry.attributes;
    pet->SetSuperPetAttr(entry.grade, &attributes);
    pet->SetPetAttrAdd(std::array(entry.add).data());
    GameLogic::m_pThis->PushNodeObjectCache(pet);
    hero->SetPetInfo(pet);
}

// Entries that cannot be created are left out, so the result may be shorter than the message, and
// positions in the two need not correspond. The map only decides which id the pets get.
static std::vector<Hero*> makeHeroes(RecordList<SandTableHero> entries, RecordList<SandTablePet> pets,
                                     E_Map map = Map_Duel) {
    std::vector<Hero*> heroes;
    for (const SandTableHero& entry : entries) {
        Hero* hero = create(entry.baseId, entry.x, entry.y);
        if (!hero) continue;
        SetHeroData(*hero, entry);
        hero->SetHeroSkinAttrAdd(HeroBonus(entry.skin).data());
        hero->SetCampStarLv(entry.campStarLevel);
        for (const SandTablePet& pet : pets)
            if (pet.hero == entry.id) givePet(hero, pet, map == Map_Duel);
        heroes.push_back(hero);
    }
    return heroes;
}

void SetMonsterData(Hero& hero, const SandTableMonster& entry) {
    hero.id = entry.id;
    hero.level = entry.level;
    // The hero gets one skill level more than the message names: 4 becomes 5.
    hero.SetSkillLvl(entry.skillLevel + 1);
    hero.SetTalentID(entry.talent);
}

static Hero* makeMonster(const SandTableMonster& entry) {
    Hero* hero = create(entry.baseId, entry.x, entry.y);
    if (hero) SetMonsterData(*hero, entry);
    return hero;
}

static std::vector<Hero*> makeMonsters(RecordList<SandTableMonster> entries) {
    std::vector<Hero*> monsters;
    for (const SandTableMonster& entry : entries)
        if (Hero* monster = makeMonster(entry)) monsters.push_back(monster);
    return monsters;
}

// Arms are matched by hero id, and those without a bearer are passed over. When a hero appears
// twice, the later entry is set last and counts.
static void arm(const std::vector<Hero*>& heroes, const auto& all) {
    for (const EctypeSoulArms& arms : all) {
        const auto bearer = std::ranges::find(heroes, int(arms.hero), [](const Hero* hero) { return int(hero->id); });
        if (bearer != heroes.end()) (*bearer)->SetSoulArmsInEctype(arms);
    }
}

// ---- messages of the server

void DungePlayer::Server_RespSandTableBattle(const MSG_RESP_SAND_TABLE_BATTLE* message) {
    if (message->result) return;
    clearField(this, Map_Duel);
    m_defendHeroes = makeMonsters(message->monsters());
    m_attackHeroes = makeHeroes(message->heroes(), message->pets());
    std::vector<EctypeSoulArms> arms = AllOf(message->arms());
    // If a hero's arms come as A, B, the reversed list has B, A, so arm sets A last and A stays.
    std::ranges::reverse(arms);  // here a hero's first ones count, in the other battles his last
    arm(m_attackHeroes, arms);
    SetName("");
    SetUserId(Nobody);
    GetPuzzlePlayer()->SetBattleSpell(message->buff);
    GameLogic::m_pThis->SetGameState(State_SandTableBattle);
}

// Leaves the game state alone: Server_RespSandTablePvpEX has to arm these heroes first and then
// switches it, so it must come second.
void DungePlayer::Server_RespSandTablePvp(const MSG_RESP_SAND_TABLE_PVP* message) {
    clearField(this, Map_Duel);
    SetUserId(message->opponent);
    SetName(message->name().c_str());
    SetHeadInfo(message->avatar);
    m_defendHeroes = makeHeroes(message->defenders(), message->defenderPets());
    m_attackHeroes = makeHeroes(message->attackers(), message->attackerPets());
}

void DungePlayer::Server_RespSandTablePvpEX(const MSG_RESP_SAND_TABLE_PVP_EX* message) {
    arm(m_defendHeroes, message->defenders());
    arm(m_attackHeroes, message->attackers());
    GameLogic::m_pThis->SetGameState(State_SandTablePvp);
}

void DungePlayer::Server_RespSandTableBoss(const MSG_RESP_SAND_TABLE_BOSS* message) {
    clearField(this, Map_Boss);
    Hero* boss = makeMonster(message->boss);
    if (!boss) return;
    m_bossHeroes = {boss};
    m_attendants = makeMonsters(message->attendants());
    m_attackHeroes = makeHeroes(message->heroes(), message->pets(), Map_Boss);
    m_friendTeam = message->team;
    GetPuzzlePlayer()->SetBattleSpell(message->buff);
    SetBossHP(0, message->hp);
    SetBossMaxHP(int(message->maxHP));
    SetUserId(boss->id);
}

void DungePlayer::Server_RespSandTableBossFrd(const MSG_RESP_SAND_TABLE_BOSS_FRD* message) {
    // The friend's heroes go into m_defendHeroes although they attack: DoSandTableBossEnter enters
    // them for Camp_Attacker. The old ones are cleaned first, so a repeated message replaces them
    // instead of adding to them.
    _cleanHeroList(m_defendHeroes);
    m_defendHeroes = makeHeroes(message->heroes(), message->pets(), Map_Boss);
}

// Without a boss there is no battle.
void DungePlayer::Server_RespSandTableBossEX(const MSG_RESP_SAND_TABLE_BOSS_EX* message) {
    if (m_bossHeroes.empty()) return;
    arm(m_defendHeroes, message->friends());
    arm(m_attackHeroes, message->attackers());
    GameLogic::m_pThis->SetGameState(State_SandTableBoss);
}

// ---- groups enter one by one, when the battle's screen asks for them

static void enter(E_Game_Camp_State camp, i64 owner, const std::vector<Hero*>& heroes,
                  CBaseSoldier* (SceneBattleBridge::*push)(Hero*)) {
    // The team id is set before the heroes are pushed, so that they enter under their owner. The
    // protector gets the whole group after all of them have entered.
    SceneBattleInterface::Instance()->ReSetTeamId(owner);
    for (Hero* hero : heroes) (SceneBattleBridge::Instance()->*push)(hero);
    SceneBattleInterface::Instance()->PushProtector(camp, owner, heroes);
}

// ::GetUserId() is the player of this game, while the member GetUserId() is the opponent, which is
// Nobody against monsters.
void DungePlayer::DoSandTableHeroEnter(int side) {
    if (side == Camp_Attacker)
        enter(Camp_Attacker, ::GetUserId(), m_attackHeroes, &SceneBattleBridge::PushSandTableAttackHero);
    if (side == Camp_Defender)
        enter(Camp_Defender, GetUserId(), m_defendHeroes, &SceneBattleBridge::PushSandTableDefendHero);
}

// Groups are numbered from 0 to 3, and other numbers do nothing. The attendants enter under an id
// of their own and get no protector, unlike the boss and both groups of attackers.
void DungePlayer::DoSandTableBossEnter(int group) {
    enum { TheBoss, HisAttendants, Friend, Own };
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    SceneBattleBridge* bridge = SceneBattleBridge::Instance();
    if (group == TheBoss) {
        battles->ReSetTeamId(Nobody);
        for (Hero* hero : m_bossHeroes)
            if (CBaseSoldier* boss = bridge->PushSandTableBoss(hero)) MakeBoss(boss, GetBossHP(0), GetBossMaxHP());
        battles->PushProtector(Camp_Defender, Nobody, m_bossHeroes);
    } else if (group == HisAttendants) {
        battles->ReSetTeamId(Attendants);
        for (Hero* hero : m_attendants) bridge->PushSandTableBossAttendants(hero);
    } else if (group == Friend || group == Own) {
        const bool isFriend = group == Friend;
        const std::vector<Hero*>& heroes = isFriend ? m_defendHeroes : m_attackHeroes;
        const i64 owner = isFriend ? m_friendTeam : ::GetUserId();
        battles->ReSetTeamId(owner);
        for (Hero* hero : heroes) bridge->PushSandTableBossAttackHero(hero, isFriend);
        battles->PushProtector(Camp_Attacker, owner, heroes);
    }
}
