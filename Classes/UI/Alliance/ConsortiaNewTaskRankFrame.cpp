#include "Classes/UI/Alliance/ConsortiaNewTaskRankFrame.h"

#include "Classes/DBC/StaticDB_GuildTask.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

constexpr int Ranking = 30;

static const RankingFor s_ranking({Ranking}, &ConsortiaNewTaskRankFrame::Server_RespRankInfo);

static void ask(int page) { RequestPlayerRank(page, Ranking, 0, 0); }

void ConsortiaNewTaskRankFrame::_initUI() {
    FormBase2::_initUI();
    if (!GetRoot()) return;
    Click("CanvasMain.CanvasReward.ImageBox", [] {
        const auto& rewards = StaticDB::GetConsortiaTaskWeekRewards();
        if (!rewards.empty()) ItemInfoPopFrame::m_pThis->Show(rewards.front().rewards, ItemInfoPop_Item, 0);
    });
    m_members.Bind(this, "#ListBox", &ConsortiaNewTaskRankFrame::_fill);
    m_members.OnAddIn(ask);
}

void ConsortiaNewTaskRankFrame::_initData() {
    FormBase2::_initData();
    _refresh(0);
    Visible({{"#CanvasEmpty", false}, {"#LabelLoading", true}});
    ask(0);
}

void ConsortiaNewTaskRankFrame::_doClose() {
    FormBase2::_doClose();
    m_members.BindItemDatas({});
}

void ConsortiaNewTaskRankFrame::Server_RespRankInfo(MSG_RESP_RANKINFO* page) {
    if (!IsShow()) return;
    std::vector<Member> members;
    for (const MSG_RANKUSERINFO entry : page->entries())
        members.push_back({PlainText(TextOf(entry.name)), entry.userId, int(entry.secondValue), entry.head});
    m_members.BindItemDatasOnAddIn(members, page->pageIndex, page->totalCount);
    Visible({{"#LabelLoading", false}, {"#CanvasEmpty", page->pageIndex == 0 && members.empty()}});
    _refresh(page->allianceTasks);
}

void ConsortiaNewTaskRankFrame::_refresh(u32 total) {
    constexpr int ThisWeek = 116770, UntilNext = 116771, AllReached = 116772;
    const auto& rewards = StaticDB::GetConsortiaTaskWeekRewards();
    const auto next = std::ranges::find_if(rewards, [&](const auto& reward) { return u32(reward.count) > total; });
    TextId("CanvasMain.CanvasReward.LabelTotal", ThisWeek, total);
    if (next == rewards.end())
        TextId("CanvasMain.CanvasReward.LabelHint", AllReached);
    else
        TextId("CanvasMain.CanvasReward.LabelHint", UntilNext, u32(next->count) - total);
    Text("CanvasMain.CanvasReward.LabelNum", "%d", next - rewards.begin());
}

void ConsortiaNewTaskRankFrame::_fill(D_Canvas& cell, const Member& member, int index) {
    ShowHead(cell, member.head, member.user);
    cell.Text("LabelName", member.name);
    cell.Text("LabelNum", "%d", member.tasks);
    Tool_FillRankInfo(index + 1, cell.Get<D_Image>("ImageRank"), cell.Get<D_Label>("Label"));
}
