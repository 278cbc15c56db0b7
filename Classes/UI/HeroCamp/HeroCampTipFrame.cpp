/*
 * Shows one bonus of a camp, a page for each level at which it changes. Show keeps the camp and
 * the tab and builds m_levels before the form opens, since the later steps read that list and
 * m_index without building them. _initData picks the panel for the tab, then _reflash fills the
 * page; the two page buttons move m_index and call _reflash again.
 */
#include "Classes/UI/HeroCamp/HeroCampTipFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "uitoolkit/D_Canvas.h"

void HeroCampTipFrame::Show(const T_HeroCamp* camp, E_HeroCampTipFrame_Tab tab) {
    if (!camp || tab == CampTip_None) return;
    m_camp = camp;
    m_tab = tab;
    _findLevels();
    FormBase2::Show(true);
}

// The layout settles where each attribute stands.
static int attributeOf(D_Canvas& item) { return std::clamp(item.Get("IconAttr")->getTag(), 0, 6); }

void HeroCampTipFrame::_initUI() {
    // The handlers don't check the range. They rely on _reflash, which disables a button once
    // m_index stands at that end of m_levels.
    Click("CanvasMain.PreBtnCanvs", [this] { --m_index, _reflash(); });
    Click("CanvasMain.NextBtnCanvs", [this] { ++m_index, _reflash(); });
    Get<D_Canvas>("CanvasMain.Info_1")->ForEach("Item_%d", 1, 7, [](D_Canvas& item, int) {
        item.Get<D_PropertyCanvas>("IconAttr")->SetPropertyPassiveId(attributeOf(item));
    });
}

// ---- the levels

static int valueOf(const T_HeroCampLvlInfo& level, E_HeroCampTipFrame_Tab tab) {
    return tab == CampTip_Attributes ? level.aLv : tab == CampTip_Repress ? level.RepressLv.level : level.CaSkill.level;
}

void HeroCampTipFrame::_findLevels() {
    m_levels.clear();
    int now = my<Player_HeroCamps>()->GetProtectorLvl(m_camp->TypeId), highest = 0;
    // Star levels are listed without gaps, and the player's own level is then the star level, 0
    // where the camp has no star info.
    if (m_tab == CampTip_Stars) {
        const CampStars* stars = my<Player_HeroCamps>()->GetCampStarInfo(m_camp->TypeId);
        now = stars ? stars->level : 0;
        for (int level = 1; level <= StaticDB::GetCampStarMaxLvl(m_camp->TypeId); ++level)
            m_levels.push_back(u16(level));
    } else {
        // A level gets a page only if its value beats the highest so far: values 0, 1, 1, 2 list
        // levels 2 and 4.
        for (size_t i = 0; i < m_camp->levels.size(); ++i)
            if (const int value = valueOf(m_camp->levels[i], m_tab); value > highest) {
                highest = value;
                m_levels.push_back(u16(i + 1));
            }
    }
    // Opens at the last listed level that the player has reached: with levels 2 and 4 and now at
    // 3, upper_bound stops at 4 and the index is 0. The max keeps -1, from an empty list or a
    // player below the first level, from wrapping in size_t.
    const auto after = std::ranges::upper_bound(m_levels, now);
    m_index = size_t(std::max<std::ptrdiff_t>(after - m_levels.begin() - 1, 0));
}

// ---- the page

void HeroCampTipFrame::_initData() {
    // Indexed by the tab, so the order must match the enum. The 0 belongs to CampTip_None, which
    // Show refuses.
    constexpr int About[] = {0, 125510, 125511, 125512, 125727};
    const bool hasAttributes = m_tab == CampTip_Attributes || m_tab == CampTip_Stars;
    TextId("CanvasMain.ContentLabel", About[m_tab]);
    Visible({{"CanvasMain.Info_1", hasAttributes},
             {"CanvasMain.Info_2", m_tab == CampTip_Repress},
             {"CanvasMain.Info_3", m_tab == CampTip_Skill},
             {"CanvasMain.Info_1.Label", m_tab == CampTip_Stars}});
    _reflash();
}

void HeroCampTipFrame::_reflash() {
    Enable("CanvasMain.PreBtnCanvs", m_index > 0);
    // Adding to the index instead of subtracting from size() keeps an empty list from wrapping;
    // the button is then off.
    Enable("CanvasMain.NextBtnCanvs", m_index + 1 < m_levels.size());
    if (m_levels.empty()) return;
    Text("CanvasMain.Name", "Lv %d", m_index + 1);
    m_tab == CampTip_Stars ? _fillStars() : _fillProtector(m_camp->levels[m_levels[m_index] - 1]);
}

void HeroCampTipFrame::_fillAttributes(const std::function<i32(int place)>& value) {
    Get<D_Canvas>("CanvasMain.Info_1")->ForEach("Item_%d", 1, 7, [&](D_Canvas& item, int) {
        item.Text("Value", "+%d", value(attributeOf(item)));
    });
}

void HeroCampTipFrame::_fillStars() {
    const T_CampStarLvlInfo* level = StaticDB::GetCampStarLvlInfo(m_camp->TypeId, u8(m_levels[m_index]));
    TextId("CanvasMain.Info_1.Label", level->RepressText);
    _fillAttributes([&](int place) { return level->attributes[place].value; });
}

void HeroCampTipFrame::_fillProtector(const T_HeroCampLvlInfo& level) {
    constexpr int Repress = 125514;
    if (m_tab == CampTip_Attributes) return _fillAttributes([&](int place) { return level.attributes[place]; });
    if (m_tab == CampTip_Repress) {
        Text("CanvasMain.Name", "%s Lv %d", GetTextInfo(Repress), m_index + 1);
        return TextId("CanvasMain.Info_2.Label", level.RepressText, level.RepressLv.attack, level.RepressLv.defence);
    }
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(level.CaSkill.id));
    // The title then stays the plain "Lv" text from _reflash.
    if (!skill) return;
    Text("CanvasMain.Name", "%s Lv %d", GetTextInfo(skill->NameId), m_index + 1);
    TextId("CanvasMain.Info_3.Label", int(skill->TextId));
}
