#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Opens the next layer of the infinity realm, for beaten bosses or for items.
class InfinityRealmUnlockLayerFrame : public AlertSimpleFrame {
  public:
    static inline Single<InfinityRealmUnlockLayerFrame> m_pThis;
    InfinityRealmUnlockLayerFrame() : AlertSimpleFrame("InfinityRealmUnlockLayerFrame.xml") {}
    void Open();

  private:
    void _refresh();
    static void _unlock(bool withItems);
};
