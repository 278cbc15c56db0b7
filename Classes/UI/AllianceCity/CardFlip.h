#pragma once
#include <functional>

class D_Control;

// Turns a card: one side narrows to nothing, then the other side opens. `turned` is called between the two.
void FlipCard(D_Control* from, D_Control* to, std::function<void()> turned = {});
