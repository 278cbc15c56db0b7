#include "Classes/UI/Payment/GiftListPage.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"

static const GiftPage::For s_page(GiftTab_Any, GiftListPage::m_pThis);

enum E_GiftState {
    Gift_NotThere,
    Gift_ForSale,
    Gift_NotYet,
    Gift_Claimable,
    Gift_Taken,
    Gift_Growing,
    Gift_Next,
    Gift_Locked
};

// In a series, each gift opens once the one before it is taken.
static E_GiftState stateInSeries(const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP& gift) {
    const GiftTask* open = my<Player_GiftTask>()->GetContinuityCurGiftTask(gift.mark);
    if (!open) return Gift_Locked;
    if (gift.task == open->id) return open->isDone ? Gift_Taken : Gift_Next;
    for (const auto& other : my<Player_GiftTask>()->GetGiftTaskComment(gift.mark)->gifts) {
        if (other.task == gift.task) return Gift_Taken;
        if (other.task == open->id) return Gift_Locked;
    }
    return Gift_Locked;
}

static E_GiftState stateOf(const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP& gift) {
    const int kind = KindOf(gift.mark);
    if (kind == Gift_Series && !IsDaily(gift.mark)) return stateInSeries(gift);
    const GiftTask* task = my<Player_GiftTask>()->GetGiftTask(gift.task);
    if (!task) return Gift_NotThere;
    if (IsDaily(gift.mark)) return task->isDone == 1 ? Gift_Taken : Gift_ForSale;
    const bool isSoldOut = gift.limit && task->value >= gift.limit;
    if (kind == Gift_Diamonds) return task->isOpen ? Gift_ForSale : isSoldOut ? Gift_Taken : Gift_NotYet;
    if (kind == Gift_Credit) return task->value < gift.limit ? Gift_ForSale : Gift_Taken;
    return !task->isOpen ? Gift_Growing : task->isDone == 1 ? Gift_Taken : Gift_Claimable;
}

void GiftListPage::Init() {
    m_gifts.Bind(this, "ListBox", &GiftListPage::_fillGift);
    constexpr int AllToday = 2340, ForLess = 2341;
    TextId("Bundle.T_1", AllToday);
    TextId("Bundle.T_2", ForLess);
}

void GiftListPage::ShowOffer(const T_GetGiftTaskCommentInfo& offer) {
    const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* bundle = nullptr;
    std::vector<int> tasks;
    for (const auto& gift : offer.gifts) {
        if (IsDaily(gift.mark) && gift.isBundle == 1)
            bundle = &gift;
        else if (stateOf(gift) != Gift_NotThere)
            tasks.push_back(gift.task);
    }
    _showBundle(bundle);
    m_gifts.BindItemDatas(tasks, m_gifts.GetItems() == tasks);
}

void GiftListPage::_showBundle(const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* bundle) {
    const GiftTask* task = bundle ? my<Player_GiftTask>()->GetGiftTask(bundle->task) : nullptr;
    Visible("Bundle", task);
    const auto* room = Get(task ? "RoomOverBundle" : "Room");
    m_gifts.GetListBox()->setContentSize(room->getContentSize());
    m_gifts.GetListBox()->setPosition(room->getPosition());
    if (!task) return;
    Text("Bundle.Btn.Label", "%d", int(bundle->diamonds));
    CentreRow(Get<D_Canvas>("Bundle.Btn"), PriceGap);
    Enable("Bundle.Btn", task->isOpen == 1);
    Click("Bundle.Btn", [id = int(bundle->task)] { ClickGift(id); });
}

void GiftListPage::_fillGift(D_Canvas& row, int id) {
    constexpr int Left = 38022, ToShop = 1677, BuyToReach = 931182;
    const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* gift = my<Player_GiftTask>()->GetSubConmmentByTaskId(id);
    if (!gift) return;
    const E_GiftState state = stateOf(*gift);
    const GiftTask* task = my<Player_GiftTask>()->GetGiftTask(id);
    const bool isForCredit = KindOf(gift->mark) == Gift_Credit,
               isPriced = state == Gift_ForSale || state == Gift_NotYet;
    const int price = isForCredit ? int(gift->value) : int(gift->diamonds);
    row.Rewards("Rewards", gift->Rewards(), {.gap = 8});
    row.Text("Title", gift->Name());
    ShowGiftPicture(row, "Picture", id);
    row.Visible({{"Btn", isPriced && price > 0},
                 {"BtnClaim", state == Gift_Claimable || state == Gift_Next || (isPriced && price <= 0)},
                 {"ImgOk", state == Gift_Taken},
                 {"Lock", state == Gift_Locked},
                 {"Goal", state == Gift_Growing},
                 {"Hint", state == Gift_Next}});
    row.Image("Btn.Icon", isForCredit ? "ui/res/gem.png" : "ui/res/diamond.png");
    row.Text("Btn.Label", "%d", price);
    CentreRow(row.Get<D_Canvas>("Btn"), PriceGap);
    row.Grey("Btn", state == Gift_NotYet);
    row.TextId("BtnClaim.Label", state == Gift_Claimable ? Phrase::Claim : state == Gift_Next ? ToShop : Phrase::Free);
    row.TextId("Hint", BuyToReach);
    row.Text("Left", gift->limit && task && isPriced
                         ? FormatText(GetTextInfo(Left), {std::max(gift->limit - int(task->value), 0)})
                         : "");
    for (const char* button : {"Btn", "BtnClaim", "Lock"}) row.Click(button, [id] { ClickGift(id); });
    if (state == Gift_Growing) _fillGoal(row, *gift);
}

// Shows the gift's task and its progress.
void GiftListPage::_fillGoal(D_Canvas& row, const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP& gift) {
    enum { Spent = 38031, Collected = 38033, Reached = 38034 };
    constexpr u16 Diamonds = 142, Counted[] = {0, 3, 37, 41}, Tickets = 3388;
    constexpr int IconGap = 6;
    const int kind = KindOf(gift.mark);
    const bool isSpent = kind == Gift_Spent || kind == 9;
    const GiftTask* task = my<Player_GiftTask>()->GetGiftTask(gift.task);
    row.TextId("Goal.Label", isSpent ? Spent : kind == 8 ? Reached : Collected);
    row.Text("Goal.Num", "%d/%d", task ? int(task->value) : 0, int(gift.value));
    auto* icon = row.Get<D_ResImage>("Goal.Image");
    icon->setVisible(isSpent);
    if (kind == 9)
        icon->SetResID(Diamonds);
    else if (isSpent && gift.counts < std::size(Counted) && gift.counts)
        icon->SetResID(Counted[gift.counts]);
    else if (isSpent && gift.counts == std::size(Counted))
        icon->SetItemID(Tickets);
    auto* count = row.Get<D_Label>("Goal.Num");  // it ends at the edge, and the icon stands before it
    const float end = count->getFontContentSize().width + float(GetFixedPos(IconGap));
    icon->setPositionX(count->getPositionX() + (IsArial() ? end : float(count->_width() - icon->_width()) - end));
}
