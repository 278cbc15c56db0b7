/*
 * Runs the frame for pet bonuses and fills its album page; the bond and contract pages share its
 * state. Show picks a tab button and triggers its click, which leads to _openTab, and that
 * switches the visible page and fills the lists. Events for the album, the contract, items and
 * resources refresh the parts that depend on them while the frame is in use. ListPets puts the
 * player's own pets first and sets m_ownedCount, by which _fillPet tells them from the others.
 */
#include "Classes/UI/Pet/HeroNewPetAdditionFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "Classes/UI/Pet/HeroNewPetListFrame.h"
#include "Classes/UI/Pet/HeroPetSpaceManualMore.h"
#include "uitoolkit/D_ScrollViewEx.h"

constexpr const char* Tabs = "#CanvasTabs";

void HeroNewPetAdditionFrame::Show(E_Tab tab) {
    FormBase2::Show(true);
    // Forgets the tab of the last showing. Otherwise _openTab would take a request for that same
    // tab as no change and leave the page as it was.
    m_curTab = 0;
    for (D_Control* button : Get<D_Canvas>(Tabs)->GetControls())
        if (button->getTag() == tab) return _triggerTabClick(button);
}

void HeroNewPetAdditionFrame::_initUI() {
    constexpr int ActivateNext = 40071;
    const std::string buttons = "CanvasManual.CanvasRight.CanvasButtons.";
    m_bonds.Bind(this, "#ListBond", &HeroNewPetAdditionFrame::_fillBond);
    m_pets.Bind(this, "#ListPets", &HeroNewPetAdditionFrame::_fillPet);
    _bindTabClick(
        Tabs, [this](D_Control* tab) { _openTab(tab->getTag()); }, true);
    Click(buttons + "ButtonActivate", [this] { m_question.Ask(this, ActivateNext, false); });
    Click(buttons + "ButtonMore", [] { HeroPetSpaceManualMore::m_pThis->Show(true); });
    Click("#BtnUpContract", [] { RequestPetUpgradeContract(); });
}

void HeroNewPetAdditionFrame::_initData() {
    Listen(PetAlbumChanged, &HeroNewPetAdditionFrame::_refreshAlbum);
    Listen(PetContractChanged, &HeroNewPetAdditionFrame::_refreshContract);
    // Items and resources decide whether the question and the contract's next step can be paid. No
    // upgrade has happened, so the contract is refreshed without its effect.
    Listen({ItemChanged, ResourceChanged}, [this] {
        m_question.Refresh();
        _refreshContract(false);
    });
}

void HeroNewPetAdditionFrame::_openTab(int tab) {
    // Indexed by tab. The tabs start at 1, so entry 0 only fills the place.
    constexpr int Helps[] = {0, 113130, 113031, 113133};
    if (std::exchange(m_curTab, tab) == tab) return;
    Visible({{"CanvasManual", tab == Tab_Album},
             {"CanvasBond", tab == Tab_Bonds},
             {"CanvasContract", tab == Tab_Contract}});
    // The tip belongs to a touched bond icon and would otherwise stay over the next page.
    Visible("CanvasTip", false);
    Get("#ButtonInfo")->setTag(Helps[tab]);
    std::vector<u16> bonds;
    for (const auto& [id, bond] : StaticDB::GetPetAddInfos()) bonds.push_back(id);
    m_bonds.BindItemDatas(bonds);
    _refreshPets();
    if (tab == Tab_Album) _refreshAlbum();
    if (tab != Tab_Contract) return;
    Get("CanvasContract.CanvasLeft.A_1")->ResetEffectTags({715, 722});
    // Relies on m_curTab having been set by the exchange above, since _refreshContract returns on
    // any other tab.
    _refreshContract(false);
}

// Some layouts have the list in a view that scrolls over it.
void HeroNewPetAdditionFrame::_showRows(const char* view, D_HeroPropertyListBox& list,
                                        const std::vector<T_HeroProperty>& rows) {
    // The cast gives null both when the view is absent and when it is of another type. The list
    // then keeps its own size and is not scrolled.
    auto* scrolls = dynamic_cast<D_ScrollViewEx*>(GetControl(view));
    list.SetDatas(rows, {.resize = bool(scrolls)});
    if (!scrolls) return;
    const engine::Size seen = scrolls->getViewSize();
    // The content is at least as tall as the view, so that a short list still starts at the top.
    const float height = std::max(float(list._height()), seen.height);
    scrolls->setContentSize({seen.width, height});
    Tool_forceDoLayout(scrolls->GetContent(), 0, {.column = true});
    // Brings the top of the content into view: with a view of 200 and a list of 500 the offset is
    // -300, with a list of 120 it is 0.
    scrolls->AdjustViewOffset({0, seen.height - height});
}

// ---- the album

void HeroNewPetAdditionFrame::_refreshPets() {
    // Sets m_ownedCount as well, so it has to run before the rows are bound and _fillPet compares
    // their index with that count.
    std::vector<u32> ids = ListPets(m_ownedCount, true);
    m_pets.HighlightItemCell(-1);
    m_pets.BindItemDatas(ids);
}

void HeroNewPetAdditionFrame::_fillPet(D_Canvas& cell, u32 id, int index) {
    auto* head = cell.Get<D_PetCanvas>("PetCanvas");
    const Hero* pet = index < m_ownedCount ? GetMainPlayer()->GetPetDateById(u16(id)) : nullptr;
    pet ? head->SetPet(pet, false) : head->SetPet(u16(id), false);
    // An owned pet is grey too as long as its level has not earned a star.
    head->SetGray(!pet || !StaticDB::GetPetStarOfLevel(pet->level));
}

void HeroNewPetAdditionFrame::_refreshAlbum() {
    // indices of HP, attack, dodge, accuracy, real damage and resistance among the album's bonuses
    constexpr size_t Shown[] = {0, 1, 4, 5, 7, 8};
    constexpr int FirstKind = 69;
    if (!IsShow()) return;
    const int level = GetPetAlbumLevel(), stars = GetMainPlayer()->GetPetStarSum();
    // Above the highest level next is null, which drops the preview values and hides the
    // activation button.
    const T_PetAlbum *now = StaticDB::GetAlbumByLv(level), *next = StaticDB::GetAlbumByLv(level + 1);
    auto& left = *Get<D_Canvas>("CanvasManual.CanvasLeft");
    left.Text("LabelNum", "%d", stars);
    left.Image("Image", stars < 1 ? "ui/res/HeroNew/pet_lv2.png" : "ui/res/HeroNew/pet_lv.png");
    auto& right = *Get<D_Canvas>("CanvasManual.CanvasRight");
    // The stars required for the next level, or at the end of the album those of the present one.
    right.Text("LabelNum", "%d", next ? next->Notes : now ? now->Notes : 0);
    right.Image("Image", level ? "ui/res/HeroNew/pet_lv3.png" : "ui/res/HeroNew/pet_lv2.png");

    // One place for each bonus in the album. The highest index in Shown is 8, so the size must not
    // shrink below 9.
    std::array<u32, 9> sums{};
    StaticDB::GetAllPetAlbumAddtion(sums.data(), level);
    std::vector<T_HeroProperty> rows;
    // The place in sums and the attribute number run separately: attributes count up from 69 by
    // row, so the third row takes sums[4] but shows attribute 71. Its next value is the present
    // sum plus what the next level adds.
    for (size_t place : Shown)
        rows.push_back({.attr = Hero_Attr(FirstKind + int(rows.size())),
                        .value = i32(sums[place]),
                        .next = next ? i32(sums[place] + next->add[place]) : T_HeroProperty::None,
                        .prefix = "+"});
    constexpr const char* View = "CanvasManual.CanvasRight.ScrollSuit";
    _showRows(View, *Get<D_Canvas>(View)->Get<D_HeroPropertyListBox>("HeroPropertyListBox"), rows);

    auto& buttons = *right.Get<D_Canvas>("CanvasButtons");
    buttons.Visible("ButtonActivate", next);
    buttons.Enable("ButtonActivate", CanActivatePetAlbum());
    buttons.Visible("ButtonMore.RedTip", CanActivatePetAlbum());
    CentreRow(&buttons, 10);
}
