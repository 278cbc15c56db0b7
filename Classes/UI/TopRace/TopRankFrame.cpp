/*
 * Shows the ranking of the race on a RankingBoard. _initUI ties the board to the controls of the
 * layout and to _fill, Show opens it on this race's ranking, and _fill draws one row with the
 * player's score, place image and rewards.
 */
#include "Classes/UI/TopRace/TopRankFrame.h"

#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

void TopRankFrame::_initUI() {
    m_board.Bind(this,
                 {.list = "CanvasMain.ListView",
                  .pages = "CanvasMain.CanvasPickSerch",
                  .own = "CanvasMain.CnavasMine",
                  .besideOwn = "CanvasMain.ListView1",
                  .ownIsListed = true,
                  .avatar = "CanvasHand"},
                 &TopRankFrame::_fill);
}

void TopRankFrame::Show(bool animated) {
    constexpr int Race = 10;
    FormBase::Show(animated);
    m_board.Open(Race);
}

void TopRankFrame::_fill(D_Canvas& row, const Ranked& player) {
    constexpr int Items = 2;
    constexpr float Gap = 10;
    // Rank 1 shows Image0 and rank 3 shows Image2; from rank 4 on all three are hidden.
    for (int i = 0; i < 3; ++i) row.Visible(FormatText("Image%d", {i}), player.rank == i + 1);
    row.Text("LabelScroe", "%d", player.thirdValue);
    const T_BattlePassRankReward* paid = StaticDB::GetBattlePassRankRewardInfoByLv(player.rank);
    D_Control* before = row.Get("Label");
    for (int i = 0; i < Items; ++i) {
        auto* item = row.Get<D_ItemNewCanvas>(FormatText("Item%d", {i}));
        // A rank without a reward entry gives null, which hides both cells; a single reward fills
        // Item0 only.
        const bool isPaid = paid && size_t(i) < paid->Reward1.size();
        item->setVisible(isPaid);
        if (isPaid) item->SetTypeResInfoBig(paid->Reward1[size_t(i)]);
        item->SetClickEnabled(isPaid);
        PlaceAfter(before, item, Gap);
        before = item;
    }
    row.Visible("BtnMore", !player.isOwn);
    // The id is copied, since the reference to the player need not outlive this call. An id of 0
    // or less sends no request.
    row.Click("BtnMore", [user = player.user] {
        if (user > 0) RequestPlayerInformation(user);
    });
}
