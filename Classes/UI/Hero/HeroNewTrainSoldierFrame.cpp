#include "Classes/UI/Hero/HeroNewTrainSoldierFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/UI/Common/Cells/SoldierPicture.h"
#include "Classes/UI/Hero/HeroNewTrainSoldierDetailFrame.h"
#include "Classes/UI/Hero/HeroTrainTabs.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Hero/SoldierUpgradePrice.h"

static const HostPage s_page(Train_Soldiers, HeroNewTrainSoldierFrame::m_pThis);

static std::string cellOf(int soldier) { return FormatText("#CanvasBody.CanvasCell%d", {soldier}); }
static int upgraded() { return my<Player_Soldier>()->GetUpgradeSoldierId(); }

void HeroNewTrainSoldierFrame::_initUI() {
    for (const auto& [id, soldier] : StaticDB::GetSoldierInfos()) {
        if (!soldier.Show || !GetControl(cellOf(id))) continue;
        auto* cell = Get<D_Canvas>(cellOf(id));
        cell->Image("Image", SoldierPicture(soldier));
        cell->TextId("LabelName", soldier.NameId);
        cell->Click("Image", [id] { HeroNewTrainSoldierDetailFrame::m_pThis->Show(id, false, true); });
        cell->Click("ButtonSpeedUp", [this] { FinishSoldierUpgrade(this); });
    }
}

void HeroNewTrainSoldierFrame::_initData() {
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
    for (const auto& [id, soldier] : StaticDB::GetSoldierInfos())
        if (soldier.Show && GetControl(cellOf(id))) _fillSoldier(*Get<D_Canvas>(cellOf(id)), soldier);
    _updateSecond(0);
}

void HeroNewTrainSoldierFrame::_fillSoldier(D_Canvas& cell, const T_SoldierInfo& soldier) {
    constexpr u16 Unlocked = 20;
    const int level = GetMainPlayer()->GetSoldierLevel(soldier.Id);
    const bool isUpgraded = upgraded() == soldier.Id;
    const SoldierDepend* missing = my<Player_Soldier>()->CheckSoldierDepend(&soldier);
    cell.Visible({{"LabelLv", !missing && !isUpgraded},
                  {"CanvasLevelUp", isUpgraded},
                  {"ButtonSpeedUp", isUpgraded},
                  {"CanvasArrow", missing}});
    cell.TextId("LabelLv", Phrase::ShortLevel, level);
    cell.TextId("CanvasLevelUp.Label1", Phrase::ShortLevel, level);
    cell.TextId("CanvasLevelUp.Label2", Phrase::ShortLevel, level + 1);
    cell.Grey("Image", missing);
    if (!missing) {
        if (m_locked.erase(soldier.Id)) cell.Get("Image")->PlayUIEffect(Unlocked);
        return;
    }
    m_locked.insert(soldier.Id);
    const T_SoldierInfo* needed = StaticDB::GetSoldierInfo(u16(missing->id));
    if (needed) cell.Image("CanvasArrow.Image", SoldierPicture(*needed));
    cell.TextId("CanvasArrow.Label", Phrase::ShortLevel, missing->level);
}

void HeroNewTrainSoldierFrame::_updateSecond(float) {
    if (IsShow() && upgraded() >= 0 && GetControl(cellOf(upgraded())))
        ShowSoldierUpgrade(*Get<D_Canvas>(cellOf(upgraded())), "ButtonSpeedUp.LabelCD", "ButtonSpeedUp.LabelCost");
}
