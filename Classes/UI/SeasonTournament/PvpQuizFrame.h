#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// Bets on the winner of a division's finals.
class PvpQuizFrame : public BaseFrame {
  public:
    static inline Single<PvpQuizFrame> m_pThis;
    PvpQuizFrame() : BaseFrame("PvpQuiz.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(int division);
    void RefreshGroupInfo(const MSG_RESP_PVP_GUESS_INFO& answer);
    void Unlock();  // after an answer, or a refusal
    const MSG_RESP_PVP_GUESS_INFO& GetGuessInfo() const { return m_info; }

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _request();
    void _step(int by);
    void _choose();
    void _fillPlayer(D_Canvas& cell, const MsgPVPPlayer& player);

    MSG_RESP_PVP_GUESS_INFO m_info{};
    int m_division = 1;
    std::optional<float> m_home;  // where the layout placed the players
};
