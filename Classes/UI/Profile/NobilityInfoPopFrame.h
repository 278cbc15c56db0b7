#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The details of a rank of nobility, on four pages: its daily reward, the feature that it opens, its gift pack, and the
// sum of the player's bonuses.
class NobilityInfoPopFrame : public BaseFrame {
  public:
    static inline Single<NobilityInfoPopFrame> m_pThis;
    NobilityInfoPopFrame() : BaseFrame("NobilityInfoPopNew.xml", Frame_Centred) {}
    void ShowDailyRewrd(int rank) { _open(Page_Daily, rank); }
    void ShowFeatureIntro(int rank, int feature) { _open(Page_Feature, rank, feature); }
    void ShowGift(int rank) { _open(Page_Gift, rank); }
    void ShowNobility() { _open(Page_All, 0); }
    bool GiftPay(int rank, BaseFrame* caller);  // false: the pack can't be bought now, and the player was told why

  private:
    enum E_Page { Page_Daily, Page_Feature, Page_Gift, Page_All };
    struct Bonus {
        std::string picture, text;
        int resource;
        bool operator==(const Bonus&) const = default;
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _open(E_Page page, int rank, int feature = 0);
    void _updateDailyRewrd();
    void _updateFeatureIntro();
    void _updateGift();
    void _updateAll();
    void _fillBonus(D_Canvas& cell, const Bonus& bonus);

    E_Page m_page = Page_Daily;
    int m_rank = 0, m_feature = 0;
    D_ListBox_Binder<Bonus> m_bonuses;
};
