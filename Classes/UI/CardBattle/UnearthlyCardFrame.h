#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct T_UnearthlyCard;
struct T_Unearthly_CardData;

// All cards of the Battle of Cards: first the player's, below them the others.
class UnearthlyCardFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyCardFrame> m_pThis;
    UnearthlyCardFrame() : BaseFrame("UnearthlyCard.xml", Frame_Centred | Frame_Mutex) {}
    const std::vector<const T_UnearthlyCard*>& GetCards() const { return m_shown; }  // in the order of the list
    void Reflash() { _setTab(m_tab); }

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _setTab(int tab);
    D_Canvas& _row(size_t n);
    void _bindItem(D_Canvas& cell, const T_UnearthlyCard& card, const T_Unearthly_CardData* own);

    int m_tab = 0;
    std::vector<const T_UnearthlyCard*> m_shown;
};
