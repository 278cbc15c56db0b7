#include "engine/Log.h"
#include "uitoolkit/D_Paths.h"

void D_Paths::Rewards(std::string_view, const std::vector<TypeResInfoBig>&, RewardLook) { Unbuilt("D_Paths::Rewards"); }
