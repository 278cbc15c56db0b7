#pragma once

class D_Control;

namespace engine {
class Node;
}

// Shows a building or a role in the middle of a control, in place of what it held.
void ShowNode(D_Control* holder, engine::Node* node, float scale);
