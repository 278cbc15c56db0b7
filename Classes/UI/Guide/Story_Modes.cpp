// Stories about the ways into battle modes, and the special rules of each.
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_TeamDungeon.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Arena/HeroChampionshipEditFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/Guide/GuideFrameCampDungeon.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "localdata/UserLocalData.h"
#include "map/NormalMap.h"

namespace {

// The story of a mode begins once the player can open its screen.
E_GuideStart whenReady(const char* screen, bool isKnown = false) {
    // GetName returns a C string, so its first character tells whether a name has been given. A
    // player without one gets no story of a mode, nor does one for whom IsWithinPower fails on the
    // screen's name.
    const bool canEnter = *GetMainPlayer()->GetName() && IsWithinPower(screen);
    return canEnter ? WhenFree(isKnown) : Story_NotNow;
}
E_GuideStart inArena(const char* screen, bool isKnown = false) {
    // The modes of the arena also need the building itself, which is tested before anything about
    // the screen.
    return Stands<Base_Arena>() ? whenReady(screen, isKnown) : Story_NotNow;
}

// ---- player against player

E_GuideStart inRing(const char* screen) {
    const MSG_RESP_BEST3_INFO& info = my<Player_Best3>()->GetBest3Info();
    // A score or a reward shows that the player has fought here. Such a player passes on even
    // while the function is closed; others need it open.
    const bool isKnown = info.score || info.reward;
    return isKnown || IsFunctionOpen(Function_BestOfThree) ? WhenShown(screen, isKnown) : Story_NotNow;
}

// Three stories share this mode. The first leads from the city to the ring and asks for the arena;
// the other two explain a screen once it is shown and go through inRing.
const GuideStory s_best3Start(
    Guide_Best3Start,
    {.begins = [] { return IsFunctionOpen(Function_BestOfThree) ? inArena("Best3RacingFrame") : Story_NotNow; },
     .rows = {{.says = 45474},
              {.at = BuildingNode(Base_Arena), .touch = PickBuilding(Base_Arena)},
              {.at = BuildingButton(Btn_BestOfThree), .shape = GUIDE_FOCUS_CIRCLE}},
     .pauseFinishesFrom = 0}),
    s_best3(Guide_Best3, {.begins = [] { return inRing("Best3RacingFrame"); },
                          .rows = {Note(45476, "Best3RacingFrame:CanvasMain.CanvasEnemy"),
                                   Note(45477, "Best3RacingFrame:CanvasMain.CanvsTop.CanvasLeft"),
                                   Note(45478, "Best3RacingFrame:CanvasMain.CanvsTop.CanvasRight")},
                          .pauseFinishesFrom = 0}),
    s_best3Team(Guide_Best3Team,
                {.begins = [] { return inRing("Best3TeamFrame"); }, .rows = {{.says = 45475}}, .pauseFinishesFrom = 0});

bool knowsLeague() {
    const Player_League* league = Player_League::m_pThis;
    // The saved line-up has to be loaded before its hero ids are read below.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_LEAGUE_HERO);
    // Any of three signs is enough: a league number, a saved line-up that isn't empty, or a hero
    // who has fallen in the league.
    return league->GetLeagueNum() || !UserLocalData::s_pInstance->GetFreeHeroIds(ULD_LEAGUE_HERO).empty() ||
           std::ranges::any_of(GetMainPlayer()->GetHeroList(),
                               [league](const auto& hero) { return league->HasFallen(hero.first); });
}

// Opens the form for the same ULD_LEAGUE_HERO set that knowsLeague reads. The two must stay on one
// key, or a line-up would not count as a sign of knowledge.
void openLineUp() { HeroTeamSettingForm::m_pThis->Show(ULD_LEAGUE_HERO, -1, false); }

// The touch on the battle button opens the line-up form, and all the rows after it point into that
// form.
const GuideStory s_league(Guide_League,
                          {.begins = [] { return inArena("LeagueNewFrame", knowsLeague()); },
                           .rows = Chapters({EnterMode(EntraceTab_Duels, Function_League, {.says = 45300}),
                                             {Note(45301, "LeagueNewFrame:CanvasGuide"),
                                              {.at = "LeagueNewFrame:CanvasButtons.ButtonBattle", .touch = openLineUp},
                                              Note(45302, "HeroTeamSettingForm:#ListBoxHeroes"),
                                              {.at = ListCell("HeroTeamSettingForm:#ListBoxHeroes", 0, "CanvasCell1")},
                                              Note(45303, "HeroTeamSettingForm:#ListBoxSelected")}}),
                           .pauseFinishesFrom = 0});

E_GuideStart inChampionship() {
    const Player_HeroChampionship* championship = Player_HeroChampionship::m_pThis;
    const MSG_RESP_HERO_CHAMPIONSHIP_INFO& info = championship->GetInfo();
    // Outside the open phase the story waits, whatever the player has done before.
    if (championship->GetStatus() != Championship_Open) return Story_NotNow;
    // A reward or a team of any size marks the championship as known.
    return inArena("HeroChampionshipFrame", info.reward || info.teamSize);
}

// True for an empty list of heroes too. It ends the row that asks for a hero when there is nobody
// to choose.
bool hasNobodyForIt() {
    return std::ranges::none_of(GetMainPlayer()->GetHeroList(), [](const auto& hero) {
        return Player_HeroChampionship::m_pThis->MayFight(*hero.second);
    });
}

// The first place on the player's own side of the championship's ground. The edit screen must be
// shown before the scene is asked; otherwise the result is null.
const CellTypeInfo* firstPlace() {
    constexpr int Ground = 16, OwnSide = 1, First = 1;
    return HeroChampionshipEditFrame::m_pThis.Shown()
               ? SceneManager::GetInstance()->GetTerritoryScene(Ground)->GetCellTypeInfoByCamp(OwnSide, First)
               : nullptr;
}
// Null both when there is no place and when the place has no marker; the story's row treats the
// two alike.
engine::Node* firstMarker() { return firstPlace() ? firstPlace()->marker : nullptr; }

// Kept as one constant because the row points at this cell and chooseFirst clicks it. Find looks
// the cell up anew each time, so it follows the list as it changes. It has to be defined above the
// story that copies it.
const GuideTarget FirstHero = ListCell("HeroChampionshipEditFrame:CanvasBottom.ListBoxHero", 0, "CanvasCell1");
void chooseFirst() {
    // The cast gives null for a missing cell as well as for a node that is no D_Control, and in
    // both cases nothing is clicked.
    if (auto* cell = dynamic_cast<D_Control*>(FirstHero.Find())) cell->TriggerClick();
}

// A hero is chosen first and then sent to the marked place, so these two rows must keep their
// order. The second is over whenever firstMarker is null; this covers a null firstPlace, which
// SendHero should not be given.
const GuideStory s_championship(
    Guide_HeroChampionship,
    {.begins = inChampionship,
     .rows =
         Chapters({EnterMode(EntraceTab_Together, Function_Championship, {.says = 45304, .shape = GUIDE_FOCUS_CUTOUT}),
                   {{.says = 45428, .npc = GUIDE_NPC_NONE},
                    Note(45429, "HeroChampionshipFrame:CanvasMain.PlayerInfoCanvas.CampCanvas", GUIDE_FOCUS_CUTOUT),
                    {.says = 45430, .at = "HeroChampionshipFrame:CanvasMain.BtnFormation", .shape = GUIDE_FOCUS_CUTOUT},
                    {.until = hasNobodyForIt, .says = 45431, .at = FirstHero, .isShown = true, .touch = chooseFirst},
                    {.until = [] { return !firstMarker(); },
                     .at = firstMarker,
                     .touch = [] { HeroChampionshipEditFrame::m_pThis->SendHero(0, 0, firstPlace()); }},
                    {.says = 45432}}}),
     .pauseFinishesFrom = 0});

// ---- places around the city

constexpr int ArenaNode = 2, CampNode = 13, StonesNode = 4;

const GuideStory s_trials(Guide_HeroBattle,
                          {.begins =
                               [] {
                                   const Player_HeroTrial* trial = Player_HeroTrial::m_pThis;
                                   // While the attempts and their time are both zero, the story
                                   // waits. If either is set, a passed trial decides whether it is
                                   // known: no attempts but a time, and nothing passed, still
                                   // tells the story.
                                   const bool isTold = trial->GetAttempts() || trial->GetAttemptTime();
                                   return isTold ? whenReady("HeroNewBattleFrame", trial->GetPassed() > 0)
                                                 : Story_NotNow;
                               },
                           .rows = Chapters({VisitPlace(45293, Place_Battles, ArenaNode, 30132),
                                             {Note(45296, "HeroNewBattleFrame:#CanvasCells"),
                                              {.at = "HeroNewBattleFrame:#CanvasCells.CanvasCell1"},
                                              Note(45297, "HeroNewBattleFrame:CanvasHero.ListBoxLvs")}})});

// Progress has to be above 1 to count as known; a player at 1 is still told the story.
const GuideStory s_defence(
    Guide_DefensiveBattle,
    {.begins = [] { return whenReady("DefensiveBattleNewFrame", Player_Defence::m_pThis->GetProgress() > 1); },
     .rows = Chapters({VisitPlace(45252, Place_Battles, ArenaNode, 30131),
                       {Note(37201, "DefensiveBattleNewFrame:#CanvasInfo.ListBox"),
                        Note(45253, "DefensiveBattleNewFrame:CanvasTimes", GUIDE_FOCUS_CUTOUT),
                        Note(45254, "DefensiveBattleNewFrame:#CanvasTops", GUIDE_FOCUS_CUTOUT)}})});

// Any experience on the sand table shows that the player has been there.
const GuideStory s_sandTable(Guide_SandTable,
                             {.begins = [] { return whenReady("STMainFrame", GetPuzzlePlayer()->GetExp() > 0); },
                              .rows = Chapters({VisitPlace(45317, Place_Campaigns, StonesNode, 30138),
                                                {Note(45318, "STMainFrame:Guide1Canvs"),
                                                 Note(45319, "STMainFrame:TeamSetCanvas"),
                                                 Note(45320, "STMainFrame:TeamSetCanvas.TeamCanvas")}})});

// True if the player has been in the Team Dungeon today, or has set up a team for it.
bool knowsTeamDungeon() {
    CHeroTeamMgr* teams = CHeroTeamMgr::m_pThis;
    const auto hasEntered = [](bool elite) {
        // GetEntries is compared as the number still left: with a maximum of 3, a value of 2 means
        // that one was used, while 3 means that none was. Plain and elite entries are counted
        // apart.
        return Player_Coop::m_pThis->GetEntries(Coop_Dungeon, elite) < StaticDB::GetTeamDungeonMaxEnterCount(elite);
    };
    // Zero stands for no enabled dungeon; no team is looked up then, and the last test is skipped.
    const int number = teams->GetEnableTeamDungeonId();
    const CHeroTeamMgr::Team* team = number ? teams->GetTeamDungeonTeam(number) : nullptr;
    return hasEntered(false) || hasEntered(true) || (team && !teams->IsTeamEmpty(*team));
}

const GuideStory s_teamDungeon(Guide_TeamDungeon,
                               {.begins =
                                    [] {
                                        // An open function is tested first, so entries and teams
                                        // are not looked at before the mode can be played.
                                        return IsFunctionOpen(Function_TeamDungeon)
                                                   ? whenReady("TeamDungeonFrame", knowsTeamDungeon())
                                                   : Story_NotNow;
                                    },
                                .rows = Chapters({VisitPlace(45287, Place_Teams, CampNode, 1642),
                                                  {Note(45290, "TeamDungeonFrame:#HeroTeamCanvs"),
                                                   Note(45291, "TeamDungeonFrame:#DungeonGroupListCanvas"),
                                                   Note(45292, "TeamDungeonFrame:#CanvasTimes")}})});

// ---- the hall of battles

E_GuideStart whenRunning(int function, bool isKnown = false) {
    // The screen's name and the test for running both come from the rules of the mode, so a caller
    // names only the function. It must be one that has rules.
    const Entrance::Rules* mode = Entrance::Get(function);
    return mode->main.runs() ? whenReady(mode->screen, isKnown) : Story_NotNow;
}

bool knowsBosses() {
    const MSG_RESP_WORLDBOSS_SELF& self = WorldBossMgr::m_pThis->GetSelf();
    // With std::identity the values are tested themselves, so one non-zero element is enough and
    // an empty range gives false.
    const auto hasAny = [](const auto& values) { return std::ranges::any_of(values, std::identity()); };
    // Every non-zero value here is a trace of having taken part.
    return self.oneScore || self.oneLastScore || self.legionScore || self.trickScore || self.trickLastScore ||
           self.donateScore || self.undeadScore || self.rewardGotMask || hasAny(self.ranks) || hasAny(self.donatedRes);
}

// Several rows point at parts of the first cell in the list of the tower defence. They come after
// EnterMode, which leads into the mode where that list is.
const GuideStory s_towerDefence(
    Guide_Tower,
    {.begins =
         [] {
             return Player_Power::m_pThis->IsFeatureOpen(Feature_Ramparts) ? whenRunning(Function_Ramparts)
                                                                           : Story_NotNow;
         },
     .rows = Chapters({{{.says = 45375}},
                       EnterMode(EntraceTab_Seasons, Function_Ramparts, {.shape = GUIDE_FOCUS_RECT}),
                       {{.says = 45376},
                        Note(45377, "TowerDefenceFrame:CanvsMain"),
                        Note(45378,
                             ListCell("TowerDefenceFrame:CanvsMain.SubListBox", 0, "ItemCanvas.MonsterRoundCanvas")),
                        Note(45379, ListCell("TowerDefenceFrame:CanvsMain.SubListBox", 0, "ItemCanvas.MonsterCanvas")),
                        {.says = 45380,
                         .at = ListCell("TowerDefenceFrame:CanvsMain.SubListBox", 0, "ItemCanvas.EnterBtn"),
                         .shape = GUIDE_FOCUS_CUTOUT},
                        Note(45381, "TowerDefenceFrame:CanvasSelect")}}),
     .pauseFinishesFrom = 0}),
    s_worldBoss(Guide_WorldBoss, {.begins = [] { return whenRunning(Function_WorldBoss, knowsBosses()); },
                                  .rows = Chapters({EnterMode(EntraceTab_Together, Function_WorldBoss,
                                                              {.says = 45298, .shape = GUIDE_FOCUS_CUTOUT}),
                                                    {{.says = 45299}}}),
                                  .pauseFinishesFrom = 0});

const GuideStory s_challenges(
    Guide_RandomDungeon, {.begins =
                              [] {
                                  // The guide Guide_DungenSub has to be finished first; after that
                                  // the story still waits for its screen.
                                  const bool isReady = StepManager::m_pThis->IsGuideFinish(Guide_DungenSub);
                                  return isReady ? WhenShown("DungenMainNewFrame", false) : Story_NotNow;
                              },
                          .rows = {{.says = 45420}, {.at = "DungenMainNewFrame:CanvasMain.Tabs.Tab4"}, {.says = 45421}},
                          .pauseFinishesFrom = 0});

// ---- the camps of heroes

constexpr int CellarX = 49, CellarY = 75;  // the cell where the lent heroes start

// Both are needed: the state tells that the battle goes on, and the frame is what sendIntoCellar
// calls.
bool isInCellar() { return GameLogic::m_pThis->GetState() == State_CampDungeon && CampBattleFrame::m_pThis.Shown(); }
BattleScene* cellar() { return SceneManager::GetInstance()->GetBattleScene(); }
// Turns the fixed cell into a position on the map. Camera and soldier both use it, and the pointer
// takes the same cell, so all three agree on the place.
engine::Point firstCell() { return cellar()->GetMapLayer()->GetMapPositionByCell(0, CellarX, CellarY, true); }

// Makes no check of its own; it relies on its row, which waits for isInCellar before it begins.
void lookIntoCellar() { cellar()->GetMapLayer()->CameraMoveTo(int(firstCell().x), int(firstCell().y), 0); }
void pointIntoCellar() {
    // The battle may have been left since the row before, so the pointer is added only if it is
    // still going on.
    if (isInCellar()) cellar()->AddPointAction(20103, CellarX, CellarY, 2);
}
void sendIntoCellar() {
    int x = int(firstCell().x), y = int(firstCell().y);
    // SendSoldier takes the addresses of the coordinates, which is why they are held in variables.
    if (isInCellar()) CampBattleFrame::m_pThis->SendSoldier(&x, &y);
}

// Only the plain tower is asked; any dungeon id above zero there counts as having climbed.
bool hasClimbed() { return Player_Camp::m_pThis->GetAttackCampDungeonId(CampTower_Plain) > 0; }

// The touch on the button starts the battle itself. The next row waits until the cellar is on
// screen, moves the camera and speaks; the last one marks the cell, and its touch sends a soldier
// there.
const GuideStory s_campDungeon(
    Guide_CampDungeon,
    {.begins = [] { return Stands<Base_HeroCamp>() ? whenReady("CampDungeonFrame", hasClimbed()) : Story_NotNow; },
     .rows = {{.says = 117575},
              {.at = BuildingNode(Base_HeroCamp), .touch = PickBuilding(Base_HeroCamp)},
              {.at = BuildingButton(Btn_Protectors), .touch = [] { my<Player_ModeBattles>()->AttackCampDungeon(0); }},
              {.waits = isInCellar, .begins = lookIntoCellar, .says = 117576},
              {.begins = pointIntoCellar, .npc = GUIDE_NPC_NONE, .touch = sendIntoCellar}}});

// The page is switched as the row begins, so text, tab and content belong together. It is captured
// by value because the row outlives this call.
GuideRow aboutProtector(E_HeroCampFrame_InfoTab page, int says, const char* tab) {
    return {.begins = [page] { HeroCampFrame::m_pThis->_setInfoTab(page); }, .says = says, .at = tab, .isShown = true};
}

// After the button that activates the protector, the next row waits for IsCampProtectorActive. The
// later rows speak about skills and depend on that.
const GuideStory s_protectors(
    Guide_CampActive,
    {.begins =
         [] {
             // An active protector passes as known even if the building doesn't stand; otherwise
             // the building is required.
             const bool isKnown = Player_Camp::IsCampProtectorActive();
             return isKnown || Stands<Base_HeroCamp>() ? WhenFree(isKnown) : Story_NotNow;
         },
     .rows =
         Chapters({{{.says = 117577}},
                   UseBuilding(Base_HeroCamp, Btn_HeroCamp),
                   {{.says = 117578, .at = "HeroCampFrame:MainCanvs.Bottom.ActBtn"},
                    {.waits = Player_Camp::IsCampProtectorActive, .at = "HeroCampFrame:MainCanvs.Canvas.ItemCanvs_1"},
                    Note(125510, "HeroCampFrame:InfoCanvs.BaseCanvs.SkillCanvs.Canvs_1"),
                    aboutProtector(CampInfo_Repress, 125511, "HeroCampFrame:InfoCanvs.BaseCanvs.SkillCanvs.Canvs_2"),
                    aboutProtector(CampInfo_Skill, 125512, "HeroCampFrame:InfoCanvs.BaseCanvs.SkillCanvs.Canvs_3")}})});

// The first camp whose protector has reached the highest level; null: none, or out of sight.
engine::Node* campWithStars() {
    for (int camp = 1; camp <= 5; ++camp) {
        const T_HeroCamp* info = StaticDB::GetHeroCampInfo(u16(camp));
        // The number of entries in levels is taken as the highest level: with 10 entries, a
        // protector at level 10 matches and one at 9 doesn't. Camps without data are skipped, as
        // info is tested first.
        if (info && my<Player_HeroCamps>()->GetProtectorLvl(u8(camp)) >= int(info->levels.size()))
            return IfVisible(HeroCampFrame::m_pThis->GetControl(FormatText("MainCanvs.Canvas.ItemCanvs_%d", {camp})));
    }
    return nullptr;
}

engine::Node* darkStar() {
    for (int n = 1; n <= 7; ++n) {
        // Controls are numbered from 1 to 7. A missing one is passed over rather than ending the
        // search.
        D_Control* star =
            HeroCampFrame::m_pThis->GetControl(FormatText("InfoCanvs.CampStarCanvs.InfoCanvas.Canvas.Item_%d", {n}));
        // The first gray star settles the answer, so null can mean that all are lit or that this
        // star is out of sight.
        if (star && star->IsGray()) return IfVisible(star);
    }
    return nullptr;
}

// The building must be opened first, as both campWithStars and darkStar search the camp frame. The
// second tab comes before the star, because the star's path lies in the canvas for camp stars.
const GuideStory s_stars(
    Guide_CampStar,
    {.begins = [] { return Stands<Base_HeroCamp>() ? WhenFree(false) : Story_NotNow; },
     .rows = Chapters({{{.says = 45305}},
                       UseBuilding(Base_HeroCamp, Btn_HeroCamp),
                       {{.at = campWithStars, .shape = GUIDE_FOCUS_CIRCLE},
                        {.says = 45306, .at = "HeroCampFrame:#CanvasTabs.CanvasTab_2"},
                        {.says = 45307, .at = darkStar},
                        Note(45308, "HeroCampFrame:#CostCanvs", GUIDE_FOCUS_CUTOUT),
                        Note(45309, "HeroCampFrame:InfoCanvs.CampStarCanvs.TopCanvs", GUIDE_FOCUS_CUTOUT)}})});

}  // namespace
