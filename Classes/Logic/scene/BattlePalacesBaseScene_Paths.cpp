// Marches over the world's map: a knight, the line in front of the knight, and the target.
#include <numbers>

#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "engine/Action.h"

using engine::Node;
using engine::Point;
using engine::Sprite;

// Both tables are indexed by the side that _sideOf gives. Side 2 has a line of its own but shares
// its flag with side 0.
constexpr const char* Lines[] = {"Map40uiour2.png", "Map40uienemy2.png", "Map40uialliance2.png"};
constexpr const char* Flags[] = {"Map40uiour3_200_70.png", "Map40uienemy3_200_70.png", "Map40uiour3_200_70.png"};

// In degrees, as nodes are turned: 0 to the right, 90 downwards.
static float headingOf(Point from, Point to) {
    // atan2 counts anticlockwise with y upwards, while nodes turn clockwise, hence the minus: a
    // march straight up has a heading of -90.
    return std::atan2(to.y - from.y, to.x - from.x) * -180 / std::numbers::pi_v<float>;
}

static engine::NineSlice* drawLine(int side) {
    auto* line = engine::NineSlice::createWithFrameName(Lines[side], engine::Rect(Point(10, 10), engine::Size(20, 2)));
    // Anchored at the middle of its left end, a line can be turned and lengthened without moving
    // its start.
    line->setAnchor({0, 0.5f});
    line->setCascadeOpacity(true);
    return line;
}

static void stretch(engine::NineSlice* line, Point from, Point to) {
    line->setPosition(from);
    line->setRotation(headingOf(from, to));
    line->setContentSize(engine::Size((to - from).length(), line->getOriginalSize().height));
}

// Takes the lowest free id: with 0, 1 and 3 in use it returns 2, so the id of a removed march may
// come back. Without layers, or with an end outside the grid, it returns -1 and adds nothing.
int BattlePalacesBaseScene::AddMarchAction(const std::shared_ptr<GVGMapMarch>& march, const std::string& name) {
    if (!m_layers[0] || !m_world.grid.has(march->from) || !m_world.grid.has(march->to)) return -1;
    int id = 0;
    while (m_paths.contains(id)) ++id;
    Path& path = m_paths[id];
    path.march = march;
    path.left = march->left;
    path.side = _sideOf(*march);

    path.marker = Sprite::createWithFrameName("Map40uidestination.png");
    path.marker->setAnchor({0.53f, 0.23f});
    const bool isNations = Player_GVG::m_pThis->IsGVGThorns();
    path.marker->setPosition(_at(march->to) + (isNations ? Point(2, -1) : Point()));
    if (isNations)
        m_layers[Layer_Knights]->addChild(path.marker, Top + 1);
    else
        m_layers[Layer_Paths]->addChild(path.marker, 1);
    // n points make n - 1 lines; line i joins points i and i + 1, on which _placePath relies.
    for (size_t i = 1; i < march->GetPoints().size(); ++i) {
        path.lines.push_back(drawLine(path.side));
        m_layers[Layer_Paths]->addChild(path.lines.back());
    }

    path.horse = Node::create();
    m_layers[Layer_Knights]->addChild(path.horse, Top);
    _addShadow(*path.horse);
    path.knight = Sprite::create();
    path.knight->setPosition(KnightsPicture);
    path.horse->addChild(path.knight);
    path.rider = Node::create();
    m_layers[Layer_Signs]->addChild(path.rider, Top);  // so that the names of cities don't hide the knight's name
    Sprite* flag = Sprite::createWithFrameName(Flags[path.side]);
    flag->setPosition(0, 130);
    path.rider->addChild(flag);
    auto* label = engine::TextLabel::create(name, 26);
    label->setPosition(0, 145);
    path.rider->addChild(label);
    path.clock = Sprite::create("ui/res/timer.png");
    path.rider->addChild(path.clock);
    path.time = engine::BitmapLabel::create("", "font/font_1.fnt");
    if (path.time) {
        path.time->setAnchor({0, 0.5f});
        path.time->setScale(0.5f);
        path.rider->addChild(path.time);
    }
    _showTime(path);
    _placePath(path);
    return id;
}

void BattlePalacesBaseScene::_turnKnight(Path& path, float heading) {
    constexpr float Scale = 0.8f;
    struct Turn {
        float from;
        int group;
        float mirror;
    };
    // Ordered from the highest bound down, as the first bound below the heading wins. A heading of
    // 0 gets group 120 mirrored, by way of -22.5, and 90 gets group 100, by way of 67.5. The last
    // bound, -360, is below every heading, so the search can't fail.
    constexpr Turn Turns[] = {{157.5f, 120, 1},  {112.5f, 110, 1},  {67.5f, 100, 1},
                              {22.5f, 110, -1},  {-22.5f, 120, -1}, {-67.5f, 130, -1},
                              {-112.5f, 140, 1}, {-157.5f, 130, 1}, {-360, 120, 1}};
    const Turn& turn = *std::ranges::find_if(Turns, [=](const Turn& each) { return heading > each.from; });
    path.knight->setScaleX(Scale * turn.mirror);
    path.knight->setScaleY(Scale);
    // An unchanged group keeps its running animation instead of starting anew. The scale must be
    // set before this check, because left and right share group 120 and differ only in the mirror.
    if (std::exchange(path.group, turn.group) == turn.group) return;
    _play(*path.knight, path.side == 1 ? "qishi0%d.png" : "qishi1%d.png", turn.group, 8, 0.8f);
}

void BattlePalacesBaseScene::_placePath(Path& path) {
    constexpr u8 Faint = 130;
    const std::vector<i32> points = path.march->GetPoints();
    GVGMapMarch::Leg leg{.from = path.march->from, .to = path.march->to, .left = path.left};
    size_t current = 0;
    if (points.size() > 2) {
        GVGMapMarch now = *path.march;  // a copy, because the march counts in seconds, but the picture moves each frame
        now.left = path.left;
        // The loop below finds the index of this leg by comparing where the legs end, and goes no
        // further than the last one.
        leg = now.GetLeg();
        while (current + 2 < points.size() && points[current + 1] != leg.to) ++current;
    } else {
        // A total above 1 is kept for later calls. The larger of the two times is taken, so that
        // no more can be left than the whole.
        if (path.total <= 1) path.total = std::max(path.march->GetTravelTime(), int(std::ceil(path.left)));
        leg.time = float(path.total);
    }
    const Point from = _at(leg.from), to = _at(leg.to);
    // The share of the leg still ahead: 1 at its start, 0 at its end. With 15 of 60 seconds left
    // it is 0.25, and the knight stands three quarters of the way along. The minimum of one second
    // avoids a division by zero.
    const float rest = std::clamp(leg.left / std::max(leg.time, 1.f), 0.f, 1.f);
    const Point at = to + (from - to) * rest;
    path.rider->setPosition(at);
    path.rider->setVisible(_isInView(at, m_cell * 2));
    path.horse->setPosition(at);
    path.horse->setVisible(path.rider->isVisible());
    if (path.rider->isVisible()) _turnKnight(path, headingOf(from, to));
    // Legs behind the knight are hidden, the current one starts at the knight and so shrinks, and
    // later ones are faint.
    for (size_t i = 0; i < path.lines.size(); ++i) {
        const Point start = i == current ? at : _at(points[i]), end = _at(points[i + 1]);
        const Point span = end - start;
        path.lines[i]->setVisible(i >= current && _isInView((start + end) / 2, {std::abs(span.x), std::abs(span.y)}));
        path.lines[i]->setOpacity(i == current ? 255 : Faint);
        if (path.lines[i]->isVisible()) stretch(path.lines[i], start, end);
    }
}

void BattlePalacesBaseScene::_removePath(int id) {
    // The nodes hang in different layers, so each is removed by itself; the extracted entry keeps
    // the pointers to them until the end. The knight, flag and labels go with their parents.
    const auto path = m_paths.extract(id);
    if (!path) return;
    path.mapped().rider->removeFromParent();
    path.mapped().horse->removeFromParent();
    path.mapped().marker->removeFromParent();
    for (Node* line : path.mapped().lines) line->removeFromParent();
    if (m_followed == id) StopFollowKnight();
}

void BattlePalacesBaseScene::ClearPaths() {
    while (!m_paths.empty()) _removePath(m_paths.begin()->first);
}

// ---- following a march

Node* BattlePalacesBaseScene::GetKnight(int path) const {
    const auto found = m_paths.find(path);
    return found == m_paths.end() ? nullptr : found->second.rider;
}

void BattlePalacesBaseScene::FollowKnight(int path) {
    if (GetKnight(path)) m_followed = path;
}

bool BattlePalacesBaseScene::_touchKnight(Point point) {
    constexpr float Side = 45, Below = 20, Above = 90;
    for (const auto& [id, path] : m_paths) {
        // Measured from the knight's picture, not from the rider's origin: 44 to the side is a
        // hit, 45 isn't. Where knights overlap, the first in m_paths wins.
        const Point away = point - path.rider->getPosition() - KnightsPicture;
        if (std::abs(away.x) >= Side || away.y <= -Below || away.y >= Above) continue;
        m_followed = id;
        HideHighlightEffect();
        GVGMainFrame::m_pThis->MapMoveNotify();
        return true;
    }
    return false;
}
