#pragma once

class D_Control;
class INode;

// Sparks fly from the middle of one control to that of another.
void FlySparks(int node, D_Control& layer, const D_Control& from, const D_Control& to);
void FlyTo(INode* sparks, const D_Control& to);  // null: no sparks, nothing happens
