#include "Classes/Logic/scene/PuzzleScene.h"

#include "Classes/Logic/City/GameObject.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/SandTable/PuzzleMapRegion.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "engine/Action.h"
#include "map/EffectPlayer2.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Point;
constexpr int Middle = PuzzleMapRegion::Size / 2;

void PuzzleScene::Init(int id) {
    constexpr float Full = 100, Overview = 0.84f;
    _setMap(id, MapManager::Map_Normal, true);
    m_map->events.touch = {this, &PuzzleScene::MapTouched};
    m_map->SetZoomScale(Full, 0);
    m_map->SetZoomScale(m_map->GetZoomScale() * Overview, 0);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);

    const XmlRow file = MapManager::GetInstance()->GetMapXml(id);
    if (!file) return;
    const XmlRow cell = file.child("cell"), puzzles = file.child("puzzles"), action = file.child("Action");
    m_plotSize = cell("w");
    m_center = Point(int(cell("cx")), int(cell("cy")));
    const int grey = cell("DisableColor");
    m_grey = {u8(grey >> 16), u8(grey >> 8), u8(grey)};
    m_file = std::string(puzzles("filename"));
    m_scale = puzzles("Scale");
    const float halfPlot = m_map->GetAreaInfo(0).halfCellHeight() * float(m_plotSize);  // pieces hang from its top
    for (XmlRow row : puzzles)
        m_shapes[row("id")] = {engine::Rect(int(row("x")), int(row("y")), int(row("w")), int(row("h"))),
                               Point(float(row("ox")), float(row("oy")) + halfPlot)};
    m_appears = !action || int(action("enabled"));
    if (m_appears) m_delay = action("delay");
    m_effects = {action("act1"), action("act2"), action("buildingAct"), action("buildingAct1")};
    m_ground = engine::Ptr<engine::Node>::take(new engine::Node);
    m_map->AddAreaBase(m_ground);
}

void PuzzleScene::ResetAll() {
    ClearAllPath();
    ActionPlayer::GetInstance()->ClearActionList(true);
    m_map->ClearNode(true);
    m_ground->removeAllChildren();
    m_sprites.clear();
    m_onGrey.clear();
    m_showsAt = 0;
}

// ---- places: the board's rows run to the lower right, its columns to the lower left

Point PuzzleScene::GetCellPosition(int plot) const {
    PuzzleMapRegion::Place at{Middle, Middle};
    PuzzleMapRegion::PuzzleCell2Point(plot, at);
    const AreaInfo& area = m_map->GetAreaInfo(0);
    const float x = float(at.x - Middle), y = float(at.y - Middle);
    return m_center + Point((x - y) * area.halfCellWidth(), -(x + y) * area.halfCellHeight()) * float(m_plotSize);
}

int PuzzleScene::GetCellIdByMapPosition(float x, float y) const {
    const AreaInfo& area = m_map->GetAreaInfo(0);
    const Point from = Point(x, y) - m_center;
    const float right = from.x / area.cellWidth, down = -from.y / area.cellHeight, size = float(m_plotSize);
    const auto place = [=](float cells) { return int(std::floor(cells / size + 0.5f)) + Middle; };
    return PuzzleMapRegion::Point2PuzzleCell({place(down + right), place(down - right)});
}

void PuzzleScene::MapTouched(int, int x, int y, INode*) {
    if (GameLogic::m_pThis->GetState() == State_SandTable)
        GetPuzzlePlayer()->PickUpMapCell(GetCellIdByMapPosition(float(x), float(y)));
}

// ---- the ground

std::vector<engine::Sprite*> PuzzleScene::_pieces(int image) {
    constexpr int Digits = 1000, First = 101;
    std::vector<engine::Sprite*> sprites;
    for (; image >= First; image /= Digits) {
        const auto shape = m_shapes.find(image % Digits);
        engine::Sprite* sprite = shape == m_shapes.end() ? nullptr : engine::Sprite::create(m_file, shape->second.area);
        if (!sprite) continue;
        sprite->setScale(m_scale);
        sprite->setPosition(shape->second.offset);
        sprites.insert(sprites.begin(), sprite);
    }
    return sprites;
}

void PuzzleScene::AddPuzzle(int plot, int image, bool isGrey, bool appears) {
    appears = appears && m_appears;
    const auto [first, last] = m_sprites.equal_range(plot);
    for (auto each = first; each != last; ++each) each->second->removeFromParent();
    m_sprites.erase(first, last);
    const Point at = GetCellPosition(plot);
    const std::vector<engine::Sprite*> pieces = _pieces(image);
    for (engine::Sprite* sprite : pieces) {
        sprite->setPosition(sprite->getPosition() + at - m_center);
        m_ground->addChild(sprite, int(float(m_map->GetMapHeight()) - at.y));
        m_sprites.emplace(plot, sprite);
        if (appears) _appear(sprite, sprite == pieces.back() ? m_effects.piece : m_effects.otherPieces);
    }
    SetPuzzleStatus(plot, isGrey);
    if (appears) m_showsAt = std::max(m_showsAt, 0.f) + m_delay;
}

void PuzzleScene::_appear(engine::Node* node, int effect) {
    constexpr float Rise = 26, Time = 0.25f;
    using namespace engine::act;
    const Point home = node->getPosition();
    node->stopAllActions();
    if (effect) {
        node->setVisible(false);
        node->runAction(sequence({delay(m_showsAt), call([=] {
                                      node->setVisible(true);
                                      EffectPlayer2::GetInstance()->Play(node, effect, 0);
                                  })}));
        return;
    }
    node->setOpacity(0);
    node->setPosition(home - Point(0, Rise));
    node->runAction(sequence({delay(m_showsAt), together({fadeIn(Time), moveTo(Time, home)})}));
}

void PuzzleScene::GoTo(int plot) {
    using namespace engine::act;
    constexpr float Pause = 0.5f, Way = 0.4f, UntilGround = 0.8f;
    m_ground->runAction(sequence({delay(m_showsAt + Pause), call([this, at = GetCellPosition(plot)] {
                                      m_map->CameraMoveTo(int(at.x), int(at.y), Way);
                                  })}));
    m_showsAt += UntilGround;
}

void PuzzleScene::WhenShown(std::function<void()> done) {
    using namespace engine::act;
    const float left = std::exchange(m_showsAt, 0);
    if (left <= 0) return done();
    m_ground->runAction(sequence({delay(left), call(std::move(done))}));
}

void PuzzleScene::SetPuzzleStatus(int plot, bool isGrey) {
    const auto [first, last] = m_sprites.equal_range(plot);
    for (auto each = first; each != last; ++each)
        each->second->setColor(isGrey ? m_grey : engine::Color{255, 255, 255});
}

// ---- buildings and figures on the ground

void PuzzleScene::AddBuilding(int plot, INode* node, GameObject* owner, bool isGrey, int layer, bool appears) {
    if (!node) return;
    const NodeInfo* info = node->GetNodeInfo();
    node->setPosition(GetCellPosition(plot) + (info ? Point(info->offsetX, info->offsetY) : Point()));
    node->Play(info && layer == NormalMap::Layer_Ground && isGrey ? 1 : 0);
    m_map->AddNode(node, owner, layer, 0, 0);
    _setGrey(node, isGrey);  // may change before the node appears
    if (!appears || !m_appears || !_stateEffect(node)) return;
    using namespace engine::act;
    ActionPlayer::GetInstance()->SetNodeVisible(node, false);  // else the map would show it at once
    node->runAction(sequence({delay(m_showsAt), call([=, this] {
                                  ActionPlayer::GetInstance()->SetNodeVisible(node, true);
                                  _playState(node);
                              })}));
    m_showsAt += m_delay;
}

void PuzzleScene::_setGrey(const INode* node, bool isGrey) {
    isGrey ? void(m_onGrey.insert(node)) : void(m_onGrey.erase(node));
}

int PuzzleScene::_stateEffect(const INode* node) const {
    return m_onGrey.contains(node) ? m_effects.greyBuilding : m_effects.building;
}

void PuzzleScene::_playState(INode* node) {
    if (const int effect = _stateEffect(node)) EffectPlayer2::GetInstance()->Play(node, effect, 0);
}

void PuzzleScene::RemoveBuilding(GameObject* owner) {
    _setGrey(m_map->GetNodeByData(owner), false);
    m_map->RemoveNodeByData(owner);
}

void PuzzleScene::SetBuildingStatus(GameObject* owner, bool isGrey) {
    constexpr i8 Figure = 3;
    INode* node = m_map->GetNodeByData(owner);
    if (!node) return;
    _setGrey(node, isGrey);
    const NodeInfo* info = node->GetNodeInfo();
    if (!info || info->type != Figure) {
        if (node->statusId != int(isGrey)) node->Play(isGrey);
    } else if (!node->mapFrozen) {
        _playState(node);  // figures have no grey pictures: the effect colours them
    }
}

void PuzzleScene::PlayUpdateAction(int plot) {
    constexpr int Sparks = 20157;
    INode* node = NodeManager::GetInstance()->GetNode(Sparks, 1);
    if (!node) return;
    node->SetPlayStopEvent({this, &PuzzleScene::_onUpdatePlayEnd});
    node->setPosition(GetCellPosition(plot));
    node->Play(1, 0, false);
    m_map->AddNode(node, nullptr, NormalMap::Layer_Upper, 0, 0);
}

engine::Node* PuzzleScene::GetPuzzle(int image, int kind, int level) {
    engine::Node* plot = engine::autorelease(new engine::Node);
    for (engine::Sprite* sprite : _pieces(image)) plot->addChild(sprite);
    if (INode* node = kind ? NodeManager::GetInstance()->GetNode(kind, level) : nullptr) {
        node->Play(0);
        node->PlayWithoutMap();
        plot->addChild(node, 1);
    }
    return plot;
}

// ---- the hero's way

void PuzzleScene::DrawPath(int from, const std::vector<int>& plots) {
    constexpr int Footprint = 2014;
    ClearAllPath();
    Point at = GetCellPosition(from);
    for (int plot : plots) {
        const Point next = GetCellPosition(plot);
        for (int n = 1; n <= m_plotSize; ++n) {  // one on each cell
            INode* mark = NodeManager::GetInstance()->GetNode(Footprint, 1);
            if (!mark) return;
            mark->setPosition(at + (next - at) * (float(n) / float(m_plotSize)));
            mark->Play(0);
            m_map->AddNode(mark, nullptr, NormalMap::Layer_Ground, 0, 0);
            m_path.push_back(mark);
        }
        at = next;
    }
}

void PuzzleScene::ClearPath(int plot) {
    const Point passed = GetCellPosition(plot);
    const float reach = m_map->GetAreaInfo(0).halfCellHeight() / 2;
    for (size_t i = m_path.size(); i-- > 0;) {
        const Point way = m_path[i]->getPosition() - passed;
        if (std::hypot(way.x, way.y) > reach) continue;
        for (size_t k = 0; k <= i; ++k) m_map->RemoveNode(m_path[k]);
        m_path.erase(m_path.begin(), m_path.begin() + i64(i) + 1);
        return;
    }
}

void PuzzleScene::ClearAllPath() {
    for (INode* mark : std::exchange(m_path, {})) m_map->RemoveNode(mark);
}
