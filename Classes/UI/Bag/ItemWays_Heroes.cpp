// Items for heroes and pets.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewSelectFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/HeroRune/HeroRuneSmithingFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentUpgradeFrame.h"
#include "Classes/UI/Pet/HeroNewPetAdditionFrame.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"

constexpr int NoSoulArms = 117779;

// Serves as isOpen for three types of items, and gives its own text if the feature is closed.
static bool hasRelics() {
    constexpr int NotYet = 34369;
    return !Refuse(!Player_Power::m_pThis->CheckFeatureOpen(Feature_Relics), NotYet);
}

Hero* FindBestHero(const std::function<bool(Hero&)>& suits) {
    Hero* best = nullptr;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && suits(*hero) && (!best || SortHero(hero, best))) best = hero;
    return best;
}

// Needs hero.info, which FindBestHero has checked by then.
static bool isFighter(Hero& hero) { return !hero.info->UnFight; }

// Where the ways below lead if no hero suits them.
static void openHall() { HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes); }

void ShowHeroTalents() {
    Hero* hero = FindBestHero(isFighter);
    if (!hero) return openHall();
    // If the talent screen is already open, it just changes its tab and keeps its hero; the hero
    // found above is then not used.
    if (HeroTalentFrame* shown = HeroTalentFrame::m_pThis.Shown()) return shown->GoTab(HeroRerollFrame::Tab_Once);
    // The hero's main screen opens first, so that the talent screen lies over it and closing it
    // leads back to the same hero.
    HeroMainFrame::m_pThis->Show(hero, Refresh_Talent, MainTab_Basics);
    HeroTalentFrame::m_pThis->Show(hero, true);
}

// Unlike ShowHeroTalents, it wants a fighter whose present talent has an upgrade row. A better
// hero without such a row is passed over.
static void raiseTalent(const T_ItemInfo&) {
    Hero* hero =
        FindBestHero([](Hero& hero) { return isFighter(hero) && StaticDB::GetTalentUpgradeInfo(hero.talentId); });
    if (!hero) return openHall();
    HeroMainFrame::m_pThis->Show(hero, Refresh_Talent, MainTab_Basics);
    HeroTalentUpgradeFrame::m_pThis->Show(hero, true);
}

// Asks about the player's heroes as a whole, while peak looks for the single hero to show.
static bool canPeak() { return !Refuse(!my<Player_HeroGrowth>()->IsHeroCanPeakLevel(), 2029); }

static void peak(const T_ItemInfo&) {
    Hero* hero = FindBestHero([](Hero& hero) { return hero.IsCanPeakLevel(); });
    // Still needed after canPeak, because the two ask different questions and the search may find
    // nobody.
    if (!hero) return openHall();
    HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Basics);
    HeroUpgradeFrame::m_pThis->Show(hero, Upgrade_Level, true);
}

// Works on the arms that GetFirstPlusArms returns. An open screen is reused and just changes its
// tab. Without such arms nothing happens, so callers who want to tell the player why must check
// first, as hasSoulArms does for types 72 and 74.
void ShowSoulArmsSkills() {
    if (HeroSoulArmsSkillFrame* shown = HeroSoulArmsSkillFrame::m_pThis.Shown())
        return shown->GoTab(HeroRerollFrame::Tab_Once);
    const SoulArmsInfoNode* arms = Player_SoulArms::m_pThis->GetFirstPlusArms();
    if (!arms) return;
    HeroSoulArmsSkillFrame::m_pThis->Show(arms->id, true);
}

static void openSoulArmsSkills(const T_ItemInfo&) {
    const SoulArmsInfoNode* arms = Player_SoulArms::m_pThis->GetFirstPlusArms();
    // Looks for the wearer only if the skill screen isn't open yet; otherwise his main screen
    // would open over it. Arms that nobody wears give null too, and their skills then open without
    // a hero's screen below.
    Hero* hero =
        arms && !HeroSoulArmsSkillFrame::m_pThis.Shown() ? GetMainPlayer()->GetHeroBySoulArmsID(arms->id) : nullptr;
    if (hero) HeroMainFrame::m_pThis->Show(hero, Refresh_SoulArms, MainTab_Basics);
    ShowSoulArmsSkills();
}

static bool hasSoulArms() { return !Refuse(!Player_SoulArms::m_pThis->GetFirstPlusArms(), NoSoulArms); }

// Takes the first hero in the list whose arms have a plus, not the best one. The row for type 91
// has no isOpen, so the player is told here if there is none.
static void openSoulArms(const T_ItemInfo&) {
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        // Heroes may have no arms at all, so the pointer is checked before its plus.
        if (!hero->soulArms || !hero->soulArms->plus) continue;
        HeroMainFrame::m_pThis->Show(hero, Refresh_SoulArms, MainTab_Basics);
        return HeroSoulArmsFrame::m_pThis->Show(hero, SoulArms_RefineTab, true);
    }
    ShowMsg(NoSoulArms);
}

// Registers the ways at program start. The row for 51 and 66 asks for a fighter beforehand, so
// ShowHeroTalents doesn't fall back to the hall on this way. The row for 123 is offered only while
// its feature is open, because FollowItem asks isWanted before anything else. Rows without
// .leaves, such as those for talents and soul arms, open their screens while the bag stays.
static const ItemWays s_ways({
    {{0}, {.open = [](auto&) { HeroNewSelectFrame::m_pThis->Show(Growth_Level, true); }}},
    {{1}, {.open = [](auto&) { HeroNewSelectFrame::m_pThis->Show(Growth_Skill, true); }}},
    {{17, 18},
     {.leaves = true,
      .open =
          [](auto& item) {
              // The item's Data is the id of the skin, cut to 16 bits. An unknown id opens
              // nothing.
              if (const T_HeroSkinInfo* skin = StaticDB::GetHeroSkinInfo(u16(item.Data)))
                  HeroMainFrame::m_pThis->ShowFromManualSkin(skin, {}, false);
          }}},
    {{51, 66},
     {.building = Base_Altar,
      .unbuilt = Phrase::NoAltar,
      .isOpen = [] { return FindBestHero(isFighter) != nullptr; },
      .open = [](auto&) { ShowHeroTalents(); }}},
    {{65}, {.building = Base_Altar, .unbuilt = Phrase::NoAltar, .open = raiseTalent}},
    {{72, 74}, {.isOpen = hasSoulArms, .open = openSoulArmsSkills}},
    {{78}, {.leaves = true, .open = [](auto&) { HeroRecruitNewFrame::m_pThis->Show(Recruit_Limited); }}},
    {{79}, {.feature = Feature_Runes, .open = [](auto&) { HeroRuneSmithingFrame::m_pThis->Show(true); }}},
    {{83, 84}, {.isOpen = canPeak, .open = peak}},
    {{91}, {.open = openSoulArms}},
    {{92, 94, 95},
     {.building = Base_PetHouse,
      .unbuilt = Phrase::NoPetHouse,
      .leaves = true,
      .open = [](auto&) { PetEvolutionFrame::m_pThis->Show(); }}},
    {{93, 96},
     {.building = Base_PetHouse,
      .unbuilt = Phrase::NoPetHouse,
      .leaves = true,
      .open = [](auto&) { HeroEntranceFrame::m_pThis->Show(Entrance_Pets, Train_Heroes); }}},
    {{123},
     {.feature = Feature_HeroTraining,
      .isWanted = [](auto&) { return Player_Power::m_pThis->IsFeatureOpen(Feature_HeroTraining); },
      .leaves = true,
      .open = [](auto&) { HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Heroes); }}},
    {{125}, {.leaves = true, .open = [](auto&) { HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit); }}},
    {{138, 139},
     {.isOpen = hasRelics,
      .leaves = true,
      .open = [](auto&) { HeroEntranceFrame::m_pThis->Show(Entrance_Relics, Train_Heroes); }}},
    {{140}, {.isOpen = hasRelics, .leaves = true, .open = [](auto&) { HolyLotteryFrame::m_pThis->Show(); }}},
    {{143},
     {.building = Base_PetHouse,
      .unbuilt = Phrase::NoPetHouse,
      .open = [](auto&) { HeroNewPetAdditionFrame::m_pThis->Show(HeroNewPetAdditionFrame::Tab_Album); }}},
    {{162},
     {.building = Base_PetHouse,
      .unbuilt = Phrase::NoPetHouse,
      .open = [](auto&) { HeroNewPetAdditionFrame::m_pThis->Show(HeroNewPetAdditionFrame::Tab_Contract); }}},
});
