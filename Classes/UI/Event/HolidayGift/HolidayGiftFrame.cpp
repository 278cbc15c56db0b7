/*
 * Shows the holiday gifts one after another and lets the player claim each or put it aside.
 * _goOn() draws the current gift, a claim waits for the server, and after the rewards have flown
 * to the mail _goOn() runs again and closes the window when no gift is left. Closing by hand makes
 * the window fly to its button on the main screen instead. m_isClaiming and m_place mark these two
 * phases, and while either is set the tick each second leaves the window alone.
 */
#include "Classes/UI/Event/HolidayGift/HolidayGiftFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/HolidayGift/Player_HolidayGift.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr const char* List = "#ListBox";

static Player_HolidayGift& gifts() { return *Player_HolidayGift::m_pThis.get(); }

static const HomeNotice s_notice{HomeNotice::HolidayGift, [] {
                                     // The feature is checked first, so TakeNotice() isn't called
                                     // while the entry is closed.
                                     if (!Player_Power::m_pThis->CheckFeatureUIOpen(Entry_HolidayGift, false))
                                         return false;
                                     if (!gifts().TakeNotice()) return false;
                                     HolidayGiftFrame::m_pThis->Show();
                                     return true;
                                 }};

void HolidayGiftFrame::Show() {
    if (gifts().GetCurHolidayGiftInfo()) Show(false);
}

void HolidayGiftFrame::_initUI() {
    Click(
        "#GoBtn",
        [this] {
            // The exchange sets the mark and returns its former value, so a further tap sends
            // nothing until the mark is cleared.
            if (!std::exchange(m_isClaiming, true)) RequestHolidayGiftGet(m_holiday);
        },
        Audio_None);
    HideLeftovers({"#CanvasModel"});
}

void HolidayGiftFrame::_setText() { WriteTexts(*this, {{"#TipLabel", 121010}, {"#GoBtn.Label", Phrase::Claim}}); }

void HolidayGiftFrame::_initData() {
    Listen(SecondPassed, &HolidayGiftFrame::_update);
    m_isClaiming = false;
    EndFlights(m_flights);
    // The flight must be stopped before _land(), or it would go on moving the window after it was
    // put back.
    Get("FormCanvas")->stopAllActions();
    _land();
    _goOn();
}

// The gift flies to its button on the main screen, where it waits.
void HolidayGiftFrame::_closeClickEvt(D_Control*) {
    constexpr float Seconds = 0.4f;
    // The window is already flying; a second start would store a place on the way as the one to
    // return to.
    if (m_place) return;
    EndFlights(m_flights);
    D_Control *gift = Get("FormCanvas"), *button = GameFrame::m_pThis->GetHolidayGiftCanvas();
    // The current gift changes here although the window still shows the old one. m_place, set
    // below, keeps _update() from drawing the next gift during the flight.
    gifts().NextHolidayGiftInfo(m_holiday);
    const auto leave = [this] {
        Close(false);
        _land();
        NC::Notify(HolidayGiftChanged);
    };
    // Without a button on the main screen there is nothing to fly to, so the window closes at
    // once.
    if (!button) return leave();
    const Point corner = gift->getParent()->toNode(button->toWorld({}));
    m_place = gift->getPosition();
    gift->stopAllActions();
    // With the anchor in the corner, the window shrinks towards the point that moves to the
    // button's corner. The scale follows the heights: a button of 80 and a window of 640 give
    // 0.125.
    gift->setAnchor({});
    gift->runAction(
        act::sequence({act::together({act::scaleTo(Seconds, float(button->_height()) / float(gift->_height())),
                                      act::sineIn(act::moveTo(Seconds, corner))}),
                       act::call(leave)}));
}

void HolidayGiftFrame::_land() {
    if (!m_place) return;
    Get("FormCanvas")->setAnchor({0.5f, 0.5f});
    Get("FormCanvas")->setScale(1);
    // The exchange also empties m_place, which ends the flying phase and makes a second call do
    // nothing.
    Get("FormCanvas")->setPosition(*std::exchange(m_place, {}));
}

void HolidayGiftFrame::_goOn() {
    const Player_HolidayGift::Holiday* holiday = gifts().GetCurHolidayGiftInfo();
    if (!holiday) return Close(false);
    const MSG_RESP_HOLIDAYGIFT_INFO& info = holiday->info;
    std::vector<TypeResInfoBig> rewards;
    for (const LargeReward reward : info.rewards()) rewards.push_back(reward.Reward());
    m_holiday = info.holiday;
    Text("#TitleLabel", PlainText(info.title()));
    Text("#ContentLabel", info.text());
    Image("#ThemeImg", "ui/res/HolidayGift/%d.png", int(info.picture));
    Get("#GoBtn")->SetTouchEnable(true);  // not all layouts do
    // Layouts differ: some have a list box for the rewards, the others a plain canvas.
    // RespHolidayGiftGet() makes the same choice to find the items.
    GetControl(List) ? ShowRewardList(*this, List, rewards)
                     : Rewards("#Rewards", rewards, {.gap = 10, .centred = true});
    for (const Mailed& one : FromItemsOf(Get(GetControl(List) ? List : "#Rewards"), rewards))
        if (auto* item = dynamic_cast<D_ItemNewCanvas*>(one.place)) Unframe(*item);
    // Fills in the time left without waiting for the next second. This can't loop back into
    // _goOn(), because m_holiday is the current holiday by now.
    _update(0);
}

void HolidayGiftFrame::_update(float) {
    constexpr int TimeLeft = 1906;
    if (!IsShow() || m_isClaiming || m_place) return;
    const Player_HolidayGift::Holiday* holiday = gifts().GetCurHolidayGiftInfo();
    // The current gift can change while the window is open, for example when another one takes its
    // place; then everything is drawn anew.
    if (holiday && holiday->info.holiday != m_holiday) return _goOn();
    const u32 left = u32(gifts().GetCurHolidayGiftTime());
    Text("#TimeLabel", "%s%s", GetTextInfo(TimeLeft), FormatTimeLeft(left));
}

void HolidayGiftFrame::RespHolidayGiftGet(const MSG_RESP_HOLIDAYGIFT_GET* message) {
    enum { Taken, Over, NoRoom };
    m_isClaiming = false;
    const Player_HolidayGift::Holiday* holiday = gifts().GetCurHolidayGiftInfo();
    ToastFor(message->result, {{Over, Phrase::HasEnded}, {NoRoom, Phrase::MailboxFull}});
    // Results above Over, such as a full mailbox, keep the gift. The mark is already cleared, so
    // the player can try again.
    if (message->result > Over) return;
    const bool isGiven = !message->result && holiday && holiday->info.holiday == message->holiday;
    std::vector<TypeResInfoBig> rewards;
    // The rewards are collected before Remove(), since the gift they are read from is taken away
    // there.
    if (isGiven)
        for (const LargeReward reward : holiday->info.rewards()) rewards.push_back(reward.Reward());
    gifts().Remove(message->holiday);
    if (message->result == Over)
        if (const Player_HolidayGift::Holiday* next = gifts().GetCurHolidayGiftInfo())
            gifts().NextHolidayGiftInfo(next->info.holiday);
    // The gift is gone from the data in any case; only the animation needs a window that is open
    // and not flying.
    if (!IsShow() || m_place) return;
    m_flights = FlyToMail(Get("FormCanvas"), FromItemsOf(Get(GetControl(List) ? List : "#Rewards"), rewards),
                          {.size = 0.2f, .arrived = {this, &HolidayGiftFrame::_playEnd}});
    // The mark now covers the flight, until _playEnd() clears it. If nothing flies, _playEnd()
    // won't be called and the next gift has to follow right here.
    m_isClaiming = !m_flights.empty();
    if (!m_isClaiming) _goOn();
}

void HolidayGiftFrame::_playEnd(int) {
    m_isClaiming = false;
    if (IsShow() && !m_place) _goOn();
}
