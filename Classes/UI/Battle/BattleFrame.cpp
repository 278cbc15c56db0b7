/*
 * Runs the screen over a battle from preparation to its end: status, clock, speed, leaving, the
 * search for another opponent and the hand for beginners. _initData clears what the last battle
 * left and branches into a replay or a live battle; a battle with a partner takes the live branch
 * too, but its ticks go to _updateMultiPve. From then on Update runs m_left down, and _countDown
 * moves the status on through SetStatus, which calls _prepare, _begin or _finish. These steps call
 * Update(0) themselves to redraw at once, so the clock has to be set before they do. A replay's
 * clock goes by m_replayFights instead of the status.
 */
#include "Classes/UI/Battle/BattleFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Guide/GuideFrame.h"
#include "Classes/UI/HolyFire/HolyFireReportFrame.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "battle/BattleMode.h"
#include "battle/SceneBattleProcessor.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

using namespace engine;
using namespace BattleScreen;

constexpr const char* Clock = "CanvasCenter.CanvasTime.LabelTime";
constexpr const char* BigClock = "CanvasCenter.CanvasTime.LabelTime_1";

// These helpers ask for the current game state on each call and store nothing, so their answers
// change as soon as the state does. Code that needs one fixed answer keeps its own copy, as
// _initData does with now.
static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
static const BattlePart& parts() { return BattleParts::Of(state()); }
static bool isShared() { return BattleMode::Of(state()).isShared; }
static bool isReplay() { return StateViews::Of(state()).isReplay; }
static bool countsRevivals() { return BattleMode::Of(state()).revivals != Revivals_None; }

BattleFrame::BattleFrame() : PlayerInfoFrame("BattleNew.xml") {}

void BattleFrame::_initUI() {
    _initUI_multiPve();
    _takeCounters("SelfMoneyCanvs", "SelfCrystalCanvs");
    Click(EndButton, &BattleFrame::_clickEnd);
    Click("CanvasNext", &BattleFrame::_clickNext);
    Click("BtnSpeed", &BattleFrame::_clickSpeed);
    Visible("GuideHandCanvs", false);
    for (int n = 1; n <= 3; ++n) {
        // The three stars are drawn grey and half faded once, here; how many the player has earned
        // is shown through SetDamageStar.
        D_Control* empty = Get(FormatText("CanvasDamage.CanvasStar.ImageStar%d", {n}));
        empty->SetGray(true);
        empty->setOpacity(200);
    }
    NC::AddListener(HeroHpBegun, this, &BattleFrame::InitHeroHp);
    NC::AddListener(HeroHpChanged, this, &BattleFrame::ModifyHeroHp);
    NC::AddListener(ProtectorRageChanged, this, &BattleFrame::ModifyProtector);
    NC::AddListener(ProtectorSkillCast, this, &BattleFrame::PlayProtectorSkill);
}

void BattleFrame::_setText() {
    // _placeSpeed can move this button beside a panel, so the place it has in the layout is stored
    // first. _initReplay and battles without such a panel put it back there.
    if (m_readingSide.IsNew()) m_speedHome = Get("BtnSpeed")->getPosition();
    TextId("CanvasNext.LabelNext", 1507);
    TextId("CanvasRightTop.LabelDefeat", 1516);
    TextId("CanvasRightTop_Pass.LabelLose", 1516);
    TextId("CanvasRightTop_Pass.LabelWin", 127044);
    TextId("CanvasWorldBoss.TitleLabel", 36236);
}

// ---- the beginning

void BattleFrame::_initData() {
    ActionPlayer* playback = ActionPlayer::GetInstance();
    const E_Game_State now = state();
    playback->SetEnterEffNode(GetControl("#UIEffect"));
    // Assigning an empty Battle drops the selection, the unit and spell lists, the loot flags and
    // hasBegun together. It has to come before the lists are filled further down.
    m_battle = {};
    m_nextWait = 0;
    BattleHeroDead(0, true);
    SetDamageStar(0, 0);
    for (const char* path : {"CanvasDamage", "CanvasRightTop_Pass", "CanvasDamage_Pass", "CanvasMagicPlay",
                             "CanvasBuffs", "CanvasNext", "NextTime", "GuideHandCanvs", BigClock})
        Visible(path, false);
    Enable("CanvasNext");
    const bool isGuide = StepManager::m_pThis->IsGuide();
    _showEndButton(!isGuide);
    m_lootMoney.Stop();
    m_lootCrystal.Stop();
    m_speed = Stage::m_pThis->IsSpeedUpConfig() ? Stage::m_pThis->GetSpeedUp(true) : 1;
    const bool isForLoot = parts().hasLoot && !GetDungePlayer()->IsChallengeDungen();
    Visible({{"SelfMoneyCanvs", isForLoot}, {"SelfCrystalCanvs", isForLoot}});

    if (isReplay())
        _initReplay();
    else
        _initBattle(now);
    _initBossCanvas();
    Visible("CanvasWorldBoss", countsRevivals());
    _initMultiPve();
    // Only a live battle fought alone fills its lists here; one with a partner is set up by
    // _initMultiPve. The spell panel is hidden when _initMagic found no spell to offer.
    if (!isReplay() && !isShared()) {
        _initMagic();
        if (m_battle.magics.empty()) Visible("CanvasMagic", false);
        _initSoldier();
        StepManager::m_pThis->CheckGuideByFormShow(Guide_Battle);
    }
    // CreateHandAction builds a hand only while m_hand is null. Dropping the old one here lets the
    // next lesson start with a new node, without the tour that the last one was still running.
    if (m_hand) m_hand->removeFromParent();
    m_hand = nullptr;
    if (BattleMode::Of(now).hasLesson && !isGuide && !GetMainPlayer()->IsCanAtkDungens(2)) CreateHandAction();
    playback->PlayEnterHeroEffect();
}

// Without the button the clock takes its place.
void BattleFrame::_showEndButton(bool shown) {
    Visible(EndButton, shown);
    Get("CanvasCenter.CanvasTime")->setPositionY(shown ? 0 : Get(EndButton)->getPositionY());
}

void BattleFrame::_initReplay() {
    constexpr int Leave = 34128;
    TextId(std::string(EndButton) + ".Label", Leave);
    Visible({{"CanvasMagic", false}, {"CanvasSoldier", false}, {"CanvasRightTop", false}, {"CanvasProtector", false}});
    Visible("BtnSpeed");
    Get("BtnSpeed")->setPosition(m_speedHome);
    TextId(Phase, Preparing);
    // The replay starts in its preparation phase. When m_left reaches 0, Update calls
    // BattleReplayBegin, which sets this flag and loads the fight's time.
    m_replayFights = false;
    m_left = PrepareTime;
    _showSpeed();
    Update(0);
}

void BattleFrame::_initBattle(E_Game_State now) {
    TextId(std::string(EndButton) + ".Label", End);
    _placeSpeed(now);
    Get(ProtectorPanel)->setPositionY(Get("CanvasMagic")->getPositionY());
    Visible({{"CanvasMagic", true}, {"CanvasSoldier", true}});
    m_side = nullptr;
    // SetStatus ignores a status that is already set. Going back to None first makes sure that
    // Prepare runs _prepare even if the last battle was left in that same status.
    m_status = BattleStatus_None;
    SetStatus(BattleStatus_Prepare);
    m_side = GameLogic::m_pThis->GetBattlePlayer();
    // Such battles still pass through Prepare above, so they get the same setup, and then enter
    // Fight without waiting for the clock. m_side is already assigned by the time _begin runs.
    if (parts().beginsAtOnce) {
        Visible({{"CanvasMagic", false}, {"CanvasRightTop", false}, {"CanvasDamage", false}, {"CanvasNext", false}});
        SetStatus(BattleStatus_Fight);
        Update(0);
    }
    _showNext();
    for (E_UpdatePlayerType kind : {Update_MaxMoney, Update_MaxCrystal, Update_Money, Update_Crystal})
        UpdatePlayerInfoData(kind, false);
    _initRightTop();
}

// ---- course of the battle

void BattleFrame::SetStatus(int status) {
    // Runs the steps that belong to entering a status, once per change. While the screen is hidden
    // the new status is still stored, but the steps are skipped because they work on its controls.
    if (status == m_status) return;
    const int before = std::exchange(m_status, status);
    if (!IsShow()) return;
    // _placeSpeed sets the tag to 1 when this battle offers the button. Without that the speed is
    // left alone here; with it the button shows only during the fight.
    if (Get("BtnSpeed")->getTag() == 1) {
        Visible("BtnSpeed", status == BattleStatus_Fight);
        _showSpeed();
        Stage::m_pThis->SetSpeedUp(m_speed, false);
    }
    // Ending during preparation goes through Finishing straight to Ended, by a nested call. From a
    // fight _finish returns false, so the status stays Finishing until the result arrives. The
    // argument still holds Finishing after the nested call, so the checks below don't fire.
    if (status == BattleStatus_Finishing && _finish(before)) SetStatus(BattleStatus_Ended);
    if (status == BattleStatus_Fight && !isShared()) _begin();
    if (status == BattleStatus_Prepare) _prepare();
}

void BattleFrame::_prepare() {
    const bool offersOthers =
        g_BattleType == Battle_Search || g_BattleType == Battle_League || g_BattleType == Battle_TopRace;
    TextId(Phase, Preparing);
    Visible({{"CanvasNext", offersOthers}, {"CanvasDamage", false}});
    m_left = PrepareTime;
    Update(0);
    NormalMap* map = SceneManager::GetInstance()->GetMagicMap();
    // A caster left over from an earlier battle is taken off the map before its pointer is
    // dropped, as nothing here could find the node afterwards.
    if (m_caster && map) map->RemoveNode(m_caster);
    m_caster = nullptr;
}

void BattleFrame::_begin() {
    // Seconds and frame count are both set before Update(0) below. _countDown ends the fight when
    // neither has anything left, so an old clock at 0 could finish the battle in the moment it
    // begins.
    m_left = FightTime;
    Stage::m_pThis->SetBattleFrameCount(FightFrames);
    my<Player_Attack>()->Beginbattle();
    TextId(Phase, Fighting);
    Visible({{"CanvasNext", false}, {"NextTime", false}});
    m_battle.hasBegun = true;
    if (parts().countsDamage) {
        const bool isRated = parts().contest == Contest_Rating;
        Visible({{"CanvasDamage", !isRated && !GetDungePlayer()->IsChallengeDungen()}, {"CanvasDamage_Pass", isRated}});
        SceneBattleProcessor::Instance()->StartREC();
    }
    Update(0);
    if (auto* payment = PayAlertFrame::m_pThis.Shown()) payment->Close(false);
    _autoUseConsortiaBuff();
    GetPuzzlePlayer()->AutoUseSTMagic(m_caster);
}

// True: there was no fight, so no result will come.
bool BattleFrame::_finish(int before) {
    // Cleans up for either way of ending, then asks for a result only if a fight was running. The
    // earlier status comes as an argument because m_status already holds Finishing.
    _updateBossCanvas();
    Stage::m_pThis->ReSetBattleFrameCount();
    my<Player_Attack>()->FinishAttack(0);
    if (before != BattleStatus_Fight) return true;
    SceneBattleProcessor::Instance()->EndBattle();
    return false;
}

void BattleFrame::RequestFinishBattle() {
    if (IsShow()) SetStatus(BattleStatus_Finishing);
}

void BattleFrame::AwaitResult() {
    // Writes the field directly, since SetStatus would run _finish and ask for the result. A later
    // SetStatus(Finishing) then finds the status unchanged and returns.
    if (m_status == BattleStatus_Fight) m_status = BattleStatus_Finishing;
}

void BattleFrame::endBattle() {
    if (!IsShow()) return;
    GameAIManager::Instance()->endBattle();  // before the objects that fight in it are deleted
    if (m_side) m_side->ResetAll();
    // Set without SetStatus, so that _finish doesn't run and no result is asked for on the way to
    // the next battle.
    m_status = BattleStatus_Ended;
    Close(true);
}

void BattleFrame::BattleReplayBegin() {
    // The flag is swapped only when the first two checks pass, so a call while the screen is
    // hidden doesn't use up the start. Further calls during the replay return here and can't reset
    // its clock.
    if (!IsShow() || !isReplay() || std::exchange(m_replayFights, true)) return;
    m_left = FightTime;
    Stage::m_pThis->SetBattleFrameCount(FightFrames);
    TextId(Phase, Fighting);
    Update(0);
}

void BattleFrame::Close(bool) {
    if (!IsShow()) return;
    // IsFighting reads hasBegun, so from here on units that fall no longer count as lost in a
    // fight.
    m_battle.hasBegun = m_friendLeftPending = false;
    m_battle.selected = nullptr;
    Get("CanvasMultiPveSoldier.MagicIcon")->StopUIEffect();
    ActionPlayer::GetInstance()->ClearEnterEffect(true);
    Get("#UIEffect")->StopUIEffect();
    Stage::m_pThis->SetSpeedUp(1, false);
    Get("CanvasMagicPlay.ImageMagic")->StopUIEffect();
    Visible("CanvasMagicPlay", false);
    PlayerInfoFrame::Close(false);
    Stage::m_pThis->ReSetBattleFrameCount();
    SceneBattleProcessor::Instance()->isRerun = false;
}

// ---- the clock

void BattleFrame::Update(float seconds) {
    if (!IsShow()) return;
    // The clock runs in battle time: at speed 2, half a real second takes one second off m_left.
    // The wait for another opponent and m_battle.elapsed use the same step.
    const float step = seconds * float(m_speed);
    if (isReplay()) {
        m_left = std::max(m_left - step, 0.f);
        if (m_left == 0 && !m_replayFights) BattleReplayBegin();
        return Text(Clock, ClockText(m_left));
    }
    if (isShared()) return _updateMultiPve(step);
    if (countsRevivals())
        Text("CanvasWorldBoss.BossHead.Count", "X%d", SceneBattleProcessor::Instance()->GetRevivalBossNum());
    if (parts().contest == Contest_Rating) {
        m_nextWait = std::max(m_nextWait - step, 0.f);
        Visible("NextTime", m_nextWait > 0 && Get("CanvasNext")->isVisible());
        Text("NextTime", ClockText(m_nextWait));
        // The wait is clamped to exactly 0 above, so the equality test is reliable. The button
        // unlocks in the same tick in which the countdown label disappears.
        Enable("CanvasNext", m_nextWait == 0);
    }
    if (m_status >= BattleStatus_Finishing) return;
    _updateBossCanvas();
    _countDown(step);
    // Checked a second time because _countDown may just have ended the fight; loot and troop
    // reports must not run after that. If it has just begun the fight instead, m_left already
    // holds the full fight time and the tick goes on.
    if (m_status >= BattleStatus_Finishing) return;
    m_left = std::max(m_left, 0.f);
    ShowClock(*this, m_left);
    UpdateRob();
    m_battle.elapsed += step;
    CheckBattle(false);
}

void BattleFrame::_countDown(float step) {
    // The phase changes only when the seconds are used up and no battle frame is left. With m_left
    // 0.3 and step 0.5, a frame count of 20 gives -0.2, which Update shows as 0 while it waits; a
    // frame count of 0 moves on to the next phase.
    if (m_left > step || Stage::m_pThis->GetBattleFrameCount() >= 1) {
        m_left -= step;
        return;
    }
    HideBigClock(*this);
    SetStatus(m_status == BattleStatus_Prepare ? BattleStatus_Fight : BattleStatus_Finishing);
}

// ---- the speed

void BattleFrame::_placeSpeed(E_Game_State now) {
    D_Control* button = Get("BtnSpeed");
    const bool isOffered = !StepManager::m_pThis->IsGuide() && parts().hasSpeed;
    // The tag remembers the decision for the whole battle, because visibility can't: SetStatus
    // hides the button outside the fight and reads the tag to know whether to bring it back.
    button->setTag(isOffered);
    button->setVisible(isOffered);
    if (!isOffered) return;
    // The boss panel is tested last and so wins over the campaign's damage panel. For a panel at x
    // 600 that is 200 wide and a button 80 wide, x becomes 800 with IsArial and 520 without. With
    // no panel the stored home x is used.
    const D_Control *troops = Get("CanvasSoldier"), *panel = nullptr;  // the panel beside which it stands
    if (BattleMode::Of(now).isCampaign) panel = Get("CanvasDamage");
    if (parts().showsBosses) panel = Get("CanvasBosses");
    const float x =
        panel ? panel->getPositionX() + float(IsArial() ? panel->_width() : -button->_width()) : m_speedHome.x;
    button->setPosition(x, float(int(troops->getPositionY()) + troops->_height()));
    _showSpeed();
}

void BattleFrame::_showSpeed() { Text("BtnSpeed.Label", "%d", m_speed); }

// In the campaign, the level of the city centre allows a higher speed.
void BattleFrame::_clickSpeed() {
    // Clicks go round 1, 2, 4 and back to 1, as far as the level allows. In a campaign that also
    // earns its speed, with accelerate1 at 3 and accelerate2 at 5, level 2 stays at 1, level 4
    // alternates between 1 and 2, and level 5 reaches 4. Without a city centre the level counts as
    // 0.
    const T_DungenSettings& settings = StaticDB::GetDungenSettings();
    const Building* center = GetMainPlayer()->GetCityCenter();
    const int level = center ? center->level : 0, before = m_speed;
    const bool isLimited = parts().earnsSpeed;
    const bool hasFourfold = !BattleMode::Of(state()).isCampaign || level >= settings.accelerate2;
    if (before == 1)
        m_speed = isLimited && level < settings.accelerate1 ? 1 : 2;
    else
        m_speed = before == 2 && hasFourfold ? 4 : 1;
    _showSpeed();
    // A replay's speed is set in its player and not on the stage, and the messages about required
    // levels are skipped.
    if (isReplay()) return GameBattlePlayer::Instance()->SetGameVideoPlayerX(E_GameVideo_Player_X(m_speed));
    Stage::m_pThis->SetSpeedUp(m_speed, true);
    const auto needs = [](int text, int level) {
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(text), {level}));
    };
    if (isLimited && level < settings.accelerate1) return needs(38045, settings.accelerate1);
    if (isLimited && level < settings.accelerate2) {
        // The hint appears only on the click that would have led to 4, not on the one that goes
        // from 1 to 2.
        if (before == 2) needs(38046, settings.accelerate2);
        return;
    }
    if (m_speed >= 3) MsgInfoFrame::m_pThis->ShowMsgWithTextID(34838);
}

// ---- leaving

void BattleFrame::_clickEnd() {
    if (isReplay()) {
        // Read before Reset and kept, because both the way back and the report to open depend on
        // it.
        const bool isOfHolyFire = GameBattlePlayer::Instance()->IsOfHolyFire();
        isOfHolyFire ? GameStateMgr::m_pThis->PopGameState(state()) : GameStateMgr::GoHome();
        GameBattlePlayer::Instance()->Reset();
        return isOfHolyFire ? HolyFireReportFrame::m_pThis->Show(false) : EmailFrame::m_pThis->ShowFrame();
    }
    if (isShared()) {
        GetDungePlayer()->SetMultiPveServerEndTag(true);
        GetDungePlayer()->SetMultiPveLocalLogicEndTag(true);
        return MultiPve_RequestRoomBattleExit();
    }
    // Read before the status changes, so nothing that the change sets off can alter the answer.
    // Once a fight has begun, SetStatus asks for the result and the screen waits for it; a second
    // click finds the status unchanged and asks for nothing more.
    const bool hasBegun = m_battle.hasBegun;
    SetStatus(BattleStatus_Finishing);
    if (hasBegun) return;
    // No fight took place, so _finish asked for no result. Battles of this kind need one all the
    // same, and request it here instead of simply leaving.
    if (parts().isAlwaysJudged) return SceneBattleProcessor::Instance()->EndBattle();
    SetStatus(BattleStatus_Ended);
    GameBattlePlayer::Instance()->Reset();
    Leave();
}

// ---- another opponent

void BattleFrame::_showNext() {
    constexpr int MostRefreshes = 5;
    if (D_Control* alone = GetControl("CanvasNext.LabelAlone")) {  // stands in the middle, where nothing is paid
        alone->setVisible(parts().contest == Contest_Rating);
        Visible("CanvasNext.LabelNext", !alone->isVisible());
    }
    if (parts().contest == Contest_League) {
        const int left = Player_League::m_pThis->GetRefreshNum();
        // With no refreshes left the whole button goes away; otherwise it shows a count such as
        // 3/5 in place of a price.
        Visible("CanvasNext", left > 0);
        Visible({{"CanvasNext.ProduceImage", false}, {"CanvasNext.LabelNum", false}, {"CanvasNext.LabelNum_1", true}});
        Text("CanvasNext.LabelNum_1", "%d/%d", left, MostRefreshes);
    } else if (parts().contest == Contest_Plunder && g_BattleType == Battle_Search) {
        // Has to come first: RefreshPlunderCoin does nothing while the button is hidden, and the
        // price would stay unset.
        Visible("CanvasNext");
        RefreshPlunderCoin();
    } else if (parts().contest == Contest_Rating) {
        m_nextWait = Player_TopRace::m_pThis->GetBattlePassWait();
        Visible({{"CanvasNext", true}, {"CanvasNext.ProduceImage", false}, {"CanvasNext.LabelNum_1", false}});
        Text("CanvasNext.LabelNum", "");
    }
}

void BattleFrame::RefreshPlunderCoin() {
    if (!IsShow() || !Get("CanvasNext")->isVisible()) return;
    Visible({{"CanvasNext.ProduceImage", true}, {"CanvasNext.LabelNum", true}, {"CanvasNext.LabelNum_1", false}});
    Price("CanvasNext.LabelNum", PlunderNewFrame::GetSearchPrice(), GetMainPlayer()->GetMoney());
}

void BattleFrame::_clickNext() {
    Player* player = my<Player>();
    const E_Contest contest = parts().contest;
    if (contest == Contest_League) {
        endBattle();
        return player->AttackLeague(true);
    }
    if (contest == Contest_Rating) {
        endBattle();
        return Player_TopRace::m_pThis->DoRequestBattlePass(false, 1);
    }
    // Both checks come before endBattle, so a player who lacks troops or money keeps the opponent
    // he has. The league and rating branches above leave the battle without such checks.
    if (Refuse(!player->CheckBattle(), Phrase::NoTroops)) return;
    if (Refuse(player->GetMoney() < PlunderNewFrame::GetSearchPrice(), Phrase::TooLittleMoney)) return;
    endBattle();
    player->AttackPlayer(-1, Entrance_None, false);
}

// ---- the hand that shows a beginner where troops can land

void BattleFrame::CreateHandAction() {
    constexpr int Hand = 20103, TouchHere = 45500, Places = 5;
    Visible(EndButton, false);
    Visible("GuideHandCanvs");
    if (!m_hand) {
        m_hand = NodeManager::GetInstance()->GetNode(Hand, 1);
        m_hand->Play(0);
        m_hand->PlayWithoutMap();
        Get<D_Canvas>("GuideHandCanvs")->addChild(m_hand);
        TextId("GuideHandCanvs.ContentCanvs.TxtLabel", TouchHere);
        GuideFrame::FitFrame(*Get<D_Canvas>("GuideHandCanvs.ContentCanvs"));
    }
    // One round waits half a second before each of the five places and jumps there, since the
    // moves take no time, then rests one second on the last. That is 5 x 0.5 + 1 = 3.5 seconds,
    // repeated until the hand is removed.
    std::vector<IntervalAction*> tour;
    for (int place = 1; place <= Places; ++place) {
        tour.push_back(act::delay(0.5f));
        tour.push_back(act::moveTo(0, Get(FormatText("GuideHandCanvs.guide%d", {place}))->getPosition()));
    }
    tour.push_back(act::delay(1));
    m_hand->runAction(act::forever(act::sequence(tour)));
}
