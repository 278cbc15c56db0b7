#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Chooses who goes into training: heroes, or cards that stand for them. The list belongs to the caller: a hero's id, or
// a card's below 0. It counts only when the window leaves 1 behind.
class HeroNewTrainChooseFrame : public FormBase2 {
  public:
    static inline Single<HeroNewTrainChooseFrame> m_pThis;
    HeroNewTrainChooseFrame() : FormBase2("HeroNewTrainChooseFrame.xml", Frame_Centred) {}
    void Show(int place, std::vector<int>* chosen, bool animated);  // of the training camp

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh();
    std::vector<int> _getCards() const;
    std::vector<int> _getHeroes() const;
    int _left(int entry) const;  // that could still be chosen
    void _fillEntry(D_Canvas& cell, int entry);
    void _clickEntry(int entry);
    bool _choose(int entry);
    void _onClickButtonOneClickFill();

    D_ListBox_Binder<int> m_list;
    int m_place = 0, m_needed = 0;
    bool m_showsHeroes = false;
    std::vector<int>* m_chosen = nullptr;
};
