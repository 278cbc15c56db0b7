#pragma once
#include "Classes/UI/Common/FormBase2.h"

class D_Control;
struct T_MiniGame_Bat_Story;
enum E_ACTIVITY_TYPEID : int;

// The story of the bats' perch: boards open its pages, and each page brings a reward once.
class MiniGameBatStroyForm : public FormBase2 {
  public:
    static inline Single<MiniGameBatStroyForm> m_pThis;
    MiniGameBatStroyForm() : FormBase2("MiniGameBatStroyForm.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(bool isCleared, bool animated);  // isCleared: the present board counts, too

  private:
    enum E_State { Locked, Open, Taken };
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control*) override;
    void _hear(E_ACTIVITY_TYPEID activity, u8 result, u8 operation);
    void _turn(D_Control* button);
    void _refresh();
    void _swing(const char* arrow, float way);
    void _refreshItems(const T_MiniGame_Bat_Story& story, E_State state);
    E_State _stateOf(int page) const;

    int m_page = 0;  // from 0
    bool m_isCleared = false;
};
