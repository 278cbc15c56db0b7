#pragma once
#include "Classes/UI/Bag/ExchangeChain.h"
#include "Classes/UI/Common/FormBase.h"

class D_ItemNewCanvas;
struct T_HeroHoly_Data;
struct TypeResInfoBig;

enum E_HolyUpFrame : int { HolyUp_Level = 1, HolyUp_Star = 2, HolyUp_Exchange = 3 };

// Raises a relic by a level or a star, and makes the materials for it. Chips of other relics can help to pay for a
// star.
class HolyUpFrame : public FormBase {
  public:
    static inline Single<HolyUpFrame> m_pThis;
    HolyUpFrame() : FormBase("HolyUp.xml", Frame_Centred | Frame_Mutex | Frame_Still) {}
    void Show(int relic, E_HolyUpFrame page);
    void Reflash();

  private:
    using FormBase::Show;
    using Chosen = std::map<int, int>;  // chips by relic
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    void _openPage(int page);
    void _openExchange();
    void _setTitle(int text);
    void _step(bool next);
    void _showNext(const T_HeroHoly_Data& relic, bool isDone);

    // ---- the price
    D_ItemNewCanvas* _nextCell();
    void _refreshCosts(const T_HeroHoly_Data& relic);
    void _addCost(const TypeResInfoBig& cost);
    void _addChips(const T_HeroHoly_Data& relic, u8 quality, int count);
    void _raise();
    void _itemChanged(u16 item);
    void _relicChanged(u16 id);

    int m_relic = 0;
    E_HolyUpFrame m_page = HolyUp_Level;
    std::map<u8, Chosen> m_chosen;  // chosen chips, by quality
    int m_costs = 0;
    bool m_isCovered = true;  // the player can pay all costs
    int m_material = 0;       // the item among the costs that can be made from other items; 0: none
    ExchangeChain m_exchange;
};
