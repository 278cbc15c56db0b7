// A battle without a launch: some buildings with their defenders, and everybody who can be sent.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Building.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/GameObjectManager.h"
#include "Classes/Logic/Hero.h"
#include "Classes/Logic/Soldier.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "desktop/Shots.h"
#include "engine/Director.h"

namespace {

constexpr int Map = 7;
BattleScene* scene() { return SceneManager::GetInstance()->GetBattleScene(); }
SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }

template <class Object>
Object* make(u16 baseId) {
    static int lastId = 5000;
    auto* object = GameObjectManager::m_pThis->Create<Object>(baseId);
    if (!object) return nullptr;
    GameLogic::m_pThis->PushNodeObjectCache(object);
    object->id = ++lastId;
    return object;
}

void build(u16 baseId, u16 x, u16 y, u8 level = 1) {
    auto* building = make<Building>(baseId);
    if (!building) return;
    building->SetLvl(level);
    building->SetPos(x, y);
    scene()->AddBuilding(building);
    const EctypeBuilding data{500, u16(building->id), x, y, u8(level - 1), u8(baseId)};
    battle()->PushDefenderBuilding(&data, building);
}

INode* place(INode* node, GameObject* object, int layer, int speed, Kq_Point_ at) {
    if (!node) return nullptr;
    ActionPlayer* player = ActionPlayer::GetInstance();
    player->RegisterRole(node);
    player->PlayAction(node, Action_Stand, Dir_UpRight, 0, true);
    node->setPosition(at.x, at.y);
    scene()->GetMapLayer()->AddNode(node, object, layer, speed, 0);
    return node;
}

Kq_Point_ middleOf(int x, int y) { return battle()->region.stage.GetMapPositionByCell(x, y, true); }

void join(u16 heroId, int x, int y, bool attacks) {
    auto* hero = make<Hero>(heroId);
    if (!hero) return;
    hero->level = 12;
    const Kq_Point_ at = middleOf(x, y);
    place(ActionPlayer::GetInstance()->GetHeroNode(hero, true), hero, hero->info->Move_Type, hero->info->Move_Speed,
          at);
    Kq_Hero_Data data{};
    Hero::ToBattleData(&data, hero);
    CBaseSoldier* object =
        attacks ? battle()->PushKqHero(data, hero, u16(at.x), u16(at.y)) : battle()->PushDefenderHero(data, hero);
    if (!object) return;
    object->setPosition(at);
    if (attacks) battle()->PlayerHeroInit(object);
}

void send(u16 kind, int x, int y) {
    auto* soldier = make<Soldier>(kind);
    if (!soldier) return;
    const Kq_Point_ at = middleOf(x, y);
    place(ActionPlayer::GetInstance()->GetSoldierNode(soldier, 1), soldier, soldier->info->Move_Type,
          soldier->info->Move_Speed, at);
    CBaseSoldier* object = battle()->PushSoldier(0, i16(kind), 1, soldier);
    if (!object) return;
    object->setPosition(at);
    battle()->AddAttackerSoldier(object);
}

void begin() {
    SceneManager::GetInstance()->DeleteBattleScene();
    SceneManager::GetInstance()->InitBattleScene(Map);
    battle()->EndBattle();
    battle()->SetRandomSeed(7);
    battle()->InitRegionInfo(Map);
    build(1, 36, 34, 2);
    for (auto [kind, x, y] :
         {std::array{31, 30, 30}, {32, 34, 42}, {33, 44, 30}, {5, 44, 38}, {4, 30, 38}, {3, 36, 24}})
        build(u16(kind), u16(x), u16(y));
    for (u16 x = 28; x < 50; x += 2) build(34, x, 48);
    join(31, 38, 44, false);
    join(71, 34, 46, false);
    battle()->StartBattle(State_AttackCity);
    battle()->SetMaxBattleTime(180);
    GameLogic::m_pThis->SetGameState(State_AttackCity);
    for (u16 hero : {11, 21, 41, 51, 61, 81}) join(hero, 24 + hero / 4, 58 - hero % 3, true);
    for (int i = 0; i < 18; ++i) send(u16(i % 6 + 1), 26 + i, 60 + i % 3);
    MsgInfoFrame::m_pThis->Show();
}

// The pictures that follow show the city again.
void leave() {
    battle()->EndBattle();
    GameLogic::m_pThis->SetGameState(State_HomeCity);
    MsgInfoFrame::m_pThis->Show();
}

}  // namespace

// The battle's own screen would take the scene along when it closes after its picture.
static const Shot s_battle[] = {
    {"MsgInfoFrame.fight", begin},
    {"MsgInfoFrame.over", leave},
};
