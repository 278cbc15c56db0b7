/*
 * Adds a building to the defenders of a battle but keeps it out of sight, both as a node on the
 * map and as a site in the battle.
 */
#include "Classes/Logic/Battle/HiddenPost.h"

#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "battle/SceneBattleProcessor.h"
#include "map/NormalMap.h"

void PushHiddenPost(PlayerBase& side, const EctypeBuilding& data, Building* post) {
    if (INode* node = side.GetScene()->GetMapLayer()->GetNodeByData(post)) {
        node->mapFrozen = true;  // otherwise the map would show the node again
        node->setVisible(false);
    }
    // The post joins the battle even if the map has no node for it.
    if (CBaseBuilding* site = SceneBattleProcessor::Instance()->PushDefenderBuilding(&data, post))
        site->isShown = false;
}
