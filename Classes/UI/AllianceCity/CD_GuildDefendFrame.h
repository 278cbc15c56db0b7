#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The gate of the alliance's Domain: the next attack, the rewards for attacks that were held off, and the last one's
// replay.
class CD_GuildDefendFrame : public FormBase {
  public:
    static inline Single<CD_GuildDefendFrame> m_pThis;
    CD_GuildDefendFrame() : FormBase("cd_guilddefend.xml", Frame_Centred) {}
    void Show() override;
    void ShowFrame() override;
    void Refresh();
    void ReplayBack(int failed);  // failed 0: the replay begins; otherwise it can't be shown

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _updateEntranceList();
    void _updateReporterCanvas();
    void _updateDailyCanvas();
    void _updateFRewardCanvas();
    void _startFight();
    void _getDaily();
    void _getFirst();
    bool _hasRoomFor(const std::vector<TypeResInfo>& rewards);
    void _fillRank(D_Canvas& cell, const Ranked& alliance);

    RankingBoard m_board;
    bool m_isRanked = false;  // a ranking is shown: it stays until the next answer
};
