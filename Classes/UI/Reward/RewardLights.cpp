/*
 * Picks the light effects for a reward from its kind and quality and plays them on its cell.
 * lightsOf finds the quality in the table that fits the kind, and shineOf turns it into effect
 * numbers. An empty list means that the reward gets no light.
 */
#include "Classes/UI/Reward/RewardLights.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

constexpr int Behind = 314, MostBehind = 4, Around = 347, MostAround = 5;

// Adds the quality to the base of each effect. Quality 3 gives 317 and 350; quality 5 gives only
// 352, as the lights behind end at 4; quality 0 gives none. With leastBehind = 4, quality 3 keeps
// only 350.
static std::vector<u16> shineOf(int quality, int leastBehind = 1) {
    std::vector<u16> lights;
    if (quality >= leastBehind && quality <= MostBehind) lights.push_back(u16(Behind + quality));
    if (quality >= 1 && quality <= MostAround) lights.push_back(u16(Around + quality));
    return lights;
}

static std::vector<u16> lightsOf(const T_ItemCustomData& data) {
    constexpr int GreatEgg = 3, FinePet = 2, FineRelic = 4;
    const u16 id = u16(data.id);
    // The same id is looked up in all three tables, though it belongs to one of them. Only the row
    // that fits the kind may be used below, and it can be null.
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(id);
    const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(id);
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(id);
    switch (data.kind) {
        case ItemCell_Item:
        case ItemCell_Posy:
        case ItemCell_Rune:
            return shineOf(item ? item->Quality : 0);
        case ItemCell_Hero:
        case ItemCell_HeroSoul:
            // Hero qualities start one lower than those of items, so a hero of quality 0 already
            // shines with 315 and 348. The 0 for a missing hero stays without light.
            return shineOf(hero ? hero->Quality + 1 : 0);
        case ItemCell_Pet:
            return hero && hero->Quality == FinePet ? std::vector<u16>{121, 122, 65} : std::vector<u16>{};
        case ItemCell_PetEgg:
            if (id == GreatEgg) return {64, 65};
            // Eggs 1 and 2 get the small effect; id 0 and ids above 3 get none.
            return id && id < GreatEgg ? std::vector<u16>{14} : std::vector<u16>{};
        case ItemCell_Holy:
            return shineOf(relic ? relic->Quality : 0, FineRelic);
        case ItemCell_HolyChip:
            // Only chips of a fine relic shine, and only from behind, with 318. Others leave the
            // switch and get the empty list.
            if (relic && relic->Quality == FineRelic) return {Behind + FineRelic};
    }
    return {};
}

void LightReward(D_ItemNewCanvas& cell) { cell.PlayUIEffect(lightsOf(cell.GetItemData())); }
