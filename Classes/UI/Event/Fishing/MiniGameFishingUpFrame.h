#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

class D_Canvas;
enum E_ACTIVITY_TYPEID : int;

// Improves the three pieces of fishing gear.
class MiniGameFishingUpFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<MiniGameFishingUpFrame> m_pThis;
    MiniGameFishingUpFrame() : AlertSimpleEmptyFrame("MiniGameFishingUpFrame.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(E_ACTIVITY_TYPEID activity);
    void _fill(D_Canvas& cell, int gear);

    std::array<int, 4> m_shown{};  // levels by gear; 0: not shown yet
};
