/*
 * Declares a dialog that is opened with a kind of place and ends in a request for the chosen
 * count.
 */
#pragma once
#include "Classes/UI/Bag/ItemPopFrame.h"
#include "Classes/UI/Common/CountEditor.h"

enum E_OpenPopFrame : int { OpenPop_None = 0, OpenPop_ItemGrids = 1, OpenPop_HeroGrids = 2 };

// Sells more places in the bag, or more places for heroes.
class OpenBoxPopFrame : public ItemPopFrame {
  public:
    static inline Single<OpenBoxPopFrame> m_pThis;
    OpenBoxPopFrame() : ItemPopFrame("OpenBoxPopNew.xml") {}
    void DoShow(E_OpenPopFrame type);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _showPrice();
    void _buy();

    // Chosen in DoShow; price, limit and request all depend on it.
    E_OpenPopFrame m_type = OpenPop_None;
    CountEditor m_count;
};
