/*
 * Edits the player's groups of heroes: the slots show the selected group, the list offers the free
 * heroes who match the filter, and the menu switches groups. The groups live in the player's data,
 * and _group() fetches the selected one each time. A tap on a hero changes them there, redraws
 * what it touches and calls _saveHeroPreferences, which writes to the local data only if something
 * differs. _doClose compares the outcome with m_before, taken at the opening, and announces a
 * change.
 */
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/PreferAlertFrame.h"
#include "Classes/UI/Hero/ManualHeroListFilterFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_ListBox.h"

constexpr size_t MostHeroes = 15, MostGroups = 20;

void HeroNewPreferenceFrame::_initUI() {
    Click("CanvasMain.CanvasListBox.ButtonFilter",
          [this] { ManualHeroListFilterFrame::m_pThis->Show(!m_filter, true); });
    Click("CanvasMain.CanvasListBox.ButtonFilterClear", [this] { _takeFilter(0); });
    Click("CanvasMain.ButtonRename", &HeroNewPreferenceFrame::_rename);
    Click("CanvasMain.ButtonDelete", &HeroNewPreferenceFrame::_delete);
    Click("#CanvasTeamName", [this] { _openMenu(true); });
    Click("CanvasMenu", [this] { _openMenu(false); });
    m_heroes.OnClick(this, &HeroNewPreferenceFrame::_clickHero);
    // _updateHero sets only the mark of membership, so a tap can renew one cell without filling it
    // from scratch.
    m_heroes.OnUpdate(this, &HeroNewPreferenceFrame::_updateHero);
    m_heroes.Bind(this, "#CanvasHeroes.ListBox", &FillHeroToChoose);
    m_heroes.SetIgnoreHighlightedClick(false);
    if (D_ListBox* list = m_heroes.GetListBox()) list->SetUseLazyMode(true);
    m_slots.OnClick(this, &HeroNewPreferenceFrame::_clickSlot);
    m_slots.Bind(this, "CanvasMain.CanvasChoose.ListBox", &HeroNewPreferenceFrame::_fillSlot);
    m_menu.OnClick(this, &HeroNewPreferenceFrame::_clickMenu);
    m_menu.Bind(this, "CanvasMenu.Canvas.ListBoxMenu", &HeroNewPreferenceFrame::_fillMenu);
    m_menu.SetIgnoreHighlightedClick(false);
}

void HeroNewPreferenceFrame::_initData() {
    m_filter = 0;
    // A copy, so the saves that overwrite the stored list later leave it as it was at the opening.
    m_before = UserLocalData::s_pInstance->GetHeroPreferenceInfo().list;
}

void HeroNewPreferenceFrame::Show(int group, bool animated) {
    FormBase2::Show(animated);
    if (!IsShow()) return;
    const int count = int(GetMainPlayer()->GetPreferList().size());
    // Callers count groups from 1, the player's data from 0: with 3 groups, 3 selects index 2,
    // while 0, 1 and 4 all select index 0. If there are no groups yet, _refresh adds the first.
    _select(group > 0 && group <= count ? group - 1 : 0);
    _tellChange();
}

// ---- groups

// After another login the groups are those of the new player.
PreferData* HeroNewPreferenceFrame::_group() {
    PlayerBase* player = GetMainPlayer();
    // A missing selection is repaired first, by adding a group or selecting the first one. Don't
    // keep the returned pointer across _addGroup: the groups are in a vector, which may move them
    // as it grows.
    if (!player->GetPreferSelectData()) player->GetPreferList().empty() ? _addGroup() : player->SetPreferSelect(0);
    return player->GetPreferSelectData();
}

void HeroNewPreferenceFrame::_select(int group) {
    GetMainPlayer()->SetPreferSelect(group);
    _refresh(false);
}

void HeroNewPreferenceFrame::_addGroup() {
    constexpr int Name = 122025;
    std::vector<PreferData>& groups = GetMainPlayer()->GetPreferList();
    // The right side of an assignment is evaluated first, so size() doesn't count the new group
    // yet: with 2 groups the new one gets the number 3.
    groups.emplace_back().name = FormatText(GetTextInfo(Name), {groups.size() + 1});
    GetMainPlayer()->SetPreferSelect(int(groups.size()) - 1);
}

void HeroNewPreferenceFrame::_tellChange() {
    constexpr int SomeAreGone = 2434;
    // The flag is cleared only in the alert's callback, which asks _group() again instead of
    // holding a pointer while the alert is open.
    if (_group()->changed)
        AlertSimpleFrame::m_pThis->Show(Phrase::Notice, SomeAreGone, [this] { _group()->changed = false; });
}

void HeroNewPreferenceFrame::_rename() {
    PreferAlertFrame::m_pThis->Show(Prefer_Name);
    PreferAlertFrame::m_pThis->SetCallback([this](const std::string& name) {
        // The name may arrive after this window has closed, and is then dropped.
        if (!IsShow()) return;
        GetMainPlayer()->SetPreferNameByIndex(GetMainPlayer()->GetPreferSelect(), name);
        Text("#CanvasTeamName.LabelName", _group()->name);
        _saveHeroPreferences();
    });
}

void HeroNewPreferenceFrame::_delete() {
    constexpr int Question = 2431, Delete = 2469, Deleted = 34626, Red = 3;
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Question, [this] {
        const int group = GetMainPlayer()->GetPreferSelect();
        GetMainPlayer()->RemovePreferHero(group);
        // The group before the deleted one is selected: deleting index 3 selects 2, deleting 0
        // selects 0 again. If no group is left, _refresh, called by _select, puts in a new one;
        // saving comes after that, so the new one is stored too.
        _select(std::max(group - 1, 0));
        _saveHeroPreferences();
        ShowMsg(Deleted);
    });
    AlertSimpleFrame::m_pThis->SetButtonOKTextId(Delete);
    AlertSimpleFrame::m_pThis->SetButtonOKImage(Red);
}

void HeroNewPreferenceFrame::_openMenu(bool open) {
    Visible("CanvasMenu", open);
    // The content behind the menu is disabled while the menu is open.
    Get("CanvasMain")->SetEnabled(!open);
    Get("#CanvasTeamName.ImageDown")->setRotationX(open ? 180 : 0);
    if (!open) return;
    // The menu has 20 entries, 0 to 19, however many groups there are. Those beyond the player's
    // groups offer a new one, so the menu is also what limits their number here.
    std::vector<u8> groups(MostGroups);
    std::ranges::generate(groups, [group = u8(0)]() mutable { return group++; });
    m_menu.BindItemDatas(groups);
    m_menu.HighlightItemCell(GetMainPlayer()->GetPreferSelect());
    m_menu.GetListBox()->AdjustViewAtIndex(GetMainPlayer()->GetPreferSelect());
}

void HeroNewPreferenceFrame::_fillMenu(D_Canvas& cell, u8 group) {
    constexpr int NewGroup = 60023;
    const PreferData* data = GetMainPlayer()->GetPreferDataByIndex(group);
    cell.Text("LabelName", data ? data->name : GetTextInfo(NewGroup));
    cell.Text("LabelCount", data ? FormatText("(%d/%d)", {data->heroes.size(), MostHeroes}) : "");
}

bool HeroNewPreferenceFrame::_clickMenu(u8 group) {
    PlayClickSound();
    // An entry without a group adds one at the end, wherever the entry stands: with 3 groups, a
    // tap on entry 10 creates index 3. _addGroup has selected it already, so a refresh is enough.
    if (!GetMainPlayer()->GetPreferDataByIndex(group)) {
        _addGroup();
        _refresh(false);
    } else {
        _select(group);
        _tellChange();
    }
    return true;
}

// ---- filling

void HeroNewPreferenceFrame::_refresh(bool keepOffset) {
    _openMenu(false);
    if (GetMainPlayer()->GetPreferList().empty()) _addGroup();
    Text("#CanvasTeamName.LabelName", _group()->name);
    _refreshSlots();
    _refreshHeroes(keepOffset);
}

void HeroNewPreferenceFrame::_refreshSlots() {
    constexpr int Count = 34864;
    // A copy, because it is filled up with null pointers, which stand for empty slots: 6 heroes
    // give 9 of them. The label is set before that, while size() still counts only heroes.
    // std::max keeps a group of more than 15 from being cut.
    std::vector<Hero*> heroes = _group()->heroes;
    TextId("#LabelCount", Count, heroes.size(), MostHeroes);
    heroes.resize(std::max(heroes.size(), MostHeroes));
    m_slots.BindItemDatas(heroes);
}

void HeroNewPreferenceFrame::_refreshHeroes(bool keepOffset) {
    std::vector<Hero*> heroes;
    // Members of the group stay in this list and are only marked, so that a second tap can take
    // them out.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->IsFreeToFight() && _matches(hero, {FilterGroup_Quality, FilterGroup_Camp})) heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    Visible(
        {{"#CanvasHeroes.CanvasNotItems", heroes.empty()}, {"CanvasMain.CanvasListBox.ButtonFilterClear", m_filter}});
    m_heroes.BindItemDatas(heroes, keepOffset);
}

void HeroNewPreferenceFrame::_takeFilter(u32 filter) {
    // An unchanged filter leaves the list and its scroll position alone.
    if (std::exchange(m_filter, filter) != filter) _refreshHeroes(false);
}

bool HeroNewPreferenceFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    const ManualHeroListFilterFrame* filter = ManualHeroListFilterFrame::m_pThis;
    // The value is taken only when the filter window itself has gone; when another window closes,
    // it could be left over from an earlier use.
    if (above == filter && popped == filter) _takeFilter(u32(filter->GetReturnValue()));
    return rises;
}

void HeroNewPreferenceFrame::_fillSlot(D_Canvas& cell, Hero* hero) {
    cell.Visible({{"HeroNewCanvas", hero}, {"CanvasEmpty", !hero}});
    cell.SetZoomEnable(hero);
    if (hero) cell.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(hero);
}

bool HeroNewPreferenceFrame::_clickSlot(Hero* hero) {
    if (!hero) return false;
    PlayClickSound();
    if (!GetMainPlayer()->RemovePreferenceHero(hero->id)) return false;
    const auto& heroes = m_heroes.GetItems();
    // Only this hero's cell in the other list is renewed, to take off his mark.
    m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(int(std::ranges::find(heroes, hero) - heroes.begin())));
    _refreshSlots();
    _saveHeroPreferences();
    return false;
}

bool HeroNewPreferenceFrame::_isMember(const Hero* hero) { return std::ranges::count(_group()->heroes, hero); }

void HeroNewPreferenceFrame::_updateHero(D_Canvas& cell, Hero* hero) { cell.Visible("Image", _isMember(hero)); }

bool HeroNewPreferenceFrame::_clickHero(D_Canvas& cell, Hero* hero) {
    PlayClickSound();
    // Membership is tested before the limit, so a hero can still be taken out of a full group. If
    // a hero isn't added, nothing is redrawn or saved.
    if (_isMember(hero)) {
        GetMainPlayer()->RemovePreferenceHero(hero->id);
    } else if (_group()->heroes.size() >= MostHeroes) {
        ShowMsg(Phrase::NoRoomForMore);
        return false;
    } else if (!GetMainPlayer()->AddPreferenceHero(hero->id)) {
        return false;
    }
    _updateHero(cell, hero);
    _refreshSlots();
    _saveHeroPreferences();
    return true;
}

// ---- saving the groups: at once, because the window closes when the connection is lost

static bool isSame(const HeroPreferInfo& one, const HeroPreferInfo& other) {
    // The selected flag is left out, so merely switching groups counts as no change, neither for
    // saving nor for the message at closing.
    return one.name == other.name && one.heroIds == other.heroIds;
}

void HeroNewPreferenceFrame::_doClose() {
    FormBase2::_doClose();
    _saveHeroPreferences();
    // Compared with the state at the opening, not with the last save: a hero put in and taken out
    // again brings neither message nor event.
    if (!std::ranges::equal(m_before, UserLocalData::s_pInstance->GetHeroPreferenceInfo().list, isSame)) {
        ShowMsg(Phrase::Saved);
        NC::Notify(HeroGroupsChanged);
    }
    ArenaFrame* arena = ArenaFrame::m_pThis.Shown();
    if (arena && FrameManager::m_pThis->GetTopFrame() == arena) arena->RefreshPreferList();
}

void HeroNewPreferenceFrame::_saveHeroPreferences() {
    std::vector<HeroPreferInfo> all;
    for (const PreferData& group : GetMainPlayer()->GetPreferList()) {
        HeroPreferInfo& info = all.emplace_back(false, group.name);
        for (const Hero* hero : group.heroes) info.heroIds.push_back(hero->id);
    }
    UserLocalData* local = UserLocalData::s_pInstance;
    std::vector<HeroPreferInfo>& stored = local->GetHeroPreferenceInfo().list;
    if (std::ranges::equal(stored, all, isSame)) return;
    const size_t selected = GetMainPlayer()->GetPreferSelect();
    // Marked only after the comparison, which ignores it. An index outside the list marks no
    // entry.
    if (selected < all.size()) all[selected].selected = true;
    stored = all;
    local->bChanged[ULD_HERO_PREFERENCE] = true;
    local->FlushData(ULD_HERO_PREFERENCE);
}
