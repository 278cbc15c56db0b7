/*
 * Lists the privileges of the chosen tab, shows for each its price or remaining time, and starts
 * the purchase. UpdateItems sorts and binds the rows, _fill writes each one, and Update then
 * refreshes the times, rebuilding the list when the number of running privileges changes. Display
 * and payment both ask isPaidWithItem, so the price on the button matches what _pay takes. A
 * purchase with items goes straight to the server, while one with credit passes through
 * PayAlertFrame and comes back through s_payments.
 */
#include "Classes/UI/Payment/PrivilegeFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "platform/Track.h"
#include "uitoolkit/Lacking.h"

void PrivilegeFrame::_initUI() {
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) {
        // The exchange stores the new list and returns the former one, so a touch on the tab
        // already open does nothing.
        if (std::exchange(m_list, tab->getTag()) == tab->getTag()) return;
        PlayClickSound();  // even if the tab itself is silent
        UpdateItems();
    });
    m_rows.Bind(this, "CanvasMain.ListBox", &PrivilegeFrame::_fill);
}

void PrivilegeFrame::_initData() {
    constexpr int First = 2;
    _doActionAsTabUI(Get<D_Canvas>("#CanvasTabs"), Get("#CanvasTabs.Tab1"), true, {});
    // Set directly rather than through the tab handler, which would return early and leave the
    // rows unfilled if m_list still held 2 from before.
    m_list = First;
    UpdateItems();
}

// The best offers come first.
void PrivilegeFrame::UpdateItems() {
    if (!IsShow()) return;
    std::vector<const T_Privilege*> privileges;
    // The rows keep these pointers, and the buttons' click handlers capture them, so the table's
    // entries must stay in place while the list is bound.
    for (const T_Privilege& privilege : StaticDB::GetPrivilegeList(m_list)) privileges.push_back(&privilege);
    // Being stable, the sort leaves privileges with equal Give in the order of the table.
    std::ranges::stable_sort(privileges, std::greater(), &T_Privilege::Give);
    m_running = my<Player_Privilege>()->GetPrivilegeOpenCount();
    // The comparison is made before the new rows are bound. If the rows are the same, the list
    // keeps its scroll offset.
    m_rows.BindItemDatas(privileges, m_rows.GetItems() == privileges);
}

void PrivilegeFrame::Update(float) {
    if (!IsShow()) return;
    // A privilege that starts or ends changes more than its time, for instance whether its button
    // is visible, and may change the prices, so the rows are filled anew.
    if (my<Player_Privilege>()->GetPrivilegeOpenCount() != m_running) return UpdateItems();
    for (int i = 0; i < m_rows.Count(); ++i)
        if (D_Canvas* row = m_rows.GetCellByIndex(i)) _fillTime(*row, *m_rows.GetItemCellData(i));
}

void PrivilegeFrame::_fill(D_Canvas& row, const T_Privilege* privilege) {
    row.Image("IconImage", "ui/res/Privilege/%s.png", privilege->Icon);
    row.TextId("NameLabel", privilege->Name);
    row.TextId("DescLabel", privilege->Text, privilege->Parameter);
    row.Click("CanvasButtons.PayButton", [this, privilege] { _pay(*privilege); });
    row.Get("CanvasButtons.PayButton")->SetTouchEnable(true);
    _fillPrice(*row.Get<D_Canvas>("CanvasButtons.PayButton"), *privilege);
    _fillTime(row, *privilege);
}

static constexpr LackingColors Colors{{255, 38, 38}};

void PrivilegeFrame::_fillTime(D_Canvas& row, const T_Privilege& privilege) {
    constexpr float Gap = 4;
    const int seconds = my<Player_Privilege>()->GetPrivilegeTimeByID(u16(privilege.ID));
    const std::optional<HeldPrivilege> held = my<Player_Privilege>()->GetPrivilegeInfo(u16(privilege.ID));
    // Uses left, not time: with Effective 10 and 3 used the label reads "(7/10)". It stops at 0,
    // which is also the result when the privilege is not held.
    const int left = held ? std::max(privilege.Effective - held->used, 0) : 0;
    auto& buttons = *row.Get<D_Canvas>("CanvasButtons");
    // A running privilege shows its time in place of the button. Privilege_Protection keeps its
    // button, because that one leads to the shop.
    buttons.Visible({{"Canvas", seconds > 0},
                     {"Canvas.TimerImage", seconds > 0},
                     {"Canvas.TimeLabel", seconds > 0},
                     {"IconLabel", seconds > 0 && privilege.Effective > 0},
                     {"PayButton", !seconds || privilege.ID == Privilege_Protection}});
    buttons.Text("Canvas.TimeLabel", FormatTimeWith2Unit(u32(seconds), false));
    buttons.Text("IconLabel", "(%d/%d)", left, privilege.Effective);
    ShowLacking(buttons, "IconLabel", !left, Colors);
    // The column is laid out last, once it is settled which parts are visible and what they say.
    Tool_forceDoLayoutCenter(&buttons, Gap, {.column = true});
}

static int heldFor(const T_Privilege& privilege) { return CItemMgr::m_pThis->GetItemNumByID(u16(privilege.Item.id)); }

// The player's items are used before his starlight.
static bool isPaidWithItem(const T_Privilege& privilege) {
    // Without a Gem price the item is the only way to pay, even if the player has too few. With
    // one, the items must cover the whole cost: at 100 Gem or 3 items, a player with 2 items pays
    // 100 credit and one with 3 pays items.
    return !privilege.Gem || (privilege.Item.id && heldFor(privilege) >= privilege.Item.count);
}

void PrivilegeFrame::_fillPrice(D_Canvas& button, const T_Privilege& privilege) {
    const bool isSoldElsewhere = privilege.ID == Privilege_Protection;
    // Free means neither a Gem price nor an item. isPaidWithItem is true for this case as well,
    // hence the separate test in withItem.
    const bool isFree = !privilege.Gem && privilege.Item.id < 1;
    const bool withItem = !isFree && isPaidWithItem(privilege);
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(privilege.Item.id));
    button.Visible({{"LabelName", isSoldElsewhere}, {"NumLabel", !isSoldElsewhere}, {"ItemImage", !isSoldElsewhere}});
    button.TextId("LabelName", Phrase::Buy);
    if (isSoldElsewhere) return;
    button.Get("ItemImage")->setScale(withItem ? 1 : 0.7f);
    button.Image("ItemImage", withItem && item ? item->icon.data() : "ui/res/cash_cangray.png");
    if (isFree) {
        button.TextId("NumLabel", Phrase::Buy);
        // Nothing is lacking, but the call is still made so that the label does not keep the
        // lacking colour from an earlier fill.
        return ShowLacking(button, "NumLabel", false, Colors);
    }
    if (!withItem) return ShowPrice(button, "NumLabel", privilege.Gem, GetMainPlayer()->GetCredit(), Colors);
    const int held = heldFor(privilege);
    button.Text("NumLabel", "(%d/%d)", held, int(privilege.Item.count));
    // Too few items can occur here only if there is no Gem price, since otherwise isPaidWithItem
    // would have chosen credit.
    ShowLacking(button, "NumLabel", held < privilege.Item.count, Colors);
}

// True if the player lacks what the privilege helps with; he is told so.
static bool lacksUse(int privilege) {
    Player* player = my<Player>();
    // A hero counts if he carries soul arms whose id has a row in the static table.
    const auto isArmed = [](const auto& entry) {
        const SoulArmsInfoNode* arms = entry.second->soulArms;
        return arms && StaticDB::GetSoulArmsBaseInfo(arms->id);
    };
    // The armoury is tested first, and a refusal there skips the second test, so the player gets
    // one message at a time.
    if (privilege == Privilege_RefiningPrice)
        return Refuse(!player->IsBuilt(Base_Armoury), Phrase::NoArmoury) ||
               Refuse(std::ranges::none_of(player->GetHeroList(), isArmed), 117784);
    return (privilege == Privilege_PetPrice || privilege == Privilege_HatchTime) &&
           Refuse(!player->IsBuilt(Base_PetHouse), Phrase::NoPetHouse);
}

void PrivilegeFrame::_pay(const T_Privilege& privilege) {
    constexpr int NoItem = 128003;
    if (privilege.ID == Privilege_Protection) {
        ShopFrame::m_pThis->Show(Shop_Protection);
        // Leaving the shop brings the player back to this frame.
        ShopFrame::m_pThis->setReturnCallback([] { PrivilegeFrame::m_pThis->ShowFrame(); });
        return NC::Notify(Track::TouchedMoreProtection);
    }
    // Tested before the cost, so that a player who could not use the privilege is told that and
    // not that he is short of credit.
    if (lacksUse(privilege.ID)) return;
    if (isPaidWithItem(privilege)) {
        if (!Refuse(heldFor(privilege) < privilege.Item.count, NoItem))
            my<Player_Privilege>()->Server_RequestBuyPrivilegeItem(privilege.ID, true);
    } else if (!Refuse(GetMainPlayer()->GetCredit() < privilege.Gem, Phrase::TooLittleCredit)) {
        // The list at the end is the order that s_payments receives after the confirmation: the
        // privilege's id, then false for a payment without items.
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, privilege.Gem, PayAlert_BuyPrivilege, {privilege.ID, false}, this);
    }
}

// Registered during static initialisation. The number of parameters and their places must agree
// with the order that _pay hands to PayAlertFrame.
static const PayTypes s_payments(
    {{PayAlert_BuyPrivilege,
      {.parameters = 2,
       .pay = [](auto& order) { my<Player_Privilege>()->Server_RequestBuyPrivilegeItem(order[0], order[1]); },
       .showsCaller = true}}});
