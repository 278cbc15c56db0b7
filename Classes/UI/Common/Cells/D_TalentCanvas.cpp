#include "Classes/UI/Common/Cells/D_TalentCanvas.h"

#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Tool_Edition.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_TalentCanvas> s_regist("TalentCanvas.xml");

void D_TalentCanvas::SetTalent(u16 talent, bool selected) {
    const T_TalentInfo* info = StaticDB::GetTalentInfo(talent);
    if (!info) return SetLock();
    m_talentId = talent;
    SetSkill(info->SkillID[0], selected);
}

void D_TalentCanvas::SetSkill(u16 skill, bool selected) {
    const T_SkillInfo* info = StaticDB::GetSkillInfo(skill);
    if (!info) return;
    Image("Image", "icon/skillnew/%s.png", info->Icon.data());
    SetLevel(info->Lvl);
    SetSelected(selected);
}

void D_TalentCanvas::SetPetTalent(int talent, bool showLevel) {
    SetSelected(false);
    const T_PetTalent* info = StaticDB::GetPetTalenByID(talent);
    if (!info) return;
    Image("Image", "icon/petskill/%d.png", info->Icon);
    Visible({{"LabelLevel", showLevel}, {"ImageNumBg", showLevel}});
    Text("LabelLevel", "%d", info->Lv);
}

void D_TalentCanvas::SetLock() {
    SetUnknown();
    Image("Image", "ui/res/HeroNew/Talent_lock.png");
}

void D_TalentCanvas::SetUnknown() {
    m_talentId = 0;
    SetSelected(false);
    SetLevel(-1);
    Image("Image", "icon/skillnew/0.png");
}

void D_TalentCanvas::SetLevel(int level) {
    constexpr int Level = 74;
    Visible({{"LabelLevel", level >= 0}, {"ImageNumBg", level >= 0 && IsArial()}});
    if (level >= 0) TextId("LabelLevel", Level, level);
}

void D_TalentCanvas::SetSelected(bool selected) {
    Visible("ImageSelected", selected);
    UseRing(selected);
}

bool D_TalentCanvas::IsSelected() { return GetControl("ImageSelected")->isVisible(); }
