#pragma once
#include "Classes/UI/Alliance/ConsortiaBattleMemberBaseFrame.h"
#include "engine/Geometry.h"

// Members of an opponent's alliance, two to a column, in a list that scrolls sideways.
class ConsortiaBattleMemberNewFrame : public ConsortiaBattleMemberBaseFrame {
  public:
    static inline Single<ConsortiaBattleMemberNewFrame> m_pThis;
    ConsortiaBattleMemberNewFrame() : ConsortiaBattleMemberBaseFrame("ConsortiaBattleMemberFrame.xml") {}
    void Show(u32 alliance);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh() override;
    void _addMemberList() override;
    void _enableAttack(bool enable) override;
    void _attack() override;

    int m_column = 0;  // the column from which the last attack began
    engine::Point m_offset{};
};
