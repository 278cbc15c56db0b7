/*
 * Turns a click on a gift into a purchase, a claim or a change of tab. ClickGift looks up the gift
 * and its task and chooses by mark, then by kind: diamonds and credit go through PayAlertFrame,
 * while kinds without a case of their own request the reward directly. For credit, the handler in
 * s_payments sends the actual request. ShowGiftPicture stands apart from this and fills an image
 * from a gift's URL or a fallback.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/WebPictures.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

void BuyForDiamonds(int price, E_CrystalDiamondType kind, int id) {
    constexpr int Nothing = -1;
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, kind, id, Nothing});
}

static void clickCard(const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP& gift, const GiftTask& card) {
    constexpr int GotToday = 128010;
    // A card that isn't done is bought; a done one gives its reward, unless isClaimed is set
    // already.
    if (!card.isDone) return BuyForDiamonds(gift.diamonds, Diamonds_Week, gift.task);
    if (!Refuse(card.isClaimed, GotToday)) RequestGainGiftTaskReward(gift.task);
}

static void clickSeries(const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP& gift) {
    constexpr int ComesLater = 38036;
    const GiftTask* open = my<Player_GiftTask>()->GetContinuityCurGiftTask(gift.mark);
    // Of gifts 11, 12 and 13 with 12 open, clicks on 11 and 13 are refused, and so is 12 once it
    // is done. The open gift isn't bought here: the click leads to the starlight shop.
    if (!Refuse(!open || open->id != gift.task || open->isDone, ComesLater))
        GiftBagFrame::m_pThis->Show(GiftTab_CashShop);
}

void ClickGift(int id) {
    constexpr int NotNow = 47025;
    const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* gift = my<Player_GiftTask>()->GetSubConmmentByTaskId(id);
    const GiftTask* task = my<Player_GiftTask>()->GetGiftTask(id);
    // These checks precede all branches, so neither a purchase nor a claim starts without a user
    // or when the mail check fails. A missing task is let through, because some kinds don't need
    // one.
    if (!gift || !GetUserId() || !Player_Email::m_pThis->ChecktGoodsEmailCount(1, Phrase::NoRoom)) return;
    // Cards are told by their mark, before the kinds are looked at. Without a task the click does
    // nothing, as clickCard reads the task's flags.
    if (gift->mark == Mark_Week || gift->mark == Mark_Month) return task ? clickCard(*gift, *task) : void();
    switch (KindOf(gift->mark)) {
        case Gift_First:
            return BuyForDiamonds(gift->diamonds, Diamonds_FirstGift, id);
        case Gift_Diamonds:
            if (!Refuse(!task || !task->isOpen, NotNow)) BuyForDiamonds(gift->diamonds, Diamonds_Gift, id);
            return;
        case Gift_Series:
            return IsDaily(gift->mark) ? BuyForDiamonds(gift->diamonds, Diamonds_DailyPack, id) : clickSeries(*gift);
        case Gift_Credit:
            // The id is the order's single parameter and is read as order[0] by the handler in
            // s_payments.
            return PayAlertFrame::m_pThis->DoPay(Pay_Credit, gift->value, PayAlert_BuyGift, {id},
                                                 GiftBagFrame::m_pThis);
        default:
            return RequestGainGiftTaskReward(id);
    }
}

static const PayTypes s_payments(
    {{PayAlert_BuyGift, {.parameters = 1, .pay = [](auto& order) { RequestBuyGift(order[0]); }, .showsCaller = true}}});

void ShowGiftPicture(D_Paths& canvas, const char* image, int task, const char* otherwise) {
    static const auto pictures = engine::Ptr<WebPictures>::take(new WebPictures("GiftBag"));
    const MSG_RESP_GIFTTASK_EXTENDURLINFO* link = my<Player_GiftTask>()->GetGiftTaskExtendUrlInfo(task);
    const std::string url = link ? link->url() : "";
    // The image is hidden only when there is neither a URL nor a fallback.
    canvas.Visible(image, !url.empty() || otherwise);
    pictures->Show(canvas.Get<D_Image>(image), url);
    if (url.empty() && otherwise) canvas.Image(image, otherwise);
}
