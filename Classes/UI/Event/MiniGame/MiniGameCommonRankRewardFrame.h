#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum E_RankKind : int { Rank_Players = 1, Rank_Alliances = 2 };

std::string RanksOf(const T_MiniGame_CommonFunctionsData& band);  // "Rank 1", "Ranks 2 to 5", "Rank 6~"
// Null: that rank has no reward.
const T_MiniGame_CommonFunctionsData* BandOf(const std::vector<T_MiniGame_CommonFunctionsData>& bands, int rank);

// The rewards for the ranks of a mini-game.
class MiniGameCommonRankRewardFrame : public FormBase2 {
  public:
    static inline Single<MiniGameCommonRankRewardFrame> m_pThis;
    explicit MiniGameCommonRankRewardFrame(std::string layout = "VazeriVizuruvirRankRewardFrame.xml")
        : FormBase2(std::move(layout), Frame_Centred) {}
    using FormBase2::Show;
    void Show(E_ACTIVITY_TYPEID activity, E_RankKind kind);
    void SetTip(int textId);

  protected:
    using Band = T_MiniGame_CommonFunctionsData;
    void _initData() override;
    void _list(const std::vector<Band>& bands);  // the list points to `bands`, so they must stay where they are

  private:
    void _initUI() override;
    void _fillBand(D_Canvas& row, const Band* band);

    D_ListBox_Binder<const Band*> m_bands;
};
