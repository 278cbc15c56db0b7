/*
 * Shows the player's heroes as cards, followed by cells for free places and one for buying more.
 * _prepareDatas turns the filtered and sorted heroes into ids, and _fillCell and _clickCell look
 * each id up again, so the list holds no pointers to heroes. Two ids are set aside for cells
 * without a hero. Changes to heroes or groups lead to Refresh, which also lets the guides check
 * their steps; GetGuideCavnas finds a cell for them to point at.
 */
#include "Classes/UI/Hero/HeroNewListFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Hero/HeroPlaces.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "uitoolkit/D_ListBox.h"

static const HostPage s_page(Entrance_Heroes, HeroNewListFrame::m_pThis);

// These share the list's u32 with the hero ids, at the very top of the range: 4294967294 and
// 4294967295. No hero may have such an id.
constexpr u32 FreePlace = u32(-2), PlaceToBuy = u32(-1);
constexpr u16 PromotionGlow = 478;

void HeroNewListFrame::_initUI() {
    Click("CanvasMain.CanvasAmount.ImageAdd", [] { AddHeroPlaces(); });
    constexpr const char* Teams = "CanvasMain.ButtonTeams";  // a short way
    if (GetControl(Teams)) Click(Teams, [] { HeroTeamFrame::m_pThis->Show(0, nullptr); });
}

void HeroNewListFrame::_initData() {
    // HeroGroupsChanged comes from HeroNewPreferenceFrame when it closes with changed groups.
    Listen({HeroListChanged, HeroGroupsChanged, HeroChanged}, [this] { Refresh(true); });
}

void HeroNewListFrame::_initListBox() {
    m_list.OnClick(this, &HeroNewListFrame::_clickCell);
    m_list.Bind(this, "CanvasMain.ListBoxHeroes", &HeroNewListFrame::_fillCell);
    m_list.SetIgnoreHighlightedClick(false);
}

// Whatever the caller asks for, the base class is told to close without animation.
void HeroNewListFrame::Close(bool) { HeroNewFilterListBaseFrame::Close(false); }

void HeroNewListFrame::Refresh(bool keepOffset) {
    HeroNewFilterListBaseFrame::Refresh(keepOffset);
    if (!IsShow()) return;
    for (E_Guide guide : {Guide_HeroDevour, Guide_HeroPromotion, Guide_HeroAwake})
        StepManager::m_pThis->CheckGuideByFormShow(guide);
}

// ---- the heroes

std::vector<Hero*> HeroNewListFrame::_candidates() {
    // A negative group means that no group is chosen, so all heroes are taken; a group that can't
    // be found gives an empty list. For a group, heroes is a copy, so the removal and the sorting
    // below leave the player's own group as it is.
    std::vector<Hero*> heroes;
    if (_preferenceGroup() < 0)
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) heroes.push_back(hero);
    else if (const PreferData* group = GetMainPlayer()->GetPreferDataByIndex(_preferenceGroup()))
        heroes = group->heroes;
    std::erase_if(heroes, [&](Hero* hero) {
        return !hero->info || !_matches(hero, {FilterGroup_Post, FilterGroup_Quality, FilterGroup_Attached,
                                               FilterGroup_Camp, FilterGroup_Lock});
    });
    // Stable, so heroes that SortHeroCollect ranks as equal stay in the order in which they were
    // collected.
    std::ranges::stable_sort(heroes, SortHeroCollect);
    return heroes;
}

void HeroNewListFrame::_prepareDatas(std::vector<u32>& ids) {
    for (const Hero* hero : _candidates()) ids.push_back(hero->id);
    const u32 free = my<Player_Hero>()->GetEmptyHeroGridNum();
    // Counted before the cells for places are added, so the first number is the heroes shown: 12
    // that match out of 40, with 10 places free, read 12/50.
    Text("#LabelAmount", "%d/%d", ids.size(), GetMainPlayer()->GetHeroList().size() + free);
    Enable("CanvasMain.CanvasAmount.ImageAdd", HeroPlacesLeft() > 0);
    // Places belong only to the unfiltered list. There, 10 free places add ten equal FreePlace
    // cells, and a single PlaceToBuy cell ends the list while more can be bought.
    if (m_filter) return;
    ids.insert(ids.end(), free, FreePlace);
    if (HeroPlacesLeft() > 0) ids.push_back(PlaceToBuy);
}

// ---- a cell

void HeroNewListFrame::_fillCell(D_Canvas& cell, u32 item) {
    const bool isPlace = item == FreePlace || item == PlaceToBuy;
    cell.Visible("CanvasParts", !isPlace);
    if (isPlace) return cell.Image("ImageCard", "ui/res/common/hero_%s.png", item == FreePlace ? "empty" : "lock");
    Hero* hero = GetMainPlayer()->GetHeroById(int(item));
    if (!hero) return;
    cell.Image("ImageCard", "ui/res/common/hero_bk_%d.png", hero->info->Quality);
    auto& parts = *cell.Get<D_Canvas>("CanvasParts");
    parts.Image("ImageHero", GetHeroCardIcon(*hero->info));
    parts.Text("LabelStar", "%d", hero->GetAwakeStarLevel());
    parts.Image("ImageStar", hero->GetAwakeStarIcon());
    parts.Visible("ImageLock", hero->locked);
    _fillLevel(parts, *hero);
    _fillBadges(*parts.Get<D_Canvas>("CanvasInfos"), *hero);
    const bool canAwake = hero->IsCanPromotion() && StaticDB::GetHeroAwarkInfo(hero->info->Id);
    D_Control* star = parts.Get("ImageStar");
    // A cell can be filled again for another hero, so an old glow is stopped before a new one is
    // considered. It plays if canAwake holds, or if the hero stands at MaxLvl and has a NextID,
    // say at level 20 of 20; at 19 of 20 only canAwake can bring it.
    star->StopUIEffect();
    if (canAwake || (hero->level == hero->info->MaxLvl && hero->info->NextID)) star->PlayUIEffect(PromotionGlow);
}

void HeroNewListFrame::_fillLevel(D_Canvas& parts, Hero& hero) {
    const auto [first, second] = hero.divinityValues;
    // This takes both a divinity and at least one value other than zero. The code after the early
    // return relies on it, because it reads through hero.divinity.
    const bool isDivine = (first || second) && hero.divinity;
    parts.Visible({{"LabelLv", !isDivine}, {"Dt", isDivine}, {"ImageFrame", isDivine || hero.info->Awake}});
    if (!isDivine) {
        parts.TextId("LabelLv", Phrase::Lv, hero.level);
        return parts.Image("ImageFrame", "ui/res/common/hero_bk_%da.png", hero.info->Quality);
    }
    // The larger value picks the frame: 3 and 5 give hero_bk_d2.png, 5 and 3 give hero_bk_d1.png,
    // and so does a tie.
    parts.Image("ImageFrame", "ui/res/common/hero_bk_d%d.png", first < second ? 2 : 1);
    parts.Image("Dt.Img", "ui/res/Divinity/star0%d.png", hero.divinity->tier->DivinityLevel);
    parts.Text("Dt.Lv", "%d", hero.divinity->Level);
}

void HeroNewListFrame::_fillBadges(D_Canvas& badges, Hero& hero) {
    const T_HeroInfo& info = *hero.info;
    const bool hasCamp = HasHeroProtector(info.Race);
    badges.Visible("CanvasCamp", hasCamp);
    if (hasCamp) badges.Image("CanvasCamp.Image", "ui/res/HeroNew/icon_0%d.png", info.Race);
    // The row depends on the filter: the talent shows only while no filter is set, the runes and
    // the pet only while their own filter is on.
    const T_SkillInfo* talent = m_filter || info.UnFight ? nullptr : StaticDB::GetSkillInfo(hero.GetTalentSkillId());
    badges.Visible("CanvasSkill", talent);
    if (talent) badges.Image("CanvasSkill.Image", "icon/skillnew/%s.png", talent->Icon.data());
    constexpr std::pair<const char*, const char*> Runes[] = {{"CanvasPosy", "icon/Posy/%d.png"},
                                                             {"CanvasRunes", "icon/Runes/%d.png"}};
    // The index pairs badge and rune: GetPosys()[0] belongs to CanvasPosy, GetPosys()[1] to
    // CanvasRunes.
    for (size_t i = 0; i < std::size(Runes); ++i) {
        const auto* rune = _isFilterEnabled(Filter_Rune) ? StaticDB::GetRunesLvlInfoById(hero.GetPosys()[i]) : nullptr;
        badges.Visible(Runes[i].first, rune);
        if (rune) badges.Image(std::string(Runes[i].first) + ".Image", FormatText(Runes[i].second, {rune->Icon}));
    }
    const Hero* pet = _isFilterEnabled(Filter_Pet) ? hero.pet : nullptr;
    badges.Visible("CanvasPet", pet);
    if (pet) badges.Image("CanvasPet.ImageBg", Player_Pet::GetPetFrameFile(pet->info->Id));
    if (pet) badges.Image("CanvasPet.Image", GetHeroHeadIcon(*pet->info));
    // Comes last, when it is settled which badges are visible.
    PlaceRow(&badges, 0);
}

bool HeroNewListFrame::_clickCell(u32 item) {
    if (item == PlaceToBuy) AddHeroPlaces();
    // Cells for places end here, so the id looked up below is that of a hero.
    if (item == PlaceToBuy || item == FreePlace) return false;
    PlayClickSound();
    HeroMainFrame::m_pThis->Show(GetMainPlayer()->GetHeroById(int(item)), Refresh_Skill, MainTab_Basics);
    return true;
}

// ---- for guides

static bool isWanted(Hero& hero, E_HeroGuideCanvasType type) {
    constexpr u16 Teacher = 201;
    constexpr int FirstStarLevels = 20;
    switch (type) {
        case HeroGuide_First:
            return true;
        case HeroGuide_Devour:
            return hero.info->Id == Teacher;
        case HeroGuide_Promotion:
            // Both levels must be 20: a hero at 20 of 40 is not wanted, nor is one at 40 of 40.
            return hero.level == FirstStarLevels && hero.info->MaxLvl == hero.level;
        case HeroGuide_Awake:
            return hero.IsCanAwake();
        case HeroGuide_TopLevel:
            return hero.IsCanPeakLevel();
    }
    return false;
}

// Gives exactly one entry: the first wanted hero in the order of the list, with his cell. If none
// fits, the cell is null and the key is the id of the last hero passed, or 0 if there was none;
// without a list box the key is -1. Callers must therefore test the cell, not whether the map is
// empty.
std::map<int, D_Canvas*> HeroNewListFrame::GetGuideCavnas(E_HeroGuideCanvasType type) {
    D_ListBox* list = m_list.GetListBox();
    if (!list) return {{-1, nullptr}};
    const int perRow = list->CellsPerRow();
    int last = 0;
    for (int i = 0; i < m_list.Count(); ++i) {
        Hero* hero = GetMainPlayer()->GetHeroById(int(m_list.GetItemCellData(i)));
        if (!hero) continue;
        last = hero->id;
        if (!isWanted(*hero, type)) continue;
        // The view is moved by rows, so the index is divided: with 4 cells in a row, index 9 is in
        // row 2. The list scrolls before the cell is fetched, so the cell comes from the part now
        // in view.
        list->AdjustViewAtIndex(i / perRow);
        return {{last, m_list.GetCellByIndex(i)}};
    }
    list->AdjustViewAtIndex(0);
    return {{last, nullptr}};
}
