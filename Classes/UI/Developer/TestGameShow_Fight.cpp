/*
 * Runs the fight in steps of Update: towers and heroes shoot when their cool-down ends, new
 * monsters set out, and a hero that reaches his goal looks for a target. chkAttack picks the shot
 * for the kind, TDattack launches it, and playAttackEnd kills the monster when the flight ends.
 * Placed::target and Shot::monster are plain pointers to nodes that m_monsters holds, so _forget
 * has to run before a monster goes. New monsters join at the back and delMonsterList takes them
 * from the front, which keeps the oldest first.
 */
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Developer/TestGameShow.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/NodeScale.h"
#include "uitoolkit/D_EditBox.h"

using engine::Point;
namespace act = engine::act;

static ActionPlayer* actions() { return ActionPlayer::GetInstance(); }

void TestGameShow::Update(float seconds) {
    constexpr float Arrived = 3;
    if (!IsShow()) return;
    for (Placed& attacker : m_placed) {
        attacker.coolDown -= seconds;
        if (attacker.coolDown > 0) continue;
        // The level is the rate of attacks: level 1 waits 1 s, level 4 waits 0.25 s. It must not
        // be 0.
        attacker.coolDown = 1.f / float(attacker.level);
        if (attacker.goal) continue;
        if (m_monsters.empty()) return actions()->Stop(attacker.node, -1, -1);
        chkAttack(attacker);
    }
    for (Monster& monster : m_monsters) {
        // A monster sets out once, towards where its goal stands at that moment. While nothing is
        // placed it stays unsent and is tried again at the next call.
        if (monster.isSent || m_placed.empty()) continue;
        monster.isSent = true;
        const Point to = m_placed[size_t(randomBetweenInt(GetPlacedCount(), 0))].node->getPosition();
        actions()->MoveTo(monster.node, int(to.x), int(to.y), true);
    }
    for (Placed& hero : m_placed) {
        // Without a goal the distance is set to the limit itself, so the next line skips the hero.
        // Both axes must be below 3: (2, -2.5) has arrived, (2, 3) has not.
        const Point left = hero.goal ? *hero.goal - hero.node->getPosition() : Point(Arrived, Arrived);
        if (std::abs(left.x) >= Arrived || std::abs(left.y) >= Arrived) continue;
        // This must come before chkAttack, because onHeroAutoLookForEnemies does nothing for a
        // hero who still has a goal.
        hero.goal.reset();
        if (m_marker) m_map->RemoveNode(m_marker);
        m_marker = nullptr;
        chkAttack(hero);
    }
}

// ---- shots

void TestGameShow::chkAttack(Placed& attacker) {
    enum { Tower = 8, OtherTower = 9, Elder = 10791, Younger = 10471 };
    if (attacker.kind == Tower) TDattack(attacker, 1064, 20004);
    if (attacker.kind == OtherTower) TDattack(attacker, 20011, 20004);
    if (attacker.kind == Elder && !TDattack(attacker, 20335, 1623)) onHeroAutoLookForEnemies(attacker);
    // An Elder comes here too, after his first shot. That shot has made its monster his target, so
    // this one needs another monster that is free.
    if ((attacker.kind == Elder || attacker.kind == Younger) && !TDattack(attacker, 20212, 20007))
        onHeroAutoLookForEnemies(attacker);
}

// Shoots at the oldest monster in range at which nothing else shoots.
bool TestGameShow::TDattack(Placed& attacker, int shot, int hit) {
    constexpr float Range = 1000, Speed = 2000;
    const Point from = attacker.node->getPosition();
    const auto isFree = [&](const Monster& monster) {
        // A monster that is anyone's target is not free, and that includes the attacker's own last
        // target.
        return from.distance(monster.node->getPosition()) <= Range &&
               std::ranges::none_of(m_placed, [&](const Placed& one) { return one.target == monster.node; });
    };
    const auto found = std::ranges::find_if(m_monsters, isFree);
    INode* node = found == m_monsters.end() ? nullptr : NodeManager::GetInstance()->GetNode(shot, 1);
    if (!node) return false;
    const Point to = found->node->getPosition();
    actions()->Stop(attacker.node, int(from.x), int(from.y));
    actions()->PlayAction(attacker.node, Action_Attack, ActionPlayer::GetDir(from.x, from.y, to.x, to.y), 0, false);
    attacker.target = found->node;
    node->setPosition(from + Point(0, attacker.node->getContentSize().height / 2 * NodeScale::base));
    node->SetMoveEndEvent({this, &TestGameShow::playAttackEnd});
    m_map->AddNode(node, nullptr, NormalMap::Layer_Upper, 0, 0);
    node->Play(0);
    // The shot is listed before it starts to move, since playAttackEnd looks it up here by its
    // node. It flies to where the monster stands now and does not follow it.
    m_shots.push_back({node, found->node, hit});
    node->MoveTo(Speed, to.x, to.y + found->node->getContentSize().height / 2);
    return true;
}

bool TestGameShow::playAttackEnd(INode* node) {
    constexpr float Shown = 1;
    const auto found = std::ranges::find(m_shots, node, [](const Shot& shot) { return shot.node.get(); });
    if (found == m_shots.end()) return false;
    // Copied because the erase destroys the entry. A null monster means that it went during the
    // flight; then only the shot is removed.
    const Shot shot = *found;
    m_shots.erase(found);
    if (shot.monster) {
        _showFor(shot.hit, shot.monster->getPosition(), Shown);
        deadMonster(shot.monster);
    }
    m_map->RemoveNode(node);
    return true;
}

void TestGameShow::_showFor(int number, Point at, float seconds) {
    INode* node = NodeManager::GetInstance()->GetNode(number, 1);
    if (!node) return;
    node->setPosition(at);
    m_map->AddNode(node, nullptr, NormalMap::Layer_Ground, 0, 0);
    node->Play(0);
    node->runAction(act::sequence({act::delay(seconds), act::call([this, node] { m_map->RemoveNode(node); })}));
}

// ---- monsters

void TestGameShow::_forget(INode* monster) {
    for (Placed& one : m_placed)
        if (one.target == monster) one.target = nullptr;
    for (Shot& shot : m_shots)
        if (shot.monster == monster) shot.monster = nullptr;
}

void TestGameShow::deadMonster(INode* monster) {
    constexpr float Shown = 2;
    for (int effect : {20195, 1591}) _showFor(effect, monster->getPosition(), Shown);
    _earn(atoi(Get<D_EditBox>("#EditGold")->GetText().c_str()));
    // Several shots may be flying at one monster, so all pointers to it are cleared first. The
    // list entry goes last, as it keeps the node alive for the calls above.
    _forget(monster);
    m_map->RemoveNode(monster);
    std::erase_if(m_monsters, [monster](const Monster& one) { return one.node == monster; });
}

void TestGameShow::_walk(const Placed& hero, int x, int y) {
    constexpr float Hurries = 2;
    if (hero.node->moveState) hero.node->moveState->speedLevel = Hurries;
    actions()->MoveTo(hero.node, x, y, true);
}

void TestGameShow::onHeroAutoLookForEnemies(Placed& hero) {
    if (hero.target || hero.goal || m_monsters.empty()) return;
    const Point to = m_monsters[size_t(randomBetweenInt(GetMonsterCount(), 0))].node->getPosition();
    // The walk sets no goal, so Update goes on calling chkAttack for this hero, and TDattack stops
    // him once a free monster is in range.
    _walk(hero, int(to.x), int(to.y));
}

void TestGameShow::addMonsterList(int count) {
    constexpr int First = 5001, Kinds = 5;
    const AreaInfo& area = m_map->GetAreaInfo(0);
    for (int i = 0; i < count; ++i) {
        INode* node = NodeManager::GetInstance()->GetNode(First + randomBetweenInt(Kinds, 0), 1);
        if (!node) continue;
        const int side = randomBetweenInt(4, 0);  // of the field
        // Sides 0 and 2 are the columns x = 0 and x = cellsX - 1, sides 1 and 3 the rows y = 0 and
        // y = cellsY - 1. With 20 by 10 cells, side 3 gives the cell (along, 9).
        const int along = randomBetweenInt((side % 2 ? area.cellsX : area.cellsY) - 1, 0);
        const int last = (side % 2 ? area.cellsY : area.cellsX) - 1, across = side < 2 ? 0 : last;
        node->setPosition(m_map->GetMapPositionByCell(0, side % 2 ? along : across, side % 2 ? across : along, true));
        m_map->AddNode(node, nullptr, NormalMap::Layer_Ground, 0, 0);
        node->Play(Action_Stand);
        m_monsters.push_back({node});
    }
}

void TestGameShow::delMonsterList(int count) {
    for (int i = 0; i < count && !m_monsters.empty(); ++i) {
        INode* oldest = m_monsters.front().node;
        _forget(oldest);
        m_map->RemoveNode(oldest);
        m_monsters.erase(m_monsters.begin());
    }
}
