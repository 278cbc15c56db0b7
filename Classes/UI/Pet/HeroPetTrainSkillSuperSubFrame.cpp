/*
 * Shows a pet's skill at its present level beside the next one, with the cost, and sends the
 * request to raise it. Nothing is raised locally: Refresh redraws from the pet's data, and an
 * effect told through HeroEffectTold lights up the panels. The button depends on the items owned,
 * while the limit set by the pet's level is checked on the click.
 */
#include "Classes/UI/Pet/HeroPetTrainSkillSuperSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/HeroSkillAlertFrame.h"

constexpr const char *Now = "#CanvasRight.CanvasLevel", *Next = "#CanvasRight.CanvasLevelNext";

void HeroPetTrainSkillSuperSubFrame::_initUI() {
    Click("#ButtonUpgrade", &HeroPetTrainSkillSuperSubFrame::_onClickButtonUpgrade);
    Click("#CanvasSkill", &HeroPetTrainSkillSuperSubFrame::_onClickCanvasSkill);
    Visible("CanvasMain.CanvasExp.ImageNumBg", IsArial());
}

void HeroPetTrainSkillSuperSubFrame::_initData() {
    Listen(HeroEffectTold, &HeroPetTrainSkillSuperSubFrame::_playSkillSub);
    // The costs are items, so a change in the bag can enable or disable the button.
    Listen(ItemChanged, [this] { Refresh(true); });
}

void HeroPetTrainSkillSuperSubFrame::Refresh(bool) {
    Hero* pet = IsShow() ? GetPet() : nullptr;
    const T_SkillInfo* skill = pet ? StaticDB::GetSkillInfo(pet->GetSkillId()) : nullptr;
    if (!skill) return;
    const T_SkillInfo* next = StaticDB::GetSkillInfo(skill->Mark, u8(skill->Lvl + 1));
    const SuperPetSkillLvConfig* cost = StaticDB::GetSuperPetSkillLvConfig(pet->skillLevel);
    // The skill counts as finished if the next skill row or the cost row is missing, or the
    // highest level is reached. When isLast is false, next and cost are therefore not null, and
    // the code below relies on that.
    const bool isLast = !next || !cost || pet->skillLevel >= StaticDB::GetSuperPetSkillLevels();
    TextId("#LabelName", skill->NameId);
    Text("#LabelLevel", "%d/%d", pet->skillLevel, Player_Pet::GetPetMaxSkillLvl(pet));
    Visible(
        {{"#LabelMax", isLast}, {"#CanvasLevelMax", isLast}, {"#CanvasRight", !isLast}, {"#ButtonUpgrade", !isLast}});
    const auto costs = isLast ? std::vector<T_ItemCustomData>{}
                              : std::vector{PetItemCost(cost->MaterialB1), PetItemCost(cost->MaterialB2)};
    Enable("#ButtonUpgrade", _fillCosts(costs));
    // The max panel takes the present level when the right side is hidden.
    _fillLevel(isLast ? "#CanvasLevelMax" : Now, skill->Lvl, GetTextInfo(int(skill->TextId)));
    if (!isLast) return _fillLevel(Next, next->Lvl, GetTextInfo(int(next->TextId)));
    // Both panels lie in #CanvasRight, which is hidden at the last level, so effects still running
    // there are stopped.
    for (const char* panel : {Now, Next}) _stopUIEffect(panel);
}

void HeroPetTrainSkillSuperSubFrame::_onClickButtonUpgrade() {
    constexpr int NeedsLevel = 113108;
    const Hero* pet = GetPet();
    const int highest = Player_Pet::GetPetMaxSkillLvl(pet);
    // Below the limit the request goes out. At the limit, say 3, row 4 is read and the player is
    // told the pet level it needs; without such a row nothing happens.
    if (pet->skillLevel < highest) return RequestPetUpGrade(pet->baseId, false, PetUp_SuperSkill);
    if (const SuperPetSkillLvConfig* next = StaticDB::GetSuperPetSkillLvConfig(highest + 1))
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NeedsLevel), {next->SPLv}));
}

void HeroPetTrainSkillSuperSubFrame::_onClickCanvasSkill() {
    if (const T_SkillInfo* skill = StaticDB::GetSkillInfo(GetPet()->GetSkillId()))
        HeroSkillAlertFrame::m_pThis->Show(skill->Mark, skill->Lvl, StaticDB::GetSuperPetSkillLevels(), true);
}

void HeroPetTrainSkillSuperSubFrame::_playSkillSub(u16 effect) {
    constexpr u16 SkillChanged = 21;
    if (!IsShow() || effect != SkillChanged) return;
    // Naming std::pair in the first element gives the list its type, which the plain braces after
    // it cannot do. Stopping an effect before playing it makes a quick second upgrade start it
    // afresh.
    for (const auto& [light, control] : {std::pair(458, "CanvasMain.CanvasExp.ImageBg"), {462, Now}, {462, Next}}) {
        _stopUIEffect(control);
        _playUIEffect(light, control);
    }
}
