/*
 * Raises a pet first by levels and then, from GetSuperPetLevels on, by stars, and lights up newly
 * drawn attributes. nextStar separates the two phases, and the costs, buttons and shown bonuses
 * follow from it. The same request serves both phases. Attribute locks live as long as the page is
 * open: they are loaded in _beginData and saved in Close.
 */
#include "Classes/UI/Pet/HeroPetTrainUpgradeSuperSubFrame.h"

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"

constexpr const char *Attributes = "#CanvasProperties1", *PetCanvas = "CanvasMain.CanvasPet";

// Null has two meanings: the pet is still gaining levels, or no star follows. With a limit of 100,
// level 99 gives null and level 100 gives the star row of level 101.
static const T_PetStar* nextStar(const Hero& pet) {
    return pet.level < StaticDB::GetSuperPetLevels() ? nullptr : StaticDB::GetPetStarOfLevel(pet.level + 1);
}

void HeroPetTrainUpgradeSuperSubFrame::_initUI() {
    // The three buttons send the same request; _refreshUpgrade shows the one that suits the next
    // step.
    for (const char* button : {"#ButtonUpgrade", "#ButtonUpgrade2", "#ButtonBreak"})
        Click(button, [this] { RequestPetUpGrade(GetPet()->baseId, false, PetUp_SuperLevel); });
    Click("#ButtonRefresh", &HeroPetTrainUpgradeSuperSubFrame::_onClickButtonRefresh);
    Get<D_Canvas>(Attributes)->ForEach("CanvasProperty%d", 1, 4, [this](D_Canvas& row, int n) {
        // Rows are numbered from 1 but attributes from 0, so CanvasProperty1 carries the tag 0,
        // the index that _isAttributeLocked takes.
        row.Get("ImageLock")->setTag(n - 1);
        row.Click("ImageLock", [this](D_Control* lock) { _onClickButtonLock(lock); });
    });
}

void HeroPetTrainUpgradeSuperSubFrame::_beginData() {
    Get("#ButtonRefresh")->setTag(0);
    // The locks are loaded before the base's part, so that they are there if it draws the page.
    _loadLockData();
    PetPage::_beginData();
    Listen(HeroEffectTold, &HeroPetTrainUpgradeSuperSubFrame::_playMSGEffect);
    Listen(PrivilegesChanged, &HeroPetTrainUpgradeSuperSubFrame::_refreshButtonRefresh);
}

void HeroPetTrainUpgradeSuperSubFrame::Close(bool animated) {
    // A page that isn't on screen skips the effects and the saving, but the base still gets its
    // call.
    if (!GetRoot() || !IsShow()) return PetPage::Close(animated);
    _stopUIEffect(PetCanvas);
    for (D_Control* row : Get<D_Canvas>(Attributes)->GetControls()) row->StopUIEffect();
    PetPage::Close(animated);
    _saveLockData();
}

void HeroPetTrainUpgradeSuperSubFrame::Refresh(bool) {
    if (!IsShow() || !GetPet()) return;
    _refreshUpgrade();
    _refreshRefines();
    _refreshAttributes();
}

// ---- the next level, or the next star

static std::vector<T_ItemCustomData> costsOf(const Hero& pet) {
    // A level row means the pet is still gaining levels, at the price of cards and one material.
    // Otherwise the star sets the price, cut to two entries: a star that needs pets shows them and
    // its first item, one that needs none shows two items. An empty list tells _refreshUpgrade
    // that nothing follows.
    if (const SuperPetLvConfig* level = StaticDB::GetSuperPetLvConfig(pet.level))
        return {PetCardCost(pet, level->Cards, true), PetItemCost(level->MaterialA)};
    std::vector<T_ItemCustomData> costs;
    const T_PetStar* star = nextStar(pet);
    if (!star) return costs;
    if (star->Pet > 0) costs.push_back(PetCardCost(pet, star->Pet, false));
    for (const TypeResInfoBig& cost : star->Cost)
        if (costs.size() < 2) costs.push_back(PetItemCost(cost));
    return costs;
}

void HeroPetTrainUpgradeSuperSubFrame::_refreshUpgrade() {
    constexpr int NextLevel = 34492, NextStar = 113123;
    const Hero& pet = *GetPet();
    const T_PetStar* star = nextStar(pet);
    const auto costs = costsOf(pet);
    const bool isRising = !costs.empty();
    TextId("CanvasMain.LabelSubTitle", pet.level < StaticDB::GetSuperPetLevels() ? NextLevel : NextStar);
    Visible({{"#LabelMax", !isRising},
             {"CanvasMain.CanvasInfo", star},
             {"#ButtonUpgrade", isRising && !star},
             {"#ButtonUpgrade2", star && !star->hasAdv},
             {"#ButtonBreak", star && star->hasAdv}});
    // The three buttons share one result, since they stand for the same payment.
    const bool canPay = _fillCosts(costs);
    for (const char* button : {"#ButtonUpgrade", "#ButtonUpgrade2", "#ButtonBreak"}) Enable(button, canPay);
    if (star) _fillStar(*star);
}

// Shows two of the star's bonuses: the first and the last.
void HeroPetTrainUpgradeSuperSubFrame::_fillStar(const T_PetStar& next) {
    auto* panel = Get<D_Canvas>("CanvasMain.CanvasInfo");
    panel->Text("LabelNum", "%d", next.Lv);
    int place = 0;
    for (size_t i = 0; i < next.add.size(); ++i) {
        if (next.add[i] < 1) continue;
        // The place stops at 2, so later bonuses overwrite the second one. With bonuses for the
        // kinds 1, 3 and 6, place 1 keeps kind 1, and place 2 gets 3 and then 6.
        place = std::min(place + 1, 2);
        panel->Get<D_PropertyCanvas>(FormatText("PropertyIconCanvas%d", {place}))
            ->SetPropertyTip(Hero::ConvertToHeroAttr(u8(i)));
        panel->Text(FormatText("LabelNum%d", {place}), "+%d", next.add[i]);
    }
    panel->Visible({{"PropertyIconCanvas1", place > 0},
                    {"LabelNum1", place > 0},
                    {"PropertyIconCanvas2", place > 1},
                    {"LabelNum2", place > 1}});
}

// Shows the share of these attributes that the pet's hero gets. Some stars raise it.
void HeroPetTrainUpgradeSuperSubFrame::_refreshAttributes() {
    const Hero& pet = *GetPet();
    const T_PetStar* next = nextStar(pet);
    // A star with hasAdv changes the hero's share, so the present and the coming percentage are
    // shown together; otherwise one label is enough.
    const bool isRaised = next && next->hasAdv;
    const int share = Player_Pet::GetHeroShare(pet.level);
    auto* panel = Get<D_Canvas>("#CanvasProperties3");
    panel->Visible({{"Label", !isRaised}, {"CanvasPercent", isRaised}});
    panel->Text("Label", "%d%%", share);
    panel->Text("CanvasPercent.LabelNum1", "%d%%", share);
    if (isRaised) panel->Text("CanvasPercent.LabelNum2", "%d%%", Player_Pet::GetHeroShare(pet.level + 1));
}

void HeroPetTrainUpgradeSuperSubFrame::_playMSGEffect(u16 effect) {
    constexpr u16 LevelChanged = 19, Drawn = 22, LevelLight = 459, DrawnLight = 461;
    if (!IsShow()) return;
    if (effect == LevelChanged) {
        _stopUIEffect(PetCanvas);
        _playUIEffect(LevelLight, PetCanvas);
    }
    if (effect != Drawn) return;
    // Locked attributes weren't drawn anew, so they get no light: at grade 3 with the second one
    // locked, rows 1 and 3 light up.
    for (int i = 0; i < std::min<int>(GetPet()->superPetGrade, 4); ++i) {
        if (_isAttributeLocked(i)) continue;
        const std::string row = FormatText("#CanvasProperties1.CanvasProperty%d", {i + 1});
        _stopUIEffect(row);
        _playUIEffect(DrawnLight, row);
    }
}
