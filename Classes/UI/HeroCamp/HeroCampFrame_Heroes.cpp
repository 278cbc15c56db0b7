// The heroes of a camp, by their fate maps.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "uitoolkit/D_ListBox.h"

// Collects the heroes of one fate map whose Race equals the camp's id. An unknown map gives an
// empty list, and marks without hero data are skipped.
static std::vector<u16> heroesOf(u8 map, u8 camp) {
    std::vector<u16> heroes;
    if (const auto* fates = StaticDB::GetHeroFateByMap(map))
        for (const auto& [mark, fate] : *fates)
            if (const T_HeroInfo* hero = StaticDB::GetHeroInfoByMark(mark); hero && hero->Race == camp)
                heroes.push_back(hero->Id);
    return heroes;
}

void HeroCampFrame::_updateHeroList() {
    // Rebuilds the list only if it holds another camp's heroes. SetCurHeroCampId sets m_listedCamp
    // to 0, which forces a rebuild.
    if (std::exchange(m_listedCamp, _camp()) == _camp()) return;
    ScrollText("InfoCanvs.HeroListCanvs.TipCanvs.Tip", GetTextInfo(m_pCurCamp->CaHeroText));
    std::vector<const T_HeroFateMapInfo*> maps;
    for (const auto& [id, map] : StaticDB::GetHeroFateMaps())
        if (!heroesOf(id, _camp()).empty()) maps.push_back(&map);
    auto* list = Get<D_ListBox>("InfoCanvs.HeroListCanvs.HeroListBox");
    list->Build(int(maps.size()));
    for (int i = 0; i < list->Count(); ++i) _updateMapListItem(*list->Data(i)->Get<D_Canvas>("ItemCanvas"), *maps[i]);
}

void HeroCampFrame::_updateMapListItem(D_Canvas& row, const T_HeroFateMapInfo& map) {
    const std::vector<u16> heroes = heroesOf(map.ID, _camp());
    row.TextId("NameCanvs.NameLabel", map.NameId);
    // Up to five heroes stand in the middle, more stand in two rows.
    constexpr int InRow = 5;
    // The two heights are read once, from the first row filled, before any place is moved. Reading
    // them later could return positions already changed below.
    if (m_heroRows == std::pair(0.f, 0.f))
        m_heroRows = {row.Get("Hero1")->getPositionY(), row.Get("Hero6")->getPositionY()};
    const auto& [upper, lower] = m_heroRows;
    row.ForEach("Hero%d", 1, 2 * InRow, [&](D_Canvas& place, int n) {
        place.setVisible(n <= int(heroes.size()));
        if (!place.isVisible()) return;
        // With heights 90 and 10, four heroes all stand at 50; of seven heroes, the first five
        // stand at 90 and the other two at 10.
        place.setPositionY(heroes.size() <= InRow ? (upper + lower) / 2 : n <= InRow ? upper : lower);
        auto* cell = place.Get<D_ItemNewCanvas>("ItemNewCanvas");
        // The index is in range because places beyond the last hero have returned above.
        cell->SetHero(heroes[n - 1]);
        cell->SetGray(!StaticDB::IsHeroFateMapOpen(map.ID));
    });
}
