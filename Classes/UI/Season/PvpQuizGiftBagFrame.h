#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/FormBase.h"

// A bet is the purchase of a bag, which comes if the chosen player wins.
class PvpQuizGiftBagFrame : public FormBase {
  public:
    static inline Single<PvpQuizGiftBagFrame> m_pThis;
    PvpQuizGiftBagFrame() : FormBase("PvpQuizGiftBag.xml", Frame_Centred | Frame_ShadeCloses) {}
    using FormBase::Show;
    void Show(int position);  // of the player in the bracket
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
