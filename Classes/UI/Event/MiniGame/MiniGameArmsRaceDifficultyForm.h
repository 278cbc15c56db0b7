#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Chooses how hard a run of the arms race is, and whether an item protects its combo. The last choice is kept.
class MiniGameArmsRaceDifficultyForm : public AlertSimpleEmptyFrame {
  public:
    static inline Single<MiniGameArmsRaceDifficultyForm> m_pThis;
    MiniGameArmsRaceDifficultyForm() : AlertSimpleEmptyFrame("MiniGameArmsRaceDifficultyForm.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _choose(int race);
    void _start();

    std::vector<D_Canvas*> m_options;
    int m_race = 0;
};
