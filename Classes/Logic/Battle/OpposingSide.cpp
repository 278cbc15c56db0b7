/*
 * Builds up the opponent's side: buildings, heroes, soldiers and stored resources go to a
 * PlayerBase, and in a battle the soldiers go to the battle processor as well. Buildings have to
 * be placed before soldiers are stationed at them or their storage is offered, and heroes before
 * they are stationed with a host, because these steps look up what the side already has. Leaving
 * an opponent ends the battle first and then resets the side.
 */
#include "Classes/Logic/Battle/OpposingSide.h"

#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/NodeOfSoldier.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "battle/BattleMode.h"
#include "battle/Kq_Scene_Addtional.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"

static constexpr int Stand = 10;  // the action

void LeaveOpponent(PlayerBase* opponent) {
    GameAIManager::Instance()->endBattle();
    SceneBattleInterface::Instance()->EndBattle();
    opponent->ResetAll();
}

bool IsBattleRunning() {
    return BattleMode::IsBattle(GameLogic::m_pThis->GetState()) && !SceneBattleProcessor::Instance()->IsEnd();
}

// Puts the soldier where the battle has placed it, or somewhere at its barracks.
static void takePlace(INode* node, Soldier* soldier, const CBaseSoldier* object, NormalMap* map, INode* home) {
    // Without a battle object, both the spot at the barracks and one of eight directions are
    // random.
    ActionPlayer* player = ActionPlayer::GetInstance();
    if (object) {
        const Kq_Point_ at = object->getPosition();
        node->setPosition({static_cast<float>(at.x), static_cast<float>(at.y)});
    } else {
        node->setPosition(map->GetRandomPositionByNode(home));
    }
    map->AddNode(node, soldier, soldier->info->Move_Type, soldier->info->Move_Speed, 0);
    player->PlayAction(node, Stand, object ? object->facing : rand() % 8, 0, true);
}

constexpr size_t MostSoldiersShown = 300;  // at a barracks, however many the server tells

void StationSoldiers(PlayerBase* side, int building, int soldier, int count, bool isBattle) {
    BaseScene* scene = side->GetScene();
    NormalMap* map = scene ? scene->GetMapLayer() : nullptr;
    Building* barracks = side->GetBuilding(building);
    INode* home = map && barracks ? map->GetNodeByData(barracks) : nullptr;
    // Nothing is stationed unless the side has a scene with a map, the barracks stand on it and
    // the kind of soldier is known.
    if (!home || !StaticDB::GetSoldierInfo(static_cast<u16>(soldier))) return;
    const u8 level = side->GetSoldierLevel(soldier);
    bool fights = isBattle;  // all who fight are there, as long as the battle has room for them
    // The list also holds soldiers from earlier calls: outside a battle, 290 present and 20 more
    // asked for add only 10. In a battle the limit doesn't count as long as the last soldier was
    // taken as a fighter.
    while (count-- > 0 && (fights || side->GetSoldiersList()[building].size() < MostSoldiersShown)) {
        INode* node = NodeManager::GetInstance()->GetNode(NodeOfSoldier(soldier), level);
        if (!node) return;
        ActionPlayer::GetInstance()->RegisterRole(node);
        auto* object = GameObjectManager::m_pThis->Create<Soldier>(static_cast<u16>(soldier));
        // Soldiers carry the id of their barracks, not one of their own.
        object->id = building;
        side->GetSoldiersList()[building].push_back(object);
        const CBaseSoldier* fighter =
            isBattle ? SceneBattleProcessor::Instance()->PushSoldier(i16(building), i16(soldier), level, object)
                     : nullptr;
        // A soldier whom the battle refuses is still shown at the barracks, but from then on the
        // limit applies.
        fights = fighter;
        takePlace(node, object, fighter, map, home);
    }
}

Building* PlaceBuilding(PlayerBase* side, int baseId, int id, int level, u16 x, u16 y, float stored) {
    constexpr u16 WidestMap = 1000;  // in cells
    // Coordinates of exactly 1000 still pass; beyond that, no building is created.
    if (std::max(x, y) > WidestMap) return nullptr;
    auto* building = GameObjectManager::m_pThis->Create<Building>(static_cast<u16>(baseId));
    if (!building) return nullptr;
    building->SetPos(x, y);
    building->id = id;
    const size_t highest = building->info ? building->info->levels.size() : 0;
    // Keeps the level within what the tables hold: of 12 levels, 15 becomes 12 and 0 becomes 1.
    // Without any table entry the level is 1.
    building->SetLvl(static_cast<u8>(std::clamp<int>(level, 1, std::max<int>(static_cast<int>(highest), 1))));
    building->stored = stored;
    // Before the building is added, because that draws it.
    building->SetBuildSkinLvlInfo(side->GetBuildSkinBindInfo(baseId));
    if (side->_addBuilding(building, true)) return building;
    // The side hasn't taken the building, so it has to be destroyed here.
    GameObjectManager::m_pThis->DestoryObject(building);
    return nullptr;
}

Hero* PlaceHero(PlayerBase* side, u16 baseId, int id, int level, int site, int skillLevel) {
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(baseId);
    if (!hero) return nullptr;
    hero->id = id;
    hero->level = level;
    hero->SetSiteData(Site_Base, site);
    hero->SetSkillLvl(skillLevel);
    // A hero whose id is already listed takes over that entry, whereas a building with a known id
    // is refused.
    return side->GetHeroList()[u32(id)] = hero;
}

Hero* EnlistCopy(PlayerBase* side, Hero* original) {
    Hero* copy = original->Clone(true);
    if (!copy) return nullptr;
    side->GetHeroList()[u32(copy->id)] = copy;
    // The pet is cloned separately, so that the copy doesn't share it with the original. If that
    // fails, the copy still serves, without a newly set pet.
    if (Hero* pet = original->pet ? original->pet->Clone(true) : nullptr) {
        copy->SetPetInfo(pet);
        side->GetPetList()[u16(pet->id)] = pet;
    }
    return copy;
}

void StationHeroes(PlayerBase* side, int hostId, std::array<u16, 3> heroes, size_t count) {
    Hero* host = side->GetHeroById(hostId);
    if (!host) return;
    std::vector<Hero*> stationed;
    // At most three heroes are read, even if count is larger. Ids that the side doesn't know are
    // skipped, and so is the host.
    for (size_t i = 0; i < std::min(count, heroes.size()); ++i) {
        Hero* hero = side->GetHeroById(heroes[i]);
        if (!hero || hero == host) continue;
        hero->SetSiteData(Site_Stationed, hostId);
        stationed.push_back(hero);
    }
    // Also called with an empty list when nobody qualifies.
    host->SetStationedHeros(stationed);
}

void OfferStorage(PlayerBase* side, float scale) {
    int money = 0, crystal = 0;
    for (const auto& [id, building] : side->GetBuildingList()) {
        // Fractions are dropped for each building, not for the sum: two mines with 15 each at a
        // scale of 0.5 offer 7 + 7 = 14.
        const int stored = static_cast<int>(static_cast<float>(static_cast<int>(building->stored)) * scale);
        if (building->Is(Building_MoneyMine) || building->Is(Building_MoneyStorage)) money += stored;
        if (building->Is(Building_CrystalMine) || building->Is(Building_CrystalStorage)) crystal += stored;
    }
    side->ModifyStorageMoney(money);
    side->ModifyStorageCrystal(crystal);
}

void Strengthen(const CBaseObject* defender, u8 attribute, bool isPercentage, i32 value) {
    // The braces set to zero whatever isn't filled in below.
    Kq_Scene_Addtional addition{};
    addition.object = defender->key;
    addition.attribute = attribute;
    addition.isPercentage = isPercentage;
    // As a percentage, 500 means five percent.
    addition.value = value;
    SceneBattleProcessor::Instance()->SetSceneAddtional(&addition);
}

int BindGroupOf(u8 subType) {
    return subType == Defence_Arrows || subType == Defence_Chimes || subType == Defence_Mortar
               ? Region::GetBuildingBindType(subType)
               : -1;
}

// Group 0 counts as well; only a negative group means that heroes can't help.
bool IsTower(const T_BuildInfo& info) { return info.Type == BuildingType_Defence && BindGroupOf(info.SubType) >= 0; }

// Picture and frame are replaced independently, so a head that lacks only one keeps the other.
HeadInfo HeadOrDefault(HeadInfo head) {
    if (!head.avatar) head.avatar = StaticDB::GetDefaultAvatarHeroID();
    if (!head.frame) head.frame = StaticDB::GetDefaultAvatarFrameID();
    return head;
}
