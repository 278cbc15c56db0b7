/*
 * Fills the two kinds of row on the Racing Ladder, one with prizes and one with a rank of
 * nobility. Both first call fill, which draws the common part and returns whether the place can be
 * shown. On false, the prizes or the nobility controls are hidden and the tip stands alone.
 */
#include "Classes/UI/Common/Cells/D_RacingRankCellCanvas.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_Racing.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_RacingRankCellCanvas> s_regist("RacingRankCellCanvas.xml", {"ImgBgMine"});
static CRegist<D_RacingRankCellCanvas2> s_regist2("RacingRankCellCanvas2.xml", {"ImgBgMine"});

// False: this player has no place that could be shown.
static bool fill(D_Custom& cell, const T_RacingRankCustomData& data) {
    constexpr int NoRank = 34845;
    ShowRankGround(cell, data.isOwn);
    // A negative rank is drawn as 0.
    ShowRankBadge(cell, std::max(data.rank, 0));
    auto* head = cell.Get<D_AvatarCanvas>("CanvasMain.CanvasHead");
    head->SetAvatar(data.head);
    head->SetTouchUserId(data.user);
    head->SetTouchEnable(data.user > 0);
    cell.Text("CanvasMain.LabelName", data.name);
    // Other players' rows are shown in any case. The player's own row needs a running ladder and a
    // rank above 0.
    const bool rests = !my<Player_Racing>()->CheckRacingTime(false), isShown = !data.isOwn || (!rests && data.rank > 0);
    cell.Visible("CanvasMain.LabelTip", !isShown);
    // Rest comes before a missing rank: a player without a place reads that the ladder opens
    // tomorrow while it rests.
    cell.TextId("CanvasMain.LabelTip", rests ? Phrase::OpensTomorrow : NoRank);
    return isShown;
}

void D_RacingRankCellCanvas::SetData(const T_RacingRankCustomData& data) {
    // The award stays null if the row isn't shown, and then every place below is hidden.
    const RacingReward* award = fill(*this, data) ? StaticDB::GetRacingAward(data.rank) : nullptr;
    ForEach("CanvasMain.Item%d", 0, 4, [&](D_Canvas& place, int n) {
        // With three prizes, places 0 to 2 are visible. Testing award first keeps null from being
        // read.
        place.setVisible(award && size_t(n) < award->RankPrize.size());
        if (place.isVisible()) ItemIn(place, true).SetTypeResInfoBig(award->RankPrize[size_t(n)]);
    });
}

void D_RacingRankCellCanvas2::SetData(const T_RacingRankCustomData2& data) {
    // The own row takes the nobility from the main player, not from data. For others the number
    // counts from 1, so nobility 1 looks up 0.
    const T_NobilityInfo* rank = fill(*this, data) ? data.isOwn ? GetMainPlayer()->GetNobilibyInfo()
                                                                : StaticDB::GetNobilityInfo(data.nobility - 1)
                                                   : nullptr;
    // Hiding matters when a cell is used again, or the previous player's rank would remain.
    for (const char* control : {"CanvasMain.ImgIcon", "CanvasMain.ImgIconNum", "CanvasMain.LabelDes"})
        Visible(control, rank);
    if (rank) {
        Image("CanvasMain.ImgIcon", rank->Icon);
        Image("CanvasMain.ImgIconNum", rank->Icon1);
        TextId("CanvasMain.LabelDes", rank->RankId);
    }
    Visible("CanvasMain.BtnMore", !data.isOwn);
    Enable("CanvasMain.BtnMore", data.user > 0);
    Click("CanvasMain.BtnMore", [user = data.user] { RequestPlayerInformation(user); });
}
