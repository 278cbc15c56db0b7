/*
 * Shows a pet's skill as it is at level 1, read from static tables instead of an owned pet.
 * Refresh writes the page in one pass, or leaves the controls as they were when there is nothing
 * to show.
 */
#include "Classes/UI/Pet/HeroPetTrainPetInfoSkillSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Tools/Tool_Edition.h"

void HeroPetTrainPetInfoSkillSubFrame::_initUI() { Visible("CanvasMain.CanvasExp.ImageNumBg", IsArial()); }

void HeroPetTrainPetInfoSkillSubFrame::Refresh(bool) {
    const T_PetInfo* pet = IsShow() ? GetPetInfo() : nullptr;
    // A hidden page, no pet or no such skill row all end in a null skill, so one check covers the
    // three.
    const T_SkillInfo* skill = pet ? StaticDB::GetSkillInfo(u16(pet->hero->Skill1), 1) : nullptr;
    if (!skill) return;
    Image("#CanvasSkill.ImageSkill",
          Player_Pet::IsSuperPet(pet->hero) ? "ui/res/HeroNew/pet_skill_s.png" : "ui/res/HeroNew/pet_skill_n.png");
    TextId("#LabelName", skill->NameId);
    TextId("#LabelLevel", Phrase::Lv, 1);
    TextId("#CanvasLevelMax.LabelTitle", Phrase::Lv, 1);
    TextId("#CanvasLevelMax.LabelDesc", int(skill->TextId));
}
