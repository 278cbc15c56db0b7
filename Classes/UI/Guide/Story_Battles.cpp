// Stories about the first moves on the Racing Ladder, the Ramparts and the towers of the pass.
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TowerDefenceScene.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "engine/Sprite.h"
#include "localdata/UserLocalData.h"

namespace {

// ---- the ladder

constexpr const char* Heroes = "RacingSettingNewFrame:#ListBoxHeroes";

// The local racing data is loaded anew on each call, so the two lineups read below are the stored
// ones. One sign is enough: an entry in either stored lineup, a defence, or a reward rank other
// than zero. The last two are asked only when both lineups are empty.
bool hasLineUp() {
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    const LocalData_Racing& chosen = UserLocalData::s_pInstance->GetRacingHeroInfo();
    const Player_Racing* racing = my<Player_Racing>();
    return !chosen.firstLineup.empty() || !chosen.secondLineup.empty() || racing->HasDefence() ||
           racing->GetRewardRank();
}

E_GuideStart whenLadderIsOpen() {
    // The star reads the first character of the name, which is zero for an empty one, so a player
    // without a name fails here and none of the later conditions is asked.
    const bool isReady = *GetMainPlayer()->GetName() && Stands<Base_Arena>() && !IsWorkedOn<Base_Arena>() &&
                         Player_Power::m_pThis->IsFeatureOpen(Feature_Ladder) && IsWithinPower("RacingNewFrame") &&
                         my<Player_Racing>()->CheckRacingTime(false);
    // Until the ladder can be used the answer is Story_NotNow, even for a player who has a lineup
    // already.
    return isReady ? WhenFree(hasLineUp()) : Story_NotNow;
}

// A player with fewer heroes sends all of them.
std::vector<GuideRow> chooseThree(int says) {
    // The second and third cells are given up when they can't be found: with two heroes the third
    // row ends and the story goes on. The first cell has no such way out, so at least one hero is
    // taken for granted. The conditions are lambdas because the list doesn't exist yet when these
    // rows are built at program start.
    return {
        {.says = says},
        {.at = ListCell(Heroes, 0, "CanvasCell1")},
        {.until = [] { return !ListCell(Heroes, 0, "CanvasCell2").Find(); }, .at = ListCell(Heroes, 0, "CanvasCell2")},
        {.until = [] { return !ListCell(Heroes, 0, "CanvasCell3").Find(); }, .at = ListCell(Heroes, 0, "CanvasCell3")}};
}

// ---- the defenders' places in the arena

constexpr int OwnSide = 1;
constexpr const char* Defenders = "ArenaFrame:CanvasHero.ListBoxHero";

// Null while the arena frame isn't shown, so callers have to check the result.
ArenaScene* arena() {
    constexpr int Map = 6;
    return ArenaFrame::m_pThis.Shown() ? SceneManager::GetInstance()->GetArenaScene(Map) : nullptr;
}

// Gives null when the scene or the cell is absent, so a row can use it both as its target and as a
// test.
engine::Node* marker(int place) {
    const CellTypeInfo* ground = arena() ? arena()->GetCellTypeInfoByCamp(OwnSide, place) : nullptr;
    return ground ? ground->marker : nullptr;
}

void sendTo(int place) {
    // A marker proves that the scene and the cell are there, so the lines below use them without
    // asking again.
    if (!marker(place)) return;
    const engine::Point at = marker(place)->getPosition();
    ArenaFrame::m_pThis->SendHero(int(at.x), int(at.y), arena()->GetCellTypeInfoByCamp(OwnSide, place));
}

// A missing button counts as saved, so the row that ends on this doesn't wait for something it
// can't point at.
bool isSaved() {
    const D_Control* button = ArenaFrame::m_pThis->GetControl("CanvasCheck");
    return !button || button->IsGray();
}

// Empty places follow the last hero in the list.
std::vector<GuideRow> setUp(int hero, int place) {
    const auto isNobody = [=] { return !ListCell(Defenders, hero, "CanvasCell1.HeroNewCanvas").Find(); };
    // Both rows share this condition: with two heroes in the list, setUp(2, 2) is passed over as a
    // whole instead of asking for a place with nobody to send. The captures are by value because
    // the lambdas outlive this call.
    const auto cannot = [=] { return isNobody() || !marker(place); };
    // The hero must be picked in the list first, because sendTo() hands over a position and a cell
    // but doesn't say which hero is meant.
    return {{.until = cannot, .at = ListCell(Defenders, hero, "CanvasCell1")},
            {.until = cannot, .at = [=] { return marker(place); }, .touch = [=] { sendTo(place); }}};
}

// The row that waits for the arena frame has to stay ahead of setUp(): before the frame is shown
// marker() is null, and all three pairs of rows would be passed over. The first hero in the list
// goes to place 1, the second to place 0 and the third to place 2.
const GuideStory s_racing(
    Guide_Racing, {.begins = whenLadderIsOpen,
                   .rows = Chapters({{{.says = 45278}},
                                     UseBuilding(Base_Arena, Btn_Open),
                                     {FramedNote(45279, "RacingNewFrame:CanvasMain.CanvasSelf", GUIDE_FOCUS_CUTOUT),
                                      {.at = "RacingNewFrame:#ButtonTeam"}},
                                     chooseThree(45280),
                                     {{.at = "RacingSettingNewFrame:CanvasTabs.Tab2"}},
                                     chooseThree(45282),
                                     {{.says = 45283, .at = "RacingSettingNewFrame:#ButtonBattle"},
                                      {.waits = [] { return bool(ArenaFrame::m_pThis.Shown()); }, .says = 45284}},
                                     setUp(0, 1),
                                     setUp(1, 0),
                                     setUp(2, 2),
                                     {{.until = isSaved, .at = "ArenaFrame:CanvasCheck"},
                                      {.at = "ArenaFrame:CloseImg"},
                                      FramedNote(45285, "RacingNewFrame:#CanvasChallenge", GUIDE_FOCUS_CUTOUT),
                                      FramedNote(45295, "RacingNewFrame:#CanvasTops", GUIDE_FOCUS_CUTOUT),
                                      FramedNote(45286, "RacingNewFrame:ButtonReport", GUIDE_FOCUS_CUTOUT)}}),
                   .pauseFinishesFrom = 0});

// ---- towers

TowerDefenceScene* ground() { return SceneManager::GetInstance()->GetTowerDefenceScene(); }
engine::Node* middle() { return ground() ? ground()->GetMiddleHeorFloor() : nullptr; }

void sendHero() {
    // middle() is null without a scene, so this test also covers the use of ground() below.
    if (!middle()) return;
    const engine::Point at = middle()->getPosition();
    ground()->MapTouched(0, int(at.x), int(at.y), nullptr);
}

const GuideStory s_towerBattle(Guide_TowerBattle,
                               {.begins = [] { return Story_Begins; },
                                .rows = {{.says = 45382},
                                         {.at = middle, .shape = GUIDE_FOCUS_CIRCLE, .touch = sendHero}},
                                .pauseFinishesFrom = 0});

// One path serves as the condition for the start and as the target of the note, so the story
// begins only when the note has something to point at.
constexpr const char* Journey = "TowerDefenseMainFrame:#ListGuideTip";

const GuideStory s_endless(Guide_Endless,
                           {.begins =
                                [] {
                                    const bool isTalking = GuideTarget("TowerDefenseMainFrame:#GuideCanvas").Find();
                                    // While the other canvas can be found the answer is
                                    // Story_NotNow and not Story_Known, so the story is put off
                                    // rather than given up.
                                    return GuideTarget(Journey).Find() && !isTalking ? Story_Begins : Story_NotNow;
                                },
                            .rows = {Note(45511, Journey)}});

}  // namespace
