/*
 * Runs the shop window: classes on the left, the tabs of the chosen class, and the goods of the
 * chosen tab. Show turns a type into a class and a tab; then the refreshes run as a chain,
 * _refresClassifyhList to _refresChildClassifyhList to _refreshShopSubData, which picks the
 * function that fills the cards. m_classId and m_childIndex hold the choice, and m_shopType is
 * derived from them at the end of the chain. Changes in the player's resources come in through
 * UpdatePlayerInfoData, which redraws just the amounts and goods concerned.
 */
#include "Classes/UI/Shop/ShopFrame.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "map/INode.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

using engine::Color;

// ---- content

const T_ShopData* ShopFrame::GetShopData(u8 type) const { return Find(ShopConfig::Get().types, type); }

// Null for an unknown number, which SceneSkinAlertFrame::Show relies on.
const T_SceneSkinData* ShopFrame::GetSceneSkinData(int skin) const { return Find(ShopConfig::Get().sceneSkins, skin); }

void ShopFrame::RefreshAll() {
    ShopConfig::Refresh();
    // Emptied even while the shop is hidden; the counts and cards are drawn again at once just for
    // a visible shop.
    m_buildings.clear();
    if (!IsShow()) return;
    RefreshBuildNum(false);
    _refreshShopSubData();
}

// ---- opening

void ShopFrame::_beginUI() {
    // Without its configuration the window isn't built, which is why Show tests GetRoot before it
    // touches controls.
    if (LoadConfig()) BaseFrame::_beginUI();
}

void ShopFrame::_initUI() {
    Click("BackImg", &ShopFrame::_closeShop);
    Click("skip_btn", [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(1); });
    Click("FreeGemImg", &ShopFrame::TapjoyFunc);
    constexpr std::pair<const char*, int> icons[] = {
        {"icon1", 1}, {"icon2", 2}, {"icon3", 3}, {"icon4", 22}, {"icon5", 21}};
    for (const auto& [icon, resource] : icons) {
        // The tag carries the resource's number to the click handler, so one handler serves all
        // five icons. Layouts without an icon are tolerated here.
        if (D_Control* control = GetControl(icon)) control->setTag(resource);
        Click(icon, [this](D_Control* icon) {
            SetPopFrame(MainUIResTipInfoPopFrame::m_pThis);
            MainUIResTipInfoPopFrame::m_pThis->Show(icon->getTag());
        });
    }
    if (D_Control* mask = GetControl("mask2")) mask->setOpacity(204);
    // Dressing the template once spares each card the work when the lists are filled.
    _dressCards(*Get<D_ListBox>("right_list")->GetTemplate()->Get<D_Canvas>("item"));
}

// Some layouts have a ribbon and glows, and places of their own for looks of the city and for the words of goods.
// Whoever fills a card shows or hides them.
void ShopFrame::_dressCards(D_Canvas& item) {
    item.HideLeftovers({"item_canvas.skin", "item_canvas.lab1", "item_canvas.lab2"});
    for (const auto& [part, picture] : {std::pair("bg", "bk"),
                                        {"red", "red"},
                                        {"item_canvas.guang1", "g1"},
                                        {"item_canvas.guang2", "g2"},
                                        {"item_canvas.time", "time"},
                                        {"item_canvas.help", "help"}}) {
        // A part that is missing or isn't an image gives null and is skipped. For "bg" the picture
        // becomes ui/res/newshop/bk.png.
        auto* image = dynamic_cast<D_Image*>(item.GetControl(part));
        if (!image) continue;
        image->setVisible(true);
        image->SetImage(FormatText("ui/res/newshop/%s.png", {picture}));
    }
}

void ShopFrame::_setText() {
    constexpr int MoreOffers = 1677;
    TextId("skip_btn.lbl", MoreOffers);
}

// These values are the IDs of the classes in the shop's file, counted from 1; _refreshShopSubData
// switches on them.
enum E_ShopClass : i16 { Class_Buildings = 1, Class_Defence, Class_Resources, Class_Protection, Class_SceneSkins };

// The class whose tabs a type belongs to; none: the chosen class stays.
static std::optional<i16> classOf(int type) {
    constexpr int LastOfCity = 3, FirstOfDefence = 10, LastOfDefence = 15;
    if (type >= Shop_Buildings && type <= LastOfCity) return Class_Buildings;
    if (type >= FirstOfDefence && type <= LastOfDefence) return Class_Defence;
    if (type == Shop_Resources) return Class_Resources;
    if (type == Shop_Protection) return Class_Protection;
    if (type == Shop_SceneSkins) return Class_SceneSkins;
    return std::nullopt;
}

void ShopFrame::Show(E_SHOPTYPE type) {
    // These two types don't open the shop here; a request for gift information goes out instead.
    if (type == Shop_Cash || type == Shop_Diamonds) return my<Player_GiftTask>()->DoRequestGiftTaskInfo(2);
    constexpr int ShopWasOpened = 11;
    // Drops a callback left from an earlier opening, so that it can't run when this one closes.
    m_closed = nullptr;
    _beginShow();
    Show();
    if (GetRoot()) RefreshBuildNum(false);
    RequestTriggerGiftLack(0, ShopWasOpened);
    _endShow();
    if (!GetRoot()) return;
    _removeGuide();
    // Takes the first type with a count above 0, or the buildings if there is none.
    if (type == Shop_Any) {
        const auto some = std::ranges::find_if(m_newCountMap, [](const auto& entry) { return entry.second > 0; });
        type = some == m_newCountMap.end() ? Shop_Buildings : E_SHOPTYPE(some->first);
    }
    m_shopType = type;
    m_classId = classOf(type).value_or(m_classId);
    // Turns the type into its position among the tabs: in a list of 10, 11, 12, type 12 gives 2.
    // If the type isn't listed, the old index stays, and the refresh below resets it when it is
    // out of range.
    if (const T_PayDataClassify* group = _class())
        if (const auto tab = std::ranges::find(group->TyepList, int(type)); tab != group->TyepList.end())
            m_childIndex = int(tab - group->TyepList.begin());
    Visible("skip_btn",
            my<Player_GiftTask>()->HasGiftBag() && Player_Power::m_pThis->CheckFeatureUIOpen(Entry_GiftBag, false));
    _refresClassifyhList();
    RefreshOnPlacementContentStatus();
}

void ShopFrame::_closeShop() {
    // The next opening starts from the buildings unless Show is given another type.
    m_classId = 1;
    m_childIndex = 0;
    m_shopType = Shop_Buildings;
    Close(false);
    // The callback is taken out of the member before it runs, so it runs once, and a callback that
    // opens the shop again can set a new one.
    if (const auto closed = std::exchange(m_closed, {})) closed();
}

void ShopFrame::_removeGuide() {
    // The pointer is cleared as well, so repeated calls do nothing.
    if (m_guideNode) m_guideNode->removeFromParent();
    m_guideNode = nullptr;
}

// ---- classes and tabs

const T_PayDataClassify* ShopFrame::_class() const { return Find(ShopConfig::Get().classes, m_classId); }

int ShopFrame::_countIn(const T_PayDataClassify& group) const {
    int count = 0;
    for (i32 type : group.TyepList) count += ValueOf(m_newCountMap, type);
    return count;
}

static void showCount(D_Canvas& item, int count) {
    item.Visible({{"red", count > 0}, {"num", count > 0}});
    item.Text("num", "%d", count);
}

// Shows the numbers of buildable buildings at the classes, and at the tabs of the chosen class.
void ShopFrame::_refreshCounts() {
    const auto show = [this](const char* list, int row, int count) {
        // A list may have fewer rows than the configuration, for instance before it was filled;
        // such rows are skipped.
        D_Canvas* cell = row < Get<D_ListBox>(list)->Count() ? Get<D_ListBox>(list)->Data(row) : nullptr;
        if (auto* item = cell ? cell->Get<D_Canvas>("item") : nullptr) showCount(*item, count);
    };
    int row = 0;
    // The rows of left_list were filled from the same map, so counting along with the iteration
    // finds the right row.
    for (const auto& [id, group] : ShopConfig::Get().classes) show("left_list", row++, _countIn(group));
    row = 0;
    if (const T_PayDataClassify* group = _class())
        for (i32 type : group->TyepList) show("classify_list", row++, ValueOf(m_newCountMap, type));
}

void ShopFrame::_refresClassifyhList() {
    constexpr Color Chosen{255, 242, 211}, Other{97, 79, 50};
    auto* list = Get<D_ListBox>("left_list");
    const auto& classes = ShopConfig::Get().classes;
    if (!list) return;
    while (list->Count() < int(classes.size())) list->Append();
    int row = 0;
    for (const auto& [id, group] : classes) {
        auto* item = list->Data(row++)->Get<D_Canvas>("item");
        if (!item) continue;
        const bool isChosen = id == m_classId;
        item->setTag(id);
        item->OnClick([this](D_Control* item) { _classItemClick(item); });
        // The picture's name joins the two numbers: Img 3 gives 31.png when chosen and 30.png
        // otherwise.
        item->Image("icon", "ui/res/newshop/%d%d.png", group.Img, int(isChosen));
        item->TextId("name", group.TextId);
        item->Get<D_Label>("name")->SetColor(isChosen ? Chosen : Other);
        // row has already moved on, so it is the row's number counted from 1. Of five classes the
        // first four show "fg" and the last doesn't.
        item->Visible({{"bg", isChosen}, {"fg", row < int(classes.size())}});
        showCount(*item, _countIn(group));
    }
    _refresChildClassifyhList();
    // m_shopType was brought up to date by the call above, so this test sees the tab now shown.
    if (m_shopType == Shop_Buildings) list->AdjustViewAtIndex(0);
}

void ShopFrame::_refresChildClassifyhList() {
    constexpr Color Chosen{255, 255, 255}, Other{207, 207, 207};
    auto* list = Get<D_ListBox>("classify_list");
    const T_PayDataClassify* group = _class();
    if (!list) return;
    list->RemoveAll();
    list->setVisible(true);
    list->SetBounceable(false);
    // Guards the lookup in _refreshShopSubData: index 3 in a class of two tabs becomes 0, and so
    // does a negative one, because the cast makes it huge.
    if (group && size_t(m_childIndex) >= group->TyepList.size()) m_childIndex = 0;
    for (int i = 0; group && i < int(group->TyepList.size()); ++i) {
        const T_ShopData* type = GetShopData(u8(group->TyepList[i]));
        auto* item = list->Append()->Get<D_Canvas>("item");
        if (!item) continue;
        // A type without data keeps its row, though hidden, so that row numbers still equal
        // positions in TyepList, as _refreshCounts expects.
        item->setVisible(type);
        if (!type) continue;
        const bool isChosen = i == m_childIndex;
        item->setTag(i);
        item->OnClick([this](D_Control* item) { _childItemClick(item); });
        item->Image("bg", isChosen ? "ui/res/button/btn_141_60.png" : "ui/res/button/btn_141_60_1.png");
        item->TextId("txt_info", type->NameId);
        item->Get<D_Label>("txt_info")->SetWidthLimit(true)->SetColor(isChosen ? Chosen : Other);
        showCount(*item, ValueOf(m_newCountMap, int(type->Type)));
    }
    _refreshShopSubData();
}

void ShopFrame::_classItemClick(D_Control* item) {
    // Ignores a touch that the list doesn't count as a click, and a click on the class already
    // open.
    if (!Get<D_ListBox>("left_list")->IsClicked() || item->getTag() == m_classId) return;
    m_classId = i16(item->getTag());
    // The old index belongs to another class's tabs, so the new class starts at its first.
    m_childIndex = 0;
    _removeGuide();
    _refresClassifyhList();
}

void ShopFrame::_childItemClick(D_Control* item) {
    if (item->getTag() == m_childIndex) return;
    m_childIndex = item->getTag();
    _removeGuide();
    // The class list is unaffected by a change of tab, so the chain starts one step later.
    _refresChildClassifyhList();
}

void ShopFrame::_refreshShopSubData() {
    auto* list = Get<D_ListBox>("right_list");
    const T_PayDataClassify* group = _class();
    if (!list) return;
    for (D_Canvas* row : list->GetItems())  // the list uses its rows again, and a card may have been turning
        if (D_Control* item = row->GetControl("item")) item->setScale(1);
    list->RemoveAll();
    list->setVisible(true);
    m_buildings.clear();
    // Also stops numbers still running, before the new view is drawn.
    _refreshAmounts();
    if (!group || group->TyepList.empty()) return;
    // The index must be in range here. The empty list has been excluded above, and
    // _refresChildClassifyhList keeps the index below the size.
    m_shopType = group->TyepList[m_childIndex];
    _setNotSceneView(m_shopType != Shop_SceneSkins);
    switch (group->ID) {
        case Class_Buildings:
        case Class_Defence:
            return _show_Building();
        case Class_Resources:
            return _show_Resources();
        case Class_Protection:
            return _show_Protect();
        case Class_SceneSkins:
            return _show_Scene();
        // A class with no case of its own leaves the list empty.
        default:
            return;
    }
}

void ShopFrame::_placePrice(D_Canvas& card) {
    constexpr float Gap = 10;
    // The order of the pair is the order of layout: icon, then price. With IsArial() it is laid
    // out from the far end.
    const std::vector<D_Control*> pair{card.Get("ico"), card.Get("txt_cost")};
    Tool_forceDoLayoutCenter(&card, Gap, {.fromFarEnd = IsArial(), .controls = &pair});
}

// Layouts have a ground and two glows behind the picture, or a button below it.
void ShopFrame::_greyCard(D_Canvas& item, bool isGrey) {
    constexpr Color Brown{147, 113, 69}, Dull{108, 108, 108};
    auto& card = *item.Get<D_Canvas>("item_canvas");
    for (const char* number : {"txt_time", "txt_num"}) card.Get<D_Label>(number)->SetColor(isGrey ? Dull : Brown);
    item.Grey("bg", isGrey);
    if (item.GetControl("red")) item.Grey("red", isGrey);
    card.Grey("icon", isGrey);
    for (const char* part : {"guang1", "guang2", "price"})
        if (card.GetControl(part)) card.Grey(part, isGrey);
    if (card.GetControl("lr")) card.Image("lr", isGrey ? "ui/res/newshop/bk2.png" : "ui/res/newshop/bk1.png");
}

// ---- what the player has

void ShopFrame::_refreshAmounts() {
    // A number still running would write its old progress over the amounts set below.
    m_money.Stop();
    m_crystal.Stop();
    const PlayerBase* player = GetMainPlayer();
    const std::pair<const char*, int> amounts[] = {
        {"num1", player->GetMoney()}, {"num2", player->GetCrystal()}, {"num3", player->GetCredit()}};
    for (const auto& [label, amount] : amounts) {
        if (!GetControl(label)) continue;
        Text(label, "%d", amount);
        // The tag remembers the number on display; _runAmount starts from it.
        Get(label)->setTag(amount);
    }
}

void ShopFrame::_setNotSceneView(bool show) {
    for (const char* control : {"icon1", "icon2", "icon3", "num1", "num2", "num3"}) Visible(control, show);
    for (const char* ground : {"bg1", "bg2"})  // some layouts have a ground for each currency
        if (D_Control* control = GetControl(ground)) control->setVisible(show);
    Visible({{"icon4", false}, {"num4", false}, {"icon5", false}, {"num5", false}});
    if (!show) return;
    // The place depends on the canvas: with a height of 60, an icon of 40 and an offset of -3, y
    // is 60 - 3 - 52 = 5.
    for (const auto& [icon, offset] : {std::pair("icon2", -3.f), std::pair("icon3", 1.f)})
        if (D_Control* control = GetControl(icon); control && control->GetCanvas())
            control->setPositionY(float(control->GetCanvas()->_height()) + offset - 1.3f * float(control->_height()));
}

void ShopFrame::_runAmount(const char* path, RunningNumber& number, int (*amount)()) {
    auto* label = Get<D_Label>(path);
    if (!label) return;
    // Text and tag change together at each step, so a run that is cut short leaves its last number
    // in the tag, and the next one starts there without a jump.
    const auto show = [=](int value) {
        label->SetText(value);
        label->setTag(value);
    };
    number.Run(label->getTag(), {.target = amount, .show = show, .icon = label, .beat = 1.1f, .grows = 0.3f});
}

void ShopFrame::UpdatePlayerInfoData(E_UpdatePlayerType kind, bool animate) {
    if (!IsShow()) return;
    // Credit is written directly and never runs; money and crystal run if asked to, and otherwise
    // all three amounts are set afresh.
    const bool isPurse = kind == Update_Money || kind == Update_Crystal || kind == Update_Credit;
    if (kind == Update_Money && animate)
        _runAmount("num1", m_money, [] { return GetMainPlayer()->GetMoney(); });
    else if (kind == Update_Crystal && animate)
        _runAmount("num2", m_crystal, [] { return GetMainPlayer()->GetCrystal(); });
    else if (kind == Update_Credit)
        Text("num3", "%d", GetMainPlayer()->GetCredit());
    else if (isPurse)
        _refreshAmounts();
    // The player's money has changed, and with it what he can buy.
    if (m_shopType == Shop_Resources && isPurse) _refreshGoods();
    // Protection is paid for with credit, so other resources don't affect these cards.
    if (m_shopType == Shop_Protection && kind == Update_Credit) _show_Protect();
    // This type can hold offers for credit beside those for real money, hence the redraw when
    // credit changes.
    if (m_shopType == Shop_Cash && (kind == Update_Credit || kind == Update_ShopStatus)) _refreshGoods();
    if (kind == Update_Buildings) RespBuyShopItemEx({});  // each builder raises the price of the next
}

// The argument is ignored: whatever was bought, the goods on show are drawn again, and just for
// the two types whose cards _refreshGoods updates here.
void ShopFrame::RespBuyShopItemEx(u16) {
    if (IsShow() && (m_shopType == Shop_Resources || m_shopType == Shop_Cash)) _refreshGoods();
}

void ShopFrame::RefreshOnPlacementContentStatus() {
    if (!IsShow() || !GetRoot()) return;
    // Both the global switch and the flag must be set for the free offer to appear.
    Visible("FreeGemImg", g_bTapJoy && IsTapjoyFlag());
    TextId("FreeGemImg.effLab", Phrase::Free);
}

// The player's id goes along as text.
void ShopFrame::TapjoyFunc() { PlatformImpl::getInstance()->TapjoyLink(std::to_string(GetUserId()), 0); }
