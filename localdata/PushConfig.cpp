/*
 * Keeps one list of notice kinds for the signed-in account, each with a wanted and a pending flag,
 * and writes the whole list to the local file after a change. LoadPushConfiData must run after
 * sign-in and before the list is used, because the other methods look only at what it put into
 * memory.
 */
#include "localdata/PushConfig.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "localdata/LocalFileManager.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"

// In the order of the settings screen.
static std::vector<PushConfigInfo> s_kinds;

static void save() {
    LocalFileManager::s_pInstance->UpdatePushConfigData(GetMainPlayer()->GetUserId(), {s_kinds});
    LocalFileManager::s_pInstance->SavePushConfigData();
}

static void insert(size_t place, std::initializer_list<E_PushConfigType> kinds) {
    // A stored list can be shorter than place; the kinds then go to its end.
    place = std::min(place, s_kinds.size());
    for (E_PushConfigType kind : kinds) s_kinds.insert(s_kinds.begin() + place++, {u32(kind)});
}

void PushConfig::LoadPushConfiData() {
    LocalFileManager* files = LocalFileManager::s_pInstance;
    files->LoadPushConfigData();
    const PushConfigData* stored = files->getPushConfigData(GetMainPlayer()->GetUserId());
    if (!stored) {
        s_kinds.clear();
        insert(0, {Push_GuildWarSeason, Push_GuildWarBattle, Push_ThornsSeason, Push_ThornsBattle, Push_Territory,
                   Push_WorldBoss, Push_FreeRecruitment, Push_RedChallenge, Push_TowerDefence, Push_BuildingFinished,
                   Push_DungeonEntries, Push_StoreFull, Push_SoldierUpgraded, Push_SpellUpgraded});
        // This call also saves the new list.
        return UpdatePushConfigOpen(Push_FreeRecruitment, true);
    }
    s_kinds = stored->vecInfo;
    const bool hasThorns = GetPushConfigInfo(Push_ThornsSeason), hasUpgrades = GetPushConfigInfo(Push_SoldierUpgraded);
    if (hasThorns && hasUpgrades) return;
    // If both pairs are missing, Thorns goes in first, behind the two guild war kinds at 0 and 1,
    // and the upgrades then push everything back by two. In the other order, place 2 would lie
    // before the guild war kinds.
    if (!hasThorns) insert(2, {Push_ThornsSeason, Push_ThornsBattle});
    if (!hasUpgrades) insert(0, {Push_SpellUpgraded, Push_SoldierUpgraded});
    save();
}

std::vector<PushConfigInfo> PushConfig::GetOffered() {
    std::vector<PushConfigInfo> kinds = s_kinds;
    std::erase_if(kinds, [](const PushConfigInfo& kind) { return kind.nType == Push_TerritoryEnd; });
    return kinds;
}

PushConfigInfo* PushConfig::GetPushConfigInfo(E_PushConfigType kind) {
    const auto found = std::ranges::find(s_kinds, u32(kind), &PushConfigInfo::nType);
    // The pointer leads into s_kinds, so it ends with the next load.
    return found == s_kinds.end() ? nullptr : &*found;
}

bool PushConfig::GetPushConfigState(E_PushConfigType kind) {
    const PushConfigInfo* info = GetPushConfigInfo(kind);
    return info && info->bOpen && !info->bPush;
}

void PushConfig::UpdatePushConfigOpen(E_PushConfigType kind, bool wanted) {
    if (PushConfigInfo* info = GetPushConfigInfo(kind)) info->bOpen = wanted;
    save();
}

void PushConfig::UpdatePushConfigPush(E_PushConfigType kind, bool pending) {
    PushConfigInfo* info = GetPushConfigInfo(kind);
    // Without a change, the file isn't written again.
    if (!info || info->bPush == pending) return;
    info->bPush = pending;
    save();
}

void PushConfig::AskForPermission() {
    if (g_bNotificationsPermissionAlready || PlatformImpl::hasPostNotificationsPermission()) return;
    PlatformImpl::requestPostNotificationsPermission();
    g_bNotificationsPermissionAlready = true;
    SaveLocalFile();
}
