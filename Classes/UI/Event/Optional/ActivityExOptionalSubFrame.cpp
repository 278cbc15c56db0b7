/*
 * Holds the packs and discounts of events by activity, and passes the server's answers on to the
 * pack screens. Lists are first collected in m_newGroups and m_newDiscounts, and the info message
 * then makes them current. An answer to an order updates the stored pack before a screen redraws
 * from it. The screens keep a pointer to m_info and look their packs up here, so both must be
 * current before a screen opens.
 */
#include "Classes/UI/Event/Optional/ActivityExOptionalSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Optional/OptionalDiscounFrame.h"
#include "Classes/UI/Event/Optional/OptionalFrame.h"

constexpr E_CrystalDiamondType Order{52};

static const ActivityExBaseSubFrame::For s_page(110, ActivityExOptionalSubFrame::m_pThis);

static void closeScreens() {
    FrameManager::m_pThis->EndScreen(OptionalFrame::m_pThis.Shown());
    FrameManager::m_pThis->EndScreen(OptionalDiscounFrame::m_pThis.Shown());
}

// Results from 1 to last mean that the offer can't go on: both screens close and listeners of
// EventChanged are told. With last = 3, result 2 returns true, while 0 and 4 return false and are
// left to the caller.
static bool isOver(int result, int last) {
    if (result < 1 || result > last) return false;
    closeScreens();
    NC::Notify(EventChanged);
    return true;
}

// Returns a pointer into the stored list, which holds until that list is replaced. An unknown
// activity gets an empty list and thus null, as does a group of -1, since the u8 ids can't equal
// it.
template <class Entry>
static Entry* find(std::map<int, std::vector<Entry>>& lists, int activity, int group, u8 Entry::*id) {
    for (Entry& entry : lists[activity])
        if (entry.*id == group) return &entry;
    return nullptr;
}

Optional_GroupInfo* ActivityExOptionalSubFrame::GetGroup(int activity, int group) {
    return find(m_groups, activity, group, &Optional_GroupInfo::id);
}

Optional_DiscountInfo* ActivityExOptionalSubFrame::GetDiscount(int activity, int group) {
    return find(m_discounts, activity, group, &Optional_DiscountInfo::group);
}

void ActivityExOptionalSubFrame::CountWaits(float seconds) {
    // Rounds to whole seconds: 0.98 counts as 1, where a plain cast would give 0.
    const u16 step = u16(seconds + 0.5f);
    // Subtracts no more than is left, so a wait of 1 with a step of 2 ends at 0 and doesn't wrap.
    for (auto& [activity, groups] : m_groups)
        for (Optional_GroupInfo& group : groups) group.wait -= std::min<u16>(group.wait, step);
}

static const EachSecond s_wait([](float seconds) {
    if (auto* page = ActivityExOptionalSubFrame::m_pThis.existing()) page->CountWaits(seconds);
});

void ActivityExOptionalSubFrame::_onClickButtonGo() {
    if (m_info.kind == Optional_Discount)
        OptionalDiscounFrame::m_pThis->Show(&m_info);
    else
        OptionalFrame::m_pThis->Show(&m_info);
    ActivityExNewFrame::m_pThis->Close(false);
}

// ---- the packs

void ActivityExOptionalSubFrame::Server_RespAcOptionalGroupInfo(const MSG_RESP_AC_TAG_OPTIONAL_GROUPINFO* message) {
    for (const Optional_GroupInfo group : message->groups()) m_newGroups[message->activity].push_back(group);
}

void ActivityExOptionalSubFrame::Server_RespAcOptionalDiscountInfo(
    const MSG_RESP_AC_TAG_OPTIONAL_DISCOUNTINFO* message) {
    for (const Optional_DiscountInfo discount : message->discounts())
        m_newDiscounts[message->activity].push_back(discount);
}

void ActivityExOptionalSubFrame::Server_RespAcOptionalInfo(const MSG_RESP_AC_TAG_OPTIONAL_INFO* message) {
    // If _keep declines the message, the current lists stay and the collected ones wait.
    if (!_keep(m_info, *message)) return;
    // The swap empties the collecting maps for the next round. It comes before the screen can open
    // below, which reads the current lists.
    m_groups = std::exchange(m_newGroups, {});
    m_discounts = std::exchange(m_newDiscounts, {});
    closeScreens();
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) _onClickButtonGo();
}

// ---- an order: first the chosen contents, then the payment

void ActivityExOptionalSubFrame::Server_RespAcOptionalGet(const MSG_RESP_AC_OPTIONAL_GET* message) {
    if (isOver(message->result, 3)) return;
    Optional_GroupInfo* group = GetGroup(message->activity, message->group);
    if (!group) return;
    group->bought = message->bought;
    group->wait = message->wait;
    // No payment starts here for a discount pack: its bonus choice has an answer of its own.
    if (m_info.kind == Optional_Discount) return OptionalDiscounFrame::m_pThis->Server_RespAcOptionalGet(message);
    OptionalFrame::m_pThis->Server_RespAcOptionalGet(message);
    if (!message->result) RespCrystalDiamondBuy(Order, message->activity, message->group);
}

void ActivityExOptionalSubFrame::Server_RespAcOptionalDiscount(const MSG_RESP_AC_OPTIONAL_CHOOSE* message) {
    const Optional_GroupInfo* group = GetGroup(message->activity, message->group);
    // isOver is asked first, so an ended offer closes the screens even if its pack is unknown
    // here.
    if (isOver(message->result, 3) || !group || !GetDiscount(message->activity, message->group)) return;
    if (!message->result && group->isForDiamonds) RespCrystalDiamondBuy(Order, message->activity, message->group);
    RequestBuyDiscountGift(message->activity, message->group);
}

void ActivityExOptionalSubFrame::Server_RespAcOptionalUpdate(const MSG_RESP_AC_OPTIONAL_UPDATE* message) {
    ToastFor(message->result, {{0, Phrase::Exchanged}, {2, Phrase::HasEnded}, {4, 26}});
    if (message->result) return;
    Optional_GroupInfo* group = GetGroup(message->activity, message->group);
    if (!group) return;
    group->wait = 0;
    group->bought = message->bought;
    if (message->kind != Optional_Discount) return OptionalFrame::m_pThis->Reflash(message->activity);
    if (Optional_DiscountInfo* discount = GetDiscount(message->activity, message->group)) *discount = message->discount;
    OptionalDiscounFrame::m_pThis->Reflash(message->activity);
}

void ActivityExOptionalSubFrame::Server_RespAcOptionalRefresh(const MSG_RESP_AC_OPTIONAL_REFRESH* message) {
    // Results from 3 on leave the discount and the screens as they are.
    if (isOver(message->result, 2) || message->result) return;
    Optional_DiscountInfo* discount = GetDiscount(message->activity, message->discount.group);
    if (!discount) return;
    *discount = message->discount;
    OptionalDiscounFrame::m_pThis->ReflashReward(message->activity);
}
