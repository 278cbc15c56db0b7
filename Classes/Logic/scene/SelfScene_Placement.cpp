/*
 * Lets the player try out a place for a new building and then pay for it or drop it.
 * TestAddBuilding puts a preview node on the map and hangs the cancel and OK buttons on it;
 * OnTestAddNodeChanged switches OK on and off as the preview changes. Both buttons end the preview
 * first. OK then sends the request directly during the guide, and otherwise goes through _payFor,
 * which may open a payment frame. ContinuouslyBuild picks a neighbouring cell and begins again.
 * The one m_form is shared by all placements, and its having a parent is what marks a placement as
 * going on.
 */
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PayWithItemFrame.h"
#include "engine/Director.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

using engine::Point;

// Base ids up to this one get a Building object and may have a place searched for them; higher
// ones get only the preview node.
static constexpr int LastCityBuilding = 999;

// ---- the buttons that hang on the preview

void SelfScene::InitBuildForm() {
    // The form is built once and moved from preview to preview, so its click handlers are set a
    // single time.
    if (m_form) return;
    m_form = m_form.take(new D_Canvas(492, 204));
    const auto addButton = [this](const char* name, const char* picture, float x) {
        auto* button = engine::autorelease(new D_Image(174, 158));
        button->SetImage(picture);
        button->setPosition(x, 0);
        button->SetTouchEnable(true);
        m_form->Append(button, name);
    };
    addButton("btn_cancel", "ui/res/building_cancle.png", 0);
    // The buttons are 174 wide and start at 0 and 306, which leaves a gap of 132 between them.
    addButton("btn_ok", "ui/res/building_ok.png", 306);
    m_form->Click("btn_cancel", [this] { OnBtnBuilding_CancelClick(); });
    m_form->Click("btn_ok", [this] { DoBuildingCreate(); });
}

void SelfScene::_detachForm() {
    // The cast relies on the form being attached only by AddTip on a map node.
    if (IsOnBuilding()) static_cast<INode*>(m_form->getParent())->RemoveTip(m_form);
}

D_Control* SelfScene::GetConfirmButton() const { return IsOnBuilding() ? m_form->GetControl("btn_ok") : nullptr; }
bool SelfScene::IsOnBuilding() const { return m_form && m_form->getParent(); }
void SelfScene::_enableOk(bool enable) {
    if (m_form) m_form->Enable("btn_ok", enable);  // the layout editor has no such button
}

// Moves the map if the buttons lie under the main screen's icons, which would take their touches. seen: the point in
// the window's middle, now or after the present camera move. While the finger drags, the map isn't moved.
static void bringIntoReach(D_Canvas& form, NormalMap& map, Point seen) {
    constexpr float Seconds = 0.2f;
    const engine::Size window = engine::Director::instance()->getWinSize(), size = form.getContentSize();
    // The buttons come a little above the window's middle, as the building stands below them.
    const Point middle = map.ScenePointToMapPoint(form.toWorld(Point(size.width / 2, size.height / 4)));
    // Half the buttons' size in map units: the form is scaled by itself and by the node it hangs
    // on.
    const Point half = Point(size.width, size.height) / 2 * form.getScale() * form.getParent()->getScale();
    // The distance from the middle to the far edge of the buttons, turned into window units by the
    // zoom. In a window of 1400 by 700 the limits are 280 and 100; passing either one centres the
    // map on both axes.
    const Point reach = (Point(std::abs(middle.x - seen.x), std::abs(middle.y - seen.y)) + half) * map.GetZoomScale();
    if (reach.x > window.width / 5 || reach.y > window.height / 7)
        map.CameraMoveTo(int(middle.x), int(middle.y), Seconds);
}

void SelfScene::OnTestAddNodeChanged(INode*, bool valid) {
    _enableOk(valid);
    // Without a parent for the form, bringIntoReach would follow a null pointer.
    if (IsOnBuilding()) bringIntoReach(*m_form, *GetMap(), GetMap()->GetCameraPoint());
}

void SelfScene::OnBtnBuilding_CancelClick() {
    CancelTestAddBuilding();
    DoCheckNotify(true);
}

// ---- beginning a placement

bool SelfScene::TestAddBuilding(int baseId, int area, int x, int y) {
    constexpr int NeverSearched = 79, LastOfBeginners = 219;
    constexpr u32 BeginnersPower = 1000;
    INode* node = GetMap() ? NodeManager::GetInstance()->GetNode(baseId, 1) : nullptr;
    if (!node || !node->GetNodeInfo()) return false;
    node->Play(0);
    // For these buildings the -1 is passed on to the map unchanged. With a battle power of 1500
    // and no guide, id 200 skips the search below, while id 300 still goes through it.
    const bool findsOwnPlace = GetMainPlayer()->GetBattlePower() >= BeginnersPower && baseId <= LastOfBeginners &&
                               !StepManager::m_pThis->IsGuide();
    std::optional<Point> target;  // target of the camera
    if (baseId != NeverSearched && baseId <= LastCityBuilding && x == -1 && !findsOwnPlace) {
        const Point cell = FindCellPos(baseId);
        x = static_cast<int>(cell.x);
        y = static_cast<int>(cell.y);
        // FindCellPos gives -1 if nothing is free; then the camera stays where it is.
        if (x >= 1) target = GetMap()->GetMapPositionByCell(area, x, y, false);
        if (target) GetMap()->CameraMoveTo(target->x, target->y, 0.2f);
    }
    // A former placement may still hold the form, which has to leave its old node before it is
    // hung on the new one.
    _detachForm();
    const bool fits = GetMap()->TestAddNodeToCell(area, x, y, node, nullptr, false);
    // The order matters: _enableOk does nothing before the form exists, and bringIntoReach needs
    // the form's parent, which AddTip provides.
    InitBuildForm();
    _enableOk(fits);
    node->AddTip(m_form);
    // After a camera move has begun, the reach is measured from its target, as the present camera
    // point is soon out of date.
    bringIntoReach(*m_form, *GetMap(), target.value_or(GetMap()->GetCameraPoint()));
    m_owner->PickUpGameObject(nullptr, false);
    if (Building* building =
            baseId <= LastCityBuilding ? GameObjectManager::m_pThis->Create<Building>(baseId) : nullptr) {
        SetEllipseBase(node, building);
        GameLogic::m_pThis->PushNodeObjectCache(building);
    }
    if (fits) m_testNode = node;
    return fits;
}

// Looks at every second cell in both directions: a size of 6 tests the offsets 0, 2 and 4, nine
// cells in all. A cell value of exactly 100 still counts as free.
bool SelfScene::_isFree(int x, int y, int size) {
    constexpr int Taken = 100;
    for (int dy = 0; dy < size; dy += 2)
        for (int dx = 0; dx < size; dx += 2)
            if (GetCellValue(x + dx, y + dy) > Taken || GetMap()->GetNodeByCell(0, x + dx, y + dy)) return false;
    return true;
}

// Searches on rings around the middle, each from its lowest corner on
Point SelfScene::FindCellPos(int baseId) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(baseId);
    const AreaInfo& area = GetMap()->GetAreaInfo(0);
    if (!info || area.cellsX / 2 < 2) return {-1, -1};
    const int middleX = area.cellsX / 2, middleY = area.cellsY / 2;
    // The square searched for includes a margin of Lattice2 on each side. With Lattice1 4 and
    // Lattice2 1 it is 6 wide, and a free square at 20, 20 gives the building the cell 21, 21.
    const int size = info->Lattice1 + 2 * info->Lattice2;
    // With 40 cells the middle is 20 and the last ring is 9, whose lowest x is 2.
    for (int ring = 0; middleX - 2 * ring > 1; ++ring) {
        for (int row = 2 * ring; row >= 0; --row) {
            for (int column = 2 * ring; column >= 0; --column) {
                // Points inside the border were already tried in the smaller rings. Ring 1 has 3
                // by 3 points, of which the 8 outer ones are new.
                const bool isBorder = row == 0 || row == 2 * ring || column == 0 || column == 2 * ring;
                const int x = middleX + 2 * (column - ring), y = middleY + 2 * (row - ring);
                // The bounds are tested before _isFree, so that it isn't asked about squares
                // beyond the far edges.
                if (!isBorder || x + size >= area.cellsX || y + size >= area.cellsY || !_isFree(x, y, size)) continue;
                return Point(x + info->Lattice2, y + info->Lattice2);
            }
        }
    }
    return {-1, -1};
}

// ---- ending a placement

void SelfScene::CancelTestAddBuilding() {
    // Null means that no placement was going on, so cancelling twice does no harm.
    const engine::Ptr<INode> preview = GetMap() ? GetMap()->EndTestAddNode(false) : nullptr;
    if (!preview) return;
    _detachForm();
    if (GameLogic::m_pThis->GetState() == State_HomeCity) Player_Npc::m_pThis->ForgetBuilder();
}

void SelfScene::DoBuildingCreate() {
    const engine::Ptr<INode> preview = GetMap()->EndTestAddNode(false);
    if (!preview) return;
    _detachForm();
    // The id and cell are read from the preview after it has left the map, which is why it is held
    // here.
    const int baseId = preview->GetNodeInfo()->nodeId, x = preview->cellX, y = preview->cellY;
    const AreaInfo& area = GetMap()->GetAreaInfo(0);
    // During the guide no price is asked: the request goes out with 1 as its last argument, where
    // _payFor sends 0. If the place doesn't fit, the guide is closed and a message is shown.
    if (!StepManager::m_pThis->IsGuide()) return _payFor(baseId, x, y);
    if (GetMap()->CheckNodeBase(preview, area.cellsX, area.cellsY))
        return RequestCreateBuilding(baseId, u16(x), u16(y), 1);
    constexpr int NoRoom = 1678;
    StepManager::m_pThis->CloseGuide();
    MsgInfoFrame::m_pThis->ShowMsgWithTextID(NoRoom);
}

// Work that is nearly done ends at once, for nothing, if another building needs its builder.
static bool areBuildersBusy() {
    auto* rules = my<Player_BuildingRules>();
    // A full queue alone isn't enough. With 2 of 2 builders at work and an exchange of 0, the
    // answer is false.
    return rules->GetBuildingQueueNum() >= GetMainPlayer()->GetBuildingQueueMax() && rules->GetMinSpeedTimeExchange();
}

void SelfScene::_payFor(int baseId, int x, int y) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(baseId);
    const T_BuildLvlInfo* level = StaticDB::GetBuildLvlInfo(baseId, 1);
    if (!info || !level) return;
    u32 time = level->Upgrade_Time;
    if (!StaticDB::IsConsortiaHomes(info->Type, info->SubType))
        time = StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_BuildTime, time);
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(baseId, 1);
    constexpr int AllAreBusy = 1636;
    // Only the level's own upgrade item is paid for here; a price in another item goes on to the
    // next branch.
    if (price.type == Pay_Item && price.item == level->Upgrade_item.id) {
        // A building that takes no time needs no builder, so the queue isn't asked about.
        if (!Refuse(time && areBuildersBusy(), AllAreBusy))
            PayWithItemFrame::m_pThis->DoPay(0, {price.item, price.amount, baseId, x, y}, nullptr);
    } else if (price.amount >= 1 || info->Type == BuildingType_GoblinHut) {
        // A goblin hut comes here even at a price of 0, while other buildings that cost nothing
        // are requested at once. The pay frame is skipped if AlertSupplyWithPayInfo returns true.
        const std::vector<int> order{baseId, int(time), x, y};
        if (!Player_Res::AlertSupplyWithPayInfo(price, order))
            PayAlertFrame::m_pThis->DoPay(price.type, price.amount, PayAlert_CreateBuilding, order, nullptr);
    } else
        RequestCreateBuilding(baseId, u16(x), u16(y), 0);
}

// ---- placing the next building

void SelfScene::ContinuouslyBuild(u16 baseId, u16 x, u16 y) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(baseId);
    if (!info) return;
    struct Cell {
        int x, y;
    };
    const Cell left{x - 2, y}, right{x + 2, y}, up{x, y - 2}, down{x, y + 2}, anywhere{-1, -1};
    // The same limit as in _isFree, but nodes standing on the cell aren't looked at.
    const auto isFree = [this](Cell cell) { return GetCellValue(cell.x, cell.y) <= 100; };
    const auto isWall = [this](Cell cell) { return _isWall(cell.x, cell.y); };

    // The -1 in this cell makes TestAddBuilding treat the place as not given.
    Cell next = anywhere;
    if (info->Type == BuildingType_Trap && info->SubType != Trap_Totem) {
        next = isFree(left) ? left : isFree(right) ? right : anywhere;
    } else if (info->IsWall()) {
        // Each pair is a free cell to build on and the opposite cell that should hold a wall.
        // After a wall at 10, 10 with another at 12, 10, the first pair matches if 8, 10 is free,
        // and the line goes on there. Without such a line the first free neighbour is taken, in
        // the order left, right, up, down.
        const std::pair<Cell, Cell> lines[] = {{left, right}, {right, left}, {up, down}, {down, up}};
        const auto goesOn = [&](const auto& line) { return isFree(line.first) && isWall(line.second); };
        const auto line = std::ranges::find_if(lines, goesOn);
        const auto free = std::ranges::find_if(lines, [&](const auto& line) { return isFree(line.first); });
        if (line != std::end(lines))
            next = line->first;
        else if (free != std::end(lines))
            next = free->first;
    } else {
        // Other kinds of building aren't repeated.
        return;
    }
    TestAddBuilding(baseId, 0, next.x, next.y);
}
