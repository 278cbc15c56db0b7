/*
 * Asks about a formation before the player leaves its screen, and carries out the answer. The type
 * selects a pair of functions from Screens, one that saves and one that leaves. OK saves and then
 * goes through _closeClickEvt, which closes the window and leaves, so the close button does the
 * same without saving. Types that have an answer handler hear the choice through m_answer.
 */
#include "Classes/UI/Common/FormationAlertFrame.h"

#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Arena/HeroChampionshipEditFrame.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "uitoolkit/D_Frame.h"

namespace {

// Either may be null, so callers check before they call.
struct Actions {
    void (*save)();
    void (*leave)();
};

void leaveArena() {
    // The state is read before the next line changes it.
    if (GameLogic::m_pThis->GetState() != State_FriendRacing) RequestRacingInfo(0);
    GameLogic::m_pThis->SetGameState(State_HomeCity);
}

// For screens that save and leave by themselves.
template <class T>
constexpr Actions of = {[] { T::m_pThis->SaveFormation(); }, [] { T::m_pThis->BackFrame(); }};

// The lambdas read m_pThis only when they are called, so building the map at program start touches
// no screen. Several types may share one screen, as the three of Best3TeamFrame do.
const std::map<E_FormationAlertType, Actions> Screens = {
    {Formation_HeroTeam, of<HeroTeamFrame>},
    {Formation_Arena, {[] { ArenaFrame::m_pThis->CheckFormation(); }, leaveArena}},
    {Formation_MultiBattle,
     {[] { MultiBattleFrame::m_pThis->UpdateData(); }, [] { MultiBattleFrame::m_pThis->BackFrame(); }}},
    {Formation_Championship,
     {[] { HeroChampionshipEditFrame::m_pThis->SaveTeam(); }, [] { Player_HeroChampionship::m_pThis->ReturnHome(); }}},
    {Formation_TeamDefend, of<TeamDefendFrame>},
    {Formation_Best3, of<Best3TeamFrame>},
    {Formation_Best3Second, of<Best3TeamFrame>},
    {Formation_Best3Third, of<Best3TeamFrame>},
};

Actions actionsOf(E_FormationAlertType type) {
    const auto found = Screens.find(type);
    // A type without a row gets two null functions: nothing is saved or left, and the window just
    // closes.
    return found == Screens.end() ? Actions{} : found->second;
}

}  // namespace

void FormationAlertFrame::_initUI() {
    m_root->SetEvtPriority(-3);  // takes touches before the screens below
    Click("CanvasInfo.CloseImg", &FormationAlertFrame::_closeClickEvt, Audio_None);
    Click("CanvasMain.SubMitCanvas", &FormationAlertFrame::_clickEvt, Audio_None);
    // A click on the background closes the question only; the player stays on his screen and
    // nothing is saved.
    Click("ImgBkg", [this] { Close(false); });
}

void FormationAlertFrame::_setText() {
    TextId("CanvasInfo.TitleLabel", 68);
    TextId("CanvasMain.SubMitCanvas.Label", 1);
}

void FormationAlertFrame::_initData() {
    // The two recruit types have their own texts; the others share one.
    TextId("CanvasMain.TipLabel", m_type == Formation_Recruit ? 38017 : m_type == Formation_Recruit2 ? 38013 : 60324);
    Visible({{"CanvasInfo.CloseImg", true}, {"CanvasMain.SubMitCanvas", true}});
    Get("CanvasMain.SubMitCanvas")->SetTouchEnable(true);
}

void FormationAlertFrame::Show(E_FormationAlertType type, bool mutex) {
    m_type = type;
    if (IsShow()) return;
    // Has to be set before Show opens the window; while it is open, the argument is ignored.
    _setTrait(Frame_Mutex, mutex);
    Show();
}

void FormationAlertFrame::_clickEvt(D_Control* control) {
    if (!IsShow()) return;
    // Taken out before _closeClickEvt runs. That would otherwise find the handler for
    // Formation_GuildWar still there and answer 0 after the 1.
    const auto answer = std::exchange(m_answer, {});
    if (const auto save = actionsOf(m_type).save) save();
    const bool asks = m_type == Formation_GuildWar || m_type == Formation_Recruit || m_type == Formation_Recruit2;
    if (asks && answer) answer(1);
    _closeClickEvt(control);
}

void FormationAlertFrame::_closeClickEvt(D_Control*) {
    // This window is closed before leave changes the screen or the state of the game.
    Close(false);
    if (const auto leave = actionsOf(m_type).leave) leave();
    // Only Formation_GuildWar hears of a refusal, as 0; the recruit types are told of an OK only.
    if (m_type != Formation_GuildWar) return;
    // The exchange empties m_answer, so a handler is called once at most.
    if (const auto answer = std::exchange(m_answer, {})) answer(0);
}
