/*
 * Adapts the two hero pages for raising a skill to pets, through a template that derives from the
 * page it changes. _refresh takes the pet from HeroPetTrainFrame and stores it in m_hero, which
 * the other methods then use for limits, experience and messages. Experience is a running total,
 * and the pet tables turn it into a level.
 */
#include "Classes/UI/Pet/HeroPetTrainSkillExpUpgradeSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/HeroSkillAlertFrame.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"

template <class Page>
void PetSkillPage<Page>::_beginUI() {
    Page::_beginUI();
    this->Click("#CanvasSkill", [this] { _onClickCanvasSkill(); });
    this->HideLeftovers({"CanvasMain.LabelTitle", "#ButtonInfo"});  // for heroes alone
}

template <class Page>
void PetSkillPage<Page>::_refresh(bool keepOffset) {
    if (!this->IsShow()) return;
    // The pet must be set before the base page draws from m_hero. The image follows the base
    // refresh, so that it is the one that stays.
    this->m_hero = HeroPetTrainFrame::m_pThis->GetPet();
    Page::_refresh(keepOffset);
    this->Image("#CanvasSkill.Image", "ui/res/HeroNew/pet_skill_n.png");
}

template <class Page>
void PetSkillPage<Page>::_openOther(int tab) {
    if (this->_isBusy()) return;
    HeroPetTrainFrame::m_pThis->Show(this->m_hero, E_HeroPetTrain_Tab(tab), true);
    NC::Notify(HeroChanged, false);
}

template <class Page>
void PetSkillPage<Page>::_onClickCanvasSkill() {
    if (const T_SkillInfo* skill = StaticDB::GetSkillInfo(this->m_hero->GetSkillId()))
        HeroSkillAlertFrame::m_pThis->Show(skill->Mark, skill->Lvl, StaticDB::GetPetSkillLevels(), true);
}

// ---- the skill's highest level

template <class Page>
i64 PetSkillPage<Page>::_calcNeedExpToMaxLevel() {
    // The row of a level holds the total at which the next level begins. For a highest level of 5,
    // row 4 is read: with 1000 there and 300 gained, 700 are missing. A highest level below 2
    // leaves nothing to gain.
    const int highest = Player_Pet::GetPetMaxSkillLvl(this->m_hero);
    return highest < 2
               ? 0
               : i64(StaticDB::GetPetSkillUpgradeExp(this->m_hero->baseId, u8(highest - 1))) - this->m_hero->skillExp;
}

// Previews the skill as if add had been gained already. The level comes from the new total, so it
// can rise by several at once.
template <class Page>
void PetSkillPage<Page>::_showExp(int add) {
    const Hero& pet = *this->m_hero;
    const u32 exp = u32(pet.skillExp) + u32(add);
    const int level = StaticDB::GetPetSkillLevel(pet.baseId, exp);
    // The last level has no further goal, so the bar keeps the goal before it: at level 10 of 10,
    // row 9. Asking for level > 1 keeps the row from becoming 0.
    const bool isLast = level > 1 && level >= StaticDB::GetPetSkillLevels();
    this->_showBars(pet.skillExp, exp, StaticDB::GetPetSkillUpgradeExp(pet.baseId, u8(level - isLast)), add);
    auto* panel = this->template Get<D_Canvas>("#CanvasExp");
    panel->Text("LabelLevel", "%d/%d", level, Player_Pet::GetPetMaxSkillLvl(&pet));
    panel->HideLeftovers({"LabelLevelPlus"});
}

// Names the pet level that the next skill level needs, if that is what holds the skill back: with
// a limit of 3, row 4 is read. In other cases the base page's message is right.
template <class Page>
void PetSkillPage<Page>::_sayFull() {
    constexpr int NeedsLevel = 113039;
    const T_PetSkillLvlItem* next = StaticDB::GetPetSkillLvlItem(u8(Player_Pet::GetPetMaxSkillLvl(this->m_hero) + 1));
    if (!next || this->m_hero->level >= next->Petlev) return Page::_sayFull();
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NeedsLevel), {next->Petlev}));
}

template <class Page>
void PetSkillPage<Page>::_playTargetEffect(u16 effect) {
    constexpr u16 SkillChanged = 18, Light = 458;
    if (effect != SkillChanged || !this->IsShow()) return;
    this->_stopUIEffect("#CanvasSkill.ImageFrame");
    this->_playUIEffect(Light, "#CanvasSkill.ImageFrame");
}

// The template's methods are defined in this .cpp, so pages in other files would not link without
// these two instantiations.
template class PetSkillPage<HeroSkillExpUpgradeSubFrame>;
template class PetSkillPage<HeroSkillHeroUpgradeSubFrame>;

// ---- raising the skill with items

void HeroPetTrainSkillExpUpgradeSubFrame::_initUI() {
    Click("#ButtonHero", [this] { _openOther(PetTrain_SkillByHeroes); });
}
