#pragma once
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "tests/support/Line.h"

// A room of a team lies under the campaign's map when the line is taken up, and is there again afterwards.
inline void takeUpLineUnderTheMap(Game& game) {
    DungenMainNewFrame::m_pThis->Show();
    game.run(1);
    const std::vector<std::string> before = game.screens();
    ASSERT_NO_FATAL_FAILURE(takeUpLine(game));
    game.run(1);
    EXPECT_EQ(game.screens(), before);
    DungenMainNewFrame::m_pThis->Close(false);
    game.run(1);
}
