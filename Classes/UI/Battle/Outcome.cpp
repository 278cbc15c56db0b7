/*
 * Shows who has won on a battle's report, by picture and wording, and plays the effects of a
 * victory's banner.
 */
#include "Classes/UI/Battle/Outcome.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_Paths.h"

void ShowOutcome(D_Paths& report, const char* parts, bool won) {
    report.Image(FormatText(parts, {"Img"}), won ? "ui/res/Unearthly/win_txt.png" : "ui/res/Unearthly/lose_txt.png");
    const std::string label = FormatText(parts, {"Label"});  // pictures of some languages say it themselves
    if (report.GetControl(label)) report.TextId(label, won ? Phrase::Victory : Phrase::Defeat);
}

void PlayVictory(D_Control& banner, int stars) {
    constexpr int Ribbon = 8, FirstStar = 29;
    banner.StopUIEffect();
    banner.PlayUIEffect(Ribbon);
    // Three stars play the effects 29, 30 and 31, with 1, 2 and 3 as second argument.
    for (int star = 0; star < stars; ++star) banner.PlayUIEffect(FirstStar + star, star + 1, nullptr, {}, star);
}
