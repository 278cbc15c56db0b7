/*
 * Shows one of three panels about the guild war: rewards by rank, ways to earn points, or enrolled
 * members. Show stores what is asked for and _initData prepares the matching panel; rewards and
 * points come straight from the tables, while the members are requested first and drawn when
 * Refresh is called. Help and claims go to shared alert windows instead of this one.
 */
#include "Classes/UI/GuildWar/GVGInfoPopFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "uitoolkit/D_Frame.h"

#define REWARDS "AllRewardInfo."
#define POINTS "IntegralCanvas."
#define ENROLLED "RegistrationInfo."

static Player_GVG* war() { return Player_GVG::m_pThis; }

// Help leaves before the fields are set, so a panel that is already open keeps its own type. A
// claim needs m_kind and so comes after them, but it returns before this window opens.
void GVGInfoPopFrame::Show(E_GVGInfoPopFrameType type, E_GVGInfoPopKindType kind, E_GVGWorld world) {
    constexpr int Imperial = 133223, Union = 133222;
    if (type == GVGInfo_Help) {
        if (kind == GVGRanking_Union) AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, Union);
        if (kind == GVGRanking_Imperial) AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, Imperial);
        return;
    }
    m_type = type;
    m_kind = kind;
    m_world = world;
    if (type == GVGInfo_Claim) return _claim();
    Show();
}

void GVGInfoPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // takes touches before the screen below
    Click("ImgBkg", [this] { Close(false); });
    for (const char* close : {REWARDS "CloseImg", POINTS "CloseImg", ENROLLED "CloseImg"})
        Click(close, [this] { Close(false); });
    HideLeftovers({"HelpCanvas", "ShelfRewardCanvas"});
    m_brackets.Bind(this, REWARDS "ListBoxItem", &GVGInfoPopFrame::_fillBracket);
    m_points.Bind(this, POINTS "ListBoxItem",
                  [](GVGInfoPopFrame* self, D_Canvas& cell, const T_GVG_Integral* row, int index) {
                      self->_fillPoints(cell, *row, index);
                  });
}

void GVGInfoPopFrame::_initData() {
    constexpr int Enrolled = 133224;
    Visible({{"AllRewardInfo", m_type == GVGInfo_Rewards},
             {"IntegralCanvas", m_type == GVGInfo_Points},
             {"RegistrationInfo", m_type == GVGInfo_Enrolled},
             {ENROLLED "ListBoxItem", false}});
    if (m_type == GVGInfo_Enrolled) {
        TextId(ENROLLED "TitleLabel", Enrolled);
        return RequestGVGRegistrationInformation(u8(m_world));
    }
    m_type == GVGInfo_Rewards ? _showRewards() : _showPoints();
}

// An answer that comes late is ignored if the window was closed or now shows another panel.
void GVGInfoPopFrame::Refresh() {
    if (IsShow() && m_type == GVGInfo_Enrolled) _showMembers();
}

// ---- rewards of a ranking's places

constexpr struct {
    // Rankings is indexed by the kind, so its rows must keep the enum's order. Row 0 is a blank,
    // as the rankings count from 1.
    int title, about;
} Rankings[] = {{0, 0}, {133202, 133203}, {133206, 133207}, {133208, 133209}, {133308, 133309}};

// The last rewarded place of a ranking. -1 stands for no limit, and _showRewards treats 0 the same
// way.
int GVGInfoPopFrame::_limit() const {
    StaticDB_GVG* tables = war()->GetDB(m_world);
    return m_kind == GVGRanking_Players    ? war()->GetSeason(m_world).rankLimit
           : m_kind == GVGRanking_Union    ? tables->GetRankLimitLabour()
           : m_kind == GVGRanking_Imperial ? tables->GetRankLimitImperial()
                                           : -1;
}

static const std::vector<T_GVG_Huge_World_Rewards>& rewardsOf(int world, i32 level, int kind) {
    static const std::vector<T_GVG_Huge_World_Rewards> nothing;
    // Kinds above GVGRanking_Imperial share its table.
    const int table = std::min<int>(kind, GVGRanking_Imperial);
    const auto* rewards = war()->GetDB(world)->GetGVGGift(level, table);
    return rewards ? *rewards : nothing;
}

void GVGInfoPopFrame::_showRewards() {
    const int limit = _limit();
    TextId(REWARDS "TitleLabel", Rankings[m_kind].title);
    TextId(REWARDS "DetailLabel", Rankings[m_kind].about, limit);
    const auto& all = rewardsOf(m_world, war()->GetSeason(m_world).rewardLevel, m_kind);
    Visible(REWARDS "ListBoxItem", !all.empty());
    std::vector<Bracket> brackets;
    for (size_t i = 0; i < all.size(); ++i) {
        if (limit > 0 && all[i].Rank > limit) break;
        // A row names only its first place, so its last is one before the next row's; the rows
        // must therefore rise by Rank. With ranks 1, 2, 4 and 11 and a limit of 8, the brackets
        // are 1 to 1, 2 to 3 and 4 to 8, and the row of 11 ends the loop. Without a limit the
        // final row covers just its own place.
        const int last = i + 1 < all.size() ? all[i + 1].Rank - 1 : std::max(limit, all[i].Rank);
        brackets.push_back({all[i].Rank, limit > 0 ? std::min(last, limit) : last, all[i].TaskReward});
    }
    m_brackets.BindItemDatas(brackets);
}

void GVGInfoPopFrame::_fillBracket(D_Canvas& cell, const Bracket& bracket, int index) {
    constexpr int Places = 133205, Winners = 133307;
    constexpr size_t Most = 6;
    cell.Image("TitleBkgCanvs_L", "ui/res/frame/sash_%d.png", std::min(index + 1, 4));
    if (m_kind == GVGRanking_Camps)
        cell.TextId("TitleLabel", Winners);
    else if (bracket.last <= bracket.first)
        cell.TextId("TitleLabel", Phrase::Rank, bracket.first);
    else
        cell.TextId("TitleLabel", Places, bracket.first, bracket.last);
    const bool isFull = bracket.rewards.size() >= Most;
    cell.Rewards("CanvasItems", FirstOf(bracket.rewards, Most), {.gap = isFull ? 35.f : 55.f, .centred = true});
}

// After both wars, the alliances' record tells the player's rank.
void GVGInfoPopFrame::_claim() {
    constexpr u8 Requests[] = {GVGReward_Personal, GVGReward_Union, GVGReward_Imperial};
    if (m_kind < GVGRanking_Players || m_kind > GVGRanking_Imperial) return;
    const GVGSeason& season = war()->GetSeason(GVG_Alliances);
    const int place = season.ranks[size_t(m_kind) - 1];
    std::vector<TypeResInfoBig> rewards;
    // Each row that starts at or before the place replaces the one found earlier, so the last
    // match wins: with ranks 1, 2 and 4 and place 3, the row of 2 counts. A place before the first
    // row leaves the rewards empty.
    for (const auto& bracket : rewardsOf(GVG_Present, season.rewardLevel, m_kind))
        if (bracket.Rank <= place) rewards = bracket.TaskReward;
    // The rewards are captured by value, because the button is pressed after this function has
    // ended. Room for them is checked at that moment, and if it is lacking no request is sent.
    AlertSimpleItemFrame::m_pThis->Show(Rankings[m_kind].title, "", [rewards, request = Requests[m_kind - 1]] {
        if (!IsPlayerRewardTypeResAndItemFull(rewards)) RequestGVGReward(request);
    });
    AlertSimpleItemFrame::m_pThis->SetItems(rewards);
    AlertSimpleItemFrame::m_pThis->SetButtonOKTextId(Phrase::Claim);
}

// ---- how points are earned

void GVGInfoPopFrame::_showPoints() {
    constexpr int Players = 133216, Union = 133222;
    const bool isOwn = m_kind == GVGRanking_Players;
    StaticDB_GVG* tables = war()->GetDB(m_world);
    TextId(POINTS "DetailLabel", isOwn ? Players : Union);
    std::vector<const T_GVG_Integral*> rows;
    for (const T_GVG_Integral& row : isOwn ? tables->GetIntegralShelfInfos() : tables->GetIntegralUnionInfos())
        rows.push_back(&row);
    m_points.BindItemDatas(rows);
}

void GVGInfoPopFrame::_fillPoints(D_Canvas& cell, const T_GVG_Integral& row, int index) {
    cell.TextId("TitleLabel", row.TextId, row.LandLv);
    cell.Text("IntegralLabel", "%d", row.PointNum);
    cell.Visible("ImageBg", index % 2 == 0);
}

// ---- members who take part

// Leaders and deputies who are too weak stand among those who can't take part.
static int groupOf(const GVGApplyMember& member) {
    if (member.qualifies != 1) return -1;
    return member.post == Post_Leader || member.post == Post_Deputy ? int(member.post) : 0;
}

// Among those who don't qualify, the leaders stand first.
static std::vector<GVGApplyMember> membersOf(int group) {
    std::vector<GVGApplyMember> members;
    bool hasLeader = false;
    for (const GVGApplyMember& each : GetGVGPlayer()->GetApplyMembers()) {
        hasLeader |= groupOf(each) == Post_Leader;
        if (groupOf(each) != group) continue;
        const bool isFirst = group < 0 && (each.post == Post_Leader || each.post == Post_Deputy);
        const bool isSecond = isFirst && each.post == Post_Deputy && !hasLeader && !members.empty();
        members.insert(isFirst ? members.begin() + isSecond : members.end(), each);
    }
    return members;
}

// A line with two members, a copy of the layout's.
static D_Canvas& lineOf(D_Canvas& row, int number) {
    const std::string name = std::to_string(number);
    if (!row.GetControl(name)) row.Append(row.Get<D_Canvas>("MemberNameCanvas")->Clone(), name);
    row.Visible(name);
    return *row.Get<D_Canvas>(name);
}

// All members stand in a single row of the list, from its lower edge up.
void GVGInfoPopFrame::_showMembers() {
    constexpr struct {
        const char* heading;
        int text, group;
    } Groups[] = {{"BattlUnEnoughCanvas", 133234, -1},
                  {"MemberCanvas", 36102, 0},
                  {"DeputyLeaderCanvas", 36173, Post_Deputy},
                  {"AllianceLeaderCanvas", 36099, Post_Leader}};
    auto* list = Get<D_ListBox>(ENROLLED "ListBoxItem");
    list->setVisible(true);
    if (!list->Count()) list->Build(1);
    list->CallOnFrame();
    D_Canvas* row = list->Data(0);
    if (!row) return;
    // An earlier call may have left more lines or other headings; only those used now are shown
    // again.
    for (D_Control* control : row->GetControls()) control->setVisible(false);
    float height = 0;
    int lines = 0;
    const auto put = [&](D_Canvas& canvas) {
        canvas.setPositionY(height);
        height += float(canvas._height());
    };
    for (const auto& [heading, text, group] : Groups) {
        const std::vector<GVGApplyMember> members = membersOf(group);
        if (members.empty()) continue;
        // Walks the pairs backwards, as the row grows upwards and the first members belong right
        // under the heading. Five members start at first = 6 with indexes 4 and 5, then come 2 and
        // 3, then 0 and 1; index 5 is past the end, so its place is hidden. An empty group must
        // not get here, or size() - 1 would wrap round.
        for (size_t first = (members.size() - 1) / 2 * 2 + 2; first >= 2; first -= 2) {
            D_Canvas& line = lineOf(*row, lines++);
            line.ForEach("Member%d", 1, 2, [&](D_Canvas& place, int n) {
                // At first = 2 and n = 1 the unsigned subtraction wraps, and the addition brings
                // the index back to 0.
                const size_t index = first - 3 + size_t(n);
                place.setVisible(index < members.size());
                if (index >= members.size()) return;
                place.Text("Name", PlainText(TextOf(members[index].name)));
                place.Visible("CheckCross", members[index].isCrossed == 1);
            });
            put(line);
        }
        row->Visible(heading);
        row->TextId(std::string(heading) + ".lab", text);
        put(*row->Get<D_Canvas>(heading));
    }
    const engine::Size size{float(row->_width()), height};
    row->setContentSize(size);
    list->SetViewSize(size);
}
