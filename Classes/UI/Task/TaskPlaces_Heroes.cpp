// Tasks that heroes and pets are needed for.
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Power.h"
#include "Classes/Logic/ToastFor.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/Hero/HeroAidFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Task/TaskPlace.h"

namespace {

constexpr u16 HeroAltar = 2, Smithy = 22, PetHouse = 77, Armoury = 78;
constexpr int NoAltar = 34219, NoPetHouse = 113050, NoArmoury = 117770;

void openHall(const TaskWish&) { HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes); }

// The first who fights and suits. Without one the hall opens.
template <class Suits, class Open>
void withHero(Suits suits, Open open) {
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight && suits(*hero)) return open(hero);
    openHall({});
}

bool anybody(const Hero&) { return true; }

void openTalents(const TaskWish&) {
    withHero(anybody, [](Hero* hero) {
        HeroMainFrame::m_pThis->Show(hero, Refresh_Talent, MainTab_Basics);
        HeroTalentFrame::m_pThis->Show(hero, true);
    });
}

void raise(Hero* hero, E_HeroUpgrade what) {
    HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Basics);
    HeroUpgradeFrame::m_pThis->Show(hero, what, true);
}

void raiseLevel(const TaskWish&) {
    withHero(anybody, [](Hero* hero) { raise(hero, Upgrade_Level); });
}

void raiseSkill(const TaskWish&) {
    const auto isLearning = [](const Hero& hero) {
        return u32(hero.skillExp) < StaticDB::GetHeroMaxSkillExp(hero.info->Id);
    };
    withHero(isLearning, [](Hero* hero) { raise(hero, Upgrade_Skill); });
}

void openRunes(const TaskWish&) {
    constexpr GameFeatureType Runes{19};
    const auto canInscribe = [](const Hero& hero) {
        return hero.info->Star >= 4 && StaticDB::GetInscriptionLvlInfo(hero.inscriptionLevel + 1);
    };
    withHero(canInscribe, [=](Hero* hero) {
        if (Player_Power::m_pThis->CheckFeatureOpen(Runes))
            HeroMainFrame::m_pThis->Show(hero, Refresh_Rune, MainTab_Basics);
    });
}

void openFate(const TaskWish&) {
    withHero(anybody, [](Hero* hero) { HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Fate); });
}

void promote(const TaskWish&) {
    withHero([](const Hero& hero) { return hero.IsCanPromotionOnly(); },
             [](Hero* hero) { HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Basics); });
}

void awaken(const TaskWish&) {
    withHero([](const Hero& hero) { return hero.IsCanAwake(); },
             [](Hero* hero) { HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Basics); });
}

void chooseTalent(const TaskWish&) { ShowHeroTalents(); }

void openEquipment(const TaskWish&) {
    withHero(anybody, [](Hero* hero) { HeroMainFrame::m_pThis->Show(hero, Refresh_Equip, MainTab_Basics); });
}

// Of the third quality, or else the best of the second.
enum E_Quality : int { Quality_Second = 2, Quality_Third = 3 };

Hero* findFine(bool (*isBetter)(const Hero& hero, const Hero& best)) {
    Hero* best = nullptr;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        if (!hero->info) continue;
        if (hero->info->Quality == Quality_Third) return hero;
        if (hero->info->Quality != Quality_Second || hero->info->UnFight) continue;
        if (!best || isBetter(*hero, *best)) best = hero;
    }
    return best;
}

void aid(const TaskWish& wish) {
    Hero* hero = findFine([](auto&, auto&) { return false; });
    if (Refuse(!hero || hero->info->Quality != Quality_Third, 2077)) return;
    wish.leave();
    HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Basics);
    HeroAidFrame::m_pThis->Show(hero, true);
}

void openArtifact(const TaskWish& wish) {
    constexpr int AwakenedEnough = 2;
    Hero* hero = findFine([](const Hero& hero, const Hero& best) {
        return best.info->Awake < AwakenedEnough && hero.info->Awake >= AwakenedEnough;
    });
    if (Refuse(!hero, 2078)) return;
    if (Refuse(hero->info->Quality != Quality_Third && hero->info->Awake < AwakenedEnough, 2079)) return;
    wish.leave();
    HeroMainFrame::m_pThis->Show(hero, Refresh_Artifact, MainTab_Basics);
}

void peak(const TaskWish&) {
    if (Hero* hero = FindBestHero([](Hero& hero) { return hero.IsCanPeakLevel(); })) raise(hero, Upgrade_Level);
}

template <HeroEntranceTab Tab>
void showTab(const TaskWish&) {
    HeroEntranceFrame::m_pThis->Show(Tab, Train_Heroes);
}

void recruit(const TaskWish&) { HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit); }

const TaskPlaces s_places({
    {{.task = 14, .pass = 14, .bounty = 106}, {.building = HeroAltar, .unbuilt = NoAltar, .open = openHall}},
    {{.pass = 37}, {.building = HeroAltar, .unbuilt = NoAltar, .open = openHall}},
    {{.task = 15, .pass = 15},
     {.building = PetHouse, .unbuilt = NoPetHouse, .open = [](auto&) { PetHatcheryFrame::m_pThis->Show(); }}},
    {{.task = 16, .pass = 16}, {.open = [](auto&) { HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit); }}},
    {{.task = 17, .pass = 17}, {.building = HeroAltar, .unbuilt = NoAltar, .open = openTalents}},
    {{.task = 18, .pass = 18}, {.building = HeroAltar, .unbuilt = NoAltar, .open = raiseSkill}},
    {{.task = 21, .pass = 21}, {.building = HeroAltar, .unbuilt = NoAltar, .open = raiseLevel}},
    {{.task = 22, .pass = 22},
     {.building = PetHouse, .unbuilt = NoPetHouse, .open = [](auto&) { OpenPlace("Pet_GashaponFrame"); }}},
    {{.task = 26}, {.building = HeroAltar, .unbuilt = NoAltar, .open = openRunes}},
    {{.task = 27}, {.building = HeroAltar, .unbuilt = NoAltar, .open = openFate}},
    {{.task = 56}, {.building = HeroAltar, .unbuilt = NoAltar, .open = raiseLevel}},
    {{.pass = 38},
     {.building = Armoury,
      .unbuilt = NoArmoury,
      .open = [](auto&) { HeroEntranceFrame::m_pThis->Show(Entrance_SoulArms, Train_Heroes); }}},

    // ---- of the growth guide
    {{.guide = 27}, {.building = HeroAltar, .unbuilt = NoAltar, .open = recruit}},
    {{.guide = 28}, {.building = HeroAltar, .unbuilt = NoAltar, .open = chooseTalent}},
    {{.guide = 29},
     {.building = PetHouse, .unbuilt = NoPetHouse, .open = [](auto&) { OpenPlace("Pet_GashaponFrame"); }}},
    {{.guide = 40}, {.feature = 24, .stays = true, .open = showTab<Entrance_Relics>}},
    {{.guide = 1002}, {.building = HeroAltar, .unbuilt = NoAltar, .open = promote}},
    {{.guide = 1003}, {.building = HeroAltar, .unbuilt = NoAltar, .open = raiseSkill}},
    {{.guide = 1004}, {.building = HeroAltar, .unbuilt = NoAltar, .open = chooseTalent}},
    {{.guide = 1005}, {.building = HeroAltar, .unbuilt = NoAltar, .open = awaken}},
    {{.guide = 1006}, {.building = HeroAltar, .unbuilt = NoAltar, .open = recruit}},
    {{.guide = 1007}, {.building = HeroAltar, .unbuilt = NoAltar, .open = openRunes}},
    {{.guide = 1008}, {.building = Armoury, .unbuilt = NoArmoury, .open = showTab<Entrance_SoulArms>}},
    {{.guide = 1009}, {.building = Armoury, .unbuilt = NoArmoury, .open = showTab<Entrance_SoulArms>}},
    {{.guide = 1010}, {.building = Armoury, .unbuilt = NoArmoury, .open = showTab<Entrance_SoulArms>}},
    {{.guide = 1028}, {.building = Armoury, .unbuilt = NoArmoury, .open = showTab<Entrance_SoulArms>}},
    {{.guide = 1011}, {.feature = 3, .open = openFate}},
    {{.guide = 1012}, {.feature = 3, .open = openFate}},
    {{.guide = 1013},
     {.building = PetHouse, .unbuilt = NoPetHouse, .open = [](auto&) { OpenPlace("Pet_GashaponFrame"); }}},
    {{.guide = 1014}, {.building = PetHouse, .unbuilt = NoPetHouse, .open = showTab<Entrance_Pets>}},
    {{.guide = 1015}, {.building = PetHouse, .unbuilt = NoPetHouse, .open = showTab<Entrance_Pets>}},
    {{.guide = 1016}, {.open = [](auto&) { HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Soldiers); }}},
    {{.guide = 1022},
     {.isOpen = [] { return !Refuse(!GetMainPlayer()->IsHeroCanPeakLevel(), 2029); }, .stays = true, .open = peak}},
    {{.guide = 1023}, {.building = HeroAltar, .unbuilt = NoAltar, .stays = true, .open = aid}},
    {{.guide = 1024}, {.building = HeroAltar, .unbuilt = NoAltar, .stays = true, .open = openArtifact}},
    {{.guide = 1026}, {.stays = true, .open = openArtifact}},
    {{.guide = 1027},
     {.building = HeroAltar,
      .unbuilt = NoAltar,
      .isOpen = [] { return !Refuse(!GetMainPlayer()->GetBuildingByBaseId(Smithy), 160406); },
      .open = openEquipment}},
    {{.guide = 1030}, {.building = HeroAltar, .unbuilt = NoAltar, .open = openHall}},
});

}  // namespace
