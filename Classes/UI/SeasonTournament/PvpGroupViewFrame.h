/*
 * Offers a session's divisions as a list and passes the chosen number to a function that the
 * caller supplies.
 */
#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Chooses a division of a session of the season tournament.
class PvpGroupViewFrame : public FormBase {
  public:
    static inline Single<PvpGroupViewFrame> m_pThis;
    PvpGroupViewFrame() : FormBase("PvpGroupView.xml", Frame_Centred | Frame_Mutex | Frame_Still) {}
    using FormBase::Show;
    // division: the present one
    void Show(std::function<void(int division)> choose, const PvpSession& session, int division);

  private:
    void _initUI() override;
    void _setText() override;
    void _fill(D_Canvas& cell, int division);
    void _choose(int division);

    D_ListBox_Binder<int> m_divisions;
    // Replaced at each Show that finds the window closed. It may be empty; a choice then just
    // closes the window.
    std::function<void(int)> m_choose;
    PvpSession m_session{};
    int m_division = 0;
};
