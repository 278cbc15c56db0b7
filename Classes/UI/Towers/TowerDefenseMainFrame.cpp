/*
 * Runs one screen through three pages, main, line-up and battle, over a field that SceneManager
 * holds. _showPage keeps m_page in step with the visible canvas, and the frame updates, the battle
 * methods and the stacking callbacks branch on it. A fight goes from _fight through OpenFormation
 * and ContinueBattle, which notes the level in m_asked, to the server's answer in StarBattle, and
 * back through LeaveBattle. The static objects at the top tie the battle mode, this screen and the
 * field's creation and deletion to State_NewTowerDefence.
 */
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"

#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Journey/EndlessJourneyMainFrame.h"
#include "Classes/UI/Journey/EndlessJourneyReportFrame.h"
#include "Classes/UI/Journey/EndlessJourneyTalentFrame.h"
#include "Classes/UI/Towers/TowerDefenseBPFrame.h"
#include "Classes/UI/Towers/TowerDefenseBagFrame.h"
#include "Classes/UI/Towers/TowerDefenseChallengeFrame.h"
#include "Classes/UI/Towers/TowerDefenseManualMainFrame.h"
#include "Classes/UI/Towers/TowerDefenseSignInFrame.h"
#include "Classes/UI/Towers/TowerDefenseTipFrame.h"
#include "battle/BattleMode.h"
#include "battle/EndlessTowerProcessor.h"
#include "localdata/UserLocalData.h"

static SceneManager* scenes() { return SceneManager::GetInstance(); }

static void enter() {
    // Falls back to map 1 if the table has no row for the player's current level.
    const T_TDInstace* instance = StaticDB::GetTDInstaceInfo(my<Player_TowerDefence>()->GetTDInstance());
    scenes()->ShowTDBaseScene(instance ? instance->MapID : 1);
    Stage::m_pThis->removeAllChildren();
    AddScene(scenes()->GetTDBaseScene());
}

// Deleting the field also ends the battle on it.
static void leave() {
    // The screen may not exist, hence the test. It closes before the field is deleted, because
    // Close stops the battle that runs there.
    if (auto* screen = TowerDefenseMainFrame::m_pThis.existing()) screen->Close(false);
    scenes()->DeleteTDBaseScene();
}

static const BattleMode s_mode(State_NewTowerDefence,
                               {.isDefence = true, .isTowers = true, .processor = ProcessorOf<EndlessTowerProcessor>});

static const StateViews s_view({{State_NewTowerDefence,
                                 {.scene = Scene_NewTowerDefence,
                                  .closes = {{"GameFrame+", "ShadeFrame"}},
                                  .shows = "TowerDefenseMainFrame",
                                  .enter = enter,
                                  .leave = leave}}});

static const T_TDInfo& info() { return my<Player_TowerDefence>()->GetTDInfo(); }

void TowerDefenseMainFrame::_initUI() {
    HideLeftovers({"#BtnReward", "#BtnPatrol.ImgTip"});
    Visible("#GuideCanvas", false);
    // Wraps an action so that the guide's hint closes first. BtnBattle passes Audio_None because
    // _fight plays the click itself once its checks have passed.
    const auto open = [this](const char* path, auto call, D_UI_PlayAudioType sound = Audio_Click) {
        const auto click = [this, call] {
            m_guide.Close();
            call();
        };
        Click(path, click, sound);
    };
    open("#CanvasNormal.TopCanvas.BtnClose", [this] { _leave(); });
    open(
        "#CanvasNormal.BtnBattle", [this] { _fight(); }, Audio_None);
    open("#BtnHelp", [] { TowerDefenseTipFrame::m_pThis->Show(182001, 182002); });
    open("#BtnManual", [] { TowerDefenseManualMainFrame::m_pThis->Show(); });
    open("#BtnBag", [] { TowerDefenseBagFrame::m_pThis->Show(true); });
    Click("#BtnGift", [] { TowerDefenseSignInFrame::m_pThis->Show(true); });
    open("#BtnBP", [] { TowerDefenseBPFrame::m_pThis->Show(true); });
    Click("#BtnTalent", [] { EndlessJourneyTalentFrame::m_pThis->Show(true); });
    open("#BtnPatrol", [] {
        constexpr int TooEarly = 182026;
        // Refuse returns true when it turns the player away, so below level 2 no request is sent.
        // _showPatrol greys the button by the same bound.
        if (!Refuse(info().level < 2, TooEarly)) RequestTDAFKReward(0, 0);
    });
    open("#ItemCanvas.CanvasAdd", [this] { _buyStrength(); });
    Click("#CanvasNormal.ButtonChallenge", [this] { _openChallenges(); });
    Click("#CanvasNormal.ButtonEndless", [this] { _openJourney(); });
    // The action is empty, but a tap on the icon still closes the guide's hint.
    open("#ItemCanvas.CanvasIcon", [] {});
    Get("#ItemCanvas.CanvasIcon")->SetTouchEnable(true);
    m_levels.Bind(this, "#CanvasNormal.ListLv", &TowerDefenseMainFrame::_fillLevel);
    m_levels.OnClick(this, &TowerDefenseMainFrame::_clickLevel);
    _initFormation();
    battle.Bind();
}

void TowerDefenseMainFrame::_initData() {
    Listen(FramePassed, &TowerDefenseMainFrame::_update);
    Listen(SecondPassed, &TowerDefenseMainFrame::_tick);
    Listen(DayBegun, [] {
        RequestNewTDInfo();
        RequestGCSELInfo();
    });
    Listen(JourneyTasksChanged, &TowerDefenseMainFrame::_showPassNews);
    Listen(JourneyChanged, &TowerDefenseMainFrame::_hearOfJourney);
    // The clocks start from the values already at hand. RefreshDataInfo corrects them when the
    // answer to the request below arrives.
    m_strengthSeconds = float(info().strengthSeconds);
    m_idleSeconds = float(info().idleSeconds);
    // Forgets the map of an earlier opening, so that _showMap builds the chosen level's map even
    // if it is the same one.
    m_map = 0;
    // Must come before _showPage, whose level list calls _guide once it is built.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_NEW_TD_GUIDE);
    RequestNewTDInfo();
    RequestGCSELInfo();
    RequestGCSBPInfo();
    _showPage(Page_Main);
    _showPassNews();
}

void TowerDefenseMainFrame::_showPassNews() {
    auto* pass = my<Player_TowerPass>();
    // Only the sum counts: 0 + 2 + 0 lights the red tip. Once the pass is over the whole button is
    // hidden, whatever the sum.
    const int waiting = pass->GetGCSDailySeasoRedNum() + pass->GetGCSDailyTaskRedNum() + pass->GetGCSLoopReward();
    Visible("#BtnBP", !pass->GetInfo().isOver);
    _refreshRedTip("#BtnBP", waiting > 0);
}

void TowerDefenseMainFrame::Close(bool animated) {
    m_guide.Close();
    battle.Stop();
    lineup.Clear();
    // With the page back at Page_Main, a late LeaveBattle returns at once, and the stacking
    // callbacks no longer treat the screen as a running battle.
    m_page = Page_Main;
    BaseFrame::Close(animated);
}

// A battle continues below other screens.
bool TowerDefenseMainFrame::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    return m_page == Page_Battle ? _hideBelow(above, pushed) : BaseFrame::FallToBottom(above, pushed);
}

bool TowerDefenseMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    if (m_page == Page_Battle) return _showAgain(above, popped, true);
    const bool result = BaseFrame::RiseToTop(above, popped);
    // Another screen may still lie above this one, and then nothing is refreshed yet. On the
    // line-up page only the journey's data is requested, so the heroes being placed stay
    // untouched.
    if (!_isTop()) return result;
    RequestGCSELInfo();
    if (m_page != Page_Main) return result;
    if (popped == TowerDefenseSignInFrame::m_pThis.existing()) _listLevels();
    _guide();
    return result;
}

void TowerDefenseMainFrame::_leave() {
    if (GameLogic::m_pThis->GetState() == State_NewTowerDefence) GameStateMgr::GoHome();
    FrameManager::m_pThis->PopToMain();
}

// ---- the pages, and the field below them

void TowerDefenseMainFrame::_showPage(E_Page page) {
    m_page = page;
    Visible({{"#CanvasNormal", page == Page_Main},
             {"#CanvasArray", page == Page_Formation},
             {"#CanvasFight", page == Page_Battle}});
    NewTDBaseScene* field = scenes()->GetTDBaseScene();
    if (field) field->ClearAllEffect();
    // _listLevels does the rest for the main page, where _clickLevel decides anew whether the
    // patrol runs. The other two pages switch it off below.
    if (page == Page_Main) return _listLevels();
    m_guide.Close();
    if (field) field->SetOnHookSwitch(false);
}

void TowerDefenseMainFrame::_showMap(int map, bool isNew) {
    // The same map is kept unless isNew is set. The battle methods pass m_map with true to get a
    // fresh field without the remains of the last fight. A field pointer taken before such a call
    // must not be used after it.
    if (map == m_map && !isNew) return;
    m_map = map;
    scenes()->DeleteTDBaseScene();
    Stage::m_pThis->addChild(scenes()->ShowTDBaseScene(map)->GetMapLayer());
}

void TowerDefenseMainFrame::_update(float seconds) {
    if (m_page == Page_Main) _patrol(seconds);
    if (m_page == Page_Battle) battle.Update();
}

// ---- the battle

// Meanwhile the player may have left the line-up, or opened another level's. If he has asked twice over a slow
// connection, the later battle counts.
void TowerDefenseMainFrame::StarBattle(const MSG_RESP_GCS_BATTLE_DATA& data) {
    constexpr u8 Left = 1;
    // Taking the request out means that it judges one answer only. After two requests the first
    // answer clears m_asked, so the second finds null, passes the test below and restarts the
    // battle in the branch for Page_Battle.
    const T_TDInstace* asked = std::exchange(m_asked, nullptr);
    // m_instance is the level open now. If it is not the one that was asked for, the server is
    // told that the battle was left, and the screen stays as it is.
    if (!IsShow() || m_page == Page_Main || !m_instance || (asked && asked != m_instance))
        return RequestFinishBattle(Left, 0);
    if (auto* report = EndlessJourneyReportFrame::m_pThis.Shown()) report->Close(true);
    if (auto* roads = EndlessJourneyMainFrame::m_pThis.Shown()) roads->Close(false);
    if (m_page == Page_Battle) {
        battle.Stop(true);
        _showMap(m_map, true);
    } else {
        // Save must precede Clear, which would empty what is to be stored. Type and map are the
        // same keys with which OpenFormation loads the line-up again.
        lineup.Save(T_TDInstace::E_Type(m_instance->Type), m_map);
        lineup.Clear();
    }
    // Comes before Begin, because it clears all effects on the field and stops the patrol.
    _showPage(Page_Battle);
    battle.Begin(*m_instance, data);
}

void TowerDefenseMainFrame::LeaveBattle(bool goesOn) {
    if (m_page == Page_Main) return;
    // Taken before _showPage, since _listLevels resets m_instance. The reference is to the table's
    // row, so it stays usable for the tests at the end.
    const T_TDInstace& instance = *m_instance;
    battle.Stop(goesOn);
    _showMap(m_map, true);
    if (goesOn) {
        // Loads the line-up that StarBattle saved, and ContinueBattle sends it at once, so the
        // player need not place the heroes again.
        OpenFormation(instance.ID);
        return ContinueBattle();
    }
    _showPage(Page_Main);
    // The level's own screen opens last, so that it lies above the main page.
    if (instance.Type == T_TDInstace::Challenge) TowerDefenseChallengeFrame::m_pThis->Show(false);
    if (instance.Type == T_TDInstace::Journey) EndlessJourneyMainFrame::m_pThis->Show(true);
}
