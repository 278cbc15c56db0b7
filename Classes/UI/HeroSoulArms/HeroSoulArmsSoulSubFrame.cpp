/*
 * Raises the soul of a soul arm, by one level or by as many as the player can pay for. Refresh
 * reads the arm, _plan works out the goal and its price, and the price cells and property rows are
 * filled from that plan. The cells then serve as the source for _canPay, _onChanged and the submit
 * button, so they must be filled before any of these looks at them. After a successful upgrade
 * _playSoulEffect shows the result first and asks for the next level's data a little later.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSoulSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "engine/Action.h"
#include "uitoolkit/PartAt.h"

// One control carries both the shine of the highest level and the glow of an upgrade, as well as
// the delayed action, so each use stops what ran there before.
constexpr const char* Light = "CanvasMain.CanvasLeft.ImageLight";

using Value = std::pair<Hero_Attr, int>;
// The order is the same for each soul, so _showNext can compare two levels index by index.
static std::array<Value, 7> valuesOf(const SoulArmsSoulInfo& soul) {
    return {{{Attr_SkillLevels, soul.SkillLv},
             {Attr_Attack, soul.Attack},
             {Attr_Critical, soul.Crit},
             {Attr_Dodge, soul.Dodge},
             {Attr_HP, soul.HP},
             {Attr_Accuracy, soul.Roquet},
             {Attr_Tenacity, soul.Tenacity}}};
}

void HeroSoulArmsSoulSubFrame::_initUI() {
    Click("#ButtonSubmit", &HeroSoulArmsSoulSubFrame::_onClickButtonSubmit);
    _bindCheckBoxClick(
        "#CheckMax.Ckb",
        [this](D_Control*, bool) {
            // The check box changes the goal and the price, so the page is planned again, except
            // while an upgrade is under way.
            if (!IsEffectPlaying()) Refresh(false);
        },
        false);
}

void HeroSoulArmsSoulSubFrame::_initData() {
    Refresh(false);
    Listen(ResourceChanged, [this](E_PlayerResType resource) { _onChanged(ItemCell_Res, u32(resource)); });
    Listen(ItemChanged, [this](u16 item) { _onChanged(ItemCell_Item, item); });
    Listen(HeroEffectTold, &HeroSoulArmsSoulSubFrame::_playSoulEffect);
}

void HeroSoulArmsSoulSubFrame::Close(bool animated) {
    // Without a root there are no controls to clean up. The delayed action refers to this page, so
    // it must not outlive the closing; clearing the check box makes the next visit start with
    // single steps.
    if (GetRoot()) {
        _stopUIEffect("#ImageTree");
        _stopUIEffect(Light);
        Get(Light)->stopAllActions();
        _setCheckBoxSelected("#CheckMax.Ckb", false);
        Get<D_HeroPropertyListBox>("#ListBoxProperty")->RemoveUpgradeEffect();
    }
    HeroSoulArmsPage::Close(animated);
}

bool HeroSoulArmsSoulSubFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = HeroSoulArmsPage::RiseToTop(above, popped);
    // The page refreshes only if its own window came to the top, not when another one still covers
    // it.
    if (FrameManager::m_pThis->GetTopFrame() == HeroSoulArmsFrame::m_pThis) Refresh(true);
    return rises;
}

// ---- the reachable level

void HeroSoulArmsSoulSubFrame::_plan(const SoulArmsInfoNode& arms) {
    // The soul may rise neither above its arm nor above the highest level in the static data.
    const int highest = std::min<int>(arms.level, StaticDB::GetSoulMaxLvl());
    m_level = arms.soulLevel;
    // The plan for a single level is the fallback. It stands even if the player can't pay for it,
    // so that the page can show what is lacking.
    m_goal = m_level + 1;
    m_costs = StaticDB::GetSoulArmsSoulLVInfo(u16(m_level))->Upgrade;
    if (!_takesAll() || highest <= m_goal) return;
    std::map<std::pair<u16, u16>, i32> sum;
    // Each level's entry holds the price of leaving it. From level 3 with an arm at 6, prices of
    // 10, 20 and 30 and a stock of 35, the sums are 10, 30 and 60: the third can't be paid, so the
    // goal stays at 5 and the cost at 30.
    for (int level = m_level; level < highest; ++level) {
        // Costs of the same kind and id are added up, because the stock has to cover their total
        // and not each level's part alone.
        for (const TypeResInfoBig& cost : StaticDB::GetSoulArmsSoulLVInfo(u16(level))->Upgrade)
            sum[{cost.kind, cost.id}] += cost.amount;
        std::vector<TypeResInfoBig> costs;
        for (const auto& [what, amount] : sum) costs.push_back({what.first, what.second, amount});
        const auto canPay = [](const TypeResInfoBig& cost) { return IsPlayerTypeResEnough(&cost); };
        if (!std::ranges::all_of(costs, canPay)) return;
        m_costs = std::move(costs);
        m_goal = level + 1;
    }
}

void HeroSoulArmsSoulSubFrame::Refresh(bool) {
    const SoulArmsInfoNode* arms = IsShow() ? _arms() : nullptr;
    const SoulArmsSoulInfo* soul = arms ? StaticDB::GetSoulArmsSoulLVInfo(arms->soulLevel) : nullptr;
    if (!soul) return;
    SetEffectPlaying(false);
    const bool isHighest = arms->soulLevel == StaticDB::GetSoulMaxLvl();
    for (const char* part : {"#CanvasProperties", "#CanvasItems", "#ButtonSubmit", "#CheckMax", "#Lv", "#CanvasHint"})
        Visible(part, !isHighest);
    Visible({{"#LabelMax", isHighest}, {"#LabelLevel", isHighest}});
    TextId("#LabelLevel", Phrase::Level, arms->soulLevel);
    Image("#ImageTree", isHighest ? "ui/res/HeroNew/tree_02.png" : "ui/res/HeroNew/tree_01.png");
    // At the highest level there is no next one to plan for, so this returns before _plan.
    if (isHighest) return _showHighest(*soul);
    _plan(*arms);
    _refreshItems();
    _showNext(*soul, *StaticDB::GetSoulArmsSoulLVInfo(u16(m_goal)));
}

void HeroSoulArmsSoulSubFrame::_showHighest(const SoulArmsSoulInfo& soul) {
    constexpr u16 Shine = 456;
    std::vector<T_HeroProperty> rows;
    for (const auto& [attribute, value] : valuesOf(soul))
        rows.push_back({.attr = attribute, .value = -1, .add = value});
    Get<D_HeroPropertyListBox>("#ListBoxProperty")->SetDatas(rows, {.hideCurrent = true, .showArrow = false});
    _stopUIEffect(Light);
    _playUIEffect(Shine, Light);
}

void HeroSoulArmsSoulSubFrame::_showNext(const SoulArmsSoulInfo& soul, const SoulArmsSoulInfo& goal) {
    constexpr int SkillAt = 180009;
    const auto now = valuesOf(soul), then = valuesOf(goal);
    std::vector<T_HeroProperty> rows;
    std::vector<Hero_Attr> rising;
    for (size_t i = 0; i < now.size(); ++i) {
        const Hero_Attr attribute = now[i].first;
        rows.push_back({.attr = attribute, .value = now[i].second, .next = then[i].second, .prefix = "+"});
        // Only attributes that differ at the goal get an icon: Attack from 10 to 12 does, HP
        // staying at 50 doesn't. Skill levels appear only in the rows.
        if (attribute != Attr_SkillLevels && now[i].second != then[i].second) rising.push_back(attribute);
    }
    Get<D_HeroPropertyListBox>("#ListBoxProperty")->SetDatas(rows);
    auto* places = Get<D_Canvas>("#CanvasProperties");
    for (size_t i = 0; i < places->GetControls().size(); ++i) {
        auto* place = PartAt<D_Canvas>(places, i);
        place->setVisible(i < rising.size());
        if (i < rising.size()) place->Get<D_PropertyCanvas>("PropertyIcon")->SetPropertyTip(rising[i]);
    }
    // The hint looks ahead from the present level, not from the goal, so a plan over several
    // levels may already include the one it names.
    const SoulArmsSoulInfo* next = StaticDB::GetSoulArmsSoulLVInfoByNextSkillLv(u16(m_level));
    Visible("#CanvasHint", next);
    if (next) TextId("#CanvasHint.Label", SkillAt, next->Lv);
}

// ---- the price

void HeroSoulArmsSoulSubFrame::_forEachCost(const std::function<void(D_ItemNewCanvas& cell)>& each) {
    auto* cells = Get<D_Canvas>("#CanvasItems");
    // Hidden cells are skipped, since they may still hold the costs of an earlier plan.
    for (size_t i = 0; i < cells->GetControls().size(); ++i)
        if (cells->GetControls()[i]->isVisible()) each(*PartAt<D_ItemNewCanvas>(cells, i));
}

// Items from the bag may replace missing resources.
bool HeroSoulArmsSoulSubFrame::_canPay() {
    bool canPay = true;
    _forEachCost([&](D_ItemNewCanvas& cell) {
        const T_ItemCustomData& cost = cell.GetItemData();
        // A cell with its plus enabled is short of something. A resource may be made up from the
        // bag, but any other missing cost rules the upgrade out.
        if (cell.IsPlusEnabled())
            canPay &= cost.kind == ItemCell_Res && Player_Res::IsOwnResItem({{i32(cost.id), cost.count}});
    });
    return canPay;
}

void HeroSoulArmsSoulSubFrame::_refreshItems() {
    constexpr int Raise = 117799, RaiseSkill = 1805;
    auto* cells = Get<D_Canvas>("#CanvasItems");
    for (size_t i = 0; i < cells->GetControls().size(); ++i) {
        cells->GetControls()[i]->setVisible(i < m_costs.size());
        if (i < m_costs.size()) PartAt<D_ItemNewCanvas>(cells, i)->SetTypeResInfoBig(m_costs[i], true, 0, true);
    }
    PlaceRow(cells, Gaps_Around);
    TextId("#Lv.N_1", Phrase::Level, m_level);
    TextId("#Lv.N_2", Phrase::Level, m_goal);
    // The button's text depends on the very next level, even if the goal lies further: it changes
    // when that level has another SkillLv.
    const SoulArmsSoulInfo *soul = StaticDB::GetSoulArmsSoulLVInfo(u16(m_level)),
                           *next = StaticDB::GetSoulArmsSoulLVInfo(u16(m_level + 1));
    TextId("#ButtonSubmit.Label", next && next->SkillLv != soul->SkillLv ? RaiseSkill : Raise);
    // _canPay reads the cells, so this comes after they are filled.
    Enable("#ButtonSubmit", _canPay());
}

void HeroSoulArmsSoulSubFrame::_onChanged(int kind, u32 id) {
    bool concerns = false;
    // At the highest level the price is hidden and its cells are out of date, so changes in the
    // bag don't matter.
    if (!IsShow() || IsEffectPlaying() || !Get("#CanvasItems")->isVisible()) return;
    _forEachCost(
        [&](D_ItemNewCanvas& cell) { concerns |= cell.GetItemData().kind == kind && cell.GetItemData().id == id; });
    // The refresh waits until the loop is over, because it refills the cells that the loop walks
    // through.
    if (concerns) Refresh(true);
}

void HeroSoulArmsSoulSubFrame::_onClickButtonSubmit() {
    constexpr int RaiseArmsFirst = 180010;
    const SoulArmsInfoNode* arms = _arms();
    if (IsEffectPlaying() || !arms) return;
    // The soul may have risen since the page was planned, for instance while the last effect still
    // delays the refresh. The plan is renewed first, so that the request never carries an old
    // goal.
    if (arms->soulLevel != m_level) {
        Refresh(true);
        if (!_canSubmit()) return;
    }
    std::vector<Player_Res::ResItem> missing;
    _forEachCost([&](D_ItemNewCanvas& cell) {
        const T_ItemCustomData& cost = cell.GetItemData();
        if (cost.kind == ItemCell_Res && cell.IsPlusEnabled()) missing.push_back({i32(cost.id), cost.count});
    });
    // Missing resources lead to the offer to use items instead, and this click sends no upgrade.
    if (!missing.empty()) {
        if (!Player_Res::AlertSupplyWithItem(missing, m_parent)) ShowMsg(Phrase::NoSubstitute);
        return;
    }
    // _plan sets a goal one level up even if the arm doesn't allow it, so the limit is checked
    // here: a soul at 5 in an arm at 5 is refused.
    if (Refuse(arms->soulLevel >= arms->level, RaiseArmsFirst)) return;
    _wait();
    // The goal is sent only when the check box asks for several levels; a single step sends 0.
    RequestUpgradeSoulArms(arms->id, SoulArmsUpgrade_Soul, _takesAll(), u8(_takesAll() ? m_goal : 0));
}

void HeroSoulArmsSoulSubFrame::_playSoulEffect(u16 effect) {
    constexpr u16 Glow = 454;
    if (effect != Effect_Soul || !IsShow()) return;
    SetEffectPlaying(false);  // the player needn't wait for the effect's end
    _stopUIEffect(Light);
    _playUIEffect(Glow, Light);
    auto* list = Get<D_HeroPropertyListBox>("#ListBoxProperty");
    // The list's earlier effect is removed first, as quick upgrades can follow each other before
    // it ends.
    list->RemoveUpgradeEffect();
    list->PlayUpgradeEffect();
    D_Control* light = Get(Light);
    light->stopAllActions();
    const auto showNext = [this] {
        // if the page is blocked again, the next level's answer will refresh it
        if (!IsEffectPlaying()) NC::Notify(HeroAnswered);
    };
    light->runAction(engine::act::sequence({engine::act::delay(0.4f), engine::act::call(showNext)}));
}
