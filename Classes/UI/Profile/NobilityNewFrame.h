#pragma once
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/UI/Common/FormBase2.h"

// The ranks of nobility: the features that each opens, its daily reward and its gift pack, and the talents that the
// player can buy.
class NobilityNewFrame : public FormBase2 {
  public:
    static inline Single<NobilityNewFrame> m_pThis;
    NobilityNewFrame() : FormBase2("NobilityNewFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void ShowFrame() override;
    void DoRequestGainNobilityAward();  // claims today's reward

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(const T_NobilityInfo* rank);  // rank: null for the player's own
    void _followRank();
    void _refreshInfo();
    void _refreshArrows();
    void _refreshFeatures();
    void _refreshGifts();
    void _refreshTalents();
    void _showTalent(D_Canvas& cell, const T_NobilityTalent& talent);
    void _showBonus(D_Canvas& cell, int index);
    void _showCell(D_Canvas& cell, const char* picture, const std::string& text, bool isLocked, bool isMore);
    void _explain(int id, bool tellsAlone);  // id: a talent's level, or with tellsAlone a resource
    void _onClickDailyGiftImage();
    void _onClickNobilityGiftImage();
    void _onMsgRefresh(int kind);

    const T_NobilityInfo *m_shown = nullptr, *m_own = nullptr;
    D_Control* m_next = nullptr;  // shows the talent that comes next
};
