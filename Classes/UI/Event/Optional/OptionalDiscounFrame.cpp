#include "Classes/UI/Event/Optional/OptionalDiscounFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/Optional/ActivityExOptionalSubFrame.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

constexpr const char *Drawn = "FormCanvas.CurCanvas", *Before = "FormCanvas.ItemBefore",
                     *Again = "FormCanvas.RefreshCanvas", *Places = "FormCanvas.ItemCanvas";

const Optional_DiscountInfo* OptionalDiscounFrame::_discount() const {
    return m_info ? ActivityExOptionalSubFrame::m_pThis->GetDiscount(m_info->activity, m_id) : nullptr;
}

void OptionalDiscounFrame::_initUI() {
    WriteTexts(*this, {{"FormCanvas.TipLabel", 1984}, {"#RefreshConsume.FreeLabel", Phrase::Free}});
    for (int choice : {0, 1})
        Click(choice ? Before : Drawn, [this, choice] {
            m_choice = choice;
            ReflashDiscounInfo();
        });
    Click(Again, &OptionalDiscounFrame::_draw);
    Get<D_Canvas>(Places)->ForEach("Item_%d", 1, 3,
                                   [this](D_Canvas& place, int) { m_row.push_back(place.getPositionX()); });
}

void OptionalDiscounFrame::_selGroup(int group) {
    m_choice = 0;
    OptionalOfferFrame::_selGroup(group);
    ReflashDiscounInfo();
}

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
        place.Visible({{item, reward.amount},
                       {"DiscountBkg", reward.key},
                       {"DiscountLabel", reward.key},
                       {"Add", !reward.amount}});
        place.Visible("SelectImg", m_choice == choice);
        place.SetTouchEnable(reward.amount > 0);
        if (reward.amount) {
            auto* shown = place.Get<D_ItemNewCanvas>(item);
            shown->SetTypeResInfoBig(reward.Reward());
            Unframe(*shown);
        }
        place.Text("DiscountLabel", "-%d%%", int(reward.key));
    }
    auto& again = *Get<D_Canvas>(Again);
    const bool isFree = !discount->price, isLeft = discount->used < discount->limit;
    again.Visible(
        {{"RefreshConsume", isLeft}, {"RefreshConsume.FreeLabel", isFree}, {"RefreshConsume.CangravCanvas", !isFree}});
    again.Text("CountLabel", "%d/%d", discount->limit - discount->used, int(discount->limit));
    ShowLacking(again, "CountLabel", !isLeft);
    _showPrices();
    Update(0);
}

void OptionalDiscounFrame::_showPrices() {
    OptionalOfferFrame::_showPrices();
    if (const Optional_DiscountInfo* discount = _discount())
        Price(std::string(Again) + ".RefreshConsume.CangravCanvas.NumLabel", discount->price,
              GetMainPlayer()->GetCredit());
}

// One or two rewards are spread over the row's width.
void OptionalDiscounFrame::_showChosen() {
    OptionalOfferFrame::_showChosen();
    const Optional_GroupInfo* group = _group();
    if (!group) return;
    auto& places = *Get<D_Canvas>(Places);
    places.ForEach("Item_%d", 1, 3, [&, choices = int(group->choices)](D_Canvas& place, int n) {
        const float x =
            choices > 2 ? m_row[size_t(n - 1)] : float(places._width() / (choices + 1) * n - place._width() / 2);
        place.setPositionX(IsArial() ? float(places._width() - place._width()) - x : x);
    });
}

OptionalOfferFrame::E_State OptionalDiscounFrame::_getState() const {
    const E_State state = OptionalOfferFrame::_getState();
    const Optional_DiscountInfo* discount = _discount();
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
    m_isAwaited = true;
}

void OptionalDiscounFrame::ReflashReward(int activity) {
    constexpr int Sparkles = 299;
    if (!IsShow() || activity != m_info->activity) return;
    m_isAwaited = false;
    m_choice = 0;
    ReflashDiscounInfo();
    _playUIEffect(Sparkles, Drawn);
}

void OptionalDiscounFrame::_order() {
    OptionalOfferFrame::_order();
    RequestAcDiscountInfo(m_info->activity, m_id, std::exchange(m_choice, 0));
}
