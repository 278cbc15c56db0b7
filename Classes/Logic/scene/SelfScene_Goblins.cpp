// Signs of goblins: over a goblin who comes with offers, and over tents.
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Building/NpcAlertFrame.h"
#include "Classes/UI/Event/Goblin/GoblinEventFrame.h"

static bool isHome() { return GameLogic::m_pThis->GetState() == State_HomeCity; }

void SelfScene::UpdateNpcGoblin() {
    const PlayerBase* player = GetMainPlayer();
    // Outside the home city the goblin counts as absent, and the sign is left as it was.
    INode* goblin = isHome() ? GameAIManager::Instance()->GetNpcGoblin() : nullptr;
    if (!goblin) return;
    const bool hasOffer = !player->OwnReceiveGobinNum() && player->OwnGobinEventNum();
    // The cases are tried in order: without a usable goblin the picture stays empty, a reward
    // waiting to be received comes before an offer, and the hammer is what remains.
    const std::string picture = !player->GetUsableGoblinWithEventNum() ? ""
                                : player->OwnReceiveGobinNum()         ? player->GetGoblinRewardResIcon()
                                : hasOffer                             ? "ui/res/ex.png"
                                                                       : "ui/res/goblin/hammer.png";
    Bubble::Icon icon{Bubble_Goblin, {60, 60}, 26, {this, &SelfScene::_onImgNpcEventClick}};
    icon.bubble = {84, 100};
    // The offer's picture is 31 wide where the others take 60. The comma keeps both assignments
    // under the condition.
    if (hasOffer) icon.size.width = 31, icon.x = 1.5f;
    Bubble::ShowIcon(goblin, icon, picture, 0);
}

void SelfScene::_onImgNpcEventClick(D_Control*) {
    // The state may have changed since the sign was drawn, so the goblin's event is asked for
    // again at the tap.
    if (!GetMap()->isVisible() || !isHome() || !GetMainPlayer()->GetUsableGoblinWithEventForNode()) return;
    if (Player_Power::m_pThis->CheckFeatureOpen(Feature_Goblins)) GoblinEventFrame::m_pThis->Show(true);
}

void SelfScene::UpdateGoblinBuildingGainres(Building* hut, bool show) {
    if (!isHome() || !hut->info || hut->info->Type != BuildingType_GoblinHut || !hut->node) return;
    // With show false, or without a goblin in the hut, the picture is empty, so one call serves
    // both cases. The hut's id goes along as the tag from which the click finds the goblin again.
    const Goblin* goblin = show ? GetMainPlayer()->GetGoblinFromBuilding(hut->id) : nullptr;
    Bubble::ShowIcon(hut->node, {Bubble_Collect, {64, 64}, 32, {this, &SelfScene::_onImgGoblinCollectClick}},
                     goblin ? Player_Npc::GetGoblinRewardRes(goblin->baseId) : "", hut->id);
}

void SelfScene::_onImgGoblinCollectClick(D_Control* sign) {
    if (GetMap()->isVisible())
        NpcAlertFrame::m_pThis->Show(NpcAlert_Receive, GetMainPlayer()->GetGoblinFromBuilding(sign->getTag()));
}
