/*
 * Covers the scene with a short picture loop and growing dots, and uncovers it when the awaited
 * answer comes, the player turns back or patience runs out. PlayStart resets the timers that
 * Update advances every frame; PlayEnd takes away the way back, waits for loading animations if
 * need be, and leads through _doPlayEnd to _playStopCallback, which closes and pops the frame.
 * Without a screen to return to, turning back mainly sets m_back, so the answer's handler must ask
 * CheckIsBack before PlayEnd. During a raid search an effect takes the place of the fade.
 */
#include "Classes/UI/Battle/InterludeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "engine/Action.h"
#include "map/ActionManager.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

constexpr int Loading = 22;
constexpr int Searching = 499, Found = 501;  // effects

// True if the screen of raids has begun an effect that goes on here.
static bool isSearching() {
    const PlunderNewFrame* raids = PlunderNewFrame::m_pThis.existing();
    return raids && raids->IsSearching();
}

void InterludeFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    // _showMultiInfo moves both the picture and the panel, so the places given by the layout are
    // kept to count from.
    m_pictureY = Get("CanvasLodin.LogoImg")->getPositionY();
    m_panelPlace = Get("CanvsMultiInfo")->getPosition();
    Click("CanvasBack", &InterludeFrame::_backBtnClick);
    Click("CanvasMultiPveBack", &InterludeFrame::_leaveRoom);
    HideLeftovers({"CanvsMultiInfo.CanvasName.NameImage", "CanvsMultiInfo.CanvasName2.NameImage"});
}

void InterludeFrame::_initData() {
    GetRoot()->ZOrder(9);
    Visible({{"BkImg", true}, {"CanvasLodin", true}, {"CanvasLodin.LogoImg", true}, {"CanvasLodin.LoadLabel", true}});
    Get("CanvasLodin.LogoImg")->setPositionY(m_pictureY);
    _hideMultiInfo();
    m_patience = LongestWait;
}

void InterludeFrame::PlayStart(u32 backDelay, FormBase* returnTo) {
    // A curtain that is already drawn gets new patience and nothing else: the delay and the screen
    // to return to stay those of the first call.
    m_patience = LongestWait;
    if (IsShow()) return;
    Show();
    if (!IsShow()) return;
    if (returnTo) m_patience = 0;  // a replay's download tells its end, and the player can turn back
    m_pictureTime = m_dotsTime = m_elapsed = 0;
    m_picture = 0;
    m_back = false;
    m_returnTo = returnTo;
    m_text = GetTextInfo(Loading);
    Text("CanvasLodin.LoadLabel", m_text);
    // The last PlayEnd faded both of these out, so they are stopped and made opaque before they
    // are shown again.
    for (const char* path : {"BkImg", "CanvasLodin.LogoImg"}) {
        Get(path)->stopAllActions();
        Get(path)->setOpacity(255);
    }
    _showPicture();
    // This has to follow the loop above, which would otherwise make the ground opaque again and
    // hide the effect.
    if (isSearching()) {
        Visible("CanvasLodin", false);
        Get("BkImg")->setOpacity(0);  // but it still takes the touches
        _playUIEffect(Searching, "Effect");
    }
    Stage::m_pThis->PlayInterludeFrame(true);

    m_backDelay = float(backDelay);
    Visible("CanvasBack", backDelay > 0);
    Get("CanvasBack")->SetTouchEnable(false);
    D_Control* picture = Get("CanvasBack.Img");
    picture->stopAllActions();
    picture->setOpacity(0);
    // The image stays transparent for half the delay and fades in during the other half: with 6
    // seconds, 3 of waiting and 3 of fading. Touches count only from the end, when Update enables
    // them.
    if (backDelay) picture->runAction(act::sequence({act::delay(m_backDelay / 2), act::fadeIn(m_backDelay / 2)}));
}

void InterludeFrame::_showPicture() { Image("CanvasLodin.LogoImg", "ui/res/interlude/N%d.png", m_picture); }

void InterludeFrame::Update(float seconds) {
    constexpr int Pictures = 6;
    constexpr size_t LongestText = 11;
    if (!IsShow()) return;
    _countDown(seconds);
    // The index moves on after the picture is drawn and wraps from 5 to 0, so a round of six takes
    // about 0.9 seconds.
    if ((m_pictureTime -= seconds) <= 0) {
        _showPicture();
        m_picture = (m_picture + 1) % Pictures;
        m_pictureTime = 0.15f;
    }
    // The text is drawn before its next dot is added. A text of 7 bytes is shown with 0 to 4 dots,
    // then exceeds 11 bytes and starts afresh; one that is longer than 11 by itself never gets a
    // dot.
    if ((m_dotsTime -= seconds) <= 0) {
        if (m_text.empty() || m_text.size() > LongestText) m_text = GetTextInfo(Loading);
        Text("CanvasLodin.LoadLabel", m_text);
        m_text += ".";
        m_dotsTime = 0.3f;
    }
    // The first comparison stops the count once the delay is reached, so the button is enabled a
    // single time; with a delay of 0 nothing happens here.
    if (m_elapsed < m_backDelay && (m_elapsed += seconds) >= m_backDelay) Get("CanvasBack")->SetTouchEnable(true);
    if (m_patience > 0 && (m_patience -= seconds) <= 0) _giveUp();
}

// The awaited answer was a refusal without a message, or was lost with the connection.
void InterludeFrame::_giveUp() {
    // The room is left first because PlayEnd puts m_type back to Interlude_Usual. _leaveRoom may
    // renew the patience, but PlayEnd, which follows on each path below, sets it to 0 again.
    if (m_type == Interlude_FromRoom) _leaveRoom();
    if (m_returnTo) return _returnToScreen();
    my<Player_Attack>()->SetAttackMode(Pending_None);
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (BattleParts::Of(state).contest != Contest_None) {  // the last opponent's city has been deleted already
        // CheckIsBack does nothing unless m_back is set, so running out of patience is treated as
        // if the player had turned back.
        m_back = true;
        CheckIsBack();
        return;
    }
    if (state == State_AllianceDomain && !GetConsortiaPlayer()->IsLoaded()) GetConsortiaPlayer()->ReturnHome();
    if (state == State_TeamDefendTeam) GameStateMgr::m_pThis->PopGameState(state);  // the room has been deleted already
    PlayEnd(FadeOut);
    // All screens have closed for an opponent's city that never came.
    const bool isInCity = state == State_HomeCity || state == State_Visit;
    if (isInCity && FrameManager::m_pThis->GetFrameIndex(GameFrame::m_pThis.existing()) < 0) GameStateMgr::GoHome();
}

// ---- turning back

// The player only wanted to watch a battle, so there is none to end.
void InterludeFrame::_returnToScreen() {
    VideoFileManager::m_pThis->RequestBreakoff();
    std::exchange(m_returnTo, nullptr)->ShowFrame();
    PlayEnd(FadeOut);
}

// A replay has no battle that must be given up.
void InterludeFrame::_leaveBattle() {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (StateViews::Of(state).isReplay) return;
    GameAIManager::Instance()->endBattle();
    my<Player_Attack>()->FinishAttack(0);
    my<Player_Attack>()->SetAttackMode(Pending_None);
}

// The curtain stays until the awaited answer has come.
void InterludeFrame::_backBtnClick() {
    if (m_returnTo) return _returnToScreen();
    if (std::exchange(m_back, true)) return;
    _leaveBattle();
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (state != State_HomeCity && state != State_AllianceDomain) GameAIManager::Instance()->setCurrHome(nullptr);
}

bool InterludeFrame::CheckIsBack() {
    if (!IsShow() || !m_back) return false;
    PlayEnd(FadeOut);
    SceneBattleInterface::Instance()->ClearOperationData();
    Player_Holy::m_pThis->BattleHolyClear();
    SceneBattleProcessor::Instance()->EndBattle();
    _leaveBattle();
    SceneManager::GetInstance()->DeleteBattleScene();
    const E_Game_State state = GameLogic::m_pThis->GetState();
    // The current home is cleared before the state changes and becomes the player's own only
    // afterwards. State_MultiPve returns in between and leaves it null.
    GameAIManager::Instance()->setCurrHome(nullptr);
    if (state == State_MultiPve) {
        GameStateMgr::m_pThis->PopGameState(State_MultiPve);
        return true;
    }
    if (state == State_AllianceDomain)
        GetConsortiaPlayer()->ReturnHome();
    else
        GameLogic::m_pThis->SetGameState(State_HomeCity);
    GameAIManager::Instance()->setCurrHome(GetMainPlayer());
    return true;
}

// ---- the end

void InterludeFrame::PlayEnd(float fadeOut) {
    if (!IsShow()) return;
    // From here on Update can't give up while the curtain waits for animations or fades.
    m_patience = 0;
    m_fadeOut = fadeOut;
    _hideMultiInfo();
    Visible("CanvasBack", false);
    auto* animations = Kq_SAME_NAME::ActionManager::GetInstance();
    // With a loading count of 2 or more the fade is left to the callback, and m_fadeOut keeps its
    // length until then.
    if (animations->GetLoadingCount() < 2)
        _doPlayEnd();
    else
        animations->SetLoadCallBack({this, &InterludeFrame::_doPlayEnd});
}

void InterludeFrame::_doPlayEnd() {
    Stage::m_pThis->PlayInterludeFrame(false);
    // With both at 0, Update can't enable the way back during the fade.
    m_backDelay = m_elapsed = 0;
    const float seconds = std::exchange(m_fadeOut, FadeOut);
    if (isSearching()) return _endSearch();
    D_Control *ground = Get("BkImg"), *picture = Get("CanvasLodin.LogoImg");
    for (D_Control* control : {ground, picture}) control->stopAllActions();
    // Only the ground's sequence carries the callback, so the frame is closed once although two
    // controls fade.
    ground->runAction(act::sequence({act::fadeOut(seconds), act::call(this, &InterludeFrame::_playStopCallback)}));
    picture->runAction(act::fadeOut(seconds));
}

// The curtain can't be seen any more, but still takes the touches, so it doesn't wait for an effect without an end.
void InterludeFrame::_endSearch() {
    constexpr float Longest = 3;
    PlunderNewFrame::m_pThis->EndSearch();
    _stopUIEffect("Effect");
    Get("BkImg")->runAction(act::sequence({act::delay(Longest), act::call([this] { _found(0); })}));
    // The end of the effect and the time limit both lead to _found. Whichever comes first closes
    // the frame, and the other then finds it hidden. A negative result counts as an effect that
    // didn't start, and ends the wait at once.
    if (_playUIEffect(Found, "Effect", 0, nullptr, {this, &InterludeFrame::_found}) < 0) _found(0);
}

void InterludeFrame::_found(int) {
    if (IsShow()) _playStopCallback();
}

void InterludeFrame::_playStopCallback() {
    Close(false);
    FrameManager::m_pThis->PopFrame(this, false, true);
    if (GameFrame::m_pThis.Shown()) NC::Notify(MainScreenCompleted);
    DoCheckNotify(true);
}

// Can come without _doPlayEnd before it, so the stage is told here as well, and the load callback
// is dropped lest it start a fade on a closed frame.
void InterludeFrame::Close(bool) {
    if (!IsShow()) return;
    Stage::m_pThis->PlayInterludeFrame(false);
    Kq_SAME_NAME::ActionManager::GetInstance()->SetLoadCallBack({});
    BaseFrame::Close(false);
}
