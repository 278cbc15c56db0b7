// The looks of the home city, among the goods.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Tool_Time.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

using engine::Color;

// The one in use comes first.
void ShopFrame::_show_Scene() {
    auto* list = Get<D_ListBox>("right_list");
    std::vector<const T_SceneSkinData*> skins;
    for (const auto& [id, skin] : ShopConfig::Get().sceneSkins) skins.push_back(&skin);
    const int used = GetMainPlayer()->GetSceneSkinId();
    std::ranges::stable_partition(skins, [=](const auto* skin) { return skin->SkinId == used; });
    list->Build(int(skins.size()));
    for (size_t i = 0; i < skins.size(); ++i) _initSceneItem(*list->Data(int(i))->Get<D_Canvas>("item"), *skins[i]);
}

void ShopFrame::_initSceneItem(D_Canvas& item, const T_SceneSkinData& skin) {
    enum { ForGood = 34792, Owned = 34793, Used = 34797 };
    constexpr Color Light{230, 230, 230}, Red{255, 0, 0}, Green{146, 244, 50}, White{255, 255, 255};
    auto& card = *item.Get<D_Canvas>("item_canvas");
    item.setTag(skin.SkinId);
    item.OnClick([this](D_Control* item) { _subListClick(item); });
    item.TextId("name", skin.SkinNameText);
    card.Image("icon", skin.Icon);

    const SceneSkin* held = my<Player_SceneSkin>()->GetSceneSkinInfo(skin.SkinId);
    const bool isHeld = held && held->active, isUsed = skin.SkinId == GetMainPlayer()->GetSceneSkinId();
    card.Visible({{"help", false},
                  {"txt_num", false},
                  {"txt_info", false},
                  {"time", isHeld},
                  {"txt_time", isHeld},
                  {"ico", !isHeld}});
    auto& price = *card.Get<D_Label>("txt_cost");
    if (isHeld) {
        card.Text("txt_time", held->forever ? GetTextInfo(ForGood) : FormateTime(held->seconds, Time_Seconds, true));
        price.SetTextId(isUsed ? Used : Owned);
        price.SetColor(isUsed ? Green : White);
        return;
    }
    const auto [kind, paidWith, count] = skin.SkinPrice;
    if (const T_ItemInfo* info = CItemMgr::GetItemDBInfo(u16(paidWith))) card.Image("ico", info->icon.data());
    price.SetText(count);
    price.SetColor(CItemMgr::m_pThis->GetItemNumByID(u16(paidWith)) < count ? Red : Light);
}
