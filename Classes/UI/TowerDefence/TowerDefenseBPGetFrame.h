#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase.h"

// What a claim of the towers' pass has brought, or would have brought besides.
class TowerDefenseBPGetFrame : public FormBase {
  public:
    static inline Single<TowerDefenseBPGetFrame> m_pThis;
    TowerDefenseBPGetFrame() : FormBase("TowerDefenseBPGetFrame.xml", Frame_Centred) {}
    void SetItems(const std::vector<TypeResInfoBig>& free, const std::vector<TypeResInfoBig>& paid);  // shows them

  private:
    void _initUI() override;
};
