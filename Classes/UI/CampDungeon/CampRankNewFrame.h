#pragma once
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Common/FormBase2.h"

// Who has climbed highest in a tower, and how fast.
class CampRankNewFrame : public FormBase2 {
  public:
    static inline Single<CampRankNewFrame> m_pThis;
    CampRankNewFrame() : FormBase2("CampRankNewFrame.xml", Frame_Centred) {}
    void Show() override { Show(CampTower_Plain, true); }
    virtual void Show(E_CampTower tower, bool animated);
    void AppendItem(MSG_RESP_RANKINFO* page);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _ask(int page);  // -1: the one with the user on it
    void _fillRow(D_Canvas& row, const MSG_RANKUSERINFO& entry, int rank);

    E_CampTower m_tower = CampTower_Plain;
    bool m_isLoading = false;
};
