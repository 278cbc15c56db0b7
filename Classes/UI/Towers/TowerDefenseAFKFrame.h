#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The finds of the heroes' patrol in the Towers of the pass.
class TowerDefenseAFKFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<TowerDefenseAFKFrame> m_pThis;
    TowerDefenseAFKFrame() : AlertSimpleEmptyFrame("TowerDefenseAFKFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(std::vector<TypeResInfoBig> rewards, int seconds);
    void ShowFrame() override {}  // doesn't come back after another screen, because the finds are claimed by then
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _update(float seconds);
    void _take(const std::vector<TypeResInfoBig>& rewards, int kind);
    void _claim();
    void _offerFast();

    std::vector<TypeResInfoBig> m_rewards;
    float m_seconds = 0;
};
