// Stories about buildings that the player can build from now on, and about the use of the newest ones.
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Event/FateDice/PandoraPrayFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayTipFrame.h"
#include "Classes/UI/Guide/GuideFrame.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "uitoolkit/D_Control.h"

namespace {

// True if the player can build without paying starlight for missing resources or for a builder.
bool isWithinReach(u16 baseId) {
    // The price of a new building is that of its level 1. Without such an entry the answer is
    // false, and this has to be tested first because the comparisons below read from it.
    const T_BuildLvlInfo* first = StaticDB::GetBuildLvlInfo(baseId, 1);
    PlayerBase* player = GetMainPlayer();
    auto* rules = my<Player_BuildingRules>();
    // Having exactly the price is enough. The queue needs a free place: with two builders, one job
    // passes and two don't. CheckBuildingDepend() is negated, so a result other than zero rules
    // the building out.
    return first && player->GetMoney() >= first->Upgrade_Gold && player->GetCrystal() >= first->Upgrade_Crystal &&
           player->GetBuildingMaxNumByID(baseId) > 0 && !rules->CheckBuildingDepend(first) &&
           rules->GetBuildingQueueNum() < player->GetBuildingQueueMax();
}

// Gives one of three answers: Story_Known once the building is begun, Story_NotNow while the city
// is too small or the means are lacking, and otherwise whatever WhenFree() says. CityLevel is the
// level the city must have, which is 1 unless the story names another.
template <int Base, int CityLevel = 1>
E_GuideStart whenPossible() {
    // This comes before the question of means, because a player who has the building already may
    // well be unable to pay for a second one, and would otherwise get Story_NotNow.
    if (IsBegun<Base>()) return Story_Known;
    return Stands<Base_City, CityLevel>() && isWithinReach(Base) ? WhenFree(false) : Story_NotNow;
}

// turn: of the hand at the shop's tab
template <int Base>
std::vector<GuideRow> raise(GuideRow words, int saysAtShop = InTheShop, int turn = 0) {
    // Replaces any begins that the caller has put into the row, so callers can set its words and
    // portrait but not its start.
    words.begins = PickBuilding(0);
    // IsBegun is passed as a function and not called here, since the rows are built at program
    // start and the answer changes while they run. It covers the shop and the placing together, so
    // the rest is dropped as soon as the building is begun.
    return Until(IsBegun<Base>,
                 Chapters({{std::move(words), OpenShop(saysAtShop, GUIDE_FOCUS_CIRCLE), ChooseTab(Base, turn)},
                           PlaceBuilding(Base)}));
}
template <int Base>
std::vector<GuideRow> finish() {
    // The wait keeps FinishBuilding() from starting before there is work to finish. If the
    // building stands already, both rows are passed over.
    return Until(Stands<Base>, {{.waits = IsBegun<Base>}, FinishBuilding(Base)});
}

// The first two stories end with the placing of their building. The third goes on through finish()
// and a last wait until the hall stands, and its isDone asks for the same, so a hall that is
// merely begun doesn't complete it. It also wants a city of level 6, while the others do with the
// default of 1.
const GuideStory s_camp(Guide_BuildingCamp,
                        {.begins = whenPossible<Base_HeroCamp>, .rows = raise<Base_HeroCamp>({.says = 117574})}),
    s_totem(Guide_BuildingTotem,
            {.begins = whenPossible<Base_Totem>, .rows = raise<Base_Totem>({.says = 45329}, InTheShop, -90)}),
    s_alliance(Guide_BuildingConsortia, {.begins = whenPossible<Base_AllianceHall, 6>,
                                         .rows = Chapters({raise<Base_AllianceHall>({.says = 45270}),
                                                           finish<Base_AllianceHall>(),
                                                           {{.waits = Stands<Base_AllianceHall>}}}),
                                         .isDone = Stands<Base_AllianceHall>});

const GuideStory s_pets(Guide_BuildingPet,
                        {.begins =
                             [] {
                                 const bool hasName = StepManager::m_pThis->IsGuideFinish(Guide_NameYourself);
                                 const E_GuideStart start = whenPossible<Base_PetHouse, 12>();
                                 // The missing name holds back Story_Begins and nothing else. A
                                 // player who has begun the pet house still gets Story_Known, with
                                 // or without a name.
                                 return start == Story_Begins && !hasName ? Story_NotNow : start;
                             },
                         .rows = raise<Base_PetHouse>({.says = 113062, .portrait = Portrait_FirstPet}, 113063)});

// Differs from raise() in that no row points at a tab: the placing follows the shop directly. It
// has no Until of its own, so the story that uses it has to add one.
std::vector<GuideRow> buySmithy() {
    GuideRow shop = OpenShop(45484);
    // Set on the finished row because OpenShop() is given just the words here.
    shop.turn = 0;
    return Chapters({{{.begins = PickBuilding(0), .says = 45483}, std::move(shop)}, PlaceBuilding(Base_Smithy)});
}

const GuideStory s_smithy(Guide_EquipBase,
                          {.begins =
                               [] {
                                   const T_BuildLvlInfo* first = StaticDB::GetBuildLvlInfo(Base_Smithy, 1);
                                   const bool canPay = first && GetMainPlayer()->GetMoney() >= first->Upgrade_Gold;
                                   // True only between the placing and the end of the work.
                                   const bool isBegun = IsBegun<Base_Smithy>() && !Stands<Base_Smithy>();
                                   // whenPossible() answers Story_Known for a smithy that is
                                   // merely begun, so the one still being built is taken out
                                   // first. For it the buying rows are passed over through their
                                   // Until, and the story goes on with finish().
                                   const E_GuideStart start = isBegun ? WhenFree(false) : whenPossible<Base_Smithy>();
                                   const bool isNext = canPay && !IsWorkedOn<Base_AllianceHall>();
                                   // Only Story_Begins can be turned into Story_NotNow here; the
                                   // other answers pass unchanged.
                                   return start == Story_Begins && !isNext ? Story_NotNow : start;
                               },
                           .rows = Chapters({Until(IsBegun<Base_Smithy>, buySmithy()),
                                             finish<Base_Smithy>(),
                                             {{.waits = Stands<Base_Smithy>}}}),
                           .isDone = Stands<Base_Smithy>});

// Counted from 0 through both chapters: rows 0 to 2 lead from the smithy to the extras, row 3
// waits for the frame and opens its first tab, and row 4 points at the button. The number has to
// be changed along with any row added or removed before that one.
constexpr int ForgeButton = 4;  // the row that leads to it

// The row that clicks the tab waits for the frame first, because the click goes to a control
// inside it. The story counts as done once its last row is reached, so leaving it there doesn't
// undo it.
const GuideStory s_forge(
    Guide_EquipInfo,
    {.begins = [] { return WhenFree(false); },
     .rows = Chapters({{{.says = 45485,
                         .at = BuildingNode(Base_Smithy),
                         .npc = GUIDE_NPC_LEFT,
                         .shape = GUIDE_FOCUS_CIRCLE,
                         .touch = PickBuilding(Base_Smithy)},
                        Explain(45486, BuildingButton(Btn_Open)),
                        {.says = 45490, .at = BuildingButton(Btn_EquipExtras)}},
                       {{.waits = [] { return EquipExtraFrame::m_pThis->IsShow(); },
                         .begins = [] { EquipExtraFrame::m_pThis->Get("#CanvasTabs.Tab1")->TriggerClick(); },
                         .says = 45488},
                        {.says = 45489, .at = "EquipExtraFrame:CanvasCommon.CanvasSilverButtons.OneOpenBtn"}}}),
     .isDone = [] { return GuideFrame::m_pThis->GetRow() >= ForgeButton; }});

// The player buys it himself.
const GuideStory s_soulArms(Guide_SoulArms, {.begins =
                                                 [] {
                                                     // Asked before the feature itself, so a player with
                                                     // an armoury is finished with this story whatever
                                                     // IsSoulArmsOpen() says.
                                                     if (IsBegun<Base_Armoury>()) return Story_Known;
                                                     const bool isOpen = Player_SoulArms::m_pThis->IsSoulArmsOpen();
                                                     return isOpen ? WhenFree(false) : Story_NotNow;
                                                 },
                                             .rows = {{.begins = PickBuilding(0), .says = 117739},
                                                      OpenShop(117740, GUIDE_FOCUS_CIRCLE),
                                                      ChooseTab(Base_Armoury),
                                                      ChooseCard(Base_Armoury)}});

const GuideStory s_evolution(Guide_TowerEvolution,
                             {.begins =
                                  [] {
                                      // A tower of another kind means that the player has been
                                      // through this already. It is tested ahead of the search
                                      // below, since he may have no plain tower left to find.
                                      if (HasOtherTower()) return Story_Known;
                                      Building* tower = FindBuilding(Base_Tower);
                                      // The conditional operator binds more weakly than the and,
                                      // so both tests together choose the answer.
                                      // CheckChangeBuilding() is not called when no tower is
                                      // found.
                                      return tower && my<Player_BuildingRules>()->CheckChangeBuilding(tower)
                                                 ? WhenFree(false)
                                                 : Story_NotNow;
                                  },
                              .rows = Chapters({{{.begins = PickBuilding(0), .says = 31501}},
                                                UseBuilding(Base_Tower, Btn_Evolve),
                                                {Note(31502, "BuildEvolutionFrame:CanvasMain.ItemsListBox")}})});

// ---- the well of fates

// The player confirms its place himself.
std::vector<GuideRow> buyWell() {
    // The row is changed after OpenShop() has made it, because the call takes only the words here.
    // PickBuilding(0) goes to this row since, unlike in raise(), no row with words precedes it.
    GuideRow shop = OpenShop(45523);
    shop.begins = PickBuilding(0);
    shop.npc = GUIDE_NPC_LEFT;
    shop.turn = 0;
    // The empty touch replaces what the placing row would do by itself, which leaves the
    // confirmation to the player. No cell is named: both coordinates are -1.
    return Chapters({{std::move(shop), ChooseTab(Base_Well)}, PlaceBuilding(Base_Well, -1, -1, {.touch = [] {}})});
}

const GuideStory s_well(Guide_Pandora, {.begins =
                                            [] {
                                                const E_GuideStart start = whenPossible<Base_Well>();
                                                return start == Story_Begins ? WhenFree(false) : start;
                                            },
                                        .rows = Until(IsBegun<Base_Well>, buyWell())});

// The first prayer is only staged, so that it surely succeeds: the player has its die already.
void choose(int die) { PandoraPrayFrame::m_pThis->_Sel(die); }
// True when none of the won dice are left. The last row of the prayer ends on this, as there would
// be nothing to choose.
bool lacksDie() { return !Player_Pandora::m_pThis->GetDicNum(StaticDB::GetPandoraGuideDice().won); }
// Stands in for the server's reply: the message is filled from local data and handed to the tip
// frame, and this function sends nothing itself. The rehearsal is switched off last, after the
// result is on view, so the rows that follow work with the real frame.
void answerPrayer() {
    const auto [prayed, won] = StaticDB::GetPandoraGuideDice();
    // The braces set the members that aren't filled below to zero.
    MSG_RESP_FATE_DICE_PRAY answer{};
    answer.prayed = u16(prayed);
    answer.count = 1;
    // One die of the won kind, which matches the count of 1 above.
    answer.first = {won, 1};
    PandoraPrayTipFrame::m_pThis->SetAuto(false, 0, 0);
    // The message is a local variable, so the pointer is good only during this call.
    PandoraPrayTipFrame::m_pThis->Show(&answer);
    PandoraPrayFrame::m_pThis->Rehearse(false);
}

// The rehearsal is switched on just before the first die is chosen and off in answerPrayer(). The
// ends function switches it off once more, for a story that stops between the two; without it the
// frame would stay in rehearsal. The staged prayer uses the prayed die, and the last row then
// chooses the won one.
const GuideStory s_prayer(Guide_PandoraPray,
                          {.begins =
                               [] {
                                   // The well's own story has to be finished and the well has to
                                   // stand. Whether the event is open must be known as well,
                                   // before CheckGuideData() is asked about it below.
                                   const bool isReady = StepManager::m_pThis->IsGuideFinish(Guide_Pandora) &&
                                                        Stands<Base_Well>() && Player_Pandora::IsKnownWhetherOpen();
                                   // CheckGuideData() is negated, so a false result is what makes
                                   // the story needless.
                                   return isReady ? WhenFree(!Player_Pandora::m_pThis->CheckGuideData()) : Story_NotNow;
                               },
                           .rows = {{.begins = [] { LookAt(FindBuilding(Base_Well)); }, .says = 45527},
                                    {.begins = PickBuilding(Base_Well), .says = 45528, .at = BuildingButton(Btn_Open)},
                                    {.begins = [] { PandoraPrayFrame::m_pThis->Rehearse(true); },
                                     .says = 45524,
                                     .at = "PandoraPrayFrame:#A.A_1",
                                     .npc = GUIDE_NPC_RIGHT,
                                     .touch = [] { choose(StaticDB::GetPandoraGuideDice().prayed); }},
                                    {.says = 45525, .at = "PandoraPrayFrame:#Btns.Btn_1", .touch = answerPrayer},
                                    {.at = "PandoraPrayTipFrame:#Btn_2"},
                                    {.until = lacksDie,
                                     .begins = [] { choose(StaticDB::GetPandoraGuideDice().won); },
                                     .says = 45526,
                                     .at = "PandoraPrayFrame:#Btns.Btn_2"}},
                           .ends = [] { PandoraPrayFrame::m_pThis->Rehearse(false); }});

// ---- spells

const GuideStory s_spells(
    Guide_Magic,
    {.begins = [] { return WhenFree(Stands<Base_SpellRoom, 2>() || !my<Player_Magic>()->GetMagicProps().empty()); },
     .rows = Chapters({{{.begins = PickBuilding(0), .says = 45311}},
                       UseBuilding(Base_SpellRoom, Btn_Open),
                       {{.says = 45312, .npc = GUIDE_NPC_NONE},
                        {.says = 45313, .npc = GUIDE_NPC_NONE},
                        {.at = ListCell("PropRoomFrame:CanvasMain.CanvasMagic.ListBoxMagicInfo", 0, "CanvasItem")}}})});

}  // namespace
