#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "localdata/LocalFile.h"

using LayoutFile = LocalFile<UserXmlStrData, Twice::Joined>;
using TextFile = LocalFile<std::string>;
using NumberFile = LocalFile<i32>;

// Small choices of each feature, in a file of its own with one entry for each account. Load reads the whole file,
// Update changes an account's entry in memory, Save writes the whole file; a Save that fails leaves the old file.
class LocalFileManager {
  public:
    static inline Single<LocalFileManager> s_pInstance;

    // Functions for paths and tables of the caller's own. A default index below 0 means none.
    bool LoadFile(LayoutFile& table, const std::string& path, i32* defaultIndex = nullptr);
    bool SaveFile(const LayoutFile& table, const std::string& path, i32 defaultIndex = -1);

// clang-format off
    // Saved layouts and line-ups: a list of texts and the index of the last used one.
#define LAYOUTS(File, LoadIt, SaveIt, UpdateIt, GetIt)                              \
    bool LoadIt() { return GetIt##_table.Load(File); }                            \
    bool SaveIt() { return GetIt##_table.Save(File); }                            \
    void UpdateIt(i64 id, std::vector<std::string> texts, i32 index = 0) {        \
        GetIt##_table.entries[id] = {index, std::move(texts)};                    \
    }                                                                             \
    UserXmlStrData* GetIt(i64 id) { return GetIt##_table.Find(id); }              \
    LayoutFile GetIt##_table

    LAYOUTS("homelayout.tmp",     LoadHomeLayoutFile, SaveBuildingLayoutFile, UpdateUserBuildingPosStr, GetUserXmlStrData);
    LAYOUTS("best3.tmp",          LoadBest3File, SaveBest3File, UpdateBest3Str, GetBest3Data);
    LAYOUTS("HeroTeam.tmp",       LoadSandTableTeamFile, SaveSandTableTeamFile, UpdateSandTableTeamStr, GetSandTableTeamData);
    LAYOUTS("TeamDungeon.tmp",    LoadTeamDungeonTeamFile, SaveTeamDungeonTeamFile, UpdateTeamDungeonTeamStr, GetTeamDungeonTeamData);
    LAYOUTS("uncharted.tmp",      LoadUnchartedTeamFile, SaveUnchartedTeamFile, UpdateUnchartedTeamStr, GetUnchartedTeamData);
    LAYOUTS("campd.tmp",          LoadCampDungeonTeamFile, SaveCampDungeonTeamFile, UpdateCampDungeonTeamStr, GetCampDungeonTeamStr);
    LAYOUTS("campplusd.tmp",      LoadCampDungeonPlusTeamFile, SaveCampDungeonPlusTeamFile, UpdateCampDungeonPlusTeamStr, GetCampDungeonPlusTeamStr);
    LAYOUTS("NGBFile.tmp",        LoadNGBFFile, SaveNGBFile, UpdateNGBStr, GetNGBData);
    LAYOUTS("NGBDefenceFile.tmp", LoadNGBDefenceFFile, SaveNGBDefenceFile, UpdateNGBDefenceStr, GetNGBDefenceData);

    // One text for each account: LoadRacingFile(), SaveRacingFile(), UpdateRacingStr(id, text), GetRacingStr(id).
#define TEXTS(Name, Path, Attribute)                                              \
    bool Load##Name##File() { return m_##Name.Load(Path), true; }                 \
    bool Save##Name##File() { return m_##Name.Save(Path); }                       \
    void Update##Name##Str(i64 id, const std::string& text) { m_##Name.entries[id] = text; } \
    const std::string* Get##Name##Str(i64 id) { return m_##Name.Find(id); }       \
    TextFile m_##Name{Attribute}

    TEXTS(Racing,            "RacingHero.tmp",     "Heros");
    TEXTS(CleanHero,         "CleanHero.tmp",      "Heros");
    TEXTS(BossHero,          "BossHero.tmp",       "Heros");
    TEXTS(WorldBossHero,     "WorldBossHero.tmp",  "Heros");
    TEXTS(LeagueHero,        "LeagueHero.tmp",     "Heros");
    TEXTS(HeroChampionship,  "championship2.tmp",  "Heros");
    TEXTS(SoulArmsLock,      "salock.tmp",         "data");
    TEXTS(HeroPreference,    "HeroPreference.tmp", "Heros");
    TEXTS(UNCBossHero,       "uncboss.tmp",        "Heros");
    TEXTS(FrdLoveDaily,      "frdlove.tmp",        "Frds");
    TEXTS(CampBossHero,      "campb.tmp",          "Heros");
    TEXTS(Hero,              "Hero.tmp",           "Heros");
    TEXTS(SuperPetLock,      "splock.tmp",         "data");
    TEXTS(TDHero,            "td.tmp",             "Heros");
    TEXTS(GVGPos,            "gvgpos.tmp",         "Heros");
    TEXTS(ThornsPos,         "thornspos.tmp",      "Heros");
    TEXTS(GVGTeamName,       "gvgteaminfo.tmp",    "Heros");
    TEXTS(HolyFireFirstTeam, "holyfirefirst.tmp",  "Heros");
    TEXTS(Unearthly,         "Unearthly.tmp",      "Heros");
    TEXTS(NewTDHero,         "NewTDHero.tmp",      "Heros");
    TEXTS(EMSBossHero,       "emsb.tmp",           "Heros");
    TEXTS(Rune,              "Rune.tmp",           "Heros");

    // One number for each account: 0 when it has none.
#define NUMBERS(Name, Path, Attribute)                                            \
    bool Load##Name##File() { return m_##Name.Load(Path), true; }                 \
    bool Save##Name##File() { return m_##Name.Save(Path); }                       \
    void Update##Name(i64 id, i32 number) { m_##Name.entries[id] = number; }      \
    i32 Get##Name(i64 id) { const i32* number = m_##Name.Find(id); return number ? *number : 0; } \
    NumberFile m_##Name{Attribute}

    NUMBERS(Festival,  "fes.tmp",   "ver");
    NUMBERS(AFEvent,   "af.tmp",    "ver");
    NUMBERS(PTerrTime, "pterr.tmp", "t");

#undef LAYOUTS
#undef TEXTS
#undef NUMBERS
    // clang-format on

    // Layouts with an index that applies to the whole file
    bool LoadTeamDefendFile();
    bool SaveTeamDefendFile();
    void UpdateTeamDefendStr(i64 id, std::vector<std::string> texts, i32 index);
    UserXmlStrData* GetTeamDefend(i64 id) { return m_teamDefend.Find(id); }
    bool LoadWorldBossOneFile();
    bool SaveWorldBossOneFile();
    void UpdateWorldBossOneStr(i64 id, std::vector<std::string> texts, i32 index);
    UserXmlStrData* GetWorldBossOne(i64 id) { return m_worldBossOne.Find(id); }

    // The heroes and the spell for the Battle for two
    bool LoadMultiPveHeroFile() { return m_multiPve.Load("MultiPveHero.tmp"), true; }
    bool SaveMultiPveHeroFile() { return m_multiPve.Save("MultiPveHero.tmp"); }
    void UpdateMultiPveHeroStr(i64 id, const std::string& heroes) { m_multiPve.entries[id].strHeros = heroes; }
    void UpdateMultiPveMagicId(i64 id, i32 magic) { m_multiPve.entries[id].nMagicId = magic; }
    const std::string* GetMultiPveHeroStr(i64 id);
    i32 GetMultiPveMagicId(i64 id);

    // The guides of the Towers of the pass
    bool LoadNewTDGuideFile() { return m_towerGuide.Load("NewTDGuide.tmp"), true; }
    bool SaveNewTDGuideFile() { return m_towerGuide.Save("NewTDGuide.tmp"); }
    void UpdateNewTDGuideStr(i64 id, UserXmlStrData_TDGuide guide) { m_towerGuide.entries[id] = guide; }
    const UserXmlStrData_TDGuide* GetNewTDGuide(i64 id) { return m_towerGuide.Find(id); }

    // Flags and counters by name; the name usually ends with the account's id. Every update is saved at once.
    bool LoadCommonLoaclData() { return m_common.Load("commondata.tmp"), true; }
    bool SaveCommonLocalData() { return m_common.Save("commondata.tmp"); }
    void UpdateCommonLocalData(const std::string& key, const std::string& value);
    const std::string* GetCommonLocalData(const std::string& key) { return m_common.Find(key); }

    // The time until which a rewarded video stays locked. Every update is saved at once.
    bool LoadAdsRewardSaveTimeFile() { return m_adTimes.Load("adsreward.tmp"), true; }
    bool SaveAdsRewardSaveTimeFile() { return m_adTimes.Save("adsreward.tmp"); }
    bool UpdateAdsRewardSaveTimeFime(i64 key, i32 time);
    i32 getAdsTimeByAdsSceneLockStr(i64 key);

    // The local notices that an account wants
    bool LoadPushConfigData() { return m_push.Load("pushConfig.temp"), true; }
    bool SavePushConfigData() { return m_push.Save("pushConfig.temp"); }
    void UpdatePushConfigData(i64 id, const PushConfigData& data) { m_push.entries[id] = data; }
    PushConfigData* getPushConfigData(i64 id) { return m_push.Find(id); }

  private:
    LayoutFile m_teamDefend, m_worldBossOne;
    i32 m_teamDefendIndex = -1, m_worldBossOneIndex = -1;
    LocalFile<UserXmlStrData_MultiPve> m_multiPve;
    LocalFile<UserXmlStrData_TDGuide> m_towerGuide;
    LocalFile<std::string, Twice::Last, std::string> m_common{"localValue", "localKey"};
    LocalFile<i32> m_adTimes{"adstime", "AdsScene"};
    LocalFile<PushConfigData, Twice::Last> m_push{"PushConfig", "KVOID"};
};
