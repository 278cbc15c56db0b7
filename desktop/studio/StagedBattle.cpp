/*
 * Sets up battles from written positions instead of a player's city, the same way each time. begin
 * clears the old battle and prepares the map, build and join add the defenders, start sets the
 * fight going, and join and send then bring attackers. Every object goes to the battle processor,
 * but to the scene only if the battle is shown, so the same fight can also run unseen. city and
 * crowd are ready-made battles built from these steps, and end returns to the home city.
 */
#include "desktop/studio/StagedBattle.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "desktop/studio/Shots.h"

static constexpr int Map = 7;
static bool s_isShown = true;
static int s_lastId = 0;  // starts at 0 in each battle, so that the same objects have the same ids

// Only shown battles ask for the scene. If there is none, need throws instead of letting a null
// pointer through.
static BattleScene* scene() { return shots::need(SceneManager::GetInstance()->GetBattleScene()); }
static SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }
static Kq_Point_ middleOf(int x, int y) { return battle()->region.stage.GetMapPositionByCell(x, y, true); }

// Creates an object, hands it to the game's object cache and numbers it. The result is null if the
// kind can't be created, and the callers then add nothing.
template <class Object>
static Object* make(u16 baseId) {
    auto* object = GameObjectManager::m_pThis->Create<Object>(baseId);
    if (!object) return nullptr;
    GameLogic::m_pThis->PushNodeObjectCache(object);
    object->id = ++s_lastId;
    return object;
}

static void place(INode* node, GameObject* object, int layer, int speed, Kq_Point_ at) {
    ActionPlayer::GetInstance()->Enter(scene()->GetMapLayer(), node, object, engine::Point(at.x, at.y), Dir_UpRight,
                                       layer, float(speed));
}

void staged::begin(bool isShown) {
    s_isShown = isShown;
    // make counts up before it assigns, so the first object of each battle gets id 5001.
    s_lastId = 5000;
    SceneManager::GetInstance()->DeleteBattleScene();
    SceneManager::GetInstance()->InitBattleScene(Map);
    GameLogic::m_pThis->SetGameState(State_AttackCity);  // also ends what went on before
    battle()->EndBattle();
    // With a fixed seed and the same ids, a battle starts from the same conditions on each run.
    battle()->SetRandomSeed(7);
    // middleOf reads the region that this fills, so nothing can be placed before begin.
    battle()->InitRegionInfo(Map);
}

void staged::build(u16 kind, u16 x, u16 y, u8 level) {
    auto* building = make<Building>(kind);
    if (!building) return;
    building->SetLvl(level);
    building->SetPos(x, y);
    if (s_isShown) scene()->AddBuilding(building);
    // The data holds the level counted from 0, the building itself from 1: level 2 is written as
    // 1.
    const EctypeBuilding data{500, u16(building->id), x, y, u8(level - 1), u8(kind)};
    battle()->PushDefenderBuilding(&data, building);
}

void staged::join(u16 heroId, int x, int y, bool attacks) {
    auto* hero = make<Hero>(heroId);
    if (!hero) return;
    // Set before ToBattleData, which takes the hero's values for the fight.
    hero->level = 12;
    const Kq_Point_ at = middleOf(x, y);
    if (s_isShown)
        place(ActionPlayer::GetInstance()->GetHeroNode(hero, true), hero, hero->info->Move_Type, hero->info->Move_Speed,
              at);
    Kq_Hero_Data data{};
    Hero::ToBattleData(&data, hero);
    // Attackers are pushed with their position. The call for defenders has no room for one, so
    // setPosition below is what places them.
    CBaseSoldier* object =
        attacks ? battle()->PushKqHero(data, hero, u16(at.x), u16(at.y)) : battle()->PushDefenderHero(data, hero);
    if (!object) return;
    object->setPosition(at);
    if (attacks) battle()->PlayerHeroInit(object);
}

void staged::start() {
    battle()->StartBattle(State_AttackCity);
    battle()->SetMaxBattleTime(180);
    // An unseen battle may have no battle screen, and then there is no status to set.
    if (BattleFrame* screen = BattleFrame::m_pThis.Shown()) screen->SetStatus(BattleStatus_Fight);
}

void staged::send(u16 kind, int x, int y) {
    auto* soldier = make<Soldier>(kind);
    if (!soldier) return;
    const Kq_Point_ at = middleOf(x, y);
    if (s_isShown)
        place(ActionPlayer::GetInstance()->GetSoldierNode(soldier, 1), soldier, soldier->info->Move_Type,
              soldier->info->Move_Speed, at);
    CBaseSoldier* object = battle()->PushSoldier(0, i16(kind), 1, soldier);
    if (!object) return;
    object->setPosition(at);
    battle()->AddAttackerSoldier(object);
}

void staged::strengthen(int factor) {
    Region& region = battle()->region;
    for (const ObjectList* objects : {&region.GetBuildingList(), &region.GetSoldiersList(), &region.GetHeroList()})
        for (CBaseObject* object : *objects) {
            // The maximum is raised first, because the current value is then filled up to it. With
            // a factor of 1000, 300 points become 300,000.
            object->SetMaxHP_A(object->GetMaxHP() * factor);
            object->SetCurrHP(object->GetMaxHP());
            INode* node = object->GetINode();
            // Objects of an unseen battle may have no node, and then only their values change, not
            // a bar.
            if (!node) continue;
            ActionPlayer::GetInstance()->InitHp_Dander(node, object->GetMaxHP(), object->IsHero() ? 0 : -1,
                                                       object->camp, 0, -1);
            ActionPlayer::GetInstance()->SetCurHp(node, object->GetMaxHP());
        }
}

void staged::city(bool isShown) {
    begin(isShown);
    build(1, 36, 34, 2);
    for (auto [kind, x, y] : {std::array{8, 30, 30}, {32, 34, 44}, {33, 46, 30}, {5, 46, 38}, {4, 28, 36}, {3, 36, 24}})
        build(u16(kind), u16(x), u16(y));
    // Eleven pieces in a row, from x 28 to 48.
    for (u16 x = 28; x < 50; x += 2) build(34, x, 50);
    join(31, 38, 44, false);
    join(71, 40, 46, false);
    // The defenders stand before the battle starts; the attackers join while it runs.
    start();
    // The places follow from the ids: hero 11 stands at (26, 56), hero 81 at (44, 58).
    for (u16 hero : {11, 21, 41, 51, 61, 81}) join(hero, 24 + hero / 4, 58 - hero % 3, true);
    // Three of each kind from 1 to 6, spread over x 26 to 43 and three rows.
    for (int i = 0; i < 18; ++i) send(u16(i % 6 + 1), 26 + i, 60 + i % 3);
}

void staged::crowd(int walls) {
    constexpr int Units = 200, Buildings = 100;
    constexpr u16 Towers[] = {8, 32, 33}, Post = 15;
    begin();
    // Every fourth building is a tower, and the towers take turns: 0 is kind 8, 4 is kind 32, 8 is
    // kind 33. That makes 25 towers and 75 posts in ten rows of ten, 6 cells apart.
    for (int i = 0; i < Buildings; ++i)
        build(i % 4 ? Post : Towers[i / 4 % 3], u16(10 + i % 10 * 6), u16(10 + i / 10 * 6));
    for (int i = 0; i < walls; ++i) build(34, u16(14 + i % 10 * 6), u16(10 + i / 10 * 2));
    start();
    for (int i = 0; i < Units; ++i) {
        const int x = 8 + i % 20 * 3, y = 8 + i / 20 * 6;
        // The first of each 20 units is a hero, so there are 10 heroes and 190 soldiers. The hero
        // ids run from 11 to 71 in steps of 10 and then begin again at 11.
        i % 20 ? send(u16(i % 6 + 1), x, y) : join(u16(11 + i / 20 % 7 * 10), x, y, true);
    }
    // Comes last, since it reaches only what is in the region by now.
    strengthen(1000);
}

void staged::end() {
    battle()->EndBattle();
    GameLogic::m_pThis->SetGameState(State_HomeCity);
}
