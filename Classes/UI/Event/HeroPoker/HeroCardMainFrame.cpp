/*
 * Shows the player's stock for hero card poker and starts, resumes or ends a game by a request to
 * the server. The stock comes from the enter answer that Player_MiniGame keeps. That answer grows
 * old, so it is requested again when the screen opens, when the session resumes, when the screen
 * comes back to the top and when the time for the next power has passed. Until a new answer
 * arrives, the known values stay on the screen.
 */
#include "Classes/UI/Event/HeroPoker/HeroCardMainFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/HeroPoker/HeroCardGuideFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardKindFrame.h"
#include "uitoolkit/D_Canvas.h"

static const MSG_RESP_HEROPOKER_ENTER& info() { return Player_MiniGame::m_pThis->GetHeroCardInfo(); }
// Two columns hold the limit, and the pass in the current answer decides between them, so the
// limit is worked out on each call and not stored.
static int mostPower() {
    const T_MiniGame_HeroCard& table = StaticDB::GetMiniGameHeroCardInfo();
    return info().pass.isVip ? table.PowerBP : table.Power;
}

void HeroCardMainFrame::_initUI() {
    Click("#Btn_1", [this] { _start(Start_End); });
    Click("#Btn_2", [this] { _start(Start_Resume); });
    Click("#Btn_3", [this] { _start(Start_New); });
    Click("CanvasTop.CanvasRevival.ImageAdd", [this] { _onClickButtonGift(); });
    Click("#ButtonInfo", [] { HeroCardGuideFrame::m_pThis->Show(true); });
}

void HeroCardMainFrame::_initData() {
    Listen(SessionResumed, &HeroCardMainFrame::_updateInitDailyData);
    RequestMiniGameHeroCardEnter();
    _refresh();
    Image("A.ImgHero1", StaticDB::GetMiniGameHeroCardInfo().HeroImg);
    Image("A.ImgHero2", "icon/Boss/1003.png");
    _breathe();
}

void HeroCardMainFrame::_breathe() {
    for (const char* hero : {"A.ImgHero1", "A.ImgHero2"}) PlayBreathingAnim(Get(hero));
}

// The table that covered this screen has ended its movements.
void HeroCardMainFrame::ShowFrame() {
    MiniGameMainBaseFrame::ShowFrame();
    if (IsShow()) _breathe();
}

bool HeroCardMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    if (_isTop()) {
        _refresh();
        RequestMiniGameHeroCardEnter();  // tasks may be done, or letters read meanwhile
    }
    return rises;
}

void HeroCardMainFrame::_updateInitDailyData() {
    // The session can also resume while this screen is not on the stack; its index is then
    // negative and nothing is requested.
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0) RequestMiniGameHeroCardEnter();
}

void HeroCardMainFrame::_leave() {
    BaseFrame* hall = BattleEntraceFrame::m_pThis.existing();
    FrameManager* stack = FrameManager::m_pThis;
    ShowMsg(Phrase::HasEnded);
    // The hall is passed on if it exists and is on the stack, otherwise this screen.
    stack->EndScreen(hall && stack->GetFrameIndex(hall) >= 0 ? hall : this);
}

void HeroCardMainFrame::_start(E_HeroPokerStart way) {
    if (!_isActivityOver(Phrase::LastDay)) RequestMiniGameHeroCardGameStart(way);
}

void HeroCardMainFrame::_onClickButtonModule() { HeroCardKindFrame::m_pThis->Show(HeroCardKindFrame::Tab_Hands); }

void HeroCardMainFrame::_onClickButtonRank() {
    constexpr int Ranking = 49;
    _showPoints(Ranking);
}

// ---- filling the screen

void HeroCardMainFrame::_refreshTop() {
    if (!IsShow()) return;
    Text("CanvasTop.CanvasTimes.Label", "%d/%d", info().stock.power, mostPower());
    Text("CanvasTop.CanvasRevival.Label", "%d", info().stock.coins);
    Text("CanvasTop.CanvasRes.Label", "%d", info().stock.rethrows);
    _refreshItems();
}

void HeroCardMainFrame::_refreshItems() {
    // This relies on the order of the states: Poker_None and every value above Poker_Playing count
    // as no game, which hides the first two buttons and shows the third.
    const bool hasGame = info().state != Poker_None && info().state <= Poker_Playing;
    const bool isOver = _isActivityOver(0);
    Visible("#Bottom", !info().result && !isOver);
    if (D_Control* rests = GetControl("Rests")) rests->setVisible(isOver);
    Visible({{"#Btn_1", hasGame}, {"#Btn_2", hasGame}, {"#Btn_3", !hasGame}});
    Price("#Btn_3.LabelNum", 1, info().stock.power);
    Enable("#Btn_3", info().stock.power >= 1);
    PlaceRow(Get<D_Canvas>("#Bottom"), Gaps_Around);
}

void HeroCardMainFrame::_updateCD() {
    constexpr const char* Countdown = "CanvasTop.CanvasTimes.LabelCD";
    const bool waits = !info().result && !_isActivityOver(0) && info().stock.power < mostPower();
    Visible(Countdown, waits);
    if (!waits) return;
    const i64 next = info().stock.nextPower, now = ServerNow();
    Text(Countdown, FormatTimeWith2Unit(u32(TimeLeft(next)), false));
    // Once the time has passed, one request goes out for each new value of the clock, however
    // often this runs. With next 1000 and now 1001, the first call stores 1001 and asks, a second
    // call at 1001 finds it stored and doesn't, and a call at 1002 asks again, until an answer
    // brings a later time or full power.
    if (next < now && std::exchange(m_asked, now) != now) RequestMiniGameHeroCardEnter();
}
