/*
 * Shows a pet's talent beside the next level of the same type, and lets the player draw another
 * for credit or raise this one with items. Refresh and _advance both find the next level through
 * talentOf and after, and null there means that nothing follows. The draw button can be switched
 * off from outside with DisableRefreshBtn; Refresh, an answer or a resumed session switches it on
 * again.
 */
#include "Classes/UI/Pet/HeroPetTrainTalentSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

constexpr int FirstRaised = 5;  // the level from which a talent can be raised
constexpr const char *Draw = "#CanvasTalent.BtnRefresh", *Up = "#CanvasTalent.BtnUp";
constexpr E_AlertSimpleType GoodTalent{9};

static const T_PetTalent* talentOf(const Hero* pet) {
    return pet ? StaticDB::GetPetTalenByID(pet->GetTalentSkillId()) : nullptr;
}
// Gives null both for a missing talent and for one at its highest level, so a caller can chain it
// onto talentOf with a single check.
static const T_PetTalent* after(const T_PetTalent* talent) {
    return talent ? StaticDB::GetPetTalenByType(talent->Type, talent->Lv + 1) : nullptr;
}

void HeroPetTrainTalentSubFrame::_initUI() {
    Click(Up, &HeroPetTrainTalentSubFrame::_advance);
    Click(Draw, &HeroPetTrainTalentSubFrame::_draw);
}

void HeroPetTrainTalentSubFrame::_initData() {
    // the answer may be lost
    Listen({PetTalentAnswered, SessionResumed}, &HeroPetTrainTalentSubFrame::_resetButton);
}

void HeroPetTrainTalentSubFrame::_resetButton() { Get(Draw)->SetTouchEnable(true); }
void HeroPetTrainTalentSubFrame::DisableRefreshBtn() { Get(Draw)->SetTouchEnable(false); }

void HeroPetTrainTalentSubFrame::Refresh(bool playEffect) {
    constexpr u16 Raised = 599, AtItsBest = 600;
    const T_PetTalent* talent = IsShow() ? talentOf(GetPet()) : nullptr;
    if (!talent) return;
    _resetButton();  // the answer has come, so the button works again
    const T_PetTalent* next = after(talent);
    // At level 4 the tip stands in place of the next level and the button is off. From level 5 the
    // next level is shown, and the button works as long as there is one.
    const bool canRise = talent->Lv >= FirstRaised;
    Text("#CanvasTalent.LabelCount", "%d", StaticDB::GetPetTalentSettings().Cash);
    TextId("#CanvasTalent.TalentName", talent->NameID);
    Get<D_TalentCanvas>("#CanvasTalent.TalentCanvas")->SetPetTalent(talent->SkillID, true);
    Enable(Up, canRise && next);
    Visible({{"#CanvasLevelMax", !next},
             {"#CanvasRight", next},
             {"#CanvasRight.CanvasLevelTip", !canRise},
             {"#CanvasRight.CanvasLevelNext", canRise}});
    // The text goes to whichever panel was made visible above: the left one of a pair, or the max
    // panel when nothing follows.
    _fillTalentInfo(next ? "#CanvasRight.CanvasLevel" : "#CanvasLevelMax", *talent);
    if (next) _fillTalentInfo("#CanvasRight.CanvasLevelNext", *next);
    if (playEffect) _playUIEffect(next ? Raised : AtItsBest, next ? "#CanvasRight" : "#CanvasLevelMax");
}

void HeroPetTrainTalentSubFrame::_fillTalentInfo(const char* panel, const T_PetTalent& talent) {
    _fillLevel(panel, talent.Lv, FormatText(GetTextInfo(talent.EffectID), {talent.Value[0], talent.Value[1]}));
}

void HeroPetTrainTalentSubFrame::_advance() {
    constexpr int NeedsStars = 113134;
    const Hero* pet = GetPet();
    const T_PetTalent* next = after(talentOf(pet));
    // The lines below read the next level's stars and items, so they need a row.
    if (!next) return;
    const T_PetStar* star = StaticDB::GetPetStarOfLevel(pet->level);
    // Every listed item must be covered: owning 5 of 5 and 3 of 4 is not enough.
    const bool canPay = std::ranges::all_of(next->Item, [](const TypeResInfoBig& cost) {
        return CItemMgr::m_pThis->GetItemNumByID(cost.id) >= cost.amount;
    });
    AlertSimpleItemFrame* question = AlertSimpleItemFrame::m_pThis;
    // The id is copied into the callback, so the request concerns the pet the question was asked
    // about, even if the page has moved on to another.
    question->Show(Phrase::Notice, FormatText(GetTextInfo(NeedsStars), {next->StarNum}),
                   [id = pet->baseId] { RequestPetUpGrade(id, false, PetUp_TalentLevel); });
    question->SetButtonOKTextId(Phrase::Ok);
    question->SetItems(ToItemCells(next->Item));
    // The question opens even if something is missing, so that the player sees what is needed, but
    // it can't be confirmed then. A pet without a star row counts as having 0 stars.
    question->SetButtonOKEnabled(canPay && (star ? star->Lv : 0) >= next->StarNum);
}

void HeroPetTrainTalentSubFrame::_draw() {
    constexpr int WouldBeLost = 113135;
    const T_PetTalent* talent = talentOf(GetPet());
    AlertSimpleFrame* question = AlertSimpleFrame::m_pThis;
    // A draw replaces the talent, so the player is asked first if the present one has level 5 or
    // more. A lower talent, or a question the player has chosen to skip, leads straight to
    // payment.
    if (!talent || talent->Lv < FirstRaised || question->IsIgnorCheck(GoodTalent)) return _pay();
    question->Show(Phrase::Notice, WouldBeLost, [this] { _pay(); });
    question->UseIgnorCheckBox(true, GoodTalent);
}

void HeroPetTrainTalentSubFrame::_pay() {
    // The price is the same setting that Refresh shows in LabelCount.
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, StaticDB::GetPetTalentSettings().Cash, PayAlert_DrawPetTalent,
                                  {GetPet()->baseId}, this);
}
