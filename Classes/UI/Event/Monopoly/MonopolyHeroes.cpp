/*
 * Builds a temporary Hero from the numbers in the record, lets the cell draw it and destroys it
 * before returning.
 */
#include "Classes/UI/Event/Monopoly/MonopolyHeroes.h"

#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"

bool ShowHero(D_HeroNewCanvas& cell, const MonopolyRival& record) {
    constexpr int OnlyShown = 1111;
    Hero* hero = GameObjectManager::m_pThis->Create<Hero>(record.hero);
    // If no hero can be created the cell is hidden, so a cell used before doesn't keep showing its
    // former hero.
    cell.setVisible(hero);
    if (!hero) return false;
    hero->id = OnlyShown;
    hero->SetTalentID(record.talent);
    hero->SetTopLevel(record.topLevel);
    hero->level = record.level;
    hero->SetProtectorLv(record.protectorLevel);
    cell.SetHero(hero);
    cell.ShowTalent(true);
    cell.ShowCamp(true);
    cell.GetHeroData().hero = nullptr;  // the cell has drawn the hero, who is deleted now
    GameObjectManager::m_pThis->DestoryObject(hero);
    return true;
}
