#include "Classes/UI/Battle/HeroGains.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "uitoolkit/D_ProgressEx.h"

void HeroGains::FillRow(D_Canvas& cell, Hero* hero) const {
    constexpr int CanPromote = 500;
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero, 0);

    const auto needed = [&](int level) {
        return level < 1 ? 0 : int(StaticDB::GetHeroUpgradeExp(hero->baseId, u16(level)));
    };
    const int before = needed(hero->level - 1), next = needed(hero->level);
    auto* bar = cell.Get<D_ProgressEx>("Progress");
    bar->SetMaximum(next ? next - before : 1);
    bar->SetContentValue(next ? hero->exp - before : 1);  // there is no level after the last one

    // Those who have reached their limit learnt as much as the others, but it is lost.
    const auto found = learnt.find(hero->id);
    const bool isLimited = hero->IsCanPromotion() || hero->level == hero->info->MaxLvl;
    const int gain = found == learnt.end() ? 0 : found->second < share && isLimited ? share * times : found->second;
    cell.Text("Label", "+%d", gain);
    head->StopUIEffect();
    if (hero->IsCanPromotion()) head->GetControl("CanvasStar.ImageStar")->PlayUIEffect(CanPromote);
}
