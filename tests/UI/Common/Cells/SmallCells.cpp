// The smaller cells that show items, rewards and goods.
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemFrameCanvas.h"
#include "Classes/UI/Common/Cells/D_RewardItemCanvas.h"
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"
#include "Classes/UI/Common/Cells/D_ShopItemCanvas.h"
#include "tests/support/CellUi.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

using engine::Color;

namespace {

// Fills each small cell with known, unknown and empty goods and compares the pictures and texts of
// its parts. Two helpers serve the tests: picture reads what is really shown, and hold puts items
// into the bag through CItemMgr. One cell takes many values in a row, so a leftover from the value
// before makes a later check fail. The bag and the player's wealth are shared state, which is why
// tests that change them set them back to 0 at their end.
enum : u16 { Purse = 1, Unknown = 9999, Inscription = 101, Rune = 4103 };

// Gives an empty string if the part is no D_Image or is not visible, so "" in a check means that
// no picture is shown. Joining several results and comparing with "" checks them all at once.
template <class Cell>
std::string picture(CellUi<Cell>& ui, std::string_view path) {
    auto* image = dynamic_cast<D_Image*>(ui.part(path));
    return image && image->IsVisibleEx() ? image->GetImageName() : "";
}

// The count replaces the one held before and is not added to it: 25 shows as 25, and 0 clears the
// item.
void hold(u16 item, u16 count, u16 kind = 0) {
    MSG_RESP_UPDATE_ITEM update{};
    update.item = item;
    update.count = count;
    update.kind = kind;
    CItemMgr::m_pThis->UpdateOneItem(&update, false);
}

}  // namespace

TEST(SmallCells, ShowAnyReward) {
    CellUi<D_CommonRewardItemCanvas> ui("CommonRewardItemCanvas.xml");
    // The kind of the reward decides which part shows it, so each row names its part. An unknown
    // item of kind 5 loses its amount too, while kind 19 keeps its 4 without a picture.
    struct {
        TypeResInfoBig reward;
        const char *part, *picture, *amount;
    } const cases[] = {
        {{5, Purse, 3}, "ImageIcon", "icon/bag/purse1.png", "3"},
        {{5, Rune, 2}, "CanvasPosyItem.Image", "icon/Runes/11.png", "2"},
        {{5, Unknown, 2}, "ImageIcon", "", ""},
        {{12, 11, 1}, "CanvasHeroSoul.ImageHero", "icon/heronew/maren_s.png", "1"},
        {{12, Unknown, 1}, "CanvasHeroSoul.ImageHero", "", ""},
        {{19, Unknown, 4}, "ImageIcon", "", "4"},
        {{23, 1, 1}, "ImageIcon", "icon/holy/1.png", "1"},
        {{29, 2, 1}, "ImageIcon", "ui/res/Forge/p2.png", "1"},
        {{1, 0, 500}, "ImageIcon", "ui/res/giftbag/type_1.png", "500"},
    };
    for (const auto& [reward, part, shown, amount] : cases) {
        ui->SetItem(reward);
        EXPECT_EQ(picture(ui, std::string("CanvasItem.") + part), shown) << reward.kind;
        EXPECT_EQ(ui.text("CanvasItem.LabelNum"), amount) << reward.kind;
        EXPECT_FALSE(ui.part("CanvasItem")->IsTouchEnable());
    }
    BaseFrame owner;
    // A touch needs an owner frame, and also a kind that has something to explain: kind 29 stays
    // untouchable even with an owner.
    ui->SetItem({5, Purse, 3}, &owner);
    EXPECT_TRUE(ui.part("CanvasItem")->IsTouchEnable());
    ui->SetItem({29, 1, 1}, &owner);
    EXPECT_FALSE(ui.part("CanvasItem")->IsTouchEnable()) << "nothing explains these";
}

TEST(SmallCells, ShowTheChosenPartsOfAnItem) {
    using Cell = D_ItemCanvas;
    CellUi<Cell> ui("ItemCanvas.xml");
    hold(Purse, 25);
    // 25 are held, yet the label stays empty because Part_Count is not asked for.
    ui->SetItem(Purse, Cell::Part_Picture | Cell::Part_Quality);
    EXPECT_EQ(picture(ui, "ImgIcon"), "icon/bag/purse1.png");
    EXPECT_EQ(picture(ui, "Quality"), "ui/res/bag/green_quality.png");
    EXPECT_EQ(ui.text("LabelNum"), "");
    // The parts of a call replace those of the call before, so picture and quality have to vanish
    // here.
    ui->SetItem(Purse, Cell::Part_Count);
    EXPECT_EQ(picture(ui, "ImgIcon") + picture(ui, "Quality"), "");
    EXPECT_EQ(ui.text("LabelNum"), "25");
    // An unknown item gets the fallback picture even though no part is asked for.
    ui->SetItem(Unknown, 0);
    EXPECT_EQ(picture(ui, "ImgIcon"), "icon/bag/item0000.png");
    // Level and position of an inscription come along with Part_Picture; they have no flag of
    // their own in this call.
    ui->SetItem(Inscription, Cell::Part_Picture);
    EXPECT_EQ(ui.text("LvlLabel"), "1");
    EXPECT_EQ(picture(ui, "PosImg"), "ui/res/hero/posy_pos_1.png");
    ui->ClearItemInfo();
    EXPECT_EQ(picture(ui, "PosyIcon") + ui.text("LvlLabel"), "");
    hold(Purse, 0);
}

TEST(SmallCells, TellWhatIsTooDearOrSold) {
    using Cell = D_ShopItemCanvas;
    constexpr int All = Cell::Part_Picture | Cell::Part_Price | Cell::Part_Quality;
    CellUi<Cell> ui("ShopItemCanvas.xml");
    MSG_RESP_SHOPITEMINFO shelves{};
    const ShopItem goods[] = {{Purse, 0, 0}, {Purse, 1, 1}};
    shelves.count = 2;
    // The goods lie behind the head of the message, from byte 16 on, and count has to match the
    // number copied. Their order gives the index used below: 0 can be bought, 1 is sold out.
    std::memcpy(reinterpret_cast<char*>(&shelves) + 16, goods, sizeof goods);
    CItemMgr::m_pThis->RespShopItemInfo(&shelves);
    // Reading the price from the goods table keeps the test valid when the price changes. Wealth
    // of price - 1 is one too little and price is just enough, so both sides of the limit are
    // checked.
    const auto price = int(CItemMgr::GetGoodsDBInfo(PropsShop_Merit, Purse)->GetPrice());
    const auto color = [&] { return ui.get<D_Label>("Cell.LabelNum").GetColor(); };

    my<Player_Wealth>()->SetMeritWealth(price - 1);
    ui->SetItemIndex(PropsShop_Merit, 0, All);
    EXPECT_EQ(ui.text("LabelNum"), std::to_string(price));
    const Color tooDear = color();
    my<Player_Wealth>()->SetMeritWealth(price);
    ui->SetItemIndex(PropsShop_Merit, 0, All);
    EXPECT_NE(color(), tooDear);
    ui->SetItemIndex(PropsShop_Merit, 1, All);
    EXPECT_EQ(ui.text("LabelNum"), "None left");
    // With two goods the valid indexes are 0 and 1. Just outside them the cell has to be emptied,
    // not keep "None left".
    for (int beyond : {-1, 2}) {
        ui->SetItemIndex(PropsShop_Merit, beyond, All);
        EXPECT_EQ(ui.text("LabelNum") + picture(ui, "ImgIcon"), "") << beyond;
    }
    my<Player_Wealth>()->SetMeritWealth(0);
}

TEST(SmallCells, ShowWhatGiftsHold) {
    CellUi<D_RewardItemCanvas> ui("RewardItemCanvas.xml");
    ui->SetItemNew(Purse, 0);
    EXPECT_EQ(picture(ui, "ItemCanvs.ImgIcon"), "icon/bag/purse1.png");
    EXPECT_EQ(ui.text("LabelNum"), "");
    // A count of 0 is written out as X0 here, whereas SetItemNew above leaves the label empty for
    // it.
    ui->SetHoly(*StaticDB::GetHeroHolyInfo(1), true, 0);
    EXPECT_EQ(ui.text("LabelNum"), "X0");
    EXPECT_EQ(picture(ui, "ItemCanvs.ImgIcon"), "");

    CellUi<D_ItemFrameCanvas> frame("ItemFrameCanvas.xml");
    frame->SetItem(T_GiftItem{Purse, 5, 0, 6}, nullptr, true);
    EXPECT_EQ(frame.text("Num"), "x5");
    frame->SetItem(T_GiftItem{Unknown, 0, 0, 6}, nullptr, true);
    EXPECT_EQ(frame.text("Num") + picture(frame, "Icon"), "") << "nothing is left of the last one";
    // The last value is the kind. With item 0 the picture follows from the kind alone, so kind 2
    // gives type_2.png.
    frame->SetItem(T_GiftItem{0, 1, 0, 2}, nullptr, true);
    EXPECT_EQ(picture(frame, "Icon"), "ui/res/giftbag/type_2.png");
    frame->SetItem(T_GiftItem{0, 1, 0, 10}, nullptr, true);
    EXPECT_EQ(picture(frame, "Icon"), "") << "there is no such kind";
    frame->SetIconBKGVisible(true);
    EXPECT_EQ(picture(frame, "Bkg"), "ui/res/giftbag/item.png");
    frame->SetItem(T_GiftItem{11, 1, 0, GiftKind_Hero}, nullptr, true);
    EXPECT_EQ(picture(frame, "HeroCanvas.HeroImg"), "icon/hero/maren_s.png");
    EXPECT_EQ(frame.text("HeroCanvas.StarNum"), "1");
}

TEST(SmallCells, TellHowManyRunesAreMissing) {
    CellUi<D_RuneCanvas> ui("RuneCanvas.xml");
    ui->SetRune(Rune, 5, 0, 3);
    EXPECT_EQ(ui.text("LabelNum2") + ui.text("LabelNum"), "3/5");
    // AddNum returns the change that was really made. From 5, -9 is cut to -5 and leaves 0; then
    // +9 is cut to 5, the count given to SetRune.
    EXPECT_EQ(ui->AddNum(-9), -5) << "not below nothing";
    EXPECT_EQ(ui.text("LabelNum"), "0");
    EXPECT_EQ(ui->AddNum(9), 5) << "not above what there was";
    ui->SetUnknowRune(1);
    EXPECT_EQ(ui.text("LabelLevel"), "");
    ui->Clear();
    EXPECT_FALSE(ui->isVisible());
}
