// Members' donations to the heroes of their Domain: exp for levels and skills, and stars for the next promotion.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"
#include "Classes/UI/AllianceCity/CityHeroPanel.h"
#include "Classes/UI/AllianceCity/CityReward.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/TallTab.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/Lacking.h"

namespace act = engine::act;
using engine::Color;

constexpr const char *Donations = "HeroDonateCanvs", *Panel = "HeroDonateCanvs.InfoCanvs.ExpCanvs";

// Gives null when the table has no entry for the id, and both callers check for that.
static const GuildDonateSingleConfig* optionOf(u16 id) { return StaticDB_Consortia::GetGuildDonateSingleConfig(id); }
// The rules for stars are looked up by the hero's level, not by his number of stars. Null means
// that there is no star donation at this level, so callers must test the result.
static const GuildDonateHeroStarConfig* starsOf(const Hero* hero) {
    return StaticDB_Consortia::GetGuildDonateHeroStarConfig(u16(hero->level));
}

// ---- the page

void CD_HeroFrame::_showDonateCanvas() {
    constexpr int Stars = 115112;
    static constexpr TallTab Look{80, 70};
    // Exp and skill share the two tabs and the page of choices. Stars replace them with a plain
    // title and a single item, and hide the points, so this one flag decides the whole layout.
    const bool isForStars = m_kind == CDHERO_DONATE_STAR;
    Visible({{"CanvasTab", !isForStars},
             {"CanvasTab.CanvasTab_1", !isForStars},
             {"CanvasTab.CanvasTab_2", !isForStars},
             {"TitleBkgCanvs", isForStars},
             {"TitleLabel", isForStars}});
    if (isForStars) TextId("TitleLabel", Stars);
    // A tab looks chosen when its tag equals m_kind, so the tags of these controls have to hold
    // values of E_CDHeroDonateSubTab.
    ForEach("CanvasTab.CanvasTab_%d", 1, 2, [this](D_Canvas& tab, int) { Look(tab, tab.getTag() == m_kind); });
    auto& page = *Get<D_Canvas>(Donations);
    page.Visible({{"ChoiceCanvs", !isForStars}, {"StarCanvs", isForStars}, {"InfoCanvs.IntegralCanvs", !isForStars}});
    _updateDonateHero();
    _updateDonateProgress();
    isForStars ? _updateDonate_StarCanvs() : _updateDonate_ChoiceCanvs();
}

void CD_HeroFrame::_updateDonateHero() {
    // Both the hero and his info are used without a test, so there must be a shown hero before the
    // page is filled.
    Hero* hero = _hero();
    auto& panel = *Get<D_Canvas>("HeroDonateCanvs.InfoCanvs.HeroCanvs");
    panel.Image("IconImg", GetHeroPortrait(*hero->info, "_s"));
    panel.TextId("NameLabel", hero->info->NameID);
    panel.Text("StarNumLabel", "%d", int{hero->info->Star});
    panel.Visible({{"IconImg", true}, {"NameLabel", true}, {"StarNumLabel", true}});
    // The panel is reused from hero to hero. Without this stop, the star would go on shining for a
    // hero who can't be promoted after one who can.
    panel.Get("StarImg")->StopUIEffect();
    if (GetConsortiaPlayer()->IsCanPromotion(hero)) panel.Get("StarImg")->PlayUIEffect({17, 18});
}

void CD_HeroFrame::_updateDonateProgress() {
    constexpr float Raised = 20;  // by how much the other controls rise if there are no points, which stars don't give
    Hero* hero = _hero();
    auto& panel = *Get<D_Canvas>(Panel);
    _updateDonateTime();
    panel.Visible({{"ExpCanvs", m_kind == CDHERO_DONATE_EXP},
                   {"SkillCanvs", m_kind == CDHERO_DONATE_SKILL},
                   {"StarCanvs", m_kind == CDHERO_DONATE_STAR}});
    // The height is worked out from the stored layout height and not from the present position, so
    // repeated calls don't push the panel further up. With a stored height of 100 and a scale of
    // 1.5, stars put it at 130 and the other kinds at 100.
    panel.setPositionY(m_progressHeight + (m_kind == CDHERO_DONATE_STAR ? Raised * D_UI::m_pThis->GetFixedScale() : 0));
    panel.TextId("ExpCanvs.Lvl", Phrase::Lv, hero->level);
    if (const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetSkillId())) {
        panel.Image("SkillCanvs.Img", "icon/skill/%s.png", skill->Icon.data());
        panel.Text("SkillCanvs.Lvl", "%d/%d", int{skill->Lvl}, StaticDB_Consortia::GetSkillLevels());
    }
    // One bar and one label serve all three kinds; only the source of the numbers changes with
    // m_kind.
    _showProgress(panel, "ProgressExp", "NumLabel",
                  m_kind == CDHERO_DONATE_EXP     ? _getHeroExp()
                  : m_kind == CDHERO_DONATE_SKILL ? _getHeroSkillExp()
                                                  : _getHeroStarExp());
}

// Shows the donations that the player has left, and his points, which the server sends after the hero's news.
void CD_HeroFrame::_updateDonateTime() {
    constexpr int Left = 115101;
    auto& panel = *Get<D_Canvas>(Panel);
    const float seconds = my<Player_Domain>()->GetGuildDonationTime();
    panel.TextId("TimeLabel", Left, my<Player_Domain>()->GetGuildDonationNum(),
                 int{StaticDB_Consortia::GetDonation().Num});
    // An empty text removes the timer once the wait is over. The cast drops the fraction, so a
    // rest of 59.9 seconds is shown as 59.
    panel.Text("CoolTime", seconds > 0 ? FormateDateTime(int(seconds), false) : "");
    Text("HeroDonateCanvs.InfoCanvs.IntegralCanvs.NumLabel", "%d", my<Player_Wealth>()->GetGuildIntegral());
}

// ---- possible donations

static void showPrice(D_Canvas& item, const TypeResInfo& price) {
    // This is a free function without a frame of its own, so it hands over the singleton where the
    // member functions pass themselves.
    ShowCityReward(*item.Get<D_Canvas>("ResItem"), price, CD_HeroFrame::m_pThis);
    item.Text("LabelNum", "%d", int{price.amount});
    ShowLacking(item, "LabelNum", !IsPlayerTypeResEnough(&price));
}

void CD_HeroFrame::_updateDonate_ChoiceCanvs() {
    // The quality of an option is used directly as the index, so it has to lie between 0 and 2.
    constexpr const char* Grounds[] = {"187_136_g", "187_136_b", "187_136_p"};
    const auto options = GetConsortiaPlayer()->GetDonateList().options();
    ForEach("HeroDonateCanvs.ChoiceCanvs.Item%d", 1, 3, [&](D_Canvas& item, int n) {
        // Items are numbered from 1 and options from 0, hence the n - 1. With two options, item 3
        // gets null and is hidden; an id that the table doesn't know hides its item in the same
        // way.
        const GuildDonateSingleConfig* option = n <= int(options.size()) ? optionOf(options[size_t(n - 1)]) : nullptr;
        item.setVisible(option);
        if (!option) return;
        item.Visible("colorbkg");
        item.Image("colorbkg", "ui/res/frame/%s.png", Grounds[option->quality]);
        showPrice(item, option->Demand);
        item.Text("IntegralAddNum", "+%d", int{option->Integral});
        item.Text("ExpAddNum", "+%d", int{m_kind == CDHERO_DONATE_EXP ? option->LvExp : option->SkillExp});
        // The tag holds the donation's own id, not its place, because the same place can offer
        // another donation after the list changes.
        item.Get("DonateCanvs")->setTag(option->ID);
    });
}

void CD_HeroFrame::_updateDonate_StarCanvs() {
    const StaticDB_Consortia::Advance& rules = StaticDB_Consortia::GetAdvance();
    auto& page = *Get<D_Canvas>("HeroDonateCanvs.StarCanvs");
    // The reward comes from the common rules and doesn't depend on the level, so it is filled in
    // before the search for the level's entry, which may find nothing.
    ShowCityReward(*page.Get<D_Canvas>("RewardCanvs.ResItem"), rules.Reward, this);
    page.Text("RewardCanvs.LabelNum", "%d", int{rules.Reward.amount});
    const GuildDonateHeroStarConfig* stars = starsOf(_hero());
    if (!stars) return;
    showPrice(*page.Get<D_Canvas>("Item"), stars->Demand);
    page.Text("Item.ExpAddNum", "+%d", rules.LvExp);
}

// ---- giving

void CD_HeroFrame::SetDonateEnable(bool enable) {
    if (!IsShow()) return;
    ForEach("HeroDonateCanvs.ChoiceCanvs.Item%d", 1, 3,
            [=](D_Canvas& item, int) { item.Enable("DonateCanvs", enable); });
    Enable("HeroDonateCanvs.StarCanvs.Item.DonateCanvs", enable);
    // Enabling also drops the timer that _donateClick started. Suppose a tap at 0 s is unlocked
    // early at 0.3 s and the next tap comes at 0.5 s: the first timer would otherwise unlock the
    // buttons at 1 s, in the middle of the second wait.
    if (enable) Get(Donations)->stopAllActions();
}

void CD_HeroFrame::_donateClick(u16 option) {
    Hero* hero = _hero();
    if (!hero) return;
    // Comes before the lock, so a player with nothing left gets the message and his buttons stay
    // enabled.
    if (my<Player_Domain>()->GetGuildDonationNum() < 1) return ShowMsg(Phrase::ThatWasAll);
    SetDonateEnable(false);
    // The buttons come back after a second by themselves, whether the donation is refused below,
    // answered by the server or never answered.
    Get(Donations)->runAction(act::sequence({act::delay(1), act::call([this] { SetDonateEnable(true); })}));
    if (_refuses(hero, option)) return;
    // For stars the level takes the place of the option, since that is the key by which starsOf
    // finds the rules.
    my<Player_Domain>()->MyRequestGuildDonate(u8(m_kind), u16(m_hero),
                                              m_kind == CDHERO_DONATE_STAR ? u16(hero->level) : option);
    _updateDonateTime();
}

bool CD_HeroFrame::_refuses(Hero* hero, u16 id) {
    constexpr int Full = 40078, TooDear = 115103;
    // Both helpers speak to the player and then yield true through the comma, so "return say(...)"
    // explains and refuses in one step.
    const auto say = [](int text) { return ShowMsg(text), true; };
    const auto ask = [this](E_AlertType question) { return AlertFrame::m_pThis->Show(question, {m_hero}), true; };
    const ConsortiaPlayer* city = GetConsortiaPlayer();
    // The order matters: a hero with full exp gets the plain message, and only otherwise comes the
    // question about donating stars instead.
    if (m_kind == CDHERO_DONATE_EXP) {
        if (city->IsExpFull(hero)) return say(Full);
        if (city->IsCanDonateStar(hero)) return ask(Alert_DonateHero);
    }
    if (m_kind == CDHERO_DONATE_SKILL && city->IsSkillExpFull(hero)) return say(Full);
    // Skill exp is left out here, so it can still be given to a hero who is ready for promotion.
    if (m_kind != CDHERO_DONATE_SKILL && city->IsCanPromotion(hero)) return ask(Alert_PromoteAllianceHero);

    const GuildDonateHeroStarConfig* stars = starsOf(hero);
    const GuildDonateSingleConfig* option = optionOf(id);
    const bool isForStars = m_kind == CDHERO_DONATE_STAR;
    // Without rules for the donation there is no price to check, so it is refused, in this case
    // without a message.
    if (isForStars ? !stars : !option) return true;
    if (!IsPlayerTypeResEnough(isForStars ? &stars->Demand : &option->Demand)) return say(TooDear);
    // Exp and skill donations end here. Only stars bring the goods checked below, for which the
    // player needs room.
    if (!isForStars) return false;
    const TypeResInfo& reward = StaticDB_Consortia::GetAdvance().Reward;
    // Goods that aren't items go to the stores. The message is shown only if these are full,
    // because && skips say() otherwise.
    if (reward.kind != GoodsKind::Item)
        return IsPlayerRewardTypeResFull(u8(reward.kind), u32(reward.amount)) && say(Phrase::StoresFull);
    const ADDITEM_ERROR error = CItemMgr::m_pThis->CheckAddItemToBagValid(u16(reward.id), reward.amount);
    if (error) CItemMgr::m_pThis->ShowAddItemErrorTip(error, this, false);
    // A nonzero error becomes true and so refuses the donation; zero lets it pass.
    return error;
}

// With luck a donation counts several times.
void CD_HeroFrame::RespGuildDonate(MSG_RESP_GUILD_DONATE* message) {
    constexpr float Seconds = 0.5f, Way = 20;
    constexpr int Given = 251;
    // An answer can arrive after the player has moved on. One for exp that comes while the skill
    // page is open is dropped, or its effect would play on the wrong bar.
    if (!IsShow() || message->result || m_tab != CDHERO_TAB_DONATE || message->kind != m_kind) return;
    auto& panel = *Get<D_Canvas>(Panel);
    panel.Get("ProgressExp")->PlayUIEffect(Given);
    auto* label = panel.Get<D_Label>("CritLabel");
    const int factor = message->factor;
    // A label from the previous answer may still be moving. Its last step would hide the new label
    // too early, so it is stopped before anything is set.
    label->stopAllActions();
    label->setVisible(factor > 1);
    if (factor < 2) return;
    label->SetText(FormatText("X%d", {factor}));
    // A factor of 2 gets the first colour, 3 to 5 the second, and 6 or more the third.
    label->SetColor(factor < 3 ? Color{178, 245, 46} : factor < 6 ? Color{46, 219, 245} : Color{253, 98, 245});
    // moveBy is relative, so the start is set anew each time. If the last run was stopped after 10
    // of its 20 units, the label would otherwise begin 10 too high; the opacity is restored for
    // the same reason.
    label->setPositionY(m_factorHeight);
    label->setOpacity(255);
    label->FadeOut(Seconds);
    label->runAction(act::sequence({act::moveBy(Seconds, {0, Way}), act::call([label] { label->setVisible(false); })}));
}
