/*
 * Shared base of the barracks forms: it shows one barracks, turns to the next or last one and
 * provides the soldier cells. The form remembers the barracks by id in m_barracks, and _beginData
 * draws whichever that is. Derived forms build their grid with _nextCell and _dressCell, and
 * revisit it with _forEachCell, which finds the soldier by the cell's tag. Taps and holds on a
 * cell both end in _createSoldierClick, which the derived form implements.
 */
#include "Classes/UI/Soldier/BarracksBase.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/SoldierPicture.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "uitoolkit/D_ListBox.h"

void BarracksBase::Show(int barracks) {
    // Set before showing, since filling the form looks the barracks up by this id.
    m_barracks = barracks;
    Show(true);
}

void BarracksBase::_beginUI() {
    FormBase::_beginUI();
    Click("#BtnNext", [this] { _turn(1); });
    Click("#BtnLast", [this] { _turn(-1); });
}

// Looked up anew at each call instead of keeping a pointer. Callers must expect null, as
// _beginData does.
Building* BarracksBase::_barracks() const { return GetMainPlayer()->GetBuilding(m_barracks); }

void BarracksBase::_beginData() {
    FormBase::_beginData();
    const bool hasOthers = GetMainPlayer()->GetBuildingNumByID(Base_Barracks) >= 2;
    Visible({{"#BtnNext", hasOthers}, {"#BtnLast", hasOthers}});
    // The list is optional here. It doesn't scroll while the guide is active.
    if (auto* list = Get<D_ListBox>("CanvasMain.CanvasSoldier.ListBoxSoldier"))
        list->SetScrollEnabled(!StepManager::m_pThis->IsGuide());
    const Building* building = _barracks();
    if (!building || !building->info) return;
    ShowNode(GetControl("CanvasMain.CanvasTop.CanvasBuilding"),
             ActionPlayer::GetNodeWithShadow(building->baseId, building->GetNodeLvl()), 0.5f);
    TextId("CanvasMain.CanvasTop.LabelLv", Phrase::ShortLevel, building->level);
}

void BarracksBase::_turn(int step) {
    std::vector<Building*> all;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->baseId == Base_Barracks) all.push_back(building);
    if (all.empty()) return;
    const auto shown = std::ranges::find(all, m_barracks, &Building::id);
    // If the shown barracks is no longer in the list, turning starts from the first.
    const size_t place = shown == all.end() ? 0 : shown - all.begin();
    // Adding the size keeps a step back from falling below zero in unsigned arithmetic: with 3
    // barracks at place 0, step -1 gives (0 + 3 - 1) % 3 = 2, the last one. A single barracks
    // leads back to itself.
    Building* next = all[(place + all.size() + step) % all.size()];
    my<Player_Building>()->MoveNodeByBuilding(next);
    // Must change before _fillAnew, or the form would be filled with the old barracks again.
    m_barracks = next->id;
    _fillAnew();
    NC::Notify(MainScreenControlsReset);
}

void BarracksBase::_closeClickEvt(D_Control* control) {
    FormBase::_closeClickEvt(control);
    NC::Notify(BuildingButtonsChanged, false);
}

// True means that nothing is missing. Otherwise the player is told which soldier and level are
// needed, with an empty name if that soldier has no data.
bool BarracksBase::_hasDepends(const T_SoldierInfo& soldier) {
    const SoldierDepend* missing = my<Player_Soldier>()->CheckSoldierDepend(&soldier);
    if (!missing) return true;
    const T_SoldierInfo* needed = StaticDB::GetSoldierInfo(u16(missing->id));
    MsgInfoFrame::m_pThis->ShowMsg(
        FormatText(GetTextInfo(Phrase::NeedsLevel), {needed ? GetTextInfo(needed->NameId) : "", missing->level}));
    if (GetMainPlayer()->GetBuildingByType(Building_TrainingCamp))
        AlertFrame::m_pThis->Show(Alert_NoBarracksRoom, {}, this);
    return false;
}

// ---- cells

D_Canvas* BarracksBase::_nextCell(D_ListBox& list, int index) {
    // Expects index to count up from 0 on an emptied list. If a row held 4 cells, index 4 would
    // append the second row and index 5 would take its second cell. Cells of a new row start
    // hidden, so an incomplete last row shows no blanks; _dressCell reveals those in use.
    D_Canvas* row = index % CellsInRow ? list.Data(list.Count() - 1) : list.Append();
    if (index % CellsInRow == 0)
        row->ForEach("CanvasCell%d", 1, CellsInRow, [](D_Canvas& cell, int) { cell.setVisible(false); });
    return row->Get<D_Canvas>(FormatText("CanvasCell%d", {index % CellsInRow + 1}));
}

void BarracksBase::_forEachCell(D_ListBox& list,
                                const std::function<void(D_Canvas& cell, const T_SoldierInfo& soldier)>& fill) {
    for (D_Canvas* row : list.GetItems())
        row->ForEach("CanvasCell%d", 1, CellsInRow, [&](D_Canvas& cell, int) {
            // Hidden cells were not dressed, so their tag names no soldier to rely on.
            const T_SoldierInfo* soldier = cell.isVisible() ? StaticDB::GetSoldierInfo(u16(cell.getTag())) : nullptr;
            if (soldier) fill(cell, *soldier);
        });
}

void BarracksBase::_dressCell(D_Canvas& cell, const T_SoldierInfo& soldier) {
    cell.setVisible(true);
    // The tag is what _forEachCell, the click and _keep use to find the soldier.
    cell.setTag(soldier.Id);
    if (cell.GetControl("LabelName")) cell.TextId("LabelName", soldier.NameId);
    cell.Image("ImgSoldier", SoldierPicture(soldier));
    cell.AppendEvent(Evt_Down, {this, &BarracksBase::_press});
    cell.AppendEvent(Evt_Keep, {this, &BarracksBase::_keep});
    const auto click = [this](D_Control* control) {
        // The click that ends a hold is swallowed, as _keep has already added soldiers. The sound
        // is played by hand after this check, so a swallowed click stays silent.
        if (std::exchange(m_held, false)) return;
        PlayClickSound();
        _createSoldierClick(control->getTag());
    };
    cell.OnClick(click, Audio_None);
}

// Clears a flag left by a hold that ended without a click; otherwise the next real tap would be
// lost.
void BarracksBase::_press(D_Control*) { m_held = false; }

void BarracksBase::_keep(D_Control* cell) {
    // A list that has moved means the finger is scrolling, not holding a cell.
    if (Get<D_ListBox>("CanvasMain.CanvasSoldier.ListBoxSoldier")->IsMoved()) return;
    PlayClickSound();
    _createSoldierClick(cell->getTag());
    // Makes the click on release count for nothing: a hold with three of these events calls
    // _createSoldierClick three times, not four.
    m_held = true;
}

// Changes the look alone. Taps still arrive; in BarracksAllFrame it is _plan that turns them down
// when nothing is left.
void BarracksBase::_lockSoldier(D_Canvas& cell, bool locked) {
    cell.Grey("ImgSoldier", locked);
    cell.Grey("ImgBkg", locked);
}
