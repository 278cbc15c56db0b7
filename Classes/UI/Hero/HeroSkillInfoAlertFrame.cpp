/*
 * Describes one skill with a picture and text, whichever of four kinds of key the caller has. Each
 * entry point opens the frame first, then sets the cell and passes two text ids to _fill. A record
 * that isn't found yields ids of 0.
 */
#include "Classes/UI/Hero/HeroSkillInfoAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroTotem.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"

void HeroSkillInfoAlertFrame::_setText() { SetTitleId(Phrase::GoodToKnow); }

D_TalentCanvas& HeroSkillInfoAlertFrame::_cell() { return *Get<D_TalentCanvas>("#SkillCanvas"); }

// An id of 0 leaves its label untouched, so the label keeps the text it had. The row is centred
// only once the name is set.
void HeroSkillInfoAlertFrame::_fill(int name, int content) {
    if (name) TextId("#LabelSkillName", name);
    if (!IsArial()) CentreRow(Get("#LabelSkillName")->GetCanvas(), 0);
    if (content) ScrollText("#LabelContent", GetTextInfo(content));
}

void HeroSkillInfoAlertFrame::ShowSkill(u16 skill, bool animated) {
    Show(animated);
    const T_SkillInfo* info = StaticDB::GetSkillInfo(skill);
    _cell().SetSkill(skill, false);
    _fill(info ? info->NameId : 0, info ? int(info->TextId) : 0);
}

// The picture comes from the hero's skill, the words from his totem skill. A level above 0 swaps
// both for the record of the same Mark at that level. If it doesn't exist, the picture falls back
// to the hero's own skill, but the totem has no such fallback and the labels stay as they are. The
// hero must not be null.
void HeroSkillInfoAlertFrame::ShowTotemSkill(Hero* hero, int level, bool animated) {
    Show(animated);
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetSkillId());
    if (const T_SkillInfo* other = skill && level ? StaticDB::GetSkillInfo(skill->Mark, u8(level)) : nullptr)
        skill = other;
    const HeroTotemSkill* totem = StaticDB::GetHeroTotemSkillInfo(hero->baseId);
    if (totem && level) totem = StaticDB::GetHeroTotemSkillInfo(totem->Mark, u8(level));
    _cell().SetSkill(skill ? skill->Id : u16(0), false);
    _fill(totem ? totem->NameId : 0, totem ? totem->TextId : 0);
}

void HeroSkillInfoAlertFrame::ShowSoulArmsSkill(u16 arms, bool animated) {
    Show(animated);
    _cell().SetSoulArmsSkill(arms, true, false);
    // The words follow the skill at work in the player's own soul arm, not a fixed record of the
    // arms id.
    const SoulArmsSkillInfo* skill = Player_SoulArms::GetWorkSoulArmsSkill(GetMainPlayer()->GetSoulArm(arms));
    _fill(skill ? skill->NameId : 0, skill ? skill->TextId : 0);
}

void HeroSkillInfoAlertFrame::ShowSoulArmsSkillById(u16 id, bool animated, bool raisesCap) {
    Show(animated);
    // The cap flag affects only the cell; the name and the text are the same either way.
    _cell().SetSoulArmsSkillById(id, true, raisesCap, false);
    const SoulArmsSkillInfo* skill = StaticDB::GetSoulArmsSkillInfo(id);
    _fill(skill ? skill->NameId : 0, skill ? skill->TextId : 0);
}
