// The growth guide's places for heroes, soul arms and pets: the first of them that can be improved, or else the hall
// that lists them all.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/Hero/HeroAidFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"
#include "Classes/UI/Smithy/HasSmithy.h"
#include "Classes/UI/Task/TaskPlace.h"

namespace {

// The tab is a template argument rather than a parameter, so each instance has the plain signature
// that .open takes in the table below. The wish is ignored, which is why the fallbacks in this
// file can call it with an empty one.
template <HeroEntranceTab Tab>
void openHall(const TaskWish&) {
    HeroEntranceFrame::m_pThis->Show(Tab, Train_Heroes);
}

void openPage(Hero* hero, E_MianRefreshType page) { HeroMainFrame::m_pThis->Show(hero, page, MainTab_Basics); }

// ---- heroes

template <class Suits>
Hero* firstHero(Suits suits) {
    // The list's own order decides: the first match wins, not the strongest hero. Entries without
    // info are skipped before suits is asked, so the conditions passed in may read hero.info
    // without a check of their own. They get no other filter: a hero marked UnFight is offered
    // too, unless the condition calls fights.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && suits(*hero)) return hero;
    return nullptr;
}

// The open callback gets a hero that is never null; when nobody suits, the hall of heroes opens in
// its place. Functions that must refuse, show a message or call wish.leave() first use firstHero
// directly instead.
template <class Suits, class Open>
void withHero(Suits suits, Open open) {
    Hero* hero = firstHero(suits);
    hero ? open(hero) : openHall<Entrance_Heroes>({});
}

bool fights(const Hero& hero) { return !hero.info->UnFight; }

// False while the guide itself is about to show the hero.
bool isGuideElsewhere() {
    // The current step is asked for only while the guide runs. Promoting and awakening use this as
    // their .isOpen, so both are held back during Guide_HeroDevour and at no other step.
    return !StepManager::m_pThis->IsGuide() || StepManager::m_pThis->GetCurrent() != Guide_HeroDevour;
}

void promote(const TaskWish&) {
    // There is no fights check here, nor in awaken: the hero's own method alone decides who
    // qualifies.
    withHero([](const Hero& hero) { return hero.IsCanPromotionOnly(); },
             [](Hero* hero) { openPage(hero, Refresh_Skill); });
}

void awaken(const TaskWish&) {
    withHero([](const Hero& hero) { return hero.IsCanAwake(); }, [](Hero* hero) { openPage(hero, Refresh_Skill); });
}

void raiseSkill(const TaskWish&) {
    // A hero whose experience has reached the maximum no longer counts as learning. If every
    // fighting hero is full, withHero falls back to the hall.
    const auto isLearning = [](const Hero& hero) {
        return fights(hero) && u32(hero.skillExp) < StaticDB::GetHeroMaxSkillExp(hero.info->Id);
    };
    withHero(isLearning, [](Hero* hero) {
        // Two windows open for the same hero: first the hero's page, then the upgrade window.
        // chooseTalent, aid and peak keep the same order.
        openPage(hero, Refresh_Skill);
        HeroUpgradeFrame::m_pThis->Show(hero, Upgrade_SkillByHeroes, true);
    });
}

void chooseTalent(const TaskWish&) {
    // Being able to fight is the whole condition, so this picks the first such hero even if the
    // talents are already chosen.
    withHero(fights, [](Hero* hero) {
        openPage(hero, Refresh_Talent);
        HeroTalentFrame::m_pThis->Show(hero, true);
    });
}

void openEquipment(const TaskWish&) {
    withHero(fights, [](Hero* hero) { openPage(hero, Refresh_Equip); });
}

// Runes need a hero with enough stars.
void openRunes(const TaskWish& wish) {
    constexpr int Stars = 5;
    // Three things must hold: the hero fights, has at least five stars, and has a next inscription
    // level in the static data. A hero at level 3 needs an entry for level 4; one at the last
    // level has none and is passed over.
    Hero* hero = firstHero([](const Hero& hero) {
        return fights(hero) && hero.info->Star >= Stars &&
               StaticDB::GetInscriptionLvlInfo(u8(hero.inscriptionLevel + 1));
    });
    // The feature is checked only when there is a hero to show; without one the hall opens whether
    // or not runes are unlocked. The check comes before wish.leave(), because this place is listed
    // with .stays and a refusal should leave the user where they were.
    if (hero && !Player_Power::m_pThis->CheckFeatureOpen(Feature_Runes)) return;
    wish.leave();
    hero ? openPage(hero, Refresh_Rune) : openHall<Entrance_Heroes>({});
}

// ---- the finest heroes

constexpr int SecondQuality = 2, ThirdQuality = 3;

void aid(const TaskWish& wish) {
    // The quality must be exactly the third, and the hero need not be able to fight.
    Hero* hero = firstHero([](const Hero& hero) { return hero.info->Quality == ThirdQuality; });
    // Refuse returns true when its condition holds, so past this line the hero is not null.
    // Leaving comes after it for the same reason as in openRunes.
    if (Refuse(!hero, 2077)) return;
    wish.leave();
    openPage(hero, Refresh_Skill);
    HeroAidFrame::m_pThis->Show(hero, true);
}

// Opens the artifact of a hero of the third quality, or else of an awakened hero of the second.
void openArtifact(const TaskWish& wish) {
    // Awakenings that a hero of the second quality needs; the third quality is accepted without
    // any.
    constexpr int AwakenedEnough = 2;
    const auto isSecond = [](const Hero& hero) { return fights(hero) && hero.info->Quality == SecondQuality; };
    // This search runs over the whole list first, so a hero of the third quality wins even when a
    // suitable one of the second stands earlier in it.
    Hero* hero = firstHero([](const Hero& hero) { return hero.info->Quality == ThirdQuality; });
    if (!hero) hero = firstHero([&](const Hero& hero) { return isSecond(hero) && hero.info->Awake >= AwakenedEnough; });
    // The message tells two failures apart. With a fighting hero of the second quality at Awake 1,
    // the search above fails but isSecond still matches, giving 2079; with no such hero at all it
    // is 2078.
    if (!hero) return ShowMsg(firstHero(isSecond) ? 2079 : 2078);
    wish.leave();
    openPage(hero, Refresh_Artifact);
}

void peak(const TaskWish&) {
    // Unlike the other places, this one asks FindBestHero rather than taking the first match.
    // canPeak has already been asked as the place's .isOpen, yet the result is still checked, and
    // the hall opens if no hero is found.
    Hero* hero = FindBestHero([](Hero& hero) { return hero.IsCanPeakLevel(); });
    if (!hero) return openHall<Entrance_Heroes>({});
    openPage(hero, Refresh_Skill);
    HeroUpgradeFrame::m_pThis->Show(hero, Upgrade_Level, true);
}

// ---- soul arms, on the page of the hero who carries them

template <class Suits>
void withSoulArms(E_HeroSoulArms_Tab tab, Suits suits) {
    // Soul arms are tried in the order of the player's collection, and the key is the id used for
    // both the static data and the search for the carrier.
    for (const auto& [id, arms] : GetMainPlayer()->GetSoulArms()) {
        if (!suits(arms) || !StaticDB::GetSoulArmsBaseInfo(id)) continue;
        Hero* hero = GetMainPlayer()->GetHeroBySoulArmsID(id);
        // Only the first suitable soul arms with base info count. If no hero carries them there is
        // no page to open, so the search ends and the hall of soul arms opens, just as when
        // nothing suits.
        if (!hero) break;
        openPage(hero, Refresh_SoulArms);
        return HeroSoulArmsFrame::m_pThis->Show(hero, tab, true);
    }
    openHall<Entrance_SoulArms>({});
}

constexpr int AdvanceFrom = 20;  // the level from which a soul arm can be advanced

void raiseSoulArms(const TaskWish&) {
    // Level 19 is still raised here; from level 20 on, advanceSoulArms takes over on the same tab.
    withSoulArms(SoulArms_LevelTab, [](const SoulArmsInfoNode& arms) { return arms.level < AdvanceFrom; });
}

void advanceSoulArms(const TaskWish&) {
    // Soul arms at level 20 or above suit until they have a plus; after that neither this nor
    // raiseSoulArms picks them.
    withSoulArms(SoulArms_LevelTab,
                 [](const SoulArmsInfoNode& arms) { return !arms.plus && arms.level >= AdvanceFrom; });
}

void raiseSouls(const TaskWish&) {
    withSoulArms(SoulArms_SoulTab, [](const SoulArmsInfoNode& arms) {
        // A soul level of 0 is left out, and so is the maximum: if that were 10, levels 1 to 9
        // would suit.
        return arms.soulLevel && arms.soulLevel < StaticDB::GetSoulMaxLvl();
    });
}

// ---- pets and fates

void raisePet(const TaskWish&) {
    // The hall opens before the search, so it is what the user sees if no pet can be raised.
    // Otherwise the training window opens after it, for the first pet that GetPetUpLvInfo accepts.
    openHall<Entrance_Pets>({});
    // GetPetUpLvInfo wants these two arguments; nothing here reads them afterwards.
    int percent = 0;
    std::string text;
    for (const auto& [id, pet] : GetMainPlayer()->GetPetList())
        if (Player_Pet::GetPetUpLvInfo(pet, percent, text))
            return HeroPetTrainFrame::m_pThis->Show(pet, PetTrain_Level, true);
}

// Whatever fate the search yields goes straight on to GotoHeroFate, with no check here for an
// empty result. raiseFate works the same way with its own pair of calls.
void activateFate(const TaskWish&) {
    const Player_HeroFate& fates = *Player_HeroFate::m_pThis;
    fates.GotoHeroFate(fates.GetCanActiveHeroFate());
}

void raiseFate(const TaskWish&) {
    const Player_HeroFate& fates = *Player_HeroFate::m_pThis;
    fates.GotoHeroFateUpgrade(fates.GetCanUpgradeHeroFate());
}

void recruit(const TaskWish&) { HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit); }

// This and canPeak serve as .isOpen: they return true when the place may open, and otherwise give
// their message through Refuse.
bool canUseRelics() { return !Refuse(!Player_Power::m_pThis->IsFeatureOpen(Feature_Relics), 34369); }
bool canPeak() { return !Refuse(!my<Player_HeroGrowth>()->IsHeroCanPeakLevel(), 2029); }

// Each entry pairs a guide number with the conditions and the way to its place. Functions are only
// named here, not run, so heroes and pets are looked up when a place is opened and not when the
// table is built. Functions that call wish.leave() themselves are listed with .stays. Guides 1024
// and 1026 share openArtifact, but only 1024 also asks for the altar.
const TaskPlaces s_places({
    {{.guide = 27}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = recruit}},
    {{.guide = 1006}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = recruit}},
    {{.guide = 28}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = chooseTalent}},
    {{.guide = 1004}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = chooseTalent}},
    {{.guide = 1002},
     {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .isOpen = isGuideElsewhere, .open = promote}},
    {{.guide = 1003}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = raiseSkill}},
    {{.guide = 1005}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .isOpen = isGuideElsewhere, .open = awaken}},
    {{.guide = 1007}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .stays = true, .open = openRunes}},
    {{.guide = 1023}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .stays = true, .open = aid}},
    {{.guide = 1024}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .stays = true, .open = openArtifact}},
    {{.guide = 1026}, {.stays = true, .open = openArtifact}},
    {{.guide = 1027}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .isOpen = HasSmithy, .open = openEquipment}},
    {{.guide = 1030}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = openHall<Entrance_Heroes>}},
    {{.guide = 1022}, {.isOpen = canPeak, .stays = true, .open = peak}},
    {{.guide = 1016}, {.open = [](auto&) { HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Soldiers); }}},

    {{.guide = 1008}, {.building = Base_Armoury, .unbuilt = Phrase::NoArmoury, .open = openHall<Entrance_SoulArms>}},
    {{.guide = 1009}, {.building = Base_Armoury, .unbuilt = Phrase::NoArmoury, .open = raiseSoulArms}},
    {{.guide = 1010}, {.building = Base_Armoury, .unbuilt = Phrase::NoArmoury, .open = advanceSoulArms}},
    {{.guide = 1028}, {.building = Base_Armoury, .unbuilt = Phrase::NoArmoury, .open = raiseSouls}},

    {{.guide = 29}, {.building = Base_PetHouse, .unbuilt = Phrase::NoPetHouse, .screen = "Pet_GashaponFrame"}},
    {{.guide = 1013}, {.building = Base_PetHouse, .unbuilt = Phrase::NoPetHouse, .screen = "Pet_GashaponFrame"}},
    {{.guide = 1014}, {.building = Base_PetHouse, .unbuilt = Phrase::NoPetHouse, .open = raisePet}},
    {{.guide = 1015}, {.building = Base_PetHouse, .unbuilt = Phrase::NoPetHouse, .open = openHall<Entrance_Pets>}},

    {{.guide = 1011}, {.feature = Feature_Fates, .open = activateFate}},
    {{.guide = 1012}, {.feature = Feature_Fates, .open = raiseFate}},
    {{.guide = 40}, {.isOpen = canUseRelics, .stays = true, .open = openHall<Entrance_Relics>}},
});

}  // namespace
