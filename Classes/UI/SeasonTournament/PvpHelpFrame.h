/*
 * Shows a title and a scrolling text, which is set anew whenever the window's data are
 * initialised.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

// The rules of the season tournament.
class PvpHelpFrame : public FormBase {
  public:
    static inline Single<PvpHelpFrame> m_pThis;
    PvpHelpFrame() : FormBase("PvpHelp.xml", Frame_Centred | Frame_Mutex | Frame_Still) {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
};
