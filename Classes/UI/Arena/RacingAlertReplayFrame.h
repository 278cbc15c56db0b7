#pragma once
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The player's last duels on the Racing Ladder, each with a replay.
class RacingAlertReplayFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<RacingAlertReplayFrame> m_pThis;
    RacingAlertReplayFrame() : AlertSimpleEmptyFrame("RacingAlertReplayFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(std::vector<NewRacingReportInfo> reports, bool animated);
    const NewRacingReportInfo* GetRacingReportInfo() const;  // the duel that is being replayed, or null
    void ReplayBack(int problem);                            // problem 0: the replay has ended

  private:
    void _initData() override;
    void _fill(D_Canvas& cell, int place);
    void _play(int place);

    std::vector<NewRacingReportInfo> m_reports;
    int m_watched = -1;
};
