/*
 * Runs a small battle in which monsters come from the map's edges to a gate and the player strikes
 * them down. CreateMonster sends them; MonsterMove repeats itself step by step until the gate is
 * in reach, and MonsterAttack then repeats until the monster is gone. PlayMagick picks the
 * victims, which go through _strike to MonsterDead, and the last death starts the next waves.
 * Monsters, missiles and effects are kept in lists while they are on the map, and leave their list
 * before _take removes the node.
 */
#include "Classes/Logic/scene/EnemyGatesScene.h"

#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/NodeOfSoldier.h"
#include "Classes/Logic/Tools/Tool_Geometry.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/ActionListController.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ActionSoundPlayer.h"
#include "Classes/Logic/scene/EffectPlayer.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Point;
namespace act = engine::act;

constexpr int InWave = 20, MostWaves = 10;

void EnemyGatesScene::InitMap(int) {
    constexpr int Map = 56, Gate = 1, HighestLevel = 300;
    constexpr Point Rise(0, 150);
    _setMap(Map, MapManager::Map_Normal, true);
    const engine::Size window = engine::Director::instance()->getWinSize();
    const int width = std::max(m_map->GetMapWidth(), 1), height = std::max(m_map->GetMapHeight(), 1);
    // The smaller ratio keeps the whole map in view.
    m_map->SetZoomScale(std::min(window.width / float(width), window.height / float(height)), 0);
    m_map->CameraMoveTo(width / 2, height / 2, 0);
    const int column = m_map->GetAreaInfo(0).cellsX / 2, row = m_map->GetAreaInfo(0).cellsY / 2;
    m_gate = NodeManager::GetInstance()->GetNode(Gate, HighestLevel);
    m_map->AddNodeToCell(0, column - 3, row - 3, m_gate, nullptr);
    // Set after AddNodeToCell, so this position is the one that counts. Monsters and missiles aim
    // at it.
    m_gate->setPosition(m_map->GetMapPositionByCell(0, column, row, true) + Rise);
    m_gate->Play(0);
}

void EnemyGatesScene::ResetAll() {
    ClearALlEff();
    ActionPlayer::GetInstance()->ClearActionList(true);
    MagicPlayer::GetInstance()->Clear();
    EffectPlayer::GetInstance()->Clear();
}

void EnemyGatesScene::ClearALlEff() {
    // The lists are emptied first, so an event that a missile or an effect still sends finds no
    // entry and does nothing.
    for (INode* effect : std::exchange(m_effects, {})) _take(effect);
    for (const auto& [missile, hit] : std::exchange(m_missiles, {})) _take(missile);
    for (const auto& [node, monster] : std::exchange(m_monsters, {})) _take(node);
}

void EnemyGatesScene::_take(INode* node) {
    // The actions hold plain pointers to the node and call back into this scene, so they must stop
    // before it goes.
    node->stopAllActions();
    m_map->RemoveNode(node);
}

// ---- the monsters

void EnemyGatesScene::CreateMonster(int waves) {
    if (m_waves || !m_monsters.empty()) {
        // New waves don't mix with old ones: the number is kept until MonsterDead has removed the
        // last monster.
        m_nextWaves = waves;
        return;
    }
    // 3 waves make 60 monsters; more than 10 waves are cut to 10, which makes 200.
    m_waves = std::clamp(waves, 0, MostWaves);
    for (int i = 0; i < m_waves * InWave; ++i) _createMonster();
}

static Point cellOnEdge(const AreaInfo& area) {
    const float far = float(rand() % 2);
    if (rand() % 2) return Point(far * area.cellsX, float(randomBetweenInt(area.cellsY, 0)));
    return Point(float(randomBetweenInt(area.cellsX, 0)), far * area.cellsY);
}

void EnemyGatesScene::_createMonster() {
    const auto& kinds = StaticDB::GetSoldierInfos();
    // Relies on randomBetweenInt staying below its first argument, as end() has no soldier.
    const T_SoldierInfo& kind = std::next(kinds.begin(), randomBetweenInt(int(kinds.size()), 0))->second;
    INode* monster =
        NodeManager::GetInstance()->GetNode(NodeOfSoldier(kind.Id), randomBetweenInt(int(kind.levels.size()), 0));
    const Point cell = cellOnEdge(m_map->GetAreaInfo(0));
    monster->setPosition(m_map->GetMapPositionByCell(0, int(cell.x), int(cell.y), true));
    m_map->AddNode(monster, nullptr, kind.Move_Type == 1 ? NormalMap::Layer_Ground : NormalMap::Layer_Upper,
                   float(kind.Move_Speed), 0);
    // Has to come before MonsterMove, which looks the monster up.
    m_monsters[monster] = {&kind};
    MonsterMove(monster);
}

// Moves the monster step by step, until the gate is in reach of its weapon.
bool EnemyGatesScene::MonsterMove(INode* monster) {
    constexpr float Foot = 80;  // the gate's foot lies this far below its middle
    const T_SoldierInfo& kind = *m_monsters.at(monster).kind;
    const Point at = monster->getPosition(), gate = m_gate->getPosition();
    const Point from = m_map->GetCellPosition(at.x, at.y).cell, to = m_map->GetCellPosition(gate.x, gate.y - Foot).cell;
    // Compared in whole cells: with Space 2 and Range 6 the monster stops at 2 * 2 + 6 + 5 = 15,
    // and 15.9 still counts as 15.
    if (int(from.distance(to)) <= kind.Space * 2 + kind.Range + 5) {
        monster->SetMoveEndEvent({});
        MonsterAttack(monster);
        return true;
    }
    const Point next = at + Tool_GetLineNPox(at.x, at.y, gate.x, gate.y, m_map->GetAreaInfo(0).cellHeight);
    // Calls this method again when the step ends. The branch above clears the event, so that a
    // later end of a move can't start a second attack.
    monster->SetMoveEndEvent({this, &EnemyGatesScene::MonsterMove});
    ActionPlayer::GetInstance()->MoveTo(monster, int(next.x), int(next.y), true);
    return true;
}

// ---- the monsters' attacks

void EnemyGatesScene::MonsterAttack(INode* monster) {
    constexpr float UntilBlow = 0.3f;
    const int direction = Tool_GetDirection(monster->getPosition(), m_gate->getPosition());
    monster->stop();
    ActionPlayer::GetInstance()->PlayAction(monster, Action_Attack, direction, 0, false);
    // An Attack_Speed of 1500 gives a round of 0.3 + 1.5 = 1.8 seconds. The rounds have no end of
    // their own; _take stops them.
    monster->runAction(act::sequence({act::delay(UntilBlow), act::call([=, this] { _shootOrHit(monster); }),
                                      act::delay(float(m_monsters.at(monster).kind->Attack_Speed) / 1000),
                                      act::call([=, this] { MonsterAttack(monster); })}));
}

// The node that a step of the monster's attack shows; 0: none.
static int shownAt(size_t step, INode* monster) {
    const auto* steps = ActionListController::GetInstance()->GetActionList(monster, ActionListController::Event_Attack);
    return steps && step < steps->size() ? std::max((*steps)[step].value, 0) : 0;
}

void EnemyGatesScene::_shootOrHit(INode* monster) {
    constexpr float Reach = 40, Speed = 1800;
    const Point at = monster->getPosition(), gate = m_gate->getPosition();
    // Step 0 of the attack names the missile and step 2 its hit; a monster without a missile shows
    // step 1 close to itself.
    const int shot = shownAt(0, monster);
    if (!shot) {
        if (const int hit = shownAt(1, monster))
            _playHit(hit, at + Tool_GetLineNPox(at.x, at.y, gate.x, gate.y, Reach));
        return;
    }
    INode* missile = NodeManager::GetInstance()->GetNode(shot, 1);
    m_missiles[missile] = shownAt(2, monster);
    missile->setPosition(at + Point(0, monster->getContentSize().height / 2 * NodeScale::base));
    missile->SetMoveEndEvent({this, &EnemyGatesScene::_PlayBulletEnd});
    m_map->AddNode(missile, nullptr, NormalMap::Layer_Top, 0, 0);
    missile->Play(0);
    const Point aim = gate + Point(float(randomBetweenInt(80, -80)), float(randomBetweenInt(110, -110)));
    // With a result of 0 or less there is no flight to wait for, so the missile is ended here.
    if (missile->MoveTo(Speed, aim.x, aim.y) <= 0) _PlayBulletEnd(missile);
}

bool EnemyGatesScene::_PlayBulletEnd(INode* missile) {
    const auto found = m_missiles.find(missile);
    if (found == m_missiles.end()) return true;
    if (found->second) _playHit(found->second, missile->getPosition());
    m_missiles.erase(found);
    _take(missile);
    return true;
}

// ---- the player's blows

void EnemyGatesScene::PlayMagick(int kind) {
    constexpr float Between = 0.03f;
    if (!m_waves) return;
    std::vector<INode*> standing;
    for (const auto& [node, monster] : m_monsters)
        if (!monster.isStruck) standing.push_back(node);
    const bool isPlain = kind == 1;
    // One wave falls at a time: 60 monsters in 3 waves give 60 / 3 = 20, then 40 / 2 = 20. The
    // check of m_waves above keeps this from dividing by 0.
    if (isPlain) standing.resize(standing.size() / size_t(m_waves));
    m_waves = isPlain ? m_waves - 1 : 0;
    float wait = 0;
    for (INode* monster : standing) {
        // Marked now, not in _strike, so that another blow in the meantime picks other monsters.
        // Of 20 monsters the last one waits 19 * 0.03 = 0.57 seconds.
        m_monsters[monster].isStruck = true;
        monster->runAction(act::sequence({act::delay(wait), act::call([=, this] { _strike(monster, isPlain); })}));
        wait += Between;
    }
}

void EnemyGatesScene::_strike(INode* monster, bool isPlain) {
    constexpr int Bolt = 22074, Blaze = 22075, Beam = 9091;
    constexpr float MostTurned = 30;
    const Point at = monster->getPosition();
    _play(isPlain ? Bolt : Blaze, at, NormalMap::Layer_Ground);
    if (!isPlain) {
        const float half = float(m_map->GetAreaInfo(0).cellWidth * m_map->GetAreaInfo(0).cellsX) / 2;
        // The beam leans with the distance to the gate: a monster a quarter of the map's width to
        // the right gets 0.5 * 30 = 15, one to the left a negative angle.
        _play(Beam, at, NormalMap::Layer_Ground)->setRotation((at.x - m_gate->getPositionX()) / half * MostTurned);
    }
    monster->runAction(
        act::sequence({act::delay(isPlain ? 0.3f : 0.5f), act::call([=, this] { MonsterDead(monster); })}));
}

void EnemyGatesScene::MonsterDead(INode* monster) {
    constexpr int Smoke = 20195;
    // The smoke needs the monster's position, so it is played before _take.
    ActionSoundPlayer::m_pThis->PlayActionSound(_play(Smoke, monster->getPosition(), NormalMap::Layer_Ground),
                                                Sound_Dead);
    m_monsters.erase(monster);
    _take(monster);
    if (m_monsters.empty()) CreateMonster(m_nextWaves);
}

// ---- effects

INode* EnemyGatesScene::_play(int id, Point at, int layer) {
    constexpr float Lasts = 3;
    INode* effect = NodeManager::GetInstance()->GetNode(id, 1);
    m_effects.insert(effect);
    effect->setPosition(at);
    m_map->AddNode(effect, nullptr, layer, 0, 0);
    effect->Play(0);
    // The longest an effect stays. A hit can go sooner by its stop event, and a second call of
    // _RemoveEffctINode finds nothing to erase.
    effect->runAction(act::sequence({act::delay(Lasts), act::call([=, this] { _RemoveEffctINode(effect); })}));
    return effect;
}

// Goes with its last picture.
void EnemyGatesScene::_playHit(int id, Point at) {
    INode* hit = _play(id, at, NormalMap::Layer_Top);
    hit->SetPlayStopEvent({this, &EnemyGatesScene::_RemoveEffctINode});
    hit->Play(0, 0, false);
}

bool EnemyGatesScene::_RemoveEffctINode(INode* effect) {
    if (m_effects.erase(effect)) _take(effect);
    return true;
}
