// The workshop's left side: the rune that is forged, or the runes that are melted.
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Player_HeroRune.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/RuneHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"
#include "Classes/UI/HeroRune/HeroRuneDeTipFrame.h"
#include "Classes/UI/HeroRune/HeroRuneSmithingFrame.h"
#include "engine/Action.h"

// ---- forging

void HeroRuneSmithingFrame::_choose(u16 rune) {
    // The rune must have a level row, since m_source is read right below without a test. The old
    // row is kept to tell a new choice from a second tap on the same rune.
    const T_EquipmentLvlInfo* before = std::exchange(m_source, StaticDB::GetRunesLvlInfoById(rune));
    std::vector<int> goals;
    // Levels count from 1, so the last one equals the size of the list. A rune of level 3 out of 5
    // offers 4 and 5, and one at the top offers nothing.
    for (size_t level = m_source->level + 1u; level <= m_source->owner->levels.size(); ++level)
        goals.push_back(int(level));
    // Choosing the same rune again leaves the menu alone, so the goal that the player picked
    // stays.
    if (m_source != before && !goals.empty()) m_goals.Offer(goals);
    _refreshLeftSmithing(1);
}

// Clearing m_target makes a click on the forge button return early, even if a goal was reachable
// before. The picker falls back to a single rune.
void HeroRuneSmithingFrame::_showHint(int hint) {
    m_target = nullptr;
    Visible({{"#LabelHint", true}, {"#CanvasSelectedItems", false}, {"#ImageUpgrade", false}});
    TextId("#LabelHint", hint);
    Enable("#ButtonSmithing", false);
    m_picker->SetPicker(1, 1, 1);
}

// Redraws the forging side from m_source and the goal menu, for the wished number of runes. Past
// the first return, m_target ends up either as the row that the plan can reach or as null.
void HeroRuneSmithingFrame::_refreshLeftSmithing(int count) {
    constexpr int ChooseOne = 2448, AtTheTop = 44420, TooFewRunes = 2510;
    if (!IsShow() || m_mode != Mode_Forge) return;
    auto* cell = Get<D_RuneCanvas>("#CanvasLeftSmithing.RuneCanvas");
    const bool isAtTop = m_source && m_source->level >= m_source->owner->levels.size();
    Visible({{"#ToLv", m_source && !isAtTop}, {"#CanvasLeftSmithing.LabelName", m_source}});
    Image("#CanvasLeftSmithing.ImageRuneLight", m_type ? "ui/res/HeroNew/spar_18.png" : "ui/res/HeroNew/spar_17.png");
    m_source ? cell->SetRune(m_source->id, 1) : cell->SetUnknowRune(u32(m_type));
    if (!m_source) return _showHint(ChooseOne);
    TextId("#CanvasLeftSmithing.LabelName", m_source->owner->NameID);
    // This test must stand before the goal is read. For a rune at the top _choose offers no goals,
    // so the menu may still hold those of an earlier rune.
    if (isAtTop) return _showHint(AtTheTop);
    const T_EquipmentLvlInfo& target = m_source->owner->levels[size_t(m_goals.Get()) - 1];
    const ForgePlan plan(*m_source, target, count);
    if (!plan.isPossible) {
        _showHint(TooFewRunes);
        return Visible("#ImageUpgrade");
    }
    m_target = &target;
    Visible({{"#LabelHint", false}, {"#CanvasSelectedItems", true}, {"#ImageUpgrade", true}});
    _showCosts(plan);
    m_picker->SetPicker(u32(plan.most), u32(plan.count), 1);
    cell->SetRune(m_source->id, plan.count);
    Enable("#ButtonSmithing", plan.HasThings() && _canPayEssence(plan));
}

// Essence that the player's items could supply counts too. So the forge button can be enabled
// while the purse alone is short, and the click then offers those items.
bool HeroRuneSmithingFrame::_canPayEssence(const ForgePlan& plan) const {
    return my<Player_Wealth>()->GetRedEssence() >= plan.essence ||
           Player_Res::IsOwnResItem({{ResourceType::RedEssence, i32(plan.essence)}});
}

void HeroRuneSmithingFrame::_showCosts(const ForgePlan& plan) {
    std::vector<T_ItemCustomData> costs{
        {.id = ResourceType::RedEssence, .count = i32(plan.essence), .kind = ItemCell_Res}};
    const auto add = [&](const std::map<u16, int>& things) {
        for (const auto& [id, count] : things)
            costs.push_back({.id = id, .count = count, .ownedCount = CItemMgr::m_pThis->GetItemNumByID(id)});
    };
    add(plan.materials);
    add(plan.runes);
    m_costs.BindItemDatas(costs);
}

static void forge(const ForgePlan& plan, const T_EquipmentLvlInfo& source, const T_EquipmentLvlInfo& target) {
    // From level 3 to 4 the request names the source rune and the count. From 3 to 6 it names the
    // target and the runes to spend, as the plan lists them.
    if (source.level + 1 >= target.level) return RequestUpgradeRunes(source.id, plan.count);
    std::vector<ItemInfo> runes;
    for (const auto& [id, count] : plan.runes) runes.push_back({id, u16(count)});
    RequestUpgradeRunesEx(target.id, runes);
}

void HeroRuneSmithingFrame::_onClickButtonSmithing() {
    constexpr int TooLittle = 34336, NoRoom = 44376;
    constexpr u16 Glow = 733;
    if (IsEffectPlaying() || !m_source || !m_target) return;
    // The plan is made anew from the picker's present value. Essence is checked again because
    // _canPayEssence also accepts what isn't in the purse yet.
    const ForgePlan plan(*m_source, *m_target, int(m_picker->GetValue()));
    if (my<Player_Wealth>()->GetRedEssence() < plan.essence) {
        if (!Player_Res::AlertSupplyWithItem({{ResourceType::RedEssence, i32(plan.essence)}}, this)) ShowMsg(TooLittle);
        return;
    }
    const T_ItemInfo* item = CItemMgr::GetItemDBInfo(m_target->id);
    // Forging is refused once the target rune fills a stack: with a StackNum of 999, holding 998
    // still passes. Without a database row there is no such limit.
    if (Refuse(item && CItemMgr::m_pThis->GetItemNumByID(m_target->id) >= item->StackNum, NoRoom)) return;
    _playUIEffect(Glow, "#CanvasLeftSmithing");
    // The player may choose another rune before the call, so the call keeps this one.
    _play("#CanvasLeftSmithing", 1, [this, plan, source = m_source, target = m_target] {
        const Awaited tap(GetControl("#ButtonSmithing"));
        forge(plan, *source, *target);
    });
}

// Blocks the window until half a second after the request. Then only its button waits for the answer.
void HeroRuneSmithingFrame::_play(const char* path, float seconds, std::function<void()> request) {
    using namespace engine::act;
    // Both callers test IsEffectPlaying first. Otherwise stopAllActions could drop a running
    // sequence on the same control, together with its request.
    SetEffectPlaying(true);
    D_Control* control = Get(path);
    control->stopAllActions();
    control->runAction(
        sequence({delay(seconds), call(std::move(request)), delay(0.5f), call([this] { SetEffectPlaying(false); })}));
}

// ---- melting

void HeroRuneSmithingFrame::_melt(u16 rune, bool many) {
    constexpr int PurseFull = 2088;
    if (!m_melting.Add(rune, many)) ShowMsg(PurseFull);
    _refreshLeftDecompose();
}

void HeroRuneSmithingFrame::_onClickPlaceKeep(D_Control* place) {
    if (IsEffectPlaying() || !place->IsPressed()) return;
    m_wasHeld = true;
    m_melting.Remove(size_t(place->getTag()) - 1, true);
    _refreshLeftDecompose();
}

void HeroRuneSmithingFrame::_refreshLeftDecompose() {
    const auto& places = m_melting.GetPlaces();
    ForEach("#CanvasSelectedRunes.CanvasRune%d", 1, RuneMelting::Places, [&](D_Canvas& place, int n) {
        auto* cell = place.Get<D_RuneCanvas>("RuneCanvas");
        const RuneMelting::Place& chosen = places[size_t(n) - 1];
        chosen.rune ? cell->SetRune(chosen.rune, m_melting.IsWhole() ? -1 : chosen.count) : cell->Clear();
    });
    for (int i = 0; i < m_items.Count(); ++i)
        if (D_Canvas* cell = m_items.GetCellByIndex(i)) _fillItem(*cell, m_items.GetItems()[i]);
    Text("#LabelAmount", "%d", my<Player_Wealth>()->GetRunesMoney());
    Text("#LabelAmountPlus", "+%d", m_melting.GetGain());
    Enable("#ButtonDecompose", m_melting.GetGain() > 0);
}

void HeroRuneSmithingFrame::_onClickButtonDecompose() {
    if (IsEffectPlaying() || !m_melting.GetGain()) return;
    // When IsWhole() holds, melting waits for the callback of another window. That may come late,
    // so _doDecomposePlaying tests the state again.
    if (!m_melting.IsWhole()) return _doDecomposePlaying();
    HeroRuneDeTipFrame::m_pThis->Show(m_melting.GetRunes(), [this] { _doDecomposePlaying(); });
}

void HeroRuneSmithingFrame::_doDecomposePlaying() {
    constexpr u16 Fire = 735, Spark = 734;
    if (!IsShow() || IsEffectPlaying()) return;
    _playUIEffect(Fire, "#CanvasLeftDecompose.Image");
    for (size_t i = 0; i < RuneMelting::Places; ++i)
        if (m_melting.GetPlaces()[i].rune)
            _playUIEffect(Spark, FormatText("#CanvasSelectedRunes.CanvasRune%d", {i + 1}));
    _play("#CanvasLeftDecompose", 0.1f, [this] {
        const Awaited tap(GetControl("#ButtonDecompose"));
        // The runes are read when the request goes out, 0.1 seconds after the start. Until then
        // IsEffectPlaying keeps a long press from taking runes out of the places.
        Player_HeroRune::m_pThis->DoChangeRunes(m_melting.GetRunes());
    });
}
