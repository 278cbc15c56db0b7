/*
 * Finds the band of rewards that a rank belongs to and lists the bands of a ranking. Show picks
 * the players' or the alliances' table, and _list hands the binder pointers to its bands, which
 * _fillBand turns into rows.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

std::string RanksOf(const T_MiniGame_CommonFunctionsData& band) {
    enum { Several = 133205 };
    // A second number of 0 means that the band has no end: {6, 0} gets the "~", while {1, 1} is
    // written as a single rank.
    const auto [first, last] = band.Target;
    if (last && last != first) return FormatText(GetTextInfo(Several), {first, last});
    return FormatText(GetTextInfo(Phrase::Rank), {first}) + (last ? "" : "~");
}

// The first match wins. With the bands {1, 1}, {2, 5} and {6, 0}, rank 4 gives the second, rank 9
// the third and rank 0 null. The result points into `bands` and is valid only as long as they are.
const T_MiniGame_CommonFunctionsData* BandOf(const std::vector<T_MiniGame_CommonFunctionsData>& bands, int rank) {
    const auto band = std::ranges::find_if(
        bands, [=](const auto& one) { return one.Target[0] <= rank && (!one.Target[1] || one.Target[1] >= rank); });
    return band == bands.end() ? nullptr : &*band;
}

void MiniGameCommonRankRewardFrame::Show(E_ACTIVITY_TYPEID activity, E_RankKind kind) {
    const T_MiniGame_CommonFunctions* functions = StaticDB::GetMiniGameCommonFunctions(activity);
    if (!functions) return;
    FormBase2::Show(true);
    _list(kind == Rank_Players ? functions->ranks : functions->allianceRanks);
}

void MiniGameCommonRankRewardFrame::_list(const std::vector<Band>& bands) {
    std::vector<const Band*> rows;
    for (const Band& band : bands) rows.push_back(&band);
    m_bands.BindItemDatas(std::move(rows));
}

void MiniGameCommonRankRewardFrame::_initUI() {
    m_bands.Bind(this, "#RewardCanvas_A.ListReward", &MiniGameCommonRankRewardFrame::_fillBand);
}

// The tip starts hidden, so SetTip has to come after this.
void MiniGameCommonRankRewardFrame::_initData() { HideLeftovers({"CanvasMain.L1"}); }

void MiniGameCommonRankRewardFrame::_fillBand(D_Canvas& row, const Band* band) {
    constexpr size_t Most = 7;
    row.Text("LabelTitle", RanksOf(*band));
    const auto& rewards = band->rewards;
    // The smaller of the two counts keeps the end of the range inside a list of fewer than seven
    // rewards.
    row.Rewards("ItemNodeList", {rewards.begin(), rewards.begin() + i64(std::min(rewards.size(), Most))}, {.gap = 20});
    for (D_Control* part : row.Get<D_Canvas>("ItemNodeList")->GetControls())
        if (auto* item = dynamic_cast<D_ItemNewCanvas*>(part)) item->SetClickEnabled(true);
}

void MiniGameCommonRankRewardFrame::SetTip(int textId) {
    Visible("CanvasMain.L1");
    TextId("CanvasMain.L1", textId);
}
