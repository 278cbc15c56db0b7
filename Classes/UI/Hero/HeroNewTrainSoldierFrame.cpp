/*
 * Shows the kinds of soldiers in fixed cells and keeps a single speed-up button over the kind in
 * training. _initUI ties kinds to cells once; Refresh then rewrites these cells, moves the button
 * and updates the texts at it. A change of soldiers leads to a full Refresh, while a passing
 * second or a change of resources touches only those texts. m_locked carries what was locked from
 * one refresh to the next, so that a kind that has opened can light up.
 */
#include "Classes/UI/Hero/HeroNewTrainSoldierFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/SoldierPicture.h"
#include "Classes/UI/Common/CellsWith.h"
#include "Classes/UI/Hero/HeroNewTrainSoldierDetailFrame.h"
#include "Classes/UI/Hero/HeroTrainTabs.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Hero/SoldierUpgradePrice.h"

static const HostPage s_page(Train_Soldiers, HeroNewTrainSoldierFrame::m_pThis);

static int upgraded() { return my<Player_Soldier>()->GetUpgradeSoldierId(); }

constexpr const char* SpeedUp = "#CanvasBody.ButtonSpeedUp";

// The tag of a cell is the soldiers' kind.
void HeroNewTrainSoldierFrame::_initUI() {
    for (D_Canvas* cell : CellsWith(*Get<D_Canvas>("#CanvasBody"), "CanvasSoldier")) {
        const T_SoldierInfo* soldier = StaticDB::GetSoldierInfo(u16(cell->getTag()));
        // Kinds without data or without Show get no entry in m_cells, so Refresh passes over them.
        if (!soldier || !soldier->Show) continue;
        // The inner canvas has the same name as the cell around it; the paths below start from the
        // inner one.
        auto* place = m_cells[soldier->Id] = cell->Get<D_Canvas>("CanvasSoldier");
        place->Image("Canvas.Image", SoldierPicture(*soldier));
        place->TextId("LabelName", soldier->NameId);
        place->Click("Canvas", [id = soldier->Id] { HeroNewTrainSoldierDetailFrame::m_pThis->Show(id, false, true); });
    }
    Click(SpeedUp, [this] { FinishSoldierUpgrade(this); });
}

void HeroNewTrainSoldierFrame::_initData() {
    // Kinds that were locked for another user must not light up as newly opened for this one.
    if (m_lastUser != GetUserId()) m_locked.clear();
    Listen(SecondPassed, &HeroNewTrainSoldierFrame::_updateSecond);
    Listen(SoldiersChanged, [this] { Refresh(false); });
    Listen(ResourceChanged, [this] { _updateSecond(0); });
    ShowTrainTabs(*this, Train_Soldiers);
    Refresh(true);
    StepManager::m_pThis->CheckGuideByFormShow(Guide_HeroTraining);
}

void HeroNewTrainSoldierFrame::Refresh(bool) {
    if (!IsShow()) return;
    // The lookup can be dereferenced because _initUI stores only kinds for which it found data.
    for (const auto& [id, cell] : m_cells) _fillSoldier(*cell, *StaticDB::GetSoldierInfo(u16(id)));
    // Comes before _updateSecond, which writes only while the button is visible. The other way
    // round, a button that has just appeared would show old texts until the next second.
    _placeSpeedUp();
    _updateSecond(0);
}

// One button serves all kinds. It lies over the cell whose soldiers are trained.
void HeroNewTrainSoldierFrame::_placeSpeedUp() {
    const auto trained = m_cells.find(upgraded());
    Visible(SpeedUp, trained != m_cells.end());
    if (trained == m_cells.end()) return;
    const D_Control* place = trained->second->Get("CanvasButton");
    // The place is known in the coordinates of the inner cell, but the button is positioned in
    // those of #CanvasBody, so the point goes through world coordinates.
    Get(SpeedUp)->setPosition(Get("#CanvasBody")->toNode(trained->second->toWorld(place->getPosition())));
}

void HeroNewTrainSoldierFrame::_fillSoldier(D_Canvas& cell, const T_SoldierInfo& soldier) {
    constexpr u16 Unlocked = 20;
    constexpr int PerRow = 4;
    constexpr const char* Needed = "CanvasArrow.CanvasNeeded";  // the soldiers who are missing
    const int level = GetMainPlayer()->GetSoldierLevel(soldier.Id);
    const bool isUpgraded = upgraded() == soldier.Id;
    // Kinds are numbered along rows of four: while 3 is in training, 7 lies right below it, as 7 -
    // 4 = 3. The check for a negative id is needed because kind 3 would otherwise match an id of
    // -1.
    const bool isBelowButton = upgraded() >= 0 && upgraded() == soldier.Id - PerRow;
    // Null when nothing is missing, which means that the kind is open.
    const SoldierDepend* missing = my<Player_Soldier>()->CheckSoldierDepend(&soldier);
    cell.Visible({{"Canvas.LabelLv", !missing && !isUpgraded},
                  {"Canvas.CanvasLevelUp", isUpgraded},
                  {"LabelName", !isUpgraded},  // the button that speeds it up lies there
                  {"CanvasArrow", missing ? !isBelowButton : !soldier.NeedLvl.empty()},
                  {"CanvasArrow.Label", missing}});
    if (cell.GetControl(Needed)) cell.Visible(Needed, missing);
    if (IsArial() && cell.GetControl("Canvas.ImageBg")) cell.Visible("Canvas.ImageBg", !missing || isUpgraded);
    cell.TextId("Canvas.LabelLv", Phrase::ShortLevel, level);
    // A kind at level 3 that is in training shows 3 and 4 here.
    cell.TextId("Canvas.CanvasLevelUp.Label1", Phrase::ShortLevel, level);
    cell.TextId("Canvas.CanvasLevelUp.Label2", Phrase::ShortLevel, level + 1);
    if (isUpgraded) CentreRow(cell.Get<D_Canvas>("Canvas.CanvasLevelUp"), 2);
    cell.SetGray(missing);
    if (!missing) {
        // erase returns 1 only if the kind was locked at the last refresh, so the effect plays
        // once, at the moment of opening.
        if (m_locked.erase(soldier.Id)) cell.Get("Canvas.Image")->PlayUIEffect(Unlocked);
        return;
    }
    m_locked.insert(soldier.Id);
    const T_SoldierInfo* needed = StaticDB::GetSoldierInfo(u16(missing->id));
    if (needed && cell.GetControl(Needed)) cell.Image("CanvasArrow.CanvasNeeded.Image", SoldierPicture(*needed));
    cell.TextId("CanvasArrow.Label", Phrase::ShortLevel, missing->level);
}

void HeroNewTrainSoldierFrame::_updateSecond(float) {
    if (IsShow() && Get(SpeedUp)->isVisible()) ShowSoldierUpgrade(*this, "#LabelCD", "#LabelCost");
}
