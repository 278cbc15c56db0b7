#include "Classes/Logic/Hero/Recruits.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"

Recruits::Recruits() {
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info) m_known.insert(hero->info->Mark);
    for (const auto& [hero, card] : CItemMgr::m_pThis->GetHeroItems())
        if (const T_HeroInfo* info = StaticDB::GetHeroInfo(hero); info && CItemMgr::m_pThis->GetItemNumByID(card))
            m_known.insert(info->Mark);
}

void Recruits::add(u16 hero, u8 souls) {
    const u16 look = u16(StaticDB::GetHeroSkinChangeId(StaticDB::GetHeroInfo(hero) ? hero : UnknownHero));
    const T_HeroInfo* info = StaticDB::GetHeroInfo(look);
    if (info) m_all.push_back({look, souls, !souls && m_known.insert(info->Mark).second});
}
