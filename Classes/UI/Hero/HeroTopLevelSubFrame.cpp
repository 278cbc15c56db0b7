/*
 * Shows what a hero's next top level costs and requests it, either once per click or in an
 * automatic run. _refresh fills the cells and, while a run is on, ends in _doAutoUpgrade, which
 * sends one request; the answer refreshes the page through the window, and that takes the next
 * step. The run's flag lives in HeroUpgradeFrame, while m_isWaiting marks a request that is still
 * out. The cells themselves tell later steps whether something is lacking, so _refreshItems has to
 * fill them before a click or the run reads them.
 */
#include "Classes/UI/Hero/HeroTopLevelSubFrame.h"

#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HeroTopLevelRun.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "engine/Action.h"

constexpr const char* Cost = "#CanvasSelectedItems.CanvasItem%d";
constexpr int CostCells = 2, AllLevels = 6;

// Null when the table has no entry after the hero's present top level; the page takes that as the
// highest level.
static const TopLevelInfo* nextOf(const Hero& hero) { return StaticDB::GetTopLevelInfoByLvl(hero.topLevel + 1); }

void HeroTopLevelSubFrame::_initUI() {
    Click("#ButtonSubmit", &HeroTopLevelSubFrame::_onClickButtonSubmit);
    Click("#ButtonAutoUpgrade", &HeroTopLevelSubFrame::_onClickButtonAutoUpgrade, Audio_None);
    Click("#ButtonQuickUp", [this] {
        if (!IsEffectPlaying()) HeroUpgradeFrame::m_pThis->Show(m_hero, Upgrade_Quick, true);
    });
    ForEach(Cost, 1, CostCells, [this](D_Canvas& place, int) {
        auto* item = place.Get<D_ItemNewCanvas>("ItemNewCanvas");
        item->SetClickEnabled(true);
        item->SetCallback([this](D_Control* cell) { return _tellLack(cell); }, false);
    });
}

void HeroTopLevelSubFrame::_beginData() {
    // Has to come before the base call: that one runs _refresh, which in an automatic run may
    // already send a request, and a reset afterwards would wipe out its mark.
    m_isWaiting = false;
    HeroUpgradeBaseSubFrame::_beginData();
    // During a run the cells are left to _refresh, which fills them right before the next step is
    // decided.
    const auto refresh = [this] {
        if (IsShow() && !HeroUpgradeFrame::m_pThis->IsAutoUpgradeEnabled()) _refreshItems();
    };
    Listen(ItemChanged, refresh);
    Listen(ResourceChanged, refresh);
    Listen(HeroEffectTold, &HeroTopLevelSubFrame::_playTopLevelEffect);
    Listen(SessionResumed, [this] {  // the answer that would continue an automatic run may be lost
        if (!IsShow() || m_isWaiting) return;
        HeroUpgradeFrame::m_pThis->SetAutoUpgradeEnabled(false);
        _refreshItems();
    });
}

void HeroTopLevelSubFrame::Close(bool animated) {
    // Without a root there are no controls yet whose effects could be stopped. The light may be on
    // a different image for each level, so all six are cleared.
    if (GetRoot())
        for (int i = 1; i <= AllLevels; ++i) _stopUIEffect(FormatText("#CanvasLevels.ImageNum%d", {i}));
    HeroUpgradeBaseSubFrame::Close(animated);
}

void HeroTopLevelSubFrame::_refresh(bool) {
    if (!IsShow()) return;
    // The window refreshes the page once an answer has come. The mark must be gone before the last
    // line, or _doAutoUpgrade would return at once and the run would stand still.
    m_isWaiting = false;
    SetEffectPlaying(false);  // another screen may have ended the effect
    _refreshItems();
    ShowTopLevels(*this, nextOf(*m_hero) ? LitTopLevels(*m_hero) : AllLevels);
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")->SetTopLevelChangeDatas(m_hero, 0);
    if (HeroUpgradeFrame::m_pThis->IsAutoUpgradeEnabled()) _doAutoUpgrade();
}

// ---- the cost

static T_ItemCustomData cellOf(const T_ResourcesItem& cost) {
    // The id of a cell has two meanings: an item's id, or a resource type if the kind is
    // ItemCell_Res. Code that reads a cell has to look at its kind first.
    if (cost.kind == OldGoodsKind_Item)
        return {
            .id = u32(cost.id), .count = cost.amount, .ownedCount = CItemMgr::m_pThis->GetItemNumByID(u16(cost.id))};
    const u16 type = GetChangeResType(cost.kind);
    return {.id = type, .count = cost.amount, .ownedCount = int(GetResNumByResType(type, false)), .kind = ItemCell_Res};
}

void HeroTopLevelSubFrame::_refreshItems() {
    constexpr int First = 2036, Start = 2056, Stop = 2;
    HeroUpgradeFrame* window = HeroUpgradeFrame::m_pThis;
    const TopLevelInfo* next = nextOf(*m_hero);
    if (!next) window->SetAutoUpgradeEnabled(false);
    // At top level 0 the cost stays hidden and the loop below doesn't run, so both flags keep
    // their first value and the buttons open without a check of costs.
    const bool hasCost = next && m_hero->topLevel;
    Visible({{"#LabelAfterTip", !hasCost}, {"#CanvasSelectedItems", hasCost}});
    TextId("#LabelAfterTip", next ? First : Phrase::HighestLevel);

    bool canPay = next, canPayAtOnce = next;
    const size_t costs = hasCost ? next->Cost.size() : 0;
    ForEach(Cost, 1, CostCells, [=](D_Canvas& place, int n) { place.setVisible(size_t(n) <= costs); });
    // With three costs, i = 2 gives min(3, 2), so the third is written over the second in cell 2;
    // by then the flags have taken in the second.
    for (size_t i = 0; i < costs; ++i) {  // surplus costs share the last cell; each of them counts
        const T_ItemCustomData cell = cellOf(next->Cost[i]);
        auto* item = Get<D_ItemNewCanvas>(FormatText(Cost, {std::min(int(i) + 1, CostCells)}) + ".ItemNewCanvas");
        item->SetMatchItem(cell);
        const bool isRes = cell.kind == ItemCell_Res;
        if (item->IsPlusEnabled() && !isRes) item->SetPlusVisible(CItemMgr::GetShopGoodsDBInfoByID(u16(cell.id)));
        canPayAtOnce &= !item->IsPlusEnabled();
        // Any lack rules out a run, which doesn't ask the player about substitutes. A single step
        // forgives a lacking resource if IsOwnResItem agrees, because the click on the button then
        // offers the substitute. A lacking item is never forgiven.
        canPay &= !item->IsPlusEnabled() || (isRes && Player_Res::IsOwnResItem({{i32(cell.id), cell.count}}));
    }

    // Read only here, because the highest level may have ended the run further up. While a run is
    // on, its own button stays enabled whatever the costs, since it is then the one that stops the
    // run.
    const bool isAutomatic = window->IsAutoUpgradeEnabled();
    Get("#CanvasSelectedItems")->SetEnabled(!isAutomatic);
    Enable("#ButtonSubmit", canPay && !isAutomatic);
    Enable("#ButtonAutoUpgrade", canPayAtOnce || isAutomatic);
    TextId("#ButtonAutoUpgrade.Label", isAutomatic ? Stop : Start);
    Enable("#ButtonQuickUp", !isAutomatic && m_hero->topLevel && next);
}

// A tap on a missing item or resource: something in the bag may make up for it, or the player is offered a gift.
bool HeroTopLevelSubFrame::_tellLack(D_Control* control) {
    if (IsEffectPlaying()) return true;
    const T_ItemCustomData& cell = static_cast<D_ItemNewCanvas*>(control)->GetItemData();
    // For a resource the substitutes come first, and the gift is asked for only if there was
    // nothing to offer. A missing item leads straight to the gift.
    if (cell.kind == ItemCell_Res) {
        if (Player_Res::AlertSupplyWithItem({{i32(cell.id), cell.count}}, this)) return true;
        ShowMsg(Phrase::SomethingIsMissing);
    }
    Player_TriggerGift::m_pThis->AskAgainst(Lack_TopLevel, m_hero->id);
    return false;
}

// ---- taking the level

void HeroTopLevelSubFrame::_request() {
    // Set before sending, so that a refresh caused by the answer comes later and clears it.
    m_isWaiting = true;
    RequestHeroTopLvUpgrade(m_hero->id);
}

void HeroTopLevelSubFrame::_onClickButtonSubmit() {
    // Without the second check a quick double tap would send two requests, and the second could
    // take a level the player hasn't seen the price of.
    if (_isBusy() || m_isWaiting) return;
    std::vector<Player_Res::ResItem> lacks;
    ForEach(Cost, 1, CostCells, [&](D_Canvas& place, int) {
        const auto* item = place.Get<D_ItemNewCanvas>("ItemNewCanvas");
        const T_ItemCustomData& cell = item->GetItemData();
        // Hidden cells may still hold the data of an earlier hero, so they don't count. Lacking
        // items need no check, as they have already disabled the button in _refreshItems.
        if (place.isVisible() && cell.kind == ItemCell_Res && item->IsPlusEnabled())
            lacks.push_back({i32(cell.id), cell.count});
    });
    if (lacks.empty()) return _request();
    if (!Player_Res::AlertSupplyWithItem(lacks, this)) ShowMsg(Phrase::NoSubstitute);
}

void HeroTopLevelSubFrame::_onClickButtonAutoUpgrade() {
    PlayClickSound();  // also while the last level lights up
    HeroUpgradeFrame* window = HeroUpgradeFrame::m_pThis;
    // Stopping doesn't call back a request that is already out: its level still arrives, but no
    // further step follows.
    if (window->IsAutoUpgradeEnabled()) {
        window->SetAutoUpgradeEnabled(false);
        return _refreshItems();
    }
    AskForTopLevelRun([this, window] {
        // The flag must be on before the refresh, because _refresh starts the first step only if
        // it finds it set.
        window->SetAutoUpgradeEnabled(true);
        if (IsShow() && m_isWaiting) return _refreshItems();  // an automatic run continues when the answer comes
        window->Refresh();                                    // the hero may need another page now
    });
}

void HeroTopLevelSubFrame::_doAutoUpgrade() {
    constexpr int TooLittle = 2059, Highest = 2060;
    if (m_isWaiting) return;
    bool isShort = false;
    // Relies on the cells just filled by _refreshItems. One visible cell with its plus enabled is
    // enough to end the run.
    ForEach(Cost, 1, CostCells, [&](D_Canvas& place, int) {
        isShort |= place.isVisible() && place.Get<D_ItemNewCanvas>("ItemNewCanvas")->IsPlusEnabled();
    });
    const TopLevelInfo* next = nextOf(*m_hero);
    if (next && !isShort) return _request();
    // Switched off before _refreshItems, so that the buttons are enabled again and the label
    // changes from stop back to start.
    HeroUpgradeFrame::m_pThis->SetAutoUpgradeEnabled(false);
    ShowMsg(next ? TooLittle : Highest);
    _refreshItems();
}

void HeroTopLevelSubFrame::_playTopLevelEffect(u16 effect) {
    constexpr u16 Light = 444;
    constexpr int LastOfStar = 5;
    if (effect != Effect_TopLevel || !IsShow()) return;
    // In a run the light is skipped: the notice makes the window refresh this page at once, and so
    // leads to the next step without the delay of 0.9 seconds.
    if (HeroUpgradeFrame::m_pThis->IsAutoUpgradeEnabled()) return NC::Notify(HeroAnswered);
    TellHeroEffect(Effect_Card);
    // If LitTopLevels gives 3, ImageNum3 lights up. A count of 0 has no image, so it picks
    // ImageNum5, as does a hero without a next level.
    const int lit = nextOf(*m_hero) ? LitTopLevels(*m_hero) : 0;
    const std::string number = FormatText("#CanvasLevels.ImageNum%d", {lit ? lit : LastOfStar});
    _stopUIEffect(number);
    _playUIEffect(Light, number);
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")->PlayUpgradeEffect();
    SetEffectPlaying(true);
    D_Control* level = Get(number);
    // An older sequence on the same image would otherwise end the effect's flag too early, in the
    // middle of the new light.
    level->stopAllActions();
    level->runAction(
        engine::act::sequence({engine::act::delay(0.9f), engine::act::call([this] { SetEffectPlaying(false); })}));
}
