/*
 * Plays the opening of a reward chest: the chest rises, the rewards fly out one after another, and
 * then the buttons that suit the batch appear. Batches enter through ShowRewardItems, wait in
 * m_store and move to m_batch in _next. While the frame is open, m_phase decides whether a new
 * batch may take over: it waits during Phase_Opening and Phase_Revealed, and opens at once in
 * Phase_Idle. A scheduler timer reveals the rewards in m_slots, and _flyAllItemsEnd stops it and
 * shows the buttons. These lead to the next batch, to a request for more, or to closing, after
 * which the batch's callback runs.
 */
#include "Classes/UI/Reward/GetRewardFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Campaign/DungenMapNewFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Reward/RewardLights.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

namespace {

constexpr size_t Slots = 10, PerRow = 5;
constexpr float Tick = 0.1f;  // seconds between two rewards
constexpr u16 Sound_ChestRises = 1041, Sound_Lands = 1042;
// Containers of buttons below CanvasFrame. The names that _bar returns must match an entry here,
// as _showBar compares the strings and hides the rest.
constexpr const char* Bars[] = {"ExitBtn", "ShopExitCa", "UseExitCa", "OptionalExitCas", "MultGiftExitCa", "BottomCa"};

}  // namespace

void GetRewardFrame::_initUI() {
    auto* grid = GetRoot() ? Get<D_Canvas>("CanvasFrame.AllItemNew") : nullptr;
    if (!grid) return;
    GetRoot()->SetEvtPriority(-3);
    HideLeftovers({"CanvasFrame.ItemInfoAlert", "CanvasFrame.AllItem"});
    _initDetails();
    for (const char* exit : {"CanvasFrame.ExitBtn", "CanvasFrame.CloseCanvas", "CanvasFrame.UseExitCa.ExitBtn",
                             "CanvasFrame.MultGiftExitCa.ExitBtn", "CanvasFrame.ShopExitCa.ExitBtn"})
        Click(exit, [this] { _exit(true); });
    for (const char* back : {"CanvasFrame.OptionalExitCas.BackBlueBtn", "CanvasFrame.OptionalExitCas.BackBtn"})
        Click(back, [this] { _exit(false); });
    for (const char* ground : {"CanvasFrame", "CanvasFrame.FrameCa"})  // some layouts have a ground of its own
        if (GetControl(ground))
            Click(
                ground, [this] { Visible("CanvasItemInfo", false); }, Audio_None);
    Click("CanvasFrame.ShopExitCa.BuyBtn", &GetRewardFrame::_continueBuyLottery);
    Click("CanvasFrame.OptionalExitCas.ContinueBtn", &GetRewardFrame::_goShowOpAdd);
    Click("CanvasFrame.UseExitCa.ContinueBtn", &GetRewardFrame::_continueUseItem);
    Click("CanvasFrame.MultGiftExitCa.BtnOnce", &GetRewardFrame::_continueOpenGift);
    for (D_Canvas* slot : CanvasesIn(grid)) {
        // Records the positions from the layout before any flight moves the slots. `_placeSlots`
        // later replaces the second one, home, and leaves the first as its source.
        m_slots.push_back({slot, slot->getPosition(), slot->getPosition()});
        const size_t index = m_slots.size() - 1;
        // "Ex" is visible just in a choice, where a tap on the cell itself selects the reward and
        // so can't show its info. Heroes and pets get the detailed view; if that fails, or for
        // other kinds, the cell's own info appears.
        slot->Click("Ex", [this, index] {
            Visible("CanvasItemInfo", false);
            const T_ItemCustomData& item = m_batch.items[index];
            const bool isBeing = item.kind == ItemCell_Hero || item.kind == ItemCell_Pet;
            if (!isBeing || !_showDetails(item)) m_slots[index].node->Get<D_ItemNewCanvas>("ItemNewCanvas")->ShowInfo();
        });
    }
    if (auto* box = Get("CanvasFrame.BoxCa")) m_boxHome = box->getPosition();
}

void GetRewardFrame::_setText() {
    constexpr int TapToGoOn = 117764, Back = 34669, ChooseOne = 42715;
    for (const char* exit :
         {"CanvasFrame.ExitBtn.Label", "CanvasFrame.UseExitCa.ExitBtn.Label",
          "CanvasFrame.MultGiftExitCa.ExitBtn.Label", "CanvasFrame.ShopExitCa.ExitBtn.Label",
          "CanvasFrame.OptionalExitCas.ContinueBtn.Label", "CanvasFrame.OptionalExitCas.BackBtn.Label"})
        TextId(exit, Phrase::Ok);
    TextId("CanvasFrame.OptionalExitCas.BackBlueBtn.Label", Back);
    TextId("CanvasFrame.BottomCa.Label", ChooseOne);
    TextId("CanvasFrame.CloseCanvas.Label", TapToGoOn);
}

// ---- the queue

void GetRewardFrame::ShowRewards(const std::vector<TypeResInfoBig>& rewards, E_Source source, const std::string& box,
                                 std::function<void()> closed, const std::string& note) {
    // An empty list opens nothing, and `closed` isn't called either.
    if (rewards.empty()) return;
    RewardItems batch;
    batch.note = note;
    batch.closed = std::move(closed);
    batch.source = source;
    // An empty name keeps the picture that RewardItems has by default.
    if (!box.empty()) batch.box = box;
    for (const TypeResInfoBig& reward : rewards) {
        batch.items.push_back(D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData(reward));
        batch.items.back().ownedCount = -1;  // hides the player's own amount, which only prices show
    }
    ShowRewardItems(std::move(batch));
}

// The place of a kind of reward in the row; the others come last.
static int orderOf(const T_ItemCustomData& item) {
    // The index in this array is the sort key: items get 0, heroes 1, and a kind that isn't listed
    // gets 9, the array's size.
    constexpr std::array Kinds{ItemCell_Item, ItemCell_Hero,  ItemCell_Res,      ItemCell_PetEgg, ItemCell_HeroSoul,
                               ItemCell_Pet,  ItemCell_Equip, ItemCell_HolyChip, ItemCell_Holy};
    return int(std::ranges::find(Kinds, item.kind) - Kinds.begin());
}

void GetRewardFrame::ShowRewardItems(RewardItems batch) {
    // A choice keeps its order, because `chosen` receives the index of the selected item and
    // sorting would make it point to another one. Elsewhere the stable sort keeps the given order
    // within a kind.
    if (batch.source != Source_ChoiceOfGift) std::ranges::stable_sort(batch.items, {}, orderOf);
    // The choice is still on screen in Phase_Revealed when its result arrives. Without this step
    // the result would wait for the exit button instead of replacing the choice.
    if (m_batch.source == Source_ChoiceOfGift && batch.source == Source_ChosenGift) m_phase = Phase_Idle;
    m_store.push_back(std::move(batch));
    _next();
}

void GetRewardFrame::_next() {
    if (m_store.empty()) return;
    // A closing animation under way ends in _closeActionEnd, which would remove the frame together
    // with the new batch.
    if (IsShow()) _stopClosing();
    // The batch stays in m_store until the current rewards are out; _bar then finds it there and
    // offers the exit, which calls _next again.
    if (IsShow() && m_phase == Phase_Opening) return;
    // only the exit is left of the buttons, and leads to the next batch
    if (IsShow() && m_phase == Phase_Revealed) return _flyAllItemsEnd();
    m_batch = std::move(m_store.front());
    m_store.pop_front();
    for (T_ItemCustomData& item : m_batch.items)
        if (item.kind == ItemCell_Hero) item.id = u32(StaticDB::GetHeroSkinChangeId(int(item.id)));
    _countGifts();
    IsShow() ? _fillAnew() : Show();
}

void GetRewardFrame::Show() {
    if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->Pause();
    BaseFrame::Show();
}

// Shows the content of all chests of a chapter that were opened at once, as a sum.
void GetRewardFrame::GoShowEctypeReward(MSG_RESP_ECTYPE_REWARD* message) {
    const T_DungenGroup* group = message ? StaticDB::GetDungenGroup(message->group) : nullptr;
    if (!group) return;
    constexpr u16 RewardTypes[] = {GoodsKind::HeroClips, GoodsKind::Honour, GoodsKind::Credit};  // by the chests' types
    std::array<int, std::size(RewardTypes)> sums{};
    // The chests after the player's index up to the message's stage: index 0 and stage 2 give
    // chests 1 and 2. The player's index must still be the one from before this reward; if it
    // already equals the stage, the range is empty and nothing is shown.
    const size_t first = GetMainPlayer()->GetEctypeRewardIndex(message->group) + 1, last = message->stage;
    for (size_t chest = first; chest <= last && chest < group->starRewards.size(); ++chest)
        for (const auto& [type, amount] : group->starRewards[chest].rewards)
            if (type < sums.size()) sums[type] += amount;
    std::vector<TypeResInfoBig> rewards;
    for (size_t type = 0; type < sums.size(); ++type)
        if (sums[type]) rewards.push_back({RewardTypes[type], 0, sums[type]});
    // A single chest with index 0 to 2 shows its own picture, box1.png to box3.png. Several
    // chests, or a higher index, pass an empty name and get the default picture.
    const bool isOne = first == last && last < 3;
    ShowRewards(rewards, Source_Dungeon, isOne ? FormatText("ui/res/domain/box%d.png", {int(last) + 1}) : "", [] {
        DungenMainNewFrame::m_pThis->Refresh(true);
        DungenMapNewFrame::m_pThis->Refresh(false);
    });
}

// ---- the chest

void GetRewardFrame::_initData() {
    Listen(SessionResumed, &GetRewardFrame::ResetBuyBtn);  // the answer to `again` may have been lost
    // A full screen may have come while this one was closing.
    Listen(ScreenUncovered, [this] { Get("CanvasFrame.ExitBtn")->SetTouchEnable(true); });
    _initBox();
}

// Starts the whole show from the beginning, both for a new batch and after another screen covered
// this one. Hence it resets all progress and stops actions that may have been left halfway, with
// the chest and slots out of place.
void GetRewardFrame::_initBox() {
    m_phase = Phase_Opening;
    m_revealed = 0;
    m_idleTicks = 0;
    m_choice = Nothing;
    _clearAllEffect();
    // Already runs while the chest rises, so that _updateItemTimer can notice a covering screen in
    // that time too. Rewards begin once _boxFlyEnd makes AllItemNew visible.
    Director::instance()->scheduler().schedule(this, {this, &GetRewardFrame::_updateItemTimer}, Tick);
    _showBar(nullptr);
    Visible({{"CanvasFrame.AllItemNew", false}, {"CanvasFrame.CloseCanvas", false}, {"CanvasItemInfo", false}});
    for (const GiftItemUI& slot : m_slots) {
        slot.node->stopAllActions();
        slot.node->setVisible(false);
    }
    auto* box = Get("CanvasFrame.BoxCa");
    box->setVisible(true);
    Image("CanvasFrame.BoxCa.ImgBox", m_batch.box);
    box->stopAllActions();
    box->setPosition(m_boxHome);
    box->setScale(_isLarge() ? 1.2f : 1);
    box->PlayUIEffect(353);
    AudioManager::m_pThis->PlayEffect(Sound_ChestRises);
    // The chest rests for a second, then moves up and shrinks within a quarter of a second: from
    // 1.2 to 1 for the large sources, from 1 to 0.8 for the others. _boxFlyEnd follows as the last
    // step, so stopping the chest's actions also keeps the rewards back.
    box->runAction(act::sequence({act::delay(1),
                                  act::together({act::moveTo(0.25f, _openPlace()), act::scaleTo(0.25f, _openScale())}),
                                  act::call(this, &GetRewardFrame::_boxFlyEnd)}));
}

bool GetRewardFrame::_isLarge() const { return m_batch.source == Source_Dungeon || m_batch.source == Source_League; }
float GetRewardFrame::_openScale() const { return _isLarge() ? 1 : 0.8f; }
Point GetRewardFrame::_openPlace() const { return m_boxHome + Point(0, GetFixedSize(100)); }

void GetRewardFrame::_boxFlyEnd() {
    Get("CanvasFrame.BoxCa")->setPosition(_openPlace());
    Get("CanvasFrame.BoxCa")->setScale(_openScale());
    Get("CanvasFrame.BoxCa.ImgBox")->PlayUIEffect(38);
    Visible("CanvasFrame.AllItemNew");
    _placeSlots();
    // Starts the interval anew. The direct call below reveals the first reward at once, and the
    // second should follow a full tick later, not at whatever moment the old interval ends.
    Director::instance()->scheduler().unschedule(this, {this, &GetRewardFrame::_updateItemTimer});
    Director::instance()->scheduler().schedule(this, {this, &GetRewardFrame::_updateItemTimer}, Tick);
    _updateItemTimer(0);
}

// Up to four rewards stand in one row between the layout's two rows; more stand in rows of five.
void GetRewardFrame::_placeSlots() {
    if (!_count()) return;
    const auto* grid = Get("CanvasFrame.AllItemNew");
    const int perRow = int(std::min(m_batch.items.size(), PerRow)), width = m_slots[0].node->_width();
    // Spreads the free width evenly between the slots and at both edges. With a grid of 500 and
    // slots of 80, three rewards leave (500 - 240) / 4 = 65, so they stand at 65, 210 and 355.
    // Five or more leave 100 / 6 = 16, rounded down.
    const int gap = (grid->_width() - width * perRow) / (perRow + 1);
    const bool oneRow = m_batch.items.size() < PerRow;
    const float middle = (m_slots.front().layout.y + m_slots.back().layout.y) / 2;
    for (size_t i = 0; i < _count(); ++i) {
        const int way = gap + int(i % PerRow) * (gap + width);
        // With IsArial() the row is mirrored and fills from the right edge: in the grid of 500, a
        // way of 65 becomes 500 - 80 - 65 = 355.
        const float x = float(IsArial() ? grid->_width() - width - way : way);
        // Computed from the layout and not from the previous home, so that a batch with two rows
        // gets them back after one that stood in the middle.
        m_slots[i].home = {x, oneRow ? middle : m_slots[i].layout.y};
    }
}

// ---- the rewards appear one after another

void GetRewardFrame::_updateItemTimer(float) {
    constexpr int TicksOfLastFlight = 2, Covered = -1;
    // A screen that covers this one stops its animation, so the chest opens again afterwards.
    if (!IsShow()) return void(m_idleTicks = Covered);
    if (m_idleTicks == Covered) return _initBox();
    // _boxFlyEnd makes the grid visible, which serves as the signal that the rewards may start.
    if (!Get("CanvasFrame.AllItemNew")->isVisible()) return;  // the chest is still rising
    if (m_revealed < _count()) {
        m_idleTicks = 0;
        _showNextItem(m_revealed++);
    }
    // The call that reveals the last reward already raises the counter from 0 to 1, the next tick
    // to 2, and the one after finds 2 and ends the phase. That is two ticks, or 0.2 s, after the
    // last start, just as long as a flight takes.
    if (m_revealed >= _count() && m_idleTicks++ >= TicksOfLastFlight) _flyAllItemsEnd();
}

// How many rewards can be revealed: at most ten, and 0 if the layout doesn't have exactly ten
// slots. With 0 _placeSlots returns before it touches m_slots[0], and the timer goes on to the
// buttons, so the player can still leave.
size_t GetRewardFrame::_count() const { return m_slots.size() == Slots ? std::min(m_batch.items.size(), Slots) : 0; }

void GetRewardFrame::_showNextItem(size_t index) {
    const auto& [slot, layout, home] = m_slots[index];
    const bool isChoice = m_batch.source == Source_ChoiceOfGift;
    // Everything in the slot is hidden first, then "Ex" and the cell are shown again as needed.
    for (D_Control* part : slot->GetControls()) part->setVisible(false);  // a layout may have more there
    slot->Visible("Ex", isChoice);
    const auto* grid = Get("CanvasFrame.AllItemNew");
    auto* cell = slot->Get<D_ItemNewCanvas>("ItemNewCanvas");
    if (cell) {
        cell->setVisible(true);
        cell->SetMatchItem(m_batch.items[index]);
        cell->SetClickEnabled(false);  // until the reward has landed
        // A tap means different things by source: in a choice it selects the reward, elsewhere it
        // opens the details. The source is captured here, while the item is read from m_batch at
        // the time of the tap.
        cell->SetCallback(
            [this, index, isChoice](D_Control*) {
                if (!isChoice) return _showDetails(m_batch.items[index]);
                _choose(index);
                return true;
            },
            true);
        cell->SetRecursiveCascadeOpacityEnabled(true);
        cell->stopAllActions();
        cell->runAction(act::fadeIn(0.2f));
    }
    slot->setVisible(true);
    slot->setRotation(-180);
    slot->setScale(0.3f);
    // All flights start from the same point, centred over the grid's width: (500 - 80) / 2 = 210
    // for a slot of 80 in a grid of 500. As a flight lasts 0.2 s and a tick 0.1 s, the next reward
    // sets off while this one is still in the air.
    slot->setPosition(Point(float(grid->_width() - slot->_width()) / 2,
                            float(grid->_height()) + GetFixedSize(10) - float(slot->_height()) / 2));
    slot->runAction(
        act::sequence({act::together({act::rotateTo(0.2f, 0), act::moveTo(0.2f, home), act::scaleTo(0.2f, 1)}),
                       act::call([this, index] { _itemFlyEnd(index); })}));
}

void GetRewardFrame::_itemFlyEnd(size_t index) {
    // A flight may end after Close, which empties m_batch, or after a shorter batch has taken
    // over; the index would then lie beyond the items.
    if (!IsShow() || index >= m_batch.items.size()) return;
    const T_ItemCustomData& item = m_batch.items[index];
    if (auto* cell = m_slots[index].node->Get<D_ItemNewCanvas>("ItemNewCanvas")) {
        // Resources and pet eggs don't react to taps, except in a choice, where a tap must be able
        // to select them.
        const bool tellsMore = item.kind != ItemCell_Res && item.kind != ItemCell_PetEgg;
        cell->SetClickEnabled(tellsMore || m_batch.source == Source_ChoiceOfGift);
        LightReward(*cell);
    }
    // For gifts, the first landing already offers a way out, so the player needn't wait until all
    // rewards are revealed.
    if (m_batch.source == Source_Gift || m_batch.source == Source_GiftAgain) Visible("CanvasFrame.CloseCanvas");
    AudioManager::m_pThis->PlayEffect(Sound_Lands);
}

// Called by the timer after the last flight, and by _next when a batch arrives while the buttons
// are already visible. In the second case _bar picks anew and finds the waiting batch.
void GetRewardFrame::_flyAllItemsEnd() {
    m_phase = Phase_Revealed;
    Director::instance()->scheduler().unschedule(this, {this, &GetRewardFrame::_updateItemTimer});
    _showBar(_bar());
}

const char* GetRewardFrame::_bar() {
    // The order of these checks matters. A waiting batch comes first, since buying, choosing or
    // using more now would compete with it; the plain exit leads on to it.
    if (!m_store.empty()) return "ExitBtn";
    if (m_batch.again) return "ShopExitCa";
    const bool hasBack = GetControl("CanvasFrame.OptionalExitCas.BackBtn");  // the only way out of a chosen gift there
    if (m_batch.source == Source_ChoiceOfGift || (m_batch.source == Source_ChosenGift && hasBack))
        return "OptionalExitCas";
    // Going on needs a gift id other than 0 and at least one such gift left in the bag.
    const bool canGoOn = m_batch.gift && CItemMgr::m_pThis->GetItemNumByID(m_batch.gift);
    if (canGoOn && m_batch.source == Source_Gift) return "UseExitCa";
    if (canGoOn && m_batch.source == Source_GiftAgain) return "MultGiftExitCa";
    return "ExitBtn";
}

// shown: null hides all buttons
void GetRewardFrame::_showBar(const char* shown) {
    for (const char* bar : Bars)
        if (D_Control* control = GetControl(std::string("CanvasFrame.") + bar))
            control->setVisible(shown && !strcmp(bar, shown));
    constexpr int UseAgain = 42084, OpenAgain = 34612;
    TextId("CanvasFrame.UseExitCa.ContinueBtn.Label", UseAgain, CItemMgr::m_pThis->GetItemNumByID(m_batch.gift));
    TextId("CanvasFrame.MultGiftExitCa.BtnOnce.Label", OpenAgain);
    Visible("CanvasFrame.StBossLab", shown);
    Text("CanvasFrame.StBossLab", m_batch.note);
    // _bar never returns "BottomCa", so the loop above hides it, and it is shown here next to the
    // buttons of a choice. While another batch waits, it stays hidden like those buttons.
    Visible("CanvasFrame.BottomCa", shown && m_batch.source == Source_ChoiceOfGift && m_store.empty());
    Text("CanvasFrame.ShopExitCa.BuyBtn.TimesLabel", m_batch.source == Source_TenTreasures ? "x10" : "x1");
    Price("CanvasFrame.ShopExitCa.BuyBtn.NumLabel", m_batch.price, GetMainPlayer()->GetCredit());
    // _exit and the _continue methods lock these buttons against a second tap; the next batch
    // needs them working again.
    for (const char* button : {"CanvasFrame.ExitBtn", "CanvasFrame.UseExitCa.ContinueBtn",
                               "CanvasFrame.MultGiftExitCa.BtnOnce", "CanvasFrame.ShopExitCa.BuyBtn"})
        Enable(button);
    const bool isChosen = m_batch.source == Source_ChosenGift;
    Visible({{"CanvasFrame.OptionalExitCas.BackBlueBtn", !isChosen},
             {"CanvasFrame.OptionalExitCas.ContinueBtn", !isChosen},
             {"CanvasFrame.OptionalExitCas.BackBtn", isChosen}});
    // _initBox clears m_choice, so the button of a new choice stays disabled until _choose has
    // marked a reward.
    Enable("CanvasFrame.OptionalExitCas.ContinueBtn", m_choice != Nothing);
    if (GetControl("CanvasFrame.ExitBtn.ImgBkg")) Image("CanvasFrame.ExitBtn.ImgBkg", "ui/res/btn/btn_blue.png");
}

void GetRewardFrame::_clearAllEffect() {
    for (const char* part : {"CanvasFrame.BoxCa", "CanvasFrame.BoxCa.ImgBox"}) Get(part)->StopUIEffect();
    for (const GiftItemUI& slot : m_slots) slot.node->Get("ItemNewCanvas")->StopUIEffect();
}

// ---- leaving

void GetRewardFrame::_exit(bool animated) {
    // From here on a new batch may take over at once, even during the closing animation. It also
    // lets the _next call below take the waiting batch instead of going back to the buttons.
    m_phase = Phase_Idle;
    if (!m_store.empty()) return _next();
    _clearAllEffect();
    _stopClosing();
    // Leaving without animation, or while the guide is active, closes the frame within this call;
    // otherwise it closes 0.2 s later, at the end of the sequence.
    if (!animated || StepManager::m_pThis->IsGuide()) return _closeActionEnd();
    Get("CanvasFrame.ExitBtn")->SetTouchEnable(false);
    Get("CanvasFrame")
        ->runAction(act::sequence(
            {act::scaleBy(0.1f, 0.85f), act::scaleTo(0.1f, 1), act::call(this, &GetRewardFrame::_closeActionEnd)}));
}

void GetRewardFrame::_stopClosing() {
    Get("CanvasFrame")->stopAllActions();
    // An animation stopped halfway would leave the frame at a scale between 0.85 and 1.
    Get("CanvasFrame")->setScale(1);
}

void GetRewardFrame::_closeActionEnd() {
    // Taken out before the frame is popped, because Close resets m_batch and the callback with it.
    // It runs last, so a callback that shows new rewards finds this frame already popped.
    const std::function<void()> closed = std::move(m_batch.closed);
    FrameManager::m_pThis->PopFrame(this, false, true);  // also from below the details of an item
    if (closed) closed();
}

// Drops the batches that still wait as well as the current one. It doesn't run `closed` itself;
// _closeActionEnd does that.
void GetRewardFrame::Close(bool) {
    if (!IsShow()) return;
    _stopClosing();
    _clearAllEffect();
    Director::instance()->scheduler().unschedule(this, {this, &GetRewardFrame::_updateItemTimer});
    m_phase = Phase_Idle;
    m_batch = {};
    m_store.clear();
    BaseFrame::Close(false);
}

void GetRewardFrame::ResetBuyBtn() {
    if (!IsShow()) return;
    for (const char* button :
         {"CanvasFrame.ShopExitCa.BuyBtn", "CanvasFrame.UseExitCa.ContinueBtn", "CanvasFrame.MultGiftExitCa.BtnOnce"})
        Enable(button);
}

void GetRewardFrame::_continueBuyLottery() {
    m_phase = Phase_Idle;  // so that the answer's batch opens at once
    // Locks the button while a purchase is under way, but just if the credit covers the price: at
    // a price of 100, a credit of 100 locks it and 99 leaves it usable. _showBar or ResetBuyBtn
    // unlocks it.
    Get("CanvasFrame.ShopExitCa.BuyBtn")->SetTouchEnable(GetMainPlayer()->GetCredit() < m_batch.price);
    m_batch.again();
}

void GetRewardFrame::_continueUseItem() {
    m_phase = Phase_Idle;
    const u16 gift = m_batch.gift;
    if (const int error = CItemMgr::m_pThis->CheckUseItemValid(gift)) {
        // If the gift can't be used, no new batch will follow, so the frame closes before the
        // message appears.
        Close(false);
        return CItemMgr::m_pThis->AlertUseItemError(error, nullptr);
    }
    Get("CanvasFrame.UseExitCa.ContinueBtn")->SetTouchEnable(false);
    FunctionHelp::WantToDo(Help_Item, {-1, gift, 1}, nullptr);
}

void GetRewardFrame::_continueOpenGift() {
    // The answer's batch would otherwise wait behind the exit button, as the phase is still
    // Phase_Revealed.
    m_phase = Phase_Idle;
    Get("CanvasFrame.MultGiftExitCa.BtnOnce")->SetTouchEnable(false);
    CItemMgr::m_pThis->BatchOpenGift(m_batch.gift, 1);
}

// ---- a choice between several items

void GetRewardFrame::_choose(size_t item) {
    constexpr int Chosen = 319, Slot = 3;  // effects 0 to 2 are the lights from the item's landing
    // Taps on rewards that have landed while others are still flying are ignored; the selection
    // starts together with the buttons.
    if (m_phase != Phase_Revealed) return;
    // Stops just the mark of the previous selection, so its landing lights go on.
    if (m_choice != Nothing) m_slots[m_choice].node->Get("ItemNewCanvas")->StopUIEffectIndex(Slot);
    m_choice = item;
    m_slots[item].node->Get("ItemNewCanvas")->PlayUIEffect(Chosen, Slot);
    Enable("CanvasFrame.OptionalExitCas.ContinueBtn");
}

// Passes on the index of the selection and leaves the frame open. The result comes back as a batch
// with Source_ChosenGift, for which ShowRewardItems clears the way.
void GetRewardFrame::_goShowOpAdd() {
    if (m_choice != Nothing && m_batch.chosen) m_batch.chosen(m_choice);
}
