/*
 * Shows the ranking of the player's group with the rewards for each rank, and counts down to the
 * end of the duels. RankingBoard calls _fill for the rows, while Update runs on FramePassed and
 * closes the window once the time is up.
 */
#include "Classes/UI/Event/Monopoly/MonopolyGroupRankFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "Classes/UI/Event/Monopoly/MonopolyRankFrame.h"
#include "uitoolkit/D_ResImage.h"

void MonopolyGroupRankFrame::Show(i64 end) {
    // Stored before the window opens, because Update reads it and closes the window if no time is
    // left.
    m_end = end;
    Show(true);
}

void MonopolyGroupRankFrame::_initUI() {
    m_board.Bind(this,
                 {.list = "CanvasMain.ListViewItems",
                  .loading = "CanvasMain.LabelLoading",
                  .empty = "CanvasMain.CanvasEmpty",
                  .cell = "CanvasRoot",
                  .isWhole = true,
                  .badge = "CanvasMain.ImgRankNumBg",
                  .rank = "CanvasMain.LabelRank",
                  .avatar = "CanvasMain.CanvasHead",
                  .name = "CanvasMain.LabelName"},
                 &MonopolyGroupRankFrame::_fill);
}

void MonopolyGroupRankFrame::_setText() { PlaceRow(Get<D_Canvas>("CanvasMain.CanvasCD"), 3); }

void MonopolyGroupRankFrame::_initData() {
    constexpr int Duels = 32, Group = 192517, Ranks = 60302;
    m_board.Open(Duels);
    const int group = Player_Monopoly::m_pThis->GetMonopolyBattleInfo().group;
    Text("CanvasMain.LabelTitle", "%s %s", FormatText(GetTextInfo(Group), {group}), GetTextInfo(Ranks));
    Listen(FramePassed, &MonopolyGroupRankFrame::Update);
    // Fills in the countdown at once instead of waiting for the next frame.
    Update(0);
}

void MonopolyGroupRankFrame::_fill(D_Canvas& row, const Ranked& place) {
    constexpr int Points = 173;
    ShowRankGround(row, place.isOwn);
    row.Text("CanvasMain.LabelValue1", "%d", place.value);
    row.Get<D_ResImage>("CanvasMain.ResImage1")->SetResID(Points);
    // The rewards are looked up by rank in the static table; the ranking entry itself supplies
    // only rank, points and whether it is the player's own.
    MonopolyRankFrame::ShowRewards(row, StaticDB::GetMonopolyGroupRank(u32(place.rank)));
}

void MonopolyGroupRankFrame::Update(float) {
    if (!IsShow()) return;
    // Tested before the time, so on the last day the window stays open and says that the duels
    // have ended, even when m_end has passed.
    if (Player_Monopoly::m_pThis->IsLastDay()) return TextId("CanvasMain.CanvasCD.LabelCD", Phrase::HasEnded);
    const i64 left = TimeLeft(m_end);
    left ? Text("CanvasMain.CanvasCD.LabelCD", FormatTimeWith2Unit(u32(left), false)) : Close(false);
}
