#pragma once

class D_Control;

namespace engine {
class Node;
}

// Shows a building or a figure in the middle of a control, and removes what the control held.
void ShowNode(D_Control* holder, engine::Node* node, float scale, bool isGrey = false);
// A building for lists: without the shadow that ActionPlayer::GetNodeWithShadow adds.
engine::Node* GetBuildingPicture(int id, int level);
