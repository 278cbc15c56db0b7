/*
 * Draws the page for signing in and handles its taps, working from the sign info kept by
 * Player_CashReward. _refreshSignInfo redraws the days, the bonus and the bottom bar, and _stateOf
 * decides for each day what its cell shows and what a tap does. Taps send requests or open the
 * payment and video windows; nothing is marked as signed here. RefreshPage1 then draws the new
 * state once the answer is in.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/SignHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PaySignAlertFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Reward/SignBuyFrame.h"
#include "Classes/UI/Reward/SignRewardInfoFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "map/INode.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Days = MSG_RESP_SIGN_INFO::Days, Ready = 405, SignInVideo = 3;
static const char* Bottom = "MainCanvas.CanvasSignInfo.CanvasBottom";

static const MSG_RESP_SIGN_INFO& sign() { return my<Player_CashReward>()->GetSignInfo(); }

// The test of neededDays keeps an empty info from counting as ready, since 0 signed days would
// satisfy 0 needed ones.
static bool isTotalReady() { return sign().neededDays && sign().signedDays >= sign().neededDays && !sign().gotTotal; }

// The window opens by itself once a day when today's gift can be claimed, but not for new players.
static const HomeNotice s_notice{HomeNotice::SignIn, [] {
                                     Player_CashReward* player = my<Player_CashReward>();
                                     // Each early return leaves the reminder in place, so the
                                     // notice can try again later. It is used up only after the
                                     // window has been opened.
                                     if (!player->RemindsOfSignIn() || !GameFrame::m_pThis->IsShow()) return false;
                                     if (!Player_Power::m_pThis->CheckFeatureUIOpen(Entry_SignIn, false)) return false;
                                     CashRewardFrame::m_pThis->Show(CashReward_SignIn);
                                     player->DontRemindOfSignIn();
                                     return true;
                                 }};

void CashRewardFrame::_initSignIn() {
    auto& bottom = *Get<D_Canvas>(Bottom);
    bottom.Click("CanvasGift", [this] { _btnSignClick(); });
    // Set up once, so the handler reads the total gift at the time of the tap. A cell beyond the
    // end of that list does nothing.
    bottom.ForEach("CanvsReward%d", 1, 4, [this](D_Canvas& cell, int number) {
        cell.OnClick([this, number](D_Control*) {
            if (isTotalReady()) return _btnSignRewardClick();
            const std::vector<ItemInfo> total = sign().total()[0].List();
            if (number > int(total.size())) return;
            SetPopFrame(ItemInfoPopFrame::m_pThis);
            ItemInfoPopFrame::m_pThis->Show(total[number - 1].id, total[number - 1].count);
        });
    });
}

// ---- the days

CashRewardFrame::E_Day CashRewardFrame::_stateOf(int day) const {
    // With today = 3: an unsigned day 1 is missed, and an unsigned day 3 can be claimed. A signed
    // day 3 offers the video if one is left and ads are on, otherwise it can just be viewed, like
    // day 5. The index must be below Days.
    const bool isSigned = sign().isSigned[day], isToday = day == sign().today;
    if (!isSigned && day < sign().today) return Day_Missed;
    if (!isSigned && isToday) return Day_Today;
    const bool hasVideo = my<Player_CashReward>()->GetSignVideos() && g_bAdmobFlag && IsAdsGameIDFlag();
    return isToday && hasVideo ? Day_Video : Day_View;
}

void CashRewardFrame::_refreshSignInfo() {
    auto& page = *Get<D_Canvas>("MainCanvas.CanvasSignInfo");
    // The hand of the last drawing is taken away first. _fillDay adds a new one for an unsigned
    // today, so there is at most one, and m_hand is null if there is none.
    if (m_hand) m_hand->removeFromParent();
    m_hand = nullptr;
    const bool isPlain = sign().isPlain == 1;
    // The info chooses between two layouts with the same cell names. The plain one has no bonus,
    // so the button to buy it is hidden and _fillBonus is skipped.
    page.Visible({{"NewSign", isPlain}, {"NormalSign", !isPlain}, {"CanvasBottom.CanvasGift", !isPlain}});
    auto& days = *page.Get<D_Canvas>(isPlain ? "NewSign" : "NormalSign");
    days.ForEach("CanvasItem_%d", 0, Days - 1, [&](D_Canvas& cell, int day) {
        _fillDay(cell, day);
        if (!isPlain) _fillBonus(cell, day);
    });
    _refreshSignReward();
    _updateSignRewardTime();
}

void CashRewardFrame::_fillDay(D_Canvas& cell, int day) {
    constexpr int Late = 1832;
    const E_Day state = _stateOf(day);
    cell.TextId("LabelDay", Phrase::Day, day + 1);
    if (D_Control* box = cell.GetControl("Reward.ImgBox"))
        box->setVisible(sign().isPlain != 1 || state != Day_Video);  // the video's picture takes its place
    // A day with a video is signed already, but still has something to claim, so the video picture
    // replaces the tick.
    cell.Visible({{"SelectBk", day == sign().today},
                  {"ImgOK", sign().isSigned[day] && state != Day_Video},
                  {"Reward.AdsImage", state == Day_Video}});
    cell.Text("TipLabel", state == Day_Missed  ? GetTextInfo(Late)
                          : state == Day_Video ? GetTextInfo(Phrase::Free)
                                               : "");
    cell.Click("Reward", [this, day] { _btnSignDayClick(day); });
    // In the plain layout the whole cell reacts to a tap and not just the reward.
    if (sign().isPlain == 1) cell.OnClick([this, day](D_Control*) { _btnSignDayClick(day); });
    cell.Click("InfoCanvas", [day] { SignRewardInfoFrame::m_pThis->Show(day); });
    if (cell.GetControl("Gifts")) cell.Rewards("Gifts", sign().rewards()[day].Rewards(), {.gap = 4, .centred = true});
    if (state == Day_Today) _placeHand(cell.GetControl("Reward"));
}

void CashRewardFrame::_placeHand(D_Control* target) {
    constexpr int Hand = 20103;
    // No target or no node means no hand, and m_hand stays null for the next redraw.
    m_hand = target ? NodeManager::GetInstance()->GetNode(Hand, 1) : nullptr;
    if (!m_hand) return;
    m_hand->setPosition(engine::Point(target->_width() / 2, target->_height() / 2));
    m_hand->Play(0);
    m_hand->PlayWithoutMap();
    m_hand->setAnchor({});
    target->addChild(m_hand);
}

// The further gift for players who have bought the bonus. A tap claims it for a signed day.
void CashRewardFrame::_fillBonus(D_Canvas& cell, int day) {
    const std::vector<ItemInfo> bonus = sign().bonuses()[day].List();
    const bool isSigned = sign().isSigned[day], hasBought = sign().hasBought == 1, isTaken = sign().gotBonus[day];
    // Three conditions together: the day is signed, the bonus is bought, and this day's gift
    // hasn't been taken. Buying late therefore makes the gifts of all days signed so far ready at
    // once.
    const bool isReady = isSigned && hasBought && !isTaken;
    cell.ForEach("Item_%d", 1, 3, [&](D_Canvas& slot, int number) {
        slot.setVisible(number <= int(bonus.size()));
        if (!slot.isVisible()) return;
        const ItemInfo item = bonus[number - 1];
        slot.Get<D_ItemNewCanvas>("RewardItem")->SetItem(item.id, {.count = item.count});
        slot.Visible("ImgOK", isTaken);
        if (D_Control* lock = slot.GetControl("ImgLock")) lock->setVisible(!hasBought);
        // The cells are reused by each redraw, so an effect from before has to be stopped
        // explicitly once the gift is taken.
        isReady ? void(slot.PlayUIEffect(Ready)) : slot.StopUIEffect();
        slot.OnClick([=, this](D_Control*) {
            // The tap acts on the state at the time of drawing, so a change in the info needs a
            // redraw before it counts here. A ready gift is claimed; a signed day without the
            // bonus leads to the offer; otherwise the item is explained.
            if (isReady)
                return void(ClaimRewards(
                    sign().bonuses()[day].Rewards(), this, [day] { RequestSignUp(day, Sign_Bonus); },
                    Question_Shrinking));
            if (isSigned && !hasBought) return SignBuyFrame::m_pThis->Show();
            SetPopFrame(ItemInfoPopFrame::m_pThis);
            ItemInfoPopFrame::m_pThis->Show(item.id);
        });
    });
}

void CashRewardFrame::_btnSignDayClick(int day) {
    const E_Day state = _stateOf(day);
    if (state == Day_View) return SignRewardInfoFrame::m_pThis->Show(day);
    // Handed to ClaimRewards, with the state as it was at the tap. Only today's gift is requested
    // directly; a missed day goes through the payment, and the video through its loading window.
    const auto claim = [=, this] {
        if (state == Day_Today) RequestSignUp(day, Sign_Today);
        if (state == Day_Missed) _signLate(day);
        if (state == Day_Video) VideoLoadingFrame::m_pThis->showAdsLoadFrame(SignInVideo, [this] { RefreshPage1(); });
    };
    ClaimRewards(sign().rewards()[day].Rewards(), this, claim, Question_Shrinking);
}

// The price is asked for at the tap. With too little credit the player gets the alert and never
// sees the payment window.
void CashRewardFrame::_signLate(int day) {
    const int price = my<Player_CashReward>()->GetRetroactiveCost();
    if (GetMainPlayer()->GetCredit() < price) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    PaySignAlertFrame::m_pThis->Show(day, price, sign().rewards()[day]);
}

// The video always counts for today, whichever cell was tapped, which fits _stateOf: it offers a
// video for no other day.
void CashRewardFrame::adsSignReward() { RequestSignUp(sign().today, Sign_Video); }

// ---- signing several days at once, and the bonus

void CashRewardFrame::_refreshSignReward() {
    constexpr int DaysLeft = 1833, AllDone = 1841;
    auto& bottom = *Get<D_Canvas>(Bottom);
    const bool hasBought = sign().hasBought == 1;
    bottom.Enable("CanvasGift", !hasBought);
    bottom.Visible({{"CanvasGift.Text", hasBought}, {"CanvasGift.Canvas", !hasBought}});
    bottom.Text("CanvasGift.Canvas.Label", "%d", sign().price);
    // The bar is shown only if today has a reward. The range is tested first, because today may
    // equal Days, which would read past the end of the rewards.
    bottom.setVisible(sign().today < Days && sign().rewards()[sign().today].count);

    // Having signed 5 of 7 days gives the text with both numbers; from 7 on the other text is
    // used.
    if (sign().signedDays < sign().neededDays)
        bottom.TextId("LabelTip", DaysLeft, sign().signedDays, sign().neededDays);
    else
        bottom.TextId("LabelTip", AllDone);
    const std::vector<ItemInfo> total = sign().total()[0].List();
    // There are four cells. Those beyond the list are hidden and left unfilled.
    bottom.ForEach("CanvsReward%d", 1, 4, [&](D_Canvas& cell, int number) {
        cell.setVisible(number <= int(total.size()));
        if (!cell.isVisible()) return;
        const ItemInfo item = total[number - 1];
        cell.Get<D_ItemNewCanvas>("RewardItem")->SetItemInfo(item.id, {.count = item.count});
        cell.Visible("ImgOK", sign().gotTotal);
        isTotalReady() ? void(cell.PlayUIEffect(Ready)) : cell.StopUIEffect();
    });
    if (D_Control* time = bottom.GetControl("Time"))  // behind the gifts
        time->setPositionX(
            float(total.size() > 3 ? GetFixedPos(IsArial() ? 379 : 374) : GetFixedPos(IsArial() ? 452 : 285)));
}

void CashRewardFrame::_btnSignRewardClick() {
    constexpr int NotYet = 34222;
    if (Refuse(sign().gotTotal, Phrase::AlreadyCollected) || Refuse(sign().signedDays < sign().neededDays, NotYet))
        return;
    const CItemMgr* bag = CItemMgr::m_pThis;
    // The order matters: room for the gifts is checked only once the building for items exists,
    // and the request is sent only if both are fine.
    if (bag->IsPropsHouseBuilt() && !bag->CheckBunchItemsIsFull(sign().total()[0].List(), this)) RequestSignReward(0);
}

void CashRewardFrame::_btnSignClick() {
    if (sign().hasBought != 1) SignBuyFrame::Buy();
}

void CashRewardFrame::ReflashBuyType() {
    // Done before the test for the window, so that the purchase is recorded even if the window has
    // been closed meanwhile.
    my<Player_CashReward>()->SetSignDayPCIDBuyType();
    if (!IsShow()) return;
    if (auto* offer = SignBuyFrame::m_pThis.Shown()) offer->Close(true);
    RefreshPage1();
}

// _refreshTip follows because a claimed gift also changes the number behind the red dot of the
// first tab.
void CashRewardFrame::RefreshPage1() {
    if (!IsShow()) return;
    _refreshSignInfo();
    _refreshTip();
}

void CashRewardFrame::_updateSignRewardTime() {
    constexpr int NextDay = 1834;
    constexpr u32 Day = 86400;
    const u32 seconds = u32(my<Player_CashReward>()->GetSignTime());
    // Up to and including one day the time is given with Time_Seconds, so 86400 still is; 86401
    // switches to Time_Minutes.
    TextId(FormatText("%s.Time.LabelTime", {Bottom}), NextDay,
           FormateTime(seconds, seconds <= Day ? Time_Seconds : Time_Minutes, true));
}
