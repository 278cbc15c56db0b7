#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Payment/GiftPage.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The gift bag: tabs on the left, each with a page of its own (see GiftPage), and offers that share a tab above it.
class GiftBagFrame : public FormBase {
  public:
    static inline Single<GiftBagFrame> m_pThis;
    GiftBagFrame() : FormBase("GiftBag.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(int tab);  // 0: the first one
    void Refresh();
    void RefreshMark(const std::vector<int>& marks);  // gifts of these offers have changed, the offers have not
    void RefreshNews();                               // the red dots
    void Update(float seconds);
    void InitFirstData();  // another user

    // ---- beside the pages
    void refreshFreeGift();
    void PrimeMemberShipState(bool available, bool hasNews);
    bool HasMembershipNews() const { return m_hasMembership && m_hasMembershipNews; }

  private:
    struct Tab {
        int id;
        bool isHot = false;
        int order = 255;
        std::vector<int> marks{};  // of its offers
        bool operator==(const Tab& other) const { return id == other.id; }
    };

    void _initUI() override;
    void _setText() override;
    void _initData() override;
    std::vector<Tab> _collectTabs() const;
    void _fillTab(D_Canvas& cell, const Tab& tab);
    void _drawNews(D_Canvas& cell, const Tab& tab);
    void _selMark(const Tab& tab);
    void _fillOffer(D_Canvas& cell, int mark);
    void _selTopMenu(int mark);
    void _changeTopMenu(int by);  // around in a circle
    void _info();
    void _refreshStores();
    void _refreshGiftLeftIcons();
    void _riceiveFreeGift();

    D_ListBox_Binder<Tab> m_tabs;
    D_ListBox_Binder<int> m_menu;  // marks
    GiftPage* m_page = nullptr;
    int m_tab = 0, m_mark = 0;
    int m_freeEffect = -1;
    bool m_hasMembership = false, m_hasMembershipNews = false;
};
