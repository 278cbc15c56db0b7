#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/FormBase.h"

// Places a bet: the player buys a gift bag, and gets it if the chosen competitor wins.
class PvpQuizGiftBagFrame : public FormBase {
  public:
    static inline Single<PvpQuizGiftBagFrame> m_pThis;
    PvpQuizGiftBagFrame() : FormBase("PvpQuizGiftBag.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(int position);  // position: the competitor's place in the bracket
    void RefreshGuessButtons();

  private:
    static constexpr int Bags = 3;
    void _initUI() override;
    void _setText() override;
    void _buy(size_t bag);
    void _showTeam();
    const MsgPVPPlayer* _player() const;
    int m_position = 0;
};
