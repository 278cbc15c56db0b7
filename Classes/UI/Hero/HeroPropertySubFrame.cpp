/*
 * Fills a scrolling page with the hero's attributes and, below them, lines for the suits he wears.
 * Refresh does the work and ignores its argument; it returns at once while the page is closed or
 * has no hero. The steps depend on each other: the lines are rebuilt first, their canvas is sized
 * to fit them, and only then can the whole content be measured and the view scrolled.
 */
#include "Classes/UI/Hero/HeroPropertySubFrame.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroPropertyDetailFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Smithy/EquipmentView.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

static const HostPage s_page(Refresh_Property, HeroPropertySubFrame::m_pThis);

void HeroPropertySubFrame::_initUI() {
    Click("#ButtonDetail", [this] { HeroPropertyDetailFrame::m_pThis->Show(GetHero(), true); });
}

void HeroPropertySubFrame::_initData() {
    Listen(AllianceChanged, [this] { Refresh(true); });
}

void HeroPropertySubFrame::Refresh(bool) {
    if (!IsShow() || !GetHero()) return;
    auto* view = Get<D_ScrollViewEx>("CanvasMain.ScrollView");
    view->Get<D_HeroPropertyListBox>("ListBoxProperty")
        ->SetDatas(GetHero(), true, {.showArrow = false, .stripeParity = 1, .resize = true});
    auto* lines = view->Get<D_Canvas>("CanvasLabels");
    _fillSuits(*lines);
    // An empty canvas isn't measured: its height counts as 0, which the next line raises to 1.
    const float height = lines->GetControls().empty() ? 0 : Tool_forceDoLayout(lines, 0, {.column = true});
    lines->setContentSize({lines->getContentSize().width, std::max(height, 1.0f)});
    Tool_forceDoLayout(lines, 0, {.column = true});  // from its new top
    const engine::Size size = view->getViewSize();
    const float whole = Tool_forceDoLayout(view->GetContent(), 0, {.column = true});
    view->setContentSize({size.width, std::max(size.height, whole)});
    Tool_forceDoLayout(view->GetContent(), 0, {.column = true});
    // The offset is the view's height less the content's: 400 and 1000 give -600, while content
    // that fits gives 0.
    view->AdjustViewOffset({0, size.height - std::max(size.height, whole)});
}

// Lists all steps of the suits that the hero wears.
void HeroPropertySubFrame::_fillSuits(D_Canvas& lines) {
    lines.RemoveAll();
    for (const T_EquipBasSuitItem* worn : GetHero()->GetEquipSuitItems())
        EquipmentView::ListSuit(lines, *Get<D_Label>("CanvasMain.Label"), worn->suit, GetHero());
}
