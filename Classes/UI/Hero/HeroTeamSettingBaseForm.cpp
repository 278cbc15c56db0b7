/*
 * Lets the player pick heroes by tapping them in one list and take them back by tapping them in
 * another. The state behind both lists is m_chosen, a map from hero id to hero: taps and the
 * automatic choice change it first and redraw afterwards. Redrawing the chosen list runs the
 * mode's _prepareListBoxSelectedDatas, and heroes left out there are dropped from m_chosen too.
 * m_before holds the choice to compare with. A mode has to set m_places, m_onePerMark and
 * m_compares before _beginData, which lays out the lists and reads the stored choice.
 */
#include "Classes/UI/Hero/HeroTeamSettingBaseForm.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Selected = "#ListBoxSelected", *FewSelected = "#ListBoxSelectedS";
constexpr int Few = 6;  // places

static bool canFight(const Hero* hero) { return hero && hero->IsFreeToFight(); }

void HeroTeamSettingBaseForm::_beginUI() {
    FormBase2::_beginUI();
    Click("#ButtonBattle", &HeroTeamSettingBaseForm::_onClickButtonBattle);
    Click("#CanvasLeft.ButtonAuto", &HeroTeamSettingBaseForm::_auto);
    Click("#CanvasListBox.ButtonOpen", [this] { HeroNewPreferenceFrame::m_pThis->Show(int(m_group), true); });
    Click("#CanvasTeamName", [this] { _openMenu(true); });
    Click("CanvasMenu", [this] { _openMenu(false); });
    m_heroes.OnClick(this, &HeroTeamSettingBaseForm::_clickHero);
    m_heroes.OnUpdate(this, &HeroTeamSettingBaseForm::_updateHero);
    m_heroes.Bind(this, "#ListBoxHeroes", &FillHeroToChoose);
    m_heroes.GetListBox()->SetUseLazyMode(true);
    // A layout may lack either list, so a missing one is skipped here; _selectedList and
    // _placeSelected later ask GetListBox() which of them there are.
    for (auto [list, path] : {std::pair(&m_selected, Selected), std::pair(&m_fewSelected, FewSelected)}) {
        if (!GetControl(path)) continue;
        list->OnClick(this, &HeroTeamSettingBaseForm::_clickSelected);
        list->Bind(this, path, &HeroTeamSettingBaseForm::_fillSelected);
    }
    m_menu.OnClick(this, &HeroTeamSettingBaseForm::_clickGroup);
    m_menu.Bind(this, "#ListBoxMenu", &HeroTeamSettingBaseForm::_fillGroup);
    // _openMenu highlights the present group. A tap on it has to reach _clickGroup as well,
    // because that closes the menu through _refreshListBoxHeroes.
    m_menu.SetIgnoreHighlightedClick(false);
}

void HeroTeamSettingBaseForm::_beginData() {
    FormBase2::_beginData();
    m_group = 0;
    _placeSelected();
    _pickAnew();
    // Without comparing, _refreshListBoxSelected leaves this button alone, so a grey state from an
    // earlier comparing mode has to be undone here.
    if (!m_compares) Enable("#ButtonBattle");
}

// While m_initialized is false, the mode may read its stored ids, and _refreshListBoxSelected
// copies the result to m_before. The flag therefore has to change only after the refresh.
void HeroTeamSettingBaseForm::_pickAnew() {
    m_initialized = false;
    m_chosen.clear();
    m_before.clear();
    _refresh(false);
    m_initialized = true;
}

// Heroes may have changed while another window lay above, so both lists are rebuilt, and chosen
// heroes who can't fight any more drop out.
bool HeroTeamSettingBaseForm::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (_isTop()) _refresh(true);
    return rises;
}

void HeroTeamSettingBaseForm::_closeClickEvt(D_Control* control) {
    constexpr int Unsaved = 34250;
    // A comparing mode saves by its button only: closing with a changed choice asks first, and
    // agreeing closes without _saveHeroes. Other modes save silently on closing.
    if (m_compares && _isSelectedChanged()) {
        PlayClickSound();
        return AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Unsaved, [this] { Close(true); });
    }
    _saveHeroes();
    FormBase2::_closeClickEvt(control);
}

bool HeroTeamSettingBaseForm::KeyBackClick() {
    if (StepManager::m_pThis->IsGuide()) return false;
    _closeClickEvt(nullptr);
    return true;
}

// ---- the choice

void HeroTeamSettingBaseForm::_refresh(bool keepOffset) {
    if (!IsShow()) return;
    _refreshListBoxSelected(keepOffset);
    _refreshListBoxHeroes(keepOffset);
}

// Adds the heroes of `ids` to m_chosen, skipping ids the player has no hero for, then lists those
// who may go. The map runs by rising id, so if heroes 7 and 9 share a mark and m_onePerMark is
// set, 7 stays. canFight comes first, so that an unfit hero doesn't use up his mark.
void HeroTeamSettingBaseForm::_prepareDatas(std::vector<Hero*>& heroes, const std::vector<i32>* ids) {
    if (ids)
        for (i32 id : *ids)
            if (Hero* hero = GetMainPlayer()->GetHeroById(id)) m_chosen[u32(id)] = hero;
    std::set<u16> marks;
    for (const auto& [id, hero] : m_chosen)
        if (canFight(hero) && (marks.insert(hero->info->Mark).second || !m_onePerMark)) heroes.push_back(hero);
}

void HeroTeamSettingBaseForm::_refreshListBoxSelected(bool keepOffset) {
    constexpr int Count = 34864;
    if (!IsShow()) return;
    std::vector<Hero*> heroes;
    _prepareListBoxSelectedDatas(heroes);
    // Equal sizes mean equal heroes only as long as the mode returns a part of m_chosen without
    // repeats, as _prepareDatas does.
    if (m_chosen.size() != heroes.size()) {
        m_chosen.clear();
        for (Hero* hero : heroes) m_chosen[u32(hero->id)] = hero;
    }
    // Taken after the clearing above: if one of five stored heroes is gone, m_before holds four,
    // and the window doesn't count as changed.
    if (!m_initialized) m_before = m_chosen;
    Enable("#CanvasLeft.ButtonAuto", int(m_chosen.size()) < m_places);
    if (m_compares) Enable("#ButtonBattle", _isSelectedChanged());
    TextId("#LabelCount", Count, heroes.size(), m_places);
    std::ranges::stable_sort(heroes, SortHero);
    // Has to run before the null entries are appended below, so that GetProtector gets heroes
    // only.
    _refreshCanvasProtector(heroes);
    // Free places are null entries: 4 heroes for 6 places give 6 cells, the last 2 empty. The
    // maximum keeps resize from cutting off heroes if there are more than places.
    heroes.resize(std::max(heroes.size(), size_t(m_places)));
    _selectedList().BindItemDatas(heroes, keepOffset);
}

// With both lists in the layout, 6 places use the small one and 10 the large one. If only one
// exists, it serves for either number.
D_ListBox_Binder<Hero*>& HeroTeamSettingBaseForm::_selectedList() {
    const bool isFew = m_places <= Few || !m_selected.GetListBox();
    return isFew && m_fewSelected.GetListBox() ? m_fewSelected : m_selected;
}

// A layout may have a list for few places beside the one for many, and say how large that one is.
void HeroTeamSettingBaseForm::_placeSelected() {
    constexpr int Medium = 10;
    D_ListBox *many = m_selected.GetListBox(), *few = m_fewSelected.GetListBox();
    if (few) few->setVisible(&_selectedList() == &m_fewSelected);
    if (!many) return;
    many->setVisible(&_selectedList() == &m_selected);
    // 10 places take the medium area, 15 the large one. Without such an area in the layout, the
    // list keeps its own position and size.
    D_Control* room = GetControl(m_places > Medium ? "#CanvasLeft.CanvasSizeL" : "#CanvasLeft.CanvasSizeM");
    if (!room || m_places <= Few) return;
    many->setPosition(room->getPosition());
    many->setContentSize(room->getContentSize());
}

// In a layout that has both buttons side by side, each stands as far from its own edge; alone it stands in the middle.
void HeroTeamSettingBaseForm::_placeAuto() {
    D_Control *filling = Get("#CanvasLeft.ButtonAuto"), *battle = Get("#ButtonBattle");
    // In a canvas 400 wide with a button 100 wide, room is 300: a battle button at 40 puts this
    // one at 260, and a hidden one puts it at 150. The battle button's visibility must be settled
    // before the call.
    const float room = float(filling->GetCanvas()->_width() - filling->_width());
    filling->setPositionX(battle->isVisible() ? room - battle->getPositionX() : room / 2);
}

void HeroTeamSettingBaseForm::_refreshCanvasProtector(const std::vector<Hero*>& heroes) {
    auto* canvas = Get<D_Canvas>("#CanvasLeft.CanvasProtector");
    const CampProtector protector =
        Player_Camp::IsCampProtectorActive() ? Player_Camp::GetProtector(heroes) : CampProtector{};
    canvas->Visible({{"ImageIcon", protector.level}, {"Label", protector.level}});
    if (!protector.level) return;
    canvas->Image("ImageIcon", protector.picture);
    canvas->TextId("Label", Phrase::ShortLevel, protector.level);
}

// Compares whole maps, so the order of taps doesn't matter, and taking a change back makes the
// choice unchanged again.
bool HeroTeamSettingBaseForm::_isSelectedChanged() { return m_chosen != m_before; }

void HeroTeamSettingBaseForm::_fillSelected(D_Canvas& cell, Hero* hero) {
    cell.Visible({{"HeroNewCanvas", hero}, {"CanvasEmpty", !hero}});
    cell.SetZoomEnable(hero);
    if (hero) cell.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(hero);
}

bool HeroTeamSettingBaseForm::_clickSelected(Hero* hero) {
    if (!hero) return false;
    PlayClickSound();
    m_chosen.erase(u32(hero->id));
    const auto& heroes = m_heroes.GetItems();
    // Only this hero's cell is redrawn, after the erase, since _updateHero reads m_chosen.
    m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(int(std::ranges::find(heroes, hero) - heroes.begin())));
    _refreshListBoxSelected(true);
    return false;
}

// ---- the heroes

void HeroTeamSettingBaseForm::_refreshListBoxHeroes(bool keepOffset) {
    if (!IsShow()) return;
    _openMenu(false);
    if (m_group > GetMainPlayer()->GetPreferList().size()) m_group = 0;  // the group was deleted
    std::vector<Hero*> heroes;
    // Groups count from 1 here but from 0 in the player's data: group 3 is index 2. A group keeps
    // its own order, while the full list is sorted. `heroes` is a copy, so the filter below
    // doesn't touch the group itself.
    if (m_group) {
        if (const PreferData* group = GetMainPlayer()->GetPreferDataByIndex(int(m_group) - 1)) heroes = group->heroes;
    } else {
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) heroes.push_back(hero);
        std::ranges::stable_sort(heroes, SortHero);
    }
    std::erase_if(heroes, [this](Hero* hero) { return !canFight(hero) || !_isValidHero(hero); });
    Text("#CanvasTeamName.LabelName", _groupName(m_group));
    Visible("#CanvasListBox.CanvasNotItems", heroes.empty());
    m_heroes.BindItemDatas(heroes, keepOffset);
}

void HeroTeamSettingBaseForm::_updateHero(D_Canvas& cell, Hero* hero, int index) {
    // Grey is cleared before the mode is asked, since its override may set it. If that returns
    // true, the mark of a chosen hero is left to the override too.
    cell.SetGray(false);
    if (!_onModifyListBoxHeroesEx(cell, hero, index)) cell.Visible("Image", m_chosen.contains(u32(hero->id)));
}

bool HeroTeamSettingBaseForm::_hasMark(u16 mark) const {
    return std::ranges::any_of(m_chosen, [&](const auto& entry) { return entry.second->info->Mark == mark; });
}

bool HeroTeamSettingBaseForm::_clickHero(D_Canvas& cell, Hero* hero, int index) {
    PlayClickSound();
    if (_onClickListBoxHeroesEx(cell, hero, index)) return false;
    // erase returns 0 if the hero wasn't chosen, and only then do the limits matter; taking a hero
    // back is possible even with a full team. The mark is checked before the room, so a second
    // form of a chosen hero gets SameHero even when no place is free.
    if (!m_chosen.erase(u32(hero->id))) {
        if (m_onePerMark && _hasMark(hero->info->Mark)) return ShowMsg(Phrase::SameHero), false;
        if (int(m_chosen.size()) >= m_places) return ShowMsg(Phrase::NoRoomForMore), false;
        m_chosen[u32(hero->id)] = hero;
    }
    _updateHero(cell, hero, index);
    _refreshListBoxSelected(true);
    return false;
}

// Chooses the first heroes of the list that fit.
void HeroTeamSettingBaseForm::_auto() {
    // Goes through the list as shown, so the present group limits the choice. Heroes already
    // chosen stay: with 4 of 6 places taken, at most 2 are added. _hasMark sees those added in
    // this loop, so two forms of one hero don't both get in.
    for (Hero* hero : m_heroes.GetItems()) {
        if (int(m_chosen.size()) >= m_places) break;
        if (m_chosen.contains(u32(hero->id)) || (m_onePerMark && _hasMark(hero->info->Mark)) || !_isFree(hero))
            continue;
        m_chosen[u32(hero->id)] = hero;
    }
    _refresh(true);
}

// ---- the player's groups

std::string HeroTeamSettingBaseForm::_groupName(u32 group) {
    constexpr int AllHeroes = 2441;
    return group ? GetMainPlayer()->GetPreferNameByIndex(int(group) - 1) : std::string(GetTextInfo(AllHeroes));
}

void HeroTeamSettingBaseForm::_openMenu(bool open) {
    Visible("CanvasMenu", open);
    Get("CanvasMain")->SetEnabled(!open);
    Get("#CanvasTeamName.ImageDown")->setRotationX(open ? 180 : 0);
    if (!open) return;
    // One entry more than there are groups, for all heroes: 3 groups give 0, 1, 2, 3. An entry's
    // index thus equals its group number, which lets m_group serve as the cell index below.
    std::vector<u8> groups(GetMainPlayer()->GetPreferList().size() + 1);
    std::ranges::generate(groups, [group = u8(0)]() mutable { return group++; });
    m_menu.BindItemDatas(groups);
    m_menu.HighlightItemCell(int(m_group));
    m_menu.GetListBox()->AdjustViewAtIndex(int(m_group));
}

void HeroTeamSettingBaseForm::_fillGroup(D_Canvas& cell, u8 group) { cell.Text("LabelName", _groupName(group)); }

// Changes only what the list offers; heroes chosen from another group stay in m_chosen. The
// refresh also closes the menu.
bool HeroTeamSettingBaseForm::_clickGroup(u8 group) {
    PlayClickSound();
    m_group = group;
    _refreshListBoxHeroes(false);
    return true;
}
