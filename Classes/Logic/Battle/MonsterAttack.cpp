/*
 * Creates heroes, pets and soldiers for the attacking camp and sends them into the battle. Each
 * hero or soldier is created and cached first, then gets a random spot around a given place,
 * enters the battle screen there and is at last handed to the battle interface with the same spot.
 * A pet has to be given to its hero before the hero is sent, because the two enter together.
 * Withdrawal moves the nodes of those still listed and then clears the attacking camp.
 */
#include "Classes/Logic/Battle/MonsterAttack.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/NodeOfSoldier.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "battle/BattleShow.h"
#include "map/NodeManager.h"

static SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }
static NormalMap* map() { return SceneManager::GetInstance()->GetCurMap(); }

static Kq_Point_ placeAround(Kq_Point_ center) {
    const Kq_Point_ cell = battle()->region.GetRandPos2(center);
    return battle()->region.stage.GetRandomPositionByCell(cell.x, cell.y);
}

static void enter(INode* node, GameObject* object, Kq_Point_ at, int layer, int speed) {
    show::screen()->Enter(map(), node, object, engine::Point(at.x, at.y), 0, layer, float(speed));
}

static void enter(Hero* hero, Kq_Point_ at) {
    enter(show::screen()->GetHeroNode(hero, true), hero, at, hero->info->Move_Type, hero->info->Move_Speed);
}

Hero* monsters::makeHero(u16 baseId, int id, u8 level, u8 skillLevel, u16 talent) {
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(baseId);
    if (!hero) return nullptr;
    GameLogic::m_pThis->PushNodeObjectCache(hero);
    hero->id = id;
    hero->level = level;
    hero->SetSkillLvl(skillLevel);
    hero->SetTalentID(talent);
    return hero;
}

void monsters::givePet(Hero* hero, u16 baseId, u8 level, u8 skillLevel) {
    constexpr int FirstPet = 1000;
    // The pet's id follows from its owner's: hero 5 gets pet 1005.
    Hero* pet = makeHero(baseId, hero->id + FirstPet, level, skillLevel, 0);
    if (!pet) return;
    pet->isPet = true;
    hero->SetPetInfo(pet);
}

CBaseSoldier* monsters::send(Hero* hero, Kq_Point_ around, i16 id) {
    const Kq_Point_ at = placeAround(around);
    enter(hero, at);
    // The pet starts on its hero's spot, so no second place is drawn for it.
    if (hero->pet) enter(hero->pet, at);
    return SceneBattleInterface::Instance()->AddMonsterAttackHero(at, hero, id);
}

static CBaseSoldier* sendSoldier(u16 baseId, u8 level, Kq_Point_ around) {
    auto* soldier = GameObjectManager::m_pThis->Create<Soldier>(baseId);
    if (!soldier) return nullptr;
    GameLogic::m_pThis->PushNodeObjectCache(soldier);
    const Kq_Point_ at = placeAround(around);
    enter(NodeManager::GetInstance()->GetNode(NodeOfSoldier(baseId), level), soldier, at, soldier->info->Move_Type,
          soldier->info->Move_Speed);
    return SceneBattleInterface::Instance()->AddMonsterAttackSoldier(at, soldier, level);
}

// Ends at the first soldier who can't be created or whom the battle doesn't take. A count of zero
// or less sends nobody.
void monsters::send(u16 baseId, u8 level, int count, Kq_Point_ around) {
    while (count-- > 0 && sendSoldier(baseId, level, around)) continue;
}

// Their pictures go first, because the battle then knows them no more.
void monsters::withdraw() {
    BattleLists& lists = battle()->policy;
    // Pets have a list of their own; going through the heroes alone would leave the pets' nodes
    // where they are.
    for (const ObjectList* list :
         {&lists.GetHumanList(Camp_Attacker), &lists.GetHeroList(Camp_Attacker), &lists.GetPetList(Camp_Attacker)})
        for (const CBaseObject* left : *list) show::screen()->SetNodePosiont(left->GetINode(), 0, 0, 0);
    battle()->ClearBattleObject(Camp_Attacker);
}

void monsters::lookAt(Kq_Point_ cell) {
    constexpr float Way = 0.5f;
    if (!map()) return;
    const engine::Point place = map()->GetMapPositionByCell(0, cell.x, cell.y, true);
    map()->CameraMoveTo(int(place.x), int(place.y), Way);
}
