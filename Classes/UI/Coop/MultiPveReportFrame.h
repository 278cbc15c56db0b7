#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct MultiPveReward;
union MSG_RESP_MPVE_ROOM_RESTART;

// The result of a Battle for two. A victory brings six cards, which the player turns one by one, each for a higher
// price; or a single card once he has used up his rewards.
class MultiPveReportFrame : public BaseFrame {
  public:
    static inline Single<MultiPveReportFrame> m_pThis;
    MultiPveReportFrame() : BaseFrame("MultiPveBattleReport.xml", Frame_Centred | Frame_Mutex) {}
    void ShowResult();
    void Close(bool animated) override;
    void SetWon(bool won) { m_hasWon = won; }
    void SetRestarts(bool restarts) { m_restarts = restarts; }  // true: both players go back to their room
    void ShowCard(int reward);                                  // shows the reward of the turned card
    void DoGetCard();                                           // called after the payment for a card
    void ResRestartRoom(const MSG_RESP_MPVE_ROOM_RESTART* answer);

  private:
    static constexpr int Cards = 6, None = -1;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showWin();
    void _opened(int effect);
    void _dealAfter(float seconds);
    void _deal();
    void _flyOut(int card);
    void _dropIn(const MultiPveReward& reward);
    void _cover();
    void _turn(int card, bool faceUp);
    void _showFace(int card, const MultiPveReward& reward);
    void _showCosts();
    void _clickCard(int card);
    void _exit();
    void _leave();

    bool m_hasWon = false, m_restarts = false, m_isRestarting = false, m_isTurning = false;
    int m_chosen = None, m_turned = 0;
    std::array<bool, Cards> m_isOpen{};
    std::array<engine::Point, Cards> m_places;
    engine::Point m_lastPlace;  // of the single card
};
