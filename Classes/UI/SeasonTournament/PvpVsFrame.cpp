/*
 * Shows the player beside his current rival, and lets him fight or ask for another. _refresh reads
 * everything anew from Player_Season and the main player; it runs on opening, on return to the
 * frame and on season or rival events. Both buttons pass through refuses first, then open the team
 * form or send a request. A new rival is announced by SeasonRivalCame, which refreshes the frame
 * and plays the entry again.
 */
#include "Classes/UI/SeasonTournament/PvpVsFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/SeasonTournament/PvpHeroTeamFrame.h"
#include "Classes/UI/SeasonTournament/PvpRankFrame.h"
#include "Classes/UI/SeasonTournament/PvpTeamViewFrame.h"
#include "Classes/UI/SeasonTournament/SeasonScreen.h"
#include "engine/Action.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_UI.h"

static Player_Season* season() { return Player_Season::m_pThis; }

void PvpVsFrame::_initUI() {
    D_UI::FixedScreenFull(GetControl("Bkg"));
    Click("Back", [this] { Close(false); });
    Click("BtnRank", [] { PvpRankFrame::m_pThis->Show(true); });
    Click("Btn_1", &PvpVsFrame::_fight);
    Click("Btn_2", &PvpVsFrame::_askForAnother);
    Click("Main.L.Avatar", [this] { _showTeam(true); });
    Click("Main.R.Avatar", [this] { _showTeam(false); });
}

void PvpVsFrame::_setText() {
    m_places.clear();  // another language may have its own
    TextId("Name.Label", 174052);
    TextId("Btn_1.Label", 34432);
    TextId("Btn_2.Label", 38047);
}

void PvpVsFrame::_initData() {
    Listen(SeasonChanged, &PvpVsFrame::_refresh);
    // another rival may have come while the connection was lost
    Listen(SessionResumed, [] { RequestPvpSeasonInfo(0); });
    Listen(SeasonRivalCame, [this](bool isNew) {
        _refresh();
        if (isNew) _playEnterAction();
    });
    _refresh();
    _playEnterAction();
}

void PvpVsFrame::ShowFrame() {
    BaseFrame::ShowFrame();
    _refresh();
}

// Adds up the heroes placed in the season's teams. Entries without a place or team number count
// nothing, nor do heroes the player doesn't have. The sum is kept in 64 bits and narrowed only for
// the label.
static int powerOfTeams() {
    i64 power = 0;
    for (const PvpPlace place : season()->GetInfo().team())
        if (Hero* hero = place.place && place.team ? GetMainPlayer()->GetHeroById(place.hero) : nullptr)
            power += hero->GetPower();
    return int(power);
}

void PvpVsFrame::_refresh() {
    const T_PvpKing& rules = StaticDB::GetPvpKing();
    const MSG_RESP_PVP_SEASON_INFO& info = season()->GetInfo();
    const MSG_RESP_PVP_PRELIM_RIVAL& rival = season()->GetRival();
    // Lifts the lock set by _askForAnother. Any refresh does so, whether a new rival has come or
    // not.
    Get("Btn_2")->SetTouchEnable(true);
    SeasonScreen::ShowTime(*this);
    Text("Main.L.L_1", "%s", GetMainPlayer()->GetName());
    Text("Main.L.L_2", "%d", powerOfTeams());
    Text("Main.L.L_3", "%d", int(info.points));
    Get<D_AvatarCanvas>("Main.L.Avatar.Img")->SetAvatar(nullptr);
    SeasonScreen::ShowPlayer(*Get<D_Canvas>("Main.R"), "Avatar.Img", "L_1", &rival.rival);
    Text("Main.R.L_2", "%d", int(rival.rival.power));
    Text("Num_1", "%d/%d", int(info.battlesLeft), rules.FirstNum);
    Text("Num_2", "%d/%d", int(info.refreshesLeft), rules.RefreshNum);
    // With FirstNum at 5 and 2 battles left, 3 have been fought, so the first three markers show a
    // result and the others hide it.
    const int fought = rules.FirstNum - info.battlesLeft;
    int n = 0;
    for (D_Canvas* marker : CanvasesIn(Get<D_Canvas>("Main.N1"))) {
        // Ends the loop if the layout has more markers than there are results.
        if (size_t(n) >= rival.won.size()) break;
        marker->Visible("a1", n < fought);
        marker->Image("a1", rival.won[size_t(n)] ? "ui/res/pvp/v_a2.png" : "ui/res/pvp/v_a1.png");
        ++n;
    }
}

// Both sides come in from the window's edges.
void PvpVsFrame::_playEnterAction() {
    constexpr int Wind = 388, Clash = 381;
    constexpr float Beyond = 10;
    using namespace engine::act;
    for (const auto& [side, from] : {std::pair("Main.L", -1.f), {"Main.R", 1.f}}) {
        D_Control* control = Get(side);
        // The first run stores the x the layout gave, and later runs reuse it. Reading it each
        // time would take a half-finished move for the home position.
        const float home = m_places.try_emplace(side, control->getPositionX()).first->second,
                    y = control->getPositionY();
        // A move still under way would otherwise pull the control along with the new one.
        control->stopAllActions();
        // With home 300 and width 400, the left side starts at 300 - 410 = -110, runs past its
        // place to 310 and settles at 300. The right side mirrors this.
        control->setPositionX(home + from * (float(control->_width()) + Beyond));
        control->runAction(sequence({moveTo(0.2f, {home - from * Beyond, y}), moveTo(0.05f, {home, y})}));
        _playUIEffect(Wind, control);
    }
    _playUIEffect(Clash, "Main.Vs");
}

static bool refuses() {
    constexpr int NotNow = 174055;
    const MSG_RESP_PVP_SEASON_INFO& info = season()->GetInfo();
    // The second check runs only if the first lets the player through, so he is refused for one
    // reason at a time.
    return Refuse(info.stage != PvpStage_Preliminaries, NotNow) || Refuse(!info.battlesLeft, Phrase::NoAttempts);
}

void PvpVsFrame::_fight() {
    if (!refuses()) PvpHeroTeamFrame::m_pThis->Show(int(season()->GetInfo().session));
}

void PvpVsFrame::_askForAnother() {
    if (refuses()) return;
    RequestPvpPrelimRival(1);
    // Locked until the next _refresh, so that repeated taps don't send more requests.
    Get("Btn_2")->SetTouchEnable(false);
}

void PvpVsFrame::_showTeam(bool own) {
    MSG_REQUEST_PVP_PLAYER_LINE_UP request{};
    MsgPVPPlayer player = season()->GetRival().rival;
    // A user id is enough here; the fields for a place in a bracket stay zero.
    request.user = own ? GetUserId() : season()->GetRival().user;
    if (own) {
        // The player's own entry is made up on the spot. Emptying it first zeroes the name, and
        // copying at most one character less than the field holds keeps the closing zero. isKnown
        // makes the team form use the normal font.
        player = {};
        player.isKnown = 1;
        std::string(GetMainPlayer()->GetName()).copy(player.name, sizeof player.name - 1);
    }
    PvpTeamViewFrame::m_pThis->Show(request, &player);
}
