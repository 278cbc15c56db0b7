// Stories about heroes: their posts, and all the ways in which they grow.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewListFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Hero/HeroSkillHeroUpgradeSubFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateHeroesFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "uitoolkit/D_Canvas.h"

namespace {

// Describes the guide stories about heroes as constant objects, each with a start check and a list
// of rows. Many start checks scan the player's heroes with one shared helper; the result tells
// whether the player knows the subject already, or whether the story has to wait. Targets are
// control paths or small functions that look up a control while the story runs and give null when
// its page is closed. Shared rows and paths are copied into the stories during static
// initialization, so they must stay defined above the stories that use them.
template <class F>
bool anyHero(F holds) {
    // Heroes without info are passed over before the test is called, so the tests given here may
    // read hero.info freely. An empty list gives false.
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(),
                               [&](const auto& hero) { return hero.second->info && holds(*hero.second); });
}

// ---- posts

constexpr const char* SiteList = "HeroNewSiteFrame:#ListBoxHeroes";

// Serves the story below three times: as the known flag, as the wait of its last row and as
// isDone. One posted hero is enough for all three.
bool isAnyPosted() {
    return anyHero([](const Hero& hero) { return hero.GetHeroSiteID() > 0; });
}

const GuideStory s_site(
    Guide_HeroSite,
    {.begins =
         [] {
             // Holds the story back until the altar's guide is finished and the building for posts
             // stands.
             const bool isNext = StepManager::m_pThis->IsGuideFinish(Guide_HeroAltar) && Stands<Base_HeroSite>();
             return isNext ? WhenFree(isAnyPosted()) : Story_NotNow;
         },
     .rows = {{.begins = PickBuilding(0),
               .says = 45460,
               .at = BuildingNode(Base_HeroSite),
               .npc = GUIDE_NPC_LEFT,
               .shape = GUIDE_FOCUS_CIRCLE,
               .touch = PickBuilding(Base_HeroSite)},
              {.at = BuildingButton(Btn_Open)},
              {.at = ListCell(SiteList, 0, "CanvasCell1")},
              {.waits = isAnyPosted, .at = "HeroNewSiteFrame:FormBaseMain.ButtonClose", .shape = GUIDE_FOCUS_CIRCLE}},
     .isDone = isAnyPosted});

// Collects the buildings for posts that have at least level 1, in the order of the building list.
// The list is made anew on each call, and its pointers still belong to the player.
std::vector<Building*> houses() {
    std::vector<Building*> houses;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->baseId == Base_HeroSite && building->level) houses.push_back(building);
    return houses;
}

bool canFight(Hero& hero) { return my<Player_Hero>()->IsCanFightHero(&hero, HeroPost_Base, 0); }

Building* lastEmptyHouse() {
    // Each match replaces the one before, so the last empty house wins. A house is empty when its
    // stored id leads to no hero: if the first of three houses has a hero and the other two have
    // none, the third is returned. Null means that no built house is empty.
    Building* empty = nullptr;
    for (Building* house : houses())
        if (!GetMainPlayer()->GetHeroById(int(house->stored))) empty = house;
    return empty;
}

// Null while the posts page is closed, or when it has no free place in view.
engine::Node* firstFree() {
    auto* posts = HeroNewSiteFrame::m_pThis.Shown();
    return posts ? IfVisible(posts->GetFirstFree()) : nullptr;
}

const GuideStory s_secondSite(Guide_PutHeroOnSite,
                              {.begins =
                                   [] {
                                       constexpr u32 KnowsTheGame = 5000;
                                       const int count = GetMainPlayer()->GetBuildingNumByID(Base_HeroSite);
                                       // The lesson needs a second built house, the altar and at
                                       // least one hero able to fight; short of any of these it
                                       // waits.
                                       if (houses().size() < 2 || !Stands<Base_Altar>() || !anyHero(canFight))
                                           return Story_NotNow;
                                       // Any one of three signs marks the story as known: power
                                       // above 5000, more than two buildings, or no empty house
                                       // left. With two houses, one of them empty, and a power of
                                       // 5000, none applies and the flag is false.
                                       return WhenFree(GetMainPlayer()->GetBattlePower() > KnowsTheGame || count > 2 ||
                                                       !lastEmptyHouse());
                                   },
                               .rows = {{.begins = PickBuilding(0),
                                         .says = 45314,
                                         .at = [] { return LookAt(lastEmptyHouse()); },
                                         .npc = GUIDE_NPC_LEFT,
                                         .shape = GUIDE_FOCUS_CIRCLE,
                                         .touch =
                                             [] {
                                                 // Picks the very house that the row points at. A
                                                 // base id, as PickBuilding takes it elsewhere, would
                                                 // not tell which of several houses is meant.
                                                 GetMainPlayer()->PickUpGameObject(lastEmptyHouse(), false);
                                                 // Sent after the pick, as the next row points at a
                                                 // button of the picked building.
                                                 NC::Notify(BuildingButtonsChanged, false);
                                             }},
                                        {.at = BuildingButton(Btn_Open)},
                                        {.at = firstFree},
                                        {.says = 45315},
                                        {.says = 45316}}});

const GuideStory s_totem(
    Guide_HeroTotem,
    {.begins =
         [] {
             // A hero posted at a totem shows that the player knows it. The start check then
             // passes true, whether or not IsBegun holds; otherwise the totem has to be begun
             // first.
             const bool isKnown = anyHero([](const Hero& hero) { return hero.GetHeroTotemID() > 0; });
             return isKnown || IsBegun<Base_Totem>() ? WhenFree(isKnown) : Story_NotNow;
         },
     .rows = Chapters({{{.says = 45330}},
                       UseBuilding(Base_Totem, Btn_HeroTotem),
                       {Note(45331, "HeroNewTotemFrame:#CanvasListBox"), Note(45332, "HeroNewTotemFrame:#CanvasSkill"),
                        Note(45333, "HeroNewTotemFrame:#CanvasSkill")}})});

const GuideStory s_tower(Guide_HeroTower, {.begins =
                                               [] {
                                                   // Tied to the tower's own screen; a hero with a
                                                   // tower id marks the story as known.
                                                   return WhenShown("HeroNewTowerFrame", anyHero([](const Hero& hero) {
                                                                        return hero.GetHeroTowerID() > 0;
                                                                    }));
                                               },
                                           .rows = {Note(31473, "HeroNewTowerFrame:#CanvasBuilding"),
                                                    Note(31474, "HeroNewTowerFrame:#CanvasListBox")}});

// ---- the list of heroes, and the page of a hero

engine::Node* heroButton() {
    // The game screen is asked for its button only once there is a player; before that the target
    // is null.
    return IfVisible(GetMainPlayer() ? Screens::Get("GameFrame")->GetControl("#HeroBtnCanvas") : nullptr);
}
// Shared by the stories of the peak level, the fates and the relics, which copy it when they are
// built.
const GuideRow OpenHeroes{.at = heroButton, .shape = GUIDE_FOCUS_CIRCLE};

// The kind is captured by value, because the returned function outlives this call.
GuideTarget heroCell(E_HeroGuideCanvasType kind) {
    return [kind]() -> engine::Node* {
        if (!HeroNewListFrame::m_pThis.Shown()) return nullptr;
        // The map goes from hero id to canvas. Its first entry supplies the target here and the
        // hero in chooseHero, so both must keep taking begin(). An empty map gives null.
        const auto cells = HeroNewListFrame::m_pThis->GetGuideCavnas(kind);
        return cells.empty() ? nullptr : IfVisible(cells.begin()->second);
    };
}

// The hall closes, so that the hero's page leads back to the city.
GuideRow chooseHero(int says, E_HeroGuideCanvasType kind) {
    const auto open = [=] {
        // Read before the hall closes, while the list can still be asked. It is the key of the
        // entry whose canvas heroCell points at, so the page that opens belongs to the marked
        // hero. The map must not be empty here, which is the case when heroCell has found its
        // target.
        const int hero = HeroNewListFrame::m_pThis->GetGuideCavnas(kind).begin()->first;
        HeroEntranceFrame::m_pThis->Close(false);
        HeroMainFrame::m_pThis->Show(GetMainPlayer()->GetHeroById(hero), Refresh_Skill, MainTab_Basics);
    };
    return {.says = says, .at = heroCell(kind), .shape = GUIDE_FOCUS_RECT, .touch = open};
}

// Raise is used by both the promotion and the peak story: the same button leads to either page.
const GuideRow Raise{.at = "HeroMainFrame:#BtnUpgraded", .shape = GUIDE_FOCUS_RECT},
    Awaken{.at = "HeroMainFrame:#BtnAwake", .shape = GUIDE_FOCUS_RECT};

const GuideStory s_awakening(
    Guide_HeroAwake,
    {.begins =
         [] {
             // A hero already awakened marks the story as known; one that could be awakened is
             // only enough to start it. With neither, the story waits.
             const bool isKnown = anyHero([](const Hero& hero) { return hero.info->Awake; });
             const bool isPossible = anyHero([](const Hero& hero) { return hero.IsCanAwake(); });
             return isKnown || isPossible ? WhenShown("HeroNewListFrame", isKnown) : Story_NotNow;
         },
     .rows = {chooseHero(45338, HeroGuide_Awake), Awaken, Note(45339, "HeroNewAwakeSubFrame:CanvasMain.CanvasRight"),
              Note(45340, "HeroNewAwakeSubFrame:#CanvasSelectedItems"),
              Note(45341, "HeroNewAwakeSubFrame:#ButtonSubmit")}});

// The level at which a hero stops until the first promotion.
constexpr int FirstCap = 20;

// All three limits are inclusive: exactly the needed gold, honor and dungeon stars will do.
bool canPay(const T_HeroInfo& hero) {
    const PlayerBase* player = GetMainPlayer();
    return hero.NeedGold <= player->GetMoney() && hero.NeedHonor <= player->GetHonorPoint() &&
           int(hero.DungeonStar) <= GetMainPlayer()->GetDungensStarSum();
}

const GuideStory s_promotion(Guide_HeroPromotion,
                             {.begins =
                                  [] {
                                      // A hero at level 21 or more must have passed the first cap,
                                      // so the story is known at once, whatever screen is open.
                                      if (anyHero([](const Hero& hero) { return hero.level > FirstCap; }))
                                          return Story_Known;
                                      const auto& heroes = GetMainPlayer()->GetHeroList();
                                      const auto first = std::ranges::find_if(heroes, [](const auto& entry) {
                                          const Hero& hero = *entry.second;
                                          // Looks for a hero who stands at 20 and whose present
                                          // maximum is 20 as well; one at 20 with a higher maximum
                                          // has no need of this promotion. The list is searched
                                          // directly here, without anyHero, so info has to be
                                          // tested first.
                                          return hero.info && hero.level == FirstCap && hero.info->MaxLvl == FirstCap;
                                      });
                                      // The first hero found decides, and the costs are read only
                                      // after the test against end(). The story thus starts when
                                      // its last step, the submit button, can be paid for.
                                      return first != heroes.end() && canPay(*first->second->info)
                                                 ? WhenShown("HeroNewListFrame", false)
                                                 : Story_NotNow;
                                  },
                              .rows = {chooseHero(45334, HeroGuide_Promotion),
                                       Raise,
                                       Note(45335, "HeroNewPromotionSubFrame:CanvasMain.CanvasRight"),
                                       Note(45336, "HeroNewPromotionSubFrame:#CanvasSelectedItems"),
                                       {.says = 45337, .at = "HeroNewPromotionSubFrame:#ButtonSubmit"}}});

// Makes a target for a control that may be on either of two pages. The page shown is found on each
// lookup, so one row fits both. Only the pointer to the control's name is captured, so callers
// must pass a string that lives as long as the story, such as a literal.
GuideTarget onPeakPage(const char* control) {
    return [control]() -> engine::Node* {
        // Existing may give null, hence the check before IsShow. The first page shown settles the
        // answer, even if the control is not visible on it.
        for (const char* page : {"HeroTopLevelSubFrame", "HeroTopLevelExpSubFrame"})
            if (BaseFrame* shown = Screens::Existing(page); shown && shown->IsShow())
                return IfVisible(shown->GetControl(control));
        return nullptr;
    };
}

// A single hero with a peak level above zero counts.
bool hasPeak() {
    return anyHero([](const Hero& hero) { return hero.topLevel > 0; });
}

// Starts when some hero has a peak level already, which passes as known, or when one can reach it
// now.
E_GuideStart whenPeakIsNear() {
    const bool isKnown = hasPeak();
    return isKnown || my<Player_HeroGrowth>()->IsHeroCanPeakLevel() ? WhenFree(isKnown) : Story_NotNow;
}

// Until his food is chosen, the button that chooses it stands in the other's place.
engine::Node* peakButton() {
    // Asked at every lookup, so the target moves by itself from one button to the other as soon as
    // the submit button comes into view.
    engine::Node* submit = onPeakPage("#ButtonSubmit").Find();
    return submit ? submit : onPeakPage("#ButtonAuto").Find();
}

// Only the page for the peak level itself has a place for what it takes.
GuideTurn endWithoutCosts() { return onPeakPage("#CanvasSelectedItems").Find() ? Guide_NextRow : Guide_End; }

// The row with endWithoutCosts has to stand right before the two explanations. On a page without
// the canvas for costs it ends the story there, so they are not told about controls that the page
// lacks.
const GuideStory s_peak(Guide_HeroTopLevel, {.begins = whenPeakIsNear,
                                             .rows = {{.says = 45288},
                                                      OpenHeroes,
                                                      chooseHero(0, HeroGuide_TopLevel),
                                                      Raise,
                                                      {.says = 45289},
                                                      {.says = 45294, .at = peakButton},
                                                      {.begins = endWithoutCosts},
                                                      Explain(45342, onPeakPage("#CanvasSelectedItems")),
                                                      Explain(45343, onPeakPage("CanvasMain.CanvasRight"))},
                                             .pauseFinishesFrom = 0});

// ---- a skill that grows with another hero

constexpr int Food = 503;

// Null until the upgrade page is shown and has an item for the guide, so the row has nothing to
// point at before that.
engine::Node* food() {
    auto* page = HeroSkillHeroUpgradeSubFrame::m_pThis.Shown();
    return page ? IfVisible(page->GetGuideItem()) : nullptr;
}

// Three notes point at the same SubNode, whose content depends on the button pressed before. Each
// button row must therefore stay directly ahead of its note. The upgrade window is then opened for
// the hero whose page is shown, and the food is chosen before the submit button is pointed at.
const GuideStory s_devour(
    Guide_HeroDevour,
    {.begins =
         [] {
             constexpr size_t Many = 6;
             // Known if some hero's skill is above level 1, if there are six or more heroes, or if
             // the player has no hero with base id 503 to give. With five heroes, one of them 503
             // and all skills at level 1, the flag is false.
             const bool isKnown = anyHero([](const Hero& hero) { return hero.skillLevel > 1; }) ||
                                  GetMainPlayer()->GetHeroList().size() >= Many ||
                                  !GetMainPlayer()->GetHeroNumByBaseID(Food);
             return WhenShown("HeroNewListFrame", isKnown);
         },
     .rows = {
         chooseHero(37032, HeroGuide_Devour),
         {.at = "HeroMainFrame:#BtnBasics0"},
         Note(37033, "HeroMainFrame:#SubNode", GUIDE_FOCUS_CUTOUT),
         Explain(37034, "HeroMainFrame:#LvCanvas_1.StarCanvs"),
         {.at = "HeroMainFrame:#BtnBasics4"},
         Note(37054, "HeroMainFrame:#SubNode", GUIDE_FOCUS_CUTOUT),
         {.at = "HeroMainFrame:#BtnBasics3"},
         Note(37035, "HeroMainFrame:#SubNode", GUIDE_FOCUS_CUTOUT),
         {.says = 37036,
          .at = "HeroSkillSubFrame:#ButtonUpgrade",
          .touch =
              [] { HeroUpgradeFrame::m_pThis->Show(HeroMainFrame::m_pThis->GetHero(), Upgrade_SkillByHeroes, true); }},
         {.says = 37037, .at = food, .touch = [] { HeroSkillHeroUpgradeSubFrame::m_pThis->ChooseGuideItem(); }},
         {.says = 37038, .at = "HeroSkillHeroUpgradeSubFrame:#ButtonSubmit"}}});

// ---- fates, runes, artifacts and helpers

GuideTarget heroTab(HeroEntranceTab tab) {
    // The tab is captured by value, as the function is kept in a row. It gives null while the hall
    // is closed.
    return [tab]() -> engine::Node* {
        auto* hall = HeroEntranceFrame::m_pThis.Shown();
        return hall ? IfVisible(hall->GetGuideCanvas(tab)) : nullptr;
    };
}

constexpr const char* RaiseFate = "HeroMainFateSubFrame:#BtnUp";

GuideTurn openFirstFate() {
    // The canvas of the first hero carries the hero's mark as its tag; the same number finds the
    // fate data and opens the page.
    const u16 mark = u16(HeroNewFateHeroesFrame::m_pThis->Get("#CanvasHeroes.CanvasHero1")->getTag());
    if (!Player_HeroFate::m_pThis->GetSingleHeroFateInfo(mark)) return Guide_End;  // the player hasn't got that hero
    // Opens the page on which the following rows have their targets; the return value then moves
    // the story on.
    HeroMainFrame::m_pThis->ShowFromFateHeroes(mark);
    return Guide_NextRow;
}

// Used both to begin the story and as its isDone, so the two cannot disagree.
bool knowsFates() { return Player_HeroFate::m_pThis->IsGuideFinish(); }

// The raise button comes twice, with a note about the fate between, so the player raises it two
// times. The row with openFirstFate can end the story early, because its touch returns a turn.
const GuideStory s_fate(Guide_HeroFate,
                        {.begins = [] { return WhenFree(knowsFates()); },
                         .rows = {{.begins = PickBuilding(0), .says = 117570},
                                  OpenHeroes,
                                  {.at = heroTab(Entrance_Fate), .shape = GUIDE_FOCUS_RECT},
                                  {.says = 117571,
                                   .at = ListCell("HeroNewFateListFrame:CanvasMain.ListBox", 0, "CanvasCell1")},
                                  {.says = 45255,
                                   .at = "HeroNewFateHeroesFrame:#CanvasHeroes.CanvasHero1",
                                   .isShown = true,
                                   .touch = openFirstFate},
                                  Note(45256, "HeroMainFateSubFrame:#CanvasBody"),
                                  {.at = RaiseFate},
                                  Note(45257, "HeroMainFateSubFrame:#CanvasFate"),
                                  {.at = RaiseFate},
                                  {.at = "HeroMainFrame:#BtnClose", .shape = GUIDE_FOCUS_CIRCLE},
                                  {.says = 45258, .npc = GUIDE_NPC_NONE}},
                         .isDone = knowsFates});

// Told only on the page of runes; any hero for whom HasPosys holds marks it as known.
const GuideStory s_runes(
    Guide_HeroRunes,
    {.begins = [] { return WhenShown("HeroRuneSubFrame", anyHero([](const Hero& hero) { return hero.HasPosys(); })); },
     .rows = {{.says = 45321},
              Note(45322, "HeroRuneSubFrame:CanvasMain.GuideCanvas0"),
              Note(45323, "HeroRuneSubFrame:CanvasMain.GuideCanvas1"),
              {.says = 45324, .at = "HeroRuneSubFrame:#ButtonSmithing"}},
     .pauseFinishesFrom = 0});

// The last row points into another frame than the one before, so it depends on the upgrade button
// having opened that frame.
const GuideStory s_artifact(Guide_HeroArtifact,
                            {.begins = [] { return WhenShown("HeroArtifactSubFrame", false); },
                             .rows = {{.says = 45417},
                                      {.says = 45418, .at = "HeroArtifactSubFrame:#BtnCanvas.BtnUpGrade"},
                                      Note(45419, "HeroArtifactUpgradeFrame:#BtnUp")},
                             .pauseFinishesFrom = 0});

const GuideStory s_helpers(
    Guide_HeroAid, {.begins = [] { return WhenShown("HeroAidFrame", false); },
                    .rows = {{.says = 45413},
                             {.at = "HeroAidFrame:#CanvasAids.CanvasAid1", .shape = GUIDE_FOCUS_RECT},
                             Note(45414, "HeroAidFrame:#CanvasRightListBox.#ListBoxHeroes"),
                             {.at = "HeroAidFrame:#CanvasRightListBox.#ButtonReturn", .shape = GUIDE_FOCUS_RECT},
                             Note(45415, "HeroAidFrame:#CanvasRightProperties"),
                             {.says = 45416}},
                    .pauseFinishesFrom = 0});

// RequestHoly is sent as the row begins, before the player presses the tab, so that the request is
// already under way when the relics are opened.
const GuideStory s_relics(
    Guide_HolyRelic,
    {.begins =  // after the first days in the city
     [] { return Stands<Base_City, 2>() ? WhenFree(false) : Story_NotNow; },
     .rows = {{.begins = PickBuilding(0), .says = 45501},
              OpenHeroes,
              {.begins = [] { RequestHoly(Holy_Welcome); }, .at = heroTab(Entrance_Relics), .shape = GUIDE_FOCUS_RECT},
              {.says = 45502}},
     .pauseFinishesFrom = 1});

// ---- training, cards and scraps of names

const GuideStory s_synthesis(
    Guide_HeroSynthesis,
    {.begins =
         [] {
             const bool isOpen =
                 Stands<Base_TrainingGreen>() && Player_Power::m_pThis->IsFeatureOpen(Feature_HeroTraining);
             // Besides the building and the feature, the story needs IsNobilityGiftPrompted to be
             // false, so that it doesn't start on top of that prompt.
             return isOpen && !GetMainPlayer()->IsNobilityGiftPrompted() ? WhenFree(false) : Story_NotNow;
         },
     .rows = Chapters({{{.says = 45464}}, UseBuilding(Base_TrainingGreen, Btn_HeroSynthesis), {{.says = 45465}}})});

const GuideStory s_scraps(Guide_HeroClips, {.begins = [] { return WhenShown("ChipExchangeListFrame", false); },
                                            .rows = {{.says = 37060},
                                                     {.at = ListCell("ChipExchangeListFrame:CanvasMain.ListBoxHeroes",
                                                                     0, "CanvasCell1.ButtonExchange")}}});

constexpr int HeroCard = 13;

// The keys of the bag are item ids; one whose logic type is 13 is enough.
bool hasCard() {
    return std::ranges::any_of(CItemMgr::m_pThis->GetBag(),
                               [](const auto& item) { return CItemMgr::GetItemLogicType(item.first) == HeroCard; });
}

// Known above a power of 5000, and also without any card, since the last row could then use
// nothing. The tab of heroes is selected before the use button is pointed at.
const GuideStory s_card(Guide_UseHeroCard,
                        {.begins = [] { return WhenFree(GetMainPlayer()->GetBattlePower() > 5000 || !hasCard()); },
                         .rows = Chapters({{{.says = 45310}},
                                           UseBuilding(Base_Storehouse, Btn_Open),
                                           {{.at = "BagFrameNew:#BtnList.Btn3",
                                             .shape = GUIDE_FOCUS_RECT,
                                             .touch = [] { BagFrameNew::m_pThis->SetSubType(BagTab_Heroes); }},
                                            {.at = "BagFrameNew:#BtnUse"}}})});

constexpr int Scout = 1;

// Level 1 is where the scout starts, so only level 2 and above counts as trained.
bool isTrained() { return GetMainPlayer()->GetSoldierLevel(Scout) > 1; }
bool isInTraining() { return my<Player_Soldier>()->GetUpgradeSoldierId() == Scout; }

// For missing coins a window opens, which would cover the button that the story points at.
bool canTrain() {
    // A negative id means that nothing is in training. If the scout himself is in training, the
    // story can go on from there; another soldier in training blocks it. For example, 1 gives
    // true, 2 gives false, and -1 depends on the coins.
    const int upgraded = my<Player_Soldier>()->GetUpgradeSoldierId();
    // Without data for level 1 the price is unknown, and the answer is false unless the scout is
    // in training already.
    const T_SoldierLvlInfo* level = StaticDB::GetSoldierLvlInfo(Scout, 1);
    return upgraded == Scout || (upgraded < 0 && level && level->UpgradeMoney <= GetMainPlayer()->GetMoney());
}

// Until puts isTrained over all the rows, so the story has nothing more to tell once the scout
// gains his level. The last two rows share one button: the first lasts until training has begun,
// the second waits for that and its touch speeds the training up.
const GuideStory s_training(
    Guide_HeroTraining,
    {.begins =
         [] { return isTrained() || canTrain() ? WhenShown("HeroNewTrainSoldierFrame", isTrained()) : Story_NotNow; },
     .rows = Until(isTrained,
                   {{.says = 37022, .at = "HeroNewTrainSoldierFrame:#CanvasBody.CanvasCell1"},
                    Note(37023, "HeroNewTrainSoldierDetailFrame:#HeroPropertyListBox"),
                    {.until = isInTraining, .at = "HeroNewTrainSoldierDetailFrame:#ButtonUpgrade"},
                    {.waits = isInTraining, .at = "HeroNewTrainSoldierDetailFrame:#ButtonUpgrade", .touch = [] {
                         my<Player_Soldier>()->SpeedUpgradeSoldier();
                     }}})});

}  // namespace
