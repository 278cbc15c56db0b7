/*
 * Lists a hero's bonuses in blocks: first the totals, then one block for each source that exists.
 * _initData empties the list and copies the template once per block through _addBlock. It fills
 * each copy and adjusts its height, and calls _layout at the end, when the heights are final. What
 * a source gives, why it gives nothing and where its button leads come from HeroBonusSources.
 */
#include "Classes/UI/Hero/HeroPropertyDetailFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Hero/HeroBonusSources.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/PartAt.h"

constexpr const char* Cells = "CanvasContent.CanvasCells";

void HeroPropertyDetailFrame::Show(Hero* hero, bool animated) {
    // Must not be null, since _initData uses it unchecked; it is set before the window opens for
    // the same reason.
    m_hero = hero;
    FormBase2::Show(animated);
}

void HeroPropertyDetailFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(true); });
    // The template is only copied; _addBlock makes the copies visible.
    Visible("CanvasTemplate", false);
}

void HeroPropertyDetailFrame::_doClose() {
    Get<D_ScrollViewEx>("#ScrollView")->RemoveAll();
    FormBase2::_doClose();
}

// The button lies where the second row of cells would be. If that row is in use, all rises above the button.
static void makeRoomForButton(D_Canvas& block, float gap) {
    constexpr int CellsAbove = 4;
    const auto& cells = block.Get<D_Canvas>(Cells)->GetControls();
    // Counts visible cells, so it has to run after _fillAttrs. The fifth cell begins the second
    // row.
    if (std::ranges::count_if(cells, [](const auto& cell) { return cell->isVisible(); }) <= CellsAbove) return;
    const float room = std::floor(float(block.Get("ButtonGo")->_height()) + gap);
    // Positions count from the bottom. With a button 50 high and a gap of 20, block and content
    // grow by 70, and title and cells move up by 70, while the button stays where it is.
    for (D_Control* grown : {static_cast<D_Control*>(&block), block.Get("CanvasContent")})
        grown->setContentSize({float(grown->_width()), float(grown->_height()) + room});
    for (const char* part : {"CanvasTitle", Cells})
        block.Get(part)->setPositionY(block.Get(part)->getPositionY() + room);
}

// Without a button a hint stands in the middle.
static void centreHint(D_Canvas& block, float higher) {
    D_Control* hint = block.Get("LabelLock");
    // With a content 100 high, a hint 20 high and 12 for higher, the hint lies at (100 - 20) / 2 +
    // 12 = 52.
    hint->setPositionY(float(block.Get("CanvasContent")->_height() - hint->_height()) / 2 + higher);
}

// A title longer than its block has a background as wide as itself.
static void widenTitle(D_Canvas& block, float margins) {
    D_Control* ground = block.GetControl("CanvasTitle.ImageTitle");
    const float width = block.Get<D_Label>("CanvasTitle.LabelTitle")->getFontContentSize().width + margins;
    if (!ground || width <= float(block._width())) return;
    ground->setContentSize({width, float(ground->_height())});
    ground->Center();
}

void HeroPropertyDetailFrame::_initData() {
    constexpr int Totals = 2048;
    Get<D_ScrollViewEx>("#ScrollView")->RemoveAll();
    // Starts at zero, so places that aren't filled in add nothing to the totals.
    HeroBonus all{}, relics{}, dice{};
    Player_Holy::m_pThis->GetHolyAttrAll(relics.data());
    Player_Pandora::m_pThis->GetAddAttrAll(dice.data());
    // The order must match the places in HeroBonus, because the same index is used for relics and
    // dice.
    constexpr Hero_Attr Own[] = {Attr_HPAdd,    Attr_AttackAdd,   Attr_TenacityAdd, Attr_HitDamageAdd,
                                 Attr_DodgeAdd, Attr_AccuracyAdd, Attr_CriticalAdd};
    for (size_t i = 0; i < all.size(); ++i) all[i] = m_hero->GetAttr(Own[i], true) + relics[i] + dice[i];
    // The totals are shown even where they are 0, and without limits.
    _fillAttrs(*_addBlock(GetTextInfo(Totals)), all, {}, true);

    struct Block {
        const HeroBonusSource* source;
        HeroBonusPart part;
    };
    std::vector<Block> blocks;
    for (const HeroBonusSource& source : HeroBonusSources())
        if (!source.exists || source.exists()) blocks.push_back({&source, source.part(*m_hero)});
    // Higher states come first; within one state the sources keep their order.
    std::ranges::stable_sort(blocks, std::greater{}, [](const Block& block) { return block.part.state; });
    for (const auto& [source, part] : blocks) {
        const bool gives = part.state == HeroBonusPart::Gives;
        const std::string title = GetTextInfo(part.title ? part.title : source->title);
        D_Canvas* block = _addBlock(title + (part.level.empty() ? "" : " " + part.level));
        if (gives) _fillAttrs(*block, part.bonus, part.most, false);
        block->Visible({{"LabelLock", !gives}, {"ButtonGo", part.canGo && source->go}});
        if (!gives) block->Text("LabelLock", part.why);
        // Set even for sources without go. That holds because the button is visible only if go is
        // there.
        block->Click("ButtonGo", [this, source] { source->go(*m_hero); });
        const bool hasButton = part.canGo && source->go;
        if (gives && hasButton) makeRoomForButton(*block, GetFixedSize(20));
        if (!gives && !hasButton) centreHint(*block, GetFixedSize(12));
    }
    _layout();
}

D_Canvas* HeroPropertyDetailFrame::_addBlock(const std::string& title) {
    auto* block = static_cast<D_Canvas*>(Get<D_Canvas>("CanvasTemplate")->Clone());
    D_Canvas* content = Get<D_ScrollViewEx>("#ScrollView")->GetContent();
    // The number of blocks so far makes the name, so it differs for each: Block0, Block1 and so
    // on.
    content->Append(block, FormatText("Block%d", {content->GetControls().size()}));
    block->setVisible(true);
    block->setPositionX(0);
    block->Text("CanvasTitle.LabelTitle", title);
    widenTitle(*block, GetFixedSize(56));
    block->Visible({{"LabelLock", false}, {"ButtonGo", false}});
    // The cells start hidden, and _fillAttrs shows as many as it needs.
    for (D_Control* cell : block->Get<D_Canvas>(Cells)->GetControls()) cell->setVisible(false);
    return block;
}

void HeroPropertyDetailFrame::_fillAttrs(D_Canvas& block, const HeroBonus& bonus, const HeroBonus& most, bool showAll) {
    // These are places in HeroBonus: 1 is attack, 0 life, 5 accuracy, 4 dodge, 6 critical, 3 hit
    // damage and 2 tenacity.
    constexpr int Order[] = {1, 0, 5, 4, 6, 3, 2};  // attack first
    auto* cells = block.Get<D_Canvas>(Cells);
    size_t next = 0;
    for (int place : Order) {
        // Bonuses of 0 are left out unless all are wanted. They don't advance next, so the cells
        // have no gaps; once the cells are used up, the rest is dropped.
        if ((!bonus[place] && !showAll) || next == cells->GetControls().size()) continue;
        auto* cell = PartAt<D_Canvas>(cells, next++);
        cell->setVisible(true);
        cell->Get<D_PropertyCanvas>("IconAttr")->SetPropertyTip(Hero::ConvertToHeroAttr(u8(place)));
        // A bonus of 30 reads 30/50 if its limit is 50, and +30 if it has none.
        if (most[place])
            cell->Text("Label", "%d/%d", bonus[place], most[place]);
        else
            cell->Text("Label", "+%d", bonus[place]);
    }
}

void HeroPropertyDetailFrame::_layout() {
    auto* view = Get<D_ScrollViewEx>("#ScrollView");
    const engine::Size size = view->getViewSize();
    // The first pass is for the height. The content then gets at least the height of the view, and
    // the second pass places the blocks within that final size.
    const float height = Tool_forceDoLayout(view->GetContent(), 0, {.column = true});
    view->setContentSize({size.width, std::max(height, size.height)});
    Tool_forceDoLayout(view->GetContent(), 0, {.column = true});
    // Brings the top into view. Blocks 800 high in a view of 500 give an offset of -300; blocks
    // 300 high are raised to 500 and give 0.
    view->AdjustViewOffset({0, size.height - std::max(height, size.height)});
}
