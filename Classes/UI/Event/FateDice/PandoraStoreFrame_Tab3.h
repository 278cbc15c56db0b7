#pragma once
#include "Classes/UI/Event/FateDice/PandoraStorePage.h"

// The store's page that sells the week's goods for ash.
class PandoraStoreFrame_Tab3 : public PandoraStorePage {
  public:
    static inline Single<PandoraStoreFrame_Tab3> m_pThis;
    PandoraStoreFrame_Tab3() : PandoraStorePage("PandoraStore_3.xml", 3) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _refuse(const T_PandoraStoreItem& goods, int verdict) override;
    void _order(const T_PandoraStoreItem& goods, int count) override;
};
