/*
 * Lets the player give shards or erasers to the alliance, with one number picker serving both
 * tabs. A tab click sets m_givesErasers and calls Refresh, which sets the picker's limits and the
 * stock labels; _refreshAddNum then previews gain and loss. _donate hands the amount to
 * PayAlertFrame, and the matching entry of s_payments sends the request. Alliance news and
 * AllianceChanged lead back to Refresh.
 */
#include "Classes/UI/Alliance/ConsortiaNewDonateFrame.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

// These values, 0, 1 and 2 in this order, are the first argument of RequestConsortiaPresent, so a
// reordering changes what is sent.
enum E_Present { Present_Credit, Present_Clips, Present_Items };

constexpr int Donate = 36056;

// Each pay function picks the amount out of the list that DoPay was given. For erasers the item's
// ID comes first, so the amount is order[1]; the others read order[0].
static const PayTypes s_payments({
    {PayAlert_PresentClips,
     {.title = Donate,
      .text = 36055,
      .paidWith = Pay_HeroClip,
      .parameters = 1,
      .pay = [](auto& order) { RequestConsortiaPresent(Present_Clips, order[0]); },
      .showsCaller = true}},
    {PayAlert_PresentItems,
     {.title = Donate,
      .message = SayOfOrder(34778, 1),
      .paidWith = Pay_Item,
      .parameters = 2,
      .pay = [](auto& order) { RequestConsortiaPresent(Present_Items, order[1]); },
      .showsCaller = true}},
    {PayAlert_PresentCredit,
     {.title = Donate,
      .text = 36054,
      .pay = [](auto& order) { RequestConsortiaPresent(Present_Credit, order[0]); },
      .showsCaller = true}},
});

static const OnConsortiaNews s_news({News_Any}, [](const auto& news) {
    // News about the player's own doings resets the picker to 0, while news about others keeps the
    // number being chosen.
    if (auto* screen = ConsortiaNewDonateFrame::m_pThis.Shown()) screen->Refresh(news.user != GetUserId());
});

static int erasersHeld() { return CItemMgr::m_pThis->GetItemNumByID(ItemId_NameTag); }

void ConsortiaNewDonateFrame::_initUI() {
    Click("#ButtonDonate", &ConsortiaNewDonateFrame::_donate);
    m_picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
    m_picker->SetIsUseEditBox(true, 5);
    m_picker->SetCallback([this](int) { _refreshAddNum(); });
    _bindTabClick("CanvasMain.CanvasTabs", &ConsortiaNewDonateFrame::_chooseTab);
}

void ConsortiaNewDonateFrame::_initData() {
    Listen(FramePassed, [this] { _refreshAddNum(); });  // a typed number counts, too
    Listen(AllianceChanged, [this] { Refresh(true); });
}

void ConsortiaNewDonateFrame::Show(int tab, bool animated) {
    FormBase2::Show(animated);
    _triggerTabClick(tab == 1 ? "CanvasMain.CanvasTabs.TabClip" : "CanvasMain.CanvasTabs.TabErase");
}

void ConsortiaNewDonateFrame::_chooseTab(D_Control* tab) {
    m_givesErasers = tab->getTag() != 1;
    Visible({{"CanvasMain.CanvasClip", !m_givesErasers}, {"CanvasMain.CanvasErase", m_givesErasers}});
    Refresh();
}

// The chosen number is read before SetPicker replaces the picker's values.
void ConsortiaNewDonateFrame::Refresh(bool keepsNumber) {
    constexpr int Today = 34969;
    if (!IsShow()) return;
    const u32 number = keepsNumber ? m_picker->GetValue() : 0;
    const MSG_RESP_CONSORTIAMYSELF& own = *GetMainPlayer()->GetConsortiaMySelf();
    if (m_givesErasers) {
        m_picker->SetPicker(u32(erasersHeld()), number, 0);
        Text("CanvasMain.CanvasErase.Canvas1.Label", "%d", own.eraseStock);
        Text("CanvasMain.CanvasErase.Canvas2.Label", "%d", erasersHeld());
    } else {
        const int given = my<Player_Consortia>()->GetTodayDonation(), most = StaticDB::GetCorpsSettings().Shard;
        const int held = int(GetMainPlayer()->GetHeroClip());
        // The limit is the smaller of what is held and what is left of today's allowance. With 120
        // held, 30 given and 100 allowed it is min(120, 70) = 70. The outer max keeps a negative
        // rest from turning into a huge u32.
        m_picker->SetPicker(u32(std::max(std::min(held, most - given), 0)), number, 0);
        TextId("#LabelLimit", Today, given, most);
        Text("CanvasMain.CanvasClip.CanvasWealth.LabelWealth", "%d", own.wealth);
        Text("CanvasMain.CanvasClip.CanvasWealth.LabelSelf", "%d", my<Player_Wealth>()->GetConsortiaWealth());
        Text("CanvasMain.CanvasClip.CanvasMyClip.Label", "%d", held);
    }
    _refreshAddNum();
}

void ConsortiaNewDonateFrame::_refreshAddNum() {
    if (!IsShow()) return;
    // An empty edit box counts as 0, which shows "+0", clears the loss label and disables the
    // button. An amount of 25 shows "+25" and "-25".
    const int count = m_picker->GetText().empty() ? 0 : int(m_picker->GetValue());
    const std::string gain = FormatText("+%d", {count}), loss = count ? FormatText("-%d", {count}) : "";
    if (m_givesErasers) {
        Text("#LabelEraseAdd", gain);
        Text("#LabelEraseSub", loss);
    } else {
        Text("#LabelWealthAdd", gain);
        Text("#LabelSelfAdd", gain);
        Text("#LabelClipSub", loss);
    }
    Enable("#ButtonDonate", count > 0);
}

void ConsortiaNewDonateFrame::_donate() {
    const int count = int(m_picker->GetValue());
    if (m_givesErasers)
        PayAlertFrame::m_pThis->DoPay(Pay_Item, count, PayAlert_PresentItems, {ItemId_NameTag, count}, this);
    else
        PayAlertFrame::m_pThis->DoPay(Pay_HeroClip, count, PayAlert_PresentClips, {count}, this);
}
