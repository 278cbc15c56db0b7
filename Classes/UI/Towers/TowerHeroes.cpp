/*
 * Helpers that read, sort and draw tower heroes for several screens. Ownership, level and order
 * all rest on ownOf, which gives null for a hero whom the player lacks. The drawing functions
 * write to the paths that their caller names, and the stars come from the cards of the battle.
 */
#include "Classes/UI/Towers/TowerHeroes.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ScrollViewEx.h"

static const MSG_GCS_HERO_DATA* ownOf(const T_TDHero& hero) {
    return my<Player_TowerDefence>()->GetTDHeroInfo(hero.HeroID);
}

// The player's own heroes come first, by quality; among equals the most experienced, then the newest.
std::vector<const T_TDHero*> SortedTowerHeroes() {
    std::vector<const T_TDHero*> heroes;
    for (const auto& [id, hero] : StaticDB::PrepareTDHeroDatas()) heroes.push_back(&hero);
    std::ranges::sort(heroes, {}, [](const T_TDHero* hero) {
        const MSG_GCS_HERO_DATA* own = ownOf(*hero);
        // Tuples compare from left to right, and false sorts before true, which puts owned heroes
        // first. Negation turns an order round: of two owned heroes with equal quality, 900
        // experience gives -900 and comes before -400. Heroes not owned go by rising id.
        return std::tuple(!own, hero->Quality, own ? -i64(own->exp) : 0, own ? -hero->HeroID : hero->HeroID);
    });
    return heroes;
}

bool IsTowerHeroOwn(const T_TDHero& hero) { return ownOf(hero); }

int GetTowerHeroLevel(const T_TDHero& hero) {
    const MSG_GCS_HERO_DATA* own = ownOf(hero);
    const T_TDHeroLevel* level = own ? StaticDB::GetTDHeroLvDatas(hero.LevelGroup, own->exp) : nullptr;
    // An owned hero without a matching entry in the level table also gives 0.
    return level ? level->Level : 0;
}

// ---- in cells

void ShowTowerHero(D_Paths& cell, const T_TDHero& hero, const TowerHeroCell& names) {
    if (auto* picture = cell.Get<D_ItemNewCanvas>(names.hero)) {
        picture->SetHero(u16(hero.ModelID));
        picture->SetTouchEnable(false);
    }
    if (names.camp) cell.Image(names.camp, "ui/res/Protector/icon_%d.png", hero.Race);
}

constexpr int Stars = 5;

void ShowTowerStars(D_Paths& cell, const char* pattern, int first, const KqEffectCard& card) {
    const char* lit = card.type == Card_Awakening ? "ui/res/Holy/star01.png" : "ui/res/Holy/star_bright.png";
    // Level 1 lights no star and level 4 lights three. Awakening cards use another picture for the
    // lit ones.
    for (int star = 0; star < Stars; ++star)
        cell.Image(FormatText(pattern, {first + star}), star < card.level - 1 ? lit : "ui/res/Holy/star_dark.png");
}

KqEffectCard GetTowerStars(const EffectCards& cards, int hero) {
    const auto found =
        std::ranges::find_if(cards, [=](const KqEffectCard& card) { return card.isHeros() && card.id == hero; });
    // Without a card the hero counts as level 1, which ShowTowerStars draws with all stars dark.
    return found == cards.end() ? KqEffectCard{u16(hero), Card_Star, 1, u16(hero), 0, 0} : *found;
}

int GetTowerModel(const T_TDHero& hero, const KqEffectCard& card, bool needsStars) {
    // All five stars are lit from level 6 on, hence the comparison with > instead of >=.
    const bool isAwake = card.type == Card_Awakening && (!needsStars || card.level > Stars);
    return isAwake ? hero.AwakeModelID : hero.ModelID;
}

void ShowFromTop(D_ScrollViewEx& column) {
    constexpr float Gap = 14;
    const engine::Size seen = column.getViewSize();
    // The first layout measures the content and the second places it in the new height. With 300
    // visible and 500 of content the offset is 300 - 500 = -200, which shows the top; shorter
    // content is stretched to the view and gets 0.
    const float height = std::max(seen.height, Tool_forceDoLayout(column.GetContent(), Gap, {.column = true}));
    column.setContentSize({seen.width, height});
    Tool_forceDoLayout(column.GetContent(), Gap, {.column = true});
    column.AdjustViewOffset({0, seen.height - height});
}
