#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"

#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Res.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

// "1200/5000", or the amount alone when it has no limit. Nothing for what isn't counted.
static std::string GetAmount(const PlayerResInfo& info) {
    constexpr int Uncounted = 54, HasNoAmount = 1;
    static const std::map<int, int> limits = {
        {4, 50'000'000},  {6, 5'000'000},    {7, 50'000'000},   {8, 50'000'000},   {9, 10'000'000},   {55, 50'000'000},
        {56, 50'000'000}, {185, 50'000'000}, {186, 50'000'000}, {187, 50'000'000}, {1063, 50'000'000}};
    const Player* player = GetMainPlayer();
    const i64 amount = GetResNumByResType(info.Id, false);
    const auto found = limits.find(info.Id);
    const int limit = info.Id == 1            ? player->GetMaxMoney()
                      : info.Id == 2          ? player->GetMaxCrystal()
                      : found == limits.end() ? 0
                                              : found->second;
    if (limit > 0) return FormatText("%d/%d", {amount, limit});
    if (info.Id == Uncounted || info.TipType == HasNoAmount || (amount < 1 && info.Id > 9)) return "";
    return std::to_string(amount);
}

void MainUIResTipInfoPopFrame::_initUI() {
    BaseFrame::_initUI();
    if (!GetRoot()) return;
    GetRoot()->SetEvtPriority(-3);
    for (const char* closes : {"ImageBg", "#ButtonClose"}) Click(closes, [this] { Close(false); });
}

void MainUIResTipInfoPopFrame::Show(int type) {
    Show();
    const PlayerResInfo* info = StaticDB::GetPlayerResInfo(u16(type));
    if (!GetRoot()) return;
    const std::string amount = info ? GetAmount(*info) : "";
    Text("#LabelAmount", amount);
    Visible("#CanvasAmount", !amount.empty());
    if (!info) {
        Text("#LabelName", "");
        return Text("#LabelContent", "");
    }
    TextId("#LabelName", info->NameID);
    TextId("#LabelContent", info->Tip);
    if (auto* cell = Get<D_ItemNewCanvas>("#ItemNewCanvas")) cell->SetRes(info->Id);
}
