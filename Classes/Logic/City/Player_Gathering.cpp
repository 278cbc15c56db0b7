/*
 * Empties mines on the screen ahead of the server and puts the amounts right when it answers.
 * GainresBuilding requests the tapped mine and then starts gatherOthers, which calls it again with
 * the automatic flag for further mines. These calls share s_walk, which adds up what has been
 * requested and is cleared when the walk ends. SetGatherBaseline has to come before the tap's
 * GainresBuilding, or the walk finds no mine to go on with. The answer sets the store to what is
 * left and renews the notice about full mines.
 */
#include "Classes/Logic/City/Player_Gathering.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Reminder.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/FloatingGain.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "localdata/PushConfig.h"
#include "map/NormalMap.h"

template Player_Gathering* my();

static struct {
    // True while gatherOthers loops. The nested calls of GainresBuilding then neither start
    // another walk nor clear the totals.
    bool running = false;
    std::map<int, int> baselines;              // the resource at the first tap, by the mines' subtype
    int pendingMoney = 0, pendingCrystal = 0;  // requested by this walk, but not counted yet
} s_walk;

namespace {

// The resource of a mine.
struct Resource {
    int held, capacity;
    // Refers into s_walk, so an amount added through one Resource also counts for the mines that
    // follow.
    int& pending;
    u16 sound;
    engine::Color color;
    // May be negative, because pending counts whole stores, even the part that does not fit.
    int Room() const { return capacity - held - pending; }
};

Resource resourceOf(int subType) {
    const PlayerBase* player = GetMainPlayer();
    if (subType == Building_MoneyMine)
        return {player->GetMoney(), player->GetMaxMoney(), s_walk.pendingMoney, 166, {255, 255, 0}};
    return {player->GetCrystal(), player->GetMaxCrystal(), s_walk.pendingCrystal, 167, {0, 255, 255}};
}

bool isMine(const Building* building) { return building->Is(Building_MoneyMine) || building->Is(Building_CrystalMine); }

// Used with 0 as a guess at the tap and with the server's remainder afterwards. A mine emptied
// here is passed over by the walk, as canGather is false.
void empty(Building* building, int left) {
    building->stored = static_cast<float>(left);
    building->storageClock = 0;
    building->canGather = false;
    GetSelfScene()->SetBuildingGainres(building);
    GetSelfScene()->UdataBuildingCapacity(building);
}

// Gathers from the other mines as long as the first amount and everything requested fit.
void gatherOthers() {
    s_walk.running = true;
    for (auto [id, building] : GetMainPlayer()->GetBuildingList()) {
        if (!isMine(building)) continue;
        const auto baseline = s_walk.baselines.find(building->info->SubType);
        if (baseline == s_walk.baselines.end()) continue;
        const Resource resource = resourceOf(building->info->SubType);
        // With capacity 1000, baseline 700 and 200 requested, 900 still fits and the next mine is
        // asked. If that one holds 200 too, pending becomes 400, and 1100 ends the gathering.
        if (resource.pending + baseline->second <= resource.capacity) GetMainPlayer()->GainresBuilding(building, true);
    }
    // Clears the baselines as well, so the next tap has to set its own.
    s_walk = {};
}

}  // namespace

bool Player::GainresBuilding(Building* building, bool automatic) {
    if (FrameManager::m_pThis->IsShowPop() || ChatFrame::m_pThis->IsExpanded()) return false;
    if (building != GetPickedUp()) PickUpGameObject(nullptr, false);
    const int stored = building ? static_cast<int>(building->stored) : 0;
    if (!building || !building->info || !building->level || stored <= 0 || (automatic && !building->canGather))
        return false;

    Resource resource = resourceOf(building->info->SubType);
    int gain = 0;
    if (isMine(building)) {
        if (resource.held >= resource.capacity) return false;
        // What the player sees as gain: 200 stored with room for 100 gives 100. The check above
        // ensures stored > 0, so the bounds of clamp are in order.
        gain = std::clamp(resource.Room(), 0, stored);
        // Adds the whole store and not just the gain. The gain alone would never pass the
        // capacity, and the walk would go on to further mines.
        resource.pending += stored;
    }
    RequestGainresBuilding(building->id);

    NormalMap* map = GetSelfScene()->GetMapLayer();
    INode* node = map ? map->GetNodeByData(building) : nullptr;
    if (!node || !building->levelInfo) {
        // A nested call must leave the totals alone, since gatherOthers is still using them.
        if (!s_walk.running) s_walk = {};
        return false;
    }
    const int capacity = building->levelInfo->Resources_Stored;
    ActionPlayer::GetInstance()->PlayCollectAction(node, capacity ? gain / capacity : 0);
    empty(building, 0);
    PlatformImpl::DeleteNotification(Notify_StoreFull, building->id);
    ShowFloatingGain(node, gain, resource.color);
    AudioManager::m_pThis->PlayEffect(resource.sound, false);
    if (!s_walk.running) gatherOthers();
    return true;
}

void Player_Gathering::SetGatherBaseline(int subType, int amount) { s_walk.baselines = {{subType, amount}}; }

void Player_Gathering::Server_RespGainresBuilding(MSG_RESP_GAINRESBUILDING* message) {
    Building* building = GetMainPlayer()->GetBuilding(message->id);
    if (!building) return;
    empty(building, message->left);
    NC::Notify(BuildingButtonsChanged, false);
    RestNotifiProduceStore(building);
}

// 500 missing at 1000 an hour gives 1800 seconds. A mine without productivity gives 0, and the
// product is formed in 64 bits.
static int secondsUntilFull(const T_BuildLvlInfo& level, int stored) {
    constexpr int Hour = 3600;
    const i64 missing = level.Resources_Stored - stored;
    return level.Resource_Productivity ? static_cast<int>(missing * Hour / level.Resource_Productivity) : 0;
}

void Player_Gathering::RestNotifiProduceStore(Building* building) {
    if (!isMine(building) || !building->levelInfo) return;
    const int stored = static_cast<int>(building->stored);
    const int seconds = secondsUntilFull(*building->levelInfo, stored);
    RemindWhenOver(Notify_StoreFull, building->id, seconds,
                   GetTextInfo(building->Is(Building_CrystalMine) ? 31652 : 31653));
    const Resource resource = resourceOf(building->info->SubType);
    // Zero seconds may also mean no productivity or less than a second to go, so the store itself
    // is compared too.
    if (seconds <= 0 && stored >= building->levelInfo->Resources_Stored && resource.held < resource.capacity)
        PushMessage(Push_StoreFull, 39030, true);
}
