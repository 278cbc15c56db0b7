// Signs that something is ready: over the buildings that lead to a feature, and over places of the map.
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_HeroTrain.h"
#include "Classes/Logic/Building.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Achievements.h"
#include "Classes/Logic/Player_Camp.h"
#include "Classes/Logic/Player_Holy.h"
#include "Classes/Logic/Player_Pet.h"
#include "Classes/Logic/Player_Power.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/Equip/EquipExtraFrame.h"
#include "Classes/UI/Equip/EquipStorageFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

using engine::Point;

// Where its sign belongs; null: it shows none now.
static INode* signedNode(const Building* building) {
    const bool isHome = GameLogic::m_pThis->GetState() == State_HomeCity;
    return isHome && building && building->info ? building->node : nullptr;
}

// ---- the smithy: what is most urgent

enum E_SmithySign { Smithy_Nothing, Smithy_Rebate, Smithy_Task, Smithy_Cast, Smithy_Draw };

static E_SmithySign smithySign() {
    if (Player_Holy::m_pThis->IsHolyCardRebate()) return Smithy_Rebate;
    if (EquipStorageFrame::m_pThis->IsSmithyTaskDone()) return Smithy_Task;
    if (EquipExtraFrame::m_pThis->GetIsFree()) return Smithy_Cast;
    return Player_Holy::m_pThis->HasFreeDraw() ? Smithy_Draw : Smithy_Nothing;
}

void SelfScene::UpDateSmithyTask() {
    constexpr const char* Pictures[] = {"", "ui/res/Holy/w.png", "ui/res/main/equip2.png", "ui/res/main/equip3.png",
                                        "ui/res/Holy/sd.png"};
    const Building* smithy = GetMainPlayer()->GetSmithyBuilding();
    INode* node = signedNode(smithy);
    if (!node) return;
    Bubble::ShowIcon(node, {Bubble_Smithy, {75, 75}, 28, {this, &SelfScene::_onImgSmithyTaskClick}},
                     smithy->freeFinish ? "" : Pictures[smithySign()], smithy->id);
}

void SelfScene::_onImgSmithyTaskClick(D_Control*) {
    if (!GetMap()->isVisible()) return;
    switch (smithySign()) {
        case Smithy_Rebate:
            return OpenScreen("HolyCardFrame");
        case Smithy_Task:
            return EquipStorageFrame::m_pThis->Show(1, true);
        case Smithy_Cast:
            return EquipExtraFrame::m_pThis->Show();
        case Smithy_Draw:
            return OpenScreen("HolyLotteryFrame");
        case Smithy_Nothing:
            return;
    }
}

// ---- the city centre: achievements

void SelfScene::UpdateCityCenterTip() {
    const Building* center = GetMainPlayer()->GetCityCenter();
    INode* node = signedNode(center);
    if (!node) return;
    const bool hasReward = Player_Achievements::m_pThis->GetAchievementsGainNum() && !center->freeFinish;
    Bubble::ShowIcon(node, {Bubble_Achievements, {76, 76}, 32, {this, &SelfScene::_onImgCityCenterEventClick}},
                     hasReward ? "ui/res/main/flag.png" : "", center->id);
}

void SelfScene::_onImgCityCenterEventClick(D_Control*) {
    constexpr int Achievements = 1;
    if (GetMap()->isVisible()) TaskCollectionFrame::m_pThis->RefreshCollection(Achievements);
}

// ---- the pet house: an egg to draw, or one that has hatched

void SelfScene::UpdatePetHouse() {
    constexpr int Hatched = 3;
    const Building* house = GetMainPlayer()->GetBuildingByType(Building_PetHouse);
    INode* node = house && house->idle ? signedNode(house) : nullptr;
    if (!node) return;
    const bool isReady = Player_Pet::m_pThis->GetHatchSlotStatus(0) == Hatched;
    const bool canDraw = Player_Pet::m_pThis->GetGashaponDraws();
    node->Play(isReady);
    Bubble::ShowIcon(node, {Bubble_Collect, {66, 75}, 28, {this, &SelfScene::_onImgPetHouseClick}},
                     canDraw   ? "ui/res/Pet/b_egg0.png"
                     : isReady ? "ui/res/main/pet_openEgg.png"
                               : "",
                     canDraw);
}

void SelfScene::_onImgPetHouseClick(D_Control* sign) {
    if (GetMap()->isVisible()) OpenScreen(sign->getTag() ? "Pet_GashaponFrame" : "PetHatcheryFrame");
}

// ---- the training camp: a better hero waits

void SelfScene::UpdateTrainingCampHeroSynthesis() {
    constexpr GameFeatureType Training{99};
    constexpr std::array Pictures{"ui/res/Convert/blue.png", "ui/res/Convert/purple.png", "ui/res/Convert/orange.png"};
    const Building* camp = GetMainPlayer()->GetBuildingByType(Building_TrainingCamp);
    INode* node = Player_Power::m_pThis->IsFeatureOpen(Training) ? signedNode(camp) : nullptr;
    if (!node) return;
    const T_HeroTrain* done = StaticDB::GetHeroTrain(my<Player_HeroTrain>()->GetHeroTrainIsComplete());
    const size_t quality = done ? done->HeroCondition.quality : Pictures.size();
    if (done) Bubble::Hide(node, Bubble_Full);
    Bubble::ShowIcon(node, {Bubble_Synthesis, {64, 64}, 32, {this, &SelfScene::_onImgCollectClick}},
                     quality < Pictures.size() ? Pictures[quality] : "", camp->id);
    if (!done) UpdateTraining();
}

// ---- the heroes' camp: what it gives each day

void SelfScene::UpdateHeroCampBuilding() {
    constexpr u16 Camp = 80;
    const Building* camp = GetMainPlayer()->GetBuildingByBaseId(Camp);
    INode* node = signedNode(camp);
    if (!node || camp->info->SubType != Building_HeroCamp) return;
    Bubble::ShowIcon(node, {Bubble_Collect, {64, 64}, 32, {this, &SelfScene::_onImgHeroCampCollectClick}},
                     Player_Camp::m_pThis->GetDailyRewardRes(), camp->id);
}

void SelfScene::_onImgHeroCampCollectClick(D_Control*) {
    if (GetMap()->isVisible() && !Player_Camp::m_pThis->GetDailyRewardRes().empty())
        OpenScreen("CampDungeonDailyFrame");
}

// ---- places of the map, which change their looks with what they have to tell

void SelfScene::SetDialNodeStatus(int status) {
    constexpr int Dial = 14, HasReward = 2;
    INode* dial = GetMap() ? GetMap()->GetMapNode(Dial) : nullptr;
    if (!dial || (status != HasReward && dial->statusId == status)) return;
    if (status == HasReward)
        dial->statusId = status;  // it keeps its looks
    else
        dial->Play(status);
    Bubble::ShowIcon(dial, {Bubble_Full, {64, 64}, 32, {}}, status == HasReward ? "ui/res/ads_reward.png" : "", 0);
}

void SelfScene::SetBulletinBoardStatus(int status) {
    constexpr int Board = 12, Quiet = 4, HasNews = 3, NewsText = 40095;
    INode* board = GetMap() ? GetMap()->GetMapNode(Board) : nullptr;
    if (!board || board->statusId == status) return;
    if (status < 0) {
        board->stop();
        return board->Play(Quiet);
    }
    board->Play(status);
    const Point beside = board->GetTipPoint() + Point(125, 50) * NodeScale::inverse;
    _showTip(board, Bubble_Full, NewsText, status == HasNews, beside);
}

void SelfScene::SetFestivalNodeStatus(bool show) {
    constexpr int Festival = 150;
    INode* festival = GetMap() ? GetMap()->GetMapNode(Festival) : nullptr;
    if (!festival) return;
    festival->mapFrozen = !show;
    festival->setVisible(show);
}
