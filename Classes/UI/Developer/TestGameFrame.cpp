/*
 * Runs a small game on one map canvas. Update, scheduled by _initData, counts down to the next
 * wave and, while the joystick is held, moves the figure and lets the monsters follow, so without
 * a finger on the joystick nothing changes its place. The figure and the monsters share one
 * struct, so _walk turns both. When the figure's hit points are gone, _restart clears the canvas
 * and begins again at the first wave. _initUI has to come before _initData, because _up puts the
 * joystick back to the home that _initUI stored.
 */
#include "Classes/UI/Developer/TestGameFrame.h"

#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "engine/Sprite.h"
#include "map/INode.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

constexpr int Monsters = 5001, Kinds = 6, MostMonsters = 30;
constexpr float BetweenWaves = 4;

static Point halfOf(const D_Control* control) { return {float(control->_width()) / 2, float(control->_height()) / 2}; }

void TestGameFrame::_initUI() {
    if (GetControl("Close")) Click("Close", [this] { Close(false); });
    auto* pad = Get<D_Canvas>("BtnMoveTouch");
    pad->SetTouchDownEventEx({this, &TestGameFrame::_down});
    pad->SetTouchMoveEventEx({this, &TestGameFrame::_move});
    pad->SetTouchUpEventEx({this, &TestGameFrame::_up});
    m_home = Get("RockingBar")->getPosition();
    _initMap();
}

void TestGameFrame::_initData() {
    _up(0, 0, 0, nullptr);
    _restart();
    Get("CanvasMap")->schedule({this, &TestGameFrame::Update});
}

void TestGameFrame::_initMap() {
    constexpr int Columns = 9, Rows = 9, Behind = -999999;
    constexpr float Tile = 138;
    constexpr const char* Picture = "ui/res/FlashSale/xs_item_bkg.png";
    SpriteBatch* ground = SpriteBatch::create(Picture);
    if (!ground) return;
    Get("CanvasMap.Map")->addChild(ground);
    Get("CanvasMap.Map")->setZ(Behind);  // behind the monsters, whose depth depends on their place
    for (int x = 0; x < Columns; ++x)
        for (int y = 0; y < Rows; ++y) {
            Sprite* tile = Sprite::create(Picture);
            tile->setAnchor({});
            tile->setPosition(float(x) * Tile, float(y) * Tile);
            ground->addChild(tile);
        }
}

// ---- the figure

void TestGameFrame::_restart() {
    // The canvas holds the nodes too, so emptying the list alone would leave them standing there.
    for (const T_MonsterTestData& one : m_monsters) one.node->removeFromParent();
    if (m_role.node) m_role.node->removeFromParent();
    m_monsters.clear();
    m_role = {};
    m_wave = 0;
    // With no time left, the next Update brings the first wave at once.
    m_untilWave = 0;
    _createRole();
}

void TestGameFrame::_createRole() {
    constexpr int Figure = 10936, HitPoints = 10;
    m_role = {NodeManager::GetInstance()->GetNode(Figure, 1), HitPoints, 0, -1, 1.5f};
    if (!m_role.node) return;
    D_Control* map = Get("CanvasMap");
    m_role.node->setPosition(halfOf(map));
    map->addChild(m_role.node, 1);
    m_role.node->Play(Action_Stand);
    m_role.node->PlayWithoutMap();
    m_role.node->setScale(D_UI::m_pThis->GetFixedScale());
    ActionPlayer::GetInstance()->InitHp(m_role.node, HitPoints, 0);
}

Point TestGameFrame::GetRolePosition() const { return m_role.node ? m_role.node->getPosition() : Point(); }

void TestGameFrame::_walk(T_MonsterTestData& walker, Point direction) {
    const int facing = ActionPlayer::GetDir(0, 0, direction.x, direction.y);
    // exchange stores the new facing and gives back the old. The action starts only on a change,
    // or it would begin anew in every frame.
    if (facing == std::exchange(walker.facing, facing)) return;
    ActionPlayer::GetInstance()->PlayAction(walker.node, Action_Move, facing, 0, true);
}

void TestGameFrame::Update(float seconds) {
    constexpr float Edge = 5;
    if (!m_role.node) return;
    m_untilWave -= seconds;
    if (m_untilWave <= 0) _batchCreateMonster();
    if (!m_isHeld) return;
    if (m_direction != Point()) _walk(m_role, m_direction);
    const Size map = Get("CanvasMap")->getContentSize();
    const Point to = m_role.node->getPosition() + m_direction * m_role.speed;
    if (to.x > Edge && to.y > Edge && to.x < map.width - Edge && to.y < map.height - Edge) m_role.node->setPosition(to);
    for (T_MonsterTestData& monster : m_monsters) _follow(monster);
    // Comes after the loop, because _restart empties the list that the loop walks through.
    if (m_role.hp <= 0) _restart();
}

// ---- monsters

void TestGameFrame::_batchCreateMonster() {
    ++m_wave;
    m_untilWave = BetweenWaves;
    const Size map = Get("CanvasMap")->getContentSize();
    // Wave n brings n monsters while there are fewer than 30: the first seven bring 28, the eighth
    // just 2. They appear by turns near the upper and the lower edge.
    for (int i = 0; i < m_wave && GetMonsterCount() < MostMonsters; ++i) {
        const auto along = float(randomBetweenInt(int(map.width), 1));
        _createMonster(Monsters + randomBetweenInt(Kinds, 0), {along, i % 2 ? 10 : map.height - 60});
    }
}

void TestGameFrame::_createMonster(int kind, Point at) {
    constexpr int HitPointsAWave = 5;
    INode* node = NodeManager::GetInstance()->GetNode(kind, 1);
    if (!node) return;
    node->setPosition(at);
    Get("CanvasMap")->addChild(node, -int(at.y));
    node->Play(Action_Stand);
    node->PlayWithoutMap();
    node->setScale(D_UI::m_pThis->GetFixedScale());
    m_monsters.push_back({node, HitPointsAWave * m_wave, 1, -1, 0.8f});
}

void TestGameFrame::_follow(T_MonsterTestData& monster) {
    const Point way = GetRolePosition() - monster.node->getPosition();
    // Within one step of the figure the monster stays put, which also keeps the length from being
    // 0 in the division. On a way of (3, 4) it goes 0.8 along (0.6, 0.8), that is by (0.48, 0.64).
    if (const float length = way.length(); length > monster.speed) {
        _walk(monster, way / length);
        monster.node->setPosition(monster.node->getPosition() + way / length * monster.speed);
    }
    // Touching costs a point in every frame, so a single monster uses up the figure's 10 points in
    // ten.
    if (!_touches(monster)) return;
    ActionPlayer::GetInstance()->ModifyHp(m_role.node, -monster.damage, 0, nullptr, 0);
    m_role.hp -= monster.damage;
}

bool TestGameFrame::_touches(const T_MonsterTestData& monster) const {
    // A position is the middle of the lower edge. A monster at 100 spans 95 to 105 across, so a
    // figure at 108, whose left edge is at 103, overlaps it on that axis.
    const Point at = monster.node->getPosition(), role = GetRolePosition();
    const float half = monster.size.width / 2, own = m_role.size.width / 2;
    const auto spansX = [&](float x) { return at.x - half < x && x < at.x + half; };
    const auto spansY = [&](float y) { return at.y < y && y < at.y + monster.size.height; };
    return (spansX(role.x - own) || spansX(role.x + own)) && (spansY(role.y) || spansY(role.y + m_role.size.height));
}

// ---- the joystick

void TestGameFrame::_placeKnob(Point offset) {
    D_Control *bar = Get("RockingBar"), *knob = Get("RockingBar.Image");
    knob->setPosition(halfOf(bar) - halfOf(knob) + offset);
}

void TestGameFrame::_down(int, int x, int y, D_Control*) {
    D_Control* bar = Get("RockingBar");
    m_start = Point(float(x), float(y));
    m_direction = {};
    m_isHeld = true;
    bar->setPosition(m_start - halfOf(bar));
}

// At the point where the finger came down there is no direction.
void TestGameFrame::_move(int, int x, int y, D_Control*) {
    const Point drag = Point(float(x), float(y)) - m_start;
    const float length = drag.length();
    // A drag of (30, 40) has length 50 and gives the direction (0.6, 0.8). In a bar 80 wide the
    // knob stops 40 from the middle, at (24, 32).
    m_direction = length > 0 ? drag / length : Point();
    _placeKnob(m_direction * std::min(length, halfOf(Get("RockingBar")).x));
}

void TestGameFrame::_up(int, int, int, D_Control*) {
    m_isHeld = false;
    Get("RockingBar")->setPosition(m_home);
    _placeKnob({});
    if (!m_role.node) return;
    // Standing replaces the walk, so the facing is forgotten; otherwise _walk would see no change
    // on the next drag the same way, and the figure would glide without walking.
    m_role.facing = -1;
    ActionPlayer::GetInstance()->PlayAction(m_role.node, Action_Stand, m_role.node->direction, 0, true);
}
