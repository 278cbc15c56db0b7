/*
 * Lists the heroes of a draw and marks those that are new to the player. Await has to run before
 * the draw's heroes arrive: it keeps the marks known so far, and the next Recruits object uses
 * them up. Without it, the marks are gathered when the object is made.
 */
#include "Classes/Logic/Hero/Recruits.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/HeroHandler.h"

bool IsAnnounced(const Recruit& recruit) {
    constexpr u8 OfNoCamp = 8;
    const T_HeroInfo* info = recruit.isNew ? StaticDB::GetHeroInfo(recruit.hero) : nullptr;
    return info && info->Quality >= Quality_Purple && info->Race != OfNoCamp;
}

static std::set<u16> marksOfAll() {
    std::set<u16> marks;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info) marks.insert(hero->info->Mark);
    // Heroes held only as cards count as known too, provided at least one card is left.
    for (const auto& [hero, card] : CItemMgr::m_pThis->GetHeroItems())
        if (const T_HeroInfo* info = StaticDB::GetHeroInfo(hero); info && CItemMgr::m_pThis->GetItemNumByID(card))
            marks.insert(info->Mark);
    return marks;
}

static std::optional<std::set<u16>> s_awaited;  // the player's marks before the last draw, until its answer has come
static const AtLogin s_forget([] { s_awaited.reset(); });

void Recruits::Await() { s_awaited = marksOfAll(); }
// The marks are copied before the reset, so each snapshot serves one object.
Recruits::Recruits() : m_known(s_awaited ? *s_awaited : marksOfAll()) { s_awaited.reset(); }

void Recruits::add(u16 hero, u8 souls) {
    const u16 look = u16(StaticDB::GetHeroSkinChangeId(StaticDB::GetHeroInfo(hero) ? hero : UnknownHero));
    const T_HeroInfo* info = StaticDB::GetHeroInfo(look);
    // Any souls rule out new. The known marks aren't extended, so a new hero drawn twice is new
    // both times.
    if (info) m_all.push_back({look, souls, !souls && !m_known.contains(info->Mark)});
}

bool HaveJoined(const RecordList<MSG_RESP_HEROINFO_TEMPEX>& heroes) {
    for (const MSG_RESP_HEROINFO_TEMPEX& hero : heroes)
        if (GetMainPlayer()->GetHeroById(hero.id)) return true;
    return false;
}
