/*
 * Fills the fate page of the hero selected in HeroMainFrame: the heroes of his map, his level,
 * what the next level adds and the points it needs. Refresh sets m_map and fills both the list and
 * the fate, while a click on a row changes the main frame's hero and refills only the fate. The
 * current mark is asked from the main frame each time instead of being stored here. Upgrades are
 * requested directly or prepared in HeroNewFateUpgradeFrame, which shares m_choice with
 * FataLvUpgrade.
 */
#include "Classes/UI/HeroFate/HeroMainFateSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/HeroFateHandler.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroFate/HeroFateForceFrame.h"
#include "Classes/UI/HeroFate/HeroFateOverviewFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateHeroesFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateUpgradeFrame.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_ListBox.h"

static u16 shownMark() { return u16(HeroMainFrame::m_pThis->GetHeroMarkId()); }
static const SingleHeroFateInfo* fateOf(u16 mark) { return Player_HeroFate::m_pThis->GetSingleHeroFateInfo(mark); }

// Besides the open feature, the shown hero needs an entry in the fate table. The message appears
// only if the caller wants the player told.
static bool isOpen(bool tell) {
    constexpr int NoFate = 2518;
    const bool has = Player_Power::m_pThis->IsFeatureOpen(Feature_Fates) && StaticDB::GetHeroFateInfo(shownMark());
    if (!has && tell) ShowMsg(NoFate);
    return has;
}

// suits judges the hero it is given, whereas hasNews and isOpen judge the one the main frame
// shows.
static const HostPage s_page(MainTab_Fate, HeroMainFateSubFrame::m_pThis,
                             {.hasNews = [] { return Player_HeroFate::m_pThis->IsHeroFateCanUpgrade(shownMark()); },
                              .isOpen = isOpen,
                              .suits = [](const Hero& hero) { return StaticDB::GetHeroFateInfo(hero.info->Mark); }});

static const PayTypes s_payments({
    {PayAlert_RaiseFate, {.pay = [](auto&) { HeroMainFateSubFrame::m_pThis->FataLvUpgrade(1); }, .showsCaller = true}},
});

// A change of the direction in which the language is read moves the level. It is taken from its usual place, because
// the highest level stands elsewhere.
void HeroMainFateSubFrame::_beginText() {
    D_Control* level = GetControl("#CanvasCur");
    if (level) level->setPositionX(m_levelX);
    HeroPage::_beginText();
    if (level) m_levelX = level->getPositionX();
}

void HeroMainFateSubFrame::_initUI() {
    // Has to be read before the first _fillFate, which may move the level to the arrow's place.
    m_levelX = Get("#CanvasCur")->getPositionX();
    Click("#BtnInfo", [] { HeroFateOverviewFrame::m_pThis->Show(shownMark()); });
    Click("#BtnUp", &HeroMainFateSubFrame::_upgrade);
    Click("#BtnJump", [this] {
        FrameManager::m_pThis->PopFrame(HeroNewFateHeroesFrame::m_pThis, false, true);
        // The hero goes along so that leaving the map can bring the player back to his page.
        HeroNewFateHeroesFrame::m_pThis->Show(u8(m_map), GetHero());
    });
    Click("#CanvasFate.CanvasFataNeed.ImgFate", [this] { HeroFateForceFrame::m_pThis->Show(u8(m_map), shownMark()); });
}

// A hidden page or a hero without a fate entry ends here, which is why _fillPoints can use the
// entry unchecked. m_map comes before the two fill methods because both depend on it.
void HeroMainFateSubFrame::Refresh(bool) {
    const T_HeroFateInfo* info = IsShow() ? StaticDB::GetHeroFateInfo(shownMark()) : nullptr;
    if (!info) return;
    m_map = info->Map;
    _fillHeroes();
    _showFate();
}

void HeroMainFateSubFrame::_showFate() {
    const SingleHeroFateInfo* fate = fateOf(shownMark());
    // #CanvasNone is optional; where the layout lacks it, the visibility of the body isn't touched
    // either.
    if (GetControl("#CanvasNone")) Visible({{"#CanvasBody", fate}, {"#CanvasNone", !fate}});
    if (fate) _fillFate(*fate);
}

// ---- the heroes of the fate map

// Heroes whose fate is known come first, the highest at the top.
static std::vector<const T_HeroInfo*> heroesOf(int map) {
    std::vector<const T_HeroInfo*> heroes;
    const auto* fates = StaticDB::GetHeroFateByMap(u8(map));
    if (!fates) return heroes;
    for (const auto& [mark, info] : *fates) {
        const SingleHeroFateInfo* own = fateOf(mark);
        // A known fate names its hero by id, an unknown one is looked up by mark. Entries without
        // hero info are left out.
        if (const T_HeroInfo* hero = own ? StaticDB::GetHeroInfo(own->hero) : StaticDB::GetHeroInfoByMark(mark))
            heroes.push_back(hero);
    }
    // The tuple is compared from left to right, each part descending: known fate, level, then Id.
    // A known hero at level 0 therefore still stands above an unknown one, since true is greater
    // than false.
    std::ranges::sort(heroes, std::greater(), [](const T_HeroInfo* hero) {
        const SingleHeroFateInfo* own = fateOf(hero->Mark);
        return std::tuple(own != nullptr, own ? own->level : 0, hero->Id);
    });
    return heroes;
}

void HeroMainFateSubFrame::_fillHeroes() {
    const std::vector<const T_HeroInfo*> heroes = heroesOf(m_map);
    auto* list = Get<D_ListBox>("#ListHero");
    // Cells are reused while the number of heroes stays the same, so _fillHero has to set the
    // hidden state of its parts as well as the visible one.
    if (list->Count() != int(heroes.size())) list->Build(int(heroes.size()));
    for (int i = 0; i < list->Count(); ++i) {
        _fillHero(*list->Data(i)->Get<D_Canvas>("CanvasHero"), *heroes[i]);
        if (heroes[i]->Mark == shownMark()) list->AdjustViewAtIndex(i);
    }
    Text("#LabelOwn", "%d/%d", Player_HeroFate::m_pThis->GetMapHeroNum(u8(m_map)), heroes.size());
    if (const T_HeroFateMapInfo* map = StaticDB::GetHeroFateMapInfo(u8(m_map)))
        TextId("#BtnJump.LabelJump", map->NameId);
    Visible("#BtnJump", HeroMainFrame::m_pThis->HasTabs());
}

void HeroMainFateSubFrame::_fillHero(D_Canvas& row, const T_HeroInfo& hero) {
    const SingleHeroFateInfo* fate = fateOf(hero.Mark);
    // The tag carries the mark to _select, which receives nothing but the control.
    row.setTag(hero.Mark);
    // The row itself is silent because _select plays the click sound.
    row.OnClick([this](D_Control* row) { _select(row); }, Audio_None);
    row.Visible({{"ImgSel", hero.Mark == shownMark()}, {"CanvasStar", fate}});
    auto* cell = row.Get<D_ItemNewCanvas>("ItemNewCanvas");
    cell->SetHero(hero.Id);
    cell->SetGray(!fate);
    cell->SetTouchEnable(false);
    if (fate) row.Text("CanvasStar.LabelStar", "%d", fate->level);
    if (Hero* best = Player_HeroFate::GetBestHero(hero.Mark))
        row.Text("LabelTip", "%d/%d", Player_HeroFate::CalcHeroFate(best),
                 Player_HeroFate::GetHeroAttrTotleMaxFate(best));
    else
        row.TextId("LabelTip", Phrase::NotYoursYet);
}

void HeroMainFateSubFrame::_select(D_Control* row) {
    constexpr int UnknownFate = 123020;
    PlayClickSound();
    const u16 mark = u16(row->getTag());
    const SingleHeroFateInfo* fate = fateOf(mark);
    // Rows of unknown fates stay clickable, but only explain themselves and leave the selection as
    // it was.
    if (!fate) return ShowMsg(UnknownFate);
    // _showFate asks the main frame for the mark, so the hero has to be set before it runs.
    HeroMainFrame::m_pThis->SetHero(Player_HeroFate::GetBestHero(mark));
    NC::Notify(HeroInfoWanted, StaticDB::GetHeroInfo(fate->hero));
    // Only the selection picture moves. The list isn't filled again, which keeps its scroll
    // position.
    for (D_Canvas* line : Get<D_ListBox>("#ListHero")->GetItems())
        line->Visible("CanvasHero.ImgSel", line->Get("CanvasHero") == row);
    _showFate();
}

// ---- the shown hero's fate

void HeroMainFateSubFrame::_fillFate(const SingleHeroFateInfo& fate) {
    constexpr int HitDamage = 3;  // skipped, because no fate raises it
    const int most = Player_HeroFate::GetMaxLv(shownMark());
    const bool isHighest = fate.level >= most;
    std::array<u32, 8> now, next;
    Player_HeroFate::GetHeroFateAttr(now.data(), shownMark(), fate.level);
    // The next level is capped at the highest. If that is 10, level 9 is compared with 10, and
    // level 10 with itself instead of a level that doesn't exist.
    Player_HeroFate::GetHeroFateAttr(next.data(), shownMark(), u8(std::min(fate.level + 1, most)));
    std::vector<T_HeroProperty> rows;
    for (int place = 0; place < int(now.size()); ++place) {
        const Hero_Attr attribute = Hero::ConvertToHeroAttr(u8(place));
        // The place is skipped only when the row is built, so now and next still match by index.
        // Skill levels go without a plus sign.
        if (place != HitDamage)
            rows.push_back({.attr = attribute,
                            .value = i32(now[place]),
                            .next = i32(next[place]),
                            .prefix = attribute == Attr_SkillLevels ? "" : "+"});
    }
    Get<D_HeroPropertyListBox>("#PropertyNode")->SetDatas(rows);
    Visible({{"#CanvasNext", !isHighest}, {"#ImgArr", !isHighest}});
    // At the highest level the arrow and the next level are hidden, and the current level takes
    // the arrow's place. Otherwise it goes back to m_levelX, since an earlier fill for another
    // hero may have moved it.
    Get("#CanvasCur")->setPositionX(isHighest ? Get("#ImgArr")->getPositionX() : m_levelX);
    Text("#CanvasCur.LabelLv", "%d", fate.level);
    Text("#CanvasNext.LabelLv", "%d", fate.level + 1);
    TextId("#BtnUp.Label", fate.level ? Phrase::Upgrade : Phrase::Activate);
    Enable("#BtnUp", !isHighest);
    _fillPoints(fate);
}

void HeroMainFateSubFrame::_fillPoints(const SingleHeroFateInfo& fate) {
    const T_HeroFateLvInfo* level =
        StaticDB::GetHeroFateLvInfoByType(StaticDB::GetHeroFateInfo(shownMark())->Type, fate.level);
    // A level without an entry, or one that asks for no points, hides the whole block.
    const bool needsPoints = level && level->Fate;
    Visible("#CanvasFate", needsPoints);
    if (!needsPoints) return;
    // The points of the whole map count towards the demand, not just those of the shown hero.
    const int points = Player_HeroFate::m_pThis->GetMapTotleHeroFate(u8(m_map));
    Text("#CanvasFate.CanvasFataNeed.LabelNeed", "/%d", level->Fate);
    Visible("#CanvasFate.CanvasFataNeed.ImageAdd", points < level->Fate);
    HeldOf("#CanvasFate.CanvasFataNeed.LabelOwn", points, level->Fate);
}

// The first level is free, so the player has nothing to choose.
void HeroMainFateSubFrame::_upgrade() {
    const SingleHeroFateInfo* fate = fateOf(shownMark());
    if (!fate) return;
    if (fate->level < 2) return RequestHeroFateUpgrade(fate->hero, fate->level, 0, 0, 0);
    // The frame gets the address of m_choice, so what is chosen there is what FataLvUpgrade reads.
    HeroNewFateUpgradeFrame::m_pThis->Show(shownMark(), &m_choice);
}

void HeroMainFateSubFrame::FataLvUpgrade(int paid) {
    const SingleHeroFateInfo* fate = IsShow() ? fateOf(shownMark()) : nullptr;
    if (!fate) return;
    // Level 0 needs no heroes, so m_choice is ignored; it may still hold a choice made for another
    // hero.
    if (!fate->level) return RequestHeroFateUpgrade(fate->hero, 0, 0, 0, u8(paid));
    // Items stand in for heroes in whole groups: 7 items at 3 per hero count as 7 / 3 = 2. The
    // lower bound of 1 prevents a division by zero.
    const int byItems = m_choice.chosenItems / std::max(m_choice.itemsPerHero, 1);
    RequestHeroFateUpgrade(fate->hero, 1, u8(byItems), u8(m_choice.chosenCards), u8(paid));
}

// Requests the upgrade without the choosing frame and without items, cards or payment. The second
// argument is 0 for the first activation and 1 afterwards. The result tells whether there was a
// fate to raise, not whether the request succeeded.
bool HeroMainFateSubFrame::GuideHeroFateUpgrade() {
    PlayClickSound();
    const SingleHeroFateInfo* fate = fateOf(shownMark());
    if (fate) RequestHeroFateUpgrade(fate->hero, fate->level != 0, 0, 0, 0);
    return fate;
}
