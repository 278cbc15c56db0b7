/*
 * Brings up payment, shop and event screens, each in the state its picture needs. The table at the
 * end pairs picture names with functions, and the helpers above it do the steps that many entries
 * share: open a frame, give it frames to settle, then tap further in. Screens of the event hub go
 * through openPageOf, which selects a page by type and activity, and openEvent, which also presses
 * that page's button to reach the event's own frame. Where the server may not supply a fitting
 * state, entries build the answer themselves and pass it to the usual handler.
 */
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Payment/Player_GroupConsumption.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "Classes/UI/Event/ActivityExCalendarFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Cornucopia/CornucopiaFrame.h"
#include "Classes/UI/Event/Cornucopia/CornucopiaTaskFrame.h"
#include "Classes/UI/Event/FlashSale/FlashSaleFrame.h"
#include "Classes/UI/Event/GroupConsumption/GroupConsumptionJoinFrame.h"
#include "Classes/UI/Event/GroupConsumption/GroupConsumptionMainFrame.h"
#include "Classes/UI/Event/Lottery/SlotMachineFrame.h"
#include "Classes/UI/Event/Lottery/SmashEggRewardFrame.h"
#include "Classes/UI/Event/Lottery/WishTreeRewardFrame.h"
#include "Classes/UI/Event/Lottery/WishingWellSelectFrame.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"
#include "Classes/UI/Event/OpTag/ActivityExOpTagGiftSubFrame.h"
#include "Classes/UI/Event/Optional/ActivityExOptionalSubFrame.h"
#include "Classes/UI/Event/Optional/OptionalDiscounFrame.h"
#include "Classes/UI/Event/Optional/OptionalFrame.h"
#include "Classes/UI/Event/Optional/OptionalRewardFrame.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Payment/PayAvatarAlertFrame.h"
#include "Classes/UI/Payment/PayItemAlertFrame.h"
#include "Classes/UI/Payment/PayWithItemFrame.h"
#include "Classes/UI/Payment/PrivilegeFrame.h"
#include "Classes/UI/Shop/NewHelicopterPlanFrame.h"
#include "Classes/UI/Shop/NewHelicopterPlanPreviewFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "desktop/studio/Shots.h"
#include "engine/Director.h"
#include "uitoolkit/D_ListBox.h"

using shots::need;
using shots::tap;

// Counts how often the condition is polled and lets go once the count exceeds frames, so wait(2)
// ends at the third poll. The counter is captured by reference, which works because waitFor is
// done with the condition before this function returns.
static void wait(int frames) {
    int passed = 0;
    shots::waitFor([&] { return ++passed > frames; });
}

static void openBag(int tab) {
    // Requests the gift info and waits for it before the frame is shown, so that the bag opens on
    // complete data instead of filling up under the picture.
    my<Player_GiftTask>()->DoRequestGiftTaskInfo(0);
    shots::waitFor([] { return my<Player_GiftTask>()->IsGiftInfoComplete(); });
    GiftBagFrame::m_pThis->Show(tab);
    wait(60);  // until pictures have arrived
}

// Opens the offers and picks a row of their list by its zero-based position, so openOffers(1) taps
// the second row. The position depends on which offers the list holds.
static void openOffers(size_t tab) {
    NpActivityFrame::m_pThis->Show(0);
    wait(20);
    auto* tabs = need(need(NpActivityFrame::m_pThis.Shown())->Get<D_ListBox>("CanvasMain.CanvasLeft.GiftListBox"));
    // The rows can come later than the frame itself, so this polls for the wanted one instead of
    // trusting the fixed wait above.
    shots::waitFor([=] { return tabs->Data(int(tab)); });
    // The wait can end without the row. The frame then stays on the page it opened with, and
    // nothing is tapped.
    if (!tabs->Data(int(tab))) return;
    tap(tabs->Data(int(tab))->GetControl("Item"));
    wait(60);  // until pictures have arrived
}

// Type and activity are template arguments, so that each instance is a plain function without
// parameters and can stand in the table by name, as openPageOf<5, 148> does, with no lambda around
// it.
template <int Type, int Activity>
static void openPageOf() {
    // The picture before may have hidden the main screen.
    if (!GameFrame::m_pThis->IsShow()) GameFrame::m_pThis->Show();
    ActivityExNewFrame::m_pThis->Show(Type, Activity, false);
    // Gives the hub time to put the page up, since callers such as openEvent look for the page's
    // controls straight after this.
    wait(30);
}
template <int Activity>
static void openPage() {
    // Type 2 is the usual case in the table; activities under another type call openPageOf
    // themselves.
    openPageOf<2, Activity>();
}

// Goes one step further than openPage: it waits for the page's ButtonGo to become usable and taps
// it, which leads to the event's own frame. Entries that need that frame to be up, such as
// BuyCoinsFrame, start with this.
template <int Activity>
static void openEvent() {
    openPage<Activity>();
    // Looks the button up afresh at each call, because the page may not exist yet at the first
    // polls. It gives null until the page is there and its button is both visible and open to
    // touch, so a result that isn't null can be tapped at once.
    const auto button = []() -> const D_Control* {
        ActivityExBaseSubFrame* page = ActivityExBaseSubFrame::Of(ActivityExNewFrame::CalcMarkEnmu(Activity));
        const D_Control* go = page ? page->GetControl("CanvasMain.ButtonGo") : nullptr;
        return go && go->isVisible() && go->IsTouchEnable() ? go : nullptr;  // once the server has told of the event
    };
    shots::waitFor([=] { return button() != nullptr; });
    // Asks again after the wait, which may have ended without a usable button. In that case the
    // hub's page stays on screen.
    if (button()) tap(button());
    wait(10);
}

static void openPreview(int section) {
    const auto& plans = StaticDB::GetUpgradeInfos();
    // Uses the third plan, so at least three must be loaded; with fewer, nothing is opened.
    if (plans.size() > 2) NewHelicopterPlanPreviewFrame::m_pThis->Show(plans[2], section);
}

// A name is the frame's own, with a suffix after the dot where one frame is pictured in several
// states. The functions run on whatever the earlier pictures left behind, so an entry has to set
// up the state it relies on.
static const Shot s_shots[] = {
    {"GiftBagFrame", [] { openBag(201); }},
    {"GiftBagFrame.first", [] { openBag(GiftTab_First); }},
    {"GiftBagFrame.cards", [] { openBag(GiftTab_Weeks); }},
    {"GiftBagFrame.bargains", [] { openBag(2); }},
    {"GiftBagFrame.thanks", [] { openBag(9); }},
    {"GiftBagFrame.trail", [] { openBag(1); }},
    {"GiftBagFrame.credit", [] { openBag(GiftTab_CashShop); }},
    {"GiftBagFrame.diamonds", [] { openBag(GiftTab_DiamondShop); }},
    {"GiftBagFrame.fund", [] { openBag(GiftTab_Fund); }},
    {"GiftBagFrame.circle", [] { openBag(GiftTab_Subscription); }},
    {"GiftBagFrame.videos", [] { openBag(GiftTab_Videos); }},
    {"FirstChargeFrame", [] { FirstChargeFrame::m_pThis->Show(false); }},
    {"ShopFrame.helpers",
     [] {
         ShopFrame::m_pThis->Show(Shop_Resources);
         wait(2);
         // Taps the second row of the list, at index 1. The short wait before it gives the newly
         // shown shop time to build its rows.
         tap(need(need(ShopFrame::m_pThis->Get<D_ListBox>("classify_list"))->Data(1))->GetControl("item"));
     }},
    {"ShopFrame.resources", [] { ShopFrame::m_pThis->Show(Shop_Resources); }},
    {"ShopFrame.protection", [] { ShopFrame::m_pThis->Show(Shop_Protection); }},
    {"PayItemAlertFrame",
     [] {
         MSG_RESP_ADDITEMGRID room{};  // other pictures have filled the bag
         room.extra = 500;
         // Handed straight to the item manager, in the form of a server's answer, before the
         // payment starts, so that a full bag doesn't get in its way.
         CItemMgr::m_pThis->RespAddItemGrid(&room);
         MsgInfoFrame::m_pThis->ShowMsg("");
         PayItemAlertFrame::m_pThis->DoPay(PayItem_Shop, nullptr);
     }},
    {"PayAvatarAlertFrame", [] { PayAvatarAlertFrame::m_pThis->DoPay(3, false); }},
    {"PayWithItemFrame",
     [] {
         PayWithItemFrame::m_pThis->DoPay(PayWithItem_Building, {112, 1, 4, 20, 20}, nullptr);
     }},
    {"NewHelicopterPlanFrame", [] { NewHelicopterPlanFrame::m_pThis->Show(true); }},
    {"NewHelicopterPlanFrame.companion",
     [] {
         NewHelicopterPlanFrame::m_pThis->Show(true);
         // The order counts: the tab is tapped first, and Next is looked up only after another ten
         // frames, when the tab's page has had time to appear.
         for (const char* path : {"#Tabs.T_3", "#Next"}) {
             wait(10);
             tap(NewHelicopterPlanFrame::m_pThis->GetControl(path));
         }
         wait(60);  // until the figure has arrived
     }},
    {"NewHelicopterPlanPreviewFrame", [] { openPreview(Upgrade_Heroes); }},
    {"NewHelicopterPlanPreviewFrame.items", [] { openPreview(Upgrade_Items); }},
    {"NpActivityFrame", [] { openOffers(0); }},
    {"NpActivityFrame.info",
     [] {
         openOffers(1);
         tap(NpActivityFrame::m_pThis->GetControl("CanvasMain.CanvasContent.InfoImg"));
     }},
    {"NpActivityFrame.diamonds", [] { openOffers(1); }},
    {"NpActivityFrame.thanks", [] { openOffers(3); }},
    {"ActivityExNewFrame",
     [] {
         // Unlike openPage<0>, this doesn't bring the main screen back first.
         ActivityExNewFrame::m_pThis->Show(2, 0, false);
         wait(30);
     }},
    {"ActivityExCalendarFrame",
     [] {
         // The hub is opened before the calendar, so the calendar comes up after it and isn't
         // covered by it.
         openPage<0>();
         ActivityExCalendarFrame::m_pThis->Show(false);
         wait(10);
     }},
    {"ActivityExCandySubFrame", openPage<173>},
    {"ActivityExContinuousSubFrame", openPageOf<5, 148>},
    {"ActivityExGpurchaseSubFrame", openPage<180>},
    {"ActivityExHeroSubFrame", openPageOf<5, 30>},
    {"ActivityExNoticeSubFrame", openPageOf<1, 131>},
    {"ActivityExNoticeSubFrame.poker", openPageOf<3, 133>},
    {"ActivityExOpTagChargeSubFrame", openPage<170>},
    {"ActivityExOpTagGemSubFrame", openPage<122>},
    {"ActivityExOpTagGiftSubFrame",
     [] {
         openPageOf<5, 160>();
         auto& page = ActivityExOpTagGiftSubFrame::m_pThis;
         // If the hub did open the page, it is already on screen and needs no second parent.
         if (page->IsShow()) return;
         // In the second half of each hour the event is over, so the hub lacks the page.
         page->ShowTo(GameFrame::m_pThis, "#MainUIStyle");
         // Shown outside the hub, the page has to be told to refresh here.
         page->Refresh(true);
     }},
    {"ActivityExOpTagSignInSubFrame", openPageOf<5, 118>},
    {"ActivityExOpTagTaskSubFrame", openPageOf<5, 119>},
    {"ActivityExSavingBankSubFrame", openPage<50>},
    {"ActivityExCastleCakeSubFrame", openPage<130>},
    {"CastleCakeFrame", openEvent<130>},
    {"ActivityExCornucopiaSubFrame", openPage<176>},
    {"ActivityExFlashSaleSubFrame", openPage<171>},
    {"ActivityExGroupSubFrame", openPage<182>},
    {"ActivityExLuckMallSubFrame", openPage<70>},
    {"ActivityExSlotMachineSubFrame", openPage<123>},
    {"ActivityExSmashEggSubFrame", openPage<40>},
    {"ActivityExTreasureSubFrame", openPage<60>},
    {"ActivityExTruntableSubFrame", openPage<20>},
    {"ActivityExWishTreeSubFrame", openPage<127>},
    {"ActivityExWishingWellSubFrame", openPage<124>},
    {"ActivityExOptionalSubFrame", openPage<101>},
    {"ActivityExMiniGameSubFrame", openPageOf<3, 183>},
    {"ActivityExForgeSubFrame", openPageOf<3, 174>},
    {"ActivityExFreeLotterySubFrame", openPage<80>},
    {"ActivityExMineCaveSubFrame", openPageOf<3, 172>},
    {"ActivityExMonopolySubFrame", openPageOf<3, 175>},
    {"ActivityExWorldTreeSubFrame", openPageOf<3, 149>},
    {"ActivityVazeriVizuruvirSubFrame", openPageOf<3, 177>},
    {"CornucopiaFrame", openEvent<176>},
    {"CornucopiaTaskFrame",
     [] {
         // Show receives the address of the box, so it is static and outlives this function while
         // the frame is up. Running the entry again just sets the same fields once more.
         static CornucopiaBox box{};
         box.taskCount = 2;
         box.tasks[0].type = 2;
         box.tasks[1].type = 4;
         CornucopiaTaskFrame::m_pThis->Show(&box);
     }},
    {"GroupConsumptionMainFrame", openEvent<182>},
    {"GroupConsumptionMainFrame.group",
     [] {
         openEvent<182>();
         shots::hearAnswers();
         // A copy of what the client holds, taken after the answers have been heard, so that
         // fields not set below keep their present values. The changes reach the client only
         // through the handler call at the end.
         MSG_RESP_AC_TAG_TEAM_BUY_INFO info = Player_GroupConsumption::m_pThis->GetInfo();
         info.phase = TeamBuy_Forming;
         info.formingSeconds = 1500;
         info.group.id = 4711;
         // The player comes first, under the real user id, so that the group contains its own
         // viewer; the second member is invented.
         const std::pair<i64, const char*> members[] = {{GetUserId(), "Traveller"}, {9006, "Fern of Mill"}};
         for (size_t i = 0; i < std::size(members); ++i) {
             TeamBuyMember& member = info.group.members[i];
             member = {
                 .user = members[i].first, .name = {}, .credit = 40, .diamonds = 120, .head = {21, 0}, .filler = {}};
             // Index 0 is the player, who keeps the real portrait; the other member keeps the one
             // set above.
             if (!i) member.head = my<Player_Profile>()->GetHeadInfo();
             // The copy writes no closing zero. It stops one short of the field's size, and the
             // name was cleared just before, so a zero is left at the end even if a name has to be
             // cut.
             std::string_view(members[i].second).copy(member.name.data(), member.name.size() - 1);
         }
         Player_GroupConsumption::m_pThis->Server_RespGroupConsumptionInfo(&info);
     }},
    {"GroupConsumptionJoinFrame",
     [] {
         GroupConsumptionJoinFrame::m_pThis->Show(true);
         wait(30);
     }},
    {"OptionalFrame", openEvent<101>},
    {"OptionalDiscounFrame", openEvent<102>},
    {"OptionalDiscounFrame.drawn",
     [] {
         // The refresh control belongs to the event's frame, so the event has to be open before it
         // can be tapped.
         openEvent<102>();
         tap(OptionalDiscounFrame::m_pThis->GetControl("FormCanvas.RefreshCanvas"));
     }},
    {"OptionalRewardFrame",
     [] {
         openEvent<101>();
         // Needs the group from the event's page and the OptionalFrame that is now on screen, so
         // openEvent<101> must have got through to that frame.
         OptionalRewardFrame::m_pThis->Show(*need(ActivityExOptionalSubFrame::m_pThis->GetGroup(101, 2)), {1, 2},
                                            need(OptionalFrame::m_pThis.Shown()));
     }},
    {"LuckMallFrame", openEvent<70>},
    {"SlotMachineFrame", openEvent<123>},
    {"BuyCoinsFrame",
     [] {
         openEvent<123>();
         // The coins frame is opened by the slot machine itself, which therefore has to be shown
         // first.
         need(SlotMachineFrame::m_pThis.Shown())->DoShowBuyCoinsFrame();
     }},
    {"SmashEggFrame", openEvent<40>},
    {"SmashEggRewardFrame",
     [] {
         // The rewards are given here, so no egg has to be smashed and no event opened.
         SmashEggRewardFrame::m_pThis->Show(
             {{5, 111, 8}, {5, 112, 3}, {5, 17, 2}, {10, 0, 80}, {5, 42, 1}, {5, 91, 1}});
     }},
    {"TreasureFrame", openEvent<60>},
    {"TruntableFrame", openEvent<20>},
    {"WishingWellFrame", openEvent<124>},
    {"WishingWellSelectFrame",
     [] {
         WishingWellSelectFrame::m_pThis->Show(true);
         wait(30);
     }},
    {"WishTreeFrame", openEvent<127>},
    {"WishTreeRewardFrame",
     [] {
         openEvent<127>();
         WishTreeRewardFrame::m_pThis->Show(true);
         wait(30);
     }},
    {"FlashSaleFrame", openEvent<171>},
    {"PrivilegeFrame", [] { PrivilegeFrame::m_pThis->Show(true); }},
};
