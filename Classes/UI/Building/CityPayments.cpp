// The payments in the home city.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Payment/PayType.h"

// The sound effect played when a building or an upgrade is ordered.
constexpr u16 Hammer = 159;

// Sends the order to whoever builds this kind and tells whether it went out. Order fields 2 and 3
// are the place, and field 0 the base id. Only a goblin hut can yield false; the other two kinds
// send a request and count as done.
static bool Create(const T_PayOrder& order, const T_BuildInfo* info) {
    const u16 x = u16(order[2]), y = u16(order[3]);
    const bool isPaid = order.credit > 0;
    if (order[0] >= Base_FirstOfDomain) {
        // Buildings of the domain are numbered from 1 in the request: the id Base_FirstOfDomain
        // itself becomes 1, the next one 2.
        RequestDomainCreateBuild(order[0] + 1 - Base_FirstOfDomain, -1, x, y);
        if (order.isTicked) my<Player_Domain>()->BuildWithoutAsking();
    } else if (info && info->Type == BuildingType_GoblinHut)
        return !Refuse(!Player_Npc::m_pThis->BuildHut(x, y, isPaid), Phrase::CantBeDone);
    else
        RequestCreateBuilding(order[0], x, y, isPaid);
    return true;
}

static void Build(T_PayOrder& order) {
    PlayerBase* player = GetMainPlayer();
    const u16 baseId = u16(order[0]);
    const T_BuildInfo* info = StaticDB::GetBuildInfo(baseId);
    // Leaves before the sound and before the next trap is offered, since nothing was built.
    if (!Create(order, info)) return order.Drop();
    AudioManager::m_pThis->PlayEffect(Hammer);
    // For buildings that are placed in rows, the next one is offered at once.
    const int most = player->GetBuildingMaxNumByID(baseId);
    // The added 1 stands for the trap ordered just now. With a limit of 4 and 2 counted, 3 < 4
    // offers another; with 3 counted, 4 < 4 ends the row.
    if (info && info->Type == BuildingType_Trap && most >= 1 && player->GetBuildingNumByID(baseId) + 1 < most)
        GetSelfScene()->ContinuouslyBuild(baseId, u16(order[2]), u16(order[3]));
}

// Credit above 0 in the order tells the server request that the player pays with credit.
static void Upgrade(const T_PayOrder& order) {
    RequestUpgradeBuilding(order[0], order.credit > 0);
    AudioManager::m_pThis->PlayEffect(Hammer);
}

// Frees a builder by finishing the work that is nearly done, and so costs nothing.
static void Remove(const T_PayOrder& order) {
    // Runs only if no credit is paid. Buildings with less than 1 left are skipped, because they
    // have no work to finish; the removal has to follow this loop to find the builder free.
    if (order.credit == 0)
        for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
            if (building->spareTime >= 1 && !my<Player_Wealth>()->BuildingTimeExchange(building))
                my<Player_Building>()->SpeedBuilding(id);
    my<Player_Building>()->DelBuilding(order[0], order.credit > 0);
}

static bool isInAllianceCity() { return GameLogic::m_pThis->GetState() == State_AllianceDomain; }

// The alliance city takes the walls in one list. The home city takes them in requests of limited
// size, so they are sent in batches. An empty list sends nothing there, as the loop doesn't run.
static void UpgradeWalls(const T_PayOrder& order) {
    if (isInAllianceCity()) {
        std::vector<MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE::Entry> walls;
        for (int wall : order.parameters) walls.push_back({wall, 0, 0, 0});
        return RequestDomainBuildBatchUpdate(Domain_Upgraded, walls);
    }
    MSG_REQUEST_UPGRADEWALL request{};
    request.paid = 1;
    for (size_t i = 0; i < order.parameters.size(); ++i) {
        request.walls(u16(order[i]));
        // Goes on collecting until the request is full or the last wall is in. If a request had
        // room for 50, 120 walls would go out as 50, 50 and 20.
        if (request.count < request.Room && i + 1 < order.parameters.size()) continue;
        RequestUpgradeWall(request);
        // Emptying the request also clears its paid flag, so that is set again for the next batch.
        request = {};
        request.paid = 1;
    }
}

// Chooses the request by where the player is. The alliance city returns before the box is stored,
// so a tick there doesn't change the setting. In the other places a tick clears m_bPayConfirm, and
// the team's speed-up button then no longer asks.
static void SpeedUp(const T_PayOrder& order) {
    if (isInAllianceCity()) return RequestDomainSpeedBuilding(order[0]);
    BuildUpgradeAddTimeFrame::m_bPayConfirm = !order.isTicked;
    if (GameLogic::m_pThis->GetState() == State_TeamDefendGuard) return RequestTeamDefendBuildingLevelUpSpeedUp();
    my<Player_Building>()->SpeedBuilding(order[0]);
}

// Field 1 of the order is the time the work takes; work without any needs no free builder.
static bool TakesTime(const T_PayOrder& order) { return order[1] >= 1; }

// A goblin hut counts as building work even if its time is 0.
static bool IsBuilt(const T_PayOrder& order) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(order[0]));
    return TakesTime(order) || (info && info->Type == BuildingType_GoblinHut);
}

// The item fills the store of coins, of crystal, or both.
constexpr int FillsBoth = 2;

// Returns a function that copies the text number and the flag, so it can stay in the table below.
// Filling both stores has one fixed text, which ignores the two. Otherwise 1 names crystals and
// other values gold, with the amount put before the name if asked for.
static T_PayType::Message sayFilling(int text, bool withAmount) {
    return [=](const T_PayOrder& order) {
        constexpr int Both = 10304, Crystals = 1642, Gold = 1643;
        if (order[0] == FillsBoth) return std::string(GetTextInfo(Both));
        const char* what = GetTextInfo(order[0] == 1 ? Crystals : Gold);
        return withAmount ? FormatText(GetTextInfo(text), {std::to_string(order[1]), what})
                          : FormatText(GetTextInfo(text), {what});
    };
}

static void Fill(T_PayOrder& order) {
    // Without the kind of store and an amount there is nothing to send, so the order stays open.
    if (order.parameters.size() < 2) return order.Stay();
    my<Player_Building>()->FillStorageCredit(i16(order[0]), order[order[0] == FillsBoth ? 2 : 1]);
}

// Needs just field 0 for the request; field 1, the hours, serves the message.
static void Protect(T_PayOrder& order) {
    if (order.parameters.empty()) return order.Stay();
    RequestBuildingShoping(0, order[0]);
}

static std::string sayProtection(const T_PayOrder& order) {
    // Turns hours into seconds: 8 becomes 28800.
    const std::string time = FormateTime(u32(order[1]) * 3600, Time_Seconds, false);
    return FormatText(GetTextInfo(1641), {time, GetTextInfo(1644)});
}

// Links each payment to its handler and its texts. Where a parameter count is given, it covers the
// highest index that the handler reads: Build reads up to order[3] and so asks for 4. A handler
// that reads a further field needs a higher count here. Fill and Protect have no such count and
// check the list themselves.
static const PayTypes s_payments({
    // Payments from the treasury offer the box "don't ask again".
    {PayAlert_CreateBuilding,
     {.paidWith = Pay_ConsortiaWealth,
      .parameters = 4,
      .offersTick = true,
      .isSettled = [] { return my<Player_Domain>()->BuildsWithoutAsking(); },
      .needsBuilder = IsBuilt,
      .pay = Build}},
    {PayAlert_UpgradeBuilding, {.parameters = 2, .needsBuilder = TakesTime, .pay = Upgrade}},
    {PayAlert_RemoveBuilding, {.parameters = 2, .needsBuilder = TakesTime, .pay = Remove}},
    {PayAlert_EvolveBuilding,
     {.parameters = 2, .pay = [](auto& order) { my<Player_Building>()->ChangeBuilding(order[0], u16(order[1])); }}},
    {PayAlert_AddBuildingQueue, {.title = 1653, .text = 1654, .pay = [](auto&) { RequestAddBuildingQueue(); }}},
    {PayAlert_SpeedUpBuilding, {.parameters = 1, .offersTick = true, .pay = SpeedUp}},
    {PayAlert_FillStorage,
     {.message = sayFilling(1641, true), .caption = sayFilling(1640, false), .pay = Fill, .showsCaller = true}},
    {PayAlert_Protection,
     {.message = sayProtection,
      .caption = [](auto&) { return FormatText(GetTextInfo(1640), {GetTextInfo(1644)}); },
      .values = 2,
      .pay = Protect,
      .showsCaller = true}},
    {PayAlert_UpgradeWalls, {.parameters = 1, .pay = UpgradeWalls}},
    {PayAlert_ReviveHero,
     {.title = 85001, .text = 1820, .parameters = 1, .pay = [](auto& order) { RequestReviveHero(order[0]); }}},
});
