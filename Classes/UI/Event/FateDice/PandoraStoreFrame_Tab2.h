#pragma once
#include "Classes/UI/Event/FateDice/PandoraStorePage.h"

// The store's page that turns dice into chips, and chips into other goods.
class PandoraStoreFrame_Tab2 : public PandoraStorePage {
  public:
    static inline Single<PandoraStoreFrame_Tab2> m_pThis;
    PandoraStoreFrame_Tab2() : PandoraStorePage("PandoraStore_2.xml", 2) {}

  private:
    void _initUI() override;
    void _describe(const T_PandoraStoreItem& goods) override;
    void _showTotal(const T_PandoraStoreItem& goods, int count, bool isTooDear) override;
};
