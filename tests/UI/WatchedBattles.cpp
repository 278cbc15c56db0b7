// What the player watches is what the referee has decided: in every mode, for players who own whatever makes heroes
// stronger, and after other battles, which must leave nothing behind. A new mode adds a row.
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/scene/ThornsScene.h"
#include "Classes/Logic/scene/TowerDefenceScene.h"
#include "Classes/Logic/scene/UnearthlyBattleScene.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/PowerWarHandler.h"
#include "Classes/UI/CardBattle/UnearthlyMainFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Event/Emergency/EmergencyTip.h"
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"
#include "Classes/UI/Hero/HeroNewBattleFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMainFrame.h"
#include "Classes/UI/PowerWar/PW_MainFrame.h"
#include "Classes/UI/Ramparts/TowerDefenceFrame.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"
#include "battle/BattleMode.h"
#include "battle/SceneArenaProcessor.h"
#include "sample/server/Diary.h"
#include "sample/server/Emergency.h"
#include "sample/server/Heroes.h"
#include "sample/server/InfinityRealm.h"
#include "sample/server/Neighbours.h"
#include "sample/server/SandTable.h"
#include "sample/server/SeasonTournament.h"
#include "tests/UI/WaysBack.h"
#include "tests/support/Friend.h"
#include "tests/support/Heroes.h"

namespace {

// ---- a player who owns everything

Json::Value parse(const char* text) {
    // jsoncpp's operator>> throws when the text isn't valid JSON, so a slip in one of the literals
    // below ends the test at once and doesn't leave a player who lacks things.
    Json::Value value;
    std::istringstream(text) >> value;
    return value;
}

// Some only help: two beside a great hero, one in the towers.
void postHelpers(Json::Value& player) {
    // The last digit of a base isn't part of the hero's kind: bases 60 to 69 all give 6 here.
    // furnish divides the same way for its fates.
    constexpr int Great = 6;
    const auto isGreat = [](const Json::Value& hero) { return hero["base"].asInt() / 10 == Great; };
    // Heroes may come here already copied from a furnished player, as Mira's do. The helpers are
    // then among them, and a second call would add three more heroes, so one hero with helpers is
    // enough to stop it.
    if (std::ranges::any_of(player["heroes"], [](const auto& hero) { return hero.isMember("helpers"); })) return;
    Json::Value helpers, guard;
    // All three are added before the loop over the heroes begins, so that no hero is added while
    // it runs. What stays in the lists are the ids that addHero gave them, not the heroes.
    for (int base : {137, 177}) helpers.append(addHero(player, base, 200'000)["id"]);
    guard.append(addHero(player, 227, 200'000)["id"]);
    for (Json::Value& hero : player["heroes"])
        if (isGreat(hero)) hero["helpers"] = helpers;
    // Only the first tower gets the guard. In a city without one the search ends at end() and
    // nothing is bound, though the hero for it has been added all the same.
    const auto tower = std::ranges::find(player["buildings"], Json::Value(Base_Tower),
                                         [](const Json::Value& building) { return building["base"]; });
    if (tower != player["buildings"].end()) (*tower)["bound"] = guard;
}

// Works on the server's JSON alone, so a game that is already connected learns of it only at its
// next login; OwnsEverything reconnects for that reason. Whatever the player had under the names
// listed here is replaced as a whole and not merged. It may be called again for the same player.
void furnish(Json::Value& player) {
    // Parsed once, at the first call, and copied into each player by the assignments below, so a
    // battle that changes one player's pets or relics leaves the pattern and the other players
    // alone.
    static const Json::Value ofPlayer = parse(R"({
        "petContract": 8, "petAlbum": 6, "nobility": [3, 3],
        "pets": {"40001": {"hero": 1, "level": 7, "skillExp": 900},
                 "40009": {"hero": 2, "level": 5, "drawn": [[1, 50], [0, 40], [3, 30]]},
                 "40010": {"hero": 6, "level": 3, "drawn": [[0, 60], [1, 20]]}},
        "skins": {"1": {"level": 5}, "2": {"level": 3}, "3": {"level": 5}, "4": {"level": 5}},
        "artifacts": {"101": {"level": 10, "star": 1, "drawn": [[1, 50], [0, 40]]}, "104": {"level": 8, "star": 0},
                      "106": {"level": 10, "star": 1, "drawn": [[2, 50]]}},
        "soulArms": {"1": {"level": 20, "skill": 1, "refined": [4, 8], "tier": 2}, "2": {"level": 9, "skill": 12},
                     "10": {"level": 15, "skill": 3, "soul": 2}},
        "equipment": {"1": {"base": 1005, "exp": 9000, "stars": 3, "refine": 2, "hero": 1,
                            "casts": [{"entry": 1, "level": 9, "value": 900}, {"entry": 5, "level": 6, "value": 60}]},
                      "2": {"base": 2005, "exp": 9000, "stars": 3, "refine": 2, "hero": 1},
                      "3": {"base": 3005, "exp": 9000, "stars": 3, "refine": 2, "hero": 1},
                      "4": {"base": 4005, "exp": 9000, "stars": 3, "refine": 2, "hero": 1},
                      "5": {"base": 5005, "exp": 9000, "stars": 3, "refine": 2, "hero": 1},
                      "6": {"base": 6005, "exp": 9000, "stars": 3, "refine": 2, "hero": 1},
                      "7": {"base": 1003, "exp": 300, "hero": 2,
                            "casts": [{"entry": 2, "level": 8, "value": 800}, {"entry": 6, "level": 4, "value": 400}]}},
        "holyRelics": {"1": {"level": 6, "star": 1, "stacks": 3}, "2": {"level": 4, "star": 1, "stacks": 2}},
        "fateDice": {"slots": [5, 9, 12]}, "learning": {"skills": {"1": 9, "2": 9}}})");
    // Given to every hero, whatever his kind, while ofPlayer names single heroes by their ids.
    static const Json::Value ofHero = parse(R"({
        "skillExp": 900, "topLevel": 8, "inscription": 6, "runes": [4305, 4303],
        "divinity": {"level": 3, "tiers": {"1": [null, [1011, 20], [1021, 15]]}}})");
    for (const std::string& name : ofPlayer.getMemberNames()) player[name] = ofPlayer[name];
    // Must come before the loop: the helpers and the guard are then in the list too, and get the
    // same skills, runes and fates as the others.
    postHelpers(player);
    for (Json::Value& hero : player["heroes"]) {
        for (const std::string& name : ofHero.getMemberNames()) hero[name] = ofHero[name];
        // Fates are kept by the kind of hero and not by his id: base 107 sets fate "10". Two
        // heroes of one kind write the same entry twice, which does no harm.
        player["fates"][std::to_string(hero["base"].asInt() / 10)] = 8;
    }
    // The camps are "1" to "5". Only these three members are set in each, and anything else that a
    // camp holds stays.
    for (int camp = 1; camp <= 5; ++camp) {
        Json::Value& state = player["camps"][std::to_string(camp)];
        state["protector"] = 3;
        state["stars"] = 2;
        state["lit"] = parse("[0, 1, 4]");
    }
}

// ---- the modes

WayIn onTour(const char* name) {  // as a tour of the ways back enters it
    // Keeps just the name, and looks for the stop when the mode is entered. The table of modes is
    // built before main, so the tours aren't asked for that early. A wrong name therefore fails
    // when its row is played. If two tours have a stop of the same name, the first one found is
    // entered. The name must outlive the table, as a literal does.
    return [=](AtHome& at) {
        for (const auto& [home, tour] : Tour::All())
            for (const Stop& stop : tour->stops)
                if (!strcmp(stop.name, name)) return stop.enter(at);
        FAIL() << "no tour stops there";
    };
}

// What the opponents change after the beginning comes too late.
void ladder(AtHome& at) {
    // The battle has begun when this returns. The teams are then cut down to one hero behind its
    // back: a side that read them again now would fight with other heroes, and what is watched
    // would differ from what was decided.
    ASSERT_NO_FATAL_FAILURE(onTour("LadderFight")(at));
    for (const std::string& user : sample::neighbours(*at.game.server))
        at.game.server->player(user)["racing"]["team"] = parse(R"([{"hero": 1, "site": 0}])");
}

void boardGame(AtHome& at) {
    constexpr int Event = 175;
    Player_Monopoly* game = Player_Monopoly::m_pThis;
    RequestAcTag(2, Event, 0);
    // The game's own copy belongs to this user only after the server's answer has come. The match
    // and the attack below build on it, so they have to wait for it.
    ASSERT_TRUE(at.soon([=] { return game->GetMonopolyInfo().owner == u64(GetUserId()); }));
    RequestAcMonopolyMatch();
    at.game.run(1);
    game->AttackMonopolyBattle();
    ASSERT_TRUE(at.reaches(State_BoardGameBattle));
}

void realm(AtHome& at) {
    at.waitUntil(120);
    sample::Client& own = *at.game.server->player();
    // Five pairs, written straight into the server's data before the alliance is founded and
    // before tell() sends the realm to the game.
    own.player()["realmLineUp"] = parse("[[1, 1], [2, 3], [3, 5], [4, 7], [5, 9]]");
    ASSERT_EQ(sample::realm::found(own, "Lamplighters", false), sample::realm::Done);
    sample::realm::tell(own);
    at.game.run(1);
    InfinityRealmMainFrame::m_pThis->Show();
    at.game.run(1);
    at.tap("InfinityRealmMainFrame", "#CanvasEntrace.Canvas0");
    // The foes are put on the server while the realm is already open, so the game has to be told a
    // second time; the button for the attack is tapped only after that.
    own.player()["realm"]["event"] = parse(R"({"id": 104, "foes": [[5, 17, 90, 10, 0, 0], [4, 47, 90, 10, 0, 0]]})");
    sample::realm::tell(own);
    at.game.run(1);
    at.tap("InfinityRealmExploreFrame", "#CanvasCenter.CanvasAtk.BtnAtk");
    ASSERT_TRUE(at.reaches(State_InfinityRealmBattle));
}

void dispute(AtHome& at) {
    constexpr int Neighbour = 0x15;
    at.waitUntil(60);
    Json::Value& heroes = at.game.player()["heroes"];
    while (heroes.size() < 20) addHero(at.game.player(), 17, 1000);  // who don't fight
    ASSERT_TRUE(my<Player_PT>()->GoToPT());
    ASSERT_TRUE(at.reaches(State_TerritorialDispute));
    at.game.run(1);
    // Applies with every hero, and takes their ids to run from 1 without a gap: 20 heroes give 1
    // to 20. A player whose heroes have other ids would need the list read from his data.
    std::vector<int> all(heroes.size());
    std::iota(all.begin(), all.end(), 1);
    RequestPTerritoryApply(all);
    ASSERT_TRUE(at.soon([] { return my<Player_PT>()->GetInfo().state == PT_Running; }));
    // The attack goes in two steps, each with a state of its own: the preparation of the cell
    // first, then the attack with its heroes. The second is sent only when the first has been
    // reached.
    my<Player_PT>()->PTerritoryAttackPre(Neighbour);
    ASSERT_TRUE(at.reaches(State_TerritorialPreparation));
    at.game.run(1);
    MSG_REQUEST_PTERRITORY_ATTACK request{.cell = Neighbour};
    // Three heroes go, with ids 1 to 3, though all have been entered; each id serves as his place
    // as well.
    for (u8 hero = 1; hero <= 3; ++hero) request.heroes({hero, hero, 0});
    my<Player_PT>()->PTerritoryAttack(request);
    ASSERT_TRUE(at.reaches(State_TerritorialAttack));
}
// Gives two battles, the fight and then its replay from the log, and both run in the same state.
// That is why the row counts 2, and why the way back to the map is awaited between them: without
// it the last check could be met by the first fight.
void disputeAndReport(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(dispute(at));
    ASSERT_TRUE(at.soon([&] { return at.isShown("PTReportFrame"); }));
    at.tap("PTReportFrame", "ExitBtn");
    ASSERT_TRUE(at.reaches(State_TerritorialDispute));
    at.game.run(4);
    at.tap("PTMainFrame", "#Log");
    at.tap("PTLogsFrame", "#ListBox[0].CanvasCell1.Btn");
    ASSERT_TRUE(at.reaches(State_TerritorialAttack));
}

void teamDungeon(AtHome& at) {
    std::array<CHeroTeamMgr::Team, 3> teams;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) teams[0].push_back(int(id));
    // Brings each team to the same length. Heroes beyond the last position are cut off the first
    // team, free places are filled with 0, and the other two teams become nothing but zeros.
    for (CHeroTeamMgr::Team& team : teams) team.resize(CHeroTeamMgr::Positions);
    CHeroTeamMgr::m_pThis->UpdateTeam(Team_Dungeon, teams.data(), true);
    CHeroTeamMgr::m_pThis->SetTeamDungeonTeam(1);
    TeamDungeonFrame::m_pThis->Show();
    at.game.run(1);
    at.tap("TeamDungeonFrame", "#JionCanvs");
    ASSERT_TRUE(at.reaches(State_TeamDungeon));
}

void battleForTwo(AtHome& at) {
    MultiBattleFrame::m_pThis->Show(false);
    at.game.run(1);
    at.tap("MultiBattleFrame", "#CanvasFromation.FromationBtn");
    // Ten heroes from rows of eight, with rows counted from 0 and cells from 1: n = 7 is cell 8 of
    // row 0, and n = 8 is cell 1 of row 1.
    for (int n = 0; n < 10; ++n)
        at.tap("MultiBattleFrame", FormatText("#HeroListBox[%d].CanvasCell%d", {n / 8, n % 8 + 1}));
    at.tap("MultiBattleFrame", "#CanvasSave");
    at.tap("MultiBattleFrame", "BackImg");
    at.tap("MultiBattleFrame", "#CanvasAutoMatch.ImageButtom");
    at.arrive(State_MultiPve);
}

// A match of the player's, from the bracket that has been decided
void tournamentAgain(AtHome& at) {
    constexpr int GroupsOver = 2300, Hour = 3600, Session = 1, Division = 1;
    at.waitUntil(GroupsOver);
    sample::Client& own = *at.game.server->player();
    // The season is the number of whole hours on the server's clock. It is written, with the
    // points and the teams, before the bracket is first asked for below, so that the player can be
    // found among its players.
    own.player()["tournament"]["season"] = Json::Int64(at.game.server->now() / Hour);
    own.player()["tournament"]["session"] = Session;
    own.player()["tournament"]["points"] = 500;
    own.player()["tournamentTeams"] = parse("[[1, 5, 1], [2, 5, 2], [3, 5, 3]]");
    for (int group = 1; group <= sample::tournament::RealGroups; ++group) {
        const sample::tournament::Bracket& all = sample::tournament::bracket(own.server, {Session, Division, group});
        // Looks through the first eight matches of a group only. A match holds the indexes of its
        // two sides in all.players, and the users there are numbers while the player's own is
        // text.
        for (size_t match = 0; match < 8; ++match)
            for (size_t side : {all.matches[match].first, all.matches[match].second})
                if (std::to_string(all.players[side].user) == own.user) {
                    // The report's number is packed from its parts: session from bit 16, division
                    // from bit 14, group from bit 6, match from bit 2, and 1 in the lowest bits.
                    // Group 3, match 2 gives 65536 + 16384 + 192 + 8 + 1 = 82121. A group above
                    // 255 would run into the division.
                    Player_Season::m_pThis->DoRequestPvpBattleReport(
                        (Session << 16 | Division << 14 | group << 6 | int(match) << 2) + 1);
                    ASSERT_TRUE(at.reaches(State_PvpReport));
                    return;
                }
    }
    FAIL() << "he isn't in any group";
}

// A plot that the player has taken, from its report
template <int War>
void warAgain(AtHome& at) {
    // Only war 47 has to wait for its hour; war 34 is entered at the time the test has reached.
    if (War == 47) at.waitUntil(2200);
    at.game.run(1);
    ASSERT_NO_FATAL_FAILURE(at.openMode(War));
    GVGPlayer* world = GetGVGPlayer();
    // The world is usable only when messages may be sent and guild 2 is known. The neighbours of
    // the player's own lot are read right after this.
    ASSERT_TRUE(at.soon([=] { return world->CanMsgExcute() && world->GetGuildByID(2); }));
    at.game.run(1);
    GVGLot* field = nullptr;
    // Goes through all neighbours and keeps the last that fits: a field that belongs to no centre
    // and has no owner. If none is free, field stays null and the check below ends the mode before
    // anything is tapped.
    for (GVGLot* lot : world->GetNeighbourLot(world->GetSelfGuildLotID(), 2))
        if (!lot->GetCentreId() && lot->GetCityType() == City_Field && !lot->GetLotInfo().owner) field = lot;
    ASSERT_TRUE(field);
    world->GetWorldScene()->DoMapTouchedCell(field->GetId());
    at.tap("GVGMainFrame", "CanvasOperate.CanvasButton.Fight");
    at.tap("GVGTeamSelectFrame", "CertainBtn");
    at.tap("GVGExpeditionFrame", "MainCanvas.CanvsTop.CertainBtn");
    // The report to be played again is that of this very fight, so the lot must have become the
    // player's own before the list of reports is opened.
    ASSERT_TRUE(at.soon([=] { return field->GetOccupiedType() == Occupied_Own; }));
    GVGBattleReportFrame::m_pThis->Show(true);
    at.game.run(1);
    at.tap("GVGBattleReportFrame", "CanvasMain.PersonalCanvas.PersonalListBox[0].CanvasCell1.ButtonPlay");
    ASSERT_TRUE(at.reaches(State_GuildWarReport));
}

// ---- another player's city

void duel(AtHome& at, i64 user) {
    // Both callers need this to go on after a failure, because mira returns a value and
    // GoogleTest's ASSERT macros work only in functions that return nothing. Failures are noted
    // here and seen by watch.
    EXPECT_TRUE(at.player->CheckBattle());
    my<Player_Friends>()->PlayerFriend(user, Entrance_None, false);
    at.arrive(State_FriendBattle);
    at.game.run(1);
}

// She owns what this player does, and goes on building and training. Since their last duel she has left her alliance.
i64 mira(AtHome& at) {
    // Static, so that her line stays open after this function returns, while the battle that the
    // caller begins is still being fought. Each call closes the line of the call before and opens
    // a new one.
    static std::optional<Friend> line;
    line.reset();
    line.emplace(at.game, "Mira");
    sample::Server& server = *at.game.server;
    const i64 user = std::stoll(line->user());
    Json::Value& hers = server.player(line->user());
    // Copies, so what happens to her city later doesn't touch the player's. The heroes bring their
    // helpers along, and furnish below adds none for that reason.
    for (const char* name : {"alliance", "buildings", "heroes", "troops"}) hers[name] = at.game.player()[name];
    furnish(hers);
    // Her buildings are finished one after the other, four seconds apart: at now + 4, now + 8, now
    // + 12 and so on. Her city thus changes while the battles run, and both sides must still fight
    // in the same one.
    i64 done = server.now();
    for (Json::Value& building : hers["buildings"]) {
        if (building["base"].asInt() > 100) continue;  // trees and rocks
        building["level"] = 8;
        building["done"] = Json::Int64(done += 4);
    }
    // Her troops grow as well, with the first of the nine due five seconds from now.
    hers["troops"]["3"]["queue"] = parse(R"([{"soldier": 1, "count": 9}])");
    hers["troops"]["3"]["next"] = Json::Int64(server.now() + 5);
    // The first of the two battles that the rows for her count, fought while she is still in the
    // alliance. It has to be over, and the player home again, before she leaves it.
    duel(at, user);
    at.tap("BattleFrame", "CanvasCenter.BtnEndBattle");
    EXPECT_TRUE(at.reaches(State_HomeCity));
    at.game.run(1);
    // Taken away only after the first duel. If the game kept what it had learned of her alliance
    // then, the next battle would be watched with it and would no longer match the decided one.
    hers.removeMember("alliance");
    return user;
}

void raidPlayer(AtHome& at) {
    const i64 user = mira(at);
    EXPECT_TRUE(at.player->CheckBattle());
    at.player->AttackPlayer(user, Entrance_None, false);
    at.arrive(State_AttackCity);
}
void friendlyDuel(AtHome& at) { duel(at, mira(at)); }

// Stops as soon as the battle is on, with nobody placed on the sites, because fightElsewhere uses
// it too and only wants to leave again. manRamparts does the rest.
void enterRamparts(AtHome& at) {
    TowerDefenceFrame::m_pThis->Show(true);
    at.game.run(1);
    for (const char* button :
         {"CanvsMain.SubListBox[0].ItemCanvas.EnterBtn", "CanvasSelect.CanvasAllUp", "CanvasSelect.CanvasStart"})
        at.tap("TowerDefenceFrame", button);
    ASSERT_TRUE(at.reaches(State_TowerDefence));
    at.game.run(1);
}
void manRamparts(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(enterRamparts(at));
    // Touches each site of node 1 at the point that the scene gives for its position, with 0.3
    // seconds between them for the game to act on one touch before the next.
    for (const auto& [id, site] : *StaticDB::GetTowerDefenceInfos(1, T_TowerDefenceNodeInfo::Sites)) {
        TowerDefenceScene* scene = SceneManager::GetInstance()->GetTowerDefenceScene();
        const engine::Point place = scene->GetPathPoint(site.PosX, site.PosY);
        scene->MapTouched(0, int(place.x), int(place.y), nullptr);
        at.game.run(0.3f);
    }
}

// ---- monsters, at home and elsewhere

void guardCity(AtHome& at) {
    DefensiveBattleNewFrame::m_pThis->Show();
    at.game.run(0.5f);
    at.tap("DefensiveBattleNewFrame", "#CanvasInfo.CanvasButtons.ButtonBattle");
    ASSERT_TRUE(at.reaches(State_DefensiveBattle));
}

void heroTrial(AtHome& at) {
    HeroNewBattleFrame::m_pThis->Show();
    at.game.run(0.5f);
    for (const char* button : {"#CanvasCells.CanvasCell1", "CanvasHero.ListBoxLvs[0].CanvasCell1", "#ButtonFight"})
        at.tap("HeroNewBattleFrame", button);
    ASSERT_TRUE(at.reaches(State_HeroTrial));
}

// The bosses of the world take turns.
void openWorldBoss(AtHome& at, int turn, const char* boss) {
    // A cycle is two turns of 3000 seconds, and the visit falls 660 seconds into the wanted one.
    // With the clock at 5000 in its cycle, turn 0 adds (6000 + 660 - 5000) % 6000 = 1660 and turn
    // 1 adds 4660. The extra cycle in front keeps the difference from going below zero, and the
    // remainder keeps the step shorter than a cycle, or 0 if the moment is right already.
    constexpr i64 Turn = 50 * 60, Turns = 2 * Turn, Begins = 11 * 60;
    at.later += (Turns + turn * Turn + Begins - at.game.server->now() % Turns) % Turns;
    at.game.run(1);
    WorldBossFrame::m_pThis->Show();
    at.game.run(1);
    at.tap("WorldBossFrame", "CanvasMain.BossCanvas." + std::string(boss));
}
void legion(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(openWorldBoss(at, 0, "CanvasBossActivity4"));
    at.tap("WorldBossActivityLeaderFrame", "#BtnChallenge");
    at.tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto");
    at.tap("HeroTeamSettingForm", "#ButtonBattle");
    at.arrive(State_WorldBossLegion);
}
void undead(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(openWorldBoss(at, 0, "CanvasBossActivity5"));
    at.tap("WorldBossActivityUnDeadFrame", "#BtnChallenge");
    // One tap may be enough or two may be needed, so the loop looks for the next screen before
    // each and never taps more than twice.
    for (int taps = 0; taps < 2 && !at.isShown("WorldBossUnDeadSelectHeroFrame"); ++taps)  // he comes, and is met
        at.tap("WorldBossUnDeadSummonFrame", "#BtnCall");
    for (const char* button : {"#ListBoxHeroes[0].CanvasCell1", "#BtnStart"})
        at.tap("WorldBossUnDeadSelectHeroFrame", button);
    at.arrive(State_WorldBossUndead);
}
void copyOfCity(AtHome& at) {
    ASSERT_NO_FATAL_FAILURE(openWorldBoss(at, 1, "CanvasBossActivity2"));
    at.tap("WorldBossActivityOneFrame", "InfoCanvas.BtnChallenge");
    ASSERT_TRUE(at.reaches(State_WorldBossActivity));
    at.game.run(1);
    at.tap("WorldBossOneBattleFrame", "EditCanvas.BtnAttr");
    at.arrive(State_WorldBossBattle);
}

void newBossOfTable(AtHome& at) {
    Json::Value& boss = at.game.player()["sand"]["boss"];
    // The boss and the plot are on the server before the table is opened. tellBoss then sends him
    // to the game, once it is there to show him.
    boss["id"] = 1001;
    at.game.player()["sand"]["plot"] = 1;
    ASSERT_NO_FATAL_FAILURE(mode<15>(at));
    sample::sand::tellBoss(*at.game.server->player());
    at.game.run(1);
    at.tap("STMainFrame", "CanvasBoss");
    at.tap("ST_BossNewFrame", "Main.Btm.Btn");
    at.arrive(State_SandTableBossRaid);
}

void nightAlarm(AtHome& at) {
    EmergencyMain* alarm = EmergencyMain::m_pThis;
    sample::did(*at.game.server->player(), "fight.won");
    // This switch is global to the sample server and not part of one game. It is on only until the
    // single awaited alarm has come, so that no second one gets into this battle or into the modes
    // that follow.
    sample::g_raisesAlarms = true;
    at.later += 200;
    ASSERT_TRUE(at.soon([=] { return alarm->GetEventCount() == 1; }));
    sample::g_raisesAlarms = false;
    at.game.run(2);
    // The tip may or may not have come up by itself. If it has, it is closed before the main
    // screen is opened and tapped.
    if (EmergencyTip* tip = EmergencyTip::m_pThis.Shown()) tip->Close(false);
    alarm->Show(EmergencyMain::Any);
    at.game.run(1);
    at.tap("EmergencyMain", "#Btn_4");
    at.tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto");
    at.tap("HeroTeamSettingForm", "#ButtonBattle");
    at.tap("EmergencyMain", "#Btn_2");
    at.tap("EmergencyChat", "#Btn_2");
    at.arrive(State_EmergencyBoss);
}

void warOfCamps(AtHome& at) {
    // Two moments of the same war: the player enrols at the first and fights at the second. The
    // clock only has to go forward if they are kept in this order.
    constexpr int Enrolling = 60, Fighting = 600;
    at.waitUntil(Enrolling);
    RequestPWApply(1);
    at.game.run(1);
    at.waitUntil(Fighting);
    RequestPWInfo();
    at.game.run(1);
    PW_MainFrame::m_pThis->Show();
    at.game.run(1);
    at.tap("PW_MainFrame", "#R.A1");
    ASSERT_TRUE(at.soon([&] { return at.isShown("PW_SelFrame"); }));
    ASSERT_TRUE(at.player->CheckBattle());
    at.game.run(1);
    at.tap("PW_SelFrame", "#Players.b1");
    at.tap("PW_SelFrame", "#Btn");
    at.arrive(State_PowerWar);
}

void cards(AtHome& at) {
    constexpr const char *Hub = "UnearthlyMainFrame", *LineUp = "UnearthlyBattleSetFrame";
    UnearthlyMainFrame::m_pThis->Show();
    at.game.run(1);
    at.tap(Hub, "Main.Btn_2");
    // Six cards from rows of three, with rows counted from 0 and cells from 1: n = 4 is C_2 in
    // List[1].
    for (int n = 0; n < 6; ++n) at.tap(LineUp, FormatText("Main.R.List[%d].C_%d", {n / 3, n % 3 + 1}));
    at.tap(LineUp, "Main.D.Btn");
    ASSERT_TRUE(at.reaches(State_CardBattle));
    at.game.run(2);
    at.tap("UnearthlyBattleFrame", "Btm.All.Item_1");
    // The card chosen above is played by touching the battlefield and not a button, so a place on
    // the map is turned into a point on the screen first.
    const engine::Point place =
        SceneManager::GetInstance()->GetUnearthlyBattleScene()->GetMapLayer()->GetScenePointByMapPos(600, 1560);
    at.game.tap(place);
}

template <int Stage>
void stage(AtHome& at) {
    for (const char* id : {"1", "6", "24", "42", "101", "106", "112", "201", "206"})
        at.game.player()["campaign"]["stars"][id] = 3;
    ASSERT_TRUE(at.player->CheckBattle());
    at.player->AttackDungen(Stage, false);
    // Any battle will do here, because the template doesn't know which state belongs to its stage.
    // Whether it was the right one is checked by watch, against the state in the row.
    ASSERT_TRUE(at.soon([] { return BattleMode::IsBattle(Game::state()); }));
    at.arrive(Game::state());
}

// One row, played by WatchedBattles::watch: enter leads from the city into the battle, and state
// is where the game must be afterwards. battles counts everything shown since enter was called,
// also fights on the way: PlayersCity has 2, the duel with Mira and then the raid. With goesOn the
// heroes are compared at the beginning and not at the end.
struct Mode {
    const char* name;
    E_Game_State state;
    WayIn enter;
    size_t battles = 1;
    bool sends = false;   // the player sends heroes
    bool goesOn = false;  // after its result
};
using Modes = std::vector<Mode>;
using Group = std::pair<const char*, Modes>;  // of a game
// GoogleTest finds this through the types of the arguments: Mode, inside the pair, brings this
// namespace into the search. Without it a failing test would print the whole group in place of its
// name.
void PrintTo(const Group& group, std::ostream* out) { *out << group.first; }

// Each group is a test with a game of its own, and its modes are played in this order in that one
// game, so a row also shows whether the rows before it left something behind. Names of groups
// become parts of test names and must differ and have only letters, digits or underscores.
// EachHasARow reads the states from here.
const Group Groups[] = {
    {"Duels",
     {{"Championship", State_ChampionshipWatch, onTour("ChampionshipFight")},
      {"BestOfThree", State_BestOfThree, onTour("BestOfThreeFight"), 2},
      {"Ladder", State_Racing, ladder},
      {"Tournament", State_SeasonBattle, onTour("TournamentFight"), 2},
      {"TournamentAgain", State_PvpReport, tournamentAgain}}},
    {"Lands",
     {{"SeasonOfCities", State_NgbBuildingBattle, onTour("SeasonFought"), 2},
      {"Forts", State_TerritoryWatch, onTour("FortWatched")},
      {"InfinityRealm", State_InfinityRealmBattle, realm},
      {"BoardGame", State_BoardGameBattle, boardGame}}},
    {"Disputes", {{"Dispute", State_TerritorialAttack, disputeAndReport, 2}}},
    {"Wars",
     {{"AlliancesWarAgain", State_GuildWarReport, warAgain<34>},
      {"NationsWarAgain", State_GuildWarReport, warAgain<47>}}},
    {"Together",
     {{"TeamDungeon", State_TeamDungeon, teamDungeon},
      {"NightWatch", State_TeamDefendBattle, onTour("NightWatchFought")},
      {"BattleForTwo", State_MultiPve, battleForTwo, 1, true}}},
    {"Raids",
     {{"Raid", State_AttackCity, onTour("Raid"), 1, true},
      {"PlayersCity", State_AttackCity, raidPlayer, 2, true},          // after a duel
      {"FriendlyDuel", State_FriendBattle, begun<friendlyDuel>, 2}}},  // one hero, so it lasts until its time is over
    {"Cities",
     {{"League", State_League, onTour("LeagueFight"), 1, true},
      {"TopRace", State_TopRace, onTour("TopRaceFight"), 1, true},
      {"AllianceBattle", State_AllianceBattle, onTour("AllianceBattleLeft"), 1, true},
      {"WarOfCamps", State_PowerWar, warOfCamps, 1, true}}},
    {"Defences",
     {{"HeroTrial", State_HeroTrial, heroTrial},
      {"CopyOfCity", State_WorldBossBattle, copyOfCity},
      {.name = "CityDefence", .state = State_DefensiveBattle, .enter = guardCity, .goesOn = true}}},
    {"Stages",
     {{"Campaign", State_Campaign, onTour("CampaignFight"), 1, true},
      {"HeroicStage", State_HardCampaign, stage<101>, 1, true},
      {"LastStage", State_HardestCampaign, stage<301>, 1, true}}},
    {"Towers",
     {{"Stairs", State_CampDungeon, onTour("StairsFight"), 1, true},
      {"ForbiddenStairs", State_ForbiddenStairs, onTour("ForbiddenStairsFight"), 1, true},
      {"Ramparts", State_TowerDefence, manRamparts},
      {"Cards", State_CardBattle, cards}}},
    {"Bosses",
     {{"AllianceBoss", State_AllianceBoss, onTour("AllianceBossLeft"), 1, true},
      {"CampBoss", State_CampBoss, onTour("CampBossFight"), 1, true},
      {"RedChallenge", State_RedChallenge, onTour("RedChallengeFight"), 1, true},
      {"NightAlarm", State_EmergencyBoss, nightAlarm, 1, true}}},
    {"WorldBosses",
     {{"Legion", State_WorldBossLegion, legion, 1, true}, {"Undead", State_WorldBossUndead, undead, 1, true}}},
    {"SandTable",
     {{"SandTableDuel", State_SandTablePvp, onTour("Duel")},
      {"SandTableMonsters", State_SandTableBattle, onTour("Monsters")},
      {"SandTableBoss", State_SandTableBoss, onTour("Boss")},
      {"SandTableNewBoss", State_SandTableBossRaid, newBossOfTable, 1, true}}},
    {"Fires",
     {{"HolyFire", State_FlamePlunder, onTour("HolyFireLeft"), 1, true},
      {"Robbery", State_FlameRaid, onTour("Robbery"), 1, true}}}};

// Changes the server's data first and connects again afterwards, since the game knows only what it
// was told at login. Anything added to the player has to stand before the reconnect.
struct OwnsEverything : AtHome {
    void SetUp() override {
        ASSERT_NO_FATAL_FAILURE(AtHome::SetUp());
        for (const std::string& user : sample::neighbours(*game.server)) furnish(game.server->player(user));
        // Base 107 is of kind 10. He must be added before furnish is called for this player, or he
        // would go without the skills, runes and fate that it gives to each hero.
        addHero(game.player(), 107, 400'000);  // the tenth
        for (Json::Value& building : game.player()["buildings"])
            if (building["hero"] == 2) building["hero"] = 6;  // beside a hero of the same camp, whose protector comes
        Json::Value& table = game.player()["sand"];           // he has been there before, and finds no chest
        table["since"] = Json::Int64(game.server->now());
        // A moment far beyond any that these tests reach, so it doesn't come up during a battle.
        table["next"] = 1e12;
        furnish(game.player());
        ASSERT_NO_FATAL_FAILURE(reconnect(game));
        come();
    }
};

struct WatchedBattles : OwnsEverything, testing::WithParamInterface<Group> {
    // Battles that count otherwise: their powers and relics must not go along into the next one.
    void fightElsewhere() {
        // Without this the city might still be under protection from an earlier mode's attack, as
        // this is called before every mode of a group.
        game.server->player("9001")["protected"] = 0;
        waitUntil(200);  // the Ramparts are open
        player->AttackPlayer(9001, Entrance_None, false);
        arrive(State_AttackCity);
        game.run(1);
        tap("BattleFrame", "CanvasCenter.BtnEndBattle");
        ASSERT_TRUE(reaches(State_HomeCity));
        game.run(1);
        ASSERT_NO_FATAL_FAILURE(enterRamparts(*this));
        tap("TDBattleFrame", "CanvasCenter.BtnEndBattle");
        ASSERT_TRUE(reaches(State_HomeCity));
        game.run(2);
        // Back in the city the screen of the Ramparts is closed as well, so that the mode begins
        // from the city and not from under another screen.
        TowerDefenceFrame::m_pThis->Close(false);
        game.run(1);
    }
    // Nine touches over 1.8 seconds. The place is asked for anew before each, since the battle
    // runs on between them.
    void send() {
        constexpr int Heroes = 9;
        for (int i = 0; i < Heroes; ++i) {
            game.tap(landing());
            game.run(0.2f);
        }
    }
    // Fates, peaks, protectors, nobility, soul arms and all else count once, however the mode tells of them.
    void expectHeroesAsOnTheirPages(E_Game_State state) {
        // Where a hero's data lies in the bytes of his event. An event of a hero must therefore
        // have at least 16 + 68 = 84 bytes, and a change to the record's layout has to be followed
        // here.
        constexpr size_t DataAt = 16, DataSize = 68;
        if (state == State_CardBattle || state == State_TowerDefence) return;  // their records have no heroes
        const bool isFort = state == State_TerritoryWatch, isReport = state == State_GuildWarReport;
        // At a fort the heroes in the record carry the id of the player being watched, not that of
        // this account. Their values are still compared with this player's heroes of the same
        // base.
        const i64 owner = isFort ? GetBattleWatchPlayer()->GetUserId() : GetUserId();
        // The ladder keeps its record in a processor of its own; asking the usual one would give
        // another battle's heroes, or none.
        const SceneBattleProcessor* battle =
            state == State_Racing ? SceneArenaProcessor::Instance() : SceneBattleProcessor::Instance();
        // Stays all zeros unless a report of a war is played, so the sum below can add it in
        // either case.
        HeroBonus ofWar{};  // which his page doesn't show
        if (isReport)
            StaticDB::GetNobilityLvAttrValue(ofWar.data(), GetMainPlayer()->GetGVGNobilityLvId(), Nobility_GuildWar);
        int heroes = 0;
        for (const auto& [kind, bytes] : battle->record.events) {
            // Byte 7 tells what the hero is in the battle. Only attackers and defenders are
            // compared; heroes recorded in another role are passed over.
            if (kind != Event_Hero || (bytes[7] != RecordHero_Attacker && bytes[7] != RecordHero_Defender)) continue;
            Kq_Hero_Data fighter{}, page{};
            // Both structures start as zeros, so whatever lies past the 68 copied bytes is 0 and
            // not chance.
            std::memcpy(static_cast<void*>(&fighter), &bytes[DataAt], DataSize);
            for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
                if (hero->baseId != fighter.baseId || fighter.owner != owner) continue;
                Hero::ToBattleData(&page, hero);
                std::array<i32, 7> sum = page.add;
                // Corrects the page for forts and reports only. If the page says 120, the war adds
                // 10 and the great pet gave 30, a report must have 120 + 10 - 30 = 100, and a
                // fort, where nothing is added for war, 90. The casts keep the difference signed.
                for (size_t i = 0; i < sum.size() && (isFort || isReport); ++i)
                    sum[i] += i32(ofWar[i]) - i32(hero->add[Add_SuperPet][i]);  // a great pet's gift isn't told there
                EXPECT_EQ((std::array<i32, 7>(fighter.add)), sum) << "hero " << id;
                EXPECT_EQ(int(fighter.skillLevel), int(page.skillLevel)) << "hero " << id;
                EXPECT_EQ(int(fighter.soulArmsSkill), int(page.soulArmsSkill)) << "hero " << id;
                ++heroes;
            }
        }
        // If no fighter matched an owner and a base, the loops would have compared nothing and the
        // test would pass without a check.
        EXPECT_GT(heroes, 0);
    }
    // Plays one row: other battles first, then the way in, the battles themselves, and a
    // comparison of each with what the server decided for the same seed. A fatal failure ends this
    // row only, and the caller goes on with the next.
    void watch(const Mode& mode) {
        SCOPED_TRACE(mode.name);
        const int failuresBefore = failures();
        ASSERT_NO_FATAL_FAILURE(fightElsewhere());
        const auto& seen = game.battles->shown;
        // Taken after the battles elsewhere, so these don't count. With before = 2 and two battles
        // in the row, it waits until four have been shown and compares numbers 2 and 3.
        const size_t before = seen.size();
        ASSERT_NO_FATAL_FAILURE(mode.enter(*this)) << shown();
        EXPECT_EQ(Game::state(), mode.state);
        if (mode.goesOn) expectHeroesAsOnTheirPages(mode.state);  // before helpers have learned something meanwhile
        if (mode.sends) send();
        ASSERT_TRUE(game.runUntil([&] { return seen.size() >= before + mode.battles; })) << shown();
        for (size_t i = before; i < before + mode.battles; ++i) {
            const auto& [seed, battle] = seen[i];
            std::string decided;
            // The decision may come later than the picture, so the game runs on until the two
            // texts are equal. For a mode that goes on, any decision is enough. A new failure ends
            // the wait too, so that it doesn't use up its whole time for nothing.
            game.runUntil([&] {
                decided = game.battles->likest(seed, battle);
                return decided == battle || (mode.goesOn && !decided.empty()) || failures() > failuresBefore;
            });
            EXPECT_EQ(decided, mode.goesOn ? decided : battle) << "decided, and watched";
        }
        if (!mode.goesOn) expectHeroesAsOnTheirPages(mode.state);
        // Two battles in which nothing happened would agree as well. This makes sure that at least
        // the last one was really fought.
        EXPECT_EQ(seen.back().second.find("in all 0 blows"), std::string::npos) << "nobody has fought";
    }
};

}  // namespace

// Between two modes the heroes are made ready again on the server, and the new login tells the
// game of it. Otherwise those who fell in one battle might be missing from the next.
TEST_P(WatchedBattles, AreThoseThatWereDecided) {
    for (const Mode& mode : GetParam().second) {
        watch(mode);
        for (Json::Value& hero : game.player()["heroes"])
            for (const char* rest : {"revives", "ready"}) hero.removeMember(rest);
        logInAgain(game);
        come();
    }
}
// The group's name ends the name of its test, so a single group can be chosen with a filter, for
// example one that ends in /Duels.
INSTANTIATE_TEST_SUITE_P(All, WatchedBattles, testing::ValuesIn(Groups),
                         [](const auto& info) { return std::string(info.param.first); });

// The server sums up what the game counts by itself for the heroes of cities, also what their helpers do for them.
TEST_F(OwnsEverything, DuelsCountWhatHeroesWearAndSoDoDefendedCities) {
    // Takes one side as the game has it and the same player as the server keeps him, and compares
    // them hero by hero. The check for an unknown hero leaves only this lambda.
    const auto expectSame = [](PlayerBase& side, const Json::Value& kept) {
        u32 all = 0;
        for (const auto& [id, hero] : side.GetHeroList()) {
            const Json::Value* known = sample::heroOf(kept, int(id));
            ASSERT_TRUE(known);
            // Goes the way a hero takes into a battle message, so the comparison is with what
            // would be sent and not with the stored data.
            const MSG_BATTLE_HERO_INFO record = sample::heroEntry(sample::battleHero(kept, *known, 0));
            HeroBonus sum{}, learned{};
            hero->GetRedHeroAttrAll(sum.data());
            // Also demands that the first learned value isn't 0; with nothing learned, a game that
            // forgot this part would still agree.
            EXPECT_TRUE(hero->GetConsortiaTechInfo(learned.data()) && learned[0]) << "hero " << id;
            // Adds up the parts for each place: the hero's own, the learned, the equipment, and
            // every source except the great pet. Parts of 10, 5 and 20 with sources of 3 and 2
            // make 40, which the server must have sent as one number.
            for (size_t place = 0; place < sum.size(); ++place) {
                sum[place] += learned[place] + hero->GetEquipBaseAttr(int(place));
                for (int source = 0; source < Add_Count; ++source)
                    if (source != Add_SuperPet) sum[place] += hero->add[size_t(source)][place];
                all += sum[place];
            }
            // The whole sum travels in the field called skin.
            EXPECT_EQ(HeroBonus(record.skin), sum) << "hero " << id;
            EXPECT_EQ((std::array<u16, 4>(record.runes)), hero->GetPosys()) << "hero " << id;
        }
        // Zeros on both sides would be equal too, so something must have been counted.
        EXPECT_GT(all, 0u);
    };
    expectSame(*GetMainPlayer(), game.player());
    // The second half does the same for a defender: the game now has his heroes from the server's
    // message and not from its own login.
    player->AttackPlayer(9001, Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
    expectSame(*GetChoosePlayer(), game.server->player("9001"));
    // Named one by one, because equal sums alone don't show that the defender's equipment and pet
    // have arrived as such.
    EXPECT_TRUE(GetChoosePlayer()->GetHeroById(1)->HasEquipment());
    EXPECT_TRUE(GetChoosePlayer()->GetHeroById(1)->pet);
}

// Guards the table above: a state that BattleMode takes for a battle must either have a row or be
// listed in Others with a reason. It needs no game, only the table.
TEST(WatchedModes, EachHasARow) {
    // Nobody decides these: they are for fun, or only show what has happened. How the Domain's gate fares depends on
    // the Domain alone, which has a test of its own.
    constexpr std::array Others{State_FriendRacing,    State_TorchBattle,      State_AllianceCityBoss,
                                State_HolyThemeBattle, State_EnemyThemeBattle, State_GuildDefend};
    // A set, because several rows may share a state, as Raid and PlayersCity do.
    std::set<int> watched(Others.begin(), Others.end());
    for (const auto& [name, modes] : Groups)
        for (const Mode& mode : modes) watched.insert(mode.state);
    // Tries the numbers 0 to 127 and asks BattleMode about each, so a new state within them is
    // noticed without being named here.
    for (int state = 0; state < 128; ++state)
        EXPECT_TRUE(!BattleMode::IsBattle(E_Game_State(state)) || watched.contains(state)) << "state " << state;
}
