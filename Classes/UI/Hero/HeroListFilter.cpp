/*
 * Decides whether a hero, or the static info of one, passes the filters whose bits are set in
 * m_filter. _matches asks _isGroupOK for each group, which loops over the group's filters and puts
 * each enabled one to _isOK. Both steps are virtual, so a derived class can replace the rule of a
 * group or of a single filter.
 */
#include "Classes/UI/Hero/HeroListFilter.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"

// Stops at the first filter that settles the answer: a match if one is enough, a miss if all are
// required. With pet and rune both on and required, a hero with a pet but no rune passes the first
// and returns false at the second.
template <class T>
bool HeroListFilter::_isAnyOK(E_HeroListFilter first, E_HeroListFilter last, T* item, bool requireAll) {
    bool isAnyOn = false;
    for (int filter = first; filter <= last; ++filter) {
        if (!_isFilterEnabled(E_HeroListFilter(filter))) continue;
        isAnyOn = true;
        if (_isOK(E_HeroListFilter(filter), item) != requireAll) return !requireAll;
    }
    return requireAll || !isAnyOn;
}

bool HeroListFilter::_isGroupOK(E_HeroListFilter first, E_HeroListFilter last, Hero* hero, bool requireAll) {
    return _isAnyOK(first, last, hero, requireAll);
}

bool HeroListFilter::_isGroupOK(E_HeroListFilter first, E_HeroListFilter last, const T_HeroInfo* info,
                                bool requireAll) {
    return _isAnyOK(first, last, info, requireAll);
}

bool HeroListFilter::_isOK(E_HeroListFilter filter, Hero* hero) {
    // A stationed hero counts as being in neither team, whatever the team manager says.
    const auto isIn = [&](EType_Team kind) {
        return hero->siteType != Site_Stationed && CHeroTeamMgr::m_pThis->IsHeroInTeam(kind, hero);
    };
    switch (filter) {
        case Filter_Site:
            return hero->GetHeroSiteID();
        case Filter_Tower:
            return hero->GetHeroTowerID();
        case Filter_Totem:
            return hero->GetHeroTotemID();
        case Filter_HomeTeam:
            return isIn(Team_SandTableHome);
        case Filter_DungeonTeam:
            return isIn(Team_Dungeon);
        case Filter_Aiding:
            return hero->siteType == Site_Stationed;
        case Filter_Territory:
            return my<Player_PT>()->IsPTHero(hero->id);
        case Filter_Pet:
            return hero->pet;
        case Filter_Rune:
            return hero->GetEquipmentLvlInfoAdd();
        case Filter_Locked:
            return hero->locked;
        case Filter_Camp1 ... Filter_Camp5:
            // An owned hero needs a protector level as well as the right race; for bare info the
            // race is enough.
            return hero->protectorLevel && _isOK(filter, hero->info);
        default:
            return _isOK(filter, hero->info);
    }
}

// Red is 8 and green 11, so red asks for quality 3 and green for 0. Camp1 to Camp5 ask for races 1
// to 5. The other filters describe an owned hero, and bare info fails them.
bool HeroListFilter::_isOK(E_HeroListFilter filter, const T_HeroInfo* info) {
    if (!info) return false;
    if (filter >= Filter_Red && filter <= Filter_Green) return info->Quality == Filter_Green - filter;
    return filter >= Filter_Camp1 && filter <= Filter_Camp5 && info->Race == filter - Filter_Camp1 + 1;
}
