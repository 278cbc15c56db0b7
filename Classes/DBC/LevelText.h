#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/FormatText.h"

// "Lv.3" in the player's language, for texts that say more. A label says it by TextId(path, Phrase::Lv, 3).
inline std::string LevelText(int level) { return FormatText(GetTextInfo(Phrase::Lv), {level}); }
