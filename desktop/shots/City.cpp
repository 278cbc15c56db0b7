/*
 * Registers the pictures of the city and of the frames that open over it. A static Shot pairs a
 * name with a function that brings the game into the state to be shown: where needed it changes
 * the player's data or the scene first, and then opens a frame or touches the map. The lambdas
 * capture nothing, so they look up the player, the scene and the frames at the time they run. In a
 * name such as GameFrame.placing, the part after the dot tells apart several states of one frame.
 */
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Mail/Player_NoticeEmail.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Building/BuySkinFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "Classes/UI/Main/NoticeEmailFrame.h"
#include "Classes/UI/Main/NotifyPermissionAlertFrame.h"
#include "Classes/UI/Payment/PayAlert2Frame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Shop/SceneSkinAlertFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "desktop/studio/Shots.h"

// s_info below opens the same frame for the same building; only the flag differs, true here and
// false there.
static const Shot s_upgrade("BuildUpgradeFrame", [] {
    BuildUpgradeFrame::m_pThis->Show(shots::need(GetMainPlayer()->GetCityCenter()), true);
});
// The city with a building picked up, and the buttons for it.
static const Shot s_actions("GameFrame", [] {
    GetMainPlayer()->PickUpGameObject(shots::need(GetMainPlayer()->GetCityCenter()), false);
});
static const Shot s_resources("GameFrame.resources", [] {
    GetSelfScene()->CancelTestAddBuilding();
    GameFrame::m_pThis->ShowRes(true);
    NC::Notify(HiddenButtonsChanged, true);  // also shows the button of a world boss
});
static const Shot s_placing("GameFrame.placing", [] { my<Player_Building>()->CreateBuilding(8); });
static const Shot s_selected("GameFrame.selected", [] {
    // There may be no building with base id 8; the touch then goes ahead with a null node instead
    // of reading node through a null pointer.
    const Building* tower = GetMainPlayer()->GetBuildingByBaseId(8);
    GetSelfScene()->MapTouched(0, 0, 0, tower ? tower->node : nullptr);
});
// Mines with something to gather, and work that takes from a minute to half an hour.
static const Shot s_working("GameFrame.working", [] {
    NormalMap* map = shots::need(GetSelfScene()->GetMapLayer());
    const INode* centre = shots::need(shots::need(GetMainPlayer()->GetCityCenter())->node);
    map->SetZoomScale(1, 0);
    // The position is cut to whole units for the camera: 512.7 would become 512.
    map->CameraMoveTo(int(centre->getPositionX()), int(centre->getPositionY()), 0);
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        // Set on each building in the list, not just on mines; the type checks below apply to the
        // jobs alone.
        building->canGather = true;
        // Read as seconds, 100 is 1 min 40 s and 2000 is 33 min 20 s. A building of neither type
        // gets no job, but is updated all the same.
        if (building->Is(Building_CityCenter)) building->StartJob(100);
        if (building->Is(Building_Barracks)) building->StartJob(2000);
        building->Update(1);
        // The scene is told last, when the flag, the job and the update are in place, so that it
        // gets the building in its new state and not in the old one.
        GetSelfScene()->UpdateBuildingProgress(building);
        GetSelfScene()->SetBuildingGainres(building);
    }
});
static const Shot s_shop("ShopFrame", [] { ShopFrame::m_pThis->Show(Shop_Buildings); });
static const Shot s_info("BuildUpgradeFrame.info", [] {
    BuildUpgradeFrame::m_pThis->Show(shots::need(GetMainPlayer()->GetCityCenter()), false);
});
static const Shot s_barracks("BuildUpgradeFrame.barracks", [] {
    BuildUpgradeFrame::m_pThis->Show(shots::need(GetMainPlayer()->GetBuildingByType(Building_Barracks)), false);
});
static const Shot s_walls("ShopFrame.walls", [] { ShopFrame::m_pThis->ShowBuildingGuide(34, true); });
// The list at the end holds the numbers that go with the kind of alert: one for this kind, but two
// in s_video ({5, 1}) and in s_pay ({1, 30}).
static const Shot s_free("PayAlertFrame.builder",
                         [] { PayAlertFrame::m_pThis->DoPay(Pay_Credit, 5, PayAlert_SpeedUpBuilding, {1}); });
static const Shot s_video("PayAlertFrame.video", [] {
    // DoPay gets neither the flag nor the number of ads as an argument, so both are set before the
    // call. The flag is global and stays true afterwards.
    g_bAdmobFlag = true;
    my<Player_Ads>()->UpdateAdsNum(Ads_Energy, 2);
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, 20, PayAlert_AddSandTableEnergy, {5, 1});
});
static const Shot s_pay("PayAlertFrame", [] {
    PayAlertFrame::m_pThis->DoPay(Pay_Money, 5000, PayAlert_UpgradeBuilding, {1, 30});
});
static const Shot s_builder("PayAlert2Frame", [] { PayAlert2Frame::m_pThis->DoPay(250); });
static const Shot s_resource("MainUIResTipInfoPopFrame", [] { MainUIResTipInfoPopFrame::m_pThis->Show(3); });
static const Shot s_account("NewSettingConfirmFrame",
                            [] { NewSettingConfirmFrame::m_pThis->Show(Account_Configuration); });
static const Shot s_binding("NewSettingConfirmFrame.bind", [] { NewSettingConfirmFrame::m_pThis->Show(Account_Bind); });
static const Shot s_notices("NotifyPermissionAlertFrame", [] {
    NotifyPermissionAlertFrame::m_pThis->Show("Word from the valley", "Shall we tell you when a building is ready?",
                                              "Later", "Yes, please");
});
// The city with unfolded tasks, and buttons of modes that are open for a time.
static const Shot s_tasks("GameFrame.tasks", [] {
    for (u8 function : {16, 21})
        *GameFrame::m_pThis->GetFunctionState(E_FUNCTION_TYPE(function)) = {function, 1, 0, function * 300u};
    for (const char* button : {"#ButtonMainTaskToggle", "#BtnArrows"})
        shots::need(GameFrame::m_pThis->GetControl(button))->TriggerClick();
});
static const Shot s_scenes("ShopFrame.scenes", [] { ShopFrame::m_pThis->Show(Shop_SceneSkins); });
static const Shot s_scene("SceneSkinAlertFrame", [] { SceneSkinAlertFrame::m_pThis->Show(52); });
static const Shot s_buyScene("BuySkinFrame", [] {
    // The data of scene skin 52 comes from ShopFrame, though the shop itself isn't opened for this
    // picture.
    BuySkinFrame::m_pThis->Show(ShopFrame::m_pThis->GetSceneSkinData(52), BuySkin_ForGood);
});
// The places around the city, with the buttons of their modes.
static void showPlace(E_Place place) {
    ModifyableMap* map = shots::need(GetSelfScene()->GetMap());
    // Cell 3, 3 of the place is turned into a position on the map. The camera and the touch then
    // use the same whole-number point, so the touch lands where the camera was sent.
    const engine::Point at = map->GetMapPositionByCell(place, 3, 3, false);
    map->CameraMoveTo(int(at.x), int(at.y), 0);
    GetSelfScene()->MapTouched(place, int(at.x), int(at.y), nullptr);
}
static const Shot s_battles("GameFrame.battles", [] { showPlace(Place_Battles); });
static const Shot s_teams("GameFrame.teams", [] { showPlace(Place_Teams); });
static const Shot s_campaigns("GameFrame.campaigns", [] { showPlace(Place_Campaigns); });
// Unlike showPlace, this finds its target as a node of the map, and sets a status instead of
// touching anything.
static const Shot s_dial("GameFrame.dial", [] {
    constexpr int Dial = 14, HasReward = 2;
    ModifyableMap* map = shots::need(GetSelfScene()->GetMap());
    const INode* dial = shots::need(map->GetMapNode(Dial));
    map->CameraMoveTo(int(dial->getPositionX()), int(dial->getPositionY()), 0);
    GetSelfScene()->SetDialNodeStatus(HasReward);
});
static const Shot s_letter("NoticeEmailFrame", [] {
    // Show takes no argument, so the letter has to be in the player's list before the frame opens.
    Player_NoticeEmail::m_pThis->GetNoticeEmails().push_back(
        {1, "The bridge is open again. Thank you for your patience!"});
    NoticeEmailFrame::m_pThis->Show();
});
static const Shot s_otherLook("BuildUpgradeFrame.otherLook", [] {
    constexpr int IceHall = 20103;
    Building* centre = shots::need(GetMainPlayer()->GetCityCenter());
    // The skin is bound to the base id of the building, not handed to the frame, so this must
    // happen before Show.
    GetMainPlayer()->BindBuildSkin(centre->baseId, shots::need(StaticDB::GetBuildSkinLvlInfoBySkinLvId(IceHall)));
    BuildUpgradeFrame::m_pThis->Show(centre, false);
});
static const Shot s_looks("BuildUpgradeFrame.looks", [] {
    BuildUpgradeFrame::m_pThis->Show(shots::need(GetMainPlayer()->GetCityCenter()), false);
    // The frame is first opened for a building as in s_info, and then switched to a skin.
    BuildUpgradeFrame::m_pThis->ShowByBuildSkinInfo(StaticDB::GetBuildSkinInfo(201));
});
