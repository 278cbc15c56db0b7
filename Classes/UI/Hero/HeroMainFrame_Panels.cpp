// The fixed parts of the hero's screen: his picture, his levels, his lock, and the places where he serves.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_LocalTeam.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroAidFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Hero/HeroNewTotemFrame.h"
#include "Classes/UI/Hero/HeroNewTowerFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

// Draws the parts of the hero screen that stay around its pages, and handles clicks on the lock
// and on the icons of his duties. _refreshHeroInfo calls _takeInfo before it reads m_info, the
// static record that the other methods use too. m_hero is the player's own hero and may be null,
// so the levels, upgrades, lock and duties test it first. Tabs and page buttons find their pages
// through HostPage::Find, and a page that is not registered gets no button. The duty icons come
// from the Duties table, and a clicked icon finds its entry again by its tag.
void HeroMainFrame::_refreshHeroInfo() {
    constexpr const char* Colors[] = {"green", "blue", "purple", "red"};
    _takeInfo();
    if (!m_info) return;
    const T_HeroInfo& info = *m_info;
    const bool isDivinity = m_tab == MainTab_Divinity;
    Image("#HeroBg", isDivinity ? "ui/res/Divinity/bg_Attributes.jpg"
                                : FormatText("ui/res/HeroNew/bg_%s.png", {Hero::GetHeroCampBg(info.Race)}));
    Visible("CanvasMain.HeroOperation", !isDivinity);
    if (D_Control* ground = GetControl("#HeroBasicBg")) ground->setVisible(!isDivinity);
    _refreshHeroImage(GetHeroPicture(info));
    PlayBreathingAnim(GetControl("#HeroIcon"));
    SetHeroCamp(Get<D_Image>("#ImgCamp"), &info);
    TextId("#HeroName", info.NameID);
    Image("#ImgQuality",
          info.Quality <= Quality_Red ? FormatText("ui/res/HeroNew/quality_%s.png", {Colors[info.Quality]}) : "");
    constexpr std::pair<const char*, E_MianTabType> Tabs[] = {
        {"#BtnSkin", MainTab_Skin}, {"#BtnFate", MainTab_Fate}, {"#BtnDivinity", MainTab_Divinity}};
    // An unregistered tab is hidden, while a registered one whose isOpen refuses stays visible but
    // grey. The argument false asks without a message to the player; a page without isOpen is not
    // greyed.
    for (const auto& [button, tab] : Tabs) {
        const HostPage<E_MianTabType>* page = HostPage<E_MianTabType>::Find(tab);
        Visible(button, page);
        Get(button)->SetGray(page && page->isOpen && !page->isOpen(false));
        _refreshRedTip(button, page && page->hasNews && page->hasNews());
    }
    Enable("#BtnInfo", m_hero);
    // The test of m_hero comes before the others because protectorLevel, and the stationed heroes
    // further down, are read through it.
    const bool canHaveAid = m_hero && info.Quality == Quality_Red &&
                            GetMainPlayer()->GetBuildingByBaseId(Base_HeroCamp) && m_hero->protectorLevel;
    Visible("#BtnAssistant", canHaveAid);
    if (!canHaveAid) return;
    auto* aid = Get<D_Canvas>("#BtnAssistant");
    // Each image marks a race that still lacks a helper: with heroes of races 1 and 3 stationed,
    // only Image2 stays visible.
    for (int race = 1; race <= 3; ++race)
        aid->Visible(FormatText("Image%d", {race}),
                     std::ranges::none_of(m_hero->stationed, [=](Hero* hero) { return hero->info->Race == race; }));
}

void HeroMainFrame::_refreshHeroImage(const std::string& path) {
    if (IsShow()) Image("#HeroIcon", path);
}

void HeroMainFrame::_showStory() {
    constexpr int Title = 34687;
    // The open page may tell a story of its own and returns true when it did. Otherwise, as on the
    // skin page with the hero's own look chosen, the legend from the codex is shown.
    if (const HostPage<E_MianTabType>* tab = HostPage<E_MianTabType>::Find(m_tab); tab && tab->tellStory)
        if (tab->tellStory()) return;
    const T_HeroManualInfo* hero = StaticDB::GetHeroManualInfo(StaticDB::GetHeroSoulByHeroMark(m_info->Mark));
    if (hero) AlertSimpleDescFrame::m_pThis->Show(Title, hero->LegendID);
}

// ---- levels

void HeroMainFrame::_refreshHeroLvInfo() {
    if (!m_hero) return;
    const bool isDivine = m_hero->divinity;
    Visible({{"#LvCanvas_1", !isDivine}, {"#LvCanvas_2", isDivine}});
    auto* panel = Get<D_Canvas>(isDivine ? "#LvCanvas_2" : "#LvCanvas_1");
    panel->Text("StarCanvs.LabelStar", "%d", m_hero->GetAwakeStarLevel());
    panel->Image("StarCanvs.ImageStar", m_hero->GetAwakeStarIcon());
    if (isDivine) {
        panel->Image("Dt.Img", "ui/res/Divinity/star0%d.png", m_hero->divinity->tier->DivinityLevel);
        return panel->Text("Dt.Lv", "Lv%d", m_hero->divinity->Level);
    }
    // Experience is counted in total, not per level, so the start of a level is the figure stored
    // for the level below it. Level 1 has none below and starts at 0.
    const auto from = [&](int level) {
        return level < 1 ? 0 : int(StaticDB::GetHeroUpgradeExp(m_info->Id, u8(level)));
    };
    const int level = m_hero->level, next = from(level);
    // If the figures are 1000 for level 4 and 1500 for level 5, a level 5 hero with 1200
    // experience fills 200 of 500. A figure of 0 is taken as no further level, and the bar shows 1
    // of 1, which is full.
    auto* bar = panel->Get<D_ProgressEx>("Progress.LvProgress");
    bar->SetMaximum(next ? next - from(level - 1) : 1);
    bar->SetContentValue(next ? m_hero->exp - from(level - 1) : 1);
    panel->Text("LabelLv", "%d/%d", level, m_info->MaxLvl);
}

void HeroMainFrame::_refreshCanvasUpgrades() {
    constexpr u16 Glow = 477;
    constexpr int Promote = 1805, Peak = 2025, LevelUp = 117727;
    if (!m_hero) return;
    Visible({{"#BtnUpgraded", !m_info->UnFight}, {"#BtnAwake", false}});
    if (m_info->UnFight) return;
    // Effects of the last refresh are stopped first, since the hero or his level may have changed
    // and a glow would otherwise stay on a button that no longer earns it.
    _stopUIEffect("#BtnUpgraded");
    _stopUIEffect("#BtnAwake");
    if (m_hero->IsCanPromotion() && StaticDB::GetHeroAwarkInfo(m_info->Id)) {
        Visible("#BtnAwake");
        _playUIEffect(Glow, "#BtnAwake");
    }
    // Promotion needs the hero at MaxLvl and a NextID. In the label it goes before the peak level,
    // and that before the plain level up. The button is hidden only at full level with neither of
    // the two open.
    const bool isFull = m_hero->level == m_info->MaxLvl, canPromote = isFull && m_info->NextID;
    const bool hasPeak = m_hero->IsCanPeakLevel();
    Image("#BtnUpgraded.Image", canPromote ? "ui/res/btn/btn_nor.png" : "ui/res/btn/btn_blue.png");
    TextId("#BtnUpgraded.Label", canPromote ? Promote : hasPeak ? Peak : LevelUp);
    Visible("#BtnUpgraded", canPromote || hasPeak || !isFull);
    if (canPromote) _playUIEffect(Glow, "#BtnUpgraded");
    const std::vector<D_Control*> buttons{Get("#BtnUpgraded"), Get("#BtnAwake")};
    Tool_forceDoLayoutCenter(buttons.front()->GetCanvas(), 12, {.fromFarEnd = IsArial(), .controls = &buttons});
}

// ---- the buttons of the pages

void HeroMainFrame::_refreshButtons() {
    for (int i = Refresh_Property; i <= Refresh_Rune; ++i) {
        auto* button = Get<D_Canvas>(FormatText("#BtnBasics%d", {i}));
        const HostPage<E_MianRefreshType>* page = HostPage<E_MianRefreshType>::Find(E_MianRefreshType(i));
        const bool needsPurple = i == Refresh_Artifact || i == Refresh_SoulArms;
        // An UnFight hero keeps only the skill button. For the others, artifact and soul arms need
        // purple quality or better, and the rest fit at once.
        const bool fits = m_info->UnFight ? i == Refresh_Skill : !needsPurple || m_info->Quality >= Quality_Purple;
        // Unlike the tabs, a button whose page is not open is hidden, not greyed. _placeButtons
        // reads this visibility, so it has to run after the loop.
        const bool isShown = page && fits && (!page->isOpen || page->isOpen(false));
        button->setVisible(isShown);
        if (!isShown) continue;
        if (page->draw) page->draw(*button);
        _refreshRedTip(button, page->hasNews && page->hasNews());
    }
    _placeButtons();
}

// Where the layout gives the buttons places of their own, they keep them while all are there.
void HeroMainFrame::_placeButtons() {
    auto* list = Get<D_Canvas>("#BtnList");
    // Equal entries in m_places mean that the layout gave no separate places, so the buttons are
    // spread as a plain row. front() needs at least one entry.
    if (std::ranges::count(m_places, m_places.front()) == std::ssize(m_places)) return PlaceRow(list, Gaps_Around);
    const float width = list->getContentSize().width;
    std::vector<std::pair<D_Control*, float>> shown;  // beside the places that the layout gives them
    // m_places is indexed by the enum value, not by the order among the shown buttons, so hiding
    // one button does not shift the places read for the others.
    for (int i = Refresh_Skill; i <= Refresh_Rune; ++i)
        if (D_Control* button = Get(FormatText("#BtnBasics%d", {i})); button->isVisible())
            shown.emplace_back(button, m_places[i]);
    for (int i = 0; i < int(shown.size()); ++i) {
        auto& [button, x] = shown[i];
        const float own = button->getContentSize().width;
        // A lone button is centred: in a list 600 wide, a button of 100 goes to 250. With four or
        // more shown, x stays as the layout gave it.
        if (shown.size() == 1)
            x = (width - own) / 2;
        else if (shown.size() < 4)
            x = float(i + 1) * (width / float(shown.size()) - own) - own;
        // When IsArial() holds, the row is mirrored: with a width of 600 and a button of 100, x 50
        // becomes 450.
        button->setPositionX(IsArial() ? width - own - x : x);
    }
}

void HeroMainFrame::_refreshSelBtn() {
    if (m_button) static_cast<D_Canvas*>(m_button)->Visible("ImgSel");
    if (!m_equipSlot) return;
    const bool isWorn = m_hero && m_hero->GetEquipmentData(m_equipSlot->getTag());
    static_cast<D_Canvas*>(m_equipSlot)->Visible({{"EquipCanvas.ImgSel", true}, {"ImgDel", isWorn}});
}

// std::exchange forgets the chosen button and slot as their marks are removed, so a second call
// does nothing and _refreshSelBtn cannot bring an old mark back.
void HeroMainFrame::_clearBtnSelectImg() {
    if (D_Control* button = std::exchange(m_button, nullptr)) static_cast<D_Canvas*>(button)->Visible("ImgSel", false);
    if (D_Control* slot = std::exchange(m_equipSlot, nullptr))
        static_cast<D_Canvas*>(slot)->Visible({{"EquipCanvas.ImgSel", false}, {"ImgDel", false}});
}

// ---- the lock

void HeroMainFrame::_initHeroLock() {
    Visible("#BtnLock", m_hero);
    Image("#BtnLock.ImgLock", m_hero && m_hero->locked ? "ui/res/collection_2.png" : "ui/res/collection_1.png");
}

void HeroMainFrame::_onClickBtnLock() {
    constexpr int Unlocked = 2520, Locked = 2521;
    if (!m_hero) return;
    // The lock is kept in three places that have to agree: the flag on the hero, the set saved per
    // user, and the server. The set is changed before SaveLocalFile so that the file gets the new
    // state.
    m_hero->locked = !m_hero->locked;
    std::set<i32>& all = g_mapUserCacheData[GetUserId()].lockedHeroes;
    if (m_hero->locked)
        all.insert(m_hero->id);
    else
        all.erase(m_hero->id);
    _initHeroLock();
    ShowMsg(m_hero->locked ? Locked : Unlocked);
    SaveLocalFile();
    my<Player_LocalTeam>()->SaveLockHeroToServer();
}

// ---- where the hero serves

namespace {

// One way for a hero to serve: isIn decides whether the icon is listed, and open runs when it is
// clicked. Plain function pointers are enough because the entries capture nothing.
struct Duty {
    const char* icon;
    bool (*isIn)(Hero* hero);
    void (*open)(Hero* hero);
};

template <class Screen>
void openPost(int building) {
    if (Building* post = GetMainPlayer()->GetBuilding(building)) Screen::m_pThis->Show(post, true);
}

void openRealmTeam(Hero*) {
    Player_InfinityRealm* realm = Player_InfinityRealm::m_pThis;
    // The icon is listed only while the realm runs, but the realm may close before the click, so
    // its state is tested again here.
    if (realm->CheckPower() && !Refuse(!realm->IsRunning(), Phrase::NotOpenNow))
        HeroTeamFrame::m_pThis->ShowTeam(TabIRFormation);
}

// The order here is the order of the icons, and the index becomes the icon's tag. siteType holds
// one value, so at most one of the tower, site, red and totem entries applies, while the others
// can be listed beside it.
const Duty Duties[] = {
    {"TowerIcon", [](Hero* hero) { return hero->siteType == Site_Tower; },
     [](Hero* hero) { openPost<HeroNewTowerFrame>(hero->GetHeroTowerID()); }},
    {"SiteIcon", [](Hero* hero) { return hero->siteType == Site_Base; },
     [](Hero* hero) {
         FrameManager::m_pThis->PopFrame(HeroNewSiteFrame::m_pThis, false, true);
         openPost<HeroNewSiteFrame>(hero->GetHeroSiteID());
     }},
    {"RedIcon", [](Hero* hero) { return hero->siteType == Site_Stationed && hero->info->Quality != Quality_Red; },
     [](Hero* hero) {
         // For a stationed hero, siteId is the id of the hero he helps, not of a building.
         if (Hero* helped = GetMainPlayer()->GetHeroById(hero->siteId)) HeroAidFrame::m_pThis->Show(helped, true);
     }},
    {"TotemIcon", [](Hero* hero) { return hero->siteType == Site_Totem; },
     [](Hero* hero) { openPost<HeroNewTotemFrame>(hero->GetHeroTotemID()); }},
    {"SandTableIcon",
     [](Hero* hero) {
         return hero->siteType != Site_Stationed && CHeroTeamMgr::m_pThis->IsHeroInTeam(Team_SandTableHome, hero);
     },
     [](Hero* hero) { CHeroTeamMgr::m_pThis->GotoTeamSettingWithHero(Team_SandTableHome, u16(hero->id), nullptr); }},
    {"TeamDefendIcon",
     [](Hero* hero) {
         return hero->siteType != Site_Stationed && CHeroTeamMgr::m_pThis->IsHeroInTeam(Team_Dungeon, hero);
     },
     [](Hero*) { CHeroTeamMgr::m_pThis->GotoTeamSetting(Team_Dungeon, nullptr); }},
    {"TerritoryIcon", [](Hero* hero) { return my<Player_PT>()->IsPTHero(hero->id); }, [](Hero*) { ShowMsg(194724); }},
    {"InfinityRealIcon",
     [](Hero* hero) {
         Player_InfinityRealm* realm = Player_InfinityRealm::m_pThis;
         return realm->IsRunning() && realm->IsInTeam(hero->id);
     },
     openRealmTeam},
};

}  // namespace

void HeroMainFrame::_refreshHorPosInfo() {
    auto* list = Get<D_ListBox>("#PositionCanvas.List");
    if (!m_info) return;
    Visible({{"#BtnBackstory", !m_info->UnFight}, {"#PositionCanvas", m_hero && !m_info->UnFight}});
    if (!m_hero || !list) return;
    list->RemoveAll();
    for (int place = 0; place < int(std::size(Duties)); ++place) {
        if (!Duties[place].isIn(m_hero)) continue;
        D_Canvas* cell = list->Append();
        cell->Image("Icon", "ui/res/hero/%s.png", Duties[place].icon);
        cell->Get("Icon")->setTag(place);
        // The handler captures no hero: m_hero is read at the click, and the tag tells which duty
        // was meant.
        cell->Click("Icon", [this](D_Control* icon) { _positionClickEvt(icon); });
    }
}

void HeroMainFrame::_positionClickEvt(D_Control* icon) { Duties[icon->getTag()].open(m_hero); }
