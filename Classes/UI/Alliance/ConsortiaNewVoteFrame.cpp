/*
 * Lists the candidates page by page and sends the player's vote. Opening the form requests page 0,
 * and the list asks for further pages through the same function. Each accepted page also renews
 * the voted flag and the countdown.
 */
#include "Classes/UI/Alliance/ConsortiaNewVoteFrame.h"

#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/TimeLabel.h"
#include "uitoolkit/D_Label.h"

RESP(2276, ConsortiaVoteInfo, ConsortiaNewVoteFrame);
RESP(2278, ConsortiaVote, ConsortiaNewVoteFrame);

void ConsortiaNewVoteFrame::_initUI() {
    m_candidates.Bind(this, "#ListBox", &ConsortiaNewVoteFrame::_fill);
    m_candidates.OnAddIn(RequestConsortiaVoteInfo);
}

void ConsortiaNewVoteFrame::_initData() {
    m_isStale = true;
    RequestConsortiaVoteInfo(0);
}

void ConsortiaNewVoteFrame::Server_RespConsortiaVoteInfo(MSG_RESP_CONSORTIAVOTEINFO* page) {
    if (!IsShow() || !IsPage(page->pageIndex)) return;
    // The old rows stay until page 0 arrives and are cleared once per visit. The pages asked for
    // again after a vote find the flag false, so they update the list without emptying it first.
    if (!page->pageIndex && std::exchange(m_isStale, false)) m_candidates.BindItemDatas({});
    // Set before the rows are bound, because _fill reads it to show or hide the vote button.
    m_voted = page->hasVoted == 1;
    const auto entries = page->entries();
    m_candidates.BindItemDatasOnAddIn(AllOf(entries), page->pageIndex, page->totalCount);
    ShowTimeLeft(Get<D_Label>("#LabelCD"), ServerNow() + page->remainingSeconds);
    CentreRow(Get("#LabelCD")->GetCanvas(), 5);
}

// Asks for the votes of all pages, because a vote changes the order, too.
void ConsortiaNewVoteFrame::Server_RespConsortiaVote(MSG_RESP_CONSORTIAVOTE*) {
    if (IsShow()) AskAgain(m_candidates, RequestConsortiaVoteInfo);
}

void ConsortiaNewVoteFrame::_fill(D_Canvas& cell, const Candidate& candidate) {
    ShowHead(cell, candidate.head, candidate.userId);
    ShowPost(cell, candidate.post, candidate.donation);
    cell.Text("LabelName", PlainText(TextOf(candidate.name)));
    cell.Text("LabelRes", "%d", candidate.donation);
    cell.Text("LabelVote", "%d", candidate.votes);
    cell.Visible("ButtonVote", !m_voted);
    // Captures the id by value, so the click does not depend on the candidate reference, which may
    // be gone by then.
    cell.Click("ButtonVote", [this, user = candidate.userId] { _vote(user); });
}

void ConsortiaNewVoteFrame::_vote(i64 user) {
    constexpr int Voted = 36112, TooNew = 36113;
    const bool mayVote = GetMainPlayer()->GetConsortiaMySelf()->voteOpen;
    if (!Refuse(m_voted, Voted) && !Refuse(!mayVote, TooNew)) RequestConsortiaVote(user);
}
