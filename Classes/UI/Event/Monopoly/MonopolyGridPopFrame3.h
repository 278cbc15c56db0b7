#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Two dice, thrown up to three times: a double wins. Whether one comes the last roll has settled already.
class MonopolyGridPopFrame3 : public FormBase2 {
  public:
    static inline Single<MonopolyGridPopFrame3> m_pThis;
    MonopolyGridPopFrame3() : FormBase2("MonopolyGridPopFrame3.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int winningFace, std::function<void()> done);  // 0: none wins
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _refresh(bool throws);
    void _onClickBegin();
    void _setDiceIndex();
    void _playShakeDiceEnd();

    int m_left = 0, m_winning = 0;
    std::array<int, 2> m_faces{};
    std::function<void()> m_done;
};
