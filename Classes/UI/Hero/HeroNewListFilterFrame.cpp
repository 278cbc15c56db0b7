/*
 * Turns the ticks in a window's check boxes and the chosen group of heroes into one number, the
 * window's return value. _findBoxes sorts the boxes into m_boxes by their tags, and m_group holds
 * the group. Both outlast a closing, so Show either resets them or takes them up again, and Close
 * packs them together. A layout without the control for groups has no menu, and m_group then stays
 * 0.
 */
#include "Classes/UI/Hero/HeroNewListFilterFrame.h"

#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ListBox.h"

constexpr int AllHeroes = 2441;

void HeroNewListFilterFrame::_initUI() {
    for (const char* button : {"#ButtonClose", "#ButtonOK"}) Click(button, [this] { Close(true); });
    Click("#ButtonReset", &HeroNewListFilterFrame::Reset);
    _findBoxes();
    if (!_hasGroups()) return;
    m_menu.OnClick(this, &HeroNewListFilterFrame::_chooseGroup);
    m_menu.Bind(this, "#ListBoxMenu", &HeroNewListFilterFrame::_fillGroup);
    m_menu.SetIgnoreHighlightedClick(false);
    Click("#CanvasTeamName", [this] { _openMenu(true); });
    Click("CanvasMenu", [this] { _openMenu(false); });
}

void HeroNewListFilterFrame::_findBoxes() {
    for (D_Canvas* group : CanvasesIn(Get<D_Canvas>("CanvasMain.CanvasFilter"))) {
        for (D_Canvas* entry : CanvasesIn(group)) {
            D_Control* box = entry->GetControl("CheckBox");
            // Tags 1 to 19 stand for places 0 to 18 in m_boxes; a box with another tag takes no
            // part in the filter.
            if (!box || box->getTag() < 1 || box->getTag() > int(m_boxes.size())) continue;
            m_boxes[box->getTag() - 1] = box;
            _bindCheckBoxClick(box, {}, false);
        }
    }
}

bool HeroNewListFilterFrame::_hasGroups() { return GetControl("#CanvasTeamName"); }

void HeroNewListFilterFrame::_initData() {
    if (_hasGroups()) _openMenu(false);
}

void HeroNewListFilterFrame::Show(bool reset, bool animated) {
    FormBase2::Show(animated);
    if (!IsShow()) return;
    if (reset)
        Reset();
    else
        _refreshMenu();
    auto* camps = Get<D_Canvas>("CanvasMain.CanvasFilter.CanvasCamp");
    camps->setVisible(my<Player_HeroCamps>()->GetProtectorLvl(1));
    Tool_forceDoLayout(camps->GetCanvas(), 8, {.column = true});
    _refreshName();
}

void HeroNewListFilterFrame::Reset() {
    for (D_Control* box : m_boxes)
        if (box) _setCheckBoxSelected(box, false);
    m_group = 0;
    _refreshMenu();
    _refreshName();
}

void HeroNewListFilterFrame::Close(bool animated) {
    // The boxes are read from tag 1 on and each shifts the earlier ones up, so tag 19 lands in bit
    // 0 and tag 1 in bit 18. The group sits above them, from bit 24. Tag 18 ticked with group 2
    // gives 2 + (2 << 24) = 33554434. The close button ends here as well, so it hands over the
    // ticks just as OK does.
    u32 filter = 0;
    for (D_Control* box : m_boxes) filter = filter << 1 | (box && _isCheckBoxSelected(box));
    m_returnValue = int(filter | u32(m_group) << 24);
    FormBase2::Close(animated);
}

// ---- the player's groups

std::string HeroNewListFilterFrame::_nameOf(u8 group) {
    // Group 0 means all heroes, so group 1 is index 0 in the player's list.
    return group ? GetMainPlayer()->GetPreferNameByIndex(group - 1) : GetTextInfo(AllHeroes);
}

void HeroNewListFilterFrame::_openMenu(bool open) {
    Visible("CanvasMenu", open);
    Get("#CanvasTeamName.ImageDown")->setRotationX(open ? 180 : 0);
}

void HeroNewListFilterFrame::_refreshMenu() {
    if (!_hasGroups()) return;
    if (m_group > GetMainPlayer()->GetPreferList().size()) m_group = 0;  // the group was deleted
    // One entry more than the player has groups: with 3 groups the menu gets 0, 1, 2 and 3.
    std::vector<u8> groups(GetMainPlayer()->GetPreferList().size() + 1);
    std::iota(groups.begin(), groups.end(), u8(0));
    m_menu.BindItemDatas(groups);
    m_menu.HighlightItemCell(m_group);
    m_menu.GetListBox()->AdjustViewAtIndex(m_group);
}

void HeroNewListFilterFrame::_refreshName() {
    if (_hasGroups()) Text("#CanvasTeamName.LabelName", _nameOf(m_group));
}

void HeroNewListFilterFrame::_fillGroup(D_Canvas& cell, u8 group) { cell.Text("LabelName", _nameOf(group)); }

bool HeroNewListFilterFrame::_chooseGroup(u8 group) {
    PlayClickSound();
    m_group = group;
    _refreshName();
    _openMenu(false);
    return true;
}
