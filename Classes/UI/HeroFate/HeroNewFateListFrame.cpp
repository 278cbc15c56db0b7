/*
 * Lists the fate maps with their progress and a sign on the story button while a reward waits. The
 * list holds only map numbers, and _fillMap looks up the rest for each row. A HeroAnswered event
 * refreshes the page but keeps the scroll position, whereas opening it starts afresh.
 */
#include "Classes/UI/HeroFate/HeroNewFateListFrame.h"

#include <ranges>

#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroFate/HeroNewFateHeroesFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateStoryFrame.h"

static const HostPage s_page(Entrance_Fate, HeroNewFateListFrame::m_pThis);

void HeroNewFateListFrame::_initUI() {
    m_maps.Bind(this, "CanvasMain.ListBox", &HeroNewFateListFrame::_fillMap);
    // A map stays highlighted after its click. If such clicks were ignored, the player couldn't
    // open the same map again after closing it.
    m_maps.SetIgnoreHighlightedClick(false);
    m_maps.OnClick(this, [](HeroNewFateListFrame*, u8 map) {
        PlayClickSound();
        // Null, because there is no hero's screen to go back to.
        HeroNewFateHeroesFrame::m_pThis->Show(map, nullptr);
    });
}

void HeroNewFateListFrame::_initData() {
    Listen(HeroAnswered, [this] { Refresh(true); });
    Refresh(false);
}

void HeroNewFateListFrame::Refresh(bool keepOffset) {
    if (!IsShow()) return;
    const auto maps = std::views::keys(StaticDB::GetHeroFateMaps());
    m_maps.BindItemDatas(std::vector<u8>(maps.begin(), maps.end()), keepOffset);
    Text("#LabelAmount", "%d/%d", Player_HeroFate::m_pThis->GetFates().size(), StaticDB::GetHeroFateMax());
}

void HeroNewFateListFrame::_fillMap(D_Canvas& cell, u8 map) {
    constexpr int Progress = 2455;
    const auto* heroes = StaticDB::GetHeroFateByMap(map);
    cell.Image("Image", "ui/res/HeroNew/fate_list_%d.png", map);
    cell.TextId("LabelTitle", StaticDB::GetHeroFateMapInfo(map)->NameId);
    // A map without a hero table counts as having 0 heroes.
    cell.TextId("LabelProgress", Progress, Player_HeroFate::m_pThis->GetMapHeroNum(map), heroes ? heroes->size() : 0);
    cell.Click("ButtonStory", [map] { HeroNewFateStoryFrame::m_pThis->Show(map); });
    _refreshRedTip(cell.GetControl("ButtonStory"), Player_HeroFate::m_pThis->HasFateMapReward(map));
}
