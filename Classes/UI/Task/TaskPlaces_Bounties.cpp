// The places of bounties. Bounties of family 120 are listed by their kind, such as 12037.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Task/DraughtFrame.h"
#include "Classes/UI/Task/TaskPlace.h"

namespace {

// The tab is a template argument because `open` is a plain function pointer, which can't carry
// captured values. openHero takes its page and tab in the same way.
template <E_DungenTab Tab>
void openCampaign(const TaskWish&) {
    DungenMainNewFrame::m_pThis->ShowDungen(Tab);
}

// Opens no screen itself: it sends a notice and leaves the rest to whoever listens for
// AttackWanted. The rows that use it don't set `stays`, so the caller has been closed by then.
void attack(const TaskWish&) { NC::Notify(AttackWanted); }

// Other kinds of this bounty open nothing. Since the row sets `stays` and this function doesn't
// call leave, the caller is still there for the player in that case.
void fightAllianceBoss(const TaskWish& wish) {
    constexpr int Fight = 10901;
    if (wish.first == Fight) ConsortiaBossFrame::m_pThis->Show();
}

template <E_MianRefreshType Page, E_MianTabType Tab>
void openHero(const TaskWish&) {
    // A player without heroes gets the entrance with the list of heroes instead, so the rows that
    // use this need no condition of their own for it.
    Hero* hero = my<Player_Hero>()->GetFirstHero();
    hero ? HeroMainFrame::m_pThis->Show(hero, Page, Tab)
         : HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes);
}

// The row sets `stays`, so closing the caller is decided here. It closes if the first hero has
// soul arms, and then the refining screen opens after the hero's screen. Otherwise just the hero's
// screen, or the entrance if there is no hero, opens while the caller stays.
void refineSoulArms(const TaskWish& wish) {
    Hero* hero = my<Player_Hero>()->GetFirstHero();
    const bool hasSome = hero && hero->soulArms;
    if (hasSome) wish.leave();
    openHero<Refresh_SoulArms, MainTab_Basics>(wish);
    if (hasSome) HeroSoulArmsFrame::m_pThis->Show(hero, SoulArms_RefineTab, true);
}

void raisePeak(const TaskWish& wish) {
    Hero* best = nullptr;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (!best || (hero->IsCanPeakLevel() && hero->topLevel > best->topLevel)) best = hero;
    // The list of heroes is empty here, so openHero ends at the entrance and its page and tab
    // don't matter.
    if (!best) return openHero<Refresh_Skill, MainTab_Basics>(wish);
    HeroMainFrame::m_pThis->Show(best, Refresh_Skill, MainTab_Basics);
    // The upgrade screen is added just for a hero who can raise his peak level now; otherwise the
    // player stays on the hero's own screen.
    if (best->IsCanPeakLevel()) HeroUpgradeFrame::m_pThis->Show(best, Upgrade_Level, true);
}

// Rows without `stays` have their caller closed before `open` runs. The rows 109, 111 and 119 keep
// it open beneath the new screen, and 12041 leaves the choice to refineSoulArms. In row 109 the
// alliance hall is checked before the membership, so a player who lacks both hears about the hall
// first. Row 111 hands the wanted number on as a u16, so it must fit into 16 bits.
const TaskPlaces s_places({
    {{.bounty = 101}, {.open = openCampaign<DungenTab_Normal>}},
    {{.bounty = 102}, {.open = openCampaign<DungenTab_Normal>}},
    {{.bounty = 103}, {.open = attack}},
    {{.bounty = 104}, {.open = attack}},
    {{.bounty = 105}, {.open = attack}},
    {{.bounty = 108}, {.needsName = true, .feature = Feature_CityDefence, .screen = "DefensiveBattleNewFrame"}},
    {{.bounty = 109},
     {.building = Base_AllianceHall,
      .unbuilt = Phrase::NoAllianceHall,
      .isOpen = [] { return !Refuse(!GetConsortiaPlayer()->IsMember(), Phrase::NoAlliance); },
      .stays = true,
      .open = fightAllianceBoss}},
    {{.bounty = 111},
     {.stays = true, .open = [](const TaskWish& wish) { DraughtFrame::m_pThis->GoShow(u16(wish.first)); }}},
    {{.bounty = 112}, {.needsName = true, .screen = "HeroNewBattleFrame"}},
    {{.bounty = 113}, {.needsName = true, .screen = "TeamDungeonFrame"}},
    {{.bounty = 114}, {.needsName = true, .open = openCampaign<DungenTab_Hard>}},
    {{.bounty = 116}, {.needsName = true, .open = openCampaign<DungenTab_Harder>}},
    {{.bounty = 118}, {.open = [](auto&) { HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit); }}},
    {{.bounty = 119}, {.needsName = true, .stays = true, .open = [](auto&) { PetHatcheryFrame::m_pThis->Show(); }}},
    {{.bounty = 12037}, {.feature = Feature_Runes, .open = openHero<Refresh_Rune, MainTab_Basics>}},
    {{.bounty = 12038}, {.feature = Feature_Runes, .open = openHero<Refresh_Rune, MainTab_Basics>}},
    {{.bounty = 12039}, {.open = [](auto&) { ManualFrane::m_pThis->Show(Manual_HeroSkins, -1, false, -1); }}},
    {{.bounty = 12040}, {.open = openHero<Refresh_SoulArms, MainTab_Basics>}},
    {{.bounty = 12041},
     {.building = Base_Armoury, .unbuilt = Phrase::NoArmoury, .stays = true, .open = refineSoulArms}},
    {{.bounty = 12042}, {.open = openHero<Refresh_Skill, MainTab_Fate>}},
    {{.bounty = 12043},
     {.building = Base_HeroCamp, .unbuilt = 125643, .open = [](auto&) { HeroCampFrame::m_pThis->Show(); }}},
    {{.bounty = 12044}, {.open = raisePeak}},
    {{.bounty = 12045}, {.open = [](auto&) { HeroEntranceFrame::m_pThis->Show(Entrance_Pets, Train_Heroes); }}},
});

}  // namespace
