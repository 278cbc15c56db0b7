/*
 * Holds the signed-in account's records in memory and moves them between the game, the local files
 * and, for some kinds, the server. Three tables say how all but two kinds are parsed, written and
 * filed, so loading and flushing look a kind up instead of having code for each. Apart from home
 * layouts, a kind is read once until ClearData. Setters change memory and bChanged, and FlushData
 * does the writing. Heroes who leave are taken out of loaded kinds at once, and out of the others
 * when those are loaded.
 */
#include "localdata/UserLocalData.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TeamPve.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_LocalTeam.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "localdata/LocalFileManager.h"

namespace {

using Files = LocalFileManager;

// A kind that is stored as one text: its record, and its file.
struct TextKind {
    // For a server kind, a server text that isn't empty wins over the file's at loading, and
    // FlushData sends the new text there too.
    bool onServer;
    void (*read)(UserLocalData&, const std::string*);
    void (*write)(const UserLocalData&, std::string&);
    HeroIdsInfo UserRecords::*heroes;  // null: the kind is no line-up
    bool (Files::*load)();
    const std::string* (Files::*get)(i64);
    void (Files::*update)(i64, const std::string&);
    bool (Files::*save)();
};

template <auto member, auto reader>
void readInto(UserLocalData& data, const std::string* text) {
    // Member and parser are template arguments, so every row of the table gets a plain function
    // pointer of the same type, although the records differ.
    reader(text, data.*member);
}
template <auto member, auto writer>
void writeFrom(const UserLocalData& data, std::string& text) {
    writer(data.*member, text);
}
template <class Record>
constexpr HeroIdsInfo UserRecords::*heroesIn(Record UserRecords::*member) {
    // Records of other types give null, so one macro serves every row, and hasHeroes and _forget
    // can pick out the line-ups.
    if constexpr (std::is_same_v<Record, HeroIdsInfo>)
        return member;
    else
        return nullptr;
}
// Fixes the number of teams, because a reader in the table takes only the text and the record.
void strToThreeTeams(const std::string* text, BossHeroTeams& teams) { _strToBossHeroVec(text, teams, 3); }

constexpr bool Server = true, Device = false;

// clang-format off
#define TEXT_KIND(Where, member, reader, writer, Name)                                              \
    {Where, readInto<&UserLocalData::member, reader>, writeFrom<&UserLocalData::member, writer>,    \
     heroesIn(&UserRecords::member), &Files::Load##Name##File, &Files::Get##Name##Str, &Files::Update##Name##Str, &Files::Save##Name##File}

// A kind stands in at most one of the three tables. A new kind needs a row in one of them, or its
// own branch in readFile, _read and FlushData. Without either, _read ends in listKinds.at, which
// throws.
const std::map<E_UserLocalDataType, TextKind> textKinds = {
    {ULD_RACING,               TEXT_KIND(Server, racing,            _strToRacing,       _racingToStr,       Racing)},
    {ULD_CLEAN_HERO,           TEXT_KIND(Server, cleanHeroes,       _strToHero,         _heroToStr,         CleanHero)},
    {ULD_BOSS_HERO,            TEXT_KIND(Server, bossHeroes,        _strToHero,         _heroToStr,         BossHero)},
    {ULD_WORLD_BOSS_HERO,      TEXT_KIND(Server, worldBossHeroes,   _strToHero,         _heroToStr,         WorldBossHero)},
    {ULD_LEAGUE_HERO,          TEXT_KIND(Server, leagueHeroes,      _strToHero,         _heroToStr,         LeagueHero)},
    {ULD_HERO_CHAMPIONSHIP,    TEXT_KIND(Device, heroChampionship,  _strToHCHero,       _hcHeroToStr,       HeroChampionship)},
    {ULD_SOUL_ARMS_LOCK,       TEXT_KIND(Device, soulArmsLocks,     _strToSoulArmsLock, _SoulArmsLockToStr, SoulArmsLock)},
    {ULD_HERO_PREFERENCE,      TEXT_KIND(Server, heroPreferences,   _strToHeroPrefer,   _heroPreferToStr,   HeroPreference)},
    {ULD_UNC_BOSS_HERO,        TEXT_KIND(Device, uncBossHeroes,     strToThreeTeams,    _bossHeroVecToStr,  UNCBossHero)},
    {ULD_FRD_LOVE_DAILY,       TEXT_KIND(Device, friendLove,        strToUserID,        userIDToStr,        FrdLoveDaily)},
    {ULD_CAMP_BOSS_HERO,       TEXT_KIND(Server, campBossHeroes,    _strToHero,         _heroToStr,         CampBossHero)},
    {ULD_HERO,                 TEXT_KIND(Server, heroes,            _strToHero,         _heroToStr,         Hero)},
    {ULD_SUPER_PET_LOCK,       TEXT_KIND(Device, superPetLocks,     _strToSuperPetLock, _SuperPetLockToStr, SuperPetLock)},
    {ULD_TD_HERO,              TEXT_KIND(Server, towerHeroes,       _strToHero,         _heroToStr,         TDHero)},
    {ULD_GVG_POS,              TEXT_KIND(Device, guildWarPositions, _strToGVGPos,       _GVGPosToStr,       GVGPos)},
    {ULD_THORNS_POS,           TEXT_KIND(Device, thornsPositions,   _strToGVGPos,       _GVGPosToStr,       ThornsPos)},
    {ULD_GVG_TEAM_NAME,        TEXT_KIND(Device, guildWarTeamNames, _strToGVGTeamName,  _GVGTeamNameToStr,  GVGTeamName)},
    {ULD_HOLY_FIRE_FIRST_TEAM, TEXT_KIND(Server, holyFire,          _strToHolyFire,     _holyFireToStr,     HolyFireFirstTeam)},
    {ULD_UNEARTHLY,            TEXT_KIND(Device, unearthlyHeroes,   _strToHero,         _heroToStr,         Unearthly)},
    {ULD_NEW_TD_HERO,          TEXT_KIND(Server, towerDefense,      _strToTowerDefense, _TowerDefenseToStr, NewTDHero)},
    {ULD_EMS_BOSS_HERO,        TEXT_KIND(Server, emsBossHeroes,     _strToHero,         _heroToStr,         EMSBossHero)},
    {ULD_RUNE,                 TEXT_KIND(Device, favoriteRunes,     _strToFavorites,    _favoritesToStr,    Rune)},
};

// A kind that is stored as several texts: layouts, line-ups or teams, some with the index of the one in use.
enum class List { Layouts, Lineups, Teams };
// The index is kept in the file only; the server gets just the texts. A null load marks the home
// layouts, which the getters must not load again.
struct ListKind {
    List list;
    bool onServer, hasIndex;
    bool (Files::*load)();
    UserXmlStrData* (Files::*get)(i64);
    void (Files::*update)(i64, std::vector<std::string>, i32);
    bool (Files::*save)();
};
constexpr bool Index = true, NoIndex = false;

const std::map<E_UserLocalDataType, ListKind> listKinds = {
    {ULD_HOME_LAYOUT,            {List::Layouts, Device, Index,   nullptr,                             &Files::GetUserXmlStrData,         &Files::UpdateUserBuildingPosStr,     &Files::SaveBuildingLayoutFile}},
    {ULD_TEAM_DEFEND,            {List::Layouts, Server, Index,   &Files::LoadTeamDefendFile,          &Files::GetTeamDefend,             &Files::UpdateTeamDefendStr,          &Files::SaveTeamDefendFile}},
    {ULD_WORLD_BOSS_ONE,         {List::Layouts, Device, Index,   &Files::LoadWorldBossOneFile,        &Files::GetWorldBossOne,           &Files::UpdateWorldBossOneStr,        &Files::SaveWorldBossOneFile}},
    {ULD_BEST3,                  {List::Lineups, Server, NoIndex, &Files::LoadBest3File,               &Files::GetBest3Data,              &Files::UpdateBest3Str,               &Files::SaveBest3File}},
    {ULD_SAND_TABLE_TEAM,        {List::Lineups, Server, NoIndex, &Files::LoadSandTableTeamFile,       &Files::GetSandTableTeamData,      &Files::UpdateSandTableTeamStr,       &Files::SaveSandTableTeamFile}},
    {ULD_TEAM_DUNGEON,           {List::Lineups, Server, Index,   &Files::LoadTeamDungeonTeamFile,     &Files::GetTeamDungeonTeamData,    &Files::UpdateTeamDungeonTeamStr,     &Files::SaveTeamDungeonTeamFile}},
    {ULD_UNCHARTED_TEAM,         {List::Lineups, Device, NoIndex, &Files::LoadUnchartedTeamFile,       &Files::GetUnchartedTeamData,      &Files::UpdateUnchartedTeamStr,       &Files::SaveUnchartedTeamFile}},
    {ULD_NGB,                    {List::Lineups, Server, NoIndex, &Files::LoadNGBFFile,                &Files::GetNGBData,                &Files::UpdateNGBStr,                 &Files::SaveNGBFile}},
    {ULD_NGB_DEFENCE,            {List::Lineups, Device, NoIndex, &Files::LoadNGBDefenceFFile,         &Files::GetNGBDefenceData,         &Files::UpdateNGBDefenceStr,          &Files::SaveNGBDefenceFile}},
    {ULD_CAMP_DUNGEON_TEAM,      {List::Teams,   Server, Index,   &Files::LoadCampDungeonTeamFile,     &Files::GetCampDungeonTeamStr,     &Files::UpdateCampDungeonTeamStr,     &Files::SaveCampDungeonTeamFile}},
    {ULD_CAMP_DUNGEON_PLUS_TEAM, {List::Teams,   Server, Index,   &Files::LoadCampDungeonPlusTeamFile, &Files::GetCampDungeonPlusTeamStr, &Files::UpdateCampDungeonPlusTeamStr, &Files::SaveCampDungeonPlusTeamFile}},
};

// A kind that is stored as one number.
struct NumberKind {
    bool (Files::*load)();
    i32 (Files::*get)(i64);
    void (Files::*update)(i64, i32);
    bool (Files::*save)();
};

const std::map<E_UserLocalDataType, NumberKind> numberKinds = {
    {ULD_FESTIVAL,   {&Files::LoadFestivalFile,  &Files::GetFestival,  &Files::UpdateFestival,  &Files::SaveFestivalFile}},
    {ULD_AF_EVENT,   {&Files::LoadAFEventFile,   &Files::GetAFEvent,   &Files::UpdateAFEvent,   &Files::SaveAFEventFile}},
    {ULD_PTERR_TIME, {&Files::LoadPTerrTimeFile, &Files::GetPTerrTime, &Files::UpdatePTerrTime, &Files::SavePTerrTimeFile}},
};
// clang-format on

template <class Kinds>
const typename Kinds::mapped_type* find(const Kinds& kinds, E_UserLocalDataType kind) {
    // Null for a kind without a row, so callers can try one table after the other.
    const auto entry = kinds.find(kind);
    return entry == kinds.end() ? nullptr : &entry->second;
}

constexpr int Copies = 3;  // layouts, line-ups or teams of a kind
bool isCopy(int n) { return n >= 0 && n < Copies; }

Files& files() { return *Files::s_pInstance.get(); }
i64 user() { return GetMainPlayer()->GetUserId(); }

// Reads the kind's file again, with the entries of all accounts. The file of home layouts is read at the start.
void readFile(E_UserLocalDataType kind) {
    // Home layouts do have a row in listKinds, but its null load lets the chain run through to the
    // end, so nothing is read for them.
    if (const TextKind* text = find(textKinds, kind))
        (files().*text->load)();
    else if (const NumberKind* number = find(numberKinds, kind))
        (files().*number->load)();
    else if (const ListKind* list = find(listKinds, kind); list && list->load)
        (files().*list->load)();
    else if (kind == ULD_MULTI_PVE_HERO)
        files().LoadMultiPveHeroFile();
    else if (kind == ULD_NEW_TD_GUIDE)
        files().LoadNewTDGuideFile();
}

bool isOnServer(E_UserLocalDataType kind) {
    const TextKind* text = find(textKinds, kind);
    const ListKind* list = find(listKinds, kind);
    return (text && text->onServer) || (list && list->onServer);
}

// True if the kind holds ids of the player's heroes. The line-up of cards has other ids.
bool hasHeroes(E_UserLocalDataType kind) {
    // These keep their ids in a record of another type than HeroIdsInfo, or have no row in
    // textKinds, so the heroes pointer doesn't show them. A kind added here needs its own step in
    // _forget.
    static const std::set others{ULD_RACING, ULD_HOLY_FIRE_FIRST_TEAM, ULD_UNC_BOSS_HERO, ULD_MULTI_PVE_HERO,
                                 ULD_HERO_PREFERENCE};
    const TextKind* text = find(textKinds, kind);
    return (text && text->heroes && kind != ULD_UNEARTHLY) || listKinds.contains(kind) || others.contains(kind);
}

}  // namespace

void UserLocalData::ClearData() {
    constexpr int firstMagic = 12;
    // The cast assigns the base part alone. Assigning a whole UserLocalData would first build a
    // temporary one, whose constructor calls ClearData again, without end.
    static_cast<UserRecords&>(*this) = {};
    m_isLoaded.fill(false);
    m_gone.clear();
    m_numbers.fill(0);
    // Stands until the kind is loaded, because GetMultiPveMagicId doesn't load it.
    m_numbers[ULD_MULTI_PVE_HERO] = firstMagic;
    m_layouts.clear();
    m_lineups.clear();
    m_teams.clear();
    // GetLineupNum and UpdateLocalLineup know a line-up kind by its entry in m_lineups, so the
    // entries must exist before any load.
    for (const auto& [kind, list] : listKinds)
        if (list.list == List::Lineups) m_lineups[kind].resize(Copies);
}

bool UserLocalData::LoadUserLocalData(E_UserLocalDataType kind) {
    if (kind < 0 || kind >= ULD_COUNT) return false;
    if (kind == ULD_HOME_LAYOUT) {  // because its file is read at the start
        // Unlike other kinds, this one is parsed again at each call, over changes that weren't
        // flushed. A missing entry changes nothing and gives false.
        UserXmlStrData* entry = files().GetUserXmlStrData(user());
        SetUserLocalData(kind, entry);
        return entry;
    }
    // The flag is set before reading, so that a flush from _forget below neither reads the file
    // nor loads the kind again. It also stays set if nothing was found: the first call then gives
    // false and later ones true.
    if (std::exchange(m_isLoaded[kind], true)) return true;
    const bool isThere = _read(kind);
    // The stored text may still name heroes who left before this load. If some are found, the kind
    // is saved at once.
    if (!m_gone.empty() && hasHeroes(kind)) _forget(kind, m_gone);
    return isThere;
}

bool UserLocalData::_read(E_UserLocalDataType kind) {
    readFile(kind);
    if (const TextKind* text = find(textKinds, kind)) {
        const std::string* stored = text->onServer ? my<Player_LocalTeam>()->GetStrTeamData(kind) : nullptr;
        // A null or empty server text falls back to this account's entry in the file that was just
        // read.
        text->read(*this, stored && !stored->empty() ? stored : (files().*text->get)(user()));
    } else if (const NumberKind* number = find(numberKinds, kind)) {
        m_numbers[kind] = (files().*number->get)(user());
    } else if (kind == ULD_MULTI_PVE_HERO) {
        _loadMultiPve();
    } else if (kind == ULD_NEW_TD_GUIDE) {
        GetNewTDGuide();
    } else {
        return _loadList(kind);
    }
    return true;
}

void UserLocalData::_loadMultiPve() {
    _strToHero(files().GetMultiPveHeroStr(user()), multiPveHeroes);
    int& magic = m_numbers[ULD_MULTI_PVE_HERO];
    magic = files().GetMultiPveMagicId(user());
    const auto usable = StaticDB::GetMultiPveMagicIds();
    const auto isMagic = [&](const auto& entry) { return entry.id == magic; };
    // A stored magic that isn't usable gives way to the last usable one: with 12, 15 and 18
    // usable, a stored 7 becomes 18. If the list is empty, the stored id stays. bChanged isn't
    // set, so the file keeps the old id until the kind is flushed for another change.
    if (!usable.empty() && std::ranges::none_of(usable, isMagic)) magic = usable.back().id;
}

bool UserLocalData::_loadList(E_UserLocalDataType kind) {
    const ListKind& list = listKinds.at(kind);
    UserXmlStrData* entry = (files().*list.get)(user());
    const auto stored = list.onServer ? my<Player_LocalTeam>()->GetVecTeamData(kind) : std::vector<std::string>{};
    // With nothing stored, teams still get three empty entries, as many as a load with texts
    // makes. Line-ups got theirs in ClearData, and layouts stay empty.
    if (stored.empty() && !entry) {
        if (list.list == List::Teams) m_teams[kind].resize(Copies);
        return false;
    }
    // If the server has no texts, the check above guarantees an entry. If it has some, entry may
    // be null.
    const auto& texts = stored.empty() ? entry->vecStr : stored;
    if (list.list == List::Teams) {
        SetUserLocalDataEx(kind, entry, texts);
        return true;
    }
    if (list.list == List::Layouts)
        ParseBuildingPosStr(texts, m_layouts[kind], Copies);
    else
        ParseLineupStr(texts, m_lineups[kind], Copies);
    if (!list.hasIndex) return true;
    // Here the texts came from the server and the file has no entry. The index stays as it was,
    // and the result is false although the layouts or line-ups were filled.
    if (!entry) return false;
    if (!isCopy(entry->nIndex)) entry->nIndex = 0;
    // This also marks the kind as changed, so the next FlushData writes it even without another
    // change.
    _set(kind, entry->nIndex);
    return true;
}

std::vector<std::string> UserLocalData::_listTexts(E_UserLocalDataType kind) {
    std::vector<std::string> texts;
    switch (listKinds.at(kind).list) {
        case List::Layouts:
            MakeBuildingPosStrVec(m_layouts[kind], texts);
            break;
        case List::Lineups:
            MakeLineupStrVec(m_lineups[kind], texts);
            break;
        case List::Teams:
            // Each team adds one text, even without heroes, so that a text's place is the team's
            // index when it is read back.
            for (const LocalData_BossHero& team : m_teams[kind]) _heroToStr(team, texts.emplace_back());
    }
    return texts;
}

void UserLocalData::FlushData(E_UserLocalDataType kind) {
    if (kind < 0 || kind >= ULD_COUNT || !bChanged[kind]) return;
    // Only the file is read, not the record: LoadUserLocalData would put the stored state over the
    // change that is about to be written.
    if (!m_isLoaded[kind]) readFile(kind);  // the file is written as a whole, with the entries of other accounts

    if (const TextKind* text = find(textKinds, kind)) {
        std::string written;
        text->write(*this, written);
        if (text->onServer) RequestUpdateLocalTeam(kind, 1, written.c_str());
        (files().*text->update)(user(), written);
        (files().*text->save)();
    } else if (const ListKind* list = find(listKinds, kind)) {
        // Made before the load below, which would replace the changed layouts or line-ups of a
        // kind that wasn't loaded yet. That load supplies the index for the file; for a loaded
        // kind it does nothing.
        const auto texts = _listTexts(kind);
        // The server's numbers start at 1, so three line-ups go out as 1, 2 and 3, and a kind with
        // a single text uses 1.
        for (size_t i = 0; list->onServer && i < texts.size(); ++i)
            RequestUpdateLocalTeam(kind, int(i) + 1, texts[i].c_str());
        if (list->hasIndex && list->load && list->list != List::Teams) LoadUserLocalData(kind);
        (files().*list->update)(user(), texts, m_numbers[kind]);
        (files().*list->save)();
    } else if (const NumberKind* number = find(numberKinds, kind)) {
        (files().*number->update)(user(), m_numbers[kind]);
        (files().*number->save)();
    } else if (kind == ULD_MULTI_PVE_HERO) {
        // The heroes and the magic share one file, so both are updated before it is saved.
        std::string written;
        _heroToStr(multiPveHeroes, written);
        files().UpdateMultiPveMagicId(user(), m_numbers[kind]);
        files().UpdateMultiPveHeroStr(user(), written);
        files().SaveMultiPveHeroFile();
    } else {
        files().UpdateNewTDGuideStr(user(), towerGuide);
        files().SaveNewTDGuideFile();
    }
    bChanged[kind] = false;
    m_isLoaded[kind] = true;  // an older text from the server no longer counts
}

void UserLocalData::SetUserLocalData(E_UserLocalDataType kind, UserXmlStrData* entry) {
    if (!entry) return;
    // SetUserLocalDataEx accepts the two team kinds and ignores the rest, so the other layouts
    // can't be set this way.
    if (kind != ULD_HOME_LAYOUT) return SetUserLocalDataEx(kind, entry, entry->vecStr);
    ParseBuildingPosStr(entry->vecStr, m_layouts[kind], Copies);
    // Corrected in the entry as well, so that it agrees with m_numbers.
    if (!isCopy(entry->nIndex)) entry->nIndex = 0;
    _set(kind, entry->nIndex);
}

void UserLocalData::SetUserLocalDataEx(E_UserLocalDataType kind, const UserXmlStrData* entry,
                                       const std::vector<std::string>& texts) {
    if (kind != ULD_CAMP_DUNGEON_TEAM && kind != ULD_CAMP_DUNGEON_PLUS_TEAM) return;
    // Without an entry the index stays as it is. One outside 0 to 2 is ignored, not put back to 0
    // as for layouts.
    if (entry) _setTeamIndex(kind, entry->nIndex);
    // Adds three teams to the list, which must be empty before, as ClearData leaves it. With two
    // texts, the third team is read from null.
    for (size_t i = 0; i < Copies; ++i)
        _strToHero(i < texts.size() ? &texts[i] : nullptr, m_teams[kind].emplace_back());
}

void UserLocalData::_checkHeroIds(std::vector<i32>* ids) {
    // Closes the gaps: 5, 7, 9 without hero 7 becomes 5, 9. No kind is marked as changed, so the
    // file keeps the old ids until a later flush.
    if (ids) std::erase_if(*ids, [](i32 id) { return !GetMainPlayer()->GetHeroById(id); });
}

std::vector<i32>& UserLocalData::GetHeroIds(E_UserLocalDataType kind) {
    LoadUserLocalData(kind);
    // The kind must have a row in textKinds with a heroes member; at throws for a kind without a
    // row. The result is the record itself, so whoever changes it must set bChanged.
    std::vector<i32>& ids = (this->*textKinds.at(kind).heroes).heroIds;
    _checkHeroIds(&ids);
    return ids;
}

std::vector<i32> UserLocalData::GetFreeHeroIds(E_UserLocalDataType kind) {
    // A copy, so heroes who are left out here stay in the saved line-up. GetHeroIds has just
    // removed unknown ids, so GetHeroById finds a hero for each one below.
    std::vector<i32> ids = GetHeroIds(kind);
    std::erase_if(ids, [](i32 id) { return !GetMainPlayer()->GetHeroById(id)->IsFreeToFight(); });
    return ids;
}

// Also removes the hero from kinds that aren't loaded yet, unless the server's copy is still to come.
void UserLocalData::ForgetHero(i32 id) {
    // Stays until ClearData, for the kinds that are loaded later.
    m_gone.insert(id);
    // Starts behind the home layouts; GetLayout drops missing heroes from those when they are
    // asked for.
    for (int i = ULD_HOME_LAYOUT + 1; i < ULD_COUNT; ++i) {
        const auto kind = E_UserLocalDataType(i);
        if (!hasHeroes(kind)) continue;
        if (m_isLoaded[kind])
            _forget(kind, {id});
        else if (!isOnServer(kind) || my<Player_LocalTeam>()->GetStrTeamData(kind))
            LoadUserLocalData(kind);
    }
}

void UserLocalData::_forget(E_UserLocalDataType kind, const std::set<i32>& gone) {
    const auto isGone = [&](i32 id) { return gone.contains(id); };
    bool isChanged = false;
    // erase_if returns how many ids it removed, so isChanged ends up true if any step found a hero
    // to remove.
    const auto forget = [&](std::vector<i32>& ids) { isChanged |= std::erase_if(ids, isGone) > 0; };
    const TextKind* text = find(textKinds, kind);
    const ListKind* list = find(listKinds, kind);
    if (text && text->heroes) forget((this->*text->heroes).heroIds);
    if (kind == ULD_RACING)
        for (auto* ids : {&racing.firstLineup, &racing.secondLineup}) forget(*ids);
    if (kind == ULD_HOLY_FIRE_FIRST_TEAM) forget(holyFire.heroIds);
    if (kind == ULD_MULTI_PVE_HERO) forget(multiPveHeroes.heroIds);
    // Replaced instead of erased, 5, 7, 9 without hero 7 becomes 5, 256, 9. ShowHeroPreferences
    // then finds no hero for 256 and marks the list as changed, which needs 256 to be no hero's
    // id.
    constexpr i32 Nobody = 256;  // keeps his place, by which the player learns that somebody is gone
    if (kind == ULD_HERO_PREFERENCE)
        for (HeroPreferInfo& preference : heroPreferences.list)
            for (i32& hero : preference.heroIds)
                if (isGone(hero)) hero = Nobody, isChanged = true;
    if (kind == ULD_UNC_BOSS_HERO)
        for (LocalData_BossHero& team : uncBossHeroes) forget(team.heroIds);
    if (list && list->list == List::Layouts)
        for (BuildingLayout& layout : m_layouts[kind])
            for (auto& [key, building] : layout) forget(building.heroIds);
    // A slot is emptied with 0, not erased, so the other heroes keep their places.
    if (list && list->list == List::Lineups)
        for (LocalData_Lineup& lineup : m_lineups[kind])
            for (auto& slot : lineup.heroIds)
                if (slot && isGone(slot)) slot = 0, isChanged = true;
    if (list && list->list == List::Teams)
        for (LocalData_BossHero& team : m_teams[kind]) forget(team.heroIds);
    // Spares a write, and for some kinds a request to the server, if no hero was found.
    if (!isChanged) return;
    bChanged[kind] = true;
    FlushData(kind);
}

void UserLocalData::_choose(E_UserLocalDataType kind, int number) {
    // A first load after the number was set would put the stored one back.
    LoadUserLocalData(kind);
    _set(kind, number);
}

void UserLocalData::_chooseTeam(E_UserLocalDataType kind, int index) {
    LoadUserLocalData(kind);
    _setTeamIndex(kind, index);
}

void UserLocalData::_set(E_UserLocalDataType kind, int number) {
    m_numbers[kind] = number;
    bChanged[kind] = true;
}

void UserLocalData::_setTeamIndex(E_UserLocalDataType kind, int index) {
    // With 0 in use, 2 is set and marked as changed, while 3, -1 or another 0 is ignored and
    // causes no write.
    if (isCopy(index) && index != m_numbers[kind]) _set(kind, index);
}

int UserLocalData::_loaded(E_UserLocalDataType kind) {
    LoadUserLocalData(kind);
    return m_numbers[kind];
}

BossHeroTeams& UserLocalData::_pruned(BossHeroTeams& teams) {
    for (LocalData_BossHero& team : teams) _checkHeroIds(&team.heroIds);
    return teams;
}

int UserLocalData::GetLayoutNum(E_UserLocalDataType kind) {
    const ListKind* list = find(listKinds, kind);
    if (!list || list->list != List::Layouts) return 0;
    // Home layouts are left out, because loading them again would parse the entry over changes
    // that weren't flushed.
    if (list->load) LoadUserLocalData(kind);
    return int(m_layouts[kind].size());
}

BuildingLayout* UserLocalData::GetLayout(E_UserLocalDataType kind, int n) {
    if (n < 0 || n >= GetLayoutNum(kind)) return nullptr;
    BuildingLayout& layout = m_layouts[kind][n];
    for (auto& [key, building] : layout) _checkHeroIds(&building.heroIds);
    // The pointer leads into the kind's list, so don't keep it while layouts are added or loaded.
    return &layout;
}

bool UserLocalData::UpdateLayout(E_UserLocalDataType kind, int n, const BuildingLayout& layout) {
    const ListKind* list = find(listKinds, kind);
    if (!list || list->list != List::Layouts || !isCopy(n)) return false;
    if (list->load) LoadUserLocalData(kind);
    auto& layouts = m_layouts[kind];
    // A missing layout is added. Home layouts fill up to n: with none there, n = 2 gives three
    // copies. Other kinds grow by one whatever n is: with one there, n = 2 fills place 1. As n is
    // below 3, nothing is added beyond the third.
    if (n < int(layouts.size()))
        layouts[n] = layout;
    else
        layouts.resize(kind == ULD_HOME_LAYOUT ? n + 1 : layouts.size() + 1, BuildingLayout(layout));
    bChanged[kind] = true;
    return true;
}

int UserLocalData::GetLineupNum(E_UserLocalDataType kind) {
    // Neither this nor GetLocalLineup loads the kind, so before LoadUserLocalData they show the
    // empty line-ups from ClearData.
    const auto lineups = m_lineups.find(kind);
    return lineups == m_lineups.end() ? 0 : int(lineups->second.size());
}

LocalData_Lineup* UserLocalData::GetLocalLineup(E_UserLocalDataType kind, int n) {
    return n >= 0 && n < GetLineupNum(kind) ? &m_lineups[kind][n] : nullptr;
}

bool UserLocalData::UpdateLocalLineup(E_UserLocalDataType kind, const std::vector<LocalData_Lineup>& lineups) {
    // The iterator outlasts the load below, because a std::map keeps its entries in place.
    const auto stored = m_lineups.find(kind);
    if (stored == m_lineups.end() || lineups.size() != Copies) return false;
    // Loaded first, so that a later load can't replace the new line-ups, and so that the stored
    // index of ULD_TEAM_DUNGEON is written back with them.
    LoadUserLocalData(kind);
    stored->second = lineups;
    bChanged[kind] = true;
    return true;
}

LocalData_Racing& UserLocalData::GetRacingHeroInfo() {
    // Nothing is loaded here, so ULD_RACING must be loaded before the call.
    _checkHeroIds(&racing.firstLineup);
    _checkHeroIds(&racing.secondLineup);
    return racing;
}

UserXmlStrData_TDGuide& UserLocalData::GetNewTDGuide() {
    // Each call copies the stored guide over towerGuide, so flush a change before calling this
    // again. Without a stored guide, the one in memory stays.
    if (const UserXmlStrData_TDGuide* stored = files().GetNewTDGuide(user())) towerGuide = *stored;
    return towerGuide;
}

void UserLocalData::UpdateHeroChampionship(const LocalData_HeroChampionship& record) {
    // The whole record is replaced, so no load is needed before. A first load between this and
    // FlushData would overwrite it, though; the same goes for the two locks below.
    heroChampionship = record;
    bChanged[ULD_HERO_CHAMPIONSHIP] = true;
}

void UserLocalData::UpdateSoulArmsLock(const LocalData_Lock& record) {
    soulArmsLocks = record;
    bChanged[ULD_SOUL_ARMS_LOCK] = true;
}

void UserLocalData::UpdateSuperPetLock(const LocalData_Lock& record) {
    superPetLocks = record;
    bChanged[ULD_SUPER_PET_LOCK] = true;
}

HeroPreferInfo* UserLocalData::GetHeroPreferInfoByIndex(int i) {
    // The pointer can end when AddHeroPreferenceInfo lets the list grow.
    return i >= 0 && i < int(heroPreferences.list.size()) ? &heroPreferences.list[i] : nullptr;
}

void UserLocalData::ServerStrToHeroPrefer(const std::string& text) {
    _strToHeroPrefer(&text, heroPreferences);
    ShowHeroPreferences();
}

void UserLocalData::ShowHeroPreferences() {
    LoadUserLocalData(ULD_HERO_PREFERENCE);
    auto& shown = GetMainPlayer()->GetPreferList();
    shown.clear();
    for (const HeroPreferInfo& preference : heroPreferences.list) {
        // Taken before the list is added, so the size is the index that it will get: 0 for the
        // first, 1 for the second.
        if (preference.selected) GetMainPlayer()->SetPreferSelect(int(shown.size()));
        PreferData& list = shown.emplace_back(PreferData{preference.name, false, {}});
        // Changes only the name that is shown, so "a;b" appears as "a*b" while the saved record
        // keeps its text.
        std::ranges::replace_if(
            list.name, [](char c) { return std::string_view(",;#&").find(c) != std::string::npos; }, '*');
        for (i32 id : preference.heroIds) {
            Hero* hero = GetMainPlayer()->GetHeroById(id);
            // Only a missing hero marks the list. One with UnFight set is left out without a mark.
            if (!hero || !hero->info)
                list.changed = true;  // because a hero is missing
            else if (!hero->info->UnFight)
                list.heroes.push_back(hero);
        }
    }
}
