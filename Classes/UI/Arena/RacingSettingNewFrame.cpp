/*
 * Edits two line-ups in one window, whose tabs share the base form's selection; m_defends tells
 * which of them is being edited. Both live in the local user data, the attackers as firstLineup
 * and the defenders as secondLineup. A change of tab and the battle button save the selection
 * first. Closing compares the stored attackers with those at the opening, may copy them to the
 * defenders, and asks for the arena's data again.
 */
#include "Classes/UI/Arena/RacingSettingNewFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Alert1Frame.h"
#include "Classes/UI/Common/Tabs.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Tabs = "CanvasTabs", *Places = "#ButtonBattle";

static LocalData_Racing& stored() { return UserLocalData::s_pInstance->GetRacingHeroInfo(); }

// Callers change the line-ups through stored() first; this marks them as changed and then flushes
// them.
static void store() {
    UserLocalData::s_pInstance->bChanged[ULD_RACING] = true;
    UserLocalData::s_pInstance->FlushData(ULD_RACING);
}

void RacingSettingNewFrame::_initUI() {
    _bindTabClick(Tabs, &RacingSettingNewFrame::_chooseTab);
    Visible({{"CanvasTabs.Tab3", false}, {"#CanvasLeft.CanvasProtector", false}, {"#CanvasLeft.CanvasNobility", true}});
}

void RacingSettingNewFrame::_setText() {
    constexpr int Attack = 34323, Defence = 44001, ToTheirPlaces = 34523;
    TextId("CanvasTabs.Tab1.CanvasTabTitle.Label", Attack);
    TextId("CanvasTabs.Tab2.CanvasTabTitle.Label", Defence);
    _setButtonBattleText(ToTheirPlaces);
}

void RacingSettingNewFrame::_beginData() {
    auto* tabs = Get<D_Canvas>(Tabs);
    _doActionAsTabUI(tabs, TabAt(tabs, 0), false, {});
    m_defends = false;
    // Loaded before the attackers are copied, so that Close compares against what was stored and
    // not against older data in memory.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    m_attackers = stored().firstLineup;
    HeroTeamSettingBaseForm::_beginData();
}

void RacingSettingNewFrame::_refresh(bool keepOffset) {
    HeroTeamSettingBaseForm::_refresh(keepOffset);
    if (!IsShow()) return;
    Visible(Places, m_defends);
    _placeAuto();
}

// The window shows no protector, but the player's nobility, which strengthens all his heroes.
void RacingSettingNewFrame::_refreshCanvasProtector(const std::vector<Hero*>&) {
    const T_NobilityInfo* rank = GetMainPlayer()->GetNobilibyInfo();
    if (!rank) return;
    Image("#CanvasLeft.CanvasNobility.Image", rank->Icon);
    Image("#CanvasLeft.CanvasNobility.ImageLv", rank->Icon1);
}

void RacingSettingNewFrame::_prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) {
    const std::vector<i32>& kept = m_defends ? stored().secondLineup : stored().firstLineup;
    // The stored line-up is handed over only while the form isn't initialized; later calls pass
    // null.
    _prepareDatas(heroes, m_initialized ? nullptr : &kept);
}

void RacingSettingNewFrame::_chooseTab(D_Control* tab) {
    // Must come before m_defends changes, because _saveHeroes chooses its target by it. Otherwise
    // the attackers would be written over the defenders.
    _saveHeroes();
    m_defends = tab->getTag();
    _pickAnew();
}

void RacingSettingNewFrame::_saveHeroes() {
    if (!_isSelectedChanged()) return;
    std::vector<i32>& heroes = m_defends ? stored().secondLineup : stored().firstLineup;
    heroes.clear();
    for (const auto& [id, hero] : m_chosen) heroes.push_back(i32(id));
    // The saved selection becomes the new basis for telling whether anything has changed.
    m_before = m_chosen;
    store();
}

void RacingSettingNewFrame::_onClickButtonBattle(D_Control*) {
    if (!my<Player_Wealth>()->CheckName() || Refuse(m_chosen.empty(), Phrase::ChooseHeroes)) return;
    // Saved before closing, since Close looks at the stored attackers to see whether they have
    // changed.
    _saveHeroes();
    Close(true);
    GameLogic::m_pThis->SetGameState(State_RacingFromSettings);
}

// Until the player chooses defenders, the first attackers also defend.
void RacingSettingNewFrame::Close(bool animated) {
    constexpr int DefendAsWell = 38048, UntilChanged = 38049;
    // Read before the base class closes, which may alter both values.
    const bool closes = IsShow() && !m_closing;  // the arena closes it again while it shrinks
    HeroTeamSettingBaseForm::Close(animated);
    if (!closes) return;
    if (stored().firstLineup != m_attackers) {
        const bool isTaught = StepManager::m_pThis->GetCurrent() == Guide_Racing;
        // With attackers 3 and 7 and no defenders, 3 and 7 are stored as defenders too. Existing
        // defenders stay as they are, and during the guide nothing is copied or announced.
        if (!stored().firstLineup.empty() && stored().secondLineup.empty() && !isTaught) {
            stored().secondLineup = stored().firstLineup;
            store();
            Alert1Frame::m_pThis->Show("", DefendAsWell, UntilChanged, {}, true);
        }
        ShowMsg(Phrase::Saved);
    }
    // Asked for even if the line-up hasn't changed, provided that the ladder is open.
    if (my<Player_Racing>()->CheckRacingTime(true)) RequestRacingInfo(Racing_Show);
}
