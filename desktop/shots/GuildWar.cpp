// The maps of the War of Alliances and the War of Nations, near and far, and their orders.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"
#include "Classes/UI/GuildWar/GVGBattleReportPopFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/GuildWar/GVGCityLevelUpFrame.h"
#include "Classes/UI/GuildWar/GVGCityProcessFrame.h"
#include "Classes/UI/GuildWar/GVGCityTransferFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaIntegralFrame.h"
#include "Classes/UI/GuildWar/GVGExpeditionFrame.h"
#include "Classes/UI/GuildWar/GVGHeroRecoveryFrame.h"
#include "Classes/UI/GuildWar/GVGHeroTeamFrame.h"
#include "Classes/UI/GuildWar/GVGInfoPopFrame.h"
#include "Classes/UI/GuildWar/GVGLegionFrame.h"
#include "Classes/UI/GuildWar/GVGLookFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGMsgInfoFrame.h"
#include "Classes/UI/GuildWar/GVGNewSelectHeroForm.h"
#include "Classes/UI/GuildWar/GVGNobilityFrame.h"
#include "Classes/UI/GuildWar/GVGRankFrame.h"
#include "Classes/UI/GuildWar/GVGTaskFrame.h"
#include "Classes/UI/GuildWar/GVGTeamSelectFrame.h"
#include "Classes/UI/GuildWar/GVGThornsCampChooseFrame.h"
#include "Classes/UI/GuildWar/GVGThumbnailFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ScrollViewEx.h"

// Builds the season record of either world, with the player signed up and up to twelve heroes
// lined up. Both record types have the fields set here, so only the offset of the hero entries
// depends on Record.
template <class Record>
static Record seasonAt(u32 camp) {
    Record season{};
    season.isOn = 1;
    season.user = GetUserId();
    season.season = 1;
    season.left = 900;
    season.hasSignedUp = 1;
    season.rewardLevel = 1;
    season.rankLimit = 50;
    season.ownLot = i32(camp);
    season.protection = {100, 200, 300};
    std::vector<Hero*> heroes;
    GetMainPlayer()->GetSortedHeroes(heroes);
    // Byte offset of the first hero entry. Any Record other than the alliances' season gets 64, so
    // a third record type would need a case of its own.
    constexpr size_t Heroes = std::is_same_v<Record, MSG_RESP_GVG_SEASON_INFO> ? 56 : 64;
    for (const Hero* hero : heroes) {
        if (season.heroCount == 12) break;
        // heroCount doubles as the running place, so it ends equal to the number of entries
        // written even if the player has fewer than twelve heroes. Place 4 gives 4 / 3 + 1 = 2, 4
        // % 3 + 1 = 2 and 100 - 28 = 72; the twelfth entry gets 4, 3 and 23. The last value is
        // unsigned and would wrap from place 15 on, which bounds how far the limit of 12 can be
        // raised.
        const u8 place = season.heroCount++;
        const GVG_HERO_LINE_UP entry{u16(hero->id), u8(place / 3 + 1), u8(place % 3 + 1), 100u - place * 7u, 0};
        std::memcpy(season.bytes + Heroes + place * sizeof entry, &entry, sizeof entry);
    }
    return season;
}

// Sends the client a season of its own, whatever the server's season is.
static void tellSeason(E_GVGWorld world, u32 camp) {
    auto alliances = seasonAt<MSG_RESP_GVG_SEASON_INFO>(camp);
    auto nations = seasonAt<MSG_RESP_THORNS_SEASON_INFO>(camp);
    // seasonAt turns both seasons on, and here just the chosen one stays on. Both records are sent
    // every time, so the season of the other world is switched off as well.
    alliances.isOn = world == GVG_Alliances;
    nations.isOn = world == GVG_Nations;
    Player_GVG::m_pThis->Server_RespGVGSeasonInfo(&alliances);
    Player_GVG::m_pThis->Server_RespThornsSeasonInfo(&nations);
}

// Brings the player into a world and fills the land around the camp with two guilds, twenty lots
// and a march. The season is told before the world is entered and again after each wait, because
// the server's own can replace it; the map data comes last, when the world has had time to load.
static void enter(E_GVGWorld world) {
    shots::joinAlliance();
    // Widths of the two maps in lots, so adding one of them to a lot number moves one row on.
    constexpr u32 Side = 180, Nations = 220;
    const bool isNations = world == GVG_Nations;
    // A lot number is column + row * width, plus 1 in the alliances' world: 78 + 90 * 180 + 1 =
    // 16279 there, and 117 + 106 * 220 = 23437 for the nations.
    const u32 camp = isNations ? 117 + 106 * Nations : 78 + 90 * Side + 1;
    tellSeason(world, camp);
    isNations ? Player_GVG::m_pThis->GotoThornsWorld() : Player_GVG::m_pThis->GotoGVGWorld();
    for (int frame = 0; frame < 60; ++frame) {  // repeated, since the server sends its own season meanwhile
        tellSeason(world, camp);
        // Sixty steps of 1/30 add up to a play of 2, with the season restored before each step.
        shots::play(1 / 30.f);
    }
    shots::hearAnswers();
    // Hearing the answers may have let the server's season in again, so the invented one has to
    // follow it.
    tellSeason(world, camp);
    shots::play(3);
    tellSeason(world, camp);

    MSG_RESP_GVG_MAP_GUILD_INFO guilds{};
    guilds.count = 2;
    const auto guild = [&](size_t place, u32 lot, i32 id, std::string_view name) {
        // The name starts zeroed and at most size - 1 characters are copied into it, so it stays
        // terminated. The records lie one after another from byte 16, and guilds.count must match
        // the number of calls to this lambda.
        MsgGVGGuild record{.camp = lot, .alliance = id, .name = {}};
        name.copy(record.name.data(), record.name.size() - 1);
        std::memcpy(guilds.bytes + 16 + place * sizeof record, &record, sizeof record);
    };
    const i32 own = GetGVGPlayer()->GetSelfGuildID();
    const u32 row = isNations ? Nations : Side;
    guild(0, camp, own, "Open Door");
    // The second camp lies eight columns on from the player's, in the same row.
    guild(1, camp + 8, 99, "Tall Ships");
    GetGVGPlayer()->Server_RespGVGMapGuildInfo(&guilds);
    MSG_RESP_GVG_MAP_LOT_INFO lots{};
    for (u32 i = 0; i < 20; ++i) {
        const bool isOwn = i < 10;
        MsgGVGMapLot lot{};
        // i % 5 picks one of five rows centred on the camp, and i / 5 % 2 one of two columns. The
        // player's lots thus fill columns 2 and 3 after the camp and those of alliance 99 columns
        // 6 and 7, while 4 and 5 get no owner here. For i = 13 the result is camp + 6 + 3 * row -
        // 2 * row + 0, one row on from camp + 6. Shots that touch a plot near the camp rely on
        // this layout.
        lot.lot = (isOwn ? camp + 2 : camp + 6) + i % 5 * row - 2 * row + (i / 5 % 2);
        lot.owner = isOwn ? own : 99;
        lot.level = 3;
        lot.troops = i % 4 == 1;
        lot.hp = 900;
        // Holds for i = 2, 9 and 16, which are two lots of the player's alliance and one of the
        // other. The state 2 sits above the low four bits, which stay zero: 2 << 4 is 32.
        if (i % 7 == 2) {
            lot.seconds = 100;
            lot.stateAndProduces = 2 << 4;
        }
        std::memcpy(lots.bytes + 16 + i * sizeof lot, &lot, sizeof lot);
    }
    // Must equal the number of records the loop has copied.
    lots.count = 20;
    GetGVGPlayer()->Server_RespGVGMapLotInfo(&lots);
    MSG_RESP_GVG_MAP_OTHER_MARCH_INFO marches{};
    marches.count = 1;
    // Runs from the camp of alliance 99 to a lot of the player's: camp + 3 + row is the one the
    // loop made for i = 8. Both relays are zero, so the march names no lot in between.
    const MsgGVGMapMarchOther march{.alliance = 99,
                                    .from = camp + 8,
                                    .relay1 = 0,
                                    .relay2 = 0,
                                    .to = camp + 3 + row,
                                    .seconds = 20,
                                    .type = 1,
                                    .filler25 = 0,
                                    .nation = 0,
                                    .filler27 = 0};
    // The march records begin at byte 24, not at 16 as the guilds and lots do.
    std::memcpy(marches.bytes + 24, &march, sizeof march);
    GetGVGPlayer()->Server_RespGVGMapOtherMarchInfo(&marches);
    shots::need(GetGVGPlayer()->GetWorldScene())->LocationFloorId(int(camp), false);
    shots::play(1);
}

// Works only after enter, since it looks up the world scene and its map layer.
static void goFar() {
    NormalMap* map = shots::need(shots::need(GetGVGPlayer()->GetWorldScene())->GetMapLayer());
    map->SetZoomScale(0.4f, 0);
    shots::play(1);
}

static const Shot s_alliances("GVGMainFrame", [] { enter(GVG_Alliances); });
static const Shot s_far("GVGMainFrame.far", [] {
    enter(GVG_Alliances);
    goFar();
});
static const Shot s_edge("GVGMainFrame.edge", [] {  // mountains and clouds around the world
    enter(GVG_Alliances);
    // 180 is the width of the alliances' map, so 180 * 60 + 1 = 10801 is the first column of row
    // 60, at the side of the map.
    shots::need(GetGVGPlayer()->GetWorldScene())->LocationFloorId(180 * 60 + 1, false);
    shots::play(1);
    goFar();
    shots::play(1);
});
static const Shot s_nations("GVGMainFrame.nations", [] { enter(GVG_Nations); });
static const Shot s_nationsFar("GVGMainFrame.nationsFar", [] {
    enter(GVG_Nations);
    goFar();
});
static const Shot s_plot("GVGMainFrame.plot", [] {
    enter(GVG_Alliances);
    // Six columns on from the camp begin the lots that enter gives to alliance 99, so the plot
    // touched is a foreign one.
    shots::need(GetGVGPlayer()->GetWorldScene())->DoMapTouchedCell(GetGVGPlayer()->GetSelfGuildLotID() + 6);
    shots::play(1);
});
static const Shot s_gate("GVGMainFrame.gate", [] {  // held by the player's nation
    enter(GVG_Nations);
    GVGPlayer* world = GetGVGPlayer();
    // The nation is read from the map at the player's own lot and then selects the list of gates.
    const int nation = StaticDB_Thorns::m_pThis->GetMapEdit_NationValue(world->GetSelfGuildLotID());
    const std::vector<i32> gates = StaticDB_Thorns::m_pThis->GetMapAreaGateList(e_Thorns_NationType(nation));
    if (gates.empty()) throw shots::Nothing();  // the map editor has drawn a world without them
    const i32 gate = gates.front();
    shots::need(world->GetWorldScene())->LocationFloorId(gate, true);
    shots::play(2);
    MSG_RESP_GVG_LOT_INFO told{};
    // Starts from the lot as the client knows it, so that fields not set below keep their values.
    told.lot = shots::need(world->GetLot(gate))->GetLotInfo();
    told.lot.nation = told.lot.holder = world->GetOwnCamp().nation;
    told.lot.troops = 3;
    told.lot.allTroops = 8;
    world->Server_RespGVGLotInfo(&told);
    // Called after the new lot info is in, so that the frame shows the changed holder and troops.
    GVGMainFrame::m_pThis->UpdateLotInfo();
    shots::play(0.5f);
});
static const Shot s_teams("GVGTeamSelectFrame", [] {
    enter(GVG_Alliances);
    // Show takes no lot here, so the plot is picked by touching it first. In the layout from
    // enter, camp + 5 lies between the two alliances and has no owner.
    shots::need(GetGVGPlayer()->GetWorldScene())->DoMapTouchedCell(GetGVGPlayer()->GetSelfGuildLotID() + 5);
    GVGTeamSelectFrame::m_pThis->Show();
    shots::play(1);
});
static const Shot s_expedition("GVGExpeditionFrame", [] {
    enter(GVG_Alliances);
    GVGExpeditionFrame::m_pThis->Show(1, GetGVGPlayer()->GetSelfGuildLotID() + 5);
    shots::play(1);
});
static const Shot s_weak("GVGExpeditionFrame.weak", [] {  // a tap on a hero who lacks strength offers him food
    enter(GVG_Alliances);
    const GVGLineup* lineup = GetGVGPlayer()->GetGVGLineup(1);
    // Without a hero in line-up 1 there is nobody to weaken, and front() must not be called on an
    // empty list, so the shot ends here.
    if (!lineup || lineup->heroes.empty()) throw shots::Nothing();
    // The line-up is const, but its heroes are reached through pointers, so this changes the hero
    // object itself. It comes before Show so that the frame opens with the low strength.
    lineup->heroes.front()->strength = 30;
    GVGExpeditionFrame::m_pThis->Show(1, GetGVGPlayer()->GetSelfGuildLotID() + 5);
    shots::play(1);
    // The first row of the list, looked up after the play above has given the frame time to fill
    // it.
    D_Canvas* row = shots::need(GVGExpeditionFrame::m_pThis->Get<D_ListBox>("#ListBoxHero")->Data(0));
    shots::tap(row->Get("CanvasCell1"));
    shots::play(1);
});

// ---- the other screens, with invented data

static void touchPlot(int by) {
    shots::need(GetGVGPlayer()->GetWorldScene())->DoMapTouchedCell(GetGVGPlayer()->GetSelfGuildLotID() + by);
    shots::play(0.5f);
}

// Makes a plain function out of an opening lambda, entering the world before it and playing on
// after it, so that a shot states just what is particular to it. Open is a template argument, so
// the lambda may not capture anything.
template <auto Open, E_GVGWorld World = GVG_Alliances>
static void atWar() {
    enter(World);
    Open();
    shots::play(1);
}

// Copies a record into the raw bytes of a message, whatever the alignment of the offset. The size
// of the array is not known here, so the caller must keep at + sizeof record within it.
template <class Record>
static void put(u8* bytes, size_t at, const Record& record) {
    std::memcpy(bytes + at, &record, sizeof record);
}

// The array starts zeroed and takes at most Size - 1 characters, so the result is always
// terminated and a longer text is cut: nameOf<32> keeps 31 characters.
template <size_t Size>
static std::array<char, Size> nameOf(std::string_view text) {
    std::array<char, Size> name{};
    text.copy(name.data(), Size - 1);
    return name;
}

// Fills one side of a report with count heroes whose values follow from their place: the third
// gets 31, 22 and 50. At most five fit the formula, since 90 - 20 * 5 is negative and would become
// 246 as a u8.
static GVGReportSide sideOf(std::string_view name, std::string_view alliance, u8 count) {
    GVGReportSide side{};
    side.name = nameOf<32>(name);
    side.alliance = nameOf<32>(alliance);
    side.count = count;
    for (u8 i = 0; i < count; ++i) side.heroes[i] = {11u + 10u * i, u8(20 + i), u8(90 - 20 * i), 0};
    return side;
}

// Only id 2 is a fight against a named defender; other ids leave the defender's name and alliance
// empty and set its kind to 1. The age grows with the id, so id 3 gets 1200.
static GVGBattleReport reportOf(u32 id, u8 result) {
    GVGBattleReport report{};
    report.id = id;
    report.age = i32(id * 400);
    report.lot = GetGVGPlayer()->GetSelfGuildLotID() + 5;
    report.hp = 3000;
    report.lost = 120;
    report.level = 3;
    report.result = result;
    report.hasDefended = id == 2;
    report.attacker = sideOf("Traveller", "Open Door", 5);
    report.defender = sideOf(id == 2 ? "Ada" : "", id == 2 ? "Tall Ships" : "", 3);
    report.defender.kind = id != 2;
    return report;
}

static void tellReports() {
    MSG_RESP_GVG_REPORT reports{};
    reports.count = 3;
    reports.isLast = 1;
    // The reports get ids 1 to 3 and results 3, 0 and 1. i is unsigned, and the case for i == 0
    // keeps i - 1 from wrapping.
    for (u32 i = 0; i < 3; ++i)
        put(reports.bytes, 16 + i * sizeof(GVGBattleReport), reportOf(i + 1, u8(i == 0 ? 3 : i - 1)));
    GetGVGPlayer()->Server_RespGVGBattleReportShelf(&reports);
}

// Makes a page of three defenders who differ on purpose: teams of 6, 5 and 4 heroes, water at 600,
// 300 and 0, and the second one not entrusted. The third hero of each team gets 8 as its last
// value where the others get 90. Hero slots beyond line.count stay zero.
static MSG_RESP_GVG_LOT_DEFEND_INFO holders(bool forLegion) {
    MSG_RESP_GVG_LOT_DEFEND_INFO page{};
    page.count = 3;
    page.total = 3;
    page.isForLegion = forLegion;
    constexpr const char* Names[] = {"Ada", "Berta", "Candlewick"};
    for (u8 i = 0; i < 3; ++i) {
        MsgGVGLotDefendLine line{};
        line.user = 5000 + i;
        line.name = nameOf<64>(Names[i]);
        line.team = u8(i + 1);
        line.count = u8(6 - i);
        line.isEntrusted = i != 1;
        line.water = 600 - 300 * i;
        for (u8 hero = 0; hero < line.count; ++hero)
            line.heroes[hero] = {u16(11 + 10 * hero), 0, 0, u8(10 + hero), 0, u16(hero == 2 ? 8 : 90)};
        put(page.bytes, 16 + i * sizeof line, line);
    }
    return page;
}

// Opens the chat on the alliance tab first and then hands it four lines, which start at byte 8 of
// the message.
static void talk() {
    GVGChatFrame::m_pThis->DoExpand(true, GVGChatTab_Alliance);
    MSG_RESP_GVG_GETCHAT lines{};
    lines.channel = GVGChat_Alliance;
    lines.count = 4;
    lines.isLast = 1;
    // The first text is a lot number, sent as a position: 16284 is five columns on from the
    // alliances' camp at 16279. It has to be changed along with the camp in enter.
    const char* Texts[] = {"16284", "1", "Who holds the town in the north?", "I go there now."};
    for (u8 i = 0; i < 4; ++i) {
        GVGChatLine line{};
        line.user = i == 3 ? GetUserId() : 5000 + i;
        // The times fall by 60 from line to line, from 40240 for the first to 40060 for the
        // player's own line at the end.
        line.time = 40000 + 60u * (4u - i);
        line.kind = i == 0 ? GVGChat_Position : i == 1 ? GVGChat_Emoji : GVGChat_Text;
        line.name = nameOf<32>(i == 3 ? "Traveller" : "Ada");
        line.text = nameOf<130>(Texts[i]);
        put(lines.bytes, 8 + i * sizeof line, line);
    }
    GVGChatFrame::m_pThis->RespGetGVGChat(lines);
}

static const Shot s_process("GVGCityProcessFrame", atWar<[] { GVGCityProcessFrame::m_pThis->Show(true); }>),
    s_alert("GVGAlertFrame.share",
            atWar<[] { GVGAlertFrame::m_pThis->Show(GVGAlert_Share, GetGVGPlayer()->GetSelfGuildLotID()); }>),
    s_find("GVGAlertFrame.find", atWar<[] { GVGAlertFrame::m_pThis->Show(GVGAlert_Find); }>),
    s_recovery("GVGHeroRecoveryFrame", atWar<[] { GVGHeroRecoveryFrame::m_pThis->Show(u8(1)); }>),
    s_alliance("GVGConsortiaFrame", atWar<[] { GVGConsortiaFrame::m_pThis->Show(true); }>),
    s_lots("GVGConsortiaFrame.lots", atWar<[] {
               GVGConsortiaFrame::m_pThis->Show(true);
               shots::play(0.5f);
               // The tab is clicked only after a short play, when the frame has been opened.
               shots::need(GVGConsortiaFrame::m_pThis->GetControl("#CanvasTabs.CanvasTab_2"))->TriggerClick();
               shots::play(0.5f);
               // Calls the frame's answer handler directly, so the page is refreshed without
               // waiting for a message.
               GVGConsortiaFrame::m_pThis->RespGVGGuildLotInfo();
           }>),
    s_members("GVGConsortiaFrame.members", atWar<[] {
                  GVGConsortiaFrame::m_pThis->Show(true);
                  shots::play(0.5f);
                  shots::need(GVGConsortiaFrame::m_pThis->GetControl("#CanvasTabs.CanvasTab_3"))->TriggerClick();
                  shots::play(1);
              }>),
    s_levelUp("GVGCityLevelUpFrame", atWar<[] {
                  // Show takes the lot by reference, so a missing lot has to be caught by need
                  // before the pointer is followed.
                  GVGCityLevelUpFrame::m_pThis->Show(
                      *shots::need(GetGVGPlayer()->GetLot(GetGVGPlayer()->GetSelfGuildLotID())));
              }>),
    s_teamEditor("GVGHeroTeamFrame", atWar<[] { GVGHeroTeamFrame::m_pThis->ShowTeam(1); }>),
    s_legion("GVGLegionFrame", atWar<[] {
                 MSG_RESP_GVG_MAP_GUILD_MEMBER_INFO members{};
                 members.count = 1;
                 const i32 camp = GetGVGPlayer()->GetSelfGuildLotID();
                 // Makes the player lord of the camp's lot before the legion frame opens.
                 put(members.bytes, 16,
                     MsgGVGGuildMember{.user = GetUserId(), .name = {}, .lordOf = camp, .filler44 = 0});
                 GetGVGPlayer()->Server_RespGVGMapGuildMemberInfo(&members);
                 touchPlot(6);
                 GVGLegionFrame::m_pThis->Show(camp + 6);
                 shots::play(0.5f);
                 // Given straight to the frame once it is open, whereas the look shot below sends
                 // its page through GVGPlayer.
                 GVGLegionFrame::m_pThis->RespGVGLotDefendInfo(holders(true));
             }>),
    s_look("GVGLookFrame", atWar<[] {
               touchPlot(0);
               GVGLookFrame::m_pThis->Look(true);
               shots::play(0.5f);
               // Kept in a variable because the handler takes a pointer to the page.
               auto page = holders(false);
               GetGVGPlayer()->Server_RespGVGLotDefendInfo(&page);
               shots::play(0.3f);
               auto* lines = GVGLookFrame::m_pThis->Get<D_ScrollViewEx>("CanvasMain.GarrisonList");
               // The lines of the page exist only once it has been handled and played, so the
               // button of the first one is looked up last.
               shots::tap(lines->GetContent()->Get("CanvasItem0.CanvasLine.ButtonUp"));
           }>),
    s_thumbnail("GVGThumbnailFrame", atWar<[] {
                    // The touched lot is set before Show, so that the frame opens with it.
                    GVGThumbnailFrame::m_pThis->SetTouchId(GetGVGPlayer()->GetSelfGuildLotID());
                    GVGThumbnailFrame::m_pThis->Show(true);
                }>),
    s_nationsThumbnail("GVGThumbnailFrame.nations", atWar<[] {
                           GVGThumbnailFrame::m_pThis->SetTouchId(GetGVGPlayer()->GetSelfGuildLotID());
                           GVGThumbnailFrame::m_pThis->Show(true);
                       },
                                                          GVG_Nations>),
    s_notice("GVGMsgInfoFrame", atWar<[] {
                 // Numbers of texts: the one in Ours is a format that takes the name from Capital,
                 // 83 and 90, and the second line ends in 14/30.
                 constexpr int Capital = 965106, Ours = 133276, Plots = 965322;
                 GVGMsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Ours), {GetTextInfo(Capital), 83, 90}),
                                                   FormatText("%s %d/%d", {GetTextInfo(Plots), 14, 30}),
                                                   GVGMsgInfoFrame::Good, GVGMsgInfoFrame::Plain);
             }>),
    s_points("GVGConsortiaIntegralFrame", atWar<[] { GVGConsortiaIntegralFrame::m_pThis->Show(true); }>),
    s_reports("GVGBattleReportFrame", atWar<[] {
                  GVGBattleReportFrame::m_pThis->Show(true);
                  // The frame is left open for a while first, so that the invented reports arrive
                  // after it has been set up.
                  shots::play(1);
                  tellReports();
              }>),
    s_report("GVGBattleReportPopFrame", atWar<[] { GVGBattleReportPopFrame::m_pThis->Show(reportOf(2, 1)); }>),
    s_chat("GVGChatFrame", atWar<talk>), s_tasks("GVGTaskFrame", atWar<[] { GVGTaskFrame::m_pThis->Show(true); }>),
    s_ranking("GVGRankFrame", atWar<[] { GVGRankFrame::m_pThis->Show(GVG_Alliances); }>),
    s_sides("GVGRankFrame.sides", atWar<[] {
                // The frame is told its world separately from atWar, whose second argument below
                // must name the nations too.
                GVGRankFrame::m_pThis->Show(GVG_Nations);
                shots::play(0.5f);
                shots::need(GVGRankFrame::m_pThis->GetControl("#CanvasTabs.CanvasTab_4"))->TriggerClick();
            },
                                        GVG_Nations>),
    s_rewards("GVGInfoPopFrame",
              atWar<[] { GVGInfoPopFrame::m_pThis->Show(GVGInfo_Rewards, GVGRanking_Players, GVG_Alliances); }>),
    s_earning("GVGInfoPopFrame.points",
              atWar<[] { GVGInfoPopFrame::m_pThis->Show(GVGInfo_Points, GVGRanking_Players, GVG_Alliances); }>),
    s_enrolled("GVGInfoPopFrame.members", atWar<[] {
                   GVGInfoPopFrame::m_pThis->Show(GVGInfo_Enrolled, GVGRanking_None, GVG_Alliances);
                   // The applicants are not invented here, so the shot waits until the client
                   // holds at least one.
                   shots::waitFor([] { return !GetGVGPlayer()->GetApplyMembers().empty(); });
               }>),
    s_transfer("GVGCityTransferFrame",
               atWar<[] { GVGCityTransferFrame::m_pThis->Show(GetGVGPlayer()->GetSelfGuildLotID()); }, GVG_Nations>),
    s_warNobility("GVGNobilityFrame", atWar<[] { GVGNobilityFrame::m_pThis->Show(true); }>);

// These two frames are opened without enter, so no season or map is set up for them.
static const Shot s_enlist("GVGNewSelectHeroForm", [] { GVGNewSelectHeroForm::m_pThis->Show(true); }),
    s_camp("GVGThornsCampChooseFrame", [] { GVGThornsCampChooseFrame::m_pThis->Show(); });
