/*
 * Runs a prize dial as a chain of statuses, with _changeStatus as the gate that starts the
 * movement belonging to each. A turn goes from Dial_Start, while the request is out, over
 * Dial_Turning and a slow or fast stop to Dial_ShowReward; a refresh takes a similar way to
 * Dial_ShowRefresh, and both lead back to Dial_StandBy. The server's answers push the chain on,
 * and so does _update, which counts m_left down to the moment of slowing. Wheel and pointer are
 * moved by actions, so _stopMoving has to clear the old ones before a new movement begins.
 */
#include "Classes/UI/Friends/FrdLoveDialFrame.h"

#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemCanvas.h"
#include "Classes/UI/Common/InfoHelpFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "engine/Action.h"
#include "localdata/LocalFileManager.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

constexpr int Slots = 8, Placement = 2, DialAd = 5;
constexpr const char *Wheel = "CanvasDial.CanvasPan.CanvasReward", *Pointer = "CanvasDial.CanvasPan.PointImg";
constexpr const char *StartBtn = "CanvasDial.StartBtn", *RefreshBtn = "CanvasDial.RefreshBtn",
                     *AdsBtn = "CanvasDial.AdsBtn";

static Player_Frd* hearts() { return Player_Frd::m_pThis; }

// ---- building

void FrdLoveDialFrame::_initUI() {
    Click("CloseBtn", [this] {
        Close(false);
        if (GameLogic::m_pThis->GetState() == State_AllianceDomain) CD_MainFrame::m_pThis->Show();
        ChatFrame::m_pThis->Show();
    });
    Click("HelpBtn", [] { InfoHelpFrame::m_pThis->Show(nullptr, Help_FriendshipDial); });
    Click("NumCanvs.ImgAdd", [] { FriendFrame::m_pThis->Show(true); });
    Click("ImgBkg", &FrdLoveDialFrame::_skip, Audio_None);
    Click(StartBtn, &FrdLoveDialFrame::_start);
    Click(RefreshBtn, &FrdLoveDialFrame::_refresh);
    Click(AdsBtn, &FrdLoveDialFrame::_watch);
    HideLeftovers({"#CanvasModel", "#AdsIconImg"});
}

void FrdLoveDialFrame::_setText() {
    // OnRefreshAdsBtnState shifts this button to make room for the video button, so its place in
    // the layout is kept here; read later, it could already be the shifted one.
    if (m_readingSide.IsNew()) m_startX = Get(StartBtn)->getPositionX();
    _placeRewards();
    WriteTexts(*this, {{"#TipLabel", 34959}});
}

// The prizes stand around the middle, about which the pointer turns.
void FrdLoveDialFrame::_placeRewards() {
    constexpr float Sector = 360.f / Slots;
    const D_Control* wheel = Get(Wheel);
    // With 8 slots a sector is 45 degrees, so the prizes stand at 22.5, 67.5 and so on up to
    // 337.5. The anchor at the middle of the lower edge lies on the wheel's centre, and the cell
    // is turned outwards about it.
    ForEach("CanvasDial.CanvasPan.CanvasReward.Reward%d", 1, Slots, [&](D_Canvas& cell, int n) {
        cell.setAnchor({0.5f, 0});
        cell.setPosition(float(wheel->_width() - cell._width()) / 2, float(wheel->_height()) / 2);
        cell.setRotation((float(n) - 0.5f) * Sector);
    });
    D_Control* pointer = Get(Pointer);
    const float middle = float(pointer->GetCanvas()->_height()) / 2;
    // Moves the pivot to the middle of the canvas without moving the picture: with the middle at
    // 200 and a pointer 100 high at 170, the anchor is 0.3.
    pointer->setAnchor({0.5f, (middle - pointer->getPositionY()) / float(pointer->_height())});
}

// ---- showing

void FrdLoveDialFrame::Show() {
    if (IsShow() || !hearts()->CheckFLNeedNobility()) return;
    BaseFrameTip::Show();
}

void FrdLoveDialFrame::Close(bool) {
    if (!IsShow()) return;
    _stopEffects();
    // Also drops the delayed actions and the timer, which would otherwise go on working on a
    // closed window.
    _stopMoving();
    m_status = Dial_None;
    BaseFrameTip::Close(false);
}

void FrdLoveDialFrame::_initData() {
    Get(Wheel)->setRotation(-20);
    Get(Pointer)->setRotation(0);
    // _changeStatus ignores a status that is already set, so starting from Dial_None makes sure
    // that the stand-by is really entered.
    m_status = Dial_None;
    _changeStatus(Dial_StandBy);
    OnRefreshAdsBtnState();
    // Comes after the stand-by, since just from there it switches to the waiting movement.
    _checkNeedReqInfo();
    VideoLoadingFrame::Offer(Placement);
    Listen(SessionResumed, &FrdLoveDialFrame::_askAgain);
}

void FrdLoveDialFrame::_checkNeedReqInfo() {
    // The exchange stands first so that the flag is cleared in either case. The info is asked for
    // if the flag was set or if the dial doesn't have exactly 8 slots.
    if (!std::exchange(m_needsInfo, false) && hearts()->GetDial().slots().size() == Slots) return;
    RequestFrdLoveDialInfo(0);
    _enableButtons(false);
    if (m_status == Dial_StandBy) _changeStatus(Dial_StartRefresh);  // a running turn ends first
}

// The answer that the dial waits for may have been lost with the line. A request that is sent again still gets its own.
void FrdLoveDialFrame::_askAgain() {
    constexpr u16 Info = 1234, Turn = 1238;
    // In these two statuses the dial waits for an answer. A request still in the queue will go out
    // and be answered, so nothing is done then.
    if (m_status != Dial_Start && m_status != Dial_StartRefresh) return;
    if (NetMessage::Instance()->IsQueued(m_status == Dial_Start ? Turn : Info)) return;
    // The flag forces the question even if all 8 slots are known. A lost turn isn't requested a
    // second time; just the state of the dial is asked for. The stand-by has to come first, as
    // _checkNeedReqInfo starts the waiting movement from there.
    m_needsInfo = true;
    _changeStatus(Dial_StandBy);
    _checkNeedReqInfo();
}

void FrdLoveDialFrame::_updateInfo() {
    const auto slots = hearts()->GetDial().slots();
    // An incomplete list counts as none: every cell is then emptied, and no index goes past the
    // end.
    const bool isKnown = slots.size() == Slots;
    ForEach("CanvasDial.CanvasPan.CanvasReward.Reward%d", 1, Slots, [&](D_Canvas& cell, int n) {
        const DialSlot slot = isKnown ? slots[n - 1] : DialSlot{};
        const T_HeroInfo* hero = slot.kind == Dial_Hero ? StaticDB::GetHeroInfo(slot.id) : nullptr;
        cell.Visible({{"Item", slot.kind == Dial_Item}, {"HeroSoul", hero != nullptr}});
        if (slot.kind == Dial_Item) cell.Get<D_ItemCanvas>("Item")->SetItem(slot.id, 7);
        if (hero) cell.Image("HeroSoul.HeroImg", GetHeroPortrait(*hero, "_s"));
        if (hero) cell.Visible("HeroSoul.HeroImg");
        cell.Get("Txt")->setZ(1);  // over the prize
        cell.Text("Txt", slot.kind ? FormatText("x%d", {slot.count}) : "");
    });
    Text("NumCanvs.Label", "%d/%d", hearts()->GetDial().points, hearts()->GetFLMaxNum());
    Text("CanvasDial.RefreshBtn.NumLabel", "%d", hearts()->GetFLReGemCost());
    Price("CanvasDial.StartBtn.NumLabel", hearts()->GetFLOne(), hearts()->GetDial().points);
}

void FrdLoveDialFrame::_enableButtons(bool enable) {
    Enable(RefreshBtn, enable);
    Enable(StartBtn, enable);
}

// ---- changes of the status

void FrdLoveDialFrame::_changeStatus(E_FrdLoveDialFrameStatus status) {
    constexpr float BeforeNextTurn = 8, BeforeNextRefresh = 2;
    if (!IsShow() || status == m_status) return;
    // Set before the work below, so that whatever it calls or delays already sees the new status.
    m_status = status;
    const auto standByAfter = [&](float seconds) {
        D_Control* wheel = Get(Wheel);
        wheel->runAction(act::sequence({act::delay(seconds), act::call([this, status] {
                                            // The delay belongs to the status that started it. If
                                            // the dial has moved on by then, for instance because
                                            // the player has begun another turn, nothing happens.
                                            if (m_status == status) _changeStatus(Dial_StandBy);
                                        })}));
    };
    switch (status) {
        case Dial_StandBy:
            _stopEffects();
            _stopMoving();
            _updateInfo();
            _enableButtons(true);
            return _rock();
        case Dial_Start:
            return _spin();
        case Dial_Stop:
            // Usually m_left is just under 3 here, and the stop takes that long. If the answer
            // came late, say with 0.4 left, the stop still gets 0.7 seconds.
            return _playStop(m_left < 1 ? 0.7f : m_left, false);
        case Dial_FastStop:
            return _playStop(0.3f, true);
        case Dial_ShowReward:
            _showReward();
            if (GetControl(_prize())) standByAfter(BeforeNextTurn);
            return;
        case Dial_StartRefresh:
            return _spinForRefresh();
        case Dial_StopRefresh: {
            // The new prizes are put in while the wheel is still moving. With a late answer m_left
            // is below 0, the time becomes 0, and the refresh is shown at once.
            _updateInfo();
            D_Control* wheel = Get(Wheel);
            const float seconds = std::max(m_left, 0.f);
            wheel->stopAllActions();
            return void(wheel->runAction(act::sequence({act::sineOut(act::rotateBy(seconds, -150 * seconds)),
                                                        act::call([this] { _changeStatus(Dial_ShowRefresh); })})));
        }
        case Dial_ShowRefresh:
            _stopMoving();
            _updateInfo();
            _enableButtons(true);
            OnRefreshAdsBtnState();
            // Has to follow _stopMoving, which clears the wheel's actions and would take this
            // delay with them.
            return standByAfter(BeforeNextRefresh);
        // Dial_Turning and Dial_Refresh need no work of their own: the movement is already
        // running, and _update ends it.
        default:
            return;
    }
}

void FrdLoveDialFrame::_update(float seconds) {
    constexpr float SlowsDown = 3, RefreshSlowsDown = 1;
    // The count also runs while the dial waits for the answer. An answer after 1 second lets the
    // pointer run on until 3 are left; one after 4 seconds starts the stop at the next update.
    m_left -= seconds;
    if (m_status == Dial_Turning && m_left < SlowsDown) _changeStatus(Dial_Stop);
    if (m_status == Dial_Refresh && m_left < RefreshSlowsDown) _changeStatus(Dial_StopRefresh);
}

void FrdLoveDialFrame::_stopMoving() {
    m_left = 0;
    // The exchange forgets the sound, so a second call doesn't stop the same number again.
    AudioManager::m_pThis->StopEffect(std::exchange(m_sound, 0));
    GetRoot()->GetRoot()->unschedule({this, &FrdLoveDialFrame::_update});
    Get(Wheel)->stopAllActions();
    Get(Pointer)->stopAllActions();
}

// ---- movements of the pointer

void FrdLoveDialFrame::_rock() {
    constexpr float Rest = 0.2f, Seconds = 4, Angle = 30;
    // The swing ends where it began: from -20 degrees the wheel goes to 10 and back. It repeats
    // until _stopMoving ends it.
    Get(Wheel)->runAction(
        act::forever(act::sequence({act::delay(Rest), act::sineInOut(act::rotateBy(Seconds, Angle)), act::delay(Rest),
                                    act::sineInOut(act::rotateBy(Seconds, -Angle)), act::delay(Rest)})));
}

void FrdLoveDialFrame::_spin() {
    // Longest sets when slowing may begin; Whirl keeps the movement going for 30 seconds more
    // after the run-up, in case the answer is slow.
    constexpr float Longest = 5, Whirl = 30;
    constexpr u16 SpinSound = 1059;
    _stopEffects();
    _stopMoving();
    _enableButtons(false);
    Enable(AdsBtn, false);
    m_left = Longest;
    GetRoot()->GetRoot()->schedule({this, &FrdLoveDialFrame::_update});
    const auto turn = [](float first, float perSecond) {
        return act::sequence({act::sineIn(act::rotateBy(2, first)), act::rotateBy(Whirl, perSecond * Whirl)});
    };
    // Wheel and pointer turn against each other. The run-up of 560 degrees in 2 seconds averages
    // the 280 a second of the steady part, and 440 goes with 220 likewise; _playStop reckons with
    // the same speeds, so change them together.
    Get(Wheel)->runAction(turn(-560, -280));
    Get(Pointer)->runAction(turn(440, 220));
    m_sound = AudioManager::m_pThis->PlayEffect(SpinSound);
}

static std::string prizeOf(int n) { return FormatText("%s.Reward%d", {Wheel, n}); }

// The server counts slots from 0 and the cells count from 1: slot 0 is Reward1.
std::string FrdLoveDialFrame::_prize() const { return prizeOf(hearts()->GetLastTurn().slot + 1); }

// The pointer turns on in the same direction, and rests at the middle of the prize.
void FrdLoveDialFrame::_playStop(float seconds, bool isFast) {
    D_Control *wheel = Get(Wheel), *pointer = Get(Pointer), *prize = GetControl(_prize());
    // This also drops the callback of a slow stop in progress, so a skipped turn shows its reward
    // once.
    wheel->stopAllActions();
    pointer->stopAllActions();
    const float run = isFast ? 0 : seconds;
    // The angle of the prize once the wheel has stopped. With the wheel at -1000, the prize at
    // 67.5 and 3 seconds to run, that is -1000 + 67.5 - 840 = -1772.5. In a fast stop the wheel
    // halts where it is.
    const float target = wheel->getRotation() + (prize ? prize->getRotation() : 0) - 280 * run;
    // What the pointer still lacks after its own run, brought to 1 to 360 so that it never turns
    // back. From 700 it runs to 1360; the difference of -3132 leaves -252, which becomes 108. It
    // ends at 1468, nine full turns from the prize but for the dropped half degree.
    int rest = int(target - (pointer->getRotation() + 220 * run)) % 360;
    if (rest <= 0) rest += 360;
    if (!isFast) wheel->runAction(act::sineOut(act::rotateBy(seconds, -280 * seconds)));
    // In a slow stop the pointer takes 0.3 seconds longer than the wheel and so comes to rest
    // after it.
    pointer->runAction(
        act::sequence({act::sineOut(act::rotateBy(isFast ? seconds : seconds + 0.3f, 220 * run + float(rest))),
                       act::call([this] { _changeStatus(Dial_ShowReward); })}));
}

void FrdLoveDialFrame::_skip() {
    // During Dial_Start the prize isn't known yet, so a tap has no effect there.
    if (m_status == Dial_Turning || m_status == Dial_Stop) _changeStatus(Dial_FastStop);
}

static const char* nameOf(DialSlot prize) {
    const T_HeroInfo* hero = prize.kind == Dial_Hero ? StaticDB::GetHeroInfo(prize.id) : nullptr;
    const T_ItemInfo* item = prize.kind == Dial_Item ? StaticDB::GetItemDBInfo(prize.id) : nullptr;
    return hero ? GetTextInfo(hero->NameID) : item ? GetTextInfo(item->NameId) : "";
}

void FrdLoveDialFrame::_showReward() {
    constexpr int OnPrize = 206, OnDial = 207, Won = 2206;
    _stopMoving();
    _updateInfo();
    _enableButtons(true);
    OnRefreshAdsBtnState();
    D_Control *wheel = Get(Wheel), *prize = GetControl(_prize());
    if (!prize) return;
    // Full turns are taken off without a visible change: -1772.5 becomes -332.5. The pointer is
    // then set exactly on the prize, which removes the rounding of _playStop and also serves when
    // the reward is shown without any turn.
    wheel->setRotation(std::fmod(wheel->getRotation(), 360.f));
    Get(Pointer)->setRotation(std::fmod(wheel->getRotation() + prize->getRotation(), 360.f));
    _playUIEffect(OnPrize, prize);
    _playUIEffect(OnDial, "CanvasDial.CanvasPan.CanvasEffect");
    const DialSlot won = hearts()->GetLastTurn().won;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Won), {nameOf(won), int{won.count}}));
}

void FrdLoveDialFrame::_stopEffects() {
    // Goes through all the cells, so it needn't know on which prize the effect was played; the
    // last turn may be another one by now.
    for (int n = 1; n <= Slots; ++n) _stopUIEffect(prizeOf(n));
    _stopUIEffect("CanvasDial.CanvasPan.CanvasEffect");
}

void FrdLoveDialFrame::_spinForRefresh() {
    constexpr float Longest = 2, Whirl = 30;
    _stopEffects();
    _stopMoving();
    _updateInfo();
    OnRefreshAdsBtnState();  // a new day brings new videos
    _enableButtons(false);
    // Stands after OnRefreshAdsBtnState, which may enable the button again.
    Enable(AdsBtn, false);
    m_left = Longest;
    GetRoot()->GetRoot()->schedule({this, &FrdLoveDialFrame::_update});
    Get(Wheel)->runAction(act::sequence({act::sineIn(act::rotateBy(1, -150)), act::rotateBy(Whirl, -150 * Whirl)}));
}

// ---- buttons

void FrdLoveDialFrame::_start() {
    // False means that no turn has begun, so the dial stays as it is.
    if (!hearts()->MyRequestFriendLoveTurnDial(0)) return;
    _updateInfo();
    _changeStatus(Dial_Start);
}

static const PayTypes s_payments({
    {PayAlert_RefreshLoveDial,
     {.message = SayCount(34947), .pay = [](auto&) { FrdLoveDialFrame::m_pThis->DoRefreshFrdLoveDial(); }}},
});

void FrdLoveDialFrame::_refresh() {
    const int most = hearts()->GetFLReGemNum(), done = hearts()->GetDial().refreshes;
    // A limit of 0 means no limit. With a limit of 5 the alert comes once 5 refreshes are done;
    // after 4 the payment is still offered.
    if (most && done >= most) return AlertFrame::m_pThis->Show(Alert_RefreshLoveDial, {most});
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, hearts()->GetFLReGemCost(), PayAlert_RefreshLoveDial, {done, most},
                                  nullptr, true);
}

void FrdLoveDialFrame::DoRefreshFrdLoveDial() {
    RequestFrdLoveDialInfo(1);
    _changeStatus(Dial_StartRefresh);
}

// ---- a turn for a video

static LocalFileManager* files() { return LocalFileManager::s_pInstance; }
// Holds the user's id, so that accounts on one device each have their own waiting time.
static i64 lockKey() { return i64(g_GameID) + GetUserId() + Placement; }

void FrdLoveDialFrame::_watch() {
    constexpr int NoRoom = 42064;
    // The prize isn't known beforehand, so there must be room for every item on the dial: 5 more
    // on top of 96 don't fit a stack of 100, and the video isn't started.
    for (DialSlot slot : hearts()->GetDial().slots()) {
        const T_ItemInfo* item = slot.kind == Dial_Item ? StaticDB::GetItemDBInfo(slot.id) : nullptr;
        if (item && slot.count + CItemMgr::m_pThis->GetItemNumByID(slot.id) > item->StackNum)
            return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NoRoom), {GetTextInfo(item->NameId)}));
    }
    Enable(AdsBtn, false);
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(Placement, [this] { OnRefreshAdsBtnState(); });
}

void FrdLoveDialFrame::OnEnterShowAdsRewardStatus() {
    constexpr u8 ForVideo = 2;
    // The end of the waiting time is saved first, because OnRefreshAdsBtnState below reads it back
    // to lock the button.
    files()->UpdateAdsRewardSaveTimeFime(lockKey(), i32(time(nullptr)) + StaticDB::GetStaticAdsTime(DialAd));
    RequestFriendLoveTurnDial(ForVideo);
    _changeStatus(Dial_Start);
    OnRefreshAdsBtnState();
}

void FrdLoveDialFrame::OnRefreshAdsBtnState() {
    if (!IsShow()) return;
    const bool isOffered = g_bAdmobFlag && IsAdsGameIDFlag() && hearts()->GetAdTurns();
    // Start goes left and the video button right by the same amount: for a width of 200 around 300
    // they stand at 150 and 450. Without an offer Start returns to its own place.
    const float aside = isOffered ? 0.75f * float(Get(StartBtn)->_width()) : 0;
    Visible(AdsBtn, isOffered);
    Get(StartBtn)->setPositionX(m_startX - aside);
    if (!isOffered) return;
    Get(AdsBtn)->setPositionX(m_startX + aside);
    Text("CanvasDial.AdsBtn.AdsNumLab", "%d", hearts()->GetAdTurns());
    files()->LoadAdsRewardSaveTimeFile();
    _countAdsTime();
}

void FrdLoveDialFrame::_countAdsTime() {
    constexpr int Watch = 133;
    const std::string label = "CanvasDial.AdsBtn.AdsTimeLab";
    const int left = files()->getAdsTimeByAdsSceneLockStr(lockKey()) - i32(time(nullptr));
    // If the wait were 300 seconds, 120 left would lock the button, while -5 and 5000 would both
    // leave it free.
    const bool isLocked = left >= 0 && left <= StaticDB::GetStaticAdsTime(DialAd);  // or the clock was set back
    Enable(AdsBtn, !isLocked);
    ShowLacking(*this, label, isLocked);
    if (!isLocked) return TextId(label, Watch);
    Text(label, FormateDateTimeWithOutHour(left));
    // Calls itself again every 0.1 seconds until the lock ends. The old action is cleared first,
    // otherwise each refresh of the button would start a further countdown beside the running one.
    Get(AdsBtn)->stopAllActions();
    Get(AdsBtn)->runAction(act::sequence({act::delay(0.1f), act::call(this, &FrdLoveDialFrame::_countAdsTime)}));
}

// ---- answers

void FrdLoveDialFrame::Server_RespFrdLoveDialInfo() {
    if (!IsShow()) return;
    // Going to stand-by cuts the display short and fills in the new data on the way. While a turn
    // is running, the cells are updated below but the buttons stay off.
    if (m_status == Dial_ShowReward || m_status == Dial_ShowRefresh) return _changeStatus(Dial_StandBy);
    if (m_status == Dial_StartRefresh) return _changeStatus(Dial_Refresh);
    _updateInfo();
    if (m_status == Dial_StandBy) _enableButtons(true);
}

void FrdLoveDialFrame::Server_RespFriendLoveOperate() {
    if (IsShow()) _updateInfo();
}

void FrdLoveDialFrame::Server_RespFriendLoveTurnDial(bool succeeded) {
    // If the dial is no longer in Dial_Start, for example after _askAgain, the reward is shown at
    // once without a turn. On a closed window _changeStatus drops the answer.
    _changeStatus(!succeeded ? Dial_StandBy : m_status == Dial_Start ? Dial_Turning : Dial_ShowReward);
}

void FrdLoveDialFrame::RespInitdailyData() {
    // Set even while the window is closed, so that the next opening asks for the new day's dial.
    m_needsInfo = true;
    // Both questions were opened with the old day's numbers of refreshes, so they are withdrawn
    // before the new ones arrive.
    if (AlertFrame::m_pThis->IsShown(Alert_RefreshLoveDial)) AlertFrame::m_pThis->Close(false);
    if (PayAlertFrame::m_pThis->IsShown(PayAlert_RefreshLoveDial)) PayAlertFrame::m_pThis->Close(false);
    if (!IsShow()) return;
    _checkNeedReqInfo();
    ShowMsg(34961);
}
