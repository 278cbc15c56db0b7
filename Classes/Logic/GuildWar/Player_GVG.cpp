/*
 * Keeps the player's part in the war of the alliances and the war of the nations: a season record
 * for each, the world he is in, his heroes and his rights. Season messages become a GVGSeason in
 * seasonOf and go to _take, which stores them, plans the next question, sets reminders and passes
 * the record to GVGPlayer if it was asked for the world. m_asked allows one open question per war.
 * Edits of line-ups wait in m_edits and are matched with the answers by their order.
 */
#include "Classes/Logic/GuildWar/Player_GVG.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/GuildWar/GVGCityTransferFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"
#include "Classes/UI/GuildWar/GVGLookFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGRankFrame.h"
#include "Classes/UI/GuildWar/GVGThornsCampChooseFrame.h"
#include "localdata/PushConfig.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Image.h"

static const AtLogin s_clear([] { Player_GVG::m_pThis->Clear(); });
// The world is left before Clear runs, because Clear sets m_world back to GVG_Present while the
// scene would still be open.
static const OnConsortiaNews s_out({News_Out}, [](const auto&) {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (state == State_GuildWarWorld || state == State_NationsWorld) Player_GVG::m_pThis->ExitWorld();
    if (state == State_GuildWarReport) RequestGVGUserLeave();  // the way home begins at the report's end
    Player_GVG::m_pThis->Clear();
});
static const EachSecond s_update([](float seconds) { Player_GVG::m_pThis->Update(seconds); });
static const EachDay s_refresh([] { Player_GVG::m_pThis->RefreshDailyData(); });

// The differences between the two wars, apart from their records.
constexpr struct {
    // The rows are indexed by E_GVGWorld, so the alliances have to come before the nations.
    E_Game_State state;
    int entrance;  // number in the battle hall
    E_PushConfigType signUp, begins;
    int signUpText, beginsText;
} Worlds[] = {
    {State_GuildWarWorld, 34, Push_GuildWarSeason, Push_GuildWarBattle, 38925, 38927},
    {State_NationsWorld, 47, Push_ThornsSeason, Push_ThornsBattle, 45521, 45522},
};

// Kept as a moment of server time and not as a duration, so Update can work out the remaining
// seconds afresh at each call and no error adds up.
static i64 s_gatesOpen = 0;  // when those of the nations do

void Player_GVG::Clear() {
    m_seasons = {};
    s_gatesOpen = 0;
    m_asked = {};
    m_isEntering = false;
    // GVG_Present here means that no world has been entered; _enter refuses to start with any
    // other value.
    m_world = GVG_Present;
    m_transferLeft = 0;
    m_heroes.clear();
    m_sent.clear();
    m_edits.clear();
    m_refresh.Clear();
}

// Waits between 6 and 11 seconds. The random part spreads the questions of many clients whose
// season or day ends at the same moment.
void Player_GVG::_refreshSoon() { m_refresh.Startup(6 + 5 * float(rand()) / float(RAND_MAX)); }

void Player_GVG::RefreshDailyData() {
    if (auto* ranking = GVGRankFrame::m_pThis.Shown()) ranking->Close(true);  // the ranking is yesterday's
    _refreshSoon();
}

// Answers that were on their way are lost.
void Player_GVG::Resume() {
    // The queue relies on one answer per edit. If an old edit stayed after its answer was lost,
    // the next answer would be applied to it.
    m_edits.clear();
    // Clears the flags and looks at their former values in one step. Without clearing,
    // MyRequestSeasonInfo would wait for the lost answer and send nothing more.
    if (std::ranges::count(std::exchange(m_asked, {}), true)) _refreshSoon();
}

void Player_GVG::Update(float seconds) {
    if (!IsInit()) return;
    CountDown(m_transferLeft, seconds);
    // When the time of a season runs out, its status is out of date, so a new record is asked for
    // shortly afterwards.
    for (GVGSeason& season : m_seasons)
        if (CountDown(season.left, seconds)) _refreshSoon();
    m_seasons[GVG_Nations].protection[GVGSeason::Gates] = u32(TimeLeft(s_gatesOpen));
    if (m_refresh.TimeOver(seconds)) MyRequestSeasonInfo(0, {}, _index(GVG_Present));
}

// ---- questions

int Player_GVG::_index(int world) const {
    // Turns a world into an index of 0 or 1. A named war stands for itself, and GVG_Present means
    // the world the player is in.
    if (world == GVG_Alliances || world == GVG_Nations) return world;
    if (m_world != GVG_Present) return m_world;
    // Outside both worlds the running war counts. The result is used as a number: 1, the nations,
    // only if their war is on and that of the alliances is off. If both or neither are on, it is
    // the alliances.
    return !m_seasons[GVG_Alliances].isOn && m_seasons[GVG_Nations].isOn;
}

bool Player_GVG::IsActive(int world) const { return IsInit() && GetStatus(world) == GVG_Running && GetTime(world) > 0; }

bool Player_GVG::IsLoading(int world) const {
    // Works on a copy, so the question leaves the real timer untouched. A refresh that is merely
    // planned counts as loading too.
    CMyTimer refresh = m_refresh;
    return refresh.GetRemain() > 0 || m_asked[_index(world)];
}

// True if no more players can sign up, or if the player's alliance already counts.
bool Player_GVG::IsFullEnrolment(int world) const {
    const GVGSeason& season = GetSeason(world);
    if (season.status != GVG_SigningUp) return true;
    // While there is room the answer is false. Without room it is still false for a signed
    // alliance with at least GuildMan sign-ups: if GuildMan were 10, 12 sign-ups would give false
    // and 8 would give true.
    return !season.hasRoom && (season.signUps < StaticDB::GetCorpsWarInfo().GuildMan || !season.allianceSigned);
}

bool Player_GVG::IsRewardNotReceived(size_t reward, int world) const {
    constexpr i32 Bits[] = {4, 1, 2};
    // Rewards are numbered from 1 to 3, and a set bit means that the reward is still waiting. With
    // rewards 5, that is 4 + 1, the first and second are open and the third is not. Reward 0 wraps
    // round to a huge number and fails the test of the range.
    return reward - 1 < std::size(Bits) && (GetSeason(world).rewards & Bits[reward - 1]);
}

StaticDB_GVG* Player_GVG::GetDB(int world) const {
    return _index(world) == GVG_Nations ? StaticDB_Thorns::m_pThis.get() : StaticDB_GVG::m_pThis.get();
}

bool Player_GVG::IsHeroInTeam(int hero) const {
    // Looks only for the hero in m_heroes, whatever his team number, and is false as soon as the
    // status has gone beyond GVG_SigningUp.
    return GetStatus(GVG_Present) <= GVG_SigningUp && std::ranges::count(m_heroes, hero, &GVG_HERO_LINE_UP::hero);
}

// ---- ways in and out

void Player_GVG::MyRequestSeasonInfo(u8 kind, const std::vector<MsgGVGAreaInfo>& areas, int world) {
    // Sends nothing while a question about the same war is open. The flag is freed by _take,
    // Resume, Clear and RequestWorld. The world is used as an index, so callers pass
    // GVG_Alliances, GVG_Nations or a result of _index.
    if (!std::exchange(m_asked[world], true)) RequestSeasonInfo(kind, areas, u8(world));
}

bool Player_GVG::RequestWorld() {
    // The nations' war takes the camp from the season record, the other one from the player's
    // alliance. If that lot isn't on the map, there are no squares, and false tells _enter that
    // nothing was sent.
    const int camp = IsGVGThorns() ? GetSeason(GVG_Present).ownLot : GetGVGPlayer()->GetSelfGuildLotID();
    std::vector<MsgGVGAreaInfo> areas;
    for (const GVGArea* area : GVGRegion::m_pThis->GetNinePalaceArea(camp))
        areas.push_back({area->centre, area->stamp});
    if (areas.empty()) return false;
    m_asked[size_t(_index(GVG_Present))] = false;  // an answer that is already on its way brings no map
    MyRequestSeasonInfo(1, areas, _index(GVG_Present));
    return true;
}

bool Player_GVG::_enter(E_GVGWorld world) {
    // Refuses a second entry while the first is waiting for its answer or a world is already open.
    if (m_isEntering || m_world != GVG_Present) return false;
    // Set before the request, because _index reads it to decide which war is asked about. If no
    // request can be made, it goes back to GVG_Present, or no later entry would be possible.
    m_world = world;
    GVGRegion::m_pThis->Reset();
    m_isEntering = RequestWorld();
    if (!m_isEntering) {
        m_world = GVG_Present;
        return false;
    }
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    GameStateMgr::m_pThis->PushGameState(Worlds[world].state);
    GetGVGPlayer()->OnEnterForeground();
    return true;
}

void Player_GVG::ExitWorld() {
    RequestGVGUserLeave();
    GetGVGPlayer()->ReturnHome();
}

// The line-up only changes when the server has agreed.
void Player_GVG::MyRequestGVGEditLineUp(u8 team, const std::vector<GVG_HERO_LINE_UP>& edits) {
    if (m_world == GVG_Present) return;
    // Queued before it is sent; Server_RespGVGEditLineUp takes the edits out again in the same
    // order, so every edit sent has to be queued here.
    m_edits.emplace_back(team, edits);
    RequestGVGEditLineUp(team, edits, GetGVGType());
}

void Player_GVG::Server_RespGVGEditLineUp(bool isSaved) {
    // After Resume or Clear the queue is empty, and a late answer is ignored.
    if (m_edits.empty()) return;
    const std::pair edited = std::move(m_edits.front());
    // Removed for a refusal as well, so that the next answer meets the next edit.
    m_edits.pop_front();
    if (!isSaved) return;
    for (GVG_HERO_LINE_UP& hero : m_heroes) {
        // The team is emptied first and then filled from the edit, so heroes who aren't named
        // leave it. If team 2 holds heroes 5 and 6 and the edit names 6 and 7 for it, then 5 ends
        // without a team, 6 returns and 7 joins.
        if (hero.team == edited.first) hero.team = hero.place = 0;
        for (const GVG_HERO_LINE_UP& edit : edited.second)
            if (edit.hero == hero.hero) {
                hero.team = edit.team;
                hero.place = edit.place;
            }
    }
    // All teams are passed on, not just the edited one, because a hero who joins it may have left
    // another.
    for (u8 team = 1; team <= GVGPlayer::Teams; ++team) {
        std::vector<GVG_HERO_LINE_UP> heroes;
        std::ranges::copy_if(m_heroes, std::back_inserter(heroes), [=](const auto& hero) { return hero.team == team; });
        GetGVGPlayer()->UpdateLineUpWithHero(team, heroes);
    }
}

void Player_GVG::MyRequestGVGApplyUpdateLineUp(const std::vector<i32>& heroes, int world) {
    constexpr u32 Rested = 100;
    std::vector<GVG_HERO_LINE_UP> all;
    for (i32 hero : heroes) all.push_back({u16(hero), 0, 0, Rested, 0});
    // Held back until the server confirms; only then does Server_RespGVGApplyUpdateLineUp make it
    // m_heroes. A second request replaces the first.
    m_sent = all;
    RequestGVGApplyUpdateLineUp(all, u8(world));
}

// ---- messages of the server about a war

template <class Record>
static GVGSeason seasonOf(const Record& m) {
    // Takes the fields that both season messages share; each handler then adds what only its war
    // has.
    GVGSeason season;
    season.isOn = m.isOn;
    season.post = m.post;
    season.status = m.status;
    season.hasSignedUp = m.hasSignedUp;
    season.allianceSigned = m.allianceSigned;
    season.signUps = m.signUps;
    season.scene = m.scene;
    season.hasRoom = m.hasRoom;
    season.rankLimit = m.rankLimit;
    season.rewardLevel = m.rewardLevel;
    season.user = m.user;
    season.season = m.season;
    season.ownLot = m.ownLot;
    season.rewards = m.rewards;
    season.left = float(m.left);
    season.hourTime = m.hourTime;
    season.protection = m.protection;
    for (GVG_HERO_LINE_UP hero : m.heroes()) season.heroes.push_back(hero);
    for (GVGResource resource : m.resources()) season.resources.push_back(resource);
    // The score is added as a resource, so GVGPlayer can take all amounts in one loop.
    season.resources.push_back({GVGRes_Union, i32(m.unionScore)});
    for (size_t i = 0; i < season.marches.size(); ++i) season.marches[i] = m.marches()[i];
    season.entrusted = m.entrusted;
    return season;
}

void Player_GVG::Server_RespGVGSeasonInfo(MSG_RESP_GVG_SEASON_INFO* message) {
    GVGSeason season = seasonOf(*message);
    season.resources.push_back({GVGRes_Imperial, i32(message->imperialScore)});
    season.ranks = message->ranks;
    _take(GVG_Alliances, std::move(season), message->isForWorld);
}

void Player_GVG::Server_RespThornsSeasonInfo(MSG_RESP_THORNS_SEASON_INFO* message) {
    GVGSeason season = seasonOf(*message);
    season.camp = message->camp;
    season.nation = message->nation;
    season.isKingdomOpen = message->isKingdomOpen;
    season.camps = message->camps;
    season.outcome = message->outcome;
    season.points = {message->points, message->otherPoints};
    // The message gives the seconds until the gates open; added to the server's present time they
    // make a fixed moment, from which Update derives the rest.
    s_gatesOpen = ServerNow() + message->protection[GVGSeason::Gates];
    season.resources.push_back({GVGRes_Points, i32(message->points)});
    season.resources.push_back({GVGRes_OtherPoints, i32(message->otherPoints)});
    m_transferLeft = message->transferTime;
    _take(GVG_Nations, std::move(season), message->isForWorld);
}

void Player_GVG::_take(E_GVGWorld world, GVGSeason season, bool isForWorld) {
    // Read before the record is overwritten, since the comparison below needs the former season
    // number.
    const i32 former = m_seasons[world].season;
    // A record with a known status but no time left was outdated on arrival. It is stored, but the
    // heroes stay as they were and a new question follows soon.
    const bool isOver = season.status != GVG_Unknown && season.left <= 0;  // the next record tells more
    m_asked[world] = false;
    m_isEntering = false;  // also if the world has closed meanwhile: the player may try again
    m_seasons[world] = season;
    if (season.isOn) {
        m_refresh.Clear();
        m_scene = season.scene;
        // IsFullEnrolment reads the stored record, so that has to be replaced first. The change is
        // made in the stored copy, which is also the one passed on below, while the parameter
        // keeps the server's value.
        if (season.status == GVG_SigningUp && season.hasSignedUp && IsFullEnrolment(world))
            m_seasons[world].hasSignedUp = 0;
        if (isOver)
            _refreshSoon();
        else
            m_heroes = season.heroes;
    }
    // The player may have left or entered the other world while the answer was on its way; the map
    // then takes nothing from it.
    if (isForWorld && m_world == world) GetGVGPlayer()->Server_RespSeason(m_seasons[world]);
    if (season.isOn) _remind(world, m_seasons[world]);
    // A former number of 0 means that no record was known, so the first one after login isn't a
    // new season. 12 followed by 13 is.
    const bool isNew = season.isOn && former && former != season.season;
    // Favourites are also removed by each record that still shows a running sign-up, not just at a
    // change of season.
    if (isNew || (season.isOn && season.status == GVG_SigningUp && !isOver)) CleanFavoritePosID();
    if (isNew) CleanTeamName();
    if (isNew) GVGChatFrame::m_pThis->Clear();
    BattleEntraceFrame::m_pThis->Reflash(Worlds[world].entrance);
    if (auto* ranking = GVGRankFrame::m_pThis.Shown()) ranking->RefreshReward();
}

void Player_GVG::_remind(E_GVGWorld world, const GVGSeason& season) {
    const auto& kind = Worlds[world];
    StepManager* guide = StepManager::m_pThis;
    if (season.status == GVG_SigningUp) {
        if (!season.hasSignedUp) PushMessage(kind.signUp, kind.signUpText, true);
        if (world == GVG_Alliances && season.left > 0 && !guide->IsGuideFinish(Guide_GuildWarEntry))
            guide->PushGuideDelayCheck(Guide_GuildWarEntry);
    }
    // Reminds only players who have signed up and are in neither world. In the war of the
    // alliances the guide takes the place of the reminder until it is finished.
    if (IsActive(world) && season.hasSignedUp && m_world == GVG_Present) {
        if (world == GVG_Nations || guide->IsGuideFinish(Guide_GuildWar))
            PushMessage(kind.begins, kind.beginsText, true);
        else
            guide->PushGuideDelayCheck(Guide_GuildWar);
    }
    // Once the war is over, both reminders are switched off, whether or not they were ever shown.
    if (season.status >= GVG_Over)
        for (E_PushConfigType push : {kind.signUp, kind.begins}) PushConfig::UpdatePushConfigPush(push, false);
}

void Player_GVG::Server_RespGVGApplyUpdateLineUp(MSG_RESP_GVG_APPLY_UPDATE_LINE_UP* message) {
    ToastFor(message->result, {{1, 965320}, {2, 133117}});
    if (message->result) return;
    // Anything but GVG_Nations counts as the alliances, which keeps the index within the two
    // records.
    const int world = message->world == GVG_Nations;
    GVGSeason& season = m_seasons[world];
    season.signUps = message->signUps;
    season.allianceSigned = message->allianceSigned;
    if (world == GVG_Nations) season.camps = message->camps;
    // The numbers above change for anyone's sign-up; the player's own state and heroes only for
    // his. If nothing is held in m_sent, for instance after Clear, the known heroes stay.
    if (message->user == GetUserId()) {
        season.hasSignedUp = 1;
        if (!m_sent.empty()) m_heroes = std::exchange(m_sent, {});
        ShowMsg(101019);
    }
    BattleEntraceFrame::m_pThis->Reflash(Worlds[world].entrance);
}

// ---- rights: from the rank in the alliance, or granted

constexpr u8 Granted = 10;

void Player_GVG::Server_RespGVGPrivilege(MSG_RESP_GVG_PRIVILEGE* message) {
    ToastFor(message->result, {{2, 133187}});
    if (message->result) return;
    if (message->granter == GetUserId() && message->user != GetUserId()) ShowMsg(60309);
    u8& post = m_seasons[message->world == GVG_Nations].post;
    // Leader and deputy have their rights by rank, so a grant or its withdrawal leaves their post
    // alone. For others it becomes Granted or 0.
    if (message->user == GetUserId() && post != Post_Leader && post != Post_Deputy)
        post = message->grants == 1 ? Granted : 0;
}

void Player_GVG::SyncPost() {
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    for (GVGSeason& season : m_seasons) {
        if (alliance->Manages())
            season.post = alliance->post;
        else if (season.post != Granted)
            season.post = 0;
    }
}

// ---- War of Nations

void Player_GVG::Server_RespThornsSetCamp(MSG_RESP_THORNS_SET_CAMP* message) {
    constexpr i32 Silent = 100;
    // Results 1 to 5 and 100 end here without a message; any other, 0 among them, is taken as a
    // successful choice.
    if ((message->result >= 1 && message->result <= 5) || message->result == Silent) return;
    GVGSeason& season = m_seasons[GVG_Nations];
    season.camp = u8(message->camp);
    season.camps = {u16(message->camps[0]), u16(message->camps[1])};
    if (auto* choice = GVGThornsCampChooseFrame::m_pThis.Shown()) choice->Close(true);
    BattleEntraceFrame::m_pThis->Reflash(Worlds[GVG_Nations].entrance);
    ShowMsg(101019);
}

void Player_GVG::Server_RespThornsTransferLot(MSG_RESP_GVG_TRANSFER_LOT* message) {
    // The list includes 0, so success is announced here too. The frame closes only then; after a
    // refusal it stays open for another try.
    ToastFor(message->result, {{0, 133288}, {1, 133311}, {2, 133285}, {3, 133286}, {4, 133289}});
    if (message->result) return;
    m_transferLeft = message->transferTime;
    if (auto* transfer = GVGCityTransferFrame::m_pThis.Shown()) transfer->Close(false);
}

void Player_GVG::Server_RespGVGChatelainSet(MSG_RESP_GVG_CHATELAIN_SET* message) {
    ToastFor(message->result, {{6, 143017}, {7, 143011}});
    // With this result the list of defenders is asked for again before the handler gives up.
    if (message->result == 7) RequsetGVGLotDefendInfo(0);
    if (message->result >= 1 && message->result <= 7) return;
    ToastFor(message->action, {{0, 143015}, {1, 143012}, {2, 143014}});
    // Action 0 takes the castellan away, which the lot stores as user 0; the others put the named
    // user in.
    if (GVGLot* lot = GetGVGPlayer()->GetLot(message->lot)) lot->SetLotCastellanId(message->action ? message->user : 0);
    if (!message->action) GVGConsortiaFrame::m_pThis->Refresh();
    GVGLookFrame::m_pThis->Refresh(true);
}

// ---- favourites and names, kept on the device

static std::pair<E_UserLocalDataType, std::vector<GVGPosInfo::Entry>*> favourites() {
    UserLocalData* data = UserLocalData::s_pInstance;
    const bool isNations = Player_GVG::m_pThis->IsGVGThorns();
    const E_UserLocalDataType kind = isNations ? ULD_THORNS_POS : ULD_GVG_POS;
    data->LoadUserLocalData(kind);  // loaded first, because a change would overwrite entries that aren't loaded yet
    return {kind, &(isNations ? data->thornsPositions : data->guildWarPositions).entries};
}

void Player_GVG::GVGWorldChangeFloorInfo(GVG_FLOOROPERATE_TYPE operation, int position) {
    constexpr size_t Most = 10;
    auto [kind, list] = favourites();
    const auto last = std::ranges::find(list->rbegin(), list->rend(), position, &GVGPosInfo::Entry::position);
    // A position that is already in the list isn't added again, and the limit of ten is tested
    // only for a real addition.
    if (operation == Favourite_Add && last == list->rend()) {
        if (Refuse(list->size() >= Most, 133096)) return;
        list->push_back({position, ""});
    }
    // A reverse iterator's base is one element further on. In a list A, B, C with last at B,
    // last.base() is C and std::next(last).base() is B, the entry to erase.
    if (operation == Favourite_Remove && last != list->rend()) list->erase(std::next(last).base());
    UserLocalData::s_pInstance->bChanged[kind] = true;
    UserLocalData::s_pInstance->FlushData(kind);
    GVGMainFrame::m_pThis->ReflashFavoritePosCanvas();
}

void Player_GVG::CleanFavoritePosID() {
    // Goes through a copy, because each call erases from the list itself and would spoil the
    // loop's iterators.
    for (const auto& entry : std::vector(*favourites().second))
        GVGWorldChangeFloorInfo(Favourite_Remove, entry.position);
}

void Player_GVG::CleanTeamName() {
    // Loaded first, because a later load would bring the old names back.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_GVG_TEAM_NAME);
    UserLocalData::s_pInstance->guildWarTeamNames = {};
}

void Player_GVG::UpdateStatusImg(D_Image* image, const GVGLineup& lineup) {
    const E_LineupStatus status = lineup.GetStatus();
    // The order decides which picture wins: a tired line-up on the march shows the march, but a
    // tired one in a fight shows its tiredness. A status that matches none of the tests gets the
    // picture of the city.
    const char* picture = status == Lineup_Returning                         ? "gvg/i_return"
                          : status == Lineup_Marching                        ? "gvg/i_move"
                          : lineup.IsHeroStrengthEmpty() || lineup.IsTired() ? "gvg/i_tired"
                          : status == Lineup_Fighting                        ? "gvg/i_fight"
                          : status == Lineup_Field                           ? "gvgnew/i_field"
                                                                             : "gvg/i_city";
    if (image) image->SetImage(FormatText("ui/res/%s.png", {picture}));
}
