/*
 * Runs the common part of a mini-game's main screen: its buttons, red dots, countdown and the
 * leaving when the event ends. _beginUI wires the buttons that the layout has, and _beginData
 * subscribes to the events. Most handlers check the activity and whether the screen is shown
 * before they call the virtual methods that a game overrides. _update runs each second and at the
 * end of _refresh; it watches the end time and the change to the last day.
 */
#include "Classes/UI/Event/MiniGame/MiniGameMainBaseFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonRewardRankForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonTasksForm.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "platform/Track.h"

void MiniGameMainBaseFrame::_beginUI() {
    using Handler = void (MiniGameMainBaseFrame::*)();
    constexpr std::pair<const char*, Handler> Buttons[] = {
        {"ButtonBP", &MiniGameMainBaseFrame::_onClickButtonBP},
        {"ButtonGift", &MiniGameMainBaseFrame::_onClickButtonGift},
        {"ButtonTask", &MiniGameMainBaseFrame::_onClickButtonTask},
        {"ButtonRank", &MiniGameMainBaseFrame::_onClickButtonRank},
        {"ButtonModule", &MiniGameMainBaseFrame::_onClickButtonModule},
        {"ButtonMail", &MiniGameMainBaseFrame::_onClickButtonMail},
    };
    BaseFrame2::_beginUI();
    Click("ButtonClose", [this] { Close(false); });
    // Buttons missing from the layout are skipped, so one table serves all layouts. A pointer to a
    // virtual method such as _onClickButtonTask still reaches the game's override.
    for (const auto& [button, open] : Buttons)
        if (_button(button)) Click(m_buttons + button, open);
}

void MiniGameMainBaseFrame::_beginData() {
    BaseFrame2::_beginData();
    // Starts as false, so that the first _update on the last day sees a change and refreshes the
    // red dots.
    m_isLastDay = false;
    if (_button("ButtonMail")) RequestGoodsEmailInfo();  // letters that came before the login aren't loaded yet
    _listen();
}

void MiniGameMainBaseFrame::_listen() {
    using Base = MiniGameMainBaseFrame;
    // Not wrapped in _ifOwn: the end of the event must be noticed even while the screen isn't
    // shown.
    Listen(SecondPassed, &Base::_update);
    Listen(MiniGameChanged, &Base::_ifOwn<&Base::_refresh>);
    Listen(MiniGameTimesChanged, &Base::_ifOwn<&Base::_refreshTop>);
    Listen(MiniGameGiftBought, &Base::_ifOwn<&Base::_refreshReds>);
    Listen(MiniGamePassChanged, &Base::_ifOwn<&Base::_refreshReds>);
    Listen(MiniGameTasksChanged, &Base::_ifOwn<&Base::_refreshReds>);
    Listen(BatCardsArrived, &Base::_ifOwn<&Base::_startGame>);
    Listen(BatOperated, &Base::_hearOperation);
    Listen(ItemChanged, &Base::_onMsgItemUpdate);
    // Calls the game's override without asking whether the screen is shown, as ItemChanged does
    // above.
    Listen(DayBegun, &Base::_updateInitDailyData);
    Listen(TipChanged, &Base::_hearTip);
}

void MiniGameMainBaseFrame::_hearOperation(E_ACTIVITY_TYPEID activity, u8 result, u8 operation, u32 value) {
    if (activity == m_activity && IsShow()) _operateGame(result, operation, value);
}

void MiniGameMainBaseFrame::_hearTip(E_GameFrame_TipType tip) {
    if (tip == Tip_Mail) _refreshMail();
}

bool MiniGameMainBaseFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    // Letters may have been opened in the mail screen, so the daily data is brought up to date
    // when that screen was popped and this one is on top again.
    if (_isTop() && popped && popped == EmailFrame::m_pThis.existing()) _updateInitDailyData();
    return rises;
}

void MiniGameMainBaseFrame::_refresh() {
    if (!IsShow()) return;
    _refreshTop();
    _refreshReds();
    _refreshMail();
    _refreshOther();
    // Without this the time would stay stale until the next second. The argument isn't used.
    _update(0);
}

// ---- time

bool MiniGameMainBaseFrame::_isActivityOver(int textId) {
    const bool isOver = Player_MiniGame::m_pThis->IsInSettlement(m_activity);
    // Only the message of Refuse matters here; the answer rests on isOver alone.
    if (textId > 0) Refuse(isOver, textId);
    return isOver;
}

void MiniGameMainBaseFrame::_update(float) {
    const i64 end = Player_MiniGame::m_pThis->GetActivityEndTime(m_activity);
    if (TimeLeft(end)) {
        if (!IsShow()) return;
        const bool isLastDay = _isActivityOver(0);
        // exchange stores the new state and returns the old one, so the red dots are refreshed
        // only when the state changes and not each second.
        if (std::exchange(m_isLastDay, isLastDay) != isLastDay) _refreshReds();
        Text("LabelTime", FormatTimeWith2Unit(u32(TimeLeft(end)), false));
        return _updateCD();
    }
    // Reached when no time is left, shown or not. Without the check of the index, the message
    // could come again each second for as long as this listens.
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0) _leave();
}

void MiniGameMainBaseFrame::_leave() {
    ShowMsg(Phrase::HasEnded);
    ActivityExNewFrame::EndEvent(this);
}

// The default counts down to the end of the server's day, and leaves layouts without the label
// alone.
void MiniGameMainBaseFrame::_updateCD() {
    constexpr const char* Countdown = "CanvasTop.CanvasTimes.LabelCD";
    if (!GetControl(Countdown)) return;
    Visible(Countdown);
    Text(Countdown, FormatTimeWith2Unit(u32(ServerDayLeft()), false));
}

// ---- red dots

void MiniGameMainBaseFrame::_refreshReds() {
    // ButtonMail isn't listed, as _refreshMail sets its dot from the number of unopened letters
    // instead of a reward flag.
    constexpr std::pair<const char*, E_ACTIVITY_REWARD_FLAG> Dots[] = {{"ButtonBP", Reward_Pass},
                                                                       {"ButtonGift", Reward_Gift},
                                                                       {"ButtonModule", Reward_Own},
                                                                       {"ButtonTask", Reward_Task}};
    for (const auto& [button, flag] : Dots)
        if (D_Control* shown = _button(button))
            _refreshRedTip(shown, Player_MiniGame::m_pThis->IsCommonRedTip(m_activity, flag));
}

void MiniGameMainBaseFrame::_refreshMail() {
    // _hearTip comes here without a check, so a hidden screen is sorted out at this place,
    // together with a layout that lacks the button.
    if (D_Control* mail = IsShow() ? _button("ButtonMail") : nullptr)
        _refreshRedTip(mail, Player_Email::m_pThis->CountUnopened(Email_Goods), 0);
}

// ---- the ways to other screens

void MiniGameMainBaseFrame::_onClickButtonBP() { MiniGameCommonBPFrame::m_pThis->Show(m_activity); }

void MiniGameMainBaseFrame::_onClickButtonGift() {
    // On the last day the player gets the text instead of the gifts. The pass and the tasks open
    // without this check.
    if (!_isActivityOver(Phrase::LastDay)) MiniGameCommonGiftFrame::m_pThis->Show(m_activity);
}

void MiniGameMainBaseFrame::_onClickButtonTask() { MiniGameCommonTasksForm::m_pThis->Show(m_activity, 0, true); }

void MiniGameMainBaseFrame::_showPoints(int number) {
    constexpr int Points = 110058;
    auto* ranking = MiniGameCommonRewardRankForm::m_pThis.get();
    ranking->Show(m_activity, number, true);
    // Captures nothing of this screen, so the ranking can go on calling it for its rows after this
    // screen is gone.
    ranking->SetFillCallback([](D_Canvas& row, const Ranked& place) {
        row.TextId("CanvasOwn.LabelTitle", Points);
        row.Text("CanvasOwn.LabelNum", "%d", place.secondValue);
    });
}

void MiniGameMainBaseFrame::_onClickButtonMail() {
    EmailFrame::m_pThis->Show4Activity(true);
    NC::Notify(Track::TouchedMail);
}
