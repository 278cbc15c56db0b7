#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Two dice, thrown up to three times: a double wins. The server has already decided whether a double comes.
class MonopolyGridPopFrame3 : public FormBase2 {
  public:
    static inline Single<MonopolyGridPopFrame3> m_pThis;
    MonopolyGridPopFrame3() : FormBase2("MonopolyGridPopFrame3.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int winningFace, std::function<void()> done);  // winningFace 0: no double comes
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
