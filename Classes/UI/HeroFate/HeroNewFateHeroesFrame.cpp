/*
 * Draws one fate map with its heroes in nine cells and steps through the open maps. _refresh
 * redraws everything from m_map when the frame opens, after a step and when it is on top again.
 * _fillHero leaves a hero's mark in the tag of his cell, where _openHero finds it on a click.
 * Leaving through the button or the back key may reopen the screen of the hero given to Show,
 * which a plain Close doesn't do.
 */
#include "Classes/UI/HeroFate/HeroNewFateHeroesFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/HeroFate/HeroFateForceFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateStoryFrame.h"
#include "uitoolkit/D_Canvas.h"

// The cells are named CanvasHero1 to CanvasHero9. Setting up the clicks and filling the cells both
// use this count, so they cover the same ones.
constexpr int Places = 9;

void HeroNewFateHeroesFrame::Show(u8 map, Hero* comeBackTo) {
    m_map = map;
    m_hero = comeBackTo;
    BaseFrame2::Show();
}

void HeroNewFateHeroesFrame::_initUI() {
    Click("#ButtonClose", &HeroNewFateHeroesFrame::_leave);
    Click("#ButtonStory", [this] { HeroNewFateStoryFrame::m_pThis->Show(m_map); });
    Click("#ButtonPre", [this] { _step(-1); });
    Click("#ButtonNext", [this] { _step(1); });
    // The tag is read at the time of the click, because _refresh gives the image a new mark for
    // each map.
    Click("#CanvasInfo.ImageFate",
          [this](D_Control* image) { HeroFateForceFrame::m_pThis->Show(m_map, image->getTag()); });
    Get<D_Canvas>("#CanvasHeroes")->ForEach("CanvasHero%d", 1, Places, [this](D_Canvas& cell, int) {
        cell.OnClick([this](D_Control* cell) { _openHero(cell); });
    });
}

void HeroNewFateHeroesFrame::_initData() {
    constexpr u16 Glow = 479;
    _refresh();
    Get("#CanvasInfo")->ResetEffectTags({Glow});
}

bool HeroNewFateHeroesFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    // What happened in a frame above may have changed the fates or rewards, so the map is filled
    // again.
    if (_isTop()) _refresh();
    return rises;
}

void HeroNewFateHeroesFrame::Close(bool animated) {
    // The effects are stopped before the base closes the frame. Without a root there are no
    // controls to look up.
    if (GetRoot()) {
        for (D_Control* cell : Get<D_Canvas>("#CanvasHeroes")->GetControls()) _stopUIEffect(cell);
        _stopUIEffect("#CanvasInfo");
    }
    BaseFrame2::Close(animated);
}

bool HeroNewFateHeroesFrame::KeyBackClick() {
    if (!StepManager::m_pThis->IsGuide()) _leave();  // the guide points at this screen, so it has to stay
    return true;
}

void HeroNewFateHeroesFrame::_leave() {
    Close(false);
    // The hero is taken out of m_hero, so he can't be used for a second return.
    Hero* hero = std::exchange(m_hero, nullptr);
    // The player may have lost this hero while the map was open. The pointer is therefore only
    // compared with those in his list and not followed.
    const bool isHis =
        std::ranges::any_of(GetMainPlayer()->GetHeroList(), [&](const auto& entry) { return entry.second == hero; });
    // An index below 0 means the hero screen isn't among the open frames, so it has to be shown
    // anew.
    if (hero && isHis && FrameManager::m_pThis->GetFrameIndex(HeroMainFrame::m_pThis) < 0)
        HeroMainFrame::m_pThis->Show(hero, Refresh_Skill, MainTab_Fate);
}

// ---- the map

void HeroNewFateHeroesFrame::_refresh() {
    const T_HeroFateMapInfo* map = IsShow() ? StaticDB::GetHeroFateMapInfo(m_map) : nullptr;
    if (!map) return;
    const Player_HeroFate* own = Player_HeroFate::m_pThis;
    Image("ImageMap", "ui/res/HeroNew/map%d.jpg", map->ID);
    Text("#CanvasInfo.LabelNum", "%d", own->GetMapTotleHeroFate(m_map));
    TextId("#CanvasInfo.LabelName", map->NameId);
    _refreshRedTip("#ButtonStory", own->HasFateMapReward(m_map));

    std::vector<const T_HeroFateInfo*> fates;
    if (const auto* all = StaticDB::GetHeroFateByMap(m_map))
        for (const auto& [mark, fate] : *all) fates.push_back(&fate);
    int shown = 0;  // the hero whose points the button shows
    Get<D_Canvas>("#CanvasHeroes")->ForEach("CanvasHero%d", 1, Places, [&](D_Canvas& cell, int n) {
        // _fillHero has to stand on the left of the &&: it must run for each cell, even after the
        // first known hero was found. Cells count from 1, so with 7 fates cell 7 takes fates[6],
        // and cells 8 and 9 are emptied.
        if (_fillHero(cell, n <= int(fates.size()) ? fates[n - 1] : nullptr) && !shown) shown = cell.getTag();
    });
    // If no fate is known, the button falls back to the table's first hero. The tag stays 0 only
    // for a map without heroes.
    Get("#CanvasInfo.ImageFate")->setTag(shown || fates.empty() ? shown : fates[0]->HeroMark);
}

void HeroNewFateHeroesFrame::_step(int by) {
    const std::vector<u8> open = StaticDB::GetOpenHeroFateMaps();
    const int count = int(open.size()), place = int(std::ranges::find(open, m_map) - open.begin());
    if (!count) return;
    // Adding count keeps a step back from going negative: from place 0 of 4, (0 - 1 + 4) % 4 = 3.
    m_map = open[(place + by + count) % count];
    _refresh();
}

// ---- the map's heroes

bool HeroNewFateHeroesFrame::_fillHero(D_Canvas& cell, const T_HeroFateInfo* fate) {
    const SingleHeroFateInfo* own = fate ? Player_HeroFate::m_pThis->GetSingleHeroFateInfo(fate->HeroMark) : nullptr;
    const T_HeroInfo* hero = own    ? StaticDB::GetHeroInfo(own->hero)
                             : fate ? StaticDB::GetHeroInfoByMark(fate->HeroMark)
                                    : nullptr;
    // Cells are reused from map to map, and only a known fate starts an effect again, so the old
    // one has to go first.
    _stopUIEffect(&cell);
    cell.Visible("CanvasCell", hero);
    // An empty place gets 0 instead of keeping the mark of the map before; _openHero tells it by
    // that.
    cell.setTag(fate ? fate->HeroMark : 0);
    if (!hero) {
        cell.Image("ImageCard", "ui/res/common/hero_empty.png");
        cell.SetGray(true);
        return false;
    }
    cell.Image("ImageCard", "ui/res/common/hero_bk_%d.png", hero->Quality);
    auto* card = cell.Get<D_Canvas>("CanvasCell");
    card->Image("ImageHero", GetHeroCardIcon(*hero));
    card->Visible("ImageFrame", hero->Awake);
    // Awakened heroes get a second frame over the card: quality 4 uses hero_bk_4.png below and
    // hero_bk_4a.png on top.
    if (hero->Awake) card->Image("ImageFrame", "ui/res/common/hero_bk_%da.png", hero->Quality);
    card->TextId("LabelName", hero->NameID);
    const bool hasCamp = HasHeroProtector(hero->Race);
    card->Visible({{"ImageCampBg", hasCamp}, {"ImageCamp", hasCamp}});
    if (hasCamp) card->Image("ImageCamp", "ui/res/HeroNew/icon_0%d.png", hero->Race);
    card->Text("LabelStar", "%d", own ? own->level : 0);
    cell.SetGray(!own);  // greys all pictures of the cell
    if (own) _playUIEffect(Tool_GetDestinyEffectId(hero->Quality), &cell);
    return own;
}

void HeroNewFateHeroesFrame::_openHero(D_Control* cell) {
    constexpr int Nobody = 165018, UnknownFate = 123020;
    const u16 mark = u16(cell->getTag());
    if (!mark) return ShowMsg(Nobody);
    if (!Player_HeroFate::m_pThis->GetSingleHeroFateInfo(mark)) return ShowMsg(UnknownFate);
    FrameManager::m_pThis->PopFrame(HeroMainFrame::m_pThis, false, true);
    HeroMainFrame::m_pThis->ShowFromFateHeroes(mark);
}
