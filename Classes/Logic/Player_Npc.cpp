/*
 * Works out how goblin rewards look and how large they are for this user. The icon comes from a
 * fixed table, the amount from the event and the rank that his battle power gives him.
 */
#include "Classes/Logic/Player_Npc.h"

#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Player.h"

const char* Player_Npc::GetGoblinBuildRewardResIcon(u8 type) {
    static const std::map<u8, const char*> icons{
        {2, "ui/res/soldier/Exist_W.png"},    {3, "ui/res/soldier/Honor.png"},
        {4, "ui/res/soldier/Chip.png"},       {6, "ui/res/soldier/BlueCrystal.png"},
        {7, "ui/res/soldier/RedCrystal.png"}, {11, "ui/res/soldier/Prestige.png"},
    };
    const auto found = icons.find(type);
    // Types without an entry, such as 1 or 5, get the Exist_G picture.
    return found == icons.end() ? "ui/res/soldier/Exist_G.png" : found->second;
}

T_GoblinEvent Player_Npc::GetMyGoblinEventReceive(const T_GoblinEvent& event, int times) {
    constexpr u8 Items = 9;
    T_GoblinEvent reward = event;
    const T_NobilityInfo* rank = StaticDB::GetNobilityInfoByBattlePower(GetMainPlayer()->GetBattlePower());
    if (!rank) return reward;
    // GoblinAdd is a percentage, and the fraction is cut off before the multiplication: 15 raised
    // by 10 percent is 16.5, so three times give 3 * 16 = 48, not 49.
    const auto raised = [&](double amount) { return times * int(amount + amount / 100 * rank->GoblinAdd); };
    if (event.Type == Items)
        for (ItemInfo& item : reward.Item) item.count = u16(raised(item.count));
    else
        reward.BaseYield = raised(event.BaseYield);
    return reward;
}
