/*
 * Works out the price of a hero's whole rise, shows what would be paid for it and sends the
 * request. A refresh clears the plan, lets _calcNeeds fill in the needs and then has the plan
 * cover them from what the player holds; the buttons and the list read the result from m_plan. If
 * nothing is left to raise, the page hands over to the level page.
 */
#include "Classes/UI/Hero/HeroQuickUpSubFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Hero/HeroQuickUpInfoFrame.h"
#include "Classes/UI/Hero/HeroQuickUpTipFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"

void HeroQuickUpSubFrame::_initUI() {
    Click("#ButtonSubmit", &HeroQuickUpSubFrame::_onClickButtonSubmit);
    Click("#ButtonBack", &HeroQuickUpSubFrame::_goBack);
    Click("#ResInfo", [this] { HeroQuickUpInfoFrame::m_pThis->Show(&m_plan.needs, &m_plan.itemNeeds); });
    m_items.Bind(this, "#ListBoxItems", &HeroQuickUpSubFrame::_fillItem);
}

void HeroQuickUpSubFrame::_initData() {
    // A change of stock leaves the needs as they are and only covers them anew; a change of the
    // hero needs the full refresh below.
    Listen({ItemChanged, ResourceChanged}, [this] { _refreshItems(); });
    Listen(HeroChanged, [this] { Refresh(true); });  // the hero may have risen since the page was opened again
}

void HeroQuickUpSubFrame::_refresh(bool) {
    if (!IsShow()) return;
    m_plan = {};
    _calcNeeds() ? _refreshItems() : _goBack();
}

void HeroQuickUpSubFrame::_goBack() {
    if (!_isBusy()) HeroUpgradeFrame::m_pThis->Show(m_hero, Upgrade_Level, true);
}

// ---- the price

void HeroQuickUpSubFrame::_showGoal(const char* path, const std::string& icon, int star, int level) {
    auto* goal = Get<D_Canvas>(path);
    goal->Image("Image", icon);
    goal->Text("N_1", "%d", star);
    goal->Visible("N_2", level);
    goal->Text("N_2", "Lv%d", level);
}

// Walks from the hero's present form along NextID until it is 0 or has no record. Each form passed
// holds the price of leaving it, so the last form's own price isn't counted. Gold and honour add
// up, but the dungeon stars are overwritten: forms that ask 100 gold with 5 stars, then 200 gold
// with 9 stars, need 300 gold and 9 stars.
bool HeroQuickUpSubFrame::_calcNeeds() {
    i64 gold = 0, honor = 0, stars = 0;
    const T_HeroInfo* last = m_hero->info;
    while (const T_HeroInfo* next = last->NextID ? StaticDB::GetHeroInfo(u16(last->NextID)) : nullptr) {
        gold += last->NeedGold;
        honor += last->NeedHonor;
        stars = last->DungeonStar;
        last = next;
    }
    const T_HeroAwakeInfo* awake = StaticDB::GetHeroAwarkInfo(last->Id);
    const int level = awake ? awake->LevelNeed : last->MaxLvl;
    // The exp still missing: a total of 5000 with 1200 already earned leaves 3800.
    const i64 exp = i64(StaticDB::GetHeroUpgradeExp(m_hero->info->Id, u8(level - 1))) - m_hero->exp;
    // Enough exp alone doesn't end the rise: while a promotion is left, the page stays.
    if (last == m_hero->info && exp <= 0) return false;
    m_plan.needs = {{HeroQuickPlan::HeroExp, exp},
                    {ResourceType::Money, gold},
                    {ResourceType::Honour, honor},
                    {ResourceType::DungeonStars, stars}};
    _showGoal("#Lv1", m_hero->GetAwakeStarIcon(), m_hero->GetAwakeStarLevel(), m_hero->level);
    _showGoal("#Lv2", GetHeroNewAwakeResources(last->Awake), last->Star, level);
    return true;
}

// ---- what the player gives

void HeroQuickUpSubFrame::_refreshItems() {
    if (!IsShow()) return;
    m_plan.Cover(m_payable);
    auto* stock = Get<D_Canvas>("#CanvasSelectedItems");
    stock->ForEach("CanvasItem%d", 1, 2, [this](D_Canvas& place, int n) {
        const i64 paid = m_plan.paid[n - 1];
        place.setVisible(paid > 0);
        place.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetRes(m_payable[n - 1], {.count = int(paid)});
    });
    // Placed after the loop, which decides which of the two places are visible.
    PlaceRow(stock, Gaps_Around);
    Grey("#ButtonSubmit", !m_plan.isEnough);
    std::vector<T_ItemCustomData> cells;
    for (const ItemInfo& item : m_plan.items) cells.push_back({.id = item.id, .count = item.count});
    m_items.BindItemDatas(std::move(cells));
}

void HeroQuickUpSubFrame::_fillItem(D_Canvas& cell, const T_ItemCustomData& item) {
    auto* shown = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    shown->SetItem(item);
    shown->SetClickEnabled(true);
}

// Has three outcomes: too little opens the list of needs, an exact plan is sent at once, and a
// plan with a surplus is sent only after the player agrees.
void HeroQuickUpSubFrame::_onClickButtonSubmit() {
    if (_isBusy() || Awaited::IsBy(this)) return;
    if (!m_plan.isEnough) return HeroQuickUpInfoFrame::m_pThis->Show(&m_plan.needs, &m_plan.itemNeeds);
    if (m_plan.surplus.empty()) return _doUpHero();
    HeroQuickUpTipFrame::m_pThis->Show(m_plan.surplus, [this] { _doUpHero(); });
}

void HeroQuickUpSubFrame::_doUpHero() {
    // Checked again because the answer to the question comes later, when the stock may have
    // changed or the page may be closed.
    if (!m_plan.isEnough || !IsShow()) return;
    const Awaited rise(this);  // the button is forgotten as soon as its page closes
    _send();
    _goBack();
}

void HeroQuickUpSubFrame::_send() {
    MSG_REQUEST_AUTOHEROUPGRADE request{};
    request.hero = u32(m_hero->id);
    // The paid amounts stand in the order of m_payable: coins first, then honour.
    request.money = u32(m_plan.paid[0]);
    request.honour = u32(m_plan.paid[1]);
    request.items(m_plan.items);
    RequestAutoHeroUpgrade(&request);
}
