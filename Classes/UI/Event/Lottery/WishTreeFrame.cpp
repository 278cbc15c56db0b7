/*
 * Shows the wishes that hang on the tree, asks for a shake or a renewal, and plays the drop of a
 * granted wish. The event's state is read through page() each time it is needed, so no copy here
 * can grow stale. A tap on a button leads to a request, a question or a payment; Grant is the way
 * back in and starts the animation. m_isSwaying is set there and holds off Reflash and taps on
 * ribbons until _initData clears it.
 */
#include "Classes/UI/Event/Lottery/WishTreeFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/ActivityExWishTreeSubFrame.h"
#include "Classes/UI/Event/Lottery/WishTreeRewardFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Action.h"

using namespace engine;

constexpr int Ribbons = MSG_RESP_AC_TAG_WISHTREE_INFO::Ribbons;
constexpr const char* Tree = "FormCanvas.Tree";

static ActivityExWishTreeSubFrame* page() { return ActivityExWishTreeSubFrame::m_pThis; }
static MSG_RESP_AC_TAG_WISHTREE_INFO& info() { return page()->GetInfo(); }

LotteryFrame::Told WishTreeFrame::_event() const { return {info().activity, info().state}; }
// The first ribbon stands for all of them: WishTreeRewardFrame refuses to confirm a choice while
// any ribbon is empty.
bool WishTreeFrame::_hasWishes() const { return info().wishes[0].wish; }

void WishTreeFrame::_initUI() {
    for (const char* button : {"FormCanvas.GetBtn", "FormCanvas.GetBtn_Free"}) Click(button, &WishTreeFrame::_shake);
    for (const char* button : {"FormCanvas.RefreshBtn", "FormCanvas.RefreshBtn_Free"})
        Click(button, &WishTreeFrame::_renew);
    // The anchor is the point a rotation turns about. It is set once here, for the tree and for
    // each ribbon, so that Grant has only angles to deal with.
    Get(Tree)->setAnchor({0.5f, 0.16f});
    Get<D_Canvas>(Tree)->ForEach("Item_%d", 1, Ribbons, [this](D_Canvas& ribbon, int n) {
        ribbon.setAnchor({0.5f, 1});
        // Cells are named from 1, but wishes are indexed from 0, here and in Grant.
        ribbon.OnClick([this, n](D_Control*) { _touchRibbon(n - 1); });
    });
}

void WishTreeFrame::_setText() {
    WriteTexts(*this, {{"FormCanvas.TimeTip", 40081},
                       {"FormCanvas.GetBtn_Free.Label", 31500},
                       {"FormCanvas.RefreshBtn_Free.Label", 31500}});
}

void WishTreeFrame::_initData() {
    Listen(CreditChanged, &WishTreeFrame::_showPrices);
    Listen(SessionResumed, &WishTreeFrame::_askAnew);
    // Stopping the tree's actions also drops the call at the end of a sway that was cut short. The
    // flag is therefore cleared here, or ribbons would ignore taps and Reflash would do nothing
    // from then on.
    m_isSwaying = false;
    EndFlights(m_flights);
    m_end.Reset();
    Get(Tree)->stopAllActions();
    Get(Tree)->setRotation(0);
    _showRibbons();
    _showPrices();
}

// Closes the screen at the end of the event, but only while the state is 0. HasCome is asked
// before seconds is looked at, so a call with zero seconds still passes the time to m_end, yet
// never closes anything.
void WishTreeFrame::_update(float seconds) {
    LotteryFrame::_update(seconds);
    if (!IsShow() || info().state) return;
    const bool isOver = m_end.HasCome(ActivityExNewFrame::m_pThis->GetAcTime(info().activity));
    if (isOver && seconds > 0) FrameManager::m_pThis->EndScreen(this);
}

void WishTreeFrame::_showRibbons() {
    Get<D_Canvas>(Tree)->ForEach("Item_%d", 1, Ribbons, [](D_Canvas& cell, int n) {
        cell.setVisible(n <= info().count);
        // A cut sway can leave a ribbon at an angle, so even the cells that are hidden now are
        // stopped and set straight.
        cell.stopAllActions();
        cell.setRotation(0);
        if (n > info().count) return;
        const WishTreeWish& ribbon = info().wishes[size_t(n - 1)];
        const std::optional<TypeResInfoBig> wish = page()->GetWish(ribbon);
        cell.Image("Bkg", "ui/res/wishtree/b_%d.png", int(ribbon.group));
        cell.Visible("Item", wish.has_value());
        if (D_Control* empty = cell.GetControl("Empty")) empty->setVisible(!wish);
        if (!wish) return;
        D_ItemNewCanvas& item = ItemIn(*cell.Get<D_Canvas>("Item"));
        item.SetTypeResInfoBig(*wish);
        item.SetClickEnabled(false);
        for (const char* part : {"Bkg", "Item"}) cell.Grey(part, ribbon.isGranted);
    });
}

// A price of 0 swaps the paid button for its free twin. The grey is only a sign: _shake and _renew
// check _hasWishes themselves and tell the player what is lacking.
void WishTreeFrame::_showPrices() {
    const int credit = GetMainPlayer()->GetCredit();
    auto& form = *Get<D_Canvas>("FormCanvas");
    form.Visible({{"GetBtn", info().price > 0}, {"GetBtn_Free", !info().price}});
    form.Visible({{"RefreshBtn", info().renewalPrice > 0}, {"RefreshBtn_Free", !info().renewalPrice}});
    form.Price("GetBtn.Num", int(info().price), credit);
    form.Price("RefreshBtn.Num", int(info().renewalPrice), credit);
    for (const char* button : {"GetBtn", "GetBtn_Free", "RefreshBtn", "RefreshBtn_Free"})
        form.Grey(std::string(button) + ".Bkg", !_hasWishes());
}

void WishTreeFrame::_touchRibbon(int ribbon) {
    constexpr int AsPlain = 1;
    if (m_isSwaying) return;
    if (const auto wish = page()->GetWish(info().wishes[size_t(ribbon)]))
        return ShowRewardPopInfo(*wish, this, AsPlain);
    // An empty ribbon opens the choice for the whole tree, not for this ribbon alone.
    WishTreeRewardFrame::m_pThis->Show(true);
}

// ---- shaken and renewed

enum { HangThemFirst = 1974 };

// A free shake is requested at once. A paid one needs enough credit first, and a credit equal to
// the price will do: at a price of 50, 50 passes and 49 is refused. The activity goes along to the
// payment dialog.
void WishTreeFrame::_shake() {
    const int price = info().price, activity = info().activity;
    if (Refuse(!_hasWishes(), HangThemFirst)) return;
    if (!price) return RequestWishTreeGet(activity);
    if (Refuse(GetMainPlayer()->GetCredit() < price, Phrase::TooLittleCredit)) return;
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_PickWishTree, {activity}, this);
}

// Unlike a free shake, a free renewal goes through an alert first.
void WishTreeFrame::_renew() {
    const int price = info().renewalPrice, activity = info().activity;
    if (Refuse(!_hasWishes(), HangThemFirst)) return;
    if (!price) return AlertFrame::m_pThis->Show(Alert_RefreshWishTree, {activity});
    if (Refuse(GetMainPlayer()->GetCredit() < price, Phrase::TooLittleCredit)) return;
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_RefreshWishTree, {activity}, this);
}

// Each pair is a duration and an angle to turn to, not by: after 40, a step to -30 turns through
// 70 degrees. The last angle must be 0 to end upright.
static IntervalAction* swing(std::initializer_list<std::pair<float, float>> turns) {
    std::vector<IntervalAction*> actions;
    for (const auto& [seconds, degrees] : turns) actions.push_back(act::rotateTo(seconds, degrees));
    return act::sequence(actions);
}

// Ribbon counts from 0. On a hidden screen nothing is played.
void WishTreeFrame::Grant(int ribbon, const TypeResInfoBig& wish) {
    if (!IsShow()) return;
    EndFlights(m_flights);
    m_isSwaying = true;
    Get<D_Canvas>(Tree)->ForEach("Item_%d", 1, Ribbons, [](D_Canvas& cell, int) {
        cell.stopAllActions();
        cell.runAction(swing({{0.4f, 40}, {0.3f, -30}, {0.2f, 20}, {0.1f, -10}, {0.05f, 0}}));
    });
    D_Control* tree = Get(Tree);
    tree->stopAllActions();
    // Both swings last 1.05 seconds (0.4 + 0.3 + 0.2 + 0.1 + 0.05), so the ribbons are at rest
    // when the call after the tree's swing runs. _send comes after the fill because _initData ends
    // the flights in m_flights.
    tree->runAction(
        act::sequence({swing({{0.4f, -4}, {0.3f, 3}, {0.2f, -2}, {0.1f, 1}, {0.05f, 0}}), act::call([=, this] {
                           const Ptr<WishTreeFrame> keep(this);
                           _fillAnew();
                           _send(*Get<D_Canvas>(FormatText("%s.Item_%d", {Tree, ribbon + 1})), wish);
                       })}));
}

// The wish flies to the letters as it hung there.
void WishTreeFrame::_send(D_Canvas& ribbon, const TypeResInfoBig& wish) {
    D_Control *screen = Get("FormCanvas"), *start = ribbon.GetControl("Effect");
    D_Control* mail = GameFrame::m_pThis->GetEmailCanvas();
    auto* item = dynamic_cast<D_Canvas*>(ribbon.GetControl("Item"));
    if (!mail || !item) return;
    // A copy flies, so the ribbon keeps its own picture. By now the ribbon shows the new state,
    // perhaps greyed as granted, so the copy gets the granted wish and its colours back.
    auto* flies = static_cast<D_Canvas*>(item->Clone());
    ItemIn(*flies).SetTypeResInfoBig(wish);
    flies->SetGray(false);
    m_flights = {Fly(flies, screen, start ? start : &ribbon, mail), LightMail(screen)};
}
