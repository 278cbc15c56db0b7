// Stories of the first days in the city: a tower, stores, a house of heroes, soldiers, a battle, and a larger hall.
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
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

// Reports the rows to the marketing services, which number those that show something; 0: the row isn't reported.
std::vector<GuideRow> counted(int group, const std::vector<int>& steps, std::vector<GuideRow> rows) {
    auto step = steps.begin();
    for (GuideRow& row : rows) {
        if ((!row.says && !row.at) || step == steps.end()) continue;
        if (*step) row.tells.push_back(Track::GuideStep(group, *step));
        ++step;
    }
    return rows;
}

// ---- a tower

GuideTale tower(std::vector<GuideRow> afterwards) {
    return {
        .begins = [] { return WhenFree(power() >= 5000 || Stands<Base_Tower>() || HasOtherTower()); },
        .rows = Chapters(
            {{{.says = 45433, .tells = {Track::GuideMark(1), Track::GuideStep(1, 1)}},
              {.says = 45434, .tells = {Track::GuideMark(2), Track::GuideStep(1, 2)}},
              {.says = 45435,
               .npc = GUIDE_NPC_RIGHT,
               .portrait = Portrait_Boss,
               .tells = {Track::GuideMark(3), Track::GuideStep(1, 3)}},
              {.says = 45436, .tells = {Track::GuideMark(4), Track::GuideStep(1, 4)}}},
             counted(1, {5, 6, 7, 8},
                     Chapters({Until(IsBegun<Base_Tower>, BuyBuilding(Base_Tower, InTheShop, 37, 26,
                                                                      {.says = 45437, .shape = GUIDE_FOCUS_CIRCLE})),
                               Until(Stands<Base_Tower>,
                                     {{.waits = IsBegun<Base_Tower>}, FinishBuilding(Base_Tower, 45438)})})),
             StagedRaid(),
             {{.says = 45440, .mayBeSkipped = true, .tells = {Track::GuideMark(13), Track::GuideStep(2, 1)}}},
             afterwards}),
        .ends = ClearStage};
}
const GuideStory s_tower(Guide_BuildTower, tower(StagedMeeting())), s_newTower(Guide_NewBuildTower, tower({}));

// ---- stores

std::vector<GuideRow> build(int says, u16 mine, bool (*isBegun)(), bool (*stands)(), int x, int y,
                            int saysAtShop = InTheShop) {
    return Chapters({Until(isBegun, Chapters({{{.says = says}}, BuyBuilding(mine, saysAtShop, x, y)})),
                     Until(stands, {{.waits = isBegun}, FinishBuilding(mine)})});
}

bool hasNoStoreToRaise() { return !IsBegun<Base_CrystalStore>() || Stands<Base_CrystalStore, 2>(); }

GuideTale resources(bool raisesStore) {
    const std::vector<GuideRow> store =
        Chapters({{{.says = 45451, .tells = {Track::GuideMark(32)}}, {.says = 45452, .tells = {Track::GuideMark(33)}}},
                  Until(IsWorkedOn<Base_CrystalStore>, RaiseBuilding(Base_CrystalStore)),
                  {{.waits = IsWorkedOn<Base_CrystalStore>}, FinishBuilding(Base_CrystalStore)}});
    return {.begins = [] { return WhenFree(power() >= 1000); },
            .rows = Chapters(
                {{{.says = raisesStore ? 45448 : 45516, .tells = {Track::GuideMark(24), Track::GuideStep(3, 1)}},
                  {.says = 45449, .tells = {Track::GuideMark(25), Track::GuideStep(3, 2)}}},
                 counted(3, {3, 4, 5, 6, 7},
                         build(45450, Base_CrystalMine, IsBegun<Base_CrystalMine>, Stands<Base_CrystalMine>, 55, 45)),
                 raisesStore ? Until(hasNoStoreToRaise, store) : std::vector<GuideRow>(),
                 Until(IsBegun<Base_MoneyMine>, {{.says = raisesStore ? 45454 : 45520,
                                                  .tells = {Track::GuideMark(39), Track::GuideStep(3, 8)}}}),
                 counted(3, {9, 10, 11, 12, 13},
                         build(45455, Base_MoneyMine, IsBegun<Base_MoneyMine>, Stands<Base_MoneyMine>, 63, 45))})};
}
const GuideStory s_resources(Guide_BuildRes, resources(true)), s_newResources(Guide_NewBuildRes, resources(false));

// ---- soldiers

bool hasSoldiers() {
    const Building* barracks = FindBuilding(Base_Barracks);
    const auto* ready = barracks ? my<Player_Soldier>()->GetCompleteSoldier(barracks->id) : nullptr;
    return ready && !ready->empty();
}
bool hasQueue() {
    const Building* barracks = FindBuilding(Base_Barracks);
    const auto* queue = barracks ? my<Player_Soldier>()->GetBuildSoldierList(barracks->id) : nullptr;
    return queue && !queue->empty();
}
bool isTraining() { return hasSoldiers() || hasQueue(); }
// The first soldiers are ready while the player still reads the prices of the others.
bool hasTrained() { return hasSoldiers() && !hasQueue(); }
bool hasFought() {
    constexpr u8 Never = 255;
    const u8 stars = GetMainPlayer()->GetDungensStar(1);
    return stars && stars != Never;
}

std::vector<GuideRow> train() {
    constexpr int Scout = 1;
    return Chapters(
        {Until(isTraining, {{.says = 45456, .tells = {Track::GuideMark(47), Track::GuideStep(4, 5)}},
                            {.at = BuildingNode(Base_Barracks),
                             .touch = PickBuilding(Base_Barracks),
                             .tells = {Track::GuideMark(48), Track::GuideStep(4, 6)}},
                            {.at = "GameFrame:#FunctionBtn", .tells = {Track::GuideMark(49), Track::GuideStep(4, 7)}},
                            {.at = ListCell("BarracksFrame:CanvasMain.CanvasSoldier.ListBoxSoldier", 0, "CanvasCell1"),
                             .touch = [] { BarracksFrame::m_pThis->_createSoldierClick(Scout); },
                             .tells = {Track::GuideMark(50), Track::GuideStep(4, 8)}}}),
         Until(hasTrained,
               {{.waits = isTraining},
                {.at = "BarracksFrame:CanvasMain.CanvasTop.CanvasTotal.CanvasSpeed", .tells = {Track::GuideMark(51)}},
                {.at = "PayAlertFrame:CanvasMain.CanvasButtons.SubMitCanvas",
                 .tells = {Track::GuideMark(52), Track::GuideStep(4, 9)}}}),
         {{.begins = [] {
             PayAlertFrame::m_pThis->CallbackClose();
             BarracksFrame::m_pThis->Close(true);
         }}}});
}

E_GuideStart whenCrystalSuffices(bool isReady) {
    constexpr int ForSoldiers = 2000;
    if (hasSoldiers() || hasFought() || StepManager::m_pThis->IsGuideFinish(Guide_DungenSub)) return Story_Known;
    return isReady && GetMainPlayer()->GetCrystal() >= ForSoldiers ? WhenFree(false) : Story_NotNow;
}

const GuideStory s_soldiers(Guide_Barracks,
                            {.begins = [] { return whenCrystalSuffices(Stands<Base_Barracks>()); }, .rows = train()});

const GuideStory s_newSoldiers(
    Guide_NewBarracks,
    {.begins = [] { return whenCrystalSuffices(true); },
     .rows = Chapters({Until(IsBegun<Base_Barracks>, {{.says = 45517,
                                                       .npc = GUIDE_NPC_RIGHT,
                                                       .portrait = Portrait_Boss,
                                                       .tells = {Track::GuideStep(3, 14)}}}),
                       counted(4, {1, 0, 2, 3, 4},
                               build(45518, Base_Barracks, IsBegun<Base_Barracks>, Stands<Base_Barracks>, 66, 28)),
                       train()})});

// ---- the campaign

std::vector<GuideRow> enterCampaign() {
    constexpr int Campaign = 9;
    std::vector<GuideRow> rows = EnterMode(EntraceTab_Battles, Campaign);
    rows[0].tells = {Track::GuideMark(69), Track::GuideStep(5, 2)};
    rows[1].tells = {Track::GuideMark(70), Track::GuideStep(5, 3)};
    return rows;
}

const GuideStory s_campaign(
    Guide_DungenSub, {.begins = [] { return WhenFree(hasFought()); },
                      .rows = Chapters({{{.says = 45461, .tells = {Track::GuideMark(68), Track::GuideStep(5, 1)}}},
                                        enterCampaign(),
                                        {{.at = ListCell("DungenMainNewFrame:CanvasMain.ListBox", 0, "CanvasCell1"),
                                          .tells = {Track::GuideMark(71), Track::GuideStep(5, 4)}},
                                         {.at = "DungenMapNewFrame:#CanvasTowers.1",
                                          .shape = GUIDE_FOCUS_CIRCLE,
                                          .tells = {Track::GuideMark(72), Track::GuideStep(5, 5)}},
                                         {.at = "DungenMapNewFrame:CanvasButtons.ButtonBattle"}}})});

// Battles have no story of their own; a player who was led to one knows them.
const GuideStory s_insideBattle(Guide_Battle, {.begins = [] {
                                    return StepManager::m_pThis->IsGuideFinish(Guide_DungenSub) ? Story_Known
                                                                                                : Story_NotNow;
                                }});

// ---- the hall

// The longer way continues with the first task, whose story has the closing words.
bool isLedToTasks() { return StepManager::m_pThis->IsGuideFinish(Guide_Cartoon); }

const GuideStory s_hall(
    Guide_CityCenter,
    {.begins = [] { return WhenFree(Stands<Base_City, 2>()); },
     .rows = Chapters(
         {Until(Stands<Base_City, 2>,
                Chapters({{{.says = 45462, .tells = {Track::GuideMark(75), Track::GuideStep(6, 1)}}},
                          counted(6, {2, 3, 4},
                                  Chapters({Until(IsWorkedOn<Base_City>, RaiseBuilding(Base_City)),
                                            {{.waits = IsWorkedOn<Base_City>}, FinishBuilding(Base_City)}}))})),
          {{.waits = Stands<Base_City, 2>},
           {.until = isLedToTasks, .says = 45463, .tells = {Track::GuideStep(6, 5)}}}}),
     .isDone = Stands<Base_City, 2>});

// ---- the house of heroes

bool hasRaisedHero() {
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(), [](const auto& hero) { return hero.second->level > 1; });
}

bool hasLeftHeroes() {
    const HeroRecruitFrame* hall = HeroRecruitFrame::m_pThis.Shown();
    return !hall || !hall->ShowsHeroes();
}

const GuideStory s_altar(
    Guide_HeroAltar,
    {.begins = [] { return WhenFree(Stands<Base_Altar>() && hasRaisedHero()); },
     .rows = Chapters({build(45457, Base_Altar, IsBegun<Base_Altar>, Stands<Base_Altar>, 55, 39, 45458),
                       {{.waits = Stands<Base_Altar>, .says = 45459, .tells = {Track::GuideMark(59)}},
                        {.at = BuildingNode(Base_Altar), .touch = PickBuilding(Base_Altar)},
                        {.at = BuildingButton(Btn_RecruitHero),
                         .touch = [] { HeroRecruitFrame::m_pThis->Show(Recruit_Credit); }},
                        {.at = [] { return IfVisible(HeroRecruitFrame::m_pThis->GetFirstCard()); },
                         .touch = [] { HeroRecruitFrame::m_pThis->GuideRecruitHero(); },
                         .tells = {Track::GuideMark(61)}},
                        {.until = hasLeftHeroes,
                         .says = 45459,
                         .at = "HeroRecruitFrame:DisplayInterface.RecruitRoot",
                         .isShown = true},
                        {.until = hasLeftHeroes,
                         .at = "HeroRecruitFrame:CloseBtn",
                         .isDusk = true,
                         .touch = [] { HeroRecruitFrame::m_pThis->GuideClose(); },
                         .tells = {Track::GuideMark(62)}},
                        {.at = "HeroRecruitFrame:CloseBtn",
                         .touch = [] { HeroRecruitFrame::m_pThis->GuideClose(); },
                         .tells = {Track::GuideMark(63)}}}}),
     .isDone = Stands<Base_Altar>});

// ---- items that shorten work

bool hasHourglass() {
    constexpr std::array<u16, 6> Hourglasses{16, 17, 18, 19, 20, 21};
    return std::ranges::any_of(Hourglasses, [](u16 item) { return CItemMgr::m_pThis->GetItemNumByID(item) > 0; });
}

int s_hurried = 0;  // the building's id, because its work goes on while the player reads
Building* hurried() { return GetMainPlayer()->GetBuilding(s_hurried); }

// The last minutes are free, and have a button of their own.
engine::Node* hurryButton() {
    engine::Node* items = BuildingButton(Btn_SpeedUp).Find();
    return items ? items : BuildingButton(Btn_FinishNow).Find();
}

// A video stands above the items.
engine::Node* firstHourglass() {
    D_ListBox* list = BuildUpgradeAddTimeFrame::m_pThis->GetListBox();
    const int first = my<Player_Building>()->IsAdsBuildNumFlag();
    return first < list->Count() ? list->Data(first)->GetControl("ItemCanvs") : list;
}

const GuideStory s_hurry(Guide_SpeedUp,
                         {.begins =
                              [] {
                                  const Building* building = my<Player_BuildingRules>()->getConstructBuild();
                                  s_hurried = building ? building->id : 0;
                                  return building && hasHourglass() ? WhenFree(false) : Story_NotNow;
                              },
                          .rows = {{.says = 45479},
                                   {.at = [] { return LookAt(hurried()); },
                                    .touch =
                                        [] {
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
