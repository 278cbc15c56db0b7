#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The player and his rival in the preliminaries of the season tournament.
class PvpVsFrame : public BaseFrame {
  public:
    static inline Single<PvpVsFrame> m_pThis;
    PvpVsFrame() : BaseFrame("PvpVs.xml", Frame_Centred | Frame_Mutex) {}
    void ShowFrame() override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _refresh();
    void _playEnterAction();
    void _fight();
    void _askForAnother();
    void _showTeam(bool own);
    std::map<std::string, float> m_places;  // where the layout placed both sides
};
