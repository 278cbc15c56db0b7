/*
 * Lists a tower hero's five attributes and numbers the descriptions of his talents. The base
 * values come from the hero's table row; attack also gains from his level and from the player's
 * runes. All of it is worked out once, as the form opens.
 */
#include "Classes/UI/Towers/TowerDefenseDetailsAdditionFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "battle/EndlessTowerConfig.h"

void TowerDefenseDetailsAdditionFrame::Show(int hero) {
    // While the form is open, a call for another hero is ignored.
    if (IsShow()) return;
    m_hero = hero;
    Show(true);
}

void TowerDefenseDetailsAdditionFrame::_initData() {
    const T_TDHero* hero = StaticDB::GetTDHeroDatas(m_hero);
    if (!hero) return;
    const int learned = StaticDB::GetLevelHeroAttAdd(hero->LevelGroup, GetTowerHeroLevel(*hero));
    const int runes = EndlessTowerConfig::GetEndlessRuneUp(my<Player_Journey>()->GetEndlessRuneTotal());
    // The order is fixed: position i picks the icon through ConvertToTDHeroAttr(i) and the label
    // #LabelAdd<i>. Attack of 100 with 20 from the level and 5 from runes shows 125.
    const std::array values{hero->Attack + learned + runes, hero->Attack_Speed, hero->Crit, hero->Hit_DMG,
                            hero->Roquet};
    for (u8 i = 0; i < values.size(); ++i) {
        Get<D_PropertyCanvas>(FormatText("#PropertyIcon%d", {i}))->SetPropertyTip(Hero::ConvertToTDHeroAttr(i));
        Text(FormatText("#LabelAdd%d", {i}), std::to_string(values[i]));
    }

    std::string talents;
    // Counts only talents found in the table, so the numbers have no gaps. The braces below
    // evaluate from left to right: the line break is decided before number is raised, and the
    // first talent gets none.
    int number = 0;
    const MSG_GCS_HERO_DATA* own = my<Player_TowerDefence>()->GetTDHeroInfo(m_hero);
    for (size_t i = 0; own && i < own->talents.size(); ++i)
        if (const T_TDHeroTalent* talent = StaticDB::GetTDHeroTalentInfo(hero->TalentGroup, own->talents[i]))
            talents += FormatText("%s%d.%s", {number ? "\n" : "", ++number, GetTextInfo(talent->Describe)});
    ScrollText("#LabelInfo", talents);
}
