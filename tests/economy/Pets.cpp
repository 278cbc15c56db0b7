// Pets grow at the costs that the game shows, and help where it says so.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Purse.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

constexpr int Plenty = 1'000'000;
constexpr u16 Ram = 40001, Tortoise = 40007, Fox = 40006, Stag = 40009;

// The two forms of spent() read what is left and refill it in the same step. They only give a true
// amount if the resource or item stood at Plenty before the request, so tests stock up first.
struct PetCosts : testing::Test {
    void SetUp() override { game.enterCity(); }
    Json::Value& kept() { return game.server->player()->player(); }
    bool asks(const Message& request) { return ::asks(*game.server->player(), request); }
    // The exchange hands back the old value while it stores the new one: with 999,400 left, the
    // result is 600 and the next call starts from Plenty again.
    int spent(const char* what) { return Plenty - std::exchange(kept()[what], Json::Value(Plenty)).asInt(); }
    int spent(u16 item) {
        return Plenty - std::exchange(kept()["items"][std::to_string(item)], Json::Value(Plenty)).asInt();
    }
    // Replaces the pet if there is one already, and returns the kept entry itself, so that a test
    // can go on reading and refilling it.
    Json::Value& own(u16 id, int level, int cards = Plenty) {
        Json::Value& pet = kept()["pets"][std::to_string(id)] = Json::objectValue;
        pet["level"] = level;
        pet["cards"] = cards;
        pet["skillExp"] = 1;
        return pet;
    }
    static Message raise(u16 pet, u8 kind) {
        return Filled<MSG_REQUEST_PETUPGRADE>({.pet = u16(pet), .kind = u8(kind)});
    }
    Game game;
};

}  // namespace

TEST_F(PetCosts, OfAllLevelsOfASmallOne) {
    kept()["crystal"] = Plenty;
    own(Ram, 1);
    u16 id = Ram;
    for (u8 level = 1; const T_PetLvlItem* costs = StaticDB::GetPetLvlItem(level); ++level) {
        // The form belongs to the current id, which changes as the pet grows, while the requests
        // go on naming the Ram it began as.
        const T_HeroInfo& form = *StaticDB::GetHeroInfo(id);
        EXPECT_TRUE(asks(raise(Ram, PetUp_Level))) << int(level);
        // The level before the upgrade decides. If a form needs level 10, the upgrade from 10 to
        // 11 moves the pet to the id of its next form, and the upgrade from 9 doesn't.
        if (u16(form.NextID) && level >= form.NeedLvl) id = u16(form.NextID);
        // This has to stop the test, because the access below would create an empty pet under a
        // missing id.
        ASSERT_TRUE(kept()["pets"].isMember(std::to_string(id))) << int(level);
        Json::Value& pet = kept()["pets"][std::to_string(id)];
        EXPECT_EQ(pet["level"], level + 1);
        EXPECT_EQ(Plenty - std::exchange(pet["cards"], Json::Value(Plenty)).asInt(), costs->cards) << int(level);
        EXPECT_EQ(spent("crystal"), costs->Mana) << int(level);
    }
    EXPECT_NE(id, Ram) << "it has grown up";
    EXPECT_FALSE(asks(raise(Ram, PetUp_Level))) << "there are no more";
}

TEST_F(PetCosts, OfAllLevelsAndStarsOfAGreatOne) {
    // Stars cost various items, so all items in the table are stocked instead of a chosen few.
    for (const auto& [id, item] : StaticDB::GetItemDBInfos()) kept()["items"][std::to_string(id)] = Plenty;
    Json::Value& pet = own(Stag, 1);
    for (int level = 1;; ++level) {
        const SuperPetLvConfig* next = StaticDB::GetSuperPetLvConfig(level);
        const T_PetStar* star = StaticDB::GetPetStarOfLevel(level + 1);
        // A level is left either by an ordinary upgrade, listed under the current level, or by a
        // star, listed under the next one. When there is neither, the pet is fully grown.
        if (!next && !star) break;
        EXPECT_TRUE(asks(raise(Stag, PetUp_SuperLevel))) << level;
        const int cards = Plenty - std::exchange(pet["cards"], Json::Value(Plenty)).asInt();
        EXPECT_EQ(cards, next ? int(next->Cards) : star->Pet) << level;
        if (next) {
            EXPECT_EQ(spent(next->MaterialA.id), int(next->MaterialA.amount)) << level;
        }
        // Only for stars. If the star takes cards of the pet, just the first of its other costs is
        // due, otherwise all of them are.
        for (size_t i = 0; !next && i < (star->Pet ? 1 : star->Cost.size()); ++i)
            EXPECT_EQ(spent(star->Cost[i].id), int(star->Cost[i].amount)) << level;
    }
    EXPECT_FALSE(asks(raise(Stag, PetUp_SuperLevel))) << "there are no more";
    EXPECT_TRUE(pet["talent"].asInt()) << "it came with the first star";

    kept()["credit"] = Plenty;
    EXPECT_TRUE(asks(raise(Stag, PetUp_TalentDraw)) || spent("credit"));
    // The price without locks and before the privilege, as the measure for both rounds below.
    const int full = StaticDB::GetSuperPetRefreshCash(0);
    for (bool isPrivileged : {false, true}) {
        if (isPrivileged) asks(Filled<MSG_REQUEST_BUYPRIVILEGEITEM>({.privilege = 3}));
        game.run(1);
        // The price must be lower in the second round, after the privilege was bought, and only
        // there.
        EXPECT_EQ(StaticDB::GetSuperPetRefreshCash(0) < full, isPrivileged);
        for (int locks = 0; locks < StaticDB::GetSuperPetInfo(Stag)->LimitNum; ++locks) {
            kept()["credit"] = Plenty;
            Message draw = Filled<MSG_REQUEST_SUPERPETREFRESHATTR>({.pet = Stag, .count = u8(locks)});
            // The locked places follow from byte 11 on, one byte each: with two locks, byte 11
            // holds 0 and byte 12 holds 1.
            for (int i = 0; i < locks; ++i) draw.set<u8>(11 + i, u8(i));
            EXPECT_TRUE(asks(draw));
            EXPECT_EQ(spent("credit"), StaticDB::GetSuperPetRefreshCash(locks)) << locks;
        }
    }
}

TEST_F(PetCosts, OfEggsThatCantWait) {
    for (int kind = 1; kind <= Player_Pet::EggKinds; ++kind) {
        kept()["pets"] = Json::objectValue;  // no pets, because some shorten the hatching
        // Two eggs, so that the last check can tell one opened egg from an emptied store.
        kept()["eggs"][std::to_string(kind)] = 2;
        kept()["credit"] = Plenty;
        // The price is read before the egg is opened, while the game still shows the full hatching
        // time.
        const int price = Player_Pet::GetHatchPrice(Player_Pet::m_pThis->GetHatchTime(kind));
        const Message open = Filled<MSG_REQUEST_PETOPENEGG>({.slot = UINT16_MAX, .kind = u16(kind)});
        EXPECT_FALSE(asks(open)) << "it hasn't hatched";
        // The way to pay is set in a copy; the request itself stays the one that was refused.
        EXPECT_TRUE(asks(Message(open).set<u8>(12, PetOpen_Credit)));
        EXPECT_EQ(spent("credit"), price) << kind;
        EXPECT_EQ(kept()["eggs"][std::to_string(kind)], 1);
    }
}

// As the drum's help says: two tasks bring a turn, and so does each mark of spent starlight.
TEST_F(PetCosts, TurnsOfTheDrumForTasksAndCredit) {
    // The turns are read only after request 3400 has been answered, so each call sees the count as
    // the server gives it then.
    const auto turns = [&] {
        asks(Message(3400, 8));
        return kept()["eggDrum"]["draws"].asInt();
    };
    const StaticDB::PetSettings& settings = StaticDB::GetPetSettings();
    const int free = turns();
    EXPECT_EQ(free, settings.Times[0]);
    sample::Client& client = *game.server->player();
    // One task short of a turn: if two are needed, the first brings nothing and the next brings
    // the turn.
    sample::did(client, "daily.claimed", settings.Times[2] - 1);
    EXPECT_EQ(turns(), free);
    sample::did(client, "daily.claimed");
    EXPECT_EQ(turns(), free + 1);
    kept()["credit"] = Plenty;
    // Spends one less than the first mark, which mustn't bring a turn yet.
    sample::change(client, sample::Credit, 1 - settings.Gem[0]);
    EXPECT_EQ(turns(), free + 1);
    sample::change(client, sample::Credit, -settings.Gem[1]);
    // Both marks are passed at once, as the spending adds up. With marks at 100 and 300, 99 were
    // spent before and 399 now, which brings two turns.
    EXPECT_EQ(turns(), free + 3);
    const i64 tomorrow = game.server->now() + 86400;
    // The new clock returns a stored time. Calling the old clock by its name in here would call
    // the new one again, without end.
    game.server->now = [tomorrow] { return tomorrow; };
    EXPECT_EQ(turns(), free);
}

// Pets that belong together make upgrades cheaper and let eggs hatch sooner, in the game as at the server.
TEST_F(PetCosts, TogetherTheyHelp) {
    constexpr int CityCentre = 1;
    Player* player = my<Player>();
    const int usual = player->GetPayInfoBuilding(CityCentre, 2).amount;
    // The pets are given to both sides, to the server in its records and to the game by an update,
    // because each works out the price for itself.
    for (u16 pet : {Tortoise, Fox}) {
        own(pet, 12, 0);
        MSG_RESP_UPDATE_PETINFO update{};
        update.pet.id = pet, update.pet.level = 12;
        player->Server_RespUpdatePetInfo(&update);
    }
    const int cheaper = player->GetPayInfoBuilding(CityCentre, 2).amount;
    EXPECT_LT(cheaper, usual);
    kept()["money"] = Plenty;
    // The request needs the number of the building as well as its kind, so the number is looked up
    // among the kept buildings.
    int id = 0;
    for (const Json::Value& building : kept()["buildings"])
        if (building["base"] == CityCentre) id = building["id"].asInt();
    EXPECT_TRUE(asks(Message(1300, 24).set<i32>(8, CityCentre).set<i32>(12, id)));
    EXPECT_EQ(spent("money"), cheaper);
}

// Takes free draws, hatches the eggs, and feeds the pet when there is crystal to spare.
HABIT(pets) {
    constexpr int Spare = 20'000;
    bool any = asks(client, Message(3402, 10));
    for (u16 kind : {3, 2, 1}) any |= asks(client, Filled<MSG_REQUEST_PETEGGHATCH>({.kind = u16(kind)}));
    any |= asks(client, Message(3407, 13));
    // A copy, because an upgrade can move a pet to another id while the loop is running.
    const Json::Value pets = client.player()["pets"];
    // The crystal is looked at anew for each pet, since the upgrade before may have used up what
    // was to spare.
    for (const std::string& id : pets.isNull() ? std::vector<std::string>() : pets.getMemberNames())
        if (client.player()["crystal"].asInt() > Spare)
            any |= asks(client, Filled<MSG_REQUEST_PETUPGRADE>({.pet = u16(std::stoi(id))}));
    return any;
}
