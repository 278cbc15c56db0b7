/*
 * Shows the best four players of each division for a chosen session and past season. _nextSession
 * picks the session and _chooseSeason the season; a season in m_known is shown at once, any other
 * is requested. The answer's parts gather in m_coming, move to m_known when complete, and reach
 * the screen through _showDivisions and _showBest. m_session and m_season name what the player
 * wants now, so a late answer for something else is stored but not shown.
 */
#include "Classes/UI/SeasonTournament/PvpHistoryFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/SeasonTournament/SeasonScreen.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

constexpr int Lasting = 1;  // the only session whose past seasons are all kept
constexpr int Nothing = 174098;

static void lightSeason(D_Canvas& cell, bool isChosen) {
    // The mark is optional, hence GetControl and the test; the picture and the label are expected
    // in each cell.
    constexpr TabPictures Look{"Image", "ui/res/button/btn_141_60.png", "ui/res/button/btn_141_60_1.png"};
    if (D_Control* mark = cell.GetControl("CanvasSelected")) mark->setVisible(isChosen);
    Look(&cell, isChosen);
    cell.Get<D_Label>("Label")->SetBmpFont(isChosen ? "pvpFnt.fnt" : "pvpFntGray.fnt");
}

static void lightDivision(D_Canvas& cell, bool isChosen) {
    constexpr TabNames Colours{{255, 248, 219}, {178, 166, 133}};
    if (D_Control* mark = cell.GetControl("CanvasSelected")) mark->setVisible(isChosen);
    Colours(cell, isChosen);
}

// Makes the handler of a list for a cell that is chosen, or not any more.
static auto light(void (*show)(D_Canvas& cell, bool isChosen), bool isChosen) {
    return [=](PvpHistoryFrame*, D_Canvas& cell, int) { show(cell, isChosen); };
}

// The divisions reach up to the title, and the four best stand in the middle beside them.
void PvpHistoryFrame::_fitColumns() {
    constexpr int Title = 92;
    auto *divisions = Get("CanvasPvpGroup"), *best = Get("#CanvasRank");
    const D_Canvas* all = GetRoot()->GetRoot();
    const int width = divisions->_width(), height = divisions->_height();
    // The height still free below the title. With a window of 640, the list at 20 with a height of
    // 500 and a title of 92, it grows by 28.
    const int grown = all->_height() - int(divisions->getPositionY()) - GetFixedPos(Title) - height;
    // Centres the four in what the divisions leave free. In a window of 960 with divisions of 200
    // and a block of 600 it stands at 280, with 80 on either side.
    best->setPositionX(float((all->_width() - width - best->_width()) / 2 + width));
    for (D_Control* part : {divisions, Get("#ListBoxPvpGroup")})
        part->setContentSize({float(part->_width()), float(height + grown)});
    if (D_Control* line = GetControl("CanvasPvpGroup.ImageLine"))
        line->setContentSize({float(line->_width()), float(line->_height() + grown)});
}

void PvpHistoryFrame::_initUI() {
    _fitColumns();
    Click("#ButtonClose", [this] { Close(false); });
    Click("#BtnSw", &PvpHistoryFrame::_nextSession);
    m_seasons.OnClick(this, &PvpHistoryFrame::_chooseSeason);
    m_seasons.OnHighlight(this, light(lightSeason, true), light(lightSeason, false));
    m_seasons.Bind(this, "#ListBoxPvpSeason", &PvpHistoryFrame::_fillSeason);
    m_seasons.GetListBox()->SetBounceable(false);
    m_divisions.OnHighlight(this, light(lightDivision, true), light(lightDivision, false));
    m_divisions.OnClick(this, &PvpHistoryFrame::_showBest);
    m_divisions.Bind(this, "#ListBoxPvpGroup", &PvpHistoryFrame::_fillDivision);
}

void PvpHistoryFrame::_setText() {
    constexpr int Titles[] = {174077, 174078, 174079, 174079};
    m_seasons.GetListBox()->GetTableView()->SetTableViewHFillOrder(Fill_FromRight);  // in all languages
    TextId("CanvasTop.LabelName", 174076);
    for (int i = 0; i < 4; ++i) TextId(FormatText("#CanvasRank.CanvasNo%d.Canvas.LabelTitle", {i + 1}), Titles[i]);
}

void PvpHistoryFrame::_initData() {
    _clear();
    // No session is chosen yet, and the search in _nextSession then falls back to the last row.
    m_session = 0;
    _nextSession();
}

// Goes from the last session to the first, and around. Sessions other than `Lasting` keep one season only, which
// changes.
void PvpHistoryFrame::_nextSession() {
    constexpr int OnlyLast = 174108;
    const std::vector<T_PvpKingSession>& all = StaticDB::GetPvpKing().sessions;
    if (all.empty()) return;
    const auto shown = std::ranges::find(all, m_session, [](const T_PvpKingSession& one) { return int(one.PlayID); });
    // With rows A, B, C the button leads from C to B to A and then to C again. A session that
    // isn't found counts like the first row.
    const T_PvpKingSession& next = shown == all.end() || shown == all.begin() ? all.back() : *(shown - 1);
    const MSG_RESP_PVP_SEASON_INFO& info = Player_Season::m_pThis->GetInfo();
    // The running season counts as past once it is settled: in season 5 this is 4 before that
    // stage and 5 from then on.
    const int past = info.season - (info.stage < PvpStage_Settled);
    m_session = next.PlayID;
    TextId("#BtnSw.L", next.PlayNameID);
    Visible({{"#ListBoxPvpSeason", m_session == Lasting}, {"#Tip", m_session != Lasting}});
    TextId("#Tip", OnlyLast, GetTextInfo(next.PlayNameID));
    std::vector<int> seasons = SeasonScreen::CountTo(past);
    // The newest season comes first, so that index 0 below selects it.
    std::ranges::reverse(seasons);
    if (m_session == Lasting) {
        // Without past seasons the old names are cleared and an empty list is bound, which also
        // removes the seasons shown before.
        Refuse(seasons.empty(), Nothing) ? _clear() : PlayClickSound();
        return m_seasons.BindAndSelect(std::move(seasons), 0);
    }
    // These sessions use season 1 as their key. The stored answer is dropped so that _chooseSeason
    // has to ask the server again.
    m_known.erase({1, m_session});
    _chooseSeason(1);
}

void PvpHistoryFrame::_fillSeason(D_Canvas& cell, int season) {
    cell.Text("Label", "s%d", season);
    lightSeason(cell, false);
}

void PvpHistoryFrame::_fillDivision(D_Canvas& cell, int division) {
    cell.Text("Label", "No.%d", division);
    lightDivision(cell, false);
}

// What was shown stays until the answer.
void PvpHistoryFrame::_chooseSeason(int season) {
    m_season = season;
    m_known.contains({season, m_session}) ? _showDivisions() : RequestPvpSeasonHonorInfo(season, m_session);
}

void PvpHistoryFrame::_clear() {
    m_divisions.BindItemDatas({});
    Get<D_Canvas>("#CanvasRank")->ForEach("CanvasNo%d", 1, 4, [](D_Canvas& place, int) {
        place.Get<D_AvatarCanvas>("Canvas.CanvasAvatar")->ResetEffectTags({});
        place.Visible("Canvas.CanvasAvatar", false);
        place.Text("Canvas.LabelName", "");
    });
}

// An answer may come in several messages, and is shown once it is complete.
void PvpHistoryFrame::Server_RespPvpSeasonHonorInfo(const MSG_RESP_PVP_SEASON_HONOR& answer) {
    if (!IsShow()) return;
    // An answer without divisions ends here, so each season in m_known has at least one.
    // _showDivisions relies on this when it takes an element by index.
    if (Refuse(answer.result == 1 || !answer.groups, Nothing)) return _clear();
    const Season season{int(answer.season), answer.session};
    // Drops the parts of an answer that never became complete.
    if (answer.isFirst) m_coming.clear();
    for (const MSG_RESP_PVP_SEASON_HONOR::Group group : answer.entries()) m_coming[group.number] = group.best;
    // Counts different divisions, as the map's key is the number: a division sent twice replaces
    // itself and doesn't complete the answer early.
    if (m_coming.size() < answer.groups) return;
    m_known[season] = std::exchange(m_coming, {});
    if (season == Season{m_season, m_session}) _showDivisions();
}

void PvpHistoryFrame::_showDivisions() {
    std::vector<int> divisions;
    for (const auto& [division, best] : m_known[{m_season, m_session}]) divisions.push_back(division);
    D_ListBox* list = m_divisions.GetListBox();
    // Nothing may be highlighted, which gives a negative index; the first division is taken then.
    const int chosen = std::max(m_divisions.GetHighlighted(), 0), top = list->GetTableView()->GetFirstInSight();
    // With as many divisions as before, the list stays as it is and just the players change. This
    // spares the player a jump in the scrolling.
    if (divisions.size() == m_divisions.GetItems().size()) return _showBest(divisions[size_t(chosen)]);
    PlayClickSound();
    // Going from 10 divisions to 6, index 4 stays chosen and the scroll position is restored,
    // while index 8 falls back to the first.
    const bool stays = size_t(chosen) < divisions.size();
    m_divisions.BindAndSelect(divisions, stays ? chosen : 0);
    if (stays) list->AdjustViewAtIndex(top);
}

void PvpHistoryFrame::_showBest(int division) {
    const auto season = m_known.find({m_season, m_session});
    if (season == m_known.end()) return;  // not yet
    const Honours best = season->second[division];
    Get<D_Canvas>("#CanvasRank")->ForEach("CanvasNo%d", 1, 4, [&](D_Canvas& place, int n) {
        const MSG_PVP_HONOR one = best[size_t(n) - 1];
        place.Visible("Canvas.CanvasAvatar");
        place.Get<D_AvatarCanvas>("Canvas.CanvasAvatar")->SetAvatar(one.head);
        place.Text("Canvas.LabelName", one.Name());
        _unfold(place);
    });
}

// The ground comes down from its upper edge, then the player stands on it.
void PvpHistoryFrame::_unfold(D_Canvas& place) {
    constexpr float Time = 0.25f;
    using namespace engine::act;
    D_Control *ground = place.Get("ImageBg"), *player = place.Get("Canvas");
    // The player may switch divisions faster than this runs. An old delayed show() would otherwise
    // reveal the player before the new ground is down.
    for (D_Control* part : {ground, player}) part->stopAllActions();
    // With the anchor at the upper edge, the growing height extends downwards.
    ground->setAnchor({0, 1});
    ground->setOpacity(0);
    ground->setScaleY(0);
    ground->runAction(together({fadeIn(Time), scaleTo(Time, 1)}));
    player->setVisible(false);
    player->runAction(sequence({delay(Time), show()}));
}
