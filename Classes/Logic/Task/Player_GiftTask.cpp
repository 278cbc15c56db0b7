/*
 * Loads the gift offers from the server, keeps them with their tasks and time left, and tells the
 * screens which entrances to show. A load has a fixed order: offers come first, then the gifts
 * that are put into them, then the tasks, whose last page sorts the gifts and marks the load as
 * complete. Opening the shop starts a load unless a complete one is still good. Later updates
 * change single tasks, and offers that are over are removed. The subscription is kept apart from
 * the offers, because it has to outlive a reload.
 */
#include "Classes/Logic/Task/Player_GiftTask.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Payment/GiftOffers.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Payment/Player_Fund.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Payment/GiftShopPages.h"
#include "Classes/UI/Payment/GiftSubscriptionPage.h"
#include "Classes/UI/Payment/GiftVideoPage.h"
#include "platform/Service.h"

template Player_GiftTask* my();

// An offer is known by its mark and a gift by its task. The map marks leads from a task back to
// its offer, so that an update of a task finds the offer without a search through all gifts.
static struct {
    std::vector<T_GetGiftTaskCommentInfo> offers;
    std::map<int, GiftTask> tasks;
    std::map<int, int> marks;  // marks of the offers, by task
    std::map<int, std::string> tabNames;
    std::map<int, MSG_RESP_GIFTTASKDETAILCOMMENT> details;    // by mark
    std::map<int, MSG_RESP_GIFTTASK_EXTENDURLINFO> pictures;  // by task
    i64 subscriptionEnd = 0;                                  // server time; 0: none runs
} s_gifts;
// isAsked tells that a load was requested, isComplete that its last page came. Just both together
// spare the shop a new load.
static struct {
    bool hasBag = false, hasActivity = false, isActivityOpen = false, isAsked = false, isComplete = false,
         isFree = false;
    int icon = 1, activityIcon = 0;
} s_state;
static Subscription s_subscription;
static const AtLogin s_forgetSubscription([] { s_subscription = {}; });  // it names pages in the player's language

// The pointer leads into the vector, so it must not be kept across a push_back or an erase of
// offers.
static T_GetGiftTaskCommentInfo* findOffer(int mark) {
    const auto found = std::ranges::find(s_gifts.offers, mark, [](const auto& offer) { return int(offer.offer.mark); });
    return found == s_gifts.offers.end() ? nullptr : &*found;
}

bool Player_GiftTask::IsShowGift() { return !Service::isEdition("editionsWithoutGifts"); }
bool Player_GiftTask::IsGiftInfoComplete() { return s_state.isComplete; }
void Player_GiftTask::ForgetGiftInfo() { s_state.isAsked = false; }
const std::vector<T_GetGiftTaskCommentInfo>& Player_GiftTask::GetGiftTaskComments() { return s_gifts.offers; }
const T_GetGiftTaskCommentInfo* Player_GiftTask::GetGiftTaskComment(int mark) { return findOffer(mark); }
const GiftTask* Player_GiftTask::GetGiftTask(int id) { return Find(s_gifts.tasks, id); }
std::string Player_GiftTask::GetGiftTaskMainText(int tab) { return ValueOf(s_gifts.tabNames, tab); }
const MSG_RESP_GIFTTASKDETAILCOMMENT* Player_GiftTask::GetGiftTaskDetailComment(int mark) {
    return Find(s_gifts.details, mark);
}
const MSG_RESP_GIFTTASK_EXTENDURLINFO* Player_GiftTask::GetGiftTaskExtendUrlInfo(int task) {
    return Find(s_gifts.pictures, task);
}
const Subscription& Player_GiftTask::GetSubscription() { return s_subscription; }

const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* Player_GiftTask::GetSubConmmentByTaskId(int id) {
    for (const auto& offer : s_gifts.offers)
        for (const auto& gift : offer.gifts)
            if (gift.task == id) return &gift;
    return nullptr;
}

// Finds the step the player is at in a chain of gifts: the first task that isn't done, or the last
// known one when all are done. With done, open, open it returns the second. Null means an unknown
// offer or one without known tasks. The gifts are in their right order only after the last page
// has sorted them.
const GiftTask* Player_GiftTask::GetContinuityCurGiftTask(int mark) {
    const T_GetGiftTaskCommentInfo* offer = findOffer(mark);
    const GiftTask* last = nullptr;
    if (!offer) return nullptr;
    for (const auto& gift : offer->gifts) {
        const GiftTask* task = GetGiftTask(gift.task);
        if (!task) continue;
        last = task;
        if (!task->isDone) break;
    }
    return last;
}

// ---- entrances

bool Player_GiftTask::HasGiftBag() { return s_state.hasBag; }
bool Player_GiftTask::HasGiftActivity() { return s_state.hasActivity; }
bool Player_GiftTask::HasFreeGift() { return s_state.isFree; }
int Player_GiftTask::GetGiftEntranceIcon() { return s_state.icon; }
int Player_GiftTask::GetActivityEntranceIcon() {
    constexpr int Usual = 2;
    // An icon of 0 means that the server named none, so 2 is used.
    return s_state.activityIcon ? s_state.activityIcon : Usual;
}
void Player_GiftTask::SetActivityEntranceIcon(int icon) { s_state.activityIcon = icon; }
// One claimable thing is enough for the red mark: the free gift, news of the membership or the
// fund.
bool Player_GiftTask::HasGiftReward() {
    return s_state.isFree || GiftBagFrame::m_pThis->HasMembershipNews() || my<Player_Fund>()->IsShowFundRed();
}

// ---- requests

static void request() {
    RequestGiftTaskInfo();
    RequestGiftAdsListInfo();
    s_gifts.offers.clear();
    s_gifts.tasks.clear();
    s_state.isAsked = true;
    s_state.isComplete = false;
}

void Player_GiftTask::DoRequestGiftTaskInfo(int shop) {
    constexpr int AnyPage = 0;
    if (!IsShowGift()) return;
    // Testing both flags repeats a load that was asked for but never finished, the next time the
    // shop is opened.
    if (!s_state.isAsked || !s_state.isComplete) {  // the answer may be lost
        // An open screen keeps its offers, because the player returns to it.
        if (!NpActivityFrame::m_pThis.Shown()) {
            NpActivityFrame::m_pThis->Clear();
            if (HasGiftActivity()) RequestNpMarkInfo();
        }
        request();
    }
    // The bag opens at once, before any answer is here; the last page of tasks refreshes it. Shop
    // 1 leads to the cash page, 2 to the diamond page, any other number to page 0.
    GiftBagFrame::m_pThis->Show(shop == 1 ? GiftTab_CashShop : shop == 2 ? GiftTab_DiamondShop : AnyPage);
}

void Player_GiftTask::RefreshGiftDailyData() {
    s_subscription.isClaimed = false;
    // The bag is closed before request empties the offers that it shows.
    if (auto* bag = GiftBagFrame::m_pThis.Shown()) bag->Close(false);
    request();
    s_state.isFree = true;
    GiftVideoPage::m_pThis->SetAllAdsListInfo(nullptr);
}

void Player_GiftTask::_clearGiftTask() { s_gifts = {}; }

// If the subscription ends while the player is online, the gifts are loaded again when he opens the gift bags next
// time.
void Player_GiftTask::_giftTaskUpdate(float seconds) {
    for (auto& offer : s_gifts.offers) CountDown(offer.seconds, seconds);
    // An end of 0 means that no subscription runs. Setting it back to 0 makes the expiry happen
    // once; forgetting the load sends nothing by itself, it just lets the next opening of the shop
    // ask again.
    if (s_gifts.subscriptionEnd && !TimeLeft(s_gifts.subscriptionEnd)) {
        s_gifts.subscriptionEnd = 0;
        ForgetGiftInfo();
    }
    GiftBagFrame::m_pThis->Update(seconds);
}

// ---- offers that are over

void Player_GiftTask::_removeMark(int mark) {
    const auto found = std::ranges::find(s_gifts.offers, mark, [](const auto& offer) { return int(offer.offer.mark); });
    if (found != s_gifts.offers.end()) s_gifts.offers.erase(found);
    // The way from task to mark has to go as well, or an update of such a task would still count
    // the removed offer as touched. The tasks themselves stay stored.
    std::erase_if(s_gifts.marks, [mark](const auto& entry) { return entry.second == mark; });
    // Without offers the entrance to the gift bags disappears.
    if (s_gifts.offers.empty()) s_state.hasBag = false;
}

// Offers for first purchases end once all of them are made.
bool Player_GiftTask::_refreshMarkStatus(const std::vector<int>& marks) {
    const auto isOver = [this](int mark) {
        // Marks of other kinds, and marks without a stored offer, give null here and so are not
        // over.
        const T_GetGiftTaskCommentInfo* offer = KindOf(mark) == Gift_First ? findOffer(mark) : nullptr;
        return offer && std::ranges::all_of(offer->gifts, [this](const auto& gift) {
                   const GiftTask* task = GetGiftTask(gift.task);
                   // A gift whose task is unknown counts as made, so it can't keep the offer
                   // alive.
                   return !task || task->isDone;
               });
    };
    std::vector<int> over;
    std::ranges::copy_if(marks, std::back_inserter(over), isOver);
    // Removing waits until all marks are judged, since it erases from the offers that isOver
    // reads.
    for (int mark : over) _removeMark(mark);
    // True tells the caller that an offer is gone, so refreshing single marks is not enough.
    return !over.empty();
}

// ---- answers

void Player_GiftTask::Server_RespGiftTaskStatus(const MSG_RESP_GIFTTASKSTATUS* message) {
    // Set before the edition is checked, so the event hub gets its icon even where gifts are not
    // shown.
    s_state.activityIcon = message->activityIcon;
    NC::Notify(EventHubChanged);
    if (!IsShowGift()) return;
    if (message->status == Gifts_None || message->status == Gifts_Open) {
        _clearGiftTask();
        // Everything but the two activity values falls back to its default: the icon to 1, all
        // other flags to false. With isAsked false, the next opening of the shop loads the new
        // offers.
        s_state = {.isActivityOpen = s_state.isActivityOpen, .activityIcon = message->activityIcon};
        if (auto* bag = GiftBagFrame::m_pThis.Shown()) bag->Close(false);
    }
    s_state.hasActivity = s_state.isActivityOpen;
    switch (message->status) {
        case Gifts_Open:
            s_state.hasBag = true;
            s_state.icon = message->icon;
            break;
        case Gifts_Stale:
            // The old offers stay on display; the next opening of the shop replaces them.
            s_state.isAsked = false;
            break;
        case Gifts_Ended:
            // Ends just the offers named in the message, and the others keep their time and gifts.
            for (u8 mark : message->marks()) _removeMark(mark);
            GiftBagFrame::m_pThis->Refresh();
            break;
        default:
            break;
    }
    // This line can raise the flag but not lower it. It falls when the free gift is taken or the
    // state is reset above.
    if (message->hasFreeGift) s_state.isFree = true;
    NC::Notify(OffersChanged);
}

void Player_GiftTask::Server_RespNpStatus(const MSG_RESP_NP_GIFTSTATUS* message) {
    if (!IsShowGift()) return;
    s_state.isActivityOpen = s_state.hasActivity = message->isOpen == 1;
    if (s_state.hasActivity) {
        s_state.icon = message->icon;
    } else {
        NpActivityFrame::m_pThis->Close(true);
        NpActivityFrame::m_pThis->Clear();
    }
    NC::Notify(OffersChanged);
}

// After two requests the offers come twice.
void Player_GiftTask::Server_RespGiftTaskComment(const MSG_RESP_GIFTTASKCOMMENT* message) {
    for (const GiftOffer offer : message->offers()) {
        // The old copy goes together with its gifts, so the gifts that follow are not listed
        // twice. The new copy starts its own countdown from the seconds in the message.
        std::erase_if(s_gifts.offers, [&](const auto& known) { return known.offer.mark == offer.mark; });
        s_gifts.offers.push_back({double(offer.seconds), offer});
    }
}

void Player_GiftTask::Server_RespGiftTaskSubComment(const MSG_RESP_GIFTTASKSUBCOMMENT* message) {
    for (const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP gift : message->gifts()) {
        T_GetGiftTaskCommentInfo* offer = findOffer(gift.mark);
        // A gift is dropped when its offer isn't here yet, which is why the offers have to arrive
        // first.
        if (!offer) continue;
        offer->gifts.push_back(gift);
        s_gifts.marks[gift.task] = gift.mark;
        if (gift.mark == Mark_Subscription) s_subscription.product = gift.product;
    }
}

static void keepSubscription(const GiftTask& task) {
    s_subscription.isClaimed = task.isDone;
    // Turns the time left into a point in server time: with 1000 now and a value of 60 the end is
    // 1060. A closed task or a value of 0 or less stores 0, for no running subscription.
    s_gifts.subscriptionEnd = task.isOpen == 1 && task.value > 0 ? ServerNow() + task.value : 0;
}

void Player_GiftTask::Server_RespGiftTaskInfo(const MSG_RESP_GIFTTASKINFO* message) {
    for (const GiftTask task : message->tasks()) {
        s_gifts.tasks[task.id] = task;
        // Needs the task id that Server_SubscriptionTextListInfo stores; until then no task is
        // recognised here as the subscription.
        if (task.id == s_subscription.task) keepSubscription(task);
    }
    // Earlier pages are just stored. Sorting, removing and refreshing wait for the last one, when
    // the tasks are complete.
    if (!message->isLast) return;
    std::vector<int> marks;
    for (auto& offer : s_gifts.offers) {
        // The marks are copied out, because _refreshMarkStatus erases offers and must not do so
        // inside this loop.
        marks.push_back(offer.offer.mark);
        // Gifts of equal order keep the sequence in which they arrived.
        std::ranges::stable_sort(offer.gifts, {}, [](const auto& gift) { return int(gift.order); });
    }
    s_state.isComplete = true;
    _refreshMarkStatus(marks);
    GiftBagFrame::m_pThis->Refresh();
    NC::Notify(OffersChanged);
}

void Player_GiftTask::Server_RespUpdateGiftTaskInfo(const MSG_RESP_UPDATEGIFTTASKINFO* message) {
    std::vector<int> touched;
    for (const GiftTask task : message->tasks()) {
        s_gifts.tasks[task.id] = task;
        const int* mark = Find(s_gifts.marks, task.id);
        // Each mark is handled once for a message, though every task is stored. If two tasks of
        // one offer come together, the first sets its time.
        if (!mark || std::ranges::count(touched, *mark)) continue;
        touched.push_back(*mark);
        T_GetGiftTaskCommentInfo* offer = findOffer(*mark);
        // For these two offers the task's value is the time left, and it replaces the running
        // countdown.
        if (offer && (*mark == Mark_Week || *mark == Mark_Month)) offer->seconds = task.value;
        if (offer && *mark == Mark_Subscription) keepSubscription(task);
    }
    // If no offer ended, redrawing the touched ones is enough. Otherwise the whole bag is redrawn
    // and the entrances are told, as the last offer may be gone.
    if (!_refreshMarkStatus(touched)) return GiftBagFrame::m_pThis->RefreshMark(touched);
    GiftBagFrame::m_pThis->Refresh();
    NC::Notify(OffersChanged);
}

void Player_GiftTask::Server_RespGiftTaskDetailComment(const MSG_RESP_GIFTTASKDETAILCOMMENT* message) {
    s_gifts.details[message->mark] = *message;
}

void Player_GiftTask::Server_RespGiftTaskExtendUrlInfo(const MSG_RESP_GIFTTASK_EXTENDURLINFO* message) {
    s_gifts.pictures[message->task] = *message;
}

void Player_GiftTask::Server_RespGiftTaskMainText(const MSG_RESP_GIFTTASK_MAINTEXT* message) {
    for (const GiftTabName name : message->names()) s_gifts.tabNames[name.tab] = TextOf(name.text);
}

void Player_GiftTask::Server_RespGainGiftTaskReward(const MSG_RESP_GAINGIFTTASKREWARD* message) {
    enum { Claimed, ClaimedBefore = 3, FullBag, NoPlace };
    ToastFor(message->result, {{FullBag, Phrase::BagFull}, {NoPlace, Phrase::BagFull}});
    if (message->task == s_subscription.task) {
        // A reward claimed before counts as claimed too, so the button ends in the same state. Any
        // other result sets it back to unclaimed.
        s_subscription.isClaimed = message->result == Claimed || message->result == ClaimedBefore;
        ToastFor(message->result, {{Claimed, Phrase::RewardIsYours}});
        GiftSubscriptionPage::m_pThis->refreshBtnCliamState();
    }
    if (message->result == Claimed && (message->task == 901 || message->task == 902)) ShowMsg(Phrase::EnjoyIt);
}

void Player_GiftTask::Server_RespBuyGift(const MSG_RESP_BUYGIFT* message) {
    enum { Bought, NotOnOffer = 4, FullMail };
    ToastFor(message->result, {{NotOnOffer, Phrase::AlreadyCollected}, {FullMail, Phrase::MailboxFull}});
    if (message->result != Bought) return;
    // Gift 0 is the free one: taking it clears the flag that HasFreeGift and HasGiftReward read,
    // before the page and the entrances are refreshed.
    if (!message->gift) {
        ShowMsg(Phrase::YoursNow);
        s_state.isFree = false;
        GiftBagFrame::m_pThis->refreshFreeGift();
        NC::Notify(OffersChanged);
    } else if (message->isPaid == 1) {
        ShowMsg(Phrase::Exchanged);
        // The new balance is stored first, so that both shop pages are refreshed after it is in
        // place.
        Player_Role::GetRole().cashShopMarks = message->shopMarks;
        NpActivityFrame::m_pThis->refreshCashShop();
        GiftCashPage::m_pThis->Refresh();
    }
}

void Player_GiftTask::Server_SubscriptionTextListInfo(const MSG_RESP_SUBSCRIBE_INFO* message) {
    // The first message fills the texts and the task id, and later ones change nothing until the
    // login has emptied the subscription.
    if (!s_subscription.texts.empty()) return;
    s_subscription.task = message->task;
    s_subscription.texts = {{false, 573},
                            {false, 592},
                            {false, 593},
                            {true, 572},
                            {true, 571, message->terms()},
                            {true, 570, message->privacy()}};
}

void Player_GiftTask::Server_RespGiftAdsListInfo(const MSG_RESP_VDTASKINFO* message) {
    GiftVideoPage::m_pThis->SetAllAdsListInfo(message);
}

void Player_GiftTask::Server_RespGiftAdsItem(const MSG_RESP_VDTASKREWARD_GAIN* message) {
    // Any result but 0 ends here, so neither the single item nor the message of a reward follows.
    if (message->result) return GiftVideoPage::m_pThis->RefreshAdsState(false);
    GiftVideoPage::m_pThis->RefreshAdsItemState(*message);
    ShowMsg(Phrase::RewardIsYours);
}
