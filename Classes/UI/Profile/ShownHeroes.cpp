/*
 * Binds a list of hero cells to a screen and fills it, with null standing for a free place. Free
 * places hide the head and ignore clicks.
 */
#include "Classes/UI/Profile/ShownHeroes.h"

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"

void BindShownHeroes(ShownHeroes& list, BaseFrame* screen, const char* path, std::function<void(int)> open) {
    list.OnClick(screen, [open](BaseFrame*, D_Canvas&, Hero* hero, int place) {
        if (hero) open(place);
        return false;
    });
    list.Bind(screen, path, [](BaseFrame*, D_Canvas& cell, Hero* hero) {
        auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
        head->setVisible(hero);
        if (!hero) return;
        head->SetHero(hero);
        head->ShowTalent(true);
    });
}

void FillShownHeroes(ShownHeroes& list, std::vector<Hero*> heroes) {
    constexpr size_t Places = 6;
    // Two heroes are followed by four nulls, and eight are cut to six; an empty list stays empty
    // and gets no free places.
    if (!heroes.empty()) heroes.resize(Places);
    list.BindItemDatas(std::move(heroes));
}
