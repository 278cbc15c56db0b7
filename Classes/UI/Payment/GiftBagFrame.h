#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Payment/GiftPage.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The gift bags: tabs on the left, each with its page (see GiftPage), which may have a second row of tabs for offers.
class GiftBagFrame : public FormBase {
  public:
    static inline Single<GiftBagFrame> m_pThis;
    GiftBagFrame() : FormBase("GiftBag.xml", Frame_Centred | Frame_Mutex) { m_closesAnimated = false; }
    using FormBase::Show;
    void Show(int tab);  // 0: the first tab
    void Refresh();
    // the gifts of these offers have changed, but not the list of offers
    void RefreshMark(const std::vector<int>& marks);
    void RefreshNews();  // updates the red dots
    void Update(float seconds);
    void InitFirstData();  // before another account logs in

    // ---- beside the pages
    void refreshFreeGift();
    void PrimeMemberShipState(bool available, bool hasNews);
    bool HasMembershipNews() const { return m_hasMembership && m_hasMembershipNews; }

  private:
    struct Tab {
        int id;
        bool isHot = false;
        int order = 255;
        std::vector<int> marks{};  // ids of the tab's offers
        bool operator==(const Tab& other) const { return id == other.id; }
    };

    void _initUI() override;
    void _setText() override;
    void _initData() override;
    std::vector<Tab> _collectTabs() const;
    void _fillTab(D_Canvas& cell, const Tab& tab);
    template <bool On>
    void _lightTab(D_Canvas& cell, const Tab& tab);
    void _drawNews(D_Canvas& cell, const Tab& tab);
    void _selMark(const Tab& tab);
    void _bindPage(GiftPage& page);
    void _fillOffer(D_Canvas& cell, int mark);
    void _selTopMenu(int mark);
    void _changeTopMenu(int by);  // the tabs turn in a circle
    void _info();
    void _refreshStores();
    void _refreshGiftLeftIcons();
    void _riceiveFreeGift();

    D_ListBox_Binder<Tab> m_tabs;
    std::map<GiftPage*, D_ListBox_Binder<int>> m_menus;  // ids of offers
    GiftPage* m_page = nullptr;
    int m_tab = 0, m_mark = 0;
    float m_firstIcon = 0;  // where the row of icons begins
    bool m_hasMembership = false, m_hasMembershipNews = false;
};
