/*
 * Fills the cells for a fighter's powers, either from a hero the player can inspect or from plain
 * ids for a boss. Both ways share the same helpers for skills and runes, and each cell is paired
 * with a tap that opens the matching explanation. What is missing is drawn as unknown and doesn't
 * react to taps.
 */
#include "Classes/UI/Hero/FighterPowers.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Hero/HeroSkillInfoAlertFrame.h"

// The tap is attached even to an unknown cell, but touch is off there, so tell never runs with an
// empty id. Touch is set each time because a cell may be filled again for another fighter.
static void explain(D_TalentCanvas* cell, bool isKnown, std::function<void()> tell) {
    if (!isKnown) cell->SetUnknown();
    cell->SetTouchEnable(isKnown);
    cell->OnClick([=](D_Control*) { tell(); });
}

static void showSkill(D_TalentCanvas* cell, u16 skill) {
    if (!cell) return;
    cell->SetSkill(skill, false);
    explain(cell, skill, [skill] { HeroSkillInfoAlertFrame::m_pThis->ShowSkill(skill, true); });
}

static void showRunes(const PowerCells& cells, const std::array<u16, 2>& runes) {
    for (int type = 0; type < 2; ++type) {
        D_ItemNewCanvas* cell = cells.runes[size_t(type)];
        const u16 rune = runes[size_t(type)];
        // The place in the array is also the rune's type, so the two runes must not be swapped.
        rune ? cell->SetRune(rune, type) : cell->SetUnknowRune(type, -1);
        cell->SetClickEnabled(rune);
    }
}

void ShowPowers(const PowerCells& cells, Hero& hero) {
    if (cells.pet) cells.pet->SetPet(hero.pet, true);
    showSkill(cells.skill, hero.GetSkillId());
    showSkill(cells.talent, hero.GetTalentSkillId());
    showRunes(cells, {hero.GetPosys()[0], hero.GetPosys()[1]});
    const bool works = hero.soulArms && Player_SoulArms::GetWorkSoulArmsSkill(hero.soulArms);
    if (works) cells.soulArms->SetSoulArmsSkill(hero.soulArms->id, true, cells.levelOnly);
    // The id is copied, so the tap doesn't depend on the hero's arms still being there. It stays 0
    // when none work, as hero.soulArms may be null then.
    explain(cells.soulArms, works, [id = works ? hero.soulArms->id : 0] {
        HeroSkillInfoAlertFrame::m_pThis->ShowSoulArmsSkill(u16(id), true);
    });
}

void ShowPowers(const PowerCells& cells, const BossPowers& boss) {
    showSkill(cells.skill, boss.skill);
    const T_TalentInfo* talent = StaticDB::GetTalentInfo(boss.talent);
    if (talent) cells.talent->SetTalent(boss.talent, false);
    // A talent is explained by its first skill; without talent data the id is 0 and the cell stays
    // closed to taps.
    explain(cells.talent, talent,
            [id = talent ? talent->SkillID[0] : 0] { HeroSkillInfoAlertFrame::m_pThis->ShowSkill(u16(id), true); });
    showRunes(cells, boss.runes);
    const bool works = StaticDB::GetSoulArmsSkillInfo(boss.soulArmsSkill);
    if (works) cells.soulArms->SetSoulArmsSkillById(boss.soulArmsSkill, true, boss.showsCap, !boss.showsCap);
    explain(cells.soulArms, works, [boss] {
        HeroSkillInfoAlertFrame::m_pThis->ShowSoulArmsSkillById(boss.soulArmsSkill, true, boss.showsCap);
    });
}
