/*
 * Decides what a press of the back key does, by a chain of rules in which the first that applies
 * ends the press. The top screen may handle the key itself; after that, certain reports, games and
 * the guide swallow it. Next the team screen goes back a step, or the top screen on the map is
 * closed. A press that is left over pauses or continues a battle, or else brings up the question
 * whether to exit.
 */
#include <span>

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/CardBattle/UnearthlyBattleFrame.h"
#include "Classes/UI/CardBattle/UnearthlyPauseFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/PropertyTip.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"

namespace {

// Reports and games that the back key must not close. The first two lists also keep the tip about attributes open.
constexpr const char* Reports[] = {
    "TeamDungeonBattleReportFrame", "SandTableMonsterBattleReportFrame", "Best3BattleReportFrame",
    "WorldBossBattleReportFrame",   "DefensiveBattleReportFrame",
};
constexpr const char* Games[] = {
    "MonopolyGridPopFrame2",  "MonopolyGridPopFrame3", "InfinityRealmMiniGameFrame",
    "DreamLandIdentifyFrame", "HeroCardPlayFrame",
};
// Checked after the tip about attributes has been ended, so a press over one of these still closes
// the tip.
constexpr const char* MoreReports[] = {
    "MultiPveReportFrame",       "CampBattleReportFrame", "CD_GuildDefendBattleFrame",
    "HolyFireBattleReportFrame", "LDBattleReportFrame",   "TDBattleReportFrame",
};
// These swallow the key, but only after leaveTeam had its turn.
constexpr const char* Consents[] = {"GuardianVerificationFrame", "NoticeVersionFrame"};
// Line-ups would be lost, and behind the curtains a battle begins.
constexpr const char* NeverClosed[] = {"HeroTeamFrame", "InterludeFrame", "InterludeBattleFrame"};

// Null if the screen isn't shown. Before comparing the result with a top screen, make sure that
// one isn't null, or two nulls count as a match.
BaseFrame* shown(const char* name) { return FrameManager::m_pThis->GetShown(name); }
bool isAnyShown(std::span<const char* const> names) { return std::ranges::any_of(names, shown); }

// Relies on the order of E_Game_State: a state added between the two territorial ones counts as
// the map too.
bool isOnMap() {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    return state == State_HomeCity || (state >= State_TerritorialDispute && state <= State_TerritorialPreparation);
}

// Goes back one step on the screen where teams meet, if it is on top or only the chat lies over it.
bool leaveTeam() {
    TeamDungeonFrame* teams = TeamDungeonFrame::m_pThis.Shown();
    if (!teams || shown("HeroTeamFrame")) return false;
    FrameManager* screens = FrameManager::m_pThis;
    BaseFrame* top = screens->GetTopFrame(0);
    // Passes with the team screen on top, or with the chat on top and the team screen second. In
    // both cases the team screen gets the click, and the chat stays.
    if (top != teams && (top != shown("ChatFrame") || screens->GetTopFrame(1) != teams)) return false;
    teams->DoCloseClick();
    return true;
}

// In the city and in the dispute the key closes the top screen; if that is the chat, the screen below it.
bool closeScreenOnMap(BaseFrame* top) {
    FrameManager* screens = FrameManager::m_pThis;
    // A second screen has to lie below the top one, so the key never closes the last screen left.
    auto closes = [&](BaseFrame* screen) {
        const auto isIt = [=](const char* name) { return screen == shown(name); };
        return screen && isOnMap() && screens->GetTopFrame(1) && std::ranges::none_of(NeverClosed, isIt);
    };
    if (!closes(top)) return false;
    if (top == shown("ChatFrame")) {
        top = screens->GetTopFrame(1);
        if (top == shown("GameFrame") || !closes(top)) return false;
        // onBackKey has asked only the chat so far, so the screen below it gets its own chance to
        // handle the key here.
        if (top->KeyBackClick()) return true;
    }
    if (shown("InviteMultiPveFrame")) MultiPve_RequestRoomBattleExit();

    // Found out before the close, since afterwards the list may no longer count as shown.
    const bool isTaskList = top == shown("TaskCollectionFrame");
    // With the panel open, the first press only hides it and the next one closes the screen.
    if (top == shown("ConsortiaBossFrame") && ConsortiaBossFrame::m_pThis->IsPanelShown())
        ConsortiaBossFrame::m_pThis->HidePanel();
    else
        top->Close(false);
    my<Player_Notify>()->CheckNotify();
    if (BaseFrame* tip = isTaskList ? shown("ItemInfoPopFrame2") : nullptr) tip->Close(false);
    return true;
}

}  // namespace

void Stage::onBackKey() {
    // The constructor already registers for keys, so a press can arrive while the game is still
    // loading.
    if (!GameLogic::m_pThis->IsInitFinished()) return;
    FrameManager* screens = FrameManager::m_pThis;
    BaseFrame* top = screens->GetTopFrame(0);
    if (VideoLoadingFrame::m_pThis->IsLoading()) return;  // whoever left the screen below would watch for nothing
    if (top && top->KeyBackClick()) return;
    if (isAnyShown(Reports) || StepManager::m_pThis->IsGuide() || isAnyShown(Games)) return;
    PropertyTip::m_pThis->EndShowFrame();
    if (shown("InfinityRealmExploreFrame") && InfinityRealmExploreFrame::m_pThis->IsExploring()) return;
    if (GetDungePlayer()->GetMultiPveReportFrameShowedTag() || isAnyShown(MoreReports)) return;
    // A shown alert doesn't end the press by itself: if CheckCloseByType returns false, the rules
    // below still run.
    if (AlertFrame::m_pThis->IsShow() && AlertFrame::m_pThis->CheckCloseByType()) return;
    if (shown("PayAlertFrame") && PayAlertFrame::m_pThis->IsBackKeyIgnored()) return;
    if (leaveTeam() || isAnyShown(Consents)) return;
    // Without the first test, an empty stack would match a fishing screen that isn't shown, as
    // both are null.
    if (screens->GetTopFrame(0) && screens->GetTopFrame(0) == shown("MiniGameFishingFrame"))
        return MiniGameFishingFrame::m_pThis->OnClickButtonClose(nullptr);

    NC::Notify(FoldEverything);
    if (top && top == shown("ChatFrame") && ChatFrame::m_pThis->IsQuickMode()) return;
    if (closeScreenOnMap(top)) return;
    // Reached off the map, or when closeScreenOnMap declined. Presses take turns: one pauses the
    // battle, the next continues it.
    if (shown("UnearthlyBattleFrame"))
        return shown("UnearthlyPauseFrame") ? UnearthlyPauseFrame::m_pThis->DoClose(Pause_Continue)
                                            : UnearthlyBattleFrame::m_pThis->Pause();

    SelfScene* city = SceneManager::GetInstance()->GetSelfScene();
    // A building that is being placed is given up first, and the exit question follows in the same
    // press.
    if (city && city->IsOnBuilding()) city->CancelTestAddBuilding();
    ExitFrame::m_pThis->Show(Exit_Game, {}, nullptr);
}
