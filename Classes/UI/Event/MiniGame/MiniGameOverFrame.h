#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

enum E_GameOver : int { Over_Restart = 1, Over_Revive = 2 };

// A mini-game is lost: the player begins anew, or pays to go on. The game's screen acts on his choice.
class MiniGameOverFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<MiniGameOverFrame> m_pThis;
    MiniGameOverFrame() : AlertSimpleEmptyFrame("MiniGameOverFrame.xml") {}
    using Answer = std::function<void(E_GameOver choice, bool canPay)>;
    using AlertSimpleEmptyFrame::Show;
    void Show(int textId, u16 resource, Answer answer, bool isFree, int cost);

  private:
    void _initUI() override;
    void _choose(E_GameOver choice);
    bool _canPay() const;

    Answer m_answer;
    u16 m_resource = 0;
    int m_cost = 0;  // 0: going on is free
};
