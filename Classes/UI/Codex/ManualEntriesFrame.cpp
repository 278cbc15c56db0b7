/*
 * Runs codex pages that pair a list of entries with a panel of details. _build gets a group's
 * entries from _list and selects one; _choose goes back to level 1, _step moves between levels,
 * and _showLevel fills the panel with what _tell returns for the entry and level. The layouts
 * differ, so tabs, level buttons and many of the labels are optional and are looked up before use.
 */
#include "Classes/UI/Codex/ManualEntriesFrame.h"

#include <numeric>

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Common/Tabs.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

constexpr const char* Tabs = "#CanvasTabs";

void ManualEntriesFrame::_beginUI() {
    BaseSubFrame::_beginUI();
    HideLeftovers({"#ListBoxRune1", "#ListBoxRune2"});  // one list serves all groups
    m_list.Bind(this, GetControl("#ListBox") ? "#ListBox" : "#ListBoxTalent", &ManualEntriesFrame::_fillEntry);
    m_list.OnClick(this, &ManualEntriesFrame::_choose);
    m_list.GetListBox()->setVisible(true);
    m_list.GetListBox()->SetUseLazyMode(true);
    // ButtonPre stands for the pair: where it exists, ButtonNext is expected too.
    const bool hasLevels = GetControl("#ButtonPre");
    const auto open = [this](D_Control* tab) {
        PlayClickSound();
        _build(tab->getTag());
    };
    // On pages without levels, a tap on the open tab makes no sound.
    if (GetControl(Tabs)) _bindTabClick(Tabs, open, false, {}, hasLevels ? Audio_Click : Audio_None);
    if (!hasLevels) return;
    Click("#ButtonPre", [this] { _step(-1); });
    Click("#ButtonNext", [this] { _step(1); });
}

void ManualEntriesFrame::_initData() { Refresh(false); }

void ManualEntriesFrame::Refresh(bool) {
    if (!IsShow()) return;
    // Without tabs there is a single group, number 0.
    if (!GetControl(Tabs)) return _build(0);
    std::vector<engine::Ptr<D_Control>> tabs = TabsOf(Get<D_Canvas>(Tabs));
    // Sorted by tag, so that the place below doesn't depend on the order in which the layout holds
    // the tabs.
    std::ranges::sort(tabs, {}, &D_Control::getTag);
    // GetSubTab counts from 1, and lower values are taken as the first tab: 0 and 1 give place 0,
    // 3 gives place 2. A place past the last tab opens nothing.
    const size_t place = size_t(std::max(ManualFrane::m_pThis->GetSubTab(), 1) - 1);
    if (place < tabs.size()) _triggerTabClick(tabs[place].get());
}

void ManualEntriesFrame::_build(int group) {
    m_group = group;
    m_entries = _list(group);
    const int link = ManualFrane::m_pThis->GetFocus();
    // A negative link asks for no entry. One that isn't in this group ends up at the first entry,
    // like no link at all.
    const auto wanted = link < 0 ? m_entries.end() : std::ranges::find(m_entries, _find(link), &Entry::id);
    const int place = wanted == m_entries.end() ? 0 : int(wanted - m_entries.begin());
    // The list is bound to indices into m_entries, not to the entries themselves. So m_entries has
    // to be replaced before the binding, and _fillEntry and _choose look the entries up there.
    std::vector<int> places(m_entries.size());
    std::iota(places.begin(), places.end(), 0);
    m_chosen = place;
    D_ListBox* list = m_list.GetListBox();
    const float beyond = !m_entries.empty() && m_entries[0].rune >= 0 ? GetFixedSize(11) : 0;  // runes may rest there
    list->GetTableView()->setMinScrollOffset({0, -beyond});
    list->GetTableView()->setMaxScrollOffset({0, beyond});
    m_list.BindAndSelect(places, place);
    // Converts the entry's index into a row: with 5 cells in a row, entry 12 lies in row 2.
    if (place) list->AdjustViewAtIndex(place / list->CellsPerRow());
}

void ManualEntriesFrame::_fillEntry(D_Canvas& cell, int index) { _showIcon(cell, m_entries[size_t(index)]); }

// Layouts have a picture, a talent's cell, or a picture in a frame, which a rune's cell may replace.
void ManualEntriesFrame::_showIcon(D_Canvas& holder, const Entry& entry) {
    if (D_Control* ground = holder.GetControl("ImageQuality")) {
        ground->setVisible(!entry.ground.empty());
        if (!entry.ground.empty()) holder.Image("ImageQuality", entry.ground);
    }
    // Where the layout has a talent's cell, that cell draws the skill alone and the other pictures
    // are left as they are.
    if (auto* talent = dynamic_cast<D_TalentCanvas*>(holder.GetControl("TalentCanvas")))
        return talent->SetPetTalent(entry.skill, false);
    D_Control* frame = holder.GetControl("CanvasTalent");
    auto* rune = dynamic_cast<D_ItemNewCanvas*>(holder.GetControl("ItemNewCanvas"));
    // A rune value below 0 marks an entry that isn't a rune. Both visibilities are set each time,
    // because the holder is filled again for other entries and would otherwise keep the earlier
    // choice.
    if (rune) rune->setVisible(entry.rune >= 0);
    if (rune && frame) frame->setVisible(entry.rune < 0);
    if (!rune || entry.rune < 0) return holder.Image(frame ? "CanvasTalent.ImageIcon" : "ImageIcon", entry.icon);
    rune->SetRune(u16(entry.id), entry.rune);
    rune->ShowRuneLevel(false);
}

bool ManualEntriesFrame::_choose(int index) {
    m_chosen = index;
    // Levels are counted from 1, and the level of the entry shown before may not exist for this
    // one.
    m_level = 1;
    const Entry& entry = m_entries[size_t(index)];
    _showIcon(*Get<D_ScrollViewEx>("#ScrollView")->Get<D_Canvas>("CanvasInfo"), entry);
    _showLevel();
    if (GetControl("#ButtonNext")) Enable("#ButtonNext");  // also for an entry with a single level
    return true;
}

void ManualEntriesFrame::_step(int by) {
    // In an empty group m_chosen is 0, which would index past the end.
    if (m_entries.empty()) return;
    // At the ends the level stays put: from 1 a step of -1 gives 1, and from 5 of 5 a step of 1
    // gives 5. std::clamp requires levels to be at least 1.
    m_level = std::clamp(m_level + by, 1, m_entries[size_t(m_chosen)].levels);
    _showLevel();
}

static void showLabel(D_Canvas& panel, const char* name, const std::string& text) {
    auto* label = dynamic_cast<D_Label*>(panel.GetControl(name));
    if (!label) return;
    label->setVisible(!text.empty());
    label->SetText(text, true);
    // The label keeps its width and takes the height of its new text, so that the column layout in
    // _showLevel can stack the labels without overlap or gaps.
    label->setContentSize({label->getContentSize().width, label->getFontContentSize().height});
}

// An absent value hides its icon and number, while a value of 0 still shows as +0. With both
// absent the whole canvas goes.
static void showProperties(D_Canvas& panel, std::optional<int> attack, std::optional<int> hp) {
    auto* properties = dynamic_cast<D_Canvas*>(panel.GetControl("CanvasProperties"));
    if (!properties) return;
    properties->setVisible(attack || hp);
    properties->Get<D_PropertyCanvas>("PropertyIconCanvasAtk")->SetPropertyTip(Attr_Attack);
    properties->Get<D_PropertyCanvas>("PropertyIconCanvasHp")->SetPropertyTip(Attr_HP);
    properties->Text("LabelAttack", "+%d", attack.value_or(0));
    properties->Text("LabelHp", "+%d", hp.value_or(0));
    properties->Visible({{"PropertyIconCanvasAtk", attack.has_value()}, {"LabelAttack", attack.has_value()}});
    properties->Visible({{"PropertyIconCanvasHp", hp.has_value()}, {"LabelHp", hp.has_value()}});
}

void ManualEntriesFrame::_showLevel() {
    constexpr float Gap = 14;
    const Entry& entry = m_entries[size_t(m_chosen)];
    const Story story = _tell(entry.id, m_level);
    auto* view = Get<D_ScrollViewEx>("#ScrollView");
    D_Canvas& panel = *view->GetContent();
    panel.Text("CanvasInfo.LabelName", story.name);
    if (D_Control* level = panel.GetControl("CanvasInfo.LabelLevel")) {
        // Level 0 means that the entry has no level to show, and hides the label and its ground.
        level->setVisible(story.level);
        panel.TextId("CanvasInfo.LabelLevel", Phrase::Lv, story.level);
    }
    if (D_Control* ground = panel.GetControl("CanvasInfo.ImageNumBg")) ground->setVisible(story.level && IsArial());
    showProperties(panel, story.attack, story.hp);
    showLabel(panel, "LabelDesc", story.about);
    // Layouts use either name for this text; showLabel skips a name that the panel lacks.
    for (const char* label : {"LabelMethod", "LabelTalentDesc"}) showLabel(panel, label, story.more);

    const engine::Size seen = view->getViewSize();
    // The first layout measures the content, which is then made at least as high as the view. The
    // second places the labels again within the new height.
    const float height = std::max(Tool_forceDoLayout(&panel, Gap, {.column = true}), seen.height);
    view->setContentSize({seen.width, height});
    Tool_forceDoLayout(&panel, Gap, {.column = true});
    // Brings the top of the content into view: 800 high in a view of 500 gives an offset of -300,
    // and content that fits gives 0.
    view->AdjustViewOffset({0, seen.height - height});
    if (!GetControl("#ButtonPre")) return;
    Enable("#ButtonPre", m_level > 1);
    Enable("#ButtonNext", m_level < entry.levels);
}
