#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

// Raids: the player searches for a city to rob.
class PlunderNewFrame : public BaseFrame2 {
  public:
    static inline Single<PlunderNewFrame> m_pThis;
    PlunderNewFrame() : BaseFrame2("PlunderNewFrame.xml", Frame_Centred) {}
    void Show() override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    static int GetSearchPrice();                   // depends on the level of the city centre
    bool IsUseItem() const { return m_usesItem; }  // an item with which all fallen heroes and troops come home
    void SetUseItem(bool use);
    bool IsSearching() const { return m_searching; }  // the curtain over the search goes on with this screen's effect
    void EndSearch() { m_searching = false; }

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _refreshButton();
    void _placeGifts();
    void _refreshRewards();
    void _onClickCanvasBox(int gift);
    void _checkUse(bool use);
    void _search();
    void _attackRevive(bool revived);
    void _fadeOut();
    void _endPlayLoading();

    static constexpr int Gifts = 3;
    bool m_revived = false, m_searching = false, m_usesItem = false;
};
