#pragma once
#include "Classes/UI/Common/FixedPlaces.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Chooses heroes for training, or cards that stand for heroes. The caller's list holds a hero's id, or a card's below
// 0. It counts only if the window's return value is 1.
class HeroNewTrainChooseFrame : public FormBase2 {
  public:
    static inline Single<HeroNewTrainChooseFrame> m_pThis;
    HeroNewTrainChooseFrame() : FormBase2("HeroNewTrainChooseFrame.xml", Frame_Centred) {}
    void Show(int place, std::vector<int>* chosen, bool animated);  // place: in the training camp

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _bindPlaces(D_Control* row);
    void _makePlaces();
    void _placeRows();
    void _refresh();
    std::vector<int> _getCards() const;
    std::vector<int> _getHeroes() const;
    int _left(int entry) const;  // how many more of this entry can be chosen
    void _fillCard(D_Canvas& cell, int entry);
    void _fillHero(D_Canvas& cell, int entry);
    static void _fillPlace(D_Canvas& place, int entry);
    void _clickEntry(int entry);
    bool _choose(int entry);
    void _onClickButtonOneClickFill();

    D_ListBox_Binder<int> m_cards, m_heroes;
    std::vector<D_Canvas*> m_places;  // for the chosen ones
    FixedPlaces<int> m_shown{0};      // entries in these places
    int m_place = 0, m_needed = 0;
    bool m_showsHeroes = false;
    std::vector<int>* m_chosen = nullptr;
};
