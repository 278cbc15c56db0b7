/*
 * Fills labels by path, either with lasting texts or with a loading text that gives way to the one
 * for an empty list. Controls that a layout lacks are skipped.
 */
#include "Classes/UI/Common/WriteTexts.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void WriteTexts(D_Paths& screen, std::initializer_list<std::pair<const char*, int>> texts) {
    for (const auto& [path, id] : texts) {
        D_Control* control = *GetTextInfo(u32(id)) ? screen.GetControl(path) : nullptr;
        if (auto* label = dynamic_cast<D_Label*>(control))
            label->SetStaticTextId(id);
        else if (control)
            screen.TextId(path, id);
    }
}

void TellAwaited(D_Paths& screen, const char* label, bool isAwaited, int none) {
    constexpr float Longest = 3;  // seconds: a server that has nothing to tell may stay silent
    constexpr int Tag = 4331;
    auto* found = dynamic_cast<D_Label*>(screen.GetControl(label));
    // Without a text to fall back on, the label stays untouched.
    if (!found || (!none && !found->GetStaticTextId())) return;
    // The path is copied, because the timer runs after the caller's string may be gone.
    const auto tellNone = [&screen, found, path = std::string(label), none] {
        none ? screen.TextId(path, none) : found->ShowLayoutText();
    };
    // Otherwise the timer of an earlier call could end this wait too soon.
    found->stopActionByTag(Tag);
    if (!isAwaited) return tellNone();
    found->SetTextId(Phrase::Loading);
    found->runAction(engine::act::sequence({engine::act::delay(Longest), engine::act::call(tellNone)}))->setTag(Tag);
}
