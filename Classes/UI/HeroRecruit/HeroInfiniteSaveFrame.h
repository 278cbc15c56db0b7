#pragma once
#include "Classes/UI/Common/FormBase.h"

// The kept draw of the infinite recruitment, which the player may take.
class HeroInfiniteSaveFrame : public FormBase {
  public:
    static inline Single<HeroInfiniteSaveFrame> m_pThis;
    HeroInfiniteSaveFrame() : FormBase("HeroInfiniteSaveNew.xml", Frame_Centred | Frame_Mutex) {
        m_closesAnimated = false;
    }
    void Reflash();  // after another draw was kept
    void Server_RespHeroInfiniteGetReward();

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control*) override { Close(false); }  // without a sound
};
