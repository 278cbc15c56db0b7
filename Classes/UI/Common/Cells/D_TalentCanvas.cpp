/*
 * Fills a place with a hero's talent, a skill, a pet's talent or a soul arm's skill, and falls
 * back to a locked or unknown picture where its table has none. SetTalent goes through SetSkill,
 * and the soul arm forms share _drawSoulArmsSkill. m_talentId records that a talent is held;
 * SetState reads it to work out what a tap may do, so the place must be filled first.
 */
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_TalentCanvas> s_regist("TalentCanvas.xml", {"ImageSelected", "ImageRing", "ImageNumBg"});

void D_TalentCanvas::SetTalent(u16 talent, bool selected) {
    const T_TalentInfo* info = StaticDB::GetTalentInfo(talent);
    if (!info) return SetLock();
    // SetSkill doesn't touch m_talentId, so it has to be set here; SetLock clears it by way of
    // SetUnknown.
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
    // The selection is cleared before this lookup, so an unknown pet talent loses its mark but
    // keeps the old picture and level.
    const T_PetTalent* info = StaticDB::GetPetTalenByID(talent);
    if (!info) return;
    Image("Image", "icon/petskill/%d.png", info->Icon);
    Visible({{"LabelLevel", showLevel}, {"ImageNumBg", showLevel}});
    Text("LabelLevel", "%d", info->Lv);
}

void D_TalentCanvas::SetLock() {
    SetUnknown();
    // SetUnknown also sets a picture, so the lock has to be drawn after it.
    Image("Image", "ui/res/HeroNew/Talent_lock.png");
}

void D_TalentCanvas::SetUnknown() {
    m_talentId = 0;
    SetSelected(false);
    SetLevel(-1);
    Image("Image", "icon/skillnew/0.png");
}

void D_TalentCanvas::SetLevel(int level) {
    // Level 0 is still shown; only a negative one hides the label.
    Visible({{"LabelLevel", level >= 0}, {"ImageNumBg", level >= 0 && IsArial()}});
    if (level >= 0) TextId("LabelLevel", Phrase::Lv, level);
}

void D_TalentCanvas::SetSelected(bool selected) {
    Visible("ImageSelected", selected);
    // The ring follows the selection by default. A caller who wants them to differ must call
    // UseRing after this.
    UseRing(selected);
}

// The picture's visibility is the only record of the selection, so whatever shows or hides it
// changes this answer.
bool D_TalentCanvas::IsSelected() { return Get("ImageSelected")->isVisible(); }

void D_TalentCanvas::SetState(u16 mark) {
    enum : u8 { ForGood, ForATime };
    // A held talent wins over everything else. A mark of 0, or one without skins, gives
    // Talent_NoSkins.
    m_state = m_talentId ? Talent_Held : mark && StaticDB::HasHeroSkin(mark) ? Talent_NeedsSkin : Talent_NoSkins;
    if (m_state != Talent_NeedsSkin) return;
    // A look for good settles the matter and ends the search, while a look for a time only counts
    // until one is found. A trial followed by a look for good thus gives Talent_CanOpen; an empty
    // list leaves Talent_NeedsSkin.
    for (const MSG_RESP_HEROSKIN_TEMP& skin : Player_HeroSkin::m_pThis->GetHeroSkinDataAll(mark)) {
        if (skin.limited == ForATime) m_state = Talent_OnTrial;
        if (skin.limited != ForGood) continue;
        m_state = Talent_CanOpen;
        return;
    }
}

// ---- soul arms

void D_TalentCanvas::_drawSoulArmsSkill(const SoulArmsSkillInfo& skill, bool showLevel, bool levelOnly, int cap) {
    Image("Image", skill.ImageNew);
    Visible({{"LabelLevel", showLevel}, {"ImageNumBg", showLevel && IsArial()}});
    if (showLevel && levelOnly) TextId("LabelLevel", Phrase::ShortLevel, skill.Lvl);
    if (showLevel && !levelOnly) Text("LabelLevel", "%d/%d", skill.Lvl, cap);
    SetSelected(false);
}

void D_TalentCanvas::SetSoulArmsSkill(u16 id, bool showLevel, bool levelOnly) {
    const SoulArmsInfoNode* arms = GetMainPlayer()->GetSoulArm(id);
    const SoulArmsSkillInfo* skill = Player_SoulArms::GetWorkSoulArmsSkill(arms);
    // The lines below read arms without checking it, so they rely on a missing soul arm giving no
    // skill here.
    if (!skill) return SetUnknown();
    // Both bonuses raise the highest level that can be drawn: with RefreshMaxLv 10 and bonuses of
    // 1 and 2, a skill of level 4 reads "4/13".
    const u8 raised = u8(StaticDB::GetSoulArmsAttrbuteAddSkillLv(arms->attributeLevel) +
                         StaticDB::GetSoulArmsSoulAddSkillLv(arms->soulLevel));
    _drawSoulArmsSkill(*skill, showLevel, levelOnly, StaticDB::GetSoulArmsSkillRules().RefreshMaxLv + raised);
}

void D_TalentCanvas::SetSoulArmsSkill(const Hero* hero, bool showLevel) {
    hero->soulArms ? SetSoulArmsSkill(hero->soulArms->id, showLevel, false) : SetUnknown();
}

void D_TalentCanvas::SetSoulArmsSkillById(u16 id, bool showLevel, bool raiseCap, bool levelOnly) {
    const SoulArmsSkillInfo* skill = StaticDB::GetSoulArmsSkillInfo(id);
    if (!skill) return SetUnknown();
    const int cap = StaticDB::GetSoulArmsSkillRules().RefreshMaxLv;
    // raiseCap keeps the level from exceeding the number after it: level 12 with a cap of 10 reads
    // "12/12", and "12/10" without it.
    _drawSoulArmsSkill(*skill, showLevel, levelOnly, raiseCap ? std::max<int>(cap, skill->Lvl) : cap);
}
