/*
 * Shows a hero either through a complete "HeroNewCanvas" or by filling single pictures and labels.
 * In the second case the parts that some layouts lack are tested for or hidden as leftovers, and
 * the result is null even though the hero was drawn. A call without a hero is valid and clears
 * what an earlier one left.
 */
#include "Classes/UI/Common/Cells/HeroHead.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "uitoolkit/D_Image.h"

static void showTalent(D_Canvas& cell, const Hero* hero) {
    // The place for a talent is looked for only with a hero, so the lookup below can read the hero
    // without another check.
    const bool hasPlace = hero && cell.GetControl("talentIconBg");
    const T_SkillInfo* talent = hasPlace ? StaticDB::GetSkillInfo(hero->GetTalentSkillId()) : nullptr;
    if (!talent) return cell.HideLeftovers({"CareerImgTalent", "talentIconBg"});
    cell.Visible({{"talentIconBg", true}, {"CareerImgTalent", true}});
    cell.Image("CareerImgTalent", "icon/skill/%s.png", talent->Icon.data());
}

D_HeroNewCanvas* ShowHeroHead(D_Canvas& cell, Hero* hero) {
    if (auto* head = dynamic_cast<D_HeroNewCanvas*>(cell.GetControl("HeroNewCanvas"))) {
        head->setVisible(hero);
        if (hero) head->SetHero(hero);
        return head;
    }
    const bool hasStars = cell.GetControl("StarNumLabel");
    cell.HideLeftovers({"CareerImg", "TalentIconImg", "SkillLvl"});
    showTalent(cell, hero);
    // This runs before the test for a missing hero, so that the same line shows these parts or
    // hides them.
    for (const char* part : {"HeadBkImg", "IconImg", "LvlLabel"}) cell.Visible(part, hero);
    if (!hero) return cell.HideLeftovers({"AwakeImg", "StarImg", "StarNumLabel", "TopLevelImg"}), nullptr;
    const T_HeroInfo& info = *hero->info;
    cell.Text("LvlLabel", "Lv%d", hero->level);
    cell.Image("IconImg", GetHeroPortrait(info, "_s"));
    SetHeroBkgByHero(cell.Get<D_Image>("HeadBkImg"), hero);
    if (!hasStars) return nullptr;
    // A peak level takes the place of the stars. A hero with 5 stars and a peak row of level 12
    // shows 12 beside "TopLevelImg"; if the row is missing, the 5 stars are shown as usual.
    const bool hasPeak = hero->IsCanPeakLevel() && hero->topLevel;
    const TopLevelInfo* peak = hasPeak ? StaticDB::GetTopLevelInfoByLvl(hero->topLevel) : nullptr;
    cell.Visible({{"AwakeImg", !peak}, {"StarImg", !peak}, {"TopLevelImg", peak}, {"StarNumLabel", true}});
    cell.Image("AwakeImg", GetHeroAwakeResources(info.Awake));
    cell.Text("StarNumLabel", "%d", peak ? int(peak->Lv) : int(info.Star));
    return nullptr;
}
