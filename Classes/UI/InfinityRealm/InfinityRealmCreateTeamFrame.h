/*
 * Hands _found to AlertSimpleFrame as a callback. Callers use Open rather than Show, because it
 * also resets the inputs.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Founds a team for the infinity realm.
class InfinityRealmCreateTeamFrame : public AlertSimpleFrame {
  public:
    static inline Single<InfinityRealmCreateTeamFrame> m_pThis;
    InfinityRealmCreateTeamFrame() : AlertSimpleFrame("InfinityRealmCreateTeamFrame.xml") {}
    void Open();

  private:
    void _initUI() override;
    void _found();
};
