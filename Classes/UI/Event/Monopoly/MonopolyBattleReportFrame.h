/*
 * Declares the frame for a duel's result, which gets the opponent and the result through two
 * separate calls.
 */
#pragma once
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "Classes/UI/Common/FormBase.h"

// The result of a duel in The long journey.
class MonopolyBattleReportFrame : public FormBase {
  public:
    static inline Single<MonopolyBattleReportFrame> m_pThis;
    MonopolyBattleReportFrame() : FormBase("MonopolyBattleReportFrame.xml", Frame_Centred | Frame_Still) {}
    using FormBase::Show;
    void SetOpponent(std::string name, HeadInfo head);  // the opponent whom the player challenges
    void Show(const MSG_RESP_MONOPOLY_BATTLE_RESULT& result);
    void ShowFrame() override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _doClose() override;
    void _playEnding();
    void _leave();
    void _showDetails();
    // Kept beyond Show, because ShowFrame plays the ending again and the details need the outcome.
    bool m_hasWon = false;
    // Written by SetOpponent and read by _showDetails; Show leaves both as they are.
    std::string m_opponent;
    HeadInfo m_opponentHead{};
};
