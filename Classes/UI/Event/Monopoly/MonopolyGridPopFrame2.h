#pragma once
#include "Classes/UI/Common/FormBase2.h"

class D_Canvas;

// Three cards, of which the player turns one. The dice have already decided what lies under it.
class MonopolyGridPopFrame2 : public FormBase2 {
  public:
    static inline Single<MonopolyGridPopFrame2> m_pThis;
    MonopolyGridPopFrame2() : FormBase2("MonopolyGridPopFrame2.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int card, bool byItself, std::function<void()> done);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _turn(int place);
    void _reveal(D_Canvas& card);
    void _finish();

    static constexpr int Cards = 3;

    int m_card = 0;
    std::function<void()> m_done;
};
