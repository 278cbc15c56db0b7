#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"

class D_Canvas;
struct T_PetEggTrain;

// Merges several eggs of a kind into one of a better kind.
class PetEggTrainFrame : public BaseSubFrame {
  public:
    static inline Single<PetEggTrainFrame> m_pThis;
    PetEggTrainFrame() : BaseSubFrame("PetTrainFrame.xml") {}
    using BaseSubFrame::Refresh;
    void Refresh(bool) override;
    void RequestEggUp(int withCredit);

  private:
    void _initUI() override;
    void _initData() override;
    D_Canvas& _canvas(int type);
    void _refreshItem(int type, const T_PetEggTrain& training);
    void _refreshRes();
    void _onClickButtonTrain(int type);

    int m_trainEggKind = 0, m_trainCount = 0;  // as the player has requested
};
