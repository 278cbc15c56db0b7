// The pop-up in which the player chooses a material, a crystal, or the number of evolutions.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "Classes/UI/Pet/PetPage.h"
#include "Classes/UI/Shop/TellLack.h"
#include "engine/Action.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

// Tick is the value at which the check mark is shown; the number itself is also read as a plain
// yes or no by PetEvolutionGetFrame.
constexpr int TooLittle = 113116, Tick = 1;
constexpr const char *Pop = "CanvasPop", *Quick = "CanvasPop.CanvasOneKey.CanvasCheck.BtnCheck.check_s";

void PetEvolutionFrame::_initPopUI() {
    constexpr int Choose = 113091, None = 113092, Where = 113093;
    auto& pop = *Get<D_Canvas>(Pop);
    pop.Click("CloseImg", [this] { _hidePopUI(); });
    pop.Click("ConfirmCanvas", [this] { _confirm(); });
    pop.TouchOutside("ConfirmCanvas");
    pop.TextId("ConfirmCanvas.Label", Phrase::Ok);
    pop.TextId("CanvasItem.ItemListTip", Choose);
    pop.TextId("CanvasItem.EmptyTip", None);
    pop.TextId("CanvasItem.EmptyItemTip", Where);
    pop.Click("CanvasOption.OptionCanvas1", [this] { _chooseEssence(); });
    pop.Click("CanvasOption.OptionCanvas2", [this] { _choosePetOption(); });
    pop.Click("CanvasOption.OptionCanvas2.PetCanvas", [this] { _refreshPopByTab(Pop_Pets); });
    m_count.Bind(*pop.Get<D_Canvas>("CanvasOneKey.CanvasOpt"), [this] { _updatePopOneKey(); },
                 {.minus = "Sub", .plus = "Add", .most = "AddTen", .box = "Num", .clicks = false});
    pop.Click(
        "CanvasOneKey.CanvasCheck.BtnCheck.check_bg",
        [this] {
            // Negation leaves 0 or 1, which suits the comparison with Tick. PetEvolutionGetFrame
            // reads the same mark and, if it is set, shows its results without the flight.
            g_ScreenMarks.petEvolution = !g_ScreenMarks.petEvolution;
            Visible(Quick, g_ScreenMarks.petEvolution == Tick);
            SaveLocalFile();
        },
        Audio_None);
}

void PetEvolutionFrame::_hidePopUI() {
    // The opening bounce may still run. Stopping it can leave the pop-up between two sizes, which
    // is why _refreshPopByTab sets the scale to 1 on the next opening.
    Get(Pop)->stopAllActions();
    Visible({{"CanvasShade", false}, {Pop, false}, {"CanvasGuide", false}});
}

// Opens the pop-up on a tab, or switches the tab of an open one. Titles and Panels are both
// indexed by the tab, so their order must follow the enum from Pop_Material to Pop_Count.
void PetEvolutionFrame::_refreshPopByTab(PetEvolutionPopTab tab) {
    constexpr int Titles[] = {117780, 113090, 113088, 113113};
    constexpr const char* Panels[] = {"CanvasOption", "CanvasItem", "CanvasPopPet", "CanvasOneKey"};
    using namespace engine::act;
    m_popTab = tab;
    auto& pop = *Get<D_Canvas>(Pop);
    // m_picked is a draft of m_choice. It is taken when the pop-up opens and not when the tab
    // changes, so a pet picked in the list survives the way back to the material. _confirm writes
    // it back.
    if (!pop.isVisible()) {
        m_picked = m_choice;
        pop.setScale(1);
        if (tab != Pop_Count) pop.runAction(sequence({scaleTo(0.1f, 1.06f), scaleTo(0.1f, 1)}));
    }
    Visible({{"CanvasShade", true}, {Pop, true}});
    for (int panel = Pop_Material; panel <= Pop_Count; ++panel) pop.Visible(Panels[panel], panel == tab);
    pop.Visible("ConfirmCanvas", tab != Pop_Pets);
    pop.TextId("TitleLabel", Titles[tab]);
    if (tab == Pop_Material) return _updatePopChooseOption();
    if (tab == Pop_Crystals) return _updatePopChooseCrystal();
    if (tab == Pop_Pets) return _updatePopChoosePet();
    Visible(Quick, g_ScreenMarks.petEvolution == Tick);
    // The pop-up is already visible here. If the stock doesn't suffice for one evolution, it is
    // hidden again, the number returns to 1 and the form is redrawn before the message comes.
    const int most = _mostAtOnce();
    if (most >= 1) return m_count.Offer({.most = most, .run = 1}, m_count.Get());
    _hidePopUI();
    m_count.Set(1);
    _dropWhatIsGone();
    _updateUI();
    ShowMsg(TooLittle);
}

// ---- the material

static bool isMaterial(const Hero& pet) {
    // The number of cards isn't checked here: a pet with too few is listed too, and is refused
    // when tapped.
    return pet.info && pet.level >= StaticDB::GetSuperPetSettings().Open && !Player_Pet::IsSuperPet(pet.info);
}

static std::vector<Hero*> materials() {
    std::vector<Hero*> pets;
    for (const auto& [id, pet] : GetMainPlayer()->GetPetList())
        if (isMaterial(*pet)) pets.push_back(pet);
    std::ranges::stable_sort(pets, std::greater(), [](const Hero* pet) { return GetPetCards(*pet); });
    return pets;
}

// A null pet is allowed and gives the unknown-pet cell with an empty number. With 3 cards and 5
// needed, the label reads 3/5.
static void fillPet(D_Canvas& place, Hero* pet) {
    auto* cell = place.Get<D_ItemNewCanvas>("ItemCanvas");
    const int needed = StaticDB::GetPetExchange().PetNum;
    pet ? cell->SetPet(pet, false) : cell->SetUnknowPet();
    place.Text("Num", pet ? FormatText("%d/%d", {GetPetCards(*pet), needed}) : "");
    if (pet) ShowLacking(place, "Num", GetPetCards(*pet) < needed);
}

void PetEvolutionFrame::_updatePopChooseOption() {
    const auto [essence, needed] = StaticDB::GetPetExchange().PetEssence;
    const int held = CItemMgr::m_pThis->GetItemNumByID(essence);
    const bool hasPets = !materials().empty();
    // A pick that the stock doesn't cover is dropped before drawing, so the check marks below
    // can't show it. m_picked.pet is kept, and so the pet can be ticked again.
    if (m_picked.material == Material_Essence && held < needed) m_picked.material = Material_None;
    if (m_picked.material == Material_Pet && (!hasPets || !m_picked.pet)) m_picked.material = Material_None;

    auto& options = *Get<D_Canvas>("CanvasPop.CanvasOption");
    options.Get<D_ItemNewCanvas>("OptionCanvas1.ItemCanvas")->SetItem(essence);
    options.Text("OptionCanvas1.Num", "%d/%d", held, needed);
    ShowLacking(options, "OptionCanvas1.Num", held < needed);
    options.Visible("OptionCanvas1.check_s", m_picked.material == Material_Essence);
    options.Visible("OptionCanvas2.check_s", m_picked.material == Material_Pet);
    options.Grey("OptionCanvas2.check_bg", !hasPets);
    options.Get("OptionCanvas2.PetCanvas")->SetTouchEnable(hasPets);
    fillPet(*options.Get<D_Canvas>("OptionCanvas2.PetCanvas"), GetMainPlayer()->GetPetDateById(m_picked.pet));
}

void PetEvolutionFrame::_chooseEssence() {
    const auto [essence, needed] = StaticDB::GetPetExchange().PetEssence;
    const bool wasChosen = m_picked.material == Material_Essence;
    if (!wasChosen && CItemMgr::m_pThis->GetItemNumByID(essence) < needed)
        return TellLack({GoodsKind::Item, essence, 1});
    m_picked.material = wasChosen ? Material_None : Material_Essence;
    _updatePopChooseOption();
}

void PetEvolutionFrame::_choosePetOption() {
    constexpr int NoPets = 113102;
    if (materials().empty()) return ShowMsg(NoPets);
    // Without a pet there is nothing to tick, so the list opens first; a choice made there ticks
    // the option as well.
    if (!m_picked.pet) return _refreshPopByTab(Pop_Pets);
    m_picked.material = m_picked.material == Material_Pet ? Material_None : Material_Pet;
    _updatePopChooseOption();
}

// ---- lists, five in a row

template <class T, class F>
static void fillRows(D_ListBox& list, const std::vector<T>& things, F fill) {
    constexpr int Each = 5;
    const int count = int(things.size());
    // Rounds up to whole rows: 11 things give (11 + 4) / 5 = 3 rows. In the last row Item1 gets
    // index 2 * 5 + 1 - 1 = 10, while Item2 to Item5 reach 11 and more and are hidden.
    list.Build((count + Each - 1) / Each);
    for (int row = 0; row < list.Count(); ++row)
        list.Data(row)->ForEach("Item%d", 1, Each, [&](D_Canvas& cell, int n) {
            const int index = row * Each + n - 1;
            cell.setVisible(index < count);
            if (index < count) fill(cell, things[size_t(index)]);
        });
}

void PetEvolutionFrame::_updatePopChoosePet() {
    constexpr int TooFewCopies = 113089;
    auto* list = Get<D_ListBox>("CanvasPop.CanvasPopPet.ChipListBox");
    fillRows(*list, materials(), [&](D_Canvas& cell, Hero* pet) {
        fillPet(cell, pet);
        cell.Visible("select", pet->baseId == m_picked.pet);
        const auto choose = [this, list, pet](D_Control*) {
            if (!list->IsClicked()) return;
            if (GetPetCards(*pet) < StaticDB::GetPetExchange().PetNum) return ShowMsg(TooFewCopies);
            // Picking a pet also makes it the material, and the crystal picked before is carried
            // over. The pop-up is still visible, so _refreshPopByTab keeps this draft.
            m_picked = {Material_Pet, pet->baseId, m_picked.crystal};
            _refreshPopByTab(Pop_Material);
        };
        cell.OnClick(choose, Audio_None);
    });
}

void PetEvolutionFrame::_updatePopChooseCrystal() {
    constexpr int Crystal = 92;
    std::vector<u16> crystals;
    for (const auto& [id, item] : StaticDB::GetItemDBInfos())
        if (item.ItemType == Crystal && CItemMgr::m_pThis->GetItemNumByID(id)) crystals.push_back(id);
    auto& panel = *Get<D_Canvas>("CanvasPop.CanvasItem");
    const bool isEmpty = crystals.empty();
    panel.Visible(
        {{"ItemListTip", !isEmpty}, {"ItemListBox", !isEmpty}, {"EmptyTip", isEmpty}, {"EmptyItemTip", isEmpty}});
    auto* list = panel.Get<D_ListBox>("ItemListBox");
    fillRows(*list, crystals, [&](D_Canvas& cell, u16 id) {
        cell.Get<D_ItemNewCanvas>("ItemCanvas")->SetItem(id, {.count = CItemMgr::m_pThis->GetItemNumByID(id)});
        cell.Visible("select", id == m_picked.crystal);
        const auto choose = [this, list, id](D_Control*) {
            if (!list->IsClicked()) return;
            // 0 stands for no crystal, so a second tap on the chosen one takes it back.
            m_picked.crystal = m_picked.crystal == id ? 0 : id;
            // The update builds the list anew, so the offset is read before it and restored after
            // it; the player stays at the same spot.
            const engine::Point offset = list->GetViewOffset();
            _updatePopChooseCrystal();
            list->AdjustViewOffset(offset);
        };
        cell.OnClick(choose, Audio_None);
    });
}

// ---- several evolutions at once

int PetEvolutionFrame::_mostAtOnce() const {
    // The scarcest cost decides, up to 10. Owning 9 at a cost of 2 and 7 at a cost of 1 gives
    // min(10, 4, 7) = 4. A cost of 0 sets no limit and is kept out of the division.
    int most = 10;
    for (const T_ItemCustomData& cost : _costs())
        most = std::min(most, cost.count ? cost.ownedCount / cost.count : most);
    // Without a material the answer is 0, at which _refreshPopByTab closes the pop-up.
    return m_choice.material == Material_None ? 0 : most;
}

void PetEvolutionFrame::_updatePopOneKey() {
    const auto costs = _costs();
    auto& items = *Get<D_Canvas>("CanvasPop.CanvasOneKey.Item");
    items.ForEach("Canvas%d", 0, 2, [&](D_Canvas& row, int n) {
        row.setVisible(size_t(n) < costs.size());
        if (size_t(n) >= costs.size()) return;
        T_ItemCustomData look = costs[size_t(n)];
        // The copy gives up its numbers; the Num label carries them, with the cost multiplied by
        // the chosen number. With 30 owned, a cost of 5 and 4 evolutions it reads 30/20.
        look.count = look.ownedCount = -1;
        row.Get<D_ItemNewCanvas>("ItemCanvas")->SetMatchItem(look);
        row.Text("Num", "%d/%d", costs[size_t(n)].ownedCount, costs[size_t(n)].count * m_count.Get());
    });
    CentreRow(&items, 55);
}

// If only the material doesn't suffice, the crystal stays chosen.
void PetEvolutionFrame::ShowOneKeyPop() {
    const auto costs = _costs();
    const bool hasMaterial = m_choice.material == Material_Pet ? bool(GetMainPlayer()->GetPetDateById(m_choice.pet))
                                                               : m_choice.material && costs[1].ownedCount;
    // With a crystal, one piece of the first cost is enough to pass this test. Whether the full
    // price is covered is settled later, when _refreshPopByTab asks _mostAtOnce and closes the
    // pop-up at 0.
    const bool hasPotions = costs[0].ownedCount >= (m_choice.crystal ? 1 : costs[0].count);
    FormBase::Show(true);
    if (hasMaterial && hasPotions) return _refreshPopByTab(Pop_Count);
    ClearData();
    m_count.Set(1);
    _updateUI();
    ShowMsg(TooLittle);
}

// On the count tab m_choice stays and the request goes out; on the others the draft becomes the
// choice. Since the draft began as a copy of m_choice, confirming a crystal leaves the material as
// it was.
void PetEvolutionFrame::_confirm() {
    const int count = m_count.Get();
    _hidePopUI();
    if (m_popTab == Pop_Count) {
        m_isOneKeyRequest = true;
        return RequestSuperPetEx(count);
    }
    m_choice = m_picked;
    // A pet that was picked and then unticked is forgotten here, so m_choice.pet is set only
    // together with Material_Pet.
    if (m_choice.material != Material_Pet) m_choice.pet = 0;
    _updateUI();
}
