/*
 * Shows one level of a skill at a time and lets the player step through the others. Show stores
 * the skill and the levels before it opens the frame, because _initData draws from them.
 */
#include "Classes/UI/Hero/HeroSkillAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Tools/Tool_Edition.h"

void HeroSkillAlertFrame::Show(u16 skill, int level, int highest, bool animated) {
    m_skill = skill;
    m_level = level;
    m_highest = highest;
    AlertSimpleFrame::Show(animated);
}

void HeroSkillAlertFrame::_initUI() {
    Click("#ButtonPre", [this] { _turn(-1); });
    Click("#ButtonNext", [this] { _turn(1); });
}

void HeroSkillAlertFrame::_initData() {
    SetButtonOKVisible(false);
    _refresh();
}

void HeroSkillAlertFrame::_refresh() {
    Grey("#ButtonPre", m_level < 2);
    Grey("#ButtonNext", m_level >= m_highest);
    TextId("#LabelLevel", Phrase::Lv, m_level);
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(m_skill, u8(m_level));
    // Without a record the title and the text stay as they were, though the level label has
    // already changed.
    if (!skill) return;
    SetTitleId(skill->NameId);
    ScrollText("#LabelContent", GetTextInfo(int(skill->TextId)));
    Visible("#LabelContent");  // each opening hides it
}

void HeroSkillAlertFrame::_turn(int step) {
    constexpr int NoOther = 34845;
    // The upper bound allows for a frame opened above the highest level: at 17 of 15, a step up
    // stays at 17 and gives the message, while a step down leads to 16.
    const int level = std::clamp(m_level + step, 1, std::max(m_highest, m_level));
    if (level == m_level) return ShowMsg(NoOther);
    m_level = level;
    _refresh();
}
