/*
 * Lets the player fill a camp's places with heroes or cards, and writes the choice straight into
 * the caller's list. Show stores the place, the list and the number needed; _initData makes enough
 * places and copies earlier choices into m_shown. Clicks on list cells go through _choose, clicks
 * on places take an entry out again, and both lead to _refresh. m_shown says where an entry stands
 * and m_chosen is what the caller reads, so the two have to change together.
 */
#include "Classes/UI/Hero/HeroNewTrainChooseFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroTrain.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/CellsWith.h"

// The fields are set before the base class shows the window, because _initData and _refresh read
// them. The list is kept as a pointer and must outlive its use here. A place without a table row
// needs 0 heroes.
void HeroNewTrainChooseFrame::Show(int place, std::vector<int>* chosen, bool animated) {
    m_place = place;
    m_chosen = chosen;
    const T_HeroTrain* camp = StaticDB::GetHeroTrain(place);
    m_needed = camp ? camp->HeroCondition.count : 0;
    FormBase2::Show(animated);
}

void HeroNewTrainChooseFrame::_initUI() {
    Click("#ButtonOk", [this] {
        m_returnValue = 1;
        Close(true);
    });
    Click("#ButtonOneClickFill", &HeroNewTrainChooseFrame::_onClickButtonOneClickFill);
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) {
        constexpr int Heroes = 2;
        m_showsHeroes = tab->getTag() == Heroes;
        _refresh();
    });
    m_places.clear();
    for (const auto& row : Get<D_Canvas>("#CanvasSelected")->GetControls()) _bindPlaces(row);
    for (auto* list : {&m_cards, &m_heroes})
        list->OnClick(this, [](HeroNewTrainChooseFrame* self, int entry) {
            self->_clickEntry(entry);
            return false;
        });
    m_cards.Bind(this, "#ListBoxItems", &HeroNewTrainChooseFrame::_fillCard);
    m_heroes.Bind(this, "#ListBoxHeroes", &HeroNewTrainChooseFrame::_fillHero);
}

void HeroNewTrainChooseFrame::_bindPlaces(D_Control* row) {
    auto* canvas = dynamic_cast<D_Canvas*>(row);
    if (!canvas) return;
    for (D_Canvas* place : CellsWith(*canvas, "HeroNewCanvas")) {
        // The index is taken before push_back, so it is the one this place is about to get. With
        // the same card chosen twice, a click erases one of the two equal entries from the list.
        place->OnClick([this, i = m_places.size()](D_Control*) {
            if (int(i) >= m_needed || m_shown.IsEmpty(i)) return;
            const auto entry = std::ranges::find(*m_chosen, m_shown.Take(i));
            if (entry != m_chosen->end()) m_chosen->erase(entry);  // their training may have begun meanwhile
            _refresh();
        });
        m_places.push_back(place);
    }
}

// A camp may ask for more heroes than the layout has places for. Then further rows are made, and all of them are
// smaller.
void HeroNewTrainChooseFrame::_makePlaces() {
    constexpr float Filled = 0.9f;
    if (m_places.empty() || int(m_places.size()) >= m_needed) return;
    auto& panel = *Get<D_Canvas>("#CanvasSelected");
    while (int(m_places.size()) < m_needed) {
        // Each pass through _bindPlaces lengthens m_places, which ends the loop. With 6 places in
        // rows of 3 and 10 needed, the rows More6 and More9 bring the total to 12.
        D_Control* row = m_places.back()->GetCanvas()->Clone();
        panel.Append(row, FormatText("More%d", {m_places.size()}));
        _bindPlaces(row);
    }
    std::vector<D_Canvas*> rows;
    for (const D_Canvas* place : m_places)
        if (rows.empty() || rows.back() != place->GetCanvas()) rows.push_back(place->GetCanvas());
    for (D_Canvas* row : rows) {
        const float height = float(row->_height());
        // At least one row was just added, so the divisor is not 0. With a room 400 high and three
        // rows of 160, the step is 120 and the scale 0.9 * 120 / 160 = 0.675.
        const float step = (float(panel.GetCanvas()->_height()) - height) / float(rows.size() - 1);
        row->setScale(std::min(Filled * step / height, 1.f));  // about its middle
    }
}

// Two rows stand close together, more of them share all the room.
void HeroNewTrainChooseFrame::_placeRows() {
    auto* panel = Get<D_Canvas>("#CanvasSelected");
    D_Canvas* room = panel->GetCanvas();
    // Hidden rows don't count, so _refresh has to set the rows' visibility before it calls this.
    const bool areTwo =
        std::ranges::count_if(panel->GetControls(), [](D_Control* row) { return row->isVisible(); }) == 2;
    panel->setContentSize(areTwo ? engine::Size(float(panel->_width()), GetFixedSize(220)) : room->getContentSize());
    Tool_forceDoLayout(room, Gaps_Between, {.column = true});
    Tool_forceDoLayout(panel, Gaps_Between, {.column = true});
}

void HeroNewTrainChooseFrame::_initData() {
    _makePlaces();
    m_showsHeroes = false;
    m_shown = FixedPlaces<int>(size_t(m_needed));
    for (int entry : *m_chosen) m_shown.Add(entry);
    for (auto* list : {&m_cards, &m_heroes}) list->BindItemDatas({});  // they begin at their tops
    _triggerTabClick("#CanvasTabs.CanvasItem");
}

// ---- heroes and cards to choose from

std::vector<int> HeroNewTrainChooseFrame::_getCards() const {
    constexpr std::pair<int, int> Kept{201, 204};
    const T_HeroTrain* camp = StaticDB::GetHeroTrain(m_place);
    std::vector<int> cards;
    // A kind of card gives one entry however many are held; _left does the counting. For a camp
    // that asks for quality 3, cards of quality 4 fit, except ids 201 to 204.
    for (const auto& [id, held] : CItemMgr::m_pThis->GetBag()) {
        const T_ItemInfo* item = held.count ? StaticDB::GetItemDBInfo(id) : nullptr;
        const bool isKept = id >= Kept.first && id <= Kept.second;
        if (camp && item && !isKept && CItemMgr::GetItemLogicType(id) == ItemLogic_HeroCard &&
            item->Quality == camp->HeroCondition.quality + 1)
            cards.push_back(-id);
    }
    return cards;
}

std::vector<int> HeroNewTrainChooseFrame::_getHeroes() const {
    const T_HeroTrain* camp = StaticDB::GetHeroTrain(m_place);
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (camp && hero->info && hero->info->Quality == camp->HeroCondition.quality && !hero->info->Awake &&
            !hero->info->UnFight && !hero->isPet && my<Player_HeroGrowth>()->IsCanDevour(hero))
            heroes.push_back(hero);
    // The one-click fill takes heroes from the front, so this order decides who goes in first. Top
    // level counts before stars, and stars before level.
    std::ranges::stable_sort(heroes, {}, [](const Hero* hero) {  // the weakest first
        return std::tuple(hero->topLevel, hero->info->Star, hero->level, hero->info->Id, hero->skillExp);
    });
    std::vector<int> ids;
    for (const Hero* hero : heroes) ids.push_back(hero->id);
    return ids;
}

// A hero can be chosen once, a card as often as it is held: 3 held and 2 chosen leave 1.
int HeroNewTrainChooseFrame::_left(int entry) const {
    const int held = entry > 0 ? 1 : CItemMgr::m_pThis->GetItemNumByID(u16(-entry));
    return held - int(std::ranges::count(*m_chosen, entry));
}

// ---- choosing

bool HeroNewTrainChooseFrame::_choose(int entry) {
    // The supply is checked first, because Add takes a place at once. In the other order a spent
    // entry would stand in a place without being in the caller's list.
    if (_left(entry) < 1 || !m_shown.Add(entry)) return false;
    m_chosen->push_back(entry);
    return true;
}

void HeroNewTrainChooseFrame::_clickEntry(int entry) {
    PlayClickSound();
    if (_choose(entry)) _refresh();
}

// Chooses cards before heroes.
void HeroNewTrainChooseFrame::_onClickButtonOneClickFill() {
    // The inner loop repeats one card until its supply or the places run out. With 5 empty places,
    // 3 copies of a card and 4 heroes, the 3 cards go in and then the 2 weakest heroes.
    for (const auto& entries : {_getCards(), _getHeroes()})
        for (int entry : entries)
            while (_choose(entry)) {
            }
    _refresh();
}

void HeroNewTrainChooseFrame::_fillCard(D_Canvas& cell, int entry) {
    const int left = _left(entry);
    auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    item->SetItem(u16(-entry), {.count = left});
    item->SetGray(!left);
}

void HeroNewTrainChooseFrame::_fillHero(D_Canvas& cell, int entry) {
    auto* hero = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    hero->SetHero(GetMainPlayer()->GetHeroById(entry));
    hero->SetGray(!_left(entry));
    if (cell.GetControl("ImageSelected")) cell.Visible("ImageSelected", !_left(entry));
}

void HeroNewTrainChooseFrame::_fillPlace(D_Canvas& place, int entry) {
    // An entry of 0 means an empty place and hides both pictures.
    place.Visible({{"ItemNewCanvas", entry < 0}, {"HeroNewCanvas", entry > 0}});
    if (entry < 0) place.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetItem(u16(-entry));
    if (entry > 0) place.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(GetMainPlayer()->GetHeroById(entry));
}

void HeroNewTrainChooseFrame::_refresh() {
    if (!IsShow()) return;
    const std::vector<int> cards = _getCards(), heroes = _getHeroes();
    int all = int(heroes.size());
    for (int card : cards) all += CItemMgr::m_pThis->GetItemNumByID(u16(-card));
    m_cards.BindItemDatas(std::vector(cards), true);
    m_heroes.BindItemDatas(std::vector(heroes), true);
    Visible({{"#ListBoxItems", !m_showsHeroes}, {"#ListBoxHeroes", m_showsHeroes}});
    if (GetControl("#LabelNone")) Visible("#LabelNone", (m_showsHeroes ? heroes : cards).empty());
    // Rows are hidden in a pass of their own. One row can hold several places, and a single needed
    // one has to keep it visible.
    for (const D_Canvas* place : m_places) place->GetCanvas()->setVisible(false);
    for (size_t i = 0; i < m_places.size(); ++i) {
        const bool isNeeded = int(i) < m_needed;
        m_places[i]->setVisible(isNeeded);
        if (isNeeded) m_places[i]->GetCanvas()->setVisible(true);
        _fillPlace(*m_places[i], isNeeded ? m_shown[i] : 0);
    }
    _placeRows();
    Enable("#ButtonOk", int(m_chosen->size()) == m_needed);
    Enable("#ButtonOneClickFill", all >= m_needed);
}
