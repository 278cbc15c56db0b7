// The alliance's city, as the leader of a rich alliance sees it.
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Alliance/ConsortiaShopFrame.h"
#include "Classes/UI/AllianceCity/CD_BuildingFrame.h"
#include "Classes/UI/AllianceCity/CD_BuildingShopFrame.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendBattleFrame.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroBiographyFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroPromotionFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroRecruitFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroSiteFrame.h"
#include "desktop/studio/ListOf.h"
#include "desktop/studio/Shots.h"
#include "engine/Director.h"

// Makes the main player the leader of alliance 1. Fields that aren't set here stay zero, because
// the message is value-initialised.
static void lead() {
    MSG_RESP_CONSORTIAMYSELF own{};
    own.consortiaId = 1;
    own.post = Post_Leader;
    own.bannerId = 3;
    own.wealth = 24000;
    own.power = 48200;
    own.SetName("Tall Ships");
    own.domain.defenceLevel = 4;
    own.domain.rewardLevel = 3;
    GetMainPlayer()->SetConsortiaMySelf(&own);
}

// Hands the city a fixed set of gifts, heroes and buildings through the same object that takes the
// server's answers. enter calls it while the city is paused.
static void tellCity() {
    constexpr struct {
        u8 kind, level;
        u16 x, y, hero;
    } City[] = {{1, 5, 32, 32, 0}, {6, 4, 44, 33, 0}, {4, 3, 52, 42, 1}, {7, 4, 52, 30, 0},
                {3, 3, 44, 23, 0}, {5, 2, 22, 33, 0}, {9, 2, 33, 22, 0}, {2, 1, 33, 44, 0},
                {4, 1, 42, 52, 0}, {8, 1, 60, 30, 0}, {8, 1, 60, 32, 0}, {8, 1, 60, 34, 0}};
    std::vector<MSG_RESP_DOMAIN_BUILDINFO_TEMP> buildings;
    // Ids follow the order of the table, from 1 to 12, since the size is read before the row is
    // added. Levels are written here as a player counts them and sent one lower: the first row,
    // kind 1 at level 5, goes out as id 1 with level 4. Moving a row therefore changes the ids of
    // the rows behind it.
    for (const auto& [kind, level, x, y, hero] : City)
        buildings.push_back({0, x, y, u16(buildings.size() + 1), kind, u8(level - 1), hero, 0});
    MSG_RESP_GUILD_DONATE_LIST gifts{};
    gifts.count = 3;
    constexpr std::array<u16, 3> Gifts{1, 12, 21};
    // The list lies behind the message's header: three u16 values fill bytes 20 to 25. The count
    // set above has to match the number of values copied.
    std::memcpy(gifts.bytes + 20, Gifts.data(), sizeof Gifts);
    GetConsortiaPlayer()->RespGuildDonateList(&gifts);
    GetConsortiaPlayer()->SetGuildHeroInfo({{1800, 1300, 0, 1, 601, 0, 0, 0}, {4000, 200, 500, 2, 621, 0, 0, 0}});
    GetConsortiaPlayer()->SetDomainBuildinfo(buildings);
}

// Enters the city and replaces the server's version of it with tellCity's. lead comes first,
// because GoToDomain is given the alliance data that it sets. The city stays paused until the
// server's answers are in and tellCity has overwritten them; only then is it resumed and waited
// for. With tellCity before hearAnswers, the server's buildings would win.
static void enter() {
    ConsortiaPlayer* city = GetConsortiaPlayer();
    engine::Scheduler& scheduler = engine::Director::instance()->scheduler();
    lead();
    city->GoToDomain(GetMainPlayer()->GetConsortiaMySelf());
    scheduler.pause(city);  // the server tells its own city, which mustn't be built
    shots::hearAnswers();
    tellCity();
    scheduler.resume(city);
    shots::waitFor([=] { return city->IsLoaded(); });
    shots::play(1);
}

// Turns a captureless lambda into a plain function without arguments, as a Shot takes it. The
// lambda is a template argument, so each picture gets its own function that enters the city first
// and then opens its screen.
template <auto Open>
static void openThere() {
    enter();
    Open();
}

// Finds a building by its base id, not by the id that tellCity numbers from 1. It needs a city
// that is already loaded, so it is called from inside openThere's lambdas, after enter.
static Building* building(u16 kind) { return shots::need(GetConsortiaPlayer()->GetBuildingByBaseId(kind)); }
// The two heroes have to stay in step with the ones that tellCity hands to SetGuildHeroInfo.
enum : u16 { Hall = 221, Post = 224, FirstHero = 1, ReadyHero = 2 };

// An attack on the city, some seconds after its beginning.
static void defend() {
    enter();
    ConsortiaPlayer* city = GetConsortiaPlayer();
    std::vector<MSG_RESP_DOMAIN_BUILDINFO_TEMP> buildings;
    // Describes the city as it stands, so the attack meets the same buildings that enter loaded.
    // This undoes the conversion on the way in: the base id becomes a kind again by taking off
    // FirstKind, and a building at level 5 is sent as 4.
    for (const auto& [id, building] : city->GetBuildingList())
        buildings.push_back({0, u16(building->x), u16(building->y), u16(id),
                             u8(building->baseId - MSG_RESP_DOMAIN_BUILDINFO_TEMP::FirstKind), u8(building->level - 1),
                             u16(building->stored), 0});
    auto built = listOf<MSG_RESP_GUILD_DEFEND_BUILD>(16, buildings);
    // The defender carries 1 and 601, the same pair as the first hero in tellCity.
    auto heroes = listOf<MSG_RESP_GUILD_DEFEND_HERO>(16, std::vector<MSG_GUILD_HERO_BATTLE_INFO>{{1, 601, 0, 0, 7, 3}});
    GuildDefendWave<GuildDefendMonsterSoldier> wave{12, 2, 0, {2, 0, 2, 4, 3, 0, 2, 4}};
    auto soldiers = listOf<MSG_RESP_GUILD_DEFEND_MONSTER_SOLDIER>(6, std::vector{wave});
    // The outcome is settled before the fight is shown: the city gets the result along with the
    // rest of the data, ahead of the message that begins the battle.
    MSG_RESP_GUILD_DEFEND_RESULT result{};
    result.won = 1;
    MSG_RESP_GUILD_DEFEND begin{};
    // A fixed seed, so that the battle starts from the same value on every run.
    begin.seed = 5;
    // The begin message goes last, when the city already holds the buildings, heroes, soldiers and
    // result that the fight needs.
    city->ServerRespGuildDefendBuild(&built);
    city->ServerRespGuildDefendHero(&heroes);
    city->ServerRespGuildDefendMonsterSoldier(&soldiers);
    city->ServerRespGuildDefendResult(&result);
    city->ServerRespGuildDefend(&begin);
    shots::play(6);
}

static const Shot s_battle("CD_GuildDefendBattleFrame", defend);
// Asks for the end of the battle after defend's six seconds instead of playing the fight through.
static const Shot s_won("CD_GuildDefendBattleFrame.won", [] {
    defend();
    CD_GuildDefendBattleFrame::m_pThis->RequestFinishBattle();
    shots::play(1);
});
static const Shot s_main("CD_MainFrame", enter);
static const Shot s_selected("CD_MainFrame.selected",
                             openThere<[] { GetConsortiaPlayer()->PickUpGameObject(building(Hall), false); }>);
static const Shot s_hall("CD_BuildingFrame", openThere<[] { CD_BuildingFrame::m_pThis->Show(building(Hall), false); }>);
static const Shot s_upgrade("CD_BuildingFrame.upgrade",
                            openThere<[] { CD_BuildingFrame::m_pThis->Show(building(Hall), true); }>);
static const Shot s_post("CD_BuildingFrame.post",
                         openThere<[] { CD_BuildingFrame::m_pThis->Show(building(Post), true); }>);
// The qualified call runs FormBase's own Show, without virtual dispatch.
static const Shot s_shop("CD_BuildingShopFrame",
                         openThere<[] { CD_BuildingShopFrame::m_pThis->FormBase::Show(true); }>);
static const Shot s_goods("ConsortiaShopFrame", openThere<[] { ConsortiaShopFrame::m_pThis->Show(false); }>);
// The balances are set before the shop opens, so that it can show them. The short play gives the
// shop time to appear before its sell canvas is tapped.
static const Shot s_count("ConsortiaShopFrame.count", openThere<[] {
                              my<Player_Wealth>()->SetConsortiaWealth(500);
                              my<Player_Wealth>()->SetGuildIntegral(120);
                              ConsortiaShopFrame::m_pThis->Show(false);
                              shots::play(0.3f);
                              shots::tap(ConsortiaShopFrame::m_pThis->GetControl("InfoCanvas.SellCanvas"));
                          }>);
static const Shot s_gate("CD_GuildDefendFrame", openThere<[] { CD_GuildDefendFrame::m_pThis->Show(); }>);
static const Shot s_heroes("CD_HeroFrame", openThere<[] { CD_HeroFrame::m_pThis->Show(CDHERO_TAB_LIST); }>);
// Goes through the hero list first and then to the hero's skills; the attributes and gifts
// pictures open their page directly.
static const Shot s_hero("CD_HeroFrame.hero", openThere<[] {
                             CD_HeroFrame::m_pThis->Show(CDHERO_TAB_LIST);
                             CD_HeroFrame::m_pThis->ShowHeroInfo(FirstHero, CDHERO_INFO_SKILL);
                         }>);
static const Shot s_attributes("CD_HeroFrame.attributes",
                               openThere<[] { CD_HeroFrame::m_pThis->ShowHeroInfo(FirstHero, CDHERO_INFO_ATTR); }>);
static const Shot s_gifts("CD_HeroFrame.gifts",
                          openThere<[] { CD_HeroFrame::m_pThis->ShowHeroDonate(FirstHero, CDHERO_DONATE_EXP); }>);
static const Shot s_stars("CD_HeroFrame.stars",
                          openThere<[] { CD_HeroFrame::m_pThis->ShowHeroDonate(ReadyHero, CDHERO_DONATE_STAR); }>);
static const Shot s_story(
    "CD_HeroBiographyFrame",
    openThere<[] { CD_HeroBiographyFrame::m_pThis->Show(shots::need(GetConsortiaPlayer()->GetHeroById(FirstHero))); }>);
static const Shot s_promotion("CD_HeroPromotionFrame",
                              openThere<[] { CD_HeroPromotionFrame::m_pThis->Show(ReadyHero); }>);
static const Shot s_recruits("CD_HeroRecruitFrame",
                             openThere<[] { CD_HeroRecruitFrame::m_pThis->FormBase::Show(true); }>);
static const Shot s_watch("CD_HeroSiteFrame", openThere<[] { CD_HeroSiteFrame::m_pThis->Show(building(Post)); }>);
