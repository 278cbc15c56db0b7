// The filters for lists of heroes.
#pragma once
#include "engine/Std.h"

class Hero;
struct T_HeroInfo;

enum E_HeroListFilter : int {  // the tags of the boxes to tick
    Filter_Site = 1,
    Filter_Tower,
    Filter_Totem,
    Filter_HomeTeam,
    Filter_DungeonTeam,
    Filter_Aiding,
    Filter_Territory,
    Filter_Red,
    Filter_Purple,
    Filter_Blue,
    Filter_Green,
    Filter_Pet,
    Filter_Rune,
    Filter_Camp1,
    Filter_Camp2,
    Filter_Camp3,
    Filter_Camp4,
    Filter_Camp5,
    Filter_Locked,
};

// Filters of one kind. A hero must match one of the filters that are on; with none on, all heroes match.
struct HeroFilterGroup {
    E_HeroListFilter first, last;
    bool requireAll = false;
};
constexpr HeroFilterGroup FilterGroup_Post{Filter_Site, Filter_Territory},
    FilterGroup_Quality{Filter_Red, Filter_Green}, FilterGroup_Attached{Filter_Pet, Filter_Rune, true},
    FilterGroup_Camp{Filter_Camp1, Filter_Camp5}, FilterGroup_Lock{Filter_Locked, Filter_Locked};

class HeroListFilter {
  public:
    virtual ~HeroListFilter() = default;

  protected:
    virtual bool _isGroupOK(E_HeroListFilter first, E_HeroListFilter last, Hero* hero, bool requireAll);
    virtual bool _isGroupOK(E_HeroListFilter first, E_HeroListFilter last, const T_HeroInfo* info, bool requireAll);
    virtual bool _isOK(E_HeroListFilter filter, Hero* hero);
    virtual bool _isOK(E_HeroListFilter filter, const T_HeroInfo* info);
    bool _isFilterEnabled(E_HeroListFilter filter) const { return m_filter >> (Filter_Locked - filter) & 1; }
    template <class T>
    bool _matches(T* item, std::initializer_list<HeroFilterGroup> groups) {
        return std::ranges::all_of(groups, [&](const HeroFilterGroup& group) {
            return _isGroupOK(group.first, group.last, item, group.requireAll);
        });
    }
    int _preferenceGroup() const { return int(m_filter >> 24) - 1; }  // -1: all heroes

    u32 m_filter = 0;  // filter f is bit 19 - f; bits 24 to 31 hold the preference group, from 1

  private:
    template <class T>
    bool _isAnyOK(E_HeroListFilter first, E_HeroListFilter last, T* item, bool requireAll);
};
