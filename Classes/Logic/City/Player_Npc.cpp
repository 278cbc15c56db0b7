/*
 * Runs the goblins' events: what they yield, when they leave, and the tents that are built for
 * them. Update counts the times down and asks for fresh event info when the wait is over. For a
 * tent, SetBuilder remembers a goblin, BuildHut sends the request, and the trigger answer ties the
 * goblin to its building. Once the tent is idle, GainResBuilding claims the reward; the receive
 * answer removes the goblin and shows the yield. Events without a tent use the same answers, told
 * apart by isHut. The goblins themselves belong to the main player, and methods here look them up
 * anew by slot or building.
 */
#include "Classes/Logic/City/Player_Npc.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/FloatingGain.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/GoblinHandler.h"
#include "Classes/UI/Building/NpcAlertFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Event/Goblin/GoblinEventFrame.h"
#include "engine/Action.h"
#include "map/INode.h"

// ---- rewards

static constexpr struct {
    u16 resource;
    const char* icon;
} Rewards[] = {{1, "Exist_G"},     {1, "Exist_G"},    {2, "Exist_W"}, {4, "Honor"},   {5, "Chip"},    {6, "Exist_G"},
               {7, "BlueCrystal"}, {8, "RedCrystal"}, {9, "Exist_G"}, {1, "Exist_G"}, {3, "Exist_G"}, {56, "Prestige"}};

static const auto& rewardOf(u8 type) { return Rewards[type < std::size(Rewards) ? type : 0]; }

u16 Player_Npc::GetGoblinRewardRestype(u8 type) { return rewardOf(type).resource; }

const char* Player_Npc::GetGoblinBuildRewardResIcon(u8 type) {
    // Keeps the paths alive, since callers get a bare pointer. Entries of a std::map do not move
    // when others are added, so earlier pointers stay valid.
    static std::map<u8, std::string> icons;
    return icons.try_emplace(type, std::string("ui/res/soldier/") + rewardOf(type).icon + ".png").first->second.c_str();
}

std::string Player_Npc::GetGoblinRewardRes(u16 id) {
    const std::string box = "ui/res/bag/box.png";
    const T_GoblinEvent* event = StaticDB::GetGoblinEventInfo(id);
    // The box is the picture for whatever cannot be resolved: an unknown event, an empty item list
    // or an unknown item.
    if (!event) return box;
    if (!event->IsItems()) return GetResIco(GetGoblinRewardRestype(event->Type));
    const T_ItemInfo* item = event->Item.empty() ? nullptr : StaticDB::GetItemDBInfo(event->Item[0].id);
    return item ? item->icon.data() : box;
}

T_GoblinEvent Player_Npc::GetMyGoblinEventReceive(const T_GoblinEvent& event, int times) {
    T_GoblinEvent reward = event;
    const T_NobilityInfo* rank = StaticDB::GetNobilityInfoByBattlePower(GetMainPlayer()->GetBattlePower());
    if (!rank) return reward;
    // The bonus is a percentage and is cut to a whole number before it is multiplied: 15 with
    // GoblinAdd 10 gives 16.5, so 16, and three times that is 48, not 49.
    const auto raised = [&](double amount) { return times * int(amount + amount / 100 * rank->GoblinAdd); };
    if (event.IsItems())
        for (ItemInfo& item : reward.Item) item.count = u16(raised(item.count));
    else
        reward.BaseYield = raised(event.BaseYield);
    return reward;
}

// Items are checked against the bag, and other rewards against the store of their resource. The
// amount tested includes the rank's bonus, as a raised reward may not fit where the plain one
// would.
bool Player_Npc::CheckRewardFits(const Goblin& goblin, int times) {
    constexpr int StoreIsFull = 34930;
    if (!goblin.event) return false;
    const T_GoblinEvent reward = GetMyGoblinEventReceive(*goblin.event, times);
    if (reward.IsItems()) return !CItemMgr::m_pThis->CheckBunchItemsIsFull(reward.Item);
    // Has to be tested before the resource is looked up, because rewardOf would quietly answer an
    // unknown type with entry 0.
    const bool isKnown = reward.Type >= 1 && reward.Type < std::size(Rewards);
    return !Refuse(!isKnown || IsPlayerResFull(GetGoblinRewardRestype(reward.Type), u32(reward.BaseYield)),
                   StoreIsFull);
}

// ---- time

void Player_Npc::Update(float seconds) {
    // The answer to this request sets m_infoTime again, which starts the next wait.
    if (CountDown(m_infoTime, seconds)) RequestGoblinEventInfo();
    // The times are lowered before the screen and the scene are updated, so both show the new
    // values.
    for (const auto& [slot, goblin] : GetMainPlayer()->GetGoblins()) CountDown(goblin->time, seconds);
    if (auto* screen = GoblinEventFrame::m_pThis.Shown()) screen->Updata(seconds);
    GetSelfScene()->UpdateNpcGoblin();
}

// All players' goblins leave at the same time; random waits spread their requests.
void Player_Npc::RefreshDailyData() {
    constexpr float Spread = 100;
    // The open windows show goblins that are about to go, so they are closed before new info is
    // fetched.
    if (auto* window = NpcAlertFrame::m_pThis.Shown()) window->Close(true);
    if (auto* screen = GoblinEventFrame::m_pThis.Shown()) screen->Close(true);
    m_builder = -1;
    // Divides as floats, as whole numbers would nearly always give 0. The wait lies between 0 and
    // 100.
    m_infoTime = float(rand()) / float(RAND_MAX) * Spread;
}

// ---- tents

void Player_Npc::SetBuilder(const Goblin& goblin) { m_builder = goblin.id; }

bool Player_Npc::BuildHut(int x, int y, bool paid) {
    // Takes the choice and resets it in one step, so each choice serves for one attempt, even if
    // no goblin is found. The result tells whether a request was sent.
    const Goblin* goblin = GetMainPlayer()->GetGoblinFromIndex(std::exchange(m_builder, -1));
    if (goblin) RequestGoblinHut(*goblin, x, y, paid);
    return goblin;
}

// Finds the first goblin whose tent stands idle, which means that its reward can be claimed. The
// pointer is borrowed from the player's list and ends with the goblin's removal.
Goblin* Player_Npc::GetBuildingCompleteGoblin() {
    for (const auto& [slot, goblin] : GetMainPlayer()->GetGoblins()) {
        const Building* hut = GetMainPlayer()->GetBuilding(goblin->building);
        if (hut && hut->info && hut->info->Type == BuildingType_GoblinHut && hut->idle) return goblin.get();
    }
    return nullptr;
}

bool Player_Npc::CheckCreateBuilding() {
    constexpr int AllAreBusy = 125007;
    if (GetMainPlayer()->GetGoblinBuildingQueueNum() < GetMainPlayer()->GetGoblinBuildingQueueMax()) return true;
    // With the queue full, a finished tent is worth an alert, because claiming it would free a
    // place. Otherwise only a message is shown.
    if (GetBuildingCompleteGoblin())
        AlertFrame::m_pThis->Show(Alert_Goblins, true);
    else
        ShowMsg(AllAreBusy);
    return false;
}

void Player_Npc::ShowGoblinReceive() {
    if (Goblin* goblin = GetBuildingCompleteGoblin()) NpcAlertFrame::m_pThis->Show(NpcAlert_Receive, goblin);
}

void Player_Npc::GainResBuilding(int id, u8 times) {
    Building* building = GetMainPlayer()->GetBuilding(id);
    if (!building || !building->info || building->info->Type != BuildingType_GoblinHut) return;
    GetMainPlayer()->PickUpGameObject(nullptr, false);
    RequestGoblinReceive(id, times, 0, 1);
    // Hides the sign before the answer comes, so that the tent does not invite a second claim.
    GetSelfScene()->UpdateGoblinBuildingGainres(building, false);
}

// ---- answers

static void refreshEvents() {
    if (auto* screen = GoblinEventFrame::m_pThis.Shown()) screen->RefreshGoblinEvent();
}

void Player_Npc::Server_RespGoblinEventInfo(MSG_RESP_GOBLIN_EVENT_INFO* message) {
    m_infoTime = float(message->seconds);
}

void Player_Npc::Server_ResUpdateGoblinEvent(MSG_RESP_GOBLIN_EVENT_UPDATA* message) {
    const GoblinEventInfo event = message->event;
    if (Goblin* goblin = GetMainPlayer()->GetGoblinFromIndex(event.slot)) goblin->SetEventData(event);
    refreshEvents();
}

void Player_Npc::Server_RespGoblinEventTrigger(MSG_RESP_GOBLIN_EVENT_TRIGGER* message) {
    Goblin* goblin = GetMainPlayer()->GetGoblinFromIndex(message->slot);
    // Refuse stands first, so the player learns of a failure even if the goblin is no longer
    // there.
    if (Refuse(message->result, Phrase::CantBeDone) || !goblin) return;
    // Set ahead of the scene's update, and needed by GetBuildingCompleteGoblin to find the tent
    // later.
    goblin->building = message->building;
    if (message->isHut != 1) {
        goblin->time = message->seconds;
        return refreshEvents();
    }
    GetSelfScene()->UpdateNpcGoblin();
    if (Building* hut = GetMainPlayer()->GetBuilding(message->building))
        GetSelfScene()->UpdateGoblinBuildingGainres(hut, false);
}

// Lists either the items or the single amount, never both. A zero amount and items without table
// data are left out.
static std::vector<FloatingReward> rewardsOf(const MSG_RESP_GOBLIN_RECEIVE& message) {
    std::vector<FloatingReward> rewards;
    if (message.type != T_GoblinEvent::Items && message.amount)
        rewards.push_back({Player_Npc::GetGoblinBuildRewardResIcon(u8(message.type)), message.amount});
    if (message.type == T_GoblinEvent::Items)
        for (const ItemInfo& item : message.items())
            if (const T_ItemInfo* info = StaticDB::GetItemDBInfo(item.id))
                rewards.push_back({info->icon.data(), item.count});
    return rewards;
}

void Player_Npc::Server_RespGoblinReceive(MSG_RESP_GOBLIN_RECEIVE* message) {
    constexpr int Received = 125014;
    // Stays null for events without a tent, which the branches below rely on.
    Building* hut = message->isHut == 1 ? GetMainPlayer()->GetBuilding(message->building) : nullptr;
    if (Refuse(message->result, Phrase::CantBeDone)) {
        if (hut) GetSelfScene()->UpdateGoblinBuildingGainres(hut, hut->idle);  // the request has hidden the sign
        return;
    }
    const bool isSeen = GameLogic::m_pThis->GetState() == State_HomeCity;
    if (message->isHut != 1) {
        if (isSeen) ShowMsg(Received);
        GetMainPlayer()->RemoveGoblinFromIndex(message->slot);
        GoblinEventFrame::m_pThis->CreateGoblinEvent();
        return;
    }
    // Comes before the check of the tent, so the goblin is removed even if its building is already
    // gone.
    GetMainPlayer()->RemoveGoblinFromBuilding(message->building);
    if (!hut) return;
    GetSelfScene()->UpdateGoblinBuildingGainres(hut, false);
    if (!hut->node || !isSeen) return;
    GetSelfScene()->NodeMoveEnd(false);
    GetSelfScene()->SetEllipseBase(nullptr, nullptr);
    ShowFloatingRewards(hut->node, rewardsOf(*message), message->type == T_GoblinEvent::Items);
}

// The tent is removed at once. Its picture stays as long as one reads what it has yielded, and shrinks then.
void Player_Npc::Server_RespDelBuilding(Building* building) {
    constexpr int Leaves = 1;  // status of the node
    constexpr float Reading = 1, Shrinking = 0.4f;
    PlayerBase* player = GetMainPlayer();
    GetSelfScene()->UpdateGoblinBuildingGainres(building, false);
    // Holds a reference of its own, taken before DelGoblinBuilding, so the node outlives the
    // building. Outside the home city there is nothing to show.
    const engine::Ptr<INode> picture = GameLogic::m_pThis->GetState() == State_HomeCity ? building->node : nullptr;
    player->DelGoblinBuilding(building);
    if (!picture) return;
    ModifyableMap* map = GetSelfScene()->GetMap();
    picture->cellLayer = -1;
    // Added again without building data, so the node is now a mere picture that belongs to no
    // building.
    map->AddNode(picture, nullptr, NormalMap::Keep, 0, 0);
    map->RemoveNodeShadow(picture);
    const auto remove = [map, node = picture.get()] { map->RemoveNode(node); };
    picture->Play(Leaves, 0, false);
    using namespace engine::act;
    // The steps run one after another: 1 second of waiting and 0.4 of shrinking, so the node
    // leaves the map after 1.4 seconds.
    picture->runAction(sequence({delay(Reading), scaleTo(Shrinking, 0), call(remove)}));
}
