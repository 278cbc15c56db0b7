/*
 * Lets the player set buildings and heroes on a map, upgrade the buildings for gold and send the
 * heroes walking. A slot of the bar sets m_kind, and a touch on the map then places that kind;
 * without one, the touch sends the chosen hero or chooses what stands there. The choice is kept as
 * a node in m_chosen, not as a pointer into m_placed, and _chosen looks it up anew, as entries
 * move when that list changes. _clear empties the map, and _showBar makes it ready for building
 * again.
 */
#include "Classes/UI/Developer/TestGameShow.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"

using engine::Point;
namespace act = engine::act;

// What can be placed; heroes have numbers above 1000.
constexpr std::pair<int, const char*> Offered[] = {
    {1, "animation/01/1.png"}, {2, "icon/shop/2_2.png"},       {12, "icon/shop/2_12.png"},
    {4, "icon/shop/1_4.png"},  {5, "icon/shop/1_7.png"},       {8, "icon/shop/3_8.png"},
    {9, "animation/9/1.png"},  {10791, "icon/hero/10791.png"}, {10471, "icon/hero/10471.png"}};
constexpr std::array Portraits{"10791", "10471", "891", "511"};
constexpr int Cost = 100;  // of an upgrade, times the level

static INode* make(int kind, int level) { return NodeManager::GetInstance()->GetNode(kind, level); }

void TestGameShow::_initUI() {
    constexpr int Gold = 5000;
    Click("Exit", [this] { Close(false); });
    Click("#BtnJZ", [this] { _showBar(true); });
    Click("#Close", [this] { _showBar(false); });
    Click("#Close1", [this] { _choose(nullptr); });
    Click("#BtnLD", &TestGameShow::_clear);
    Click("#P2S", [this] { _showBar(false); });
    Click("#BtnSJ", &TestGameShow::_upgrade);
    for (const auto& [path, step] : {std::pair("#Jian", -1), {"#Jia", 1}})
        Click(path, [this, step] { Get<D_EditBox>("#EditMonster")->SetText(std::to_string(m_count += step)); });
    // The box counts, so a typed number replaces m_count; text that isn't a number gives 0.
    const auto count = [this] { return m_count = atoi(Get<D_EditBox>("#EditMonster")->GetText().c_str()); };
    Click("#AddGuai", [this, count] { addMonsterList(count()); });
    Click("#DelGuai", [this, count] { delMonsterList(count()); });
    Get<D_EditBox>("#EditMonster")->SetText(std::to_string(m_count));
    Get<D_EditBox>("#EditGold")->SetText("5");
    ForEach("#JZA%d", 1, int(std::size(Offered)), [this](D_Canvas& slot, int n) {
        slot.Image("Icon", Offered[n - 1].second);
        slot.Text("Num", "100");
        slot.OnClick([this, n](D_Control*) { toudchJZ(n); });
    });
    ForEach("#Hero%d", 1, int(Portraits.size()), [this](D_Canvas& slot, int n) {
        slot.Image("Head", "icon/hero/%s.png", Portraits[size_t(n - 1)]);
        slot.OnClick([this, n](D_Control*) {
            ForEach("#Hero%d", 1, int(Portraits.size()),
                    [n](D_Canvas& each, int i) { each.Get("BG")->setScale(i == n ? 1.5f : 1); });
        });
    });
    Click("#BtnBeganFight", [this] {
        _showBar(false);
        Visible("#BtnBeganFight", false);
    });
    _earn(Gold);
    // _showBar uses the map and the two grounds, so this has to come first.
    initMap();
    _showBar(false);
}

void TestGameShow::initMap() {
    constexpr int Home = 7;
    constexpr float Far = 0.2f, Near = 1, Shown = 0.55f;
    m_map = m_map.take(MapManager::GetInstance()->GetMap(Home, MapManager::Map_Normal, true));
    m_map->SetZoomMinScale(Far);
    m_map->SetZoomMaxScale(Near);
    m_map->events.touch = {this, &TestGameShow::MapTouched};
    m_map->events.enterFrame = {this, &TestGameShow::Update};
    Get("#Map")->addChild(m_map);
    m_map->SetZoomScale(Shown, 0);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);
    _addGround();
}

// The middle of the cells pulses: green while there is something to build, red once all is cleared.
void TestGameShow::_addGround() {
    constexpr float Share = 0.65f * 0.5f, Seconds = 1.5f;
    const AreaInfo& area = m_map->GetAreaInfo(0);
    const engine::Size cell(float(2 * area.cellWidth + 2), float(2 * area.cellHeight + 2));
    engine::Node* both = engine::Node::create();
    const auto add = [&](float top, engine::Color color) {
        // Both pictures lie in one file, the second 7 below the first. With a cellWidth of 60 the
        // piece is 122 wide; 40 such cells ask for 40 * 60 * 0.325 = 780, a scale of about 6.4.
        auto* ground = engine::Sprite::create("map/MapCell.png", {0, top, cell.width, cell.height});
        ground->setScaleX(float(area.cellsX * area.cellWidth) * Share / cell.width);
        ground->setScaleY(float(area.cellsY * area.cellHeight) * Share / cell.height);
        ground->setColor(color);
        ground->runAction(act::forever(act::sequence({act::fadeIn(Seconds), act::fadeOut(Seconds)})));
        both->addChild(ground);
        return ground;
    };
    m_free = add(0, {50, 200, 50});
    m_cleared = add(cell.height + 7, {255, 0, 0});
    m_map->AddAreaBase(both);
}

// ---- placing

void TestGameShow::_showBar(bool shown) {
    // The map doesn't scroll while the bar is open. Opening and closing both end with no kind
    // picked, so after closing a touch chooses again, and both bring the green ground back after
    // _clear.
    Visible({{"#JZ", shown}, {"#BtnJZ", !shown}, {"#BtnLD", !shown}, {"#JZSJ", false}, {"P2", false}});
    m_map->GetScrollView()->setTouchEnabled(!shown);
    m_free->setVisible(true);
    m_cleared->setVisible(false);
    toudchJZ(0);
}

void TestGameShow::toudchJZ(int slot) {
    // Slots count from 1, so slot 3 gives kind 12; 0 stands for no slot and gives -1, which
    // MapTouched reads as nothing to place.
    m_kind = slot ? Offered[slot - 1].first : -1;
    ForEach("#JZA%d", 1, int(std::size(Offered)), [slot](D_Canvas& each, int n) { each.Visible("Gou", n == slot); });
}

// Marks what shoots.
static void addRing(INode& node, int kind) {
    constexpr std::array Shooting{8, 9, 10791, 10471};
    if (!std::ranges::count(Shooting, kind)) return;
    auto* ring = engine::Sprite::create("map/RedEllipse.png.pvr.ccz");
    ring->setPosition(0, kind > 1000 ? 5 : -0.4f * node.getContentSize().height);
    ring->setScale(1.5f);
    node.addChild(ring, -1);
}

void TestGameShow::_place(int kind, int level, Point at) {
    INode* node = make(kind, level);
    if (!node) return;
    node->setPosition(at);
    m_map->AddNode(node, nullptr, NormalMap::Layer_Ground, 0, 0);
    node->Play(kind > 1000 ? int(Action_Stand) : 0);
    addRing(*node, kind);
    // Adding may move the entries, so a Placed pointer taken earlier must not be used afterwards.
    // The fourth value falls as the level rises: 1 at level 1, 0.25 at level 4.
    m_placed.push_back({node, kind, level, 1.f / float(level), nullptr, {}});
}

void TestGameShow::MapTouched(int, int x, int y, INode*) {
    if (m_kind != -1) {
        const MapCell cell = m_map->GetCellPosition(float(x), float(y));
        // The kind stays picked, so further touches place more of it, each at level 1 and on a
        // cell's own place.
        if (cell.area == 0) _place(m_kind, 1, m_map->GetMapPositionByCell(0, int(cell.cell.x), int(cell.cell.y), true));
        return;
    }
    // A chosen hero takes the touch before the search, so touching a building sends him there
    // instead of choosing it.
    if (Placed* chosen = _chosen(); chosen && chosen->isHero()) return _sendHero(*chosen, x, y);
    for (Placed& one : m_placed) {
        const Point at = one.node->getPosition();
        const engine::Size size = one.node->getContentSize();
        // A hero is hit from his position upwards, a building as far below it as above. A building
        // of 100 by 80 at (500, 300) is hit from 400 to 600 across and from 220 to 380 up; the
        // first match in the list wins.
        const float below = one.isHero() ? 0 : size.height;
        if (std::abs(float(x) - at.x) < size.width && float(y) > at.y - below && float(y) < at.y + size.height)
            return _choose(&one);
    }
}

// ---- the chosen building or hero

static void addLight(INode& hero) {
    auto* light = engine::Sprite::create("animation2/9108/1.png.pvr.ccz");
    light->setPosition(0, hero.getContentSize().height / 2);
    light->setBlend({1, 1});
    light->runAction(act::forever(act::sequence({act::scaleTo(1, 1.5f), act::scaleTo(1, 1)})));
    hero.addChild(light, 1);
}

void TestGameShow::_choose(Placed* one) {
    m_chosen = one ? one->node.get() : nullptr;
    const bool isBuilding = one && !one->isHero();
    if (one && one->isHero()) addLight(*one->node);  // he stays chosen until all is cleared
    Visible({{"#JZSJ", isBuilding}, {"#BtnJZ", !isBuilding}, {"#BtnLD", !isBuilding}});
    m_map->GetScrollView()->setTouchEnabled(!isBuilding);
    if (isBuilding) refreshSJView();
}

TestGameShow::Placed* TestGameShow::_chosen() {
    // The pointer holds until m_placed changes. With nothing chosen no entry matches, since _place
    // takes in no empty node.
    const auto found = std::ranges::find(m_placed, m_chosen, [](const Placed& one) { return one.node.get(); });
    return found == m_placed.end() ? nullptr : &*found;
}

void TestGameShow::_sendHero(Placed& hero, int x, int y) {
    constexpr int Marker = 9109;
    hero.goal = Point(float(x), float(y));
    _walk(hero, x, y);
    // One marker is made on first use and moved from then on, until _clear removes it. If it can't
    // be made, the hero walks all the same.
    if (!m_marker && (m_marker = make(Marker, 1))) m_map->AddNode(m_marker, nullptr, NormalMap::Layer_Ground, 0, 0);
    if (!m_marker) return;
    m_map->PlaceNode(m_marker, Point(float(x), float(y + 5)));
    m_marker->Play(0);
}

void TestGameShow::refreshSJView() {
    const Placed* chosen = _chosen();
    if (!chosen) return;
    // Relies on the kind being in Offered, as those picked in toudchJZ are.
    Image("#JZSJ.SJJZ.Icon", std::ranges::find(Offered, chosen->kind, &std::pair<int, const char*>::first)->second);
    TextId("#JZSJ.SJJZ.Lvl", Phrase::Lv, chosen->level);
    Text("#NeedNum", "%d", chosen->level * Cost);
}

void TestGameShow::_upgrade() {
    constexpr int Highest = 50;
    const Placed* chosen = _chosen();
    if (!chosen || chosen->level >= Highest || m_gold < chosen->level * Cost) return;
    // The copy is needed because erasing ends what chosen points to. Going from level 3 to 4 costs
    // 300.
    const Placed old = *chosen;
    _earn(-old.level * Cost);
    std::erase_if(m_placed, [&](const Placed& one) { return one.node == old.node; });
    _place(old.kind, old.level + 1, old.node->getPosition());
    m_map->RemoveNode(old.node);
    m_placed.back().target = old.target;  // the old one's shot is still under way
    // Without this m_chosen would still name the removed node, and the next upgrade would find
    // nothing.
    m_chosen = m_placed.back().node;
    refreshSJView();
}

void TestGameShow::_earn(int gold) {
    m_gold += gold;
    Text("#GoldNum", "%d", m_gold);
}

void TestGameShow::_clear() {
    for (const Shot& shot : m_shots) m_map->RemoveNode(shot.node);
    for (const Monster& monster : m_monsters) m_map->RemoveNode(monster.node);
    for (const Placed& one : m_placed) m_map->RemoveNode(one.node);
    if (m_marker) m_map->RemoveNode(m_marker);
    // Lets _sendHero make a new marker, as this one has left the map.
    m_marker = nullptr;
    m_shots.clear();
    m_monsters.clear();
    m_placed.clear();
    m_chosen = nullptr;
    // The build button stays hidden too, until #P2S calls _showBar. The gold is kept.
    Visible({{"#JZ", false}, {"#BtnJZ", false}, {"#BtnLD", false}, {"P2", true}});
    m_free->setVisible(false);
    m_cleared->setVisible(true);
}
