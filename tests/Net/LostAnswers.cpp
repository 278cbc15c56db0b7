// The line falls silent before the server's answer has come. The player has the answer's result once the line is back.
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Battle/Player_Plunder.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Logic/City/Player_ResRecovery.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Divinity.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Net/NetCenter/ArtifactHandler.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/DivinityHandler.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/Net/NetCenter/FateDiceHandler.h"
#include "Classes/Net/NetCenter/FestivalHandler.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/GiftTaskHandler.h"
#include "Classes/Net/NetCenter/GoblinHandler.h"
#include "Classes/Net/NetCenter/HeroFateHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/HeroSkinHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/LeagueHandler.h"
#include "Classes/Net/NetCenter/MagicHandler.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/Net/NetCenter/PlunderHandler.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"
#include "Classes/Net/NetCenter/SignHandler.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"

namespace {

constexpr i64 Applicant = 9010;
// These are passed to GetBuilding and name one building each, while the kinds in the next line are
// what GetBuildingNumByID counts.
enum : int { Mine = 4, Altar = 2, Post = 10, Watch = 8, Tree = 20 };          // ids of buildings in the player's city
enum : int { Tower = 8, SpellRoom = 12, HallOfBanners = 80 };                 // kinds of buildings
constexpr int Archer = 2, Road = 13, HollowDie = 22, Guest = 8, Fed = 40001;  // a soldier, a bounty, a hero, a pet

PlayerBase* player() { return GetMainPlayer(); }
Hero* hero(int id) { return player()->GetHeroById(id); }
// Yields 0 both for a goblin without work and for an empty slot, so a result can be taken before
// either goblin was sent anywhere.
i64 workOfGoblin(int slot) {
    const Goblin* goblin = player()->GetGoblinFromIndex(slot);
    return goblin ? goblin->building : 0;
}

// A request of the player, and a number that tells whether it was fulfilled.
struct Deed {
    const char* name;
    // May send several requests in a row, without waiting for the answer to the first.
    std::function<void()> ask;
    // Reads what the client knows, not what the server holds. Only a change of the number matters,
    // not its direction: a sale lowers it and a purchase raises it. It is also called before the
    // deed is asked for, so it must cope with that state.
    std::function<i64()> result;
};
// All deeds are asked of the same player in this order and before any answer is in, so a new one
// must not use up what another needs. What a deed takes has to be provided in equip, and its
// number must differ once it is fulfilled.
const Deed Deeds[] = {
    // ---- the city
    {"a new building", [] { RequestCreateBuilding(Tower, 3, 3, 0); },
     [] { return player()->GetBuildingNumByID(Tower); }},
    {"a building's next level", [] { RequestUpgradeBuilding(Mine, 0); },
     [] { return player()->GetBuilding(Mine)->idle; }},
    {"work that is paid for",
     [] {
         // The level rises only when the work is finished, so the request to speed it up has to
         // follow at once. Sent alone, the upgrade would still be under way when the results are
         // compared.
         RequestUpgradeBuilding(Altar, 0);
         RequestSpeedBuild(Altar);
     },
     [] { return player()->GetBuilding(Altar)->level; }},
    {"cleared land",
     [] {
         // The tree is gone only when the clearing is finished, hence the second request. The
         // result turns from 0 to 1 when the building can no longer be found.
         RequestDelBuilding(Tree, 0);
         RequestSpeedBuild(Tree);
     },
     [] { return !player()->GetBuilding(Tree); }},
    {"another builder", [] { RequestAddBuildingQueue(); }, [] { return player()->GetBuildingQueueExtra(); }},
    {"a building's look", [] { RequestBuildSkinExchange(201); },
     [] { return player()->GetBuildSkinInfoBySkinID(201) != nullptr; }},
    {"a better look", [] { RequestBuildSkinIntensify(202); },
     [] { return player()->GetBuildSkinInfoBySkinID(202)->Lv; }},
    {"a spell", [] { RequestBuyMagicProps(1, 0); }, [] { return i64(my<Player_Magic>()->GetMagicProps().size()); }},
    {"a spell's next level", [] { RequestUpgradeMagic(2, 0); }, [] { return my<Player_Magic>()->GetUpgradeMagicId(); }},
    {"soldiers", [] { RequestCreateSoldier(3, 1, 2, 0); }, [] { return i64(player()->GetSoldiersList()[3].size()); }},
    {"soldiers for a bounty",
     [] {
         // Gives four of the nine archers that equip has made ready.
         const DonateSoldier given{.soldier = Archer, .count = 4};
         RequestDonatesoldiertask(Road, 1, &given);
     },
     [] {
         // Counts the archers alone, because the size of this same list is already the measure of
         // the deed above, which adds soldiers to it.
         return std::ranges::count_if(player()->GetSoldiersList()[3],
                                      [](const Soldier* one) { return one->baseId == Archer; });
     }},
    {"a goblin's errand", [] { RequestGoblinWork(*player()->GetGoblinFromIndex(0)); }, [] { return workOfGoblin(0); }},
    {"a goblin's tent", [] { RequestGoblinHut(*player()->GetGoblinFromIndex(1), 49, 49, false); },
     [] { return workOfGoblin(1); }},
    // ---- heroes
    {"a hero for a festival", [] { RequestFestivalExchange(2, 11, 1, {Guest}); },
     [] { return hero(Guest) != nullptr; }},
    {"a hero's post", [] { RequestSetHeroBase(Post, 3); }, [] { return hero(3)->GetHeroSiteID(); }},
    {"a hero's tower",
     [] {
         const u32 sent = 4;
         RequestBuildingBindHero(Watch, &sent, 1);
     },
     [] { return hero(4)->GetHeroTowerID(); }},
    {"places for heroes", [] { RequestAddHeroGrid(1); }, [] { return my<Player_Hero>()->GetUnlockedHeroGridNum(); }},
    {"a fate", [] { RequestHeroFateUpgrade(21, 0, 0, 0, 0); },
     [] { return Player_HeroFate::m_pThis->GetHeroFateLv(2); }},
    {"a hero's look", [] { RequestHeroSkinExchange(1, 1); }, [] { return Player_HeroSkin::m_pThis->GetHeroSkinNum(); }},
    {"a hero's better look", [] { RequestHeroSkinUpgrade(2); },
     [] { return Player_HeroSkin::m_pThis->GetHeroSkinUpLv(1, 2); }},
    {"an artifact's level", [] { RequestArtifactUpGrade(106, 0, 0); },
     [] { return player()->GetArtifateDataByID(106)->level; }},
    {"an artifact's star", [] { RequestArtifactStarUp(110); }, [] { return player()->GetArtifateDataByID(110)->star; }},
    {"a protector", [] { RequestProtectorUpgrade(1, 0); }, [] { return my<Player_HeroCamps>()->GetProtectorLvl(1); }},
    {"a camp's star", [] { RequestCampStarActivate(2, 0, 0); },
     [] { return my<Player_HeroCamps>()->GetCampStarInfo(2)->lit[0]; }},
    {"divinity", [] { RequestDivinityUpGrade(5, 1); },
     [] {
         // A hero without divinity has no record, which counts as level 0. The first upgrade thus
         // shows as a change.
         const MsgHeroDivinityInfo* info = Player_Divinity::m_pThis->GetHeroDivinityInfo(5);
         return info ? info->level : 0;
     }},
    {"a pet's level", [] { RequestPetUpGrade(Fed, false, 0); }, [] { return player()->GetPetInfoById(Fed)->level; }},
    {"a pet's master", [] { RequestPetPossessionHero(40002, 3); },
     [] { return player()->GetPetInfoById(40002)->hero; }},
    // ---- things
    {"sold equipment",
     [] {
         // Names pieces 1 and 2 only, since the next deed works on 3 and uses 4 as its material.
         // Selling either of those would spoil it, and the result below would look up a piece that
         // is gone.
         RequestEquipmentSell({1, 2});
     },
     [] { return i64(my<Player_Equipment>()->GetEquipments().size()); }},
    {"stronger equipment",
     [] {
         // Piece 4 is used up for piece 3, so the experience of 3 is the number to watch.
         RequestEquipmentStrengthen({{4, EquipmentMaterial_Piece, 1}}, 3);
     },
     [] { return my<Player_Equipment>()->GetEquipmentData(3)->exp; }},
    {"places in the bag", [] { RequestAddItemGrid(5); }, [] { return CItemMgr::m_pThis->GetCapacity(); }},
    {"a shop's goods", [] { RequestBuyShopItemPublic(1, 2, 2); },
     [] { return CItemMgr::m_pThis->GetReputationItemByID(1); }},
    {"a sold item", [] { RequestSellItem(1, 1); }, [] { return CItemMgr::m_pThis->GetItemNumByID(1); }},
    // ---- gifts
    {"the day's gift", [] { RequestSignUp(0, Sign_Today); },
     [] { return my<Player_CashReward>()->GetSignInfo().isSigned[0]; }},
    {"what was missed", [] { RequestGetResourceRecovery(0, 0); },
     [] { return my<Player_ResRecovery>()->GetResRecoveryInfoNum(0); }},
    {"a robber's gift", [] { RequestPlunderReward(1); }, [] { return Player_Plunder::m_pThis->HasTaken(0); }},
    {"a rank's pack", [] { RequestBuyNobilityGift(3); },
     [] { return Player_Power::m_pThis->IsNobilityGiftPurchased(2); }},
    {"a chapter's chest", [] { RequestEctypeReward(1); }, [] { return player()->GetEctypeRewardIndex(1); }},
    {"the league's box", [] { RequestLeagueReward(1); }, [] { return Player_League::m_pThis->GetBoxesTaken(); }},
    {"the league's first tower", [] { RequestLeagueReset(); }, [] { return Player_League::m_pThis->GetLeagueNum(); }},
    {"what the bag of gifts offers free", [] { RequestBuyGift(0); },
     [] { return my<Player_GiftTask>()->HasFreeGift(); }},
    {"burnt dice",
     [] {
         // Burns two of the five dice that equip hands out, so that some are left to be counted.
         RequestFateDice2Ash({{HollowDie, 2}});
     },
     [] { return Player_Pandora::m_pThis->GetDicNum(HollowDie); }},
    {"an opened egg", [] { RequestPetOpenEgg(-1, 1, 1); },
     [] {
         // An egg may hold a new pet or cards for one the player has. Each pet counts as one plus
         // its cards, so both cases change the sum: a new pet with no cards adds 1, and three
         // cards for a known pet add 3. The pet whose level another deed raises is left out.
         i64 found = 0;
         for (const auto& [id, pet] : player()->GetPetList())
             if (id != Fed) found += 1 + player()->GetPetInfoById(id)->cards;
         return found;
     }},
    // ---- people
    {"a turn of the friends' dial", [] { RequestFriendLoveTurnDial(0); },
     [] { return Player_Frd::m_pThis->GetDial().points; }},
    {"an alliance", [] { RequestCreateConsortia("Heath", "", 1, 0, false); },
     [] { return player()->GetConsortiaMySelf()->consortiaId; }},
    {"a friend", [] { RequestDealAddFriendEXAuth(0, Applicant); },
     [] { return i64(my<Player_Friends>()->GetFriends().size()); }},
};

// Gives the player everything that the requests below take.
void equip(sample::Client& client) {
    // Writes to the server's record of the player only. The client learns of it at the next login,
    // so the test logs in again before it takes the first results.
    Json::Value& player = client.player();
    for (const sample::Resource& resource : sample::resources()) player[resource.name] = 50'000;
    for (int item : {1, 23, 58, 59, 171, 2601, 2602, 2603, 2232}) player["items"][std::to_string(item)] = 100;
    player["buildings"][0]["level"] = 8;
    // The list begins with id 1, so the mine with id 4 stands at index 3.
    player["buildings"][Mine - 1]["level"] = 3;  // the mine's next level takes minutes
    player["builders"] = 2;
    // The two added buildings get ids and places of their own: the spell room becomes 90 at row 9,
    // the hall 91 at row 17. With eight rows between them they don't overlap.
    int id = 90, place = 0;
    for (int base : {SpellRoom, HallOfBanners}) {
        Json::Value& building = player["buildings"].append(Json::objectValue);
        building["id"] = id++;
        building["base"] = base;
        building["level"] = 8;
        building["x"] = 3;
        building["y"] = 9 + 8 * place++;
    }
    arm(player, {2, 1, 3, 5, 6, 7, 8});
    // The deeds look up both artifacts without a check for null, so they have to be known to the
    // client before the first results are taken.
    player["artifacts"]["106"]["level"] = 1;
    player["artifacts"]["110"]["level"] = 5;
    player["skins"]["2"]["level"] = 1;
    player["skins"]["2"]["until"] = 0;
    // Look 202 has to be there already, as its deed raises the level and reads it without a check.
    // Look 201 is left out on purpose, because getting it is a deed of its own.
    player["buildingSkins"]["levels"]["202"] = 1;
    for (const char* camp : {"1", "2", "3", "4", "5"}) player["camps"][camp]["protector"] = 5;
    // Both pets must exist before the first results, since their level and master are read
    // directly from the record. One is raised, the other is given to a hero.
    for (const char* pet : {"40001", "40002"}) {
        player["pets"][pet]["level"] = player["pets"][pet]["skillExp"] = 1;
        player["pets"][pet]["cards"] = 5;
    }
    addHero(player, 11, 0);
    player["troops"]["3"]["ready"][std::to_string(Archer)] = 9;
    player["board"]["state"] = 1;
    // The board's end lies well ahead of the server's clock, so the bounty is still open when the
    // soldiers are given.
    player["board"]["until"] = Json::Int64(client.server.now() + 3000);
    player["board"]["tasks"].append(Road);
    player["fateDice"]["held"][std::to_string(HollowDie)] = 5;
    player["eggs"]["1"] = 3;
    player["hearts"] = 20;
    player["missed"]["0"] = 2;
    player["campaign"]["stars"]["1"] = player["campaign"]["stars"]["2"] = 3;
    // The same id is answered by the deed that makes a friend, so the two must stay in step.
    player["applicants"][std::to_string(Applicant)] = 1;
    sample::today(client, "plunders")["times"] = 3;
    sample::today(client, "league")["towers"] = sample::today(client, "league")["best"] = 5;
}

// Keeps the order of the deeds, so the number at an index in one list can be compared with the
// same index in another and belongs to the deed there.
std::vector<i64> results() {
    std::vector<i64> all;
    for (const Deed& deed : Deeds) all.push_back(deed.result());
    return all;
}

}  // namespace

// Compares three states of the client: before the deeds, after the line is taken up again, and
// after a full login. The last one stands for what the server has really kept.
TEST(LostAnswers, AreHeardWhenTheLineIsTakenUp) {
    Game game;
    game.enterCity();
    equip(*game.server->player());
    // Brings what equip wrote to the client. The two seconds after it let the login settle before
    // the first results are read.
    logInAgain(game);
    game.run(2);
    const std::vector<i64> before = results();
    // Holds the answers back for far longer than the two seconds that the game runs after the
    // requests.
    sample::SlowLine::seconds = 60;
    for (const Deed& deed : Deeds) deed.ask();
    // The requests have to reach the server before the line falls silent. Otherwise the questions
    // would be lost instead of the answers, and nothing would have been done.
    game.run(2);
    game.server->isSilent = true;
    outlastSilence(game);
    game.run(30);  // until the soldiers are trained
    // Taken before the new login, which would tell the client everything anyway and hide a lost
    // answer.
    const std::vector<i64> heard = results();
    logInAgain(game);
    game.run(2);
    const std::vector<i64> kept = results();
    for (size_t i = 0; i < std::size(Deeds); ++i) {
        // Guards the check below, which would also hold for a deed that never happened. With the
        // dice, 5 before and 5 kept means a refusal.
        EXPECT_NE(kept[i], before[i]) << Deeds[i].name << " was refused";
        // With 5 dice before and 3 kept, a 5 here shows that the client never heard of the two
        // burnt ones.
        EXPECT_EQ(heard[i], kept[i]) << Deeds[i].name << " is unknown until the next login";
    }
}
