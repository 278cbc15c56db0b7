/*
 * Poses the reward windows and the offer to revive a hero. One fixed list of rewards feeds both
 * the gained window and the chest. The revive shot instead borrows the player's first hero, makes
 * it look fallen and puts its state back.
 */
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "desktop/studio/Shots.h"

static const std::vector<TypeResInfoBig> s_rewards = {{1, 0, 500}, {5, 112, 3}, {5, 1, 1},  {10, 0, 20},
                                                      {5, 53, 2},  {12, 31, 1}, {5, 121, 4}};

static const Shot s_gained("GainRewardPopFrame", [] {
    GainRewardPopFrame::m_pThis->Show(s_rewards);
    shots::play(0.5f);
});
static const Shot s_fallen("ReviveHeroFrame", [] {
    Hero& hero = *shots::need(my<Player_Hero>()->GetFirstHero());
    // This tuple holds copies of the three values, not references. The tie below writes them back,
    // so later shots find the hero as it was.
    const auto before = std::tuple(hero.siteType, hero.siteId, hero.reviveTime);
    hero.SetSiteData(Site_Base, 1);
    hero.reviveTime = 600;
    ReviveHeroFrame::CheckRevive(GameFrame::m_pThis, {});
    std::tie(hero.siteType, hero.siteId, hero.reviveTime) = before;
});
static void openChest() {
    GetRewardFrame::m_pThis->ShowRewards(s_rewards);
    // Four seconds let the chest open and lay out its items, which the details shot then clicks.
    shots::play(4);
}
static const Shot s_chest("GetRewardFrame", openChest);
static const Shot s_details("GetRewardFrame.details", [] {  // who the hero is
    openChest();
    const char* hero = "CanvasFrame.AllItemNew.CanvasItem_6.ItemNewCanvas";
    shots::need(GetRewardFrame::m_pThis->GetControl(hero))->TriggerClick();
    shots::play(0.5f);
});
