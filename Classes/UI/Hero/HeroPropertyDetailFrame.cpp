#include "Classes/UI/Hero/HeroPropertyDetailFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Holy.h"
#include "Classes/Logic/Player_Pandora.h"
#include "Classes/Logic/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroAidFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "uitoolkit/D_ScrollViewEx.h"

namespace {

struct Source {
    int title;
    int none;  // why it gives nothing
    HeroBonus (*bonus)(Hero& hero);
    E_MianRefreshType page = Refresh_Same;         // where it is raised
    void (*open)(Hero& hero) = nullptr;            // and the window over it
    std::string (*level)(Hero& hero) = nullptr;    // of the source, "3/10"
    HeroBonus (*most)() = nullptr;                 // at its highest level
};

template <HeroAdd Kind>
HeroBonus added(Hero& hero) {
    return hero.add[Kind];
}

HeroBonus ofRunes(Hero& hero) {
    HeroBonus bonus{};
    for (size_t slot = 0; slot < 2; ++slot)
        if (const T_EquipmentLvlInfo* rune = StaticDB::GetRunesLvlInfoById(hero.GetPosys()[slot])) {
            bonus[0] += rune->Hp;
            bonus[1] += rune->Attack;
        }
    return bonus;
}

HeroBonus ofHelpers(Hero& hero) {
    HeroBonus bonus{};
    hero.GetRedHeroAttrAll(bonus.data());
    return bonus;
}

HeroBonus ofEquipment(Hero& hero) {
    HeroBonus bonus{};
    hero.GetEquipBaseAttrAll(bonus.data());
    return bonus;
}

HeroBonus ofAlliance(Hero& hero) {
    return {hero.GetAttr(Attr_AllianceHP, true), hero.GetAttr(Attr_AllianceAttack, true)};
}

HeroBonus ofDice(Hero&) {
    HeroBonus bonus{};
    Player_Pandora::m_pThis->GetAddAttrAll(bonus.data());
    return bonus;
}

u32 starOf(int level) {
    const TopLevelInfo* top = StaticDB::GetTopLevelInfoByLvl(level);
    return top ? top->Lv : 0;
}

int highestTop() { return int(StaticDB::GetTopLevelInfos().size()); }

constexpr Source Sources[] = {
    {44410, 2045, ofRunes, Refresh_Rune},
    {34185, 2044, added<Add_Nobility>},
    {117701, 117704, added<Add_SoulArms>, Refresh_SoulArms},
    {119001, 2046, added<Add_Skin>, Refresh_SkinTab},
    {123011, 123019, added<Add_Fate>, Refresh_FateTab},
    {125617, 125668, added<Add_Protector>},
    {2025, 2050, added<Add_TopLevel>, Refresh_Property,
     [](Hero& hero) { HeroUpgradeFrame::m_pThis->Show(&hero, Upgrade_Level, true); },
     [](Hero& hero) { return FormatText("%d/%d", {starOf(hero.topLevel), starOf(highestTop())}); },
     [] {
         HeroBonus most{};
         StaticDB::GetHeroTopLevelAttr(most.data(), u16(highestTop()));
         return most;
     }},
    {113085, 2044, added<Add_SuperPet>, Refresh_Pet},
    {2067, 125721, added<Add_Artifact>, Refresh_Artifact},
    {2061, 125723, ofHelpers, Refresh_Same, [](Hero& hero) { HeroAidFrame::m_pThis->Show(&hero, true); }},
    {125724, 2093, added<Add_CampStar>},
    {160351, 160455, ofEquipment, Refresh_Equip},
    {116755, 116813, ofAlliance},
    {194501, 194588, ofDice},
};

void go(const Source& source, Hero& hero) {
    if (source.page != Refresh_Same) {
        FrameManager::m_pThis->PopFrame(HeroMainFrame::m_pThis, true, false);
        NC::Notify(4301, source.page);
    }
    if (source.open) source.open(hero);
}

bool canGo(const Source& source) {
    if (source.page == Refresh_SkinTab) return HostPage<E_MianTabType>::Find(MainTab_Skin);
    if (source.page == Refresh_FateTab) return HostPage<E_MianTabType>::Find(MainTab_Fate);
    return HostPage<E_MianRefreshType>::Find(source.page);
}

}  // namespace

void HeroPropertyDetailFrame::Show(Hero* hero, bool animated) {
    m_hero = hero;
    FormBase2::Show(animated);
}

void HeroPropertyDetailFrame::_initUI() {
    FormBase2::_initUI();
    Click("#ButtonClose", [this] { Close(true); });
    Visible("CanvasTemplate", false);
}

void HeroPropertyDetailFrame::_doClose() {
    Get<D_ScrollViewEx>("#ScrollView")->RemoveAll();
    FormBase2::_doClose();
}

void HeroPropertyDetailFrame::_initData() {
    constexpr int Totals = 2048;
    FormBase2::_initData();
    Get<D_ScrollViewEx>("#ScrollView")->RemoveAll();
    HeroBonus all{}, relics{}, dice{};
    Player_Holy::m_pThis->GetHolyAttrAll(relics.data());
    Player_Pandora::m_pThis->GetAddAttrAll(dice.data());
    constexpr Hero_Attr Own[] = {Attr_HPAdd,    Attr_AttackAdd,   Attr_TenacityAdd, Attr_HitDamageAdd,
                                 Attr_DodgeAdd, Attr_AccuracyAdd, Attr_CriticalAdd};
    for (size_t i = 0; i < all.size(); ++i) all[i] = m_hero->GetAttr(Own[i], true) + relics[i] + dice[i];
    _fillAttrs(*_addBlock(GetTextInfo(Totals)), all, nullptr, true);

    std::vector<std::pair<const Source*, HeroBonus>> parts;
    for (const Source& source : Sources) parts.emplace_back(&source, source.bonus(*m_hero));
    std::ranges::stable_partition(parts, [](const auto& part) { return part.second != HeroBonus{}; });
    for (const auto& [source, bonus] : parts) {
        const bool gives = bonus != HeroBonus{};
        std::string title = GetTextInfo(source->title);
        if (gives && source->level) title += " " + source->level(*m_hero);
        D_Canvas* block = _addBlock(title);
        const HeroBonus most = source->most ? source->most() : HeroBonus{};
        if (gives) _fillAttrs(*block, bonus, source->most ? &most : nullptr, false);
        block->Visible({{"LabelLock", !gives}, {"ButtonGo", canGo(*source)}});
        if (!gives) block->TextId("LabelLock", source->none);
        block->Click("ButtonGo", [this, source] { go(*source, *m_hero); });
    }
    _layout();
}

D_Canvas* HeroPropertyDetailFrame::_addBlock(const std::string& title) {
    auto* block = static_cast<D_Canvas*>(GetControl("CanvasTemplate")->Clone());
    D_Canvas* content = Get<D_ScrollViewEx>("#ScrollView")->GetContent();
    content->Append(block, FormatText("Block%d", {content->GetControls().size()}));
    block->setVisible(true);
    block->setPositionX(0);
    block->Text("CanvasTitle.LabelTitle", title);
    block->Visible({{"LabelLock", false}, {"ButtonGo", false}});
    for (D_Control* cell : block->Get<D_Canvas>("CanvasCells")->GetControls()) cell->setVisible(false);
    return block;
}

void HeroPropertyDetailFrame::_fillAttrs(D_Canvas& block, const HeroBonus& bonus, const HeroBonus* maxima,
                                         bool showAll) {
    constexpr int Order[] = {1, 0, 5, 4, 6, 3, 2};  // attack first
    const auto& cells = block.Get<D_Canvas>("CanvasCells")->GetControls();
    size_t next = 0;
    for (int place : Order) {
        if ((!bonus[place] && !showAll) || next == cells.size()) continue;
        auto* cell = static_cast<D_Canvas*>(cells[next++].get());
        cell->setVisible(true);
        cell->Get<D_PropertyCanvas>("IconAttr")->SetPropertyTip(Hero::ConvertToHeroAttr(u8(place)));
        if (maxima && (*maxima)[place])
            cell->Text("Label", "%d/%d", bonus[place], (*maxima)[place]);
        else
            cell->Text("Label", "+%d", bonus[place]);
    }
}

void HeroPropertyDetailFrame::_layout() {
    auto* view = Get<D_ScrollViewEx>("#ScrollView");
    const engine::Size size = view->getViewSize();
    const float height = Tool_forceDoLayout(view->GetContent(), 6, {.column = true});
    view->setContentSize({size.width, std::max(height, size.height)});
    Tool_forceDoLayout(view->GetContent(), 6, {.column = true});
    view->AdjustViewOffset({0, size.height - std::max(height, size.height)});
}
