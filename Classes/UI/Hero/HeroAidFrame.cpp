/*
 * Lets the player pick helpers for a great hero and shows what they give him. The state is m_camp:
 * 0 shows the sum of all helpers' gifts, any other value the candidates from that camp. Posts,
 * candidates and sums are drawn from m_hero, so _select and _refresh both end in _showPost. A tap
 * on a candidate sends the complete new set of helpers and changes nothing here; the screen
 * follows with the next refresh.
 */
#include "Classes/UI/Hero/HeroAidFrame.h"

#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/CellsWith.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

constexpr int Posts = 3;  // also the number of camps with a helper

void HeroAidFrame::Show(Hero* hero, bool animated) { HeroUpgradeFrame::Show(hero, Upgrade_Level, animated); }

void HeroAidFrame::_initUI() {
    // Camp 0 leads back from the candidates to the summary.
    Click("#ButtonReturn", [this] { _select(0); });
    for (D_Canvas* post : CellsWith(*Get<D_Canvas>("#CanvasAids"), "HeroNewCanvas"))  // its tag is its camp
        post->OnClick([this](D_Control* post) { OnClickTabCanvasAids(post); });
    Click("CanvasPop", [this] { _openPop(false); });
    m_heroes.OnClick(this, &HeroAidFrame::_clickHero);
    m_heroes.Bind(this, "#ListBoxHeroes", &HeroAidFrame::_fillHero);
    // The present helper is highlighted, and a tap on him must still arrive, because that is how
    // he is dismissed.
    m_heroes.SetIgnoreHighlightedClick(false);
    // Label 1 shows the share without awakening, label 2 that of the first awakening, label 3 that
    // of the second and beyond, matching _percent.
    for (int i = 0; i < Posts; ++i) {
        const std::string share = FormatText("#LabelHint%d", {i + 1});  // its tag is the id of its text
        TextId(share, Get(share)->getTag(), StaticDB::GetStationedAttribute(i));
    }
}

void HeroAidFrame::_beginData() {
    // Clears what the last opening left behind before the base class begins.
    m_camp = 0;
    _openPop(false);
    HeroUpgradeFrame::_beginData();
    StepManager::m_pThis->CheckGuideByFormShow(Guide_HeroAid);
}

void HeroAidFrame::_getSortedHeroes(std::vector<Hero*>& heroes) {
    GetMainPlayer()->GetSortedHeroes(heroes);
    // Only red heroes with a protector level can have helpers, so the others are left out of the
    // heroes offered by this screen.
    std::erase_if(heroes, [](const Hero* hero) { return hero->info->Quality != Quality_Red || !hero->protectorLevel; });
}

void HeroAidFrame::_refresh(bool keepOffset) {
    if (!IsShow() || !m_hero) return;
    HeroUpgradeFrame::_refresh(keepOffset);
    Get<D_HeroNewCanvas>("CanvasMain.CanvasHero.HeroNewCanvas")->ShowTalent(true);
    // A refresh that doesn't keep the offset starts over at the summary; one that keeps it, as
    // after a change of helpers, leaves the chosen post open.
    if (!keepOffset) m_camp = 0;
    _showPost(keepOffset);
}

// The candidates for the chosen post, or what all helpers give.
void HeroAidFrame::_showPost(bool keepOffset) {
    _refreshPosts();
    Visible({{"#CanvasRightProperties", !m_camp}, {"#CanvasRightListBox", m_camp}});
    m_camp ? _refreshListBoxHeroes(keepOffset) : _refreshProperties();
}

// ---- the posts

Hero* HeroAidFrame::_helperFrom(int camp) const {
    // A helper's post follows from his race alone, so each camp can fill one post. The first match
    // counts.
    const auto helper = std::ranges::find_if(m_hero->stationed, [&](Hero* hero) { return hero->info->Race == camp; });
    return helper == m_hero->stationed.end() ? nullptr : *helper;
}

void HeroAidFrame::_refreshPosts() {
    for (D_Canvas* post : CellsWith(*Get<D_Canvas>("#CanvasAids"), "HeroNewCanvas")) {
        const int camp = post->getTag();
        Hero* helper = _helperFrom(camp);
        // A free post hides name and head but can still be selected, so this comes before the loop
        // moves on.
        post->Visible({{"LabelName", helper}, {"HeroNewCanvas", helper}, {"ImageSelected", camp == m_camp}});
        if (!helper) continue;
        post->TextId("LabelName", helper->info->NameID);
        auto* head = post->Get<D_HeroNewCanvas>("HeroNewCanvas");
        head->SetHero(helper);
        head->ShowTalent(true);
    }
}

void HeroAidFrame::_select(int camp) {
    if (!IsShow() || !m_hero) return;
    m_camp = camp;
    _showPost(false);
}

void HeroAidFrame::OnClickTabCanvasAids(D_Control* post) { _select(post->getTag()); }

void HeroAidFrame::GuideRetrun() {
    PlayClickSound();
    _select(0);
}

// ---- who can become a helper

void HeroAidFrame::_refreshListBoxHeroes(bool keepOffset) {
    std::vector<Hero*> heroes;
    HeroFilterSiteType(heroes, Site_Stationed, GetMainPlayer()->GetHeroList());
    // Leaves out the great hero himself, heroes from other camps and those that Player_PT holds.
    // Heroes who help someone else stay in the list and are greyed by _fillHero.
    std::erase_if(heroes, [this](Hero* hero) {
        return hero == m_hero || hero->info->Race != m_camp || my<Player_PT>()->IsPTHero(hero->id);
    });
    const auto helper = std::ranges::find_if(heroes, [this](Hero* hero) { return _helpsHim(hero); });
    // The place is found after the list has been thinned out, since it must match the cells; -1
    // means that the post is free.
    const int place = helper == heroes.end() ? -1 : int(helper - heroes.begin());
    m_heroes.BindItemDatas(heroes, keepOffset);
    m_heroes.HighlightItemCell(place);
}

bool HeroAidFrame::_helpsHim(const Hero* hero) const {
    return hero->siteType == Site_Stationed && hero->siteId == m_hero->id;
}

void HeroAidFrame::_fillHero(D_Canvas& cell, Hero* hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero);
    head->ShowTalent(true);
    head->SetGray(hero->siteType == Site_Stationed && !_helpsHim(hero));
    cell.Click("ImageHint", [this, hero](D_Control* icon) { _showPopProperties(hero, icon); });
}

bool HeroAidFrame::_clickHero(Hero* hero) {
    constexpr int HelpsAnother = 125718;
    constexpr u16 Light = 457;
    PlayClickSound();
    const bool helpsHim = _helpsHim(hero);
    // A greyed hero can't be taken from the one he helps; the player gets a message instead.
    if (hero->siteType == Site_Stationed && !helpsHim) return ShowMsg(HelpsAnother), false;
    const D_Control* list = GetControl("#ListBoxHeroes");  // each request tells all helpers: one at a time
    if (Awaited::IsBy(list)) return false;
    // Lives until the method returns, so the request below is sent within its scope.
    const Awaited asks(list);
    std::vector<int> helpers;  // in the order of their posts
    for (const D_Canvas* post : CellsWith(*Get<D_Canvas>("#CanvasAids"), "HeroNewCanvas")) {
        // Other posts keep their helper; the chosen one gets the tapped hero, or becomes free if
        // he already helps here. With A and B at posts 1 and 2 and post 2 chosen, a tap on C sends
        // A and C, a tap on B sends A alone.
        const Hero* other = post->getTag() != m_camp ? _helperFrom(post->getTag()) : helpsHim ? nullptr : hero;
        if (other) helpers.push_back(other->id);
    }
    if (!helpsHim) {
        // Stopping first lets the light start anew when helpers are chosen in quick succession. A
        // dismissal plays none.
        _stopUIEffect("CanvasMain.CanvasHero");
        _playUIEffect(Light, "CanvasMain.CanvasHero");
    }
    RequestStationedHero(m_hero->id, helpers);
    return false;
}

// ---- what the helpers give

int HeroAidFrame::_percent() const {
    // The table is read at places 0 to 2, so an awakening of 5 gives the same share as one of 2.
    return StaticDB::GetStationedAttribute(std::min<int>(m_hero->info->Awake, Posts - 1));
}

// Attributes in the order in which players look for them, with their places in HeroBonus.
constexpr std::pair<Hero_Attr, int> Shown[] = {{Attr_Attack, 1},  {Attr_HP, 0},       {Attr_Accuracy, 5},
                                               {Attr_Dodge, 4},   {Attr_Critical, 6}, {Attr_HitDamage, 3},
                                               {Attr_Tenacity, 2}};

// Writes a row for every attribute in Shown, also where the bonus is 0, so the list keeps its
// length.
static void fill(D_HeroPropertyListBox& list, const HeroBonus& bonus) {
    std::vector<T_HeroProperty> rows;
    for (const auto& [attribute, place] : Shown)
        rows.push_back({.attr = attribute, .value = T_HeroProperty::None, .next = i32(bonus[place]), .prefix = "+"});
    list.SetDatas(rows, {.hideCurrent = true, .showArrow = false, .stripeParity = 1});
}

void HeroAidFrame::_refreshProperties() {
    constexpr engine::Color Valid{152, 88, 32}, Other{142, 121, 102};
    HeroBonus all{};
    m_hero->GetRedHeroAttrAll(all.data());
    fill(*Get<D_HeroPropertyListBox>("#HeroPropertyListBox"), all);
    const int awake = m_hero->info->Awake;
    // Lights the shares that the awakening has reached; the first label needs none and keeps its
    // colour.
    Get<D_Label>("#LabelHint2")->SetColor(awake ? Valid : Other);
    Get<D_Label>("#LabelHint3")->SetColor(awake > 1 ? Valid : Other);
}

void HeroAidFrame::_openPop(bool open) {
    Visible("CanvasPop", open);
    // The rest of the screen is disabled while the panel is open, so that a tap goes to CanvasPop
    // and closes it.
    if (D_Control* rest = GetControl("CanvasMain2")) rest->SetEnabled(!open);
}

// Shows what a candidate would give, below or above the icon that asks.
void HeroAidFrame::_showPopProperties(Hero* hero, D_Control* icon) {
    constexpr Hero_Attr Added[] = {Attr_HPAdd,    Attr_AttackAdd,   Attr_TenacityAdd, Attr_HitDamageAdd,
                                   Attr_DodgeAdd, Attr_AccuracyAdd, Attr_CriticalAdd};
    _openPop(true);
    auto* panel = Get<D_Canvas>("CanvasPop.CanvasInfos");
    const std::pair<Hero_Attr, int>* next = Shown;
    for (D_Canvas* row : CellsWith(*panel, "PropertyIcon")) {
        // The panel may have more rows than there are attributes; the surplus ones are left as
        // they are.
        if (next == std::end(Shown)) break;
        const auto& [attribute, place] = *next++;
        // Added is ordered by place in HeroBonus, not by row, so it is read with place. The sum is
        // 64 bits wide because it is multiplied by the share before the division.
        const i64 whole = i64(hero->GetAttr(attribute, true)) + hero->GetAttr(Added[place], true);
        row->Get<D_PropertyCanvas>("PropertyIcon")->SetPropertyTip(attribute);
        // With 1000 attack, 200 added and a share of 30, this is 30 * 1200 / 100 = 360; fractions
        // are dropped.
        row->Text("Label", "+%d", _percent() * whole / 100);
    }
    // The icon lies in a scrolling list, so its position is converted to the space of the panel's
    // parent.
    const engine::Point at = panel->getParent()->toNode(icon->toWorld({}));
    // Below is preferred if a margin remains. If GetFixedSize changes nothing, an icon at 400 with
    // a panel 300 high leaves 100 and the panel goes to 100; an icon at 320 leaves 20, so it goes
    // above, to 378.
    const bool isBelow = at.y - float(panel->_height()) > GetFixedSize(30);
    panel->Visible({{"ImageUp", isBelow}, {"ImageDown", !isBelow}});
    // The panel extends to the left of the icon and is held at 0, so it doesn't leave the parent's
    // left edge.
    panel->setPosition({std::max(at.x - float(panel->_width()) + GetFixedSize(isBelow ? 45 : 50), 0.f),
                        isBelow ? at.y - float(panel->_height()) : at.y + GetFixedSize(58)});
}
