/*
 * Fills the hero page's pet tab and draws the button that leads to it. The static s_page joins the
 * page with the check that opens it and the function that draws its button. Refresh chooses
 * between a plain skill text for normal pets and a scrolling view for great ones, which
 * _fillBonuses lays out.
 */
#include "Classes/UI/Pet/HeroPetSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Pet/HeroPetChooseFrame.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

// With `tell` false this only answers the question; with true it also tells the player why the
// page stays closed.
static bool isOpen(bool tell) {
    const bool isOpen = my<Player_Building>()->IsBuilt(Base_PetHouse);
    if (!isOpen && tell) ShowMsg(Phrase::NoPetHouse);
    return isOpen;
}

// The hero comes from the main frame, not from the page. Without a hero or a pet, the button keeps
// only its default background.
static void draw(D_Canvas& button) {
    const Hero* hero = HeroMainFrame::m_pThis->GetHero();
    const Hero* pet = hero ? hero->pet : nullptr;
    button.Visible({{"ImgPetIcon", pet}, {"LabelLv", pet}});
    button.Image("ImgBg", pet ? Player_Pet::GetPetFrameFile(pet->baseId) : "ui/res/HeroNew/pet_icon_01.png");
    if (!pet) return;
    button.Image("ImgPetIcon", GetHeroHeadIcon(*pet->info));
    button.Text("LabelLv", "Lv %d", pet->GetPetLvl());
}

static const HostPage s_page(Refresh_Pet, HeroPetSubFrame::m_pThis, {.isOpen = isOpen, .draw = draw});

void HeroPetSubFrame::_initUI() {
    for (const char* button : {"#ButtonChoose", "#ButtonReplace"})
        Click(button, [this] { HeroPetChooseFrame::m_pThis->Show(GetHero(), true); });
    // A hero without a pet passes null here, which HeroPetTrainFrame::Show ignores.
    Click("#ButtonTrain", [this] { HeroPetTrainFrame::m_pThis->Show(GetHero()->pet, PetTrain_Level, true); });
}

void HeroPetSubFrame::Refresh(bool) {
    constexpr int NoPet = 113004;
    // A page that isn't shown counts as one without a hero, so the code below never asks for its
    // hero.
    const Hero* hero = IsShow() ? GetHero() : nullptr;
    Hero* pet = hero ? hero->pet : nullptr;
    Visible({{"CanvasMain.CanvasCenter", pet}, {"CanvasMain.CanvasEmpty", !pet}});
    TextId("#LabelTitle", pet ? pet->info->NameID : NoPet);
    const T_SkillInfo* skill = pet ? StaticDB::GetSkillInfo(pet->GetSkillId()) : nullptr;
    if (!skill) return;
    const bool isSuper = Player_Pet::IsSuperPet(pet->info);
    const std::string text = GetTextInfo(int(skill->TextId));
    Visible({{"#CanvasNormal", !isSuper}, {"#CanvasSuper", isSuper}});
    isSuper ? _fillBonuses(*pet, text) : Text("#CanvasNormal.LabelSkillDesc", text);
    auto* panel = isSuper ? Get<D_ScrollViewEx>("#CanvasSuper.ScrollView")->Get<D_Canvas>("CanvasSkill")
                          : Get<D_Canvas>("#CanvasNormal");
    panel->TextId("LabelSkillName", skill->NameId);
    panel->TextId("LabelSkillLevel", Phrase::Level, pet->skillLevel);
    int percent = 0;
    std::string progress;
    // Only the returned flag matters here; the percentage and the progress text are filled by the
    // call and dropped.
    _refreshRedTip("#ButtonTrain", Player_Pet::GetPetUpLvInfo(pet, percent, progress));
}

// The hero's bonuses from a great pet stand above the pet's skill, and scroll together with it.
void HeroPetSubFrame::_fillBonuses(Hero& pet, const std::string& skill) {
    HeroBonus values{};
    Player_Pet::CalcSuperPetAttrToHero(values.data(), &pet);
    std::vector<T_HeroProperty> rows;
    // Place 1 goes before place 0, and zero bonuses get no row: values that begin {5, 0, 8} give
    // rows for places 0 and 2.
    for (int place : {1, 0, 2, 3, 4, 5, 6})
        if (values[size_t(place)])
            rows.push_back(
                {.attr = Hero::ConvertToHeroAttr(u8(place)), .value = -1, .add = i32(values[size_t(place)])});
    auto* view = Get<D_ScrollViewEx>("#CanvasSuper.ScrollView");
    view->Get<D_HeroPropertyListBox>("HeroPropertyListBox")
        ->SetDatas(rows, {.hideCurrent = true, .showArrow = false, .resize = true});
    auto* label = view->Get<D_Label>("LabelSkillDesc");
    label->SetText(skill);
    // The label takes the height of its wrapped text first, because the layout below adds up the
    // heights of the controls.
    label->setContentSize({label->getContentSize().width, label->getFontContentSize().height});
    D_Canvas* content = view->GetContent();
    const float height = Tool_forceDoLayout(content, 0, {.column = true});
    const engine::Size seen = view->getViewSize();
    // The content is at least as high as the view: a layout of 300 in a view of 400 becomes 400.
    // The second layout then places the controls within the final size.
    view->setContentSize({seen.width, std::max(height, seen.height)});
    Tool_forceDoLayout(content, 0, {.column = true});
    // For a view of 400 and content of 700 the offset is 400 - 700 = -300; it is 0 when both are
    // equally high.
    view->AdjustViewOffset({0, seen.height - float(content->_height())});
}
