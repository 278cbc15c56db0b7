/*
 * Handles the server's answers about building looks for the main player: exchange, strengthening,
 * switching and the choice of a talent. Each handler changes the player's data first and then
 * refreshes the upgrade window, the scene or the listeners. UseBuildSkinLvlInfo is the shared step
 * that binds a look to a kind of building and redraws the buildings of that kind.
 */
#include "Classes/Logic/City/Player_BuildSkin.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Player_HeroPosts.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"

// Instantiates my() for this class here, so other files can link to it.
template Player_BuildSkin* my();

// The shared start of exchange and strengthening. Null means that the server refused or the level
// is unknown, and then the player's looks are unchanged.
static const T_BuildSkinLvlInfo* own(const MSG_RESP_BUILD_SKIN_LEVEL& message) {
    if (Refuse(message.result, Phrase::CantBeDone)) return nullptr;
    const auto* skin = StaticDB::GetBuildSkinLvlInfoBySkinLvId(message.level);
    if (skin) GetMainPlayer()->SetBuildSkin(skin);
    return skin;
}

void Player_BuildSkin::Server_RespBuildSkinExchange(MSG_RESP_BUILD_SKIN_LEVEL* message) {
    // A look gained by exchange is put on at once. The window is refreshed even after a refusal.
    if (const auto* skin = own(*message)) UseBuildSkinLvlInfo(skin);
    BuildUpgradeFrame::m_pThis->ReflashBuildSkin();
}

void Player_BuildSkin::Server_RespBuildSkinIntensify(MSG_RESP_BUILD_SKIN_LEVEL* message) {
    if (own(*message)) BuildUpgradeFrame::m_pThis->ReflashBuildSkin();
}

void Player_BuildSkin::Server_RespBuildSkinSwitch(MSG_RESP_BUILD_SKIN_SWITCH* message) {
    const auto* skin = StaticDB::GetBuildSkinLvlInfoBySkinLvId(message->level);
    // Both pointers come from the static data, so comparing them is enough to see that the look is
    // already on and needs no redraw.
    if (skin && skin != GetMainPlayer()->GetBuildSkinBindInfo(message->building)) UseBuildSkinLvlInfo(skin);
    if (skin) BuildUpgradeFrame::m_pThis->ReflashBuildSkin();
    // Here building is the id of a kind, not of a single building in the city.
    const T_BuildInfo* info = StaticDB::GetBuildInfo(message->building);
    if (!info || info->Type != BuildingType_City) return;
    if (info->SubType == Building_CityCenter) GetSelfScene()->UpdateCityCenterTip();
    if (info->SubType != Building_TrainingCamp) return;
    GetSelfScene()->UpdateTrainingCampHeroSynthesis();
    GetSelfScene()->UpdateTraining();
}

void Player_BuildSkin::Server_RespBuildSkinSelect(MSG_RESP_BUILD_SKIN_SELECT_SKILL* message) {
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    GetMainPlayer()->SelectBuildSkinTalent(message->skill, message->value);
    ShowMsg(9601);
    NC::Notify(BuildingSkinsChanged);
}

void Player_BuildSkin::UseBuildSkinLvlInfo(const T_BuildSkinLvlInfo* skin) {
    const T_BuildInfo* kind = skin->skin->building;
    // A look that belongs to no building can't be bound.
    if (!kind) return;
    GetMainPlayer()->BindBuildSkin(kind->Id, skin);
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        // info points to the row of the kind, so one pass reaches every building that shares it.
        if (building->info != kind) continue;
        building->SetBuildSkinLvlInfo(skin);
        // A building without a node still gets the look; only the drawing is skipped.
        if (!building->node) continue;
        GetSelfScene()->ReplaceBuilding(building, building->node);
        if (building->Is(Building_Alliance)) GetMainPlayer()->UpdateConsortiaBuilding();
        // The bound heroes are refreshed after the replacement, so that they are shown on the
        // building as it now stands.
        my<Player_HeroPosts>()->_reFlashBuildingBindHeros(building);
        GetMainPlayer()->_reFlashBuildingBindHerosNode(building);
    }
}
