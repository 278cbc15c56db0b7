// Every kind of action that costs something: what its dialog shows, which request follows, what the stand-in server
// takes, and whether the screen that asked comes back.
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/DBC/StaticDB_SevenDay.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/Net/NetCenter/GiftTaskHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/Net/NetCenter/SevenDayHandler.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewCreateFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "sample/server/Alliance.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

using sample::Message;

namespace {

// The dialog's pay button. The test clicks it, and shownPrice() reads the labels below it, so both
// break if the screen's layout moves it.
constexpr const char* Button = "CanvasMain.CanvasButtons.SubMitCanvas";
constexpr u8 NoGoblin = 255;  // the player chooses the goblin on the screen
// Plenty refills the balances before each payment. Unknown is the amount asked when a payment has
// no price function; the dialog must then show exactly 5. In some orders below it also stands as
// one of the arguments.
constexpr int Plenty = 100'000, Unknown = 5;

// For the buildings that World::enter() places under these names, id and base are the same number,
// so a name can serve as either in an order, a request or a price lookup. No building 9 is placed:
// Spyglass is what action 4 turns the Tower into. The enum is unscoped so that its values fit into
// the int lists.
enum E_Building { Altar = 2, Barracks = 3, Tower = 8, Spyglass = 9, Wall = 34, Tent = 61, Tree = 101 };
// Numbers used both in the player's starting state and in the orders, so the two can't drift
// apart. NoNest fills a 16-bit field of request 3407 completely.
constexpr int Militia = 1, Swarm = 1, Singer = 11, Ram = 40001, Stag = 40009, NoNest = UINT16_MAX, Eraser = 44;

// Stands in for the screen that opened the dialog. It shows nothing and only counts how often it
// is asked to show itself again, so a double return is noticed as well as a missing one.
struct Caller : BaseFrame {
    void ShowFrame() override { ++returns; }
    int returns = 0;
};

// Stays means that ShowFrame() isn't called on the asking screen, Returns that it is called once.
// Replies also expects one call, with a return value of 1 from the dialog instead of -1.
enum E_Then { Stays, Returns, Replies };  // Replies: the screen that asked sends the request itself

// A city in which everything can be bought, but whose player has no coins or crystal.
struct World : Game {
    // Writes the player's state into the server's record first and enters the city afterwards, so
    // the game starts from it. Many entries exist for one action of the table: changing a level,
    // an amount or an id here can change a price or a request expected there.
    void enter() {
        // Base is the kind of building and id the single one. They differ only for 35, a second
        // piece of wall with base 34, two fields away from the first. Action 18 upgrades both
        // together and so expects twice the price of one.
        constexpr struct {
            int id, base, level, x, y;
        } Buildings[] = {{1, 1, 8, 27, 27},   {2, 2, 5, 37, 27},      {Barracks, 3, 5, 37, 35}, {4, 4, 2, 27, 37},
                         {5, 5, 2, 19, 19},   {6, 6, 8, 27, 19},      {7, 7, 8, 35, 19},        {Tower, 8, 4, 45, 27},
                         {25, 25, 5, 19, 37}, {Tree, 101, 1, 13, 23}, {15, 15, 1, 44, 20},      {Wall, 34, 1, 46, 34},
                         {35, 34, 1, 46, 36}, {Tent, 61, 1, 5, 45},   {12, 12, 1, 37, 44}};
        Json::Value& own = Game::player();
        for (const auto& [id, base, level, x, y] : Buildings) {
            Json::Value& building = own["buildings"].append(Json::objectValue);
            building["id"] = id;
            building["base"] = base;
            building["level"] = level;
            building["x"] = x;
            building["y"] = y;
            building["done"] = Json::Int64(0);
            building["since"] = Json::Int64(server->now());
            // The building of base 15 holds hero 2, the one that is still waiting to revive.
            if (base == 15) building["hero"] = 2;
        }
        for (int id : {1, 2}) {
            Json::Value& hero = own["heroes"].append(Json::objectValue);
            hero["id"] = id;
            hero["base"] = 14;
            hero["exp"] = 0;
            // Only hero 2 has a revival time, an hour ahead. Action 23 pays to shorten that wait,
            // so the time must not run out while the actions before it are played.
            hero["revives"] = Json::Int64(id == 2 ? server->now() + 3600 : 0);
        }
        for (int id : {Ram, Stag}) {
            Json::Value& pet = own["pets"][std::to_string(id)] = Json::objectValue;
            // The Ram's level 3 is the level whose Mana action 53 expects to pay. The Stag, with
            // level 22 and a talent, is for action 128, which pays for talents.
            pet["level"] = id == Ram ? 3 : 22;
            pet["cards"] = 500;
            pet["skillExp"] = 1;
            pet["talent"] = id == Stag ? 42101 : 0;
        }
        // Egg 2 is the one that action 54 hatches.
        own["eggs"]["2"] = 5;
        // Kind 0 is the one that action 70 asks to recover.
        own["missed"]["0"] = 2;
        // The number of whole days since the epoch: dividing seconds by 86400 drops the time of
        // day, so 172900 would give day 2.
        own["lastDay"] = Json::Int64(server->now() / 86400);
        own["heroPlaces"] = 60;
        // Action 25 gives away two of these, so at least two must be there.
        own["items"][std::to_string(Eraser)] = 9;
        // The next goblin is an hour off, so the one placed below is the goblin that action 67
        // deals with. It sits in the Tent and has event 1, the event whose DoubleCash is the
        // expected price.
        own["goblins"]["next"] = Json::Int64(server->now() + 3600);
        Json::Value& goblin = own["goblins"]["all"].append(Json::objectValue);
        goblin["slot"] = 0;
        goblin["event"] = 1;
        goblin["building"] = Tent;
        own["recruits"]["welcomed"] = true;
        // The next free recruit lies an hour ahead, since the draws in the table are expected to
        // cost credit.
        own["recruits"]["free"] = Json::Int64(server->now() + 3600);
        enterCity();
        // Gives the game time to take in the server's answers before anything reads its state.
        run(0.5f);
    }
    // Brings a balance to a fixed amount by booking the difference. With 300 held and 100000
    // wanted it adds 99700; with 0 wanted it books -300.
    void set(sample::E_Kind kind, int amount) {
        change(*server->player(), kind, amount - sample::amount(*server->player(), kind));
    }
    // Chooses a banner in the window that founds an alliance.
    void chooseBanner(const char* cell) {
        ConsortiaNewCreateFrame::m_pThis->Show(false);
        run(0.2f);
        // Action 27 expects this very name in its request, so the two must be changed together.
        ConsortiaNewCreateFrame::m_pThis->Text("CanvasMain.CanvasBody.EditBoxName", "Lamp Lighters");
        // The button on the first window leads to the second, where the cell is tapped, so the
        // order matters, as does the pause after each tap. Only the first pair is spelled out: the
        // element type is deduced from it, and the braces after it are converted.
        for (const auto& [screen, button] :
             {std::pair("ConsortiaNewCreateFrame", "#ButtonFlag"), {"ConsortiaNewFlagsFrame", cell}}) {
            tap(screen, button);
            run(0.5f);
        }
    }
    // How much the player has of the resource or item that pays.
    int held(E_PayInfoType with, const std::vector<int>& order) {
        const Json::Value& own = Game::player();
        if (with == Pay_HeroClip) return own["heroClips"].asInt();
        if (with == Pay_OwnConsortiaWealth) return own["allianceWealth"].asInt();
        if (with == Pay_Item) return own["items"][std::to_string(order[0])].asInt();
        if (with == Pay_ConsortiaWealth) return (*sample::allianceOf(*server->player()))["wealth"].asInt();
        // Coins and crystal end up here too, under credit. The player has none of them, so the
        // dialog asks for credit instead, and that is the balance to watch.
        return own[with == Pay_Diamond ? "diamonds" : "credit"].asInt();
    }
    // Reaches the player as the game knows it, while player() gives the server's record. In the
    // table, w->... therefore asks the client and w.player() changes the server.
    Player* operator->() const { return my<Player>(); }
};

// What DoPay() is asked to charge. The default is used for payments without a price function.
struct Price {
    E_PayInfoType with = Pay_Credit;
    int amount = Unknown;
    Price() = default;
    Price(E_PayInfoType with, int amount) : with(with), amount(amount) {}
    // Takes over the game's own answer, so the kind of payment comes from the game too and isn't
    // fixed by the test.
    Price(const PayInfo& price) : with(price.type), amount(price.amount) {}
};

Price credit(int amount) { return {Pay_Credit, amount}; }
// Coins and crystal are prices the player can't meet directly. The number on the button is then
// the credit they are exchanged for, not this amount.
Price coins(int amount) { return {Pay_Money, amount}; }
Price crystal(int amount) { return {Pay_Crystal, amount}; }

// One row of the table. The type and order go to DoPay() as they are. The requests are complete
// messages, compared byte by byte; an empty list means that no request known to the table may be
// sent.
struct Payment {
    int type;
    std::vector<int> order;
    E_Then then;
    std::vector<Message> requests;
    // Called only just before its dialog opens, because it may depend on what earlier actions did
    // and may itself prepare the world. It is a plain function pointer, so the lambdas can't
    // capture anything: what they need must come through World or from global functions.
    Price (*price)(World&) = nullptr;  // as the game computes it; the server must take the same
};

// The first banner that costs something. The table of banners must have one, since the result of
// the search is used unchecked. Action 28 expects this banner behind the first cell of the
// window's second list.
const T_CorpsBannerInfo& pricedBanner() {
    return *std::ranges::find_if(StaticDB::GetCorpsBanners(), [](const auto& banner) { return banner.Cash > 0; });
}

// An offer of the first week's first day.
const T_SevenDayTask& offer() {
    // The DailyType that marks a task as an offer. The task found gives action 107 its id and, in
    // TaskNum2, its price, so both come from the same entry.
    constexpr u8 Offers = 4;
    return *std::ranges::find(StaticDB::GetSevenDayTaskByTypeID(1), Offers, &T_SevenDayTask::DailyType);
}

// Builds the table once, after the city is entered. The order of the rows matters, as the actions
// share one world: 2 starts the work on the Altar that 10 finishes, 7 the training that 11
// finishes, 8 the upgrade that 12 finishes and 6 the one that 13 finishes. The expected requests
// are fixed here, while the prices are worked out later, row by row.
std::vector<Payment> all(World& world) {
    const i64 me = GetUserId();
    // Read before action 27 founds an alliance. Action 55 comes earlier in the table and so
    // expects this id, while 30 and 56 come later and expect the new one.
    const int alliance = GetMainPlayer()->GetConsortiaMySelf()->consortiaId;
    // With alliances 1 and 2 present the loop stops at 3. The alliance from action 27 is expected
    // to get that id, so no other may be founded in between.
    int founded = 1;  // the first id that no alliance has
    while (sample::alliances(*world.server).isMember(std::to_string(founded))) ++founded;
    // Request 1072 is shared by several actions: the number at byte 16 tells them apart, and up to
    // two arguments follow. operation(39, 4, 2) thus has 39 at byte 16, 4 at 20 and 2 at 24.
    const auto operation = [](int number, int first, int second = 0) {
        return Message(1072, 40).set<i32>(16, number).set<i32>(20, first).set<i32>(24, second);
    };
    const auto spell = [](int id) { return Message(1605, 16).set<i32>(8, id).set<u8>(12, 1); };
    // The number of heroes, 1 or 10, is the last of the 13 bytes. Actions 50 and 51 build the
    // message themselves because they also set byte 8.
    const auto draw = [](int heroes) { return Message(1502, 13).set<u8>(12, u8(heroes)); };
    // Like operation(), but for request 6526: the kind at byte 16 equals the second number of the
    // order, 21 in action 73 and 26 in action 122.
    const auto diamonds = [](int kind, int first, int second) {
        return Message(6526, 36).set<i32>(16, kind).set<i32>(20, first).set<i32>(24, second);
    };
    // clang-format off
    return {
        {1, {Tower, 0, 5, 5}, Stays,
         {Message(1300, 24).set<i32>(8, Tower).set<i32>(12, -1).set<u16>(16, 5).set<u16>(18, 5).set<i32>(20, 1)},
         [](World& w) { return Price(w->GetPayInfoBuilding(Tower, 1)); }},
        {2, {Altar, 0}, Stays, {Message(1300, 24).set<i32>(12, Altar).set<i32>(20, 1)},
         [](World& w) { return Price(w->GetPayInfoBuilding(Altar, 6)); }},
        {3, {Tree, 0}, Stays, {Message(1325, 16).set<i32>(8, Tree).set<i32>(12, 1)},
         [](World& w) { return Price(w->GetPayInfoBuilding(101, 1)); }},
        {4, {Tower, Spyglass}, Stays, {Message(1321, 16).set<i32>(8, Tower).set<i32>(12, Spyglass)},
         [](World&) { return coins(StaticDB::GetBuildLvlInfo(Spyglass, 4)->Upgrade_Gold); }},
        {5, {Swarm}, Returns, {spell(Swarm)}, [](World&) { return coins(StaticDB::GetMagicLvlInfo(Swarm, 1)->Gold); }},
        {6, {Swarm}, Returns, {Message(1600, 16).set<i32>(8, Swarm).set<u8>(12, 1)},
         [](World&) { return coins(StaticDB::GetMagicLvlInfo(Swarm, 1)->UpgradeGold); }},
        {7, {Barracks, Militia, 3}, Returns,
         {Message(1403, 18).set<i32>(8, Barracks).set<i32>(12, Militia).set<u8>(16, 3).set<u8>(17, 1)},
         [](World&) { return crystal(3 * StaticDB::GetSoldierLvlInfo(Militia, 1)->BuildCrystal); }},
        {8, {Militia}, Returns, {Message(1411, 12).set<i32>(8, Militia)},
         [](World&) { return coins(StaticDB::GetSoldierLvlInfo(Militia, 1)->UpgradeMoney); }},
        {9, {}, Stays, {Message(1328, 8)}, [](World& w) { return credit(w->GetAddQueueCredit()); }},
        {10, {Altar}, Stays, {Message(1311, 12).set<i32>(8, Altar)},
         [](World& w) { return credit(w->BuildingTimeExchange(w->GetBuilding(Altar))); }},
        {11, {Barracks}, Stays, {Message(1414, 12).set<i32>(8, Barracks)},
         [](World& w) { return credit(w->SoldierTimeExchange(int(w->GetBuildSoldierList(Barracks)->front().time))); }},
        {12, {}, Returns, {Message(1415, 8)},
         [](World& w) { return credit(w->TimeExchange(int(w->GetUpgradeSoldierTime()))); }},
        {13, {0}, Returns, {Message(1607, 8)},
         [](World& w) {
             w.player()["heroPlaces"] = 0;  // else no more can be bought
             // Action 6 started this upgrade, and the time it still needs sets the price. The
             // places emptied above stay empty until action 15 restores them.
             return credit(w->TimeExchange(int(w->GetUpgradeMagicTime()))); }},
        {14, {}, Returns, {Message(1512, 12).set<u8>(8, 1)},
         [](World&) { return credit(StaticDB::GetHeroSettings().TakeHeroCash); }},
        {15, {0, 500, 0}, Returns, {Message(1323, 16).set<i32>(12, 500)},
         [](World& w) {
             constexpr u8 Places = 60;  // for those who are drawn below
             w.player()["heroPlaces"] = Places;
             // Writing to the record changes only the server's side. This message tells the game
             // about the places too.
             w.server->player()->send(sample::Filled<MSG_RESP_ADDHEROGRID>({.unlocked = Places}));
             // 500 is the missing amount given in the order, and it returns at byte 12 of the
             // request.
             return credit(w->ProduceExchange(500, Pay_Money)); }},
        {16, {1, 24}, Returns, {Message(1331, 16).set<i32>(12, 1)},
         [](World&) { return credit(int(ShopFrame::m_pThis->GetShopData(Shop_Protection)->PayList[1].price)); }},
        {17, {}, Returns, {Message(1807, 8)}, [](World& w) {
             w.player()["campaign"]["left"] = 0;
             return credit(StaticDB::GetDungenSettings().Cash); }},
        {18, {Wall, 35}, Stays, {Message(1333, 216).set<i32>(8, 2).set<u16>(12, Wall).set<u16>(14, 35).set<u8>(212, 1)},
         [](World& w) { return coins(2 * w->GetPayInfoBuilding(Wall, 2).amount); }},
        {19, {1}, Returns, {}},
        {20, {Singer}, Returns, {Message(1510, 12).set<i32>(8, Singer)},
         [](World&) { return Price(Pay_HeroClip, int(StaticDB::GetHeroClipNum(Singer))); }},
        {23, {2}, Stays, {Message(1518, 12).set<i32>(8, 2)},
         [](World&) { return credit(StaticDB::GetHeroRevivCash()); }},
        {29, {}, Stays, {Message(1750, 64).set<i64>(8, me).set<u8>(56, 1)}},
        {31, {1, 0, 5}, Stays, {Message(1920, 10).set<u16>(8, 1)}, [](World& w) {
             // The test has just set the coins to 0, so they are given back here before the
             // request goes out. This has to happen inside the price function, as anything earlier
             // would be wiped.
             w.set(sample::Money, 10000);
             RequestBattletaskguide();
             // Lets the answer arrive before the price is asked for. The request itself isn't held
             // against the action, because the test discards what was sent before the dialog
             // opens.
             w.run(0.3f);
             return credit(StaticDB::GetRTQuickFinishCost(1)); }},
        {32, {4}, Stays, {Message(1921, 8)}},
        {33, {4, 1, 1, 0}, Stays, {Message(1923, 10).set<u16>(8, 4)}},
        {34, {}, Stays, {Message(1926, 8), Message(1921, 8)}, [](World& w) {
             // Replaces whatever the actions before this one left on the board, so this one begins
             // with an empty board.
             w.player()["board"] = Json::objectValue;
             return coins(10000); }},
        {35, {4}, Stays, {Message(2508, 12).set<i32>(8, 4)}},
        {36, {1, 5, 11}, Returns, {Message(2512, 8)}},
        {37, {}, Returns, {Message(2518, 12).set<u16>(8, 5)},
         [](World&) { return credit(CItemMgr::m_pThis->GetUnlockedItemGridCost()); }},
        {38, {}, Stays, {Message(2123, 8)}},
        {39, {10, 3}, Stays, {Message(2114, 8)}},
        {40, {3}, Stays, {}},  // spells can only be made for coins
        {41, {1}, Returns, {}},
        {42, {1}, Returns, {}},
        {43, {}, Stays, {}},
        {44, {1}, Returns, {}},
        {45, {}, Returns, {}},
        {46, {}, Returns, {draw(1)}, [](World& w) { return credit(w->GetPrivilegeHeroDrawCash(1)); }},
        {47, {}, Returns, {draw(1)}, [](World& w) { return credit(w->GetPrivilegeHeroDrawCash(1)); }},
        {48, {}, Returns, {draw(10)}, [](World& w) { return credit(w->GetPrivilegeHeroDrawCash(10)); }},
        {49, {}, Stays, {draw(10)}, [](World& w) { return credit(w->GetPrivilegeHeroDrawCash(10)); }},
        {50, {}, Returns, {Message(1502, 13).set<i32>(8, 1).set<u8>(12, 1)}},
        {51, {}, Returns, {Message(1502, 13).set<i32>(8, 1).set<u8>(12, 1)}},
        {52, {51}, Returns, {Message(1934, 10).set<u16>(8, 51)}, [](World& w) {
             w->DoRequestGiftTaskInfo(0);
             // The price is read from the gift tasks, which arrive from the server, so it waits
             // until they are complete and not for a fixed time.
             w.runUntil([&w] { return w->IsGiftInfoComplete(); });
             return credit(int(w->GetSubConmmentByTaskId(51)->value)); }},
        {53, {Ram}, Returns, {Message(3409, 12).set<u16>(8, u16(Ram)).set<u8>(10, 1)},
         [](World&) { return crystal(StaticDB::GetPetLvlItem(3)->Mana); }},
        {54, {NoNest, 2, PetOpen_Credit}, Stays,
         {Message(3407, 13).set<u16>(8, NoNest).set<u16>(10, 2).set<u8>(12, PetOpen_Credit)},
         [](World&) { return credit(Player_Pet::GetHatchPrice(Player_Pet::m_pThis->GetHatchTime(2))); }},
        {55, {4, 5, 12, 14}, Stays, {Message(3505, 40).set<i64>(8, me).set<i32>(16, alliance).set<i32>(24, 4)
              .set<i32>(28, 5).set<u16>(32, 12).set<u16>(34, 14)}},
        {57, {4}, Returns, {Message(3654, 12)}},
        {58, {4}, Stays, {Message(3654, 12).set<u8>(8, 4)}},
        {59, {0}, Replies, {}},
        {60, {1}, Replies, {}},
        {61, {1, 3, 2}, Replies, {}},
        {62, {2}, Replies, {}},
        {63, {}, Stays, {}},
        {64, {300}, Stays, {Message(3852, 19).set<u16>(16, 300).set<u8>(18, 1)}},
        {65, {}, Returns, {}},
        {66, {}, Returns, {}},
        {67, {Tent, 2}, Stays, {Message(1346, 16).set<i32>(8, Tent).set<u8>(12, 2).set<u8>(14, 1)},
         [](World&) { return credit(StaticDB::GetGoblinEventInfo(1)->DoubleCash); }},
        {68, {1}, Returns, {}},
        {69, {4, 10}, Returns, {Message(6092, 28).set<u8>(26, 4).set<u8>(27, 10)}},
        {70, {0}, Returns, {Message(1672, 12).set<u8>(8, 1)},
         [](World& w) { return credit(w->GetResRecoveryPrice(0)); }},
        {71, {0, 5}, Stays, {Message(1234, 12).set<u8>(8, 1)},
         [](World&) { return credit(Player_Frd::m_pThis->GetFLReGemCost()); }},
        {72, {4}, Returns, {Message(1065, 9).set<u8>(8, 4)}},
        {73, {20, 21, -1, -1}, Stays, {diamonds(21, -1, -1)},
         [](World& w) { return Price(Pay_Diamond, w->GetHeroACInfo().coinPrice); }},
        {74, {101, 2}, Returns, {Message(1952, 11).set<u16>(8, 101).set<u8>(10, 2)}, [](World& w) {
             // Makes the server offer the gift that this action buys. Actions 75 and 122 name the
             // same gift, 101, and 122 looks it up without asking again, so they must stay after
             // this one.
             RequestTriggerGiftLack(0, Lack_Heroes);
             w.run(0.5f);
             // The order counts rows from 1, the list from 0: row 2 of gift 101 is Rows()[1]. In
             // the same way, action 122 orders row 3 and reads Rows()[2].
             return credit(Player_TriggerGift::m_pThis->GetOffers()[0].pack.Rows()[1].creditPrice); }},
        {75, {101, 2}, Stays, {Message(1952, 11).set<u16>(8, 101).set<u8>(10, 2)}},
        {76, {1}, Returns, {}},
        {77, {1}, Returns, {}},
        {78, {}, Returns, {draw(1)}, [](World& w) { return credit(w->GetPrivilegeHeroDrawCash(1)); }},
        {79, {}, Returns, {draw(1)}, [](World& w) { return credit(w->GetPrivilegeHeroDrawCash(1)); }},
        {80, {}, Returns, {draw(10)}, [](World& w) { return credit(w->GetPrivilegeHeroDrawCash(10)); }},
        {81, {}, Returns, {draw(10)}, [](World& w) { return credit(w->GetPrivilegeHeroDrawCash(10)); }},
        {82, {}, Returns, {}},
        {83, {5, 4, 7}, Returns, {Message(6102, 26).set<u8>(24, 4).set<u8>(25, 7)}},
        {84, {1, 0, Unknown}, Replies, {}},
        {85, {}, Returns, {}},
        {86, {5, 9}, Returns, {Message(6096, 9).set<u8>(8, 2)}},
        {87, {5, 9}, Returns, {Message(6096, 9).set<u8>(8, 2)}},
        {88, {5, 9}, Returns, {Message(6096, 9).set<u8>(8, 2)}},
        {89, {5, 9}, Returns, {Message(6096, 9).set<u8>(8, 2)}},
        {90, {5, 9}, Returns, {Message(6096, 9).set<u8>(8, 2)}},
        {91, {5, 9}, Returns, {Message(6096, 9).set<u8>(8, 2)}},
        {92, {4}, Returns, {Message(1867, 13).set<i32>(8, 4).set<u8>(12, 1)}},
        {93, {4}, Returns, {Message(1867, 13)}},
        {94, {601}, Returns, {Message(3544, 24).set<u16>(20, 60)}},
        {95, {1}, Stays, {Message(1420, 1003).set<u8>(1001, 1)}},
        {96, {1}, Stays, {Message(1420, 1003).set<u8>(1001, 1).set<u8>(1002, 1)}},
        {97, {}, Replies, {}},
        {98, {7, 0}, Returns, {Message(2528, 10).set<u8>(8, 7)},
         [](World&) { return credit(StaticDB::GetPrivilegeList(2)[1].Gem); }},
        {99, {}, Stays, {}},
        {100, {1, 2, 3}, Stays, {}},
        {101, {4, 5}, Returns, {Message(6148, 28).set<u8>(26, 4).set<u8>(27, 5)}},
        {102, {4}, Returns, {Message(6158, 21).set<u8>(20, 4)}},
        {103, {4}, Returns, {Message(6156, 27).set<u8>(26, 4)}},
        {104, {}, Returns, {Message(3633, 9).set<u8>(8, 1)}},
        {105, {}, Returns, {Message(3633, 9)}},
        {106, {4}, Returns, {Message(1974, 9).set<u8>(8, 4)}},
        {107, {TargetAward_Task, offer().TaskId}, Returns,
         {Message(1947, 10).set<u8>(8, 1).set<u8>(9, u8(offer().TaskId))},
         [](World&) { return credit(offer().TaskNum2); }},
        {108, {4}, Returns, {Message(6179, 9).set<u8>(8, 4)}},
        {109, {}, Returns, {}},
        {110, {4}, Returns, {Message(1533, 428).set<i32>(8, 4).set<u8>(425, 1)}},
        {111, {4}, Returns, {Message(2734, 21).set<u8>(16, 4).set<u8>(17, 1)}},
        {112, {}, Stays, {}},
        {113, {1, 2, 3, 4}, Returns,
         {Message(6307, 20).set<u16>(8, 4).set<u8>(10, 1).set<i32>(12, 3).set<u16>(16, 1).set<u16>(18, 2)}},
        {114, {1, 2, 3, 4}, Returns,
         {Message(6309, 20).set<u16>(8, 4).set<u8>(10, 1).set<i32>(12, 3).set<u16>(16, 1).set<u16>(18, 2)}},
        {115, {}, Returns, {Message(1350, 13).set<i32>(8, -2).set<u8>(12, NoGoblin)}},
        {116, {}, Returns, {Message(1346, 16).set<i32>(8, -2).set<u8>(12, 1).set<u8>(13, NoGoblin)}},
        {117, {4, 68}, Returns, {Message(4372, 84).set<u8>(80, 4).set<u8>(82, 4)}},
        {118, {4, 5}, Returns, {Message(6354, 12).set<u16>(8, 4).set<u8>(10, 5).set<u8>(11, 1)}},
        {119, {4}, Returns, {Message(3245, 20).set<i64>(8, me).set<u8>(16, 4)}},
        {120, {4}, Returns, {Message(3243, 20).set<i64>(8, me).set<u8>(16, 4).set<u8>(17, 1)}},
        {121, {4}, Returns, {Message(6358, 12).set<u16>(8, 4).set<u8>(10, 1)}},
        {122, {20, 26, 101, 3}, Stays, {diamonds(26, 101, 3)},
         [](World&) { return Price(Pay_Diamond, int(Player_TriggerGift::m_pThis->Find(101)->pack.Rows()[2].price)); }},
        {123, {0}, Stays, {}},
        {124, {}, Returns, {operation(15, 0)}},
        {125, {159, 4}, Stays, {Message(6535, 20).set<u8>(17, 4).set<u8>(18, 1)}},
        {126, {158, 0, 9}, Stays, {Message(6531, 19).set<u8>(17, 1).set<u8>(18, 1)}},
        {127, {4}, Stays, {}},  // no enrolment is open
        {128, {Stag}, Returns, {Message(3409, 12).set<u16>(8, u16(Stag)).set<u8>(11, 3)},
         [](World&) { return credit(StaticDB::GetPetTalentSettings().Cash); }},
        {129, {3, 300, 4}, Stays, {Message(6604, 24).set<i32>(16, 300).set<u8>(20, 4).set<u8>(21, 1)}},
        {130, {}, Stays, {Message(3436, 16).set<u8>(12, 1)}},
        {131, {0}, Stays, {}},
        {132, {4, 2}, Stays, {operation(39, 4, 2)}},
        {133, {4}, Stays, {Message(6205, 40).set<i64>(8, me).set<u8>(36, 4)}},
        {134, {}, Stays, {Message(2171, 8)}},
        {135, {Unknown, 61}, Stays, {Message(6569, 8)}},
        {136, {Unknown, 62, 4}, Stays, {Message(6571, 9).set<u8>(8, 4)}},
        {137, {3, 4, 5}, Stays, {Message(6574, 28).set<u8>(16, 4).set<u8>(18, 5)}},
        {138, {Unknown, 4}, Stays, {Message(6584, 24).set<i64>(8, me).set<u8>(16, 4)}},
        {139, {Unknown, 4, 2, 4}, Stays, {Message(6582, 28).set<i64>(8, me).set<u8>(16, 4).set<u8>(17, 2)}},
        {140, {Unknown, 4, 2}, Stays, {Message(6624, 24).set<i64>(8, me).set<u8>(20, 2).set<u8>(22, 4)}},
        {141, {3, Unknown, 14, 2}, Stays, {Message(4243, 256).set<u8>(243, 14).set<u8>(248, 2)}},
        {143, {}, Replies, {}},
        // First an alliance is founded. Then its members can pay.
        {27, {0}, Returns, {Message(2204, 310).text(16, 31, "Lamp Lighters").set<u8>(308, 2)}, [](World& w) {
             // Picks from the list of free banners, so the price is that of founding alone.
             w.chooseBanner("#ListBoxFree[0].CanvasCell2");
             return coins(StaticDB::GetCorpsSettings().CreateMoney); }},
        {28, {}, Stays, {Message(2210, 278).set<u8>(20, u8(pricedBanner().ID))}, [](World& w) {
             // Picks from the other list, whose first banner must be the one that pricedBanner()
             // finds: its ID is expected at byte 20 and its Cash as the price.
             w.chooseBanner("#ListBox[0].CanvasCell1");
             return credit(pricedBanner().Cash); }},
        {24, {5}, Returns, {Message(2212, 24).set<i32>(16, 1).set<i32>(20, 5)},
         [](World&) { return Price(Pay_HeroClip, 5); }},
        {25, {Eraser, 2}, Returns, {Message(2212, 24).set<i32>(16, 2).set<i32>(20, 2)},
         [](World&) { return Price(Pay_Item, 2); }},
        {26, {4}, Returns, {Message(2212, 24).set<i32>(20, 4)}},
        {30, {}, Stays, {Message(1121, 204).set<i32>(24, founded).set<u8>(28, 3)}, [](World& w) {
             (*sample::allianceOf(*w.server->player()))["wealth"] = Plenty;
             // The wealth was written straight into the server's record, so the game has to be
             // told before the dialog can count on it.
             sample::tellAlliance(*w.server->player());
             w.run(0.2f);
             return Price(Pay_ConsortiaWealth, StaticDB::GetCorpsSettings().InviteMoney); }},
        {56, {4, 1}, Returns, {Message(3512, 24).set<i64>(8, me).set<i32>(16, founded).set<u16>(20, 4).set<u8>(22, 1)}},
        {142, {}, Stays, {operation(53, 2)}, [](World& w) {
             // The price isn't in a table but comes out of the haggling, so that is done first and
             // its result is read from the game once the answer is in.
             RequestConsortiaGuildBargain(Bargain_Haggle);
             w.run(0.3f);
             return credit(int(w->GetConsortiaMySelf()->bargain.price)); }},
        // These actions lead out of the city, so they come last.
        {21, {-1, 2, 1}, Stays, {Message(1017, 34).set<i64>(16, -1).set<u8>(32, 1)}},
        {22, {}, Stays, {Message(1017, 34).set<i64>(16, -1)}},
    };
    // clang-format on
}

// Names the bytes that aren't 0: "1300, 24 bytes: 8=7 20=1".
std::string describe(Message message) {
    // This number depends on how much was sent before, so it would make equal requests look
    // different. The message is passed by value, so the caller's copy keeps its number.
    message.set<u32>(4, 0);  // the request's number in the session
    std::string text = FormatText("%d, %d bytes:", {message.id(), message.bytes().size()});
    // Starts behind the first four bytes, as id and length are already in the text. Larger numbers
    // show up as several bytes: 300 at byte 16 reads "16=44 17=1", since 300 is 256 + 44, and -1
    // gives 255 four times.
    for (size_t i = 4; i < message.bytes().size(); ++i)
        if (const int byte = u8(message.bytes()[i])) text += FormatText(" %d=%d", {i, byte});
    return text;
}

// Keeps only the requests whose id is in the given set, in the order they were sent. Texts are
// compared instead of messages so that a failure shows which byte differs.
std::vector<std::string> describe(const std::vector<Message>& messages, const std::set<u16>& which) {
    std::vector<std::string> texts;
    for (const Message& message : messages)
        if (which.contains(message.id())) texts.push_back(describe(message));
    return texts;
}

// The price on the dialog's button.
int shownPrice(World& world) {
    const std::string button = Button;
    const bool isDiamond = world.control("PayAlertFrame", button + ".#DiamondCanvas")->isVisible();
    return std::stoi(world.text("PayAlertFrame", button + (isDiamond ? ".#DiamondCanvas.Label" : ".Canvas.NumLabel")));
}

}  // namespace

// Plays the payments one after another in a single world: it resets the balances, works out the
// price, opens the dialog, clicks and compares. What an action changes, apart from the balances
// reset here, is still there for the next.
TEST(PaidActions, DoWhatIsPaidFor) {
    World world;
    world.enter();
    const std::vector<Payment> payments = all(world);
    // The ids that occur in the table. Requests the game sends on its own account are ignored
    // unless they share one of these ids, but a request that belongs to a different action still
    // counts as a mistake.
    std::set<u16> known;
    for (const Payment& payment : payments)
        for (const Message& request : payment.requests) known.insert(request.id());
    for (const auto& [type, order, then, requests, price] : payments) {
        // Adds the action's number to each failure below, since the loop runs the same checks for
        // all of them.
        SCOPED_TRACE(type);
        // Closes the windows that the action before, or its price function, left open.
        FrameManager::m_pThis->PopToMain();
        Awaited::Clear();  // the server refuses some requests without an answer
        // Repeated for each action, because a price function or an answer from the server may have
        // brought in coins or crystal. With some in hand, the exchange into credit would come out
        // differently.
        for (sample::E_Kind kind : {sample::Money, sample::Crystal}) world.set(kind, 0);
        for (sample::E_Kind kind : {sample::Credit, sample::Diamonds, sample::HeroClips}) world.set(kind, Plenty);
        world.run(0.1f);
        // A new one for each action, so its count starts at 0.
        Caller caller;
        PayAlertFrame* dialog = PayAlertFrame::m_pThis;
        // Must come after the balances are reset, since it may change them, and before the
        // requests are emptied, since it may send some.
        const Price asked = price ? price(world) : Price();
        // The result is dropped on purpose: this empties the list, so that only what the dialog
        // causes is compared below.
        world.requests();
        dialog->DoPay(asked.with, asked.amount, E_PayAlertType(type), order, &caller);
        // Ends the whole test if the dialog isn't open, as the steps after it need its labels and
        // its button.
        ASSERT_TRUE(dialog->IsShow());
        for (const char* label : {"TitleLabel", "CanvasMain.TipLabel"})
            EXPECT_NE(world.text("PayAlertFrame", label), "");
        // Both are read before the click: afterwards the dialog is closed and the server may
        // already have taken its price.
        const int shown = shownPrice(world), before = world.held(asked.with, order);
        world.control("PayAlertFrame", Button)->TriggerClick();
        // Checked before any time passes, so the dialog has to close on the click itself without
        // waiting for the server.
        EXPECT_FALSE(dialog->IsShow());
        // Time for the request to reach the server and for the price to be taken.
        world.run(0.3f);
        EXPECT_EQ(describe(world.requests(), known), describe(requests, known));
        // The comparison turns into 0 or 1, so a screen that is shown twice fails as well.
        EXPECT_EQ(caller.returns, then != Stays);
        EXPECT_EQ(dialog->GetReturnValue(), then == Replies ? 1 : -1);
        // With a price, what the server took must equal what the button showed: 100000 before and
        // 99760 after fit a button of 240. The amount asked isn't used, because coins and crystal
        // are shown as credit. Without a price, only the label is checked, which must show the
        // default 5.
        EXPECT_EQ(price ? before - world.held(asked.with, order) : Unknown, shown);
    }
}
