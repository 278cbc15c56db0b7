/*
 * Handles what a map scene adds to its nodes: walkers, marks for selected and targeted nodes, one
 * point mark, and the pictures and extra parts of buildings. Selection and target marks are nodes
 * of their own, with a handler for the end of their animation that takes them off the map again.
 * The selected node itself is scaled and moved by a bounce, so its resting scale and place are
 * kept and put back before the selection changes. Placing a walker or a mark needs the map to be
 * set.
 */
#include "Classes/Logic/scene/BaseScene.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "xml/Tinyxml_loader.h"

namespace act = engine::act;
using engine::Point;

enum E_MarkNode { Node_Selected = 20158, Node_Target = 20160 };

static INode* makeNode(int id) { return NodeManager::GetInstance()->GetNode(id, 1); }

// The scene's own references go before the map clears its nodes, because the wall list and the
// target marks hold bare pointers. The saved place of the selected node may stay: _settleSelected
// ignores it while nothing is selected, and the next selection overwrites it. Without a map the
// method just ends early.
void BaseScene::ResetAll() {
    m_point = nullptr;
    ClearDefenseInfo();
    m_selected = {};
    m_battleView = nullptr;
    m_specialWalls.clear();
    m_wallCursor = 0;
    m_targetMarks.clear();
    if (!m_map) return;
    m_map->ClearNode(true);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);
}

bool BaseScene::_removeFromMap(INode* node) {
    m_map->RemoveNode(node);
    return true;
}

bool BaseScene::_removeFromParent(INode* node) {
    node->removeFromParent();
    return true;
}

// ---- walkers

INode* BaseScene::CreateNPC(int nodeId, Point position) {
    INode* node = makeNode(nodeId);
    if (!node) return nullptr;
    ActionPlayer::GetInstance()->Enter(m_map, node, nullptr, position, Dir_DownRight, NormalMap::Layer_Ground, 0);
    return node;
}

// The point in front of the middle of the building's lower right side
Point BaseScene::GetNodeEnterPoint(INode* building) {
    const NodeInfo* info = building->GetNodeInfo();
    if (!info) return building->getPosition();
    // Half of baseWidth is rounded up, so 3 and 4 both lead to cellY + 2. The odd case is passed
    // on to the map, while an even width is corrected by the shift of (10, -10).
    const int column = building->cellX + info->baseHeight, row = building->cellY + (info->baseWidth + 1) / 2;
    const bool isOdd = info->baseWidth % 2;
    const Point point = m_map->GetMapPositionByCell(building->cellLayer, column, row, isOdd);
    return isOdd ? point : point + Point(10, -10);
}

// Gives a default Point if the map has no node for the data, so the caller gets no separate sign
// of it.
Point BaseScene::GetNodeEnterPointByData(NodeData* data) {
    INode* node = m_map->GetNodeByData(data);
    return node ? GetNodeEnterPoint(node) : Point();
}

// ---- marks

void BaseScene::_settleSelected() {
    // Stopping the actions leaves the node in mid-bounce, so its scale and place are put back by
    // hand. Once the place is reset, a second call does nothing.
    if (!m_selected || !m_selectedPlace) return;
    m_selected->stopAllActions();
    m_selected->setScale(m_selectedScale);
    m_selected->setPosition(*m_selectedPlace);
    m_selectedPlace.reset();
}

void BaseScene::SetSelectedStatus(INode* node, bool selected) {
    // Has to come before the scale is read below: a node selected again during its bounce would
    // otherwise keep a scale of up to 1.3 times the right one as its resting scale.
    _settleSelected();
    if (m_selected) m_selected->StopFlashing();
    m_selected = selected ? node : nullptr;
    if (!m_selected) return;
    m_selectedPlace = node->getPosition();
    m_selectedScale = node->getScale();
    constexpr float Half = 0.15f;
    // The two scalings take 0.15 s each and the jump 0.3 s, so both actions end together and at
    // the place where they began.
    node->runAction(act::sequence({act::scaleTo(Half, m_selectedScale * 1.3f), act::scaleTo(Half, m_selectedScale)}));
    node->runAction(act::jumpTo(2 * Half, *m_selectedPlace, 30, 1));
    node->RunFlashing();
    PlaySelectedAction(node);
}

void BaseScene::PlaySelectedAction(INode* node) {
    INode* mark = makeNode(Node_Selected);
    if (!mark) return;
    mark->SetPlayStopEvent({this, &BaseScene::_removeFromMap});
    mark->setPosition(node->getPosition() + Point(0, node->getContentSize().height));
    mark->depth = node->depth;
    mark->Play(0, 0, false);
    m_map->AddNode(mark, nullptr, NormalMap::Keep, 0, 0);
}

bool BaseScene::_targetShown(INode* mark) {
    // Without this entry the target can be marked again, and the mark no longer counts towards the
    // limit in TargetTo.
    m_targetMarks.erase(mark);
    return _removeFromMap(mark);
}

void BaseScene::TargetTo(INode* node) {
    // A call is dropped while 31 marks are shown or the node already has one.
    constexpr size_t MostMarks = 31;
    const auto isMarked = [&](const auto& entry) { return entry.second == node; };
    if (m_targetMarks.size() >= MostMarks || std::any_of(m_targetMarks.begin(), m_targetMarks.end(), isMarked)) return;
    const NodeInfo* info = node->GetNodeInfo();
    const auto* object = static_cast<const GameObject*>(node->GetData());
    Point place = node->getPosition();
    // Anything but a building is marked at half the height of its picture. A building is marked
    // from its cell, lowered by half a cell for each cell of baseWidth: 3 cells with a half height
    // of 10 give 30 points.
    if (!object || object->type != Object_Building) {
        place.y += node->getContentSize().height / 2;
    } else if (node->cellLayer >= 0 && info && info->outerWidth) {
        const float down = info->baseWidth * m_map->GetAreaInfo(node->cellLayer).halfCellHeight();
        place = m_map->GetMapPositionByCell(node->cellLayer, node->cellX, node->cellY, false) - Point(0, down);
    }
    INode* mark = makeNode(Node_Target);
    if (!mark) return;
    mark->SetPlayStopEvent({this, &BaseScene::_targetShown});
    mark->setPosition(place);
    mark->Play(0, 0, false);
    m_map->AddNode(mark, nullptr, NormalMap::Layer_Upper, 0, INT32_MAX);
    m_targetMarks[mark] = node;
}

void BaseScene::AddPointAction(int nodeId, int x, int y, float scale) {
    const engine::Size cells = m_map->GetMapCellSize(0);
    // A negative x replaces y as well, whatever was passed for it.
    if (x < 0) {
        x = static_cast<int>(cells.width / 2);
        y = static_cast<int>(cells.height / 2);
    }
    // The old mark goes even if no node can be made for the new one, so at most one point is
    // shown.
    if (m_point) m_map->RemoveNode(m_point);
    m_point = makeNode(nodeId);
    if (!m_point) return;
    m_point->Play(0);
    m_point->setPosition(m_map->GetMapPositionByCell(0, x, y, true));
    m_point->setScale(m_point->getScale() * scale);
    m_map->AddNode(m_point, nullptr, NormalMap::Layer_Upper, 0, 0);
}

void BaseScene::RemovePoint() {
    if (m_point) m_map->RemoveNode(m_point);
    m_point = nullptr;
}

// ---- buildings

void BaseScene::UdataBuildingCapacity(Building* building) {
    // Relies on the storage subtypes forming one unbroken range of the enum.
    const bool isStorage = building->info && building->info->Type == BuildingType_City &&
                           building->info->SubType >= Building_CrystalMine &&
                           building->info->SubType <= Building_CrystalStorage;
    INode* node = m_map && building->levelInfo && isStorage ? m_map->GetNodeByData(building) : nullptr;
    if (!node) return;
    const int capacity = building->levelInfo->Resources_Stored;
    // Widened to 64 bits, as stored * 100 leaves the 32-bit range at about 21.5 million. 1500 of
    // 3000 gives 50 and status 2, but 1499 gives 49 and status 1; a capacity of 0 counts as empty.
    const int percent = capacity > 0 ? static_cast<int>(i64(building->stored) * 100 / capacity) : 0;
    node->Play(percent > 79 ? 3 : percent > 49 ? 2 : percent > 19 ? 1 : 0);
}

namespace {

struct AdvancedBuildingInfo {  // a part that is added to a building for its heroes
    i32 nodeId = xml("NodeId");
    i16 x = xml("posX"), y = xml("posY");
};

const std::vector<AdvancedBuildingInfo>& advancedParts(int building) {
    // Read once, on the first call. If the document can't be loaded the map stays empty, and each
    // building gets the shared empty list, whose reference stays valid.
    static const auto all = [] {
        std::map<int, std::vector<AdvancedBuildingInfo>> buildings;
        const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/act/AdvancedBuilding.xml");
        const XmlRow root = document ? XmlRow(*document) : XmlRow();
        for (XmlRow row : root.begin()) buildings[row("Id")] = kids(row);
        return buildings;
    }();
    static const std::vector<AdvancedBuildingInfo> none;
    const auto found = all.find(building);
    return found == all.end() ? none : found->second;
}

}  // namespace

static void playPart(INode* part, int status) {
    part->setVisible(status != 0);
    // A part that already has this status isn't played again, so that repeated updates don't
    // restart it.
    if (status && part->statusId != status) part->Play(status);
}

void BaseScene::SetAdvancedStatus(INode* building, int count, int status1, int status2, int status3) {
    constexpr int PartsTag = 6000;
    const int statuses[] = {status1, status2, status3};
    const NodeInfo* info = building->GetNodeInfo();
    if (!info) return;
    engine::Node* parts = building->getChildByTag(PartsTag);
    if (!parts) {
        parts = engine::Node::create();
        building->AddTip(parts);
        parts->setTag(PartsTag);
        // A child is scaled along with its parent, so offsets are divided by the building's scale:
        // 20 at scale 2 is set as 10 and appears as 20.
        parts->setPosition(-info->offsetX / building->getScaleX(), -info->offsetY / building->getScaleY());
        const std::vector<AdvancedBuildingInfo>& all = advancedParts(info->nodeId);
        for (size_t i = 0; i < all.size(); ++i) {
            INode* part = makeNode(all[i].nodeId);
            if (!part) continue;
            part->setPosition(all[i].x / building->getScaleX(), all[i].y / building->getScaleY());
            part->PlayWithoutMap();
            // The tag is the index plus 1. A part without a node leaves a gap, and the others
            // still match their own status.
            parts->addChild(part, 0, static_cast<int>(i) + 1);
        }
    }
    // There are three statuses, so a larger count is cut off; parts beyond the count stay as they
    // are.
    for (int i = 0; i < std::min(count, 3); ++i)
        if (auto* part = static_cast<INode*>(parts->getChildByTag(i + 1))) playPart(part, statuses[i]);
}
