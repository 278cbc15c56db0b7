/*
 * Runs the field of a card battle: sets up the map's view, draws the floors and the frame within
 * which cards may be played, and passes touches on to the battle's window. m_range, counted in
 * columns, is the shared state: SetRangeNumber sets it from a place on the map, _showFloors draws
 * by it, and ChangeSceneView aims the camera by it. ChkIsRangeing goes by the frame's present size
 * instead. Init has to run first, as it sets the map and creates the frame that the other
 * functions use.
 */
#include "Classes/Logic/scene/UnearthlyBattleScene.h"

#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/CardBattle/UnearthlyBattleFrame.h"
#include "engine/Action.h"
#include "engine/Label.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using namespace engine;

constexpr int Floors = 1000;  // number of the map's area that sets the floors' place
constexpr float Near = 0.45f;
constexpr int BelowTheMiddle = 110;  // the view lies lower, because the cards hide the lower part of the screen
constexpr const char* FloorPicture = "map/45/gezi.png";

void UnearthlyBattleScene::Init(int id) {
    constexpr float Figures = 0.8f;
    constexpr int FloorDepth = -999;
    _setMap(id, MapManager::Map_Normal, true);
    m_map->events.touch = {this, &UnearthlyBattleScene::MapTouched};
    m_map->events.enter = {this, &UnearthlyBattleScene::OnMapEnter};
    m_map->SetZoomMaxScale(Near);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2 - BelowTheMiddle, 0);
    if (StepManager::m_pThis->IsGuide()) m_map->SetZoomScale(Near, 0);
    m_map->SetZoomScale(Near, 0.1f);
    const XmlRow cell = MapManager::GetInstance()->GetMapXml(id).child("cell");
    m_map->SetAllNodeScale(Figures * float(cell("RoleScale", 1)));
    InitDefenseInfo();

    m_scale = m_map->GetAreaInfo(Floors).baseScale;
    m_base = Node::create();
    m_map->AddAreaBase(m_base);
    m_frame = NineSlice::create("map/45/dakuang.png", {Point(55, 41), Size(1, 1)});
    // With the anchor at 0, 0 the frame's position is its corner, on which _frameRect relies.
    m_frame->setAnchor({});
    m_base->addChild(m_frame, FloorDepth - 1);
    for (SpriteBatch** batch : {&m_floors, &m_colorFloors}) {
        *batch = SpriteBatch::create(FloorPicture);
        if (*batch) m_base->addChild(*batch, FloorDepth);
    }
    _showFloors();
    SetShowDefenseView(false);
}

void UnearthlyBattleScene::OnMapEnter(Node*) {
    m_map->SetOffsetStatus(false);
    m_map->SetZoomScale(Near, 0.1f);
}

// ---- the floors, and the frame around those where cards may be played

Size UnearthlyBattleScene::_floorSize() const {
    constexpr float Cells = 3;
    const AreaInfo& area = m_map->GetAreaInfo(0);
    return Size(area.cellWidth, area.cellHeight) * (Cells * m_scale);
}

Sprite* UnearthlyBattleScene::_floor() const {
    Sprite* floor = Sprite::create(FloorPicture);
    floor->setScale(m_scale);
    return floor;
}

void UnearthlyBattleScene::_addFloor(int column, int row) {
    // The lookup makes an empty entry if there is none, and a floor already there isn't added
    // twice. The entry stays null when there is no batch, which is why _showFloors tests the
    // pointer before removing.
    Sprite*& floor = m_floorOf[column + Columns * row];
    if (floor || !m_floors) return;
    floor = _floor();
    floor->setAnchor({});
    floor->setPosition(column * _floorSize().width, row * _floorSize().height);
    m_floors->addChild(floor);
}

void UnearthlyBattleScene::_showFloors() {
    for (int row = 0; row < Rows; ++row) {
        for (int column = 0; column < m_range; ++column) _addFloor(column, row);
        for (int column = m_range; column < Columns; ++column)
            if (const auto beyond = m_floorOf.find(column + Columns * row); beyond != m_floorOf.end()) {
                if (beyond->second) beyond->second->removeFromParent();
                m_floorOf.erase(beyond);
            }
    }
    const AreaInfo& area = m_map->GetAreaInfo(Floors);
    // The corner is counted from the full 24 columns and not from m_range, so the left edge stays
    // in place while the frame's right edge moves.
    const Point corner(area.positionX - _floorSize().width * Columns / 2, area.positionY);
    if (m_floors) m_floors->setPosition(corner);
    m_frame->setPosition(corner);
    m_frame->setContentSize({_floorSize().width * m_range, _floorSize().height * Rows});
}

void UnearthlyBattleScene::SetRangeNumber(float x, bool animated) {
    constexpr u8 Steps = 15;
    constexpr int CellsOfAColumn = 6;
    const float width = x - _frameRect().minX();
    // Rounds down to whole columns of 6 cells: with cells 10 wide, 250 from the left edge gives
    // 250 / 60, so 4. Points left of the frame give 0, and the highest result is 24.
    const u8 range =
        u8(std::clamp<int>(int(width / float(CellsOfAColumn * m_map->GetAreaInfo(0).cellWidth)), 0, Columns));
    if (range == m_range) return;
    m_range = range;
    // Stops a stretch that is still waiting; otherwise two chains of _stretch would change the
    // width together.
    m_frame->stopAllActions();
    m_steps = animated ? Steps : 0;
    if (!animated) return _showFloors();
    // Uses the exact width and not the rounded one: going from 600 to 750 makes 10 for each of the
    // 15 steps.
    m_change = (width - m_frame->getContentSize().width) / Steps;
    _stretch();
}

void UnearthlyBattleScene::_stretch() {
    constexpr float Pause = 0.01f;
    if (!m_steps) return;
    --m_steps;
    const Size size = m_frame->getContentSize();
    m_frame->setContentSize({size.width + m_change, size.height});
    // The first step comes at once and the other 14 after a pause of 0.01 each, about 0.14 seconds
    // in total.
    if (m_steps) m_frame->runAction(act::sequence({act::delay(Pause), act::call([this] { _stretch(); })}));
}

Rect UnearthlyBattleScene::_frameRect() const {
    return {m_base->getPosition() + m_frame->getPosition(), m_frame->getContentSize()};
}

bool UnearthlyBattleScene::ChkIsRangeing(float x, float y) const {
    const Rect frame = _frameRect();
    return x >= frame.minX() && x <= frame.maxX() && y >= frame.minY() && y <= frame.maxY();
}

bool UnearthlyBattleScene::ChkMagicIsRangeing(float x, float y) const {
    // 144 cells are the 24 columns of 6, so this covers the whole field whatever m_range is.
    // Unlike in ChkIsRangeing, points on the edge don't count.
    constexpr int Cells = 144;
    const Rect frame = _frameRect();
    const float right = frame.minX() + float(Cells * m_map->GetAreaInfo(0).cellWidth);
    return x > frame.minX() && x < right && y > frame.minY() && y < frame.maxY();
}

void UnearthlyBattleScene::SetShowDefenseView(bool shown) {
    if (m_floors) m_floors->setVisible(shown);
}

Point UnearthlyBattleScene::GetPathPoint(int column, int row) const {
    constexpr int Highest = 29;
    // Takes the scale out again, leaving 3 cells per floor. With floors of 30 x 20, column 3 and
    // row 1 give x = 60 and y = (29 - 1 - 2) * 20 = 520.
    const Size floor = _floorSize() / m_scale;
    return {float(column - row) * floor.width, float(Highest - row - (column - 1)) * floor.height};
}

void UnearthlyBattleScene::_createColorFloor(i16 column, i16 row, bool isRed) {
    if (!m_colorFloors) return;
    Sprite* floor = _floor();
    floor->setColor(isRed ? Color(243, 102, 77) : Color(74, 249, 10));
    floor->setPosition(GetPathPoint(column, row));
    m_colorFloors->addChild(floor);
}

// ---- cards

void UnearthlyBattleScene::MapTouched(int, int x, int y, INode*) {
    constexpr int Landing = 21639, Depth = -999;
    UnearthlyBattleFrame* battle = UnearthlyBattleFrame::m_pThis.Shown();
    if (!battle || GameLogic::m_pThis->GetState() != State_CardBattle) return;
    // SendCard gets x and y by address and may change them, so the landing effect is placed after
    // the call and uses the values left there.
    const int played = battle->SendCard(&x, &y);
    const bool lands = played == T_UnearthlyCard::Hero || played == T_UnearthlyCard::Soldier;
    INode* effect = lands ? NodeManager::GetInstance()->GetNode(Landing, 1) : nullptr;
    if (!effect) return;
    effect->SetPlayStopEvent({this, &UnearthlyBattleScene::_removeFromMap});
    effect->setPosition(x, y);
    effect->Play(0, 0, false);
    m_map->AddNode(effect, nullptr, Depth, 0, 0);
}

void UnearthlyBattleScene::CreateEnergyNum(int cost, float x, float y) {
    constexpr int Above = 9999;
    INode* holder = autorelease(new INode);
    holder->setPosition(x, y);
    m_map->AddNode(holder, nullptr, Above, 0, 0);
    Sprite* energy = Sprite::create("ui/res/Unearthly/bs_s.png");
    energy->setScale(0.7f);
    holder->addChild(energy);
    BitmapLabel* number = BitmapLabel::create(FormatText("%d", {cost}), "font/font_1.fnt");
    number->setScale(0.9f);
    holder->addChild(number);
    holder->runAction(
        act::sequence({act::moveBy(0.3f, {0, 35}), act::call([this, holder] { m_map->RemoveNode(holder); })}));
}

bool UnearthlyBattleScene::ChangeSceneView() {
    constexpr int Middle = Columns / 2, CellsOfAColumn = 6;
    m_showsAll = !m_showsAll;
    m_map->SotpScrolling();
    m_map->SetOffsetStatus(false);
    m_map->SetZoomScale(m_showsAll ? m_map->GetScrollView()->getMinScale() : Near, 0);
    // In the near view the camera goes with the range: 18 columns and cells 10 wide put it (18 -
    // 12) * 6 * 10 = 360 to the right of the middle, and fewer than 12 columns put it to the left.
    const int ahead = m_showsAll ? 0 : (m_range - Middle) * CellsOfAColumn * m_map->GetAreaInfo(0).cellWidth;
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2 + ahead, m_map->GetMapHeight() / 2 - BelowTheMiddle, 0);
    return m_showsAll;
}
