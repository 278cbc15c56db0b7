#include "Classes/UI/Reward/VisitFrame.h"

#include "Classes/Logic/ChoosePlayer.h"
#include "Classes/Logic/EditPlayer.h"
#include "Classes/Logic/GameAIManager.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/GameStateMgr.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

constexpr int Layouts = 3;

void VisitFrame::_initUI() {
    PlayerInfoFrame::_initUI();
    if (!GetRoot()) return;
    _takeCounters("VisitCanvs.SelfMoneyCanvs", "VisitCanvs.SelfCrystalCanvs");
    Click("VisitCanvs.CanvasExit", &VisitFrame::_leave);
    Click("VisitCanvs.CopyCanvas", &VisitFrame::_copy);
    Click("RecoveryCanvas.CanvasExit", &VisitFrame::_leave);
    Click("RecoveryCanvas.RecoveryBtn.CanvasBtn", &VisitFrame::_startEditor);
    ForEach("RecoveryCanvas.CanvasHomeLayout.CanvasNum%d", 1, Layouts, [this](D_Canvas& button, int n) {
        button.Text("LabelText", "%d", n);
        button.OnClick([this, n](D_Control*) {
            m_layout = n - 1;
            _showLayouts();
        });
    });
}

void VisitFrame::_initData() {
    PlayerInfoFrame::_initData();
    const ChoosePlayer* host = GetChoosePlayer();
    Text("VisitCanvs.NameLabel", host->GetName());
    Text("VisitCanvs.PowerLabel", "%d", host->GetBattlePower());
    for (E_UpdatePlayerType kind : {Update_MaxMoney, Update_MaxCrystal, Update_Money, Update_Crystal})
        UpdatePlayerInfoData(kind, false);
    m_layout = 0;
    _showLayouts();
    Visible({{"VisitCanvs", true}, {"RecoveryCanvas", false}});
    Visible("VisitCanvs.CopyCanvas", GetMainPlayer()->GetFriendChatUserInfo(host->GetUserId()));
}

void VisitFrame::_leave() {
    GetChoosePlayer()->ResetAll();
    if (GameLogic::m_pThis->GetState() == State_Visit) {
        Close(false);
        GameStateMgr::m_pThis->PopGameState(State_Visit);
        return;
    }
    GameLogic::m_pThis->SetGameState(State_HomeCity);
    GameAIManager::Instance()->setCurrHome(GetMainPlayer());
}

// ---- the arrangement of his buildings

void VisitFrame::_showLayouts() {
    ForEach("RecoveryCanvas.CanvasHomeLayout.CanvasNum%d", 1, Layouts, [this](D_Canvas& button, int n) {
        button.Image("ImgBkg", n - 1 == m_layout ? "ui/res/edit/red_home_bkg.png" : "ui/res/edit/blue_home_bkg.png");
    });
}

void VisitFrame::SetRecoveryShow() { Visible({{"VisitCanvs", false}, {"RecoveryCanvas", true}}); }

void VisitFrame::_copy() {
    constexpr int LevelTooLow = 914231, LeastLevel = 6, FarAbove = 2;
    const Building *own = GetMainPlayer()->GetCityCenter(), *other = GetChoosePlayer()->GetCityCenter();
    if (!own || !other || Refuse(own->level < LeastLevel, LevelTooLow)) return;
    GetEditPlayer()->SetOldBulidInfoList(GetMainPlayer()->GetBuildingList());
    if (other->level - own->level < FarAbove) return SetRecoveryShow();
    AlertFrame::m_pThis->Show(Alert_CopyBase, true);
}

void VisitFrame::_startEditor() {
    GetRoot()->SetVisible(false);
    GetMainPlayer()->CreateChooseEditMap();
}
