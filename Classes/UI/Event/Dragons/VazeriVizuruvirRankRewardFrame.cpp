/*
 * Hands the event's rank bands to the common reward screen.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirRankRewardFrame.h"

#include "Classes/Logic/Event/Dragons/DragonFunctions.h"

std::vector<VazeriVizuruvirRankRewardFrame::Band> VazeriVizuruvirRankRewardFrame::_ranks() const {
    return DragonFunctions().ranks;
}
