// The player's actions on a layer of the infinity realm, and their animations.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmBattleReportFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmCrystalFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMiniGameFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmShopFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmTeamInfoFrame.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "engine/Action.h"
#include "localdata/UserSettings.h"

using namespace engine;

// Both shortcuts read the player's realm data afresh at each call, so nothing here works on a
// stored copy of the season.
static Player_InfinityRealm* realm() { return Player_InfinityRealm::m_pThis; }
static const MSG_RESP_IR_SEASON_INFO& season() { return realm()->GetSeason(); }

void InfinityRealmExploreFrame::_initUI() {
    // The button does nothing while a search or a fight plays. Once the search is late,
    // IsExploring() turns false and the screen can be closed, so a missing answer can't lock the
    // player in.
    Click("#TopLeft.BtnClose", [this] {
        if (!IsExploring()) Close(false);
    });
    Click("#CanvasCenter.CanvasExplore.BtnExplore", &InfinityRealmExploreFrame::_explore);
    Click("#CanvasCenter.CanvasSurvey.BtnSurvey", &InfinityRealmExploreFrame::_survey);
    Click("#CanvasCenter.CanvasAtk.BtnAtk", [this] { _fight(false); });
    Click("#CanvasCenter.CanvasAtk.BtnKill", [this] { _fight(true); });
    Click("#CanvasCenter.CanvasAtk.BtnRun", &InfinityRealmExploreFrame::_run);
    Click("#CanvasBottom.BtnFormation", [] { InfinityRealmTeamInfoFrame::m_pThis->Show(); });
    Click("#CanvasBottom.BtnReport", [] { InfinityRealmBattleReportFrame::m_pThis->Show(true); });
    Click("#CanvasBottom.BtnCrystal", [] { InfinityRealmCrystalFrame::m_pThis->Show(true); });
    Click("#TopRight.BtnHelp", LongHelp(195002, Phrase::Rules));
    Click("#TopRight.CanvasPhysical.CanvasAdd", [] { AddRealmStamina(true); });
    Click("#BtnShop", [] { InfinityRealmShopFrame::m_pThis->Show(true); });
    Click("#CanvasEntrace.CanvasPvp.CanvasInfo.BtnLook", [] { HeroTeamFrame::m_pThis->ShowTeam(TabIRTeammate); });
    // The tick is kept in the local settings. With it set, _search() leaves out the shaking and
    // the compass, and the find appears as soon as OperationResult() comes.
    _bindCheckBoxClick(
        "#CheckCanvas.CheckBtn",
        [](D_Control*, bool on) {
            m_bInfinitySkipCheck = on;
            SaveLocalFile();
        },
        m_bInfinitySkipCheck);
}

// ---- the server's answers

void InfinityRealmExploreFrame::_send(const MSG_REQUEST_IR_OPERATE& request) {
    // From here _isBusy() holds until an answer clears the flag. The callers test _isBusy() before
    // they send, so one request at a time is under way.
    m_isWaiting = true;
    RequestInfinityRealmOperate(request);
}

// Ends the waiting but not a running search animation: m_isPlaying stays set until
// _checkEventInfo() next looks and sees that the answer is there.
void InfinityRealmExploreFrame::OperationResult(int event) {
    m_isWaiting = false;
    m_event = event;
    _refreshEventInfo();
}

// Takes the same way as a normal answer, with the event that the season data holds. Without it
// m_isWaiting would stay set and _isBusy() would block each further action.
void InfinityRealmExploreFrame::BeginAnew() { OperationResult(season().event); }

// ---- searching

void InfinityRealmExploreFrame::_explore() {
    enum { TooTired = 195143, NotFull = 195131 };
    constexpr int Full = 4;
    if (Player_InfinityRealm::IsLockdown() || _isBusy()) return;
    if (Refuse(i64(season().stamina) < RealmSearchCost(), TooTired)) return;
    // A team that has set out, or has all four members, searches at once. With three members and
    // no start yet, the player must first confirm.
    if (season().team.hasSetOut || realm()->GetMembers() == Full) return _search();
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, NotFull, [this] { _search(); });
}

void InfinityRealmExploreFrame::_search() {
    // The tests are repeated because the question may be confirmed much later, when the screen is
    // closed or another request is under way.
    if (!IsShow() || _isBusy()) return;
    _send({.operation = Realm_Explore});
    Visible("#CheckCanvas", false);
    if (!m_bInfinitySkipCheck) _switchExploring();
}

// The ground shakes and comes nearer, while the compass turns.
void InfinityRealmExploreFrame::_switchExploring() {
    // Three strides of 0.2 + 0.333 s last about 1.6 s, as do the three scalings of 0.5333 s and
    // the compass in _swing(). Change one and the others must follow, or the parts end apart.
    constexpr float Stride = 0.5333f, Step = 17;
    m_isPlaying = true;
    D_Control* scene = Get("#SenceImage");
    scene->stopAllActions();
    // Centres the picture vertically: a canvas 1000 high and a picture 1200 high give -100.
    // Position and scale are reset because the steps below are relative, and a search would
    // otherwise start from where the last one left the picture.
    scene->setPositionY(float(scene->GetCanvas()->_height() - scene->_height()) / 2);
    scene->setScale(1);
    IntervalAction* stride = act::sequence({act::moveBy(0.2f, {0, -Step}), act::moveBy(0.333f, {0, Step})});
    // Only this sequence leads on to _checkEventInfo(), which ends the animation. If it were
    // dropped, m_isPlaying would stay set.
    scene->runAction(act::sequence({act::repeat(stride, 3), act::call([this] { _checkEventInfo(); })}));
    scene->runAction(
        act::sequence({act::scaleBy(Stride, 1.03f), act::scaleBy(Stride, 1.06f), act::scaleBy(Stride, 1.09f)}));
    _swing();
}

void InfinityRealmExploreFrame::_swing() {
    // The swings die down from 75 degrees to 10 and end at 0. Sixteen turns of 0.1 s make 1.6 s,
    // the length that _checkEventInfo() waits before it looks again.
    constexpr float Degrees[] = {-75, 0, 65, 0, -50, 0, 40, 0, -30, 0, 20, 0, -15, 0, 10, 0};
    D_Control* pointer = Get("#CanvasCenter.CanvasExplore.BtnExplore.ImagePointer");
    std::vector<IntervalAction*> swings;
    for (float degrees : Degrees) swings.push_back(act::rotateTo(0.1f, degrees));
    pointer->stopAllActions();
    pointer->setRotation(0);
    pointer->runAction(act::sequence(swings));
}

// Runs when the strides are over, then again every 1.6 s until the answer has come. The find is
// thus shown at the end of a full swing, even if the answer came in the middle of one.
void InfinityRealmExploreFrame::_checkEventInfo() {
    constexpr float AsLongAsItSwings = 1.6f;
    m_isLate = m_isWaiting;  // then the player may leave
    if (m_isWaiting) {
        _swing();
        Get("#SenceImage")->runAction(act::sequence({act::delay(AsLongAsItSwings), act::call([this] {
                                                         _checkEventInfo();
                                                     })}));
        return;
    }
    m_isPlaying = false;
    _refreshEventInfo();
}

// ---- dealing with the find

void InfinityRealmExploreFrame::_survey() {
    enum { StatueSpeaks = 751, OtherGoods = 34722, No = 2 };
    const T_InfinityEvent* event = _event();
    if (Player_InfinityRealm::IsLockdown() || !event || _isBusy()) return;
    // Tests again at the moment of sending, since the statue's delay or an open question lies
    // between the click and this call.
    const auto ask = [this](u8 amount) {
        if (IsShow() && !_isBusy()) _send({.operation = Realm_Survey, .amount = amount});
    };
    // The cards have a screen of their own, so no request goes out from here.
    if (event->LittleType == RealmEvent_Cards) return InfinityRealmMiniGameFrame::m_pThis->Show(true);
    if (event->LittleType == RealmEvent_Statue) {
        D_Control* statue = Get("#CanvasEntrace.ImgStatue");
        // A second click within the half second drops the pending request along with the old
        // actions and starts the delay anew, so the statue is asked once.
        statue->stopAllActions();
        _playUIEffect(StatueSpeaks, statue);
        statue->runAction(act::sequence({act::delay(0.5f), act::call([=] { ask(0); })}));
        return;
    }
    // Finds other than a shop are surveyed with amount 0, and a shop with amount 1 if no shop time
    // is running. If shopSeconds is still above zero, the player is asked first, and his button
    // decides between 1 and 0.
    if (event->LittleType != RealmEvent_Shop || !season().shopSeconds) return ask(event->LittleType == RealmEvent_Shop);
    AlertSimpleFrame* question = AlertSimpleFrame::m_pThis;
    question->Show(Phrase::Notice, OtherGoods, [=](bool confirmed, int button) {
        if (confirmed) ask(button == 1);
    });
    question->SetButtonIconVisible(true);
    question->SetButtonIconImage(3);
    question->SetButtonIconText(No);
}

void InfinityRealmExploreFrame::_fight(bool kills) {
    const T_InfinityEvent* event = _event();
    if (Player_InfinityRealm::IsLockdown() || !event || _isBusy()) return;
    // A kill costs SkillNum items, and holding exactly that many is enough. With SkillNum 3, a
    // player who holds 2 gets the gift screen and no request is sent; with 3 the attack goes out
    // with amount 1.
    if (kills && GetResNum(RealmReward_Kill, 0) < event->SkillNum)
        return MiniGameCommonGiftFrame::m_pThis->Show(Activity_InfinityRealm);
    _send({.operation = Realm_Attack, .amount = kills});
}

void InfinityRealmExploreFrame::AskForHelp(i64 user) {
    // The same operation as an own attack; the user in the request makes it a call for help.
    if (!_isBusy()) _send({.operation = Realm_Attack, .user = user});
}

void InfinityRealmExploreFrame::_run() {
    if (!Player_InfinityRealm::IsLockdown() && m_event && !_isBusy()) _send({.operation = Realm_Run});
}

// ---- animations of a fight

void InfinityRealmExploreFrame::MonsterFightAnimation(int event, float strength, bool isKilled) {
    enum { Hit = 748, Killed = 749, Falls = 760 };
    // Must be read before m_event changes: the animation belongs to the monster just fought, while
    // event is already the next one.
    const T_InfinityEvent* fought = _event();
    m_event = event;
    m_isWaiting = false;
    // With nothing to animate, the state is still brought up to date and the rewards are shown at
    // once.
    if (!fought || !IsShow()) return _endFight(true);
    // The strength, not isKilled, chooses between surviving and falling below, so a kill has to
    // count as zero whatever strength was sent.
    if (isKilled) strength = 0;
    m_isPlaying = true;
    auto& entrance = *Get<D_Canvas>("#CanvasEntrace");
    if (fought->LittleType == RealmEvent_Player) {
        D_Control* opponent = entrance.Get("CanvasPvp");
        _playUIEffect(Hit, opponent);
        opponent->stopAllActions();
        if (strength > 0)
            return void(opponent->runAction(act::sequence({act::delay(1), act::call([this] { _endFight(false); })})));
        // The opponent falls after 1 s, and the rewards follow 1.5 s later, which leaves time for
        // the fade of 1 s in _killPvp().
        opponent->runAction(act::sequence({act::delay(1), act::call([=, this] { _killPvp(opponent); }),
                                           act::delay(1.5f), act::call([this] { _endFight(true); })}));
        return;
    }
    _showStrength(strength);
    D_Control* picture = entrance.Get(_pictureOf(*fought));
    _playUIEffect(isKilled ? Killed : Hit, picture);
    picture->stopAllActions();
    if (strength > 0)
        return void(picture->runAction(act::sequence({act::delay(1), act::call([this] { _endFight(false); })})));
    // The fall starts at 0.7 s, the fading at 1.5 s, and at 2.3 s _endFight() shows the rewards.
    // Until then m_isPlaying holds back other actions.
    picture->runAction(act::sequence({act::delay(0.7f), act::call([=, this] { _playUIEffect(Falls, picture); }),
                                      act::delay(0.8f), act::fadeOut(0.8f), act::call([this] { _endFight(true); })}));
}

void InfinityRealmExploreFrame::_killPvp(D_Control* opponent) {
    constexpr int FlagFalls = 758;
    auto* canvas = dynamic_cast<D_Canvas*>(opponent);
    if (!canvas) return;
    D_Control *flag = canvas->Get("ImgFalg"), *about = canvas->Get("CanvasInfo");
    _stopUIEffect(flag);
    _playUIEffect(FlagFalls, flag);
    flag->setOpacity(0);
    canvas->Text("CanvasInfo.LabelName", "");
    // The canvas only groups its labels and pictures, so its opacity must pass down to them for
    // the fade to show.
    about->SetRecursiveCascadeOpacityEnabled(true);
    about->runAction(act::fadeOut(1));
}

// Each way through MonsterFightAnimation() ends here, at once or after the animation; otherwise
// the player would stay busy. The flags are cleared before the refresh, so that it sees the fight
// as over. A monster that survived brings no rewards.
void InfinityRealmExploreFrame::_endFight(bool showsRewards) {
    m_isWaiting = m_isPlaying = false;
    _refreshEventInfo();
    if (showsRewards) realm()->ShowRewardInfo();
}
