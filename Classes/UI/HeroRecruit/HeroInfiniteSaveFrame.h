#pragma once
#include "Classes/UI/Common/FormBase.h"

// The draw that is kept, and may be taken.
class HeroInfiniteSaveFrame : public FormBase {
  public:
    static inline Single<HeroInfiniteSaveFrame> m_pThis;
    HeroInfiniteSaveFrame() : FormBase("HeroInfiniteSaveNew.xml", Frame_Centred | Frame_Mutex) {}
    void Reflash();  // another one is kept
    void Server_RespHeroInfiniteGetReward();

  private:
    void _initUI() override;
    void _initData() override;
};
