#include "Classes/UI/Battle/Outcome.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "uitoolkit/D_Paths.h"

void ShowOutcome(D_Paths& report, const char* parts, bool won) {
    report.Image(FormatText(parts, {"Img"}), won ? "ui/res/Unearthly/win_txt.png" : "ui/res/Unearthly/lose_txt.png");
    report.TextId(FormatText(parts, {"Label"}), won ? Phrase::Victory : Phrase::Defeat);
}
