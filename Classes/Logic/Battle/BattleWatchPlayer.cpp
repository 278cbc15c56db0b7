#include "Classes/Logic/Battle/BattleWatchPlayer.h"

#include "Classes/Logic/Battle/SceneBattleBridge.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/UI/Arena/HeroChampionshipBattleFrame.h"
#include "battle/EctypeBuilding.h"
#include "battle/SceneMap.h"
#include "map/NormalMap.h"

constexpr int Ground = 16;

static SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }

BattleWatchPlayer* GetBattleWatchPlayer() {
    static BattleWatchPlayer player;
    return &player;
}

void BattleWatchPlayer::ResetAll() {
    PlayerBase::ResetAll();
    SceneManager::GetInstance()->DeleteTerritoryScene();
    for (auto* heroes : {&m_heroes[Camp_Defender], &m_heroes[Camp_Attacker], &m_pets}) {
        for (Hero* hero : *heroes) GameObjectManager::m_pThis->DestoryObject(hero);
        heroes->clear();
    }
    m_match = {};
}

void BattleWatchPlayer::Update(float seconds) {
    if (auto* frame = HeroChampionshipBattleFrame::m_pThis.Shown()) frame->Update(seconds);
}

// ---- the championship

void BattleWatchPlayer::StartChampionshipBattle(const T_ChampionshipBattleMatching& match) {
    constexpr int Fixed = 2;  // the map's own buildings
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    const T_ChampionshipBattleMatching started = match;  // it may be the one that is reset
    ResetAll();
    battle()->EndBattle();
    m_match = started;
    MSG_RESP_BATTLE_OPERATION key{};
    key.seed = m_match.seed;
    key.bridge = 1;
    SceneBattleInterface::Instance()->SetBattleMode(&key);
    battle()->InitRegionInfo(m_match.map);
    ArenaScene* scene = SceneManager::GetInstance()->GetTerritoryScene(m_match.map);
    for (int camp : {Camp_Defender, Camp_Attacker}) scene->SetHeroBaseVisible(camp, false);
    NormalMap* map = scene->GetMapLayer();
    map->CameraMoveTo(map->GetMapWidth() / 2, map->GetMapHeight() / 2, 0);

    u16 id = 0;
    if (const auto* buildings = SceneMap::Instance()->GetBuildInfo(m_match.map, Fixed))
        for (const SceneMap::BuildingEntry& entry : *buildings) {
            const EctypeBuilding data{0, id++, entry.x, entry.y, u8(entry.level - 1), entry.nodeId};
            if (CBaseBuilding* building = battle()->PushDefenderBuilding(&data, nullptr)) building->camp = 0;
        }
    _addFighters(m_match.right, Camp_Defender);
    _addFighters(m_match.left, Camp_Attacker);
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
    for (size_t i = 0; i < std::min<size_t>(side.count, side.heroes.size()); ++i) {
        const ChampionshipHero& entry = side.heroes[i];
        const SceneMap::Cell* cell = SceneMap::Instance()->GetArenaCell(m_match.map, camp, entry.position);
        auto* hero = cell ? GameObjectManager::m_pThis->Create<Hero>(entry.baseId) : nullptr;
        if (!hero) continue;
        SetHeroData(*hero, entry);
        if (entry.soulArms.id) hero->SetSoulArmsInEctype(entry.soulArms);
        hero->SetHeroSkinAttrAdd(HeroBonus(entry.skin).data());
        hero->SetCampStarLv(entry.campStarLevel);
        const int middle = (cell->w + 1) / 2;
        const Kq_Point_ at =
            battle()->region.stage.GetMapPositionByCell(cell->x + middle, cell->y + middle, cell->w % 2);
        hero->SetPos(u16(at.x), u16(at.y));
        m_heroes[camp].push_back(hero);
        if (Hero* pet = entry.pet ? makePet(entry) : nullptr) {
            m_pets.push_back(pet);
            hero->SetPetInfo(pet);
        }
    }
}

void BattleWatchPlayer::DoChampionshipHeroEnter(int camp) {
    const i64 owner = (camp == Camp_Attacker ? m_match.left : m_match.right).user;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->ReSetTeamId(owner);
    for (Hero* hero : m_heroes[camp]) SceneBattleBridge::Instance()->PushTerritoryHero(hero, camp);
    battles->PushProtector(E_Game_Camp_State(camp), owner, m_heroes[camp]);
}

void BattleWatchPlayer::Server_RespHeroChampionshipBattleReport(
    const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT* message) {
    m_report = *message;
    if (auto* frame = HeroChampionshipBattleFrame::m_pThis.Shown()) frame->RespReport();
}
