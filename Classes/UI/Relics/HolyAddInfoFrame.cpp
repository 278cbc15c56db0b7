/*
 * Lists what the relics give in total: a row for each attribute that isn't zero, then a numbered
 * text of the other effects. Show opens the frame only if there is something to list, and _refresh
 * works out both parts afresh on opening and at each HolyChanged.
 */
#include "Classes/UI/Relics/HolyAddInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "uitoolkit/D_Canvas.h"

// The sum of the relics' effects that aren't attributes, by the id of their text.
static std::map<int, int> otherEffects() {
    std::map<int, int> effects;
    for (const auto& [id, relic] : Player_Holy::m_pThis->GetHolys()) {
        const T_HeroHolyStarInfo& star = relic.GetStar();
        // Relics that share a text are added up: a passive of 3 with 2 stacks and one of 5 with 1
        // stack give 3 * 2 + 5 * 1 = 11.
        const int total = relic.level && star.BufferType && star.Text1 ? star.GetPassive() * relic.stacks : 0;
        if (total) effects[star.Text1] += total;
    }
    return effects;
}

void HolyAddInfoFrame::Show(bool animated) {
    constexpr int Nothing = 175125;
    std::array<u32, 7> attributes;
    const bool hasAttributes = Player_Holy::m_pThis->GetHolyAttrAll(attributes.data());
    if (!Refuse(!hasAttributes && otherEffects().empty(), Nothing)) FormBase::Show(animated);
}

void HolyAddInfoFrame::_initData() {
    Listen(HolyChanged, &HolyAddInfoFrame::_refresh);
    _refresh();
}

void HolyAddInfoFrame::_refresh() {
    std::array<u32, 7> attributes;
    Player_Holy::m_pThis->GetHolyAttrAll(attributes.data());
    // Counts filled rows, not attributes, so no gaps appear: if only attributes 0 and 4 have
    // values, they take #A_1 and #A_2, and #A_3 to #A_7 are hidden.
    int line = 0;
    for (size_t i = 0; i < attributes.size(); ++i) {
        if (!attributes[i]) continue;
        const auto type = E_HERO_ATTR_TYPE(i);
        auto* row = Get<D_Canvas>(FormatText("#A_%d", {++line}));
        row->setVisible(true);
        row->Text("Num", "+%d", attributes[i]);
        row->Image("Icon", GetHeroAttrIcon(type));
        if (row->GetControl("Label")) row->TextId("Label", GetHeroAttrText(type));
    }
    while (line < int(attributes.size())) Visible(FormatText("#A_%d", {++line}), false);
    std::string others;
    int number = 0;
    for (const auto& [text, total] : otherEffects()) {
        if (number++) others += "\n";
        others += FormatText("%d.", {number}) + FormatText(GetTextInfo(text), {total});
    }
    ScrollText("#Label", others);
}
