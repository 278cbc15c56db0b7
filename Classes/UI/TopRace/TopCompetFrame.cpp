/*
 * Draws the state of the race from the info that Player_TopRace holds, and starts its battles and
 * purchases. Show marks the frame as not ready and asks the server for new info; Refresh fills the
 * controls, sets m_isReady and calls Update, which s_update then repeats for the countdowns while
 * the frame is shown. The battle button leads through _fight and the revive check to _attack,
 * which closes the frame before it requests the battle. The add button leads through _buy to
 * TopAlertFrame.
 */
#include "Classes/UI/TopRace/TopCompetFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "Classes/UI/TopRace/TopAlertFrame.h"
#include "Classes/UI/TopRace/TopHistoryFrame.h"
#include "Classes/UI/TopRace/TopRankFrame.h"
#include "Classes/UI/TopRace/TopTaskFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Top = "CanvasMain.CanvasTop", *Results = "CanvasMain.CanvasTop.CanvasSeasonInfo";

static Player_TopRace* race() { return Player_TopRace::m_pThis; }
static std::string in(const char* canvas, const char* control) { return FormatText("%s.%s", {canvas, control}); }

// This hook outlives any showing of the frame, so each call first checks that the frame is on
// screen.
static const EachFrame s_update([](float) {
    if (TopCompetFrame* frame = TopCompetFrame::m_pThis.Shown()) frame->Update();
});

void TopCompetFrame::_initUI() {
    constexpr int SeasonCurrency = 48;
    Click("CanvasMain.BtnClose", [this] { Close(false); });
    Click("#BtnBattle", &TopCompetFrame::_fight);
    Click("#BtnAdd", &TopCompetFrame::_buy);
    Click(in(Top, "BtnTask"), [] { TopTaskFrame::m_pThis->Show(); });
    Click(in(Top, "BtnRank"), [] { TopRankFrame::m_pThis->Show(); });
    Click(in(Top, "BtnHonor"), [] { TopHistoryFrame::m_pThis->Show(); });
    Click(in(Top, "BtnInfo"),
          [] { EventHelpFrame::m_pThis->ShowCustom(127002, 127027, 0, 0, Phrase::GoodToKnow, true); });
    for (const char* icon : {"ImageIcon1", "ImageIcon3"}) {
        // Both icons share a handler that is bound without arguments; the tag is what marks them
        // here as the season currency.
        Get(in(Results, icon))->setTag(SeasonCurrency);
        Click(in(Results, icon), &TopCompetFrame::_IconClick);
    }
}

void TopCompetFrame::Show() {
    // Until Refresh has run again, _fight ignores taps, because the info from an earlier visit may
    // be out of date.
    m_isReady = false;
    RequestBattlePassInfo();
    BaseFrame::Show();
}

void TopCompetFrame::_initData() {
    // prices change each day, and an answer may have been lost
    Listen({DayBegun, SessionResumed}, [] { RequestBattlePassInfo(); });
}

void TopCompetFrame::Refresh() {
    constexpr int Season = 127015;
    // Without a root there are no controls to fill, and m_isReady stays as it was.
    if (!GetRoot()) return;
    const MSG_RESP_BATTLE_PASS_INFO& info = race()->GetInfo();
    const T_BattlePassSettings& settings = StaticDB::GetBattlePassSettings();
    const bool isOpen = info.phase == TopRace_Open;
    TextId(in(Top, "Canvas1.LabelSeason"), Season, int(info.season));
    Text(in(Results, "LabelScroe"), "%d", int(info.score));
    // A score of 0 counts as unranked whatever the rank says: score 0 with rank 7 still shows the
    // phrase.
    Text(in(Results, "LabelRank"), info.score ? std::to_string(info.rank) : GetTextInfo(Phrase::Unranked));
    Text(in(Results, "LabelDefen"), "%d/%d", int(info.points), settings.DefendPoints);
    Enable("#BtnBattle", info.attempts && isOpen);
    Grey("#BtnBattle.ImageBg", !info.attempts || !isOpen);
    Text("#BtnBattle.LabelTimes", "%d/%d", int(info.attempts), settings.BattleNum);
    // More can be bought only below the full number: if BattleNum is 5, the button is hidden at 5
    // attempts and shown at 4, as long as the race is open and purchases are left.
    Visible("#BtnAdd", info.attempts < settings.BattleNum && isOpen && info.purchases);
    const int done = race()->GetTopTaskRedNum();
    Visible(in(Top, "BtnTask.ImageRed"), done);
    Visible(in(Top, "BtnTask.LabelRed"), done);
    Text(in(Top, "BtnTask.LabelRed"), "%d", done);
    m_isReady = true;
    Update();
    // An open purchase dialog depends on the same info, so it applies its chosen count again.
    if (TopAlertFrame* purchase = TopAlertFrame::m_pThis.Shown()) purchase->Refresh();
    if (isOpen && info.phaseTime && _isTop()) StepManager::m_pThis->CheckGuideByFormShow(Guide_BattlePassRank);
}

// During a pause the same remaining time moves from the upper label to the cool-down label, and
// the unused one is emptied. The time to the next attempt shows only in the open phase and while
// it isn't 0.
void TopCompetFrame::Update() {
    const u32 left = race()->GetTopRaceTime(), attempt = race()->GetAttemptTime();
    const bool pauses = race()->GetTopRaceState() == TopRace_Pause;
    const std::string text = FormatTimeLeft(left);
    Text("CanvasMain.LabelOpenTime", pauses ? "" : text);
    Visible("CanvasMain.ImageTime", !pauses);
    Visible(in(Top, "Canvas1.CanvasCoolDown"), pauses);
    Text(in(Top, "Canvas1.CanvasCoolDown.Label"), pauses ? text : "");
    Text("#LabelBattleTime", FormateTime(attempt, Time_Seconds, true));
    Visible("#LabelBattleTime", race()->GetTopRaceState() == TopRace_Open && attempt);
}

// ---- battles

void TopCompetFrame::_fight() {
    constexpr int Over = 127031;
    // The readiness test comes first, so an early tap is dropped without a message.
    if (!m_isReady || Refuse(race()->GetTopRaceState() == TopRace_Over, Over)) return;
    ReviveHeroFrame::CheckRevive(this, [this](bool revived) { _attack(revived); });
}

void TopCompetFrame::_attack(bool revived) {
    const bool hasTroops = my<Player>()->CheckBattle();
    // A revival lets the battle go ahead even if CheckBattle has found no troops.
    if (Refuse(!revived && !hasTroops, Phrase::NoTroops)) return;
    Close(false);
    race()->DoRequestBattlePass(revived, 0);
}

void TopCompetFrame::_buy() {
    const int left = race()->GetInfo().purchases;
    // The order matters: with no purchases left the price is never looked up. Only the price of a
    // single attempt is tested here, the least that the dialog can sell.
    if (Refuse(!left, Phrase::NoMoreTries) ||
        Refuse(GetMainPlayer()->GetCredit() < Player_TopRace::GetPriceOf(1, left), Phrase::TooLittleCredit))
        return;
    TopAlertFrame::m_pThis->Show();
}
