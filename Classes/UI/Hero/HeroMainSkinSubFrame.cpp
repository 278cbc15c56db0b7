/*
 * Lets the player look through the skins of a hero, wear, upgrade, exchange for or try them, and
 * see the bonuses they give. Refresh builds the list, whose first entry, with skin id 0, stands
 * for the hero's own look. _select stores the chosen entry in m_shown and passes to _showOwnLook,
 * _showOwned or _showLocked, which fill the values, the description and the buttons. The button
 * handlers and the countdown read m_shown again, so it is set before anything is drawn. A skin on
 * trial has server data but is limited, and is shown as locked.
 */
#include "Classes/UI/Hero/HeroMainSkinSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroSkinUpgradeAlertFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "uitoolkit/D_ListBox.h"

static int shownMark() { return HeroMainFrame::m_pThis->GetHeroMarkId(); }

// isOpen gives its message only when tell is true, so the tab can be greyed silently. tellStory
// returns false for the hero's own look, and the hero screen then turns to the codex legend.
static const HostPage s_page(MainTab_Skin, HeroMainSkinSubFrame::m_pThis,
                             {.isOpen =
                                  [](bool tell) {
                                      constexpr int NoSkins = 2517;
                                      const bool has = StaticDB::HasHeroSkin(shownMark());
                                      if (!has && tell) ShowMsg(NoSkins);
                                      return has;
                                  },
                              .suits = [](const Hero& hero) { return StaticDB::HasHeroSkin(hero.info->Mark); },
                              .tellStory = [] { return HeroMainSkinSubFrame::m_pThis->ShowStoryAlertFrame(); }});

void HeroMainSkinSubFrame::_initUI() {
    m_skins.OnClick(this, &HeroMainSkinSubFrame::_select);
    m_skins.Bind(this, "#ListBoxSkins", &HeroMainSkinSubFrame::_fillSkin);
    m_skins.SetIgnoreHighlightedClick(false);
    Click("#ButtonUse", &HeroMainSkinSubFrame::_use);
    Click("#ButtonUpgrade", [this] { HeroSkinUpgradeAlertFrame::m_pThis->Show(int(m_shown.skin), true); });
    Click("#ButtonExchange", &HeroMainSkinSubFrame::_exchange);
    Click("#ButtonTry", &HeroMainSkinSubFrame::_try);
    Get<D_HeroPropertyListBox>("#ListBoxProperty")->SetCallback([](D_Canvas& row, const T_HeroProperty& data, auto) {
        constexpr int Has = 36155, Lacks = 36245;
        // The talent row carries a yes or no instead of a number: _showValues puts the result of
        // _hasLook() in next, and here it becomes a text.
        if (data.attr == Attr_Talent) row.TextId("LabelUp", data.next ? Has : Lacks);
    });
}

void HeroMainSkinSubFrame::_initData() {
    Listen(HeroTimesChanged, &HeroMainSkinSubFrame::_updateCountDown);
    Listen(HeroEffectTold, &HeroMainSkinSubFrame::_playSkinSubEffect);
}

void HeroMainSkinSubFrame::Close(bool animated) {
    // Close may come before the controls are built, and then there is no list box to take the
    // effect from.
    if (GetRoot()) Get<D_HeroPropertyListBox>("#ListBoxProperty")->RemoveUpgradeEffect();
    HeroPage::Close(animated);
}

// ---- the looks

void HeroMainSkinSubFrame::Refresh(bool keep) {
    if (!IsShow()) return;
    std::vector<T_SkinCustomData> looks(1);
    for (const T_HeroSkinInfo* skin : StaticDB::GetHeroSkin(GetHeroInfo()->Id)) {
        const MSG_RESP_HEROSKIN_TEMP* owned = Player_HeroSkin::m_pThis->GetHeroSkinData(skin->SkinId);
        // A skin on trial also has server data, so it counts as owned here and is not drawn grey.
        looks.push_back({u32(skin->SkinId), owned && owned->worn == 1, owned != nullptr});
    }
    // No skin record says that the hero's own look is worn; it follows from no skin being worn.
    looks[0].inUse = std::ranges::none_of(looks, &T_SkinCustomData::inUse);
    if (keep) return m_skins.BindItemDatas(looks, true, 1, true);
    const T_HeroSkinInfo* wanted = HeroMainFrame::m_pThis->GetSkin();
    // A skin asked for by the hero screen wins over the one worn. With ids 0, 11 and 12 and skin
    // 12 wanted, place is 2; a wanted skin that is not in the list leads to place 0.
    const auto first = std::ranges::find_if(
        looks, [&](const T_SkinCustomData& look) { return wanted ? look.skin == u32(wanted->SkinId) : look.inUse; });
    const int place = first == looks.end() ? 0 : int(first - looks.begin());
    m_skins.BindAndSelect(std::move(looks), place);
}

void HeroMainSkinSubFrame::_fillSkin(D_Canvas& cell, const T_SkinCustomData& data) {
    auto* picture = cell.Get<D_ItemNewCanvas>("ItemNewCanvas");
    if (data.skin)
        picture->SetHeroSkin(u16(data.skin));
    else
        picture->SetHero(u16(StaticDB::GetHeroSkinChangeId(GetHeroInfo()->Id)));
    picture->SetGray(!data.owned);
    picture->SetTouchEnable(false);
    cell.Visible("CanvasUsing", data.inUse);
}

bool HeroMainSkinSubFrame::_select(const T_SkinCustomData& data) {
    PlayClickSound();
    m_shown = data;
    const T_HeroSkinInfo* skin = StaticDB::GetHeroSkinInfo(int(data.skin));
    Visible({{"CanvasMain.CanvasBottom", skin}, {"#LabelCountDown", false}});
    if (!skin) {
        _showOwnLook();
        return true;
    }
    _showPicture(FormatText("icon/heronew/%s.png", {skin->SmallIcon}));
    TextId("#LabelName", skin->Text1);
    auto* fragment = Get<D_ItemNewCanvas>("#ItemNewCanvas");
    fragment->SetItem(u16(skin->Item));
    fragment->SetQualityVisible(false);
    Text("#LabelCount", "%d", CItemMgr::m_pThis->GetItemNumByID(u16(skin->Item)));
    CentreRow(Get("#LabelCount")->GetCanvas(), 5);
    const MSG_RESP_HEROSKIN_TEMP* owned = Player_HeroSkin::m_pThis->GetHeroSkinData(skin->SkinId);
    if (owned && !owned->limited)
        _showOwned(*skin);
    else
        _showLocked(*skin);
    return true;
}

void HeroMainSkinSubFrame::_showPicture(const std::string& path) { NC::Notify(HeroPictureWanted, path); }

// ---- bonuses of a look

static HeroBonus bonusOf(const T_HeroSkinInfo& skin, int level) {
    HeroBonus bonus{};
    // The lookup takes a list of skins with their levels. Here it holds a single one, while
    // _showOwnLook passes all those of the hero.
    StaticDB::GetHeroSkinUpgradeAttrValue(bonus.data(), {{u16(skin.SkinId), u8(level), 0}});
    return bonus;
}

void HeroMainSkinSubFrame::_showValues(int level, int next, const HeroBonus* now, const HeroBonus& then, bool arrows) {
    // The first of these rows shows place 1 of the bonus and the second place 0. ConvertToHeroAttr
    // gets the same place as the values, so name and figure stay matched when the order is
    // changed.
    constexpr int Places[] = {1, 0, 5, 3, 4, 2, 6};  // places in HeroBonus, in the order of the rows
    std::vector<T_HeroProperty> rows;
    // A null now means the hero's own look: there is no level row and no current value, and a
    // talent row closes the list instead.
    if (now) rows.push_back({.attr = Attr_LevelIcon, .value = level, .next = next});
    for (int place : Places)
        rows.push_back({.attr = Hero::ConvertToHeroAttr(u8(place)),
                        .value = now ? i32((*now)[place]) : T_HeroProperty::None,
                        .next = i32(then[place]),
                        .prefix = "+"});
    if (!now) rows.push_back({.attr = Attr_Talent, .value = T_HeroProperty::None, .next = _hasLook()});
    Get<D_HeroPropertyListBox>("#ListBoxProperty")
        ->SetDatas(rows, {.hideCurrent = !now, .showArrow = arrows, .stripeParity = 1});
}

void HeroMainSkinSubFrame::_showOwnLook() {
    constexpr int AllLooks = 119026;
    const T_HeroInfo* look = StaticDB::GetHeroInfo(u16(StaticDB::GetHeroSkinChangeId(GetHeroInfo()->Id)));
    _showPicture(GetHeroPicture(*look));
    TextId("#LabelName", look->NameID);
    TextId("#LabelTitle", AllLooks);
    HeroBonus all{};
    if (const auto* levels = GetMainPlayer()->GetHeroSkinLvlInfo(GetHeroInfo()->Mark))
        StaticDB::GetHeroSkinUpgradeAttrValue(all.data(), *levels);
    _showValues(0, 0, nullptr, all, false);
    _describe(0);
    _showButtons(true, false, false, false);
}

// Some layouts also show the item, and have a label of their own for a count that is too small.
static void showPrice(D_Canvas& price, const T_HeroSkinInfo& skin, int held) {
    if (!price.GetControl("LabelNeed")) return price.Text("Label", "%d/%d", held, skin.ItemNum);
    // With 3 held of 10, LabelHave shows 3 and LabelNeed shows /10. With 12 held, LabelHave is
    // hidden and LabelNeed shows 12/10.
    const bool lacks = held < skin.ItemNum;
    if (const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(skin.Item)))
        price.Image("ImageFragment", item->icon.data());
    price.Visible("LabelHave", lacks);
    price.Text("LabelHave", "%d", held);
    price.Text("LabelNeed", lacks ? FormatText("/%d", {skin.ItemNum}) : FormatText("%d/%d", {held, skin.ItemNum}));
    CentreRow(&price, 3);
}

void HeroMainSkinSubFrame::_showLocked(const T_HeroSkinInfo& skin) {
    constexpr int Gives = 119003, OnceOwned = 119025, Try = 119004;
    const MSG_RESP_HEROSKIN_TEMP* trial = Player_HeroSkin::m_pThis->GetHeroSkinData(skin.SkinId);
    const bool isTrying = trial && trial->seconds > 0;
    const int held = CItemMgr::m_pThis->GetItemNumByID(u16(skin.Item));
    Text("#LabelTitle", std::string(GetTextInfo(Gives)) + GetTextInfo(OnceOwned));
    const HeroBonus none{};
    // A locked skin is compared with nothing, so the arrows lead from level 0 and zeros to the
    // bonuses of level 1.
    _showValues(0, 1, &none, bonusOf(skin, 1), true);
    _describe(skin.Text3);
    // Trying is offered while there are too few items for the exchange, but a running trial keeps
    // the button even when there are enough.
    _showButtons(false, false, true, isTrying || held < skin.ItemNum);
    showPrice(*Get<D_Canvas>("#ButtonExchange.Canvas"), skin, held);
    Enable("#ButtonExchange", held >= skin.ItemNum);
    TextId("#ButtonTry.Label", Try);
    // During a trial the button wears the skin, so it is off once the skin is worn; before one it
    // needs at least one TryItem.
    Enable("#ButtonTry", isTrying ? !m_shown.inUse : CItemMgr::m_pThis->GetItemNumByID(u16(skin.TryItem)) > 0);
    // _updateCountDown returns at once for a hidden label, so the label has to be made visible
    // first.
    Visible("#LabelCountDown", isTrying);
    _updateCountDown(0);
}

void HeroMainSkinSubFrame::_showOwned(const T_HeroSkinInfo& skin) {
    constexpr int Gives = 119003;
    const int level = Player_HeroSkin::m_pThis->GetHeroSkinUpLv(skin.Mark, skin.SkinId);
    // The top level is reached when there is no record for the next one. The values for level + 1
    // are then replaced by Maximum in every place, and the arrows and the upgrade button go.
    const bool canRise = StaticDB::GetHeroSkinUp(skin.SkinId, level + 1);
    TextId("#LabelTitle", Gives);
    const HeroBonus now = bonusOf(skin, level);
    HeroBonus then = bonusOf(skin, level + 1);
    if (!canRise) then.fill(T_HeroProperty::Maximum);
    _showValues(level, canRise ? level + 1 : T_HeroProperty::Maximum, &now, then, canRise);
    _describe(skin.Text3);
    _showButtons(true, canRise, false, false);
}

void HeroMainSkinSubFrame::_showButtons(bool use, bool upgrade, bool exchange, bool tries) {
    constexpr int Upgrade = 119018;
    Visible({{"#ButtonUse", use}, {"#ButtonUpgrade", upgrade}, {"#ButtonExchange", exchange}, {"#ButtonTry", tries}});
    Enable("#ButtonUse", !m_shown.inUse);
    if (!GetControl("#ButtonUpgrade.Name")) TextId("#ButtonUpgrade.Label", Upgrade);
    auto* buttons = Get<D_Canvas>("#CanvasButtons");
    // The parent of the leading button tells the layouts apart. If it is #CanvasButtons, the
    // buttons share one row; otherwise each pair, use with upgrade or exchange with try, has a
    // canvas of its own and only the one needed is shown.
    D_Canvas* pair = Get(use ? "#ButtonUse" : "#ButtonTry")->GetCanvas();
    if (pair == buttons) return CentreRow(buttons, 16);
    for (D_Control* other : buttons->GetControls()) other->setVisible(other == pair);  // a layout with pairs of buttons
    PlaceRow(pair, Gaps_Between);
}

bool HeroMainSkinSubFrame::_hasLook() const {
    // A skin on trial does not count here, unlike in the owned flag that Refresh sets.
    return std::ranges::any_of(m_skins.GetItems(), [](const T_SkinCustomData& look) {
        const MSG_RESP_HEROSKIN_TEMP* skin = Player_HeroSkin::m_pThis->GetHeroSkinData(int(look.skin));
        return skin && !skin->limited;
    });
}

// For the hero's own look, the text tells whether the player has another look for good.
void HeroMainSkinSubFrame::_describe(int text) {
    const bool isAnyOwned = _hasLook();
    Visible({{"#CanvasDesc.LabelDesc", text > 0},
             {"#CanvasDesc.LabelHint", text <= 0 && !isAnyOwned},
             {"#CanvasDesc.LabelHintOn", text <= 0 && isAnyOwned}});
    if (text > 0) ScrollText("#CanvasDesc.LabelDesc", GetTextInfo(text));
}

void HeroMainSkinSubFrame::_updateCountDown(float) {
    // Time messages may arrive while the page is closed, so IsShow() is tested before the label is
    // looked up.
    const D_Control* label = IsShow() ? GetControl("#LabelCountDown") : nullptr;
    if (!label || !label->isVisible()) return;
    const MSG_RESP_HEROSKIN_TEMP* skin = Player_HeroSkin::m_pThis->GetHeroSkinData(int(m_shown.skin));
    // When the seconds run out the label is hidden, and later calls stop at the test above until
    // _showLocked makes it visible again.
    const bool isTrying = skin && skin->limited && skin->seconds > 0;
    Visible("#LabelCountDown", isTrying);
    if (isTrying) Text("#LabelCountDown", FormatTimeWith2Unit(u32(skin->seconds), false));
}

void HeroMainSkinSubFrame::_playSkinSubEffect(u16 kind) {
    if (IsShow() && kind == Effect_Skin) Get<D_HeroPropertyListBox>("#ListBoxProperty")->PlayUpgradeEffect();
}

bool HeroMainSkinSubFrame::ShowStoryAlertFrame() {
    constexpr int Title = 119023;
    const T_HeroSkinInfo* skin = StaticDB::GetHeroSkinInfo(int(m_shown.skin));
    if (skin) AlertSimpleDescFrame::m_pThis->Show(Title, skin->Text2);
    return skin;
}

// ---- buttons

void HeroMainSkinSubFrame::_use() { RequestUseHeroSkin(int(m_shown.skin), UseSkin_Wear, GetHeroInfo()->Mark); }

void HeroMainSkinSubFrame::_exchange() {
    constexpr int Exchange = 119006, ForNobodyYet = 119015;
    // A skin may be exchanged for before the player has the hero; only the wording of the question
    // differs.
    const int text = my<Player_Hero>()->HasHeroByMark(GetHeroInfo()->Mark) ? Exchange : ForNobodyYet;
    // The id is copied into the callback, so the request is for the skin that was asked about even
    // if m_shown changes meanwhile.
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, text,
                                    [skin = int(m_shown.skin)] { RequestHeroSkinExchange(skin, 1); });
}

void HeroMainSkinSubFrame::_try() {
    constexpr int AnotherLook = 2047, Try = 2009, ForNobodyYet = 119016;
    const int mark = GetHeroInfo()->Mark;
    // A visible countdown means that the trial already runs, so the click wears the skin and does
    // not ask for another trial.
    if (Get("#LabelCountDown")->isVisible()) return _use();
    const auto* levels = GetMainPlayer()->GetHeroSkinLvlInfo(mark);
    const int text = levels && !levels->empty()               ? AnotherLook
                     : my<Player_Hero>()->HasHeroByMark(mark) ? Try
                                                              : ForNobodyYet;
    // A trial is requested with the id in TryItem, not with the skin id that _use sends.
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, text, [skin = StaticDB::GetHeroSkinInfo(int(m_shown.skin))] {
        RequestUseHeroSkin(skin->TryItem, UseSkin_Try, skin->Mark);
    });
}
