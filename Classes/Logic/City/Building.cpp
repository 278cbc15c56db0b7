/*
 * Ties a building to its table entries and advances its two clocks, one for the present job and
 * one for production. SetBaseID has to come before SetLvl, which looks up the level under the
 * current base id. Update then moves both clocks on by the seconds that have passed.
 */
#include "Classes/Logic/City/Building.h"

#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"

void Building::SetBaseID(u16 baseId) {
    GameObject::SetBaseID(baseId);
    info = StaticDB::GetBuildInfo(baseId);
}

void Building::SetLvl(u8 level) {
    this->level = level;
    levelInfo = StaticDB::GetBuildLvlInfo(baseId, level);
}

void Building::SetBuildSkinLvlInfo(const T_BuildSkinLvlInfo* skin) {
    this->skin = skin;
    // Without a skin the mark is 1, the plain look.
    SetSkinMarkID(skin ? skin->skin->type->TypeMark : 1);
}

int Building::GetSkinId() const { return skin ? skin->skin->SkinId : 0; }

bool Building::IsOf(u8 type, u8 subType) const { return info && info->Type == type && info->SubType == subType; }
bool Building::Is(E_BuildingSubType subType) const { return IsOf(BuildingType_City, subType); }
bool Building::IsHeroPost() const { return Is(Building_HeroPost) || IsOf(BuildingType_Trap, Trap_Totem); }

void Building::SetSpareTime(int seconds) {
    spareTime = static_cast<float>(seconds);
    totalTime = seconds;
    freshTime = true;
}

void Building::StartJob(int seconds) {
    SetSpareTime(seconds);
    idle = seconds == 0;
}

int Building::GetSpareTotalTime() const {
    // A negative time from the server holds the whole duration: -600 gives 600.
    if (totalTime < 0) return -totalTime;
    if (!info) return 0;
    // A job leads to the next level, so a building at level 4 is looked up at 5. Clearing an
    // obstacle raises nothing and uses its own level.
    const auto* next = StaticDB::GetBuildLvlInfo(baseId, info->Type == BuildingType_Obstacle ? level : level + 1);
    if (!next) return 0;
    if (StaticDB::IsConsortiaHomes(info->Type, info->SubType)) return next->Upgrade_Time;
    return StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_BuildTime, next->Upgrade_Time);
}

void Building::Update(float seconds) {
    _modifySpareTime(seconds);
    _updateStorage(seconds);
}

void Building::_modifySpareTime(float seconds) {
    if (spareTime == 0) return;
    if (freshTime) {
        freshTime = false;
        return;
    }
    // Ends exactly at 0. With 0.3 seconds left and a step of 0.5, subtracting would give -0.2,
    // which would then count as a negative time.
    if (std::abs(spareTime) <= std::abs(seconds)) {
        spareTime = 0;
        return;
    }
    if (spareTime < 0) {
        spareTime += seconds;
        return;
    }
    spareTime -= seconds;
    // The home city shows no signs over the buildings of the Domain.
    const bool nearlyDone = spareTime > 1 && spareTime <= 301 && baseId < Base_FirstOfDomain;
    if (nearlyDone && !freeFinish && info && info->Type <= BuildingType_Defence) GetSelfScene()->UpdateBuildFree(this);
}

void Building::_updateStorage(float seconds) {
    constexpr float Step = 5, StepsPerHour = 720;
    // Nothing is produced while the job's time is negative; a positive time doesn't stop
    // production.
    if (spareTime < 0 || !levelInfo || levelInfo->Resource_Productivity <= 0) return;
    storageClock += seconds;
    if (storageClock < Step) return;
    // Only whole steps count, and the rest stays on the clock: 12 seconds give 2 steps and leave 2
    // seconds. At 3600 an hour, those steps add 2 * 3600 / 720 = 10 before the player's factor.
    const float steps = std::floor(storageClock / Step);
    storageClock -= steps * Step;

    const auto capacity = static_cast<float>(levelInfo->Resources_Stored);
    const auto percent = [&] { return capacity > 0 ? static_cast<int>(stored * 100 / capacity) : 0; };
    const int before = percent();
    stored += steps * levelInfo->Resource_Productivity / StepsPerHour * my<Player>()->GetProductionFactor();
    if (stored > capacity) {
        stored = capacity;
        // A full store also loses the seconds collected towards the next step.
        storageClock = 0;
    }
    if (stored >= capacity * 0.2f) canGather = true;

    if (auto* frame = BuildUpgradeFrame::m_pThis.existing(); frame && frame->IsShow()) frame->Reflash(id);
    if (info && info->SubType == Building_CrystalMine && std::abs(percent() - before) > 20)
        GetSelfScene()->UdataBuildingCapacity(this);
}
