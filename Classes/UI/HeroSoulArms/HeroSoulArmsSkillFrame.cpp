/*
 * Lets the player draw a new skill for a soul arm, once or in a run, on top of the generic reroll
 * window. The constructor gives the base class its texts, items and payment types, and the
 * overrides answer its questions about the arm, its present skill, the price and the possible
 * outcomes. m_arms is the state they share: Show sets it, browsing changes it, and the requests
 * send it to the server.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillFrame.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/UI/Common/Cells/D_SoulArmsCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsHeroAlertFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsOrder.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillAlertFrame.h"

HeroSoulArmsSkillFrame::HeroSoulArmsSkillFrame()
    : HeroRerollFrame({.title = 117745,
                       .overPrecious = 117746,
                       .keep = 117747,
                       .wishFirst = 2404,
                       .preciousTick = E_AlertSimpleType{1},
                       .asksBeforeRun = false,
                       .keepsCredit = false,
                       .items = {2201, 2029},
                       .pay = PayAlert_ResetSoulArms,
                       .payInVain = PayAlert_ResetSoulArmsAgain,
                       .report = 68,
                       .drawn = Effect_SoulArms,
                       .kept = Effect_SoulArmsSkillKept,
                       .tabSound = Audio_None}) {}

// A payment order calls a plain function with no window attached, so the draw goes through the
// single instance.
static void draw(const T_PayOrder&) { HeroSoulArmsSkillFrame::m_pThis->RequestOnce(); }
static const PayTypes s_payments({
    {PayAlert_ResetSoulArms, {.text = 117736, .tick = Tick_Shared, .pay = draw, .showsCaller = true}},
    {PayAlert_ResetSoulArmsAgain, {.text = 117783, .tick = Tick_Shared, .pay = draw, .showsCaller = true}},
});

// The overrides read m_arms, so it is set before the base class opens the window.
void HeroSoulArmsSkillFrame::Show(u16 arms, bool animated) {
    if (IsShow()) return;
    m_arms = arms;
    HeroRerollFrame::Show(animated);
}

// The layout leaves room for a hero, who is higher: the skill stands halfway between its text and the soul arm.
void HeroSoulArmsSkillFrame::_initUI() {
    HeroRerollFrame::_initUI();
    auto& panel = *Get<D_Canvas>("#CanvasLeftHero");
    const D_Control *arms = Get("#CanvasSoulArms"), *text = panel.Get("CanvasDesc");
    // The two positions can be compared only while both controls lie in the same panel; in other
    // layouts the skill stays where it is.
    if (arms->GetCanvas() != &panel) return;
    D_Control* skill = panel.Get("TalentCanvas");
    // With the text at 100 and 60 high, top is 160. An arm at 400 and a skill 80 high give (160 +
    // 400 - 80) / 2 = 240, which leaves 80 free on either side of the skill.
    const float top = text->getPositionY() + float(text->_height());
    skill->setPositionY((top + arms->getPositionY() - float(skill->_height())) / 2);
}

// Id 0 stands for no details, and brings the info button back.
void HeroSoulArmsSkillFrame::_showDetails(u16 id) {
    HeroRerollFrame::_showDetails(id);
    Visible("#ButtonInfo", !id);
}

void HeroSoulArmsSkillFrame::_beginData() {
    constexpr int WishTip = 2099, BookTip = 2493, ChooseTip = 2496;
    m_all = SoulArmsWithSkills();
    HeroRerollFrame::_beginData();
    // Set after the base class has prepared its data, so that these choices for a soul arm have
    // the last word over the hero's parts.
    Visible({{"#CanvasHero", false},
             {"#CanvasSoulArms", true},
             {"#ButtonInfo", true},
             {"#LabelCountDown", false},
             {"#ButtonRefresh.ImagePrivilege", false}});
    TextId("#CanvasRightQuick.LabelTip", WishTip);
    TextId("#CanvasRightItem.LabelTip", BookTip);
    TextId("#Item_Tip", ChooseTip);
}

void HeroSoulArmsSkillFrame::_onClickButtonInfo(D_Control*) {
    PlayClickSound();
    HeroSoulArmsHeroAlertFrame::m_pThis->Show(m_arms, true);
}

// ---- the soul arm

u16 HeroSoulArmsSkillFrame::_held() const {
    // The result is 0 when the arm has no working skill.
    const SoulArmsSkillInfo* skill = Player_SoulArms::GetWorkSoulArmsSkill(GetMainPlayer()->GetSoulArm(m_arms));
    return skill ? skill->Id : u16(0);
}

void HeroSoulArmsSkillFrame::_browse(int step) {
    // If there is no other arm to go to, the present one stays.
    if (const SoulArmsBaseInfo* other = NextSoulArms(m_all, m_arms, step)) m_arms = other->ID;
}

void HeroSoulArmsSkillFrame::_showSubject() {
    const SoulArmsBaseInfo* info = StaticDB::GetSoulArmsBaseInfo(m_arms);
    if (!info) return;
    Get<D_SoulArmsCanvas>("#CanvasSoulArms.SoulArmsCanvas")->SetSoulArms(info, true);
    TextId("#CanvasSoulArms.LabelName", info->NameId);
}

// ---- skills

u16 HeroSoulArmsSkillFrame::GetDrawn() const { return GetMainPlayer()->GetDrawnSoulArmsSkill(); }

std::optional<HeroSoulArmsSkillFrame::Look> HeroSoulArmsSkillFrame::GetLook(u16 id) const {
    const SoulArmsSkillInfo* skill = StaticDB::GetSoulArmsSkillInfo(id);
    if (!skill) return {};
    return Look{skill->Image, skill->NameId, skill->TextId, skill->Lvl};
}

void HeroSoulArmsSkillFrame::_drawCell(D_Canvas& panel, u16 id, bool isHeld) {
    auto* cell = panel.Get<D_TalentCanvas>("TalentCanvas");
    // The held skill is drawn through the arm that carries it, any other through its own id.
    isHeld ? cell->SetSoulArmsSkill(m_arms, true, false) : cell->SetSoulArmsSkillById(id, true, false, false);
    cell->SetSelected(isHeld);
}

std::vector<HeroSoulArmsSkillFrame::Outcome> HeroSoulArmsSkillFrame::_outcomes() const {
    constexpr int Wished = 5;
    std::vector<Outcome> skills;
    // The last value marks an outcome as a wished one, which holds only for skills of level 5.
    for (const SoulArmsSkillInfo* skill : StaticDB::GetSoulArmsSkillInfos())
        skills.push_back({skill->Id, skill->ItemID, skill->Lvl == Wished});
    return skills;
}

// ---- drawing

int HeroSoulArmsSkillFrame::_price() const { return StaticDB::GetSoulArmsSkillRules().Cash; }

// Whatever is not a request to keep is sent as a draw.
void HeroSoulArmsSkillFrame::_request(Request request) {
    RequestSoulArmsResetSkill(m_arms, request == Request_Keep ? SoulArmsSkill_Keep : SoulArmsSkill_Draw);
}

void HeroSoulArmsSkillFrame::_requestMany(const Run& run) {
    MSG_REQUEST_SOULARMS_REFRESH_SKILL_SKIP request{
        .arms = m_arms, .byItem = run.item > 0, .item = run.item, .count = run.count};
    // Only the first wishCount entries are in use: a count of 2 sends wishes[0] and wishes[1]. The
    // count must not exceed the array's size.
    request.skills(std::span(run.wishes).first(run.wishCount));
    RequestSoulArmsResetSkillSkip(&request);
}

HeroTalentAlertFrame* HeroSoulArmsSkillFrame::_popUp() const { return HeroSoulArmsSkillAlertFrame::m_pThis; }
