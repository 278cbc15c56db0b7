// The heroes' patrol, which the field shows while no battle runs.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TDHero.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/ActionListController.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ActionSoundPlayer.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "engine/Action.h"

using namespace engine;

static ActionPlayer* player() { return ActionPlayer::GetInstance(); }

// ---- heroes and monsters

static Hero* look(int model) {
    Hero* hero = GameObjectManager::m_pThis->Create<Hero>(u16(model));
    GameLogic::m_pThis->PushNodeObjectCache(hero);
    return hero;
}

void NewTDBaseScene::Resize(INode* figure, float scale) {
    figure->setScale(figure->getScale() / figure->GetChangeScale() * scale);
}

INode* NewTDBaseScene::SetHero(int id, int cell) {
    constexpr int ToTheRoad = 7, Glow = 8974;
    const T_TDHero* info = StaticDB::GetTDHeroDatas(id);
    // A hero needs a known id and a site of this layout that is still free; otherwise nothing
    // changes.
    if (!info || !m_sites.contains(cell) || m_guards.contains(cell)) return nullptr;
    Hero* hero = look(info->ModelID);
    INode* node = hero ? player()->GetHeroNode(hero, true) : nullptr;
    if (!node) return nullptr;
    player()->Enter(m_map, node, hero, GetFloorPoint(cell) + Point(m_roleOffset.column, m_roleOffset.row), ToTheRoad,
                    hero->info->Move_Type, 0);
    Resize(node, m_roleScale * float(info->Scale) / 100);
    if (INode* glow = _play(Glow, GetFloorPoint(cell), 1)) m_glows[cell] = glow;
    // Attack_Speed is in milliseconds, so 1500 becomes an interval of 1.5 seconds. The wait starts
    // at 0, so the hero can attack in the next step of the patrol.
    m_guards[cell] = {node, cell, info->Range, float(info->Attack_Speed) / 1000};
    return node;
}

void NewTDBaseScene::RemoveHero(int cell) {
    const auto guard = m_guards.find(cell);
    if (guard == m_guards.end()) return;
    // Drops a shot that _attack has scheduled on this node but that hasn't been fired yet.
    guard->second.node->stopAllActions();
    m_map->RemoveNode(guard->second.node);
    m_guards.erase(guard);
    if (const auto glow = m_glows.find(cell); glow != m_glows.end()) {
        m_map->RemoveNode(glow->second);
        m_glows.erase(glow);
    }
}

// RemoveHero erases from m_guards, so this takes the first entry again and again instead of
// iterating.
void NewTDBaseScene::RemoveAllHero() {
    while (!m_guards.empty()) RemoveHero(m_guards.begin()->first);
}

INode* NewTDBaseScene::CreateMonster(int id) {
    constexpr int ToTheRoad = 7;
    const T_TDMon* info = m_isOnHook && !m_road.empty() ? StaticDB::GetTDMonsterDatas(id) : nullptr;
    Hero* hero = info ? look(info->ModelID) : nullptr;
    INode* node = hero ? player()->GetHeroNode(hero, true) : nullptr;
    if (!node) return nullptr;
    player()->Enter(m_map, node, hero, GetFloorPoint(m_road.front()) + Point(m_roleOffset.column, m_roleOffset.row),
                    ToTheRoad, 1, float(info->Move_Speed));
    Resize(node, m_roleScale * float(info->Scale) / 100);
    // The monster stands on corner 0, so its next corner is 1.
    m_monsters.push_back({node, 1, info->SetDeadNum});
    _walkOn(m_monsters.back());
    return node;
}

void NewTDBaseScene::SetOnHookSwitch(bool isOn) {
    m_isOnHook = isOn;
    if (isOn) return;
    // Heroes stay when the patrol stops. Their targets aren't reset here, but they are only looked
    // up through _monster, which finds nothing in the emptied list.
    for (const Walker& monster : std::exchange(m_monsters, {})) m_map->RemoveNode(monster.node);
    for (const Shot& shot : std::exchange(m_shots, {})) m_map->RemoveNode(shot.node);
    _remove(m_effects);
}

// The pointer leads into the vector, so it holds only until a monster is added or removed.
NewTDBaseScene::Walker* NewTDBaseScene::_monster(const INode* node) {
    const auto found = std::ranges::find_if(m_monsters, [=](const Walker& one) { return one.node == node; });
    return found == m_monsters.end() ? nullptr : &*found;
}

// ---- each frame

void NewTDBaseScene::OnFrame(float dt) {
    constexpr float Step = 0.3f;
    // Frames add up until a step is due, and the whole sum is passed on: frames of 0.125 seconds
    // give a step of 0.375. While the patrol is off, no time is counted.
    if (!m_isOnHook || (m_time += dt) < Step) return;
    _patrol(std::exchange(m_time, 0.f));
}

// Who shoots once more at his former target keeps those after him waiting until the next time.
void NewTDBaseScene::_patrol(float seconds) {
    for (Walker& monster : m_monsters) _walkOn(monster);
    // A loop of its own, because the next one can return early and the later heroes' waits must
    // still run down. Waits end on whole steps: with steps of 0.3 seconds, an interval of 1 second
    // takes four of them.
    for (auto& [cell, guard] : m_guards) guard.wait -= seconds;
    for (auto& [cell, guard] : m_guards) {
        if (guard.wait > 0) continue;
        const auto canHit = [&](const Walker& one) { return one.hitsLeft > 0 && _isInRange(guard, one); };
        if (Walker* former = _monster(guard.target); former && canHit(*former)) return _attack(guard, *former);
        // Monsters are stored in the order of their creation, so the search from the back finds
        // the newest one within range.
        const auto last = std::find_if(m_monsters.rbegin(), m_monsters.rend(), canHit);
        if (last != m_monsters.rend()) _attack(guard, *last);
    }
}

// Keeps the monster's path filled with the next two corners.
void NewTDBaseScene::_walkOn(Walker& monster) {
    constexpr size_t Ahead = 2;
    // With four corners, next runs through 1, 2, 3, 0 and round again. The loop relies on
    // AddMovePoint making the path longer.
    while (monster.hitsLeft > 0 && m_road.size() > 1 && monster.node->path.size() < Ahead) {
        const Point corner = GetFloorPoint(m_road[monster.next++ % m_road.size()]);
        player()->AddMovePoint(monster.node, int(corner.x), int(corner.y), 0);
    }
}

bool NewTDBaseScene::_isInRange(const Guard& guard, const Walker& monster) const {
    const int cell = GetMapCellIDByXY(int(monster.node->getPositionX()), int(monster.node->getPositionY()));
    const Point from = GetMapXY(guard.cell), to = GetMapXY(cell);
    // The range is a square: with range 6, a hero at column 10 reaches columns 4 to 16, and rows
    // likewise. Cell 0, off the field, has to be excluded, since GetMapXY would still turn it into
    // a column and a row.
    return cell && std::abs(from.x - to.x) <= float(guard.range) && std::abs(from.y - to.y) <= float(guard.range);
}

void NewTDBaseScene::_attack(Guard& guard, Walker& monster) {
    constexpr float Swing = 0.3f;
    const Point from = guard.node->getPosition(), to = monster.node->getPosition();
    guard.target = monster.node;
    guard.wait = guard.interval;
    player()->PlayAction(guard.node, Action_Attack, ActionPlayer::GetDir(from.x, from.y, to.x, to.y), 0, false);
    // Replaces a swing that hasn't fired yet, so at most one shot per hero is pending. The
    // callback carries the cell rather than the guard, which may be gone by then.
    guard.node->stopAllActions();
    guard.node->runAction(act::sequence({act::delay(Swing), act::call([this, cell = guard.cell] { _shoot(cell); })}));
}

static Point middleOf(const INode* node) {
    return node->getPosition() + Point(0, node->getContentSize().height * node->getScaleY() / 2);
}

// A shot uses the steps of the hero's own attack: the flying node, the moment of the hit, and the effect of the hit.
void NewTDBaseScene::_shoot(int cell) {
    constexpr float Speed = 1800;
    const auto guard = m_guards.find(cell);
    // The target is looked up again after the swing; if it died meanwhile, _removeMonster has
    // cleared it and no shot is made.
    const Walker* target = guard == m_guards.end() ? nullptr : _monster(guard->second.target);
    if (!target) return;
    INode* hero = guard->second.node;
    const auto* steps = ActionListController::GetInstance()->GetActionList(hero, ActionListController::Event_Attack);
    INode* shot =
        steps && !steps->empty() && steps->front().value > 0 ? _play(steps->front().value, middleOf(hero), 1) : nullptr;
    if (!shot) return _hit(hero, target->node);
    // Entered before the move starts, because _land recognises a shot only by its entry here. The
    // shot flies to where the target is now and doesn't follow it.
    m_shots.push_back({shot, cell, target->node});
    const Point to = middleOf(target->node);
    shot->SetMoveEndEvent({this, &NewTDBaseScene::_land});
    shot->MoveTo(Speed, to.x, to.y);
}

bool NewTDBaseScene::_land(INode* node) {
    const auto found = std::ranges::find_if(m_shots, [=](const Shot& shot) { return shot.node == node; });
    if (found == m_shots.end()) return true;
    // A copy, since erasing invalidates the iterator while node, cell and target are still needed.
    const Shot shot = *found;
    m_shots.erase(found);
    m_map->RemoveNode(shot.node);
    if (const auto guard = m_guards.find(shot.cell); guard != m_guards.end()) _hit(guard->second.node, shot.target);
    return true;
}

void NewTDBaseScene::_hit(INode* hero, INode* node) {
    constexpr int Death = 20195;
    constexpr float Lasts = 1;
    Walker* target = _monster(node);
    // Several shots can fly at the same monster; those that land after its death end here.
    if (!m_isOnHook || !target || target->hitsLeft < 1) return;
    const auto* steps = ActionListController::GetInstance()->GetActionList(hero, ActionListController::Event_Attack);
    const auto show = [this](int number, Point at) {
        INode* effect = _play(number, at, 1);
        if (effect) m_effects.push_back(effect);
        return effect;
    };
    for (size_t i = 1; steps && i < steps->size(); ++i) {
        // An effect is shown for a step with a value that follows a step without one: of the
        // values 501, 0, 502 only 502 is played.
        const bool strikes = !(*steps)[i - 1].value && (*steps)[i].value > 0;
        INode* impact = strikes ? show((*steps)[i].value, middleOf(target->node)) : nullptr;
        if (!impact) continue;
        impact->SetPlayStopEvent({this, &NewTDBaseScene::_endEffect});
        impact->Play(0, 0, false);
    }
    // A monster with a SetDeadNum of 3 survives two hits and falls at the third.
    if (--target->hitsLeft > 0) return;
    if (INode* death = show(Death, target->node->getPosition()))
        death->runAction(act::sequence({act::delay(Lasts), act::call([=, this] { _endEffect(death); })}));
    ActionSoundPlayer::m_pThis->PlayActionSound(target->node, Sound_Dead);
    // Comes last, because the effect and the sound still need the node, and target is no longer
    // valid afterwards.
    _removeMonster(target->node);
}

bool NewTDBaseScene::_endEffect(INode* effect) {
    // Serves both the patrol's effects and the spells of PlayAOEMagicEffect; erasing from the list
    // without the node does nothing.
    for (auto* effects : {&m_effects, &m_spells}) std::erase(*effects, effect);
    m_map->RemoveNode(effect);
    return true;
}

void NewTDBaseScene::_removeMonster(INode* node) {
    // Lets heroes choose anew and makes a pending _shoot give up. Shots already in flight keep
    // their target, but _hit no longer finds it.
    for (auto& [cell, guard] : m_guards)
        if (guard.target == node) guard.target = nullptr;
    std::erase_if(m_monsters, [=](const Walker& one) { return one.node == node; });
    m_map->RemoveNode(node);
}
