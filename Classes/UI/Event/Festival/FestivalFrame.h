#pragma once
#include "Classes/Net/NetCenter/FestivalHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// The festivals of these days, a tab each, with what they exchange. Where an offer takes heroes, the player chooses
// them in its row, for one offer at a time.
class FestivalFrame : public FormBase {
  public:
    static inline Single<FestivalFrame> m_pThis;
    FestivalFrame() : FormBase("FestivalNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show() override;
    int GetFestival() const { return m_festival; }
    int GetHelpTextId() const;  // 0: no festival
    void Update();              // shows the time that is left
    void RespFestivalExchangeSuccess();
    void RespFestivalInfo();       // other festivals may run now
    void SetHeroSelect(int hero);  // 0: nobody
    void DoRequestFestivalExchange(u16 offer, i32 first, i32 second);

  private:
    enum E_Status { Offer_Open, Offer_TooDear, Offer_Taken };
    void _initUI() override;
    void _initData() override;
    void _listTabs();
    void _select(int festival);
    void _refresh();
    E_Status _statusOf(const FestivalOffer& offer) const;
    bool _isReady(const FestivalOffer& offer) const;
    void _fillOffer(D_Canvas& row, const FestivalOffer& offer);
    void _fillGoods(D_Canvas& row, u16 id);
    void _fillHeroes(D_Canvas& row, u16 id);
    void _fillHero(D_Canvas& place, const FestivalOffer& offer, size_t n);
    std::vector<i32> _candidates(const FestivalOffer& offer, size_t n) const;
    Hero* _chosen(u16 offer, size_t n) const;  // null: no hero is chosen yet
    void _choose(u16 offer, size_t n);
    void _exchange(u16 id);

    int m_festival = -1;
    D_ListBox_Binder<u16> m_goodsOffers, m_heroOffers;  // by their ids
    u16 m_offer = 0;                                    // the offer whose heroes are being chosen
    std::array<i32, 2> m_heroes{};
    size_t m_place = 0;  // the place in that offer
};
