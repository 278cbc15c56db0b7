// Stories about alliances: joining one, its activities, its Domain, and its wars.
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/AllianceCity/CD_BuildingShopFrame.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideRows.h"
#include "Classes/UI/GuildWar/GVGNewSelectHeroForm.h"
#include "localdata/PushConfig.h"
#include "map/INode.h"

namespace {

// As the touch of a row it replaces the press on the control, so the story is over while the
// button is still unpressed.
GuideTurn end() { return Guide_End; }  // the player presses the last button himself

bool isMember() { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); }

// True if the player needs no explanation of alliances.
bool isEstablished() {
    // Exactly 10000 is enough. Below that, only a member who has already donated counts as
    // established; membership alone doesn't.
    constexpr u32 Strong = 10000;
    return GetMainPlayer()->GetBattlePower() >= Strong ||
           (isMember() && GetMainPlayer()->GetConsortiaMySelf()->donation > 0);
}

// Leads from the city to the hall and on to its two alliance buttons. The question about
// permission follows when the story is finished or skipped, but not when it is broken off.
const GuideStory s_join(Guide_JoinConsortia,
                        {.begins =
                             [] {
                                 const bool isKnown = isMember() || isEstablished();
                                 // The rows point at the hall and its buttons, so it must stand
                                 // and not be under work. A player who is known passes without a
                                 // hall.
                                 const bool isReady = Stands<Base_AllianceHall>() && !IsWorkedOn<Base_AllianceHall>();
                                 return isKnown || isReady ? WhenFree(isKnown) : Story_NotNow;
                             },
                         .rows = {{.begins = PickBuilding(0), .says = 37014},
                                  {.at = BuildingNode(Base_AllianceHall), .touch = PickBuilding(Base_AllianceHall)},
                                  Explain(37016, BuildingButton(Btn_FoundAlliance)),
                                  {.says = 37015, .at = BuildingButton(Btn_JoinAlliance), .touch = end}},
                         .finished = PushConfig::AskForPermission});

const GuideStory s_ownAlliance(Guide_MyConsortia,
                               {.begins =
                                    [] {
                                        const bool isKnown = isEstablished();
                                        // An established player gets past this check even outside
                                        // an alliance; everyone else must be a member first.
                                        return isKnown || isMember() ? WhenShown("ConsortiaNewMainFrame", isKnown)
                                                                     : Story_NotNow;
                                    },
                                .rows = {{.says = 37017, .npc = GUIDE_NPC_NONE},
                                         Note(37018, "ConsortiaNewMainFrame:CanvasBg.CanvasGuide"),
                                         Note(37019, "ConsortiaNewMainFrame:CanvasMain.ButtonTerritory")}});

const GuideStory s_activity(Guide_ConsortiaActivity,
                            {.begins =
                                 [] {
                                     // Comes first, so that a player outside an alliance is
                                     // settled here and neither the hall nor the stage of the
                                     // event matters.
                                     if (!isMember()) return Story_Known;
                                     // The last row sends the player into this event, so the story
                                     // doesn't begin for a newcomer between two rounds.
                                     const bool canEnter = Player_HolyFire::m_pThis->GetStage() != HolyFire_Between;
                                     const bool isReady = Stands<Base_AllianceHall>() && canEnter;
                                     // An established player needs neither the hall nor an open
                                     // event; for a newcomer both are required.
                                     return isEstablished() || isReady ? WhenFree(isEstablished()) : Story_NotNow;
                                 },
                             .rows = Chapters({{{.begins = PickBuilding(0), .says = 45271}},
                                               UseBuilding(Base_AllianceHall, Btn_AllianceBattles),
                                               {{.says = 45272}},
                                               ChooseAllianceMode(Function_HolyFire, {},
                                                                  {.says = 45273, .touch = end})})});

// ---- the alliance's city

bool isInDomain() { return GameLogic::m_pThis->GetState() == State_AllianceDomain && isMember(); }
// Never answers Story_Known: if the player is elsewhere or a pop-up is open, the story is only put
// off. Stories that have their own conditions ask them first and then come here.
E_GuideStart inDomain() { return isInDomain() && !FrameManager::m_pThis->IsShowPop() ? Story_Begins : Story_NotNow; }

// Runs over the screen that sells the blessings.
const GuideStory s_blessing(Guide_ConsortiaBuff,
                            {.begins =
                                 [] {
                                     // Asks isInDomain and not inDomain, which refuses while a
                                     // pop-up shows: this story belongs over an open screen.
                                     if (!isInDomain()) return Story_NotNow;
                                     // A single active blessing is enough to show that the player
                                     // knows them.
                                     return my<Player_Domain>()->GetDomainBuffs().empty() ? Story_Begins : Story_Known;
                                 },
                             .rows = {{.says = 37020}}});

// Points at the shop, explains its screen and closes it again in a row without a text. Since a
// pause finishes the story from row 0 on, an interrupted player isn't led through it a second
// time.
const GuideStory s_domainShop(
    Guide_AllianceShop,
    {.begins =
         [] {
             const bool mayBuild = my<Player_Domain>()->HaveConsortiaAuthority(Alliance_Build);
             // A player without the right to build gets Story_NotNow and not Story_Known, so this
             // story may never be finished for him; knowsShop allows for that.
             return mayBuild ? inDomain() : Story_NotNow;
         },
     .rows = {{.says = 45344, .at = "CD_MainFrame:CanvasShop.ShopCanvs", .shape = GUIDE_FOCUS_CIRCLE},
              Note(45345, "CD_BuildingShopFrame:CanvasMain"),
              {.begins = [] { CD_BuildingShopFrame::m_pThis->Close(true); }}},
     .pauseFinishesFrom = 0});

// The pointer turns into a bool: null, for no such building, gives false.
bool hasHeroHouse() { return GetConsortiaPlayer()->GetBuildingByBaseId(Base_AllianceHeroes); }

// Selects the building, so that its buttons show.
void pickHeroHouse() {
    ConsortiaPlayer* city = GetConsortiaPlayer();
    // The building is handed on without a check, so a story may use this only if its begins has
    // asked hasHeroHouse, as the two below do.
    city->MoveNodeByBuilding(city->GetBuildingByBaseId(Base_AllianceHeroes));
}

// The button in the first row belongs to the heroes' building and shows only while that is
// selected, so the row selects it before anything is pointed at.
const GuideStory s_domainRecruits(
    Guide_AllianceRecruit,
    {.begins = [] { return hasHeroHouse() ? inDomain() : Story_NotNow; },
     .rows = {{.begins = pickHeroHouse, .says = 45346, .at = "CD_MainFrame:ButtomCanvas.HeroGetBtn"},
              Note(45347, "CD_HeroRecruitFrame:MainCanvs")},
     .pauseFinishesFrom = 0});

// At least one hero is required besides the building: the second row points at cell 0 of the list,
// which an empty list doesn't have, and the rows after it explain that hero's page.
const GuideStory s_domainHeroes(
    Guide_AllianceHero,
    {.begins =
         [] { return hasHeroHouse() && !GetConsortiaPlayer()->GetHeroList().empty() ? inDomain() : Story_NotNow; },
     .rows = {{.begins = pickHeroHouse, .says = 45348, .at = "CD_MainFrame:ButtomCanvas.HeroRoomBtn"},
              {.at = ListCell("CD_HeroFrame:HeroMainCanvs.HeroListBox", 0, "HeroCanvs_1")},
              Note(45349, "CD_HeroFrame:HeroInfoCanvs.BaseInfoCanvs.ExpCanvs"),
              Note(45350, "CD_HeroFrame:HeroInfoCanvs.BaseInfoCanvs.SkillInfoCanvs"),
              {.at = "CD_HeroFrame:HeroInfoCanvs.BaseInfoCanvs.SkillInfoCanvs.UpgradeCanvs"},
              Note(45351, "CD_HeroFrame:HeroDonateCanvs.ChoiceCanvs"),
              Note(45352, "CD_HeroFrame:CanvasTab")},
     .pauseFinishesFrom = 0});

INode* gate() {
    NormalMap* map = SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map)->GetMapLayer();
    // Null while the city's map isn't there yet; the guide then goes on searching.
    INode* gate = map ? map->GetMapNode(2) : nullptr;
    // Finding the gate also brings it into view, without a glide. This happens at every search
    // that succeeds, so it must stay harmless when repeated.
    if (gate) map->CameraMoveTo(int(gate->getPositionX()), int(gate->getPositionY()), 0);
    return gate;
}
// The gate is a node on the map, so the touch is handed to the scene instead of pressing a
// control.
void enterGate() { SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map)->MapTouched(1, 0, 0, nullptr); }

// A first reward may wait in its place.
engine::Node* challengeButton() {
    constexpr const char* Button = "CanvsMain.GuideCanvas.FRewardCanvas.BtnChallenge";
    auto* defence = CD_GuildDefendFrame::m_pThis.Shown();
    // Returned without IfVisible. A target given as a path counts as missing while its control is
    // hidden, and the row would wait for as long as the reward takes the button's place; this one
    // is found even then.
    return defence ? defence->GetControl(Button) : nullptr;
}

// Only players who may build are taught about the shop.
bool knowsShop() {
    const bool mayBuild = my<Player_Domain>()->HaveConsortiaAuthority(Alliance_Build);
    // Someone who may not build never gets the shop's story, so asking him to finish it would keep
    // him from the story of the defence for good.
    return !mayBuild || StepManager::m_pThis->IsGuideFinish(Guide_AllianceShop);
}

// The last of the city's stories: those about recruiting, heroes and, for builders, the shop come
// before it. As the first two need the heroes' building, this one waits for it too.
const GuideStory s_defenceOfAllianceCity(Guide_AllianceDefend,
                                         {.begins =
                                              [] {
                                                  const StepManager* guide = StepManager::m_pThis;
                                                  return knowsShop() && guide->IsGuideFinish(Guide_AllianceRecruit) &&
                                                                 guide->IsGuideFinish(Guide_AllianceHero)
                                                             ? inDomain()
                                                             : Story_NotNow;
                                              },
                                          .rows = {{.says = 45353, .at = gate, .touch = enterGate},
                                                   Note(45354, challengeButton),
                                                   Note(45355, "CD_GuildDefendFrame:CanvsMain.GuideCanvas"),
                                                   {.says = 45356, .at = "CD_GuildDefendFrame:HelpCanvas"}},
                                          .pauseFinishesFrom = 0});

// ---- wars

E_GuideStart whenAtWar(E_GVGStatus status) {
    const GVGSeason& war = Player_GVG::m_pThis->GetSeason(GVG_Alliances);
    // Reaching the required power exactly is enough.
    const bool maySignUp = GetMainPlayer()->GetBattlePower() >= StaticDB::GetCorpsWarInfo().Fight;
    // Power counts only during the sign-up; afterwards only having signed up does. If 5000 is
    // required, a player with 4000 isn't led to the sign-up, but if he is signed up when the war
    // runs, he still gets the story of the march.
    const bool mayTakePart = status == GVG_SigningUp ? maySignUp : war.hasSignedUp;
    // Any condition that fails only puts the story off, so it can still begin in a later season.
    return isMember() && war.isOn && war.status == status && mayTakePart ? WhenFree(false) : Story_NotNow;
}

// The hall has told the player why he can't sign up.
bool isTurnedAway() { return !GVGNewSelectHeroForm::m_pThis.Shown(); }

// Two stories for two phases of the same war: s_enlist leads to the sign-up, s_march to the
// running battle. The last row of s_enlist speaks about the choice of heroes and is skipped if
// that form doesn't show.
const GuideStory s_enlist(
    Guide_GuildWarEntry,
    {.begins =
         [] {
             // Only the sign-up asks for the story about activities; s_march begins without it, as
             // having signed up is enough there.
             const bool knowsActivities = StepManager::m_pThis->IsGuideFinish(Guide_ConsortiaActivity);
             return knowsActivities ? whenAtWar(GVG_SigningUp) : Story_NotNow;
         },
     .rows = Chapters({{{.says = 45383}, OpenAllianceModes()},
                       ChooseAllianceMode(Function_GuildWar, {.says = 45384, .npc = GUIDE_NPC_LEFT, .isShown = true},
                                          {.says = 45385}),
                       {{.until = isTurnedAway, .says = 45386}}}),
     .pauseFinishesFrom = 0}),
    s_march(Guide_GuildWar, {.begins = [] { return whenAtWar(GVG_Running); },
                             .rows = Chapters({{{.says = 45387}, OpenAllianceModes()},
                                               ChooseAllianceMode(Function_GuildWar, {}, {.touch = end})}),
                             .pauseFinishesFrom = 0});

// Begins over the battlefield's screen. A pause in row 0, while the hand shows the city, breaks
// the story off and it will begin anew; from row 1 on a pause finishes it.
const GuideStory s_border(
    Guide_GuildBorder, {.begins = [] { return WhenShown("NGBBattlefieldFrame", false); },
                        .rows = {{.says = 45513, .at = "NGBBattlefieldFrame:#EnemyCity.City3", .npc = GUIDE_NPC_LEFT},
                                 {.says = 45514},
                                 {.says = 45515}},
                        .pauseFinishesFrom = 1});  // he is on his way to that city

}  // namespace
