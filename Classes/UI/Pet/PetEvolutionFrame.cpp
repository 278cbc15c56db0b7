/*
 * Runs the screen where a potion, a material and an optional crystal are turned into a great pet,
 * and then shows the result. m_choice holds the ingredients, and m_view decides which of the two
 * views _updateUI draws. _costs turns the choice into a list with fixed places, on which the
 * drawing, the checks and the clearing of used-up ingredients rely. RequestSuperPetEx sends the
 * choice, and the answer is stored in m_lastExchange before the result view is drawn from it.
 */
#include "Classes/UI/Pet/PetEvolutionFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/InfoHelpFrame.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"
#include "Classes/UI/Pet/PetPage.h"
#include "Classes/UI/Shop/TellLack.h"
#include "uitoolkit/Lacking.h"

constexpr const char *Eggs = "CanvasMain.EggCanvas", *Result = "CanvasMain.PetCanvas";
constexpr const char* Faces[] = {"CanvasMain.EvoCanvas.Bkg", "CanvasMain.KeyEvoCanvas.Bkg"};  // both buttons' pictures
constexpr int NoMaterial = 113099;

void PetEvolutionFrame::Show() {
    FormBase::Show(true);
    // The counter is reset only if the form has a root after being shown.
    if (GetRoot()) m_count.Set(1);
}

void PetEvolutionFrame::Close(bool animated) {
    // Closing twice must have no further effect: the second call would find m_isOneKeyRequest
    // already false and clear the choice that the first one kept.
    if (!IsShow()) return;
    for (const char* place :
         {"CanvasMain.EggCanvas.Effect", "CanvasMain.EggCanvas.ChoosePetCanvas", "CanvasMain.EggCanvas.MaterialCanvas",
          "CanvasMain.EggCanvas.ChooseItemCanvas", "CanvasMain.PetCanvas.Effect", "CanvasMain.EffectWing"})
        _stopUIEffect(place);
    // After a request for several evolutions the choice survives this one close, so that the
    // player can go on with the same ingredients. The flag is used up by it.
    if (!m_isOneKeyRequest) m_choice = {};
    m_isOneKeyRequest = false;
    FormBase::Close(animated);
}

void PetEvolutionFrame::ClearData() {
    m_choice = m_picked = {};
    m_view = View_Evolution;
    m_lastExchange = {};
    m_isOneKeyRequest = false;
}

void PetEvolutionFrame::_initUI() {
    Click("BtnHelp", [this] { InfoHelpFrame::m_pThis->Show(this, Help_PetEvolution); });
    Click("BtnClose", [this] { Close(false); });
    Click("CanvasMain.EggCanvas.ChoosePetCanvas", [this] { _refreshPopByTab(Pop_Material); });
    Click("CanvasMain.EggCanvas.ChooseItemCanvas", [this] { _refreshPopByTab(Pop_Crystals); });
    Click("CanvasMain.PetCanvas.NameCanvas.ImgWatch", [this] { _viewPet(); });
    Click("CanvasMain.EvoCanvas", [this] { _evolve(); });
    Click("CanvasMain.KeyEvoCanvas", [this] { _evolveMany(); });
    Click("CanvasGuide.CloseImg", [this] { Visible("CanvasGuide", false); });
    D_Control* watch = Get("CanvasMain.PetCanvas.NameCanvas.ImgWatch");
    watch->SetClipToParents(false);  // a long name pushes it out of its row
    // Remembered before _placeWatch first moves the button, since later placements are measured
    // against the layout's own position.
    m_watchX = watch->getPositionX();
    _initPopUI();
}

void PetEvolutionFrame::_setText() {
    constexpr int GuideTitle = 113097, GuideText = 45365;
    TextId("CanvasGuide.TitleLabel", GuideTitle);
    TextId("CanvasGuide.Tip", GuideText);
}

void PetEvolutionFrame::_initData() {
    CentreRow(Get<D_Canvas>("CanvasPop.CanvasOneKey.CanvasCheck"), 5);
    _hidePopUI();
    // Comes before drawing, so that ingredients used up since the last visit don't appear as
    // chosen.
    _dropWhatIsGone();
    _updateUI();
}

// If the button is alone, it stands in the middle.
void PetEvolutionFrame::_updateUI() {
    const bool isResult = m_view == View_Result;
    Visible({{Eggs, !isResult}, {Result, isResult}, {"CanvasMain.KeyEvoCanvas", !isResult}});
    D_Control* button = Get("CanvasMain.EvoCanvas");
    const int room = Get("CanvasMain")->_width() - button->_width();
    // With a canvas 600 wide and a button 200 wide, room is 400. The result view puts the button
    // at 200. In the evolution view it stands at 400 or 0, depending on the font, to share the row
    // with the other button.
    button->setPositionX(float(isResult ? room / 2 : IsArial() ? room : 0));
    if (isResult) return _updatePetRewardUI();
    // The wings lie outside the result canvas, so hiding that canvas doesn't end them.
    _stopUIEffect("CanvasMain.EffectWing");
    _updateEvolutionUI();
}

// ---- ingredients

std::vector<T_ItemCustomData> PetEvolutionFrame::_costs() const {
    // The order is a rule that callers depend on: the potion is at 0, a chosen material at 1 and a
    // chosen crystal at the end. Without a material, index 1 is the crystal or doesn't exist, so
    // test the choice before using these places.
    const StaticDB::PetExchange& each = StaticDB::GetPetExchange();
    const auto item = [](u16 id, int count) {
        return T_ItemCustomData{.id = id, .count = count, .ownedCount = CItemMgr::m_pThis->GetItemNumByID(id)};
    };
    std::vector costs{item(each.PotionNum.id, each.PotionNum.count)};
    if (m_choice.material == Material_Pet) {
        const Hero* pet = GetMainPlayer()->GetPetDateById(m_choice.pet);  // null: the pet has grown since it was chosen
        costs.push_back({.id = m_choice.pet,
                         .count = each.PetNum,
                         .ownedCount = pet ? GetPetCards(*pet) : 0,
                         .kind = ItemCell_Pet});
    }
    if (m_choice.material == Material_Essence) costs.push_back(item(each.PetEssence.id, each.PetEssence.count));
    if (m_choice.crystal) costs.push_back(item(m_choice.crystal, 1));
    return costs;
}

static void fillCost(D_Canvas& place, const T_ItemCustomData& cost) {
    auto* cell = place.Get<D_ItemNewCanvas>("ItemCanvas");
    T_ItemCustomData look = cost;
    // The numbers stand in the label below, so the cell gets none of its own.
    look.count = look.ownedCount = -1;
    cell->SetMatchItem(look);
    cell->SetQualityVisible(cost.kind == ItemCell_Pet);
    place.Text("Num", "%d/%d", cost.ownedCount, cost.count);
    ShowLacking(place, "Num", cost.ownedCount < cost.count);
}

static bool isCovered(const T_ItemCustomData& cost) { return cost.ownedCount >= cost.count; }

void PetEvolutionFrame::_updateEvolutionUI() {
    constexpr int Evolve = 113086, Becomes = 113087;
    constexpr u16 Egg = 271, Material = 272, Potion = 273, Crystal = 274;
    const auto costs = _costs();
    // A covered potion isn't enough: without a material the list may be fully covered and still
    // allow no evolution.
    const bool hasMaterial = m_choice.material != Material_None,
               canEvolve = hasMaterial && std::ranges::all_of(costs, isCovered);
    auto& eggs = *Get<D_Canvas>(Eggs);
    fillCost(*eggs.Get<D_Canvas>("MaterialCanvas"), costs[0]);
    eggs.Visible({{"ChoosePetCanvas.PetCanvas", hasMaterial}, {"ChoosePetCanvas.ImgAddPet", !hasMaterial}});
    if (hasMaterial) {
        fillCost(*eggs.Get<D_Canvas>("ChoosePetCanvas.PetCanvas"), costs[1]);
        const bool isPet = m_choice.material == Material_Pet;  // whose cell is lower
        eggs.Get("ChoosePetCanvas.PetCanvas.Num")->setPositionY(isPet ? -GetFixedSize(15) : 0);
    }

    // Stays null without a crystal, or if the crystal is tied to no pet. The head that names the
    // coming pet is then hidden.
    const SuperPetInfo* called = m_choice.crystal ? StaticDB::GetSuperPetInfoWithItem(m_choice.crystal) : nullptr;
    eggs.Visible({{"ChooseItemCanvas.ImgAddItem", !m_choice.crystal},
                  {"ChooseItemCanvas.ItemCanvas", m_choice.crystal},
                  {"ChooseItemCanvas.Num", m_choice.crystal},
                  {"HeadCanvas", called}});
    if (m_choice.crystal) fillCost(*eggs.Get<D_Canvas>("ChooseItemCanvas"), costs.back());
    if (called && called->hero) eggs.TextId("HeadCanvas.Label", Becomes, GetTextInfo(called->hero->NameID));

    TextId("CanvasMain.EvoCanvas.Label", Evolve);
    // Grey is only the look here. _evolve and _evolveMany make their own checks and tell the
    // player what is missing.
    for (const char* face : Faces) Grey(face, !canEvolve);
    for (const auto& [place, effect, plays] : {std::tuple("Effect", Egg, true),
                                               {"ChoosePetCanvas", Material, hasMaterial},
                                               {"MaterialCanvas", Potion, hasMaterial && isCovered(costs[0])},
                                               {"ChooseItemCanvas", Crystal, hasMaterial && m_choice.crystal}}) {
        D_Control* control = eggs.Get(place);
        if (!plays) control->StopUIEffect();
        // An effect that already plays is left running, so that redrawing the view doesn't start
        // it over.
        if (plays && control->getEffectTag(0) < 0) control->PlayUIEffect(effect);
    }
}

// ---- evolving

static void sayLacks(const T_ItemCustomData& cost) { TellLack({GoodsKind::Item, u16(cost.id), 1}); }

void PetEvolutionFrame::_evolve() {
    // In the result view the same button serves as OK and leads back, without a request.
    // Ingredients that no longer suffice are dropped first.
    if (m_view == View_Result) {
        m_view = View_Evolution;
        _dropWhatIsGone();
        return _updateUI();
    }
    // The potion is copied, because the list returned by _costs is gone after this statement. The
    // material is checked later, in RequestSuperPetEx.
    if (const T_ItemCustomData potion = _costs()[0]; !isCovered(potion)) return sayLacks(potion);
    m_isOneKeyRequest = false;
    RequestSuperPetEx(1);
}

void PetEvolutionFrame::_evolveMany() {
    if (m_choice.material == Material_None) return ShowMsg(NoMaterial);
    if (const T_ItemCustomData potion = _costs()[0]; !isCovered(potion)) return sayLacks(potion);
    _refreshPopByTab(Pop_Count);
}

void PetEvolutionFrame::RequestSuperPetEx(int count) {
    // Dropping first turns a material that no longer suffices into none, which the next line
    // reports. A crystal that is gone is sent as 0.
    _dropWhatIsGone();
    if (m_choice.material == Material_None) return ShowMsg(NoMaterial);
    // A pet id of 0 goes with essences, as only small pets are named in the request.
    RequestSuperPetExchange(m_choice.material == Material_Pet ? m_choice.pet : 0, m_choice.crystal, 0, u16(count));
}

// Clears chosen ingredients that don't suffice for another evolution.
void PetEvolutionFrame::_dropWhatIsGone() {
    // The list is made once, before anything is cleared, so its last entry is still the crystal
    // after the material has been dropped. A pet that needs 3 cards and has 2 is dropped; with
    // exactly 3 it stays.
    const auto costs = _costs();
    if (m_choice.material != Material_None && !isCovered(costs[1])) {
        m_choice.material = Material_None;
        m_choice.pet = 0;
    }
    if (m_choice.crystal && !isCovered(costs.back())) m_choice.crystal = 0;
}

// ---- results

void PetEvolutionFrame::RespSuperPetExchange(const MSG_RESP_SUPER_PET_EXCHANGE* message) {
    // An answer that arrives after the screen was closed changes nothing here.
    if (!IsShow()) return;
    m_view = View_Result;
    m_lastExchange = *message;
    _updateUI();
}

// The button that shows the pet stands before its name, whose length differs.
void PetEvolutionFrame::_placeWatch(D_Canvas& row) {
    if (IsArial()) return;
    auto& name = *row.Get<D_Label>("Label");
    D_Control& watch = *row.Get("ImgWatch");
    // The name is taken as centred in its label, so half the unused width lies before it: 200 wide
    // with 120 of text leaves 40. A gap is taken off that, and the button's own width below.
    const float aside = (name.getContentSize().width - name.getFontContentSize().width) / 2 - GetFixedSize(30);
    // The minimum lets a long name push the button to the left, while a short one never pulls it
    // to the right of its place in the layout.
    watch.setPositionX(std::min(m_watchX, name.getPositionX() + aside - float(watch._width())));
}

void PetEvolutionFrame::_updatePetRewardUI() {
    constexpr u16 Rays = 276, VariantWings = 275, Wings = 278;
    for (const char* place : {"CanvasMain.EggCanvas.Effect", "CanvasMain.PetCanvas.Effect", "CanvasMain.EffectWing"})
        _stopUIEffect(place);
    _playUIEffect(Rays, "CanvasMain.PetCanvas.Effect");
    const auto pets = m_lastExchange.pets(), items = m_lastExchange.items();
    const SuperPetInfo* pet = pets.empty() ? nullptr : StaticDB::GetSuperPetInfo(pets[0].id);
    // Pets take precedence: an item is shown only if the answer holds no pet. The count below
    // follows the same order and is 0 if both lists are empty.
    const T_ItemInfo* item = pets.empty() && !items.empty() ? StaticDB::GetItemDBInfo(items[0].id) : nullptr;
    auto& result = *Get<D_Canvas>(Result);
    result.Visible({{"Img", pet}, {"ItemCanvas", item}, {"NameCanvas.ImgWatch", pet}});
    result.Text("Num", "x%d", !pets.empty() ? pets[0].count : !items.empty() ? items[0].count : 0);
    TextId("CanvasMain.EvoCanvas.Label", Phrase::Ok);
    // The evolution view may have left this button grey, but here it has to look usable as OK.
    Grey("CanvasMain.EvoCanvas.Bkg", false);
    if (item) {
        result.Get<D_ItemNewCanvas>("ItemCanvas")->SetItem(item->Id);
        result.TextId("NameCanvas.Label", item->NameId);
    }
    // An item result ends here, as the portrait and the wings are for pets.
    if (!pet || !pet->hero) return;
    result.Image("Img", GetHeroPortrait(*pet->hero));
    result.TextId("NameCanvas.Label", pet->hero->NameID);
    // Has to follow the setting of the name, whose width it measures.
    _placeWatch(*result.Get<D_Canvas>("NameCanvas"));
    _playUIEffect(pet->Variation ? VariantWings : Wings, "CanvasMain.EffectWing");
}

void PetEvolutionFrame::_viewPet() {
    const auto pets = m_lastExchange.pets();
    Hero* pet = pets.empty() ? nullptr : GetMainPlayer()->GetPetDateById(pets[0].id);
    // If the player doesn't have the pet, the screen stays open as it is.
    if (!pet) return;
    Close(false);
    // The pet was looked up above because this empties the stored result that names it.
    ClearData();
    HeroPetTrainFrame::m_pThis->Show(pet, PetTrain_Level, true);
}

// ---- for the guide: the guide's panel, then this screen, and at last this screen with all ingredients

void PetEvolutionFrame::ShowGuild(int step) {
    if (step == 0) FormBase::Show(true);
    Visible({{"CanvasMain", step > 0}, {"CanvasGuide", step == 0}});
    if (step == 0) return StepManager::m_pThis->checkStep(true);
    m_view = View_Evolution;
    // Step 2 pretends that essences are chosen, whatever the player has, and step 1 shows the
    // screen without a material. Both replace the player's own choice.
    m_choice = {.material = step == 2 ? Material_Essence : Material_None};
    _updateUI();
    if (step < 2) return;
    const auto [potion, count] = StaticDB::GetPetExchange().PotionNum;
    auto& eggs = *Get<D_Canvas>(Eggs);
    // Has to come after _updateUI, which would write the real numbers over it. The potion is shown
    // as exactly covered, for example 5/5, and both buttons lose their grey; this changes the
    // display and not what the player owns.
    fillCost(*eggs.Get<D_Canvas>("MaterialCanvas"), {.id = potion, .count = count, .ownedCount = count});
    eggs.Text("ChoosePetCanvas.PetCanvas.Num", "");
    for (const char* face : Faces) Grey(face, false);
}
