/*
 * Shows one cell for each family of pets, the player's own first, and leads from it to training.
 * ListPets builds the ids and reports how many at the front are owned, and a cell's index below
 * that count is what marks it as owned from then on. _fillPet stores the index in the tags of the
 * touchable controls, and _petOf turns it back into a pet when one is touched. _fillAction chooses
 * the next step the button offers, which _act later reads from the tag of the button's inner
 * canvas.
 */
#include "Classes/UI/Pet/HeroNewPetListFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"
#include "Classes/UI/Pet/PetPage.h"

static const HostPage s_page(Entrance_Pets, HeroNewPetListFrame::m_pThis);

// ---- the list

std::vector<u32> ListPets(int& owned, bool greatOnes) {
    // Pets with the same Mark form a family and share one entry. The set is used for both passes,
    // so a family the player already has does not appear again among the others.
    std::set<u16> families;
    std::vector<Hero*> held;
    for (const auto& [id, pet] : GetMainPlayer()->GetPetList()) {
        const T_PetInfo* row = StaticDB::GetPetInfo(pet->baseId);
        // The insertion must stay last in the condition. Placed earlier, a pet that is then
        // filtered out would claim its family and hide a valid one.
        if (row && pet->info && (!greatOnes || StaticDB::IsSuperPet(row->Id)) && families.insert(row->Mark).second)
            held.push_back(pet);
    }
    std::ranges::stable_sort(held, SortPets);
    // the album counts the stars of great pets, so the highest come first
    if (greatOnes) std::ranges::stable_sort(held, std::greater(), &Hero::level);
    // Marks the border in the result: with 3 held and 5 other pets, owned is 3, indexes 0 to 2 are
    // the player's and 3 to 7 are not.
    owned = int(held.size());

    std::vector<const T_HeroInfo*> others;
    for (const auto& [id, row] : StaticDB::GetPetInfos())
        if (row.hero && (!greatOnes || StaticDB::IsSuperPet(id)) && families.insert(row.Mark).second)
            others.push_back(row.hero);
    // Highest Awake first, then highest Quality. The id settles ties, which this sort would
    // otherwise leave in an unspecified order.
    std::ranges::sort(others, {},
                      [](const T_HeroInfo* pet) { return std::tuple(-pet->Awake, -pet->Quality, pet->Id); });

    std::vector<u32> ids;
    for (const Hero* pet : held) ids.push_back(pet->baseId);
    for (const T_HeroInfo* pet : others) ids.push_back(pet->Id);
    return ids;
}

void HeroNewPetListFrame::_initUI() {
    m_pets.Bind(this, "CanvasMain.ListBox", &HeroNewPetListFrame::_fillPet);
    m_pets.GetListBox()->SetUseLazyMode(true);
}

void HeroNewPetListFrame::_initData() {
    Refresh(false);
    Listen(HeroChanged, [this](bool keepOffset) { Refresh(keepOffset); });
}

void HeroNewPetListFrame::Refresh(bool keepOffset) {
    if (!IsShow()) return;
    // Updates m_ownedCount together with the ids. The two must always come from the same call, as
    // _fillPet and _petOf compare indexes with the count.
    std::vector<u32> ids = ListPets(m_ownedCount, false);
    m_pets.HighlightItemCell(-1);
    m_pets.BindItemDatas(ids, keepOffset);
}

bool HeroNewPetListFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    if (!IsShow()) return false;
    const bool rises = BaseSubFrame::RiseToTop(above, popped);
    // Training may have changed the pet, so on the return from that frame the rows are filled
    // again at the same scroll offset.
    if (above == HeroPetTrainFrame::m_pThis.existing()) Refresh(true);
    return rises;
}

// ---- a pet

void HeroNewPetListFrame::_fillPet(D_Canvas& cell, u32 id, int index) {
    const T_PetInfo* row = StaticDB::GetPetInfo(u16(id));
    Hero* pet = index < m_ownedCount ? GetMainPlayer()->GetPetDateById(u16(id)) : nullptr;
    if (!row) return;
    // Silent here because _act plays the click sound itself.
    cell.Click(
        "ButtonUpgrade", [this](D_Control* button) { _act(button); }, Audio_None);
    cell.Click("CanvasBody", [this](D_Control* body) { _open(body); });
    cell.Click("CanvasBody.CanvasHero", [this](D_Control* place) { GuideItemCanvasHero(place); });
    // The position in the list, not the pet's id: _petOf needs it to tell owned pets from others.
    for (const char* control : {"ButtonUpgrade", "CanvasBody", "CanvasBody.CanvasHero"})
        cell.Get(control)->setTag(index);

    const int look = Player_Pet::GetPetLogicType(u16(id));
    auto& body = *cell.Get<D_Canvas>("CanvasBody");
    body.Image("ImageQuality", "ui/res/HeroNew/pet_bg_%d.png", look);
    body.Image("ImagePet", GetHeroPortrait(*row->hero));
    body.Grey("ImagePet", !pet);
    body.Image("ImageName", look > 1 ? "ui/res/HeroNew/quality_purple.png" : "ui/res/HeroNew/quality_blue.png");
    body.TextId("LabelName", row->hero->NameID);
    // The frame has no picture of its own for looks above 2, so look 3 takes pet_bg_3 as
    // background but pet_bg_h2 here.
    body.Image("CanvasHero.ImageFrame", "ui/res/HeroNew/pet_bg_h%d.png", std::min(look, 2));
    body.Get("CanvasHero")->SetTouchEnable(pet);
    // Puts a reused cell back to its plain state before _fillOwned turns on what applies to this
    // pet.
    body.Visible({{"LabelLevel", pet},
                  {"CanvasStar", false},
                  {"CanvasHero.ImageFrame", true},
                  {"CanvasHero.HeroNewCanvas", false}});
    body.HideLeftovers({"CanvasHero.ImageAdd"});
    if (pet) _fillOwned(body, *pet);

    auto& button = *cell.Get<D_Canvas>("ButtonUpgrade");
    button.Image("Image", "ui/res/btn/btn_blue.png");
    // The action goes into the inner canvas because the button's own tag already holds the index.
    button.Get("Canvas")->setTag(_fillAction(button, pet));
    CentreRow(button.Get<D_Canvas>("Canvas"), 5);
}

void HeroNewPetListFrame::_fillOwned(D_Canvas& body, Hero& pet) {
    body.TextId("LabelLevel", Phrase::Lv, pet.GetPetLvl());
    if (const T_PetStar* star = StaticDB::GetPetStarOfLevel(pet.level)) {
        body.Visible("CanvasStar");
        body.Text("CanvasStar.LabelStar", "%d", star->Lv);
    }
    Hero* hero = GetMainPlayer()->GetPossessionHeroByPetId(pet.baseId);
    body.Visible("CanvasHero.HeroNewCanvas", hero);
    // This control is optional in the layout. It invites the player to choose a hero while none
    // has the pet.
    if (D_Control* add = body.GetControl("CanvasHero.ImageAdd")) add->setVisible(!hero);
    if (hero) body.Get<D_HeroNewCanvas>("CanvasHero.HeroNewCanvas")->SetHero(hero);
}

// ---- the pet's next step

static bool canPay(const Hero& pet, const T_PetStar& star) {
    if (star.Pet > 0 && GetPetCards(pet) < star.Pet) return false;
    // If the star takes pet cards, just the first item cost is checked besides them, otherwise the
    // first two. With Pet 2 and two costs listed, the second is not looked at. The minimum below
    // guards a shorter list.
    const size_t counted = star.Pet > 0 ? 1 : 2;  // number of costs that have to be covered
    for (size_t i = 0; i < std::min(counted, star.Cost.size()); ++i)
        if (CItemMgr::m_pThis->GetItemNumByID(star.Cost[i].id) < star.Cost[i].amount) return false;
    return true;
}

HeroNewPetListFrame::E_Action HeroNewPetListFrame::_fillAction(D_Canvas& button, Hero* pet) {
    constexpr int AddStar = 2406, Skill = 34662;
    int percent = 0;
    std::string progress;
    // GetPetUpLvInfo also fills percent and progress, which are used further down when the pet
    // cannot rise.
    const bool canRise = pet && Player_Pet::GetPetUpLvInfo(pet, percent, progress);
    button.Visible({{"Canvas.ImageArrow", canRise}, {"Canvas.PetCanvas", false}});
    // Greys the button but returns the action unchanged, so a star the player cannot yet pay for
    // still opens training.
    const auto offer = [&](E_Action action, bool isPossible) {
        button.Grey("Image", !isPossible);
        return action;
    };
    // The steps are tried in a fixed order: rising a level, then the next star, then the skill.
    // The first that applies is offered.
    if (!pet) {
        button.TextId("Canvas.Label", Phrase::NotYoursYet);
        return offer(Action_None, false);
    }
    if (canRise) {
        button.Text("Canvas.Label", progress);
        return offer(Action_Level, true);
    }
    const bool hasStars = Player_Pet::IsSuperPet(pet->info);
    // Null for a pet without stars and for one whose next level has no star row; both go on to the
    // skill.
    if (const T_PetStar* star = hasStars ? StaticDB::GetPetStarOfLevel(pet->level + 1) : nullptr) {
        button.TextId("Canvas.Label", star->hasAdv ? Phrase::Breach : AddStar);
        return offer(Action_Star, canPay(*pet, *star));
    }
    if (pet->skillLevel < Player_Pet::GetPetMaxSkillLvl(pet)) {
        button.TextId("Canvas.Label", Skill);
        return offer(Action_Skill, true);
    }
    // A percentage or a "/" in the text means there is progress left to show, along with the pet's
    // picture. With neither, the pet is at its highest level.
    const bool isLast = !percent && progress.find('/') == std::string::npos;
    isLast ? button.TextId("Canvas.Label", Phrase::HighestLevel) : button.Text("Canvas.Label", progress);
    button.Visible("Canvas.PetCanvas", !isLast);
    if (!isLast) button.Get<D_PetCanvas>("Canvas.PetCanvas")->SetPet(pet->info, false);
    return offer(Action_None, false);
}

// ---- touches

Hero* HeroNewPetListFrame::_petOf(const D_Control* control) const {
    // The control must carry an index set by _fillPet. From m_ownedCount on the result is null,
    // meaning the pet is not the player's.
    return control->getTag() < m_ownedCount
               ? GetMainPlayer()->GetPetDateById(u16(m_pets.GetItemCellData(control->getTag())))
               : nullptr;
}

void HeroNewPetListFrame::_act(D_Control* button) {
    PlayClickSound();
    const int action = static_cast<D_Canvas*>(button)->Get("Canvas")->getTag();
    // With no step to offer, the button acts like the body of the cell. This works because both
    // carry the same index.
    if (action == Action_None) return _open(button);
    // Levels and stars share a training page, so only the skill needs a different one.
    HeroPetTrainFrame::m_pThis->Show(_petOf(button), action == Action_Skill ? PetTrain_Skill : PetTrain_Level, true);
}

void HeroNewPetListFrame::_open(D_Control* body) {
    HeroPetTrainFrame* training = HeroPetTrainFrame::m_pThis;
    if (Hero* pet = _petOf(body)) return training->Show(pet, PetTrain_Level, true);
    // A pet the player does not own has no Hero object, so training is shown from its static row.
    training->Show(StaticDB::GetPetInfo(u16(m_pets.GetItemCellData(body->getTag()))), PetTrain_Level, true);
}

void HeroNewPetListFrame::GuideItemCanvasHero(D_Control* canvas) {
    HeroPetTrainFrame::m_pThis->Show(_petOf(canvas), PetTrain_Aid, true);
}
