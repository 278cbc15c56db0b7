#pragma once
#include "Classes/UI/Common/BaseFrame.h"

union MSG_RESP_CONSORTIA_BATTLE_RESULT;
union MSG_RESP_POWERWAR_BATTLE_RESULT;

// The result of an attack in the Alliance Battle and the War of the camps, with its losses.
class ConsortiaBattleReportFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaBattleReportFrame> m_pThis;
    ConsortiaBattleReportFrame() : BaseFrame("ConsortiaBattleReportNew.xml", Frame_Centred | Frame_Mutex) {}

    void ShowConsortiaBattleResult(const MSG_RESP_CONSORTIA_BATTLE_RESULT& result);
    void ShowPWBattleResult(const MSG_RESP_POWERWAR_BATTLE_RESULT& result);
    void Close(bool animated) override;

  private:
    struct Result {
        int stars = 0;  // 0: the attack has failed
        bool counts = true;
        int points = 0, reputation = -1;         // -1: the mode has no reputation
        int pointsKind = 0, reputationKind = 0;  // resources
    };
    void _report(const Result& result);
    void _show(const Result& result);
    void _initUI() override;
    void _playEnding(int stars);
    void _stopEffects();
    void _updateLostCanvas(bool isWon);
    void _leave();
    bool m_isWon = false;
};
