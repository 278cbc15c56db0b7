/*
 * Stages pictures of the windows where heroes are posted to buildings, lend aid or train. The
 * building windows get a Building from the city, found by its base id, while the training pages
 * are reached through the hall that hosts them. Some entries change the player's own objects
 * before they show a window, and those changes outlast the entry.
 */
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroTrain.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Hero/HeroAidFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Hero/HeroNewSiteQuickFrame.h"
#include "Classes/UI/Hero/HeroNewTotemFrame.h"
#include "Classes/UI/Hero/HeroNewTowerFrame.h"
#include "Classes/UI/Hero/HeroNewTrainAlertFrame.h"
#include "Classes/UI/Hero/HeroNewTrainChooseFrame.h"
#include "Classes/UI/Hero/HeroNewTrainSoldierDetailFrame.h"
#include "desktop/studio/Shots.h"

static Building* building(u16 base) {
    // The first building with this base wins. If the city has none, its centre stands in, so a
    // window still gets a building to show; only when that is missing too does need step in.
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->baseId == base) return building;
    return shots::need(GetMainPlayer()->GetCityCenter());
}

// The window for choosing gets the address of this list, so it has to live longer than the
// function that shows it.
static std::vector<int> s_chosen;

static const Shot s_shots[] = {
    {"HeroNewSiteFrame", [] { HeroNewSiteFrame::m_pThis->Show(building(15), false); }},
    {"HeroNewTotemFrame",
     [] {
         shots::need(StaticDB::GetBuildInfo(76));  // the city holds no building that the table lacks
         // Turns a building of base 15 into one of base 76. The same object no longer matches
         // building(15) afterwards, so a later search finds another one or falls back to the
         // centre.
         Building* totem = building(15);
         totem->SetBaseID(76);
         totem->SetLvl(3);
         HeroNewTotemFrame::m_pThis->Show(totem, false);
     }},
    {"HeroNewTowerFrame", [] { HeroNewTowerFrame::m_pThis->Show(building(8), false); }},
    {"HeroNewSiteQuickFrame", [] { HeroNewSiteQuickFrame::m_pThis->Show(nullptr, false); }},
    {"HeroAidFrame",
     [] {
         Hero* hero = shots::need(my<Player_Hero>()->GetFirstHero());
         hero->SetBaseID(61);
         HeroAidFrame::m_pThis->Show(hero, false);
     }},
    {"HeroNewTrainFrame", [] { HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Heroes); }},
    {"HeroNewTrainFrame.busy",
     [] {
         // Replaces the whole list before the page is shown, with two entries that have a nonzero
         // second value and one with 0.
         my<Player_HeroTrain>()->GetHeroTrains() = {{1, 1500}, {2, 3000}, {3, 0}};
         HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Heroes);
     }},
    {"HeroNewTrainSoldierFrame", [] { HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Soldiers); }},
    {"HeroNewTrainSoldierDetailFrame", [] { HeroNewTrainSoldierDetailFrame::m_pThis->Show(1, false, false); }},
    {"HeroNewTrainChooseFrame", [] { HeroNewTrainChooseFrame::m_pThis->Show(2, &s_chosen, false); }},
    {"HeroNewTrainAlertFrame",
     [] {
         HeroNewTrainAlertFrame::m_pThis->Show(68, 60606);
         HeroNewTrainAlertFrame::m_pThis->SetCountDownTime(14'400);
     }},
};
