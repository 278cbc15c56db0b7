#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Hero cards that the player has just got. Cards that he has already turn into coins: then both id and amount are
// given.
class HeroCardGetFrame : public FormBase2 {
  public:
    static inline Single<HeroCardGetFrame> m_pThis;
    HeroCardGetFrame() : FormBase2("HeroCardGetFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(const std::vector<TypeResInfoBig>& rewards);
    void ShowFrame() override;

  private:
    void _initUI() override;
    void _reveal();
    void _bindItem(D_Canvas& cell, const TypeResInfoBig& reward);

    std::vector<TypeResInfoBig> m_rewards;
    D_ListBox_Binder<TypeResInfoBig> m_list;
};
