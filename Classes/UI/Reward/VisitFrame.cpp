/*
 * Shows the visited player's name and power next to the visitor's own, and leads from there to
 * copying the city's layout. _copy checks whether copying is possible, the RecoveryCanvas offers
 * three layouts to replace, and _startEditor hands over to the map editor. The choice is kept in
 * m_layout, which counts from 0 while the buttons count from 1. Both exit buttons end in _leave,
 * which resets the visited player.
 */
#include "Classes/UI/Reward/VisitFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Alliance/Player_Allies.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

constexpr int Layouts = 3;

void VisitFrame::_initUI() {
    _takeCounters("VisitCanvs.SelfMoneyCanvs", "VisitCanvs.SelfCrystalCanvs");
    Click("VisitCanvs.CanvasExit", &VisitFrame::_leave);
    Click("VisitCanvs.CopyCanvas", &VisitFrame::_copy);
    Click("RecoveryCanvas.CanvasExit", &VisitFrame::_leave, Audio_None);
    Click("RecoveryCanvas.RecoveryBtn.CanvasBtn", &VisitFrame::_startEditor);
    ForEach("RecoveryCanvas.CanvasHomeLayout.CanvasNum%d", 1, Layouts, [this](D_Canvas& button, int n) {
        button.Text("LabelText", "%d", n);
        button.OnClick([this, n](D_Control*) {
            // Button 3 stores 2, and _showLayouts then recolours all the buttons.
            m_layout = n - 1;
            _showLayouts();
        });
    });
    auto* own = Get<D_Label>("VisitCanvs.ForceCanvs.NameLabel");
    // Raises the size found in the label, so 20 becomes 24. Running this step again would make it
    // 28.
    own->SetFontSize(float(int(own->GetFontSize()) + 4));
    HideLeftovers({"VisitCanvs.BtnLike", "VisitCanvs.TargetNobilityCanvs"});
}

void VisitFrame::_setText() {
    TextId("VisitCanvs.CopyCanvas.LabelText", 61008);
    TextId("RecoveryCanvas.RecoveryBtn.CanvasBtn.LabelText", 61007);
    TextId("RecoveryCanvas.CanvasExit.LabelText", Phrase::Leave);
    if (GetControl("RecoveryCanvas.RecoveryBtn.LabelText")) TextId("RecoveryCanvas.RecoveryBtn.LabelText", 61011);
}

static bool isModelFor(const ChoosePlayer& host) {
    const i64 user = host.GetUserId();
    // The host must be marked as a model and also be a friend or an ally. Otherwise the copy
    // button stays hidden.
    return host.IsModel() && (my<Player_Friends>()->GetFriendChatUserInfo(user) || Player_Allies::m_pThis->Has(user));
}

void VisitFrame::_initData() {
    const ChoosePlayer* host = GetChoosePlayer();
    Text("VisitCanvs.NameLabel", host->GetName());
    if (GetControl("VisitCanvs.PowerLabel")) Text("VisitCanvs.PowerLabel", "%d", host->GetBattlePower());
    Text("VisitCanvs.ForceCanvs.NameLabel", GetMainPlayer()->GetName());
    Text("VisitCanvs.ForceCanvs.ForceLabel", "%d", GetMainPlayer()->GetBattlePower());
    for (E_UpdatePlayerType kind : {Update_MaxMoney, Update_MaxCrystal, Update_Money, Update_Crystal, Update_Credit,
                                    Update_Diamond, Update_HonorPoint})
        UpdatePlayerInfoData(kind, false);
    // Each filling starts again with the first layout and with the choice of layouts hidden.
    m_layout = 0;
    _showLayouts();
    Visible({{"VisitCanvs", true}, {"VisitCanvs.NameLabel", true}, {"RecoveryCanvas", false}});
    Visible("VisitCanvs.CopyCanvas", isModelFor(*host));
}

void VisitFrame::_leave() {
    GetChoosePlayer()->ResetAll();
    // From State_Visit the game returns to the state below it. From any other state the player
    // goes home.
    if (GameLogic::m_pThis->GetState() == State_Visit) {
        Close(false);
        GameStateMgr::m_pThis->PopGameState(State_Visit);
        return;
    }
    GameStateMgr::GoHome();
}

// ---- copying the city's layout

void VisitFrame::_showLayouts() {
    ForEach("RecoveryCanvas.CanvasHomeLayout.CanvasNum%d", 1, Layouts, [this](D_Canvas& button, int n) {
        button.Image("ImgBkg", n - 1 == m_layout ? "ui/res/edit/red_home_bkg.png" : "ui/res/edit/blue_home_bkg.png");
    });
}

void VisitFrame::SetRecoveryShow() { Visible({{"VisitCanvs", false}, {"RecoveryCanvas", true}}); }

// Trees and rocks in the player's own city would be in the way of the copied buildings.
static bool hasObstacles() {
    return std::ranges::any_of(GetMainPlayer()->GetBuildingList(), [](const auto& entry) {
        // Entries without info are passed over, as their type cannot be read.
        return entry.second->info && entry.second->info->Type == BuildingType_Obstacle;
    });
}

void VisitFrame::_copy() {
    constexpr int LevelTooLow = 61003, LandToClear = 61001, IsBlocked = 61004, LeastLevel = 6, FarAbove = 2;
    Player* player = my<Player>();
    const ChoosePlayer* host = GetChoosePlayer();
    const Building *own = player->GetCityCenter(), *other = host->GetCityCenter();
    // The checks stop at the first that fails, so the player is told one reason. Both city centres
    // are tested first because their levels are read below.
    if (!own || !other || Refuse(own->level < LeastLevel, LevelTooLow)) return;
    if (Refuse(hasObstacles(), LandToClear) || Refuse(player->GetBlackUserInfo(host->GetUserId()), IsBlocked)) return;
    // At level 8 a city of level 9 leads straight to the choice of layout, while one of level 10
    // brings up the alert first.
    if (other->level - own->level < FarAbove) return SetRecoveryShow();
    AlertFrame::m_pThis->Show(Alert_CopyBase, true);
}

void VisitFrame::_startEditor() {
    // The frame is hidden, not closed, and GetLayout still tells which layout was chosen.
    GetRoot()->SetVisible(false);
    my<Player_EditMap>()->CreateChooseEditMap();
}
