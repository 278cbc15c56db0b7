/*
 * Works out what it costs to raise the hero's soul arm to its next breakthrough level, and sends
 * that as one request. Refresh sets the goal and sums up the price, then _refreshItems splits it
 * between the player's points and items; changes of items or resources repeat the second step
 * alone. A click leads to _doUp, with a question before it if the items bring more points than
 * needed. What _refreshItems stored last is what gets sent.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsQuickUpSubFrame.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/ItemSupplies.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/UI/Common/Cells/D_SoulArmsCanvas.h"
#include "Classes/UI/Hero/HeroQuickUpInfoFrame.h"
#include "Classes/UI/Hero/HeroQuickUpTipFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsUpgradeSubFrame.h"

constexpr u16 Points = 11;

void HeroSoulArmsQuickUpSubFrame::_initUI() {
    Click("#ButtonSubmit", &HeroSoulArmsQuickUpSubFrame::_onClickButtonSubmit);
    Click("#ButtonBack", [this] {
        if (!IsEffectPlaying()) HeroSoulArmsFrame::m_pThis->SwitchTab(SoulArms_LevelTab);
    });
    Click("#ResInfo", [this] { HeroQuickUpInfoFrame::m_pThis->Show(&m_needs, nullptr); });
    m_list.Bind(this, "#ListBoxItems", &HeroSoulArmsQuickUpSubFrame::_fillItem);
}

void HeroSoulArmsQuickUpSubFrame::_initData() {
    Refresh(false);
    Listen(HeroEffectTold, [this](u16 effect) {
        if (effect == Effect_SoulArmsLevel) Refresh(false);
    });
    Listen({ItemChanged, ResourceChanged}, [this] { _refreshItems(); });
}

void HeroSoulArmsQuickUpSubFrame::_fillItem(D_Canvas& cell, const T_ItemCustomData& item) {
    auto* shown = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    shown->SetMatchItem(item);
    shown->SetClickEnabled(true);
}

// ---- the price

void HeroSoulArmsQuickUpSubFrame::Refresh(bool) {
    const SoulArmsInfoNode* arms = IsShow() ? _arms() : nullptr;
    const SoulArmsBaseInfo* info = arms ? StaticDB::GetSoulArmsBaseInfo(arms->id) : nullptr;
    if (!info) return;
    // With 10 levels a stage and a breach number of 3 the goal is 30, unless the highest level is
    // lower.
    m_goal =
        u8(std::min(Player_SoulArms::GetBreachNum(arms) * Rules::LevelsOfASoulStage, StaticDB::GetSoulArmsMaxLvl()));
    // Nothing is left to raise before the next breakthrough, so the level tab takes over.
    if (arms->level >= m_goal) return HeroSoulArmsFrame::m_pThis->SwitchTab(SoulArms_LevelTab);
    SetEffectPlaying(false);
    Get<D_SoulArmsCanvas>("#SoulArmsCanvas")->SetSoulArms(info, true);
    TextId("#LabelName", info->NameId);
    Text("#CanvasExp.N_1", "Lv%d", arms->level);
    Text("#CanvasExp.N_2", "Lv%d", m_goal);
    i64 total = 0;
    // A row holds the cost of leaving its level, so the goal's own row isn't counted: from 27 to
    // 30 the rows 27, 28 and 29 are added.
    for (int level = arms->level; level < m_goal; ++level)
        if (const SoulArmsLVInfo* row = StaticDB::GetSoulArmsLVInfo(u8(level))) total += row->Cost;
    m_needs = {{Points, total}};
    _refreshItems();
}

void HeroSoulArmsQuickUpSubFrame::_refreshItems() {
    // An event can come before Refresh has set a price; front() needs one.
    if (!IsShow() || m_needs.empty()) return;
    const i64 total = m_needs.front().amount, own = GetMainPlayer()->GetSoulArmsPoints();
    ItemSupplies supplies(Points);
    // Items have to cover just what the player's own points don't. A negative rest means that they
    // bring too much.
    const i64 left = supplies.UseMore(supplies.UseWhole(std::max<i64>(total - own, 0)));
    // points that the items bring beyond the price are saved here
    const i64 points = std::min(own, total) + std::min<i64>(left, 0);
    // With a price of 1000, 300 own points and items worth 750, left is -50 and 250 own points are
    // used. With items worth 1100, left is -400 and points is -100: no own points are used, and
    // 100 are surplus.
    m_isEnough = left <= 0;
    m_points = std::max<i64>(points, 0);
    m_surplus.clear();
    if (points < 0) m_surplus.push_back({Points, -points});
    m_items = supplies.GetUsed();
    // A request has room for a limited number of item entries; a longer list counts as not enough.
    m_isEnough &= m_items.size() <= MSG_REQUEST_UPGRADE_SOULARMS::Room;

    std::vector<T_ItemCustomData> rows;
    if (m_points) rows.push_back({.id = Points, .count = i32(m_points), .kind = ItemCell_Res});
    for (const ItemInfo& item : m_items) rows.push_back({.id = item.id, .count = item.count});
    m_list.BindItemDatas(std::move(rows));
    Grey("#ButtonSubmit", !m_isEnough);
}

// ---- raising the soul arm

void HeroSoulArmsQuickUpSubFrame::_onClickButtonSubmit() {
    if (IsEffectPlaying()) return;
    if (!m_isEnough) return HeroQuickUpInfoFrame::m_pThis->Show(&m_needs, nullptr);
    if (m_surplus.empty()) return _doUp();
    HeroQuickUpTipFrame::m_pThis->Show(m_surplus, [this] { _doUp(); });
}

void HeroSoulArmsQuickUpSubFrame::_doUp() {
    // The question may have stayed open for a while, so page, soul arm and price are checked
    // again.
    const SoulArmsInfoNode* arms = IsShow() && !IsEffectPlaying() ? _arms() : nullptr;
    if (!arms || !m_isEnough) return;
    MSG_REQUEST_UPGRADE_SOULARMS request{.points = i32(m_points), .arms = arms->id, .level = m_goal};
    request.items(m_items);
    RequestAutoUpgradeSoulArms(request);
    HeroSoulArmsFrame::m_pThis->SwitchTab(SoulArms_LevelTab);
    HeroSoulArmsUpgradeSubFrame::m_pThis->SetEffectPlaying(true);  // blocks that page until the answer, which it shows
}
