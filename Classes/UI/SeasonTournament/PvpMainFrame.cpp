/*
 * Runs the tournament's main screen with its two tabs: a row of session cards, and the three
 * phases of one session on a turning wheel. m_shown decides between them; it is null for the cards
 * and otherwise points to the session's table row. _refresh sets the shared controls and then
 * calls _showSessions or _showPhases; changes of the season and a return to this screen lead there
 * too. Taps on a card go through _chooseSession, which opens the session, the team screen or a
 * payment. Each tab's entrance plays once per opening and blocks these taps meanwhile.
 */
#include "Classes/UI/SeasonTournament/PvpMainFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Common/Alert1Frame.h"
#include "Classes/UI/Common/AlertBigDescFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/SeasonTournament/PvpGroupViewFrame.h"
#include "Classes/UI/SeasonTournament/PvpHeroTeamFrame.h"
#include "Classes/UI/SeasonTournament/PvpHistoryFrame.h"
#include "Classes/UI/SeasonTournament/PvpPrivilegeFrame.h"
#include "Classes/UI/SeasonTournament/PvpQuizFrame.h"
#include "Classes/UI/SeasonTournament/PvpRewardFrame.h"
#include "Classes/UI/SeasonTournament/PvpRomViewFrame.h"
#include "Classes/UI/SeasonTournament/PvpSeasonFrame.h"
#include "Classes/UI/SeasonTournament/PvpVsFrame.h"
#include "Classes/UI/SeasonTournament/SeasonScreen.h"
#include "engine/Action.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/KqScrollLabel.h"

using namespace engine;

constexpr int Full = 174038, WrongPower = 174111, About = 174057;

static Player_Season* season() { return Player_Season::m_pThis; }
static const MSG_RESP_PVP_SEASON_INFO& info() { return season()->GetInfo(); }

// The value is the tournament's stage; the number of the season is info().season.
int PvpMainFrame::GetSeason() { return info().stage; }

void PvpMainFrame::_initUI() {
    D_UI::FixedScreenFull(GetControl("Bkg"));
    // Wraps the handlers of the fixed buttons. Cards, check boxes and the wheel's items are
    // connected elsewhere, so _chooseSession, _changeAutomatic and _clickPhase test the same flag
    // themselves.
    const auto onClick = [this](const char* button, std::function<void()> act) {
        Click(button, [this, act = std::move(act)] {
            if (!IsEffectPlaying()) act();  // while the controls come in, nothing can be tapped
        });
    };
    onClick("Back", [this] { _back(); });
    onClick("Help", [] { AlertBigDescFrame::m_pThis->Show(About, Phrase::GoodToKnow, true); });
    onClick("#Btn_1", [this] {
        SetPopFrame(PvpRewardFrame::m_pThis);
        PvpRewardFrame::m_pThis->Show();
    });
    onClick("#Btn_2", [this] { _openHistory(); });
    for (const char* quiz : {"#Btn_3", "#Btn_4"}) onClick(quiz, [this] { _openQuiz(); });
    onClick("Vip", [this] {
        SetPopFrame(PvpPrivilegeFrame::m_pThis);
        PvpPrivilegeFrame::m_pThis->Show();
    });
    onClick("#BtnEnter", [this] { _enter(); });
    onClick("#BtnApply", [this] { _enrol(); });
    onClick("DCanvas", [this] {
        const std::optional<PvpSession> session = season()->GetSession(GetShownSession());
        if (!session) return;
        SetPopFrame(PvpGroupViewFrame::m_pThis);
        // The choice comes back through SetDivision, which stores the number and rewrites the
        // label on the button.
        PvpGroupViewFrame::m_pThis->Show([this](int division) { SetDivision(division); }, *session, m_division);
    });
    _initWheel();
}

// Builds the wheel from the layout's own parts: one canvas to turn in and one item as the
// template, which is hidden itself. That is why each copy has to be made visible.
void PvpMainFrame::_initWheel() {
    auto* host = Get<D_Canvas>("SeasonCanvas");
    m_wheel = autorelease(new RoundMoveCanvas(host->_width(), host->_height(), 30, 4, 8, true, 1));
    host->Append(m_wheel, "Round");
    m_wheel->SetRoundCanvas(host->Get<D_Canvas>("View"));
    m_wheel->SetTemplate(host->Get<D_Canvas>("Item"));
    host->Visible("Item", false);
    m_wheel->SetDelegate(this);
    m_wheel->SetTouchEnable(true);
    for (int phase = 0; phase < Phase_Count; ++phase) {
        D_Canvas* item = m_phases[size_t(phase)] = static_cast<D_Canvas*>(m_wheel->Append(phase == Phase_Count - 1));
        item->setVisible(true);
        item->setAnchor({0.5f, 0.5f});
        // The tag is how RoundMoveCanvasEndRotate learns which phase has come to the front, so it
        // must stay equal to the index in m_phases.
        item->setTag(phase);
        item->SetTouchEnable(true);
        item->SetZoomEnable(false);
        item->OnClick([this](D_Control* clicked) { _clickPhase(clicked); });
        // Pictures count from 1: phase 0 has a_1.jpg and a_1a.png.
        item->Image("aImg", "ui/res/pvp/a_%d.jpg", phase + 1);
        item->Image("bImg", "ui/res/pvp/a_%da.png", phase + 1);
        item->Get<D_Label>("L_2")->CreateScrollLabel("L_3", item);
    }
}

// The wheel's cells are copies, whose parts keep their places when the language changes its direction.
static void arrangeLike(D_Canvas& arranged, D_Canvas& check) {
    for (const char* part : {"Box", "Chk", "Label"}) check.Get(part)->setPositionX(arranged.Get(part)->getPositionX());
    check.Get<D_Label>("Label")->SetHorizontalAlignment(arranged.Get<D_Label>("Label")->GetHorizontalAlignment());
}

// Some layouts have the title's right half beside its place, where each change of their direction puts it back.
static void joinTitle(D_Control* right) {
    // The tag remembers the corrected place, so that a second call doesn't move the part again. A
    // part at 300 with a width of 120 goes to 180 and gets the tag 180; if it is found at 300 once
    // more, it is moved once more.
    if (!right || int(right->getPositionX()) == right->getTag()) return;
    right->setTag(int(right->getPositionX()) - right->_width());
    right->setPositionX(float(right->getTag()));
}

void PvpMainFrame::_setText() {
    constexpr int Names[] = {174003, 174005, 174007}, Descriptions[] = {0, 174006, 174008};
    // The noted places belong to the former reading direction. Kept, they would send controls to
    // the wrong side at the next entrance.
    if (m_readingSide.IsNew()) m_homes.clear();
    joinTitle(GetControl("Top.aR"));
    TextId("#BtnEnter.Label", 59);
    TextId("#BtnApply.T_2", 133003);
    TextId("#BtnApply.T_1.Label", 101001);
    for (size_t phase = 0; phase < m_phases.size(); ++phase) {
        m_phases[phase]->TextId("L_1", Names[phase]);
        m_phases[phase]->Text("L_2", Descriptions[phase] ? GetTextInfo(Descriptions[phase]) : "");
        // A phase without a description, here the first, has its name in the middle of the free
        // height.
        if (!Descriptions[phase]) m_phases[phase]->Get<D_Label>("L_1")->SetVerticalAlignment(Text_Middle);
        auto* description = dynamic_cast<KqScrollLabel*>(m_phases[phase]->GetControl("L_3"));
        D_Control* more = m_phases[phase]->GetControl("dImg");
        // The hint that there is more to read appears just for a description too long for its
        // space.
        if (description && more) more->setVisible(Descriptions[phase] && description->IsScrollable());
        arrangeLike(*Get<D_Canvas>("SeasonCanvas.Item.Auto.Check"), *m_phases[phase]->Get<D_Canvas>("Auto.Check"));
    }
}

// Opens on the cards and draws what is known at once. The request brings fresh data, and the
// listener redraws whenever SeasonChanged arrives.
void PvpMainFrame::_initData() {
    Listen(SeasonChanged, &PvpMainFrame::_refresh);
    m_shown = nullptr;
    _refresh();
    RequestPvpSeasonInfo(0);
}

void PvpMainFrame::Show() {
    // Stage 0 means there is no tournament to show; _refresh closes the screen in the same case.
    if (!info().stage) return;
    BaseFrame::Show();
    _playAction();
}

// Data may have changed while another screen lay on top, hence the refresh. _playAction does
// nothing if this tab has already had its entrance.
void PvpMainFrame::ShowFrame() {
    BaseFrame::ShowFrame();
    _refresh();
    _playAction();
}

// The argument is ignored, and the base class gets false in any case. Resetting m_hasPlayed lets
// both entrances play again at the next opening, which begins with the cards.
void PvpMainFrame::Close(bool) {
    if (!IsShow()) return;
    m_shown = nullptr;
    m_hasPlayed[0] = m_hasPlayed[1] = false;
    BaseFrame::Close(false);
}

// From the wheel the first tap leads back to the cards, and the next one closes the screen.
void PvpMainFrame::_back() {
    if (!m_shown) return Close(false);
    m_shown = nullptr;
    _refresh();
}

void PvpMainFrame::_refresh() {
    constexpr int Tournament = 174001, Ready = 476;
    if (!IsShow()) return;
    if (!info().stage) {
        // The season's own screen may be open as well and would have nothing left to show.
        PvpSeasonFrame::m_pThis->Close(false);
        return Close(false);
    }
    const bool isSession = m_shown;
    // Betting is offered from its stage on until the tournament is over, and needs a season number
    // other than 0.
    const bool hasBets = info().stage >= PvpStage_Bets && info().stage != PvpStage_Over && info().season;
    Visible({{"#Btn_1", !isSession},
             {"#Btn_2", !isSession},
             {"#Btn_3", !isSession && hasBets},
             {"#Btn_4", isSession && hasBets && m_shown->PlayID == SeasonScreen::BetSession},
             {"Help", !isSession},
             {"SelCanvas", !isSession},
             {"SeasonCanvas", isSession},
             {"BtCanvas", isSession}});
    TextId("#Name", isSession ? m_shown->PlayNameID : Tournament);
    Text("#Num", "s%d", int(info().season));
    Visible("Vip.Lock", !info().hasPrivilege);
    // This runs at each refresh, so the former effect is stopped before a new one starts;
    // otherwise they would pile up.
    _stopUIEffect("Vip.a2");
    constexpr float Smaller = 0.8f;
    if (Node* light = UIEffectPlayer::GetInstance()->getChild(_playUIEffect(Ready, "Vip.a2"))) light->setScale(Smaller);
    SeasonScreen::ShowTime(*this);
    isSession ? _showPhases() : _showSessions();
}

void PvpMainFrame::_openHistory() {
    constexpr int NoneYet = 174080;
    // The same count as in the history: season 1 gives 0 until it is settled, and the history
    // stays closed until then.
    const int past = info().season - (info().stage < PvpStage_Settled);
    if (!Refuse(past < 1, NoneYet)) PvpHistoryFrame::m_pThis->Show();
}

void PvpMainFrame::_openQuiz() {
    constexpr int Closed = 174116;
    const std::optional<PvpSession> session = season()->GetSession(SeasonScreen::BetSession);
    if (!Refuse(!session || session->stage == PvpStage_Over, Closed)) PvpQuizFrame::m_pThis->Show(m_division);
}

// ---- the sessions

void PvpMainFrame::_showSessions() {
    constexpr const char* First = "A_1";
    auto* all = Get<D_Canvas>("SelCanvas");
    Visible("DCanvas", false);
    for (D_Control* cell : all->GetControls()) cell->setVisible(false);
    int n = 0;
    for (const T_PvpKingSession& row : StaticDB::GetPvpKing().sessions) {
        // The number counts table rows, not visible cards. If the second of three sessions is
        // missing, A_1 and A_3 are filled and A_2 stays hidden, so a row keeps its cell.
        const std::string name = FormatText("A_%d", {++n});
        const std::optional<PvpSession> session = season()->GetSession(row.PlayID);
        if (!session) continue;
        if (!all->GetControl(name)) all->Append(all->Get<D_Canvas>(First)->Clone(), name);
        auto* cell = all->Get<D_Canvas>(name);
        cell->setVisible(true);
        _fillSession(*cell, row, *session);
    }
    CentreRow(all, 0);
}

// Moves a row so that what it shows, from its first picture to the end of its text, stands in the middle.
static void centre(D_Canvas& row, const char* first) {
    const auto* begin = row.Get(first);
    auto* label = row.Get<D_Label>("Label");
    const float text = label->getFontContentSize().width;
    const bool isMirrored = IsArial();
    const float left = isMirrored ? label->getPositionX() + float(label->_width()) - text : begin->getPositionX(),
                right = isMirrored ? begin->getPositionX() + float(begin->_width()) : label->getPositionX() + text;
    row.setPositionX((float(row.GetCanvas()->_width()) - left - right) / 2);
}

void PvpMainFrame::_fillSession(D_Canvas& cell, const T_PvpKingSession& row, const PvpSession& session) {
    constexpr int Power = 36162, From = 174109, Enrolled = 174037, Enrol = 101001, Enter = 59;
    constexpr u32 Many = 256;
    const bool isOwn = info().session == row.PlayID, isEnrolment = info().stage == PvpStage_Enrolment;
    cell.TextId("Item.L", row.PlayNameID);
    cell.Image("Item.a4", "ui/res/pvp/a_%da.png", int(row.IconGen));
    for (const auto& [control, picture] : {std::pair("b_1", "b"), {"d_1", "d"}, {"d_2", "d"}, {"c_1", "c"}})
        cell.Image(FormatText("Item.B.%s", {control}), FormatText("ui/res/pvp/s_%s%d.png", {picture, int(row.Icon)}));
    cell.TextId("Item.B.L_1", Power);
    // An upper limit of 0 means that there is none; the text then names the lower limit alone.
    if (row.range.most)
        cell.Text("Item.B.L_2", "[%d-%d]", row.range.least, row.range.most);
    else
        cell.TextId("Item.B.L_2", From, row.range.least);
    cell.Image("Item.Btn.b", isOwn ? "ui/res/btn/btn_nor.png" : "ui/res/btn/btn_blue.png");
    cell.Visible({{"Item.Btn.T_1", isEnrolment}, {"Item.Btn.T_2", !isEnrolment}});
    cell.TextId("Item.Btn.T_1.L_1", isOwn ? Enrolled : Enrol);
    cell.HideLeftovers({"Item.Btn.T_1.L_2"});
    cell.Visible("Item.Btn.T_1.Hot", session.enrolled > Many);
    cell.TextId("Item.Btn.T_2.Label", Enter);
    cell.Visible("Item.Btn.T_2.P", isOwn);
    // The row begins with the picture when it is visible, otherwise with the label, as a hidden
    // picture must not count for the centring.
    centre(*cell.Get<D_Canvas>("Item.Btn.T_2"), isOwn ? "P" : "Label");
    cell.Click("Item.Btn", [this, id = int(row.PlayID)] { _chooseSession(id); });
    _fillAutomatic(*cell.Get<D_Canvas>("Check"), row.PlayID);
    centre(*cell.Get<D_Canvas>("Check"), "Chk");
}

static bool isFull(const PvpSession& session) { return int(session.enrolled) >= StaticDB::GetPvpKing().EnrollNum; }

// Both limits belong to the range: with 1000 to 2000, a power of 2000 fits and 2001 doesn't. With
// 0 as the upper limit, any power from the lower limit on fits.
static bool isInRange(const T_PvpKingSession& row) {
    const i64 power = GetMainPlayer()->GetBattlePower();
    return power >= row.range.least && (!row.range.most || power <= row.range.most);
}

// Decides by the session's stage what a tap does. Over or closed gives a message, any stage other
// than enrolment opens the wheel, and during enrolment the player goes on to his teams or to a
// payment.
void PvpMainFrame::_chooseSession(int id) {
    constexpr int Finished = 174041;
    const T_PvpKingSession* row = StaticDB::GetPvpSession(id);
    const std::optional<PvpSession> session = season()->GetSession(id);
    if (!row || !session || IsEffectPlaying()) return;
    if (session->stage == PvpStage_Over)
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Finished), {GetTextInfo(row->PlayNameID)}));
    if (Refuse(session->stage == PvpStage_Closed, Phrase::NotOpenToYou)) return;
    if (session->stage != PvpStage_Enrolment) return ShowSession(id);
    const T_PvpKingSession* own = StaticDB::GetPvpSession(info().session);
    // A player already in this session may change his teams even if it is full by now or his power
    // has left the range.
    if (info().session != id && (Refuse(isFull(*session), Full) || Refuse(!isInRange(*row), WrongPower))) return;
    // With no session yet, or with this one, the team screen does the enrolling. Going from one
    // session to another costs credit, so it goes through the payment window with the new session
    // and the name of the old one.
    if (!own || own == row) return PvpHeroTeamFrame::m_pThis->Show(id);
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, StaticDB::GetPvpKing().CutExpend, PayAlert_ApplyForPvp,
                                  {id, own->PlayNameID}, this);
}

// A session in which the player doesn't take part starts at division 1.
static int ownDivisionIn(int session) { return info().session == session ? info().division : 1; }

// Session and division are set before _refresh, which draws both. _select comes after it and
// brings the phase to the front; the entrance is last, because it starts from the places the
// controls have by then.
void PvpMainFrame::ShowSession(int id) {
    m_shown = StaticDB::GetPvpSession(id);
    m_session = id;
    m_division = ownDivisionIn(id);
    _refresh();
    _select(m_phase);
    _playAction();
}

// ---- automatic enrolment, for players with the privilege

void PvpMainFrame::_fillAutomatic(D_Canvas& check, int session) {
    constexpr int Automatic = 174002;
    check.Visible("Chk", info().isAutomatic && info().automaticSession == session);
    check.TextId("Label", Automatic);
    check.OnClick([=, this](D_Control*) { _changeAutomatic(session); });
}

// Switches automatic enrolment for a session. Without the privilege the player is led to the
// screen that offers it, and without an enrolment in any session he is refused.
void PvpMainFrame::_changeAutomatic(int id) {
    constexpr int Title = 174002, EnrolFirst = 174047, TurnOff = 174046, Instead = 174114;
    if (IsEffectPlaying()) return;
    if (!info().hasPrivilege) {
        SetPopFrame(PvpPrivilegeFrame::m_pThis);
        return PvpPrivilegeFrame::m_pThis->Show();
    }
    // The other row is null when automatic enrolment is off, whatever session number is still
    // stored.
    const T_PvpKingSession *row = StaticDB::GetPvpSession(id),
                           *other = StaticDB::GetPvpSession(info().isAutomatic ? info().automaticSession : 0);
    if (Refuse(!info().session, EnrolFirst) || !row) return;
    // Both pointers lead into the same table, so equal addresses mean the same session.
    const bool isOn = other == row;
    // The power matters just for turning it on; a player who has outgrown the range can still turn
    // it off.
    if (!isOn && Refuse(!isInRange(*row), WrongPower)) return;
    // With nothing set before, the request goes out without a question. Turning it off, or moving
    // it from another session, has to be confirmed first.
    if (!other) return RequestPvpApplyChange(true, id);
    const std::string question =
        isOn ? GetTextInfo(TurnOff) : FormatText(GetTextInfo(Instead), {GetTextInfo(other->PlayNameID)});
    Alert1Frame::m_pThis->Show(
        Title, question, "",
        [=](bool confirmed) {
            // For the session that is on this sends false, and for another one true, which puts it
            // in place of the former.
            if (confirmed) RequestPvpApplyChange(!isOn, id);
        },
        true);
}

// ---- a session's phases

u8 PvpMainFrame::_stage() const {
    const std::optional<PvpSession> session = season()->GetSession(GetShownSession());
    return session ? session->stage : info().stage;
}

void PvpMainFrame::_showPhases() {
    constexpr u16 OpenEffect = 378;
    constexpr u8 Last[] = {0, 100, 150};  // the last stage before each phase opens
    const u8 stage = _stage();
    for (size_t phase = 0; phase < m_phases.size(); ++phase) {
        // The comparison is strict: at stage 100 just the first phase is open, from 101 the second
        // too, and from 151 all three. At stage 0 none is.
        const bool isOpen = stage > Last[phase];
        for (const char* picture : {"aImg", "bImg"}) m_phases[phase]->Grey(picture, !isOpen);
        m_phases[phase]->Get("bImg")->ResetEffectTags(isOpen ? std::vector{OpenEffect} : std::vector<u16>{});
    }
    const bool hasDivisions = info().season && stage > PvpStage_Closed && stage != PvpStage_Over;
    // Visibility is asked before it is changed below. When the button appears anew, the player's
    // own division is taken; while it stays in view, a division he has chosen survives the
    // refreshes.
    if (hasDivisions && !Get("DCanvas")->isVisible())  // another season may have begun
        m_division = ownDivisionIn(GetShownSession());
    Visible("DCanvas", hasDivisions);
    Visible("BtCanvas", stage != PvpStage_Over);
    Text("#BtnApply.T_1.Num", "%d", StaticDB::GetPvpKing().EnrollComat);
    SetDivision(m_division);
    // Phase_Count means that no phase has been selected yet, and it is no valid index.
    if (m_phase < Phase_Count)
        _fillAutomatic(*m_phases[size_t(m_phase)]->Get<D_Canvas>("Auto.Check"), GetShownSession());
    _showButtons();
}

// Divisions count from 1, so 0 from the server becomes 1. The number is stored even without a
// layout, and the label is written if there is one.
void PvpMainFrame::SetDivision(int division) {
    m_division = std::max(division, 1);
    if (GetRoot()) Text("DCanvas.Num", "%s %d", GetTextInfo(SeasonScreen::Division), m_division);
}

// Makes a phase the current one. Phase_Count asks for the phase that fits the tournament's stage:
// 60 leads to the groups, 120 to the finals, and a stage up to 51 or from 163 on to the first
// phase.
void PvpMainFrame::_select(int phase) {
    constexpr int OfEach = 120;  // degrees
    if (phase == Phase_Count) {
        const int stage = info().stage;
        phase = stage > 51 && stage < 112 ? Phase_Groups : stage > 111 && stage < 163 ? Phase_Finals : 0;
        // The items stand a third of a turn apart. Phase 0 needs 120 degrees, phase 1 needs 240
        // and phase 2 a full 360.
        m_wheel->setRotateOffset(float(OfEach * (phase + 1)), false);
    }
    m_phase = phase;
    for (int i = 0; i < Phase_Count; ++i) {
        m_phases[size_t(i)]->Visible("Auto", i == phase);
        m_phases[size_t(i)]->Get("L_3")->SetEnabled(i == phase);  // only the description in front scrolls
    }
    _fillAutomatic(*m_phases[size_t(phase)]->Get<D_Canvas>("Auto.Check"), GetShownSession());
    _showButtons();
}

// The enrolment button takes the place of the other one while the first phase is in front and the
// session is enrolling. Its caption depends on whether the player is enrolled in any session.
void PvpMainFrame::_showButtons() {
    const bool enrols = m_phase == Phase_Preliminaries && _stage() == PvpStage_Enrolment;
    Visible({{"#BtnEnter", !enrols}, {"#BtnApply", enrols}});
    Visible({{"#BtnApply.T_1", !info().session}, {"#BtnApply.T_2", info().session}});
}

// Turns the wheel by the side on which the tapped item lies, seen from the front one. Taps on the
// front item or during a turn have no effect.
void PvpMainFrame::_clickPhase(D_Control* item) {
    const D_Control* front = m_wheel->GetTopChild();
    if (IsEffectPlaying() || m_isRotating || !front || item == front) return;
    front->getPositionX() > item->getPositionX() ? m_wheel->AnticlockwiseRotate() : m_wheel->ClockwiseRotate();
}

void PvpMainFrame::RoundMoveCanvasStartRotate() {
    if (!IsShow() || !m_shown) return;
    m_isRotating = true;
    // The buttons belong to the phase in front, so they are gone during the turn;
    // RoundMoveCanvasEndRotate brings them back.
    Visible("BtCanvas", false);
}

// Also called when the player leaves the screen while the wheel turns.
void PvpMainFrame::RoundMoveCanvasEndRotate() {
    // Reset before any return, as _clickPhase would otherwise ignore taps from then on.
    m_isRotating = false;
    const D_Control* front = m_wheel->GetTopChild();
    if (!front || m_phase == Phase_Count) return;
    // Noted even when the screen is closed, so that the next ShowSession selects the phase that
    // really stands in front.
    m_phase = front->getTag();
    if (!IsShow() || !m_shown || info().stage == PvpStage_Over) return;
    Visible("BtCanvas");
    _select(m_phase);
}

void PvpMainFrame::_enter() {
    constexpr int NotEnrolled = 174040, Elsewhere = 174086;
    const u8 stage = _stage();
    // The first phase can be entered at any stage but 0 and closed, the others from their own
    // stage on.
    const bool isOpen = m_phase == Phase_Preliminaries ? stage && stage != PvpStage_Closed
                        : m_phase == Phase_Groups      ? stage >= PvpStage_Groups
                                                       : stage >= PvpStage_Finals;
    if (Refuse(!isOpen, Phrase::NotOpenToYou)) return;
    // The groups need a choice first, and its number goes on to the season's screen. The finals
    // open the same screen with 0.
    if (m_phase == Phase_Groups)
        return PvpRomViewFrame::m_pThis->Show([](int group) { PvpSeasonFrame::m_pThis->Show(u8(group)); });
    if (m_phase == Phase_Finals) return PvpSeasonFrame::m_pThis->Show(0);
    if (Refuse(!info().session, NotEnrolled) ||
        Refuse(info().session != GetShownSession() || std::max<int>(info().division, 1) != m_division, Elsewhere))
        return;
    // Without a rival there is nothing to show yet. The data are requested and this tap opens
    // nothing more.
    if (!season()->GetRival().user) return RequestPvpSeasonInfo(0);
    PvpVsFrame::m_pThis->Show();
}

// Tests the general conditions for a new player; one who is enrolled skips them. _chooseSession
// then tests the session's range and stage.
void PvpMainFrame::_enrol() {
    constexpr int TooWeak = 174039;
    const std::optional<PvpSession> session = season()->GetSession(GetShownSession());
    const bool isTooWeak = i64(GetMainPlayer()->GetBattlePower()) < StaticDB::GetPvpKing().EnrollComat;
    if (!info().session && (Refuse(session && isFull(*session), Full) || Refuse(isTooWeak, TooWeak))) return;
    _chooseSession(GetShownSession());
}

// ---- how the controls come in, once for each tab

void PvpMainFrame::_playAction() {
    // The flag is set last, after the other conditions hold. A screen that is hidden or covered
    // thus keeps its entrance for later. Index 0 stands for the cards and 1 for the wheel.
    if (!IsShow() || !_isTop() || std::exchange(m_hasPlayed[m_shown != nullptr], true)) return;
    SetEffectPlaying(true);
    // The first two are starting scales, without height or without width; the other two are
    // anchors, which set the edge from which a control grows.
    constexpr Point Flat{1, 0}, Thin{0, 1}, Top{0.5f, 1}, Right{1, 0.5f};
    for (const char* bar : {"Time", "Vip", "DCanvas", "#BtnEnter"}) _grow(bar, 0.3f, 0.2f);
    _grow("BtnCanvas", 0.2f, 0.2f);
    _grow("Top", 0.1f, 0.2f);
    for (const char* wing : {"Top.aL", "Top.aR"}) _grow(wing, 0.3f, 0.1f, Thin, Right);
    _grow("#aNum", 0.2f, 0.2f, Flat, Top);
    _grow("#Num", 0.3f, 0.2f, {}, Top);
    for (const char* button : {"Back", "Help"}) _drop(button);
    if (m_shown)
        _playPhases();
    else
        for (D_Canvas* cell : CanvasesIn(Get<D_Canvas>("SelCanvas")))
            if (cell->isVisible()) _playSession(*cell);
    // The end of the entrance is timed on the back button. It must come after _drop, whose
    // stopAllActions would remove it and leave the screen deaf to taps. On the wheel 0.6 s covers
    // the phases, which take 0.5 s.
    Get("Back")->runAction(
        act::sequence({act::delay(m_shown ? 0.6f : 0.3f), act::call([this] { SetEffectPlaying(false); })}));
}

// Some layouts have more ornaments than others.
void PvpMainFrame::_grow(const char* path, float wait, float seconds, Point from, std::optional<Point> anchor) {
    D_Control* control = GetControl(path);
    if (!control) return;
    if (anchor) control->setAnchor(*anchor);
    // A control still growing from an earlier entrance would otherwise have two actions setting
    // its scale.
    control->stopAllActions();
    control->setScaleX(from.x);
    control->setScaleY(from.y);
    control->runAction(act::sequence({act::delay(wait), act::scaleTo(seconds, 1)}));
}

void PvpMainFrame::_drop(const char* path) {
    D_Control* control = Get(path);
    // The button starts its own height away from its place, waits 0.3 s and arrives after 0.5 s.
    const Point home = _homeOf(control);
    control->stopAllActions();
    control->setPosition(home + Point(0, float(control->_height())));
    control->runAction(act::sequence({act::delay(0.3f), act::moveTo(0.2f, home)}));
}

Point PvpMainFrame::_homeOf(const D_Control* control) {
    // The first place noted for a control wins. If an entrance is cut short with a control
    // halfway, the next one still leads it to where the layout had it, until _setText clears the
    // notes.
    return m_homes.try_emplace(control, control->getPosition()).first->second;
}

// The wheel grows, and the phases at its sides come out from behind the front one.
void PvpMainFrame::_playPhases() {
    D_Control* host = Get("SeasonCanvas");
    host->stopAllActions();
    host->setScale(0);
    host->runAction(act::sequence({act::scaleTo(0.3f, 1.05f), act::scaleTo(0.1f, 1)}));
    m_wheel->RelocateContainer(false);
    const D_Control* front = m_wheel->GetTopChild();
    for (D_Canvas* item : m_phases) {
        // Read from the item itself, after the wheel has arranged its items. _homeOf would be
        // wrong here, as an item's place changes with each turn.
        const Point home = item->getPosition();
        item->stopAllActions();
        // All items start at the front one's position across the screen; without a front item they
        // stay where they are.
        item->setPositionX(front ? front->getPositionX() : home.x);
        item->runAction(act::sequence({act::delay(0.3f), act::moveTo(0.2f, home)}));
    }
}

// The parts of a session's card come together.
void PvpMainFrame::_playSession(D_Canvas& cell) {
    // The timetable of a card. Values left out mean no movement, full size and no offset. Item.a3
    // waits 0.2 s, then needs 0.3 s to fade in, grow from no height and come from 50 away;
    // Item.Btn has an empty scale and so grows from nothing.
    static const struct {
        const char* path;
        float wait, fading, moving = 0;  // seconds
        Point scale{1, 1}, from{};
    } Parts[] = {{"Item.a1", 0, 0.3f},
                 {"Item.a2", 0, 0.3f},
                 {"Item.a3", 0.2f, 0.3f, 0.3f, {1, 0}, {0, 50}},
                 {"Item.B.b_1", 0.3f, 0.3f, 0.9f, {1, 0.5f}},
                 {"Item.B.c_1", 0.3f, 0.3f, 0.3f, {2, 2}},
                 {"Item.B.d_1", 0.4f, 0.1f, 0.1f, {1.5f, 1.5f}, {100, 100}},
                 {"Item.B.d_2", 0.4f, 0.1f, 0.1f, {1.5f, 1.5f}, {-100, 100}},
                 {"Item.L", 0.4f, 0},
                 {"Item.Btn", 0.5f, 0, 0.1f, {}},
                 {"Item.B.L_1", 0.7f, 0},
                 {"Item.B.L_2", 0.7f, 0},
                 {"Check", 0.7f, 0.3f},
                 {"Check.Label", 0.8f, 0}};
    for (const auto& part : Parts) {
        D_Control* control = cell.GetControl(part.path);
        if (!control) continue;
        const Point home = _homeOf(control);
        control->stopAllActions();
        // Lets the children fade together with their parent instead of standing there alone.
        control->setCascadeOpacity(true);
        // Hidden at once rather than after the delay, or each part would be seen in its place
        // before its turn comes.
        control->setOpacity(0);
        control->setScaleX(part.scale.x);
        control->setScaleY(part.scale.y);
        control->setPosition(home + part.from);
        // Fading and moving start together but may last differently: Item.B.b_1 is fully visible
        // after 0.6 s and reaches its size after 1.2 s.
        control->runAction(act::sequence(
            {act::delay(part.wait),
             act::together({act::fadeIn(part.fading), act::scaleTo(part.moving, 1), act::moveTo(part.moving, home)})}));
    }
}
