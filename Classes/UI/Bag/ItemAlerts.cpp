// Alerts about currencies, items and shops.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/MarkedItem.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"
#include "Classes/UI/Bag/ItemUsePopFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "platform/PlatformImpl.h"

// Asks before an item is used.
static std::optional<std::string> useItemMessage(const T_AlertArguments& a) {
    // These ids have a fixed question of their own, so they skip the lookup of the item's row and
    // of the held amount, and the two extras for energy and potions as well.
    static const std::map<int, int> Texts = {{2029, 34933}, {91, 34491}, {2275, 129039}};
    constexpr int Badge = 2216, RacingPass = 49, EnergyName = 41116;
    CItemMgr* items = CItemMgr::m_pThis;
    // The argument may carry a mark on top of the id. Tables and bag are searched with the bare
    // id, while the unstripped value is kept for SetAlertItem below.
    const u16 id = WithoutMark(a[1]);
    std::string message;
    if (const auto text = Texts.find(id); text != Texts.end()) {
        message = GetTextInfo(text->second);
    } else {
        const T_ItemInfo* row = CItemMgr::GetItemDBInfo(id);
        const ItemInfo* held = items->GetItemByID(id);
        // Without a table row or a held item there is no question to ask: the empty result leaves
        // before SetAlertItem, so the alert item stays as it was.
        if (!row || !held) return {};
        const char* name = GetTextInfo(row->NameId);
        if (id == Badge)
            message = FormatText(GetTextInfo(124060), {held->count});
        else if (id == RacingPass)
            message =
                FormatText(GetTextInfo(34849), {name, held->count, my<Player_Racing>()->GetRacingInfo().itemAdditions});
        else
            message = FormatText(GetTextInfo(42019), {name, held->count});
        // Compared by name, not by id, so items that share this name all get the offer.
        if (row->NameId == EnergyName) AlertFrame::m_pThis->OfferEnergyAds();
        if (id == ItemId_TaskPotion) AlertFrame::m_pThis->SetLimit(GetTextInfo(42017));
    }
    // Passes on the marked id, which useItem needs no argument for: it hands over the alert's
    // parameters alone.
    items->SetAlertItem(u16(a[1]));
    return message;
}

static E_AlertEnd useItem(const T_AlertArguments& a) {
    return CItemMgr::m_pThis->ConfirmUseFromAlert(a.parameters) ? End_ShowCaller : End_Normal;
}

static E_AlertEnd useItemAgain(const T_AlertArguments& a) {
    constexpr int Finished = 3, Item = 2222;
    // Checked before anything is used, so in this state the player gets the message and keeps his
    // items.
    if (Player_BattlePass::m_pThis->GetBPState() == Finished) {
        ShowMsg(128043);
        return End_Stop;
    }
    ItemUsePopFrame* pop = ItemUsePopFrame::m_pThis;
    // Asked from the pop frame, the player has already chosen a number there, and that many are
    // used. Asked from elsewhere, the pop frame is attached to the alert and opened for a single
    // item.
    if (a.caller == pop) {
        CItemMgr::m_pThis->BatchUseItem(StaticDB::GetBPItem(), pop->GetChosenCount());
    } else {
        AlertFrame::m_pThis->SetPopFrame(pop);
        pop->UseItem(UseType_PassExp, Item, 1);
    }
    return End_Normal;
}

static E_AlertEnd recoverResources(const T_AlertArguments& a) {
    // a[1] is read on both paths below, so two arguments are the minimum.
    if (a.count() < 2) return End_Normal;
    // A first argument of 0 sends the request at once. Any other value leads to a payment of a[2],
    // which needs a third argument; a[1] then travels along as the payment's own argument.
    if (a[0] == 0) {
        RequestGetResourceRecovery(0, a[1]);
        return End_ShowCaller;
    }
    if (a.count() >= 3) PayAlertFrame::m_pThis->DoPay(Pay_Credit, a[2], PayAlert_RecoverResources, {a[1]}, a.caller);
    return End_Normal;
}

static void goToItem(const T_AlertArguments& a) {
    // With any other number of arguments the button does nothing, so a[0] is never read from an
    // empty list.
    if (a.count() == 1) FunctionHelp::WantToDo(Help_Item, a[0], a.caller);
}

static void goHome() { GameLogic::m_pThis->SetGameState(State_HomeCity); }

// Joins each alert type to its text and to what its buttons do. Alert_UseItem is the one entry
// whose text is built when needed, through message. Entries with a text alone add no action of
// their own.
static const AlertTypes s_alerts({
    {Alert_NoCredit,
     {.text = 69,
      .shown = [] { PlatformImpl::loadVideoByAdsScene(9); },
      .ok = [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(1); }}},
    {Alert_NoDiamond, {.text = 160276, .ok = [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(2); }}},
    {Alert_UseItem, {.message = useItemMessage, .ok = useItem}},
    {Alert_SellMagicProps,
     {.text = 34623,
      .ok =
          [](auto& a) {
              if (a.count() == 1) my<Player_Magic>()->SoldMagicProps(a[0]);
          }}},
    {Alert_StoreReward,
     {.text = 34965,
      .ok = [](auto& a) { PlatformImpl::getInstance()->OpenGrowserSkip(a.text, true); },
      .closed = goHome}},
    {Alert_GoToItem, {.text = 34302, .ok = goToItem}},
    {Alert_RecoverResources, {.text = 2104, .ok = recoverResources}},
    {Alert_GiftBagHelp, {.text = 47026, .button = Phrase::GoThere, .ok = GotoHeroPropWebShow, .end = End_ShowCaller}},
    {Alert_RefreshLuckMall, {.text = 1926, .ok = [] { LuckMallFrame::m_pThis->DoRequestAcLuckMallReflash(); }}},
    {Alert_UseItemAgain, {.text = 128061, .ok = useItemAgain}},
    {Alert_RewardLeft, {.text = 167013}},
    {Alert_FirstCharge, {.text = 38121}},
});
