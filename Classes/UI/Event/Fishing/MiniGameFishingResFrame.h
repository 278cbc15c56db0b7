#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum E_ACTIVITY_TYPEID : int;
enum E_FishingReward : int;

// An item for a dive of The long line, and what it does.
class MiniGameFishingResFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<MiniGameFishingResFrame> m_pThis;
    MiniGameFishingResFrame() : AlertSimpleEmptyFrame("MiniGameFishingResFrame.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(E_ACTIVITY_TYPEID activity);
    void _fill(D_Canvas& row, E_FishingReward item);

    D_ListBox_Binder<E_FishingReward> m_items;
};
