#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class FormBase;

// The screen that asks decides what both answers do.
enum E_FormationAlertType : int {
    Formation_HeroTeam = 1,
    Formation_Arena = 2,
    Formation_MultiBattle = 5,
    Formation_Championship = 6,
    Formation_TeamDefend = 7,
    Formation_Best3 = 8,
    Formation_GuildWar = 12,
    Formation_Recruit = 13,
    Formation_Recruit2 = 14,
    Formation_Best3Second = 15,
    Formation_Best3Third = 16,
};

// Asks whether to save a changed line-up when the player leaves its screen.
class FormationAlertFrame : public BaseFrame {
  public:
    static inline Single<FormationAlertFrame> m_pThis;
    FormationAlertFrame() : BaseFrame("FormationAlertNew.xml", Frame_Centred | Frame_Mutex) {}

    using BaseFrame::Show;
    void Show(E_FormationAlertType type, bool mutex = true);
    // Call it after Show: it gets 1 for yes and, only for the guild war's type, 0 for no.
    void setAlertCallBack(std::function<void(int answer)> answer) { m_answer = std::move(answer); }

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _closeClickEvt(D_Control* control) override;
    void _clickEvt(D_Control* control);

    E_FormationAlertType m_type = {};
    std::function<void(int)> m_answer;
};
