#include "Classes/UI/Common/WriteTexts.h"

#include "Classes/DBC/GetTextInfo.h"
#include "uitoolkit/D_Paths.h"

void WriteTexts(D_Paths& screen, std::initializer_list<std::pair<const char*, int>> texts) {
    for (const auto& [path, id] : texts)
        if (*GetTextInfo(u32(id)) && screen.GetControl(path)) screen.TextId(path, id);
}
