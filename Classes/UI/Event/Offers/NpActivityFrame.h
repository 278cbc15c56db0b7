#pragma once
#include "Classes/Net/NetCenter/NpActivityHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/WebPictures.h"
#include "Classes/UI/Payment/GiftShopPages.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Offers of an event, sorted by their marks, and beside them the shops for starlight and diamonds.
class NpActivityFrame : public FormBase {
  public:
    static inline Single<NpActivityFrame> m_pThis;
    NpActivityFrame() : FormBase("NpActivity.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(int shop);  // 1: the shop for starlight, 2: the shop for diamonds, 0: the first offers
    void Update(float seconds);
    void Clear();
    void refreshCashShop() { m_tab == CashShop ? m_cash.Refresh() : void(); }
    void refreshDiamondShop() { m_tab == DiamondShop ? m_diamonds.Refresh() : void(); }
    bool IsRed() const;  // true if a gift can be claimed

    void Server_RespNpMarkInfo(const MSG_RESP_NP_MARKINFO* message);
    void Server_RespNpGiftInfo(const MSG_RESP_NP_GIFTINFO* message);
    void Server_RespNpGiftBuy(const MSG_RESP_NP_GIFTBUY* message);
    void Server_RespNpGiftGain(const MSG_RESP_NP_GIFTGAIN* message);

  private:
    enum { AnyTab = -1, CashShop = 256, DiamondShop };  // beside the marks, which are bytes
    struct Tab {
        int id;  // a mark, or a shop
        std::string title;
        bool isHot = false;
        bool operator==(const Tab& other) const { return id == other.id; }
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _initMarkList();
    void _fillTab(D_Canvas& cell, const Tab& tab);
    template <bool On>
    void _lightTab(D_Canvas& cell, const Tab& tab);
    void _selItem(const Tab& tab);
    void _initGiftInfo();
    void _showOffer(const NP_GiftInfo& gift);
    void _fillGift(D_Canvas& row, int gift);
    void _fillSold(D_Canvas& row, const NP_GiftInfo& gift);
    void _fillGiven(D_Canvas& row, const NP_GiftInfo& gift);
    void _updateTimeUI();
    std::string _timeOf(int gift);
    void _click(int gift);
    NP_GiftInfo* _getGiftInfo(int gift);
    const NP_MarkInfo* _mark() const;  // null: a shop is shown

    std::vector<NP_MarkInfo> m_marks;
    std::map<int, std::vector<NP_GiftInfo>> m_gifts;  // by mark
    std::map<int, double> m_times;                    // seconds left, by gift; they go on below 0
    D_ListBox_Binder<Tab> m_tabs;
    std::map<int, D_ListBox_Binder<int>> m_rows;  // gifts, by the kind of their mark
    GiftCashPage m_cash{
        "ShopCanvas",
        "ShopList",
        {"ItemIcon", "ItemPrice", "ItemPriceEtr", "Right", "DiamondCanvas", "CashCanvas", "icon/Assemble/credit.png"}};
    GiftDiamondPage m_diamonds{{"ItemIcon", "ItemPrice", "ItemPriceEtr", "Right", "CashCanvas", "DiamondCanvas",
                                "icon/Assemble/crystal_2.png"}};
    engine::Ptr<WebPictures> m_pictures = engine::Ptr<WebPictures>::take(new WebPictures("NpActivity"));
    int m_tab = AnyTab;
    std::optional<int> m_asked;  // the tab to open once the marks have come
};
