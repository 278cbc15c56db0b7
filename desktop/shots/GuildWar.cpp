// The worlds of the wars, near and far, and what is ordered there.
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/UI/GuildWar/GVGExpeditionFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGTeamSelectFrame.h"
#include "desktop/Shots.h"

template <class Record>
static Record seasonAt(u32 camp) {
    Record season{};
    season.isOn = 1;
    season.user = GetUserId();
    season.season = 1;
    season.left = 900;
    season.hasSignedUp = 1;
    season.ownLot = i32(camp);
    season.protection = {100, 200, 300};
    std::vector<Hero*> heroes;
    GetMainPlayer()->GetSortedHeroes(heroes);
    constexpr size_t Heroes = std::is_same_v<Record, MSG_RESP_GVG_SEASON_INFO> ? 56 : 64;
    for (const Hero* hero : heroes) {
        if (season.heroCount == 12) break;
        const u8 place = season.heroCount++;
        const GVG_HERO_LINE_UP entry{u16(hero->id), u8(place / 3 + 1), u8(place % 3 + 1), 100u - place * 7u, 0};
        std::memcpy(season.bytes + Heroes + place * sizeof entry, &entry, sizeof entry);
    }
    return season;
}

// Whatever war the server has, the picture shows one of its own.
static void tellSeason(E_GVGWorld world, u32 camp) {
    auto alliances = seasonAt<MSG_RESP_GVG_SEASON_INFO>(camp);
    auto nations = seasonAt<MSG_RESP_THORNS_SEASON_INFO>(camp);
    alliances.isOn = world == GVG_Alliances;
    nations.isOn = world == GVG_Nations;
    Player_GVG::m_pThis->Server_RespGVGSeasonInfo(&alliances);
    Player_GVG::m_pThis->Server_RespThornsSeasonInfo(&nations);
}

static void enter(E_GVGWorld world) {
    constexpr u32 Side = 180, Nations = 220;
    const bool isNations = world == GVG_Nations;
    const u32 camp = isNations ? 117 + 106 * Nations : 78 + 90 * Side + 1;
    tellSeason(world, camp);
    isNations ? Player_GVG::m_pThis->GotoThornsWorld() : Player_GVG::m_pThis->GotoGVGWorld();
    for (int frame = 0; frame < 60; ++frame) {  // the server has other news meanwhile
        tellSeason(world, camp);
        shots::play(1 / 30.f);
    }
    shots::play(3);
    tellSeason(world, camp);

    MSG_RESP_GVG_MAP_GUILD_INFO guilds{};
    guilds.count = 2;
    const auto guild = [&](size_t place, u32 lot, i32 id, std::string_view name) {
        MsgGVGGuild record{.camp = lot, .alliance = id, .name = {}};
        name.copy(record.name.data(), record.name.size() - 1);
        std::memcpy(guilds.bytes + 16 + place * sizeof record, &record, sizeof record);
    };
    const i32 own = GetGVGPlayer()->GetSelfGuildID();
    const u32 row = isNations ? Nations : Side;
    guild(0, camp, own, "Open Door");
    guild(1, camp + 8, 99, "Tall Ships");
    GetGVGPlayer()->Server_RespGVGMapGuildInfo(&guilds);
    MSG_RESP_GVG_MAP_LOT_INFO lots{};
    for (u32 i = 0; i < 20; ++i) {
        const bool isOwn = i < 10;
        MsgGVGMapLot lot{};
        lot.lot = (isOwn ? camp + 2 : camp + 6) + i % 5 * row - 2 * row + (i / 5 % 2);
        lot.owner = isOwn ? own : 99;
        lot.level = 3;
        lot.troops = i % 4 == 1;
        lot.hp = 900;
        if (i % 7 == 2) {
            lot.seconds = 100;
            lot.stateAndProduces = 2 << 4;
        }
        std::memcpy(lots.bytes + 16 + i * sizeof lot, &lot, sizeof lot);
    }
    lots.count = 20;
    GetGVGPlayer()->Server_RespGVGMapLotInfo(&lots);
    MSG_RESP_GVG_MAP_OTHER_MARCH_INFO marches{};
    marches.count = 1;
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
    std::memcpy(marches.bytes + 24, &march, sizeof march);
    GetGVGPlayer()->Server_RespGVGMapOtherMarchInfo(&marches);
    shots::play(1);
}

static void goFar() {
    NormalMap* map = shots::need(GetGVGPlayer()->GetWorldScene())->GetMapLayer();
    map->SetZoomScale(0.4f, 0);
    shots::play(1);
}

static const Shot s_alliances("GVGMainFrame", [] { enter(GVG_Alliances); });
static const Shot s_far("GVGMainFrame.far", [] {
    enter(GVG_Alliances);
    goFar();
});
static const Shot s_nations("GVGMainFrame.nations", [] { enter(GVG_Nations); });
static const Shot s_nationsFar("GVGMainFrame.nationsFar", [] {
    enter(GVG_Nations);
    goFar();
});
static const Shot s_plot("GVGMainFrame.plot", [] {
    enter(GVG_Alliances);
    shots::need(GetGVGPlayer()->GetWorldScene())->DoMapTouchedCell(GetGVGPlayer()->GetSelfGuildLotID() + 6);
    shots::play(1);
});
static const Shot s_teams("GVGTeamSelectFrame", [] {
    enter(GVG_Alliances);
    shots::need(GetGVGPlayer()->GetWorldScene())->DoMapTouchedCell(GetGVGPlayer()->GetSelfGuildLotID() + 5);
    GVGTeamSelectFrame::m_pThis->Show();
    shots::play(1);
});
static const Shot s_expedition("GVGExpeditionFrame", [] {
    enter(GVG_Alliances);
    GVGExpeditionFrame::m_pThis->Show(1, GetGVGPlayer()->GetSelfGuildLotID() + 5);
    shots::play(1);
});
