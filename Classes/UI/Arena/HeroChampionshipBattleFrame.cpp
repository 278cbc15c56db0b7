/*
 * Runs the screen of a watched championship battle as a chain of stages: the heroes enter, a short
 * preparation, the battle, a wait for the result and the end. ChangeStatus sets the time of a
 * stage and starts its work, Update counts that time down and moves on to the next stage, and
 * FinishAttack and _stopWatching leave the battle early. The fight itself runs in
 * SceneBattleInterface, while the match and the report are read from BattleWatchPlayer. The report
 * may come before or after the last stage begins, so both ChangeStatus and RespReport can lead to
 * _showBattleEnd.
 */
#include "Classes/UI/Arena/HeroChampionshipBattleFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Championship.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "engine/Action.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Control.h"

constexpr const char *Clock = "CanvasTime", *Stars = "CanvasReport.CanvasPlay";

static BattleWatchPlayer* watched() { return GetBattleWatchPlayer(); }

void HeroChampionshipBattleFrame::_initUI() {
    Click("BtnOutWatch", &HeroChampionshipBattleFrame::_stopWatching);
    Click("CanvasReport.BtnExit", &HeroChampionshipBattleFrame::_exit);
    Click("CanvasReport.BtnReportDetail.ImageReportDetail", &HeroChampionshipBattleFrame::_showDetails);
}

void HeroChampionshipBattleFrame::_setText() {
    TextId("BtnOutWatch.Label", 101020);
    TextId("CanvasReport.BtnExit.Label", 67);
    TextId("CanvasReport.LabelErrorTip", 117048);
}

void HeroChampionshipBattleFrame::_initData() {
    Listen(ProtectorRageChanged, [this](i32 energy) { BattleScreen::ShowProtectorEnergy(*this, energy); });
    Listen(ProtectorSkillCast, [this] { BattleScreen::PlayProtectorSkill(*this); });
    ActionPlayer::GetInstance()->SetEnterEffNode(GetControl("#UIEffect"));
    Visible("CanvasReport", false);
    // ChangeStatus ignores a status that is already set. Going back to None first makes sure that
    // the entry of the heroes starts, whatever status the last battle left behind.
    m_status = ChampionshipBattle_None;
    ChangeStatus(ChampionshipBattle_WaitHero);
}

void HeroChampionshipBattleFrame::Close(bool) {
    if (!IsShow()) return;
    // Stops the delayed call of _sendHero, which would otherwise go on sending heroes and changing
    // the status after the frame has closed.
    Get(Clock)->stopAllActions();
    ActionPlayer::GetInstance()->ClearEnterEffect(true);
    _stopUIEffect(Stars);
    // _pushBuff creates a node only while this is null, so the next battle gets a fresh one on its
    // own map.
    m_caster = nullptr;
    Player_BattleStatic::m_pThis->Clear();
    BaseFrame::Close(false);
}

// ---- course of the battle

void HeroChampionshipBattleFrame::ChangeStatus(E_HeroChampionshipBattleStatus status) {
    // Indexed by the status, so the order must match the enum from WaitHero to End; None is -1 and
    // must not be passed in. The time of WaitHero is not counted down, because Update skips that
    // status and _sendHero ends it.
    constexpr float Seconds[] = {15.5f, 3.5f, 180.5f, 1.5f, 0};
    // A repeated call must not restart the clock or the work of a stage.
    if (status == m_status) return;
    m_status = status;
    m_left = Seconds[status];
    const bool isTimed = status == ChampionshipBattle_Prepare || status == ChampionshipBattle_Battle;
    BattleScreen::HideBigClock(*this, Clock);
    Visible("CanvasTime.LabelTime", isTimed);
    // Leaving is possible once the fight has begun and until the result is shown, not while the
    // heroes enter or prepare.
    Enable("BtnOutWatch", status == ChampionshipBattle_Battle || status == ChampionshipBattle_WaitReward);
    if (isTimed) BattleScreen::ShowClock(*this, m_left, Clock, BattleScreen::FullSeconds);
    if (status == ChampionshipBattle_WaitHero) {
        m_entering = Camp_Defender;
        _showSides();
        _sendHero();
    }
    if (status == ChampionshipBattle_Battle) _beginBattle();
    if (status == ChampionshipBattle_End) _showBattleEnd();
    // Called for each new status, since it also hides the protector again when the battle is over.
    _showProtector();
}

void HeroChampionshipBattleFrame::Update(float seconds) {
    // The entry of the heroes ends by itself and End has no successor, so neither is timed. This
    // also keeps the step to the next status below from running past the end of the enum.
    if (m_status < ChampionshipBattle_Prepare || m_status == ChampionshipBattle_End) return;
    m_left = std::max(m_left - seconds, 0.f);
    if (m_left > 0) {
        if (m_status != ChampionshipBattle_WaitReward)
            BattleScreen::ShowClock(*this, m_left, Clock, BattleScreen::FullSeconds);
        return;
    }
    // Time ran out before FinishAttack came, so the fight must be stopped here. With 0.02 seconds
    // left and a step of 0.03, m_left becomes 0, the battle ends and status 2 becomes 3,
    // WaitReward, with 1.5 seconds.
    if (m_status == ChampionshipBattle_Battle) SceneBattleInterface::Instance()->EndBattle();
    ChangeStatus(E_HeroChampionshipBattleStatus(m_status + 1));
}

void HeroChampionshipBattleFrame::FinishAttack() {
    // A late call, after the time ran out or the player stopped watching, must not bring the frame
    // back from End to WaitReward.
    if (IsShow() && m_status == ChampionshipBattle_Battle) ChangeStatus(ChampionshipBattle_WaitReward);
}

// The defenders come first, the attackers a moment later.
void HeroChampionshipBattleFrame::_sendHero() {
    constexpr float Pause = 0.12f;
    // Each call lets one camp in and then schedules the next call, so Prepare begins one pause
    // after the attackers have entered.
    if (m_entering > Camp_Attacker) return ChangeStatus(ChampionshipBattle_Prepare);
    watched()->DoChampionshipHeroEnter(m_entering++);
    // The action runs on the clock control, so stopAllActions on that control is what breaks the
    // chain.
    Get(Clock)->runAction(
        engine::act::sequence({engine::act::delay(Pause), engine::act::call([this] { _sendHero(); })}));
}

void HeroChampionshipBattleFrame::_beginBattle() {
    constexpr int Buff = 52;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->SetDefenderBattlePower(0, 0);
    battles->Start(GameLogic::m_pThis->GetState());
    _pushBuff(Buff, Camp_Attacker);
}

void HeroChampionshipBattleFrame::_pushBuff(int magic, u8 camp) {
    const T_MagicInfo* info = StaticDB::GetMagicInfo(u16(magic));
    NormalMap* map = SceneManager::GetInstance()->GetMagicMap();
    // Without the magic's data, a first level or a map there is nothing to cast, and the battle
    // goes on without the buff.
    if (!info || info->levels.empty() || !map) return;
    // The node that casts is made once for each showing of the frame and kept in m_caster; a later
    // cast would use it again.
    if (!m_caster) {
        m_caster = engine::Ptr<INode>::take(new INode);
        GameObject* object = GameObjectManager::m_pThis->CreateObject(Object_Magic, u16(magic));
        GameLogic::m_pThis->PushNodeObjectCache(object);
        map->AddNode(m_caster, object, NormalMap::Layer_Ground, 0, 0);
    }
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    battle->PlayerOperationInit();
    const Kq_Point_ at{i16(m_caster->getPositionX()), i16(m_caster->getPositionY())};
    battle->magic.CastMagicFromPlayer(m_caster, u16(info->levels[0].SkillID), &at, camp, 0);
}

// ---- both sides

void HeroChampionshipBattleFrame::_showSides() {
    // The panels go by the left and right of the match, not by who attacks; IsLeftAttack answers
    // that question in _showProtector.
    const T_ChampionshipBattleMatching& match = watched()->GetMatch();
    for (const auto& [panel, side] : {std::pair("AttUserCanvs", &match.left), {"DefUserCanvs", &match.right}}) {
        auto* canvas = Get<D_Canvas>(panel);
        canvas->Text("NameLabel", side->Name());
        const ChampionshipSegment* segment = StaticDB::GetChampionshipSegmentItem(u32(side->segment));
        if (segment) canvas->TextId("LvlLabel", segment->SegmentText);
    }
}

void HeroChampionshipBattleFrame::_showProtector() {
    // Hidden first, so that the early return below leaves no protector of an earlier status on the
    // screen.
    Visible("CanvasProtector", false);
    if (m_status != ChampionshipBattle_Battle || StaticDB::GetCampChampionship() < 1) return;
    // The heroes of the left side are meant: the attackers if the left side attacks, otherwise the
    // defenders.
    BattleScreen::ShowProtector(
        *this, watched()->IsLeftAttack() ? watched()->GetAttackHeroes() : watched()->GetDefendHeroes());
    Visible("CanvasProtector");  // empty if they have no protector
}

// ---- the result

void HeroChampionshipBattleFrame::RespReport() {
    // Before End nothing is drawn; _showBattleEnd will read the report when that status begins. At
    // End this replaces the error tip that stood there for want of a report.
    if (m_status == ChampionshipBattle_End) _showBattleEnd();
}

void HeroChampionshipBattleFrame::_showBattleEnd() {
    // Null as long as there is no report. Then the canvas shows the error tip with neither the win
    // nor the fail panel.
    const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT* report = watched()->GetReport();
    const bool isWon = report && report->result >= 0;
    Visible({{"CanvasReport", true},
             {"CanvasReport.LabelErrorTip", !report},
             {"CanvasReport.CanvasWin", false},
             {"CanvasReport.CanvasFail", false}});
    // This method can run twice for one battle, first without and then with a report, so stars
    // from an earlier run must go.
    _stopUIEffect(Stars);
    if (!report) return;
    const ChampionshipSegment* now = StaticDB::GetChampionshipSegmentItem(u32(report->segment));
    const ChampionshipSegment* before = StaticDB::GetChampionshipSegmentItem(u32(report->segmentBefore));
    // The effect needs the star counts of both segments, so if either is unknown, no panel opens.
    if (!now || !before) return;
    auto* panel = Get<D_Canvas>(isWon ? "CanvasReport.CanvasWin" : "CanvasReport.CanvasFail");
    panel->setVisible(true);
    panel->TextId("LabelLvl", now->SegmentText);
    panel->Text("LabelNum", "%d", int(report->reward));
    _showResultEffect(report->result, now->StarNum, before->StarNum);
    Refuse(!report->reward, Phrase::NoPoints);
}

// Some numbers have no picture of their own, so they are made of two digits. The table tells which two elements of
// which node show which number.
void HeroChampionshipBattleFrame::_playStars(int effect, int action,
                                             std::initializer_list<std::array<int, 4>> numbers) {
    // A digit d has texture d + 10, and NoDigit fills the second element when it is not needed.
    // The number 37 gives textures 13 and 17; the number 5 gives 15 in the first element and 1000
    // in the second.
    constexpr int FirstDigit = 10, NoDigit = 1000;
    UIEffectPlayer* player = UIEffectPlayer::GetInstance();
    // m_effects gives each effect of one result its own number, counting up from 0.
    const int handle = Get(Stars)->PlayUIEffect(effect, m_effects++, nullptr, {}, action);
    for (const auto& [tens, units, node, number] : numbers) {
        const int first = number > 9 ? number / 10 : number;
        player->ChangeTexture(handle, tens, node, first + FirstDigit);
        player->ChangeTexture(handle, units, node, number > 9 ? number % 10 + FirstDigit : NoDigit);
    }
}

void HeroChampionshipBattleFrame::_showResultEffect(int result, int stars, int starsBefore) {
    enum { Win = 134, WinStars = 135, Loss = 136, LossStars = 137, NoStar = 327 };
    constexpr int Most = 99, Drawn = 3, Counted = 10, Kept = 100;
    const bool isSame = stars == starsBefore, isWon = result > 0;
    // After a loss that cost a star the effect starts from the count before it, so a fall to 4
    // stars gives 5. A win or an unchanged count starts from the present number.
    const int shown = isWon || isSame ? stars : stars + 1;
    // Two digits are the most that can be shown, so 100 stars play nothing. The second test stops
    // a loss whose earlier count would be 0.
    if (shown > Most || (!isWon && !isSame && !shown)) return;
    m_effects = 0;
    _playStars(isWon ? Win : Loss, 0);
    if (isWon) {
        if (!stars) _playStars(NoStar, 1);
        // Small counts have an action of their own, numbered by the stars: rising from 4 to 5
        // plays action 5. This holds below 10 when the count changed, but only up to 3 when it
        // stayed the same.
        if (stars < (isSame ? Drawn + 1 : Counted)) {
            if (stars || isSame) _playStars(WinStars, stars);
        } else {
            // Larger counts share action 10 and get their digits by texture. Rising from 11 to 12
            // puts 11 into node 2308 and 12 into node 2309; an unchanged 12 stands in both.
            _playStars(WinStars, Counted, {{11, 17, 2308, isSame ? stars : stars - 1}, {12, 18, 2309, stars}});
        }
    } else if (isSame) {
        // A loss that keeps the stars has actions from 100 on: 2 stars play 102. Above 3 they
        // share action 104, so 7 stars play that with the digit 7 in node 2317.
        if (stars <= Drawn)
            _playStars(LossStars, Kept + stars);
        else
            _playStars(LossStars, Kept + Drawn + 1, {{10, 14, 2317, stars}});
    } else if (shown < Counted) {
        // A fall from 5 to 4 stars plays action 5, as these actions are numbered by the count
        // before the loss.
        _playStars(LossStars, shown);
    } else {
        // A fall from 10 to 9 stars already comes here, because shown is 10: node 2315 gets 10 and
        // node 2316 gets 9.
        _playStars(LossStars, Counted, {{10, 14, 2315, shown}, {11, 15, 2316, stars}});
    }
}

// ---- buttons

void HeroChampionshipBattleFrame::_stopWatching() {
    Get(Clock)->stopAllActions();
    SceneBattleInterface::Instance()->EndBattle();
    // Skips WaitReward, so the report may still be on its way; RespReport then fills in the
    // result.
    ChangeStatus(ChampionshipBattle_End);
}

void HeroChampionshipBattleFrame::_exit() {
    Close(false);
    GameLogic::m_pThis->SetGameState(State_HomeCity);
    HeroChampionshipFrame::m_pThis->Show(true);
}

void HeroChampionshipBattleFrame::_showDetails() {
    const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT* report = watched()->GetReport();
    const T_ChampionshipBattleMatching& match = watched()->GetMatch();
    // A null report counts as not won, and the test for it must stay in front of the read of
    // result.
    BattleReportDetailFrame::m_pThis->Show({report && report->result >= 0, GetMainPlayer()->GetName(),
                                            my<Player_Profile>()->GetHeadInfo(), match.right.Name(), match.right.head},
                                           false, false);
}
