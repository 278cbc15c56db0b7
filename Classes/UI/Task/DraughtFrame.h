#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A bounty that is paid with soldiers: the player chooses soldiers who stand ready in his barracks.
class DraughtFrame : public FormBase {
  public:
    static inline Single<DraughtFrame> m_pThis;
    DraughtFrame() : FormBase("Draught.xml", Frame_Centred | Frame_Mutex) {}
    void GoShow(u16 task);
    void RespDonated(bool isAccepted);
    void BountyChanged(u16 task);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _doClose() override;
    void _fillSoldier(D_Canvas& cell, u16 soldier);
    void _fillChosen(D_Canvas& cell, u16 soldier);
    void _takeProgress();
    void _refresh();
    void _choose(u16 soldier);
    void _press(D_Control*) { m_isHeld = false; }
    void _keep(D_Control* cell);
    void _takeBack(u16 soldier);
    void _donate();
    int _ready(u16 soldier) const;
    int _pending() const;  // number that the chosen soldiers count for

    u16 m_task = 0;
    int m_progress = 0, m_goal = 0;
    std::vector<u16> m_kinds;                // the kinds of soldiers that the bounty takes
    std::map<u16, int> m_chosen, m_leaving;  // numbers by soldier; m_leaving: sent to the server already
    bool m_isLeaving = false;                // by the close button
    bool m_isHeld = false;                   // true after a long press: the tap that ends it doesn't count
    D_ListBox_Binder<u16> m_soldiers, m_selected;
};
