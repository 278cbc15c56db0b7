#include "Classes/UI/Common/Cells/D_ConsortiaRankCellCanvas.h"

#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

static CRegist<D_ConsortiaRankCellCanvas> s_regist("ConsortiaRankCellCanvas.xml");

void D_ConsortiaRankCellCanvas::SetRankAlliance(const T_RankAllianceCustomData& alliance, std::function<void()> click) {
    Visible({{"ImgBgMine", alliance.mine}, {"ImgBg", !alliance.mine}});
    Tool_FillRankInfo(alliance.rank, Get<D_Image>("CanvasRank.ImgRankNumBg"), Get<D_Label>("CanvasRank.LabelRankNum"));
    ShowBanner(*this, "ImgAllianceFlag", alliance.bannerId);
    Text("LabelAllianceName", alliance.name);
    Text("LabelAllianceFight", "%d", alliance.power);
    Click("CanvasShowInfo", [click = std::move(click)] { click(); });
}
