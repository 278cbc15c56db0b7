/*
 * Fills one row of a ranking: ground, medal, player, score and rewards. The tab selects both the
 * caption and the activity, and the activity decides whether the boss part is shown and how the
 * rewards are looked up. The reward places are prepared before they are filled, and laid out last.
 */
#include "Classes/UI/Common/Cells/D_WorldBossRankCell.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_WorldBossRankCell> s_regist("WorldBossRankCell.xml", {"ImgBgMine"});

void D_WorldBossRankCell::SetRankCell(const WB_UserRankInfo& place, int tab, bool isOwn) {
    constexpr int Captions[] = {110057, 110057, 110058, 110059, 125657, 122019};
    const auto activity = WB_ActivityType(tab - 1);
    const bool isLegion = activity == WB_Legion;
    ShowRankGround(*this, isOwn);
    Visible("CanvasMain.CanvasBoss", isLegion);
    ShowRankBadge(*this, place.rank);
    auto* head = Get<D_AvatarCanvas>("CanvasMain.CanvasHead");
    head->SetAvatar(place.head);
    head->SetTouchUserId(isOwn ? 0 : place.userId);
    Text("CanvasMain.LabelName", PlainText(TextOf(place.name)));
    const i64 score = place.score;
    // The cast turns a negative tab into a huge number, so one check sends tabs on both sides of
    // the range to the first caption.
    const std::string caption = GetTextInfo(Captions[size_t(tab) < std::size(Captions) ? tab : 0]);
    Text("CanvasMain.LabelCount", caption + (isLegion ? " \n " : "") + WorldBossMgr::FormatThousandsSeparator(score));
    Text("CanvasMain.CanvasBoss.LabelCount", "%d", int(place.level));
    // Rewards for donations depend on the score, the others on the rank. The score is limited
    // first, because the cast to int below couldn't hold a larger one.
    const i64 key = activity == WB_Donate ? std::min<i64>(score, INT32_MAX) : place.rank;
    HideLeftovers({"CanvasMain.ItemCanvas"});
    auto* row = Get<D_Canvas>("CanvasMain.RewardCanvs");
    auto* pattern = dynamic_cast<D_Canvas*>(GetControl("CanvasMain.ItemCanvas"));
    // The pattern is copied only into an empty row, so filling the same cell again doesn't add
    // another first place. Rewards makes any further ones from it.
    if (pattern && row->GetControls().empty()) row->Append(pattern->Clone(), "Item1");
    Rewards("CanvasMain.RewardCanvs", WorldBossMgr::m_pThis->GetReward(activity, int(key)));
    Tool_forceDoLayout(row, 0, {.fromFarEnd = !IsArial()});
}
