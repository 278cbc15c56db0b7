/*
 * Lets the player choose food for a hero, previews the levels it brings and sends it. m_foods is
 * the shared state: the list and the five places hold only indexes into it, so they must be
 * emptied or bound anew whenever it changes. _addItem and _delItem change the chosen counts and
 * then call _refreshChosen, which redraws cells, places, bars and properties. _feed sends the
 * choice and sets m_isEating, which blocks another meal until _refresh finds that no answer is
 * awaited any more.
 */
#include "Classes/UI/Hero/HeroExpUpgradeSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ScrollViewEx.h"

constexpr u16 FeedSound = 903;
constexpr const char* Place = "#CanvasSelectedItems.CanvasItem%d";

// A long press moves more at a time from a large heap.
static int heldStep(int count) { return std::min(count, count < 30 ? 10 : count / 3); }

void HeroExpUpgradeSubFrame::_beginUI() {
    HeroUpgradeBaseSubFrame::_beginUI();
    Click(m_submit, &HeroExpUpgradeSubFrame::_onClickButtonSubmit);
    if (GetControl("#ButtonAuto")) Click("#ButtonAuto", &HeroExpUpgradeSubFrame::_onClickButtonAuto);
    const auto goTo = [this](const char* button, E_HeroUpgrade kind) {
        if (GetControl(button))
            Click(button, [this, kind] {
                if (!_isBusy()) HeroUpgradeFrame::m_pThis->Show(m_hero, kind, true);
            });
    };
    goTo("#ButtonAwake", Upgrade_Awake);
    goTo("#ButtonQuickUp", Upgrade_Quick);
    ForEach(Place, 1, Places, [this](D_Canvas& place, int n) {
        // The layout counts places from 1, m_places from 0. The tag carries the index to the
        // handlers for clicks and long presses.
        place.setTag(n - 1);
        place.AppendEvent(Evt_Down, {this, &HeroExpUpgradeSubFrame::_press});
        place.AppendEvent(Evt_Keep, {this, &HeroExpUpgradeSubFrame::_onClickSelectedItemKeep});
        place.OnClick([this](D_Control* place) {
            const auto n = size_t(place->getTag());
            if (!std::exchange(m_held, false) && !m_places.IsEmpty(n)) _delItem(m_places[n], 1);
        });
    });
    m_list.OnClick(this, [](HeroExpUpgradeSubFrame* self, size_t index) {
        // Only a patient page refuses taps during the effect; on the others the player can go on
        // choosing.
        if (self->m_isPatient && self->_isBusy()) return false;
        PlayClickSound();
        if (!std::exchange(self->m_held, false)) self->_onClickFood(index);
        return false;
    });
    m_list.Bind(this, "#ListBoxItems", &HeroExpUpgradeSubFrame::_fillCell);
}

void HeroExpUpgradeSubFrame::_beginData() {
    // Set before the base class begins, so that a fill during its start sets the bars directly.
    m_isFirstFill = true;
    HeroUpgradeBaseSubFrame::_beginData();
    Listen(HeroEffectTold, &HeroExpUpgradeSubFrame::_playTargetEffect);
    Listen(SecondPassed,
           [this] {  // a refusal without a message; news of the eaten food comes a little before the answer
               // Acts only when two checks in a row find the page eating with no answer awaited.
               // The first just sets m_isSilent, the second refreshes, and that clears m_isEating,
               // so it happens once.
               const bool isSilent = m_isEating && !Awaited::IsBy(this);
               if (std::exchange(m_isSilent, isSilent) && isSilent) _refresh(true);
           });
}

void HeroExpUpgradeSubFrame::Close(bool animated) {
    if (GetRoot()) {
        if (D_Control* panel = GetControl("#CanvasExp")) {
            _stopUIEffect("#CanvasExp.ProgressExp");
            panel->stopAllActions();
        }
        // The places and the list refer to m_foods by index, so they are emptied before the vector
        // is.
        m_places.Clear();
        m_list.BindItemDatas({});
        m_foods.clear();
    }
    HeroUpgradeBaseSubFrame::Close(animated);
}

bool HeroExpUpgradeSubFrame::_hasEater() const { return m_hero && m_hero->info; }

void HeroExpUpgradeSubFrame::_refresh(bool keepOffset) {
    if (!IsShow() || !_hasEater()) return;
    // Asked anew rather than set to false: a page that was closed and opened again during a meal
    // stays blocked until the answer comes.
    m_isEating = Awaited::IsBy(this);
    // The old indexes may mean other food in the new m_foods, so the player's choice is dropped
    // here.
    m_places.Clear();
    m_foods = _getFoods();
    m_list.BindItemDatas(_listOrder(), keepOffset);
    if (GetControl("#CanvasEmpty")) Visible("#CanvasEmpty", m_foods.empty());
    _refreshChosen();
}

// ---- the list and the five places

void HeroExpUpgradeSubFrame::_fillCell(D_Canvas& cell, size_t index) {
    cell.AppendEvent(Evt_Down, {this, &HeroExpUpgradeSubFrame::_press});
    cell.AppendEvent(Evt_Keep, {this, &HeroExpUpgradeSubFrame::_onClickItemKeep});
    _fillFood(cell, m_foods[index], false);
}

void HeroExpUpgradeSubFrame::_fillFood(D_Canvas& cell, const HeroFood& food, bool isChosen) {
    auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    // With 10 held and 4 chosen, the list shows 6 and the place shows 4 with the exp of a single
    // piece above. Only a cell in the list turns grey, when nothing is left.
    item->SetItem(u16(food.id), {.count = isChosen ? food.chosen : food.left(), .topNum = isChosen ? food.exp : 0});
    item->SetGray(!isChosen && !food.left());
}

void HeroExpUpgradeSubFrame::_refreshChosen(bool isMore) {
    // Cell i shows m_foods[i] because _listOrder binds the indexes in their natural order; another
    // order would break this loop and _onClickItemKeep. Cells that don't exist at the moment are
    // skipped.
    for (int i = 0; i < m_list.Count(); ++i)
        if (D_Canvas* cell = m_list.GetCellByIndex(i)) _fillFood(*cell, m_foods[i], false);
    _showPlaces();
    _refreshExp();
    _refreshProperties(isMore);
}

void HeroExpUpgradeSubFrame::_showPlaces() {
    ForEach(Place, 1, Places, [this](D_Canvas& place, int n) {
        const bool isFilled = !m_places.IsEmpty(size_t(n) - 1);
        // Only the custom parts, such as the item, are hidden in an empty place; the rest of the
        // place stays visible.
        for (D_Control* part : place.GetControls())
            if (part->GetKind() == Kind_Custom) part->setVisible(isFilled);
        if (isFilled) _fillFood(place, m_foods[m_places[n - 1]], true);
    });
}

// ---- choosing

int HeroExpUpgradeSubFrame::_calcExpAdd() const {
    int sum = 0;
    for (size_t index : m_places.GetAll()) sum += m_foods[index].chosen * m_foods[index].exp;
    return sum;
}

bool HeroExpUpgradeSubFrame::_choose(size_t index, int count) {
    // Food that is chosen already keeps its place and only its count grows, so a new place is
    // taken just for a new kind. The count is cut to what is left: asking for 10 of 3 adds 3.
    if (!m_places.Has(index) && !m_places.Add(index)) return false;
    m_foods[index].chosen += std::min(count, m_foods[index].left());
    return true;
}

void HeroExpUpgradeSubFrame::_addItem(size_t index, int count) {
    constexpr int NoneLeft = 40082;
    // On a patient page the chosen food is still in its places and belongs to the meal on its way,
    // so it mustn't change. Other pages have emptied their places in _feed.
    if (m_isPatient && m_isEating) return;
    // Compares the room with the exp chosen so far, not with the exp after this piece. With room
    // for 100 and 90 chosen, a piece worth 50 is still accepted.
    if (!_canUpgrade()) return _sayFull();
    if (!m_foods[index].left()) return ShowMsg(NoneLeft);
    if (_choose(index, count)) _refreshChosen(true);
}

void HeroExpUpgradeSubFrame::_sayFull() { ShowMsg(m_fullText); }

void HeroExpUpgradeSubFrame::_delItem(size_t index, int count) {
    if (m_isPatient && m_isEating) return;
    HeroFood& food = m_foods[index];
    // Never falls below 0. At 0 the food gives up its place, so a filled place always has at least
    // one piece.
    food.chosen -= std::min(count, food.chosen);
    if (!food.chosen) m_places.Remove(index);
    _refreshChosen();
}

void HeroExpUpgradeSubFrame::_clearSelectedItems() {
    // The counts are reset first, because the places are what tells which foods have one.
    for (size_t index : m_places.GetAll()) m_foods[index].chosen = 0;
    m_places.Clear();
}

void HeroExpUpgradeSubFrame::_onClickFood(size_t index) { _addItem(index, 1); }

void HeroExpUpgradeSubFrame::_press(D_Control*) { m_held = false; }

void HeroExpUpgradeSubFrame::_onClickItemKeep(D_Control* cell) {
    // A finger that is scrolling the list also stays down, and that mustn't count as a long press.
    if (_isBusy() || m_list.GetListBox()->IsMoved()) return;
    for (int i = 0; i < m_list.Count(); ++i) {
        if (m_list.GetCellByIndex(i) != cell) continue;
        const HeroFood& food = m_foods[i];
        if (food.held < 2) return;  // for a single piece a long press works like a tap
        const i64 room = _calcNeedExpToMaxLevel() - _calcExpAdd();
        // Pieces until the hero is full, rounded up: room for 250 and 100 exp a piece give (250 +
        // 99) / 100 = 3, so of 20 pieces 3 are added and not 10. Without room it is 1, which lets
        // _addItem tell the player that the hero is full.
        const i64 useful = food.exp > 0 && room > 0 ? (room + food.exp - 1) / food.exp : 1;
        m_held = true;
        return _addItem(i, int(std::min<i64>(heldStep(food.left()), useful)));
    }
}

void HeroExpUpgradeSubFrame::_onClickSelectedItemKeep(D_Control* place) {
    const auto n = size_t(place->getTag());
    if (_isBusy() || !place->IsPressed() || m_places.IsEmpty(n)) return;
    // Set before the food changes, so that the click at the end of this press doesn't take one
    // more piece away.
    m_held = true;
    _delItem(m_places[n], heldStep(m_foods[m_places[n]].chosen));
}

// ---- the automatic choice: as much as the hero can take and no more, unless even the first piece exceeds that

std::vector<size_t> HeroExpUpgradeSubFrame::_listOrder() const {
    std::vector<size_t> order(m_foods.size());
    for (size_t i = 0; i < order.size(); ++i) order[i] = i;
    return order;
}

std::vector<size_t> HeroExpUpgradeSubFrame::_getAutoOrder() {
    std::vector<size_t> order = _listOrder();
    std::ranges::reverse(order);
    return order;
}

// Goes through the food in automatic order and takes as many whole pieces as fit. With a need of
// 1000, one piece of 500 and nine of 100, it takes the 500 and then five of the 100s. The division
// requires that each food gives exp above 0, which _getFoods ensures here and overriding pages
// must ensure too.
void HeroExpUpgradeSubFrame::_fillPlaces() {
    _clearSelectedItems();
    i64 need = _calcNeedExpToMaxLevel();
    for (size_t index : _getAutoOrder()) {
        const HeroFood& food = m_foods[index];
        const i64 count = std::min<i64>(need / food.exp, food.held);
        if (count < 1) continue;
        // All five places are taken, so no further kind can be added.
        if (!_choose(index, int(count))) break;
        need -= count * food.exp;
    }
    // Nothing fitted, for instance because each piece is worth more than the need. One piece of
    // the list's first food is chosen, so the button still has an effect.
    if (m_places.GetAll().empty() && !m_foods.empty()) _choose(0, 1);
}

void HeroExpUpgradeSubFrame::_onClickButtonAuto() {
    if (_isBusy() || m_isEating) return;
    _fillPlaces();
    _refreshChosen();
}

// ---- feeding

bool HeroExpUpgradeSubFrame::_isPrecious(const HeroFood& food) {
    constexpr int Purple = 3;
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(food.id));
    return item && item->Quality >= Purple;
}

void HeroExpUpgradeSubFrame::_onClickButtonSubmit() {
    if (_isBusy() || m_isEating) return;
    AlertSimpleFrame* question = AlertSimpleFrame::m_pThis;
    const bool asks =
        std::ranges::any_of(m_places.GetAll(), [this](size_t index) { return _isPrecious(m_foods[index]); });
    // The player is asked only if a chosen food is precious and he hasn't ticked the box for this
    // question. With m_question 0 there is no box and no such exemption.
    if (!asks || (m_question && question->IsIgnorCheck(m_question))) return _feed();
    question->Show(Phrase::Notice, m_questionText, [this] { _feed(); });
    if (m_question) question->UseIgnorCheckBox(true, m_question);
}

void HeroExpUpgradeSubFrame::_eatItems() {
    std::vector<ItemInfo> items;
    for (size_t index : m_places.GetAll()) items.push_back({u16(m_foods[index].id), u16(m_foods[index].chosen)});
    RequestUseItem(m_hero ? m_hero->id : 0, m_purpose, items.data(), int(items.size()));
}

void HeroExpUpgradeSubFrame::_feed() {
    // Checked again because the call may come from the question's callback, after the state has
    // changed.
    if (m_isEating || m_places.GetAll().empty()) return;
    const Awaited meal(this);  // the page waits, not its button, because it may close and open again meanwhile
    _eatItems();
    AudioManager::m_pThis->PlayEffect(FeedSound);
    m_isEating = true;
    // Restarts the check for silence, so a mark left from before can't trigger a refresh at the
    // next second.
    m_isSilent = false;
    if (m_isPatient) return;
    // Counts the food as eaten at once: 10 held and 4 chosen become 6 held and 0 chosen. What is
    // left stays 6, so the list's cells remain right and only the places are redrawn. It must
    // follow _eatItems, which reads the chosen counts.
    for (size_t index : m_places.GetAll()) m_foods[index].held -= std::exchange(m_foods[index].chosen, 0);
    m_places.Clear();
    _showPlaces();
}

// ---- the result

void HeroExpUpgradeSubFrame::_refreshExp() {
    const int add = _calcExpAdd();
    const bool hasRoom = _calcNeedExpToMaxLevel() > 0;
    Enable(m_submit, add > 0 && !m_isEating);
    if (GetControl("#ButtonAuto")) {
        // Exactly one of the two buttons is visible. Automatic choice is offered while nothing is
        // chosen and there is room; a full hero sees the submit button, disabled.
        Visible({{m_submit, add > 0 || !hasRoom}, {"#ButtonAuto", !add && hasRoom}});
        Enable("#ButtonAuto", !m_foods.empty() && !m_isEating);
    }
    _showExp(add);
    m_isFirstFill = false;
}

void HeroExpUpgradeSubFrame::_showBars(i64 now, i64 then, i64 maximum, int add) {
    auto* panel = Get<D_Canvas>("#CanvasExp");
    panel->Text("LabelExp", "%d/%d", then, maximum);
    panel->Visible("LabelExpPlus", add > 0);
    panel->Text("LabelExpPlus", "+%d", add);
    // The text may exceed the maximum, but the bar for the preview is cut to it: 120 of 100 reads
    // 120/100 and fills the bar.
    for (const auto& [name, value] : {std::pair{"ProgressExpPre", std::min(then, maximum)}, {"ProgressExp", now}}) {
        auto* bar = panel->Get<D_ProgressEx>(name);
        bar->SetMaximum(int(maximum));
        m_isFirstFill ? bar->SetContentValue(int(value)) : bar->RunContentToValue(int(value));
    }
}

// ---- levels

std::vector<HeroFood> HeroExpUpgradeSubFrame::_getFoods() {
    std::vector<HeroFood> foods;
    for (const auto& [id, item] : StaticDB::GetItemDBInfos()) {
        // Only items of type 0 with a positive Data count as food; Data becomes the exp of one
        // piece.
        const ItemInfo* held = item.ItemType == 0 && item.Data > 0 ? CItemMgr::m_pThis->GetItemByID(id) : nullptr;
        if (held && held->count) foods.push_back({id, held->count, item.Data});
    }
    return foods;
}

i64 HeroExpUpgradeSubFrame::_calcNeedExpToMaxLevel() {
    // The exp table is cumulative, so the entry for the level before the last is the total at
    // which the last begins. With 5000 there and 4200 gained, 800 are needed. The result is 0 or
    // less for a full hero, and callers treat both as no room.
    return i64(StaticDB::GetHeroUpgradeExp(m_hero->info->Id, u8(m_hero->info->MaxLvl - 1))) - m_hero->exp;
}

// The exp within a level, and how much the level takes. At the last level the bar is full.
static std::pair<i64, i64> progress(u16 hero, int level, i64 exp) {
    // The total exp at which a level ends, 0 below level 1. If level 3 ends at 600 and level 4 at
    // 1000, a hero of level 4 with 750 has 150 of 400.
    const auto until = [&](int level) { return level < 1 ? 0 : i64(StaticDB::GetHeroUpgradeExp(hero, u8(level))); };
    // The last level has no end in the table. Its bar borrows the span of the level before, once
    // as value and once as maximum, and so appears full.
    if (!until(level)) return {until(level - 1) - until(level - 2), until(level - 1) - until(level - 2)};
    return {exp - until(level - 1), until(level) - until(level - 1)};
}

void HeroExpUpgradeSubFrame::_showExp(int add) {
    const T_HeroInfo& info = *m_hero->info;
    const i64 exp = i64(m_hero->exp) + add;
    int level = StaticDB::GetHeroLevel(info.Id, u32(exp));
    // If the food would lift the hero to the last level, the bar shows the level before it, where
    // the gained exp can still be compared with a real maximum.
    if (m_hero->level < info.MaxLvl && level == info.MaxLvl) --level;
    const auto [then, maximum] = progress(info.Id, level, exp);
    _showBars(progress(info.Id, m_hero->level, m_hero->exp).first, then, maximum, add);
    const bool canAwake = m_hero->IsCanPromotion() && StaticDB::GetHeroAwarkInfo(info.Id);
    Visible(
        {{"#ButtonAwake", canAwake}, {"#ButtonQuickUp", !canAwake && (m_hero->level < info.MaxLvl || info.NextID)}});
    const D_Control *awake = Get("#ButtonAwake"), *quick = Get("#ButtonQuickUp");
    D_Canvas* both = awake->GetCanvas();
    // The row is laid out only if the buttons stand side by side and are alone in their canvas.
    // Buttons at the same x share one spot, and other controls there would be moved along.
    const bool areBeside = awake->getPositionX() != quick->getPositionX();
    if (areBeside && both == quick->GetCanvas() && both->GetControls().size() == 2) PlaceRow(both, 0);
}

void HeroExpUpgradeSubFrame::_refreshProperties(bool isMore) {
    const u32 exp = u32(m_hero->exp + _calcExpAdd());
    const int levels = StaticDB::GetHeroLevel(m_hero->info->Id, exp) - m_hero->level;
    // Added food that brings no level leaves the properties as they are. After a removal they are
    // filled even for 0 levels, because a gain shown before may have to vanish.
    if (isMore && !levels) return;
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")->SetLevelChangeDatas(m_hero, levels, Attr_LevelIcon, 0);
    _showTop();
}

void HeroExpUpgradeSubFrame::_showTop() {
    if (auto* view = dynamic_cast<D_ScrollViewEx*>(GetControl("#ScrollView"))) view->ReflashView();
}

void HeroExpUpgradeSubFrame::_lightBar() {
    constexpr u16 Light = 418;
    _stopUIEffect("#CanvasExp.ProgressExp");
    _playUIEffect(Light, "#CanvasExp.ProgressExp");
}

void HeroExpUpgradeSubFrame::_playTargetEffect(u16 effect) {
    if (effect != Effect_Level || !IsShow()) return;
    // During automatic upgrading the effects are left out and HeroAnswered is sent at once.
    if (HeroUpgradeFrame::m_pThis->IsAutoUpgradeEnabled()) return NC::Notify(HeroAnswered);
    _setBusy(true);
    TellHeroEffect(Effect_Card);
    _lightBar();
    D_Control* panel = Get("#CanvasExp");
    // Stops a lighting of the rows that is still pending from an earlier level, so that only the
    // new one runs, 0.3 seconds from now. Close stops it too, because the call uses this page.
    panel->stopAllActions();
    const auto lightRows = [this] {  // the pages for skills have none
        if (auto* rows = dynamic_cast<D_HeroPropertyListBox*>(GetControl("#HeroPropertyListBox")))
            rows->PlayUpgradeEffect();
    };
    panel->runAction(engine::act::sequence({engine::act::delay(0.3f), engine::act::call(lightRows)}));
}
