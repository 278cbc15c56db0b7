/*
 * Handles the layout files that also carry an index for the whole file, and the lookups and
 * updates that take more than a line. The index is repeated in each element of a file, and loading
 * reads it back beside the entries, so an empty table saves no index.
 */
#include "localdata/LocalFileManager.h"

#include <tinyxml2.h>

bool LocalFileManager::LoadFile(LayoutFile& table, const std::string& path, i32* defaultIndex) {
    table.entries.clear();
    return readLocalFile(path, [&](const tinyxml2::XMLElement& element) {
        table.Take(element);
        // An element without the attribute keeps the index found so far, so the last one that has
        // it counts.
        if (defaultIndex) *defaultIndex = element.IntAttribute("DefaultIndex", *defaultIndex);
    });
}

bool LocalFileManager::SaveFile(const LayoutFile& table, const std::string& path, i32 defaultIndex) {
    LocalFileWriter writer;
    for (const auto& [id, value] : table.entries) {
        auto& element = writer.add(table.key, id);
        writeEntry(element, nullptr, value);
        if (defaultIndex >= 0) element.SetAttribute("DefaultIndex", defaultIndex);
    }
    return writer.write(path);
}

bool LocalFileManager::LoadTeamDefendFile() { return LoadFile(m_teamDefend, "TeamDefend.tmp", &m_teamDefendIndex); }
bool LocalFileManager::SaveTeamDefendFile() { return SaveFile(m_teamDefend, "TeamDefend.tmp", m_teamDefendIndex); }
void LocalFileManager::UpdateTeamDefendStr(i64 id, std::vector<std::string> texts, i32 index) {
    // This index belongs to the account alone; the file's m_teamDefendIndex stays as it was
    // loaded.
    m_teamDefend.entries[id] = {index, std::move(texts)};
}

bool LocalFileManager::LoadWorldBossOneFile() {
    return LoadFile(m_worldBossOne, "WorldBossOne.tmp", &m_worldBossOneIndex);
}
bool LocalFileManager::SaveWorldBossOneFile() {
    return SaveFile(m_worldBossOne, "WorldBossOne.tmp", m_worldBossOneIndex);
}
void LocalFileManager::UpdateWorldBossOneStr(i64 id, std::vector<std::string> texts, i32 index) {
    m_worldBossOne.entries[id] = {index, std::move(texts)};
}

// The pointer leads into the table: it is null without an entry, and invalid once the file is
// loaded again.
const std::string* LocalFileManager::GetMultiPveHeroStr(i64 id) {
    const auto* entry = m_multiPve.Find(id);
    return entry ? &entry->strHeros : nullptr;
}

i32 LocalFileManager::GetMultiPveMagicId(i64 id) {
    constexpr i32 firstMagic = 12;
    const auto* entry = m_multiPve.Find(id);
    return entry ? entry->nMagicId : firstMagic;
}

void LocalFileManager::UpdateCommonLocalData(const std::string& key, const std::string& value) {
    m_common.entries[key] = value;
    // The new value stays in memory even if the save fails.
    SaveCommonLocalData();
}

bool LocalFileManager::UpdateAdsRewardSaveTimeFime(i64 key, i32 time) {
    m_adTimes.entries[key] = time;
    return SaveAdsRewardSaveTimeFile();
}

i32 LocalFileManager::getAdsTimeByAdsSceneLockStr(i64 key) {
    const i32* time = m_adTimes.Find(key);
    return time ? *time : 0;
}
