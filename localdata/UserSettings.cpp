/*
 * Loads and saves the player's settings as one JSON object. Most values pass through two tables
 * whose rows pair a key with a type check, a reader and a writer, so a row serves both directions;
 * data kept for several accounts goes through arrays handled separately. Loading takes the account
 * rows first, then the access key and its age check, then the other rows and the arrays, because
 * later readers ask for the current user id. The values themselves live in globals and in the
 * player, account and audio objects, which must exist before either direction runs.
 */
#include "localdata/UserSettings.h"

#include <json/json.h>

#include <span>

#include "Classes/Auth/AuthManager.h"
#include "Classes/Auth/KvoUms.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "platform/PlatformImpl.h"

std::map<i64, UserCacheData> g_mapUserCacheData;
std::map<i64, i32> g_mapMonopolyAutoState;
OfUser<i32> g_nNGBVSTime;
std::string g_strLoginSrvIP;
i32 g_nLoginSrvPort = 9300;
i32 g_nLoginTime = 0, g_nAppLastNoticeTime = 0;
std::set<i64> g_ClosedCities;
bool g_bNotificationsPermissionAlready = false;
bool g_bIsManualGuide = false, g_bIsBattleGuide = false, g_bIsUpgradeGuide = false;
bool g_bIsMonopolyFightTip = true, g_bIsSkipEquipAnimation = true, m_bInfinitySkipCheck = false;
ScreenMarks g_ScreenMarks;

namespace {

constexpr const char* fileName = "user.tp";
// 27 days in seconds, 2332800.
constexpr int keyLifetime = 27 * 24 * 60 * 60;

AuthManager& account() { return *AuthManager::m_pThis.get(); }
i64 user() { return GetMainPlayer()->GetUserId(); }

bool String(const Json::Value& value) { return value.isString(); }
bool Integer(const Json::Value& value) { return value.isInt(); }
// Accepts both kinds because the row that uses it writes a JSON boolean, which isInt() would
// reject, while asInt() turns it into 0 or 1.
bool Truth(const Json::Value& value) { return value.isBool() || value.isInt(); }

// A member of the file. A value of the wrong type counts as missing.
struct Setting {
    // The check runs before the reader, so a reader may convert without testing the type again.
    // Plain function pointers are enough because no row carries state of its own.
    const char* key;
    bool (*isKind)(const Json::Value&);
    void (*read)(const Json::Value&);
    Json::Value (*write)();
};

// The place is a captureless lambda given as a template argument, so the inner lambdas need no
// capture and still convert to function pointers. It is evaluated on each read or write, not when
// the table is built, so the objects behind it may be created later than the table.
template <auto place>
Setting text(const char* key) {
    return {key, String, [](const Json::Value& value) { place() = value.asString(); },
            [] { return Json::Value(place()); }};
}
// The value is narrowed to the type of the place: 300 read into a u8 becomes 44.
template <auto place>
Setting number(const char* key) {
    return {key, Integer, [](const Json::Value& value) { place() = value.asInt(); },
            [] { return Json::Value(int(place())); }};
}
// Written as 0 or 1 so that the integer check accepts it on the next load. Zero and negative
// numbers read as false, and a JSON true is skipped as the wrong type.
template <auto place>
Setting flag(const char* key) {
    return {key, Integer, [](const Json::Value& value) { place() = value.asInt() > 0; },
            [] { return Json::Value(int(place())); }};
}
// The return type has to be a reference; with a copy, the readers would assign to a temporary.
#define IN(place) \
    []() -> auto& { return place; }

// For rows that are saved for the record but whose value comes from somewhere else at run time.
void ignore(const Json::Value&) {}

// strtoll gives 0 for text that doesn't start with a number, so such an entry leaves the current
// id alone.
void readAccount(const Json::Value& value) {
    if (const i64 id = strtoll(value.asCString(), nullptr, 10); id > 0) GetMainPlayer()->SetUserId(id);
}

// Zero stands for the device's language and therefore leaves g_Lang as it was set before.
void readLanguage(const Json::Value& value) {
    if (value.asInt() > 0) g_Lang = g_ScreenMarks.language = u8(value.asInt());
}

// At least 30 frames per second: a stored 10 becomes 30, an interval of 1/30 second. The new rate
// takes effect at once.
void readFps(const Json::Value& value) {
    g_iConfigFps = std::max(30, value.asInt());
    engine::Director::instance()->setAnimationInterval(1.0 / g_iConfigFps);
}

// The stored time never goes backwards.
Json::Value loginTime() { return std::max(i32(my<Player>()->GetServerTime()), g_nLoginTime); }

// Gives the low byte of the current account's state, so 259 is written as 3. An account without a
// state gives 0, and find() avoids creating an entry for it. The full states are saved in the
// MonopolyData array.
Json::Value monopolyAutoCheck() {
    const auto state = g_mapMonopolyAutoState.find(user());
    return state == g_mapMonopolyAutoState.end() ? 0 : int(u8(state->second));
}

// clang-format off
// The account is read first: if its key is outdated, the account is forgotten before the others are read.
const Setting accountSettings[] = {
    text<IN(account().m_gameCenterId)>("GameCenterID"),
    number<IN(g_ScreenMarks.userType)>("UserType"),
    text<IN(g_strLoginSrvIP)>("ServerIP"),
    number<IN(g_nLoginSrvPort)>("ServerPort"),
    text<IN(account().m_mail)>("GMail"),
    {"UserID", String, readAccount, [] { return Json::Value(std::to_string(user())); }},
    number<IN(account().m_accessKeyTime)>("AccessKeyTime"),
};

// Rows are read from top to bottom, so where two rows share a place the lower one wins.
// IsOptswitch depends on the current user id: off adds that account to the closed cities, but on
// doesn't remove it.
const Setting settings[] = {
    {"Version",    String,  ignore, [] { return Json::Value(PlatformImpl::GameVersion()); }},
    {"MacAddress", String,  ignore, [] { return Json::Value(account().m_deviceGuestId); }},
    {"UmsIndex",   Integer, ignore, [] { return Json::Value(int(g_KvoUms.m_index)); }},
    {"UmsDate",    String,  ignore, [] { return Json::Value(g_KvoUms.m_date); }},
    flag<IN(account().m_bound)>("Bind"),
    number<IN(g_nAppLastNoticeTime)>("AppLastNoticeTime"),
    text<IN(account().m_boundDeviceKeys)>("BindToKvoByKeys"),
    {"BackgroundMusic", Integer, [](const Json::Value& on) { AudioManager::m_pThis->SetPlayBackgroundAudio(on.asInt() > 0, false); },
                                 [] { return Json::Value(int(AudioManager::m_pThis->IsMusicOn())); }},
    {"EffectMusic",     Integer, [](const Json::Value& on) { AudioManager::m_pThis->SetPlayEffectAudion(on.asInt() > 0, false); },
                                 [] { return Json::Value(int(AudioManager::m_pThis->IsEffectOn())); }},
    {"Language", Integer, readLanguage, [] { return Json::Value(int(g_ScreenMarks.language)); }},
    flag<IN(g_bLowConfig)>("LowConfig"),
    {"IsOptswitch", Truth, [](const Json::Value& on) { if (on.asInt() <= 0) g_ClosedCities.insert(user()); },
                           [] { return Json::Value(!g_ClosedCities.contains(user())); }},
    flag<IN(g_bIsManualGuide)>("EndlessManualGuide"),
    flag<IN(g_bIsBattleGuide)>("EndlessBattleGuide"),
    flag<IN(g_bIsUpgradeGuide)>("EndlessUpGuide"),
    {"ConfigFPS", Integer, readFps, [] { return Json::Value(g_iConfigFps); }},
    number<IN(g_ScreenMarks.heroMethod)>("HeroMethod"),
    number<IN(g_ScreenMarks.heroSkip)>("HeroSkipCheck"),
    number<IN(g_ScreenMarks.holyLottery)>("HolyLotteryCheck"),
    number<IN(g_ScreenMarks.petEvolution)>("PetEvolutionCheck"),
    number<IN(g_ScreenMarks.petHatch)>("HeroPetChect"),
    {"LoginTime", Integer, [](const Json::Value& time) { g_nLoginTime = time.asInt(); }, loginTime},
    flag<IN(g_bNotificationsPermissionAlready)>("NotificationsPermissionAlready"),
    {"MonopolyAutoCheck", Integer, ignore, monopolyAutoCheck},
    flag<IN(g_bIsMonopolyFightTip)>("MonopolyFightTip"),
    flag<IN(g_bIsSkipEquipAnimation)>("SkipEquipAnimation"),
    flag<IN(m_bInfinitySkipCheck)>("InfinitySkipCheck"),
    number<IN(g_ScreenMarks.holyLottery)>("SkipHolyAnimation"),  // one mark under two names: this name counts
};
// clang-format on

void readAll(std::span<const Setting> all, const Json::Value& file) {
    // A key that is absent gives a null value here, which fails each of the checks, so the value
    // in memory stays. The lookup needs an object, which the caller has made sure of.
    for (const Setting& setting : all)
        if (const Json::Value& value = file[setting.key]; setting.isKind(value)) setting.read(value);
}

// The application layer stores the key. Old files held it themselves, and it is moved to the storage.
void readAccessKey(const Json::Value& file) {
    // The stored key wins over the one in the file. Saving builds a new object without "Access",
    // so the old copy disappears with the next save.
    std::string key = android_GetKey();
    if (key.empty() && file["Access"].isString()) key = file["Access"].asString();
    account().SetAccessKey(key, true);
}

// The sum is made in 64 bits so that it can't overflow. A key from second 1000000 is still kept at
// 3332800 and dropped one second later. With the id at 0, saving does nothing until an account is
// known again.
void forgetOldAccount() {
    if (i64(account().m_accessKeyTime) + keyLifetime >= engine::Director::instance()->now().seconds) return;
    GetMainPlayer()->SetUserId(0);
    account().SetAccessKey("", false);
}

// Lists with one element for each account: {"UserID": "5", <payload>: ...}.
void readAccounts(const Json::Value& list, const char* payload,
                  const std::function<void(i64, const Json::Value&)>& read) {
    // A broken element is skipped by itself and the rest are still read. The object test comes
    // first because looking up a member of another type would fail. The type of the payload is
    // left to the callback.
    if (!list.isArray()) return;
    for (const Json::Value& element : list) {
        if (!element.isObject() || !element["UserID"].isString() || !element.isMember(payload)) continue;
        if (const i64 id = strtoll(element["UserID"].asCString(), nullptr, 10); id > 0) read(id, element[payload]);
    }
}

// The id is stored as text because readAccounts accepts nothing else.
void addAccount(Json::Value& list, i64 id, const char* payload, const Json::Value& value) {
    Json::Value& element = list.append(Json::objectValue);
    element["UserID"] = std::to_string(id);
    element[payload] = value;
}

// Pieces that aren't positive numbers are dropped and duplicates merge: "12;7;x;12" gives 7 and
// 12. The semicolon that writeLists leaves at the end does no harm.
std::set<i32> readHeroes(const std::string& text) {
    std::set<i32> heroes;
    for (const std::string& piece : SplitStdString(text, ";"))
        if (const int id = atoi(piece.c_str()); id > 0) heroes.insert(id);
    return heroes;
}

// "1,2;3,0" gives state 2 for kind 1 and state 0 for kind 3. A pair with fewer than two numbers is
// skipped, and the last entry for a kind wins.
BindStates readBindStates(const std::string& text) {
    BindStates states;
    for (const std::string& pair : SplitStdString(text, ";")) {
        const auto numbers = SplitStdString(pair, ",");
        if (numbers.size() >= 2) states[E_ThirdAccountBindType(atoi(numbers[0].c_str()))] = atoi(numbers[1].c_str());
    }
    return states;
}

void readLists(const Json::Value& file) {
    // Cleared only when the file has the array, so that a file without it doesn't wipe what is in
    // memory. The Monopoly and city entries are merged instead.
    if (file["HeroLock"].isArray()) g_mapUserCacheData.clear();
    readAccounts(file["HeroLock"], "Hero", [](i64 id, const Json::Value& heroes) {
        if (heroes.isString()) g_mapUserCacheData[id].lockedHeroes = readHeroes(heroes.asString());
    });
    readAccounts(file["MonopolyData"], "MonopolyAutoCheck", [](i64 id, const Json::Value& state) {
        if (state.isInt()) g_mapMonopolyAutoState[id] = state.asInt();
    });
    // Only the current account's time is taken over. After an outdated account was forgotten the
    // id is 0, which matches no element, since readAccounts passes on positive ids only.
    readAccounts(file["NGBData"], "NGBVSTime", [](i64 id, const Json::Value& time) {
        if (id == user() && time.isInt()) *g_nNGBVSTime = time.asInt();
    });
    // Being in the list is what closes the city; the payload's value isn't looked at.
    readAccounts(file["ClosedCities"], "IsOptswitch", [](i64 id, const Json::Value&) { g_ClosedCities.insert(id); });
    // This return leaves the whole function, so a list added below it would be skipped in files
    // without bindings.
    if (!file["UserThirdBind"].isArray()) return;
    g_UserThirdBindAllState.clear();
    readAccounts(file["UserThirdBind"], "bindState", [](i64 id, const Json::Value& states) {
        if (states.isString()) g_UserThirdBindAllState[id] = readBindStates(states.asString());
    });
    account().loadThirdAccountBindStateByLocalInfo();
}

void writeLists(Json::Value& file) {
    // Even a list without entries is written as an array. Otherwise readLists would take it as
    // missing and not clear the old entries.
    for (const char* name : {"HeroLock", "MonopolyData", "NGBData", "ClosedCities", "UserThirdBind"})
        file[name] = Json::arrayValue;
    for (const auto& [id, data] : g_mapUserCacheData) {
        std::string heroes;
        for (const i32 hero : data.lockedHeroes) heroes += std::to_string(hero) + ';';
        addAccount(file["HeroLock"], id, "Hero", heroes);
    }
    for (const auto& [id, state] : g_mapMonopolyAutoState)
        addAccount(file["MonopolyData"], id, "MonopolyAutoCheck", state);
    addAccount(file["NGBData"], user(), "NGBVSTime", *g_nNGBVSTime);
    for (const i64 id : g_ClosedCities) addAccount(file["ClosedCities"], id, "IsOptswitch", false);
    for (const auto& [id, states] : g_UserThirdBindAllState) {
        // The separator goes in front of each pair except the first, as in "1,2;3,0".
        std::string text;
        for (const auto& [kind, state] : states)
            text += (text.empty() ? "" : ";") + std::to_string(kind) + ',' + std::to_string(state);
        addAccount(file["UserThirdBind"], id, "bindState", text);
    }
}

// Both conditions must hold: system 2300500 or older, and memory below 1048576. It runs before the
// file is read, so a saved LowConfig or ConfigFPS overrides it.
void spareWeakDevice() {
    constexpr int oldSystem = 2300500, littleMemory = 1048576;
    if (Version_StrToInt(g_strDeviceSysVersion) > oldSystem || PlatformImpl::GetCurrentMemory() >= littleMemory) return;
    g_bLowConfig = true;
    g_iConfigFps = 30;
}

}  // namespace

bool _openLocalFile() {
    spareWeakDevice();
    const auto* files = engine::Files::instance();
    const std::string path = files->getWritablePath() + fileName;
    const auto bytes = files->exists(path) ? files->read(path) : std::nullopt;
    // A missing, unreadable or empty file counts as a first start and isn't renamed.
    if (!bytes || bytes->empty()) return false;
    Json::Value file;
    if (!CreateJsonValue(*bytes, file) || !file.isObject()) {
        engine::log("%s is damaged and kept as %s.bad; the defaults are used", fileName, fileName);
        // Moved aside so that the next save doesn't overwrite it. An earlier .bad file is
        // replaced.
        rename(path.c_str(), (path + ".bad").c_str());
        return false;
    }
    readAll(accountSettings, file);
    // The key is set before its age is checked; the other way round, an outdated key would come
    // back after being forgotten.
    readAccessKey(file);
    forgetOldAccount();
    readAll(settings, file);
    readLists(file);
    return true;
}

void SaveLocalFile() {
    // Without this, a save before login would replace the remembered account with id 0.
    if (user() < 1) return;
    Json::Value file;
    // The object starts out empty, so keys that neither the tables nor writeLists know vanish from
    // the file.
    for (const Setting& setting : accountSettings) file[setting.key] = setting.write();
    for (const Setting& setting : settings) file[setting.key] = setting.write();
    writeLists(file);
    Json::StreamWriterBuilder compact;
    compact["indentation"] = "";
    const std::string text = Json::writeString(compact, file) + '\n';
    if (!engine::Files::instance()->write(fileName, text)) engine::log("%s could not be written", fileName);
}
