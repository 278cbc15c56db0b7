/*
 * Holds the player's lesser currencies, spreads coins and crystal over the storage buildings, and
 * works out prices in starlight. Most setters store a value and then announce it through
 * UpdatePlayerData; the two credits live in the role record instead. A change to coins or crystal
 * goes first to the storages and then to the total. The checks at the end return false after
 * telling or asking the player, so a caller can simply stop.
 */
#include "Classes/Logic/Player/Player_Wealth.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/System/CreateRoleFrame.h"

template Player_Wealth* my();

// File-wide, so each Player_Wealth object works on the same values. The nobility starts at 1
// because it is counted from 1.
static struct {
    int consortiaWealth = 0, meritWealth = 0, guildIntegral = 0, shopIntegral = 0;
    u32 blueEssence = 0, redEssence = 0, runesMoney = 0, reputation = 0, reputationDay = 0, consumptiveScore = 0;
    u32 victoryBadges = 0, snatchGiftChips = 0;
    u8 reputationNobility = 1, shopStatus = 0;
    std::map<u16, int> others;  // resources without a member of their own
} s_wealth;

template <class Value>
static void set(Value& member, Value value, E_UpdatePlayerType change) {
    // Stored before the announcement, so whoever reacts to it reads the new value. There is no
    // comparison with the old one: setting an equal value announces again.
    member = value;
    GetMainPlayer()->UpdatePlayerData(change);
}

// clang-format off
void Player_Wealth::SetConsortiaWealth(int wealth) { set(s_wealth.consortiaWealth, wealth, Update_ConsortiaWealth); }
void Player_Wealth::SetMeritWealth(int wealth)     { set(s_wealth.meritWealth, wealth, Update_MeritWealth); }
void Player_Wealth::SetBlueEssence(u32 essence)    { set(s_wealth.blueEssence, essence, Update_BlueEssence); }
void Player_Wealth::SetRedEssence(u32 essence)     { set(s_wealth.redEssence, essence, Update_RedEssence); }
void Player_Wealth::SetRunesMoney(u32 money)       { set(s_wealth.runesMoney, money, Update_RunesMoney); }
void Player_Wealth::SetReputation(u32 reputation)  { set(s_wealth.reputation, reputation, Update_Reputation); }
// Shares its announcement with the total reputation, so listeners can't tell which of the two
// changed.
void Player_Wealth::SetReputationDay(u32 gained)   { set(s_wealth.reputationDay, gained, Update_Reputation); }
void Player_Wealth::SetConsumptiveScore(u32 score) { set(s_wealth.consumptiveScore, score, Update_ConsumptiveScore); }
void Player_Wealth::SetGuildIntegral(int integral) { set(s_wealth.guildIntegral, integral, Update_GuildIntegral); }
void Player_Wealth::SetVictoryBadge(u32 badges)    { set(s_wealth.victoryBadges, badges, Update_VictoryBadge); }
void Player_Wealth::SetBPShopIntegral(int integral){ set(s_wealth.shopIntegral, integral, Update_BPShopIntegral); }
void Player_Wealth::SetSnatchGiftChip(u32 chips)   { set(s_wealth.snatchGiftChips, chips, Update_SnatchGiftChip); }
// Unlike SetRunesMoney, this and ModifyRunesMoney announce nothing; a caller that needs the
// display to follow must see to it.
void Player_Wealth::UpdateRunesMoney(int money)    { s_wealth.runesMoney = money; }
// The member is unsigned, so a negative delta must not exceed what is held: 100 with -30 gives 70.
void Player_Wealth::ModifyRunesMoney(int delta)    { s_wealth.runesMoney += delta; }

int Player_Wealth::GetConsortiaWealth()  { return s_wealth.consortiaWealth; }
int Player_Wealth::GetMeritWealth()      { return s_wealth.meritWealth; }
u32 Player_Wealth::GetBlueEssence()      { return s_wealth.blueEssence; }
u32 Player_Wealth::GetRedEssence()       { return s_wealth.redEssence; }
u32 Player_Wealth::GetRunesMoney()       { return s_wealth.runesMoney; }
u32 Player_Wealth::GetReputation()       { return s_wealth.reputation; }
u32 Player_Wealth::GetReputationDay()    { return s_wealth.reputationDay; }
u32 Player_Wealth::GetConsumptiveScore() { return s_wealth.consumptiveScore; }
int Player_Wealth::GetGuildIntegral()    { return s_wealth.guildIntegral; }
u32 Player_Wealth::GetVictoryBadge()     { return s_wealth.victoryBadges; }
int Player_Wealth::GetBPShopIntegral()   { return s_wealth.shopIntegral; }
u32 Player_Wealth::GetSnatchGiftChip()   { return s_wealth.snatchGiftChips; }
// clang-format on

void Player_Wealth::SetPayCredit(u32 credit) {
    // Bought and free credit are separate fields with one announcement, Update_Credit.
    Player_Role::GetRole().payCredit = credit;
    GetMainPlayer()->UpdatePlayerData(Update_Credit);
}

void Player_Wealth::SetFreeCredit(u32 credit) {
    Player_Role::GetRole().freeCredit = credit;
    GetMainPlayer()->UpdatePlayerData(Update_Credit);
}

void Player_Wealth::SetReputationNobilityID(u32 id) {
    // Narrowed before the test, so the test sees what would really be stored: 0 and 256 both end
    // up as 1. GetReputationNobilibyInfo relies on this when it subtracts 1.
    const u8 stored = static_cast<u8>(id);
    s_wealth.reputationNobility = stored ? stored : 1;
}

const T_NobilityInfo* Player_Wealth::GetReputationNobilibyInfo() {
    // The table counts from 0, so nobility 1 is entry 0.
    return StaticDB::GetNobilityInfo(s_wealth.reputationNobility - 1);
}

void Player_Wealth::SetShopStauts(u8 status) {
    s_wealth.shopStatus = status;
    // Goes straight to the shop screen, and only while it is shown, instead of through
    // UpdatePlayerData.
    if (auto* shop = ShopFrame::m_pThis.Shown()) shop->UpdatePlayerInfoData(Update_ShopStatus, true);
}

u8 Player_Wealth::GetShopStauts() { return s_wealth.shopStatus; }

// Asks first because reading a missing key with [] would insert it, and HasOtherRes would then
// report a resource that was never set. An amount set to 0 does count as present.
int Player_Wealth::GetOtherResNum(u16 type) { return HasOtherRes(type) ? s_wealth.others[type] : 0; }
void Player_Wealth::SetOtherResNum(u16 type, int amount) { s_wealth.others[type] = amount; }
void Player_Wealth::_clearOtherRes() { s_wealth.others.clear(); }
bool Player_Wealth::HasOtherRes(u16 type) { return s_wealth.others.contains(type); }

// ---- coins and crystal, as they lie in the storages

void Player_Wealth::UpdateMoney(int total) {
    // The difference must be taken before SetMoney, while the old total is still there: going from
    // 500 to 800 puts 300 into the storages. Afterwards it would be 0.
    _ModifyBuildingProduceStore(Building_MoneyStorage, total - GetMainPlayer()->GetMoney());
    GetMainPlayer()->SetMoney(total);
}

void Player_Wealth::UpdateCrystal(int total) {
    _ModifyBuildingProduceStore(Building_CrystalStorage, total - GetMainPlayer()->GetCrystal());
    GetMainPlayer()->SetCrystal(total);
}

// Takes the difference, where UpdateMoney takes the new total; storages and total move by the same
// delta.
void Player::ModifyMoney(int delta) {
    _ModifyBuildingProduceStore(Building_MoneyStorage, delta);
    PlayerBase::ModifyMoney(delta);
}

void Player::ModifyCrystal(int delta) {
    _ModifyBuildingProduceStore(Building_CrystalStorage, delta);
    PlayerBase::ModifyCrystal(delta);
}

// Fills or drains the storages in list order until delta is used up. Adding 300 to storages with
// room for 100 and 50 leaves 150 that no storage takes; the caller still counts it in the total.
// Removing 300 from storages holding 200 and 500 takes 200, then 100.
void Player_Wealth::_ModifyBuildingProduceStore(E_BuildingSubType storages, int delta) {
    for (auto [id, building] : GetMainPlayer()->GetBuildingList()) {
        if (delta == 0) return;
        if (!building->Is(storages) || !building->levelInfo) continue;
        const int held = static_cast<int>(building->stored);
        const int room = building->levelInfo->Resources_Stored - held;
        // Both limits are kept at 0 or more, so a storage filled beyond its capacity does not turn
        // a gain into a loss.
        const int taken = delta > 0 ? std::min(delta, std::max(room, 0)) : -std::min(-delta, std::max(held, 0));
        // An untouched storage keeps its clock, its canGather and its fraction; below, a stock of
        // 12.7 counts as 12.
        if (taken == 0) continue;
        building->stored = static_cast<float>(held + taken);
        building->storageClock = 0;
        building->canGather = false;
        GetSelfScene()->UdataBuildingCapacity(building);
        // Works for both signs, as taken has the sign of delta: -300 less -200 leaves -100.
        delta -= taken;
    }
}

// ---- prices in starlight

int Player_Wealth::ProduceExchange(int shortfall, E_PayInfoType) { return Prices::OfResources(shortfall); }
int Player_Wealth::TimeExchange(int seconds) { return Prices::OfBuildingTime(seconds); }
int Player_Wealth::SoldierTimeExchange(int seconds) { return Prices::OfTrainingTime(seconds); }

int Player_Wealth::BuildingTimeExchange(Building* building) {
    constexpr int Never = 999999;
    // Rounded up, so a started second is paid in full: 0.2 counts as 1. A missing building gives
    // -1 and so the price Never.
    const int seconds = building ? static_cast<int>(std::ceil(building->spareTime)) : -1;
    if (seconds < 0) return Never;
    if (building->info && building->info->Type == BuildingType_GoblinHut) return StaticDB::GoblinTimeExchange(seconds);
    // One starlight for two seconds, rounded up: 5 seconds cost 3. The goblin hut is tested
    // earlier, so its own price wins over this one.
    if (building->baseId >= Base_FirstOfDomain) return (seconds + 1) / 2;
    return TimeExchange(seconds);
}

// ---- checks that tell the player what is missing

bool Player_Wealth::CheckName() {
    // Only an empty name fails. The other screens are folded before the one for the name opens.
    if (*GetMainPlayer()->GetName()) return true;
    NC::Notify(FoldEverything);
    CreateRoleFrame::m_pThis->Show();
    return false;
}

bool Player_Wealth::CheckBattlePower(int required) {
    // Power equal to the requirement passes. The comparison is unsigned, so required must not be
    // negative.
    if (GetMainPlayer()->GetBattlePower() >= static_cast<u32>(required)) return true;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::NeedsPower), {required}));
    return false;
}
