#pragma once
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/FormBase.h"

struct T_ItemInfo;

// Shows which resources a purchase lacks, and offers to get them with items from the bag, or for starlight.
class SupplyResFrame : public FormBase {
  public:
    static inline Single<SupplyResFrame> m_pThis;
    SupplyResFrame() : FormBase("SupplyResFrame.xml", Frame_Centred | Frame_Mutex) {}

    using Needs = std::vector<Player_Res::ResItem>;
    using BaseFrame::Show;
    // If the player closes the window, `opener` opens again. If he pays with starlight, he pays for the whole order, as
    // in its own dialog.
    void Show(const Needs& needs, BaseFrame* opener, E_PayAlertType alert = {}, const std::vector<int>& order = {});
    void Refresh();  // after a change of the bag

  private:
    struct Offer {
        const T_ItemInfo* item = nullptr;  // null: a purchase for starlight
        int count = 0;
    };

    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _doClose() override;
    void _choose(size_t place);
    void _updateMenu();
    void _updateTop();
    void _updateList();
    void _fillItem(D_Canvas& row, const Offer& offer);
    void _fillPurchase(D_Canvas& row);
    void _fillStars(D_Canvas& row);
    bool _sellsMissing() const;
    size_t _nextShort() const;  // index of the next missing resource; 0: there is none
    int _missingUnits(const Offer& offer) const;
    void _use(const Offer& offer);
    void _buy();
    const Player_Res::ResItem& _need() const { return m_needs[m_chosen]; }

    Needs m_needs;
    BaseFrame* m_opener = nullptr;
    E_PayAlertType m_alert = {};
    std::vector<int> m_order;
    size_t m_chosen = 0;
    std::vector<Offer> m_offers;
};
