#include "Classes/UI/Common/WriteTexts.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void WriteTexts(D_Paths& screen, std::initializer_list<std::pair<const char*, int>> texts) {
    for (const auto& [path, id] : texts)
        if (*GetTextInfo(u32(id)) && screen.GetControl(path)) screen.TextId(path, id);
}

// Some layouts write a button's words on a label of their own, over the empty one that all buttons have.
static bool hasWords(const D_Label& label) {
    return std::ranges::any_of(label.GetCanvas()->GetControls(), [](const D_Control* part) {
        const auto* other = dynamic_cast<const D_Label*>(part);
        return other && other->GetStaticTextId();
    });
}

void FillTexts(D_Paths& screen, std::initializer_list<std::pair<const char*, int>> texts) {
    for (const auto& [path, id] : texts) {
        auto* label = dynamic_cast<D_Label*>(screen.GetControl(path));
        if (!*GetTextInfo(u32(id)) || !label || label->GetStaticTextId()) continue;
        const bool isOfButton = label->GetCanvas()->IsTouchEnable() && std::string_view(path).ends_with(".Label");
        if (!isOfButton || !hasWords(*label)) label->SetStaticTextId(id);
    }
}

void TellAwaited(D_Paths& screen, const char* label, bool isAwaited, int none) {
    constexpr float Longest = 3;  // seconds: a server that has nothing to tell may stay silent
    constexpr int Tag = 4331;
    auto* found = dynamic_cast<D_Label*>(screen.GetControl(label));
    if (!found || (!none && !found->GetStaticTextId())) return;
    const auto tellNone = [&screen, found, path = std::string(label), none] {
        none ? screen.TextId(path, none) : found->ShowLayoutText();
    };
    found->stopActionByTag(Tag);
    if (!isAwaited) return tellNone();
    found->SetTextId(Phrase::Loading);
    found->runAction(engine::act::sequence({engine::act::delay(Longest), engine::act::call(tellNone)}))->setTag(Tag);
}
