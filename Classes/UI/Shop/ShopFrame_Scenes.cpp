// The shop's looks of the home city.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Player_SceneSkin.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

using engine::Color;

// Fills the shop's right-hand list with the city skins and keeps their remaining times current.
// _show_Scene writes the two glass counts, builds one row per configured skin and lets
// _initSceneItem put either the remaining time or the price on it. Whether a skin is held is
// decided by heldSkin, which gives null for an entry that is missing or inactive. A row's tag
// carries the skin id, and Update reads it to find the skin again.
static const SceneSkin* heldSkin(int id) {
    const SceneSkin* skin = my<Player_SceneSkin>()->GetSceneSkinInfo(id);
    return skin && skin->active ? skin : nullptr;
}

static std::string timeOf(const SceneSkin& skin) {
    constexpr int ForGood = 34792;
    return skin.forever ? GetTextInfo(ForGood) : FormateTime(skin.seconds, Time_Seconds, true);
}

// Looks are paid with painted glass. Rare glass is only shown if the player has some.
void ShopFrame::_showGlass() {
    constexpr u16 Glass = 37, RareGlass = 38;
    const auto show = [this](const char* icon, const char* number, u16 item, bool isShown) {
        Visible({{icon, isShown}, {number, isShown}});
        if (const T_ItemInfo* info = CItemMgr::GetItemDBInfo(item)) Image(icon, info->icon.data());
        Text(number, "%d", CItemMgr::m_pThis->GetItemNumByID(item));
    };
    show("icon5", "num5", Glass, true);
    const bool hasRareGlass = CItemMgr::m_pThis->GetItemNumByID(RareGlass) > 0;
    show("icon4", "num4", RareGlass, hasRareGlass);
    if (D_Control* ground = GetControl("bg2")) ground->setVisible(hasRareGlass);
}

// The present look comes first.
void ShopFrame::_show_Scene() {
    _showGlass();
    auto* list = Get<D_ListBox>("right_list");
    std::vector<const T_SceneSkinData*> skins;
    for (const auto& [id, skin] : ShopConfig::Get().sceneSkins) skins.push_back(&skin);
    const int used = GetMainPlayer()->GetSceneSkinId();
    // Moves the used skin to the front and keeps the others in their order: with 3 in use, 1, 2,
    // 3, 4 becomes 3, 1, 2, 4. If no skin matches, nothing moves.
    std::ranges::stable_partition(skins, [=](const auto* skin) { return skin->SkinId == used; });
    list->Build(int(skins.size()));
    for (size_t i = 0; i < skins.size(); ++i) _initSceneItem(*list->Data(int(i))->Get<D_Canvas>("item"), *skins[i]);
}

void ShopFrame::_initSceneItem(D_Canvas& item, const T_SceneSkinData& skin) {
    enum { Owned = 34793, Used = 34797 };
    constexpr Color Green{146, 244, 50}, White{255, 255, 255};
    auto& card = *item.Get<D_Canvas>("item_canvas");
    item.setTag(skin.SkinId);
    item.OnClick([this](D_Control* item) { _subListClick(item); });
    item.TextId("name", skin.SkinNameText);
    const bool hasOwnPlace = card.GetControl("skin");
    const char* picture = hasOwnPlace ? "skin" : "icon";
    card.Image(picture, skin.Icon);
    // The order counts: without a "skin" control, picture is "icon" itself, and the second entry
    // has to show again what the first one hid.
    card.Visible({{"icon", false}, {picture, true}});
    card.HideLeftovers({"guang1", "guang2"});
    _greyCard(item, false);

    const SceneSkin* held = heldSkin(skin.SkinId);
    const bool isUsed = skin.SkinId == GetMainPlayer()->GetSceneSkinId();
    // Time and price icon exclude each other: a held skin shows its time, another one its price
    // icon.
    card.Visible(
        {{"help", false}, {"txt_num", false}, {"txt_info", false}, {"time", held}, {"txt_time", held}, {"ico", !held}});
    auto& price = *card.Get<D_Label>("txt_cost");
    if (held) {
        card.Grey("time", false);  // a building may have left the card's control grey
        card.Text("txt_time", timeOf(*held));
        price.SetTextId(isUsed ? Used : Owned);
        price.SetColor(isUsed ? Green : White);
        // txt_cost says owned or used here; going on would overwrite it with the price.
        return _placePrice(card);
    }
    const auto [kind, paidWith, count] = skin.SkinPrice;
    if (const T_ItemInfo* info = CItemMgr::GetItemDBInfo(u16(paidWith))) card.Image("ico", info->icon.data());
    price.SetText(count);
    // Holding exactly the price is enough: at a price of 50, 49 counts as lacking and 50 doesn't.
    ShowLacking(price, CItemMgr::m_pThis->GetItemNumByID(u16(paidWith)) < count, {.enough = {230, 230, 230}});
    _placePrice(card);
}

void ShopFrame::Update(float) {
    // With another shop type, the list's tags need not be skin ids.
    if (!IsShow() || m_shopType != Shop_SceneSkins) return;
    auto* list = Get<D_ListBox>("right_list");
    for (int i = 0; i < list->Count(); ++i) {
        auto* item = list->Data(i)->Get<D_Canvas>("item");
        if (const SceneSkin* held = heldSkin(item->getTag())) item->Text("item_canvas.txt_time", timeOf(*held));
    }
}
