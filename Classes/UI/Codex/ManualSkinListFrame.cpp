/*
 * Lists heroes' looks with what the player can do about each: buy, raise, try or just view it.
 * offerOf works out that state from the player's looks and items, and the sorting, the button's
 * appearance and the click all rest on it. A changed hero refreshes the list, while the passing of
 * a second renews just the countdowns. From a card HeroMainFrame opens and steps through the list
 * by calling back to _beside.
 */
#include "Classes/UI/Codex/ManualSkinListFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Codex/ManualSkinListFilterFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Hero/HeroCard.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroSkinUpgradeAlertFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "uitoolkit/Lacking.h"

static Player_HeroSkin* skins() { return Player_HeroSkin::m_pThis; }

static const HostPage s_page(Manual_HeroSkins, ManualSkinListFrame::m_pThis,
                             {.hasNews = [] { return skins()->CanExchangeHeroSkin(); }});

namespace {

// The order of the values is the order in the list, as _prepareDatas sorts by them: looks that can
// be bought come first.
enum State { Skin_CanGet = 1, Skin_CanRise, Skin_CanTry, Skin_IsHighest, Skin_Waits, Skin_Other };

// The amounts are of the look's Item: what the player has, and what the next step costs.
struct Offer {
    State state;
    int held, needed;
};

// A look whose time is over keeps its level, but counts as level 0 until the player buys it again.
int levelOf(const T_HeroSkinInfo& skin) {
    return skins()->GetHeroSkinData(skin.SkinId) ? skins()->GetHeroSkinUpLv(skin.Mark, skin.SkinId) : 0;
}

// The next level costs silk. If the table has no price in silk, it costs the price of the look itself.
int priceOf(const T_HeroSkinInfo& skin, int level) {
    constexpr int Silk = 9;
    // At level 0 there is no next level to look up, so the price of the look is used. The same
    // happens at the highest level, where no further row is found.
    const T_HeroSkinUpLvl* next = level ? StaticDB::GetHeroSkinUp(skin.SkinId, level + 1) : nullptr;
    if (next)
        for (const T_ResourcesItem& cost : next->Resources)
            if (cost.kind == Silk) return cost.amount;
    return skin.ItemNum;
}

Offer offerOf(const T_HeroSkinInfo& skin) {
    const int level = levelOf(skin);
    const int held = CItemMgr::m_pThis->GetItemNumByID(u16(skin.Item)), needed = priceOf(skin, level);
    if (skins()->GetHeroSkinData(skin.SkinId)) {
        const T_HeroSkinUp* up = StaticDB::GetHeroSkinUpInfo(skin.SkinId);
        // An owned look at level 0 cannot be raised here, whatever the player holds.
        if (!level) return {Skin_Other, held, needed};
        // With 5 levels in the table, level 5 is the highest. At level 4 a price of 30 gives
        // Skin_Waits to a player holding 20 and Skin_CanRise to one holding 30.
        if (!up || int(up->levels.size()) <= level) return {Skin_IsHighest, held, needed};
        return {held < needed ? Skin_Waits : Skin_CanRise, held, needed};
    }
    // Buying goes before trying: the item for a trial counts only when the look cannot be paid
    // for.
    const bool canTry = CItemMgr::m_pThis->GetItemNumByID(u16(skin.TryItem));
    return {held >= needed ? Skin_CanGet : canTry ? Skin_CanTry : Skin_Other, held, needed};
}

// A look names its hero by Mark, so the way to the hero's row leads through the soul of that mark.
// The result can be null, and _prepareDatas leaves such looks out, on which _fillSkin relies.
const T_HeroInfo* heroOf(const T_HeroSkinInfo& skin) {
    return StaticDB::GetHeroInfo(StaticDB::GetHeroSoulByHeroMark(u16(skin.Mark)));
}

}  // namespace

void ManualSkinListFrame::_initData() {
    Listen(SecondPassed, &ManualSkinListFrame::_updateTimes);
    Listen(HeroChanged, [this](bool keep) { Refresh(keep); });
}

void ManualSkinListFrame::_initListBox() {
    m_list.Bind(this, "CanvasMain.ListBoxHeroes", &ManualSkinListFrame::_fillSkin);
}

HeroNewListFilterFrame* ManualSkinListFrame::_filterForm() const { return ManualSkinListFilterFrame::m_pThis; }

void ManualSkinListFrame::_prepareDatas(std::vector<u32>& ids) {
    constexpr auto Owned = Filter_Site;  // the filter's first box
    std::vector<std::pair<State, int>> found;
    for (const auto& [id, skin] : StaticDB::GetHeroSkins()) {
        const T_HeroInfo* hero = heroOf(skin);
        if (!hero || (_isFilterEnabled(Owned) && !skins()->GetHeroSkinData(id))) continue;
        if (m_filter && !_matches(hero, {FilterGroup_Quality, FilterGroup_Camp})) continue;
        // The negated id makes one ascending sort give rising states and falling ids: 3 and 7 in
        // the same state become -3 and -7, so 7 comes first. The loop below turns the sign back.
        found.emplace_back(offerOf(skin).state, -id);
    }
    std::ranges::sort(found);
    for (const auto& [state, id] : found) ids.push_back(u32(-id));
}

// ---- a look

void ManualSkinListFrame::_fillSkin(D_Canvas& cell, u32 id) {
    constexpr int Try = 119004;
    const T_HeroSkinInfo& skin = *StaticDB::GetHeroSkinInfo(int(id));
    auto* card = cell.Get<D_Canvas>("CanvasBody");
    FillHeroCard(*card, *heroOf(skin), FormatText("icon/heronew/%s_m.png", {skin.SmallIcon}));
    const int level = levelOf(skin);
    // The level also serves as the condition, so level 0 hides the label.
    card->Visible({{"ImageSkinCard", skin.SkinType}, {"LabelLevel", level}});
    card->TextId("LabelLevel", Phrase::Lv, level);
    cell.TextId("LabelSkinName", skin.Text1);
    _updateTime(cell, id);

    const auto [state, held, needed] = offerOf(skin);
    // In these two states the button bears words; in the others it shows the amounts, with an
    // arrow instead of the item's icon when the look can be raised.
    const bool isTold = state == Skin_IsHighest || state == Skin_CanTry;
    auto* button = cell.Get<D_Canvas>("ButtonExchange");
    button->Visible({{"Label", isTold},
                     {"Canvas", !isTold},
                     {"Canvas.Image", state != Skin_CanRise},
                     {"Canvas.CanvasArrow", state == Skin_CanRise}});
    button->TextId("Label", state == Skin_CanTry ? Try : Phrase::HighestLevel);
    // A trial keeps its colour although held is less than needed, since it uses another item.
    button->Grey("Image", state == Skin_IsHighest || (!isTold && held < needed));
    if (const T_ItemInfo* item = CItemMgr::GetItemDBInfo(u16(skin.Item)))
        button->Image("Canvas.Image", item->icon.data());
    button->Text("Canvas.Label", "%d/%d", held, needed);
    ShowLacking(*button, "Canvas.Label", held < needed, {{255, 38, 38}});
    CentreRow(button->Get<D_Canvas>("Canvas"), 5);
    // The handlers refer to the row in the static table and do not copy it, so the row must stay
    // in place as long as the cell can be clicked.
    cell.Click("CanvasBody", [this, &skin] { _open(skin); });
    cell.Click("ButtonExchange", [this, &skin] { _use(skin); });
}

void ManualSkinListFrame::_updateTime(D_Canvas& cell, u32 id) {
    const MSG_RESP_HEROSKIN_TEMP* owned = skins()->GetHeroSkinData(int(id));
    // The countdown needs a look marked as limited with time left; for others the label is hidden,
    // also in a cell that showed one before.
    const bool isLimited = owned && owned->limited == 1 && owned->seconds > 0;
    cell.Visible("CanvasBody.LabelCountdown", isLimited);
    if (isLimited) cell.Text("CanvasBody.LabelCountdown", FormatTimeWith2Unit(u32(owned->seconds), false));
}

void ManualSkinListFrame::_updateTimes() {
    // An entry may have no cell at the moment. It is passed over, and _fillSkin sets its time when
    // it gets one.
    for (int i = 0; i < m_list.Count(); ++i)
        if (D_Canvas* cell = m_list.GetCellByIndex(i)) _updateTime(*cell, m_list.GetItemCellData(i));
}

void ManualSkinListFrame::_use(const T_HeroSkinInfo& skin) {
    const bool hasHero = my<Player_Hero>()->HasHeroByMark(skin.Mark);
    // Worked out again at the click, so items gained or spent since the cell was filled are
    // counted.
    switch (offerOf(skin).state) {
        case Skin_CanGet:
            return AlertSimpleFrame::m_pThis->Show(Phrase::Notice, hasHero ? 119006 : 119015,
                                                   [id = skin.SkinId] { RequestHeroSkinExchange(id, 1); });
        case Skin_CanRise:
            return HeroSkinUpgradeAlertFrame::m_pThis->Show(skin.SkinId, true);
        case Skin_CanTry: {
            const auto* worn = GetMainPlayer()->GetHeroSkinLvlInfo(skin.Mark);
            // The question depends first on whether the player has skin data for this mark, and on
            // having the hero only if that is missing or empty.
            return AlertSimpleFrame::m_pThis->Show(
                Phrase::Notice,
                worn && !worn->empty() ? 2047
                : hasHero              ? 2009
                                       : 119016,
                [&skin] { RequestUseHeroSkin(skin.TryItem, UseSkin_Try, skin.Mark); });
        }
        // A look at its highest level, one still too dear or one that cannot be had here is just
        // opened.
        default:
            return _open(skin);
    }
}

// ---- from look to look

const T_HeroSkinInfo* ManualSkinListFrame::_beside(const T_HeroSkinInfo& skin, bool before) {
    // Uses the present filter and order. With an empty list the look stays as it is, which also
    // keeps the remainder below from dividing by 0.
    std::vector<u32> ids;
    _prepareDatas(ids);
    if (ids.empty()) return &skin;
    // A look that has left the list, say because its filter changed, counts as index 0. With 4
    // looks, back from 0 is (0 + 3) % 4 = 3, the last.
    const size_t count = ids.size(), at = size_t(std::ranges::find(ids, u32(skin.SkinId)) - ids.begin()) % count;
    return StaticDB::GetHeroSkinInfo(int(ids[(at + (before ? count - 1 : 1)) % count]));
}

// The callback gets the look now shown, not the one first opened, so repeated steps move on. The
// button's tag tells the direction: 1 is back, any other value is forward.
void ManualSkinListFrame::_open(const T_HeroSkinInfo& skin) {
    constexpr int Before = 1;
    HeroMainFrame::m_pThis->ShowFromManualSkin(
        &skin,
        [this](D_Control* button, const T_HeroSkinInfo* shown) { return _beside(*shown, button->getTag() == Before); },
        false);
}
