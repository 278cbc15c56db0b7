#pragma once
#include "Classes/UI/Common/FormBase.h"

// The kept draw of the infinite recruitment, which the player may take.
class HeroInfiniteSaveFrame : public FormBase {
  public:
    static inline Single<HeroInfiniteSaveFrame> m_pThis;
    HeroInfiniteSaveFrame() : FormBase("HeroInfiniteSaveNew.xml", Frame_Centred | Frame_Mutex) {}
    void Reflash();  // after another draw was kept
    void Server_RespHeroInfiniteGetReward();

  private:
    void _initUI() override;
    void _initData() override;
};
