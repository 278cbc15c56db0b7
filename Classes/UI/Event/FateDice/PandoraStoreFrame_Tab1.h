#pragma once
#include "Classes/UI/Event/FateDice/PandoraStorePage.h"

// The store's page that sells dice and other goods for diamonds.
class PandoraStoreFrame_Tab1 : public PandoraStorePage {
  public:
    static inline Single<PandoraStoreFrame_Tab1> m_pThis;
    PandoraStoreFrame_Tab1() : PandoraStorePage("PandoraStore_1.xml", 1) {}

  private:
    void _initUI() override;
    void _describe(const T_PandoraStoreItem& goods) override;
    void _refuse(const T_PandoraStoreItem& goods, int verdict) override;
    void _order(const T_PandoraStoreItem& goods, int count) override;
};
