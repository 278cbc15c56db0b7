#include "Classes/UI/HeroTalent/HeroTalentFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroTalent.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/HeroTalent/HeroTalentAlertFrame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

HeroTalentFrame::HeroTalentFrame()
    : HeroRerollFrame({.title = 31360,
                       .overPrecious = 34302,
                       .keep = 34303,
                       .wishFirst = 2403,
                       .preciousTick = {},
                       .asksBeforeRun = true,
                       .keepsCredit = true,
                       .items = {51, 91},
                       .pay = PayAlert_RefreshTalent,
                       .payInVain = PayAlert_RefreshTalentAgain,
                       .report = 1001,
                       .drawn = Effect_TalentRefreshed,
                       .kept = Effect_TalentKept}) {}

static void draw(const T_PayOrder&) { HeroTalentFrame::m_pThis->RequestOnce(); }
static const PayTypes s_payments({
    {PayAlert_RefreshTalent,
     {.text = 34520, .tick = Tick_Shared, .privilege = Privilege_TalentPrice, .pay = draw, .showsCaller = true}},
    {PayAlert_RefreshTalentAgain, {.text = 36517, .tick = Tick_Shared, .pay = draw, .showsCaller = true}},
});

void HeroTalentFrame::Show(Hero* hero, bool animated) {
    if (IsShow() || !hero) return;
    m_hero = hero;
    HeroRerollFrame::Show(animated);
}

void HeroTalentFrame::_initUI() {
    HeroRerollFrame::_initUI();
    constexpr int Width = 200;  // for "1/1234"
    auto* price = Get<D_Label>("#ButtonRefresh.Canvas.Label");
    if (price->_width() < Width) price->setContentSize({float(Width), price->getContentSize().height});
}

void HeroTalentFrame::_beginData() {
    m_lastCountDown = 0;
    m_repeat = -1;
    my<Player_HeroTalent>()->SetRefreshHeroTalent(true);
    HeroRerollFrame::_beginData();
    Visible({{"#CanvasHero", true}, {"#CanvasSoulArms", false}, {"#ButtonInfo", false}});
    _updateCountDown();
}

// ---- the hero

u16 HeroTalentFrame::_subject() const { return u16(m_hero->id); }
u16 HeroTalentFrame::_held() const { return m_hero->talentId; }

void HeroTalentFrame::_browse(int step) {
    std::vector<Hero*> heroes;
    GetMainPlayer()->GetSortedHeroes(heroes);
    std::erase_if(heroes, [](const Hero* hero) { return !hero->info || hero->info->UnFight; });
    const auto shown = std::ranges::find(heroes, m_hero);
    if (shown != heroes.end()) m_hero = heroes[(shown - heroes.begin() + step + heroes.size()) % heroes.size()];
}

void HeroTalentFrame::_showSubject() {
    const T_HeroInfo& info = *m_hero->info;
    auto& card = *Get<D_Canvas>("#CanvasHero");
    card.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(m_hero);
    card.Image("ImageQuality", "ui/res/HeroNew/deco%d.png", info.Quality);
    card.TextId("LabelName", info.NameID);
    SetHeroCamp(card.Get<D_Image>("ImageCamp"), &info);
}

// ---- talents

u16 HeroTalentFrame::GetDrawn() const { return my<Player_HeroTalent>()->GetRefreshedTalent(); }

std::optional<HeroTalentFrame::Look> HeroTalentFrame::GetLook(u16 id) const {
    const T_TalentInfo* talent = StaticDB::GetTalentInfo(id);
    const T_SkillInfo* skill = talent ? StaticDB::GetSkillInfo(talent->SkillID[0]) : nullptr;
    if (!skill) return {};
    return Look{FormatText("icon/skillnew/%s.png", {skill->Icon.data()}), skill->NameId, int(skill->TextId),
                skill->Lvl};
}

void HeroTalentFrame::_drawCell(D_Canvas& panel, u16 id, bool isHeld) {
    panel.Get<D_TalentCanvas>("TalentCanvas")->SetTalent(id, isHeld);
}

std::vector<HeroTalentFrame::Outcome> HeroTalentFrame::_outcomes() const {
    std::vector<Outcome> talents;
    for (const auto& [id, talent] : StaticDB::GetTalentInfos())
        talents.push_back({id, u16(talent.ItemID), talent.Refresh});
    return talents;
}

// ---- drawing

int HeroTalentFrame::_price() const {
    return int(StaticDB::GetPrivilegeValue(Privileges_OfPrices, Privilege_TalentPrice, u32(StaticDB::GetTalentCash())));
}

bool HeroTalentFrame::_isFree() const { return my<Player_HeroTalent>()->IsHeroRefreshTalentFree(); }
bool HeroTalentFrame::_isAnswered() const { return my<Player_HeroTalent>()->HasRefreshHeroTalent(); }

void HeroTalentFrame::_request(Request request) {
    enum { Paid, Keep, Free };
    constexpr int Modes[] = {Paid, Keep, Free};
    if (request != Request_Keep) my<Player_HeroTalent>()->SetRefreshHeroTalent(false);
    RequestRefreshHeroTalent(u32(m_hero->id), Modes[request]);
}

void HeroTalentFrame::_requestMany(const Run& run) {
    MSG_REQUEST_REFRESHHEROTALENT2_SKIP request{};
    request.paidByItem = run.item > 0;
    request.hero = u32(m_hero->id);
    request.item = run.item;
    request.count = run.count;
    request.talents(std::span(run.wishes).first(run.wishCount));
    my<Player_HeroTalent>()->SetRefreshHeroTalent(false);
    RequestRefreshHeroTalentSkip(&request);
}

HeroTalentAlertFrame* HeroTalentFrame::_popUp() const { return HeroTalentAlertFrame::m_pThis; }

void HeroTalentFrame::_showPrivilege(bool show) {
    Visible("#ButtonRefresh.ImagePrivilege", show);
    Grey("#ButtonRefresh.ImagePrivilege", !my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_TalentPrice));
}

void HeroTalentFrame::_onTick() {
    HeroRerollFrame::_onTick();
    _updateCountDown();
}

void HeroTalentFrame::_updateCountDown() {
    const int seconds = int(my<Player_HeroTalent>()->GetHeroRefreshTalentFreeTime());
    if (!IsShow() || (m_lastCountDown && seconds >= m_lastCountDown)) return;
    m_lastCountDown = seconds;
    Visible("#LabelCountDown", seconds > 0);
    if (seconds > 0)
        TextId("#LabelCountDown", Phrase::FreeIn, FormatTimeWith2Unit(u32(seconds), false));
    else
        _refreshButton();
}
