/*
 * Loads the hero codex and the chip exchanges from two XML tables and answers lookups by hero,
 * mark or kind. Getters reach the static containers through the DataFile whose reader fills them,
 * so a new getter should take the same way.
 */
#include "Classes/DBC/StaticDB_HeroManual.h"

#include "Classes/DBC/Table.h"

static Table<&T_HeroManualInfo::Id> s_heroes;
static std::map<u16, u16> s_byMark;
static DataFile _loadHeroManualInfo("kq_data/HeroManual.xml", [](XmlRow root) {
    s_heroes.read(root);
    // When two heroes share a mark, the later row overwrites the earlier, so the mark leads to the
    // last one.
    for (XmlRow hero : root) s_byMark[u16(hero("Mark"))] = hero("Id");
});

const std::map<u16, T_HeroManualInfo>& StaticDB::GetHeroManual() { return _loadHeroManualInfo(s_heroes); }
const T_HeroManualInfo* StaticDB::GetHeroManualInfo(u16 hero) { return _loadHeroManualInfo(s_heroes)[hero]; }
u16 StaticDB::GetHeroSoulByHeroMark(u16 mark) { return ValueOf(_loadHeroManualInfo(s_byMark), mark); }

static Table<&T_HeroClipExChangeInfo::KindID> s_exchanges;
static DataFile _loadHeroClipExchangeInfo("kq_data/ExchangeChip.xml", [](XmlRow root) {
    for (XmlRow kind : root) {
        T_HeroClipExChangeInfo& exchange = s_exchanges.add(Read<T_HeroClipExChangeInfo>(kind));
        for (XmlRow hero : kind) {
            // A hero repeated within a kind keeps the last amount here but gets two places in
            // offers.
            exchange.clips[u16(hero("ID"))] = hero("HeroChipNum");
            exchange.offers.push_back({hero("ID"), int(hero("Recommend")) != 0});
        }
    }
});

const T_HeroClipExChangeInfo* StaticDB::GetHeroClipExChangeInfo(u8 kind) {
    return _loadHeroClipExchangeInfo(s_exchanges)[kind];
}

u32 StaticDB::GetHeroClipNum(u16 hero) {
    // The first kind that lists the hero decides, even if a later one asks for another amount.
    for (const auto& [kind, exchange] : _loadHeroClipExchangeInfo(s_exchanges))
        if (const auto found = exchange.clips.find(hero); found != exchange.clips.end()) return found->second;
    return 0;
}
