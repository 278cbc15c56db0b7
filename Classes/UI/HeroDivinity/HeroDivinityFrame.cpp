/*
 * Shows one tier of a hero's divinity and lets the player raise its level. m_tier is the tier on
 * view, which may differ from the hero's own; _step compares the two and yields the level held and
 * the level to come, and the button, slots and attributes are filled from that one result. A click
 * sends a request and changes nothing itself: the answer arrives in _divinityOperate, which
 * repaints at once or after a short animation. While the animation plays, the effect flag blocks
 * paging, closing and further requests.
 */
#include "Classes/UI/HeroDivinity/HeroDivinityFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/DivinityHandler.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/HeroDivinity/HeroDivinitySelFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

constexpr int LastTier = 5;

void HeroDivinityFrame::Show(Hero* hero, int tier) {
    m_hero = hero;
    if (!hero) return;
    // HighestTier is resolved through _getMaxLvl, which reads m_hero, so the hero must be stored
    // first. A tier without a row falls back to tier 1, and without that the form doesn't open.
    m_tier = StaticDB::GetDivinityInfo(tier == HighestTier ? _getMaxLvl() : tier);
    if (!m_tier) m_tier = StaticDB::GetDivinityInfo(1);
    if (m_tier) FormBase2::Show(true);
}

void HeroDivinityFrame::_initUI() {
    Click("#Pre", [this] { _onChange(-1); });
    Click("#Next", [this] { _onChange(1); });
    for (int slot = 1; slot <= int(MsgHeroDivinityInfo::Slots); ++slot) {
        const std::string button = FormatText("#A_%d.Btn", {slot});
        Click(button, [this, slot] {
            if (!IsEffectPlaying()) HeroDivinitySelFrame::m_pThis->Show(m_hero, m_tier->DivinityLevel, u8(slot));
        });
        TouchOutside(button);
    }
    Click("#Btn", [this](D_Control* button) {
        // The tag is the ID of the next level, written by _fillButton at each refresh that leaves
        // the button visible.
        if (!IsEffectPlaying()) RequestDivinityUpGrade(m_hero->id, u32(button->getTag()));
    });
}

void HeroDivinityFrame::_initData() {
    Listen(DivinityAnswered, &HeroDivinityFrame::_divinityOperate);
    Refresh();
}

// The player may have got missing resources meanwhile.
bool HeroDivinityFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (_isTop()) Refresh();
    return rises;
}

void HeroDivinityFrame::_closeClickEvt(D_Control* control) {
    if (!IsEffectPlaying()) FormBase2::_closeClickEvt(control);
}

void HeroDivinityFrame::Refresh() {
    if (!IsShow()) return;
    // Ends the lock that _refreshWithAnim sets; its delayed call comes through here.
    SetEffectPlaying(false);
    _refresh();
}

// ---- tiers

int HeroDivinityFrame::_tierOf() const { return m_hero->divinity ? m_hero->divinity->tier->DivinityLevel : 0; }

// The hero's own tier, plus one if its top step is reached: a finished tier 2 gives 3. A hero
// without divinity gets 1, and a finished tier 5 stays at 5.
int HeroDivinityFrame::_getMaxLvl() const {
    const T_DivinityLevelInfo* level = m_hero->divinity;
    const bool isComplete = level && level->Level >= level->tier->GetTopStep();
    return std::clamp(_tierOf() + isComplete, 1, LastTier);
}

void HeroDivinityFrame::_onChange(int step) {
    constexpr int NotYet = 195719;
    if (IsEffectPlaying()) return;
    const int tier = m_tier->DivinityLevel + step;
    if (tier > _getMaxLvl()) return ShowMsg(NotYet);
    const T_DivinityDotInfo* other = StaticDB::GetDivinityInfo(tier);
    // Going below the first tier, or to one without levels, leaves m_tier as it is. The levels
    // must not be empty, because _step reads their front or back.
    if (other && !other->levels.empty()) m_tier = other;
    _refresh();
}

// Three cases: a finished tier shows its last level and no next; the hero's current tier shows the
// level held and the one after; a tier not yet entered shows the hero's last level from the tier
// before and the new tier's first level.
HeroDivinityFrame::Step HeroDivinityFrame::_step() const {
    const T_DivinityLevelInfo* now = m_hero->divinity;
    const int own = _tierOf(), shown = m_tier->DivinityLevel;
    // The second test may read now, because own is 0 without divinity and shown tiers count from
    // 1.
    if (shown < own || (shown == own && now->Level >= m_tier->GetTopStep())) return {&m_tier->levels.back(), nullptr};
    if (shown == own) return {now, Nth(m_tier->levels, size_t(now->Level) + 1)};
    const T_DivinityDotInfo* next = StaticDB::GetDivinityInfo(own + 1);
    if (!next || next->levels.empty()) return {now, nullptr};
    // If the tier asks for row 5 and the hero's topLevel is 4, missingStars is 5; at 5 or above it
    // is -1 and the way is free.
    return {now, &next->levels.front(), next->TopLevel > m_hero->topLevel ? next->TopLevel : -1};
}

// ---- filling

void HeroDivinityFrame::_refresh() {
    constexpr int FirstTitle = 195702;
    const Step step = _step();
    Image("#Img", "ui/res/Divinity/star0%d.png", m_tier->DivinityLevel);
    TextId("#Title", FirstTitle + m_tier->DivinityLevel);
    Visible({{"#Lv", !step.next}, {"#LvUp", step.next}});
    if (step.next) {
        // Counted back from next rather than taken from now, which may belong to the tier before:
        // entering a tier reads Lv0 to Lv1, not that tier's last level to Lv1.
        Text("#LvUp.L_1", "Lv%d", step.next->Level - 1);
        Text("#LvUp.L_2", "Lv%d", step.next->Level);
    } else if (step.now) {
        Text("#Lv", "Lv%d", step.now->Level);
    }
    _fillButton(step);
    _fillSlots(step);
    _fillAttributes(step);
    const int shown = m_tier->DivinityLevel;
    // The greyed button still takes touches below the last tier, so that _onChange can tell the
    // player that the next tier isn't reached yet.
    Grey("#Next", shown >= _getMaxLvl());
    Get("#Next")->SetTouchEnable(shown < LastTier);
    Enable("#Pre", shown > 1);
}

void HeroDivinityFrame::_fillButton(const Step& step) {
    constexpr int NeedsStars = 195720;
    // The button needs both a next level and enough stars. Otherwise the tip takes its place and
    // gives the reason.
    const bool canRise = step.next && step.missingStars < 0;
    Visible({{"#Btn", canRise}, {"#CanvasItems", canRise}, {"#Tip", !canRise}});
    if (!canRise) {
        if (!step.next) return TextId("#Tip", Phrase::HighestLevel);
        const TopLevelInfo* needed = StaticDB::GetTopLevelInfoByLvl(step.missingStars);
        return needed ? TextId("#Tip", NeedsStars, needed->Lv) : Text("#Tip", "");
    }
    const std::vector<TypeResInfoBig>& costs = step.next->Cost;
    auto* cells = Get<D_Canvas>("#CanvasItems");
    cells->ForEach("A_%d", 1, 2, [&](D_Canvas& cell, int n) {
        // Costs are read only for visible cells; with one cost the second cell is hidden and
        // costs[1] is never touched.
        cell.setVisible(n <= int(costs.size()));
        if (cell.isVisible()) ItemIn(cell, true).SetTypeResInfoBig(costs[n - 1], true, 0, true);
    });
    PlaceRow(cells, Gaps_Around);
    TextId("#Btn.Label", step.next->Level > 1 ? Phrase::Upgrade : Phrase::Activate);
    Get("#Btn")->setTag(step.next->ID);
    Enable("#Btn", std::ranges::all_of(costs, [](const TypeResInfoBig& cost) { return IsPlayerTypeResEnough(&cost); }));
}

// A hero who is about to enter the next tier has no open slots there yet.
int HeroDivinityFrame::_openSlots(const Step& step) const {
    return step.now && (!step.next || step.next->tier == step.now->tier) ? step.now->TagNum : 0;
}

void HeroDivinityFrame::_fillSlots(const Step& step) {
    const T_DivinityLevelInfo* any = step.next ? step.next : step.now;
    // The last level of a tier tells how many slots it can have. With 2 open and 4 in all, places
    // 0 and 1 are open, 2 and 3 show a lock, and later ones are dimmed without a lock.
    const int all = any ? any->tier->levels.back().TagNum : 0;
    for (int place = 0; place < int(MsgHeroDivinityInfo::Slots); ++place)
        _fillSlot(*Get<D_Canvas>(FormatText("#A_%d", {place + 1})), place, _openSlots(step), all);
}

void HeroDivinityFrame::_fillSlot(D_Canvas& slot, int place, int open, int all) {
    constexpr int Empty = 931183;
    const MsgHeroDivinityInfo* info =
        place < open ? Player_Divinity::m_pThis->GetHeroDivinityInfo(m_hero->id) : nullptr;
    // Tiers count from 1 and the array from 0. A closed place, or a hero without info, gets an
    // empty effect, so the code below needs no further case.
    const MsgHeroDivinityInfo::Effect held =
        info ? info->tiers[m_tier->DivinityLevel - 1].slots[place] : MsgHeroDivinityInfo::Effect{};
    const T_DivinityEffectInfo* effect = StaticDB::GetDivinityEffectInfo(held.id);
    slot.Image("A",
               effect ? FormatText("ui/res/Divinity/metal_%d.png", {effect->Rare}) : "ui/res/Divinity/metal_0.png");
    slot.Get("A")->setOpacity(place < all ? 255 : 102);
    // The label shows in an open slot that holds a known effect or nothing at all. A held id
    // without a row in the table keeps it hidden.
    slot.Visible({{"P", effect},
                  {"Btn", effect},
                  {"L", place >= open && place < all},
                  {"N", place < open && (effect || !held.id)}});
    if (!effect) return slot.TextId("N", Empty);
    slot.Get<D_PropertyCanvas>("P")->SetPropertyTip(Hero_Attr(Player_Divinity::AttributeOf(effect->EffectID)));
    slot.Text("N", "+%d%s", held.value, Player_Divinity::UnitOf(effect->EffectID));
}

void HeroDivinityFrame::_fillAttributes(const Step& step) {
    constexpr Hero_Attr OpenSlots{88};
    constexpr std::pair<DivinityEffect, i32 T_DivinityLevelInfo::*> Attributes[] = {
        {Divinity_God, &T_DivinityLevelInfo::GodDamage},
        {Divinity_Demon, &T_DivinityLevelInfo::DemonDamage},
        {Divinity_GodPercent, &T_DivinityLevelInfo::GodDamagePercentage},
        {Divinity_DemonPercent, &T_DivinityLevelInfo::DemonDamagePercentage},
        {Divinity_Protection, &T_DivinityLevelInfo::DivinityProtection},
    };
    std::vector<T_HeroProperty> rows;
    // This row appears when the next level opens more slots, such as 2 to 3. On entering a new
    // tier it starts from 0.
    if (step.next && step.next->TagNum > _openSlots(step))
        rows.push_back({.attr = OpenSlots, .value = _openSlots(step), .next = step.next->TagNum});
    for (const auto& [effect, value] : Attributes) {
        // An attribute that is 0 both now and at the next level gets no row. A missing level
        // counts as 0, and without a next level the list draws no arrow.
        const i32 now = step.now ? step.now->*value : 0, next = step.next ? step.next->*value : 0;
        if (now || next)
            rows.push_back({.attr = Hero_Attr(Player_Divinity::AttributeOf(effect)),
                            .value = now,
                            .next = next,
                            .prefix = "+",
                            .suffix = Player_Divinity::UnitOf(effect)});
    }
    Get<D_HeroPropertyListBox>("#List")->SetDatas(rows, {.showArrow = step.next != nullptr});
}

// ---- answers

void HeroDivinityFrame::_divinityOperate(MSG_RESP_DIVINITY_OPERATE* message) {
    // Answers about another hero are ignored. A cast needs no repaint here, since the effect isn't
    // in a slot until it is taken.
    if (!IsShow() || message->info.hero != m_hero->id) return;
    if (message->operation == DivinityOperation_Take) _refresh();
    if (message->operation == DivinityOperation_Level) _refreshWithAnim();
}

void HeroDivinityFrame::_refreshWithAnim() {
    constexpr int Risen = 777, Unlocked = 776;
    constexpr float Glow = 0.5f;
    SetEffectPlaying(true);
    _playUIEffect(Risen, "#Img");
    const MsgHeroDivinityInfo* info = Player_Divinity::m_pThis->GetHeroDivinityInfo(m_hero->id);
    // The locks still show the last filling, while _step and info give the present state. A lock
    // that is visible at a place now open, with a known effect in it, has therefore just been
    // opened.
    for (int place = 0; info && place < _openSlots(_step()); ++place) {
        const std::string lock = FormatText("#A_%d.L", {place + 1});
        const u16 effect = info->tiers[m_tier->DivinityLevel - 1].slots[place].id;
        if (Get(lock)->isVisible() && StaticDB::GetDivinityEffectInfo(effect)) _playUIEffect(Unlocked, lock);
    }
    Get<D_HeroPropertyListBox>("#List")->PlayUpgradeEffect();
    D_Control* emblem = Get("#Img");
    // Drops a repaint still waiting from an earlier rise, so that it can't cut this animation
    // short.
    emblem->stopAllActions();
    emblem->runAction(engine::act::sequence({engine::act::delay(Glow), engine::act::call([this] { Refresh(); })}));
}
