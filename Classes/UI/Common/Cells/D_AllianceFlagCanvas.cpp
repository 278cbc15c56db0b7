/*
 * Draws an alliance's banner, either into the cell that can also shine or, where the layout has
 * just a picture, through ShowBanner.
 */
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_AllianceFlagCanvas> s_regist("AllianceFlagCanvas.xml");

void D_AllianceFlagCanvas::SetFlag(u16 banner) {
    constexpr u16 Shine = 527;
    const T_CorpsBannerInfo* info = StaticDB::GetCorpsBannerInfo(banner);
    if (!info) return;
    Image("ImageFlag", "icon/Corps/%d.png", banner);
    // The empty list matters too: it ends the shine of a banner that this cell showed before.
    ResetEffectTags(info->Cash >= 1 ? std::vector<u16>{Shine} : std::vector<u16>{});
}

void ShowFlag(D_Paths& at, std::string_view path, int banner) {
    auto* flag = dynamic_cast<D_AllianceFlagCanvas*>(at.GetControl(path));
    if (!flag) return ShowBanner(at, path, banner);
    flag->setVisible(StaticDB::GetCorpsBannerInfo(banner));
    flag->SetFlag(u16(banner));
}
