/*
 * Writes the two numbers of a place into its ranking row, through one helper for players and
 * alliances, after the base class's own fill has run.
 */
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceRankFrame.h"

static void fillValues(D_Canvas& row, const Ranked& place) {
    row.Text("CanvasOwn.LabelNum1", "%d", place.value);
    row.Text("CanvasOwn.LabelNum2", "%d", place.secondValue);
}

void MiniGameArmsRaceRankFrame::_fillPlayer(D_Canvas& row, const Ranked& place) {
    MiniGameCommonRankFrame::_fillPlayer(row, place);
    fillValues(row, place);
}

void MiniGameArmsRaceRankFrame::_fillAlliance(D_Canvas& row, const Ranked& place) {
    MiniGameCommonRankFrame::_fillAlliance(row, place);
    fillValues(row, place);
}
