#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct TypeResInfoBig;

// Three cards: the player turns one, and takes its reward, or twice as much for a small task.
class FreeLotteryFrame : public BaseFrame {
  public:
    static inline Single<FreeLotteryFrame> m_pThis;
    FreeLotteryFrame() : BaseFrame("FreeLottery.xml", Frame_Centred) {}
    void Close(bool animated) override;
    void Refresh();
    void Reveal();                                  // shows the card that was just turned
    void SendToMail(const TypeResInfoBig& reward);  // the card stays open until it has arrived

  private:
    void _initUI() override;
    void _initData() override;
    void _update(float);
    void _refreshCard(D_Canvas& card, int number);
    void _refreshTexts();
    void _turn(int card);
    void _claim();
    void _double();
    void _showRewards();
    void _arrive(int);

    float m_rest = 0;  // the height at which cards float
    bool m_isPaused = false, m_isSending = false;
    bool m_leaves = false;       // for where the task is done
    std::vector<int> m_flights;  // effects that carry the last reward to the letters
};
