/*
 * Lists the goblins that have an event and sends the player's orders for them: work, finish
 * sooner, hand over the reward. RefreshGoblinEvent redraws all rows from the player's goblins, and
 * Updata repeats that, so the frame keeps no copy of their state. It remembers only the slot and
 * the multiple of the last order. A paid order takes two steps: _speed or _receive stores these
 * fields and opens the payment, which later calls GoblinEventSpeed or GoblinEventDouble to send
 * the request.
 */
#include "Classes/UI/Event/Goblin/GoblinEventFrame.h"

#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/GoblinHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Building/NpcAlertFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/StackOverrunTipsFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ResImage.h"

void GoblinEventFrame::_initUI() {
    Click("#BtnTip", [] { AlertSimpleDescFrame::m_pThis->Show(68, 125013); });
    // The tent button is optional in the layout; RefreshGoblinEvent makes the same test.
    if (!GetControl("#BtnTent")) return;
    Click("#BtnTent", [this] {
        Close(false);
        NpcAlertFrame::m_pThis->Show(NpcAlert_Build, nullptr);
    });
}

void GoblinEventFrame::_initData() {
    Listen(SessionResumed, [] {  // an answer may be lost, and the server sends only unknown goblins
        GetMainPlayer()->refreshNpcDailyData();
        RequestGoblinEventInfo();
    });
    // An empty list differs in count from the goblins to be shown, so the refresh builds the rows
    // anew.
    Get<D_ListBox>("#CollectList")->RemoveAll();
    RefreshGoblinEvent();
}

// Goblins who are back come first, then those at work.
std::vector<Goblin*> GoblinEventFrame::_sortGoblinEvent() const {
    std::vector<Goblin*> goblins;
    // The field building holds states as well as places. Only negative values are listed here, and
    // Mining and Offering are told apart by them below.
    for (const auto& [slot, goblin] : GetMainPlayer()->GetGoblins())
        if (goblin->building < 0 && goblin->event) goblins.push_back(goblin.get());
    // The sort is stable, so goblins of equal rank keep their order and their rows don't change
    // places between refreshes. HasReward is tested first and outranks Mining.
    std::ranges::stable_sort(goblins, {}, [](const Goblin* goblin) {
        return goblin->HasReward() ? 0 : goblin->building == Goblin::Mining ? 1 : 2;
    });
    return goblins;
}

void GoblinEventFrame::RefreshGoblinEvent() {
    if (!IsShow()) return;
    auto& list = *Get<D_ListBox>("#CollectList");
    const std::vector<Goblin*> goblins = _sortGoblinEvent();
    if (D_Control* tent = GetControl("#BtnTent"))
        tent->setVisible(std::ranges::count(goblins, Goblin::Offering, &Goblin::building));
    // Rows are built only when their number changes and are otherwise filled again in place,
    // because this runs over and over while the frame is open. After sorting, a row may show
    // another goblin than before, so _showGoblin has to set everything in it, clicks included.
    if (list.Count() != int(goblins.size())) list.Build(int(goblins.size()));
    for (size_t i = 0; i < goblins.size(); ++i)
        _showGoblin(*list.Data(int(i))->Get<D_Canvas>("CanvasCell"), *goblins[i]);
}

void GoblinEventFrame::CreateGoblinEvent() {
    // With no new goblins left the frame closes. If it is hidden, the refresh returns at once and
    // nothing happens.
    if (IsShow() && !GetMainPlayer()->GetNewGobinNum()) return Close(true);
    RefreshGoblinEvent();
}

// ---- the row of a goblin

static void ShowReward(D_Canvas& row, const T_GoblinEvent& event) {
    static const char* boxes[] = {"white", "white", "green", "blue", "purple", "orange"};
    const T_GoblinEvent granted = Player_Npc::GetMyGoblinEventReceive(event, 1);
    const bool isItem = event.IsItems() && !event.Item.empty();
    const int amount = isItem ? event.Item[0].count : event.BaseYield;
    const int bonus = (isItem ? granted.Item[0].count : granted.BaseYield) - amount;
    const T_ItemInfo* item = isItem ? StaticDB::GetItemDBInfo(event.Item[0].id) : nullptr;
    auto& cell = *row.Get<D_Canvas>("ItemCanvs");
    cell.Text("LabelNum", "%d", amount);
    row.Text("LabelAdd", bonus < 1 ? "" : FormatText(IsArial() ? "%d+" : "+%d", {bonus}));
    // Quality is the index into boxes, so 3 gives "blue". Resources, unknown items and qualities
    // from 6 up take index 0.
    cell.Image("ImgBg", FormatText("ui/res/common/box_%s.png", {boxes[item && item->Quality < 6 ? item->Quality : 0]}));
    auto* picture = cell.Get<D_ResImage>("ImgRes");
    if (!picture) return;
    if (isItem)
        picture->SetItemID(event.Item[0].id);
    else
        picture->SetResID(Player_Npc::GetGoblinRewardRestype(event.Type));
}

void GoblinEventFrame::_showGoblin(D_Canvas& row, const Goblin& goblin) {
    // Mining alone isn't enough: once no time is left, the row no longer counts as working.
    const bool works = goblin.building == Goblin::Mining && goblin.time > 0;
    const bool isBack = goblin.HasReward();
    auto& actions = *row.Get<D_Canvas>("OptCanvas");
    actions.Visible({{"TipCanvas", !works && !isBack},
                     {"BtnMine", !works && !isBack},
                     {"MineCanvas", works},
                     {"BtnSpeed", works},
                     {"BtnReceive", isBack},
                     {"BtnDouble", isBack}});
    actions.Text("TipCanvas.LabelTime", FormateDateTime(ServerDayLeft(), false));
    actions.Text("MineCanvas.LabelTime", FormateDateTime(goblin.time, false));
    if (auto* bar = actions.Get<D_ProgressEx>("MineCanvas.ProgressMine")) {
        // The maximum is at least 1, so the bar never gets an empty range. With a ProductionTime
        // of 3600 and 900 left it stands at 2700.
        bar->SetMaximum(std::max(goblin.event->ProductionTime, 1));
        bar->SetContentValue(goblin.event->ProductionTime - goblin.time);
    }
    for (const char* icon : {"BtnSpeed.ImagePrice", "BtnDouble.ImagePrice"})
        if (actions.GetControl(icon)) actions.Image(icon, GetResIco(ResourceType::Credit));
    actions.Price("BtnSpeed.LabelPrice", StaticDB::GoblinTimeExchange(goblin.time), GetMainPlayer()->GetCredit());
    actions.Price("BtnDouble.LabelPrice", goblin.event->DoubleCash, GetMainPlayer()->GetCredit());
    const std::pair<const char*, std::function<void(const Goblin&)>> buttons[] = {
        {"BtnMine", RequestGoblinWork},
        {"BtnSpeed", [this](const Goblin& chosen) { _speed(chosen); }},
        {"BtnReceive", [this](const Goblin& chosen) { _receive(chosen, 1); }},
        {"BtnDouble", [this](const Goblin& chosen) { _receive(chosen, 2); }}};
    // The handler keeps the slot and looks the goblin up at the tap, because the goblin may have
    // gone or changed since the row was drawn. An empty slot is ignored. The action is copied,
    // since the table of buttons ends with this method.
    for (const auto& [button, act] : buttons)
        actions.Click(button, [act, slot = goblin.id] {
            if (const Goblin* chosen = GetMainPlayer()->GetGoblinFromIndex(slot)) act(*chosen);
        });
    const int quality = goblin.event->quality;
    // Qualities 1 to 5 use pictures 04 to 08, so 3 gives goblin_06.png; others use 04.
    row.Image("Imglight", "ui/res/goblin/goblin_0%d.png", quality >= 1 && quality <= 5 ? quality + 3 : 4);
    ShowReward(row, *goblin.event);
}

// ---- orders for a goblin

void GoblinEventFrame::_speed(const Goblin& goblin) {
    // Must be set before the payment opens, because GoblinEventSpeed has no other way to know the
    // goblin.
    m_slot = goblin.id;
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, StaticDB::GoblinTimeExchange(goblin.time), PayAlert_SpeedUpGoblin, {});
}

void GoblinEventFrame::GoblinEventSpeed() { RequestGoblinSpeed(m_slot); }

// What doesn't fit into the store of blue essence is lost, and the player may accept that. Other stores refuse.
void GoblinEventFrame::_receive(const Goblin& goblin, u8 times) {
    constexpr int NeedsStorehouse = 34377;
    constexpr u8 BlueEssence = 6;
    // Both fields are set before any question is asked, because the request is sent later, from a
    // callback.
    m_slot = goblin.id;
    m_times = times;
    if (Refuse(!CItemMgr::m_pThis->IsPropsHouseBuilt(), NeedsStorehouse)) return;
    // Runs at once or after the player accepts the loss, so the price is copied rather than read
    // from the goblin then. A single reward is requested directly; a double one goes through the
    // payment first.
    const auto receive = [this, price = goblin.event->DoubleCash] {
        if (m_times == 1) return GoblinEventDouble();
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_DoubleGoblin, {});
    };
    const u16 resource = Player_Npc::GetGoblinRewardRestype(goblin.event->Type);
    const int amount = Player_Npc::GetMyGoblinEventReceive(*goblin.event, times).BaseYield;
    if (goblin.event->Type == BlueEssence && IsPlayerResFull(resource, u32(amount)))
        return StackOverrunTipsFrame::m_pThis->ShowTips({{.id = resource, .kind = ItemCell_Res}}, nullptr, receive);
    // Every reward that the question above didn't catch is checked here, and one that doesn't fit
    // is not requested.
    if (Player_Npc::CheckRewardFits(goblin, times)) receive();
}

// Serves single rewards too: m_times decides, and it is 1 or 2.
void GoblinEventFrame::GoblinEventDouble() { RequestGoblinReceive(Goblin::Mining, m_times, u8(m_slot), 0); }
