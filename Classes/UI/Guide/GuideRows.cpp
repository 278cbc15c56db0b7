/*
 * Builds the rows from which stories are put together, with functions that find a target and
 * functions that act when it is touched. These run only when the story needs them, so they look up
 * buildings, screens and controls anew each time, and a target that isn't there yet is null. Many
 * deeds call the game directly instead of pressing the control. Rows returned together belong in
 * that order, since a later one often needs the selection, window or test building that an earlier
 * one brought about.
 */
#include "Classes/UI/Guide/GuideRows.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PlayerGuide.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "map/INode.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/RowCells.h"

using engine::Node;

static SelfScene* city() { return SceneManager::GetInstance()->GetSelfScene(); }

static void show(const Node& node) {
    NormalMap* map = city()->GetMapLayer();
    map->SetOffsetStatus(false);
    map->CameraMoveTo(int(node.getPositionX()), int(node.getPositionY()), 0);
    map->SetOffsetStatus(true);
}

// ---- beginning

bool IsHomeFree() {
    return GameLogic::m_pThis->GetState() == State_HomeCity && !FrameManager::m_pThis->IsShowPop() &&
           !ChatFrame::m_pThis->IsExpanded() && !city()->IsOnBuilding();
}

// IsHomeFree asks about pop-up windows and the chat but not about other screens, hence the further
// test with IsFrameShow.
E_GuideStart WhenFree(bool isKnown) {
    if (isKnown) return Story_Known;
    return IsHomeFree() && !FrameManager::m_pThis->IsFrameShow() ? Story_Begins : Story_NotNow;
}

// A screen that hasn't been made yet counts as not open, so the answer is Story_NotNow and the
// story can still begin later.
E_GuideStart WhenShown(const char* screen, bool isKnown) {
    if (isKnown) return Story_Known;
    const BaseFrame* over = Screens::Existing(screen);
    return over && over->IsShow() && GameLogic::m_pThis->GetState() == State_HomeCity ? Story_Begins : Story_NotNow;
}

// ---- buildings

Building* FindBuilding(int baseId) { return GetMainPlayer()->GetBuildingByBaseIdMaxLvl(u16(baseId)); }

bool StandsAt(int baseId, int level) {
    const Building* building = FindBuilding(baseId);
    return building && building->level >= level;
}

// True only if the building exists, which lets hurry use FindBuilding's result without a test of
// its own.
bool IsBusy(int baseId) {
    const Building* building = FindBuilding(baseId);
    return building && !building->idle;
}

bool HasOtherTower() { return IsBegun<9>() || IsBegun<10>() || IsBegun<18>(); }

Node* LookAt(const Building* building) {
    if (!building || !building->node) return nullptr;
    show(*building->node);
    return building->node;
}

// Each search for this target also moves the map to the building, as LookAt does both.
GuideTarget BuildingNode(u16 baseId) {
    return [baseId] { return LookAt(FindBuilding(baseId)); };
}

GuideDeed PickBuilding(u16 baseId) {
    return [baseId] {
        GetMainPlayer()->PickUpGameObject(FindBuilding(baseId), false);
        NC::Notify(BuildingButtonsChanged, false);
    };
}

// The buttons are children of one row and carry their E_BtnFuncType as tag. The result is null as
// long as the row or the button is missing.
GuideTarget BuildingButton(E_BtnFuncType function) {
    return [function]() -> Node* {
        auto* row = GameFrame::m_pThis->GetControl("#ButtomCanvas");
        for (Node* button : row ? row->getChildren() : std::vector<Node*>())
            if (button->getTag() == function) return IfVisible(dynamic_cast<D_Control*>(button));
        return nullptr;
    };
}

// The second row depends on the first: the button it looks for belongs to the building that
// PickBuilding has selected.
std::vector<GuideRow> UseBuilding(u16 baseId, E_BtnFuncType function) {
    return {{.at = BuildingNode(baseId), .touch = PickBuilding(baseId)}, {.at = BuildingButton(function)}};
}

// ---- the shop

GuideRow OpenShop(int says, GuideFocusShape shape) {
    constexpr int FromAboveLeft = 180;
    return {.says = says, .at = "GameFrame:#ShopCanvs", .shape = shape, .turn = FromAboveLeft, .touch = [] {
                ShopFrame::m_pThis->Show(Shop_Any);
            }};
}

static Node* shopTab(u16 baseId) {
    auto* tabs = ShopFrame::m_pThis.Shown() ? ShopFrame::m_pThis->Get<D_ListBox>("classify_list") : nullptr;
    for (int i = 0; tabs && i < tabs->Count(); ++i)
        if (ShopFrame::m_pThis->IsBuildingAt(i, baseId)) return IfVisible(tabs->Data(i)->GetControl("item"));
    return nullptr;
}

// Buildings of another class have no tab here: the next row shows them all the same.
GuideRow ChooseTab(u16 baseId, int turn) {
    // The shop has to be open before a missing tab means that there is none. shopTab is also null
    // while the shop is closed, and without the first test the row would be passed over too early.
    return {.until = [=] { return ShopFrame::m_pThis.Shown() && !shopTab(baseId); },
            .at = [=] { return shopTab(baseId); },
            .turn = turn,
            .touch = [] {}};
}

// Cards carry the building's base id as tag. The list is scrolled before the card is returned, so
// that the hand finds it in view.
static Node* shopCard(u16 baseId) {
    auto* list = ShopFrame::m_pThis.Shown() ? ShopFrame::m_pThis->Get<D_ListBox>("right_list") : nullptr;
    for (int i = 0; list && i < list->Count(); ++i) {
        D_Control* item = list->Data(i)->GetControl("item");
        if (!item || item->getTag() != baseId) continue;
        const bool isCentred = baseId == Base_AllianceHall;
        // Up to two cards stay in front of the wanted one: card 5 puts card 3 at the start, while
        // card 1 gives max(-1, 0) = 0. The alliance hall's card is put in the middle instead.
        list->AdjustViewAtIndex(isCentred ? i : std::max(i - 2, 0), false, isCentred ? Adjust_Center : Adjust_Start);
        return IfVisible(item);
    }
    return nullptr;
}

GuideRow ChooseCard(u16 baseId) {
    return {.begins = [=] { ShopFrame::m_pThis->ShowBuilding(baseId); },
            .at = [=] { return shopCard(baseId); },
            .touch = [] {}};
}

// Places the building where it is meant to stand, or wherever there is room.
static GuideTurn place(u16 baseId, int x, int y) {
    ShopFrame::m_pThis->Close(false);
    // The coordinates -1, -1 ask for any spot with room and are tried only if the wanted spot
    // fails. If both fail there is nothing to confirm, so the story ends before the next row.
    if (!city()->TestAddBuilding(baseId, 0, x, y) && !city()->TestAddBuilding(baseId, 0, -1, -1)) return Guide_End;
    show(*city()->GetTestAddNode());
    return Guide_NextRow;
}

// The caller's confirm row keeps its text, and its shape and deed if it has them, but its target
// is always replaced by the confirm button. The card's deed puts the test building on the map,
// without which the second row has no button to show.
std::vector<GuideRow> PlaceBuilding(u16 baseId, int x, int y, GuideRow confirm) {
    GuideRow card = ChooseCard(baseId);
    card.touch = [=] { return place(baseId, x, y); };
    confirm.at = [] { return IfVisible(city()->GetConfirmButton()); };
    confirm.shape = confirm.shape.value_or(GUIDE_FOCUS_RECT);
    if (!confirm.touch) confirm.touch = [] { city()->DoBuildingCreate(); };  // the button may lie under others
    return {std::move(card), std::move(confirm)};
}

// ---- work on buildings

std::vector<GuideRow> RaiseBuilding(u16 baseId) {
    // The building is looked up at the touch and not when the row is made, so the request carries
    // the id of the building as it is then, and none is sent if it is gone.
    const auto raise = [=] {
        if (const Building* building = FindBuilding(baseId)) RequestUpgradeBuilding(building->id, 1);
    };
    return {{.at = BuildingNode(baseId), .touch = PickBuilding(baseId)},
            {.at = BuildingButton(Btn_Upgrade), .touch = raise}};
}

// The work may have ended by itself before the touch. Then nothing is sped up, and only the
// selection is lifted.
static void hurry(int baseId) {
    if (IsBusy(baseId)) my<Player_Building>()->SpeedBuilding(FindBuilding(baseId)->id);
    GetMainPlayer()->PickUpGameObject(nullptr, false);
}

GuideRow FinishBuilding(u16 baseId, int says) {
    // The building is selected as the row begins, without a touch from the player, and hurry drops
    // the selection again.
    return {.begins = PickBuilding(baseId),
            .says = says,
            .at = "GameFrame:#SpeedBtn",
            .shape = GUIDE_FOCUS_CUTOUT,
            .touch = [=] { hurry(baseId); }};
}

// ---- elsewhere

GuideRow Note(int says, GuideTarget at, GuideFocusShape shape) {
    return {.says = says, .at = std::move(at), .shape = shape, .isShown = true};
}
GuideRow FramedNote(int says, GuideTarget at, GuideFocusShape shape) {
    return {.says = says, .at = std::move(at), .shape = shape, .isShown = true, .isFramed = true};
}
GuideRow Explain(int says, GuideTarget at) {
    // The empty deed matters: it takes the place of pressing the control.
    return {.says = says, .at = std::move(at), .touch = [] {}};
}

// What a story calls "CanvasCell1" may have another name in the layout.
static D_Control* inRow(D_Canvas& row, std::string_view control) {
    // The name is tried as it stands first. Otherwise the digit after CanvasCell is a place
    // counted from 1: "CanvasCell2.Icon" gives '2' - '1' = 1, the second cell, and then its
    // control "Icon". A '0' wraps round to a huge size_t and so fails the test against the number
    // of cells.
    constexpr std::string_view Cell = "CanvasCell";
    D_Control* found = row.GetControl(control);
    if (found || !control.starts_with(Cell)) return found;
    const auto cells = CellsOf(&row);
    const size_t place = size_t(control[Cell.size()] - '1'), dot = control.find('.');
    if (place >= cells.size()) return nullptr;
    return dot == control.npos ? cells[place] : cells[place]->GetControl(control.substr(dot + 1));
}

// The path is a screen and a control joined by a colon, split at the first one. The function keeps
// both pointers and not copies of the texts, so they must outlive the row, as literals do.
GuideTarget ListCell(const char* path, int row, const char* control) {
    const auto find = [=]() -> Node* {
        const std::string_view all = path;
        BaseFrame* screen = Screens::Existing(all.substr(0, all.find(':')));
        auto* list = screen && screen->IsShow()
                         ? dynamic_cast<D_ListBox*>(screen->GetControl(all.substr(all.find(':') + 1)))
                         : nullptr;
        // Rows count from 0, so row 3 of a list with three rows isn't there yet and gives null.
        return list && row < list->Count() ? IfVisible(inRow(*list->Data(row), control)) : nullptr;
    };
    return {find, path};
}

// The tab on which the table has the mode's card.
static BattleEntraceTab tabWith(int function, BattleEntraceTab usual) {
    // The order counts, because the table is asked for the tab number i + 1: a card found at i = 0
    // lies on tab 1, EntraceTab_Battles. If no tab has the card, the caller's usual one is opened.
    constexpr std::array Tabs{EntraceTab_Battles, EntraceTab_Duels, EntraceTab_Together, EntraceTab_Seasons,
                              EntraceTab_Alliance};
    for (size_t i = 0; i < Tabs.size(); ++i)
        if (StaticDB::GetBattleEntraceInfoByFunID(i32(i) + 1, function)) return Tabs[i];
    return usual;
}

// Takes a function instead of a tab, so that the table is searched only at the touch.
static GuideRow openHall(std::function<BattleEntraceTab()> tab) {
    return {.at = "GameFrame:#AttackImg", .shape = GUIDE_FOCUS_CIRCLE, .touch = [=] {
                BattleEntraceFrame::m_pThis->Show(tab(), false);
            }};
}

static D_Control* cardOf(int function) {
    BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis.Shown();
    return hall ? hall->TouchActivity(function) : nullptr;
}

// The caller's card keeps its text and look, but its target and deed are replaced. The deed enters
// the mode through Entrance instead of pressing the card, so the function must be one for which
// Entrance::Get has an entry.
std::vector<GuideRow> EnterMode(BattleEntraceTab tab, int function, GuideRow card) {
    card.at = [=] { return IfVisible(cardOf(function)); };
    card.touch = [=] { Entrance::Enter(*Entrance::Get(function)); };
    return {openHall([=] { return tabWith(function, tab); }), std::move(card)};
}

GuideRow OpenAllianceModes() {
    return openHall([] { return EntraceTab_Alliance; });
}

static Node* enterButton() {
    return BattleEntraceFrame::m_pThis.Shown() ? BattleEntraceFrame::m_pThis->GetEnterButton() : nullptr;
}

// Needs the hall to be open, as after OpenAllianceModes, since both targets are null without it.
// Unlike in EnterMode, the card is really clicked, which chooses the mode, and the second row then
// points at the hall's enter button.
std::vector<GuideRow> ChooseAllianceMode(int function, GuideRow card, GuideRow button) {
    card.at = [=] { return IfVisible(cardOf(function)); };
    card.touch = [=] {
        if (D_Control* chosen = cardOf(function)) chosen->TriggerClick();
    };
    button.at = enterButton;
    return {std::move(card), std::move(button)};
}

INode* ShowPlace(int mapNode) {
    INode* place = city()->GetMapLayer()->GetMapNode(mapNode);
    if (place) show(*place);
    return place;
}

// What lies below the place's sign, on the screen. The node lives only until the frame ends.
static Node* around(INode* place, int sign) {
    // The sizes hold for a zoom of 1. At 0.5 the frame is 240 by 290, and its middle lies 145
    // below the sign.
    constexpr float Width = 480, Height = 580, BelowTheSign = 290;
    if (!place) return nullptr;
    const float zoom = city()->GetMapLayer()->GetZoomScale();
    const Node* named = Bubble::Find(place, sign);
    // A place that shows no such sign is framed around its own middle.
    const engine::Point middle = named ? MiddleOf(*named) - engine::Point(0, BelowTheSign * zoom) : MiddleOf(*place);
    Node* frame = Node::create();
    frame->setContentSize({Width * zoom, Height * zoom});
    // The position is the lower left corner, so half of the scaled size is taken off the middle.
    frame->setPosition(middle - engine::Point(Width, Height) * (zoom / 2));
    return frame;
}

// Three steps: a speech without a target, the place itself, and then a button that the visit
// brings up. The frame around the place is made afresh at each search, because it doesn't outlast
// the picture on the screen.
std::vector<GuideRow> VisitPlace(int says, int area, int mapNode, int button) {
    return {{.says = says},
            {.at = [=] { return around(ShowPlace(mapNode), area == Place_Campaigns ? Bubble_SandTable : Bubble_Full); },
             .shape = GUIDE_FOCUS_RECT,
             .takesAnyTouch = true,
             .touch = [=] { city()->VisitPlace(area); }},
            {.at = [=]() -> Node* {
                 Node* place = city()->GetPlaceButton(button);
                 // For campaigns the map moves on to the button; elsewhere it stays where
                 // ShowPlace left it.
                 if (place && area == Place_Campaigns) show(*place);
                 return place;
             },
             .touch =
                 [=] {
                     // The button is a node on the map, so its position is passed on as a touch of
                     // the map there. If it has gone by then, nothing is touched.
                     const Node* place = city()->GetPlaceButton(button);
                     if (place)
                         city()->MapTouched(area, int(place->getPositionX()), int(place->getPositionY()), nullptr);
                 }}};
}
