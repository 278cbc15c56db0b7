#include "Classes/UI/TopRace/TopRankFrame.h"

#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

void TopRankFrame::_initUI() {
    Visible("CanvasMain.ListView", false);  // the layout's longer list, meant for players without a row of their own
    m_board.Bind(this,
                 {.list = "CanvasMain.ListView1",
                  .pages = "CanvasMain.CanvasPickSerch",
                  .own = "CanvasMain.CnavasMine",
                  .avatar = "CanvasHand"},
                 &TopRankFrame::_fill);
}

void TopRankFrame::_initData() {
    constexpr int Race = 10;
    m_board.Open(Race);
}

void TopRankFrame::_fill(D_Canvas& row, const Ranked& player) {
    constexpr int Items = 2;
    constexpr float Gap = 10;
    if (player.rank) row.Text("LabelRank", "%d", player.rank);
    for (int i = 0; i < 3; ++i) row.Visible(FormatText("Image%d", {i}), player.rank == i + 1);
    const int ownScore = player.isOwn ? int(Player_TopRace::m_pThis->GetInfo().score) : 0;
    row.Text("LabelScroe", "%d", player.thirdValue ? player.thirdValue : ownScore);  // not all entries tell it
    const T_BattlePassRankReward* paid = StaticDB::GetBattlePassRankRewardInfoByLv(player.rank);
    D_Control* before = row.Get("Label");
    before->setVisible(player.rank);
    for (int i = 0; i < Items; ++i) {
        auto* item = row.Get<D_ItemNewCanvas>(FormatText("Item%d", {i}));
        const bool isPaid = paid && player.rank && size_t(i) < paid->Reward1.size();
        item->setVisible(isPaid);
        if (isPaid) item->SetTypeResInfoBig(paid->Reward1[size_t(i)]);
        item->SetClickEnabled(isPaid);
        PlaceAfter(before, item, Gap);
        before = item;
    }
    row.Visible("BtnMore", !player.isOwn);
    row.Click("BtnMore", [user = player.user] {
        if (user > 0) RequestPlayerInformation(user);
    });
}
