// The stories of the opening: pictures, a battle with lent troops, a name, and the first task.
#include "Classes/DBC/StaticDB_MainTask.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Task/Player_MainTask.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideFrameFirstBattle.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "Classes/UI/System/SwitchFrame.h"
#include "Classes/UI/Task/MainTaskFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "map/NormalMap.h"
#include "platform/Track.h"
#include "uitoolkit/D_UI.h"

static bool isIn(E_Game_State state) { return GameLogic::m_pThis->GetState() == state; }
// A city centre that is missing is not taken for a new one: without a centre this is false, and
// forNewPlayers then answers Story_Known.
static bool isNew() { return GetMainPlayer()->GetCityCenter() && GetMainPlayer()->GetCityCenter()->level < 2; }

// The level is asked only once the home is free. Until then the answer is Story_NotNow whatever
// the level, so nobody is taken for an old player too early. With a free home, a centre of level 1
// gives Story_Begins and one of level 2 gives Story_Known.
static E_GuideStart forNewPlayers() {
    if (!IsHomeFree()) return Story_NotNow;
    return isNew() ? Story_Begins : Story_Known;
}

static const GuideStory s_cartoon(Guide_Cartoon, {.begins = forNewPlayers});

// Told at home, once Guide_Battle is finished, to a player who has no name yet. After the words,
// the second row has nothing to show and just calls CheckName.
static const GuideStory s_name(Guide_NameYourself,
                               {.begins =
                                    [] {
                                        if (!isIn(State_HomeCity)) return Story_NotNow;
                                        // A first character of zero means an empty name. This
                                        // comes before the test of the battle, so a player with a
                                        // name gets Story_Known whether he has fought or not.
                                        if (*GetMainPlayer()->GetName()) return Story_Known;
                                        const bool hasFought = StepManager::m_pThis->IsGuideFinish(Guide_Battle);
                                        return hasFought && IsHomeFree() ? Story_Begins : Story_NotNow;
                                    },
                                .rows = {{.says = 45519}, {.begins = [] { my<Player_Wealth>()->CheckName(); }}}});

// ---- the first battle

constexpr int GateX = 30, GateY = 51;  // the cell in front of the first opponent

static BattleScene* battle() { return SceneManager::GetInstance()->GetBattleScene(); }
// The state alone is not enough: the rows that wait for this use the map of the scene and the
// controls of BattleFrame, so the scene must exist and the frame must be on screen.
static bool isInBattle() { return isIn(State_Campaign) && battle() && BattleFrame::m_pThis->IsShow(); }

// Goes through battle() without a test. Call this, gate and gateInSight only where isInBattle
// holds, as the hint row and sendTheFirst do.
static NormalMap* battlefield() { return battle()->GetMapLayer(); }
// The same cell is needed in two forms: gate gives the position on the map, to which the soldier
// is sent, and gateInSight the scene point, at which the hint points.
static engine::Point gate() { return battlefield()->GetMapPositionByCell(0, GateX, GateY, true); }
static engine::Point gateInSight() { return battlefield()->GetScenePoint(GateX, GateY); }

// Its row has no wait of its own, so the battle is tested again here before gate() reaches for the
// map. The coordinates are cut to whole numbers and kept in locals because SendSoldier takes their
// addresses.
static void sendTheFirst() {
    if (!isInBattle()) return;
    int x = int(gate().x), y = int(gate().y);
    BattleFrame::m_pThis->SendSoldier(&x, &y);
    BattleFrame::m_pThis->CreateHandAction();
}

// The second row starts the attack, and the two after it wait for isInBattle, since the scene and
// its frame are not there at once. The player is shown the list of soldiers and then the gate; the
// last row sends the soldier there for him. Whatever the guide has left on GuideFrameFirstBattle
// is cleared at the end.
static const GuideStory s_battle(
    Guide_FirstBattle,
    {.begins = forNewPlayers,
     .rows = {{.says = 45446, .tells = {Track::GuideMark(19), Track::GuideStep(2, 2)}},
              {.begins =
                   [] {
                       my<Player_Battle>()->CheckBattle();
                       my<Player_Attack>()->AttackDungen(0, false);
                       SwitchFrame::m_pThis->Close(false);
                   },
               .tells = {Track::GuideMark(20), Track::GuideStep(2, 3)}},
              {.waits = isInBattle, .says = 45239, .at = "BattleFrame:CanvasSoldier.ListBoxSoldier", .isShown = true},
              {.waits = isInBattle, .says = 45240, .hint = gateInSight},
              {.begins = sendTheFirst, .tells = {Track::GuideMark(21), Track::GuideStep(2, 4)}}},
     .ends = [] { GuideFrameFirstBattle::m_pThis->Clear(); }});

// The scale makes the map 2.2 screens wide. With a screen of 1000 and a map of 4400 it is 1000 *
// 2.2 / 4400 = 0.5, which draws the map 2200 wide. The camera then goes to the middle of the map.
// The offset status is off during both changes and must be switched on again afterwards.
static void showWholeCity() {
    constexpr float Near = 2.2f;
    NormalMap* map = SceneManager::GetInstance()->GetSelfScene()->GetMapLayer();
    map->SetOffsetStatus(false);
    map->SetZoomScale(D_UI::GetScreenSize().width * Near / float(map->GetMapWidth()), 0);
    map->CameraMoveTo(map->GetMapWidth() / 2, map->GetMapHeight() / 2, 0);
    map->SetOffsetStatus(true);
}

// Leads from the report of the battle to the city. While the report is up, a touch anywhere
// presses its exit button; that row lasts until the state is State_HomeCity. The second row waits
// for the same state, because showWholeCity needs the map of the home scene.
static const GuideStory s_battleEnd(
    Guide_FirstBattleEnd, {.begins =
                               [] {
                                   // Outside the campaign and the city nothing is decided yet. In
                                   // the city the story begins at once, even if the report was
                                   // never seen; in the campaign it holds back until the report is
                                   // on screen, since the first row points at its button.
                                   if (!isIn(State_Campaign) && !isIn(State_HomeCity)) return Story_NotNow;
                                   if (!isNew()) return Story_Known;
                                   return isIn(State_HomeCity) || BattleReportFrame::m_pThis->IsShow() ? Story_Begins
                                                                                                       : Story_NotNow;
                               },
                           .rows = {{.until = [] { return isIn(State_HomeCity); },
                                     .at = "BattleReportFrame:ExitBtn",
                                     .takesAnyTouch = true,
                                     .isDusk = true,
                                     .touch = [] { BattleReportFrame::m_pThis->Get("ExitBtn")->TriggerClick(); },
                                     .tells = {Track::GuideMark(22)}},
                                    {.waits = [] { return isIn(State_HomeCity); },
                                     .begins = showWholeCity,
                                     .tells = {Track::GuideMark(23), Track::GuideStep(2, 5)}}}});

// ---- tasks

static const GuideStory s_task(Guide_LeadTask,
                               {.begins =
                                    [] {
                                        Player_MainTask* player = my<Player_MainTask>();
                                        // One claimed task is enough to show that the player knows
                                        // how it is done.
                                        const bool hasClaimed = std::ranges::any_of(
                                            player->GetMainTasks(), [](const auto& task) { return task.taken; });
                                        // Asked before IsHomeFree, so an experienced player gets
                                        // Story_Known even while his home is busy. In chapter 1
                                        // with nothing claimed, the story waits for a free home
                                        // and open main tasks.
                                        if (player->GetMainTaskChapter() > 1 || hasClaimed) return Story_Known;
                                        return IsHomeFree() && player->IsMainTaskOpen() ? Story_Begins : Story_NotNow;
                                    },
                                .rows = {{.says = 45463, .tells = {Track::GuideMark(79), Track::GuideStep(6, 5)}},
                                         {.at = "GameFrame:#MainTaskCanvas.Image", .tells = {Track::GuideMark(80)}},
                                         {.at = ListCell("TaskCollectionFrame:MainCanvas.TaskCanvs_3.TaskListBox", 0,
                                                         "TaskInfoCanvs.ReceiveBtn"),
                                          .shape = GUIDE_FOCUS_RECT,
                                          .tells = {Track::GuideMark(81)}}}});

// Uses the main task frame if it has been built, and otherwise turns the collection to its page of
// main tasks.
static void showNextChapter() {
    if (MainTaskFrame::m_pThis->GetRoot()) return MainTaskFrame::m_pThis->Show(true);
    TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Main);
}

// The words at the end of a chapter, if the table has any.
static std::vector<GuideRow> talkOfChapter() {
    // The rows are made when the story is told, as they depend on the task claimed last. A chapter
    // with two lines gives two rows, and a third for showNextChapter if main tasks are open.
    // Without a chapter and with main tasks closed the list is empty.
    std::vector<GuideRow> rows;
    const auto* chapter = StaticDB::GetMainTaskChapterInfo(TaskCollectionFrame::m_pThis->GetClaimedMainTask());
    // The loop also tests the pointer: a task without a chapter entry adds no words, but the row
    // for the next chapter can still follow.
    for (size_t i = 0; chapter && i < chapter->CrossTalk.size(); ++i) {
        const auto& line = chapter->CrossTalk[i];
        rows.push_back({.says = line.text, .npc = GUIDE_NPC_TYPE(line.npc), .portrait = line.portrait});
    }
    if (my<Player_MainTask>()->IsMainTaskOpen()) rows.push_back({.begins = showNextChapter});
    return rows;
}

// Never answers Story_Known, because there is something to tell at the end of more than one
// chapter. The fixed rows are replaced by those of talkOfChapter, and the end tells the listeners
// of MainTaskChanged.
static const GuideStory s_talk(Guide_MainTaskTalk, {.begins = [] { return IsHomeFree() ? Story_Begins : Story_NotNow; },
                                                    .retells = talkOfChapter,
                                                    .ends = [] { NC::Notify(MainTaskChanged, false); }});
