/*
 * Sets up battles that the player only watches, either a championship match or a territory video.
 * A Start method clears the last battle, passes on the seed, prepares the map and creates the
 * heroes and pets, which wait here by camp. The matching Enter method later sends one camp's
 * heroes into the battle, so it needs the Start before it. The match or video stays stored in
 * between, because entering reads the owners and bonuses from it.
 */
#include "Classes/Logic/Battle/BattleWatchPlayer.h"

#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/Logic/Battle/SceneBattleBridge.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/UI/Arena/HeroChampionshipBattleFrame.h"
#include "Classes/UI/Forts/TerritoryBattleWatchFrame.h"
#include "battle/EctypeBuilding.h"
#include "battle/Kq_Scene_Addtional.h"
#include "battle/SceneMap.h"
#include "map/NormalMap.h"

// The map for territory battles; the scene and the battle's region must both be given the same
// one.
constexpr int Ground = 16;

static SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }

BattleWatchPlayer* GetBattleWatchPlayer() {
    static BattleWatchPlayer player;
    return &player;
}

static void lookAtMiddle(NormalMap& map) { map.CameraMoveTo(map.GetMapWidth() / 2, map.GetMapHeight() / 2, 0); }

// Clears the match as well, which _dismiss leaves alone.
void BattleWatchPlayer::ResetAll() {
    PlayerBase::ResetAll();
    SceneManager::GetInstance()->DeleteTerritoryScene();
    _dismiss();
    m_match = {};
}

// The heroes and pets were created for this player, which therefore has to destroy them. The
// powers must return to 0 too, since _addTerritorySide adds to them.
void BattleWatchPlayer::_dismiss() {
    for (auto* heroes : {&m_heroes[Camp_Defender], &m_heroes[Camp_Attacker], &m_pets}) {
        for (Hero* hero : *heroes) GameObjectManager::m_pThis->DestoryObject(hero);
        heroes->clear();
    }
    m_powers = {};
    m_video = {};
}

void BattleWatchPlayer::Update(float seconds) {
    if (auto* frame = HeroChampionshipBattleFrame::m_pThis.Shown()) frame->Update(seconds);
    if (auto* frame = TerritoryBattleWatchFrame::m_pThis.Shown()) frame->Update(seconds);
}

// ---- the championship

void BattleWatchPlayer::StartChampionshipBattle(const T_ChampionshipBattleMatching& match) {
    constexpr int Fixed = 2;  // buildings that belong to the map
    // A match starts only from the home city; elsewhere the call changes nothing.
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    const T_ChampionshipBattleMatching started = match;  // copied, because ResetAll may reset the original
    ResetAll();
    battle()->EndBattle();
    m_match = started;
    MSG_RESP_BATTLE_OPERATION key{};
    key.seed = m_match.seed;
    key.bridge = 1;
    SceneBattleInterface::Instance()->SetBattleMode(&key);
    // Must come before the fighters are added, because _addFighters asks the battle's region for
    // their positions.
    battle()->InitRegionInfo(m_match.map);
    ArenaScene* scene = SceneManager::GetInstance()->GetTerritoryScene(m_match.map);
    for (int camp : {Camp_Defender, Camp_Attacker}) scene->SetHeroBaseVisible(camp, false);
    lookAtMiddle(*scene->GetMapLayer());

    u16 id = 0;
    if (const auto* buildings = SceneMap::Instance()->GetBuildInfo(m_match.map, Fixed))
        for (const SceneMap::BuildingEntry& entry : *buildings) {
            // Ids count up from 0 in the table's order, even past a building that can't be made.
            // Levels in the table start at 1, here at 0: a 3 becomes 2.
            const EctypeBuilding data{0, id++, entry.x, entry.y, u8(entry.level - 1), entry.nodeId};
            if (CBaseBuilding* building = battle()->PushDefenderBuilding(&data, nullptr)) building->camp = 0;
        }
    // The right side defends and the left attacks. DoChampionshipHeroEnter relies on the same
    // assignment when it picks the owner.
    _addFighters(m_match.right, Camp_Defender);
    _addFighters(m_match.left, Camp_Attacker);
    // Set last, when map and fighters are ready. While this state lasts, the check at the top
    // turns away another match.
    GameLogic::m_pThis->SetGameState(State_ChampionshipWatch);
}

static Hero* makePet(const ChampionshipHero& entry) {
    auto* pet = GameObjectManager::m_pThis->Create<Hero>(entry.pet);
    if (!pet) return nullptr;
    pet->isPet = true;
    pet->id = entry.pet;
    pet->level = entry.petLevel;
    pet->SetTalentID(entry.petTalent);
    pet->SetSkillLvl(entry.petSkillLevel);
    const SUPER_PET_ATTR_INFO attributes = entry.superPetAttributes;
    pet->SetSuperPetAttr(entry.superPetGrade, &attributes);
    pet->SetPetAttrAdd(std::array(entry.petAdd).data());
    return pet;
}

void BattleWatchPlayer::_addFighters(const ChampionshipSide& side, int camp) {
    // The count comes with the data, so it is capped by the array: a count of 9 with room for 6
    // reads 6. An entry without a cell or a hero is skipped, and the rest still take their places.
    for (size_t i = 0; i < std::min<size_t>(side.count, side.heroes.size()); ++i) {
        const ChampionshipHero& entry = side.heroes[i];
        const SceneMap::Cell* cell = SceneMap::Instance()->GetArenaCell(m_match.map, camp, entry.position);
        auto* hero = cell ? GameObjectManager::m_pThis->Create<Hero>(entry.baseId) : nullptr;
        if (!hero) continue;
        SetHeroData(*hero, entry);
        if (entry.soulArms.id) hero->SetSoulArmsInEctype(entry.soulArms);
        hero->SetHeroSkinAttrAdd(HeroBonus(entry.skin).data());
        hero->SetCampStarLv(entry.campStarLevel);
        // The width serves both directions. At x = 10 a width of 3 gives 12 and a width of 2 gives
        // 11; the last argument below tells whether the width is odd.
        const int middle = (cell->w + 1) / 2;
        const Kq_Point_ at =
            battle()->region.stage.GetMapPositionByCell(cell->x + middle, cell->y + middle, cell->w % 2);
        hero->SetPos(u16(at.x), u16(at.y));
        m_heroes[camp].push_back(hero);
        if (Hero* pet = entry.pet ? makePet(entry) : nullptr) {
            // Listed separately, so that _dismiss can destroy it; a pet that can't be created just
            // leaves its hero without one.
            m_pets.push_back(pet);
            hero->SetPetInfo(pet);
        }
    }
}

void BattleWatchPlayer::DoChampionshipHeroEnter(int camp) {
    const i64 owner = (camp == Camp_Attacker ? m_match.left : m_match.right).user;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    // The team is set before any hero is pushed, and the protector follows once the camp's heroes
    // are in.
    battles->ReSetTeamId(owner);
    for (Hero* hero : m_heroes[camp]) SceneBattleBridge::Instance()->PushTerritoryHero(hero, camp);
    battles->PushProtector(E_Game_Camp_State(camp), owner, m_heroes[camp]);
}

void BattleWatchPlayer::Server_RespHeroChampionshipBattleReport(
    const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT* message) {
    // Stored before the frame is told, since RespReport gets no argument. The report is kept even
    // if the frame isn't shown.
    m_report = *message;
    if (auto* frame = HeroChampionshipBattleFrame::m_pThis.Shown()) frame->RespReport();
}

// ---- territories

void BattleWatchPlayer::StartTerritoryWatch(const TerritoryBattleVideoEx& video, const TerritorySkins* skins,
                                            bool isFirst) {
    const TerritoryBattleVideoEx started = video;  // copied, because ResetAll may reset the original
    // The first video resets everything, the scene included. Later ones reset only the base class
    // and go on with the scene that exists, which is why it is reset by itself below.
    isFirst ? ResetAll() : PlayerBase::ResetAll();
    _dismiss();
    battle()->EndBattle();
    // Must follow _dismiss, which empties m_video.
    m_video = started;
    // Starts with the powers that the video states; _addTerritorySide then adds those of the
    // heroes, using the camp as index. A stated 1000 and heroes of 200 and 300 make 1500.
    m_powers = {m_video.defenderPower, m_video.attackerPower};
    SetUserId(m_video.id);
    ArenaScene* scene = SceneManager::GetInstance()->GetTerritoryScene(Ground);
    scene->ResetAll();
    scene->GetMapLayer()->ShowMapNode();
    lookAtMiddle(*scene->GetMapLayer());
    for (int camp : {Camp_Defender, Camp_Attacker}) scene->SetHeroBaseVisible(camp, false);
    MSG_RESP_BATTLE_OPERATION key{};
    key.seed = m_video.seed;
    key.bridge = 1;
    SceneBattleInterface::Instance()->SetBattleMode(&key);
    battle()->InitRegionInfo(Ground);

    constexpr u8 DefendersPlaces = 10, MostTrained = 6;
    const auto* monsters = m_video.npcLineup ? StaticDB::GetTerritoryNpcLineup(m_video.npcLineup) : nullptr;
    if (monsters) m_video.defenderCount = MostTrained;  // the server may count none where monsters defend
    std::vector<TerritoryHero> sides[2];
    for (const TerritoryHero hero : m_video.attackers()) sides[Camp_Attacker].push_back(hero);
    for (TerritoryHero hero : m_video.defenders()) {
        // Both sides look up their cells in one table, where the defenders' places lie 10 further
        // on: position 3 becomes 13. Monsters below bring positions that are used unshifted.
        hero.position += DefendersPlaces;
        sides[Camp_Defender].push_back(hero);
    }
    if (monsters) {
        // The monsters take the defenders' places, but the i-th monster keeps whatever isn't
        // overwritten below from the i-th trained defender. Monsters beyond the trained ones start
        // from a blank hero.
        const std::vector<TerritoryHero> trained = std::exchange(sides[Camp_Defender], {});
        for (const TerritoryMonster& monster : *monsters) {
            const size_t i = sides[Camp_Defender].size();
            TerritoryHero hero = i < trained.size() ? trained[i] : TerritoryHero{};
            hero.pet = 0;
            hero.soulArms = {};
            // Ids run from 1 in the monsters' order.
            hero.id = u8(i + 1);
            hero.baseId = monster.baseId;
            hero.level = monster.level;
            hero.skillLevel = monster.skillLevel;
            hero.talent = monster.talent;
            hero.position = monster.position;
            sides[Camp_Defender].push_back(hero);
        }
    }
    _addTerritorySide(sides[Camp_Attacker], skins ? &skins->attackers : nullptr, Camp_Attacker);
    _addTerritorySide(sides[Camp_Defender], skins ? &skins->defenders : nullptr, Camp_Defender);
}

// Unlike the championship's version, this one also accepts an entry without a pet and gives null
// for it.
static Hero* makePet(const TerritoryHero& entry) {
    auto* pet = entry.pet ? GameObjectManager::m_pThis->Create<Hero>(entry.pet) : nullptr;
    if (!pet) return nullptr;
    pet->isPet = true;
    pet->id = entry.pet;
    pet->level = entry.petLevel;
    pet->SetSkillExp(entry.petSkillExp);
    const SUPER_PET_ATTR_INFO attributes = entry.superPetAttributes;
    pet->SetSuperPetAttr(entry.superPetGrade, &attributes);
    return pet;
}

void BattleWatchPlayer::_addTerritorySide(const std::vector<TerritoryHero>& heroes,
                                          const std::array<TerritorySkins::Hero, 6>* skins, int camp) {
    for (size_t i = 0; i < heroes.size(); ++i) {
        const TerritoryHero& entry = heroes[i];
        const T_Positon* cell = StaticDB::GetTerritoryBattlePos(entry.position);
        auto* hero = cell ? GameObjectManager::m_pThis->Create<Hero>(entry.baseId) : nullptr;
        if (!hero) continue;
        SetHeroData(*hero, entry);
        if (entry.soulArms.id) hero->SetSoulArmsInEctype(entry.soulArms);
        // Skins belong to places in the list, not to hero ids. Since i also counts skipped heroes,
        // the two stay in step; heroes beyond the array get no skin bonus.
        if (skins && i < skins->size()) hero->SetHeroSkinAttrAdd(HeroBonus((*skins)[i].add).data());
        hero->SetCampStarLv(entry.campStarLevel);
        const Kq_Point_ at = battle()->region.stage.GetMapPositionByCell(cell->x, cell->y, true);
        hero->SetPos(u16(at.x), u16(at.y));
        m_heroes[camp].push_back(hero);
        // Asked after soul arms, skin and star level are set, but before the pet is attached.
        // Moving this line could change the total.
        m_powers[size_t(camp)] += int(hero->GetPower());
        if (Hero* pet = makePet(entry)) {
            m_pets.push_back(pet);
            hero->SetPetInfo(pet);
        }
    }
}

void BattleWatchPlayer::DoTerritoryHeroEnter(int camp) {
    const bool attacks = camp == Camp_Attacker, hasPlus = m_video.plusSide == (attacks ? 1 : 2);
    // The two camps need different owners, but the video has one id: 77 gives 77 for the attackers
    // and -77 for the defenders. It is widened before the sign changes.
    const i64 owner = attacks ? i64(m_video.id) : -i64(m_video.id);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->ReSetTeamId(owner);
    for (Hero* hero : m_heroes[camp]) {
        const CBaseSoldier* object = SceneBattleBridge::Instance()->PushTerritoryHero(hero, camp);
        for (const TerritoryPlus plus : m_video.plus()) {
            // Bonuses go to one side at most: 1 means the attackers, 2 the defenders, anything
            // else neither. Within that side they are matched by hero id, and a hero that couldn't
            // be pushed gets none.
            if (!object || !hasPlus || plus.hero != hero->id) continue;
            // One bonus makes two separate additions to the same object, first hit points and then
            // energy.
            for (const auto& [attribute, value] : {std::pair(Set_HP, i32(plus.hp)), {Set_MP, i32(plus.energy)}}) {
                Kq_Scene_Addtional addition{};
                addition.object = object->key;
                addition.camp = u8(camp);
                addition.attribute = attribute;
                addition.value = value;
                battle()->SetSceneAddtional(&addition);
            }
        }
    }
    battles->PushProtector(E_Game_Camp_State(camp), owner, m_heroes[camp]);
}
