/*
 * Runs the screen over the city that is being edited, either as one of the three layouts or as the
 * city for the Holy Fire. Taps are passed on to the EditPlayer or the EditScene, which own the
 * city; Refresh and RefreshTipBtn then read the state back from the EditPlayer and draw it. The
 * screen itself remembers only whether taps remove buildings and whether it edits for the Holy
 * Fire. The table at the top ties three game states to the edit scene and to what opens in them.
 */
#include "Classes/UI/Main/EditFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/EditScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"
#include "Classes/UI/Main/WaitingBuildings.h"
#include "Classes/UI/System/CloudDataFrame.h"
#include "localdata/CloudDataManager.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ListBox.h"

// The part that the three edit states share: a still map in the edit scene whose update drives the
// EditPlayer. A state either names the screen it shows or brings a function that opens it, and the
// other one is null.
static StateView editing(std::vector<ScreenNames> closes, const char* shows, void (*open)()) {
    return {.scene = Scene_Edit,
            .way = Way_Map,
            .isStill = true,
            .closes = closes,
            .shows = shows,
            .open = open,
            .update = [](float seconds) { GetEditPlayer()->Update(seconds); }};
}

// If the screen is already up, only its content is drawn again for the player's own city;
// otherwise it is opened.
static void openHolyFire() {
    HolyFireSecondVistFrame* screen = HolyFireSecondVistFrame::m_pThis;
    screen->IsShow() ? screen->RefreshFrame(FireEdit_Own) : screen->Show();
}
static void openAllysHolyFire() { HolyFireSecondVistFrame::m_pThis->RefreshFrame(FireEdit_Other); }

static const StateViews s_views({
    {State_LayoutEditing, editing({MainScreens}, "EditFrame", nullptr)},
    {State_Editing, editing({MainScreens, {"CD_MainFrame+"}}, nullptr, openHolyFire)},
    {State_HolyFireEditing, editing({MainScreens, {"CD_MainFrame+"}}, nullptr, openAllysHolyFire)},
});

constexpr int Layouts = 3;
static EditScene* Scene() { return SceneManager::GetInstance()->GetEditScene(); }

// Null if nothing is picked up and also if the object isn't a building, so callers need a single
// test. The type has to be checked before the static_cast, which checks nothing itself.
static Building* PickedUp() {
    GameObject* object = GetEditPlayer()->GetPickedUp();
    return object && object->type == Object_Building ? static_cast<Building*>(object) : nullptr;
}

void EditFrame::_initUI() {
    m_row.Bind(Get<D_Canvas>("ButtomCanvas"), nullptr, GetRoot()->GetWidth());
    Click("CanvasExit", &EditFrame::_exit);
    HideLeftovers({"RecommendBtn", "ButtomCanvas.DeleteBtn"});
    Click("CanvasCloudData", [] { CloudDataFrame::m_pThis->Show(true); });
    Click("CanvasClear", &EditFrame::_clearAll);
    // CanvasOn is the button that is visible while removing is on, so a tap on it switches
    // removing off, and CanvasOff does the reverse.
    Click("CanvasRemove.CanvasOn", [this] { _setRemoving(false); });
    Click("CanvasRemove.CanvasOff", [this] { _setRemoving(true); });
    // Layouts count from 0 in the code but from 1 in the control names: i = 0 belongs to
    // CanvasNum1. The handler runs long after the loop, so it needs its own copy of i.
    for (int i = 0; i < Layouts; ++i)
        Click(FormatText("CanvasHomeLayout.CanvasNum%d", {i + 1}), [this, i] { _homeLayoutChangeButtonClick(i); });
    Click("ButtomCanvas.ClearBtn", [] {
        if (Building* building = PickedUp()) GetEditPlayer()->RemoveBuilding(building);
    });
    Click("ButtomCanvas.SelectRowBtn", [] { Scene()->SelectAllWall(); });
    // The city only counts as modified if RotateSelected reports that it did turn something.
    Click("ButtomCanvas.RotateRowBtn", [] {
        if (Scene()->RotateSelected()) GetEditPlayer()->SetBuildingModifyFlag(true);
    });
}

// The flag has to be set before Show, since _initData reads it to decide which controls appear.
void EditFrame::ShowHolyFireEidt() {
    m_isHolyFire = true;
    Show();
}

// A normal edit leaves the whole way out to the EditPlayer. For the Holy Fire, an unfinished move
// is ended first, then the city is saved as layout 0. If saving fails, an alert appears and the
// screen stays open, so the changes aren't lost.
void EditFrame::_exit() {
    if (!m_isHolyFire) return GetEditPlayer()->ExitEditMode();
    if (Scene()) Scene()->NodeMoveEnd(false);
    if (!GetEditPlayer()->SaveHomeLayout(0)) return AlertFrame::m_pThis->Show(Alert_LeaveHolyFireEditor, true);
    Close(false);
    HolyFireSecondVistFrame::m_pThis->Show();
    HolyFireSecondVistFrame::m_pThis->RefreshBindHeroBase();
}

void EditFrame::_setText() {
    constexpr std::pair<const char*, int> texts[] = {{"ButtomCanvas.ClearBtn.NameLabel", 56},
                                                     {"ButtomCanvas.SelectRowBtn.NameLabel", 62},
                                                     {"ButtomCanvas.RotateRowBtn.NameLabel", 72},
                                                     {"CanvasClear.LabelText", 34247},
                                                     {"CanvasClear.LabelText2", 34247},
                                                     {"CanvasRemove.CanvasOn.LabelText", 34248},
                                                     {"CanvasRemove.CanvasOff.LabelText", 34248},
                                                     {"CanvasExit.LabelText", 67},
                                                     {"LabelTitle", 34255},
                                                     {"LableTip", 34257}};
    for (const auto& [label, text] : texts) TextId(label, text);
    // Not every layout file needs to have this label, so it is looked up with GetControl before
    // its text is set.
    if (GetControl("CanvasCloudData.LabelText")) TextId("CanvasCloudData.LabelText", 34671);
    for (int i = 1; i <= Layouts; ++i) {
        auto& layout = *Get<D_Canvas>(FormatText("CanvasHomeLayout.CanvasNum%d", {i}));
        layout.Text("LabelText", "%d", i);
        layout.TextId("LabelText2", 34279);
    }
}

void EditFrame::_initData() {
    UpdatePlayerData();
    CloudDataManager::m_pThis->AskBackup();
    m_removes = false;
    // Drops a flag left over from an earlier Holy Fire edit: when the screen opens in
    // State_LayoutEditing, true becomes false here. This must happen before isCity is derived from
    // it.
    m_isHolyFire &= GameLogic::m_pThis->GetState() == State_Editing;
    const bool isCity = !m_isHolyFire;
    Visible({{"ButtomCanvas", false}, {"CanvasHomeLayout", isCity}, {"CanvasCloudData", isCity}});
    Refresh();
    InterludeFrame::m_pThis->PlayEnd(0.3f);
}

// ---- buildings that wait for a place

void EditFrame::Refresh() {
    // Changes of the city may be reported before the screen is built; without a root there is
    // nothing to draw.
    if (!GetRoot()) return;
    EditPlayer* editor = GetEditPlayer();
    ShowWaitingBuildings(*Get<D_ListBox>("CanvasSoldier.ListBoxSoldier"), *editor, [this] {
        if (m_removes) _setRemoving(false);
    });
    // Waiting buildings are grouped by kind, so the group sizes are added up. Groups of 3 and 4
    // give 7; with 10 movable buildings some still stand in the city and the clear button works.
    // At 10 of 10 it turns grey and takes no touch.
    size_t waiting = 0;
    for (const BuildingNode& kind : editor->GetWaitingBuildings()) waiting += kind.buildings.size();
    const bool hasMore = int(waiting) < editor->GetCanMoveBuildingCount();
    Get("CanvasClear")->SetTouchEnable(hasMore);
    Visible({{"CanvasClear.LabelText", hasMore},
             {"CanvasClear.LabelText2", !hasMore},
             {"CanvasRemove.CanvasOn", m_removes},
             {"CanvasRemove.CanvasOff", !m_removes}});
    for (const auto& [button, isOn] : {std::pair("CanvasRemove.ImgBkg", m_removes), {"CanvasClear.ImgBkg", hasMore}})
        Image(button, isOn ? "ui/res/edit/button_bkg_blue.png" : "ui/res/edit/button_bkg_gray.png");
    for (int i = 0; i < Layouts; ++i)
        Image(FormatText("CanvasHomeLayout.CanvasNum%d.ImgBkg", {i + 1}),
              i == editor->GetHomeLayoutIndex() ? "ui/res/edit/red_home_bkg.png" : "ui/res/edit/blue_home_bkg.png");
}

// Without a scene nothing changes, not even the flag. Otherwise whatever the player was doing is
// ended in both modes: the held object is dropped, the move is finished and the chosen kind is
// reset to 0. The two buttons show the new mode at the next Refresh.
void EditFrame::_setRemoving(bool removes) {
    if (!Scene()) return;
    m_removes = removes;
    GetEditPlayer()->PickUpGameObject(nullptr, false);
    Scene()->NodeMoveEnd(false);
    GetEditPlayer()->SelectKind(0);
}

// An unmodified city is cleared at once. With changes, only the alert is shown and nothing is
// removed here.
void EditFrame::_clearAll() {
    if (!GetEditPlayer()->IsModified()) return GetEditPlayer()->RemoveAllBuilding();
    AlertFrame::m_pThis->Show(Alert_ClearLayout, true);
}

// A tap on the layout that is already being edited does nothing.
void EditFrame::_homeLayoutChangeButtonClick(int index) {
    if (index != GetEditPlayer()->GetHomeLayoutIndex()) GetEditPlayer()->SwitchToHomeLayout(index);
}

// ---- the building that is picked up

void EditFrame::RefreshTipBtn(bool animate) {
    if (!IsShow()) return;
    const Building* building = PickedUp();
    const bool hasButtons = building && building->info && EditPlayer::IsMovable(*building);
    // The canvas is hidden in the callback rather than at once, so that the row can still be seen
    // while it leaves.
    if (!hasButtons) return m_row.Hide(animate, [this] { Visible("ButtomCanvas", false); });
    Visible("ButtomCanvas");
    _showBuildingTipBtn(*building, animate);
}

// A single wall gets ClearBtn and SelectRowBtn, a group of walls ClearBtn and RotateRowBtn, and
// other buildings ClearBtn alone. The level is left out of the title when editing for the Holy
// Fire.
void EditFrame::_showBuildingTipBtn(const Building& building, bool animate) {
    const bool isWall = building.IsWall();
    const bool isGroup = GetEditPlayer()->IsGroupPickedUp();
    auto& panel = *Get<D_Canvas>("ButtomCanvas");
    if (m_isHolyFire)
        panel.TextId("ButtomTitleLabel", building.info->NameId);
    else
        panel.TextId("ButtomTitleLabel", Phrase::NameAndLevel, GetTextInfo(building.info->NameId), building.level);
    // Both are hidden first, because the building picked up before may have left one of them
    // visible.
    panel.Visible({{"SelectRowBtn", false}, {"RotateRowBtn", false}});
    std::vector<D_Canvas*> buttons{panel.Get<D_Canvas>("ClearBtn")};
    if (isWall) buttons.push_back(panel.Get<D_Canvas>(isGroup ? "RotateRowBtn" : "SelectRowBtn"));
    m_row.Show(buttons, animate, [] {});
}
