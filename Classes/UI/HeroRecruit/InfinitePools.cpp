#include "Classes/UI/HeroRecruit/InfinitePools.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

std::vector<const T_HeroInfo*> HeroesOf(const HeroInfinitePool& pool) {
    const auto values = std::array<u16, 100>(pool.values);
    const std::span listed(values.data(), std::min<size_t>(pool.valueCount, values.size()));
    std::vector<const T_HeroInfo*> heroes;
    if (pool.kind != InfinitePool_Free) {
        for (u16 id : listed)
            if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(id)) heroes.push_back(hero);
        return heroes;
    }
    for (const auto& [id, hero] : StaticDB::GetHeroInfos())
        if (hero.probability && !std::ranges::count(listed, id)) heroes.push_back(&hero);
    return heroes;
}

void ShowHero(D_Canvas& cell, const T_HeroInfo* hero) { cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetHero(hero->Id); }

void ChooseInfinite(int pool, E_InfiniteOperation operation) {
    auto* recruit = my<Player_HeroRecruit>();
    if (recruit->IsRecruiting()) return;
    recruit->_setRecruiting(true);
    RequestHeroInfiniteChoose(pool, operation);
}

std::string TitleOf(const HeroInfinitePool& pool) {
    return {pool.title.data(), strnlen(pool.title.data(), pool.title.size())};
}
