/*
 * Raises an artifact's level or its stars, in one frame with two views chosen by m_view. _refresh
 * starts a new choice of heroes, fills the view with current and next values and then has
 * _refreshItemCanvas show the costs and enable or disable the button. Changed resources or items
 * and the hero chooser lead to _refreshItemCanvas alone, so the heroes picked so far stay picked.
 * _upgrade sends the request that belongs to the view and leaves the numbers as they are until
 * _refresh runs again.
 */
#include "Classes/UI/HeroArtifact/HeroArtifactUpgradeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Artifact.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ArtifactHandler.h"
#include "Classes/UI/HeroArtifact/HeroArtifactTipFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

constexpr int NeedsLevel = 2419;
// _upgrade uses m_view as the index, so the order must match E_ArtifactUPType.
constexpr const char* Icons[] = {"#UpgradeCanvas.ImgIcon", "#AscendStarCanvas.ImgIcon"};  // of both views

void HeroArtifactUpgradeFrame::Show(int hero, E_ArtifactUPType view) {
    m_hero = GetMainPlayer()->GetHeroById(hero);
    // Without a hero and an artifact the frame isn't opened, as the views are filled from both.
    if (!m_hero || !m_hero->artifact) return;
    m_view = view;
    FormBase::Show(true);
}

void HeroArtifactUpgradeFrame::Close(bool animated) {
    // The icons and the star canvas can be looked up only while the frame has its controls.
    if (GetRoot()) {
        for (const char* icon : Icons) _stopUIEffect(icon);
        _endTwinkle();
    }
    FormBase::Close(animated);
}

const ArtifactData* HeroArtifactUpgradeFrame::_artifact() const { return m_hero->artifact; }
E_ArtifactType HeroArtifactUpgradeFrame::_type() const { return ArtifactTypeOf(m_hero->info->Quality); }

void HeroArtifactUpgradeFrame::_initUI() {
    Click("#BtnUp", &HeroArtifactUpgradeFrame::_upgrade);
    for (int i = 1; i <= 3; ++i) Get<D_ItemNewCanvas>(FormatText("#CostCanvs%d", {i}))->SetClickEnabled(true);
    HideLeftovers({"#AscendStarCanvas.MaxCanvas.LabelMax"});
    Click("#ImgInfo", [this] {
        HeroArtifactTipFrame::m_pThis->Show(m_hero, m_view == ArtifactUp_Star ? ArtifactTip_Stars : ArtifactTip_Levels);
    });
}

void HeroArtifactUpgradeFrame::_initData() {
    constexpr int LevelUp = 34349, StarUp = 2406;
    SetTitle(GetTextInfo(m_view == ArtifactUp_Star ? StarUp : LevelUp));
    TextId("#BtnUp.LabelUpgrade", m_view == ArtifactUp_Star ? StarUp : LevelUp);
    for (const char* icon : Icons)
        Image(icon, _type() == Artifact_Purple ? "ui/res/hero/artifactpurple.png" : "ui/res/hero/artifact.png");
    Listen(ResourceChanged, &HeroArtifactUpgradeFrame::_refreshItemCanvas);
    Listen(ItemChanged, &HeroArtifactUpgradeFrame::_refreshItemCanvas);
    _refresh();
}

void HeroArtifactUpgradeFrame::RefreshHeroUpgrade() {
    if (IsShow()) _refresh();
}
void HeroArtifactUpgradeFrame::RefreshHeroUpStar() { RefreshHeroUpgrade(); }

void HeroArtifactUpgradeFrame::_refresh() {
    const ArtifactData* artifact = _artifact();
    if (!artifact) return;
    // Each full refresh drops the heroes picked before. The soul numbers belong to the artifact's
    // own hero and are left unset if the table names none.
    m_choice = {.card = 1};
    if (const T_ArtifactHeroCost* owner = StaticDB::GetArtifactHeroCostByArtifactID(artifact->id)) {
        u16 held = 0, needed = 0;
        my<Player_HeroChips>()->GetHeroManualChip(u16(owner->HeroId), held, needed);
        m_choice.soul = owner->HeroId;
        m_choice.soulsPerHero = needed;
        m_choice.ownedSouls = held;
    }
    // The button and the tip get their defaults here. The fill methods below change them, so this
    // has to come first.
    Visible({{"#UpgradeCanvas", m_view == ArtifactUp_Level},
             {"#AscendStarCanvas", m_view == ArtifactUp_Star},
             {"#BtnUp", true},
             {"#TipLabel", false}});
    m_view == ArtifactUp_Star ? _fillStar(*artifact) : _fillLevel(*artifact);
    _refreshItemCanvas();
}

// ---- the pages for levels and stars

void HeroArtifactUpgradeFrame::_fillLevel(const ArtifactData& artifact) {
    const T_Artifact *now = StaticDB::GetArtifactByLevel(_type(), artifact.level),
                     *next = StaticDB::GetArtifactByLevel(_type(), artifact.level + 1);
    if (!now) return;
    auto* view = Get<D_Canvas>("#UpgradeCanvas");
    view->Text("LanelLv", "Lv%d", artifact.level);
    view->Text("LabelAttNum", "%d", now->Attack);
    view->Text("LabelHpNum", "%d", now->Hp);
    view->Visible({{"LabelAttAddNum", next}, {"LabelHpAddNum", next}});
    // At the highest level there is no next row: the gains and the button disappear, and the
    // current values stay.
    Visible("#BtnUp", next);
    if (!next) return;
    view->Text("LabelAttAddNum", "+%d", next->Attack - now->Attack);
    view->Text("LabelHpAddNum", "+%d", next->Hp - now->Hp);
}

static int percentOf(const T_ArtifactStar* star) { return star ? star->StarNum.percent : 0; }

void HeroArtifactUpgradeFrame::_fillStar(const ArtifactData& artifact) {
    const T_ArtifactStar *now = StaticDB::GetHerArtifactStarInfo(artifact.star, _type()),
                         *next = StaticDB::GetHerArtifactStarInfo(artifact.star + 1, _type());
    // The next star must exist and the artifact must have the level it asks for. If that is 20,
    // level 19 shows the tip and level 20 the button.
    const bool isInReach = next && artifact.level >= next->Lv;
    auto* view = Get<D_Canvas>("#AscendStarCanvas");
    view->Text("MaxCanvas.LabelCur", "%d%%", percentOf(now));
    view->Visible({{"MaxCanvas.LabelCur", true}, {"MaxCanvas.LabelAdd", next}});
    // A missing row counts as 0 percent, so the first star shows its whole bonus: from 0 to 10 is
    // +10%, from 10 to 25 is +15%.
    view->Text("MaxCanvas.LabelAdd", "+%d%%", percentOf(next) - percentOf(now));
    Visible({{"#BtnUp", isInReach}, {"#TipLabel", next && !isInReach}});
    if (next) TextId("#TipLabel", NeedsLevel, next->Lv);
    _fillStars(artifact.star, isInReach);
}

// Stars stand in a row of five; the sixth begins the row again, in another colour. The next star is visible, too, and
// twinkles once the player can get it.
void HeroArtifactUpgradeFrame::_fillStars(int star, bool isNextInReach) {
    using namespace engine;
    const bool hasNext = StaticDB::GetHerArtifactStarInfo(star + 1, _type());
    // The number of full stars in the row and, if there is a next star, also its place. Star 7
    // with a next one gives 2: places 0 and 1 are lit, place 2 is next. Star 5 gives 0 with a next
    // star, which begins the row again, and 5 without one, a full row.
    const int row = 5, lit = hasNext ? star % row : (star + row - 1) % row + 1;
    // The next star counts, too: at star 5 with a next one, 5 + 1 > 5 already gives the row look
    // 3.
    const int look = star + hasNext > row ? 3 : _type() == Artifact_Red ? 2 : 1;
    auto* stars = Get<D_Canvas>("#AscendStarCanvas.StarCanvas");
    // The light is found by its name, so the old one has to go before another is appended under
    // that name.
    _endTwinkle();
    for (int n = 0; n < row; ++n) {
        const bool isNext = hasNext && n == lit;
        const std::string place = FormatText("ImgStar_%d", {n});
        stars->Image(place, "ui/res/hero/ArtifactStar_%d.png", look);
        auto* picture = stars->Get<D_Image>(place);
        picture->setVisible(n < lit || isNext);
        picture->setOpacity(isNext && !isNextInReach ? 70 : 255);
        if (!isNext || !isNextInReach) continue;
        // A copy lies over the star and fades in and out once a second, while the star below keeps
        // its full opacity.
        auto* light = static_cast<D_Image*>(picture->Clone());
        stars->Append(light, "Twinkle");
        light->setPosition(picture->getPosition());
        light->SetBlendType(1);
        light->setOpacity(0);
        light->runAction(
            act::forever(static_cast<IntervalAction*>(act::sequence({act::fadeTo(0.5f, 255), act::fadeTo(0.5f, 0)}))));
    }
}

void HeroArtifactUpgradeFrame::_endTwinkle() {
    auto* stars = Get<D_Canvas>("#AscendStarCanvas.StarCanvas");
    if (stars->GetControl("Twinkle")) stars->RemoveControl("Twinkle");
}

// ---- the price of a step

static T_ItemCustomData costOf(const TypeResInfoBig& cost) {
    T_ItemCustomData data = D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData(cost);
    data.count = cost.amount;
    data.ownedCount = i32(GetResNumByRewardType(cost));
    return data;
}

bool HeroArtifactUpgradeFrame::_hasNext() const {
    const ArtifactData& artifact = *_artifact();
    return m_view == ArtifactUp_Star ? bool(StaticDB::GetHerArtifactStarInfo(artifact.star + 1, _type()))
                                     : bool(StaticDB::GetArtifactByLevel(_type(), artifact.level + 1));
}

// Besides its first cost a star takes an item, or shows whose artifact it is: it takes no heroes.
static std::vector<T_ItemCustomData> costsOfStar(const T_ArtifactStar& star, const Hero& owner) {
    std::vector<T_ItemCustomData> costs;
    for (const TypeResInfoBig& cost : star.ItemCost1) {
        // The first cost is paid whatever its kind, and so are items. Any other cost becomes a
        // cell of the owner with as many owned as needed, for example 2 of 2, so it can't disable
        // the button.
        const bool isPaid = costs.empty() || cost.kind == GoodsKind::Item;
        costs.push_back(costOf(cost));
        if (isPaid) continue;
        costs.back() = {.id = owner.info->Id, .count = cost.amount, .ownedCount = cost.amount, .kind = ItemCell_Hero};
    }
    return costs;
}

std::vector<T_ItemCustomData> HeroArtifactUpgradeFrame::_costs() const {
    std::vector<T_ItemCustomData> costs;
    if (!_hasNext()) return costs;
    const ArtifactData& artifact = *_artifact();
    if (m_view == ArtifactUp_Star)
        return costsOfStar(*StaticDB::GetHerArtifactStarInfo(artifact.star + 1, _type()), *m_hero);
    // The price of a level stands in the row of the current level: going from 4 to 5 reads row 4.
    // A star's price stands in the row of the star to be reached.
    const T_Artifact* level = StaticDB::GetArtifactByLevel(_type(), artifact.level);
    const T_ArtifactHeroCost* owner = StaticDB::GetArtifactHeroCostByArtifactID(artifact.id);
    if (!level) return costs;
    for (const TypeResInfoBig& cost : level->OrdinaryCost) costs.push_back(costOf(cost));
    if (!owner) return costs;
    // Heroes go before the item, which is asked for only if HeroCost is 0. The owned count is what
    // the player has picked, so with 1 of 2 heroes picked the cost isn't covered yet.
    if (level->HeroCost)
        costs.push_back(
            {.id = u32(owner->HeroId), .count = level->HeroCost, .ownedCount = _chosen(), .kind = ItemCell_Hero});
    else if (level->ItemCost)
        costs.push_back({.id = u32(owner->Item),
                         .count = level->ItemCost,
                         .ownedCount = CItemMgr::m_pThis->GetItemNumByID(u16(owner->Item))});
    return costs;
}

int HeroArtifactUpgradeFrame::_chosen() const { return m_choice.chosenCards + m_choice.chosenSouls; }

void HeroArtifactUpgradeFrame::_refreshItemCanvas() {
    constexpr int HighestLevel = 2073, HighestStar = 2409;
    if (!IsShow() || !_artifact()) return;
    const std::vector<T_ItemCustomData> costs = _costs();
    Visible({{"#CanvsItems", _hasNext()}, {"#CanvasMaxTip", !_hasNext()}});
    TextId("#CanvasMaxTip.LabelTip", m_view == ArtifactUp_Star ? HighestStar : HighestLevel);
    const auto isCovered = [](const T_ItemCustomData& cost) { return cost.ownedCount >= cost.count; };
    // An empty list counts as covered. With no next step that doesn't matter, as the fill methods
    // hide the button.
    const bool canPay = std::ranges::all_of(costs, isCovered);
    for (size_t i = 0; i < 3; ++i) {
        auto* cell = Get<D_ItemNewCanvas>(FormatText("#CostCanvs%d", {i + 1}));
        cell->setVisible(i < costs.size());
        if (i >= costs.size()) continue;
        cell->SetMatchItem(costs[i]);
        // The cells are used again for each refresh and by both views, so a click set for an
        // earlier cost has to be taken off.
        cell->SetCallback(nullptr, false);
        if (costs[i].kind != ItemCell_Hero || m_view == ArtifactUp_Star) continue;
        m_choice.needed = costs[i].count;
        cell->SetCallback([this](D_Control*) { return _choose(), true; }, true);
    }
    CentreRow(Get<D_Canvas>("#ItemLIst"), 40);
    Get("#BtnUp")->SetTouchEnable(canPay);
    Grey("#BtnUp.Image", !canPay);
    if (!canPay) Player_TriggerGift::m_pThis->AskAgainst(Lack_Artifact, m_hero->id);
}

void HeroArtifactUpgradeFrame::_choose() {
    PlayClickSound();
    // The chooser gets the address of m_choice, and _chosen reads the same member when the
    // callback counts the costs again.
    HeroChooseFrame::m_pThis->Show(&m_choice, m_hero, true);
    HeroChooseFrame::m_pThis->SetCallback([this] { _refreshItemCanvas(); });
}

void HeroArtifactUpgradeFrame::_upgrade() {
    constexpr int Glow = 447;
    if (!_artifact()) return;
    const char* icon = Icons[m_view];
    _stopUIEffect(icon);
    _playUIEffect(Glow, icon);
    if (m_view == ArtifactUp_Star) return RequestArtifactStarUp(_artifact()->id);
    // Picked cards and souls go along for a level; a star takes no heroes, so its request needs
    // just the id.
    RequestArtifactUpGrade(_artifact()->id, m_choice.chosenCards, m_choice.chosenSouls);
}
