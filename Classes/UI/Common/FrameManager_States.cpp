// The screens of each game state.
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PlayerGuide.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/Battle/InterludeBattleFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"
#include "Classes/UI/Login/LoadFrame.h"
#include "Classes/UI/Login/LoginFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "Classes/UI/System/VN18Frame.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"
#include "engine/Log.h"
#include "platform/Service.h"

namespace {

// Names of screens' classes. "+": the window shrinks as it closes; "-": the screen leaves the stack.
using Names = std::vector<const char*>;
const Names MainScreens = {"GameFrame+", "PropRoomFrame+", "ShadeFrame", "FrdLoveDialFrame"};
const Names CityScreens = {"GameFrame+", "ShadeFrame", "FrdLoveDialFrame"};
const Names HomeScreens = {"GameFrame", "ShadeFrame", "FrdLoveDialFrame"};

// Below a report these screens would come back when it closes, and begin another battle.
const Names Battles = {"-HeroChampionshipBattleFrame",
                       "-TerritoryBattleWatchFrame",
                       "-PTBattleFrame",
                       "-BattleFrame",
                       "-VisitFrame",
                       "-DefendsiveBattleWatchFrame",
                       "-HeroBattleWatchFrame",
                       "-CampBattleFrame",
                       "-SandTableMonsterBattleFrame",
                       "-HolyFireBattleFrame",
                       "-Best3BattleFrame",
                       "-ConsortiaBattleWatchFrame",
                       "-ArenaFrame",
                       "-WorldBossOneBattleFrame",
                       "-WorldBossUndeadBattleFrame",
                       "-PTMainFrame",
                       "-CD_GuildDefendBattleFrame",
                       "-UnearthlyBattleFrame",
                       "-TDBattleFrame"};

struct ScreenSet {
    std::vector<E_Game_State> states;
    std::vector<Names> closes;  // closed in this order
    const char* shows = nullptr;
};

const ScreenSet Sets[] = {
    {{State_MakerLogin}, {}, "KvoLoginFrame"},
    {{State_Visit}, {MainScreens}, "VisitFrame"},
    {{State_DefensiveBattle}, {MainScreens}, "DefendsiveBattleWatchFrame"},
    {{State_LayoutEditing}, {MainScreens}, "EditFrame"},
    {{State_AttackCity, State_BattleVideo, State_DungeonSideBattle, State_AllianceBoss, State_AttackCityType5,
      State_TeamDungeon, State_DungeonSideBattle2, State_TeamDefendBattle, State_WorldBossLegion, State_Dungeon,
      State_MultiPve, State_AttackCityType19, State_SandTableBoss2},
     {{"LoadFrame+", "CD_MainFrame+", "ST_BossNewFrame", "STMainFrame+", "GameFrame+", "PropRoomFrame+", "ShadeFrame",
       "TeamDefendFrame", "WorldBossFrame", "DefensiveBattleReportFrame+"}},
     "BattleFrame"},
    {{State_Racing, State_RacingFromSettings, State_FriendRacing}, {HomeScreens}},
    {{State_RacingVideo}, {CityScreens}},
    {{State_Update}, {{"KvoLoginFrame", "LoginFrame", "LoadFrame+"}}, "UpdateFrame"},
    {{State_DefensiveBattle2}, {MainScreens, {"EventHelpFrame+"}}, "HeroBattleWatchFrame"},
    {{State_TorchBattle, State_GuildWarWorld}, {CityScreens}},
    {{State_SandTableBattle, State_SandTablePvp, State_SandTableBoss, State_BoardGameBattle, State_InfinityRealmBattle},
     {{"STMainFrame+"}, MainScreens, {"SandTableMonsterFrame+", "ST_BossFrame+", "-STAlertFrame"}},
     "SandTableMonsterBattleFrame"},
    {{State_SandTable},
     {{"-HeroTeamFrame", "SandTableMonsterBattleFrame+", "BattleFrame"},
      CityScreens,
      {"ST_BossFrame+", "ST_BossNewFrame"}}},
    {{State_TeamDefendHall}, {{"GameFrame+", "FrdLoveDialFrame"}}},
    {{State_BestOfThree}, {MainScreens, {"Best3RacingFrame+", "Best3TeamFrame"}}, "Best3BattleFrame"},
    {{State_AttackCityType12, State_AttackCityType30}, {MainScreens}, "ConsortiaBattleWatchFrame"},
    {{State_TerritoryFormation},
     {{"TerritoryFrame", "GameFrame", "CD_MainFrame", "ShadeFrame", "FrdLoveDialFrame"}},
     "TerritoryFormationFrame"},
    {{State_TerritoryWatch}, {{"TerritoryFrame", "GameFrame", "CD_MainFrame", "ShadeFrame", "FrdLoveDialFrame"}}},
    {{State_WorldBossActivity}, {HomeScreens, {"WorldBossFrame"}}},
    {{State_AllianceDomain}, {Battles, CityScreens}},
    {{State_ChampionshipWatch}, {CityScreens, {"HeroChampionshipFrame"}}, "HeroChampionshipBattleFrame"},
    {{State_ChampionshipLineUp}, {CityScreens}, "HeroChampionshipEditFrame"},
    {{State_CampDungeon, State_CampBoss, State_RedChallenge, State_DungeonSideBattle3, State_EmergencyBoss},
     {CityScreens, {"CampBossFrame", "CampDungeonFrame", "CampForbiddenAreaDungeonFrame"}},
     "CampBattleFrame"},
    {{State_GuildDefend}, {{"CD_GuildDefendFrame+"}}, "CD_GuildDefendBattleFrame"},
    {{State_AttackCityType21},
     {MainScreens, {"TeamDefendFrame", "WorldBossFrame", "DefensiveBattleReportFrame+"}},
     "BattleFrame"},
    {{State_TowerDefence}, {{"GameFrame+", "ShadeFrame"}}, "TDBattleFrame"},
    {{State_GuildWarReport},
     {{"STMainFrame+"},
      MainScreens,
      {"SandTableMonsterFrame+", "ST_BossFrame+", "GVGBattleReportFrame", "GVGChatFrame+", "GVGMainFrame+",
       "-STAlertFrame"}},
     "SandTableMonsterBattleFrame"},
    {{State_FlamePlunder}, {{"CD_MainFrame+"}, CityScreens}, "HolyFireBattleFrame"},
    {{State_Editing, State_HolyFireEditing}, {MainScreens, {"CD_MainFrame+"}}},
    {{State_FlamePlunder2}, {{"CD_MainFrame+"}, CityScreens, {"HolyFireThirdAtkOptFrame"}}, "HolyFireBattleFrame"},
    {{State_CardBattle}, {}, "UnearthlyBattleFrame"},
    {{State_SeasonBattle, State_PvpReport, State_NgbBuildingBattle},
     {{"PvpHeroTeamFrame", "Best3TeamFrame"}},
     "Best3BattleFrame"},
    {{State_NewTowerDefence}, {{"GameFrame+", "ShadeFrame"}}, "TowerDefenseMainFrame"},
    {{State_WorldBossUndead},
     {{"GameFrame+", "ShadeFrame", "WorldBossUnDeadSelectHeroFrame"}},
     "WorldBossUndeadBattleFrame"},
    {{State_TerritorialDispute}, {MainScreens, {"ST_BossFrame+", "ST_BossNewFrame", "PTBattleFrame"}}, "PTMainFrame"},
    {{State_TerritorialAttack, State_TerritorialPreparation}, {{"ShadeFrame"}}, "PTBattleFrame"},
};

void closeOne(std::string_view name) {
    const bool animated = name.ends_with('+'), isTakenOut = name.starts_with('-');
    if (animated) name.remove_suffix(1);
    if (isTakenOut) name.remove_prefix(1);
    BaseFrame* frame = Screens::Existing(name);
    if (!frame) return;
    if (isTakenOut)
        FrameManager::m_pThis->PopFrame(frame, false, true);
    else if (frame == LoginFrame::m_pThis.existing())
        LoginFrame::m_pThis->CloseEx();
    else
        frame->Close(animated);
}

void close(const Names& names) {
    for (const char* name : names) closeOne(name);
}

void show(const char* name) {
    if (BaseFrame* frame = Screens::Get(name)) frame->Show();
}

void showBattlePowerRise() {
    const int rise = my<Player>()->GetBattlePowerRise();
    if (rise >= 1) BattlePowerAddFrame::m_pThis->SetBattlePower(rise);
}

// Shows screens that need arguments, or that a state shows only sometimes.
void showFor(E_Game_State state) {
    switch (state) {
        case State_Racing:
            return ArenaFrame::m_pThis->Show(Arena_Attack);
        case State_RacingFromSettings:
            if (!ArenaFrame::m_pThis->IsShow()) ArenaFrame::m_pThis->Show(Arena_Defence);
            return;
        case State_RacingVideo:
            return ArenaFrame::m_pThis->Show(Arena_Replay);
        case State_FriendRacing:
            return ArenaFrame::m_pThis->Show(Arena_Friend);
        case State_SandTableBattle:
        case State_SandTablePvp:
        case State_SandTableBoss:
        case State_GuildWarReport:
        case State_BoardGameBattle:
        case State_InfinityRealmBattle:
            return SandTableMonsterBattleFrame::m_pThis->SetCanSpeed(true);
        case State_SandTable:
            return showBattlePowerRise();
        case State_GuildWarWorld:
        case State_NationsWorld:  // after a replay; otherwise the world shows it
            if (GameLogic::m_pThis->GetPreviousState() == State_GuildWarReport) GVGMainFrame::m_pThis->Show();
            return;
        case State_TerritoryWatch:
            if (!FrameManager::m_pThis->GetShown("TerritoryBattleWatchFrame")) show("TerritoryBattleWatchFrame");
            return;
        case State_WorldBossActivity:
            return WorldBossOneBattleFrame::m_pThis->Show(nullptr);
        case State_Editing:
            if (!HolyFireSecondVistFrame::m_pThis->IsShow()) return HolyFireSecondVistFrame::m_pThis->Show();
            return HolyFireSecondVistFrame::m_pThis->RefreshFrame(FireEdit_Own);
        case State_HolyFireEditing:
            return HolyFireSecondVistFrame::m_pThis->RefreshFrame(FireEdit_Other);
        default:
            return;
    }
}

void enterLogin() {
    close({"KvoLoginFrame", "UpdateFrame"});
    LoginFrame::m_pThis->Show();
    LoadFrame::m_pThis->SetProgressMax(100);
    close({"CreateRoleFrame+", "GameFrame+"});
    if (auto* chat = ChatFrame::m_pThis.existing()) chat->Clear();
    close({"MsgInfoFrame+", "BattlePowerAddFrame"});
    PlayerGuide::m_pThis->SetVisible(false, true);
}

}  // namespace

void FrameManager::SetGameState(E_Game_State state) {
    if (state == State_Login) enterLogin();
    if (state == State_Loading) {
        BaseFrame* bottom = GetBottomFrame();
        if (bottom && bottom != LoginFrame::m_pThis.existing() && bottom != LoadFrame::m_pThis.existing())
            CloseAllFrame();
        LoadFrame::m_pThis->Show();
    }
    if (state == State_HomeCity) _enterHome();
    if (state == State_5) PlayerGuide::m_pThis->SetVisible(false, true);
    for (const ScreenSet& set : Sets) {
        if (std::ranges::count(set.states, state) == 0) continue;
        for (const Names& names : set.closes) close(names);
        if (state == State_ChampionshipWatch) InterludeBattleFrame::m_pThis->PlayEnd();
        if (set.shows) show(set.shows);
    }
    showFor(state);
    if (Service::isEdition("vietnameseEditions") && state >= State_HomeCity && state != State_5)
        VN18Frame::m_pThis->Show();
}

void FrameManager::_enterHome() {
    // Some battles lead home although they began in the alliance's Domain.
    if (BaseFrame* city = Screens::Existing("CD_MainFrame"); GetFrameIndex(city) != -1) {
        PopFrame(city, false, true);
        PopFrame(Screens::Existing("ChatFrame"), false, true);
    }
    close({"LoadFrame+", "CreateRoleFrame+"});
    close(Battles);
    // The world of the war is deleted in a moment, with the heroes and plots that its screens list.
    if (GetGVGPlayer()->CanMsgExcute())
        for (const auto& [name, screen] : Screens::All())
            if (name.starts_with("GVG")) closeOne("-" + name);
    // Screens that opened while the game was loading lie over the main screen; those of the login don't come back below
    // it.
    if (LoadFrame* load = LoadFrame::m_pThis.existing()) PopFrame(load, false, true);
    if (LoginFrame* login = LoginFrame::m_pThis.existing()) {
        login->CloseEx();
        PopFrameOnly(login);
    }
    const BaseFrame* curtain = Screens::Existing("InterludeFrame");  // about to rise, perhaps over the city alone
    const auto isWindow = [=](BaseFrame* frame) { return frame == curtain || frame->IsForm() || frame->IsPopFrame(); };
    // The wars close all screens before they lead into the Domain. A battle that leads home from there needs the main
    // screen below the screens from which it began.
    if (std::ranges::all_of(m_frames, isWindow) || GetFrameIndex(GameFrame::m_pThis.existing()) == -1) {
        ShowAtBottom(GameFrame::m_pThis);
        NC::Notify(BuildingButtonsChanged, false);
    }
    showBattlePowerRise();
    _returnFrom(GameLogic::m_pThis->GetPreviousState());
}

// Shows again the screen from which the player left to attack or to visit.
void FrameManager::_returnFrom(E_Game_State previous) {
    if (previous == State_AttackCityType5) return show("LeagueNewFrame");
    if (previous == State_BestOfThree) return void(my<Player_Best3>()->GoToBest3Racing());
    if (previous == State_AttackCityType21) return show("TopCompetFrame");
    if (previous != State_Visit && previous != State_AttackCity && previous != State_AttackCityType19) return;

    constexpr std::pair<int, const char*> Entrances[] = {
        {1, "EmailFrame"},         {4, "ConsortiaNewMainFrame"}, {5, "DefensiveBattleNewFrame"},
        {7, "HeroNewBattleFrame"}, {8, "LeagueNewFrame"},        {14, "FriendFrame"},
    };
    const int entrance = my<Player>()->GetChoosePlayerEntrance();
    for (auto [number, name] : Entrances)
        if (number == entrance) {
            if (BaseFrame* frame = Screens::Get(name)) frame->ShowFrame();
            return;
        }
    switch (entrance) {
        case 2:
            return RankEntranceFrame::m_pThis->Show(36162);
        case 13:
        case 15:
        case 17:
            return;
        case 16:
            return show("TopRankFrame");
        case 18:
            return close({"BattleChooseFrame+", "PlayerSummaryFrame+"});
        default:
            if (previous == State_AttackCity) show("PlunderNewFrame");
    }
}

// Screens that live as long as the game are made before the first state that uses them, spread over some frames.
bool FrameManager::LoadGameUI(int& step) {
    constexpr int Last = 6;
    if (step > Last) return false;
    const int made = step++;
    if (made == 3) {
        if (Screens::Existing("InterludeFrame"))
            ++step;
        else
            Screens::Get("InterludeFrame");
    }
    if (made == 5)
        for (const char* name : {"BattleFrame", "VisitFrame", "DefendsiveBattleWatchFrame", "HeroBattleWatchFrame",
                                 "EditFrame", "BuildUpgradeFrame", "BarracksFrame", "BarracksAllFrame", "PropRoomFrame",
                                 "EmailFrame", "BuildEvolutionFrame", "BattleReportFrame", "ArenaFrame", "ShadeFrame"})
            Screens::Get(name);
    if (made == Last) step = Last;
    return made == Last;
}
