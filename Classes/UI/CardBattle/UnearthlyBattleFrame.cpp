/*
 * Drives the screen over a card battle: clock, speed, health bars, energy and the hand. InitBattle
 * fills m_queue, whose front is the hand; _choose marks a slot, and SendCard plays its card and
 * moves it to the back of the queue. The battle reports through InitProgressMax, SetProgress,
 * SetBattleNum and SetCostNum, which do nothing while the screen is hidden. Update counts the time
 * down and asks SetStatus for the end, which goes to the battle through bridge().
 * RequestFinishBattle then sends the result and sets Unearthly_Over.
 */
#include "Classes/UI/CardBattle/UnearthlyBattleFrame.h"

#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/CardBattle/SweepBattleInterface.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/UnearthlyBattleScene.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/CardBattle/CardCell.h"
#include "Classes/UI/CardBattle/UnearthlyPauseFrame.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_TimerImage.h"

namespace act = engine::act;

static const EachFrame s_update([](float seconds) {
    if (UnearthlyBattleFrame* screen = UnearthlyBattleFrame::m_pThis.Shown()) screen->Update(seconds);
});

// Places 0 to 3 of m_queue are the hand, and place 4 is the card shown as next.
constexpr int Hand = 4;        // places
constexpr int Preview = 1000;  // tag of the figures of the chosen card
constexpr const char* Slot = "Btm.All.Item_%d";

static UnearthlyBattleScene* scene() { return SceneManager::GetInstance()->GetUnearthlyBattleScene(); }
static SweepBattleInterface* bridge() { return SweepBattleInterface::Instance(); }

// Cards missing from the static table are dropped here, so the rest of the screen can use the card
// pointer of an entry without a check.
void UnearthlyBattleFrame::InitBattle(const MSG_RESP_UNEARTHLY_VRELL_BATTLE& battle) {
    m_queue.clear();
    for (const UCCardInfo card : battle.cards())
        if (const T_UnearthlyCard* info = StaticDB::GetUnearthlyCardInfo(card.card)) m_queue.push_back({card, info});
}

void UnearthlyBattleFrame::Show() {
    BaseFrame2::Show();
    _playEnterAction();
}

void UnearthlyBattleFrame::Close(bool) {
    if (!IsShow()) return;
    // This must come before the base class closes the screen, because _reflashSel returns at once
    // when it is hidden and m_selected would remain set. The queue is cleared later, since the tag
    // of the selected slot is an index into it.
    _reflashSel(nullptr);
    BaseFrame2::Close(false);
    Stage::m_pThis->SetSpeedUp(1, false);
    m_queue.clear();
}

void UnearthlyBattleFrame::_initUI() {
    Click("Top.Btn1", &UnearthlyBattleFrame::_speedUp);
    Click("Top.Btn2", &UnearthlyBattleFrame::Pause);
    Click("Top.Btn3", [] { scene()->ChangeSceneView(); });
    // The tag of Btm.All stores the resting height of the slots for _reflashSel, so it has to be
    // read before a slot is raised.
    Get("Btm.All")->setTag(int(Get("Btm.All.Item_1")->getPositionY()));
    ForEach(Slot, 1, Hand, [this](D_Canvas& slot, int n) {
        // Names count from 1 but places from 0: Item_1 gets tag 0, the front of m_queue.
        slot.setTag(n - 1);
        // The slot has no click sound of its own; _choose plays one only when the choice changes.
        slot.OnClick([this](D_Control* slot) { _choose(slot); }, Audio_None);
    });
}

void UnearthlyBattleFrame::_setText() {
    TextId("Btm.Next.Label", 1507);
    TextId("Btm.Sel.Label", 165024);
    TextId("Centre.Label", 21);
}

void UnearthlyBattleFrame::_initData() {
    m_speed = 1;
    m_energy = 0;
    // SetStatus ignores a status that is already set. Without this reset, a battle closed during
    // Unearthly_Fight would leave the next one without a fresh clock.
    m_status = Unearthly_None;
    SetStatus(Unearthly_Fight);
    _updateSpeedButton();
    _reflashCards();
    if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->checkStep(true);
}

// ---- course of the battle

void UnearthlyBattleFrame::SetStatus(E_UnearthlyStatus status) {
    constexpr int FramesPerSecond = 30;
    if (status == m_status) return;
    // The status is recorded even while the screen is hidden, but nothing is started or ended
    // then.
    const E_UnearthlyStatus before = std::exchange(m_status, status);
    if (!IsShow()) return;
    if (status == Unearthly_Fight) {
        // The time limit is kept twice, in seconds here and in frames on the Stage: 180 seconds
        // make 5400 frames. Update looks at both.
        m_left = float(StaticDB::GetUnearthlyRules().time);
        Stage::m_pThis->SetBattleFrameCount(int(m_left * FramesPerSecond));
        my<Player_Attack>()->Beginbattle();
        return _showClock();
    }
    // Only a running battle is handed over for its end. The status stays Unearthly_Ending on this
    // path, which already stops the countdown in Update; other requests fall through to
    // Unearthly_Over.
    if (status == Unearthly_Ending && before == Unearthly_Fight) return bridge()->EndBattle(true);
    m_status = Unearthly_Over;
    Stage::m_pThis->SetSpeedUp(1, false);
}

void UnearthlyBattleFrame::Update(float seconds) {
    if (!IsShow() || m_status != Unearthly_Fight) return;
    const float step = float(m_speed) * seconds;
    // The battle ends only when both the clock and the frame count of the Stage have run out. This
    // is worked out before m_left is reduced, as it compares the time left with the whole step:
    // 0.05 seconds at X4 take 0.2 off the clock.
    const bool mayGoOn = m_left > step || Stage::m_pThis->GetBattleFrameCount() >= 1;
    m_left = std::max(m_left - step, 0.f);
    if (!mayGoOn) SetStatus(Unearthly_Ending);
    _showClock();
}

// Adding a half rounds to the nearest second, so 12.6 shows as 13 and 0.4 as 0.
void UnearthlyBattleFrame::_showClock() { Text("Top.T.Time", FormateTime(u32(m_left + 0.5f), Time_Seconds, true)); }

void UnearthlyBattleFrame::RequestFinishBattle(bool isWon) {
    // The result is sent before the checks, so it goes out even if the screen is hidden or the
    // battle is already over, once for each call.
    RequestUnearthlyBattleResult(isWon);
    if (!IsShow() || m_status == Unearthly_Over) return;
    m_status = Unearthly_Over;
    Stage::m_pThis->SetSpeedUp(1, false);
}

void UnearthlyBattleFrame::_speedUp() {
    constexpr int Fastest = 4;
    if (m_status != Unearthly_Fight) return;
    // The button goes round X1, X2, X4 and back to X1.
    m_speed = m_speed < Fastest ? 2 * m_speed : 1;
    _updateSpeedButton();
}

void UnearthlyBattleFrame::_updateSpeedButton() {
    Text("Top.Btn1.Label", "X%d", m_speed);
    Stage::m_pThis->SetSpeedUp(m_speed, false);
}

void UnearthlyBattleFrame::Pause() {
    if (!IsShow()) return;
    // Only the Stage is set to 0; m_speed keeps the player's choice, so _updateSpeedButton brings
    // X2 back after a pause at X2.
    Stage::m_pThis->SetSpeedUp(0, false);
    UnearthlyPauseFrame::m_pThis->Show(this, [this](E_PauseChoice choice) {
        if (choice == Pause_GiveUp) SetStatus(Unearthly_Ending);
        _updateSpeedButton();
    });
}

// ---- news from the battle

void UnearthlyBattleFrame::InitProgressMax(u8 bar, int most) {
    if (!IsShow()) return;
    auto* health = Get<D_ProgressEx>(bar == 1 ? "Top.p2" : "Top.p1");
    health->SetMaximum(most);
    health->SetContentValue(most);
}

void UnearthlyBattleFrame::SetProgress(u8 bar, int value) {
    if (IsShow()) Get<D_ProgressEx>(bar == 1 ? "Top.p2" : "Top.p1")->SetContentValue(value);
}

void UnearthlyBattleFrame::SetBattleNum(int wave) {
    if (IsShow()) TextId("Top.T.Num", 165025, wave);
}

void UnearthlyBattleFrame::SetCostNum(int tenths) {
    if (!IsShow()) return;
    auto* bar = Get<D_ProgressEx>("Btm.All.Pro.p");
    bar->SetContentValue(tenths);
    m_energy = bar->GetCurrentValue();
    // Energy is counted in tenths and only whole points are written: 37 shows as 3, while the bar
    // and _reflashCardCost work with 37.
    Text("Btm.All.Pro.Num", "%d", tenths / 10);
    _reflashCardCost();
    if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->checkStep(true);
}

// ---- the hand

void UnearthlyBattleFrame::_choose(D_Control* slot) {
    if (slot == m_selected) return;
    PlayClickSound();
    _reflashSel(static_cast<D_Canvas*>(slot));
}

void UnearthlyBattleFrame::_bindItem(const std::string& path, size_t place) {
    auto& cell = *Get<D_Canvas>(path);
    cell.setVisible(place < m_queue.size());
    if (place >= m_queue.size()) return;
    CardCell::Fill(cell, *m_queue[place].card);
    CardCell::ShowLevel(cell, m_queue[place]);
}

void UnearthlyBattleFrame::_reflashCards() {
    // The cards may move to other slots, so the old choice is dropped before the slots are filled
    // again.
    _reflashSel(nullptr);
    for (int n = 0; n < Hand; ++n) _bindItem(FormatText("Btm.All.Item_%d", {n + 1}), size_t(n));
    _bindItem("Btm.Next.Item", Hand);
    _reflashCardCost();
}

void UnearthlyBattleFrame::_reflashCardCost() {
    ForEach(Slot, 1, Hand, [this](D_Canvas& slot, int n) {
        // With fewer cards than slots, the spare slots were hidden by _bindItem and have no entry
        // to read.
        if (size_t(n) > m_queue.size()) return;
        const int cost = m_queue[size_t(n - 1)].card->Cost * 10;
        const bool lacks = m_energy < cost;
        CardCell::SetGrey(slot, lacks);
        slot.Visible("Mask", lacks);
        // A card costing 4 needs 40 tenths; with 30 of them the value is 100 - 75 = 25, and it
        // falls towards 0 as energy comes in.
        if (lacks) slot.Get<D_TimerImage>("Mask")->ShowCD(100 - 100.f * float(m_energy) / float(cost));
    });
}

void UnearthlyBattleFrame::_reflashSel(D_Canvas* slot) {
    constexpr int Chosen = 357;
    constexpr int Raised = 20;
    if (!IsShow()) return;
    const int restingY = Get("Btm.All")->getTag();
    // The slot chosen before goes back to its size and height first, so that at most one slot
    // stands raised.
    if (m_selected) {
        m_selected->setScale(1);
        m_selected->setPositionY(float(restingY));
        _stopUIEffect(m_selected->Get("Bkg"));
    }
    if (engine::Node* preview = Get("Btm.Sel")->getChildByTag(Preview)) preview->removeFromParent();
    // _showPreview reads the level through m_selected, so this must be set before it is called.
    m_selected = slot;
    if (!slot) return Visible("Btm.Sel.Icon", false);
    slot->setScale(1.15f);
    slot->setPositionY(float(int(float(restingY) + GetFixedSize(Raised))));
    _playUIEffect(Chosen, slot->Get("Bkg"));
    _showPreview(*m_queue[size_t(slot->getTag())].card);
}

// Shows heroes and soldiers as they will stand on the map, soldiers in two columns.
void UnearthlyBattleFrame::_showPreview(const T_UnearthlyCard& card) {
    constexpr int Soldiers = 5000, PerColumn = 3;
    Visible("Btm.Sel.Icon", card.magic);
    if (card.magic) return Image("Btm.Sel.Icon", "icon/Unearthly/a%d.png", card.ID);
    engine::Node* preview = engine::Node::create();
    const auto stand = [&](INode* node, int x, int y, int z) {
        // A figure that could not be had is skipped, and the others still appear.
        if (!node) return;
        node->Play(Action_Stand);
        node->setScale(1);
        node->setPosition(float(x + card.X), float(y + card.Y));
        preview->addChild(node, z);
    };
    D_Control* place = Get("Btm.Sel");
    preview->setPosition(place->getContentSize().width / 2, card.soldier ? place->getContentSize().height : 0);
    place->addChild(preview, 0, Preview);
    if (card.hero) return stand(ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(card.Dispose, false), 0, 0, 0);
    if (!card.soldier) return;
    const int level = m_queue[size_t(m_selected->getTag())].info.level;
    // Figures fill a column downwards before starting the next: number 4 stands at x 1 * 50 - 20 =
    // 30 and y 1 * -30 - 50 = -80, before the card's own offset is added. The heights are negative
    // because the preview starts at the top edge for soldiers.
    for (int i = 0; i < card.Num; ++i)
        stand(NodeManager::GetInstance()->GetNode(card.soldier->Id + Soldiers, level), i / PerColumn * 50 - 20,
              i % PerColumn * -30 - 50, i);
}

int UnearthlyBattleFrame::SendCard(const int* x, const int* y) {
    constexpr int Outside = 165031, TooLittle = 165032;
    if (!IsShow() || !m_selected || m_status != Unearthly_Fight) return 0;
    const size_t place = size_t(m_selected->getTag());
    // This is a copy because the entry is erased below and its data is still needed for the new
    // last entry and the return value.
    const T_Unearthly_CardData card = m_queue.at(place);
    if (Refuse(!scene()->ChkIsRangeing(float(*x), float(*y)), Outside)) return 0;
    if (Refuse(!bridge()->CheckEnergyPoint(card.card->Cost), TooLittle)) return 0;
    const Kq_Point_ at{i16(*x), i16(*y)};
    // The queue changes and the server is told only after the battle has accepted the card; any
    // earlier return leaves the hand and the choice as they were.
    if (!bridge()->CastPlayerCard(card.info.card, u8(card.info.level), &at)) return 0;
    RequesBattleLayHero(card.info.card);
    scene()->CreateEnergyNum(card.card->Cost, float(*x), float(*y));
    // Playing B from A B C D E F leaves A C D E F B: the hand becomes A C D E and F is next.
    m_queue.erase(m_queue.begin() + ptrdiff_t(place));
    m_queue.push_back(card);
    _reflashCards();
    return card.card->Type;
}

// ---- the beginning of the battle

void UnearthlyBattleFrame::_playEnterAction() {
    for (const auto& [path, from] : {std::pair("Top", 1.f), {"Btm", -1.f}}) {
        D_Control* bar = Get(path);
        // A tag of -1 means that the resting height is not stored yet. It is read only once,
        // because a later call may find the bar in the middle of its movement.
        if (bar->getTag() == -1) bar->setTag(int(bar->getPositionY()));
        const float x = bar->getPositionX(), y = float(bar->getTag());
        bar->stopAllActions();
        bar->setPositionY(y + 500 * from);
        // Each bar goes 50 past its place and back. A top bar resting at 600 starts at 1100, moves
        // to 550 and settles at 600; the bottom bar does the same from below.
        bar->runAction(
            act::sequence({act::delay(0.6f), act::moveTo(0.4f, {x, y - 50 * from}), act::moveTo(0.1f, {x, y})}));
    }
    D_Control *title = Get("Centre.Label"), *ground = Get("Centre.Bkg");
    for (D_Control* part : {title, ground}) {
        part->stopAllActions();
        part->setScale(0);
    }
    title->runAction(
        act::sequence({act::scaleTo(0.3f, 1.1f), act::scaleTo(0.1f, 1), act::delay(1), act::scaleTo(0.2f, 0)}));
    ground->setOpacity(0);
    ground->runAction(act::sequence({act::together({act::scaleTo(0.3f, 1), act::fadeIn(0.3f)}), act::delay(1),
                                     act::together({act::scaleTo(0.2f, 0), act::fadeOut(0.2f)})}));
}
