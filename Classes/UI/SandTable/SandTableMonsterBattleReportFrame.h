#pragma once
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/UI/Common/FormBase.h"

// The result of a battle on the Sand Table. A defeat by monsters can be turned into a victory for starlight.
class SandTableMonsterBattleReportFrame : public FormBase {
  public:
    static inline Single<SandTableMonsterBattleReportFrame> m_pThis;
    SandTableMonsterBattleReportFrame() : FormBase("SandTableMonsterBattleReport.xml", Frame_Centred | Frame_Still) {}
    using FormBase::Show;
    void Show(const MSG_RESP_SAND_TABLE_BATTLE_RESULT& result);
    // after the server refused to turn the defeat
    void ShowAgain() { Show(MSG_RESP_SAND_TABLE_BATTLE_RESULT(m_result)); }
    void ShowFrame() override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _doClose() override;
    void _playEnding();
    void _showReward();
    void _showResource(const char* panel, const SandTableRewardResource& resource);
    void _showPrice();
    void _pass();
    void _leave();
    void _showDetails();
    bool _hasWon() const { return m_result.won == 1; }

    MSG_RESP_SAND_TABLE_BATTLE_RESULT m_result{};
};
