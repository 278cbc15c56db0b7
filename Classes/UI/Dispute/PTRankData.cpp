/*
 * Turns a page of a ranking into numbered rows and draws such a row, with the land picture that
 * the main screen uses as well.
 */
#include "Classes/UI/Dispute/PTRankData.h"

#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/RankBadge.h"

std::vector<T_PTRankData> PTRankRows(const MSG_RESP_RANKINFO& page) {
    constexpr int PageSize = 10;
    std::vector<T_PTRankData> rows;
    for (const MSG_RANKUSERINFO player : page.entries())
        rows.push_back({page.pageIndex * PageSize + int(rows.size()) + 1, player});
    return rows;
}

void ShowPTLand(D_Canvas& row, const char* path, E_TDM_COLOR color) {
    // The same test guards the lookup below, because PTColorNames has no entry for TDM_NoColor.
    row.Visible(path, color < TDM_Colors);
    if (color < TDM_Colors) row.Image(path, "ui/res/PTerritory/land_%s.png", PTColorNames[color]);
}

void FillPTRank(D_Canvas& row, const T_PTRankData& data, E_TDM_COLOR color) {
    const MSG_RANKUSERINFO& player = data.player;
    ShowRankBadge(row, data.rank, "ImgRank", "LabelRank");
    auto* avatar = row.Get<D_AvatarCanvas>("AvatarCanvas");
    avatar->SetAvatar(HeadInfo(player.head));
    avatar->SetTouchUserId(player.userId);
    row.Text("Name", player.Name());
    row.Text("N_2", "%d", i32(player.secondValue));
    row.Text("N_1", "%d", int(player.flag));
    // Exactly one of the two pictures is visible, so a reused row can't keep the other.
    row.Visible({{"a_2", player.banner == 1}, {"a_2_1", player.banner != 1}});
    ShowPTLand(row, "a", color);
}
