/*
 * Shows the state of the alliance's boss, counts down to his next phase and to the player's next
 * attack, and opens the battle. The data lives in the player's alliance record, which the answers
 * from the server update before they call Reflash; Reflash then redraws everything or closes the
 * screen. Each request made through DoRequestConsortiaBossInfo locks the enter button, and the
 * answer unlocks it by way of _initBtn if attempts are left. Update runs both countdowns and asks
 * the server when one of them ends.
 */
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaBossRecords.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_UI.h"

enum E_BossState : u8 { Boss_Sleeps = 0, Boss_Pauses = 1, Boss_Over = 2, Boss_Awake = 3 };
constexpr const char *Enter = "CanvasMain.RightCanvas.CanvasEnter", *Time = "CanvasMain.CanvasBoss.CanvasTime";
constexpr E_AlertType BossIsOver{57};
constexpr const char* BehindBoss = "CanvasMain.CanvasBoss.HeroEff";
constexpr int Aura = 406;
constexpr u16 Whistle = 3376;  // the item that gives another attack

static ConsortiaBossInfo& boss() { return GetMainPlayer()->GetConsortiaMySelf()->boss; }
static const T_ConsortiaBoss* row() { return StaticDB::GetConsortiaBossInfoById(boss().boss); }
// Membership is tested first, because boss() reads through the player's alliance record.
static bool canBeSeen() { return my<Player_Consortia>()->IsInAlliance() && boss().state != Boss_Sleeps; }
static int most() { return StaticDB::GetConsortiaBossSettings().Num; }

static void tellHall() {
    constexpr int TheBoss = 12;
    if (auto* hall = BattleEntraceFrame::m_pThis.Shown()) hall->Reflash(TheBoss);
}

// This is registered once at the start of the program and works with the screen closed too: the
// hall is told in any case, while the boss screen asks for news only if it's open.
static const OnConsortiaNews s_news({News_BossOpens, News_BossCloses}, [](const auto&) {
    if (auto* screen = ConsortiaBossFrame::m_pThis.Shown()) screen->DoRequestConsortiaBossInfo();
    if (AlertFrame::m_pThis->IsShown(BossIsOver)) AlertFrame::m_pThis->Close(true);
    tellHall();
});
static const OnConsortiaNews s_out({News_Out}, [](const auto&) {
    FrameManager::m_pThis->EndScreen(ConsortiaBossFrame::m_pThis.existing());
});

HANDLER(2314, RespConsortiaBossInfo, MSG_RESP_GUILD_BOSS_INFO) {
    // A partial answer brings only the attempts; the rest of the record and the countdown to the
    // next attempt stay as they are.
    if (m->isPartial == 1) {
        boss().attempts = m->boss.attempts;
    } else {
        GetMainPlayer()->SetConsortiaMySelfBoss(m->boss);
        // The time must be set before Reflash, since _initBtn reads it to decide whether the
        // countdown is visible.
        ConsortiaBossFrame::m_pThis->SetAddTime(float(m->boss.attemptTime));
    }
    ConsortiaBossFrame* screen = ConsortiaBossFrame::m_pThis;
    screen->Reflash();
    tellHall();
    // Rewards not yet claimed open their panel at once. This comes after Reflash, which may have
    // closed the screen; RefreshAlert then does nothing.
    if (boss().taken < boss().earned) screen->RefreshAlert(BossAlert_Reward, BossSkill_None);
}

HANDLER(2318, RespConsortiaBossReward, MSG_RESP_GUILD_BOSS_REWARD) {
    enum { Taken = 0, TakenBefore = 1 };
    ToastFor(m->result, {{0, Phrase::AlreadyCollected}, {2, Phrase::StoresFull}});
    if (m->result > TakenBefore) return;
    // Once taken equals earned, nothing is left to claim, and the next answer won't open the panel
    // again.
    if (m->result == Taken) boss().taken = u8(boss().earned);
    ConsortiaBossFrame::m_pThis->Reflash();
    ConsortiaBossFrame::m_pThis->HidePanel();
}

HANDLER(2306, RespConsortiaBossSetTime, MSG_RESP_CONSORTIA_BOSS_SET_TIMEREX) { ToastFor(m->result, {{3, 34718}}); }

static void setTeam() { HeroTeamSettingForm::m_pThis->Show(ULD_BOSS_HERO, -1, true); }

void ConsortiaBossFrame::_initUI() {
    const char* skills[] = {"BossCanvs", "TalentCanvs", "SoulArmsCanvs", "PosyCanvs"};
    // The kind counts along with the names, starting at BossSkill_Common, so the names must stay
    // in the order of the enum. Each lambda keeps its own copy of the number.
    for (int kind = BossSkill_Common; const char* skill : skills) {
        Click(std::string("CanvasMain.SkillCanvs.") + skill,
              [this, kind] { RefreshAlert(BossAlert_Skill, E_Boss_Skill_Type(kind)); });
        ++kind;
    }
    Click("BackImg", [this] { Close(false); });
    Click("CanvasMain.RightCanvas.TeamSetBtn", setTeam);
    Click("CanvasMain.RightCanvas.AddImg", [this] { FunctionHelp::WantToDo(Help_Item, Whistle, this); });
    Click(Enter, &ConsortiaBossFrame::_enter);
    Click("AlertCanvs.ShareImg", &ConsortiaBossFrame::HidePanel);
    Click("AlertCanvs.Alert.CloseBtn", &ConsortiaBossFrame::HidePanel);
    Click("AlertCanvs.Alert.Reward.GetBtn", &ConsortiaBossFrame::_claim);
    D_Control *boss = Get("CanvasMain.CanvasBoss"), *column = Get("CanvasMain.RightCanvas");
    // Centres the boss and the column beside him as one block: with a screen 960 wide and widths
    // of 500 and 300, the boss starts at (960 - 800) / 2 = 80.
    boss->setPositionX((D_UI::GetScreenSize().width - float(column->_width() + boss->_width())) / 2);
}

void ConsortiaBossFrame::_initData() {
    Listen(SessionResumed, &ConsortiaBossFrame::DoRequestConsortiaBossInfo);  // its answer frees the way to the battle
    DoRequestConsortiaBossInfo();
    // The saved team has to be loaded before _enter looks for its heroes.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_BOSS_HERO);
    _initBossInfo();
    _playUIEffect(Aura, BehindBoss);
}

void ConsortiaBossFrame::_doClose() {
    _lock(true);
    _stopUIEffect(BehindBoss);
    FormBase::_doClose();
}

void ConsortiaBossFrame::Show(bool animated) {
    if (!canBeSeen()) return;
    FormBase::Show(animated);
    HidePanel();
    Reflash();
    PlayBreathingAnim(Get("CanvasMain.CanvasBoss.Hero"));
}

void ConsortiaBossFrame::ShowFrame() {
    // Only membership is checked here. If the boss has gone to sleep meanwhile, the answer to the
    // request below closes the screen through Reflash.
    if (!my<Player_Consortia>()->IsInAlliance()) return;
    FormBase::ShowFrame();
    DoRequestConsortiaBossInfo();
    PlayBreathingAnim(Get("CanvasMain.CanvasBoss.Hero"));
    _initBossInfo();
}

void ConsortiaBossFrame::_lock(bool locked) {
    if (GetRoot()) Get(Enter)->SetTouchEnable(!locked);
}

void ConsortiaBossFrame::DoRequestConsortiaBossInfo() {
    // The button stays locked until the answer comes, so a battle isn't entered on old data.
    _lock(true);
    RequestConsortiaBossInfo();
}

bool ConsortiaBossFrame::IsPanelShown() { return GetRoot() && Get("AlertCanvs")->isVisible(); }
void ConsortiaBossFrame::HidePanel() {
    if (GetRoot()) Visible("AlertCanvs", false);
}

void ConsortiaBossFrame::Reflash() {
    if (!IsShow()) return;
    if (AlertFrame::m_pThis->IsShow() && boss().attempts == most()) AlertFrame::m_pThis->Close(true);
    // With nothing to claim the panel is hidden, and that includes an open skill description.
    if (boss().taken >= boss().earned) HidePanel();
    if (!canBeSeen()) return Close(false);
    _initSkill();
    _initBossInfo();
    _initRewardInfo();
    _initBtn();
}

void ConsortiaBossFrame::_initBossInfo() {
    constexpr int Health = 36246, Left = 125665;
    // The frame counts in fractions of a second on its own copy; Update writes whole seconds back
    // to the record.
    m_fBossTime = float(boss().phaseTime);
    const T_ConsortiaBoss* info = row();
    if (!info || !GetRoot()) return;
    Image("CanvasMain.CanvasBoss.Hero", info->Image);
    TextId("CanvasMain.RightCanvas.Lvl", Phrase::Level, info->Id);
    TextId("CanvasMain.RightCanvas.Name", info->Name);
    // The hit points are kept in hundredths: 4550 gives 45.5 for the label, while the bar takes
    // the raw number.
    TextId("CanvasMain.CanvasBoss.HpLabel", Health, boss().hp / 100.0);
    Get<D_ProgressEx>("CanvasMain.CanvasBoss.HpPro")->SetContentValue(boss().hp);
    const u8 state = boss().state;
    Visible(Time, state != Boss_Sleeps && state != Boss_Over);
    const bool rests = state == Boss_Pauses || state == Boss_Over;
    TextId("CanvasMain.CanvasBoss.CanvasTime.Tip", rests ? Phrase::OpensTomorrow : Left);
    if (!rests) {
        Visible(Enter);
        Grey("CanvasMain.RightCanvas.CanvasEnter.Bkg", state != Boss_Awake || !boss().attempts);
    }
    // Zero seconds only draw the countdowns at once. No time passes, so an answer that ends here
    // doesn't set off the next request for an attempt.
    Update(0);
}

void ConsortiaBossFrame::_initBtn() {
    const int left = boss().attempts;
    // The plus is offered only while an attempt is missing and the item is in the bag; the enter
    // button then moves aside for it.
    const bool canAdd = left < most() && CItemMgr::m_pThis->GetItemNumByID(Whistle);
    constexpr int Middle = 105, BesidePlus = 56;
    Get(Enter)->setPositionX(GetFixedSize(canAdd ? BesidePlus : Middle));
    Text("CanvasMain.RightCanvas.CanvasEnter.Num", "(%d/%d)", left, most());
    Visible({{"CanvasMain.RightCanvas.AddImg", canAdd},
             {"CanvasMain.RightCanvas.CanvasEnter.AddTime", left < most() && (canAdd || m_fAddTime > 0)}});
    Text("CanvasMain.RightCanvas.CanvasEnter.AddTime",
         FormateTime(u32(std::max(m_fAddTime, 0.0f)), Time_Seconds, true));
    // This is where the lock set by a request is lifted, unless no attempts are left.
    _lock(!left);
    Grey("CanvasMain.RightCanvas.CanvasEnter.Bkg", !left);
}

// If news of the boss is missing, the server is asked again every few seconds.
void ConsortiaBossFrame::Update(float seconds) {
    constexpr float AskAgain = -3, Asked = -0.1f;
    // This countdown runs even while the screen is hidden, so it's still right when the screen
    // opens again.
    m_fAddTime -= seconds;
    if (!IsShow() || !Get(Time)->isVisible()) return;
    const float before = std::exchange(m_fBossTime, m_fBossTime - seconds);
    // Asks once when the time runs out, say from 0.4 to -0.6. If no new time arrives, one-second
    // ticks lead to -3.6, which asks again and sets -0.1; from then on -3.1 is reached every third
    // tick.
    if (m_fBossTime <= 0 && (before > 0 || m_fBossTime < AskAgain)) {
        if (m_fBossTime < AskAgain) m_fBossTime = Asked;
        DoRequestConsortiaBossInfo();
    }
    // Rounding up shows 1 until the time has really run out, and a negative rest shows as 0.
    const u32 left = u32(std::max(std::ceil(m_fBossTime), 0.0f));
    Text("CanvasMain.CanvasBoss.CanvasTime.Time", FormatTimeLeft(left));
    if (Get("CanvasMain.RightCanvas.CanvasEnter.AddTime")->isVisible()) {
        if (m_fAddTime <= 0 && seconds > 0)
            RequestConsortiaBossInfo();  // each second, until the attempt is there
        else
            Text("CanvasMain.RightCanvas.CanvasEnter.AddTime",
                 FormateTime(u32(std::max(m_fAddTime, 0.0f)), Time_Seconds, true));
    }
    // Kept up to date because _initBossInfo starts from it again: after a partial answer, which
    // brings no time, the countdown would otherwise jump back.
    boss().phaseTime = left;
}

void ConsortiaBossFrame::_enter() {
    constexpr int Pausing = 125666, NoHeroes = 34530;
    if (Refuse(boss().state == Boss_Pauses, Pausing) || Refuse(!boss().attempts, Phrase::NoAttempts)) return;
    if (Refuse(UserLocalData::s_pInstance->GetFreeHeroIds(ULD_BOSS_HERO).empty(), NoHeroes) || !row()) return;
    my<Player_ModeBattles>()->EnterConsortiaBoss();
    // Keeps a second tap from entering again while the first is under way.
    _lock(true);
}
