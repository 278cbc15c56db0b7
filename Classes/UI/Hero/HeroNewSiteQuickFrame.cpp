/*
 * Edits two things on two tabs: the preferred order of the posted heroes, and the pet each of them
 * has. _initHeroIdDatas builds m_sites from the houses and m_order from the saved order; _refresh
 * then draws the open tab from them. Clicks on the order change only m_order until
 * _updateUserLocalData writes it back, and closing with a changed order asks first. Pets have no
 * such draft: a click sends its request at once, and the form listens to HeroChanged for the
 * result. m_hero is the hero whose pets are being chosen, and it decides how each pet is drawn.
 */
#include "Classes/UI/Hero/HeroNewSiteQuickFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "localdata/UserLocalData.h"

// Shorter lists are filled up to this many entries with Locked, so a player with three houses sees
// three locked places.
constexpr size_t LeastPlaces = 6;
constexpr engine::Color Sand{199, 167, 111}, Bronze{187, 148, 82};

// This is a reference to the stored list itself, so assigning to it changes the local data.
static std::vector<i32>& keptOrder() { return UserLocalData::s_pInstance->GetHeroIds(ULD_HERO); }

void HeroNewSiteQuickFrame::Show(Hero* hero, bool animated) {
    // Only the id is kept, and the hero is looked up again when he is needed. 0 stands for nobody.
    m_hero = hero ? hero->id : 0;
    FormBase::Show(animated);
}

// The pictures are white.
static void tint(D_Canvas& cell, const char* picture, std::optional<engine::Color> color, u8 opacity = 255) {
    D_Control* control = cell.GetControl(picture);
    // A picture that the layout doesn't have is skipped, and without a colour only the opacity
    // changes.
    if (!control) return;
    if (color) control->setColor(*color);
    control->setOpacity(opacity);
}

void HeroNewSiteQuickFrame::_initUI() {
    Click("#ButtonSave", [this] { _updateUserLocalData(); });
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) {
        constexpr int Pets = 2;
        m_showsPets = tab->getTag() == Pets;
        _refresh(false);
    });
    // The filter changes which pets are listed, so the old scroll offset isn't kept.
    _bindCheckBoxClick(
        "#CheckBox", [this](D_Control*, bool) { _refreshPets(false); }, false);
    const auto toggle = [](HeroNewSiteQuickFrame* self, int hero) { return self->_toggle(hero), false; };
    m_heroes.OnClick(this, toggle);
    m_heroes.Bind(this, "CanvasMain.CanvasSort.ListBoxHeroes",
                  [](HeroNewSiteQuickFrame* self, D_Canvas& cell, int hero) {
                      self->_fillPlace(cell, hero, true);
                      // A hero who has a place in the order is marked in the list of all posted
                      // heroes.
                      cell.Visible("ImageSelected", std::ranges::count(self->m_order, hero));
                  });
    m_sorted.OnClick(this, toggle);
    m_sorted.Bind(this, "CanvasMain.CanvasSort.ListBoxSorted",
                  [](HeroNewSiteQuickFrame* self, D_Canvas& cell, int& hero, int index) {
                      self->_fillPlace(cell, hero, true);
                      // Places are numbered from 1, so index 0 shows number_1.png. Open and locked
                      // places get their numbers too.
                      cell.Image("ImageNum", "ui/res/HeroNew/number_%d.png", index + 1);
                      tint(cell, "ImageNum", Bronze);
                      tint(cell, "ImageNumBg", {}, 38);
                  });
    m_masters.OnClick(this, [](HeroNewSiteQuickFrame* self, int hero) {
        if (hero == Open || hero == Locked) return false;
        // std::exchange gives back the former hero, so the pets are listed anew only if the choice
        // has really changed.
        if (std::exchange(self->m_hero, hero) != hero) self->_refreshPets(false);
        return true;
    });
    m_masters.Bind(this, "CanvasMain.CanvasPet.ListBoxHeroes", [](HeroNewSiteQuickFrame* self, D_Canvas& cell, int id) {
        self->_fillPlace(cell, id, false);
        const Hero* hero = GetMainPlayer()->GetHeroById(id);
        cell.Visible("PetCanvas", hero && hero->pet);
        if (hero && hero->pet) cell.Get<D_PetCanvas>("PetCanvas")->SetPet(hero->pet, false);
    });
    m_pets.OnClick(this, [](HeroNewSiteQuickFrame* self, Hero* pet) { return self->_clickPet(pet), false; });
    m_pets.Bind(this, "#ListBoxPets", &HeroNewSiteQuickFrame::_fillPet);
    m_pets.SetIgnoreHighlightedClick(false);
}

void HeroNewSiteQuickFrame::_initData() {
    Listen(HeroChanged, &HeroNewSiteQuickFrame::_refresh);
    // The order has to be loaded before the tab is triggered, as the tab's handler draws from it.
    _initHeroIdDatas(true);
    // _refreshSort binds with the old offset kept, so binding empty lists first makes a new
    // opening forget the last scroll position.
    for (auto* list : {&m_heroes, &m_sorted}) list->BindItemDatas({});  // they begin at their tops
    _triggerTabClick("#CanvasTabs.TabSort");
}

void HeroNewSiteQuickFrame::_closeClickEvt(D_Control* control) {
    constexpr int SaveFirst = 60324;
    if (!_isSortChanged()) return FormBase::_closeClickEvt(control);
    PlayClickSound();
    // Either answer closes the form; the changed order is written only if the player confirms.
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, SaveFirst, [this](bool confirmed, int) {
        if (confirmed) _updateUserLocalData();
        Close(true);
    });
}

// ---- heroes at the houses, by the buildings' ids

void HeroNewSiteQuickFrame::_initHeroIdDatas(bool withOrder) {
    // The map sorts by building id, so the heroes' places don't depend on the order of the
    // building list.
    std::map<int, int> houses;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->Is(Building_HeroPost)) houses[building->id] = int(building->stored);
    m_sites.clear();
    for (const auto& [house, hero] : houses)
        if (hero > 0) m_sites.push_back(hero);
    // Posted heroes come first and the free houses follow as Open. Houses 5, 7 and 9 holding hero
    // 12, nobody and hero 30 give {12, 30, -1}.
    m_sites.resize(houses.size(), Open);
    if (!withOrder) return;
    m_order.clear();
    // The kept sequence is preserved, but heroes who no longer serve at a house are left out. Such
    // a gap already counts as a change for _isSortChanged.
    for (int hero : keptOrder())
        if (std::ranges::count(m_sites, hero)) m_order.push_back(hero);
}

void HeroNewSiteQuickFrame::_refresh(bool reload) {
    if (!IsShow()) return;
    // While the pets are shown, a reload leaves m_order alone, so an order that isn't saved yet
    // survives the giving of pets.
    if (reload) _initHeroIdDatas(!m_showsPets);
    Visible({{"CanvasMain.CanvasSort", !m_showsPets}, {"CanvasMain.CanvasPet", m_showsPets}});
    if (!m_showsPets) return _refreshSort();
    std::vector<int> places = m_sites;
    places.resize(std::max(places.size(), LeastPlaces), Locked);
    const int chosen = _placeOfMaster();
    // m_hero follows the highlighted place, because the pets below are filtered and marked for
    // him. It can become Open here if the first house has no hero.
    if (chosen >= 0) m_hero = m_sites[size_t(chosen)];
    m_masters.BindItemDatas(std::move(places));
    m_masters.HighlightItemCell(chosen);
    _refreshPets(reload);
}

// Whoever was asked for but serves at no house gives way to the first place, even if nobody serves there.
int HeroNewSiteQuickFrame::_placeOfMaster() const {
    const auto place = std::ranges::find(m_sites, m_hero);
    // With places {12, 30, -1}, hero 30 gives 1, while an absent hero 99 falls to 0. If nobody was
    // asked for, the first place is taken only if a hero serves there, so {-1, -1} gives -1.
    if (m_hero > 0 && place != m_sites.end()) return int(place - m_sites.begin());
    return !m_sites.empty() && (m_hero > 0 || m_sites.front() != Open) ? 0 : -1;
}

void HeroNewSiteQuickFrame::_fillPlace(D_Canvas& cell, int id, bool withTalent) {
    // Open and Locked aren't above 0, so they are never looked up as heroes.
    Hero* hero = id > 0 ? GetMainPlayer()->GetHeroById(id) : nullptr;
    cell.Visible("HeroNewCanvas", hero);
    // Places without a hero can't be touched.
    cell.SetTouchEnable(hero);
    tint(cell, "ImageBg", {}, id == Locked ? 127 : 255);
    if (D_Control* sign = cell.GetControl("ImagePlus")) {  // some layouts have one sign for open and locked places
        sign->setVisible(id == Open || id == Locked);
        cell.Image("ImagePlus", id == Open ? "ui/res/Optional/add.png" : "ui/res/HeroNew/Lock_White.png");
        id == Open ? tint(cell, "ImagePlus", Bronze, 130) : tint(cell, "ImagePlus", Sand);
    } else {
        cell.Visible("ImageLock", id == Locked);
        tint(cell, "ImageLock", Sand);
    }
    // Cells are filled again with other entries, so the signs above are set in any case, and only
    // the head needs a hero.
    if (!hero) return;
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero);
    head->ShowTalent(withTalent);
}

// ---- the order

void HeroNewSiteQuickFrame::_refreshSort() {
    std::vector<int> places = m_sites, order = m_order;
    places.resize(std::max(places.size(), LeastPlaces), Locked);
    // Two steps give two kinds of filling: Open up to the number of houses, then Locked up to the
    // shown length. With places {12, 30, -1} and order {30}, the second list becomes {30, -1, -1,
    // 0, 0, 0}.
    order.resize(m_sites.size(), Open);
    order.resize(places.size(), Locked);
    m_heroes.BindItemDatas(places, true);
    m_sorted.BindItemDatas(order, true);
    Enable("#ButtonSave", _isSortChanged());
}

void HeroNewSiteQuickFrame::_toggle(int hero) {
    if (hero == Open || hero == Locked) return;
    // erase returns how many it removed, so a hero in the order leaves it and one outside joins at
    // the end. Toggling 12 in {12, 30} gives {30}, and once more gives {30, 12}.
    if (!std::erase(m_order, hero)) m_order.push_back(hero);
    _refreshSort();
}

// The sequence counts as well as the members: {12, 30} and {30, 12} differ.
bool HeroNewSiteQuickFrame::_isSortChanged() const { return !std::ranges::equal(keptOrder(), m_order); }

void HeroNewSiteQuickFrame::_updateUserLocalData() {
    keptOrder().assign(m_order.begin(), m_order.end());
    UserLocalData::s_pInstance->bChanged[ULD_HERO] = true;
    UserLocalData::s_pInstance->FlushData(ULD_HERO);
    ShowMsg(Phrase::Saved);
    // After the assignment both orders are equal, so the button is switched off without redrawing
    // the lists.
    Enable("#ButtonSave", false);
}

// ---- the pets

static Hero* masterOf(const Hero& pet) { return GetMainPlayer()->GetPossessionHeroByPetId(u16(pet.id)); }

void HeroNewSiteQuickFrame::_refreshPets(bool keepOffset) {
    if (!IsShow()) return;
    const bool onlyFree = _isCheckBoxSelected("#CheckBox");
    std::vector<Hero*> pets;
    for (const auto& [id, pet] : GetMainPlayer()->GetPetList()) {
        const Hero* master = masterOf(*pet);
        // With the box checked, pets of other heroes are left out, but the chosen hero's own pet
        // stays so that it can be taken from him.
        if (!onlyFree || !master || master->id == m_hero) pets.push_back(pet);
    }
    // Pets that SortHero ranks equally keep their sequence from the pet list.
    std::ranges::stable_sort(pets, SortHero);
    Visible("#CanvasEmpty", pets.empty());
    m_pets.BindItemDatas(pets, keepOffset);
}

void HeroNewSiteQuickFrame::_fillPet(D_Canvas& cell, Hero* pet) {
    const Hero* master = masterOf(*pet);
    cell.Get<D_PetCanvas>("PetCanvas")->SetPet(pet, true);
    // A grey pet belongs to another hero and a selected one to the chosen hero; a free pet is
    // neither.
    cell.SetGray(master && master->id != m_hero);
    cell.Visible("CanvasSelected", master && master->id == m_hero);
}

void HeroNewSiteQuickFrame::_clickPet(Hero* pet) {
    constexpr int IsAnothers = 113059;
    if (!GetMainPlayer()->GetHeroById(m_hero)) return;
    PlayClickSound();
    const Hero* master = masterOf(*pet);
    // The pet's id is copied, so the answer to the question below needs no pointer to the pet.
    const auto give = [id = u16(pet->id)](int hero) { RequestPetPossessionHero(id, u16(hero)); };
    // A click on the chosen hero's own pet sends 0 as its master and so releases it; a free pet
    // goes to him directly. Only a pet of another hero leads to the question.
    if (!master || master->id == m_hero) return give(master ? 0 : m_hero);
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, IsAnothers, [this, give] { give(m_hero); });
}
