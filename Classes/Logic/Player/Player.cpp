/*
 * Creates the one signed-in player and carries out the operations that concern only that player:
 * the full reset, the spreading of changed values to screens, and the handling of the home city's
 * map and objects. A changed value enters through UpdatePlayerData, which first refreshes the
 * screens that are open and then sends the events that belong to that kind of value. The overrides
 * that extend PlayerBase call its version first, so whoever reacts to their events already reads
 * the new state.
 */
#include "Classes/Logic/Player/Player.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Player_Divinity.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/PlayerResInfoPopFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/SandTable/STMainFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/System/VkInvitesFrame.h"
#include "map/MapManager.h"

Player::Player() : PlayerBase(Player_User) {}

// The object is built at the first call and lives until the program ends, so the pointer is never
// null and may be kept. GetMainPlayer returns the same object as its PlayerBase.
template <>
Player* my<Player>() {
    static Player player;
    return &player;
}

PlayerBase* GetMainPlayer() { return my<Player>(); }

i64 GetUserId() { return GetMainPlayer()->GetUserId(); }

// The base reset covers only what PlayerBase holds. The state of the features below is static in
// their own source files, so each of them needs a call of its own here, or the data of the
// previous account would stay.
void Player::ResetAll() {
    PlayerBase::ResetAll();
    _resetHeroes();
    _resetGrowth();
    _resetHeroCamps();
    _resetHeroChips();
    _resetRecruit();
    _resetPools();
    _resetInfinite();
    _resetPosts();
    _resetTalents();
    _resetHeroTrains();
    Player_Divinity::m_pThis->Clear();
}

// ---- telling screens that a value has changed

static void refreshScreens(E_UpdatePlayerType kind) {
    // Runs for every kind, including those that have no case in UpdatePlayerData; for them this is
    // the only way in which screens learn of the change.
    if (GameFrame::m_pThis.Shown()) NC::Notify(PlayerDataChanged, kind, true);
    if (kind == Update_HonorPoint) NC::Notify(HonorPointsChanged, GetMainPlayer()->GetHonorPoint());
    if (auto* shop = ShopFrame::m_pThis.Shown()) shop->UpdatePlayerInfoData(kind, true);
    if (auto* battle = BattleFrame::m_pThis.Shown()) {
        battle->UpdatePlayerInfoData(kind, true);
        battle->UpdatePlayerStorage(kind, true);
    }
    if (kind == Update_BlueEssence || kind == Update_RedEssence)
        if (auto* table = STMainFrame::m_pThis.Shown()) table->UpdatePlayerInfoData(kind, true);
}

// Sends the value's own event and that of the resource, and updates the amount in the resource's pop-up.
template <class Value>
static void announce(const NC::Event<Value>& event, Value value, int resource) {
    // Value is deduced from the event and from the amount, so a getter must return exactly the
    // type that the event carries, or the call doesn't compile.
    NC::Notify(event, value);
    NC::Notify(ResourceChanged, E_PlayerResType(resource));
    PlayerResInfoPopFrame::m_pThis->SetResTempByType(resource, value);
}

// For resources whose amount in the pop-up isn't updated here; listeners get only the number of
// the resource and must read the amount themselves.
static void announce(int resource) { NC::Notify(ResourceChanged, E_PlayerResType(resource)); }

// The plain numbers are resource numbers as in E_PlayerResType. Update_Money, for example, sends
// MoneyChanged with the amount, then ResourceChanged with 1, and then sets amount 1 in the pop-up.
void Player::UpdatePlayerData(E_UpdatePlayerType kind) {
    refreshScreens(kind);
    switch (kind) {
        case Update_Money:
            return announce(MoneyChanged, GetMoney(), 1);
        case Update_Crystal:
            return announce(CrystalChanged, GetCrystal(), 2);
        case Update_Credit:
            NC::Notify(CreditChanged, GetCredit());
            return announce(3);
        case Update_BattlePower:
            NC::Notify(BattlePowerChanged);
            return announce(12);
        case Update_HonorPoint:
            // HonorPointsChanged has already gone out from refreshScreens, so only the resource
            // event and the pop-up are left to do.
            announce(4);
            return PlayerResInfoPopFrame::m_pThis->SetResTempByType(4, GetHonorPoint());
        case Update_MeritWealth:
            return announce(MeritChanged, GetMeritWealth(), 6);
        case Update_BlueEssence:
            return announce(BlueEssenceChanged, GetBlueEssence(), 7);
        case Update_RedEssence:
            return announce(RedEssenceChanged, GetRedEssence(), 8);
        case Update_ConsumptiveScore:
            return announce(ConsumptiveScoreChanged, GetConsumptiveScore(), 9);
        case Update_ConsortiaWealth:
            NC::Notify(AllianceWealthChanged, GetConsortiaWealth());
            return announce(19);
        case Update_GuildIntegral:
            return NC::Notify(GuildIntegralChanged, GetGuildIntegral());
        case Update_VictoryBadge:
            return NC::Notify(VictoryBadgesChanged, static_cast<i32>(GetVictoryBadge()));
        case Update_Reputation:
            NC::Notify(ReputationChanged, GetReputation());
            // Reputation counts under two resource numbers, so listeners to either one are told.
            announce(9);
            announce(56);
            return CashRewardFrame::m_pThis->ReflashReputation();
        case Update_RunesMoney:
            return announce(136);
        case Update_SnatchGiftChip:
            return announce(141);
        case Update_Diamond:
            NC::Notify(DiamondsChanged, GetDiamond());
            return announce(142);
        case Update_BPShopIntegral:
            return announce(187);
        default:
            return;
    }
}

// ---- the home city

void Player::SetSceneSkinId(int id) {
    constexpr int Home = 7;
    if (!MapManager::GetInstance()->GetMapInfo(id)) id = Home;
    // The skin starts as -1, so the first call always gets past this line, even with the fallback
    // map 7.
    if (id == GetSceneSkinId()) return;
    // The id is stored before any of the checks below can end the method, so it is kept even when
    // no map changes now.
    PlayerBase::SetSceneSkinId(id);
    SelfScene* city = GetSelfScene();
    NormalMap* map = city->GetMapLayer();
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (map && map->GetMapId() == id) return;  // the map is kept, because buildings may already stand on it
    // A building counts as standing once it has a node; an entry in the list alone doesn't stop
    // the map from being replaced.
    const bool isBuilt = std::ranges::any_of(GetBuildingList(), [](const auto& entry) { return entry.second->node; });
    if (state == State_Loading && !isBuilt) {
        // Both calls return the number of loading units, which RegisterLoad needs below. Init is
        // for a city that has no map layer yet.
        const int units = map ? city->ChangeMap(id, false) : city->Init(id);
        GameAIManager::Instance()->terminateAI();
        city->ResetAll();
        city->GetMap()->ShowMapNode();
        SceneManager::GetInstance()->DeleteBattleScene();
        // The map itself is loaded later, as a step of the loading screen. The block below can't
        // run after this one, since it needs the home city state or buildings that already stand.
        GameLogic::m_pThis->RegisterLoad(Load_HomeMap, {city, &SelfScene::LoadMap}, units);
    }
    // Outside the city the player sees the change after coming home.
    if (map && (state == State_HomeCity || (state == State_Loading && isBuilt))) {
        // Here the map changes at once under the standing buildings, so their tips and the
        // background music have to follow.
        city->ChangeMap(id, true);
        city->UpdateAllTip();
        AudioManager::m_pThis->PlaySceneSkinBackground();
    }
}

// Also called with null to drop the object: the button event still goes out and the chat and
// invitation panels still fold, but no sound is played.
void Player::PickUpGameObject(GameObject* object, bool flag) {
    PlayerBase::PickUpGameObject(object, flag);
    if (GameFrame::m_pThis.Shown()) NC::Notify(BuildingButtonsChanged, !StepManager::m_pThis->IsGuide());
    // The type check is what makes the cast valid, since other kinds of objects can be picked up
    // too.
    if (object && object->type == Object_Building) {
        const auto* info = static_cast<Building*>(object)->info;
        if (info && info->Choose_Sound > 0) AudioManager::m_pThis->PlayEffect(info->Choose_Sound, false);
    }
    ChatFrame::m_pThis->DoExpand(false, false, -1);
    VkInvitesFrame::m_pThis->DoExpand(false);
}

// Only buildings have a move to finish; null and other objects are ignored.
void Player::MoveEndGameObject(GameObject* object, u16 x, u16 y) {
    if (object && object->type == Object_Building) _buildingMoveEnd(static_cast<Building*>(object), x, y);
}
