#include "Classes/UI/Codex/ManualEntriesFrame.h"

#include <numeric>

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Codex/ManualFrane.h"

constexpr const char* Tabs = "#CanvasTabs";

void ManualEntriesFrame::_beginUI() {
    BaseSubFrame::_beginUI();
    m_list.Bind(this, "#ListBox", &ManualEntriesFrame::_fillEntry);
    m_list.OnClick(this, &ManualEntriesFrame::_choose);
    m_list.GetListBox()->SetUseLazyMode(true);
    if (GetControl(Tabs)) _bindTabClick(Tabs, [this](D_Control* tab) { _build(tab->getTag()); });
    Click("#ButtonPre", [this] { _step(-1); });
    Click("#ButtonNext", [this] { _step(1); });
}

void ManualEntriesFrame::_initData() { Refresh(false); }

void ManualEntriesFrame::Refresh(bool again) {
    if (!IsShow() || again) return;  // back from another screen, the player finds the entry that he left
    if (!GetControl(Tabs)) return _build(0);
    _triggerTabClick(Tabs, size_t(std::max(ManualFrane::m_pThis->GetSubTab(), 1) - 1));
}

void ManualEntriesFrame::_build(int group) {
    m_entries = _list(group);
    const int link = ManualFrane::m_pThis->GetFocus();
    const auto wanted = link < 0 ? m_entries.end() : std::ranges::find(m_entries, _find(link), &Entry::id);
    const int place = wanted == m_entries.end() ? 0 : int(wanted - m_entries.begin());
    std::vector<int> places(m_entries.size());
    std::iota(places.begin(), places.end(), 0);
    m_chosen = place;
    m_list.BindAndSelect(places, place);
    D_ListBox* list = m_list.GetListBox();
    if (place) list->AdjustViewAtIndex(place / int(list->GetTemplate()->GetControls().size()));
}

void ManualEntriesFrame::_fillEntry(D_Canvas& cell, int index) {
    const Entry& entry = m_entries[size_t(index)];
    cell.Visible("ImageQuality", !entry.ground.empty());
    if (!entry.ground.empty()) cell.Image("ImageQuality", entry.ground);
    cell.Image("ImageIcon", entry.icon);
}

bool ManualEntriesFrame::_choose(int index) {
    m_chosen = index;
    m_level = 1;
    const Entry& entry = m_entries[size_t(index)];
    Visible({{"#Ground", !entry.ground.empty()}, {"#ButtonPre", entry.levels > 1}, {"#ButtonNext", entry.levels > 1}});
    if (!entry.ground.empty()) Image("#Ground", entry.ground);
    Image("#Icon", entry.icon);
    _showLevel();
    return true;
}

void ManualEntriesFrame::_step(int by) {
    if (m_entries.empty()) return;
    m_level = std::clamp(m_level + by, 1, m_entries[size_t(m_chosen)].levels);
    _showLevel();
}

void ManualEntriesFrame::_showLevel() {
    constexpr float Gap = 4;
    const Entry& entry = m_entries[size_t(m_chosen)];
    const Story story = _tell(entry.id, m_level);
    Text("#Name", story.name);
    Visible({{"#Level", story.level}, {"#Properties", story.attack || story.hp}});
    TextId("#Level", Phrase::Lv, story.level);
    Visible({{"#Properties.T1", story.attack},
             {"#Properties.Attack", story.attack},
             {"#Properties.T2", story.hp},
             {"#Properties.Hp", story.hp}});
    Text("#Properties.Attack", "+%d", story.attack);
    Text("#Properties.Hp", "+%d", story.hp);
    CentreRow(Get<D_Canvas>("#Properties"), Gap);
    ScrollText("#About", story.more.empty() ? story.about : story.about + "\n\n" + story.more);
    Enable("#ButtonPre", m_level > 1);
    Enable("#ButtonNext", m_level < entry.levels);
}
