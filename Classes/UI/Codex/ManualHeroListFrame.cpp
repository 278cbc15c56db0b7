/*
 * Lists the heroes of the manual table as cards, each with its exchange button and a panel of
 * sources. _prepareDatas filters and ranks the ids, and _fillHero turns one id into a cell. A
 * change of chips refreshes the list, which renews both the order and the state held by the
 * buttons. From a card the hero's own screen opens, and it calls back to _beside to step through
 * the same order.
 */
#include "Classes/UI/Codex/ManualHeroListFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Hero/SoulStones.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/AlertSimpleChipExchangeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroCard.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Hero/ManualHeroListFilterFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

// The tab has news while at least one exchange of a hero is possible, as told by CanExchangeHero;
// the page for chip heroes shares the frame but reports no news.
static const HostPage s_page(Manual_Heroes, ManualHeroListFrame::m_pThis,
                             {.hasNews = [] { return my<Player_HeroChips>()->CanExchangeHero(); }});
static const HostPage s_chips(Manual_ChipHeroes, ManualHeroListFrame::m_pThis);

static int held(u32 hero) { return my<Player_HeroChips>()->GetHeroManualChip(u16(hero)); }

void ManualHeroListFrame::_initData() {
    Listen(HeroChipsChanged, [this] { Refresh(false); });  // the heroes who can be had now come first
}

void ManualHeroListFrame::_initListBox() {
    m_list.Bind(this, "CanvasMain.ListBoxHeroes", &ManualHeroListFrame::_fillHero);
}

HeroNewListFilterFrame* ManualHeroListFrame::_filterForm() const { return ManualHeroListFilterFrame::m_pThis; }

void ManualHeroListFrame::Refresh(bool keepOffset) {
    HeroNewFilterListBaseFrame::Refresh(keepOffset);
    // A link names a hero by Mark, not by the id that the list holds, so each id is looked up to
    // compare.
    const int link = ManualFrane::m_pThis->GetFocus();
    if (!IsShow()) return;
    const auto& ids = m_list.GetItems();
    const auto wanted = std::ranges::find_if(ids, [=](u32 id) { return StaticDB::GetHeroInfo(u16(id))->Mark == link; });
    D_ListBox* list = m_list.GetListBox();
    // The view is set by row, not by cell: with 3 cells per row, the hero at index 7 is in row 7 /
    // 3 = 2. Without a match the view goes to row 0.
    list->AdjustViewAtIndex(wanted == ids.end() ? 0 : int(wanted - ids.begin()) / list->CellsPerRow());
}

// ---- the heroes

void ManualHeroListFrame::_prepareDatas(std::vector<u32>& ids) {
    // The order of these values is the order of the groups in the list, since the sort compares
    // them as numbers.
    enum Rank { Ready, Offered, NotOffered };
    std::vector<std::pair<Rank, const T_HeroInfo*>> heroes;
    for (const auto& [id, page] : StaticDB::GetHeroManual()) {
        const T_HeroInfo* hero = StaticDB::GetHeroInfo(id);
        if (!hero || (m_filter && !_matches(hero, {FilterGroup_Quality, FilterGroup_Camp}))) continue;
        // With an ExchangeNum of 50, a player holding 60 chips makes the hero Ready and one
        // holding 20 makes it Offered. An ExchangeNum of 0 means no exchange, and is tested first
        // because any held amount would reach it.
        heroes.emplace_back(!page.ExchangeNum ? NotOffered : held(id) >= page.ExchangeNum ? Ready : Offered, hero);
    }
    // Heroes with an exchange go by falling id within their rank; the rest use the common order of
    // SortHeroInfo.
    std::ranges::sort(heroes, [](const auto& one, const auto& other) {
        if (one.first != other.first) return one.first < other.first;
        return one.first == NotOffered ? SortHeroInfo(one.second, other.second) : one.second->Id > other.second->Id;
    });
    for (const auto& [rank, hero] : heroes) ids.push_back(hero->Id);
}

void ManualHeroListFrame::_fillHero(D_Canvas& cell, u32 id) {
    constexpr int NotForStones = 2466;
    // Both rows are used unchecked. _prepareDatas takes its ids from the manual table and drops
    // those without a hero, so ids from there have both.
    const T_HeroInfo& hero = *StaticDB::GetHeroInfo(u16(id));
    const T_HeroManualInfo& page = *StaticDB::GetHeroManualInfo(u16(id));
    FillHeroCard(*cell.Get<D_Canvas>("CanvasBody"), hero, GetHeroCardIcon(hero));
    cell.Grey("CanvasBody", !my<Player_Hero>()->HasHeroByMark(hero.Mark));
    cell.Click("CanvasBody", [this, id] { _openHero(id); });

    // isReady is worked out when the cell is filled and copied into the click handler below. The
    // refresh on HeroChipsChanged is what brings it up to date.
    const bool isOffered = IsForSoulStones(hero, page), isReady = isOffered && held(id) >= page.ExchangeNum;
    auto* button = cell.Get<D_Canvas>("ButtonExchange");
    button->Grey("Image", !isReady);
    button->Visible("Canvas.CanvasImage", isOffered);
    ShowLacking(*button, "Canvas.Label", isOffered && !isReady, {{255, 38, 38}});
    isOffered ? button->Text("Canvas.Label", "%d/%d", held(id), int(page.ExchangeNum))
              : button->TextId("Canvas.Label", NotForStones);
    CentreRow(button->Get<D_Canvas>("Canvas"), isOffered ? 5 : 0);
    cell.Click(
        "ButtonExchange",
        [this, id, isReady] {
            // Without enough stones the button does the same as the card and opens the hero.
            if (!isReady) return _openHero(id);
            PlayClickSound();
            AlertSimpleChipExchangeFrame::m_pThis->Show4SoulStone(u16(id), true);
        },
        Audio_None);

    auto* panel = cell.Get<D_Canvas>("CanvasInfo");
    _fillSources(*panel, page);
    // The handlers copy this closure, but it still refers to the cell itself, so the cell must
    // outlive them.
    const auto open = [&cell, panel](bool open) {
        panel->setVisible(open);
        cell.Visible("ButtonHint", !open);
    };
    // Each filling starts with the panel closed, so a panel opened for an earlier hero does not
    // stay open over a new one.
    open(false);
    cell.Click("ButtonHint", [open] { open(true); });
    panel->Click("ButtonClose", [open] { open(false); });
}

void ManualHeroListFrame::_fillSources(D_Canvas& panel, const T_HeroManualInfo& page) {
    constexpr int Altar = 34711;
    auto* buttons = panel.Get<D_Canvas>("CanvasButtonsFrom");
    // Hides what an earlier filling may have shown, as this hero can have fewer sources.
    for (D_Control* control : buttons->GetControls()) control->setVisible(false);
    // FromID[0] goes to ButtonFrom1, FromID[1] to ButtonFrom2, and so on. Sources beyond the last
    // button of the layout are left out.
    for (size_t i = 0; i < page.FromID.size(); ++i) {
        auto* button = dynamic_cast<D_Canvas*>(buttons->GetControl(FormatText("ButtonFrom%d", {i + 1})));
        if (!button) break;
        const int source = page.FromID[i];
        button->setVisible(true);
        button->TextId("Label", source);
        // The source is also the id of its label's text. Buttons for other sources than Altar are
        // grey and take no touch, which is why one handler can serve them all.
        button->SetTouchEnable(source == Altar);
        (button->GetControl("ImageBg") ? button->Get("ImageBg") : button)->SetGray(source != Altar);
        button->OnClick([](D_Control*) {
            FrameManager::m_pThis->PopFrame(ManualFrane::m_pThis, false, false);
            HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit);
        });
    }
    Tool_forceDoLayout(buttons, Gaps_Between, {.column = true});
}

// ---- a hero

const T_HeroInfo* ManualHeroListFrame::_beside(u16 hero, bool before) {
    // Built anew at each step, so the neighbour follows the present filter and ranks, which may
    // have changed since the hero was opened.
    std::vector<u32> ids;
    _prepareDatas(ids);
    if (ids.empty()) return StaticDB::GetHeroInfo(hero);
    // A hero no longer in the list is found at count, and count % count makes that 0, so stepping
    // goes on from the first entry.
    const size_t count = ids.size(), at = size_t(std::ranges::find(ids, hero) - ids.begin()) % count;
    // Adding count - 1 steps back without going below 0: among 5 heroes, from index 0 back is (0 +
    // 4) % 5 = 4, the last, and from 4 onward is (4 + 1) % 5 = 0.
    return StaticDB::GetHeroInfo(u16(ids[(at + (before ? count - 1 : 1)) % count]));
}

void ManualHeroListFrame::_openHero(u32 id) {
    constexpr int Before = 1;
    HeroMainFrame::m_pThis->ShowFromManualHero(
        StaticDB::GetHeroInfo(u16(id)),
        [this](D_Control* button, const T_HeroInfo* shown) { return _beside(shown->Id, button->getTag() == Before); });
}
