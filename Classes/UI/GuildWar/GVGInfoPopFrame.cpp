#include "Classes/UI/GuildWar/GVGInfoPopFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/GuildWar/GVGRankFrame.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "uitoolkit/D_Frame.h"

#define MAIN "CanvasMain."

static Player_GVG* war() { return Player_GVG::m_pThis; }

void GVGInfoPopFrame::Show(E_GVGInfoPopFrameType type, E_GVGInfoPopKindType kind, E_GVGWorld world) {
    constexpr int Imperial = 133223, Union = 133222;
    if (type == GVGInfo_Help)
        return AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, kind == GVGRanking_Imperial ? Imperial : Union);
    m_type = type;
    m_kind = kind;
    m_world = world;
    if (type == GVGInfo_Claim) return _claim();
    Show();
}

void GVGInfoPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // takes touches before the screen below
    Click("ImgBkg", [this] { Close(false); });
    Click(MAIN "CloseImg", [this] { Close(false); });
    m_brackets.Bind(this, MAIN "ListRewards", &GVGInfoPopFrame::_fillBracket);
    m_points.Bind(this, MAIN "ListPoints",
                  [](GVGInfoPopFrame* self, D_Canvas& cell, const T_GVG_Integral* row, int index) {
                      self->_fillPoints(cell, *row, index);
                  });
    m_members.Bind(this, MAIN "ListMembers", &GVGInfoPopFrame::_fillMembers);
}

void GVGInfoPopFrame::_initData() {
    constexpr int Enrolled = 133224;
    Visible({{MAIN "ListRewards", m_type == GVGInfo_Rewards},
             {MAIN "ListPoints", m_type == GVGInfo_Points},
             {MAIN "ListMembers", false}});
    Text(MAIN "DetailLabel", "");
    if (m_type == GVGInfo_Enrolled) {
        TextId(MAIN "TitleLabel", Enrolled);
        return RequestGVGRegistrationInformation(u8(m_world));
    }
    m_type == GVGInfo_Rewards ? _showRewards() : _showPoints();
}

void GVGInfoPopFrame::Refresh() {
    if (IsShow() && m_type == GVGInfo_Enrolled) _showMembers();
}

// ---- rewards of a ranking's places

constexpr struct {
    int title, about;
} Rankings[] = {{0, 0}, {133202, 133203}, {133206, 133207}, {133208, 133209}, {133308, 133309}};

int GVGInfoPopFrame::_limit() const {
    StaticDB_GVG* tables = war()->GetDB(m_world);
    return m_kind == GVGRanking_Players    ? war()->GetSeason(m_world).rankLimit
           : m_kind == GVGRanking_Union    ? tables->GetRankLimitLabour()
           : m_kind == GVGRanking_Imperial ? tables->GetRankLimitImperial()
                                           : -1;
}

static const std::vector<T_GVG_Huge_World_Rewards>& rewardsOf(int world, i32 level, int kind) {
    static const std::vector<T_GVG_Huge_World_Rewards> nothing;
    const int table = std::min<int>(kind, GVGRanking_Imperial);
    const auto* rewards = war()->GetDB(world)->GetGVGGift(level, table);
    return rewards ? *rewards : nothing;
}

void GVGInfoPopFrame::_showRewards() {
    const int limit = _limit();
    TextId(MAIN "TitleLabel", Rankings[m_kind].title);
    TextId(MAIN "DetailLabel", Rankings[m_kind].about, limit);
    const auto& all = rewardsOf(m_world, war()->GetSeason(m_world).rewardLevel, m_kind);
    std::vector<Bracket> brackets;
    for (size_t i = 0; i < all.size(); ++i) {
        if (limit > 0 && all[i].Rank > limit) break;
        const int last = i + 1 < all.size() ? all[i + 1].Rank - 1 : std::max(limit, all[i].Rank);
        brackets.push_back({all[i].Rank, limit > 0 ? std::min(last, limit) : last, all[i].TaskReward});
    }
    m_brackets.BindItemDatas(brackets);
}

void GVGInfoPopFrame::_fillBracket(D_Canvas& cell, const Bracket& bracket, int index) {
    constexpr int Places = 133205, Winners = 133307;
    cell.Image("Ribbon", "ui/res/frame/sash_%d.png", std::min(index + 1, 4));
    if (m_kind == GVGRanking_Camps)
        cell.TextId("TitleLabel", Winners);
    else if (bracket.last <= bracket.first)
        cell.TextId("TitleLabel", Phrase::Rank, bracket.first);
    else
        cell.TextId("TitleLabel", Places, bracket.first, bracket.last);
    cell.Rewards("CanvasItems", bracket.rewards, {.gap = 14, .centred = true});
}

// After both wars, the alliances' record tells the player's rank.
void GVGInfoPopFrame::_claim() {
    constexpr u8 Requests[] = {GVGReward_Personal, GVGReward_Union, GVGReward_Imperial};
    if (m_kind < GVGRanking_Players || m_kind > GVGRanking_Imperial) return;
    const GVGSeason& season = war()->GetSeason(GVG_Alliances);
    const int place = season.ranks[size_t(m_kind) - 1];
    std::vector<TypeResInfoBig> rewards;
    for (const auto& bracket : rewardsOf(GVG_Present, season.rewardLevel, m_kind))
        if (bracket.Rank <= place) rewards = bracket.TaskReward;
    AlertSimpleItemFrame::m_pThis->Show(Rankings[m_kind].title, "", [rewards, request = Requests[m_kind - 1]] {
        ClaimRewards(rewards, GVGRankFrame::m_pThis, [request] { RequestGVGReward(request); });
    });
    AlertSimpleItemFrame::m_pThis->SetItems(rewards);
    AlertSimpleItemFrame::m_pThis->SetButtonOKTextId(Phrase::Claim);
}

// ---- how points are earned

void GVGInfoPopFrame::_showPoints() {
    constexpr int Players = 133216, Union = 133222;
    const bool isOwn = m_kind == GVGRanking_Players;
    StaticDB_GVG* tables = war()->GetDB(m_world);
    TextId(MAIN "TitleLabel", Rankings[m_kind].title);
    TextId(MAIN "DetailLabel", isOwn ? Players : Union);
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

void GVGInfoPopFrame::_showMembers() {
    constexpr std::pair<int, int> Groups[] = {{Post_Leader, 36099}, {Post_Deputy, 36173}, {0, 36102}, {-1, 133234}};
    std::vector<GVGApplyMember> all = GetGVGPlayer()->GetApplyMembers();
    std::ranges::stable_sort(all, {}, [](const GVGApplyMember& member) {  // leaders first, even if they are too weak
        return member.post == Post_Leader ? 0 : member.post == Post_Deputy ? 1 : 2;
    });
    const auto groupOf = [](const GVGApplyMember& member) {
        if (member.qualifies != 1) return -1;
        return member.post == Post_Leader || member.post == Post_Deputy ? int(member.post) : 0;
    };
    std::vector<Row> rows;
    for (const auto& [group, heading] : Groups) {
        bool isFirst = true;
        for (const GVGApplyMember& member : all) {
            if (groupOf(member) != group) continue;
            if (std::exchange(isFirst, false)) rows.push_back({.heading = heading});
            if (rows.back().heading || rows.back().members.size() == 2) rows.emplace_back();
            rows.back().members.emplace_back(PlainText(TextOf(member.name)), member.isCrossed == 1);
        }
    }
    Visible(MAIN "ListMembers");
    m_members.BindItemDatas(rows, true);
}

void GVGInfoPopFrame::_fillMembers(D_Canvas& cell, const Row& row) {
    cell.Visible("Heading", row.heading);
    if (row.heading) cell.TextId("Heading.Label", row.heading);
    cell.ForEach("Member%d", 1, 2, [&](D_Canvas& place, int n) {
        const bool isThere = size_t(n) <= row.members.size();
        place.setVisible(isThere);
        if (!isThere) return;
        place.Text("Name", row.members[size_t(n) - 1].first);
        place.Visible("CheckCross", row.members[size_t(n) - 1].second);
    });
}
