// The places of tasks with heroes and pets.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Task/TaskPlace.h"

namespace {

// Besides being a place of its own, this is the fallback of withHero, which passes an empty wish
// because it is never read.
void openHall(const TaskWish&) { HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes); }

// Opens the first suitable hero who can fight, or else the hall of heroes.
template <class Suits, class Open>
void withHero(Suits suits, Open open) {
    // Fighting is checked here, so the conditions below leave it out. The order of the tests
    // matters: info is checked before UnFight is read and before suits runs, which lets the
    // conditions use hero.info freely.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight && suits(*hero)) return open(hero);
    openHall({});
}

// Accepts every hero it is asked about, but withHero asks only about those who can fight.
bool anybody(const Hero&) { return true; }

void openTalents(const TaskWish&) {
    withHero(anybody, [](Hero* hero) {
        HeroMainFrame::m_pThis->Show(hero, Refresh_Talent, MainTab_Basics);
        HeroTalentFrame::m_pThis->Show(hero, true);
    });
}

// The hero's page opens first, then the upgrade window for the same hero; what selects the kind of
// upgrade.
void raise(Hero* hero, E_HeroUpgrade what) {
    HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Basics);
    HeroUpgradeFrame::m_pThis->Show(hero, what, true);
}

void raiseLevel(const TaskWish&) {
    withHero(anybody, [](Hero* hero) { raise(hero, Upgrade_Level); });
}

void raiseSkill(const TaskWish&) {
    // Heroes whose skill experience has reached the maximum are passed over; when all are full,
    // the hall opens.
    const auto isLearning = [](const Hero& hero) {
        return u32(hero.skillExp) < StaticDB::GetHeroMaxSkillExp(hero.info->Id);
    };
    withHero(isLearning, [](Hero* hero) { raise(hero, Upgrade_Skill); });
}

// Unlike raiseSkill, this doesn't look at the experience, so the first fighting hero is shown even
// with a full skill.
void openFirstSkill(const TaskWish&) {
    withHero(anybody, [](Hero* hero) { raise(hero, Upgrade_Skill); });
}

void openRunes(const TaskWish&) {
    const auto canInscribe = [](const Hero& hero) {
        // Four stars are enough here, and the static data must know the level after the present
        // one. A hero at inscription level 6 suits only if level 7 exists.
        return hero.info->Star >= 4 && StaticDB::GetInscriptionLvlInfo(hero.inscriptionLevel + 1);
    };
    withHero(canInscribe, [=](Hero* hero) {
        // Asked only once a suitable hero is found. If the feature is closed, no page opens and
        // the hall isn't used as a substitute; the hall is for having no such hero.
        if (Player_Power::m_pThis->CheckFeatureOpen(Feature_Runes))
            HeroMainFrame::m_pThis->Show(hero, Refresh_Rune, MainTab_Basics);
    });
}

// The fate is a main tab of the hero's page, so it is chosen by the last argument, while the page
// type stays the one used for skills.
void openFate(const TaskWish&) {
    withHero(anybody, [](Hero* hero) { HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Fate); });
}

// One entry can serve several kinds of source: the first answers to task 14, pass 14 and bounty
// 106 alike. Equal numbers need not share a place, though: task 16 opens recruiting with
// Recruit_Credit, while pass 16 just names the screen.
const TaskPlaces s_places({
    {{.task = 14, .pass = 14, .bounty = 106}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = openHall}},
    {{.pass = 37}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = openHall}},
    {{.task = 15, .pass = 15},
     {.building = Base_PetHouse,
      .unbuilt = Phrase::NoPetHouse,
      .open = [](auto&) { PetHatcheryFrame::m_pThis->Show(); }}},
    {{.task = 16}, {.open = [](auto&) { HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit); }}},
    {{.pass = 16}, {.screen = "HeroRecruitNewFrame"}},
    {{.task = 17, .pass = 17}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = openTalents}},
    {{.task = 18, .pass = 18}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = raiseSkill}},
    {{.event = 5}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = openFirstSkill}},
    {{.task = 21, .pass = 21}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = raiseLevel}},
    {{.task = 22, .pass = 22},
     {.building = Base_PetHouse, .unbuilt = Phrase::NoPetHouse, .screen = "Pet_GashaponFrame"}},
    {{.task = 26}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = openRunes}},
    {{.task = 27}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = openFate}},
    {{.task = 56}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = raiseLevel}},
    {{.pass = 38},
     {.building = Base_Armoury,
      .unbuilt = Phrase::NoArmoury,
      .open = [](auto&) { HeroEntranceFrame::m_pThis->Show(Entrance_SoulArms, Train_Heroes); }}},
});

}  // namespace
