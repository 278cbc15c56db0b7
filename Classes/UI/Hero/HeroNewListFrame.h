#pragma once
#include "Classes/UI/Hero/HeroNewFilterListBaseFrame.h"

class Hero;
struct T_HeroInfo;

// The heroes that the guide can point at.
enum E_HeroGuideCanvasType : int {
    HeroGuide_First,
    HeroGuide_Devour,
    HeroGuide_Promotion,
    HeroGuide_Awake,
    HeroGuide_TopLevel,
};

// All heroes of the player, the best first, and his free places for heroes.
class HeroNewListFrame : public HeroNewFilterListBaseFrame {
  public:
    static inline Single<HeroNewListFrame> m_pThis;
    HeroNewListFrame() : HeroNewFilterListBaseFrame("HeroNewListFrame.xml") {}
    void Close(bool animated) override;
    void Refresh(bool keepOffset) override;
    std::map<int, D_Canvas*> GetGuideCavnas(E_HeroGuideCanvasType type);  // by the hero's id, as far as there are any

  private:
    void _initUI() override;
    void _initData() override;
    void _prepareDatas(std::vector<u32>& ids) override;
    void _initListBox() override;
    std::vector<Hero*> _candidates();
    void _fillCell(D_Canvas& cell, u32 item);
    void _fillLevel(D_Canvas& parts, Hero& hero);
    void _fillBadges(D_Canvas& badges, Hero& hero);
    bool _clickCell(u32 item);
};
