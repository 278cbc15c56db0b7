/*
 * Reads a table of effects and plays them on the current map by their id. Play looks the id up
 * and, by type, shakes the map's content, throws a node off, lays a border of sprites along the
 * screen or shows one picture over it. Shakes, throws and full pictures end by themselves; a
 * border stays in m_borders until RemoveEffect fades it out or Clear takes it off at once. The
 * length of shakes and throws is multiplied by the speed that ActionPlayer reports.
 */
#include "Classes/Logic/scene/EffectPlayer.h"

#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "engine/Format.h"
#include "map/EffectTool.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/Report.h"
#include "xml/Tinyxml_loader.h"

namespace act = engine::act;
using engine::IntervalAction;
using engine::Point;

static NormalMap* currentMap() { return SceneManager::GetInstance()->GetCurMap(); }
static int battleSpeed() { return ActionPlayer::GetInstance()->GetSpeedUp(); }

EffectPlayer* EffectPlayer::GetInstance() {
    static auto* player = new EffectPlayer;
    return player;
}

// Values count by their order, not by their names.
EffectPlayer::EffectPlayer() {
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/act/effect.xml");
    for (XmlRow row : document ? XmlRow(*document) : XmlRow()) {
        const std::vector<XmlValue> values = row.values();
        if (values.size() < 2) continue;
        // The first value is the id, the second the type, and the rest become e(1), e(2) and so
        // on: a row of 7, 0, 20, 0.8 makes effect 7 a shake with amplitude 20 and decay 0.8.
        // Values left out stay 0, and a later row with the same id replaces the earlier one.
        EffectActionData data{values[1], {}};
        for (size_t i = 0; i < data.values.size() && i + 2 < values.size(); ++i) data.values[i] = values[i + 2];
        m_effects.insert_or_assign(i32(values[0]), data);
    }
}

void EffectPlayer::Play(INode* node, int id) {
    const auto found = m_effects.find(id);
    if (found == m_effects.end()) ReportMissing("xml/act/effect.xml", id);
    NormalMap* map = currentMap();
    if (found == m_effects.end() || !map) return;
    const EffectActionData& e = found->second;
    switch (e.type) {
        case EffectActionData::Type_Shake:
            return Shake(map->GetContentNode(), int(e(1)), e(2));
        case EffectActionData::Type_Eject:
            if (node) Eject(node, int(e(1)), e(2), e(3) != 0);
            return;
        case EffectActionData::Type_Border:
            return ShowSceneNode(id, e);
        case EffectActionData::Type_FullScreen:
            return PlayFullSceneNode(int(e(1)), {e(2), e(3)});
    }
}

void EffectPlayer::Shake(engine::Node* target, int amplitude, float decay) {
    constexpr float Step = 0.03f;
    constexpr size_t MostMoves = 400;  // for a decay that would never end
    std::vector<IntervalAction*> moves;
    const float seconds = Step * battleSpeed();
    // The four moves of a round add up to nothing, so the target ends where it began. Amplitude 4
    // and decay 0.5 give rounds of 4 and 2, as 1 is no longer above 1: 8 moves. An amplitude of 1
    // or less gives no moves.
    for (float by = amplitude; by > 1 && moves.size() < MostMoves; by *= decay)
        for (Point way : {Point(0, by), Point(by, 0), Point(0, -by), Point(-by, 0)})
            moves.push_back(act::moveBy(seconds, way));
    if (!moves.empty()) target->runAction(act::sequence(moves));
}

void EffectPlayer::Eject(INode* node, int height, float factor, bool removeAtEnd) {
    // Both the % and the division for fall need a height of at least 1.
    if (height < 1) return;
    ActionPlayer* player = ActionPlayer::GetInstance();
    const float rise = std::max(factor * battleSpeed(), 0.01f);
    player->ClearPath(node);
    player->Stop(node, -1, -1);
    const Point from = node->getPosition();
    const int aside = rand() % height, dx = rand() % 2 ? aside : -aside;
    // The fall to y 0 goes at a rate of 2 * height in the time of the jump. With height 200, y 300
    // and rise 0.4 it takes 500 * 0.4 / 400 = 0.5 seconds.
    const float fall = (height + from.y) * rise / (2 * height);
    IntervalAction* gone = removeAtEnd ? act::call([player, node] { player->RemoveNode(node); }) : act::delay(0);
    node->runAction(act::sequence({act::jumpTo(rise, {from.x + dx, std::trunc(height + from.y)}, height, 1),
                                   act::moveTo(fall, {from.x + 2 * dx, 0}), gone}));
    node->runAction(act::rotateBy(rise + fall, 360));
    if (NormalMap* map = currentMap()) map->ResetNodeLayer(node, NormalMap::Layer_Upper);
}

// ---- sprites along the edges of the screen

static constexpr int TilesTag = 100;

namespace {

struct Border {
    const EffectActionData& e;
    engine::SpriteBatch* tiles;
    const int step = int(e(2)), jitter = int(e(3));

    void addTile(Point at) const {
        engine::Sprite* tile = engine::Sprite::create(tiles->getTexture());
        tile->setScale(e(4) + e(5) * RandomSide());
        tile->setRotation(rand() % 360);
        tile->setPosition(at);
        // The tile starts unseen and fades in over e(12) seconds; RemoveEffect uses the same value
        // to fade it out.
        tile->setOpacity(0);
        tiles->addChild(tile);
        tile->runAction(act::fadeTo(e(12), u8(std::clamp(e(6) + e(7) * RandomSide(), 0.f, 255.f))));
    }
    // Adds lines of tiles along an edge, side by side
    void addBand(Point from, bool isRow, engine::Size window) const {
        const float end = isRow ? window.width : window.height;
        for (int line = 0; line < e(1); ++line) {
            float along = isRow ? from.x : from.y;
            // The place moves on by at least 1, or a step of 0 would never reach the end.
            while ((along += std::max(step + jitter * RandomSide(), 1.f)) <= end) {
                // With a step of 40 and no jitter, three lines lie 40, 80 and 120 from the start
                // of the band.
                const float across = (isRow ? from.y : from.x) + (line + 1) * step + jitter * RandomSide();
                addTile(isRow ? Point(along, across) : Point(across, along));
            }
        }
    }
};

}  // namespace

void EffectPlayer::ShowSceneNode(int id, const EffectActionData& e) {
    NormalMap* map = currentMap();
    if (m_borders.contains(id) || !map) return;
    auto* tiles = engine::SpriteBatch::create(engine::format("animation/%d/1.png.pvr.ccz", int(e(8))));
    if (!tiles) return;
    engine::Node* holder = engine::Node::create();
    holder->addChild(tiles, 0, TilesTag);
    map->addChild(holder);
    m_borders[id] = holder;

    const Border border{e, tiles};
    const engine::Size window = engine::Director::instance()->getWinSize();
    const float thickness = std::trunc(border.step * e(1));
    border.addBand({0, 0}, true, window);
    border.addBand({0, window.height - thickness}, true, window);
    border.addBand({0, 0}, false, window);
    border.addBand({window.width - thickness, 0}, false, window);
    if (e(9) != -1) tiles->setBlend({u32(e(9)), u32(e(10))});

    INode* middle = e(11) > 0 ? NodeManager::GetInstance()->GetNode(int(e(11)), 1) : nullptr;
    if (!middle) return;
    middle->PlayWithoutMap();
    middle->Play(0);
    middle->setPosition(window.width / 2, window.height - border.step * e(1));
    holder->addChild(middle);
}

void EffectPlayer::RemoveEffect(int id) {
    // Taken out of m_borders at once, so the same effect can be shown again while the old tiles
    // still fade.
    const auto border = m_borders.extract(id);
    if (!border) return;
    const engine::Ptr<engine::Node> holder = border.mapped();
    const float seconds = m_effects[id](12);
    if (engine::Node* tiles = holder->getChildByTag(TilesTag))
        for (engine::Node* tile : tiles->getChildren()) {
            // Otherwise a fade-in that still runs would work against the fade-out.
            tile->stopAllActions();
            tile->runAction(act::fadeTo(seconds, 0));
        }
    holder->runAction(act::sequence({act::delay(seconds), act::removeSelf()}));
}

void EffectPlayer::Clear() {
    for (const auto& [id, holder] : std::exchange(m_borders, {})) holder->removeFromParent();
}

// ---- one picture over the whole screen

namespace {

struct Curtain : engine::Ref {
    bool ended(INode* node) {
        node->removeFromParent();
        return true;
    }
};

}  // namespace

void EffectPlayer::PlayFullSceneNode(int nodeId, engine::Size design) {
    // Static, because the node's stop event refers to it after this method has returned.
    static Curtain curtain;
    NormalMap* map = currentMap();
    INode* node = map ? NodeManager::GetInstance()->GetNode(nodeId, 1) : nullptr;
    if (!node || design.width <= 0 || design.height <= 0) return;
    const engine::Size window = engine::Director::instance()->getWinSize();
    node->setPosition(window.width / 2, window.height / 2);
    // The larger ratio covers the whole window: a design of 960 by 640 in a window of 1920 by 1080
    // gets max(2, 1.69) = 2 and sticks out above and below.
    node->setScale(node->getScale() * std::max(window.width / design.width, window.height / design.height));
    node->PlayWithoutMap();
    node->SetPlayStopEvent({&curtain, &Curtain::ended});
    map->addChild(node);
    node->Play(0, 0, false);
}
