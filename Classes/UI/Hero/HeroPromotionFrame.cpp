/*
 * Shows a hero's values beside those after his next star, together with the costs, and asks the
 * server for the promotion. _refreshPromotion fills everything from m_hero and runs when the
 * window opens, when it is shown again and when the answer arrives. Promote only sends the
 * request: the button is disabled from then on, and RespUpgradeHeroStar refreshes the window,
 * which decides anew whether the button can be used.
 */
#include "Classes/UI/Hero/HeroPromotionFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Hero/PromotionCost.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

// Button is a path from within Main, while Picture, Ground and Star start from the window. They
// can't be swapped between calls on main and calls on the window.
constexpr const char *Main = "HeroPromotionCanvs", *Button = "InfoCanvs.TermCanvs.UpgradeCanvs",
                     *Picture = "HeroPromotionCanvs.InfoCanvs.HeroCanvs.HeroImg",
                     *Ground = "HeroPromotionCanvs.InfoCanvs.HeroCanvs.BkImg",
                     *Star = "HeroPromotionCanvs.InfoCanvs.AtrCanvs.StarCanvs.CurImg";

void HeroPromotionFrame::Show(Hero* hero) {
    // Set first, because filling the window does nothing without a hero.
    m_hero = hero;
    FormBase::Show(true);
}

void HeroPromotionFrame::ShowFrame() {
    FormBase::ShowFrame();
    // The hero may have changed since the window was last filled.
    _refreshPromotion();
}

void HeroPromotionFrame::_initUI() {
    WriteTexts(*this, {{"#GradeCanvs.Label", 34071},
                       {"#AttackCanvs.Label", 1007},
                       {"#LifeCanvs.Label", 1001},
                       {"#AtkSpeedCanvs.Label", 34120},
                       {"#MoveSpeedCanvs.Label", 34034},
                       {"#TermCanvs.Consume", 34122},
                       {"#UpgradeCanvs.Label", 1805}});
    Click("BackImg", [this] { Close(true); });
    auto* main = Get<D_Canvas>(Main);
    main->Click(Button, [this] {
        // Promotes at once if the check of the costs passes. After a payment for it, HeroPayments
        // calls the same Promote.
        if (CheckPromotionCosts(*m_hero, this)) Promote();
    });
    for (const auto& [icon, resource] : {std::pair{"MoneyImg", 1}, {"HonorImg", 4}, {"StarImg", 13}}) {
        const std::string path = FormatText("InfoCanvs.TermCanvs.%s", {icon});
        // The tag tells _IconClick which resource was tapped, so one handler serves the three
        // icons.
        main->Get(path)->setTag(resource);
        main->Click(path, [this](D_Control* icon) { _IconClick(icon); });
    }
}

void HeroPromotionFrame::_initData() {
    SetTitle(GetTextInfo(10002));
    // Keeps a second tap from sending the request again; _refreshPromotion sets the button's state
    // anew after the answer.
    Listen(HeroRequestSent, [this] { Get<D_Canvas>(Main)->Enable(Button, false); });  // a request is on its way
    _refreshPromotion();
}

void HeroPromotionFrame::Promote() { RequestUpgradeHeroStar(m_hero->id); }

void HeroPromotionFrame::RespUpgradeHeroStar(MSG_RESP_UPGRADEHEROSTAR*) {
    constexpr int Light = 52, Slot = 1;
    constexpr u16 Fanfare = 901;
    // The answer may come after the window was closed. The message itself isn't read: the new
    // values are taken from m_hero.
    if (!IsShow()) return;
    // Comes before the effect, because it stops those on the picture and would end the new one at
    // once.
    _refreshPromotion();
    _playUIEffect(Light, Picture, Slot);
    AudioManager::m_pThis->PlayEffect(Fanfare);
}

void HeroPromotionFrame::Close(bool animated) {
    // The effects are stopped while the window is still open.
    _stopHeroEffect();
    FormBase::Close(animated);
}

void HeroPromotionFrame::_stopHeroEffect() {
    // These are the places on which this window plays effects; one that is added elsewhere must be
    // listed here, too.
    for (const char* shining : {Ground, Picture, Star}) _stopUIEffect(shining);
}

void HeroPromotionFrame::_showHero(const T_HeroInfo& hero) {
    struct Look {
        const char* ground = "";
        // 0 means no effect.
        int light = 0, shine = 0;  // behind the hero and on him
    };
    constexpr int Purple = 2;
    constexpr Look Awakened{"ui/res/hero/hero_bk_org.png", 85}, Looks[] = {{"ui/res/hero/hero_bk_green.png"},
                                                                           {"ui/res/hero/hero_bk_blue.png", 32},
                                                                           {"ui/res/hero/hero_bk_purple.png", 33, 38},
                                                                           {"ui/res/soldier/soldier_img_bk.png"}};
    // The awakened look is tested first, since the table would give a purple hero the plain one.
    // Quality 2 with Awake gets effect 85 behind him, without it 33 behind and 38 on him. A
    // quality of 4 or more lies beyond the table and gets an empty look.
    const Look look = hero.Quality == Purple && hero.Awake ? Awakened
                      : hero.Quality < std::size(Looks)    ? Looks[hero.Quality]
                                                           : Look{};
    // Otherwise effects of the former look would go on beneath the new one. This also ends the
    // glow of the star, which _refreshPromotion starts again if the hero is ready.
    _stopHeroEffect();
    Image(Ground, look.ground);
    Image(Picture, GetHeroPortrait(hero));
    PlayBreathingAnim(GetControl(Picture));
    if (look.light) _playUIEffect(look.light, Ground);
    if (look.shine) _playUIEffect(look.shine, Picture);
}

void HeroPromotionFrame::_refreshPromotion() {
    if (!IsShow() || !m_hero || !m_hero->info) return;
    // A NextID of 0 marks the last star; next is then null.
    const T_HeroInfo &info = *m_hero->info, *next = info.NextID ? StaticDB::GetHeroInfo(u16(info.NextID)) : nullptr;
    auto* main = Get<D_Canvas>(Main);
    _showHero(info);
    main->TextId("InfoCanvs.HeroCanvs.TitleCanvs.NameLabel", info.NameID);

    const int level = m_hero->level;
    // The base holds for level 1 and each further level adds the growth: a base of 100 with a
    // growth of 5 gives 100 + 5 * 10 = 150 at level 11.
    const auto grown = [level](int base, int growth) { return base + growth * (level - 1); };
    const auto row = [&](const char* name, const std::string& now, const std::string& then) {
        const std::string path = std::string("InfoCanvs.AtrCanvs.") + name;
        main->Text(path + ".CurNum", now);
        // Without a next star the right column is emptied, so no values of an earlier hero remain.
        main->Text(path + ".NewNum", next ? then : "");
    };
    const auto number = [](i64 value) { return std::to_string(value); };
    main->Image("InfoCanvs.AtrCanvs.StarCanvs.CurAwakeImg", GetHeroAwakeResources(info.Awake));
    main->Visible("InfoCanvs.AtrCanvs.StarCanvs.NewAwakeImg", next);
    // Stands in with the present values if there is no next star, so the rows can be worked out
    // without checks for null; row then leaves their right side blank.
    const T_HeroInfo& then = next ? *next : info;
    main->Image("InfoCanvs.AtrCanvs.StarCanvs.NewAwakeImg", GetHeroAwakeResources(then.Awake));
    row("StarCanvs", number(info.Star), number(then.Star));
    // The level stays and only its limit rises: a hero at level 40 may read 40/40 and 40/60.
    row("GradeCanvs", FormatText("%d/%d", {level, info.MaxLvl}), FormatText("%d/%d", {level, then.MaxLvl}));
    row("AttackCanvs", number(m_hero->GetAttack()), number(grown(then.Attack, then.Attack_Grow)));
    row("LifeCanvs", number(m_hero->GetMaxHP()), number(grown(then.HP, then.HP_Grow)));
    row("AtkSpeedCanvs", number(info.Attack_Speed), number(then.Attack_Speed));
    row("MoveSpeedCanvs", number(info.Move_Speed), number(then.Move_Speed));
    _fillCosts();
    // The costs don't count here. A hero at his highest level who lacks money still has a working
    // button, and the tap checks the costs.
    const bool isReady = next && level >= info.MaxLvl;
    main->Enable(Button, isReady);
    if (isReady) _playUIEffect(Star, {17, 18});
}

void HeroPromotionFrame::_fillCosts() {
    // In the order in which PromotionCosts returns the costs. The loop takes its length from
    // there, so there must be no more costs than names.
    constexpr const char* Kinds[] = {"Money", "Honor", "Star"};
    const auto costs = PromotionCosts(*m_hero->info);
    auto* main = Get<D_Canvas>(Main);
    for (size_t i = 0; i < costs.size(); ++i) {
        const std::string path = FormatText("InfoCanvs.TermCanvs.%s", {Kinds[i]});
        main->Text(path + "Label", "%d", costs[i].amount);
        ShowLacking(*main, path + "Label", !CanPay(costs[i]), {.enough = {255, 255, 0}});
    }
}
