/*
 * Answers questions about building, upgrading and paying without changing anything. The answers
 * are worked out anew at each call from the player's building list and the static tables, so they
 * hold only until the list changes. Prices come back as a PayInfo that also tells what is missing
 * and what it costs to make that up.
 */
#include "Classes/Logic/City/Player_BuildingRules.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"

template Player_BuildingRules* my();

static auto& buildings() { return GetMainPlayer()->GetBuildingList(); }
// A job whose time has run out stops counting even before the building is marked idle.
static bool isBusy(const Building* building) { return !building->idle && building->spareTime > 0; }

const BuildingLevel* Player_BuildingRules::CheckBuildingDepend(const T_BuildLvlInfo* level) {
    for (const BuildingLevel& need : level->Upgrade_Condition) {
        // One and the same building must have both the kind and the level. The pointer returned
        // points into the given row.
        const bool met = std::ranges::any_of(buildings(), [&](const auto& entry) {
            return entry.second->baseId == need.id && entry.second->level >= need.level;
        });
        if (!met) return &need;
    }
    return nullptr;
}

bool Player_BuildingRules::CheckUpgradeBuilding(Building* building) {
    // With 10 levels, a building at 9 passes and one at 10 doesn't.
    return building && building->idle && building->info && building->level < building->info->LevelCount();
}

bool Player_BuildingRules::CheckChangeBuilding(Building* building) {
    return building && building->idle && building->levelInfo && !building->levelInfo->Building_Evolution.empty();
}

int Player_BuildingRules::GetLimitLvl(u16 baseId) {
    const T_BuildInfo* center = StaticDB::GetCityCentreInfo();
    if (!center) return 0;
    const auto names = [&](const T_BuildLvlInfo& level) { return level.Number_Of_Buildings.contains(baseId); };
    // Takes the first row of the centre that names the kind: if rows 3 and 4 both do, the answer
    // is 3. No row gives 0.
    const auto level = std::ranges::find_if(center->levels, names);
    return level == center->levels.end() ? 0 : level->Lvl;
}

int Player_BuildingRules::GetBuildingQueueNum() {
    return std::ranges::count_if(buildings(), [](const auto& entry) { return isBusy(entry.second); });
}

Building* Player_BuildingRules::getConstructBuild() {
    // The time is in seconds, so only jobs with more than six minutes left count; the first in
    // list order wins.
    for (auto [id, building] : buildings())
        if (!building->idle && building->spareTime > 360) return building;
    return nullptr;
}

int Player_BuildingRules::GetMinSpeedTimeExchange() {
    int cheapest = 0;
    for (auto [id, building] : buildings()) {
        if (building->spareTime <= 0 || building->info->Type == BuildingType_Obstacle) continue;
        const int price = my<Player_Wealth>()->BuildingTimeExchange(building);
        // A job that costs nothing can't be beaten, so the search ends. A result of 0 therefore
        // means a free job or no job.
        if (price < 1) return 0;
        if (!cheapest || price < cheapest) cheapest = price;
    }
    return cheapest;
}

static float petDiscount() {
    const auto* bonus = Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_BuildingPrice);
    // A bonus of 25 gives a factor of 0.75.
    return bonus ? (100 - bonus->Number1) / 100.0f : 1;
}

PayInfo Player_BuildingRules::GetPayInfoBuilding(u16 baseId, u8 level) {
    const T_BuildInfo* building = StaticDB::GetBuildInfo(baseId);
    const T_BuildLvlInfo* row = StaticDB::GetBuildLvlInfo(baseId, level);
    if (!building || !row) return {};

    const bool isOfDomain = baseId >= Base_FirstOfDomain;
    // First construction, obstacles and domain buildings cost the full price, whatever the pet.
    const float factor = level == 1 || building->Type == BuildingType_Obstacle || isOfDomain ? 1 : petDiscount();
    const auto price = [&](E_PayInfoType type, float amount, int held) {
        PayInfo pay{.type = type, .amount = static_cast<int>(amount)};
        // A price of 1000 at 0.75 is 750; with 500 held, remain is -250 and exchange is the price
        // of those 250.
        pay.remain = held - pay.amount;
        if (pay.remain < 0) pay.exchange = my<Player_Wealth>()->ProduceExchange(-pay.remain, type);
        return pay;
    };
    if (isOfDomain)
        return price(Pay_ConsortiaWealth, row->Upgrade_Gold, int(GetMainPlayer()->GetConsortiaMySelf()->wealth));
    // The first column that isn't zero decides the currency. Credit and items get neither the
    // discount nor a remainder.
    if (row->Upgrade_Gold) return price(Pay_Money, factor * row->Upgrade_Gold, GetMainPlayer()->GetMoney());
    if (row->Upgrade_Crystal) return price(Pay_Crystal, factor * row->Upgrade_Crystal, GetMainPlayer()->GetCrystal());
    if (row->Upgrade_Point) return {.type = Pay_Credit, .amount = row->Upgrade_Point};
    if (row->Upgrade_item.id && row->Upgrade_item.count)
        return {.type = Pay_Item, .amount = row->Upgrade_item.count, .item = row->Upgrade_item.id};
    return {};
}

int Player_BuildingRules::GetOwnBuilders() { return GetMainPlayer()->GetBuildingQueueExtra() + 2; }

int Player_BuildingRules::GetAddQueueCredit() {
    const u8 bought = GetMainPlayer()->GetBuildingQueueExtra();
    // The prices run for 0 to 2 bought builders. With 3 the player has all five, and 0 means that
    // none is left to buy.
    return bought > 2 ? 0 : StaticDB::GetAddQueueCredit(bought);
}
