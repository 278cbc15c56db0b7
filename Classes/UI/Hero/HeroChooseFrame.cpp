/*
 * Lets the player pay for a hero's upgrade with other heroes, cards, chips, souls or items,
 * counted together against one need measured in heroes. The Show overloads point m_info at the
 * caller's record or at one built from an awakening request, and _open copies its hero ids into
 * m_heroes. _offers turns the record into rows; a click changes amounts in the record or ids in
 * the set, and _refresh redraws labels and cells. Close runs _keep, which writes the heroes back,
 * fills the request if there is one and drops both pointers.
 */
#include "Classes/UI/Hero/HeroChooseFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

// The item behind Kind_Item: the row that _offers lists and what _clickOffer opens a purchase for.
constexpr u16 SubstituteItem = 23;

// ---- opening

void HeroChooseFrame::Show(MSG_REQUEST_HERO_AWAKE* request, Hero* hero, bool animated) {
    // Without an awakening record the need is 0, so nothing can be added to the choice.
    const T_HeroAwakeInfo* awake = StaticDB::GetHeroAwarkInfo(hero->info->Id);
    _openAwakening(request, hero, awake ? awake->HeroNeed.count : 0, awake ? i32(awake->HeroChipInstead) : 0, animated);
}

// Takes the need from the caller and passes 0 chips per hero, so no row for chips is offered.
void HeroChooseFrame::Show(MSG_REQUEST_HERO_AWAKE* request, Hero* hero, u8 needed, bool animated) {
    _openAwakening(request, hero, needed, 0, animated);
}

void HeroChooseFrame::_openAwakening(MSG_REQUEST_HERO_AWAKE* request, Hero* hero, int needed, int clipsPerHero,
                                     bool animated) {
    m_request = request;
    m_info = &m_awakening;
    // Replaces the whole record, so nothing of an earlier choice remains; the lines below restore
    // what the request already holds. The request counts chips in heroes, the record in chips: 2
    // in the request at 20 per hero become 40.
    m_awakening = {.card = 1, .heroes = 1, .clipsPerHero = clipsPerHero};
    m_awakening.chosenClips = request->clips * clipsPerHero;
    m_awakening.chosenCards = request->cards;
    std::copy_n(request->heroes.begin(), std::min<size_t>(request->heroCount, 10), m_awakening.heroIds.begin());
    _open(hero, hero->info->Mark, needed, animated);
}

// The record stays the caller's and is written to on clicks, so it must live until the window
// closes.
void HeroChooseFrame::Show(HeroChooseInfo* info, Hero* hero, bool animated) {
    m_request = nullptr;
    m_info = info;
    _open(hero, hero->info->Mark, info->needed, animated);
}

// With no hero given, no hero of this mark is left out as the one being upgraded, and souls aren't
// offered.
void HeroChooseFrame::Show(HeroChooseInfo* info, int mark, bool animated) {
    m_request = nullptr;
    m_info = info;
    _open(nullptr, mark, info->needed, animated);
}

// Sets the whole state before the base class shows the window, because _initData and _offers read
// it. Zeros in heroIds are empty places and are skipped.
void HeroChooseFrame::_open(Hero* hero, int mark, int needed, bool animated) {
    m_hero = hero;
    m_mark = mark;
    m_needed = needed;
    m_heroes.clear();
    for (i32 id : m_info->heroIds)
        if (id) m_heroes.insert(id);
    AlertSimpleFrame::Show(animated);
}

void HeroChooseFrame::_initUI() {
    m_offers.OnClick(this, &HeroChooseFrame::_clickOffer);
    m_offers.OnUpdate(this, &HeroChooseFrame::_updateOffer);
    m_offers.Bind(this, "#ListBox", &HeroChooseFrame::_fillOffer);
    // A second click on the same row must arrive too, since it takes the choice back.
    m_offers.SetIgnoreHighlightedClick(false);
}

void HeroChooseFrame::_initData() {
    constexpr int Title = 117780;
    SetTitleId(Title);
    m_offers.BindItemDatas(_offers());
    // Has to follow the binding, because the position depends on the number of offers.
    _centre();
    Text("#LabelNeed", "%d", m_needed);
    Listen(ItemChanged, &HeroChooseFrame::_refresh);
    _refresh(0);
}

// A row that isn't full stands in the middle.
void HeroChooseFrame::_centre() {
    D_ListBox* list = m_offers.GetListBox();
    const auto& cells = list->GetTemplate()->GetControls();
    const float room = list->getParent()->getContentSize().width;
    if (!list->IsVertical()) {  // a list that runs sideways
        const bool isShort = m_offers.Count() > 0 && m_offers.Count() < 4;
        const float width = float(m_offers.Count() * list->GetTemplate()->_width());
        return list->setPositionX(isShort ? (room - width) / 2 : 0);
    }
    // Shifts the list by half the width of its empty cells. With 4 cells 100 apart, 2 offers, and
    // a room and list both 400 wide, 2 are missing and x is (400 - 400 + 200) / 2 = 100. Further
    // rows make missing 0.
    const int missing = std::max(int(cells.size()) - m_offers.Count(), 0);
    const float pitch = cells.size() > 1 ? cells[1]->getPositionX() - cells[0]->getPositionX() : 0;
    list->setPositionX((room - float(list->_width()) + float(missing) * pitch) / 2);
}

void HeroChooseFrame::_refresh(u16) {
    if (!IsShow() || !m_info) return;  // while the dialog shrinks, the chosen heroes may have been consumed already
    Text("#LabelHave", "%d", _count());
    ShowLacking(*this, "#LabelHave", _count() < m_needed,
                {{255, 38, 38}, IsArial() ? engine::Color(152, 88, 32) : engine::Color()});
    // Redraws every cell, not just the clicked one: each choice changes what is still missing, and
    // with it the amounts the other kinds show.
    for (int i = 0; i < m_offers.Count(); ++i) m_offers.UpdateItemCell(m_offers.GetCellByIndex(i));
}

// ---- what the player can give

static i32 cardOf(int mark) {
    // Searches the item table for a card whose hero has this mark and returns the first one found.
    // 0 means there is none, and _offers then drops the kind.
    constexpr i32 HeroCard = 4;
    for (const auto& [id, item] : StaticDB::GetItemDBInfos()) {
        const T_HeroInfo* hero = item.kind == HeroCard ? CItemMgr::GetItemMatchHeroDBInfo(id) : nullptr;
        if (hero && hero->Mark == mark) return id;
    }
    return 0;
}

std::vector<HeroChooseFrame::Offer> HeroChooseFrame::_offers() {
    constexpr int OnlyAsleep = 2;
    std::vector<Offer> offers;
    if (m_info->clipsPerHero > 0) offers.push_back({Kind_Clips, ResourceType::HeroClips});
    // Turns the flag 1 into an item id, which _keep later puts into the request. Looking it up
    // again for a record used before is harmless, as the mark decides the result.
    if (m_info->card > 0) m_info->card = cardOf(m_mark);
    if (m_info->card > 0) offers.push_back({Kind_Card, u32(m_info->card)});
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (m_info->heroes && hero != m_hero && hero->info && hero->info->Mark == m_mark &&
            my<Player_HeroGrowth>()->IsCanDevour(hero) && (m_info->heroes != OnlyAsleep || !hero->info->Awake))
            heroes.push_back(hero);
    // Puts the least valuable heroes first: not awakened before awakened, then by rising quality
    // and level, with the id to settle ties.
    std::ranges::stable_sort(heroes, {}, [](const Hero* hero) {
        return std::tuple(hero->info->Awake, hero->info->Quality, hero->level, hero->info->Id);
    });
    for (const Hero* hero : heroes) offers.push_back({Kind_Hero, u32(hero->id)});
    if (m_info->soulsPerHero > 0 && m_hero) offers.push_back({Kind_Soul, u32(m_info->soul)});
    if (m_info->itemsPerHero > 0) offers.push_back({Kind_Item, SubstituteItem});
    return offers;
}

// Some layouts hold an offer's pictures in a canvas of their own.
static D_Canvas& picturesIn(D_Canvas& cell) {
    auto* inner = dynamic_cast<D_Canvas*>(cell.GetControl("CanvasItem"));
    return inner ? *inner : cell;
}

void HeroChooseFrame::_fillOffer(D_Canvas& cell, const Offer& offer) {
    const bool isHero = offer.kind == Kind_Hero;
    D_Canvas& pictures = picturesIn(cell);
    // Both canvases are switched each time, so a cell can change between a hero and an item.
    pictures.Visible({{"HeroNewCanvas", isHero}, {"ItemNewCanvas", !isHero}});
    auto* item = pictures.Get<D_ItemNewCanvas>("ItemNewCanvas");
    if (isHero) pictures.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(GetMainPlayer()->GetHeroById(int(offer.id)));
    if (offer.kind == Kind_Clips) item->SetRes(u16(offer.id));
    if (offer.kind == Kind_Soul) item->SetHeroSoul(u16(offer.id));
    if (offer.kind == Kind_Card || offer.kind == Kind_Item) item->SetItem(u16(offer.id));
}

// A chosen kind shows how much of it is given; other kinds show how much would be given, beside how much the player
// has.
void HeroChooseFrame::_updateOffer(D_Canvas& cell, const Offer& offer) {
    if (!m_info) return;  // the window closed while the list was being filled
    if (offer.kind == Kind_Hero)
        return _setCheckBoxSelected(cell.GetControl("CheckBox"), m_heroes.contains(i32(offer.id)));
    if (_isOnlyListed(offer)) return;
    const i32 chosen = _chosen(offer.kind);
    _setCheckBoxSelected(cell.GetControl("CheckBox"), chosen > 0);
    auto* item = picturesIn(cell).Get<D_ItemNewCanvas>("ItemNewCanvas");
    // What this kind would have to add, in its own unit: 3 heroes missing at 20 chips each make
    // 60. Souls and cards have 1 per hero here, so for them it stays a number of heroes.
    const int missing = std::max(m_needed - _count(), 0) * _perHero(offer.kind);
    // Chosen souls are kept in heroes and are multiplied only for display, while ownedSouls is
    // already in souls.
    if (offer.kind == Kind_Soul)
        item->Refresh(m_info->soulsPerHero * (chosen ? chosen : missing), chosen ? -1 : m_info->ownedSouls, true);
    else if (offer.kind == Kind_Card)
        item->Refresh(chosen ? chosen : std::min(missing, _owned(offer)), -1, true);
    else
        item->Refresh(chosen ? chosen : missing, chosen ? -1 : _owned(offer), true);
    if (!chosen) item->SetGray(false);
}

// ---- choosing

i32& HeroChooseFrame::_chosen(Kind kind) {
    // Returns a reference, so that a click can write straight into the record. Chips and items are
    // kept as amounts, cards and souls as heroes. Chosen heroes live in m_heroes until _keep, so
    // chosenHeroes is out of date while the player chooses.
    switch (kind) {
        case Kind_Clips:
            return m_info->chosenClips;
        case Kind_Card:
            return m_info->chosenCards;
        case Kind_Soul:
            return m_info->chosenSouls;
        case Kind_Item:
            return m_info->chosenItems;
        default:
            return m_info->chosenHeroes;
    }
}

// At least 1, because _count and _clickOffer divide by it even for a kind that isn't accepted.
int HeroChooseFrame::_perHero(Kind kind) const {
    if (kind == Kind_Clips) return std::max(m_info->clipsPerHero, 1);
    if (kind == Kind_Item) return std::max(m_info->itemsPerHero, 1);
    return 1;
}

// Souls are given in whole heroes, 250 at 100 each being 2; the other kinds in single pieces.
int HeroChooseFrame::_owned(const Offer& offer) const {
    if (offer.kind == Kind_Clips) return GetMainPlayer()->GetHeroClip();
    if (offer.kind == Kind_Soul) return m_info->ownedSouls / std::max(m_info->soulsPerHero, 1);
    return int(CItemMgr::m_pThis->GetItemNumByID(u16(offer.id)));
}

// Everything chosen, in heroes: 2 heroes, 1 card and 40 chips at 20 each make 5.
int HeroChooseFrame::_count() {
    int count = int(m_heroes.size()) + m_info->chosenSouls + m_info->chosenCards;
    for (Kind kind : {Kind_Clips, Kind_Item}) count += _chosen(kind) / _perHero(kind);
    return count;
}

bool HeroChooseFrame::_clickOffer(const Offer& offer) {
    constexpr int TooLittle = 34560;
    PlayClickSound();
    const int missing = m_needed - _count(), per = _perHero(offer.kind);
    if (offer.kind == Kind_Hero) {
        // Removes the hero if he was chosen; otherwise adds him, but only while something is
        // missing.
        if (!m_heroes.erase(i32(offer.id)) && missing > 0) m_heroes.insert(i32(offer.id));
    } else if (_isOnlyListed(offer)) {
        return true;
    } else if (i32& chosen = _chosen(offer.kind)) {
        chosen = 0;
    } else if (missing > 0) {
        // Takes only whole heroes' worth: with 50 chips at 20 each and 3 missing, min(50 / 20, 3)
        // * 20 = 40.
        chosen = std::min(_owned(offer) / per, missing) * per;
        // Reached with too few items for even one hero, so the amount to buy is above 0: 3 missing
        // at 5 each with 2 owned make 13. The choice itself stays 0.
        if (!chosen && offer.kind == Kind_Item)
            ItemBatchBuyPopFrame::m_pThis->BuyItem(PropsShop_Score, SubstituteItem, u16(missing * per - _owned(offer)),
                                                   true, 0);
        else if (!chosen)
            ShowMsg(TooLittle);
    }
    _refresh(0);
    return true;
}

// ---- the caller's record

void HeroChooseFrame::Close(bool) {
    if (m_info) _keep();  // keeps the choice before the callback, which sends it
    AlertSimpleFrame::Close(true);
}

void HeroChooseFrame::_keep() {
    m_info->heroIds = {};
    m_info->chosenHeroes = 0;
    // The record holds ten ids; the set is sorted, so beyond that the highest ids are left out.
    for (i32 id : m_heroes)
        if (m_info->chosenHeroes < int(m_info->heroIds.size())) m_info->heroIds[m_info->chosenHeroes++] = id;
    if (m_request) {
        // Back from chips to heroes, the reverse of what _openAwakening did.
        m_request->clips = u8(m_info->chosenClips / _perHero(Kind_Clips));
        m_request->card = u16(m_info->chosenCards ? m_info->card : 0);
        m_request->cards = u16(m_info->chosenCards);
        m_request->heroCount = u8(m_info->chosenHeroes);
        std::ranges::copy(m_info->heroIds, m_request->heroes.begin());
    }
    // From here on _refresh and _updateOffer return early, and another Close keeps nothing, so the
    // caller's record is no longer touched.
    m_info = nullptr;
    m_request = nullptr;
    m_heroes.clear();
}
