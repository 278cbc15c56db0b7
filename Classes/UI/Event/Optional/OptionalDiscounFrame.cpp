/*
 * Adds a drawn bonus to the pack screen. m_choice tells which bonus the player keeps, and
 * _discount looks the rest up on the page. A new draw is requested by _draw and shown by
 * ReflashReward once the page has stored the answer. On an order the base sends the contents, and
 * then the bonus choice follows. Selecting a group or receiving a new draw puts the choice back to
 * the new bonus.
 */
#include "Classes/UI/Event/Optional/OptionalDiscounFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/Optional/ActivityExOptionalSubFrame.h"
#include "Classes/UI/Event/Optional/OptionalRewardFrame.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

namespace act = engine::act;

constexpr const char *Drawn = "FormCanvas.CurCanvas", *Before = "FormCanvas.ItemBefore",
                     *Again = "FormCanvas.RefreshCanvas", *Places = "FormCanvas.ItemCanvas";

const Optional_DiscountInfo* OptionalDiscounFrame::_discount() const {
    return m_info ? ActivityExOptionalSubFrame::m_pThis->GetDiscount(m_info->activity, m_id) : nullptr;
}

void OptionalDiscounFrame::_initUI() {
    WriteTexts(*this, {{"FormCanvas.TipLabel", 1984}, {"#RefreshConsume.FreeLabel", Phrase::Free}});
    // The choice is captured by value, as the loop variable is gone when a tap comes.
    for (int choice : {0, 1})
        Click(choice ? Before : Drawn, [this, choice] {
            m_choice = choice;
            ReflashDiscounInfo();
        });
    Click(Again, &OptionalDiscounFrame::_draw);
    // Keeps the positions as laid out, before SpreadPlaces moves the places.
    Get<D_Canvas>(Places)->ForEach("Item_%d", 1, 3,
                                   [this](D_Canvas& place, int) { m_row.push_back(place.getPositionX()); });
}

void OptionalDiscounFrame::_selGroup(int group) {
    m_choice = 0;
    OptionalOfferFrame::_selGroup(group);
    ReflashDiscounInfo();
}

// The base may fill the screen anew when it appears again, which runs _selGroup and resets
// m_choice. The choice is saved beforehand and put back only if the screen went from hidden to
// shown.
bool OptionalDiscounFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool wasShown = IsShow();
    const int choice = m_choice;
    const bool rises = OptionalOfferFrame::RiseToTop(above, popped);
    if (wasShown || !IsShow()) return rises;
    m_choice = choice;
    ReflashDiscounInfo();
    return rises;
}

void OptionalDiscounFrame::ReflashDiscounInfo() {
    const Optional_DiscountInfo* discount = _discount();
    if (!discount) return;
    for (int choice : {0, 1}) {
        const OptionalReward reward = choice ? discount->before : discount->drawn;
        auto& place = *Get<D_Canvas>(choice ? Before : Drawn);
        const char* item = choice ? "Item" : "ItemCur";
        const bool isTold = choice ? reward.amount : reward.key;  // what is drawn without a discount doesn't count yet
        // A drawn reward with amount 5 and key 0 shows its item but no discount; with key 20 the
        // label reads -20%.
        place.Visible(
            {{item, reward.amount}, {"DiscountBkg", isTold}, {"DiscountLabel", isTold}, {"Add", !reward.amount}});
        place.Visible("SelectImg", m_choice == choice);
        // The former bonus can be picked only if there is one; the new one's place stays tappable.
        place.SetTouchEnable(!choice || reward.amount);
        if (reward.amount) {
            auto* shown = place.Get<D_ItemNewCanvas>(item);
            shown->SetTypeResInfoBig(reward.Reward(), isTold);
            Unframe(*shown);
        }
        place.Text("DiscountLabel", "-%d%%", int(reward.key));
    }
    auto& again = *Get<D_Canvas>(Again);
    // With used 1 and limit 3, a draw is left and the label reads 2/3.
    const bool isFree = !discount->price, isLeft = discount->used < discount->limit;
    again.Visible(
        {{"RefreshConsume", isLeft}, {"RefreshConsume.FreeLabel", isFree}, {"RefreshConsume.CangravCanvas", !isFree}});
    again.Text("CountLabel", "%d/%d", discount->limit - discount->used, int(discount->limit));
    ShowLacking(again, "CountLabel", !isLeft);
    _showPrices();
    Update(0);
}

// Runs after a change of money too, so the price of a draw is refreshed along with the pack's.
void OptionalDiscounFrame::_showPrices() {
    OptionalOfferFrame::_showPrices();
    if (const Optional_DiscountInfo* discount = _discount())
        Price(std::string(Again) + ".RefreshConsume.CangravCanvas.NumLabel", discount->price,
              GetMainPlayer()->GetCredit());
}

void OptionalDiscounFrame::_showChosen() {
    OptionalOfferFrame::_showChosen();
    if (const Optional_GroupInfo* group = _group()) SpreadPlaces(*Get<D_Canvas>(Places), group->choices, m_row);
}

OptionalOfferFrame::E_State OptionalDiscounFrame::_getState() const {
    const E_State state = OptionalOfferFrame::_getState();
    const Optional_DiscountInfo* discount = _discount();
    // SoldOut and Waits go first. Otherwise a drawn key of 0 turns even Ready into NoDiscount, so
    // the pack can't be bought before a bonus with a discount was drawn.
    return state != SoldOut && state != Waits && discount && !discount->drawn.key ? NoDiscount : state;
}

void OptionalDiscounFrame::_draw() {
    enum { SoldOutText = 1959 };
    const Optional_DiscountInfo* discount = _discount();
    const Optional_GroupInfo* group = _group();
    if (!discount || !group) return;
    if (Refuse(discount->used >= discount->limit, Phrase::ThatWasAll) ||
        Refuse(group->bought >= group->limit, SoldOutText))
        return;
    if (GetMainPlayer()->GetCredit() < discount->price) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    RequestRefreshGift(m_info->activity, m_id);
    // Lets the base ask for the events again if the session resumes before the answer.
    m_isAwaited = true;
}

void OptionalDiscounFrame::ReflashReward(int activity) {
    if (!IsShow() || activity != m_info->activity) return;
    m_isAwaited = false;
    m_choice = 0;
    ReflashDiscounInfo();
    _lightUp();
}

// The new bonus grows while its place sparkles.
void OptionalDiscounFrame::_lightUp() {
    constexpr int Sparkles = 299;
    auto& place = *Get<D_Canvas>(Drawn);
    D_Control* bonus = place.Get("ItemCur");
    // Ends the pending stop of an earlier sparkle, which would otherwise cut the new one short.
    place.stopAllActions();
    _playUIEffect(Sparkles, &place);
    place.runAction(act::sequence({act::delay(0.5f), act::call([this, &place] { _stopUIEffect(&place); })}));
    bonus->stopAllActions();
    bonus->setScale(0.6f);
    bonus->runAction(act::scaleTo(0.1f, 1));
}

void OptionalDiscounFrame::_order() {
    OptionalOfferFrame::_order();
    RequestAcDiscountInfo(m_info->activity, m_id, std::exchange(m_choice, 0));
}
