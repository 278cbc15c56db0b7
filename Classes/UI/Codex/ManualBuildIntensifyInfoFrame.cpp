/*
 * Shows the two skills of the first series that the player has reached, one on each tab, and opens
 * with the tab of the skill that is active. A tap on a tab only notes the side in m_side; Close
 * then sends it together with m_mark.
 */
#include "Classes/UI/Codex/ManualBuildIntensifyInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Codex/BuildSkinSkills.h"
#include "uitoolkit/D_Control.h"

void ManualBuildIntensifyInfoFrame::_initUI() {
    // The tabs' tags count from 1, the sides from 0.
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { _choose(tab->getTag() - 1); });
}

void ManualBuildIntensifyInfoFrame::_initData() {
    constexpr int Title = 36024;
    SetTitle(GetTextInfo(Title));
    const auto types = GetBuildSkinSeries();
    const auto reached = std::ranges::find_if(
        types, [](const T_BuildSkinTypeInfo* type) { return BuildSkinSkills(type->TypeMark).isReached; });
    // Mark 0 leaves both skills null, which hides the tabs and keeps Close from sending a request.
    m_mark = reached == types.end() ? 0 : (*reached)->TypeMark;
    m_skills = {};
    if (m_mark) m_skills = BuildSkinSkills(m_mark).skills;
    for (int side : {0, 1}) {
        const T_SkillInfo* skill = m_skills[size_t(side)];
        const std::string tab = FormatText("#CanvasTabs.BtnSkill%d", {side + 1});
        Visible(tab, skill);
        Text(tab + ".Label", "Lv%d", skill ? int(skill->Lvl) : 0);
        Text(FormatText("#LabelSkillName%d", {side + 1}), skill ? GetTextInfo(skill->NameId) : "");
    }
    const T_SkillInfo* works = GetMainPlayer()->GetBuildSkinSkillInfo(nullptr);
    // closing stores the side, which holds for all series
    const bool isSecond = works && std::ranges::any_of(types, [=](const T_BuildSkinTypeInfo* type) {
                              return BuildSkinSkills(type->TypeMark).skills[1] == works;
                          });
    // Opens the second tab if the active skill stands second in some series and this series has a
    // second skill; otherwise the first.
    _triggerTabClick("#CanvasTabs", size_t(isSecond && m_skills[1]));
}

void ManualBuildIntensifyInfoFrame::_choose(int side) {
    m_side = side;
    const T_SkillInfo* skill = m_skills[size_t(side)];
    ScrollText("#LabelSkillDes", skill ? GetTextInfo(int(skill->TextId)) : "");
}

void ManualBuildIntensifyInfoFrame::Close(bool animated) {
    // The exchange sets m_mark to 0 as it reads it, so a second Close sends nothing.
    if (const int mark = std::exchange(m_mark, 0)) RequestBuildSkinSelect(mark, m_side);
    FormBase::Close(animated);
}
