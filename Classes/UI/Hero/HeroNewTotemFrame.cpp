/*
 * Shows a totem with its posted hero and the level at which the totem uses his skill. That level
 * is looked up from the totem's level together with the hero's skill level, both when drawing in
 * _refreshPost and when the skill is clicked. A click on the posted hero releases him.
 */
#include "Classes/UI/Hero/HeroNewTotemFrame.h"

#include "Classes/DBC/StaticDB_HeroTotem.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Hero/HeroSkillInfoAlertFrame.h"

static int skillLevel(Hero& hero) {
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero.GetSkillId());
    // A hero whose skill isn't in the table counts as level 0.
    return skill ? skill->Lvl : 0;
}

void HeroNewTotemFrame::_initUI() {
    const auto withHero = [this](const char* path, auto act) {  // without one, the place is silent
        const auto click = [this, act] {
            Hero* hero = _postedHero();
            if (!hero) return;
            PlayClickSound();
            act(*hero);
        };
        // The usual sound is switched off here because the handler plays it itself, after it has
        // found a hero.
        Click(path, click, Audio_None);
    };
    withHero("#CanvasHero", [this](Hero&) { _release(); });
    withHero("#CanvasSkill", [this](Hero& hero) {
        const int level = StaticDB::GetHeroTotemSkillLv(u8(m_building->level), u8(skillLevel(hero)));
        // Level 0 means that the totem uses nothing of this skill, so no window opens.
        if (level) HeroSkillInfoAlertFrame::m_pThis->ShowTotemSkill(&hero, level, true);
    });
}

bool HeroNewTotemFrame::_isListed(const Hero& hero) {
    // Heroes already at a totem stay listed; those at other sites don't appear.
    return hero.siteType == Site_None || hero.siteType == Site_Totem;
}

void HeroNewTotemFrame::_refreshPost() {
    _showBuilding(0.5f);
    Hero* hero = _postedHero();
    const T_SkillInfo* skill = hero ? StaticDB::GetSkillInfo(hero->GetSkillId()) : nullptr;
    const int level = skill ? StaticDB::GetHeroTotemSkillLv(u8(m_building->level), skill->Lvl) : 0;
    // The skill is looked up a second time by its Mark and the totem's level for it, so the
    // picture belongs to the level in use and not to the hero's own.
    const T_SkillInfo* shown = skill ? StaticDB::GetSkillInfo(skill->Mark, u8(level)) : nullptr;
    auto* cell = Get<D_TalentCanvas>("#CanvasSkill.SkillCanvas");
    cell->SetUnknown();
    if (shown) cell->SetSkill(shown->Id, false);
    // The cell's level is set to -1 after the skill, because the label below tells it.
    cell->SetLevel(-1);
    // The level in use stands before the totem's own level, such as 3/5. Without a hero it is 0/5.
    Text("#LabelSkillLv", "Lv %d/%d", level, m_building->level);
    Text("#CanvasAttack.Label", "%d", hero ? hero->GetAttack() : 0);
    PlaceRow(Get<D_Canvas>("#CanvasAttack"), 2);
    // The gem on the building isn't in every layout, so it is looked for first.
    if (GetControl("#CanvasBuilding.ImageGem")) Grey("#CanvasBuilding.ImageGem", !hero);

    auto* place = Get<D_Canvas>("#CanvasHero");
    place->Visible({{"HeroNewCanvas", hero}, {"ImageGem", hero}, {"LabelGem", hero}});
    if (!hero) return;
    place->Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(hero);
    place->Text("LabelGem", "%d", skillLevel(*hero));
}

void HeroNewTotemFrame::_fillHero(D_Canvas& cell, Hero& hero) {
    HeroPostFrame::_fillHero(cell, hero);
    cell.Text("LabelGem", "%d", skillLevel(hero));
    // This has to follow the base's filling, since the whole cell takes over the grey state of the
    // head.
    cell.SetGray(cell.Get("HeroNewCanvas")->IsGray());
}

void HeroNewTotemFrame::_posting() {
    constexpr int Serves = 2080;
    ShowMsg(Serves);
}
