/*
 * Keeps one sign over a building in step with the alliance's data. ShowAllianceBanner finds the
 * sign by its tag, takes it down or lets hang build it, then updates name and picture. The inner
 * canvas carries the shown banner's id as its tag, so that repeated calls can skip an unchanged
 * picture.
 */
#include "Classes/Logic/scene/AllianceBanner.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "map/INode.h"
#include "map/NodeScale.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

using namespace engine;
using Alliance = MSG_RESP_CONSORTIAMYSELF;

constexpr int Tag = 10005;
constexpr const char* Banner = "CanvasItem.CorpsBanner";

static D_Canvas* hang(INode* building, bool withName) {
    const float scale = NodeScale::base;
    const int width = int(125 * 0.45f * scale), height = int(121 * 0.45f * scale);
    auto* sign = autorelease(new D_Canvas(width, height));
    auto* item = autorelease(new D_Canvas(width, height));
    auto* banner = autorelease(new D_Image(width, height));
    banner->SetSizeMode(Size_Stretch);
    banner->setZ(10);
    if (!withName) banner->setPosition(1, 0);
    item->Append(banner, "CorpsBanner");
    sign->Append(item, "CanvasItem");
    if (withName) {
        const int line = int((g_FontFixed + 16) * scale), room = int(200 * scale);
        auto* name = autorelease(new D_Label(room, line));
        name->SetFontSize(float(line));
        name->SetHorizontalAlignment(Text_Center);
        // Centres the wider label over the banner: at scale 1, x is (56 - 200) / 2 = -72.
        name->setPosition(float(width - room) / 2, float(-line));
        name->setZ(11);
        item->Append(name, "LabelName");
    }
    sign->setTag(Tag);
    building->AddTip(sign);
    sign->setPositionY((withName ? -5 : -16) * scale);
    return sign;
}

bool ShowAllianceBanner(INode* building, const Alliance& alliance, bool withName) {
    // While the data is awaited, the loading picture is shown and the result is true; info may
    // then be null and isn't read.
    const bool isAwaited = alliance.consortiaId == Alliance::Awaited;
    const T_CorpsBannerInfo* info = StaticDB::GetCorpsBannerInfo(alliance.bannerId);
    auto* sign = static_cast<D_Canvas*>(building->getChildByTag(Tag));
    const bool isNameless = !withName && alliance.name().empty();
    if (!isAwaited && (!info || isNameless || alliance.consortiaId == Alliance::None)) {
        if (sign) building->RemoveTip(sign);
        return false;
    }
    // withName decides the layout only here, so it has to stay the same for a building while its
    // sign hangs.
    if (!sign) sign = hang(building, withName);
    // The name is set before the early return, so a new name appears even if the banner stays the
    // same.
    if (withName) sign->Text("CanvasItem.LabelName", isAwaited ? "" : PlainText(alliance.name()));
    D_Control* item = sign->GetControl("CanvasItem");
    const int shown = isAwaited ? 0 : alliance.bannerId;
    if (item->getTag() == shown) return true;
    item->setTag(shown);
    sign->Image(Banner, isAwaited ? "ui/res/Consortia/consortia_loading.png" : info->ImageIcon);
    sign->Get(Banner)->ResetEffectTags(!isAwaited && info->Cash >= 1 ? std::vector<u16>{254, 255} : std::vector<u16>());
    return true;
}
