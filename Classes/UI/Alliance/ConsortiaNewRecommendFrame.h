/*
 * Declares a window with two lists, recommended alliances and the ranking, which differ in row
 * type and so have a fill method each. Server answers enter through the three public Server_
 * methods, while the private methods serve the window itself. The paging numbers are kept apart,
 * m_page and m_pages beside m_rankPage.
 */
#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// For players without an alliance: a few alliances that would accept them, and the ranking of all alliances.
class ConsortiaNewRecommendFrame : public FormBase {
  public:
    static inline Single<ConsortiaNewRecommendFrame> m_pThis;
    ConsortiaNewRecommendFrame() : FormBase("ConsortiaNewRecommendFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    // An overload with this name would hide the Show versions of the base class, so the
    // using-declaration above keeps them callable.
    void Show(int tab, bool animated);  // 1: recommended, 2: the ranking
    void Server_RespConsortiaRecommend(MSG_RESP_CONSORTIA_RECOMMEND* page);
    void Server_RespQuickJoinConsortia(MSG_RESP_QUICKJOINCONSORTIA* answer);
    void Server_RespRankConsortia(MSG_RESP_RANKCONSORTIA* page);

  private:
    void _initUI() override;
    void _initData() override;
    void _choosePage(D_Control* tab);
    void _updateTime();
    void _turnPage();
    void _joinAny();
    void _fillRecommended(D_Canvas& cell, const ConsortiaRecommendInfo& alliance);
    void _fillRanked(D_Canvas& cell, const MSG_RESP_RANKCONSORTIA_TEMP& alliance, int index);
    void _join(const ConsortiaRecommendInfo& alliance);

    D_ListBox_Binder<ConsortiaRecommendInfo> m_recommended;
    D_ListBox_Binder<MSG_RESP_RANKCONSORTIA_TEMP> m_ranking;
    int m_page = 0, m_pages = 0, m_rankPage = 0;
};
