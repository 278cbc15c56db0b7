// What is paid for in the home city.
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/AudioManager.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Npc.h"
#include "Classes/Logic/Tool_Time.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/TeamDefendHandler.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Payment/PayType.h"

constexpr u16 Hammer = 159;

static void Build(const T_PayOrder& order) {
    constexpr int FirstOfAlliance = 221;  // the alliance's domain has buildings of its own
    Player* player = GetMainPlayer();
    const u16 baseId = u16(order[0]);
    const T_BuildInfo* info = StaticDB::GetBuildInfo(baseId);
    if (order[0] >= FirstOfAlliance)
        return RequestDomainCreateBuild(order[0] + 1 - FirstOfAlliance, -1, u16(order[2]), u16(order[3]));
    if (info && info->Type == BuildingType_GoblinHut)
        return Player_Npc::m_pThis->BuildHut(order[2], order[3], order.credit > 0);
    RequestCreateBuilding(baseId, u16(order[2]), u16(order[3]), order.credit > 0);
    AudioManager::m_pThis->PlayEffect(Hammer);
    // Of what stands in lines the next one is offered at once.
    const int most = player->GetBuildingMaxNumByID(baseId);
    if (info && info->Type == BuildingType_Totem && most >= 1 && player->GetBuildingNumByID(baseId) + 1 < most)
        GetSelfScene()->ContinuouslyBuild(baseId, u16(order[2]), u16(order[3]));
}

static void Upgrade(const T_PayOrder& order) {
    RequestUpgradeBuilding(order[0], order.credit > 0);
    AudioManager::m_pThis->PlayEffect(Hammer);
}

// A builder is freed by finishing what is nearly done.
static void Remove(const T_PayOrder& order) {
    constexpr float NearlyDone = 300;
    if (order.credit == 0)
        for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
            if (building->spareTime >= 1 && building->spareTime <= NearlyDone) GetMainPlayer()->SpeedBuilding(id);
    GetMainPlayer()->DelBuilding(order[0], order.credit > 0);
}

static bool isInAllianceCity() { return GameLogic::m_pThis->GetState() == State_AllianceDomain; }

static void UpgradeWalls(const T_PayOrder& order) {
    if (isInAllianceCity()) {
        std::vector<MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE::Entry> walls;
        for (int wall : order.parameters) walls.push_back({wall, 0, 0, 0});
        return RequestDomainBuildBatchUpdate(Domain_Upgraded, walls);
    }
    MSG_REQUEST_UPGRADEWALL request{};
    request.paid = 1;
    for (size_t i = 0; i < order.parameters.size(); ++i) {
        request.walls[request.count++] = u16(order[i]);
        if (request.count < request.walls.size() && i + 1 < order.parameters.size()) continue;
        RequestUpgradeWall(request);
        request = {};
        request.paid = 1;
    }
}

static void SpeedUp(const T_PayOrder& order) {
    if (isInAllianceCity()) return RequestDomainSpeedBuilding(order[0]);
    BuildUpgradeAddTimeFrame::m_bPayConfirm = !order.isTicked;
    if (GameLogic::m_pThis->GetState() == State_TeamDefendGuard) return RequestTeamDefendBuildingLevelUpSpeedUp();
    GetMainPlayer()->SpeedBuilding(order[0]);
}

static bool TakesTime(const T_PayOrder& order) { return order[1] >= 1; }

static bool IsBuilt(const T_PayOrder& order) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(order[0]));
    return TakesTime(order) || (info && info->Type == BuildingType_GoblinHut);
}

// Gold or crystals up to the brim, or both
constexpr int FillsBoth = 2;

static T_PayType::Message sayFilling(int text, bool withAmount) {
    return [=](const T_PayOrder& order) {
        constexpr int Both = 10304, Crystals = 1642, Gold = 1643;
        if (order[0] == FillsBoth) return std::string(GetTextInfo(Both));
        const char* what = GetTextInfo(order[0] == 1 ? Crystals : Gold);
        return withAmount ? FormatText(GetTextInfo(text), {std::to_string(order[1]), what})
                          : FormatText(GetTextInfo(text), {what});
    };
}

static std::string sayProtection(const T_PayOrder& order) {
    const std::string time = FormateTime(u32(order[1]) * 3600, Time_Seconds, false);
    return FormatText(GetTextInfo(1641), {time, GetTextInfo(1644)});
}

static const PayTypes s_payments({
    {PayAlert_CreateBuilding, {.parameters = 4, .needsBuilder = IsBuilt, .pay = Build}},
    {PayAlert_UpgradeBuilding, {.parameters = 2, .needsBuilder = TakesTime, .pay = Upgrade}},
    {PayAlert_RemoveBuilding, {.parameters = 2, .needsBuilder = TakesTime, .pay = Remove}},
    {PayAlert_EvolveBuilding,
     {.parameters = 2, .pay = [](auto& order) { GetMainPlayer()->ChangeBuilding(order[0], u16(order[1])); }}},
    {PayAlert_AddBuildingQueue, {.title = 1653, .text = 1654, .pay = [](auto&) { RequestAddBuildingQueue(); }}},
    {PayAlert_SpeedUpBuilding, {.parameters = 1, .offersTick = true, .pay = SpeedUp}},
    {PayAlert_FillStorage,
     {.message = sayFilling(1641, true),
      .caption = sayFilling(1640, false),
      .parameters = 2,
      .pay = [](auto& o) { GetMainPlayer()->FillStorageCredit(i16(o[0]), o[o[0] == FillsBoth ? 2 : 1]); },
      .showsCaller = true}},
    {PayAlert_Protection,
     {.message = sayProtection,
      .caption = [](auto&) { return FormatText(GetTextInfo(1640), {GetTextInfo(1644)}); },
      .values = 2,
      .parameters = 1,
      .pay = [](auto& order) { RequestBuildingShoping(0, order[0]); },
      .showsCaller = true}},
    {PayAlert_UpgradeWalls, {.parameters = 1, .pay = UpgradeWalls}},
    {PayAlert_ReviveHero,
     {.title = 85001, .text = 1820, .parameters = 1, .pay = [](auto& order) { RequestReviveHero(order[0]); }}},
});
