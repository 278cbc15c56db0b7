/*
 * Fills three percentage labels from the bonus row that matches the level of the player's city
 * centre, once in _initData and again whenever RefreshTip is called.
 */
#include "Classes/UI/Main/NewPlayerAdditionFrame.h"

#include "Classes/DBC/StaticDB_NewPlayer.h"
#include "Classes/Logic/Player/PlayerBase.h"

void NewPlayerAdditionFrame::_initData() {
    SetTitleId(160101);
    RefreshTip();
}

void NewPlayerAdditionFrame::RefreshTip() {
    const Building* center = GetMainPlayer()->GetCityCenter();
    const auto* addition = center ? StaticDB::GetNewPlayerAdditionInfoByCenterCityLevel(center->level) : nullptr;
    // Without a city centre or a row for its level, the labels keep their former text.
    if (!IsShow() || !addition) return;
    Text("CanvasMain.CanvasCell1.LabelNum", "+%d%%", addition->buildUp);
    Text("CanvasMain.CanvasCell2.LabelNum", "+%d%%", addition->HeroExpUp);
    Text("CanvasMain.CanvasCell3.LabelNum", "+%d%%", addition->PlunderUp);
}
