#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase.h"

// The rewards just claimed from the towers' season pass, and those that the second track would have added.
class TowerDefenseBPGetFrame : public FormBase {
  public:
    static inline Single<TowerDefenseBPGetFrame> m_pThis;
    TowerDefenseBPGetFrame() : FormBase("TowerDefenseBPGetFrame.xml", Frame_Centred) { m_closesAnimated = false; }
    // shows the rewards of both tracks
    void SetItems(const std::vector<TypeResInfoBig>& free, const std::vector<TypeResInfoBig>& paid);

  private:
    void _initUI() override;
};
