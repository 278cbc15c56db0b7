/*
 * Raises a tower hero by one level, paid from the player's pool of hero experience. The button
 * only sends a request; the numbers change when TowerHeroRaised or TowerHeroesChanged arrives and
 * _refreshMain reads the new state.
 */
#include "Classes/UI/Towers/TowerDefenseHeroUpgradeFrame.h"

#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "uitoolkit/D_ProgressEx.h"

void TowerDefenseHeroUpgradeFrame::Show(int hero) {
    // Hero 0 means none. While the form is open the hero can't be switched, so the button keeps
    // acting on the one shown.
    if (!hero || IsShow()) return;
    m_hero = hero;
    Show(true);
}

void TowerDefenseHeroUpgradeFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(false); });
    Click("#BtnUp", [this] { RequestTDHeroUpgrade(m_hero); });
}

void TowerDefenseHeroUpgradeFrame::_initData() {
    Listen({TowerHeroRaised, TowerHeroesChanged}, &TowerDefenseHeroUpgradeFrame::_refreshMain);
    _refreshMain();
}

void TowerDefenseHeroUpgradeFrame::_refreshMain() {
    constexpr int Full = 100;
    const T_TDHero* hero = StaticDB::GetTDHeroDatas(m_hero);
    const MSG_GCS_HERO_DATA* own = my<Player_TowerDefence>()->GetTDHeroInfo(m_hero);
    const T_TDHeroLevel* level = hero && own ? StaticDB::GetTDHeroLvDatas(hero->LevelGroup, own->exp) : nullptr;
    // A hero who isn't in the table or isn't owned has no level to draw.
    if (!level) return;
    const T_TDHeroLevel* next = StaticDB::GetTDHeroNextLvDatas(hero->LevelGroup, level->Level + 1);
    ShowTowerHero(*this, *hero, {.hero = "#HeroNode", .camp = nullptr});
    Text("#LabeLPropertyNum", "%d", level->Level);
    Text("#LabelLvNum", "%d", hero->Attack + level->AddAttack);
    // At the top level there is no next row: all that concerns the upgrade is hidden, and #MaxTip
    // takes its place.
    Visible({{"#LabelExp", next},
             {"#LabelLvAddNum", next},
             {"#LabelPropertyAddNum", next},
             {"#CanvasExp", next},
             {"#LoadingAddExp", next},
             {"#BtnUp", next},
             {"#MaxTip", !next}});
    auto *bar = Get<D_ProgressEx>("#LoadingExp"), *preview = Get<D_ProgressEx>("#LoadingAddExp");
    // Both count from the start of the current level. With the level at 100, the next at 250 and
    // 160 gained, learned is 60 of a span of 150. At the top level the bar is simply full.
    const int span = next ? next->Exp - level->Exp : Full, learned = next ? own->exp - level->Exp : Full;
    bar->SetMaximum(span);
    bar->SetContentValue(learned);
    if (!next) return;

    // What is still missing, 90 in that example, not the whole span.
    const int pool = my<Player_TowerDefence>()->GetTDInfo().heroExp, needed = next->Exp - own->exp;
    Text("#LabelPropertyAddNum", "+1");
    Text("#LabelLvAddNum", "+%d", next->AddAttack - level->AddAttack);
    Text("#LabelExp", "%d/%d", learned, span);
    preview->SetMaximum(span);
    // Shows how far the pool would bring the bar, at most to its end: a pool of 70 gives 130, and
    // one of 500 stops at 150. The sum is made in 64 bits, so a large pool can't overflow it.
    preview->SetContentValue(int(std::min<i64>(span, i64{learned} + pool)));
    Get<D_ItemNewCanvas>("#CanvasExp.ItemNode")
        ->SetTDItem({.id = 1, .count = needed, .ownedCount = pool, .kind = ItemCell_TDExp});
    // A pool that exactly equals the need is enough.
    Enable("#BtnUp", pool >= needed);
}
