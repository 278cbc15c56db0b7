#pragma once
#include "Classes/UI/Common/FormBase.h"

struct T_SkillInfo;

// The two skills of the first series of building looks that the player has collected. The one he reads last becomes
// active.
class ManualBuildIntensifyInfoFrame : public FormBase {
  public:
    static inline Single<ManualBuildIntensifyInfoFrame> m_pThis;
    ManualBuildIntensifyInfoFrame()
        : FormBase("ManualBuildIntensifyInfoFrame.xml", Frame_Centred | Frame_ShadeCloses) {}
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _choose(int side);

    int m_mark = 0, m_side = 0;  // m_mark: the series; 0: none is collected
    std::array<const T_SkillInfo*, 2> m_skills{};
};
