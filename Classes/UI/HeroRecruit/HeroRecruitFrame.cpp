#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/HeroRecruit/HeroNewInfiniteHelpFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "Classes/UI/HeroRecruit/InfinitePools.h"
#include "engine/Files.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Exchanges[] = {34660, 34760}, Exchange = 924611;  // Name Fragments, and cards

static E_HeroFrameRecruitNewTab poolOf(E_HeroFrameRecruitTab tab) {
    constexpr E_HeroFrameRecruitNewTab Pools[] = {Recruit_None,   Recruit_Infinite, Recruit_None,  Recruit_Limited,
                                                  Recruit_Credit, Recruit_Clips,    Recruit_Honour};
    return Pools[tab];
}

// Content without large cards shows the draws as buttons, as the other hall does.
std::string HeroRecruitFrame::_layoutFile() {
    constexpr const char* Cards = "HeroRecruitCards.xml";
    const bool hasCards = engine::Files::instance()->exists(FrameManager::m_pThis->GetLayoutFolder() + Cards);
    return hasCards ? Cards : "HeroRecruitNewFrame.xml";
}

bool HeroRecruitFrame::Show(E_HeroFrameRecruitTab tab, bool direct) {
    HeroRecruitNewFrame::Show(poolOf(tab));
    if (!IsShow() || !direct) return IsShow();
    tab == RecruitTab_Infinite ? HeroRecruitExhibitFrame::m_pThis->ShowInfinite()
                               : HeroRecruitExhibitFrame::m_pThis->ShowAtOnce({});
    return true;
}

std::vector<E_HeroFrameRecruitNewTab> HeroRecruitFrame::_pools() const {
    if (StepManager::m_pThis->IsGuide()) return {Recruit_Credit, Recruit_Clips, Recruit_Honour};
    return {Recruit_Infinite, Recruit_Limited, Recruit_Credit, Recruit_Clips, Recruit_Honour};
}

// A pool of heroes shows a picture, a pool of items its items.
static void showPool(D_Canvas& card, int place) {
    if (!card.GetControl("Picture")) return;
    const HeroInfinitePool pool = my<Player_HeroInfinite>()->GetHeroInfiniteInfo().pools[size_t(place)];
    const std::vector<TypeResInfoBig> items = ItemsOf(pool);
    card.Visible({{"Picture", items.empty()}, {"InfoImg", items.empty()}, {"Rewards", !items.empty()}});
    card.Image("Picture", "ui/res/heroRecurit/%s.png", pool.kind == InfinitePool_Free ? "a" : "b");
    card.Rewards("Rewards", items, {.gap = 4, .centred = true});
    card.Click("InfoImg", [place] { HeroNewInfiniteHelpFrame::m_pThis->Show(place, true); });
}

void HeroRecruitFrame::_updateTabSub() {
    HeroRecruitNewFrame::_updateTabSub();
    if (!IsShow()) return;
    if (s_tab == Recruit_Infinite)
        Get<D_Canvas>("#CenterNodes.InfiniteCanvs.BtnList")->ForEach("BtnCanvas%d", 1, 2, [](D_Canvas& card, int n) {
            showPool(card, n - 1);
        });
    static const std::map<E_HeroFrameRecruitNewTab, std::array<const char*, 2>> Pictures{
        {Recruit_Limited, {"limit_one", "limit_ten"}},
        {Recruit_Credit, {"once", "mul"}},
        {Recruit_Clips, {"clip", "card"}},
        {Recruit_Honour, {"honor", "honor"}}};
    const auto pictures = Pictures.find(s_tab);
    if (pictures == Pictures.end()) return;
    Get<D_Canvas>("#CenterNodes.RecruitCanvas.BtnList")->ForEach("BtnCanvas%d", 1, 2, [&](D_Canvas& card, int n) {
        if (card.GetControl("Picture"))
            card.Image("Picture", "ui/res/hero/hero_%s_%d.png", pictures->second[size_t(n - 1)],
                       g_ScreenMarks.heroMethod ? 1 : 0);
        if (s_tab != Recruit_Clips) return;
        HeroDraws::Caption(card, GetTextInfo(Exchanges[n - 1]));
        card.TextId("LabelFree", Exchange);
        card.Visible({{"CanvasRes", false}, {"LabelFree", true}});
    });
}

void HeroRecruitFrame::_recruitEvt(int heroes) {
    if (s_tab != Recruit_Clips) return HeroRecruitNewFrame::_recruitEvt(heroes);
    ManualFrane::m_pThis->ShowClipExchange(Exchanges[heroes > 1], -1);
}

// ---- called by the guide

void HeroRecruitFrame::GuideRecruitHero() {
    constexpr u16 FirstHero = 201, HeroesArrive = 8;
    const auto& heroes = GetMainPlayer()->GetHeroList();
    if (std::ranges::none_of(heroes, [](const auto& hero) { return hero.second->info->Id == FirstHero; })) return;
    Recruits recruits;
    recruits.add(FirstHero);
    HeroRecruitExhibitFrame::m_pThis->ShowAtOnce(recruits);
    AudioManager::m_pThis->PlayEffect(HeroesArrive);
}

void HeroRecruitFrame::GuideClose() {
    if (auto* exhibit = HeroRecruitExhibitFrame::m_pThis.Shown()) return exhibit->Close(false);
    if (IsShow()) Close(false);
}
