#pragma once
#include "Classes/Net/NetCenter/CastleCakeHandler.h"
#include "Classes/UI/Common/BaseFrameTip.h"

// A cake that grows with the points that the player collects. Each level has a free reward, and another one for whoever
// has paid.
class CastleCakeFrame : public BaseFrameTip {
  public:
    static inline Single<CastleCakeFrame> m_pThis;
    CastleCakeFrame() : BaseFrameTip("CastleCake.xml", Frame_Centred) {}
    void Refresh();

  private:
    struct Prize {
        bool exists, isOpen, isClaimed;
        bool IsClaimable() const { return isOpen && !isClaimed; }
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _update(float);
    int _levels() const;                                             // that the player has reached
    Prize _prize(const CastleCakeLevel& level, size_t place) const;  // place 0: the free prize
    void _drawPoints();
    bool _drawPrizes();  // true if a prize can be claimed
    void _buy();
    void _claim();
};
