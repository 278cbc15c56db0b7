#include "Classes/UI/Common/Cells/HeroHead.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "uitoolkit/D_Image.h"

void ShowHeroHead(D_Canvas& cell, Hero* hero) {
    if (cell.GetControl("HeroNewCanvas")) return cell.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(hero);
    const T_HeroInfo& info = *hero->info;
    const bool hasPeak = hero->IsCanPeakLevel() && hero->topLevel;
    const TopLevelInfo* peak = hasPeak ? StaticDB::GetTopLevelInfoByLvl(hero->topLevel) : nullptr;
    cell.Visible({{"AwakeImg", !peak}, {"StarImg", !peak}, {"TopLevelImg", peak}});
    cell.Image("AwakeImg", GetHeroAwakeResources(info.Awake));
    cell.Text("StarNumLabel", "%d", peak ? int(peak->Lv) : int(info.Star));
    cell.TextId("LvlLabel", Phrase::ShortLevel, hero->level);
    cell.Image("IconImg", GetHeroHeadIcon(info));
    SetHeroBkgByHero(cell.Get<D_Image>("HeadBkImg"), hero);
    cell.HideLeftovers({"CareerImg"});
}
