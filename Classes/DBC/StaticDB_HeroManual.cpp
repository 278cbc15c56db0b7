#include "Classes/DBC/StaticDB_HeroManual.h"

#include "Classes/DBC/Table.h"

static Table<&T_HeroManualInfo::Id> s_heroes;
static DataFile _loadHeroManualInfo("kq_data/HeroManual.xml", [](XmlRow root) { s_heroes.read(root); });

const std::map<u16, T_HeroManualInfo>& StaticDB::GetHeroManual() { return s_heroes; }
const T_HeroManualInfo* StaticDB::GetHeroManualInfo(u16 hero) { return _loadHeroManualInfo(s_heroes)[hero]; }

static std::map<u8, std::map<u16, u32>> s_clips;  // by kind of exchange and hero
static DataFile _loadHeroClipExchangeInfo("kq_data/ExchangeChip.xml", [](XmlRow root) {
    for (XmlRow kind : root) {
        auto& heroes = s_clips[u8(kind("KindID"))];
        heroes.clear();
        for (XmlRow hero : kind) heroes[u16(hero("ID"))] = hero("HeroChipNum");
    }
});

u32 StaticDB::GetHeroClipNum(u16 hero) {
    for (const auto& [kind, heroes] : _loadHeroClipExchangeInfo(s_clips))
        if (const auto found = heroes.find(hero); found != heroes.end()) return found->second;
    return 0;
}
