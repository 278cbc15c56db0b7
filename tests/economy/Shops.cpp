// The bag and the currency shops: the server takes and gives what they show.
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/SellCurrency.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Net/NetCenter/AllianceShopHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/GiftTexts.h"
#include "Classes/UI/Shop/ShopCurrency.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

// Plays a customer of the sample server. A test writes a known stock into the player's record,
// sends an order, then reads the same record again and compares what went and what came with the
// client's own tables and price functions. As the fixture fills the purse with this sum, the price
// paid is the sum less what is left. Where a test reads the client's own state after an order, the
// game has to run for a moment first, so that the answer arrives.
constexpr int Rich = 1'000'000;

// Each test starts in the city with the same large amount of each resource. kept() is a reference
// into the server's record, so a test can change the stock at any moment without a message.
struct Shops : testing::Test {
    void SetUp() override {
        game.enterCity();
        for (const sample::Resource& resource : sample::resources()) kept()[resource.name] = Rich;
    }
    Json::Value& kept() { return client().player(); }
    sample::Client& client() { return *game.server->player(); }
    // The leading :: is needed, since this member hides the free function of the same name.
    bool asks(const Message& request) { return ::asks(client(), request); }
    int count(int item) { return sample::countOfItem(client(), item); }
    // Sets the count and doesn't add to it, so own(item, 0) before an order makes the later count
    // equal to what was delivered.
    void own(int item, int count) { kept()["items"][std::to_string(item)] = count; }
    // What the target means depends on the mode: for a gift with a choice it is the place of the
    // chosen content, counted from 1, while a hero's card is used with -1.
    static Message use(int mode, int target, int item, int count) {
        Filled<MSG_REQUEST_USEITEM> request({.target = target, .use = mode});
        request->used({.id = u16(item), .count = u16(count)});
        return request;
    }
    static Message buyPublic(int shop, int goods, int count) {
        return Filled<MSG_REQUEST_BUYSHOPITEMPUBLIC>({.goods = u16(goods), .count = u16(count), .shop = u8(shop)});
    }

    Game game;
    CItemMgr* items = CItemMgr::m_pThis;
};

}  // namespace

// It does without the fixture, which would fill the purse and hide what a newcomer really has.
TEST(ShopsOfNewcomers, SellThemSomething) {
    Game game;
    game.enterCity();
    for (const char* currency : {"merit", "reputation", "victoryBadges", "loyalty"})
        EXPECT_GE(game.player()[currency].asInt(), 100) << currency;
}

// The first numbers of all such attributes in the row and below it
static std::set<int> named(sample::Row row, const char* attribute) {
    std::set<int> all;
    // std::stoi stops at the first character that isn't part of the number, so "120:3" gives 120.
    // It throws if the text doesn't begin with a number.
    if (row->Attribute(attribute)) all.insert(std::stoi(row->Attribute(attribute)));
    for (sample::Row child : row) all.merge(named(child, attribute));
    return all;
}
static std::set<int> soldForLoyalty() { return named(sample::table("ItemShop")->FirstChildElement("ScoreShop"), "Id"); }

// Books bring a certain talent or skill of soul arms, silk and tickets another look.
TEST(ShopsOfCollectors, SellWhatTalentsAndLooksAreMadeOf) {
    std::set<int> sold = soldForLoyalty();
    // Here the goods lie two levels deep, in groups, and of each only the first item that its
    // attribute names is counted as sold.
    for (sample::Row group : sample::table("PointShop"))
        for (sample::Row goods : group) sold.insert(sample::goods(goods->Attribute("ItemID")).at(0).id);
    // A 0 in these columns passes, as it names no item that a shop could sell.
    for (const auto& [table, attribute] :
         {std::pair("Talent", "ItemID"), {"SoularmsSkill", "ItemID"}, {"HeroSkin", "Item"}, {"HeroSkin", "TryItem"}})
        for (int item : named(sample::table(table), attribute)) EXPECT_TRUE(!item || sold.contains(item)) << item;
}

TEST(ShopsOfCollectors, SellForLoyaltyWhatPagesOfHeroesOfferThere) {
    // This asks for more than the test above: the loyalty shop itself must have the item, another
    // shop doesn't do, and a 0 is not let through.
    for (const auto& [table, attribute] :
         {std::pair("HeroAwake", "ItemNeed"), {"Soularms", "BaseItem"}, {"Soularms", "ItemNeed"}})
        for (int item : named(sample::table(table), attribute)) EXPECT_TRUE(soldForLoyalty().contains(item)) << item;
}

TEST_F(Shops, GoodsOfTwoTablesCostWhatTheirPagesSayUpToTheirLimits) {
    const auto check = [&](int shop, const char* currency, const std::vector<T_Reputation_Good_Info>& goods) {
        for (const T_Reputation_Good_Info& one : goods) {
            SCOPED_TRACE(testing::Message() << currency << " buys goods " << one.ID);
            kept()["heroes"] = Json::Value(Json::arrayValue);  // no heroes, so the lowest rank
            // A limit of 0 means that there is none, so 7 stand for any larger order.
            const int rank = 1, bulk = one.LimitNum ? one.LimitNum : 7;
            kept()[currency] = Rich;
            own(one.ItemID.id, 0);
            // Goods for a higher rank must not be delivered, and the checks of price and limit
            // below would make no sense for them.
            if (one.RankLimit > rank) {
                asks(buyPublic(shop, one.ID, 1));
                EXPECT_EQ(count(one.ItemID.id), 0) << "the page doesn't show it yet";
                continue;
            }
            if (one.LimitNum) {
                // One too many is refused as a whole and not cut down to the limit. This comes
                // before the real purchase, because afterwards it would fail just for being sold
                // out. With a limit of 5 and a price of 20, an order for 6 brings nothing, and
                // then 5 cost 100.
                asks(buyPublic(shop, one.ID, bulk + 1));
                EXPECT_EQ(count(one.ItemID.id), 0) << "there are not so many";
            }
            EXPECT_TRUE(asks(buyPublic(shop, one.ID, bulk)));
            EXPECT_EQ(Rich - kept()[currency].asInt(), one.Value * bulk);
            EXPECT_EQ(count(one.ItemID.id), one.ItemID.amount * bulk);
            // The purse is one short of a single price, so goods without a limit are refused too.
            // The last check makes sure that the refused order took nothing.
            kept()[currency] = one.Value - 1;
            own(one.ItemID.id, 0);
            asks(buyPublic(shop, one.ID, 1));
            EXPECT_EQ(count(one.ItemID.id), 0) << "sold out, or too dear";
            EXPECT_EQ(kept()[currency], one.Value - 1);
        }
    };
    check(1, "victoryBadges", StaticDB::GetEmblemGoods());
    check(2, "reputation", StaticDB::GetReputationGoods());
}

TEST_F(Shops, TheAllianceTakesBothPricesUpToItsLevelAndLimits) {
    constexpr int Level = 1;
    for (const auto& [id, goods] : StaticDB::GetConsortiaGoods()) {
        SCOPED_TRACE(id);
        // Fills both purses anew and empties the stock before it orders, then returns how many
        // items came. What was spent has therefore to be read before the next call.
        const auto buy = [&](int count) {
            own(goods.Item.id, 0);
            kept()["allianceWealth"] = kept()["alliancePoints"] = Rich;
            asks(Filled<MSG_REQUEST_GUILDSHOPBUY>({.goods = u16(id), .count = u16(count)}));
            // The parameter hides the fixture's count(), hence this->.
            return count > 0 ? this->count(goods.Item.id) : 0;
        };
        EXPECT_EQ(buy(goods.limited + 1), 0);
        // Goods that need a higher building bring 0, and the same equations then prove that
        // nothing was taken. Otherwise, with a limit of 3, 2 items in each and a price of 50,
        // there come 6 items for 150.
        const int bought = goods.Building > Level ? 0 : goods.limited;
        EXPECT_EQ(buy(goods.limited), bought * goods.Item.count);
        EXPECT_EQ(Rich - kept()["allianceWealth"].asInt(), bought * goods.UnitPrice);
        EXPECT_EQ(Rich - kept()["alliancePoints"].asInt(), bought * goods.UnitPrice1);
        EXPECT_EQ(buy(1), 0) << "none are left today";
        // The client keeps its own number of purchases and learns it from the answers, so they
        // have to reach it before the comparison.
        game.run(0.2f);
        EXPECT_EQ(my<Player_Consortia>()->GetGuildShopItemBuyNum(id), bought);
    }
}

// A player who stays past midnight sees the new goods, and never gets other goods than the chosen ones.
TEST_F(Shops, TheMeritShelfChangesOverNight) {
    const std::vector<ShopItem> before = items->GetShopItems(PropsShop_Merit);
    const i64 tomorrow = game.server->now() + 86400;
    game.server->now = [=] { return tomorrow; };
    const Message first = Filled<MSG_REQUEST_BUYSHOPITEM>({.goods = 0});
    // The client still shows yesterday's shelf while the server's day has changed. The order names
    // only a place, so it must be refused rather than filled with whatever lies there now.
    asks(first);
    EXPECT_EQ(kept()["merit"], Rich);
    game.run(0.2f);
    const std::vector<ShopItem> after = items->GetShopItems(PropsShop_Merit);
    EXPECT_NE(after, before);
    own(after[0].item, 0);
    // The same message succeeds now, since the client has seen the new shelf in the meantime.
    asks(first);
    EXPECT_GT(count(after[0].item), 0);
}

TEST_F(Shops, TheShelvesSellForThePriceInTheirPopUps) {
    for (const auto& [shop, currency] : {std::pair{PropsShop_Merit, "merit"}, {PropsShop_Score, "loyalty"}}) {
        const std::vector<ShopItem> shelf = items->GetShopItems(shop);
        // A short or empty shelf would let the loop below pass without testing much.
        ASSERT_GT(shelf.size(), 5u);
        for (const ShopItem& place : shelf) {
            SCOPED_TRACE(testing::Message() << currency << " buys item " << place.item);
            const auto goods = CItemMgr::GetGoodsDBInfo(shop, place.item);
            ASSERT_TRUE(goods);
            own(place.item, 0);
            kept()[currency] = Rich;
            // The two shops have messages of their own, and the one for loyalty also carries a
            // count. The first is turned into a Message so that both branches have a common type.
            const Message request =
                shop == PropsShop_Merit
                    ? Message(Filled<MSG_REQUEST_BUYSHOPITEM>({.goods = u16(place.slot)}))
                    : Filled<MSG_REQUEST_BUYBEST3SHOPITEM>({.always1 = 1, .goods = u8(place.slot), .count = 1});
            EXPECT_TRUE(asks(request));
            EXPECT_EQ(Rich - kept()[currency].asInt(), goods->GetPrice());
            EXPECT_EQ(count(place.item), goods->Number);
            const int before = kept()[currency].asInt();
            asks(request);
            // Compares two truths: where the shop limits numbers, the second order must leave the
            // purse as it was, and elsewhere it must be paid again. The purse was filled just
            // before, so it isn't money that is lacking.
            EXPECT_EQ(kept()[currency].asInt() == before, CItemMgr::IsShopPropsNumLimit(shop))
                << "there was one of it alone";
        }
    }
}

TEST_F(Shops, EverythingSellsForWhatTheBagSays) {
    for (const auto& [id, row] : StaticDB::GetItemDBInfos()) {
        const SellCurrency* currency = GetSellCurrency(row.SellType);
        SCOPED_TRACE(id);
        own(id, 3);
        // Finds the player's resource that belongs to a resource number by way of its kind of
        // reward, and gives 0 if there is none.
        const auto worth = [&](int resource) {
            int sum = 0;
            for (const sample::Resource& one : sample::resources())
                if (RewardTypeChangeResType(one.reward) == resource) sum = kept()[one.name].asInt();
            return sum;
        };
        // The purse isn't reset between items, so it is read anew before each sale.
        const int before = currency ? worth(currency->resource) : 0;
        asks(Filled<MSG_REQUEST_SELLITEM>({.item = u16(id), .count = 2}));
        // An item without a currency or with a value of 0 can't be sold, and all 3 stay in the
        // bag. With a value of 50, 2 of them bring 100 and 1 is left.
        const bool isForSale = currency && row.SellValue;
        EXPECT_EQ(count(id), isForSale ? 1 : 3);
        EXPECT_EQ(currency ? worth(currency->resource) - before : 0, isForSale ? 2 * row.SellValue : 0);
    }
}

TEST_F(Shops, GiftsHoldWhatTheyShowAsOftenAsTheySay) {
    constexpr int Openings = 4000, AtOnce = 10, OpenGift = 5;
    for (const auto& [id, row] : StaticDB::GetItemDBInfos()) {
        const T_GiftInfo* gift = StaticDB::GetGiftInfo(row.GiftId);
        // Gifts with a choice hold nothing by chance, and they have a test of their own below.
        if (!gift || gift->Tiptype == GiftTip_Choice) continue;
        SCOPED_TRACE(testing::Message() << "gift " << id);
        std::map<int, int> gained;
        for (int i = 0; i < Openings / AtOnce; ++i) {
            own(id, AtOnce);
            kept()["equipment"] = Json::Value(Json::objectValue);  // makes room for equipment
            // Emptying the contents before each opening leaves room for them, and makes their
            // count afterwards the gain of these ten gifts alone.
            for (const T_GiftItem& content : gift->items) own(content.id, 0);
            ASSERT_TRUE(asks(use(OpenGift, 1, id, AtOnce)));
            EXPECT_EQ(count(id), 0);
            for (const T_GiftItem& content : gift->items)
                if (content.kind == GiftKind_Item) gained[content.id] += count(content.id);
        }
        for (const T_GiftItem& content : gift->items) {
            if (content.kind != GiftKind_Item) continue;
            const std::string shown = GiftChance(*gift, content);  // "": the gift always holds it
            const double chance = shown.empty() ? 1 : std::stod(shown) / 100, expected = chance * Openings;
            // The count is divided by the size of a portion, to get the number of times that it
            // came. A shown 25 makes 1000 of 4000 openings, with a tolerance of five times the
            // root, about 158. For a certain content the tolerance is 0, so it must have come
            // exactly 4000 times.
            EXPECT_NEAR(gained[content.id] / content.count, expected, 5 * std::sqrt(expected) * (chance < 1))
                << content.id;
        }
    }
}

TEST_F(Shops, AGiftIsNotOpenedWhereItsContentsHaveNoRoom) {
    constexpr int Basket = 201, Notes = 111, OpenGift = 5;
    own(Basket, 2);
    // Leaves room for just 5 more, which has to be enough for one basket and too little for two.
    own(Notes, StaticDB::GetItemDBInfo(Notes)->StackNum - 5);
    // The order is refused as a whole: the first basket isn't opened either, although its contents
    // would fit.
    EXPECT_FALSE(asks(use(OpenGift, 1, Basket, 2)));
    EXPECT_EQ(count(Basket), 2);
    EXPECT_TRUE(asks(use(OpenGift, 1, Basket, 1)));
}

TEST_F(Shops, AChoiceGivesThatAlone) {
    constexpr int Parcels = 203, OptionalGift = 11;
    const T_GiftInfo* gift = CItemMgr::GetGiftOf(Parcels);
    own(Parcels, 5);
    for (const T_GiftItem& content : gift->items) own(content.id, 0);
    // Choices count from 1, so 0 and one more than the size are the nearest wrong ones on either
    // side.
    EXPECT_FALSE(asks(use(OptionalGift, int(gift->items.size()) + 1, Parcels, 1))) << "there is no such thing in it";
    EXPECT_FALSE(asks(use(OptionalGift, 0, Parcels, 1)));
    EXPECT_TRUE(asks(use(OptionalGift, 2, Parcels, 3)));
    EXPECT_EQ(count(Parcels), 2);
    // Choice 2 is index 1. Three parcels give its portion three times, and nothing else may have
    // come, not even from the refused orders.
    for (size_t i = 0; i < gift->items.size(); ++i)
        EXPECT_EQ(count(gift->items[i].id), i == 1 ? 3 * gift->items[i].count : 0);
}

TEST_F(Shops, PlacesInTheBagAndForHeroesCostWhatIsShown) {
    for (int bought = 0; items->GetCapacity() < items->GetLargestCapacity(); ++bought) {
        SCOPED_TRACE(items->GetCapacity());
        // Orders of 5 and 10 take turns, so that one of them may overshoot the largest bag. The
        // price is asked before the purchase, since it is the one that the player sees when he
        // orders.
        const int slots = bought % 2 ? 10 : 5, price = items->GetUnlockedItemGridByNeedGrid(slots);
        kept()["credit"] = Rich;
        const bool fits = items->GetCapacity() + slots <= items->GetLargestCapacity();
        EXPECT_EQ(asks(Filled<MSG_REQUEST_ADDITEMGRID>({.slots = u16(slots)})), fits);
        // The capacity is the client's, and the loop goes by it, so the answer has to arrive
        // before the next round.
        game.run(0.2f);
        if (!fits) break;
        EXPECT_EQ(Rich - kept()["credit"].asInt(), price);
    }
    kept()["credit"] = Rich;
    EXPECT_TRUE(asks(Filled<MSG_REQUEST_ADDHEROGRID>({.count = 3})));
    EXPECT_EQ(Rich - kept()["credit"].asInt(), 3 * StaticDB::GetHeroSettings().TakeHeroCash);
}

TEST_F(Shops, ChipsBuyHeroesOrTheirCards) {
    constexpr int Hero = 11, Card = 411, Price = 10, AltarPlaces = 20;
    const auto exchange = [](bool asCard, int count) {
        return Filled<MSG_REQUEST_BATCHEXCHANGEHEROCHIP>({.asCards = asCard, .hero = Hero, .count = count});
    };
    // Makes sure that the numbers above still agree with the tables, so that a changed table fails
    // here and not in a puzzling way below.
    ASSERT_EQ(StaticDB::GetHeroClipNum(Hero), u32(Price));
    ASSERT_EQ(CItemMgr::GetHeroPropMatchItemID(Hero), Card);
    const int heroes = int(kept()["heroes"].size());
    // The altar's places come on top of heroPlaces. With 3 heroes this sets -17, and -17 + 20
    // leaves room for those 3 and no more.
    kept()["heroPlaces"] = heroes - AltarPlaces;
    asks(exchange(false, 1));
    EXPECT_EQ(int(kept()["heroes"].size()), heroes) << "there is no place for him";
    kept()["heroPlaces"] = heroes - AltarPlaces + 2;
    EXPECT_TRUE(asks(exchange(false, 2)));
    EXPECT_EQ(int(kept()["heroes"].size()), heroes + 2);
    EXPECT_TRUE(asks(exchange(true, 3)));
    EXPECT_EQ(count(Card), 3);
    // Two heroes and three cards make 5 prices, so the exchange that found no place must have cost
    // nothing.
    EXPECT_EQ(Rich - kept()["heroClips"].asInt(), 5 * Price);
    kept()["heroClips"] = Price - 1;
    EXPECT_FALSE(asks(exchange(true, 1)));
}

TEST_F(Shops, EveryCardCallsItsHeroAndSellsForLessThanItCosts) {
    constexpr int PlainUse = 0, NameFragments = 5;
    ASSERT_FALSE(CItemMgr::GetHeroItems().empty());
    for (const auto& [hero, card] : CItemMgr::GetHeroItems()) {
        SCOPED_TRACE(testing::Message() << "card " << card << " of hero " << hero);
        const T_ItemInfo* row = StaticDB::GetItemDBInfo(card);
        ASSERT_TRUE(row);
        EXPECT_EQ(row->shop_unsing_limit, UseMode_InBag);
        const int price = int(StaticDB::GetHeroClipNum(hero));
        const bool sellsForThem = GetSellCurrency(row->SellType)->resource == NameFragments;
        // Who could buy a card for fragments and sell it for as many or more would gain without
        // end. Cards that can't be bought this way, or that sell for something else, are exempt.
        EXPECT_TRUE(!price || !sellsForThem || row->SellValue < price);
        // With no other heroes, the one who is called is certain to be the first in the list.
        kept()["heroes"] = Json::Value(Json::arrayValue);
        own(card, 1);
        EXPECT_TRUE(asks(use(PlainUse, -1, card, 1)));
        EXPECT_EQ(kept()["heroes"][0]["base"], hero);
    }
}

TEST_F(Shops, AChainOfMaterialsIsMadeStepByStep) {
    constexpr int Filings = 181, Wire = 182, Thread = 183;
    const auto make = [](int item, int count) {
        return Filled<MSG_REQUEST_ITEMEXCHANGE>({.item = u16(item), .count = u16(count)});
    };
    own(Filings, 24);
    own(Wire, 2);
    own(Thread, 0);
    // Each wire takes 5 filings, so 5 of them would need 25 and there are 24. Making 4 uses 20 and
    // leaves 4, and the thread then takes 5 of the 6 wires.
    EXPECT_FALSE(asks(make(Wire, 5)));
    EXPECT_FALSE(asks(make(Filings, 1))) << "nothing makes the first";
    EXPECT_TRUE(asks(make(Wire, 4)));
    EXPECT_EQ(count(Filings), 4);
    EXPECT_EQ(count(Wire), 6);
    EXPECT_TRUE(asks(make(Thread, 1)));
    EXPECT_EQ(count(Wire), 1);
    EXPECT_EQ(count(Thread), 1);
}

// A count has two bytes and a price four, so their product may not fit into four. Places in the bag come by fives.
TEST_F(Shops, HugeAndOddOrdersAreRefused) {
    for (const Message& order : std::initializer_list<Message>{
             buyPublic(2, 5, 65535), buyPublic(1, 6, 65535), buyPublic(2, 5, 0),
             Filled<MSG_REQUEST_BUYBEST3SHOPITEM>({.always1 = 1, .count = 65535}),
             Filled<MSG_REQUEST_ADDITEMGRID>({.slots = 65535}), Filled<MSG_REQUEST_ADDITEMGRID>({.slots = 9}),
             Filled<MSG_REQUEST_ADDHEROGRID>({.count = 255}), use(3, 0, 1, 65535),
             Filled<MSG_REQUEST_SELLITEM>({.item = 1, .count = 65535})}) {
        // The orders to use and to sell concern item 1. With 5 of it in the bag they fail for
        // their size, not because there is none.
        own(1, 5);
        // The answer isn't looked at, as what counts is that neither the items nor any resource
        // has changed.
        asks(order);
        EXPECT_EQ(count(1), 5) << order.id();
        for (const sample::Resource& resource : sample::resources())
            EXPECT_EQ(kept()[resource.name], Rich) << order.id();
    }
}
