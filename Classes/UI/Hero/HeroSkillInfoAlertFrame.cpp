#include "Classes/UI/Hero/HeroSkillInfoAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_HeroTotem.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Hero.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"

void HeroSkillInfoAlertFrame::_setText() {
    constexpr int Title = 113047;
    AlertSimpleEmptyFrame::_setText();
    SetTitleId(Title);
}

void HeroSkillInfoAlertFrame::_fill(u16 skill, int name, int content) {
    Get<D_TalentCanvas>("#SkillCanvas")->SetSkill(skill, false);
    if (name) TextId("#LabelSkillName", name);
    if (content) ScrollText("#LabelContent", GetTextInfo(content));
}

void HeroSkillInfoAlertFrame::ShowSkill(u16 skill, bool animated) {
    Show(animated);
    const T_SkillInfo* info = StaticDB::GetSkillInfo(skill);
    _fill(skill, info ? info->NameId : 0, info ? int(info->TextId) : 0);
}

void HeroSkillInfoAlertFrame::ShowTotemSkill(Hero* hero, int level, bool animated) {
    Show(animated);
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetSkillId());
    if (const T_SkillInfo* other = skill && level ? StaticDB::GetSkillInfo(skill->Mark, u8(level)) : nullptr)
        skill = other;
    const HeroTotemSkill* totem = StaticDB::GetHeroTotemSkillInfo(hero->baseId);
    if (totem && level) totem = StaticDB::GetHeroTotemSkillInfo(totem->Mark, u8(level));
    _fill(skill ? skill->Id : 0, totem ? totem->NameId : 0, totem ? totem->TextId : 0);
}
