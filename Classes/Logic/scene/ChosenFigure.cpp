#include "Classes/Logic/scene/ChosenFigure.h"

#include "engine/Action.h"
#include "map/NodeManager.h"

INode* MarkChosen(INode* figure) {
    constexpr float Larger = 1.3f, Seconds = 0.15f;
    constexpr int Marker = 2145;
    INode* marker = NodeManager::GetInstance()->GetNode(Marker, 1);
    if (marker) {
        marker->Play(0);
        figure->AddTip(marker);
    }
    figure->runAction(
        engine::act::sequence({engine::act::scaleBy(Seconds, Larger), engine::act::scaleBy(Seconds, 1 / Larger)}));
    figure->RunFlashing();
    return marker;
}
