/*
 * Draws a relic's stars and attributes into controls found by name, setting each place on every
 * call so that nothing from an earlier relic remains.
 */
#include "Classes/UI/Relics/HolyLook.h"

#include "Classes/Logic/Tools/Tool_Hero.h"

void ShowHolyStars(D_Canvas& row, const T_HeroHoly_Data& relic, int further, bool showsDark) {
    constexpr int Most = 5;
    // With `further` at 0 this is the present star; other values ask for one that many steps away.
    // If 3 are lit, "a4" and "a5" turn dark, or are hidden without showsDark.
    const int lit = relic.GetStar(further).Star;
    const char* bright = relic.IsAwakened(further) ? "ui/res/Holy/star01.png" : "ui/res/Holy/star_bright.png";
    for (int i = 1; i <= Most; ++i) {
        const std::string star = FormatText("a%d", {i});
        row.Visible(star, showsDark || i <= lit);
        row.Image(star, i <= lit ? bright : "ui/res/Holy/star_dark.png");
    }
}

void ShowHolyAttributes(D_Paths& place, const char* pattern, const char* number, const T_HeroHolyInfo& relic,
                        size_t star, int level) {
    const std::vector<T_HeroHolyAttr> attributes = StaticDB::GetHeroHolyAttr(relic, star, level);
    for (size_t i = 0; i < 2; ++i) {
        // Control names count from 1. Both lines must exist in the layout, even for a relic with
        // one attribute, whose second line is hidden.
        auto* line = place.Get<D_Canvas>(FormatText(pattern, {int(i + 1)}));
        line->setVisible(i < attributes.size());
        if (i >= attributes.size()) continue;
        const auto type = E_HERO_ATTR_TYPE(attributes[i].type);
        line->Text(number, "+%d", attributes[i].value);
        line->Image("Icon", GetHeroAttrIcon(type));
        line->TextId("Label", GetHeroAttrText(type));
    }
}
