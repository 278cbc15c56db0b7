/*
 * Shows what a hero's next star costs and brings, and sends the request for it. _refresh fills in
 * the costs and the comparison; a change of resources renews the costs alone. After the check of
 * the costs, PlayUpdateAction starts the effect and sends the request 0.8 seconds later. Two locks
 * keep out a second request: the busy state covers the time until the request goes out, and
 * m_isRequesting is held beyond that and cleared by _refresh.
 */
#include "Classes/UI/Hero/HeroNewPromotionSubFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/PromotionCost.h"
#include "engine/Action.h"

void HeroNewPromotionSubFrame::_initUI() {
    Click("#ButtonSubmit", &HeroNewPromotionSubFrame::_onClickButtonSubmit);
    constexpr const char* Idle = "#ButtonAuto";  // some layouts have this button, which only clicks
    const auto sound = [this] {
        if (!_isBusy()) PlayClickSound();
    };
    // Audio_None replaces the button's usual sound, so that the handler decides and a tap stays
    // silent while busy.
    if (GetControl(Idle)) Click(Idle, sound, Audio_None);
}

void HeroNewPromotionSubFrame::_initData() {
    Listen(ResourceChanged, [this] { _refreshItems(); });
}

void HeroNewPromotionSubFrame::_refresh(bool) {
    if (!IsShow()) return;
    m_isRequesting = false;
    _refreshItems();
    _refreshProperties();
}

// The button stays usable without enough coins and honour, because the player may still make up for them.
void HeroNewPromotionSubFrame::_refreshItems() {
    if (!IsShow()) return;
    const auto costs = PromotionCosts(*m_hero->info);
    for (size_t i = 0; i < costs.size(); ++i) {
        // The layout counts its cells from 1, so costs[0] goes into CanvasItem1.
        auto* cell = Get<D_ItemNewCanvas>(FormatText("#CanvasSelectedItems.CanvasItem%d.ItemNewCanvas", {i + 1}));
        cell->SetRes(u16(costs[i].type));
        cell->Refresh(costs[i].amount, int(GetResNumByResType(u16(costs[i].type), false)), true);
    }
    // Only the last cost decides, so the order of PromotionCosts matters, and its list must not be
    // empty.
    Enable("#ButtonSubmit", CanPay(costs.back()));
}

void HeroNewPromotionSubFrame::_refreshProperties() {
    const T_HeroInfo* next = StaticDB::GetHeroInfo(u16(m_hero->info->NextID));
    if (!next) return;
    const int level = m_hero->level;
    Image("#CanvasLevel.Image", m_hero->GetAwakeStarIcon());
    Text("#CanvasLevel.Label", "%d", m_hero->GetAwakeStarLevel());
    Image("#CanvasLevel2.Image", GetHeroNewAwakeResources(next->Awake));
    Text("#CanvasLevel2.Label", "%d", next->Star);

    // The next star's values at the hero's present level, with growth counted from level 1: 100
    // attack and a growth of 5 give 100 + 5 * 19 = 195 at level 20. Attributes missing here get 0
    // as their next value below.
    const std::map<int, i32> changes{{Attr_Attack, next->Attack + next->Attack_Grow * (level - 1)},
                                     {Attr_HP, next->HP + next->HP_Grow * (level - 1)},
                                     {Attr_AttackSpeed, next->Attack_Speed},
                                     {Attr_MoveSpeed, next->Move_Speed}};
    std::vector<T_HeroProperty> rows{{.attr = Attr_LevelIcon, .value = level, .next = next->MaxLvl}};
    for (int i = Attr_Attack; i <= Attr_Critical; ++i) {
        rows.push_back(D_HeroPropertyListBox::CreateHeroProperty(m_hero, Hero_Attr(i), false));
        rows.back().next = changes.contains(i) ? changes.at(i) : 0;
    }
    auto* list = Get<D_HeroPropertyListBox>("#HeroPropertyListBox");
    list->SetDatas(rows);
    // Written after SetDatas, because cell 0 belongs to the first row. The level is the same on
    // both sides and only the limit differs, for example 20/20 and 20/40.
    list->Text("CanvasContent.CanvasCell0.Label", "%d/%d", level, m_hero->info->MaxLvl);
    list->Text("CanvasContent.CanvasCell0.LabelUp", "%d/%d", level, next->MaxLvl);
}

// ---- promoting

void HeroNewPromotionSubFrame::_onClickButtonSubmit() {
    if (!_isBusy() && !m_isRequesting && CheckPromotionCosts(*m_hero, this)) PlayUpdateAction();
}

void HeroNewPromotionSubFrame::PlayUpdateAction() {
    constexpr u16 Light = 425;
    // The exchange stands last, so a call turned away by the tests before it doesn't set the flag.
    if (!IsShow() || _isBusy() || std::exchange(m_isRequesting, true)) return;
    _setBusy(true);
    TellHeroEffect(Effect_Card);
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")->PlayUpgradeEffect();
    for (const char* star : {"#CanvasLevel", "#CanvasLevel2"}) _playUIEffect(Light, star);
    D_Control* main = Get("CanvasMain");
    main->stopAllActions();
    // The id is copied now, because m_hero may have changed by the time the request goes out.
    const auto request = [this, hero = m_hero->id] {
        // It needs a name: an unnamed object would be gone before the request in the next
        // statement.
        const Awaited submit(GetControl("#ButtonSubmit"));  // the answer may come after the effect
        RequestUpgradeHeroStar(hero);
        _setBusy(false);
    };
    main->runAction(engine::act::sequence({engine::act::delay(0.8f), engine::act::call(request)}));
}
