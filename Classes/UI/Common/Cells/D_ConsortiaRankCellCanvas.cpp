/*
 * Draws one alliance of a ranking, with its ground, rank, banner, name and power, and passes a tap
 * on to the caller.
 */
#include "Classes/UI/Common/Cells/D_ConsortiaRankCellCanvas.h"

#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_ConsortiaRankCellCanvas> s_regist("ConsortiaRankCellCanvas.xml", {"ImgBgMine"});

void D_ConsortiaRankCellCanvas::SetRankAlliance(const T_RankAllianceCustomData& alliance, std::function<void()> click) {
    ShowRankGround(*this, alliance.mine);
    ShowRankBadge(*this, alliance.rank, "CanvasRank.ImgRankNumBg", "CanvasRank.LabelRankNum");
    ShowBanner(*this, "ImgAllianceFlag", alliance.bannerId);
    Text("LabelAllianceName", alliance.name);
    Text("LabelAllianceFight", "%d", alliance.power);
    // The handler owns the callback from here on. It must not be empty, since calling an empty
    // std::function throws.
    Click("CanvasShowInfo", [click = std::move(click)] { click(); });
}
