#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

// The war of the camps: the nine castles of both sides, and their scores. A player who has chosen a side attacks the
// castles of the other.
class PW_MainFrame : public BaseFrame2 {
  public:
    static inline Single<PW_MainFrame> m_pThis;
    PW_MainFrame() : BaseFrame2("PW_MainFrame.xml") {}
    void Show() override;
    void ShowFrame() override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _refreshCastles();
    void _updateTime();
    void _playMap();
    void _playMapAction(const char* path, float seconds);
};
