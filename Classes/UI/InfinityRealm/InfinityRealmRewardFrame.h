/*
 * Declares a window that is opened together with the rewards it has to show.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rewards that the player has won in the infinity realm.
class InfinityRealmRewardFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmRewardFrame> m_pThis;
    InfinityRealmRewardFrame() : FormBase2("InfinityRealmRewardFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    // This overload would hide the inherited Show(bool) if the using-declaration above didn't
    // bring it back.
    void Show(std::vector<TypeResInfoBig> rewards);

  private:
    void _initUI() override;
    void _fill(D_Canvas& cell, const TypeResInfoBig& reward);
    D_ListBox_Binder<TypeResInfoBig> m_rewards;
};
