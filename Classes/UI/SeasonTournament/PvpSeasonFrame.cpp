/*
 * Draws a knockout bracket of sixteen as two halves that meet in the middle. Show fixes session,
 * division and group; _request sets the titles, empties the tree and asks the server. Reflash
 * takes the answer, copies it to m_info, fills the outer cells and then adds the winner of each
 * decided match. Clicks look up players and matches in m_info at that moment. When the
 * tournament's stage is no longer the one noted at the last request, _follow asks again.
 */
#include "Classes/UI/SeasonTournament/PvpSeasonFrame.h"

#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/SeasonTournament/PvpHeroTeamFrame.h"
#include "Classes/UI/SeasonTournament/PvpMainFrame.h"
#include "Classes/UI/SeasonTournament/PvpReportViewFrame.h"
#include "Classes/UI/SeasonTournament/PvpRomViewFrame.h"
#include "Classes/UI/SeasonTournament/PvpTeamViewFrame.h"
#include "Classes/UI/SeasonTournament/SeasonScreen.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_UI.h"

constexpr u8 Groups = 16;
// Half is the number of players on one side of the tree. Matches count from 0: 0 to 7 are the
// first round, 8 to 11 the second, 12 and 13 the semi-finals, 14 the final.
constexpr size_t Half = 8, Final = 14;

static const MSG_RESP_PVP_SEASON_INFO& info() { return Player_Season::m_pThis->GetInfo(); }

// The controls of a match, in one half of the bracket: the winner's cell, and the line that leads to it.
struct Seat {
    // cell and line are formats: cell takes cellNumber, line takes a number worked out from the
    // winner's position.
    const char *half, *cell, *line;
    // playersToLine is how many neighbouring positions share one line: 1, 2 or 4, doubling with
    // each round.
    int cellNumber, playersToLine;
    int button;  // number of the report's button
};
// Match 9, for example, is in the left half, with cell c2, lines c.b%d for two players each, and
// button 6. The final has no seat of its own: 14 would fall through to the last line, so callers
// treat it apart.
static Seat seatOf(size_t match) {
    if (match < 8) return {match < 4 ? "L" : "R", "b%d", "c.a%d", int(match % 4) + 1, 1, int(match % 4) + 1};
    if (match < 12) return {match < 10 ? "L" : "R", "c%d", "c.b%d", int(match % 2) + 1, 2, int(match % 2) + 5};
    return {match == 12 ? "L" : "R", "d", "c.c%d", 1, 4, 7};
}
static std::string reportOf(size_t match) {
    const Seat seat = seatOf(match);
    return match == Final ? "Main.Ct.b" : FormatText("#%s.b.%d", {seat.half, seat.button});
}

void PvpSeasonFrame::_initUI() {
    D_UI::FixedScreenFull(GetControl("Bkg"));
    Click("Back", &PvpSeasonFrame::_back);
    // The step needs no range check here, because _request hides Btn_1 at group 1, Btn_2 at group
    // 16 and both in the finals.
    for (const auto& [button, step] : {std::pair("Btn_1", -1), {"Btn_2", 1}})
        Click(button, [this, step] {
            m_group = u8(m_group + step);
            _request();
        });
    Click("Btn_3", &PvpSeasonFrame::_editTeams);
    for (size_t match = 0; match <= Final; ++match) Click(reportOf(match), [this, match] { _showReport(match); });
}

void PvpSeasonFrame::_setText() { TextId("Btn_3.Label", 174037); }

void PvpSeasonFrame::_initData() { Get<D_ScrollViewEx>("#S")->ReflashView(); }

void PvpSeasonFrame::Show(u8 group) {
    // Division and session are read from the main frame just once, so the arrows and later reloads
    // stay with them until the next Show.
    m_division = u8(PvpMainFrame::m_pThis->GetDivision());
    m_session = u8(PvpMainFrame::m_pThis->GetShownSession());
    m_group = group;
    // The frame must be open before the request goes out, since Reflash drops answers while it
    // isn't shown.
    Show();
    // An answer may have been lost with the connection, so the bracket is loaded from the start.
    Listen(SessionResumed, &PvpSeasonFrame::_request);
    Listen(SeasonChanged, &PvpSeasonFrame::_follow);
    _request();
    _showTime();
}

void PvpSeasonFrame::ShowFrame() {
    BaseFrame::ShowFrame();
    _showTime();
    _follow();
}

// Loads the bracket again when a round has ended meanwhile.
void PvpSeasonFrame::_follow() {
    if (IsShow() && m_stage != info().stage) _ask();
}

void PvpSeasonFrame::_ask() {
    // Noted with the request, not with the answer, so _follow doesn't ask twice for the same stage
    // while the answer is under way. The old bracket stays on screen until then, as nothing is
    // cleared here.
    m_stage = info().stage;
    RequestPvpGroupInfo(m_group ? PvpGroup_Group : PvpGroup_Finals, m_session, m_division, m_group, 0);
}

void PvpSeasonFrame::_showTime() {
    constexpr int Champion = 382;
    SeasonScreen::ShowTime(*this);
    _playUIEffect(Champion, "Main.Ct.Img");
}

void PvpSeasonFrame::_request() {
    constexpr int GroupTitle = 174005, FinalTitle = 174007, GroupNumber = 174081, DivisionNumber = 174082;
    TextId("Name.Label", m_group ? GroupTitle : FinalTitle);
    TextId("Main.Ct.Label", m_group ? GroupNumber : DivisionNumber, int(m_group ? m_group : m_division));
    Image("Bkg", m_group ? "ui/res/pvp/bg2.jpg" : "ui/res/pvp/bg3.jpg");
    Image("Main.Ct.Bkg", m_group ? "ui/res/pvp/d1.png" : "ui/res/pvp/d2.png");
    // Btn_3 depends on the player's own standing: in a group view he must have a group, in the
    // finals view he must be a finalist.
    Visible({{"Btn_1", m_group > 1},
             {"Btn_2", m_group && m_group < Groups},
             {"Btn_3", m_group ? info().group : info().isFinalist}});
    _clear();
    Get<D_ScrollViewEx>("#S")->ReflashView();  // scrolls to the top
    _ask();
}

// Nobody: an empty disc without a frame.
static void showHead(D_Canvas& cell, const MsgPVPPlayer* player) {
    auto* head = cell.Get<D_AvatarCanvas>("Img");
    head->Visible({{"Image", true}, {"ImageFrame", player}});
    if (player) return head->SetAvatar(player->head);
    // The cell may have shown a player before, so his effects go as well as his picture.
    head->ResetEffectTags({});
    head->Image("Image", "ui/res/pvp/b_c.png");
}

void PvpSeasonFrame::_clear() {
    // The data goes with the picture: until the next answer _find returns null, so a click can't
    // open a player or report of the old bracket.
    m_info = {};
    for (const char* half : {"#L", "#R"}) {
        auto* tree = Get<D_Canvas>(half);
        for (D_Control* line : tree->Get<D_Canvas>("c")->GetControls()) line->setVisible(false);
        for (const auto& [cells, count] : {std::pair("a%d", 8), {"b%d", 4}, {"c%d", 2}, {"d", 1}})
            for (int n = 1; n <= count; ++n) _bindPlayer(*tree->Get<D_Canvas>(FormatText(cells, {n})), nullptr);
    }
    for (size_t match = 0; match <= Final; ++match) Visible(reportOf(match), false);
    showHead(*Get<D_Canvas>("Main.Ct"), nullptr);
    Visible({{"Main.Ct.a", false}, {"Main.Ct.Name", false}});
}

// Returns null for position 0, which means that a side or winner isn't known yet, and for a
// position that isn't in the list. The pointer leads into m_info, so it holds only until the next
// _clear or answer.
const MsgPVPPlayer* PvpSeasonFrame::_find(int position) const {
    const auto found =
        std::ranges::find_if(m_info.players, [=](const MsgPVPPlayer& one) { return one.position == position; });
    return position && found != m_info.players.end() ? &*found : nullptr;
}

void PvpSeasonFrame::Reflash(const MSG_RESP_PVP_GROUP_INFO& answer) {
    // An answer may be for a bracket the player has already left with the arrows, so it must match
    // what was asked for last. A group view takes any kind except the finals, the finals view any
    // kind except a group.
    const bool isShown =
        answer.session == m_session && answer.division == m_division &&
        (m_group ? answer.kind != PvpGroup_Finals && answer.group == m_group : answer.kind != PvpGroup_Group);
    if (!IsShow() || !isShown) return;
    // Must come before the copy, because it empties m_info too.
    _clear();
    m_info = answer;
    Visible({{"#L.b", true}, {"#L.c", true}, {"#R.b", true}, {"#R.c", true}});
    // Index 9 goes to #R.a2. _showWinner works from the player's position instead, so the lines
    // meet the right cells only if the list is ordered by position, starting at 1.
    for (size_t i = 0; i < m_info.players.size(); ++i)
        _bindPlayer(*Get<D_Canvas>(FormatText("#%s.a%d", {i < Half ? "L" : "R", int(i % Half) + 1})),
                    &m_info.players[i]);
    for (size_t match = 0; match <= Final; ++match)
        if (m_info.matches[match].winner) _showWinner(match);
}

void PvpSeasonFrame::_showWinner(size_t match) {
    const MsgPVPPlayer* winner = _find(m_info.matches[match].winner);
    if (!winner) return;
    Visible(reportOf(match));
    // The final's winner goes to the disc in the middle, which has its own name label and no line
    // leading to it.
    if (match == Final) {
        showHead(*Get<D_Canvas>("Main.Ct"), winner);
        Text("Main.Ct.Name", winner->Name());
        return Visible({{"Main.Ct.a", true}, {"Main.Ct.Name", true}});
    }
    const Seat seat = seatOf(match);
    auto* tree = Get<D_Canvas>(FormatText("#%s", {seat.half}));
    _bindPlayer(*tree->Get<D_Canvas>(FormatText(seat.cell, {seat.cellNumber})), winner);
    // The line starts where the winner came from. If position 7 wins match 9, (7 - 1) % 8 / 2 + 1
    // = 4, so c.b4 appears.
    tree->Visible(FormatText(seat.line, {int(winner->position - 1) % int(Half) / seat.playersToLine + 1}));
}

// While bets are taken, the finalists' heads are hidden, except the player's own.
void PvpSeasonFrame::_bindPlayer(D_Canvas& cell, const MsgPVPPlayer* player) {
    // Only the head gives way to the empty disc; the name and the click stay.
    const bool isHidden = player && !m_group && info().stage >= 150 && info().stage <= PvpStage_Bets &&
                          player->kind != MsgPVPPlayer::User;
    showHead(cell, isHidden ? nullptr : player);
    cell.Visible({{"a", player}, {"Label", player}});
    // An empty cell keeps the click handler of its last player, so touch has to be switched off.
    cell.SetTouchEnable(player);
    if (!player) return;
    cell.Text("Label", player->Name());
    cell.Get<D_Label>("Label")->SetBmpFont(player->isKnown ? "" : "font_2.fnt");
    // Keeps the position rather than the pointer, which would dangle once m_info is replaced.
    cell.OnClick([this, position = int(player->position)](D_Control*) { _showTeam(position); });
}

void PvpSeasonFrame::_showTeam(int position) {
    const MsgPVPPlayer* player = _find(position);
    if (!player) return;
    MSG_REQUEST_PVP_PLAYER_LINE_UP request{};
    request.session = m_session;
    if (player->kind == MsgPVPPlayer::User) {
        request.user = GetUserId();
    } else {
        // Others are asked for by their place in the bracket, with Finals standing in for group 0.
        // A robot also sends its position negated as the user, such as -5 for position 5; the rest
        // send 0.
        request.isPlace = 1;
        request.division = m_division;
        request.group = m_group ? m_group : request.Finals;
        request.position = u8(position);
        request.user = player->kind == MsgPVPPlayer::Robot ? -position : 0;
    }
    PvpTeamViewFrame::m_pThis->Show(request, player);
}

void PvpSeasonFrame::_showReport(size_t index) {
    const MsgPVPReport& match = m_info.matches[index];
    const MsgPVPPlayer *first = _find(match.sideA), *second = _find(match.sideB);
    // Both sides must be known, since the report form takes them by reference.
    if (first && second) PvpReportViewFrame::m_pThis->Show(*first, *second, match);
}

void PvpSeasonFrame::_back() {
    const bool isGroup = m_group;
    Close(false);
    // From a group the way back leads to the list of groups, whose choice opens this frame again.
    // From the finals it only closes.
    if (isGroup) PvpRomViewFrame::m_pThis->Show([this](int group) { Show(u8(group)); });
}

void PvpSeasonFrame::_editTeams() {
    constexpr int NotNow = 174042;
    // Teams can be changed only in the stage that belongs to the view: PvpStage_Groups for a
    // group, PvpStage_Finals for the finals.
    if (!Refuse(info().stage != (m_group ? PvpStage_Groups : PvpStage_Finals), NotNow))
        PvpHeroTeamFrame::m_pThis->Show(int(info().session));
}
