/*
 * Declares a window that displays the battle results given to Show; it keeps no copy of them in a
 * field of its own.
 */
#pragma once
#include "Classes/UI/Common/FormBase2.h"

struct ConsortiaLastBattleInfo;

// The results of an alliance's last battles.
class ConsortiaNewHonorFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewHonorFrame> m_pThis;
    ConsortiaNewHonorFrame() : FormBase2("ConsortiaNewHonorFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(const ConsortiaLastBattleInfo& battles, bool animated);

  private:
    void _initUI() override;
    void _fillRecord(const char* row, int place, int number);
};
