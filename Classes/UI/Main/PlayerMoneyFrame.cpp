/*
 * Lists the player's resources, two to a row. _initData takes the amounts and limits from
 * GetResources once, builds as many rows as that returns, and lets Fill write the icon, number and
 * bar of each half. The icon's tag keeps the resource type, so that _IconClick can tell which one
 * was tapped.
 */
#include "Classes/UI/Main/PlayerMoneyFrame.h"

#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

namespace {

struct Resource {
    u16 type;
    i64 amount;
    i64 most = 0;  // 0: no limit
};

}  // namespace

// The first of each pair goes to GoldCanvs, the second to MagicCanvs. The list takes its length
// from here, so a further row needs only another pair. An entry without a third value has no
// limit.
static std::vector<std::array<Resource, 2>> GetResources() {
    constexpr i64 Most = 50'000'000;
    Player* player = my<Player>();
    return {
        {{{1, player->GetMoney(), player->GetMaxMoney()}, {2, player->GetCrystal(), player->GetMaxCrystal()}}},
        {{{3, player->GetCredit()}, {4, player->GetHonorPoint(), Most}}},
        {{{5, player->GetHeroClip()}, {56, player->GetReputation(), Most}}},
        {{{7, player->GetBlueEssence(), Most}, {8, player->GetRedEssence(), Most}}},
        {{{55, player->GetVictoryBadge(), Most},
          {11, GetResNumByResType(11, false), StaticDB::GetSoulArmsResourceMax()}}},
        {{{136, GetResNumByResType(136, false), Most}, {1063, GetResNumByResType(1063, false), Most}}},
    };
}

static void Fill(D_Canvas& cell, const Resource& resource) {
    const PlayerResInfo* info = StaticDB::GetPlayerResInfo(resource.type);
    // A type without an entry in the table leaves the cell as it was.
    if (!info) return;
    cell.Image("Img", info->Icon);
    cell.Get("Img")->setTag(resource.type);
    const std::string amount = FormatThousandsSeparator(int(resource.amount));
    if (resource.most)
        cell.Text("RankLabel", "%s/%s", amount, FormatThousandsSeparator(int(resource.most)));
    else
        cell.Text("RankLabel", amount);
    if (auto* bar = cell.Get<D_ProgressEx>("ProMoney")) {
        // With 1500 of 2000 the bar is three quarters full. Without a limit the maximum becomes 1,
        // which keeps it above zero, and the value 0 leaves the bar empty.
        bar->SetMaximum(int(std::max<i64>(resource.most, 1)));
        bar->SetContentValue(resource.most ? int(resource.amount) : 0);
    }
}

void PlayerMoneyFrame::_initUI() {
    Visible("CanvasTip", false);
    Click(
        "CanvasMain", [this] { Visible("CanvasTip", false); }, Audio_None);
}

void PlayerMoneyFrame::_setText() {
    constexpr int Title = 1604;
    TextId("TitleLabel", Title);
}

void PlayerMoneyFrame::_initData() {
    const auto rows = GetResources();
    auto* list = Get<D_ListBox>("CanvasMain.MoneyListBox");
    if (!list || !list->Build(int(rows.size()))) return;
    for (size_t i = 0; i < rows.size(); ++i) {
        auto* row = list->Data(int(i)) ? dynamic_cast<D_Canvas*>(list->Data(int(i))->GetControl("ItemCanvs")) : nullptr;
        // A missing row ends the filling altogether, while a missing half further down is merely
        // skipped.
        if (!row) return;
        row->setTag(int(i));
        for (size_t side = 0; side < 2; ++side) {
            auto* cell = row->Get<D_Canvas>(side ? "MagicCanvs" : "GoldCanvs");
            if (!cell) continue;
            Fill(*cell, rows[i][side]);
            cell->Click("Img", [this](D_Control* icon) { _IconClick(icon); });
        }
    }
}
