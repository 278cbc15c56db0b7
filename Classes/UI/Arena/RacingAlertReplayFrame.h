#pragma once
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The last duels on the ladder, each with its video.
class RacingAlertReplayFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<RacingAlertReplayFrame> m_pThis;
    RacingAlertReplayFrame() : AlertSimpleEmptyFrame("RacingAlertReplayFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(std::vector<NewRacingReportInfo> reports, bool animated);
    const NewRacingReportInfo* GetRacingReportInfo() const;  // the one that is watched, or null
    void ReplayBack(int problem);                            // 0: its end was reached

  private:
    void _initData() override;
    void _fill(D_Canvas& cell, int place);
    void _play(int place);

    std::vector<NewRacingReportInfo> m_reports;
    int m_watched = -1;
};
