// Stories of the first days in the city: a tower, stores, a house of heroes, soldiers, a battle, and a larger hall.
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Campaign/Campaign.h"
#include "Classes/UI/Campaign/DungenMapNewFrame.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "Classes/UI/Guide/StagedRaid.h"
#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Soldier/BarracksFrame.h"
#include "platform/Track.h"
#include "uitoolkit/D_ListBox.h"

namespace {

u32 power() { return GetMainPlayer()->GetBattlePower(); }

void foldTasks() { NC::Notify(MainTaskChanged, false); }

// Reports the rows to the marketing services, which number those that show something.
std::vector<GuideRow> counted(int group, const std::vector<int>& steps, std::vector<GuideRow> rows) {
    // Goes through the rows and the numbers side by side, and a number is used up only by a row
    // that has words or a target. With the steps {9, 10} and three rows that speak, wait and
    // point, the first gets 9, the second nothing and the third 10. A visible row added in the
    // middle therefore shifts the numbers of those behind it.
    auto step = steps.begin();
    for (GuideRow& row : rows) {
        // Rows beyond the last number stay as they are. The test for the end has to precede the
        // reading of the step below.
        if ((!row.says && !row.at) || step == steps.end()) continue;
        // Added to what the row tells already, so a mark set earlier is kept.
        row.tells.push_back(Track::GuideStep(group, *step++));
    }
    return rows;
}

// On the longer way into the game the services don't number these steps.
GuideTale uncounted(GuideTale tale) {
    // Goes by the id alone: events from the first guide step upwards are dropped, and those with
    // lower ids stay.
    const auto isNumbered = [](const NC::AnyEvent& event) { return event.id >= Track::FirstGuideStep.id; };
    // The tale is a copy, so the rows of the caller are not touched.
    for (GuideRow& row : tale.rows) std::erase_if(row.tells, isNumbered);
    return tale;
}

// ---- a tower

constexpr int FromAbove = -90;  // the hand's turn at the tabs of the shop

std::vector<GuideRow> buyTower(bool pointsAtTab) {
    // The tab's row has to stand between the shop and the placing, so it is added before the
    // chapters are joined.
    std::vector<GuideRow> rows{OpenShop()};
    if (pointsAtTab) rows.push_back(ChooseTab(Base_Tower, FromAbove));
    // The tower goes to a fixed cell, 37 by 26. Once it is begun, the rest of the shop and the
    // placing are dropped together.
    return Until(IsBegun<Base_Tower>,
                 Chapters({rows, PlaceBuilding(Base_Tower, 37, 26, {.says = 45437, .shape = GUIDE_FOCUS_CIRCLE})}));
}

// Makes both versions of the story from one set of rows. The longer one adds a hand at the shop's
// tab and a meeting at the end. That extra row would shift the steps 5 to 8, which does no harm
// because uncounted() removes them from the longer version.
GuideTale tower(bool isLonger) {
    // The first three signs of an experienced player are alternatives: 5000 power, a tower begun,
    // or a tower of another kind. ClearStage is set as the end of the whole story, because the
    // raid in the middle puts things on the stage.
    return {
        .begins = [] { return WhenFree(power() >= 5000 || IsBegun<Base_Tower>() || HasOtherTower()); },
        .rows = Chapters(
            {{{.begins = foldTasks, .says = 45433, .tells = {Track::GuideMark(1), Track::GuideStep(1, 1)}},
              {.says = 45434, .tells = {Track::GuideMark(2), Track::GuideStep(1, 2)}},
              {.says = 45435,
               .npc = GUIDE_NPC_RIGHT,
               .portrait = Portrait_Boss,
               .tells = {Track::GuideMark(3), Track::GuideStep(1, 3)}},
              {.says = 45436, .tells = {Track::GuideMark(4), Track::GuideStep(1, 4)}}},
             counted(1, {5, 6, 7, 8},
                     Chapters({buyTower(isLonger), Until(Stands<Base_Tower>, {{.waits = IsBegun<Base_Tower>},
                                                                              FinishBuilding(Base_Tower, 45438)})})),
             StagedRaid(isLonger),
             {{.says = 45440, .mayBeSkipped = true, .tells = {Track::GuideMark(13), Track::GuideStep(2, 1)}}},
             isLonger ? StagedMeeting() : std::vector<GuideRow>()}),
        .ends = ClearStage};
}
// The flag and uncounted() belong together: the longer tale is the one that loses its step
// numbers.
const GuideStory s_tower(Guide_BuildTower, uncounted(tower(true))), s_newTower(Guide_NewBuildTower, tower(false));

// ---- stores

// way: the rows that lead into the shop
template <int Base>
std::vector<GuideRow> build(std::vector<GuideRow> way, int x, int y) {
    // Two separate conditions, because the building passes through two states. If it is placed but
    // not ready, the way and the placing are passed over while the wait and the finishing still
    // run; if it stands, nothing is left to do.
    return Chapters({Until(IsBegun<Base>, Chapters({std::move(way), PlaceBuilding(Base, x, y)})),
                     Until(Stands<Base>, {{.waits = IsBegun<Base>}, FinishBuilding(Base)})});
}

// False in one case only: the store is begun and hasn't reached level 2. Without a store there is
// nothing to raise, so the rows for it are passed over then too.
bool hasNoStoreToRaise() { return !IsBegun<Base_CrystalStore>() || Stands<Base_CrystalStore, 2>(); }

GuideTale resources(bool raisesStore) {
    // With raisesStore set, at(55) gives -1 and the cell is left open; without it at(55) gives 55.
    // The longer way can't count on fixed cells being free.
    const auto at = [=](int cell) { return raisesStore ? -1 : cell; };  // -1: wherever there is room
    // Raising ends as soon as work on the store has started, and the wait then makes sure of that
    // before the finishing begins. The rows are built in either case, but used only when
    // raisesStore is set.
    const std::vector<GuideRow> store =
        Chapters({{{.says = 45451, .tells = {Track::GuideMark(32)}}, {.says = 45452, .tells = {Track::GuideMark(33)}}},
                  Until(IsWorkedOn<Base_CrystalStore>, RaiseBuilding(Base_CrystalStore)),
                  {{.waits = IsWorkedOn<Base_CrystalStore>}, FinishBuilding(Base_CrystalStore)}});
    // The steps of group 3 run on through several parts: 1 and 2 are set by hand, 3 to 7 go to the
    // crystal mine, 8 is set by hand on the words before the money mine, and 9 to 13 go to that
    // mine. The rows about the store carry marks but no steps, so both versions number alike.
    return {
        .begins = [] { return WhenFree(power() >= 1000); },
        .rows = Chapters(
            {{{.says = raisesStore ? 45448 : 45516, .tells = {Track::GuideMark(24), Track::GuideStep(3, 1)}},
              {.says = 45449, .tells = {Track::GuideMark(25), Track::GuideStep(3, 2)}}},
             counted(3, {3, 4, 5, 6, 7}, build<Base_CrystalMine>({{.says = 45450}, OpenShop()}, at(55), at(45))),
             raisesStore ? Until(hasNoStoreToRaise, store) : std::vector<GuideRow>(),
             Until(IsBegun<Base_MoneyMine>,
                   {{.says = raisesStore ? 45454 : 45520, .tells = {Track::GuideMark(39), Track::GuideStep(3, 8)}}}),
             counted(3, {9, 10, 11, 12, 13}, build<Base_MoneyMine>({{.says = 45455}, OpenShop()}, at(63), at(45)))})};
}
const GuideStory s_resources(Guide_BuildRes, uncounted(resources(true))),
    s_newResources(Guide_NewBuildRes, resources(false));

// ---- soldiers

const std::map<i32, i32>* soldiers() {
    // Null without barracks, which callers must tell apart from an empty list.
    const Building* barracks = FindBuilding(Base_Barracks);
    return barracks ? my<Player_Soldier>()->GetCompleteSoldier(barracks->id) : nullptr;
}
// No barracks and barracks without a ready soldier both count as having none.
bool hasSoldiers() { return soldiers() && !soldiers()->empty(); }
// Adds up the ready soldiers of all kinds, so two of one kind and one of another make three.
// Without barracks the sum stays 0.
bool hasThree() {
    int count = 0;
    if (soldiers())
        for (const auto& [kind, ready] : *soldiers()) count += ready;
    return count >= 3;
}
// The queue holds soldiers still in training. A missing building or a missing list counts as an
// empty queue.
bool hasQueue() {
    const Building* barracks = FindBuilding(Base_Barracks);
    const auto* queue = barracks ? my<Player_Soldier>()->GetBuildSoldierList(barracks->id) : nullptr;
    return queue && !queue->empty();
}
// True from the order onwards, whether the soldiers are ready or not. With one ready and two in
// the queue this is true while hasTrained() is still false, and the rows about speeding up lie
// between these two states.
bool isTraining() { return hasSoldiers() || hasQueue(); }
// The first soldiers are ready while the player still reads the prices of the others.
bool hasTrained() { return hasSoldiers() && !hasQueue(); }
bool hasFought() {
    constexpr u8 Never = 255;
    // The stars of stage 1 are 0 or 255 when there is no result, and both give false. A single
    // star is enough for true.
    const u8 stars = GetMainPlayer()->GetDungensStar(1);
    return stars && stars != Never;
}

// Used by both stories about soldiers. It sets its steps by hand, from 5 to 9 in group 4, so that
// they follow the four that the newer story gives to the building of the barracks.
std::vector<GuideRow> train() {
    constexpr int Scout = 1;
    // The order goes straight to the frame with a fixed kind of soldier, and its row is given up
    // if training has begun already. The speeding up ends when all are trained, or its first row
    // when three are ready. The row for the payment goes on only if the alert is really open,
    // since it would have no button to point at otherwise.
    return Chapters(
        {{{.begins = PickBuilding(0), .says = 45456, .tells = {Track::GuideMark(47), Track::GuideStep(4, 5)}},
          {.at = BuildingNode(Base_Barracks),
           .touch = PickBuilding(Base_Barracks),
           .tells = {Track::GuideMark(48), Track::GuideStep(4, 6)}},
          {.at = "GameFrame:#FunctionBtn", .tells = {Track::GuideMark(49), Track::GuideStep(4, 7)}},
          {.until = isTraining,
           .at = ListCell("BarracksFrame:CanvasMain.CanvasSoldier.ListBoxSoldier", 0, "CanvasCell1"),
           .touch = [] { BarracksFrame::m_pThis->_createSoldierClick(Scout); },
           .tells = {Track::GuideMark(50), Track::GuideStep(4, 8)}}},
         Until(hasTrained, {{.waits = isTraining},
                            {.until = hasThree,
                             .at = "BarracksFrame:CanvasMain.CanvasTop.CanvasTotal.CanvasSpeed",
                             .tells = {Track::GuideMark(51)}},
                            {.begins = [] { return PayAlertFrame::m_pThis.Shown() ? Guide_NextRow : Guide_End; },
                             .at = "PayAlertFrame:CanvasMain.CanvasButtons.SubMitCanvas",
                             .tells = {Track::GuideMark(52), Track::GuideStep(4, 9)}}}),
         {{.begins = [] {
             // This row lies outside the Until above, so it also closes the frames when the
             // soldiers are ready before the payment is confirmed. The alert lies over the
             // barracks and is closed first.
             PayAlertFrame::m_pThis->CallbackClose();
             BarracksFrame::m_pThis->Close(true);
         }}}});
}

E_GuideStart whenCrystalSuffices(bool isReady) {
    constexpr int ForSoldiers = 2000;
    // Comes before the signs of experience, so with 1999 crystal the answer is Story_NotNow even
    // for a player who has soldiers; from 2000 on the other conditions are looked at. WhenFree()
    // is used here only to ask whether a story may begin now.
    if (GetMainPlayer()->GetCrystal() < ForSoldiers || WhenFree(false) != Story_Begins) return Story_NotNow;
    // Any one of these makes the lesson needless: soldiers ready, a result in stage 1, or the
    // campaign's story finished.
    if (hasSoldiers() || hasFought() || StepManager::m_pThis->IsGuideFinish(Guide_DungenSub)) return Story_Known;
    // Missing barracks merely put the story off, which is why isReady is the last thing asked.
    return isReady ? Story_Begins : Story_NotNow;
}

// train() picks the barracks to get at their buttons. Both stories call this at their end, so the
// building doesn't stay picked when they stop.
void letGoOfBarracks() { GetMainPlayer()->PickUpGameObject(nullptr, false); }

// Doesn't build anything, so the barracks have to stand before it begins.
const GuideStory s_soldiers(Guide_Barracks,
                            uncounted({.begins = [] { return whenCrystalSuffices(Stands<Base_Barracks>()); },
                                       .rows = train(),
                                       .ends = letGoOfBarracks}));

// Passes true because it builds the barracks itself, at cell 66 by 28. If they are begun already,
// the words before the building are passed over, and build() passes over what is no longer needed.
const GuideStory s_newSoldiers(
    Guide_NewBarracks,
    {.begins = [] { return whenCrystalSuffices(true); },
     .rows = Chapters({Until(IsBegun<Base_Barracks>, {{.says = 45517,
                                                       .npc = GUIDE_NPC_RIGHT,
                                                       .portrait = Portrait_Boss,
                                                       .tells = {Track::GuideStep(3, 14)}}}),
                       counted(4, {1, 2, 3, 4}, build<Base_Barracks>({{.says = 45518}}, 66, 28)), train()}),
     .ends = letGoOfBarracks});

// ---- the campaign

std::vector<GuideRow> enterCampaign() {
    // Needs at least two rows from EnterMode(), as the first two are written to without a check.
    // What they told before is replaced, not added to. Their steps 2 and 3 fit between the words
    // of the story, which are step 1, and the list of the campaign, which is step 4.
    std::vector<GuideRow> rows = EnterMode(EntraceTab_Battles, Function_Campaign);
    rows[0].tells = {Track::GuideMark(69), Track::GuideStep(5, 2)};
    rows[1].tells = {Track::GuideMark(70), Track::GuideStep(5, 3)};
    return rows;
}

// The last row attacks stage 1, the same stage whose stars hasFought() reads, so a result there
// makes this story needless.
const GuideStory s_campaign(
    Guide_DungenSub, {.begins = [] { return WhenFree(hasFought()); },
                      .rows = Chapters({{{.says = 45461, .tells = {Track::GuideMark(68), Track::GuideStep(5, 1)}}},
                                        enterCampaign(),
                                        {{.at = ListCell("DungenMainNewFrame:CanvasMain.ListBox", 0, "CanvasCell1"),
                                          .tells = {Track::GuideMark(71), Track::GuideStep(5, 4)}},
                                         {.at = "DungenMapNewFrame:#CanvasTowers.1",
                                          .shape = GUIDE_FOCUS_CIRCLE,
                                          .touch = [] { AttackDungen(DungenMapNewFrame::m_pThis, 1); },
                                          .tells = {Track::GuideMark(72), Track::GuideStep(5, 5)}}}})});

// Battles have no story of their own; a player who was led to a stage knows them once he fights there.
const GuideStory s_insideBattle(Guide_Battle, {.begins = [] {
                                    // Being in a battle isn't enough: the story is known only if
                                    // the player was led to the campaign as well. It never answers
                                    // Story_Begins, so it needs no rows.
                                    const bool isThere = GameLogic::m_pThis->GetState() == State_Campaign;
                                    const bool wasLed = StepManager::m_pThis->IsGuideFinish(Guide_DungenSub);
                                    return isThere && wasLed ? Story_Known : Story_NotNow;
                                }});

// ---- the hall

// The longer way continues with the first task, whose story has the closing words.
bool isLedToTasks() { return StepManager::m_pThis->IsGuideFinish(Guide_Cartoon); }

// The rows that raise the hall are dropped once it has level 2. The wait behind them lies outside
// that condition, so the closing words come after the hall stands in either case. They have step
// 5, following step 1 on the opening words and 2 to 4 from counted().
const GuideStory s_hall(
    Guide_CityCenter,
    {.begins = [] { return WhenFree(Stands<Base_City, 2>()); },
     .rows = Chapters(
         {Until(Stands<Base_City, 2>,
                Chapters({{{.begins =
                                [] {
                                    // PickBuilding() only returns a function, so the second pair
                                    // of parentheses is needed to run it. Elsewhere the function
                                    // itself is stored as begins.
                                    PickBuilding(0)();
                                    foldTasks();
                                },
                            .says = 45462,
                            .tells = {Track::GuideMark(75), Track::GuideStep(6, 1)}}},
                          counted(6, {2, 3, 4},
                                  Chapters({Until(IsWorkedOn<Base_City>, RaiseBuilding(Base_City)),
                                            {{.waits = IsWorkedOn<Base_City>}, FinishBuilding(Base_City)}}))})),
          {{.waits = Stands<Base_City, 2>},
           {.until = isLedToTasks, .says = 45463, .tells = {Track::GuideStep(6, 5)}}}}),
     .isDone = Stands<Base_City, 2>});

// ---- the house of heroes

bool hasRaisedHero() {
    // Heroes start at level 1, so a single one above that shows that the player knows how to raise
    // them. An empty list gives false.
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(), [](const auto& hero) { return hero.second->level > 1; });
}

// Both heroes are needed; if either is missing the result is false.
bool hasFirstHeroes() { return GetMainPlayer()->GetHeroNumByBaseID(201) && GetMainPlayer()->GetHeroNumByBaseID(503); }

bool hasLeftHeroes() {
    // Null when the hall isn't shown, which counts as having left the heroes, so the row that ends
    // on this isn't stuck after the player has closed the frame himself.
    const HeroRecruitFrame* hall = HeroRecruitFrame::m_pThis.Shown();
    return !hall || !hall->ShowsHeroes();
}

// An altar alone doesn't make the story needless. If it is begun and both first heroes are there
// at level 1, the story still runs, and build() passes over what is done. The close button has two
// rows: the first ends when the hall no longer shows heroes, and the second leaves the hall
// itself.
const GuideStory s_altar(
    Guide_HeroAltar,
    {.begins = [] { return WhenFree(IsBegun<Base_Altar>() && (hasRaisedHero() || !hasFirstHeroes())); },
     .rows = Chapters(
         {build<Base_Altar>(
              {{.begins = PickBuilding(0), .says = 45457}, OpenShop(45458), ChooseTab(Base_Altar, FromAbove)}, 55, 39),
          {{.waits = Stands<Base_Altar>,
            .at = BuildingNode(Base_Altar),
            .touch = PickBuilding(Base_Altar),
            .tells = {Track::GuideMark(59)}},
           {.at = BuildingButton(Btn_RecruitHero), .touch = [] { HeroRecruitFrame::m_pThis->Show(Recruit_Credit); }},
           {.at = [] { return IfVisible(HeroRecruitFrame::m_pThis->GetFirstCard()); },
            .scale = 0.85f,
            .touch = [] { HeroRecruitFrame::m_pThis->GuideRecruitHero(); },
            .tells = {Track::GuideMark(61)}},
           {.until = hasLeftHeroes,
            .says = 45459,
            .at = "HeroRecruitFrame:CloseBtn",
            .npc = GUIDE_NPC_LEFT,
            .touch = [] { HeroRecruitFrame::m_pThis->GuideClose(); },
            .tells = {Track::GuideMark(62)}},
           {.at = "HeroRecruitFrame:CloseBtn",
            .touch = [] { HeroRecruitFrame::m_pThis->GuideClose(); },
            .tells = {Track::GuideMark(63)}}}}),
     .isDone = Stands<Base_Altar>});

// ---- items that shorten work

bool hasHourglass() {
    // One item of any of these six kinds is enough.
    constexpr std::array<u16, 6> Hourglasses{16, 17, 18, 19, 20, 21};
    return std::ranges::any_of(Hourglasses, [](u16 item) { return CItemMgr::m_pThis->GetItemNumByID(item) > 0; });
}

int s_hurried = 0;  // the building's id, because its work goes on while the player reads
// Looked up anew at each use, so no pointer is kept to a building that may change or vanish in
// between.
Building* hurried() { return GetMainPlayer()->GetBuilding(s_hurried); }

// The last minutes are free, and have a button of their own.
engine::Node* hurryButton() {
    // The button for items has precedence; the other is searched for only if it is absent. With
    // neither there, the result is null.
    engine::Node* items = BuildingButton(Btn_SpeedUp).Find();
    return items ? items : BuildingButton(Btn_FinishNow).Find();
}

// A video stands above the items.
engine::Node* firstHourglass() {
    D_ListBox* list = BuildUpgradeAddTimeFrame::m_pThis->GetListBox();
    // The flag serves as an index: with a video it is 1 and the first item is the second entry,
    // without one it is 0.
    const int first = my<Player_Building>()->IsAdsBuildNumFlag();
    // If the video is the only entry, 1 is not below the count of 1, so the note points at the
    // list as a whole instead of reading past its end.
    return first < list->Count() ? list->Data(first)->GetControl("ItemCanvs") : list;
}

const GuideStory s_hurry(Guide_SpeedUp,
                         {.begins =
                              [] {
                                  const Building* building = my<Player_BuildingRules>()->getConstructBuild();
                                  // Stored each time the start is asked, also when the answer is
                                  // Story_NotNow. The rows read it through hurried(), so it has to
                                  // be set before the first of them runs; 0 stands for no
                                  // building.
                                  s_hurried = building ? building->id : 0;
                                  return building && hasHourglass() ? WhenFree(false) : Story_NotNow;
                              },
                          .rows = {{.says = 45479},
                                   {.at = [] { return LookAt(hurried()); },
                                    .touch =
                                        [] {
                                            // The building is picked first, because the buttons
                                            // that the next row points at belong to the picked
                                            // building.
                                            GetMainPlayer()->PickUpGameObject(hurried(), false);
                                            NC::Notify(BuildingButtonsChanged, false);  // they don't rise first
                                        }},
                                   {.says = 45480,
                                    .at = hurryButton,
                                    .touch = [] { BuildUpgradeAddTimeFrame::m_pThis->ShowBuilding(hurried()); }},
                                   Note(45481, "BuildUpgradeAddTimeFrame:CanvasMain.BuildCanvs.GuideCanvas"),
                                   Note(45482, firstHourglass),
                                   {.begins = [] { BuildUpgradeAddTimeFrame::m_pThis->CreateHandTip(); }}}});

}  // namespace
