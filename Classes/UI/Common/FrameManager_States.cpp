// The screens of each game state.
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PlayerGuide.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Login/LoadFrame.h"
#include "Classes/UI/Login/LoginFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/System/VN18Frame.h"
#include "engine/Log.h"
#include "platform/Service.h"

namespace {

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

void close(const ScreenNames& names) {
    for (const char* name : names) closeOne(name);
}

void show(const char* name) {
    if (BaseFrame* frame = Screens::Get(name)) frame->Show();
}

// Below a report the screens of battles would come back when it closes, and begin another.
void takeOutModes() {
    for (const char* name : StateViews::Screens())
        FrameManager::m_pThis->PopFrame(Screens::Existing(name), false, true);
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
    if (state == State_MakerLogin) show("KvoLoginFrame");
    if (state == State_Update) {
        close({"KvoLoginFrame", "LoginFrame", "LoadFrame+"});
        show("UpdateFrame");
    }
    if (state == State_AllianceDomain) takeOutModes();
    const StateView& view = StateViews::Of(state);
    for (const ScreenNames& names : view.closes) close(names);
    if (view.open)
        view.open();
    else if (view.shows)
        show(view.shows);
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
    takeOutModes();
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
    BattlePowerAddFrame::ShowRise();
    if (const auto atHome = StateViews::Of(GameLogic::m_pThis->GetPreviousState()).atHome) atHome();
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
