/*
 * Pages through the divisions, shows the finalists with the bets on them, and opens the bet screen
 * for the one that is clicked. Opening the screen, an arrow and the division chooser all lead to
 * _request, which locks the controls and asks for the bracket. RefreshGroupInfo takes the answer,
 * fills the screen and unlocks it. The answer stays in m_info, which PvpQuizGiftBagFrame reads
 * through GetGuessInfo, so both screens work on the same data.
 */
#include "Classes/UI/SeasonTournament/PvpQuizFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/SeasonTournament/PvpGroupViewFrame.h"
#include "Classes/UI/SeasonTournament/PvpQuizGiftBagFrame.h"
#include "Classes/UI/SeasonTournament/SeasonScreen.h"
#include "engine/Action.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

constexpr const char* Players = "#CanvasPlayers";

static int divisions() { return Player_Season::m_pThis->GetInfo().divisions; }  // those with bets

void PvpQuizFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(false); });
    Click("#CanvasPvpGroup", &PvpQuizFrame::_choose);
    Click("#ButtonPreGroup", [this] { _step(-1); });
    Click("#ButtonNextGroup", [this] { _step(1); });
}

void PvpQuizFrame::_setText() {
    TextId("CanvasTop.LabelName", 174087);
    TextId("#CanvasPrizeInfo.LabelTitle", 174088);
    TextId("#CanvasGuessedInfo.LabelTitle", 174089);
}

void PvpQuizFrame::Show(int division) {
    // Divisions count from 1, so 0 becomes 1. This must be set before Show, because the request
    // sent on opening names the division.
    m_division = std::max(division, 1);
    Show();
}

void PvpQuizFrame::_initData() {
    constexpr u16 Lights = 377;
    Get("Effect1")->ResetEffectTags({Lights});
    Get(Players)->stopAllActions();  // the last visit may have ended while they slid
    // m_home is empty until the first step; before that the players have not been moved and there
    // is nothing to put back.
    if (m_home) Get(Players)->setPositionX(*m_home);
    // An answer lost with the connection would leave the controls disabled, so a resumed session
    // asks again.
    Listen(SessionResumed, &PvpQuizFrame::_request);
    _request();
}

// Disables the controls until the bracket has come, because a bet counts for the bracket that is shown.
void PvpQuizFrame::_request() {
    Text("#LabelGroupName", "%s %d", GetTextInfo(SeasonScreen::Division), m_division);
    for (const char* control : {"#ButtonPreGroup", "#ButtonNextGroup", "#CanvasPvpGroup", Players})
        Get(control)->SetEnabled(false);
    RequestPvpGroupInfo(PvpGroup_Quiz, SeasonScreen::BetSession, u8(m_division), MSG_REQUEST_PVP_PLAYER_LINE_UP::Finals,
                        0);
}

// The players slide out to the left, and another division's come in from the right.
void PvpQuizFrame::_step(int by) {
    using namespace engine::act;
    D_Control* players = Get(Players);
    // Only the first step reads the position from the control. A later one may come in the middle
    // of a slide, where the current x is not the home.
    const float home = m_home.value_or(players->getPositionX()), y = players->getPositionY();
    m_home = home;
    // The inner max keeps the upper bound from falling below 1, which std::clamp does not allow;
    // with no divisions the result is 1.
    m_division = std::clamp(m_division + by, 1, std::max(divisions(), 1));
    players->SetEnabled(false);  // the players are sliding out
    // Stopping a slide also drops its pending request. Two quick clicks on the next arrow from
    // division 3 thus ask once, for division 5.
    players->stopAllActions();
    // The copies are needed because this runs after _step has returned. It is called while the
    // players are out of sight, so the jump to the right edge doesn't show.
    const auto change = [=, this] {
        players->setPositionX(D_UI::GetScreenSize().width);
        _request();
    };
    players->runAction(
        sequence({moveTo(0.15f, {-float(players->_width()), y}), call(change), moveTo(0.15f, {home, y})}));
}

void PvpQuizFrame::_choose() {
    const std::optional<PvpSession> session = Player_Season::m_pThis->GetSession(SeasonScreen::BetSession);
    if (!session) return;
    SetPopFrame(PvpGroupViewFrame::m_pThis);
    PvpGroupViewFrame::m_pThis->Show(
        [this](int division) {
            // A chosen division is requested at once, without the slide of _step.
            m_division = division;
            _request();
        },
        *session, m_division);
}

void PvpQuizFrame::RefreshGroupInfo(const MSG_RESP_PVP_GUESS_INFO& answer) {
    // An answer for division 3 that arrives when m_division is already 4 is dropped, and the
    // controls keep waiting for the one for 4.
    if (!IsShow() || answer.division != m_division) return;
    m_info = answer;
    Text("#CanvasPrizeInfo.Label", "%d", u32(m_info.pool));
    Text("#CanvasGuessedInfo.Label", "%d", u32(m_info.bets));
    for (const char* line : {"#CanvasPrizeInfo", "#CanvasGuessedInfo"}) {
        auto* row = Get<D_Canvas>(line);
        for (const char* label : {"LabelTitle", "Label"})  // it may be wider than its text
            row->Get<D_Label>(label)->SetHorizontalAlignment(IsArial() ? Text_Right : Text_Left);
        CentreRow(row, 0);
        // Centres the row in its parent: a row 300 wide in a parent 500 wide gets x 100.
        row->setPositionX(float(row->GetCanvas()->_width() - row->_width()) / 2);
    }
    size_t i = 0;
    for (D_Canvas* cell : CanvasesIn(Get<D_Canvas>(Players)))
        if (i < m_info.players.size()) _fillPlayer(*cell, m_info.players[i++]);
    Unlock();
    // The players are enabled here and not in Unlock, because only now do they match m_division.
    Get(Players)->SetEnabled(true);
    // With 5 divisions, the first shows just the next arrow and the fifth just the previous one.
    Visible({{"#ButtonPreGroup", m_division > 1}, {"#ButtonNextGroup", m_division < divisions()}});
    PvpQuizGiftBagFrame::m_pThis->RefreshGuessButtons();
}

// Enables the choice of a division only: after a refusal the players are still those of another one.
void PvpQuizFrame::Unlock() {
    if (!IsShow()) return;
    for (const char* control : {"#ButtonPreGroup", "#ButtonNextGroup", "#CanvasPvpGroup"})
        Get(control)->SetEnabled(true);
}

void PvpQuizFrame::_fillPlayer(D_Canvas& cell, const MsgPVPPlayer& player) {
    constexpr u16 Chosen = 398;
    // Position 0 stands for none on both sides. Without the first test, a place without a position
    // would count as chosen whenever there is no bet.
    const bool isChosen = player.position && player.position == m_info.position;
    SeasonScreen::ShowPlayer(cell, "CanvasAvatar", "LabelName", &player);
    cell.Get<D_Label>("LabelName")->SetBmpFont(player.isKnown ? "" : "font_2.fnt");
    cell.Visible("CanvasAvatar", player.isKnown);
    if (D_Control* unknown = cell.GetControl("ImageUnknow")) unknown->setVisible(!player.isKnown);
    cell.Text("LabelCount", "%d", u32(player.power));  // in this message: the number of bets on this player
    // A mark wins over the player's own choice: picture 3 if marked, else 2 if chosen, else 1.
    cell.Image("ImageBg", "ui/res/pvp/kq_dfdj_jingcai0%d.png", player.isMarked == 1 ? 3 : isChosen ? 2 : 1);
    cell.Visible("ImageCash", isChosen);
    // Cells are reused for each division, so the empty list is needed to take the effect off a
    // cell that is no longer chosen.
    cell.Get("ImageBg")->ResetEffectTags(isChosen ? std::vector{Chosen} : std::vector<u16>{});
    // The position is copied, since the next answer overwrites m_info and the player in it.
    cell.OnClick([position = int(player.position)](D_Control*) { PvpQuizGiftBagFrame::m_pThis->Show(position); });
}
