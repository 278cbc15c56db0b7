/*
 * Keeps what the client knows of the alliance's city in one static record: buildings, running
 * works, heroes, donations and blessings. Server answers and alliance news are merged into the
 * record by id and then handed to ConsortiaPlayer, which shows the city. Times are stored as
 * seconds left and run down in _updateDomain, which has to be called regularly. The remaining time
 * of a building is written back into its entry only when GetDomainBuildingData is called. Leaving
 * the alliance empties the city's data, while _clearDomain resets the whole record.
 */
#include "Classes/Logic/Alliance/Player_Domain.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/Battle/Player_AllianceAid.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/Net/NetCenter/RoleHandler.h"
#include "Classes/UI/Alliance/ConsortiaResearchFrame.h"
#include "Classes/UI/Common/FrameManager.h"

using BuildingEntry = MSG_RESP_DOMAIN_BUILDINFO_TEMP;
using HeroEntry = MSG_RESP_GUILD_HERO_INFO_TEMP;

template Player_Domain* my();

// Shared by all the methods, which keep nothing in the object itself. The getters return
// references into it, so a later message changes what their callers see.
static struct {
    std::vector<BuildingEntry> buildings;
    // A building's own time is the one it arrived with or was last read at. The time that runs
    // down is here, and a building without work has no entry.
    std::map<u16, float> works;  // seconds left, by building
    std::vector<HeroEntry> heroes;
    int donations = 0;
    float donationTime = 0;
    u16 defendLevel = 0;
    std::map<i32, float> buffs;
    bool buildsWithoutAsking = false;
} s_domain;

// An entry replaces the one with its id, or is added.
template <class Entry>
static void put(std::vector<Entry>& entries, const Entry& entry) {
    // The search is linear, and entries keep the order in which they first arrived, as a
    // replacement stays in its place.
    const auto found = std::ranges::find_if(entries, [&](const Entry& other) { return other.id == entry.id; });
    if (found == entries.end())
        entries.push_back(entry);
    else
        *found = entry;
}

// An entry with a time starts or restarts the building's work, and one without ends it. A caller
// that doesn't know the time must therefore fill in the old one first, as changed() does, or a
// running work is lost.
static void add(const BuildingEntry& building) {
    put(s_domain.buildings, building);
    if (building.time > 0)
        s_domain.works[building.id] = float(building.time);
    else
        s_domain.works.erase(building.id);
}

static void refreshResearch() {
    if (auto* research = ConsortiaResearchFrame::m_pThis.Shown()) research->Refresh();
}

void Player_Domain::_clearDomain() {
    // This also forgets that the player chose to build without being asked, so the question
    // returns.
    s_domain = {};
    Player_Welfare::m_pThis.Release();
}

// Returns how many have run out.
template <class Times>
static size_t countDown(Times& times, float seconds) {
    // All times are lowered first and then those at 0 or below are dropped: after a step of 1
    // second, 0.5 left becomes -0.5 and goes, while 1.5 stays with 0.5.
    for (auto& [id, left] : times) left -= seconds;
    return std::erase_if(times, [](const auto& entry) { return entry.second <= 0; });
}

void Player_Domain::_updateDomain(float seconds) {
    CountDown(s_domain.donationTime, seconds);
    // Works that run out are dropped without a word to any screen. Only the end of a blessing
    // refreshes the research screen.
    countDown(s_domain.works, seconds);
    if (countDown(s_domain.buffs, seconds)) refreshResearch();
}

void Player_Domain::refreshConsortiaDailyData() {
    MSG_RESP_CONSORTIAMYSELF* own = GetMainPlayer()->GetConsortiaMySelf();
    // Adds the negative of today's sum, so 30 is met by -30 and the day starts again from 0.
    my<Player_Consortia>()->AddTodayDonation(-my<Player_Consortia>()->GetTodayDonation());
    own->domain.challengesToday = 0;
    // Defence level 5 leaves a reward for level 4. Level 0 would give -1, which the maximum lifts
    // to 0 before the cast could turn it into 65535.
    own->domain.rewardLevel = u16(std::max(own->domain.defenceLevel - 1, 0));
    for (const char* screen : {"ConsortiaNewDonateFrame", "CD_GuildDefendFrame"})
        if (BaseFrame* shown = FrameManager::m_pThis->GetShown(screen)) shown->Close(false);
    // The city exists only while the player is there, so it gets the changed record only in that
    // state.
    if (GameLogic::m_pThis->GetState() == State_AllianceDomain) GetConsortiaPlayer()->SetConsortiaMySelf(own);
}

// Every operation of the enum belongs to the leader alone. A value beyond the enum, another post
// or no alliance gives false.
bool Player_Domain::HaveConsortiaAuthority(E_ConsortiaOpt operation) {
    const MSG_RESP_CONSORTIAMYSELF* own = GetMainPlayer()->GetConsortiaMySelf();
    return own->consortiaId > 0 && operation <= Alliance_Defend && own->post == Post_Leader;
}

// ---- buildings

bool Player_Domain::BuildsWithoutAsking() { return s_domain.buildsWithoutAsking; }
void Player_Domain::BuildWithoutAsking() { s_domain.buildsWithoutAsking = true; }

const std::vector<BuildingEntry>& Player_Domain::GetDomainBuildingData() {
    for (BuildingEntry& building : s_domain.buildings) {
        const auto work = s_domain.works.find(building.id);
        // Whole seconds are given, 12.9 as 12, but a work with 0.4 seconds left still counts as 1.
        // Without that minimum it would read 0, which means that no work is running.
        building.time = work == s_domain.works.end() ? 0 : std::max(int(work->second), 1);
    }
    return s_domain.buildings;
}

void Player_Domain::Server_RespDomainBuildinfo(MSG_RESP_DOMAIN_BUILDINFO* message) {
    for (const BuildingEntry& building : message->buildings()) add(building);
    // The list may come in several messages. Each is merged at once, but the city gets the full
    // list only with the last one.
    if (message->isLast == 1) GetConsortiaPlayer()->SetDomainBuildinfo(s_domain.buildings);
}

static void operate(E_DomainOperation operation, const BuildingEntry& building, bool isLast) {
    ConsortiaPlayer* city = GetConsortiaPlayer();
    // Stored before the city is told, so that code called from there already finds the new entry.
    // The city has a separate way to take the posting of a hero.
    add(building);
    if (operation == Domain_Posted)
        city->RespSetGuildHeroBase(building.id, building.hero, isLast);
    else
        city->RespOperateBuild(operation, building, isLast);
}

void Player_Domain::Server_RespDomainOperateBuild(MSG_RESP_DOMAIN_OPERATEBUILD* message) {
    const auto buildings = message->buildings();
    for (size_t i = 0; i < buildings.size(); ++i)
        operate(E_DomainOperation(message->operation), buildings[i], i + 1 == buildings.size());
    // Checked after the loop, when all the buildings of the answer are in place.
    if (message->operation == Domain_Built) StepManager::m_pThis->checkDelayStep();
}

// The message lacks the times of works, and heroes.
static BuildingEntry changed(const MSG_RESP_DOMAIN_BUILD_UPDATE_BROADCAST::Entry& entry) {
    BuildingEntry building{0, entry.x, entry.y, entry.id, entry.kind, entry.levelLessOne, 0, 0};
    // The getter is called for more than its list: it first brings the times up to date. A work
    // with 40 seconds left thus goes back into add() with 40, and not with the longer time it
    // started with. A building not yet known keeps 0 for both.
    for (const BuildingEntry& known : my<Player_Domain>()->GetDomainBuildingData())
        if (known.id == entry.id) {
            building.time = known.time;
            building.hero = known.hero;
        }
    return building;
}

void Player_Domain::Server_RespDomainBuildUpdateBroadcast(MSG_RESP_DOMAIN_BUILD_UPDATE_BROADCAST* message) {
    MSG_RESP_CONSORTIAMYSELF* own = GetMainPlayer()->GetConsortiaMySelf();
    own->wealth = message->wealth;
    const auto buildings = message->buildings();
    for (size_t i = 0; i < buildings.size(); ++i) {
        const BuildingEntry building = changed(buildings[i]);
        // Upgraded buildings are only stored here. The city learns of them all at once from the
        // whole message after the loop, while any other operation is passed on building by
        // building.
        if (message->operation == Domain_Upgraded)
            add(building);
        else
            operate(E_DomainOperation(message->operation), building, i + 1 == buildings.size());
    }
    if (message->operation == Domain_Upgraded) GetConsortiaPlayer()->Server_RespUpgradeWall(message);
    if (GameLogic::m_pThis->GetState() == State_AllianceDomain) GetConsortiaPlayer()->SetConsortiaMySelf(own);
}

static const OnConsortiaNews s_building({News_Building}, [](const MSG_RESP_CONSORTIACHATBRO& news) {
    // The values are listed in the order of the entry's fields. The news tells of a single
    // building, so it is also the last.
    operate(E_DomainOperation(news.operation),
            {news.buildingTime, news.buildingA, news.buildingB, news.building, news.buildingC, news.buildingD,
             news.buildingE, 0},
            true);
});

// ---- heroes

const std::vector<HeroEntry>& Player_Domain::GetGuildHeroInfo() { return s_domain.heroes; }

void Player_Domain::Server_RespGuildHeroInfo(MSG_RESP_GUILD_HERO_INFO* message) {
    for (const HeroEntry& hero : message->heroes()) put(s_domain.heroes, hero);
    // The city gets the whole merged list and not just the heroes of this message.
    GetConsortiaPlayer()->SetGuildHeroInfo(s_domain.heroes);
}

static const OnConsortiaNews s_hero({News_CityHero}, [](const MSG_RESP_CONSORTIACHATBRO& news) {
    HeroEntry hero;
    // The news carries the hero as raw bytes, which must be laid out like HeroEntry and be at
    // least as many as its size.
    std::memcpy(static_cast<void*>(&hero), news.cityHero.data(), sizeof hero);
    put(s_domain.heroes, hero);
    GetConsortiaPlayer()->UpdateGuildHero(hero);
});

// The next alliance has a city of its own.
static const OnConsortiaNews s_out({News_Out}, [](const MSG_RESP_CONSORTIACHATBRO&) {
    // Only what belongs to the city goes. The donations, the defence level and the choice to build
    // without being asked stay as they are.
    s_domain.buildings.clear();
    s_domain.works.clear();
    s_domain.heroes.clear();
    s_domain.buffs.clear();
    Player_AllianceAid::m_pThis.Release();
});

// ---- donations

void Player_Domain::SetGuildDonation(int left, int seconds) {
    s_domain.donations = left;
    s_domain.donationTime = float(seconds);
}

int Player_Domain::GetGuildDonationNum() { return s_domain.donations; }
float Player_Domain::GetGuildDonationTime() { return s_domain.donationTime; }

void Player_Domain::MyRequestGuildDonate(u8 kind, u16 hero, u16 value) {
    // Without donations left nothing is sent, and the count can't fall below 0.
    if (s_domain.donations <= 0) return;
    const StaticDB_Consortia::Donation& rules = StaticDB_Consortia::GetDonation();
    // The count is compared before it is lowered. With 5 as the full number, going from 5 to 4
    // starts the wait, and going from 4 to 3 lets it run on. The server's own count, when it
    // arrives, replaces both values.
    if (s_domain.donations-- == rules.Num) s_domain.donationTime = float(rules.CD);
    RequestGuildDonate(kind, hero, value);
}

void Player_Domain::Server_RespGuildDonateNum(MSG_RESP_GUILD_DONATE_NUM* message) {
    SetGuildDonation(message->left, int(message->time));
}

// ---- the Domain's defence

void Player_Domain::SetGuildDefendLevel(u16 level) { s_domain.defendLevel = level; }
u16 Player_Domain::GetGuildDefendLevel() { return s_domain.defendLevel; }

void Player_Domain::Server_RespGuildDefendGetReward(MSG_RESP_GUILD_DEFEND_GET_REWARD* message) {
    // A refusal changes nothing, shows no message and isn't passed on to the city.
    if (message->result) return;
    ShowMsg(Phrase::AlreadyCollected);
    // A first reward raises the level up to which the player has been paid. Any other kind uses up
    // the day's reward, which refreshConsortiaDailyData sets anew.
    if (message->kind == DefendReward_First)
        s_domain.defendLevel = u16(message->level);
    else
        GetMainPlayer()->GetConsortiaMySelf()->domain.rewardLevel = 0;
    GetConsortiaPlayer()->ServerRespGuildDefendGetReward(message);
}

// ---- blessings

const std::map<i32, float>& Player_Domain::GetDomainBuffs() { return s_domain.buffs; }

float Player_Domain::GetDomainBuffSurplusTime(int buff) {
    const auto found = s_domain.buffs.find(buff);
    // Looks up with find, as the index operator would add an entry of 0 seconds for each blessing
    // that was asked about.
    return found == s_domain.buffs.end() ? 0 : found->second;
}

void Player_Domain::Server_RespDomainBufferInfo(MSG_RESP_DOMAIN_BUFFERINFO* message) {
    // The message holds the full list, so blessings it doesn't name are dropped, and those without
    // time left aren't taken in.
    s_domain.buffs.clear();
    for (const auto& buff : message->buffs())
        if (buff.seconds > 0) s_domain.buffs[buff.id] = float(buff.seconds);
    refreshResearch();
}

void Player_Domain::Server_RespDomainBuyBuffer(MSG_RESP_DOMAIN_BUY_BUFFER* message) {
    constexpr int Bought = 36126, Cancelled = 115043;
    // Only the message is shown here. The times change when the list of blessings arrives.
    if (message->result == 0) ShowMsg(message->operation ? Cancelled : Bought);
}

void Player_Domain::Server_RespDomainBuffUpgrade(MSG_RESP_DOMAIN_BUFFER_UPGRADE* message) {
    constexpr int Raised = 34331;
    if (message->result == 0) ShowMsg(Raised);
}

// The next level replaces the last one, and its time.
static const OnConsortiaNews s_research({News_Research}, [](const MSG_RESP_CONSORTIACHATBRO& news) {
    const T_BuffInfo* raised = StaticDB::GetBuffInfo(news.buff);
    if (!raised) return;
    // The levels of one blessing are separate rows with ids of their own, tied together by their
    // GroupID.
    const auto isSameKind = [&](int id) {
        const T_BuffInfo* buff = StaticDB::GetBuffInfo(id);
        return buff && buff->GroupID == raised->GroupID;
    };
    MSG_RESP_CONSORTIAMYSELF& own = *GetMainPlayer()->GetConsortiaMySelf();
    const size_t known = std::min<size_t>(own.buffCount, own.buffs.size());
    // The search stops at another level of the same blessing, which is then overwritten, or runs
    // to the end of the known ones. With blessings 11 and 21 known, 22 from the group of 21 takes
    // place 1, and one of a new group takes place 2.
    u8 place = 0;
    while (place < known && (own.buffs[place] == news.buff || !isSameKind(own.buffs[place]))) ++place;
    // With all places taken and none of the same kind, nothing is written, and the count below
    // stays at the array's size.
    if (place < own.buffs.size()) own.buffs[place] = u8(news.buff);
    own.buffCount = std::max<u8>(own.buffCount, std::min<size_t>(place + 1, own.buffs.size()));

    // The server may have told the new level's time already.
    const auto before = std::ranges::find_if(s_domain.buffs, [&](const auto& buff) { return isSameKind(buff.first); });
    // The time is read before the erase, which makes the iterator invalid. If no level of this
    // kind was running, the new one starts with 0 and is dropped at the next update unless the
    // server tells its time before.
    const float seconds = before == s_domain.buffs.end() ? 0 : before->second;
    if (before != s_domain.buffs.end()) s_domain.buffs.erase(before);
    s_domain.buffs[news.buff] = seconds;
    if (auto* research = ConsortiaResearchFrame::m_pThis.Shown()) research->RespDomainBuffUpgrade(news.buff);
});
