/*
 * Dresses one card for a hero, with a ground and a name ribbon that follow his quality.
 */
#include "Classes/UI/Hero/HeroCard.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "uitoolkit/D_Canvas.h"

// The ribbon behind a hero's name, coloured by his quality
static std::string nameplateOf(const T_HeroInfo& hero) {
    // An awakened hero of purple quality gets "org"; otherwise quality is the index, and values
    // above 3 share the last plate: 5 becomes min(5, 3) = 3, "red".
    constexpr const char* Plates[] = {"green", "blue", "purple", "red"};
    return FormatText(
        "ui/res/HeroNew/quality_%s.png",
        {hero.Quality == Quality_Purple && hero.Awake ? "org" : Plates[std::min<size_t>(hero.Quality, 3)]});
}

void FillHeroCard(D_Canvas& card, const T_HeroInfo& hero, const std::string& picture) {
    card.Image("ImageCard", "ui/res/common/hero_bk_%d.png", hero.Quality);
    card.Image("ImageHero", picture);
    card.Image("ImageName", nameplateOf(hero));
    card.TextId("LabelName", hero.NameID);
    const bool hasCamp = HasHeroProtector(hero.Race);
    // Set either way, so a card filled before for another hero doesn't keep that hero's camp.
    card.Visible("CanvasCamp", hasCamp);
    if (hasCamp) card.Image("CanvasCamp.Image", "ui/res/HeroNew/icon_0%d.png", hero.Race);
}
