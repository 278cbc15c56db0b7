#pragma once
#include "engine/Std.h"

class BaseFrame;
struct TypeResInfoBig;

// Shows the prizes of a lottery of relics over its screen, whose "#MaskBKG" has the style RelicResults.xml. The screen
// counts as playing an effect until all of them are there.
void RevealRelics(BaseFrame& screen, const std::vector<TypeResInfoBig>& rewards, bool atOnce);
void HideRelics(BaseFrame& screen);
