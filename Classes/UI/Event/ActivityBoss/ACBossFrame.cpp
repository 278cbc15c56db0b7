/*
 * Runs the screen of a boss event: a battle plays for show while the player attacks with free
 * tries or potions. Show keeps a pointer to the server's info, an attack sends a request, and the
 * answer writes the new counts into that same info before rewards, history and effects follow. A
 * listener called each frame moves the status from preparation to battle, ends it when the event's
 * time is up, and repeats the request for the prize pool while that is open. The pool's answer has
 * its own path and sets the running number and the winners.
 */
#include "Classes/UI/Event/ActivityBoss/ACBossFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Bag/ItemUsePopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityBoss/ActivityExBossSubFrame.h"
#include "Classes/UI/Event/ActivityBoss/FloatLandInfoPopFrame.h"
#include "Classes/UI/Event/ActivityBoss/FloatLandInfoPopFrameTwo.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "engine/Action.h"
#include "map/INode.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

constexpr int Shown = 4, Winners = 3;
constexpr const char *AttackButton = "CanvasUse", *Pool = "CanvasReward", *Jackpot = "GetBoxCanvas",
                     *PoolNumber = "BoxBottom.DiamNum", *Item = "CanvasHistory.Item%d";
constexpr int NoPotions = 1943;

// Without info, or with zero seconds in it, nothing opens. The pointer is kept, not a copy, so the
// message must live as long as the screen uses it.
void ACBossFrame::Show(MSG_RESP_AC_TAG_BOSS_INFO* info) {
    if (!info || !info->seconds) return;
    m_info = info;
    Show();
}

void ACBossFrame::ShowFrame() {
    if (m_info) BaseFrame::ShowFrame();  // also when the event is over: the screen has the ways out
}

void ACBossFrame::_initUI() {
    constexpr int AboutGrandPrize = 1944;
    Click("CloseBtn", [this] {
        _backToMainScene();
        FrameManager::m_pThis->PopToMain();
    });
    Click("BackBtn", &ACBossFrame::_backToMainScene);
    Click(AttackButton, &ACBossFrame::_attack);
    Click(Pool, &ACBossFrame::_previewRewards);
    // The layout's own height, read before anything moves the pool: Server_RespAcBossPrizeInfo
    // lowers it while the pool is closed and needs this value to put it back.
    m_poolHeight = Get(Pool)->getPositionY();
    Click("CanvasTotle.ImgAdd", &ACBossFrame::_addPotions);
    Click("CanvasRight", [] { ShowMsg(AboutGrandPrize); });
    Click("GetBoxCanvas.GetBtn", [this] { Visible(Jackpot, false); });
    m_counter = autorelease(new RunningNumber);
    m_boxHeight = Get("CanvasReward.box")->getPositionY();
    HideLeftovers({"#CanvasModel"});
}

void ACBossFrame::_setText() {
    TextId("CanvasUse.Title", 1941);
    TextId("CanvasUse.Free", Phrase::Free);
    TextId("CanvasHistory.title", 1945);
    TextId("GetBoxCanvas.GetBtn.Label", 1);
}

void ACBossFrame::_initData() {
    m_history.clear();
    // -1 means that no number was shown yet, so the first answer appears at once instead of
    // counting up from an old one.
    m_shownPool = -1;
    m_plainSpell.Clear();
    m_greatSpell.Clear();
    Visible(Jackpot, false);
    Listen(FramePassed, &ACBossFrame::_update);
    // _changeStatus ignores a status that is already set. Starting from the end makes the step to
    // preparation count, even if the screen was last left in preparation.
    m_status = Status_BattleEnd;
    _changeStatus(Status_Prepare);
    _updateHistory();
    Reflash();
    _boxAction();
    // _update repeats the question only while the pool is known to be open, so the first one has
    // to come from here.
    _askForPool();
}

void ACBossFrame::Close(bool) {
    if (IsShow()) {
        _stopUIEffect(Jackpot);
        _stopUIEffect(AttackButton);
        // The delayed steps of _fly run on FormCanvas and use this screen, so they must not go on
        // after it has closed.
        for (const char* path : {"CanvasReward.box", "FormCanvas"}) Get(path)->stopAllActions();
        m_counter->Stop();
    }
    BaseFrame::Close(false);
}

void ACBossFrame::Reflash() {
    if (!IsShow()) return;
    _reflashNum();
    _showTime();
}

// ---- the battle, which is only a show

u32 ACBossFrame::_timeLeft() const {
    // A state other than 0 counts as over, whatever time the activity still has.
    return m_info && !m_info->state ? ActivityExNewFrame::m_pThis->GetAcTime(m_info->activity) : 0;
}

void ACBossFrame::_showTime() {
    const u32 left = _timeLeft();
    Visible("FormCanvas.CanvasTop.Time", left);
    if (left) return Text("FormCanvas.CanvasTop.Time", FormatTimeLeft(left));
    // Reached again each frame once the time is up; _changeStatus lets only the first call
    // through.
    _changeStatus(Status_BattleEnd);
}

void ACBossFrame::_update(float seconds) {
    if (!IsShow()) return;
    // Stops at exactly 0, which the test for the end of the preparation relies on.
    m_time = std::max(m_time - seconds, 0.f);
    m_plainSpell.TimeOver(seconds);
    m_greatSpell.TimeOver(seconds);
    _showTime();
    // Comes after _showTime: if the event has just ended, the status is no longer preparation and
    // no battle starts.
    if (m_status == Status_Prepare && !m_time) _changeStatus(Status_Battle);
    // The countdown runs only while the pool is open, and _askForPool winds it up again.
    if (m_isPoolOpen && (m_untilAsking -= seconds) <= 0) _askForPool();
}

void ACBossFrame::_changeStatus(E_ACBossBattleStatus status) {
    constexpr float Preparation = 0.5f;
    // Stores the new status and compares the old one, so that each change starts or ends the
    // battle just once.
    if (std::exchange(m_status, status) == status) return;
    auto* battle = SceneBattleInterface::Instance();
    if (status == Status_Prepare) m_time = Preparation;
    // In any other game state the status still changes, but the battle is left alone.
    if (GameLogic::m_pThis->GetState() != State_AllianceCityBoss) return;
    if (status == Status_Battle) {
        battle->SetDefenderBattlePower(0, 0);
        battle->Start(State_AllianceCityBoss);
    } else if (status == Status_BattleEnd) {
        battle->EndBattle();
    }
}

void ACBossFrame::_backToMainScene() {
    // Must come before the game state is popped, since _changeStatus ends the battle only while
    // State_AllianceCityBoss is current.
    _changeStatus(Status_BattleEnd);
    FrameManager::m_pThis->PopFrame(this, false, true);  // also when another screen covers it
    if (GameLogic::m_pThis->GetState() == State_AllianceCityBoss)
        GameStateMgr::m_pThis->PopGameState(State_AllianceCityBoss);
}

// Not just a question: when the time is up it also leaves the screen, so callers must stop on
// false.
bool ACBossFrame::_checkActivityValid() {
    if (_timeLeft()) return true;
    _backToMainScene();
    return false;
}

// The player's own strike lights the boss up, unless the last one was just before.
void ACBossFrame::_strikeBoss(bool isGreat) {
    constexpr u16 TheBoss = 1, Light = 252;
    struct Spell {
        int id;
        float pause;
    };
    const Spell spell = isGreat ? Spell{5, 6} : Spell{0, 8};
    const Hero* boss = GetDungePlayer()->GetHeroById(TheBoss);
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    if (!boss || !boss->node || !boss->node->isVisible() || !scene) return;
    // A great strike shows its light each time, even when the pause below holds the spell back.
    if (isGreat) _playUIEffect(Light, "CanvasRight.Effect");
    // Each kind has its own timer, so a plain strike doesn't delay a great one. _update runs both
    // down.
    CMyTimer& timer = isGreat ? m_greatSpell : m_plainSpell;
    if (timer.GetRemain() > 0) return;
    timer.Startup(spell.pause);
    scene->AddMagic(spell.id, 1, int(boss->node->getPositionX()), int(boss->node->getPositionY()));
}

// ---- what the player does

void ACBossFrame::_attack() {
    if (!m_info || !_checkActivityValid()) return;
    // Free tries go first; potions are neither checked nor offered as payment while one is left.
    // After that, at a price of 10, a player with 9 is refused and one with 10 may attack.
    const bool isFree = m_info->FreeLeft() > 0;
    if (Refuse(!isFree && m_info->potions < m_info->price, NoPotions)) return;
    RequestAcBossConsume(m_info->activity, !isFree);
    // Asks now instead of at the next turn, which also restarts the wait.
    _askForPool();
}

void ACBossFrame::_addPotions() {
    constexpr u16 Flask = 2248;
    constexpr int None = 1919;
    if (!_checkActivityValid() || Refuse(!CItemMgr::m_pThis->CanUseItem(Flask), None)) return;
    SetPopFrame(ItemUsePopFrame::m_pThis);
    ItemUsePopFrame::m_pThis->UseItem(UseType_Plain, Flask, 1);
}

void ACBossFrame::_previewRewards() {
    std::vector<TypeResInfoBig> rewards;
    for (const EventReward reward : m_rewards.rewards()) rewards.push_back(reward.Reward());
    // The open and the closed pool have different lists, but both get the last pool that the
    // server told.
    FloatLandInfoPopFrame* list = m_isPoolOpen ? FloatLandInfoPopFrame::m_pThis : FloatLandInfoPopFrameTwo::m_pThis;
    list->Show(m_pool, std::move(rewards));
}

void ACBossFrame::Server_RespAcBossConsume(const MSG_RESP_AC_BOSS_CONSUME* message) {
    enum E_Result { Done, Over, Closed, TooFew = 4, NoLetters = 6 };
    constexpr u16 Great = 253;
    ToastFor(message->result, {{TooFew, NoPotions}, {NoLetters, Phrase::MailboxFull}});
    if (message->result == Over || message->result == Closed) return _backToMainScene();
    // Any other failure changes no counts; the numbers are only drawn again.
    if (message->result != Done) return Reflash();
    // This and the notice come before the tests for an open screen, so they happen also when the
    // player has already left.
    ActivityExBossSubFrame::m_pThis->SetMagicPotion(message->potions);
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    const bool isOpen = FrameManager::m_pThis->GetFrameIndex(this) >= 0;  // else a login may have deleted its page
    // isOpen has to be tested first, because m_info may point to a deleted message otherwise. An
    // answer for another activity must not overwrite the counts of this one.
    if (!isOpen || !m_info || m_info->activity != message->activity) return;
    m_info->progress = message->progress;
    m_info->freeUsed = message->freeUsed;
    m_info->freePerDay = message->freePerDay;
    m_info->isSeen = message->isSeen;
    // The counts are stored by now; what follows only draws, and the history doesn't get these
    // rewards.
    if (!IsShow()) return;
    _reflashNum();
    std::vector<TypeResInfoBig> won{message->reward.Reward()};
    if (message->bonus.kind) won.push_back(message->bonus.Reward());
    // Newest at the end. With four listed and two won, the two oldest drop out.
    m_history.insert(m_history.end(), won.begin(), won.end());
    while (m_history.size() > Shown) m_history.pop_front();
    _fly(won);
    if (message->isGreat == 1) _playUIEffect(Great, AttackButton);
    // Here a bonus makes the strike great, whereas the effect on the button follows isGreat.
    _strikeBoss(message->bonus.kind);
    if (message->diamonds) _showGetBox(message->diamonds);
}

// ---- what the player sees

void ACBossFrame::_reflashNum() {
    const bool isFree = m_info->FreeLeft() > 0;
    Text("CanvasTotle.Label", "%d", m_info->potions);
    Visible({{"CanvasUse.Free", isFree}, {"CanvasUse.Icon", !isFree}, {"CanvasUse.Label", !isFree}});
    Price("CanvasUse.Label", m_info->price, m_info->potions);
    auto* progress = Get<D_ProgressEx>("CanvasRight.ProgressEx");
    progress->SetMaximum(10);
    progress->SetContentValue(m_info->progress);
    D_ItemNewCanvas& prize = PrizePicture(*Get<D_Canvas>("CanvasRight"), "HeroImg");
    prize.SetTypeResInfoBig(m_rewards.grandPrize.Reward(), false);
    prize.SetClickEnabled(false);
    Text("CanvasRight.Label", "x%d", m_rewards.grandPrize.amount);
}

void ACBossFrame::_updateHistory() {
    ForEach(Item, 0, Shown - 1, [this](D_Canvas& place, int n) {
        // The oldest reward takes place 0. With two in the history, places 2 and 3 are hidden.
        const bool isFilled = size_t(n) < m_history.size();
        place.setVisible(isFilled);
        if (isFilled) ItemIn(place, true).SetTypeResInfoBig(m_history[n]);
    });
}

// Rewards come by letter; the last ones are also listed here.
void ACBossFrame::_fly(const std::vector<TypeResInfoBig>& rewards) {
    // Copies the rewards, since the caller's vector is gone when this runs half a second later.
    const auto fly = [this, rewards] {
        std::vector<Mailed> mailed;
        // A lone reward takes Effect2; of two, the first takes Effect1 and the second Effect2.
        for (size_t i = 0; i < rewards.size(); ++i)
            mailed.push_back({Get(rewards.size() == 1 || i ? "FormCanvas.Effect2" : "FormCanvas.Effect1"), rewards[i]});
        FlyToMail(Get("FormCanvas"), mailed, {.size = 0.2f});
    };
    // The list changes one second after the flight begins, 1.5 seconds after the answer.
    Get("FormCanvas")->runAction(act::sequence({act::delay(0.5f), act::call(fly), act::delay(1), act::call([this] {
                                                    _updateHistory();
                                                })}));
}

void ACBossFrame::_boxAction() {
    constexpr u16 Gleams = 324, Shines = 325;
    constexpr float Quick = 0.1f, Rests = 2;
    D_Control* box = Get("CanvasReward.box");
    // The hop moves by steps relative to where the box is, so one that was cut short would leave
    // it too high or tilted. Height and angle are therefore set back first.
    box->stopAllActions();
    box->setPositionY(m_boxHeight);
    box->setRotation(0);
    _playUIEffect(Gleams, Pool);
    _playUIEffect(Shines, "BoxBottom");
    // Up 20, four turns that end at 0, down 20: the box lands where it began. Six steps of 0.1
    // seconds and a rest of 2 make a round of 2.6 seconds.
    box->runAction(act::forever(act::sequence(
        {act::moveBy(Quick, {0, 20}), act::rotateTo(Quick, -20), act::rotateTo(Quick, 20), act::rotateTo(Quick, -10),
         act::rotateTo(Quick, 0), act::moveBy(Quick, {0, -20}), act::delay(Rests)})));
}

void ACBossFrame::_askForPool() {
    // Set when asking, not when answered, so a lost answer only means another question five
    // seconds later.
    m_untilAsking = 5;
    RequestAcBossPrizeInfo();
}

void ACBossFrame::Server_RespAcBossPrizeInfo(const MSG_RESP_AC_BOSS_PRIZEINFO* message) {
    constexpr int Lowered = 15;
    if (!IsShow()) return;
    m_pool = message->pool;
    m_isPoolOpen = message->isOpen == 1;
    Visible({{"BoxBottom", m_isPoolOpen}, {"WinnerInfo", m_isPoolOpen}});
    Get(Pool)->setPositionY(m_isPoolOpen ? m_poolHeight : float(GetFixedPos(Lowered)));
    if (!m_isPoolOpen) return;
    for (int n = 0; n < Winners; ++n) {
        const BossPoolWinner winner = message->winners[n];
        Text(FormatText("WinnerInfo.name_%d", {n + 1}), winner.Name());
        Text(FormatText("WinnerInfo.Num_%d", {n + 1}), "%d", int(winner.diamonds));
    }
    // Counts on from the number on screen, unless there is none or the pool has shrunk. With 900
    // shown, a pool of 1000 runs up from 900, while a pool of 200 starts at 200.
    const int from = m_shownPool < 0 || m_shownPool > m_pool ? m_pool : m_shownPool;
    const auto show = [this](int pool) {
        // Noted at each step, so that an answer in the middle of a run goes on from the number
        // then visible.
        m_shownPool = pool;
        Text(PoolNumber, FormatThousandsSeparator(pool));
    };
    show(from);
    m_counter->Run(from, {.target = [this] { return m_pool; }, .show = show, .roundsUp = true});
}

// The diamonds stand beside their number, in the middle above the button.
static void placeJackpot(D_Canvas& box) {
    const float length = float(box.Get("DiamImg")->_width() + box.Get("DiamNum")->_width());
    // Half the pair's length left of the middle, plus a fixed shift. With a box of 600 and a pair
    // of 220, that is 300 - 110 = 190 before the shift.
    const float middle = float(box._width()) / 2, picture = middle - length / 2 + float(GetFixedPos(70));
    for (const auto& [name, x] : {std::pair("DiamImg", picture),
                                  {"DiamNum", picture + float(GetFixedPos(60))},
                                  {"GetBtn", middle - float(GetFixedPos(80))}}) {
        D_Control* part = box.Get(name);
        // Mirrored when IsArial holds: in a box of 600, a part 100 wide at 190 goes to 600 - 100 -
        // 190 = 310.
        part->setPositionX(IsArial() ? float(box._width() - part->_width()) - x : x);
    }
}

void ACBossFrame::_showGetBox(u32 diamonds) {
    constexpr u16 Opens = 326;
    Visible(Jackpot);
    _stopUIEffect(Jackpot);
    _playUIEffect(Opens, Jackpot);
    // The number has to be set before placeJackpot, which measures its label.
    Text("GetBoxCanvas.DiamNum", FormatThousandsSeparator(int(diamonds)));
    placeJackpot(*Get<D_Canvas>(Jackpot));
    constexpr float Wait = 0.4f, Grows = 0.3f;
    D_Control *button = Get("GetBoxCanvas.GetBtn"), *label = Get("GetBoxCanvas.GetBtn.Label");
    for (const char* part : {"GetBoxCanvas.DiamImg", "GetBoxCanvas.GetBtn.Bkg"}) {
        D_Control* control = Get(part);
        control->stopAllActions();
        control->setOpacity(0);
        control->runAction(act::sequence({act::delay(Wait), act::fadeIn(Grows)}));
    }
    label->stopAllActions();
    label->setScale(0);
    label->runAction(act::sequence({act::delay(Wait), act::scaleTo(Grows, 1)}));
    // No tap counts until the button has faded in, after 0.4 + 0.3 = 0.7 seconds. Stopping its
    // actions drops the unlocking left from an earlier box, which would come too soon.
    button->SetTouchEnable(false);
    button->stopAllActions();
    button->runAction(act::sequence({act::delay(Wait + Grows), act::call([button] { button->SetTouchEnable(true); })}));
}
