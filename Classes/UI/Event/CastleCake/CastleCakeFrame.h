#pragma once
#include "Classes/Net/NetCenter/CastleCakeHandler.h"
#include "Classes/UI/Common/BaseFrameTip.h"

// A cake that grows with the points he collects. Each of its levels has a free reward, and more for whoever has paid.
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
    int _levels() const;                                             // that he has reached
    Prize _prize(const CastleCakeLevel& level, size_t place) const;  // 0: the free one
    void _drawPoints();
    bool _drawPrizes();  // whether there is something to claim
    void _buy();
    void _claim();
};
