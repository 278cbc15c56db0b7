// Stories about the first moves on the Racing Ladder, the Ramparts and the towers of the pass.
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TowerDefenceScene.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "engine/Sprite.h"
#include "localdata/UserLocalData.h"

namespace {

// ---- the ladder

constexpr const char* Heroes = "RacingSettingNewFrame:#ListBoxHeroes";

bool hasLineUp() {
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    const LocalData_Racing& chosen = UserLocalData::s_pInstance->GetRacingHeroInfo();
    return !chosen.firstLineup.empty() || !chosen.secondLineup.empty();
}

E_GuideStart whenLadderIsOpen() {
    constexpr GameFeatureType Ladder{1};
    const bool isReady = *GetMainPlayer()->GetName() && Stands<Base_Arena>() && !IsWorkedOn<Base_Arena>() &&
                         Player_Power::m_pThis->IsFeatureOpen(Ladder) && IsWithinPower("RacingNewFrame") &&
                         my<Player_Racing>()->CheckRacingTime(false);
    return isReady ? WhenFree(hasLineUp()) : Story_NotNow;
}

// A player with fewer heroes sends all of them.
std::vector<GuideRow> chooseThree(int says) {
    return {
        {.says = says},
        {.at = ListCell(Heroes, 0, "CanvasCell1")},
        {.until = [] { return !ListCell(Heroes, 0, "CanvasCell2").Find(); }, .at = ListCell(Heroes, 0, "CanvasCell2")},
        {.until = [] { return !ListCell(Heroes, 0, "CanvasCell3").Find(); }, .at = ListCell(Heroes, 0, "CanvasCell3")}};
}

const GuideStory s_racing(
    Guide_Racing, {.begins = whenLadderIsOpen,
                   .rows = Chapters({{{.says = 45278}},
                                     UseBuilding(Base_Arena, Btn_Open),
                                     {FramedNote(45279, "RacingNewFrame:CanvasMain.CanvasSelf"),
                                      FramedNote(45285, "RacingNewFrame:#CanvasChallenge"),
                                      FramedNote(45295, "RacingNewFrame:#CanvasTops"),
                                      FramedNote(45286, "RacingNewFrame:ButtonReport"),
                                      {.at = "RacingNewFrame:#ButtonTeam"}},
                                     chooseThree(45280),
                                     {{.at = "RacingSettingNewFrame:CanvasTabs.Tab2"}},
                                     chooseThree(45282),
                                     {{.says = 45283, .at = "RacingSettingNewFrame:#ButtonBattle"}, {.says = 45284}}}),
                   .pauseFinishes = true});

// ---- towers

TowerDefenceScene* ground() { return SceneManager::GetInstance()->GetTowerDefenceScene(); }
engine::Node* middle() { return ground() ? ground()->GetMiddleHeorFloor() : nullptr; }

void sendHero() {
    if (!middle()) return;
    const engine::Point at = middle()->getPosition();
    ground()->MapTouched(0, int(at.x), int(at.y), nullptr);
}

const GuideStory s_towerBattle(Guide_TowerBattle,
                               {.begins = [] { return Story_Begins; },
                                .rows = {{.says = 45382},
                                         {.at = middle, .shape = GUIDE_FOCUS_CIRCLE, .touch = sendHero}},
                                .pauseFinishes = true});

constexpr const char* Journey = "TowerDefenseMainFrame:#ListGuideTip";

const GuideStory s_endless(Guide_Endless,
                           {.begins = [] { return GuideTarget(Journey).Find() ? Story_Begins : Story_NotNow; },
                            .rows = {Note(45511, Journey)}});

}  // namespace
