/*
 * Draws the six levels of the present star and asks the player before the automatic rise begins.
 */
#include "Classes/UI/Hero/HeroTopLevelRun.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"

constexpr int LevelsOfAStar = 6;

// Level 8 gives 2, while 6 and 12 give 0, as a full star starts the count anew. A level without a
// row gives 0 as well.
int LitTopLevels(const Hero& hero) {
    return StaticDB::GetTopLevelInfoByLvl(hero.topLevel) ? hero.topLevel % LevelsOfAStar : 0;
}

void ShowTopLevels(D_Paths& page, int lit) {
    for (int i = 1; i <= LevelsOfAStar; ++i) {
        page.Image(FormatText("#CanvasLevels.ImageBg%d", {i}),
                   i <= lit ? "ui/res/smain/b2.png" : "ui/res/smain/b1.png");
        page.Image(FormatText("#CanvasLevels.ImageNum%d", {i}),
                   FormatText(i <= lit ? "ui/res/smain/%d.png" : "ui/res/smain/%d_.png", {i}));
    }
}

void AskForTopLevelRun(std::function<void()> begin) {
    constexpr E_AlertSimpleType Question{7};
    constexpr int RiseByItself = 2057;
    AlertSimpleFrame* question = AlertSimpleFrame::m_pThis;
    // If the player has turned the question off, `begin` runs before this returns; otherwise it is
    // handed to the question.
    if (question->IsIgnorCheck(Question)) return begin();
    question->Show(Phrase::Notice, RiseByItself, std::move(begin));
    question->UseIgnorCheckBox(true, Question);
}
