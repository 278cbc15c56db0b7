#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Calls the Bone King, and reveals his attributes.
class WorldBossUnDeadSummonFrame : public FormBase2 {
  public:
    static inline Single<WorldBossUnDeadSummonFrame> m_pThis;
    WorldBossUnDeadSummonFrame() : FormBase2("WorldBossUnDeadSummonFrame.xml", Frame_Centred) {}
    void ShowFrame() override;

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _call();
    void _reveal();
    void _fillParts();
    void _showPart(int part);
    void _stopEffects();

    static constexpr int Parts = 4;
    std::array<D_Control*, Parts> m_parts{};
    std::array<engine::Point, Parts> m_homes;  // where the layout placed the controls
    bool m_hasCome = false;
};
