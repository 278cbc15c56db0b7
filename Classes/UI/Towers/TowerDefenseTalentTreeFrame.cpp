/*
 * Shows the eight talent places of one tower hero and lets the player raise the chosen one. Show
 * sets the hero before the window opens; _refreshMain then draws the hero and the tree and selects
 * a place, at the opening, after a turn to another hero and whenever the heroes change. What is
 * learned is read afresh from the player's data through _own, and _learned and _next turn it into
 * table entries for both the tree and the details. The upgrade button only sends a request, so the
 * new level appears with a later refresh.
 */
#include "Classes/UI/Towers/TowerDefenseTalentTreeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Towers/TowerDefenseTipFrame.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_TimerImage.h"

constexpr int Places = 8;

void TowerDefenseTalentTreeFrame::Show(int hero, std::vector<const T_TDHero*> listed) {
    // A hero whom the player lacks, or a window that is already open, changes nothing. Together
    // with the test of m_hero below, this lets the other methods use m_hero without a null check.
    if (!my<Player_TowerDefence>()->GetTDHeroInfo(hero) || IsShow()) return;
    m_listed = std::move(listed);
    m_hero = StaticDB::GetTDHeroDatas(hero);
    m_place = 0;
    if (m_hero) Show();
}

void TowerDefenseTalentTreeFrame::_initUI() {
    constexpr int Title = 182003, Help = 182019;
    Click("#TopCanvas.BtnClose", [this] { Close(false); });
    Click("#BtnPre", [this] { _turn(-1); });
    Click("#BtnNext", [this] { _turn(1); });
    Click("#CanvasRight.BtnTip", [] { TowerDefenseTipFrame::m_pThis->Show(Title, Help); });
    Click("#CanvasRight.BtnUp", [this] {
        // The next level is looked up at the time of the tap, because the place, the hero or the
        // learned level may have changed since the button was bound.
        if (const T_TDHeroTalent* next = _next(m_place)) RequestTDHeroActiveTalent(m_hero->HeroID, next->TalentID);
    });
    ForEach("#CanvasItemsList.CanvasItem%d", 0, 2, [](D_Canvas& cost, int) {
        cost.TouchOutside("ItemNewCanvas");  // the list may be too small for all costs
    });
    ForEach("#CanvasLeft.CanvasIcon%d", 0, Places - 1,
            [this](D_Canvas& icon, int place) { icon.OnClick([=, this](D_Control*) { _select(place); }); });
}

void TowerDefenseTalentTreeFrame::_initData() {
    Listen(TowerHeroesChanged, &TowerDefenseTalentTreeFrame::_refreshMain);
    _refreshMain();
}

void TowerDefenseTalentTreeFrame::_refreshMain() {
    // While the player's hero data is absent, the window keeps its last picture instead of showing
    // a hero without talents.
    if (!IsTowerHeroOwn(*m_hero)) return;
    ShowTowerHero(*this, *m_hero, {.hero = "#CanvasHero.HeroNode", .camp = "#CanvasHero.ImageCamp"});
    _refreshTree();
    if (!m_place) PlayClickSound();  // the first talent is clicked for the player
    _select(m_place);
}

void TowerDefenseTalentTreeFrame::_turn(int by) {
    std::vector<const T_TDHero*> heroes = m_listed;
    // Filters a copy, so m_listed keeps heroes that the player may come to own while the window is
    // open.
    std::erase_if(heroes, [](const T_TDHero* hero) { return !IsTowerHeroOwn(*hero); });
    const auto shown = std::ranges::find(heroes, m_hero);
    // Adding the size first keeps a step back from falling below zero: with 4 heroes, index 0 and
    // by = -1 give (0 + 4 - 1) % 4 = 3, and index 3 with by = 1 gives 8 % 4 = 0. A hero who isn't
    // in the list stays shown.
    if (shown != heroes.end())
        m_hero = heroes[(size_t(shown - heroes.begin()) + heroes.size() + size_t(by)) % heroes.size()];
    m_place = 0;
    _refreshMain();
}

// ---- the tree

// Empty after a new login, until the server tells the player's heroes again.
MSG_GCS_HERO_DATA TowerDefenseTalentTreeFrame::_own() const {
    const MSG_GCS_HERO_DATA* own = my<Player_TowerDefence>()->GetTDHeroInfo(m_hero->HeroID);
    return own ? *own : MSG_GCS_HERO_DATA{};
}

const T_TDHeroTalent* TowerDefenseTalentTreeFrame::_learned(int place) const {
    // Each place holds the id of its learned talent, or 0 for none. The place isn't checked here,
    // so callers must pass 0 to 7.
    const u16 talent = _own().talents[size_t(place)];
    return talent ? StaticDB::GetTDHeroTalentInfo(m_hero->TalentGroup, talent) : nullptr;
}

// The levels of a talent have consecutive ids within the hero's group, so the next level is the
// learned id + 1. For an empty place the first entry with a fitting Order is taken; Order counts
// from 1 and places from 0, so place 2 looks for Order 3.
const T_TDHeroTalent* TowerDefenseTalentTreeFrame::_next(int place) const {
    if (const T_TDHeroTalent* learned = _learned(place))
        return StaticDB::GetTDHeroTalentInfo(m_hero->TalentGroup, learned->TalentID + 1);
    for (const auto& [id, talent] : StaticDB::GetTDHeroTalents(m_hero->TalentGroup))
        if (talent.Order == place + 1) return &talent;
    return nullptr;
}

bool TowerDefenseTalentTreeFrame::_isReachable(const T_TDHeroTalent& talent) const {
    // A talent without a predecessor is open from the start.
    return !talent.PreTalent || _own().knows(talent.PreTalent);
}

// The bar reaches to the last place with a talent that is learned, or can be learned.
void TowerDefenseTalentTreeFrame::_refreshTree() {
    int reached = 0;
    ForEach("#CanvasLeft.CanvasIcon%d", 0, Places - 1, [&](D_Canvas& icon, int place) {
        // A place with nothing learned shows the talent that could be learned there, in grey and
        // with a lock.
        const T_TDHeroTalent *learned = _learned(place), *talent = learned ? learned : _next(place);
        icon.Visible({{"ImageLock", !learned}, {"ImgCover", !learned}, {"ImageIcon", talent}});
        icon.Text("LabelLv", learned ? FormatText("Lv %d", {learned->level()}) : "");
        if (!talent) return;
        icon.Image("ImageIcon", talent->Icon);
        icon.Grey("ImageIcon", !learned);
        // A talent without a predecessor counts only once it is learned; otherwise a new hero's
        // bar would count places that are merely open from the start.
        reached += learned || (talent->PreTalent && _isReachable(*talent));
    });
    auto* bar = Get<D_TimerImage>("#CanvasLeft.LoadingBar");
    if (!bar) return;
    bar->setPercentage(100);
    // With two places learned and a third one unlocked by them, reached is 3 and the bar stands at
    // (3 - 1) * 100 / 8 = 25. The max keeps it at 0 when nothing is reached.
    bar->SetProgressValue(std::max(reached - 1, 0) * 100 / Places, 0);
}

void TowerDefenseTalentTreeFrame::_select(int place) {
    // Stored first, because _refreshTalent reads the place from m_place.
    m_place = place;
    ForEach("#CanvasLeft.CanvasIcon%d", 0, Places - 1,
            [=](D_Canvas& icon, int i) { icon.Visible("CanvasSelected", i == place); });
    _refreshTalent();
}

// ---- the chosen talent

void TowerDefenseTalentTreeFrame::_refreshTalent() {
    constexpr engine::Color Green{112, 252, 50}, White{255, 255, 255};
    // At the highest level there is no next talent, so the learned one takes the panel of the
    // next, in white instead of green, and the current panel is hidden.
    const T_TDHeroTalent *learned = _learned(m_place), *next = _next(m_place), *shown = next ? next : learned;
    const int perPoint = StaticDB::GetTDTalentPoint(), level = GetTowerHeroLevel(*m_hero);
    // Points come from the hero's level, less those already spent: at level 23 with one point per
    // 5 levels and 3 spent, 23 / 5 - 3 = 1 is left. A perPoint of 0 would divide by zero and gives
    // no points instead.
    const int points = (perPoint ? level / perPoint : 0) - _own().talentPoints;
    Text("#ItemCanvas.LabelNum", "%d", points);
    Visible({{"#NextTalent", shown},
             {"#CurTalent", learned && next},
             {"#CanvasItemsList", next},
             {"#CanvasRight.BtnUp", next},
             {"#LabelAfterTip", learned && !next}});
    if (!shown) return;
    TextId("#CanvasRight.CanvasInfo.LabelName", (learned ? learned : shown)->Name);
    Text("#NextTalent.LabelTitle", "Lv%d", shown->level());
    Get<D_Label>("#NextTalent.LabelTitle")->SetColor(next ? Green : White);
    ScrollText("#NextTalent.LabelDesc", GetTextInfo(shown->Describe));
    if (learned) {
        Text("#CurTalent.LabelTitle", "Lv%d", learned->level());
        ScrollText("#CurTalent.LabelDesc", GetTextInfo(learned->Describe));
    }
    // _showCosts must stand first: it also draws the costs, and the && would skip it for a talent
    // that isn't reachable yet.
    if (next) Enable("#CanvasRight.BtnUp", _showCosts(*next, points) && (learned || _isReachable(*next)));
}

bool TowerDefenseTalentTreeFrame::_showCosts(const T_TDHeroTalent& talent, int points) {
    constexpr u32 TalentPoint = 100;
    constexpr float Gap = 20;
    bool isEnough = points >= talent.CostTalentPoint;
    Get<D_ItemNewCanvas>("#CanvasItemsList.CanvasItem0.ItemNewCanvas")
        ->SetMatchItem(
            {.id = TalentPoint, .count = talent.CostTalentPoint, .ownedCount = points, .kind = ItemCell_Res});
    // Cell 0 holds the talent points, so cell i shows CostItem[i - 1]. With one item, cell 1 is
    // filled and cell 2 hidden.
    ForEach("#CanvasItemsList.CanvasItem%d", 1, 2, [&](D_Canvas& cell, int i) {
        cell.setVisible(i <= int(talent.CostItem.size()));
        if (!cell.isVisible()) return;
        const T_ResourcesItem& cost = talent.CostItem[size_t(i - 1)];
        const int owned = CItemMgr::m_pThis->GetItemNumByID(u16(cost.id));
        cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetItem(u16(cost.id), {.count = cost.amount, .ownedCount = owned});
        // Keeps an earlier shortage, so one missing cost is enough to disable the button.
        isEnough &= owned >= cost.amount;
    });
    auto* list = Get<D_Canvas>("#CanvasItemsList");
    const engine::Size cell = Get("#CanvasItemsList.CanvasItem0.ItemNewCanvas")->getContentSize();
    // The list takes the width of its filled cells before PlaceRow arranges them: one item gives
    // two cells' width.
    list->setContentSize({cell.width * float(1 + talent.CostItem.size()), cell.height});
    PlaceRow(list, Gap);
    return isEnough;
}
