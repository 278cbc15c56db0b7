/*
 * Runs the controls that a journey battle adds to its screen, with the battle's rules left to the
 * tower. Bind connects the buttons once, Begin shows or hides them for a battle and takes the
 * score reached so far, and Update copies charges and waiting times from the tower's processor
 * each frame. A click goes through _call or _cast to the tower, and effects or announcements
 * follow only if the tower accepts it.
 */
#include "Classes/UI/Journey/JourneyPanel.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_EndlessMagic.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Journey/EndlessJourneyMagicFrame.h"
#include "Classes/UI/Journey/EndlessJourneyRuneUseFrame.h"
#include "Classes/UI/Journey/JourneyTexts.h"
#include "uitoolkit/D_Canvas.h"

// Both numbers serve twice: as the argument of Challenge and as the index into challengeCDs.
constexpr int Spells = 4, Collector = 3, Carver = 4;  // Collector and Carver: challenges
constexpr const char *CollectorButton = "#CanvasFight.BtnIntegralBattle", *CarverButton = "#CanvasFight.BtnRuneBattle";

static EndlessTowerInterface* tower() { return EndlessTowerInterface::Instance(); }
static const KqEndlessInput& state() { return EndlessTowerProcessor::Instance()->journey; }
static const MSG_RESP_GCS_EL_INFO& info() { return my<Player_Journey>()->GetInfo(); }

void JourneyPanel::Bind(std::function<bool()> mayCall, std::function<void(int boss, int text)> announce) {
    m_mayCall = std::move(mayCall);
    m_announce = std::move(announce);
    m_screen.Click(CollectorButton, [this] { _call(Collector, 1009, 182117); });
    m_screen.Click(CarverButton, [this] { _call(Carver, 1010, 182118); });
    m_screen.Click("#BtnRuneBag", [] { EndlessJourneyRuneUseFrame::m_pThis->Show(true); });
    m_screen.ForEach("#CanvasMagic.Magic%d", 0, Spells - 1, [this](D_Canvas& button, int place) {
        // Places count from 0 and spells from 1, so Magic0 shows spell 1. Without a table row the
        // icon stays as it is, but the click is still bound.
        const T_EndlessMagic* spell = StaticDB::GetEndlessMagic(place + 1);
        if (spell) button.Image("ImageIcon", "icon/EndlessMagic/" + spell->Icon);
        button.OnClick([this, place](D_Control*) { _cast(place); });
    });
}

void JourneyPanel::Begin(bool isJourney) {
    m_screen.Visible({{CollectorButton, isJourney},
                      {CarverButton, isJourney && info().stage >= StaticDB::GetTDSettings().RuneBoss},
                      {"#BtnRuneBag", isJourney},
                      {"#IntegralCanvas", isJourney},
                      {"#CanvasStage", isJourney},
                      {"#CanvasMagic", isJourney}});
    if (!isJourney) return;
    m_screen.Text("#CanvasStage.LabelStage", "%d", info().stage);
    MsgInfoFrame::m_pThis->ShowMsg(GetJourneyStage());
    // The total is taken once here, and UpdateScore adds the stage's score to it. Reading it anew
    // with every score could count points twice.
    m_before = info().runIntegral;
    m_score = 0;
    UpdateScore(0);
    UpdateRuneNum();
}

// Scores fly to their place, and an earlier one may arrive after a later one.
void JourneyPanel::UpdateScore(int score) {
    // With 500 before this stage, a score of 30 shows 530, and a late 20 leaves it at 530.
    m_score = std::max(m_score, score);
    m_screen.Text("#IntegralCanvas.LabelNum", "%d", m_before + m_score);
}

void JourneyPanel::UpdateRuneNum() {
    const int runes = EndlessJourneyRuneUseFrame::GetRuneNum();
    m_screen.Visible("#BtnRuneBag.CanvasTip", runes);
    m_screen.Text("#BtnRuneBag.CanvasTip.LabelNum", "%d", runes);
}

// ---- what has to recover

// The button is greyed only when that changes.
static void showWait(D_Canvas& button, const char* label, int seconds) {
    // Zero seconds means ready. Both touch and grey are compared, so a button on which just one of
    // them differs is put right, too.
    const bool isReady = !seconds;
    if (button.IsTouchEnable() != isReady || button.IsGray() == isReady) {
        button.SetGray(!isReady);
        button.SetTouchEnable(isReady);
    }
    // 75 seconds read "01:15". Minutes don't roll over into hours, so 3600 read "60:00".
    button.Text(label, seconds ? FormatText("%02d:%02d", {seconds / 60, seconds % 60}) : "");
}

void JourneyPanel::Update() {
    showWait(*m_screen.Get<D_Canvas>(CollectorButton), "LabelTime", state().challengeCDs[Collector]);
    showWait(*m_screen.Get<D_Canvas>(CarverButton), "LabelTime", state().challengeCDs[Carver]);
    m_screen.ForEach("#CanvasMagic.Magic%d", 0, Spells - 1, [](D_Canvas& button, int place) {
        button.Text("LabelNum", "%d", state().spellCharges[size_t(place)]);
        showWait(button, "LabelCD", state().spellCDs[size_t(place)]);
        button.Visible("LabelCD");
    });
}

// ---- what the player does

void JourneyPanel::_call(int challenge, int boss, int text) {
    // The order matters: mayCall can stop the call before the tower hears of it, and the boss is
    // announced only after Challenge has succeeded.
    if (m_mayCall() && tower()->Challenge(u8(challenge))) m_announce(boss, text);
}

void JourneyPanel::_cast(int place) {
    constexpr int Recall = 0, Ready = 699;
    // Without charges the tap opens the spell's window instead of casting. The waiting time isn't
    // checked here, because showWait has disabled touch meanwhile.
    if (!state().spellCharges[size_t(place)]) return EndlessJourneyMagicFrame::m_pThis->Show(place);
    // The tower counts spells from 1, while UsrEndlessMagic below takes the place from 0. A
    // refused cast returns before anything is recorded or played.
    if (!tower()->CastMagicFromPlayer(nullptr, u8(place + 1))) return;
    my<Player_Journey>()->UsrEndlessMagic(place);
    // Place 0 plays its effect on the three battle buttons, the others play theirs on the field,
    // if there is a scene.
    if (place != Recall) {
        if (auto* field = SceneManager::GetInstance()->GetTDBaseScene()) field->PlayAOEMagicEffect(u8(place));
        return;
    }
    for (const char* button : {"#CanvasFight.BtnBattle", CollectorButton, CarverButton})
        m_screen.Get(button)->PlayUIEffect(Ready);
}
