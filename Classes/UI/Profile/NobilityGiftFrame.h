#pragma once
#include "Classes/UI/Common/BaseFrameTip.h"

// Offers the gift pack of a rank of nobility that the player has just reached.
class NobilityGiftFrame : public BaseFrameTip {
  public:
    static inline Single<NobilityGiftFrame> m_pThis;
    NobilityGiftFrame() : BaseFrameTip("NobilityGiftFrame.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrameTip::Show;
    void Show(int rank);
    void ShowFrame() override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _refresh();
    void _greet();
    void _offer();

    int m_rank = -1;
    float m_restY = -1;  // the height from which the badge rises
};
