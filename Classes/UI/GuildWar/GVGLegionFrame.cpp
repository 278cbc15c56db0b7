/*
 * Lets a city lord pick entrusted line-ups and send them to one plot. Show() stores the target and
 * the lord's city, and _plan() turns the route between them into the water and strength each hero
 * needs. Pages of line-ups arrive through RespGVGLotDefendInfo(), _tick() collects the choice in
 * m_chosen, and _send() makes the request from it. The plan has to exist before rows are painted,
 * as each row is judged against it.
 */
#include "Classes/UI/GuildWar/GVGLegionFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/GuildWar/GVGLineHeroes.h"

// _problemOf() returns TooWeak as its result, so it must stay non-zero: 0 means that the line-up
// can march.
constexpr int PageSize = 6, TooWeak = 133105;

static GVGPlayer* world() { return GetGVGPlayer(); }

void GVGLegionFrame::Show(i32 target) {
    m_target = target;
    m_city = world()->GetCityLordLotId(GetUserId());
    if (m_city) Show(true);
}

void GVGLegionFrame::_initUI() {
    constexpr int FewerThanMost = 143020;
    constexpr auto DontAskAgain = E_AlertSimpleType(14);
    Click("#ButtonOK", [this] {
        // A full choice is sent at once. With fewer, such as 3 of 5, the order waits for the
        // player's consent.
        if (m_chosen.size() >= StaticDB::GetCorpsWarInfo().LegionTeam) return _send(false);
        AlertSimpleFrame::m_pThis->WillUseIgnorCheckBox(DontAskAgain, true);
        AlertSimpleFrame::m_pThis->Show(Phrase::Notice, FewerThanMost, [this] { _send(false); });
    });
    Click("#ButtonOneKey", [this] { _send(true); });
    m_lines.Bind(this, "CanvasMain.ListBox", &GVGLegionFrame::_fill);
    m_lines.OnAddIn([this](int page) { RequsetGVGLotTrustInfo(m_city, page); }, PageSize);
}

// The rows are emptied before page 0 is requested, since an empty list is how the first answer is
// recognised later.
void GVGLegionFrame::_initData() {
    m_chosen.clear();
    m_lines.BindItemDatas(std::vector<MsgGVGLotDefendLine>{});
    Visible("#CanvasEmpty", false);
    _plan();
    _refreshButtons();
    RequsetGVGLotTrustInfo(m_city, 0);
}

void GVGLegionFrame::_plan() {
    StaticDB_GVG* tables = Player_GVG::m_pThis->GetDB(GVG_Present);
    const std::vector<i32> route = world()->GetShortestRoute(m_city, m_target);
    int seconds = 0;
    m_strength = 0;
    // Sums up each step between neighbours: a route of 3, 7, 9 has the steps 3-7 and 7-9. Writing
    // i + 1 on the left keeps an empty route from wrapping size() - 1 round.
    for (size_t i = 0; i + 1 < route.size(); ++i) {
        seconds += tables->GetMoveTime(route[i], route[i + 1], true);
        m_strength += tables->GetMoveStrength(route[i], route[i + 1]);
    }
    m_water = tables->GetMoveNeedWell(seconds, 1);
}

// Some of the chosen line-ups may have left, or can't march any more.
void GVGLegionFrame::RespGVGLotDefendInfo(const MSG_RESP_GVG_LOT_DEFEND_INFO& page) {
    if (!IsShow()) return;
    std::vector<MsgGVGLotDefendLine> lines;
    for (MsgGVGLotDefendLine line : page.lines()) lines.push_back(line);
    Visible({{"#CanvasEmpty", !page.total}, {"CanvasMain.ListBox", page.total}});
    // Has to be read before the rows are bound, because binding changes the count.
    const bool isFirst = !m_lines.Count() && !page.page;
    m_lines.BindItemDatasOnAddIn(lines, page.page, page.total);
    // Fetches the second page at once if the first doesn't hold everything, for example 6 line-ups
    // of 14.
    if (isFirst && lines.size() < page.total) RequsetGVGLotTrustInfo(m_city, 1);
    std::erase_if(m_chosen, [this](const Line& chosen) {
        return std::ranges::none_of(m_lines.GetItems(), [&](const auto& line) {
            return Line(line.user, line.team) == chosen && !_problemOf(line);
        });
    });
    _refreshButtons();
}

// ---- a line-up

int GVGLegionFrame::_problemOf(const MsgGVGLotDefendLine& line) const {
    if (line.water < m_water * line.count) return Phrase::TooLittle;
    // The test for more than 0 matters when the way takes no strength. An empty line-up passes
    // all_of, so the count is tested below.
    const bool isStrong = std::ranges::all_of(
        HeroesOf(line), [this](const auto& hero) { return hero.strength >= m_strength && hero.strength > 0; });
    return line.count && isStrong ? 0 : TooWeak;
}

void GVGLegionFrame::_fill(D_Canvas& cell, const MsgGVGLotDefendLine& line) {
    const int problem = _problemOf(line);
    cell.Get<D_AvatarCanvas>("AvatarCanvas")->SetAvatar(line.head);
    cell.Get<D_AvatarCanvas>("AvatarCanvas")->SetTouchUserId(line.user);
    cell.Text("LabelName", PlainText(TextOf(line.name)));
    // If 90 is needed and 120 is there, one label reads "90/120". With 80 there, "90" gets a label
    // of its own, followed by "/80".
    const int cost = m_water * line.count;
    const bool isEnough = line.water >= cost;
    cell.Visible("CanvasNum.LabelNum", !isEnough);
    cell.Text("CanvasNum.LabelNum", "%d", cost);
    cell.Text("CanvasNum.Label", isEnough ? FormatText("%d/%d", {cost, line.water}) : FormatText("/%d", {line.water}));
    Tool_forceDoLayout(cell.Get<D_Canvas>("CanvasNum"), 0, {.fromFarEnd = IsArial(), .reverse = true});
    ShowLineHeroes(*cell.Get<D_Canvas>("CanvasHeroes"), line, m_strength);
    cell.Grey("CheckBox", problem);
    _setCheckBoxSelected(cell.GetControl("CheckBox"), m_chosen.contains({line.user, line.team}));
    cell.Click("CheckBox", [this, line](D_Control* box) { _tick(box, line); });
}

// The owner of a line-up pays for all of his line-ups that march.
bool GVGLegionFrame::_canPay(const MsgGVGLotDefendLine& line) const {
    // If a hero needs 30 water, 3 heroes here and 2 in another chosen line-up cost 150. An owner
    // with 120 is refused, though either line-up alone could go.
    int cost = m_water * line.count;
    for (const MsgGVGLotDefendLine& other : m_lines.GetItems())
        if (other.user == line.user && other.team != line.team && m_chosen.contains({other.user, other.team}))
            cost += m_water * other.count;
    return cost <= line.water;
}

void GVGLegionFrame::_tick(D_Control* box, const MsgGVGLotDefendLine& line) {
    constexpr int Enough = 143023, SharesWater = 143028;
    const Line key{line.user, line.team};
    // Removing a tick needs no checks; the limits below apply to adding one. Testing the size
    // before the insert keeps the choice within LegionTeam.
    if (!m_chosen.erase(key)) {
        const int problem = _problemOf(line);
        if (Refuse(problem, problem) || Refuse(m_chosen.size() >= StaticDB::GetCorpsWarInfo().LegionTeam, Enough) ||
            Refuse(!_canPay(line), SharesWater))
            return;
        m_chosen.insert(key);
    }
    _setCheckBoxSelected(box, m_chosen.contains(key));
    _refreshButtons();
}

// ---- marching

void GVGLegionFrame::_refreshButtons() {
    constexpr int Chosen = 143009;
    TextId("CanvasMain.LabelTitle", Chosen, int(m_chosen.size()), int(StaticDB::GetCorpsWarInfo().LegionTeam));
    Enable("#ButtonOK", !m_chosen.empty());
    Enable("#ButtonOneKey", m_lines.Count());
}

// When all is true the list stays empty and the flag alone carries the order.
void GVGLegionFrame::_send(bool all) {
    const GVGLot* target = world()->GetLot(m_target);
    if (!target) return;
    std::vector<MsgGVGLotDefendLine> lines;
    for (const MsgGVGLotDefendLine& line : m_lines.GetItems())
        if (!all && m_chosen.contains({line.user, line.team})) lines.push_back(line);
    const bool isOurs =
        target->IsSelfFlot(false) || (target->IsCityType(City_Kingdom, City_Gate2) && target->IsFriendFlot(false));
    RequestGVGOperateLine(isOurs ? GVGOrder_Hold : GVGOrder_Attack, m_target, all, lines);
    Close(true);
}
