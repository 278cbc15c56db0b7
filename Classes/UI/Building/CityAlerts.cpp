// Alerts of the home city and of its layout editor.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/VisitFrame.h"

// The first argument picks the target. With 1, the remaining arguments go to a payment of 0 money,
// so {1, 7, 9} passes on {7, 9}. Otherwise the second argument goes to AttackDungen, with a flag
// that is true only if a third one equals 1: {0, 12} gives (12, false), {0, 12, 1} gives (12,
// true). An empty list does nothing.
static void attackAnyway(const T_AlertArguments& a) {
    if (!a.count()) return;
    if (a[0] == 1)
        PayAlertFrame::m_pThis->DoPay(Pay_Money, 0, PayAlert_AttackPlayer,
                                      {a.parameters.begin() + 1, a.parameters.end()}, nullptr);
    else if (a.count() >= 2)
        my<Player_Attack>()->AttackDungen(a[1], a.count() >= 3 && a[2] == 1);
}

// Tells the player if he has a building with this look already.
static std::optional<std::string> skinMessage(const T_AlertArguments& a) {
    const T_BuildSkinInfo* skin = StaticDB::GetBuildSkinInfo(a[0]);
    // An unknown look yields no message at all, rather than an empty text.
    if (!skin) return {};
    // A look may have no building, so the pointer is tested before its Id is read.
    const bool hasBuilding = skin->building && GetMainPlayer()->GetBuildingByBaseId(skin->building->Id);
    return GetTextInfo(hasBuilding ? 2209 : 9617);
}

// Takes the second argument, while the removal itself uses the first, so whoever raises this alert
// must pass both.
static std::string removeMessage(const T_AlertArguments& a) {
    return GetTextInfo(StaticDB::GetBuildingSellTip(a[1]) ? 9622 : 31224);
}

// Ties each alert to its text and to what OK does. A fixed text is given by number; a message that
// depends on the arguments is built by a function when needed. Most handlers index the arguments
// without counting them, so the order and number given by the caller must match the indices used
// here.
static const AlertTypes s_alerts({
    {Alert_LoseProtection, {.text = 1519, .ok = attackAnyway}},
    {Alert_CancelBuilding,
     {.text = 1657,
      .ok =
          [](auto& a) {
              // Without an argument there is no building to cancel, and OK does nothing.
              if (a.count()) my<Player_Building>()->CancleBuilding(a[0]);
          }}},
    {Alert_NoBarracksRoom,
     {.text = 60503, .ok = [] { HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Soldiers); }}},
    {Alert_EvolveBuilding,
     {.message = [](auto& a) { return FormatText(GetTextInfo(34210), {a[2]}); },
      .ok = [](auto& a) { my<Player_Building>()->ChangeBuilding(a[0], u16(a[1])); }}},
    {Alert_RemoveBuilding,
     {.message = removeMessage, .ok = [](auto& a) { my<Player_Building>()->DelBuilding(a[0], 0); }}},
    {Alert_LeaveEditor,
     {.title = 34243, .message = FormattedText(61002), .ok = [] { GetEditPlayer()->DoExitEditMode(); }}},
    {Alert_ClearLayout, {.text = 914231, .ok = [] { GetEditPlayer()->RemoveAllBuilding(); }}},
    {Alert_CopyBase, {.message = FormattedText(61010), .ok = [] { VisitFrame::m_pThis->SetRecoveryShow(); }}},
    {Alert_Goblins, {.text = 125004, .ok = [] { Player_Npc::m_pThis->ShowGoblinReceive(); }}},
    {Alert_ExchangeBuildingSkin,
     {.message = skinMessage, .ok = [](auto& a) { RequestBuildSkinExchange(a[0]); }, .end = End_ShowCaller}},
    {Alert_SpeedUpBuilding,
     {.message = [](auto& a) { return a.text; },
      .ok = [](auto& a) { BuildUpgradeAddTimeFrame::m_pThis->UseMultipleItem(u16(a[0]), a[1]); }}},
});
