/*
 * Lets the player put together the heroes for a Holy Fire attack and starts it. Show keeps the
 * target, and _beginData creates temporary hero objects for the lent heroes before the base class
 * sets up the player's own. The stored line-up is then split into own heroes, which the base class
 * keeps in m_chosen, and one lent hero, kept in m_ally. The battle button stores both together
 * again, closes the form and attacks. Close destroys the temporary heroes, so no list may hold
 * them afterwards.
 */
#include "Classes/UI/HolyFire/HolyFireNewFormationForm.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/HolyFire/BorrowedHeroes.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Tabs.h"
#include "localdata/UserLocalData.h"

constexpr const char *Tabs = "#CanvasTabs", *Ally = "#CanvasAlly", *AllyHead = "#CanvasAlly.Canvas.HeroNewCanvas";

static Player_HolyFire* fire() { return Player_HolyFire::m_pThis; }
static LocalData_HolyFire& stored() { return UserLocalData::s_pInstance->GetHolyFrieInfo(); }

// The base class's Show is private in this class, so callers have to name a target. It is kept
// until the battle button uses it.
void HolyFireNewFormationForm::Show(i64 target, bool animated) {
    m_target = target;
    HeroTeamSettingBaseForm::Show(animated);
}

void HolyFireNewFormationForm::_initUI() {
    _bindTabClick(Tabs, &HolyFireNewFormationForm::_onClickTab);
    _setButtonBattleText(Phrase::Challenge);
    Click("#CanvasAlly.ButtonDetail", &HolyFireNewFormationForm::_showDetail);
    // A click on the lent hero in the line-up takes him out again, as 0 stands for nobody.
    Click("#CanvasAlly.Canvas", [this] { _chooseAlly(0); });
    m_allies.OnClick(this, &HolyFireNewFormationForm::_clickAlly);
    m_allies.Bind(this, "#ListBoxAlly", &HolyFireNewFormationForm::_fillAlly);
}

void HolyFireNewFormationForm::_beginData() {
    // The reset comes before the base class's start, because reading the stored line-up may set
    // m_ally again.
    m_ally = 0;
    auto* tabs = Get<D_Canvas>(Tabs);
    _doActionAsTabUI(tabs, TabAt(tabs, 0), false, {});
    // Brings the two lists in line with the first tab, which was just marked as chosen.
    Visible({{"#CanvasListBox", true}, {"#CanvasListBoxAlly", false}});
    // The lent heroes must exist before the stored line-up is read: _canAllyFight looks them up in
    // m_allyHeroes, and a stored one who isn't found there is dropped.
    _initAllyHeroes();
    HeroTeamSettingBaseForm::_beginData();
    Listen(HolyFireHeroesChanged, [this] { _refresh(false); });
}

void HolyFireNewFormationForm::Close(bool animated) {
    // Has to be read before the base class closes the form. It keeps the clean-up below from
    // running for a form that wasn't open.
    const bool wasShown = IsShow();
    HeroTeamSettingBaseForm::Close(animated);
    if (!wasShown) return;
    // The list holds plain pointers to the lent heroes, so it is emptied before they are
    // destroyed.
    m_allies.BindItemDatas({});
    _clearAllyHeroes();
}

void HolyFireNewFormationForm::_onClickTab(D_Control* tab) {
    // The tag of the tab with the player's own heroes; any other tag shows the lent ones.
    constexpr int Own = 1;
    Visible({{"#CanvasListBox", tab->getTag() == Own}, {"#CanvasListBoxAlly", tab->getTag() != Own}});
}

void HolyFireNewFormationForm::_refresh(bool keepOffset) {
    if (!IsShow()) return;
    HeroTeamSettingBaseForm::_refresh(keepOffset);
    _refreshListBoxAlly();
    _refreshCanvasAlly();
}

// ---- the player's own heroes

bool HolyFireNewFormationForm::_isValidHero(Hero* hero) {
    // Being invalid is not the same as not being free. A hero who isn't free appears grey and
    // answers a click with a message; both kinds are taken out of the line-up when it is prepared.
    return !fire()->IsAllyHero(hero->id) && !fire()->IsDefHero(hero->id);
}

bool HolyFireNewFormationForm::_isFree(Hero* hero) { return fire()->IsCanAtk(hero->id); }

bool HolyFireNewFormationForm::_onModifyListBoxHeroesEx(D_Canvas& cell, Hero* hero, int) {
    cell.SetGray(!_isFree(hero));
    return false;
}

bool HolyFireNewFormationForm::_onClickListBoxHeroesEx(D_Canvas&, Hero* hero, int) {
    constexpr int HasFought = 44209;
    // The result is true when the hero was refused.
    return Refuse(!_isFree(hero), HasFought);
}

// A stored line-up only counts in the stage for which it was chosen.
void HolyFireNewFormationForm::_prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) {
    // Filled on the first preparation only. Later ones pass no list, so the stored line-up doesn't
    // override what the player has chosen since.
    std::vector<i32> kept;
    if (!m_initialized) {
        UserLocalData::s_pInstance->LoadUserLocalData(ULD_HOLY_FIRE_FIRST_TEAM);
        // Example: a line-up stored under number 3 is emptied if lineUpKey is now 4, and the form
        // starts with nobody chosen.
        if (u32(stored().number) != fire()->GetInfo().lineUpKey) stored() = {};
        // Own and lent heroes share one stored list and are told apart by their ids. From 12, 57
        // and 30, with 57 borrowed, kept becomes 12 and 30, and m_ally 57. If there were several
        // borrowed ids, the last would count.
        for (i32 id : stored().heroIds) {
            if (!IsBorrowedHero(u32(id)))
                kept.push_back(id);
            else
                m_ally = u32(id);
        }
    }
    // Checked on every preparation, as a lent hero can become unable to fight while the form is
    // open.
    if (!_canAllyFight(m_ally)) m_ally = 0;
    _prepareDatas(heroes, m_initialized ? nullptr : &kept);
    std::erase_if(heroes, [this](Hero* hero) { return !_isFree(hero) || !_isValidHero(hero); });
}

// The attack sends the stored line-up, so heroes who can't fight any more have to be removed there, too.
void HolyFireNewFormationForm::_saveHeroes() {
    LocalData_HolyFire team{i32(fire()->GetInfo().lineUpKey), {}};
    for (const auto& [id, hero] : m_chosen) team.heroIds.push_back(i32(id));
    if (m_ally) team.heroIds.push_back(i32(m_ally));
    // Nothing is written if the line-up is unchanged, or if it is empty and the stored one is too.
    // An emptied line-up does replace a stored one that still has heroes.
    if (team.heroIds.empty() ? stored().heroIds.empty() : team == stored()) return;
    stored() = std::move(team);
    UserLocalData::s_pInstance->bChanged[ULD_HOLY_FIRE_FIRST_TEAM] = true;
    UserLocalData::s_pInstance->FlushData(ULD_HOLY_FIRE_FIRST_TEAM);
}

void HolyFireNewFormationForm::_onClickButtonBattle(D_Control*) {
    constexpr int Nobody = 36284;
    const E_HolyFireStage stage = fire()->GetStage();
    // A lent hero can't go alone, because m_chosen doesn't contain him. Outside the two attack
    // stages, the click ends without a message.
    if (Refuse(m_chosen.empty(), Nobody) || (stage != HolyFire_Climb && stage != HolyFire_Plunder)) return;
    if (Refuse(!fire()->GetInfo().attacks, Phrase::NoEntries)) return;
    // Saving must come before the attack, which reads the stored line-up. Closing in between is
    // possible because it leaves m_target as it is.
    _saveHeroes();
    Close(true);
    my<Player_ModeBattles>()->AttackHolyFire(m_target);
}

// ---- heroes lent by other members

bool HolyFireNewFormationForm::_canAllyFight(u32 ally) const {
    // With nobody chosen, the id 0 isn't found and the answer is no.
    return m_allyHeroes.contains(ally) && fire()->IsCanAtk(int(ally));
}

void HolyFireNewFormationForm::_initAllyHeroes() {
    _clearAllyHeroes();
    // An id that comes twice is created once; a second object would replace the first in the map,
    // which could then no longer be destroyed. Heroes who can't be made are left out, so the map
    // holds no null pointers.
    for (const FlameAssistHero& ally : fire()->GetAllies())
        if (Hero* hero = m_allyHeroes.contains(ally.id) ? nullptr : MakeHero(ally)) m_allyHeroes[ally.id] = hero;
}

void HolyFireNewFormationForm::_clearAllyHeroes() {
    for (const auto& [id, hero] : m_allyHeroes) GameObjectManager::m_pThis->DestoryObject(hero);
    m_allyHeroes.clear();
}

void HolyFireNewFormationForm::_refreshListBoxAlly() {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : m_allyHeroes) heroes.push_back(hero);
    // The map yields the heroes by rising id, and the stable sort keeps that order among equals.
    std::ranges::stable_sort(heroes, SortHero);
    Visible("#CanvasListBoxAlly.CanvasNotItems", heroes.empty());
    m_allies.BindItemDatas(heroes, true);
}

void HolyFireNewFormationForm::_fillAlly(D_Canvas& cell, Hero* hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero);
    head->ShowTalent(true);
    head->ShowCamp(true);
    head->SetGray(!_canAllyFight(u32(hero->id)));
    if (D_Control* mark = cell.GetControl("CanvasSelected")) mark->setVisible(u32(hero->id) == m_ally);
}

bool HolyFireNewFormationForm::_clickAlly(Hero* hero) {
    constexpr int Spent = 36285, SpentToday = 36286;
    PlayClickSound();
    const u32 id = u32(hero->id);
    // A second click on the chosen hero removes him. A spent hero gets a different message in the
    // climbing stage than in the others.
    if (!Refuse(!_canAllyFight(id), fire()->GetStage() == HolyFire_Climb ? Spent : SpentToday))
        _chooseAlly(id == m_ally ? 0 : id);
    return false;
}

// Changes the lent hero and redraws both places that show him: the mark in the list and the head
// in the line-up.
void HolyFireNewFormationForm::_chooseAlly(u32 ally) {
    m_ally = ally;
    _refreshListBoxAlly();
    _refreshCanvasAlly();
}

void HolyFireNewFormationForm::_refreshCanvasAlly() {
    const auto ally = m_allyHeroes.find(m_ally);
    const bool isChosen = ally != m_allyHeroes.end();
    Visible({{Ally, isChosen}, {"#CanvasAllyEmpty", !isChosen}});
    if (isChosen) Get<D_HeroNewCanvas>(AllyHead)->SetHero(ally->second);
}

void HolyFireNewFormationForm::_showDetail() {
    if (!m_ally) return;
    const MSG_BATTLE_HERO_INFO* known = fire()->GetAssistHeroInfoById(int(m_ally));
    // If the hero's details aren't known yet, this click just requests them and opens nothing.
    if (!known) return RequsetFlameInfoNew(Flame_Ally, fire()->GetInfo().difficulty, int(m_ally));
    ChatHeroInfoFrame::m_pThis->Show(*known);
    ChatHeroInfoFrame::m_pThis->SetImageAllyVisible(true);
}
