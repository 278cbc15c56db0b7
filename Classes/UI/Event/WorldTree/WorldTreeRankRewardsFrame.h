#pragma once
#include "Classes/DBC/StaticDB_WorldTree.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rewards for the ranks of the world tree.
class WorldTreeRankRewardsFrame : public FormBase {
  public:
    static inline Single<WorldTreeRankRewardsFrame> m_pThis;
    WorldTreeRankRewardsFrame() : FormBase("WorldTreeRankRewards.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(T_ThemeActivityMode mode, int tab, bool animated);

  private:
    void _initUI() override;

    std::array<D_ListBox_Binder<const T_WorldTreeReward*>, 2> m_bands;  // for players and alliances
};
