#pragma once
#include "engine/Std.h"

class BaseFrame;
struct TypeResInfoBig;

// What a lottery of relics has brought, over its screen, whose "#MaskBKG" has the style RelicResults.xml. Until all of
// it is there an effect plays on the screen.
void RevealRelics(BaseFrame& screen, const std::vector<TypeResInfoBig>& rewards, bool atOnce);
