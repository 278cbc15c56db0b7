/*
 * Makes map objects from the static data and keeps them in one set, which decides ownership: an
 * object that isn't in the set is neither destroyed nor unbound here. Destruction has a fixed
 * order: out of the set, out of the windows, battle heroes and battles that may still hold the
 * pointer, and then delete, whose destructor clears the map node.
 */
#include "Classes/Logic/City/GameObjectManager.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Building/ShownBuilding.h"
#include "battle/EndlessTowerProcessor.h"
#include "battle/SceneArenaProcessor.h"
#include "battle/SweepBattleProcessor.h"
#include "battle/TowerDefenceProcessor.h"
#include "engine/Log.h"

// Buildings, soldiers and heroes need a row in the static data. A magic prop is made without that
// check, and a goblin falls to the default and gives null.
static GameObject* make(E_GameObjectType type, u16 baseId) {
    switch (type) {
        case Object_Building:
            return StaticDB::GetBuildInfo(baseId) ? new Building : nullptr;
        case Object_Soldier:
            return StaticDB::GetSoldierInfo(baseId) ? new Soldier : nullptr;
        case Object_Hero:
            return StaticDB::GetHeroInfo(baseId) ? new Hero : nullptr;
        case Object_Magic:
            return new GameObject(Object_Magic);
        default:
            return nullptr;
    }
}

GameObject* GameObjectManager::CreateObject(E_GameObjectType type, u16 baseId) {
    GameObject* object = make(type, baseId);
    if (!object) return nullptr;
    // The call is virtual, so it has to wait until the object is fully constructed.
    object->SetBaseID(baseId);
    m_objects.insert(object);
    return object;
}

// A message may destroy an object that still fights.
template <class... Battles>
static void leaveBattles(const GameObject* object) {
    const auto leave = [object](auto* battle) {
        if (battle) battle->region.Forget(object);
    };
    (leave(Battles::m_This.existing()), ...);
}

bool GameObjectManager::DestoryObject(GameObject* object) {
    // A null or foreign pointer stops here, before anything is read through it.
    if (!m_objects.erase(object)) return false;
    ShownBuilding::Forget(object);
    std::erase(my<Player_Battle>()->GetBattleHeroes(), object);
    leaveBattles<SceneBattleProcessor, SceneArenaProcessor, SweepBattleProcessor, TowerDefenceProcessor,
                 EndlessTowerProcessor>(object);
    delete object;
    return true;
}

void GameObjectManager::UnBindNode(NodeData* object, INode* node) {
    // A null node unbinds the object from whatever node it has. Otherwise the object must still be
    // bound to that very node, so a late call for an old node doesn't undo a newer binding.
    if (m_objects.contains(object) && (!node || object->node == node)) object->node = nullptr;
}

void GameObjectManager::PrintObjLog(int from) const {
    for (const NodeData* data : m_objects) {
        // Skips the first objects: with 5 objects and from = 2, the last 3 are logged. The set is
        // sorted by pointer, so this isn't the order of creation.
        if (from-- > 0) continue;
        const auto* object = static_cast<const GameObject*>(data);
        engine::log("\t\t\ttype:%d\t\tbaseID:%d\t\tID:%d\t\t", object->type, object->baseId, object->id);
    }
}
