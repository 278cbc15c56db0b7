/*
 * Narrows a screen's heroes to one group, picked from a menu that a button opens and closes. A
 * chosen row stores its group number in m_group and runs the screen's callback, which can then ask
 * GetHeroes for the new list. GetHeroes also writes the group's name on the button, so the label
 * is only as fresh as the last call. Bind must come first, because opening, closing and filling
 * all go through m_screen.
 */
#include "Classes/UI/Hero/HeroGroupMenu.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "uitoolkit/RowCells.h"

constexpr const char* Menu = "CanvasMenu";
constexpr u8 Setup = 255;  // not a group: the row that leads to where groups are made

void HeroGroupMenu::Bind(BaseFrame* screen, const std::string& button, const std::string& list,
                         std::function<void()> changed) {
    m_screen = screen;
    m_button = button;
    // Without a CanvasMenu, the menu is the list's parent: "#TeamMenu.List" gives "#TeamMenu", and
    // a path with no dot stands for itself.
    m_menu = screen->GetControl(Menu) ? Menu : list.substr(0, list.rfind('.'));
    m_changed = std::move(changed);
    for (const char* part : {"", ".UpImg", ".DownImg"})
        if (screen->GetControl(button + part))
            screen->Click(button + part, [this] { _open(!m_screen->Get(m_menu)->isVisible()); });
    if (m_menu == Menu) screen->Click(Menu, [this] { _open(false); });
    m_list.OnClick(screen, [this](BaseFrame*, u8 group) { return _choose(group); });
    m_list.Bind(screen, list, [this](BaseFrame*, D_Canvas& cell, u8 group) {
        if (D_Control* go = cell.GetControl("Go")) {
            go->setVisible(group == Setup);
            cell.Visible("Label", group != Setup);
        }
        if (group != Setup) cell.Text("Label", _nameOf(group));
        if (D_Control* mark = cell.GetControl("BkgImg")) mark->setVisible(group == m_group);
    });
    if (!list.starts_with("#PreferList")) screen->HideLeftovers({"#PreferList"});  // a menu that few screens still use
    m_list.SetIgnoreHighlightedClick(false);
}

void HeroGroupMenu::Reset() {
    m_group = 0;
    _open(false);
}

std::string HeroGroupMenu::_nameOf(u8 group) const {
    constexpr int AllHeroes = 2441;
    // Group numbers start at 1 because 0 means all heroes, while the player's groups are indexed
    // from 0.
    return group ? GetMainPlayer()->GetPreferNameByIndex(group - 1) : std::string(GetTextInfo(AllHeroes));
}

std::vector<Hero*> HeroGroupMenu::GetHeroes() {
    if (m_group && !GetMainPlayer()->GetPreferHeroSizeByIndex(m_group - 1)) m_group = 0;  // emptied or deleted group
    m_screen->Text(m_button + ".Label", _nameOf(m_group));
    std::vector<Hero*> heroes;
    if (m_group) {
        heroes = GetMainPlayer()->GetPreferDataByIndex(m_group - 1)->heroes;
    } else {
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) heroes.push_back(hero);
        std::ranges::stable_sort(heroes, SortHero);
    }
    // The vector is a copy, so dropping heroes here leaves the player's own group as it was.
    std::erase_if(heroes, [](const Hero* hero) { return !hero->IsFreeToFight(); });
    return heroes;
}

void HeroGroupMenu::OpenSetup() const { HeroNewPreferenceFrame::m_pThis->Show(m_group, true); }

void HeroGroupMenu::_open(bool open) {
    m_screen->Visible(m_menu, open);
    D_Control *up = m_screen->GetControl(m_button + ".UpImg"), *down = m_screen->GetControl(m_button + ".DownImg");
    if (up) up->setVisible(!open || !down);  // the arrow turns round, if the layout has both
    if (down) down->setVisible(open);
    if (!open) return;
    // The rows are built anew at each opening, so new and deleted groups show up. With three
    // groups they are 0, 1, 2, 3, then 255 if the row template has a "Go" control.
    std::vector<u8> groups(GetMainPlayer()->GetPreferList().size() + 1);
    std::ranges::generate(groups, [group = u8(0)]() mutable { return group++; });
    const std::vector<D_Canvas*> cells = CellsOf(m_list.GetListBox()->GetTemplate());
    if (!cells.empty() && cells.front()->GetControl("Go")) groups.push_back(Setup);
    m_list.BindItemDatas(groups);
    m_list.HighlightItemCell(m_group);
}

bool HeroGroupMenu::_choose(u8 group) {
    PlayClickSound();
    _open(false);
    // Has to be tested before the lookup below, which would take 255 for a group at index 254.
    if (group == Setup) return HeroNewPreferenceFrame::m_pThis->Show(0, true), false;
    if (group && !GetMainPlayer()->GetPreferHeroSizeByIndex(group - 1)) {
        AlertFrame::m_pThis->Show(Alert_NoPreference, {group}, m_screen);
        return false;
    }
    // Stored before the callback runs, because GetHeroes reads it there.
    m_group = group;
    m_changed();
    return true;
}
