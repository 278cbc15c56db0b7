#include "Classes/UI/Battle/Outcome.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_Paths.h"

void ShowOutcome(D_Paths& report, const char* parts, bool won) {
    report.Image(FormatText(parts, {"Img"}), won ? "ui/res/Unearthly/win_txt.png" : "ui/res/Unearthly/lose_txt.png");
    const std::string label = FormatText(parts, {"Label"});  // pictures of some languages say it themselves
    if (report.GetControl(label)) report.TextId(label, won ? Phrase::Victory : Phrase::Defeat);
}

void PlayVictory(D_Control& banner, int stars) {
    constexpr int Ribbon = 8, LeftStar = 29, Places = 3;
    banner.StopUIEffect();
    banner.PlayUIEffect(Ribbon);
    for (int star = 0; star < stars; ++star) {
        const int place = IsArial() ? Places - 1 - star : star;
        banner.PlayUIEffect(LeftStar + place, star + 1, nullptr, {}, place);
    }
}
