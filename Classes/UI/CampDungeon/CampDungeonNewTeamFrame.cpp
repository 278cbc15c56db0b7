/*
 * Edits the three line-ups of a tower in the common hero chooser, with a tab for each. CampTeams
 * knows which line-up is current, so changing tabs means saving the old one, choosing another and
 * filling the lists anew. The tower's own window is told after each change, to keep its marks
 * right.
 */
#include "Classes/UI/CampDungeon/CampDungeonNewTeamFrame.h"

#include "Classes/Logic/CampDungeon/CampTeams.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/UI/CampDungeon/CampDungeonFrame.h"
#include "Classes/UI/Common/Tabs.h"

constexpr const char* Tabs = "CanvasTabs";

void CampDungeonNewTeamFrame::Show(E_CampTower tower, bool animated) {
    // Must be set before the base opens the window, since filling it reads the tower.
    m_tower = tower;
    HeroTeamSettingBaseForm::Show(animated);
}

void CampDungeonNewTeamFrame::_initUI() {
    constexpr int Team = 122025;
    // The tabs are silent because _chooseTeam plays the sound itself, and only if the tab really
    // changes.
    _bindTabClick(Tabs, &CampDungeonNewTeamFrame::_chooseTeam, false, {}, Audio_None);
    for (int n = 1; n <= 3; ++n) TextId(FormatText("CanvasTabs.Tab%d.CanvasTabTitle.Label", {n}), Team, n);
    Visible("#CanvasLeft.CanvasProtector");
    HideLeftovers({"#CanvasLeft.CanvasNobility"});
}

void CampDungeonNewTeamFrame::_beginData() {
    auto* tabs = Get<D_Canvas>(Tabs);
    _doActionAsTabUI(tabs, TabAt(tabs, CampTeams(m_tower).Index()), false, {});
    Visible("#ButtonBattle", false);
    HeroTeamSettingBaseForm::_beginData();
    _placeAuto();
}

void CampDungeonNewTeamFrame::_prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) {
    // Later fillings pass null, so that the stored line-up isn't read again.
    _prepareDatas(heroes, m_initialized ? nullptr : &CampTeams(m_tower).Current());
}

void CampDungeonNewTeamFrame::_refreshListBoxSelected(bool keepOffset) {
    HeroTeamSettingBaseForm::_refreshListBoxSelected(keepOffset);
    if (IsShow()) _refreshTower();
}

void CampDungeonNewTeamFrame::_refreshTower() {
    if (m_tower == CampTower_Plain)
        CampDungeonFrame::m_pThis->RefreshHeroTeamNum();
    else
        CampForbiddenAreaDungeonFrame::m_pThis->RefreshHeroTeamNum();
}

void CampDungeonNewTeamFrame::_chooseTeam(D_Control* tab) {
    const CampTeams teams(m_tower);
    if (tab->getTag() == teams.Index()) return;
    // Save takes no index and so writes to the current line-up. After Choose, these heroes would
    // land in the wrong one.
    _saveHeroes();
    PlayClickSound();
    teams.Choose(tab->getTag());
    _refreshTower();
    _pickAnew();
}

void CampDungeonNewTeamFrame::_saveHeroes() {
    if (!_isSelectedChanged()) return;
    std::vector<i32> heroes;
    for (const auto& [id, hero] : m_chosen) heroes.push_back(i32(id));
    CampTeams(m_tower).Save(std::move(heroes));
    // The saved choice becomes the base for the next comparison, so it isn't saved twice.
    m_before = m_chosen;
}
